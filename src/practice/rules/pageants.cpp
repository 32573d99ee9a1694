// Other rulers hold pageants one after another, and invite the player. Guests come to his own in the same way. Each stage
// that a pageant reaches pays its host and its guests once.
#include "practice/PracticeRule.h"
#include "practice/day.h"
#include "practice/fixedReply.h"
#include "practice/others.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// Both receiveGuests and hold go by this interval, so that a guest has his seat when the push
// tells of him.
constexpr int apart = 30, arrival = 19784;    // seconds; a push tells of it

Value pageants(const Court& court) { return court.block("Pageants"); }
bool isOver(const Value& pageant) { return dateToSec(pageant["EndTime"]) <= Court::now(); }

// Seats the guests who are due by now. After 95 seconds 95 / 30 gives 3 guests. The loop goes on
// from the seats already taken, so a second call adds nobody twice, and it ends when the list of
// guests does.
void receiveGuests(const Court& court) {
    const Value own = pageants(court)["Own"], guests = court.state("PageantGuests")["List"];
    if (!own["ActivityId"]) return;
    const Value seats = own["SeatList"];
    const std::int64_t come = (Court::now() - dateToSec(own["StartTime"])) / apart;
    while (seats.size() < std::min<std::int64_t>(come, guests.size())) {
        // A copy, so that the seat number does not stay on the list of guests, which serves the
        // next pageant too.
        const Value guest = guests[seats.size() + 1].copy();
        guest.set("SeatNum", seats.size() + 1);
        seats.push(guest);
    }
    own.set("AttendCount", seats.size());
}

// Those where he is a guest, and then his own.
Value attended(const Court& court) {
    // Guests are seated as a side effect of reading, so the rules that go through here see the
    // present AttendCount of the player's own pageant.
    receiveGuests(court);
    // SeatNum is the mark of a guest: sitDown sets it on the pageant, and it is missing where the
    // player has not sat down.
    const Value all = filter(pageants(court)["Others"], [](const Value& pageant) { return bool(pageant["SeatNum"]); });
    if (const Value own = pageants(court)["Own"]) all.push(own);
    return all;
}

Value pageantOf(const Court& court, const Value& fields) {
    const Value own = findById(attended(court), "ActivityId", fields["ActivityId"]);
    // The pageants he attends are searched first, which covers his own. The others are those he
    // may still look at or join.
    return own ? own : findById(pageants(court)["Others"], "ActivityId", fields["ActivityId"]);
}

// A guest's claims and a host's are kept in different fields. SeatNum tells which he is, as it
// does when claimStage picks the award.
Value claimsOf(const Value& pageant) { return pageant[pageant["SeatNum"] ? "StageAwardStat" : "HoldStageAwardStat"]; }

Value unclaimedStages(const Court& court, const Value& pageant) {
    const Value stages =
        filtered(court.tables()["TcCrossSeasonPageantStage"], {{"PageantType", pageant["PageantType"]}});
    // A stage waits when enough have come and it is not among the claims. With stages at 5 and 10
    // guests and 7 present, only the first can wait.
    return filter(stages, [&](const Value& stage) {
        return pageant["AttendCount"].integer() >= stage["AttendNum"].integer() &&
               !containsId(claimsOf(pageant), stage["StageId"]);
    });
}

const PracticeRule listAttended(19780, [](Court& court, const Value&) -> Value {
    return {{"PageantActivityList", attended(court)}};
});

const PracticeRule findOthers(19781, [](Court& court, const Value&) -> Value {
    return {{"PageantActivityList", filter(pageants(court)["Others"], [](const Value& one) { return !isOver(one); })}};
});

const PracticeRule enter(19782, [](Court& court, const Value& fields) -> Value {
    const Value pageant = pageantOf(court, fields);
    if (!pageant) return Court::refusal("This event has ended.");
    // Someone who only looks in has no seat yet and gets an empty record.
    const Value guest = pageant["SeatNum"] ? picked(pageant, {"SeatNum", "StageAwardStat"}) : Value::record({});
    return {{"PageantActivity", pageant}, {"SeatList", pageant["SeatList"]}, {"PageantRole", guest}};
});

const PracticeRule tellAttendance(19791, [](Court& court, const Value& fields) -> Value {
    return {{"AttendCount", pageantOf(court, fields)["AttendCount"].integer()}};
});

// Takes the invitation off and keeps InviteCount equal to what is left. It serves a refusal, an
// acceptance and the end of a pageant alike, and an id without an invitation changes nothing in
// the list.
void answerInvitation(const Court& court, const Value& id) {
    const Value open = pageants(court)["Invitations"];
    open.removeIf([&](const Value& invitation) { return isSameId(invitation["ActivityId"], id); });
    court.block("CrossSeasonPageant").set("InviteCount", open.size());
}

const PracticeRule decline(19788, [](Court& court, const Value& fields) {
    answerInvitation(court, fields["ActivityId"]);
    return Value::table();
});

