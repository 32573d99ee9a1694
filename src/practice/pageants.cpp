// Guests come to the player's own pageant one after another, and each stage that they reach pays host and guests once.
#include "practice/PracticeRule.h"
#include "practice/day.h"
#include "practice/fixedReply.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr int apart = 30, arrival = 19784;    // seconds; a push tells of it

Value pageants(const Court& court) { return court.block("Pageants"); }

// Works out from the clock who has come, so it must run before `AttendCount` or the seats are
// read. 95 seconds after the start, 95 / 30 gives 3 guests. It goes on from the seats already
// filled, so running it again adds nobody twice. Before the start, or once the guest list is used
// up, nobody is added.
void receiveGuests(const Court& court) {
    const Value own = pageants(court)["Own"], guests = court.state("PageantGuests")["List"];
    if (!own["ActivityId"]) return;
    const Value seats = pageants(court).make("OwnSeats");
    const std::int64_t come = (Court::now() - dateToSec(own["StartTime"])) / apart;
    while (seats.size() < std::min<std::int64_t>(come, guests.size())) {
        // A copy, so that the seat number does not end up in the list of guests.
        const Value guest = guests[seats.size() + 1].copy();
        guest.set("SeatNum", seats.size() + 1);
        seats.push(guest);
    }
    own.set("AttendCount", seats.size());
}

// The action is a template argument because a handler is not told which request it answers.
template <int action> Value afterArrivals(Court& court, const Value& fields) {
    receiveGuests(court);
    return fixedReplies::booked(court, action, fields);
}
const PracticeRule askers[] = {
    {19780, afterArrivals<19780>}, {19782, afterArrivals<19782>}, {19791, afterArrivals<19791>}};

bool isOver(const Value& pageant) { return dateToSec(pageant["EndTime"]) <= Court::now(); }

const PracticeRule findOthers(19781, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(19781);
    reply["PageantActivityList"].removeIf([](const Value& pageant) { return isOver(pageant); });
    return reply;
});

// Nobody is invited to a pageant that is over. Whoever was there may still come for his rewards.
const PracticeHourglass end([](const Court& court) {
    const Value all = court.account()["Pageants"];
    if (!all || !isOver(all["Other"])) return;
    all.set("Invitations", Value::table());
    court.block("CrossSeasonPageant").merge({{"InviteCount", 0}, {"HasGoing", all["Joined"] || all["Own"]}});
});

const PracticeRule hold(19783, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 19783, fields), id = reply["PageantActivity"]["ActivityId"];
    // In milliseconds: the pushes go out after 30000, 60000 and so on, at the same pace at which
    // `receiveGuests` fills the seats.
    double delay = 0;
    for (const Value& guest : court.state("PageantGuests")["List"].items())
        if (id) court.push(arrival, {{"ActivityId", id}, {"NickName", guest["NickName"]}}, delay += apart * 1000);
    return reply;
});

// The guests must be brought up to date first, since a stage opens by `AttendCount`: one that asks
// for 5 is refused at 4. An id other than that of the player's own pageant is taken to mean the
// joined one, which has its own awards and list of claims.
const PracticeRule claimStage(19785, [](Court& court, const Value& fields) -> Value {
    receiveGuests(court);
    const Value all = pageants(court), id = fields["StageId"];
    const bool isOwn = isSameId(fields["ActivityId"], all["Own"]["ActivityId"]);
    const Value pageant = all[isOwn ? "Own" : "Joined"],
                claims = pageant[isOwn ? "HoldStageAwardStat" : "StageAwardStat"];
    const Value stage = findRecord(
        court.tables()["TcCrossSeasonPageantStage"], {{"StageId", id}, {"PageantType", pageant["PageantType"]}});
    if (!stage || containsId(claims, id) || pageant["AttendCount"].integer() < stage["AttendNum"].integer())
        return Court::refusal("There is nothing to claim.");
    // Noted so that a second claim finds the id and is refused.
    claims.push(id);
    if (!isOwn) all["Guest"].set("StageAwardStat", claims);
    return {{"AwardList", court.give(stage[isOwn ? "HoldAwardList" : "AwardList"])}, {"StageAwardStat", claims}};
});
}
