// A red box of an ascension or of the naadam tells who has opened it.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

namespace {
const PracticeRule openRedBox(18035, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 18035, fields);
    if (reply["Stat"].integer() != 0) return reply;
    const Value receivers = court.block("Annals").make("Receivers").make(fields["RedBoxGuid"]);
    receivers.push(picked(court.block("TbRole"), {"RoleGuid", "NickName", "RoleLv"}));
    reply.set("RedBoxInfo", receivers.copy());
    return reply;
});
}
