/*
 * Holds the steps of a trip that the aimed view and the list share: opening it, telling what was
 * caught, asking the story's question, going on and ending. Most of them read the activity and
 * role data, so they belong after the reply that brought these up to date. Requests for the next
 * stage that fail are followed by a new look at the trip on the server.
 */
#include "scene/fishGames/trip.h"

#include "modules/games/fishGames/FishBoardMod.h"
#include "modules/games/fishGames/FishItemMod.h"
#include "modules/games/fishGames/FishMapMod.h"
#include "modules/games/fishGames/tables.h"
#include "modules/timed/tableRows.h"
#include "scene/fishGames/AnglingView.h"
#include "scene/fishGames/Pond.h"
#include "scene/fishGames/fishingTabs.h"
#include "scene/page/boxes.h"
#include "tools/lists.h"

using namespace page;
using namespace fishGames;

namespace fishingPage {
namespace {
// For those who cannot aim. It counts for every event to come.
LocalMarks ways() { return LocalMarks("fishing"); }

// Special kinds of award are left out of the box; only what counts as an ordinary item is listed.
void showStoryAwards(const Value& shown) {
    const auto isItem = [](const Value& award) { return getFishGamesIsSpecial(award["ItemType"]) == Special::none; };
    awardBox({.awards = filter(shown, isItem)});
}

void showStageAwards(const Value& reply) {
    awardBox({.title = text("STAGE_WON"), .awards = joined({reply["StageAwardList"], reply["SceneAwardList"]})});
}

// Each pair holds the element id at 1 and the number caught at 2.
void showCaught(Sheet& sheet, const Value& pairs) {
    sheet.cells(pairs, [](const Value& pair) {
        return Cell{.icon = Icon::picture(pictureOf(pair[1])),
            .label = text("CAUGHT", {{"{name}", elementName(pair[1])}, {"{num}", amount(pair[2])}})};
    });
}

// The whole catch of the trip, that of the allies, and what it earned.
void showBasket(const Value& reply, std::int64_t score) {
    const Value own = reply["newOwnHookDict"], allied = reply["newAlliesHookDict"],
                awards = joined({reply["PassMapAwardList"], reply["StageAwardList"]});
    // Captures by value, because the box draws its sheet after the reply and this function are
    // gone.
    const auto show = [=](Sheet& sheet) {
        sheet.status(common("SCORE"), amount(score));
        if (own.size() == 0) sheet.paragraph(text("NOTHING_CAUGHT"));
        showCaught(sheet, own);
        if (allied.size() > 0) sheet.heading(text("ALLIES"));
        showCaught(sheet, allied);
        if (awards.size() > 0) sheet.heading(text("EARNED"));
        sheet.cells(awards, [](const Value& award) { return Cell{Icon::item(award), itemName(award)}; });
        sheet.button({common("OK"), [](const Done& done) { done.thenClose()(); }});
    };
    openBox({.title = text("TRIP_OVER"), .tabs = {{.show = show}}});
}
}

void openTrip() {
    if (ways().get("fromList")) open(tripPage());
    else openView<AnglingView>();
}

// The choice is stored before the request, as openTrip reads it again when the reply arrives.
// Choosing the aimed view stores an empty Value, which the test there takes as false.
void openTripAs(bool isFromList) {
    ways().set("fromList", isFromList ? Value(true) : Value());
    fishMapMod().enterSecondScene([](const Value&) { openTrip(); });
}

// StoryId 0 means that no question is open. Otherwise the element is found backwards, by the row
// that carries this StoryId.
Value askedElement() {
    const Value storyId = fishGamesMod().getActivityData()["StoryId"];
    return storyId.integer() == 0 ? Value() : configRow("TcCrossFishElement", {{"StoryId", storyId}})["ElementId"];
}

void askStory(const Value& elementId, Callback<> closed) {
    const Value storyId = getFishGamesTcCrossFishElement(elementId)["StoryId"];
    // Result 1 lets the element go and 2 keeps it, so the numbers must stay with their rows. The
    // box closes only after the awards have been handed on.
    const auto answer = [storyId](int result) {
        return [=](const Done& done) {
            fishItemMod().getFishGamesAnswerPlot(storyId, result, done.after(showStoryAwards).thenClose());
        };
    };
    choiceBox({.title = elementName(elementId),
        .text = FishBoardMod::getFishGamesShowContent(elementId, {})["str"].text(),
        .rows = {{.icon = Icon::picture(pictureOf(elementId)),
                     .title = text("LET_GO"),
                     .actions = {{common("CHOOSE"), answer(1)}}},
            {.icon = Icon::picture("glyph_basket"), .title = text("KEEP"), .actions = {{common("CHOOSE"), answer(2)}}}},
        .closed = std::move(closed)});
}

void showCatch(const Value& elementId) {
    // The awards lie in the role data and not in an argument, so this must run before another
    // reply replaces them.
    const Value won = fishGamesMod().getRoleData()["AwardList"], carried = won["carryAwardList"];
    const Value content = FishBoardMod::getFishGamesShowContent(elementId, carried);
    const std::string remark = content["str"].text(),
                      points = text("POINTS_WON", {{"{num}", amount(won["addScore"]["Count"])}});
    // An open question comes before everything else, and then neither remark nor points are shown.
    // Without carried awards a short toast is enough. Coins are listed only in the box, together
    // with carried awards.
    if (askedElement()) askStory(askedElement());
    else if (carried.size() == 0) Module::toast(remark + " " + points);
    else awardBox({.title = remark, .text = points, .awards = joined({carried, won["coinAwardList"]})});
}

// Copies done into the callback, so that it can still be completed after the caller has returned.
Callback<> thenAskTheServer(const Done& done) {
    return [done] { fishMapMod().enterSecondScene(done); };
}

void goToNextStage(const Done& done) {
    // The first callback serves a reply and the second a failure, so exactly one of them finishes
    // done.
    fishMapMod().fishGamesEnterNextLevel(done.after(showStageAwards), thenAskTheServer(done));
}

void endTrip(const Done& done) {
    // The score is read while the lambda is made, before the request goes out.
    const auto result = [score = fishMapMod().getFishGamesGameOverStatus().score](const Value& reply) {
        showBasket(reply, score);    // of the trip that is over by then
    };
    // The page closes on failure as well, but then no basket is shown.
    fishMapMod().getFishGamesGamesOver(done.after(result).thenClose(), [done] { done.thenClose()(); });
}

Page tacklePage() { return {.title = text("ITEMS"), .tabs = {tackleTab(), alliesTab(true)}}; }
}
