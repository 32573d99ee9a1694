#include "enum/FISH_GAMES.h"
#include "enum/ITEMTYPE.h"
#include "modules/games/fishGames/FishBoardMod.h"
#include "modules/games/fishGames/FishHookMod.h"
#include "modules/games/fishGames/FishItemMod.h"
#include "modules/games/fishGames/tables.h"
#include "modules/player/item/ItemMod.h"
#include "scene/fishGames/fishingTabs.h"
#include "scene/page/pickers.h"
#include "tools/time.h"

using namespace page;
using namespace fishGames;

namespace fishingPage {
namespace {
Value itemOf(const Value& itemId) { return Value::list({ITEMTYPE::ITEM_ACTIVITY, itemId}); }
std::string heldOf(const Value& itemId) {
    return text("HELD", {{"{num}", amount(getFishGamesItemActivityCount(itemId))}});
}

std::string lackOf(const Value& itemId, int needed) {
    return getFishGamesItemActivityCount(itemId) < needed ? common("LACK", {{"{name}", itemName(itemOf(itemId))}}) : "";
}

Row tackleRow(int itemId, const std::string& whyUseless) {
    const int needed = getFishGamesNeedCheatNum();
    const auto use = [=](const Done& done) {
        fishItemMod().getFishGamesUseCheatItem(
            {.itemId = itemId, .num = needed, .snapshotMapInfo = fishBoardMod().snapshot(), .listener = done});
    };
    return {.icon = Icon::item(itemOf(itemId)),
        .title = itemName(itemOf(itemId)),
        .detail = itemMod().getItemCfg(ITEMTYPE::ITEM_ACTIVITY, itemId)["EffectDesc"].text(),
        .note = heldOf(itemId),
        .actions = {{.label = text("USE"),
            .run = use,
            .refusal = whyUseless.empty() ? lackOf(itemId, needed) : whyUseless,
            .cost = Value::list({ITEMTYPE::ITEM_ACTIVITY, itemId, needed})}}};
}

void showTackle(Sheet& sheet) {
    using namespace FISH_GAMES::FISH_CHEAT_ITEM;
    sheet.status(text("POWER"), amount(fishGamesMod().getActivityData()["Power"]));
    sheet.row(tackleRow(CHEAT_1, fishHookMod().getFishGamesPowerMaxFlag() ? text("POWER_FULL") : ""));
    sheet.row(tackleRow(CHEAT_5, fishHookMod().getFishGamesStaticBuffFlag() ? text("CALM_ALREADY") : ""));
    sheet.row(tackleRow(CHEAT_6, fishBoardMod().getFishGamesCanUseFlagCheat6() ? "" : text("NOT_FISHED_OUT")));
}

void sendHelp(const Done& done) {
    const auto allyCell = [](const Value& ally) {
        return Cell{.icon = Icon::player(ally), .label = ally["NickName"].text(common("NAMELESS"))};
    };
    const auto chooseItem = [done](const Value& ally) {
        const auto itemCell = [](const Value& id) {
            return Cell{.icon = Icon::item(itemOf(id)), .label = itemName(itemOf(id))};
        };
        const auto send = [done, ally](const Value& id) {
            fishItemMod().fishGamesSendItem(ally["RoleGuid"], id, done.after([] { Module::toast(text("HELP_SENT")); }));
        };
        pickOne({.title = text("SEND_HELP"),
                    .among = getFishGamesShowItemList(ItemKind::help),
                    .noteOf = heldOf,
                    .refusalOf = [](const Value& id) { return lackOf(id, 1); }},
            itemCell, send);
    };
    fishItemMod().getFishGamesAllianceList(done.after([=](const Value& allies) {
        pickOne({.title = text("ALLIES"), .among = tableOr(allies)}, allyCell, chooseItem);
    }));
}

void showAllies(Sheet& sheet, bool isOnTrip) {
    const std::int64_t taken = fishGamesMod().getActivityData()["AlreadyReceiveAssistTimes"].integer(),
                       most = getFishGamesConstantValue("MAX_RECEIVE_ASSIST_TIMES").integer();
    const std::string refusal = !isOnTrip ? text("TAKE_ON_TRIP") : taken >= most ? text("HELP_LIMIT") : "";
    const auto helpRow = [refusal](const Value& help) {
        const auto take = [id = help["AssistId"]](
                              const Done& done) { fishItemMod().getFishGamesSendItem(id, "", done.thenFetch()); };
        return Row{.icon = Icon::item(itemOf(help["ItemId"])),
            .title = help["NickName"].text(common("NAMELESS")),
            .detail = itemName(itemOf(help["ItemId"])),
            .note = dateToString2(help["CreateTime"], DateForm::dayAndMonth),
            .actions = {{.label = text("TAKE"), .run = take, .refusal = refusal}}};
    };
    sheet.status(text("HELP_TAKEN"), amount(taken) + "/" + amount(most));
    sheet.whenEmpty(text("NO_HELP"));
    for (const Value& day : FishItemMod::handleAssistListData(sheet.fetched["AssistList"]).items())
        sheet.rows(day["entries"], helpRow);
    const bool isAlone = fishItemMod().getFishGamesAlliesStatus() == FishItemMod::Alliance::none;
    sheet.button({.label = text("SEND_HELP"), .run = sendHelp, .refusal = isAlone ? text("NO_ALLIANCE") : ""});
}
}

Tab tackleTab() { return {text("ITEMS"), showTackle}; }

Tab alliesTab(bool isOnTrip) {
    return {text("ALLIES"), [isOnTrip](Sheet& sheet) { showAllies(sheet, isOnTrip); },
        [](Done done) { fishItemMod().getHelpSceneData({.notReceive = 1}, done); }, [] { return isRed("AlliesHelp"); }};
}
}
