// Each day's sign-in and tasks have their own awards, and a wish pays what was wished for.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
const PracticeRule sign(18605, [](Court& court, const Value& fields) -> Value {
    const Value role = court.block("RegressRole"), day = fields["Day"], signedDays = role["SignAwardStatus"];
    // With a SignDay of 3 the days 1 to 3 can be claimed, in any order and once each, but not day
    // 4.
    if (day.integer() > role["SignDay"].integer() || containsId(signedDays, day))
        return Court::refusal("There is nothing to claim.");
    signedDays.push(day);
    return {{"AwardList", court.give(role["SignAwardCfg"][day])}, {"SignAwardStatus", signedDays}};
});

// The special task of a day is to have all its others behind oneself.
bool isDone(const Court& court, const Value& task) {
    if (task["IsSpecialTask"] != 1) {
        // An ordinary task compares the count of its BehaviorType, as reply 18601 has it, with its
        // own TaskValue.
        const Value counts = court.fixedReply(18601)["RoleBehaviorStat"];
        return findRecord(counts, {{"BehaviorType", task["BehaviorType"]}})["Count"].integer() >=
               task["TaskValue"].integer();
    }
    const Value claimed = court.block("RegressRole")["TaskAwardStatus"];
    const Value others =
        filtered(court.tables()["TcPlayerRegressTask"], {{"DayNum", task["DayNum"]}, {"IsSpecialTask", 0}});
    // The others must have been claimed, not just reached. With four of five claimed one is left
    // over, and the special task is not done.
    return filter(others, [&](const Value& other) { return !containsId(claimed, other["TaskId"]); }).size() == 0;
}

const PracticeRule claimTask(18606, [](Court& court, const Value& fields) -> Value {
    const Value task = findById(court.tables()["TcPlayerRegressTask"], "TaskId", fields["TaskId"]),
                day = task["DayNum"];
    // Tasks of earlier days stay open; those of later days are refused even if their counts are
    // reached.
    const std::int64_t today = getPassDayIndex(court.block("PlayerRegressData")["TriggerStartTime"]);
    if (!task || day.integer() > today || !isDone(court, task)) return Court::refusal("There is nothing to claim.");
    const Value reply = fixedReplies::booked(court, 18606, fields);
    // A `Stat` other than 0 goes back as it is, before anything is given.
    if (reply["Stat"].integer() != 0) return reply;
    // The special task is paid from the day's own list and not from its row in the task table.
    const Value ofDay = court.block("RegressRole")["SpecialTaskAwardCfg"][day];
    reply.set("AwardList", court.give(task["IsSpecialTask"] == 1 ? ofDay : task["AwardList"]));
    return reply;
});

const PracticeRule wish(18603, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 18603, fields), positions = Value::table();
    if (reply["Stat"].integer() != 0) return reply;
    // The first entry of each wish is its position, counted from 0. grantWish adds 1 to it when it
    // looks into the pool.
    for (const Value& entry : Value::parse(fields["WishList"].text()).items()) positions.push(entry[1].integer());
    court.block("RegressRole").merge(picked(reply, {"WishStatus", "WishFinishTime"}));
    // A copy, so that the role and the reply don't share one list. grantWish reads the role's.
    court.block("RegressRole").set("WishAwardIndexList", positions.copy());
    reply.set("WishIndexList", positions);
    return reply;
});

const PracticeRule grantWish(18604, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 18604, fields), role = court.block("RegressRole");
    if (reply["Stat"].integer() != 0) return reply;
    const Value awards = Value::table();
    // Position 0 is the pool's first row. A position without a row is passed over, and the others
    // are still paid.
    for (const Value& position : role["WishAwardIndexList"].items())
        if (const Value award = role["WishPoolCfg"][position.integer() + 1]) awards.push(award);
    reply.set("AwardList", court.give(awards));
    return reply;
});
}
