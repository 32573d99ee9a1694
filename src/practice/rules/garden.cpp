// A tea contest ends a quarter of a minute after the player's consort has sat down. She wins it unless a guest has a higher
// title.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// A consort needs at least this title to sit down.
constexpr int contestSeconds = 15, lowestTitle = 2;

// It opens anew each day. Where the player's own result is not read yet nobody else sits down.
void openForTheDay(const Value& garden) {
    // The next midnight becomes the garden's EndTime, so gardenOf does this only once until then.
    const Value end = Court::timeOf("today+1 00:00:00");
    garden.merge({{"StartTime", Court::timeOf("today 00:00:00")}, {"EndTime", end}});
    // A seat of the player's is removed when its result is read, so one that is still there means
    // an unread contest. Its table keeps its EndTime, or the result could not be fetched until the
    // next midnight.
    for (const Value& table : garden["ImperialGardenData"].items())
        if (!findRecord(garden["RoleImperialGardenSelf"], {{"TableId", table["Id"]}}))
            table.merge({{"IsFinished", 0}, {"EndTime", end}});
    const Value consorts = garden["RoleImperialGardenStatus"];
    // Consorts of unread contests stay barred, and all others are free again. The copy matters:
    // were both names to share one list, sitDown would add each consort to it twice.
    consorts.merge(
        {{"DispatchConcubineList", consorts["CompeteConcubineList"].copy()}, {"RecoverConcubineList", Value::table()}});
}

// The other helpers reach the garden through here, so each request sees the new day first. What it
// gives is the stored garden, not a copy.
Value gardenOf(const Court& court) {
    const Value garden = court.state("Garden");
    if (dateToSec(garden["EndTime"]) <= Court::now()) openForTheDay(garden);
    return garden;
}
Value listOf(const Court& court, const char* name) { return gardenOf(court)["RoleImperialGardenStatus"][name]; }
Value tableOf(const Court& court, const Value& id) {
    return findRecord(gardenOf(court)["ImperialGardenData"], {{"Id", id}});
}

// Copies first, so that flags and awards meant for one reply do not end up in the stored garden.
Value gardenWith(const Court& court, const Value& more) {
    const Value reply = gardenOf(court).copy();
    reply.merge(more);
    return reply;
}

void drop(const Value& ids, const Value& id) {
    ids.removeIf([&](const Value& one) { return isSameId(one, id); });
}

const PracticeRule enter(15001, [](Court& court, const Value&) { return gardenOf(court); });
const PracticeRule refresh(15009, [](Court& court, const Value&) { return gardenOf(court); });

const PracticeRule sitDown(15002, [](Court& court, const Value& fields) {
    const Value table = tableOf(court, fields["TableId"]), consort = fields["ConcubineId"],
                role = court.block("TbRole");
    const Value own = gardenOf(court)["RoleImperialGardenSelf"];
    const Value title = findRecord(court.block("TbConcubine"), {{"CfgId", consort}})["Title"];
    // Refused if the table is unknown, the title too low, a contest of the player's there still
    // unread, or the consort already sent out and not recovered.
    if (!table || title.integer() < lowestTitle || findRecord(own, {{"TableId", table["Id"]}}) ||
        containsId(listOf(court, "DispatchConcubineList"), consort))
        return Court::refusal("This consort cannot sit there now.");
    // The guest is seated along with the player, as resultAt compares only the seats found in this
    // list.
    own.push(findRecord(gardenOf(court)["RoleImperialGardenAll"], {{"TableId", table["Id"]}}));
    own.push({{"TableId", table["Id"]}, {"SeatNum", 2}, {"RoleGuid", role["RoleGuid"]}, {"NickName", role["NickName"]},
        {"IsRead", 0},
        {"ConcubineData", {{"ConcubineId", consort}, {"TableNum", table["TableNum"]}, {"Title", title}}}});
    // The first list holds her until the result is read, the second until she is recovered or the
    // next day begins.
    for (const char* list : {"CompeteConcubineList", "DispatchConcubineList"}) listOf(court, list).push(consort);
    table.merge({{"IsFinished", 0}, {"EndTime", secToDate(Court::now() + contestSeconds)}});
    return gardenWith(court, {{"EnterFlag", 1}});
});

