// A minister goes into the ruins with his own power, and wins until it is used up. Each fight is reported, the newest first.
#include "modules/expeditions/ancientSeal/RuinsPlay.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/marks.h"
#include "practice/ministers.h"
#include "practice/phrased.h"
#include "practice/standings.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// The names in which the two kinds of ruins differ, the first three being blocks of the court. The
// templates below take an edition as their argument, so one body serves both.
struct Edition {
    const char *role, *affair, *reports;
    const char* sent;    // the field of a request that names the minister
};
constexpr Edition local{"RuinsRole", "RuinsAffair", "RuinsReports", "Minister"},
    cross{"CrossRuinsRole", "CrossRuinsAffair", "CrossRuinsReports", "MinisterId"};

template <int action, const Edition& edition> Value dispatch(Court& court, const Value& fields) {
    // The power comes from the court's own record of the minister and replaces whatever the
    // request says. It has to be there before the booking, which gets these fields.
    fields.set("Power", practiceMinisters::find(court, fields[edition.sent])["FightPower"]);
    return fixedReplies::booked(court, action, fields);
}
// The handler is not told its number, so the one in the template must match the one it is
// registered under.
const PracticeRule dispatches[] = {{15402, dispatch<15402, local>}, {16012, dispatch<16012, cross>}};

// What the minister still carries when the search is over counts as well.
template <const Edition& edition> void secureAll(const Court& court) {
    const Value role = court.block(edition.role);
    // Add first, then clear: 40 outside and 15 inside become 55 and 0. The other way round the 15
    // would be lost.
    role.add("OutSidePoint", role["InSidePoint"]);
    role.set("InSidePoint", 0);
}
const PracticeEnd ends[] = {{"ruins", secureAll<local>}, {"crossRuins", secureAll<cross>}};

// It may reach a goal.
const PracticeRule searchAcrossServers(16014, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 16014, fields);
    practiceMarks::lookAnew(court);
    // Read last, so that the reply has the stage as it stands after the booking and the new look
    // at the marks.
    reply.set("StageRed", court.block("CrossRuinsReds")["Stage"]);
    return reply;
});

void report(const Court& court, const Edition& edition, const std::string& text) {
    const Value reports = court.block(edition.reports);
    // Lists count from 1, so this is the front. The size is read before the insertion: after two
    // reports the next gets the id 3.
    reports.insert(1,
        {{"AffairId", reports.size() + 1}, {"AffairTime", secToDate(Court::now())}, {"Content", text}, {"IsRead", 0}});
}

template <int action, const Edition& edition> Value fight(Court& court, const Value& fields) {
    const Value role = court.block(edition.role), place = court.block(edition.affair), met = place["AffairContent"];
    const Value robot = findRecord(court.tables()["TcRuinsRobot"], {{"RobotId", met["RobotId"]}});
    // A robot's name comes from its table, a player's from the affair itself. With neither there
    // is nobody to fight, and the refusal comes before anything is reported or lost.
    const std::string foe = robot ? phrased(robot["RobotName"]) : met["LastBattleNickName"].text();
    if (foe.empty()) return Court::refusal("Your rival is no longer there.");
    const auto reportFight = [&](const char* withRobot, const char* withPlayer) {
        report(court, edition, phrased(robot ? withRobot : withPlayer, {{"{name}", foe}}));
    };
    constexpr int harmOfPlayers = 300;
    const std::int64_t harm = met["RobotBlood"].integer(harmOfPlayers);
    // The minister needs more blood than the harm, as a tie is a defeat: against 300 he wins with
    // 301 and loses with 300.
    if (role["MinisterBlood"].integer() > harm) {
        reportFight("You have beaten the {name}.", "You have beaten {name}.");
        return fixedReplies::booked(court, action, fields);
    }
    reportFight("Your minister was beaten by the {name}.", "Your minister was beaten by {name}.");
    // He loses what he carries, but OutSidePoint is left alone. Ending the search after this
    // secures nothing more.
    role.merge({{"MinisterBlood", 0}, {"InSidePoint", 0}});
    // The new content holds the status alone, so the foe's id or name goes with the old one.
    if (robot) place.set("AffairContent", {{"RobotBattleStatus", RuinsPlay::lostToRobot}});
    else place.set("AffairContent", {{"BattleStatus", RuinsPlay::lostToPlayer}});
    return {{"RuinsRoleInfo", role}, {"AffairInfo", place}};
}
const PracticeRule fights[] = {{15406, fight<15406, local>}, {15420, fight<15420, local>}, {16016, fight<16016, cross>},
    {16018, fight<16018, cross>}};

// The reply is a copy, so phrasing its texts leaves the stored ones as they are, and it still
// shows which reports were unread before this request marks them.
const PracticeRule tellReports(15408, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 15408, fields).copy();
    for (const Value& entry : reply["RuinsHistoryInfo"].items()) entry.set("Content", phrased(entry["Content"]));
    for (const Value& entry : court.block(local.reports).items()) entry.set("IsRead", 1);
    return reply;
});
}
