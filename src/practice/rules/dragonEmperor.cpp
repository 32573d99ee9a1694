// Dragon emperors are raised, and each of them teaches on a seat of his own.
#include "enum/ITEMTYPE.h"
#include "modules/ministers/dragonEmperor/DragonEmperorStudyMod.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/ministers.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace practiceMinisters;

namespace {
// Raises ministers to dragon emperors, teaches them skills, and runs timed lessons that end in
// skill points. The first raise of a minister adds a study seat; beginLesson occupies such a seat,
// and finish frees it and credits the student once the time is over. A lesson with a friend goes
// its own way through DragonRecords, from askFriend to endLessonWithFriend, but shares the length
// of a lesson and the points. Records are changed in place through Value handles, so the order of
// reading and clearing them matters.
Value seats(const Court& court) { return court.state("StudySeats"); }
// The id is turned into a number because sitDown passes the keys of a parsed table, while raise
// stores SeatId as a number.
Value seatOf(const Court& court, const Value& id) { return findRecord(seats(court), {{"SeatId", id.integer()}}); }

// Who becomes a dragon emperor puts on the robe that comes with it, if there is one for him.
void robe(const Court& court, const Value& minister, const Value& reply) {
    const Value made = findRecord(court.tables()["TcCostume"], {{"CfgId", minister["Id"]}, {"UnlockType", 2}});
    if (!made) return;
    const Value costume = picked(made, {"CostumeId", "CostumeType"}), worn = Value::table();
    costume.set("CostumeLv", 1);
    putRecord(court.block("TbRoleCostume"), "CostumeId", costume);
    // What is worn is a table from the costume's id, as text, to 1. Setting it as a whole replaces
    // whatever the minister wore before.
    worn.set(costume["CostumeId"].text(), 1);
    minister.set("CurrentCostume", worn);
    reply.merge({{"Costume", costume}, {"CurrentCostume", worn}});
}

// In the ranking of dragon emperors counts how strong a player's are together.
void countPower(const Court& court) {
    std::int64_t power = 0;
    for (const Value& emperor : court.block("DragonEmperorData")["DragonEmperorList"].items())
        power += find(court, emperor["MinisterId"])["FightPower"].integer();
    court.block("DragonRecords").set("Score", power);
}

const PracticeRule tellRanking(21403, [](Court& court, const Value& fields) {
    // The score is stored nowhere else in these rules, so it is summed afresh before the ranking
    // is booked, and growth of a minister since the last look is counted.
    countPower(court);
    return fixedReplies::booked(court, 21403, fields);
});

// What all players have recruited together has the player's own in it.
const PracticeRule tellGoals(21405, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 21405, fields), id = fields["MinisterId"],
                own = court.block("DragonEmperorData").make("DragonEmperorList");
    // Asked about one minister, this adds 1 if the player has him and 0 if not, since putRecord
    // keeps one record for each MinisterId; without an id it adds the number of all his emperors.
    if (reply["TotalRecruit"]) reply.add("TotalRecruit", (id ? filtered(own, {{"MinisterId", id}}) : own).size());
    return reply;
});

const PracticeRule raise(21411, [](Court& court, const Value& fields) -> Value {
    constexpr int perLevel = 200;
    const Value id = fields["MinisterId"], minister = find(court, id);
    const Value emperors = court.block("DragonEmperorData").make("DragonEmperorList");
    // A minister without a record counts as level -1, so his first raise leads to level 0, and one
    // at level 3 goes to 4. Level 0 is thus the sign of a new emperor further down.
    const std::int64_t level = findRecord(emperors, {{"MinisterId", id}})["Lv"].integer(-1) + 1;
    const Value next = findRecord(court.tables()["TcDragonEmperorStrengthen"], {{"MinisterId", id}, {"Lv", level}});
    // Nothing is paid unless the minister exists and the table has a row for the next level. Past
    // the highest level there is no row, and the answer is the same as for too few items.
    const Value left = next && minister ? pay(court, next["NeedItem"]) : Value();
    if (!left) return tooPoor();
    const Value emperor = {{"MinisterId", id}, {"Lv", level}};
    putRecord(emperors, "MinisterId", emperor);
    // The new emperor is already in the list here, so its size is the number of his seat: the
    // third emperor brings seat 3. Pushing the seat before putRecord would give it the number of
    // the seat before.
    if (level == 0) seats(court).push({{"SeatId", emperors.size()}, {"SeatStatus", 0}, {"StudyTimes", 0}});
    const Value changes = develop(court, minister, [&] { addToAll(minister, "DragonEmperor", perLevel); });
    changes.set("CfgId", id);
    const Value reply{{"DragonEmperor", emperor}, {"RemainItemList", left},
        {"MinisterAttribute", Value::list({changes})}, {"MinisterPower", Value::list({changes})}};
    // The robe comes last because it merges its costume into the finished reply, and only at level
    // 0, so later raises leave the minister's clothes alone.
    if (level == 0) robe(court, minister, reply);
    return reply;
});

