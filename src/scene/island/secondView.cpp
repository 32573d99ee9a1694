/*
 * Shows the view in which an island is searched: a grid of cells, the search and new-map buttons,
 * the effects in force and a box that sells vitality. A tap on a cell asks the grid module to
 * search or enter it and passes the reply on to openAffair. Most texts and refusals are worked out
 * from the player's record at each drawing, so the view depends on being refreshed by the events
 * it names. It closes itself once the player may no longer play.
 */
#include "modules/expeditions/island/IslandGridMod.h"
#include "modules/expeditions/island/IslandSceneMod.h"
#include "modules/expeditions/island/buffs.h"
#include "modules/expeditions/island/gains.h"
#include "modules/expeditions/island/names.h"
#include "scene/island/islandTabs.h"
#include "scene/page/hours.h"
#include "scene/page/vitality.h"
#include "tools/numbers.h"

using namespace page;

namespace islandPage {
namespace {
// The closing of the island outweighs all other reasons. An empty answer means that this way can
// be bought.
std::string whyNoVitality(island::VitId way) {
    if (std::string closed = whyNotNow(); !closed.empty()) return closed;
    using enum IslandSceneMod::VitBuy;
    switch (IslandSceneMod::checkBuyVitLimit(way)) {
    case full: return textOf(VitalityTip::full);
    case goldShort: return textOf(VitalityTip::goldShort);
    case limitReached: return common("BOUGHT_OUT");
    case noItem: return common("LACK", {{"{name}", itemName(island::vitRow(way)["ConsumeItemList"][1])}});
    case possible: break;
    }
    return {};
}

Row vitalityOffer(island::VitId way) {
    // Only the first entry of the list is used as the price; lists count from 1.
    const Value offer = island::vitRow(way), price = offer["ConsumeItemList"][1];
    return {.icon = Icon::item(price[1], price[2]),
        .title = text("VITALITY_GAIN", {{"{num}", amount(offer["VitAdd"])}}),
        .actions = {{.label = way == island::forGold ? common("BUY") : text("USE"),
            .run = [way](Done done) { islandSceneMod().buyIslandVit(way, done.thenClose()); },
            .refusal = whyNoVitality(way),
            .cost = price}}};
}

// A way that has no row in the tables is left out, so the box may hold one offer or two.
void offerVitality() {
    const auto show = [](Sheet& sheet) {
        for (const island::VitId way : {island::forGold, island::forItem})
            if (island::vitRow(way)) sheet.row(vitalityOffer(way));
    };
    openBox({.title = text("MORE_VITALITY"), .tabs = {{.show = show}}});
}

// The number is both the key to the grid data and what the server is asked for. A cell without
// data has not been searched yet.
Cell cellOf(int number) {
    constexpr const char* glyphs[] = {"glyph_cloud", "glyph_helmet", "glyph_dragon", "glyph_bolt", "glyph_shield",
        "glyph_gift", "glyph_chest", "glyph_gem", "glyph_bow"};
    const Value cell = IslandGridMod::getIslandGridData()[number];
    // The type picks the glyph and the label, so it is held inside the array: nine glyphs make 8
    // the highest index.
    const int type = cell["AffairType"].within(0, int(std::size(glyphs)) - 1);
    // A new cell is searched and a known one entered, but both replies lead to openAffair. Whether
    // it is new is fixed at drawing.
    const auto visit = [number, isNew = !cell](Done done) {
        const Done opening = done.after([number](const Value& reply) { openAffair(number, reply); });
        if (isNew) islandGridMod().searchIslandGird(number, opening);
        else islandGridMod().enterIslandGird(number, opening);
    };
    // A finished cell gets an empty deed, so tapping it sends nothing.
    const bool isDone = cell["Status"] == IslandGridMod::finished;
    // Vitality is asked for only where there is no data yet; a cell that was already opened can be
    // entered when tired.
    return {.icon = Icon::picture(glyphs[type]),
        .label = cell ? filled(textsOf("ISLAND")["AFFAIRS"][type]) : text("CELL", {{"{num}", number}}),
        .tap = isDone ? Deed() : Deed(visit),
        .refusal = cell ? "" : whyTired(own()["VitData"]),
        .isDone = isDone};
}

void searchTen(Done done) {
    // The event that follows the search waits until the award box is closed, so the two don't
    // cover each other.
    islandGridMod().searchTenTimeIslandGird(done.after([](const Value& reply) {
        showAwards(island::dealWithAwardData(reply, reply["AddItemList"]), [] { islandSceneMod().showAfterEvent(); });
    }));
}

void showGrid(Sheet& sheet) {
    showPlay(sheet);
    sheet.status(common("SCORE"), amount(own()["Score"]));
    // Without an upgrade row there is no debris to count, and the line is left out.
    if (const Value unlock = IslandSceneMod::getUpgradeSceneCfg())
        sheet.status(text("DEBRIS_HELD"), amount(unlock["MyDebrisCount"]) + "/" + amount(unlock["NeedDebrisCount"]));
    sheet.numberedCells(island::cellCount, cellOf);

    const Value compass = island::getIslandConstant("compass_icon");
    // The refusal and the question both fill their texts from these values.
    const Value needs = {{"{name}", itemName(compass)}, {"{num}", island::getIslandConstant("compass_use_vit")}};
    // The red flag doubles as the permission here and in the button below: when it is out, the
    // button is refused.
    sheet.button({.label = text("SEARCH_TEN"),
        .run = searchTen,
        .refusal = isRed("compass_fresh_red") ? "" : text("TEN_NEEDS", needs),
        .question = text("TEN_COSTS", needs),
        .silencedAs = "islandSearch"});
    // The question is asked only if fights are still open, because a new map would lose them.
    sheet.button({.label = text("NEW_MAP"),
        .run = [](Done done) { islandGridMod().refreshIslandData(done); },
        .style = Action::plain,
        .refusal = isRed("second_fresh_red") ? "" : text("SEARCH_MORE"),
        .question = IslandGridMod::checkFightEventStatus()["AllNum"] == 0 ? "" : text("FIGHTS_ARE_LOST")});
}

Row buffRow(const Value& effect) {
    constexpr int inTenths = 2;
    const std::string title =
        island::getIslandBuffDetailTitle(effect["BuffType"], effect["BuffId"], effect["AdditionType"]);
    // An "AdditionType" of 2 is written as a percentage with a plus sign, any other as a plain
    // amount.
    const std::string value =
        effect["AdditionType"] == inTenths ? "+" + percentConversion(effect["ShowValue"]) : amount(effect["ShowValue"]);
    return {.icon = Icon::picture("glyph_bolt"),
        .title = filled(title, {{"{num}", value}}),
        .note = effect["Status"] ? "" : text("NOT_IN_FORCE")};
}

void showBuffs(Sheet& sheet) {
    const Value buffs = island::getRoleBuffDetailEffect();
    sheet.status(text("POWER"), amount(own()["RoleFightPower"]));
    sheet.whenEmpty(text("NO_BUFFS"));
    if (const Value guards = buffs["SpecBuff"])
        sheet.row({.icon = Icon::picture("glyph_shield"),
            .title = text("GUARDS", {{"{num}", amount(guards["allDestinyNum"])}}),
            .note = text("POWER_OF", {{"{num}", amount(guards["allPower"])}})});
    // "ShowStatus" decides whether an effect is listed at all, while "Status" only adds the note
    // that it is not in force.
    for (const Value& type : buffs["BaseBuff"].items())
        for (const Value& effect : type["BuffData"].items())
            if (effect["ShowStatus"]) sheet.row(buffRow(effect));
}
}

void showPlay(Sheet& sheet) {
    showHours(sheet, islandMod().playTimes());
    // Once the playing times are over, vitality is still shown but marked as being of no use.
    page::showVitality(sheet, {.counter = own()["VitData"], .isOfUse = !islandMod().playTimes().areOver()});
    sheet.button({text("MORE_VITALITY"), offerVitality, Action::plain});
}

// The view needs isOver because the island may close while it is open; any reason from whyNotNow
// ends it.
void openSecondView() {
    open({.title = island::getIslandName(IslandSceneMod::currentScene()),
        .tabs = {{text("SEARCH"), showGrid, [](Done done) { islandSceneMod().getIslandSecondData(done); }}, bossesTab(),
            treasureTab(), {text("BUFFS"), showBuffs}},
        .refreshOn = {"update_island_role_bar_info_num", "island_second_update_patch_info"},
        .fetchOn = {"island_second_dialog_check_gift_event_order"},
        .closeOn = {"close_island_second_show_view"},
        .isOver = [] { return !whyNotNow().empty(); }});
}
}
