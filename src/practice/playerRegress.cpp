// Each day's sign-in has its own award, and a wish pays what was wished for.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

namespace {
// Pays the award of one day from SignAwardCfg, looked up by the day the client asks for.
const PracticeRule sign(18605, [](Court& court, const Value& fields) -> Value {
    const Value role = court.block("RegressRole"), day = fields["Day"], signedDays = role["SignAwardStatus"];
    // A day beyond SignDay has not come yet, and one in SignAwardStatus is already paid. With
    // SignDay 3, day 4 is refused.
    if (day.integer() > role["SignDay"].integer() || containsId(signedDays, day))
        return Court::refusal("There is nothing to claim.");
    // This is the role's own list, so the push also records the claim.
    signedDays.push(day);
    return {{"AwardList", court.give(role["SignAwardCfg"][day])}, {"SignAwardStatus", signedDays}};
});

// Only the first column of each WishList entry is kept, as a position for grantWish to pay later.
const PracticeRule wish(18603, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 18603, fields), positions = Value::table();
    // A Stat other than 0 is a refusal, returned before the account is touched.
    if (reply["Stat"].integer() != 0) return reply;
    for (const Value& entry : Value::parse(fields["WishList"].text()).items()) positions.push(entry[1].integer());
    court.block("RegressRole").merge(picked(reply, {"WishStatus", "WishFinishTime"}));
    // A copy, so that the account and the reply do not share one list.
    court.block("RegressRole").set("WishAwardIndexList", positions.copy());
    reply.set("WishIndexList", positions);
    return reply;
});

const PracticeRule grantWish(18604, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 18604, fields), role = court.block("RegressRole");
    if (reply["Stat"].integer() != 0) return reply;
    const Value awards = Value::table();
    // Wished positions count from 0, but the pool from 1: position 0 pays WishPoolCfg[1]. A
    // position without an entry pays nothing.
    for (const Value& position : role["WishAwardIndexList"].items())
        if (const Value award = role["WishPoolCfg"][position.integer() + 1]) awards.push(award);
    reply.set("AwardList", court.give(awards));
    return reply;
});
}
