// Trips from their first stage to their end, and what is bought for them. The casts are in fishCasts.cpp.
#include "enum/FISH_GAMES.h"
#include "modules/games/fishGames/Angling.h"
#include "modules/games/fishGames/FishAwardMod.h"
#include "modules/games/fishGames/FishBoardMod.h"
#include "practice/Till.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "practice/mail.h"
#include "practice/rules/fishTrip.h"
#include "practice/standings.h"
#include "value/lists.h"

using namespace practiceFishing;

namespace {
// Leads a fishing trip through its stages and handles the tackle, claims and purchases around it.
// setOut charges vitality and lays out the first board, nextStage pays for a stage that is won and
// lays out the next, and endTrip pays for the last one and clears the record. A MapId in that
// record means that a trip is under way. Power and board are set anew for each stage, while
// CurScore runs on through the trip. Landings by tackle go through the same Catch as casts do.
const practiceDaily::Event fishing{.ownRecord = "CrossFishRole",
    .passTable = "TbCrossFishActiveCfg",
    .passValue = "ActiveScore",
    .achievementTable = "",
    .ownClass = 0,
    .alliedClass = 0,
    .everyRowUnlock = 26,
    .topCount = 0,
    .teams = {}};

// A stage that doesn't exist gives an empty row, by which setOut refuses an unknown map and
// nextStage notices that there is no further stage.
Value stageRow(const Court& court, const Value& mapId, const Value& stageId) {
    return findRecord(court.tables()["TcCrossFishStageTask"], {{"MapId", mapId}, {"StageId", stageId}});
}

// Boards share their uuids, so nothing may stay of the last one. On every other trip left is right.
void stock(const Court& court) {
    // Twice the reel's x puts the reel in the middle of the mirror. If it stood at 400, an element
    // at 100 would move to 700.
    constexpr int width = 2 * int(fishGames::Angling::reel.x);
    // Play changes the elements, so the trip gets a copy and the stored board stays fit for later
    // trips.
    const Value board = court.state("FishBoards")[trip(court)["MapId"].text()][trip(court)["StageId"]].copy();
    // setOut raises the number before the first board is laid out, so the stages of one trip are
    // all turned the same way: trip 1 as stored, trip 2 mirrored.
    if (court.state("FishTrips")["Begun"].integer() % 2 == 0)
        for (const Value& element : board.items()) element.set("x", width - element["x"].integer());
    // The stopped element has to go as well: its uuid may name something else on the new board and
    // would make that one cheaper.
    trip(court).merge({{"MapInfo", board}, {"CurHookElement", Value::table()}});
    court.state("FishSnapshot").clear();
}

Value beginStage(const Court& court, const Value& stage) {
    // Map and stage must be set before stock looks up their board. Power is replaced, so what was
    // left of the last stage is lost.
    trip(court).merge({{"MapId", stage["MapId"]}, {"StageId", stage["StageId"]}, {"Power", stage["StartPower"]}});
    stock(court);
    return standing(court);
}

// What the stage in play pays; none until its target is met.
Value wonInStage(const Court& court) {
    const Value mapId = trip(court)["MapId"], stageId = trip(court)["StageId"];
    // CurScore is that of the whole trip, so targets add up: with targets of 100 and 250, a player
    // who leaves the first stage with 120 needs 130 more.
    if (trip(court)["CurScore"].integer() < stageRow(court, mapId, stageId)["TargetScore"].integer()) return {};
    return findRecord(
        court.serverTables()["TbCrossFishStageAwardCfg"], {{"MapId", mapId}, {"StageId", stageId}})["AwardList"];
}

// This pays at once. The caller has to move the trip on or end it afterwards, or the same stage
// could be paid again.
Value stageAwards(const Court& court, const Value& fields) {
    const Value won = wonInStage(court);
    return won ? court.give(won, fields["ActivityId"]) : won;
}

// The event ends the trip that is under way.
const PracticeEnd lastTrip("fishing", [](const Court& court) {
    if (!trip(court)["MapId"]) return;
    // Nothing is given directly here; the reward travels with the mail.
    if (const Value won = wonInStage(court))
        practiceMail::send(court, "From your last trip",
            "The event ended while you were fishing. Here is the reward of the stage that you had won.", won);
    // Clearing the record keeps endTrip from paying for the same stage later.
    trip(court).clear();
});

const PracticeRule tellMaps(21302, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(21302), mapId = trip(court)["MapId"];
    reply.set("RoleMapIdList", mapId ? Value::list({mapId}) : Value::table());
    reply.set("CurHookElement", trip(court)["CurHookElement"]);
    return reply;
});

