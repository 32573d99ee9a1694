// Calls for help on the fortune board. Who is called comes some seconds later.
#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/helpCalls.h"
#include "practice/rules/monopoly.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace practiceMonopoly;
using namespace CROSS_MONOPOLY_ACTIVITY::GRID_TYPE;

namespace {
Value callsIn(const Court& court, const char* list) { return court.block("CrossMonopolyAlliance").make(list); }
bool isBeaten(const Value& mark) { return mark["AffairContent"]["HP"].integer() <= 0; }

// Nothing runs when the helpers arrive. Their arrival is worked out whenever the list is read: a
// mark whose MarkTime has come gets HP 0, written into the mark itself, and isBeaten goes by that.
// Read the player's own marks through here before testing them, since callsIn gives them as they
// were last left.
Value ownMarks(const Court& court) {
    const Value marks = callsIn(court, "OwnMarks");
    for (const Value& mark : marks.items())
        if (practiceHelp::haveCome(mark["MarkTime"])) mark["AffairContent"].set("HP", 0);
    return marks;
}

const PracticeRule tellOwnMarks(20041, [](Court& court, const Value&) -> Value {
    return {{"MarkDataList", ownMarks(court)}};
});

const PracticeRule tellCalls(20024, [](Court& court, const Value&) -> Value {
    return {{"MyMarkList", ownMarks(court)}, {"AllianceMarkList", callsIn(court, "Marks")},
        {"AllianceTrapList", callsIn(court, "Traps")}};
});

// Who calls out of his pit is pulled out by an ally, and told so once.
const PracticeRule tellBoard(20002, [](Court& court, const Value& fields) {
    const Value content = ownOf(court).make("AffairContent"), calledAt = content["AppealTime"];
    const bool isPulledOut = content["AffairStatus"] == 0 && practiceHelp::haveCome(calledAt);
    if (isPulledOut) content.merge({{"AffairStatus", 1}, {"HeadId", 81}, {"NickName", "Regent Mio"}});
    const Value reply = fixedReplies::booked(court, 20002, fields);
    // The rescue is written before the reply is booked, and its teller is cleared after it.
    // AffairStatus stays 1, so the next visit fails the test above and does not announce the
    // rescue again.
    if (isPulledOut) content.set("HeadId", {});
    return reply;
});

// A later call takes the place of one that still stands.
const PracticeRule callAllies(20023, [](Court& court, const Value& fields) {
    // The mark is put together before finish ends the stop, so it holds the affair as it stood.
    // AffairContent is copied, because ownMarks later sets its HP to 0 and must not touch the
    // player's own record by that.
    const Value mark = picked(ownOf(court), {"RoleGuid", "AffairId", "AffairType"}), marks = ownMarks(court);
    mark.merge({{"ActivityId", fields["ActivityId"]}, {"MarkTime", secToDate(Court::now())},
        {"AffairContent", ownOf(court)["AffairContent"].copy()}});
    const Value reply = finish(court, 20023, BATTLE, fields);
    // A refused stop leaves the marks as they were, so the older call still stands.
    if (reply["Stat"].integer() != 0) return reply;
    // Beaten marks stay, since their spoils are still to be claimed through 20025.
    marks.removeIf([](const Value& old) { return !isBeaten(old); });
    marks.push(mark);
    return reply;
});

const PracticeRule takeSpoils(20025, [](Court& court, const Value& fields) {
    const Value marks = ownMarks(court), mark = findById(marks, "AffairId", fields["AffairId"]);
    if (!mark || !isBeaten(mark)) return Court::refusal("There is nothing to claim.");
    // Once the mark is gone, a second claim with the same AffairId finds nothing and is refused.
    marks.removeIf([&](const Value& one) { return one == mark; });
    const Value reply = fixedReplies::booked(court, 20025, fields);
    return scored(court, reply, reply);
});

const PracticeRule fight(20021, [](Court& court, const Value& fields) {
    constexpr int helping = 2;
    // Without an AffairId this is the battle on the player's own cell. With one it is about a
    // mark, from the allies' list when FightType is 2 and otherwise from his own.
    if (!fields["AffairId"]) return finish(court, 20021, BATTLE, fields);
    const Value marks = fields["FightType"] == helping ? callsIn(court, "Marks") : ownMarks(court),
                mark = findById(marks, "AffairId", fields["AffairId"]);
    // The reverse of the test in takeSpoils: an own mark can be fought while it has HP, and
    // claimed once it has none, so it pays one way or the other.
    if (!mark || isBeaten(mark)) return Court::refusal("Your allies have beaten them already.");
    marks.removeIf([&](const Value& one) { return one == mark; });
    const Value reply = fixedReplies::booked(court, 20021, fields);
    scored(court, reply, reply);
    reply.set("AffairContent", {{"HP", 0}});
    return reply;
});
}
