// What the season's herald has to tell, and the award for listening.
#include "modules/activities/season/SeasonBroadcastMod.h"
#include "scene/page/boxes.h"
#include "scene/season/seasonTabs.h"

using namespace page;
using namespace seasonTabs;

namespace {
// The rows come from what the tab's fetch left in the sheet, so this asks the module for nothing
// itself.
void showNews(Sheet& sheet) {
    sheet.whenEmpty(text("NO_NEWS"));
    sheet.rows(sheet.fetched["BroadcastList"],
        [](const Value& news) { return Row{.title = news["Title"].text(), .detail = news["Text"].text()}; });
}

// An event is ahead, running or over. While it is ahead the note counts down to StartTime, while
// it runs to EndTime, and once it is over the note stays empty.
Row eventRow(const Value& event) {
    // An event that has not begun is never taken as over, whatever its EndTime says, so a row
    // shows one state.
    const bool isAhead = !hasPassed(event["StartTime"]), isOver = !isAhead && hasPassed(event["EndTime"]);
    const Value moment = event[isAhead ? "StartTime" : "EndTime"];
    return {.title = event["Title"].text(),
        .detail = isOver ? text("EVENT_OVER") : common(isAhead ? "OPENS_IN" : "ENDS_IN"),
        .note = isOver ? "" : timeLeft(moment)};
}

void showSchedule(Sheet& sheet) {
    sheet.whenEmpty(text("NO_EVENTS"));
    sheet.rows(sheet.fetched["SeasonActivityReport"], eventRow);
}

void showBroadcast() {
    open({.title = text("BROADCAST"),
        .tabs = {{text("NEWS"), showNews, [](const Done& done) { seasonBroadcastMod().getSeasonBroadcastData(done); }},
            {text("SCHEDULE"), showSchedule,
                [](const Done& done) { seasonBroadcastMod().getActivitySchedulingData(done); }}}});
}
}

// Reading is offered whether or not the flag is red. The sign-in hint and the claim button are
// added only while it is.
Row seasonTabs::broadcastRow() {
    Row row{
        .title = text("BROADCAST"), .actions = {{.label = text("READ"), .run = showBroadcast, .style = Action::plain}}};
    if (!isRed("seasonBroadcast")) return row;
    row.detail = text("SIGN_IN");
    row.actions.push_back(
        claimButton([](const Done& done) { seasonBroadcastMod().getSeasonBroadcastAward(withAwardBox(done)); }));
    return row;
}