const PracticeRule setOut(21303, [](Court& court, const Value& fields) {
    // Asking for the map of the trip under way resumes it. That costs no vitality and leaves score
    // and board alone.
    if (trip(court)["MapId"] == fields["MapId"]) {
        const Value reply = standing(court);
        reply.set("SnapshotMapInfo", court.state("FishSnapshot"));
        return reply;
    }
    const Value first = stageRow(court, fields["MapId"], 1), vitality = own(court)["VitData"];
    if (!first || vitality["Remaining"].integer() < 1) return Court::refusal("You cannot set out now.");
    vitality.add("Remaining", -1);
    // Score, story and basket belong to one trip and start again here, while beginStage fills in
    // the rest.
    trip(court).merge({{"CurScore", 0}, {"StoryId", 0}});
    court.state("FishBasket").clear();
    // It must be counted before beginStage, because stock reads it to choose the side.
    court.state("FishTrips").add("Begun", 1);
    return beginStage(court, first);
});

const PracticeRule nextStage(21307, [](Court& court, const Value& fields) {
    const std::int64_t stageId = trip(court)["StageId"].integer() + 1;
    const Value next = stageRow(court, trip(court)["MapId"], stageId);
    // The request must name the stage after the current one before anything is paid. If a request
    // for stage 2 arrives twice, the second finds stage 3 expected and is refused.
    const Value awards = next && fields["NextStageId"] == stageId ? stageAwards(court, fields) : Value();
    if (!awards) return Court::refusal("This stage is not won yet.");
    // The awards had to be worked out first, since this changes the stage that wonInStage looks
    // at.
    const Value reply = beginStage(court, next);
    reply.set("StageAwardList", awards);
    return reply;
});

const PracticeRule endTrip(21317, [](Court& court, const Value& fields) -> Value {
    if (!trip(court)["MapId"]) return Court::refusal("You are not on a trip.");
    // A trip may end without its target being met; the awards are then empty, and that is no
    // refusal. They are read before the record is cleared.
    const Value awards = stageAwards(court, fields);
    trip(court).clear();
    // The basket outlives the trip and is emptied by the next setOut.
    return {{"StageAwardList", awards}, {"OwnHookDict", court.state("FishBasket")}};
});

// It stands still where the other one was when the player chose it.
void turnInto(const Court& court, const Value& uuid, const Value& elementId, const Value& seen) {
    const Value element = trip(court)["MapInfo"][uuid];
    // What was spent on the old element must not count towards the one that it becomes.
    if (isSameId(trip(court)["CurHookElement"][1], uuid)) trip(court).set("CurHookElement", Value::table());
    element.merge({{"Id", elementId}, {"SwimRange", 0},
        {"CostPower", elementRow(court, elementId)["CostPowerRange"][1].integer()}});
    // The player's picture of the water is newer than the board, where swimming isn't recorded.
    // Without one the element keeps its place on the board.
    if (seen) element.merge({{"x", seen[1]}, {"y", seen[2]}});
}

