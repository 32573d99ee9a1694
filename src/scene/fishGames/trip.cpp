#include "scene/fishGames/trip.h"

#include "modules/games/fishGames/FishBoardMod.h"
#include "modules/games/fishGames/FishItemMod.h"
#include "modules/games/fishGames/FishMapMod.h"
#include "modules/games/fishGames/tables.h"
#include "modules/timed/tableRows.h"
#include "scene/fishGames/AnglingView.h"
#include "scene/fishGames/fishingTabs.h"
#include "scene/page/boxes.h"
#include "tools/lists.h"

using namespace page;
using namespace fishGames;

namespace fishingPage {
namespace {
// For those who cannot aim. It counts for every event to come.
LocalMarks ways() { return LocalMarks("fishing"); }

void showStoryAwards(const Value& shown) {
    const auto isItem = [](const Value& award) { return getFishGamesIsSpecial(award["ItemType"]) == Special::none; };
    awardBox({.awards = filter(shown, isItem)});
}

void showStageAwards(const Value& reply) {
    awardBox({.title = text("STAGE_WON"), .awards = joined({reply["StageAwardList"], reply["SceneAwardList"]})});
}

void showBasket(const Value& reply) {
    std::string caught;
    for (const Value& pair : reply["newOwnHookDict"].items())
        caught += (caught.empty() ? "" : ", ") + text("CAUGHT", {{"{name}", elementName(pair[1])}, {"{num}", pair[2]}});
    notice({.title = text("TRIP_OVER"),
        .text = caught.empty() ? text("NOTHING_CAUGHT") : caught,
        .awards = joined({reply["PassMapAwardList"], reply["StageAwardList"]})});
}
}

void openTrip() {
    if (ways().get("fromList")) open(tripPage());
    else openView<AnglingView>();
}

void openTripAs(bool isFromList) {
    ways().set("fromList", isFromList ? Value(true) : Value());
    openTrip();
}

Value askedElement() {
    const Value storyId = fishGamesMod().getActivityData()["StoryId"];
    return storyId.integer() == 0 ? Value() : configRow("TcCrossFishElement", {{"StoryId", storyId}})["ElementId"];
}

void askStory(const Value& elementId, Callback<> closed) {
    const Value storyId = getFishGamesTcCrossFishElement(elementId)["StoryId"];
    const auto answer = [storyId](int result) {
        return [=](const Done& done) {
            fishItemMod().getFishGamesAnswerPlot(storyId, result, done.after(showStoryAwards).thenClose());
        };
    };
    choiceBox({.title = elementName(elementId),
        .text = FishBoardMod::getFishGamesShowContent(elementId, {})["str"].text(),
        .rows = {{.title = text("LET_GO"), .actions = {{common("CHOOSE"), answer(1)}}},
            {.title = text("KEEP"), .actions = {{common("CHOOSE"), answer(2)}}}},
        .closed = std::move(closed)});
}

Callback<> thenAskTheServer(const Done& done) {
    return [done] { fishMapMod().enterSecondScene(done); };
}

void goToNextStage(const Done& done) {
    fishMapMod().fishGamesEnterNextLevel(done.after(showStageAwards), thenAskTheServer(done));
}

void endTrip(const Done& done) {
    fishMapMod().getFishGamesGamesOver(done.after(showBasket).thenClose(), [done] { done.thenClose()(); });
}

Page tacklePage() { return {.title = text("ITEMS"), .tabs = {tackleTab(), alliesTab(true)}}; }
}
