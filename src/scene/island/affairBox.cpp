/*
 * Opens the box of the affair that the player has met on a cell, with a view picked by the
 * affair's type. The awards of the reply come first, and the box opens when they are closed. The
 * views read the affair in hand from islandGridMod, and their actions send requests through the
 * island modules. An action that settles the affair uses finishing, which closes the box and marks
 * the affair as finished; one that does not leaves the mark alone. Once the box or the last award
 * is closed, islandSceneMod takes over.
 */
#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandAssistMod.h"
#include "modules/expeditions/island/IslandFightMod.h"
#include "modules/expeditions/island/IslandGridMod.h"
#include "modules/expeditions/island/IslandSceneMod.h"
#include "modules/expeditions/island/IslandShopMod.h"
#include "modules/expeditions/island/IslandTreasureMod.h"
#include "modules/expeditions/island/assistEntries.h"
#include "modules/expeditions/island/buffs.h"
#include "modules/expeditions/island/gains.h"
#include "modules/expeditions/island/names.h"
#include "scene/island/islandTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/price.h"
#include "scene/page/vitality.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"

using namespace page;
using namespace ISLAND::AFFAIR_TYPE;

namespace islandPage {
namespace {
// Stands in the first place of a price list, with 0 as the id: a buff that needs 50 costs {203, 0,
// 50}.
constexpr int gold = 203;
constexpr const char* giftDelivered = "island_second_dialog_check_gift_event_order";

// Asks the module anew at every call, so the answer changes with the affair in hand. Code that
// runs after a reply should use an id caught beforehand, as attack and the offers do.
Value affair() { return islandGridMod().getNowUseData(); }
Value content() { return affair()["AffairRecord"]["AffairContent"]; }

// Takes the id from the caller instead of reading it here, so that the mark falls on the affair
// the request was made for.
Done finishing(const Value& affairId, const Done& done) {
    return done.thenClose().after(
        [affairId] { IslandGridMod::setGridStatusByAffair(affairId, IslandGridMod::finished); });
}

void attack(const Value& defenseRid, const Done& done) {
    const Value affairId = affair()["AffairId"];
    const bool isPvp = affair()["AffairType"] == PVP;
    // Runs when the affair can no longer be fought over. The box closes either way, but the toast
    // is given only outside PvP.
    const auto isGone = [isPvp, done](const Value&) {
        if (!isPvp) Module::toast(text("GONE"));
        done.thenClose()();
    };
    // An enemy with health left keeps the box open for another attack, through plain `done`. At 0
    // or below the affair is finished and the box closes.
    const auto fought = [affairId, done](const Value& fight, const Value&) {
        fight["enemyAfterHp"].number() > 0 ? done() : finishing(affairId, done)();
    };
    const IslandFightMod::Attack order{
        .affairId = affairId, .defenseRid = defenseRid, .statusListener = isGone, .endListener = fought};
    if (isPvp) islandFightMod().selfAtkPvp(order);
    else islandFightMod().selfAtkNpc(order);
}

// Calls by other players do not count, nor do the player's own once they are no longer waiting.
bool hasOpenCall(const Value& calls) {
    return filter(calls, [](const Value& call) {
        return call["isSelf"] && island::judgeAssistStatus(call) == island::AssistStatus::waiting;
    }).size() > 0;
}

// One call stands at a time. The server's list tells whether there is an older one.
void askForHelp(const Value& defenseRid, const Done& done) {
    // The id is caught before the list is asked for, because the answer and the player's consent
    // both come later.
    const auto ask = [=, affairId = affair()["AffairId"]](bool replaces) {
        islandAssistMod().markIslandEvent(
            affairId, replaces, defenseRid, done.thenClose().after([] { Module::toast(text("HELP_ASKED")); }));
    };
    IslandAssistMod::cleanLastMarkTimeT();
    islandAssistMod().getIsLandHelfListData(affair()["AffairType"].within(0, 99), [ask](const Value& calls) {
        if (hasOpenCall(calls)) question({.text = text("REPLACE_CALL"), .confirm = [ask] { ask(true); }});
        else ask(false);
    });
}

// `defenseRid` is the role id of a rival and stays empty for an enemy that is not a player. It is
// passed on both to the attack and to the call for help.
Row enemyRow(Icon icon, const std::string& name, const Value& enemy, const Value& defenseRid = {}) {
    const island::Prize prize = island::getHelpWarPvpAward(affair()["AffairType"], affair()["AffairCfgId"], true);
    const std::string gains = gainsText(prize.gains), health = healthText(enemy["Hp"], enemy["MaxHp"]),
                      closed = whyNotNow();
    // Asking for help has no refusal, so it stays open when attacking is not. For the attack, the
    // event's own reasons go before tiredness: whyTired is asked only if whyNotNow gave an empty
    // string.
    return {.icon = std::move(icon),
        .title = name,
        .detail = gains.empty() ? health : health + "\n" + text("DEFEAT_PAYS", {{"{gains}", gains}}),
        .awards = prize.items,
        .actions = {{text("ASK_HELP"), [defenseRid](Done done) { askForHelp(defenseRid, done); }, Action::plain},
            {.label = text("ATTACK"),
                .run = [defenseRid](Done done) { attack(defenseRid, done); },
                .style = Action::danger,
                .refusal = closed.empty() ? whyTired(own()["VitData"]) : closed}}};
}

void showOwnPower(Sheet& sheet) { sheet.status(text("OWN_POWER"), amount(own()["RoleFightPower"])); }

void showNpc(Sheet& sheet) {
    showOwnPower(sheet);
    const Value enemyType = island::getAffairTypeFightEnum(affair()["AffairType"]);
    const std::string name = island::getIslandShowName(enemyType, affair()["AffairCfgId"]);
    sheet.row(enemyRow(Icon::foe(name), name, content()));
}

void showRivals(Sheet& sheet) {
    const Value record = affair()["AffairRecord"], change = IslandFightMod::getIslandPvpChange();
    // Some PvP affairs hold a configured enemy in place of players, and are drawn like an NPC. The
    // attack still goes by AffairType, so it is sent as PvP with an empty defenseRid.
    if (record["PvpCfgId"] != island::pvpPlayers) return showNpc(sheet);
    showOwnPower(sheet);
    // The key of each entry is the rival's role id, which becomes the target of the attack.
    for (const auto& [roleId, rival] : record["SelectPvpDict"].fields())
        sheet.row(enemyRow(Icon::player(rival), island::warZoneNickName(rival), rival, roleId));
    // The button is left out when no changes remain. The first two entries of Cost say what is
    // paid, while the amount comes from CostNum.
    if (change["RemainTime"].integer() > 0)
        sheet.button(withPrice({.label = text("OTHER_RIVALS"),
                                   .run = [](Done done) { islandFightMod().changePvpRole(affair()["AffairId"], done); },
                                   .style = Action::plain,
                                   .question = text("SPEND")},
            Value::list({change["Cost"][1], change["Cost"][2], change["CostNum"]})));
}

void showBuffOffers(Sheet& sheet) {
    // All offers share one affair id, and buying any of them finishes the affair, so the player
    // gets one buff out of the list.
    sheet.rows(content()["BuffList"], [affairId = affair()["AffairId"]](const Value& buffId) {
        const Value buff = island::getIslandBuffCfg(buffId);
        const auto buy = [=](Done done) { islandGridMod().buyGoldBuff(affairId, buffId, finishing(affairId, done)); };
        return Row{.icon = Icon::picture("glyph_bolt"),
            .title = buff["InitDesc"].text(),
            .detail = buff["Desc"].text(),
            .actions = {{.label = common("BUY"), .run = buy, .cost = Value::list({gold, 0, buff["NeedGoldNum"]})}}};
    });
}

// Works like the buff offers, but the choice shows no price.
void showGuardOffers(Sheet& sheet) {
    sheet.rows(content()["DestinyList"], [affairId = affair()["AffairId"]](const Value& destinyId) {
        const auto hire = [=](Done done) {
            islandGridMod().buyDestinyBuff(affairId, destinyId, finishing(affairId, done));
        };
        return Row{.icon = Icon::picture("glyph_shield"),
            .title = text("POWER_OF", {{"{num}", amount(island::getDestinyPower(destinyId))}}),
            .actions = {{common("CHOOSE"), hire}}};
    });
}

void showTreasure(Sheet& sheet, int cell) {
    const Value affairId = affair()["AffairId"];
    sheet.status(text("TREASURES_LEFT"), amount(IslandTreasureMod::getIslandTreasureRemainNum()));
    // The fourth entry of a prize is its chance, next to the type, id and count of an ordinary
    // item.
    sheet.cells(IslandTreasureMod::getTreasureItemAward(IslandTreasureMod::Share::buyer), [](const Value& prize) {
        return Cell{Icon::item(prize), itemName(prize), text("CHANCE", {{"{num}", prize[4]}})};
    });
    const auto shelve = [affairId, cell](Done done) {
        // Two endings are handed over: the first finishes the affair, the second closes the box
        // without marking it.
        islandTreasureMod().getShelveIslandEventStoreAward(affairId, cell, finishing(affairId, done), done.thenClose());
    };
    sheet.button({text("SHELVE"), shelve, Action::plain});
    sheet.button(treasureButton(affairId, content()["TreasureId"], Done::Then::close));
}

void showGift(Sheet& sheet) {
    const Value gift = IslandShopMod::getIslandCashCfg(content()["GiftId"]);
    // This has to come before the early return, so that a gift without TcRecharge leaves the
    // message in place of an empty box.
    sheet.whenEmpty(common("NO_GOODS"));
    if (!gift["TcRecharge"]) return;
    const auto product = [gift] {
        return Product{island::getIslandConstant("gift_product_id"), gift["Amount"],
            {islandMod().eventId(), gift["GiftId"]}, text("GIFT")};
    };
    // Whether the play is over is passed as a function, since the event can end while the box
    // stands open.
    sheet.row({.title = text("GIFT"),
        .awards = gift["AwardList"],
        .actions = {store::buyButton({product, [] { return !islandMod().playTimes().areOver(); }, store::once})}});
}

// None for what is over as soon as it is met.
std::function<void(Sheet&)> viewOf(int cell) {
    // An empty function tells openAffair to show the awards alone. BOSS has no case here and ends
    // up there.
    switch (affair()["AffairType"].integer()) {
    case PVE: return showNpc;
    case PVP: return showRivals;
    case BUFF_BOX: return showBuffOffers;
    case DESTINY: return showGuardOffers;
    case GIFT: return showGift;
    case TREASURE: return [cell](Sheet& sheet) { showTreasure(sheet, cell); };
    default: return {};
    }
}
}

// Any status but 0 means that the affair is gone: nothing is opened and `ended` does not run.
void openAffair(int cell, const Value& reply) {
    if (reply["AffairStatus"].integer() != 0) return Module::toast(text("GONE"));
    const Value type = affair()["AffairType"], won = island::dealWithAwardData(reply, reply["ItemAwardList"]);
    const auto ended = [] { islandSceneMod().showAfterEvent(); };
    const auto show = viewOf(cell);
    // With no box to follow, `ended` goes to the awards themselves. Otherwise it goes to the page,
    // so it runs after the last thing shown in both cases.
    if (!show) return showAwards(won, ended, type == BOSS ? text("BOSS_FOUND") : "");
    const Page box{.title = filled(textsOf("ISLAND")["AFFAIRS"][type]),
        .tabs = {{.show = show}},
        .closeOn = {"close_island_second_show_view", giftDelivered},
        .closed = ended};
    // The page is copied into the callback, because this function has returned by the time the
    // awards are closed.
    showAwards(won, [box] { openBox(box); });
}
}
