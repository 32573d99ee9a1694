// The ruins report each fight, the newest first, and know what the player has read.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// The names of the two account blocks that one kind of ruins uses: the current encounter and its
// reports.
struct Edition {
    const char *affair, *reports;
};
// These stand at namespace level because a reference used as a template argument needs an object
// with static storage.
constexpr Edition local{"RuinsAffair", "RuinsReports"}, cross{"CrossRuinsAffair", "CrossRuinsReports"};

void report(const Court& court, const Edition& edition, const std::string& text) {
    const Value reports = court.block(edition.reports);
    // The number is one more than the reports so far, but the entry goes to the front: after four
    // reports the new one is 5, at position 1.
    reports.insert(1,
        {{"AffairId", reports.size() + 1}, {"AffairTime", secToDate(Court::now())}, {"Content", text}, {"IsRead", 0}});
}

// Action and edition are template arguments, so that each instance is a plain handler taking just
// the court and the fields.
template <int action, const Edition& edition> Value fight(Court& court, const Value& fields) {
    const Value met = court.block(edition.affair)["AffairContent"];
    const Value robot = findRecord(court.tables()["TcRuinsRobot"], {{"RobotId", met["RobotId"]}});
    const std::string foe = met["LastBattleNickName"].text(robot["RobotName"].text());
    // Without a name there is nobody to fight, so nothing is booked or reported.
    if (foe.empty()) return Court::refusal("Your rival is no longer there.");
    const Value reply = fixedReplies::booked(court, action, fields);
    report(court, edition, "You have beaten " + foe + ".");
    return reply;
}
const PracticeRule fights[] = {{15406, fight<15406, local>}, {15420, fight<15420, local>}, {16016, fight<16016, cross>},
    {16018, fight<16018, cross>}};

const PracticeRule tellReports(15408, [](Court& court, const Value& fields) {
    // Copied before the reports are marked as read, so that the marking below cannot alter this
    // reply.
    const Value reply = fixedReplies::booked(court, 15408, fields).copy();
    for (const Value& told : court.block(local.reports).items()) told.set("IsRead", 1);
    return reply;
});
}
