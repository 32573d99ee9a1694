// The sign-ins of seven days, and the calendar, whose surprises are paid with each day once they are unlocked, and on
// unlocking for the days gone by.
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/fixedReply.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
const PracticeRule signIn(14201, [](Court& court, const Value&) -> Value {
    const Value record = court.block("TbSevenDaySign"), day = record["SignDay"].integer() + 1;
    // After the last day there is no row for the next number, and the sign-in is refused like a
    // second one on the same day.
    const Value row = findRecord(court.tables()["TcSevenDaySign"], {{"Id", day}});
    if (!row || isToday(record["LastSignTime"])) return Court::refusal("You have had this already.");
    record.merge({{"SignDay", day}, {"LastSignTime", secToDate(Court::now())}});
    const Value reply = record.copy();
    reply.set("Award", court.give(row["Award"]));
    return reply;
});

constexpr int isSigned = 2;

Value days(const Court& court) { return court.block("CalendarActivity").make("CalendarRoleData"); }

Value pay(const Court& court, const char* track, const Value& day) {
    const Value award = court.written(19501)["CalendarAwardCfg"][track][day].copy();
    court.give(Value::list({award}));
    return award;
}

const PracticeRule sign(19502, [](Court& court, const Value& fields) {
    const Value day = fields["Index"];
    // A day that the record does not have is read as signed, so it is refused as well. Only listed
    // days with another status can be signed.
    if (days(court)[day].integer(isSigned) == isSigned) return Court::refusal("This day cannot be signed.");
    const Value reply = fixedReplies::booked(court, 19502, fields);
    // If the booking is refused, the day stays open and nothing is paid.
    if (reply["Stat"].integer() != 0) return reply;
    days(court).set(day, isSigned);
    reply.set("SignStatus", days(court).copy());
    reply.set("GeneralAwardList", Value::list({pay(court, "GeneralAwardList", day)}));
    // Without the unlocking the day's surprise is not lost: `unlock` pays it later for the days
    // marked as signed.
    if (court.block("CalendarRole")["IsUnlockAdvancedAward"] == 1)
        reply.set("AdvancedAwardList", Value::list({pay(court, "AdvancedAwardList", day)}));
    return reply;
});

const PracticeSale unlock("5", [](Court& court, const std::vector<Value>&, const Value& reply) {
    // The sale's reply says whether it unlocked anything. If not, nothing is owed.
    if (reply["IsUnlockAdvancedAward"] != 1) return;
    reply.set("ReissueAwardList", Value::table());
    // Days that are not signed yet are left out, since `sign` pays both tracks for them from now
    // on.
    for (const auto& [day, status] : days(court).fields())
        if (status == isSigned) reply["ReissueAwardList"].push(pay(court, "AdvancedAwardList", day));
});
}
