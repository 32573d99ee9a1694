// The anniversary's tasks are claimed one after another, and its record counts down what is left of each product.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

namespace {
const PracticeRule claimTask(18503, [](Court& court, const Value& fields) -> Value {
    const Value role = court.block("AnniversaryRole"), type = fields["TaskType"], id = fields["TaskId"];
    const Value task = findRecord(court.written(18501)["ActiveTaskList"], {{"TaskType", type}, {"TaskId", id}});
    const Value claimed = role.make("TaskAwardStat").make(type);
    // Progress is counted for the type and not for the single task. At a progress of 5, tasks of
    // that type asking for 3 and for 5 can be claimed, and one asking for 10 cannot.
    const bool isReached = task && role["TaskProgressRecord"][type].integer() >= task["ProgressValue"].integer();
    if (!isReached || containsId(claimed, id)) return Court::refusal("There is nothing to claim.");
    // Noted before the reply is built, so "TaskAwardStat" already contains this claim.
    claimed.push(id);
    return {
        {"AwardList", court.give(task["AwardList"], fields["ActivityId"])}, {"TaskAwardStat", role["TaskAwardStat"]}};
});

const PracticeRule exchange(18504, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 18504, fields);
    if (reply["Stat"].integer() != 0) return reply;
    const Value left = court.block("AnniversaryRole").make("ProductRecord");
    // The record holds what is left, hence the minus: an exchange of 2 turns 10 into 8.
    left.add(fields["ProductId"].integer(), -fields["Count"].integer());
    reply.set("ProductRecord", left.copy());
    return reply;
});
}