const PracticeRule useTackle(21313, [](Court& court, const Value& fields) {
    using namespace FISH_GAMES;
    using namespace FISH_CHEAT_ITEM;
    constexpr int calmCasts = 3;
    const Value item = fields["ItemId"], uuid = fields["ElementUuid"], element = trip(court)["MapInfo"][uuid];
    if (!trip(court)["MapId"]) return Court::refusal("You are not on a trip.");
    // These two items work on a single element, so the target is checked before the use is booked.
    if ((item == CHEAT_2 || item == CHEAT_4) && !(element && FishBoardMod::isLying(element)))
        return Court::refusal("That is no longer in the water.");
    const Value reply = fixedReplies::booked(court, 21313, fields);
    // A Stat other than 0 is a refusal, and it must leave before the board is touched.
    if (reply["Stat"].integer() != 0) return reply;
    if (item == CHEAT_2) {
        // The points and awards are those of a cast, but the hook's power isn't charged.
        Catch fetched;
        fetched.land(court, uuid.text());
        reply.merge(fetched.given(court, fields["ActivityId"]));
    }
    if (item == CHEAT_4) {
        const Value becomes = findRecord(court.tables()["TcItemActivity"], {{"ItemId", item}})["ElementId"];
        turnInto(court, uuid, becomes, fields["SnapshotMapInfo"][uuid]);
    }
    // The board of the same stage is laid out afresh, so landed elements are back. Score and power
    // stay as they are.
    if (item == CHEAT_6) stock(court);
    if (item == CHEAT_5) {
        // The number is set rather than added, so a second use during a calm brings it back to 3.
        // Each cast takes one off.
        own(court).make("FishRoleBuff").make(STATIC_CHEAT_TYPE).set(STATIC_CHEAT_ID, calmCasts);
        // setOut hands this back when the trip is resumed.
        court.state("FishSnapshot").merge(fields["SnapshotMapInfo"]);
    }
    reply.merge(standing(court));
    return reply;
});

const PracticeRule answerStory(21312, [](Court& court, const Value& fields) {
    const Value asked = trip(court)["StoryId"];
    // Landing an element with a story sets this number, and 0 means that no question is open.
    if (asked.integer() == 0 || asked != fields["StoryId"]) return Court::refusal("Nobody asks you that.");
    // It is reset before the booking, so each question can be answered once.
    trip(court).set("StoryId", 0);
    return fixedReplies::booked(court, 21312, fields);
});

Value claimPass(Court& court, const Value& fields) { return practiceDaily::claimPass(court, fishing, fields); }
const PracticeRule claimLevel(21325, claimPass), claimAllLevels(21326, claimPass);

Value claimSteps(Court& court, const Value& fields) {
    // This one choice must pick status, progress and task class together, or steps of the player
    // would be paid from the allies' progress.
    const bool isOwn = fields["AchieveType"] == FishAwardMod::own;
    const Value claimed = own(court).make(isOwn ? "PersonTaskStatus" : "AlliesTaskStatus"),
                progress = court.fixedReply(21321)[isOwn ? "PersonalAchieveList" : "AlliesAchieveList"],
                row = findRecord(court.serverTables()["TbCrossFishAchievementCfg"],
                    {{"TaskClass", isOwn ? FishAwardMod::ownClass : FishAwardMod::alliedClass}});
    const Value awards = practiceDaily::reachedSteps(row, progress, claimed, fields["Index"]);
    // Refused before give is reached, so an early or repeated claim doesn't come back as an empty
    // reward.
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    const Value reply = picked(own(court), {"PersonTaskStatus", "AlliesTaskStatus"});
    reply.set("AwardList", court.give(awards, fields["ActivityId"]));
    return reply;
}
const PracticeRule claimStep(21322, claimSteps), claimAllSteps(21332, claimSteps);

const PracticeSale sale("28", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    const Value bought = court.block("CrossFishBought");
    bought.make("2").add(ids.empty() ? "" : ids.back().text(), 1);
    // A copy keeps later purchases out of this reply.
    reply.set("ShopBuyStat", bought.copy());
});
}
