/*
 * Runs a battle against an endless row of ships, with the level, score and damage kept in the
 * Naval block. A shot either damages a strong ship or sinks the present one. Sinking pays silver,
 * writes a report, raises score and level, moves the server's goals on and brings the end of the
 * event nearer. Goals that are reached wait to be claimed, and the reports are read page by page.
 * Once the end has passed, further shots are refused and the ranking's award is marked as open.
 */
#include "enum/ITEMTYPE.h"
#include "modules/activities/activity/ActivityMod.h"
#include "practice/PracticeRule.h"
#include "practice/clock.h"
#include "practice/records.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

using namespace achieveStatus;

// The ships grow from level to level, and every third holds out once. With each that is sunk the event comes nearer to its
// end, which opens the award of its ranking.
namespace {
Value shipOf(const Court& court, std::int64_t level) {
    // The names repeat when they run out: with 5 of them, level 5 takes the fifth and level 6 the
    // first again. The silver grows by 3000 a level, so level 1 pays 5000 and level 4 pays 14000.
    const Value names = court.state("NavalShips"), silver = Value::list({ITEMTYPE::SILVER, 0, 2000 + 3000 * level});
    return {{"Level", level}, {"Name", names[(level - 1) % names.size() + 1]}, {"AwardList", Value::list({silver})}};
}

// Where the battle stands, with the first of its ranking.
Value told(const Court& court, const Value& reply) {
    const Value own = court.block("Naval"),
                ranking = findRecord(court.state("Activities")["Ranked"], {{"Event", "BattleshipActivity"}});
    // The player's name goes on top only when he has passed the best score. On a tie the other one
    // stays.
    if (own["Score"].integer() > ranking["TopScore"].integer())
        reply.set("TopNickName", court.block("TbRole")["NickName"]);
    reply.merge({{"MyScore", own["Score"]}, {"BattleshipNextLevelCfg", shipOf(court, own["Level"].integer())}});
    return reply;
}

Value reportsOf(const Court& court) { return court.state("NavalReports"); }

bool isOver(const Value& event) { return dateToSec(event["EndTime"]) <= Court::now(); }

void passTime(const Court& court) {
    constexpr int hours = 10;
    const Value event = court.block("BattleshipActivity");
    practiceClock::pass(event, hours);
    practiceClock::tellAtOnce(court);
    // Tested after the time has passed, so the very shot that ends the event opens the award.
    if (isOver(event)) event.set("RankRedDot", Value::list({1, true}));
}

Value goalsOf(const Court& court) { return court.block("Naval")["Awards"]; }

// The server's goals count the ships of all its players, who go on firing in these hours.
void countForServer(const Court& court) {
    constexpr int sunkMeanwhile = 80;
    for (const Value& goal : goalsOf(court).items()) {
        const std::int64_t needed = goal["NeedNum"].integer();
        // The count stops at what is needed: a goal of 200 goes from 0 to 80, 160 and 200. The
        // test for equality below relies on this cap.
        goal.set("Sunk", std::min(goal["Sunk"].integer() + sunkMeanwhile, needed));
        // A reached goal is met again with each ship sunk later, so a claimed one must be left out
        // or it could be claimed again.
        if (goal["Sunk"] == needed && goal["Status"] != claimed) goal.set("Status", claimable);
    }
}

const PracticeRule tell(13601, [](Court& court, const Value&) { return told(court, court.fixedReply(13601)); });

const PracticeRule fire(13602, [](Court& court, const Value&) -> Value {
    constexpr int scorePerLevel = 50, strong = 3;
    if (isOver(court.block("BattleshipActivity"))) return Court::refusal("The battle is over.");
    const Value own = court.block("Naval");
    const std::int64_t level = own["Level"].integer();
    // At level 3 the first shot finds no damage and fails, which sets IsDamaged. The second one
    // sinks the ship and clears it. Levels 1 and 2 fall at the first shot.
    const bool isSunk = level % strong != 0 || own["IsDamaged"];
    const Value reply = {{"IsWin", isSunk}};
    own.set("IsDamaged", !isSunk);
    if (isSunk) {
        constexpr int sunk = 2;
        reply.set("AwardList", court.give(shipOf(court, level)["AwardList"]));
        // The new report goes to the front, and its Id comes from the size before that: after 4
        // reports it gets 5.
        reportsOf(court).insert(1, {{"Id", reportsOf(court).size() + 1}, {"Name", court.block("TbRole")["NickName"]},
                                       {"SecondType", sunk}, {"AwardList", shipOf(court, level)["AwardList"]}});
        // Uses the level of the ship just sunk, read before the level goes up. Level 1 brings 100
        // points, level 2 brings 150.
        own.add("Score", scorePerLevel * (level + 1));
        own.add("Level", 1);
        countForServer(court);
        passTime(court);
    }
    return told(court, reply);
});

const PracticeRule claimGoal(13611, [](Court& court, const Value& fields) -> Value {
    const Value goal = findRecord(goalsOf(court), {{"AwardId", fields["AwardId"]}});
    if (goal["Status"] != claimable) return Court::refusal("There is nothing to claim.");
    goal.set("Status", claimed);
    // Looked up after this goal is marked as claimed, so the mark stays lit only for another one.
    const bool isMoreLeft = positionOf(goalsOf(court), {{"Status", claimable}}) > 0;
    return {{"Award", court.give(goal["Award"])}, {"AwardRedDot", Value::list({1, isMoreLeft})}};
});

// The newest first, from this one on.
const PracticeRule tellReports(13603, [](Court& court, const Value& fields) -> Value {
    constexpr int most = 10;
    return {{"BattleshipHistory", practiceRecords::part(reportsOf(court), fields["Start"].within(1, 9999), most)}};
});
}
