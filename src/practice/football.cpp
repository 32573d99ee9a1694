// The stadium is open all day: the first match is over, and the second kicks off when the player first comes.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value own(const Court& court) { return court.block("CrossSoccerRole"); }

// What is paid with a counter of the player's record, and not with an item.
Value paidWith(Court& court, int action, const Value& fields, const char* counter, std::int64_t price) {
    // A price of 0 passes even with an empty counter, so callers may pass 0 for what is free.
    if (own(court)[counter].integer() < price) return Court::refusal("You don't have enough for this.");
    // Taken before the booking, because the fixed reply may quote this record with "$block" and
    // must show the lower balance. If the booking is refused, the same amount is put back.
    own(court).add(counter, -price);
    const Value reply = fixedReplies::booked(court, action, fields);
    if (reply["Stat"].integer() != 0) own(court).add(counter, price);
    else reply.make("SoccerRoleInfo").merge(own(court));
    return reply;
}

const PracticeRule enter(16801, [](Court& court, const Value&) {
    constexpr std::size_t timeAt = 11;
    const Value event = court.block("CrossSoccerActivity");
    // Written on the first visit only, so the kick-off stays at that moment on later ones. The
    // text from position 11 on is the time of day, as in the four midnights beside it.
    if (!event["CrossSoccerGameTimeList"]) {
        const Value midnight = "00:00:00", now = secToDate(Court::now()).substr(timeAt);
        event.set("CrossSoccerGameTimeList", Value::list({midnight, midnight, midnight, midnight, now}));
    }
    return court.fixedReply(16801);
});

const PracticeRule sweep(16804, [](Court& court, const Value& fields) {
    return paidWith(court, 16804, fields, "TrainNum", fields["SweepStatus"] == 1 ? 1 : 0);
});

const PracticeRule exchange(16807, [](Court& court, const Value& fields) {
    const Value goods = findRecord(court.serverTables()["TbCrossSoccerShopCfg"], {{"Id", fields["Index"]}});
    if (!goods) return Court::refusal("This is not on sale.");
    const Value reply = paidWith(court, 16807, fields, "SoccerPoint", goods["ConsumePoint"].integer());
    if (reply["Stat"].integer() != 0) return reply;
    // paidWith filled SoccerRoleInfo before this purchase was counted, so the new count and the
    // awards are laid over it afterwards.
    own(court).make("SoccerBuyDict").add(goods["Id"].text(), 1);
    reply["SoccerRoleInfo"].merge(
        {{"SoccerBuyDict", own(court)["SoccerBuyDict"]}, {"AwardList", court.give(goods["AwardList"])}});
    return reply;
});

const PracticeRule openPacket(16831, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 16831, fields), player = court.block("TbRole");
    // The receiver is noted only if the booking was agreed to.
    if (reply["Stat"].integer() == 0)
        court.block("CrossSoccerReceivers")
            .make(fields["RedBoxGuid"].text())
            .push({{"RoleGuid", player["RoleGuid"]}, {"NickName", player["NickName"]}});
    return reply;
});
}
