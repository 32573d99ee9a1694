// The board as a list, for who cannot aim: a tap pulls an element all the way up, for its whole power. A cast that
// misses comes before each catch, so that aiming well stays worth its while.
#include "modules/games/fishGames/FishBoardMod.h"
#include "modules/games/fishGames/FishHookMod.h"
#include "modules/games/fishGames/FishMapMod.h"
#include "modules/games/fishGames/tables.h"
#include "scene/fishGames/Pond.h"
#include "scene/fishGames/fishingTabs.h"
#include "scene/fishGames/trip.h"
#include "scene/page/boxes.h"
#include "scene/page/hours.h"
#include "scene/page/listed.h"
#include "scene/page/price.h"
#include "tools/lists.h"

using namespace page;
using namespace fishGames;

namespace fishingPage {
namespace {
using Placed = std::shared_ptr<Elements>;

Value activity() { return fishGamesMod().getActivityData(); }

// Where the server names no place, a bomb takes nothing with it.
void place(const Placed& placed) {
    // Emptied and filled anew from the records, so that elements already caught don't stay behind
    // in the shared map.
    placed->clear();
    for (const Value& record : fishBoardMod().rewriteMapInfo().items()) {
        Element& element = (*placed)[record["ElementUuid"].text()];
        element.id = record["Id"];
        // Both coordinates are needed; with only one of them the target keeps its default.
        if (record["x"] && record["y"]) element.target = {record["x"].number(), record["y"].number()};
    }
    // The board gets the same shared map that the page holds, so a later call of place changes
    // what both see.
    fishBoardMod().setElementTable(placed);
}

// The order matters. The board is placed first, then the hooked id is set, because the element id
// is looked up through it, and a bomb explodes before the request is sent. The id is cleared right
// after sending, without waiting for the reply, which is why the callback keeps its own copy of
// the element id.
void pullUp(const Placed& placed, const std::string& uuid, const Done& done) {
    const double shortest = getFishGamesConstantValue("MIN_ROPE_LENGTH").number();
    place(placed);
    fishBoardMod().forgetBlast();    // a bomb whose cast failed still lies there: it has not gone off
    fishHookMod().setFishGameNowHoodId(uuid);
    // The rope starts at twice the shortest length and the request names the shortest: with 50 it
    // goes from 100 to 50, so there is a stretch to be pulled.
    fishHookMod().setHookRopeLength(2 * shortest);
    const Value elementId = fishBoardMod().getFishGamesNowHoodElementId();
    if (FishBoardMod::getFishGamesBoomElementFlag(elementId)) fishBoardMod().explode(uuid);
    fishHookMod().fishGamesHook(
        shortest, {}, uuid, done.after([elementId] { showCatch(elementId); }), thenAskTheServer(done));
    fishHookMod().setFishGameNowHoodId({});
}

// Sends a cast with length 0 and no uuid, which is the miss, and pulls the element up only once
// that has been answered. If the miss fails, nothing is pulled and the trip is fetched instead.
// The board is placed again in pullUp, as the first reply may have changed the records.
void cast(const Placed& placed, const std::string& uuid, const Done& done) {
    place(placed);
    fishBoardMod().forgetBlast();
    fishHookMod().fishGamesHook(
        0, {}, "", [=](const Value&) { pullUp(placed, uuid, done); }, thenAskTheServer(done));
}

Cell elementCell(const Placed& placed, const Value& element) {
    const std::string uuid = element["ElementUuid"].text();
    const Value id = element["Id"], score = FishBoardMod::getFishGamesGetLostList(id)[1][2];
    // A bomb blasts only when both coordinates are known; otherwise it is priced like an ordinary
    // element.
    const bool isBomb = FishBoardMod::getFishGamesBoomElementFlag(id), blasts = isBomb && element["x"] && element["y"];
    // The price shown covers both casts. If FIXED_POWER is 10 and 25 are still owed for an
    // element, it costs 10 + 25 = 35, while a bomb that blasts costs 10 + 10 = 20.
    const std::int64_t ofMiss = getFishGamesConstantValue("FIXED_POWER").integer(),
                       power = ofMiss + (blasts ? ofMiss : fishHookMod().powerStillOwed(uuid));
    // A score of "+0" is shown as unknown instead of as worthless. Power that just suffices is
    // accepted, so 35 in hand pay for 35. Too little power is named before a closed event.
    return {.icon = Icon::picture(pictureOf(id)),
        .label = elementName(id),
        .note = text(score == "+0" ? "WORTH_UNKNOWN" : "WORTH", {{"{score}", score}, {"{power}", amount(power)}}),
        .tap = [placed, uuid](const Done& done) { cast(placed, uuid, done); },
        .refusal = power > activity()["Power"].integer() ? text("POWER_SHORT") : whyNotNow()};
}

// Draws the state of the stage, then the elements, then the ways to go on. The result is read once
// at the top, so the target shown and the buttons below agree with each other.
void showWater(Sheet& sheet, const Placed& placed) {
    using Result = FishMapMod::StageResult;
    const Result result = fishMapMod().getFishGamesGameOverStatus();
    showHours(sheet, fishGamesMod().playTimes());
    sheet.status(text("STAGE"), amount(result.stageId) + "/" + amount(getFishGamesMapStageList().size()));
    sheet.status(common("SCORE"), amount(activity()["CurScore"]) + "/" + amount(result.target));
    sheet.status(text("POWER"), amount(activity()["Power"]));
    if (const Value awards = fishMapMod().getFishGamesAdvanceBonusPreview(); awards.size() > 0)
        sheet.status(text("STAGE_PAYS"), listed(awards, priceText));
    sheet.whenEmpty(text("FISHED_OUT"));
    sheet.cells(fishBoardMod().getFishGamesSortMapInfo(),
        [placed](const Value& element) { return elementCell(placed, element); });

    // Offers the question again as long as it is open, for a player who closed its box without
    // choosing.
    if (const Value elementId = askedElement())
        sheet.button({elementName(elementId), [elementId] { askStory(elementId); }, Action::plain});
    // Only a cleared map can be finished without a warning, and only then is this the main button.
    const bool isCleared = result.outcome == Result::mapCleared;
    sheet.button({.label = text("FINISH"),
        .run = endTrip,
        .style = isCleared ? Action::main : Action::plain,
        .refusal = whyNotNow(),
        .question = isCleared ? "" : text("FINISH_EARLY")});
    // Missing on the last stage, where there is nothing to go on to. A missed target is named
    // before the event's own refusal.
    if (!fishMapMod().getFishGamesMapLastStage())
        sheet.button({.label = text("NEXT_STAGE"),
            .run = goToNextStage,
            .refusal = result.outcome == Result::targetMissed ? text("TARGET_FIRST") : whyNotNow()});
    // Stores the other way and asks the server for the trip; the aimed view opens when that reply
    // comes, while this page closes.
    const auto useHook = [](const Done& done) { done.after([] { openTripAs(false); }).thenClose()(); };
    sheet.button({text("BY_HAND"), useHook, Action::plain});
}
}

Page tripPage() {
    // The map of elements is made once per page and kept by the lambda, so redrawing the sheet
    // fills the same one again.
    const auto show = [placed = std::make_shared<Elements>()](Sheet& sheet) { showWater(sheet, placed); };
    // The event id is copied when the page is made, so the page is over as soon as that event
    // gives way to another. Closing it sends the event by which the main page fetches its waters
    // anew.
    return {.title = getFishGamesCfg("TcCrossFishMapType", activity()["MapId"])["Name"].text(text("TITLE")),
        .tabs = {{text("WATERS"), show}, tackleTab(), alliesTab(true)},
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .isOver = [event = fishGamesMod().eventId()] { return !isSameId(event, fishGamesMod().eventId()); },
        .closed = [] { eventManager().dispatchEvent("fish_games_trip_left"); }};
}
}