const PracticeRule learn(21412, [](Court& court, const Value& fields) -> Value {
    const Value skills = court.block("DragonEmperorData").make("DragonEmperorSkill"), id = fields["SkillId"];
    // Here a missing record counts as level 0, so the first lesson in a skill leads to level 1,
    // unlike the first raise of an emperor, which leads to 0.
    const std::int64_t level = findRecord(skills, {{"SkillId", id}})["Lv"].integer() + 1;
    const Value next = findRecord(court.tables()["TcDragonEmperorSkillLv"],
        {{"MinisterId", fields["MinisterId"]}, {"SkillId", id}, {"Lv", level}});
    const Value left = next ? pay(court, next["NeedItem"]) : Value();
    if (!left) return tooPoor();
    const Value skill = {{"MinisterId", fields["MinisterId"]}, {"SkillId", id}, {"Lv", level}};
    // Learned skills are kept by SkillId alone, though the price is looked up by minister too.
    // This relies on a SkillId belonging to one minister.
    putRecord(skills, "SkillId", skill);
    return {{"SkillData", skill}, {"RemainItemList", left}};
});

// A lesson whose end is exactly now is over. Seats and the lesson with a friend both ask here, so
// they last equally long.
bool isOver(const Value& start) { return dragonEmperorStudyMod().endOfStudy(start) <= Court::now(); }

// The lesson with a friend: {MinisterId, StartTime, NickName}
Value lesson(const Court& court) { return court.block("DragonRecords")["FriendStudy"]; }

Value friendSeats(const Court& court) { return court.block("DragonRecords")["FriendSeats"]; }

const PracticeRule enterStudy(21420, [](Court& court, const Value&) -> Value {
    // The award count is 1 from the end of the lesson until endLessonWithFriend empties the
    // record. The test for a lesson comes first, so no end is reckoned from a missing start.
    return {{"StudySeats", seats(court)}, {"FriendStudy", tableOr(lesson(court))},
        {"FriendStudyAwardCount", lesson(court) && isOver(lesson(court)["StartTime"]) ? 1 : 0}};
});

// The friend agrees after a moment, and the lesson begins.
const PracticeRule askFriend(21425, [](Court& court, const Value& fields) -> Value {
    constexpr int secondsToAgree = 2, aSecond = 1000;
    const Value seat = findRecord(friendSeats(court), {{"Rid", fields["SelectRid"]}});
    const Value minister = find(court, fields["MinisterId"]), start = secToDate(Court::now() + secondsToAgree);
    if (!seat || !minister || seat["SeatStatus"] != 0) return Court::refusal("This seat is not free.");
    // FriendStudy has room for one record, so a second lesson would overwrite the first and leave
    // its friend's seat occupied.
    if (lesson(court)) return Court::refusal("One of your ministers has a lesson with a friend already.");
    court.block("DragonRecords")
        .set("FriendStudy", {{"MinisterId", minister["Id"]}, {"StartTime", start}, {"NickName", seat["NickName"]}});
    minister.set("LastStudyTime", start);
    seat.set("SeatStatus", 1);
    // The start lies two seconds ahead, and the push is delayed by 2 * 1000 milliseconds, so the
    // player hears of the lesson as it begins. The direct answer stays an empty table.
    court.push(21427, {{"MinisterId", minister["Id"]}, {"FriendStudyStartTime", start}, {"NickName", seat["NickName"]}},
        secondsToAgree * aSecond);
    return Value::table();
});