const PracticeRule sitDown(19784, [](Court& court, const Value& fields) -> Value {
    // Searched among the others alone, so the player cannot take a seat at his own pageant.
    const Value pageant = findById(pageants(court)["Others"], "ActivityId", fields["ActivityId"]),
                player = court.block("TbRole");
    if (!pageant || isOver(pageant)) return Court::refusal("This event has ended.");
    if (pageant["SeatNum"]) return Court::refusal("You have had this already.");
    const Value reply = fixedReplies::booked(court, 19784, fields);
    pageant["SeatList"].push(
        {{"SeatNum", fields["SeatNum"]}, {"RoleGuid", player["RoleGuid"]}, {"NickName", player["NickName"]}});
    // From here on the pageant counts as attended. The claims start as an empty list, to which
    // claimStage adds.
    pageant.merge({{"SeatNum", fields["SeatNum"]}, {"StageAwardStat", Value::table()}});
    // The player counts as a guest too, so his coming may be what completes a stage.
    pageant.add("AttendCount", 1);
    answerInvitation(court, fields["ActivityId"]);
    reply.set("PageantRole", picked(pageant, {"SeatNum", "StageAwardStat"}));
    return reply;
});

// Each of those whom a guest or a host may invite is asked anew for the next pageant.
void forgetInvited(const Court& court) {
    for (const char* list : {"Friends", "Found"})
        for (const Value& player : pageants(court)[list].items()) player.set("IsInvite", 0);
}

const PracticeRule hold(19783, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 19783, fields), id = reply["PageantActivity"]["ActivityId"];
    // Without a pageant in the booked reply nothing was opened, so no invitations are reset and no
    // arrivals are sent.
    if (!id) return reply;
    forgetInvited(court);
    double delay = 0;
    // The delay is in milliseconds and grows before it is used: the first guest is told of after
    // 30000, the second after 60000.
    for (const Value& guest : court.state("PageantGuests")["List"].items())
        court.push(arrival, {{"ActivityId", id}, {"NickName", guest["NickName"]}}, delay += apart * 1000);
    return reply;
});

// Without a stage it is about any that waits, by which the mark finds it.
const PracticeRule claimStage(19785, [](Court& court, const Value& fields) -> Value {
    const Value id = fields["StageId"];
    for (const Value& pageant : attended(court).items()) {
        // With a stage given, only the pageant named in the request is looked at. Without one, the
        // first pageant with a waiting stage pays.
        if (id && !isSameId(pageant["ActivityId"], fields["ActivityId"])) continue;
        const Value waiting = unclaimedStages(court, pageant),
                    stage = id ? findById(waiting, "StageId", id) : waiting[1];
        if (!stage) continue;
        const Value claims = claimsOf(pageant), award = stage[pageant["SeatNum"] ? "AwardList" : "HoldAwardList"];
        // Noted among the claims, so that unclaimedStages leaves it out from now on and the end of
        // the pageant can drop it.
        claims.push(stage["StageId"]);
        return {{"AwardList", court.give(award)}, {"StageAwardStat", claims}};
    }
    return Court::refusal("There is nothing to claim.");
});

bool isSeasonOver(const Court& court) { return isOver(court.block("CrossSeasonActivity")["SeasonDataList"][1]); }

const PracticeDeed invitePlayer("pageantInvitation", 45, [](const Court& court) {
    constexpr int length = 2 * 3600, ownAndFirst = 2;
    const Value all = court.account()["Pageants"], hosts = court.state("PageantHosts");
    // A new invitation comes only when the last has been answered or has lapsed, so there is one
    // at a time. That is why InviteCount can be set to 1 below.
    if (!all || all["Invitations"].size() > 0 || isSeasonOver(court)) return;
    const Value pageant = practiceOthers::next(hosts);
    // The host goes back on the list for a later turn, as a copy taken before this pageant gets
    // its id and its end. It happens before the test below, so a host who is still busy has his
    // turn passed on.
    hosts.push(pageant.copy());
    // One host does not hold two pageants at once. An earlier one that is over is no obstacle,
    // even if it is still kept for its rewards.
    const Value earlier = findRecord(all["Others"], {{"HoldRoleGuid", pageant["HoldRoleGuid"]}});
    if (earlier && !isOver(earlier)) return;
    // The first invitation gets number 3, as 1 + 2, which leaves the two numbers before it free.
    const std::int64_t number = court.state("PageantGuests").add("Invitations", 1).integer() + ownAndFirst;
    pageant.merge({{"ActivityId", "pageant" + std::to_string(number)}, {"EndTime", secToDate(Court::now() + length)}});
    all["Others"].push(pageant);
    all["Invitations"].push(picked(pageant, {"ActivityId", "PageantType", "NickName", "AttendCount"}));
    court.block("CrossSeasonPageant").merge({{"InviteCount", 1}, {"HasGoing", true}});
    forgetInvited(court);
});

// Nobody is invited to a pageant that is over. Whoever was there may still come for his rewards.
const PracticeHourglass end([](const Court& court) {
    const Value all = court.account()["Pageants"], others = all["Others"];
    if (!all) return;
    // Gathered before anything is removed, since their invitations have to be withdrawn as well.
    const Value ended = filter(others, isOver);
    for (const Value& pageant : ended.items()) answerInvitation(court, pageant["ActivityId"]);
    // A pageant that is over goes at once if the player had no seat there. Otherwise it stays
    // until its last reached stage is claimed.
    others.removeIf([&](const Value& pageant) {
        return isOver(pageant) && (!pageant["SeatNum"] || unclaimedStages(court, pageant).size() == 0);
    });
    // Changed only when something was found to be over. The player's own pageant keeps the mark
    // lit by itself.
    if (ended.size() > 0) court.block("CrossSeasonPageant").set("HasGoing", others.size() > 0 || all["Own"]);
});
}
