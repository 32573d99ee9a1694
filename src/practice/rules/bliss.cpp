/*
 * Runs a board of rounds in which the player names the best reward, then spends a scroll on each
 * cell until the third one pays it. `BlissRoleData` carries the choice, the chart and the counters
 * from one request to the next. `turn` refuses until `chooseBest` has set "BestAward", and takes
 * it away when the round ends, so a new choice must come first. Achievements stand apart from the
 * board: both claiming rules share one function, which notes what has been paid.
 */
#include "practice/PracticeRule.h"
#include "value/lists.h"

namespace {
Value boardOf(const Court& court) { return court.block("BlissPlay")["BlissRoleData"]; }

const PracticeRule chooseBest(21202, [](Court& court, const Value& fields) -> Value {
    const Value board = boardOf(court), rounds = court.serverTables()["TbBlissRoundCfg"];
    // Rounds go on after the last row and start over. With five rows, round 5 reads row 5 and
    // round 6 reads row 1.
    const Value row = rounds[(board["RoundId"].integer() - 1) % rounds.size() + 1];
    // The client counts rewards from 0 and the list counts from 1. An index without a reward
    // yields null and is refused.
    const Value best = row["BestAwardList"][fields["AwardIdx"].within(0, 99) + 1];
    if (!best || board["BestAward"]) return Court::refusal("This reward cannot be chosen.");
    board.set("BestAward", best);
    return board.copy();
});

// The best award lies under the third cell that is turned, and ends the round.
const PracticeRule turn(21203, [](Court& court, const Value& fields) -> Value {
    // `levelAt` is the place of the level within an award. Debris comes from the turns that do not
    // win, 2 each, so every third of them completes the task: two in one round and the first of
    // the next.
    constexpr int winningTurn = 3, debris = 2, debrisOfTask = 6, levelAt = 4, best = 3;
    const Value play = court.block("BlissPlay"), board = boardOf(court), chart = board["Chart"];
    const std::int64_t cell = fields["GridIdx"].integer() + 1;
    if (chart[cell] != 0 || !board["BestAward"]) return Court::refusal("This cell cannot be turned.");
    if (play["SecretScrollNum"].integer() < 1) return Court::refusal("Not enough scrolls.");
    const std::int64_t turns = board.add("Turns", 1).integer();
    const bool isBest = turns == winningTurn;
    // No chance is involved: round and turn pick the place. With ten awards in the pool, round 1
    // takes numbers 5 and 6, and round 2 begins with number 8.
    const Value others = board["NotBestAwardPool"],
                other = others[(board["RoundId"].integer() * winningTurn + turns) % others.size() + 1];
    const Value awards = Value::list({isBest ? board["BestAward"] : other});
    const Value reply = {{"AwardLv", isBest ? Value(best) : other[levelAt]}, {"AwardList", awards},
        {"AllAwardList", court.give(awards)}, {"RoundEnd", isBest}, {"RoleData", board},
        {"SecretScrollNum", play.add("SecretScrollNum", -1)}};
    chart.set(cell, {{"AwardList", awards}, {"AwardLv", reply["AwardLv"]}});
    if (isBest) {
        // The whole chart is closed again, including the cell that was written just above.
        for (int closed = 1; closed <= chart.length(); ++closed) chart.set(closed, 0);
        board.make("GetBestAwardHistory").push(board.remove("BestAward"));
        board.merge({{"RoundId", board["RoundId"].integer() + 1}, {"Turns", 0}});
    } else if (board.add("DebrisTaskCount", debris) == debrisOfTask) {
        board.merge({{"DebrisTaskCount", 0}, {"DebrisTaskBout", board["DebrisTaskBout"].integer() + 1}});
        reply.set("SecretDebrisAwardList", court.give(court.serverTables()["TbBlissDebrisTaskCfg"][1]["AwardList"]));
    }
    return reply;
});

// Without a task all that are reached. Each has a single step, whose number is 0.
Value claimAchievement(const Court& court, const Value& task) {
    const Value tasks = court.block("BlissTasks")[1], claimed = tasks["TaskStatus"];
    Value awards;
    for (const Value& row : court.serverTables()["TbBlissAchieveCfg"].items()) {
        const Value id = row["TaskId"];
        const bool isReached = tasks["TaskData"][id].integer() >= row["CountData"][1].integer();
        if ((task && task != id) || !isReached || claimed[id]) continue;
        // The status is the step's number, so the test above must take a stored 0 as claimed and
        // only a missing entry as open.
        claimed.set(id, 0);
        // `awards` stays null until a row is paid, which is how the refusal below knows that
        // nothing was claimed.
        awards = joined({awards, court.give(row["AwardList"][1])});
    }
    if (!awards) return Court::refusal("There is nothing to claim.");
    return {{"AwardList", awards}, {"AchieveData", tasks}, {"AchieveList", tasks}};
}

const PracticeRule claimOne(
    21205, [](Court& court, const Value& fields) { return claimAchievement(court, fields["TaskId"]); });
const PracticeRule claimAll(21206, [](Court& court, const Value&) { return claimAchievement(court, {}); });
}
