// The board as a grid. There is no aiming: a tap pulls an element all the way up, for its whole power.
#include "modules/games/fishGames/FishBoardMod.h"
#include "modules/games/fishGames/FishHookMod.h"
#include "modules/games/fishGames/FishItemMod.h"
#include "modules/games/fishGames/FishMapMod.h"
#include "modules/games/fishGames/tables.h"
#include "scene/fishGames/fishingTabs.h"
#include "scene/page/boxes.h"
#include "tools/lists.h"

using namespace page;
using namespace fishGames;

namespace fishingPage {
namespace {
using Placed = std::shared_ptr<Elements>;

Value activity() { return fishGamesMod().getActivityData(); }

// Where the server names no place, a bomb takes nothing with it.
void place(const Placed& placed) {
    placed->clear();
    for (const Value& record : fishBoardMod().rewriteMapInfo().items()) {
        Element& element = (*placed)[record["ElementUuid"].text()];
        element.id = record["Id"];
        if (record["x"] && record["y"]) element.target = {record["x"].number(), record["y"].number()};
    }
    fishBoardMod().setElementTable(placed);
}

void showStoryAwards(const Value& shown) {
    const auto isItem = [](const Value& award) { return getFishGamesIsSpecial(award["ItemType"]) == Special::none; };
    awardBox({.awards = filter(shown, isItem)});
}

Value storyOf(const Value& elementId) { return getFishGamesTcCrossFishElement(elementId)["StoryId"]; }

// The element whose question is not answered yet. A player who has closed the box, or the page, can open it again.
void setUndecided(const Value& elementId) { fishGamesMod().setFishGamesFlag("undecided", elementId); }
Value undecided() { return fishGamesMod().getFishGamesFlag("undecided"); }

void askStory(const Value& elementId) {
    const auto answer = [storyId = storyOf(elementId)](int result) {
        return [=](const Done& done) {
            fishItemMod().getFishGamesAnswerPlot(storyId, result, [done](const Value& shown) {
                setUndecided({});
                done.after(showStoryAwards).thenClose()(shown);
            });
        };
    };
    choiceBox({.title = text("TITLE"),
        .text = FishBoardMod::getFishGamesShowContent(elementId, {})["str"].text(),
        .rows = {{.title = text("LET_GO"), .actions = {{common("CHOOSE"), answer(1)}}},
            {.title = text("KEEP"), .actions = {{common("CHOOSE"), answer(2)}}}}});
}

void showCatch(const Value& elementId) {
    const Value won = fishGamesMod().getRoleData()["AwardList"], carried = won["carryAwardList"];
    const Value content = FishBoardMod::getFishGamesShowContent(elementId, carried);
    const std::string remark = content["str"].text(),
                      points = text("POINTS_WON", {{"{num}", amount(won["addScore"]["Count"])}});
    if (!content["needShowT"]) askStory(elementId);
    else if (carried.size() == 0) Module::toast(remark + " " + points);
    else awardBox({.title = remark, .text = points, .awards = joined({carried, won["coinAwardList"]})});
}

void cast(const Placed& placed, const std::string& uuid, const Done& done) {
    const double shortest = getFishGamesConstantValue("MIN_ROPE_LENGTH").number();
    place(placed);
    fishBoardMod().forgetBlast();    // a bomb whose cast failed still lies there: it has not gone off
    fishHookMod().setFishGameNowHoodId(uuid);
    fishHookMod().setHookRopeLength(2 * shortest);
    const Value elementId = fishBoardMod().getFishGamesNowHoodElementId();
    if (FishBoardMod::getFishGamesBoomElementFlag(elementId)) fishBoardMod().getFishGamesExplosiveFruit(uuid);

    const Value taken = joined({Value::list({uuid}), fishBoardMod().pendingBlast()});
    fishHookMod().fishGamesHook(shortest, {}, uuid, [taken, elementId, done](const Value& reply) {
        if (!reply["MapInfo"] && !reply["FishMapRole"]["MapInfo"])
            for (const Value& gone : taken.items()) fishBoardMod().setFishGamesMapInfoIsHook(gone, 1);
        if (storyOf(elementId).integer() != 0) setUndecided(elementId);
        done.after([elementId] { showCatch(elementId); })();
    });
    fishHookMod().setFishGameNowHoodId({});
}

Cell elementCell(const Placed& placed, const Value& element) {
    const std::string uuid = element["ElementUuid"].text();
    const Value id = element["Id"], score = FishBoardMod::getFishGamesGetLostList(id)[1][2];
    const bool isBomb = FishBoardMod::getFishGamesBoomElementFlag(id), blasts = isBomb && element["x"] && element["y"];
    const std::int64_t power =
        blasts ? getFishGamesConstantValue("FIXED_POWER").integer() : fishHookMod().powerStillOwed(uuid);
    return {.icon = Icon::picture(isBomb ? "glyph_firework" : "glyph_fish"),
        .label = elementName(id),
        .note = text(score == "+0" ? "WORTH_UNKNOWN" : "WORTH", {{"{score}", score}, {"{power}", amount(power)}}),
        .tap = [placed, uuid](const Done& done) { cast(placed, uuid, done); },
        .refusal = power > activity()["Power"].integer() ? text("POWER_SHORT") : whyNotNow()};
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

void endTrip(const Done& done) {
    fishMapMod().getFishGamesGamesOver([done](const Value& reply) {
        setUndecided({});
        done.after(showBasket).thenClose()(reply);
    });
}

void showWater(Sheet& sheet, const Placed& placed) {
    using Result = FishMapMod::StageResult;
    const Result result = fishMapMod().getFishGamesGameOverStatus();
    sheet.status(text("STAGE"), amount(result.stageId) + "/" + amount(getFishGamesMapStageList().size()));
    sheet.status(common("SCORE"), amount(activity()["CurScore"]) + "/" + amount(result.target));
    sheet.status(text("POWER"), amount(activity()["Power"]));
    sheet.whenEmpty(text("FISHED_OUT"));
    sheet.cells(fishBoardMod().getFishGamesSortMapInfo(),
        [placed](const Value& element) { return elementCell(placed, element); });

    if (const Value elementId = undecided())
        sheet.button({elementName(elementId), [elementId] { askStory(elementId); }, Action::plain});
    const bool isCleared = result.outcome == Result::mapCleared;
    sheet.button({.label = text("FINISH"),
        .run = endTrip,
        .style = isCleared ? Action::main : Action::plain,
        .refusal = whyNotNow(),
        .question = isCleared ? "" : text("FINISH_EARLY")});
    if (fishMapMod().getFishGamesMapLastStage()) return;
    sheet.button({.label = text("NEXT_STAGE"),
        .run = [](Done done) { fishMapMod().fishGamesEnterNextLevel(done.after(showStageAwards)); },
        .refusal = result.outcome == Result::targetMissed ? text("TARGET_FIRST") : whyNotNow()});
}
}

Page tripPage() {
    const auto show = [placed = std::make_shared<Elements>()](Sheet& sheet) { showWater(sheet, placed); };
    return {.title = getFishGamesCfg("TcCrossFishMapType", activity()["MapId"])["Name"].text(text("TITLE")),
        .tabs = {{text("WATERS"), "mark_token", show}, tackleTab(), alliesTab(true)},
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .isOver = [event = fishGamesMod().eventId()] { return !isSameId(event, fishGamesMod().eventId()); },
        .closed = [] { eventManager().dispatchEvent("fish_games_trip_left"); }};
}
}
