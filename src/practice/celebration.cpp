// The anniversary's record counts down what is left of each product.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"

namespace {
const PracticeRule exchange(18504, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 18504, fields);
    if (reply["Stat"].integer() != 0) return reply;
    const Value left = court.block("AnniversaryRole").make("ProductRecord");
    left.add(fields["ProductId"].integer(), -fields["Count"].integer());
    reply.set("ProductRecord", left.copy());
    return reply;
});
}