// Both a seat and a minister have so many lessons a day.
void forgetOlderLessons(const Value& record, Key lastStart) {
    // The count is cleared when the next lesson is tried, not at midnight, so until then a record
    // may still show an earlier day's number. The key is a parameter because seats and ministers
    // name their last start differently.
    if (!isToday(record[lastStart])) record.set("StudyTimes", 0);
}

bool beginLesson(const Value& seat, const Value& minister) {
    if (!minister || !seat || seat["SeatStatus"] != 0) return false;
    forgetOlderLessons(seat, "StudyStartTime");
    forgetOlderLessons(minister, "LastStudyTime");
    // The limits are tested after the old counts are cleared; the other way round, a seat used up
    // yesterday would still be refused today.
    if (!dragonEmperorStudyMod().hasTimesLeft(seat) || !dragonEmperorStudyMod().canStudy(minister)) return false;
    const Value start = secToDate(Court::now());
    seat.merge({{"SeatStatus", 1}, {"MinisterId", minister["Id"]}, {"StudyStartTime", start}});
    minister.set("LastStudyTime", start);
    for (const Value& record : {seat, minister}) record.add("StudyTimes", 1);
    return true;
}

const PracticeRule sitDown(21421, [](Court& court, const Value& fields) -> Value {
    const Value taken = Value::table();
    // The dictionary leads from seat to minister. A pair that cannot begin is passed over without
    // stopping the rest: of three pairs with one seat occupied, two lessons begin, and the reply
    // names those two seats.
    for (const auto& [id, student] : Value::parse(fields["MinisterIdDict"].text()).fields())
        if (const Value seat = seatOf(court, id); beginLesson(seat, find(court, student))) taken.push(seat);
    if (taken.size() == 0) return Court::refusal("No more lessons today.");
    return {{"StudySeats", taken}};
});

Value pointsFor(const Court& court, const Value& student) {
    constexpr int points = 5;
    // The points are added to the minister right here, and the award returned merely tells of
    // them. Handing it to court.give as well would be a second credit.
    tableOr(find(court, student)).add("SkillPoint", points);
    return {{"ItemType", ITEMTYPE::FEAT}, {"ItemId", student}, {"Count", points}};
}

const PracticeRule endLessonWithFriend(21428, [](Court& court, const Value&) -> Value {
    if (!lesson(court) || !isOver(lesson(court)["StartTime"])) return Court::refusal("The lesson is not over.");
    // The student and the friend's name are both read from the lesson's record, so the award and
    // the freeing of the seat must come before the record is emptied.
    const Value award = pointsFor(court, lesson(court)["MinisterId"]);
    findRecord(friendSeats(court), {{"NickName", lesson(court)["NickName"]}}).set("SeatStatus", 0);
    court.block("DragonRecords").set("FriendStudy", {});
    return {{"FriendStudy", Value::table()}, {"AwardList", Value::list({award})},
        {"FriendAwardInfo", Value::list({{{"MinisterId", award["ItemId"]}}})}};
});

// Frees the seat and gives the student's skill points as an award; none before the lesson is over.
Value finish(const Court& court, const Value& seat) {
    if (seat["SeatStatus"] != 1 || !isOver(seat["StudyStartTime"])) return {};
    // The student must be read before the seat is cleared, since the merge sets MinisterId to 0.
    // The seat's start and StudyTimes stay, because the daily limit still needs them.
    const Value student = seat["MinisterId"];
    seat.merge({{"SeatStatus", 0}, {"MinisterId", 0}});
    return pointsFor(court, student);
}

const PracticeRule collect(21422, [](Court& court, const Value& fields) -> Value {
    const Value seat = seatOf(court, fields["SeatId"]), award = finish(court, seat);
    if (!award) return Court::refusal("The lesson is not over.");
    return {{"StudySeat", seat}, {"AwardList", Value::list({award})}};
});

const PracticeRule collectAll(21423, [](Court& court, const Value&) {
    const Value reply = {{"StudySeats", seats(court)}};
    for (const Value& seat : seats(court).items())
        if (const Value award = finish(court, seat)) {
            // The two lists are made with the first award and grow together, so the award at a
            // position belongs to the seat at the same position. If no lesson is over, the reply
            // has the seats alone and is not a refusal.
            reply.make("AwardList").push(award);
            reply.make("StudyAwardInfo").push(picked(seat, {"SeatId"}));
        }
    return reply;
});
}