// None if no contest of the player's has ended there.
Value resultAt(Court& court, const Value& id) {
    const Value table = tableOf(court, id), own = gardenOf(court)["RoleImperialGardenSelf"];
    const Value seat = findRecord(own, {{"TableId", id}, {"IsRead", 0}});
    // The end must have passed: a contest begun at 12:00:00 ends at 12:00:15 and gives its result
    // from 12:00:16.
    if (!seat || dateToSec(table["EndTime"]) >= Court::now()) return {};
    drop(listOf(court, "CompeteConcubineList"), seat["ConcubineData"]["ConcubineId"]);
    const Value seats = filtered(own, {{"TableId", id}});
    // Only a strictly higher title beats the consort, so she wins a tie. With title 4 against
    // guests of 5 and 4, one is better and she comes second.
    const Value better = filter(seats, [&](const Value& other) {
        return other["ConcubineData"]["Title"].integer() > seat["ConcubineData"]["Title"].integer();
    });
    // The client asks for the guests of a contest by this id, and a table has many contests.
    const Value contests = gardenOf(court).make("Contests");
    // Inserted at the front, so the newest contest comes first. The winner named is the first
    // better guest, or the player if there is none.
    contests.insert(
        1, {{"TableId", "contest" + std::to_string(contests.length() + 1)}, {"TableNum", table["TableNum"]},
               {"EndTime", table["EndTime"]}, {"NickName", firstOf({better[1], seat})["NickName"]}, {"Seats", seats}});
    // The seats were gathered above and live on in the contest. Clearing them here lets the player
    // sit at this table again and keeps the result from being paid twice.
    own.removeIf([&](const Value& one) { return one["TableId"] == id; });
    table.set("IsFinished", 1);
    const Value score = findRecord(court.tables()["TcImperialGardenRankScore"], {{"Rank", better.size() + 1}})["Score"];
    const Value awards =
        better.size() > 0 ? Value::list({Value::list({ITEMTYPE::GARDEN_SCORE, 0, score})})
                          : findRecord(gardenOf(court)["ImperialGardenRecordAll"], {{"Id", id}})["ChampionAwardList"];
    // The score is booked here directly, so only the second entry of the awards, if there is one,
    // goes through court.give.
    court.block("TbRoleImperialGardenStatus").add("Score", score);
    if (awards[2]) court.give(Value::list({awards[2]}));
    return {{"AwardList", awards}};
}

const PracticeRule result(15005, [](Court& court, const Value& fields) -> Value {
    const Value id = fields["TableId"];
    // Here TableId is the "contest" ID that resultAt made up, not that of a table.
    if (fields["IsAnnouncement"] == 1)
        return {{"RoleImperialGardenInfo", findRecord(gardenOf(court)["Contests"], {{"TableId", id}})["Seats"]}};
    const Value gained = resultAt(court, id);
    return gained ? gardenWith(court, gained) : Court::refusal("This contest has not ended.");
});

const PracticeRule allResults(15010, [](Court& court, const Value&) {
    const Value results = Value::table();
    for (const Value& table : gardenOf(court)["ImperialGardenData"].items()) results.push(resultAt(court, table["Id"]));
    // Copies the garden only after the loop, since each result changes tables, lists and contests.
    return gardenWith(court, {{"TableResultList", results}});
});

const PracticeRule lookAtTable(15006, [](Court& court, const Value& fields) -> Value {
    return {{"ImperialGardenData", tableOf(court, fields["TableId"])}};
});

const PracticeRule contestsAt(15004, [](Court& court, const Value& fields) -> Value {
    // Contests carry an ID of their own, so those of one table are found by its TableNum.
    const Value number = tableOf(court, fields["TableId"])["TableNum"];
    return {{"ImperialGardenAnnouncement", filtered(gardenOf(court)["Contests"], {{"TableNum", number}})}};
});

const PracticeRule ownContests(15008, [](Court& court, const Value&) -> Value {
    return {{"RoleAnnouncementList", gardenOf(court)["Contests"]}};
});

const PracticeRule recover(15003, [](Court& court, const Value& fields) {
    const Value paid = fixedReplies::booked(court, 15003, fields);
    // If the payment fails, its reply goes back before any list is touched, and the consort stays
    // barred.
    if (paid["Stat"].integer() != 0) return paid;
    drop(listOf(court, "DispatchConcubineList"), fields["ConcubineId"]);
    listOf(court, "RecoverConcubineList").push(fields["ConcubineId"]);
    return gardenWith(court, paid);
});
}
