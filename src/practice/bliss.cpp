/*
 * Plays a round of turning cells: each turn costs a scroll, gives an award and, if it does not end
 * the round, counts towards a task with an award of its own.
 */
#include "practice/PracticeRule.h"

namespace {
// The best award lies under the third cell that is turned, and ends the round.
const PracticeRule turn(21203, [](Court& court, const Value& fields) -> Value {
    constexpr int winningTurn = 3, debris = 2, debrisOfTask = 6;
    const Value play = court.block("BlissPlay"), board = play["BlissRoleData"], chart = board["Chart"];
    // The request counts cells from 0, the chart from 1.
    const std::int64_t cell = fields["GridIdx"].integer() + 1;
    if (chart[cell] != 0 || !board["BestAward"]) return Court::refusal("This cell cannot be turned.");
    if (play["SecretScrollNum"].integer() < 1) return Court::refusal("Not enough scrolls.");
    const bool isBest = board.add("Turns", 1) == winningTurn;
    const Value awards = Value::list({isBest ? board["BestAward"] : court.state("BlissConsolation")});
    const Value reply = {{"AwardLv", isBest ? 3 : 1}, {"AwardList", awards}, {"AllAwardList", court.give(awards)},
        {"RoundEnd", isBest}, {"RoleData", board}, {"SecretScrollNum", play.add("SecretScrollNum", -1)}};
    chart.set(cell, {{"AwardList", awards}, {"AwardLv", reply["AwardLv"]}});
    if (isBest) {
        for (int closed = 1; closed <= chart.length(); ++closed) chart.set(closed, 0);
        board.merge({{"RoundId", board["RoundId"].integer() + 1}, {"Turns", 0}});
        // Without a best award every turn is refused, so the next round cannot start until one is
        // set again.
        board.set("BestAward", {});
    } else if (board.add("DebrisTaskCount", debris) == debrisOfTask) {
        // Only turns that do not win count: two in one round make 4, and the first of the next
        // round completes the 6.
        board.merge({{"DebrisTaskCount", 0}, {"DebrisTaskBout", board["DebrisTaskBout"].integer() + 1}});
        reply.set("SecretDebrisAwardList", court.give(court.serverTables()["TbBlissDebrisTaskCfg"][1]["AwardList"]));
    }
    return reply;
});
}
