/*
 * Answers the casting of nets with the fixed reply and adds a rare award when the casts reach a
 * multiple of the promised number.
 */
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

namespace {
// The net that completes the promised number brings something precious as well.
const PracticeRule castNets(22502, [](Court& court, const Value& fields) -> Value {
    const Value reply = fixedReplies::booked(court, 22502, fields), tables = court.serverTables();
    const std::int64_t promised = tables["TbPromotionGuaranteeCfg"][1]["Times"].integer(1);
    const std::int64_t cast = reply["PromotionRole"]["LotteryTimes"].integer();
    // With 10 promised, 3 nets that bring the total to 21 pass from 18 / 10 = 1 to 21 / 10 = 2 and
    // earn the award.
    if (reply["Stat"].integer() != 0 || cast / promised == (cast - fields["Count"].integer()) / promised) return reply;
    const Value precious = findRecord(tables["TbPromotionAwardCfg"], {{"IsRare", 1}})["Award"];
    const Value shown = court.give(Value::list({precious}))[1].copy();
    reply["AwardList"].push(precious);
    shown.merge({{"IsRare", 1}, {"IsGuarantee", 1}});
    reply["ShowAwardList"].push(shown);
    return reply;
});
}
