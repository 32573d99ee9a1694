/*
 * Plays the ally who answers a call for help. A call notes under HelpOnItsWay when the ally is
 * due, and a timer then gives the client a finished copy of the affair. The stored affair is ended
 * separately by catchUp, when such affairs are next looked at, so its outcome does not depend on
 * the timer. dealtWith therefore catches up before it searches.
 */
#include "practice/helpCalls.h"

#include "engine/Timer.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr int secondsToCome = 3, secondsOnTheWay = 20;
constexpr const char *helperId = "2002", *helperName = "King Arran";

Value outcome(std::int64_t when) {
    const Value help = {{"NickName", helperName}, {"LastAssistTime", secToDate(when)}};
    return {{"AffairStatus", 1}, {"AssistInfo", {{helperId, help}}}};
}
}

void practiceHelp::call(const Court& court, const Value& affair, const Callback<Value>& arrived) {
    const std::int64_t when = Court::now() + secondsToCome;
    // An empty table already counts as called for, while the affair is still open.
    affair.set("AssistInfo", Value::table());
    court.state("HelpOnItsWay").set(affair["AffairId"], when);
    const Value mark = affair.copy();
    mark.merge(outcome(when));
    timer().performWithDelay(secondsToCome * 1000.0, [arrived, mark] { arrived(mark); });
}

void practiceHelp::catchUp(const Court& court, const Value& affairs) {
    const Value onTheirWay = court.state("HelpOnItsWay");
    for (const Value& affair : affairs.items()) {
        const Value when = onTheirWay[affair["AffairId"]];
        if (!when || when.integer() > Court::now()) continue;
        // If the player was quicker, the affair keeps its own ending; the note is dropped either
        // way.
        if (isCalledFor(affair) && !isOver(affair)) affair.merge(outcome(when.integer()));
        onTheirWay.set(affair["AffairId"], {});
    }
}

bool practiceHelp::haveCome(const Value& calledAt) {
    return calledAt && dateToSec(calledAt) + secondsOnTheWay <= Court::now();
}

void practiceHelp::whenTheyCome(const Callback<>& then) { timer().performWithDelay(secondsOnTheWay * 1000.0, then); }

Value practiceHelp::dealtWith(const Court& court, const Value& affairs, const Value& affairId) {
    catchUp(court, affairs);
    const Value done = filter(affairs, [](const Value& affair) { return isCalledFor(affair) && isOver(affair); });
    // Lists count from 1, so this is the first, or empty if there is none.
    return affairId ? findRecord(done, {{"AffairId", affairId}}) : done[1];
}
