/*
 * Draws the prizes for cast nets and pays out the promotion's daily tasks and achievements. A cast
 * is first settled by a booked reply, whose running total LotteryTimes then numbers each net and
 * decides which of them bring a guaranteed rare prize. Achievements are measured by LotteryTimes
 * as well, while daily tasks keep their own progress and claim marks. A claim pays the first task
 * or achievement that fits the request and has something to give, then stops.
 */
#include "practice/PracticeRule.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "practice/odds.h"
#include "value/lists.h"

namespace {
Value promotion(const Court& court) { return court.block("Promotion"); }
Value rowsOf(const Court& court, const char* table) { return court.serverTables()[table]; }

const PracticeRule castNets(22502, [](Court& court, const Value& fields) -> Value {
    const Value reply = fixedReplies::booked(court, 22502, fields), pool = rowsOf(court, "TbPromotionAwardCfg"),
                precious = filtered(pool, {{"IsRare", 1}}), caught = Value::table();
    if (reply["Stat"].integer() != 0) return reply;
    const std::int64_t promised = rowsOf(court, "TbPromotionGuaranteeCfg")[1]["Times"].integer(1);
    const std::int64_t cast = reply["PromotionRole"]["LotteryTimes"].integer();
    // The total already includes this cast, so the nets are numbered backwards from it: a total of
    // 25 after casting 10 gives nets 16 to 25. With a guarantee every 10, net 20 is the promised
    // one.
    for (std::int64_t net = cast - fields["Count"].integer() + 1; net <= cast; net++) {
        const bool isPromised = net % promised == 0;
        // Guaranteed draws have a numbering of their own from 0: with a guarantee every 10, net 10
        // draws number 0 and net 20 draws number 1.
        const Value prize = isPromised ? practiceOdds::drawn(precious, "Weight", (net - 1) / promised)
                                       : practiceOdds::drawn(pool, "Weight", net);
        // Prizes are given one at a time so that each award can carry its own rare and guarantee
        // marks.
        const Value award = court.give(Value::list({prize["Award"]}), fields["ActivityId"])[1];
        award.merge({{"IsRare", prize["IsRare"]}, {"IsGuarantee", int(isPromised)}});
        caught.push(award);
    }
    reply.merge({{"AwardList", caught}, {"ShowAwardList", caught}});
    return reply;
});

Value claimDaily(const Court& court, const Value& fields) {
    for (const Value& quest : promotion(court)["DailyTaskList"].items()) {
        // The quest holds a bare status, but reachedSteps is given marks filed under the task
        // type. The status is therefore wrapped here and written back to the quest once something
        // is claimed.
        const Value type = quest["TaskType"], claimed = {{type, quest["TaskStatus"]}},
                    row = findRecord(rowsOf(court, "TbPromotionDailyTaskCfg"), {{"TaskType", type}});
        if (fields["TaskType"] && fields["TaskType"] != type) continue;
        const Value awards = practiceDaily::reachedSteps(row, Value::list({quest}), claimed, fields["TaskId"]);
        // A quest with nothing to pay is passed over, so a request that names no TaskType still
        // reaches a later one.
        if (awards.size() == 0) continue;
        quest.set("TaskStatus", claimed[type]);
        return {{"AwardList", court.give(awards, fields["ActivityId"])}, {"DailyTask", quest}};
    }
    return Court::refusal("There is nothing to claim.");
}

Value claimAchievement(const Court& court, const Value& fields) {
    const Value role = promotion(court).make("PromotionRole"), claimed = role.make("AchieveAwardStatus");
    for (const Value& row : rowsOf(court, "TbPromotionAchieveCfg").items()) {
        const Value id = row["AchieveId"];
        const bool isReached = row["ProgressValue"].integer() <= role["LotteryTimes"].integer();
        // Skips what is unreached, already claimed or not the one asked for. An achievement at
        // exactly its ProgressValue counts as reached.
        if (!isReached || containsId(claimed, id) || (fields["TaskId"] && fields["TaskId"] != id)) continue;
        claimed.push(id);
        return {{"AwardList", court.give(row["AwardList"], fields["ActivityId"])}, {"PromotionRole", role}};
    }
    return Court::refusal("There is nothing to claim.");
}

// What the request does not name is any, by which the marks find the claim.
const PracticeRule claim(22504, [](Court& court, const Value& fields) {
    constexpr int daily = 1;
    return fields["TaskClass"] == daily ? claimDaily(court, fields) : claimAchievement(court, fields);
});
}
