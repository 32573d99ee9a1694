/*
 * Makes the tab of fishing items and the tab of help among allies. Each item row works out why it
 * can't be used now, and its deed ends in use(), which sends the board along with the request.
 * Items aimed at a single thing open a picker first, and afterwards the activity data tells what
 * became of that thing. Allies' help can be looked at anywhere but taken only on a trip, while
 * sending it leads through two pickers, first the ally and then the item.
 */
#include "enum/FISH_GAMES.h"
#include "enum/ITEMTYPE.h"
#include "modules/games/fishGames/FishBoardMod.h"
#include "modules/games/fishGames/FishHookMod.h"
#include "modules/games/fishGames/FishItemMod.h"
#include "modules/games/fishGames/tables.h"
#include "modules/player/item/ItemMod.h"
#include "scene/fishGames/Pond.h"
#include "scene/fishGames/fishingTabs.h"
#include "scene/fishGames/trip.h"
#include "scene/page/pickers.h"
#include "tools/lists.h"
#include "tools/time.h"

using namespace page;
using namespace fishGames;

namespace fishingPage {
namespace {
Value itemOf(const Value& itemId) { return Value::list({ITEMTYPE::ITEM_ACTIVITY, itemId}); }
std::string heldOf(const Value& itemId) {
    return text("HELD", {{"{num}", amount(getFishGamesItemActivityCount(itemId))}});
}

// Holding exactly the needed number is enough: with 2 needed, 2 give an empty text and 1 gives the
// lack.
std::string lackOf(const Value& itemId, int needed) {
    return getFishGamesItemActivityCount(itemId) < needed ? common("LACK", {{"{name}", itemName(itemOf(itemId))}}) : "";
}

// An empty elementUuid stands for an item that is not aimed at one thing. The number sent comes
// from the same function as the one tackleRow checks and shows as cost, so the two can't differ.
// The board is captured at the moment of use, not when the row was drawn.
void use(int itemId, const Value& elementUuid, const Done& done) {
    fishItemMod().getFishGamesUseCheatItem({.itemId = itemId,
        .num = getFishGamesNeedCheatNum(),
        .elementUuid = elementUuid,
        .snapshotMapInfo = fishBoardMod().snapshot(),
        .listener = done});
}

// Whoever has a question to ask can only be pulled up.
Value thingsThatLie() {
    // StoryId 0 marks an element without a question.
    return filter(fishBoardMod().getFishGamesSortMapInfo(),
        [](const Value& thing) { return getFishGamesTcCrossFishElement(thing["Id"])["StoryId"].integer() == 0; });
}

Cell thingCell(const Value& thing) {
    const Value id = thing["Id"];
    return {.icon = Icon::picture(pictureOf(id)),
        .label = elementName(id),
        .note = FishBoardMod::getFishGamesGetLostList(id)[1][2].text()};
}

// Must run after the reply, because it compares the id from before with the record now stored
// under the same uuid. A thing that no longer lies there is shown as caught, one with another id
// as turned, and an unchanged one gets no message.
void tellWhatBecameOf(const Value& uuid, const Value& elementId) {
    const Value thing = fishGamesMod().getActivityData()["MapInfo"][uuid.text()];
    if (!FishBoardMod::isLying(thing)) showCatch(elementId);
    else if (!isSameId(thing["Id"], elementId))
        Module::toast(text("TURNED", {{"{old}", elementName(elementId)}, {"{new}", elementName(thing["Id"])}}));
}

// The player chooses a thing in the water. What turns it into another one needs room for that.
Deed useOnThing(int itemId) {
    const Value becomes = itemMod().getItemCfg(ITEMTYPE::ITEM_ACTIVITY, itemId)["ElementId"];
    // An item without an ElementId turns nothing and therefore needs no room. Otherwise the new
    // element must neither overlap others nor reach beyond the border. A thing that already is
    // what it would become is refused with that reason first, whatever the room.
    const auto whyNot = [becomes](const Value& thing) {
        const std::string uuid = thing["ElementUuid"].text();
        const bool hasRoom = !becomes || !(fishBoardMod().getFishGamesOverlap(uuid, becomes) ||
                                             fishBoardMod().getFishGamesBeyondTheBorder(uuid, becomes));
        return isSameId(thing["Id"], becomes) ? text("IS_ALREADY") : hasRoom ? "" : text("NO_ROOM");
    };
    return [=](const Done& done) {
        const auto useOn = [=](const Value& thing) {
            // Both ids are copied before the request, since the record under this uuid may be gone
            // or changed when the answer is told.
            const Value uuid = thing["ElementUuid"], elementId = thing["Id"];
            use(itemId, uuid, done.after([=] { tellWhatBecameOf(uuid, elementId); }));
        };
        pickOne({.title = itemName(itemOf(itemId)), .among = thingsThatLie(), .refusalOf = whyNot}, thingCell, useOn);
    };
}

// One reason is shown at a time, in this order: the event is closed, the item would have no
// effect, too few are held. An empty whyUseless means that the item would do something.
Row tackleRow(int itemId, const std::string& whyUseless, const Deed& run) {
    const int needed = getFishGamesNeedCheatNum();
    const std::string closed = whyNotNow();
    return {.icon = Icon::item(itemOf(itemId)),
        .title = itemName(itemOf(itemId)),
        .detail = itemMod().getItemCfg(ITEMTYPE::ITEM_ACTIVITY, itemId)["EffectDesc"].text(),
        .note = heldOf(itemId),
        .actions = {{.label = text("USE"),
            .run = run,
            .refusal = !closed.empty()       ? closed
                       : !whyUseless.empty() ? whyUseless
                                             : lackOf(itemId, needed),
            .cost = Value::list({ITEMTYPE::ITEM_ACTIVITY, itemId, needed})}}};
}

void showTackle(Sheet& sheet) {
    using namespace FISH_GAMES::FISH_CHEAT_ITEM;
    sheet.status(text("POWER"), amount(fishGamesMod().getActivityData()["Power"]));
    const auto useIt = [](int itemId) { return [itemId](const Done& done) { use(itemId, {}, done); }; };
    // Things with a question don't count here, so waters that hold nothing else are called fished
    // out for the two items that need a target.
    const std::string emptyWaters = thingsThatLie().size() > 0 ? "" : text("FISHED_OUT");
    sheet.row(tackleRow(CHEAT_1, fishHookMod().getFishGamesPowerMaxFlag() ? text("POWER_FULL") : "", useIt(CHEAT_1)));
    for (const int itemId : {CHEAT_2, CHEAT_4}) sheet.row(tackleRow(itemId, emptyWaters, useOnThing(itemId)));
    sheet.row(
        tackleRow(CHEAT_5, fishHookMod().getFishGamesStaticBuffFlag() ? text("CALM_ALREADY") : "", useIt(CHEAT_5)));
    // The reverse of the aimed items: this one is held back until the board reports that it may be
    // used.
    sheet.row(tackleRow(
        CHEAT_6, fishBoardMod().getFishGamesCanUseFlagCheat6() ? "" : text("NOT_FISHED_OUT"), useIt(CHEAT_6)));
}

// The steps are written from last to first: the list of allies is fetched, an ally is picked, then
// an item, and then the help is sent. Each lambda copies done and the choice made so far, as this
// function has returned before the player taps.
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
        // Every kind of help is listed, even those of which none is held; these are refused, since
        // sending takes one piece.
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
    // Being off a trip is named before the limit. With a limit of 5, the fifth help can still be
    // taken at 4 taken, and at 5 the refusal appears.
    const std::string refusal = !isOnTrip ? text("TAKE_ON_TRIP") : taken >= most ? text("HELP_LIMIT") : "";
    const auto helpRow = [refusal](const Value& help) {
        const Value id = help["AssistId"];
        // Fetches the tab again after taking, so that the rows and the count come from fresh data.
        const auto take = [id](const Done& done) { fishItemMod().getFishGamesSendItem(id, "", done.thenFetch()); };
        return Row{.icon = Icon::item(itemOf(help["ItemId"])),
            .title = help["NickName"].text(common("NAMELESS")),
            .detail = itemName(itemOf(help["ItemId"])),
            .note = dateToString2(help["CreateTime"], DateForm::dayAndMonth),
            .actions = {{.label = text("TAKE"), .run = take, .refusal = refusal}}};
    };
    sheet.status(text("HELP_TAKEN"), amount(taken) + "/" + amount(most));
    sheet.whenEmpty(text("NO_HELP"));
    // The helper groups the fetched list, and the entries of its groups follow one another here as
    // plain rows without headings.
    for (const Value& day : FishItemMod::handleAssistListData(sheet.fetched["AssistList"]).items())
        sheet.rows(day["entries"], helpRow);
    const bool isAlone = fishItemMod().getFishGamesAlliesStatus() == FishItemMod::Alliance::none;
    sheet.button({.label = text("SEND_HELP"), .run = sendHelp, .refusal = isAlone ? text("NO_ALLIANCE") : ""});
}
}

Tab tackleTab() { return {text("ITEMS"), showTackle}; }

Tab alliesTab(bool isOnTrip) {
    // The main page passes false and the trip true, which decides only whether help can be taken.
    // The rest of the tab is alike for both.
    return {text("ALLIES"), [isOnTrip](Sheet& sheet) { showAllies(sheet, isOnTrip); },
        [](Done done) { fishItemMod().getHelpSceneData({.notReceive = 1}, done); }, [] { return isRed("AlliesHelp"); }};
}
}
