/*
 * Draws the sign-in calendar and reports what a sign-in or an unlocking has paid. The page loads
 * through `enterCalendarActivity`, after which the small readers below take the activity, the
 * player's state and the theme from `calendarActivityMod()` at each use. Every day becomes a row
 * with its awards and a button that signs in or makes up for a missed day. A second track of
 * awards is only named until it is bought, and then joins the rows.
 */
#include "scene/calendarActivity/CalendarActivityDialog.h"

#include "enum/PRODUCTID_CFG.h"
#include "modules/festivals/calendarActivity/CalendarActivityMod.h"
#include "scene/page/boxes.h"
#include "scene/page/price.h"
#include "scene/placeMap/Entrance.h"
#include "scene/store/buyButton.h"
#include "ui/GameUi.h"
#include "value/lists.h"

using namespace page;

// The three lists are shown in one box. If all are empty, a notice appears for type 4, and for
// other types nothing is shown.
void calendarActivityDialog::createReissueAwardDialog(const Value& paid) {
    constexpr int unlockedOnly = 4;
    const Value awards = joined({paid["GeneralAwardList"], paid["AdvancedAwardList"], paid["lockList"]});
    if (awards.size() > 0) gameUi().getAwardBox(awards);
    else if (paid["type"] == unlockedOnly) notice({.text = words("CALENDAR_ACTIVITY", "UNLOCKED")});
}

namespace {
constexpr const char* calendarScene = "scene.calendarActivity.calendarActivityDialog";
enum SignType { onTheDay = 1, madeUp = 2 };

std::string text(Key key, const Value& values = {}) { return words("CALENDAR_ACTIVITY", key, values); }
Value activity() { return calendarActivityMod().getCalendarActivityData(); }
Value own() { return calendarActivityMod().getCalendarActivityRole(); }
Value theme() { return calendarActivityMod().getThemeCfg(activity()["ThemeId"]); }
bool isUnlocked() { return own()["IsUnlockAdvancedAward"] == 1; }

// A day has one award or a list of them.
Value awardsOf(const char* track, int day) {
    // Entry 1 tells the two forms apart: in a list it is itself a table, in a single award it is a
    // plain value. A single one is wrapped, so callers can take `[1]` as the first award. A
    // missing entry is returned as it is.
    const Value awards = calendarActivityMod().getCalendarAwardWithKey()[track][day];
    return !awards || awards[1].isTable() ? awards : Value::list({awards});
}

Action signButton(int day) {
    const std::int64_t today = calendarActivityMod().getCurrentSignDay();
    // With today as day 5, day 3 is made up for, while days 5 and 7 both get `onTheDay`. Day 7 is
    // then held back by the refusal `NOT_YET`.
    const SignType type = day < today ? madeUp : onTheDay;
    const auto sign = [day, type](const Done& done) {
        // The module hands over a callback that shows the awards instead of showing them itself.
        // It is hung on `done` and the result is called at once, so the box is tied to the end of
        // the action.
        calendarActivityMod().getCalendarActivitySignAwards(
            day, type, [done](const Callback<>& showAwards) { done.after([showAwards] { showAwards(); })(); });
    };
    if (type == onTheDay) {
        // The dot needs both: the row is today's and today is not signed yet.
        const bool isDue = day == today && !calendarActivityMod().checkCurrentDayIsSign();
        return {.label = text("SIGN_IN"), .run = sign, .refusal = day == today ? "" : text("NOT_YET"), .hasDot = isDue};
    }
    // Making up costs gold by the theme's price, hence the question before it runs.
    const Value price = theme()["ReissueCost"];
    return withPrice({.label = text("MAKE_UP"),
                         .run = sign,
                         .style = Action::danger,
                         .question = text("MAKE_UP_QUESTION", {{"{num}", day}})},
        goldPrice(price));
}

// Until the advanced track is unlocked its first award is only named in the detail; afterwards the
// whole list stands among the awards. Either status 2 or 3 marks the day as done.
Row dayRow(int day) {
    const Value status = own()["SignStatus"][day], surprise = awardsOf("AdvancedAwardList", day);
    return {.title = text("DAY", {{"{num}", day}}),
        .detail = isUnlocked() || !surprise ? "" : text("SURPRISE", {{"{name}", itemName(surprise[1])}}),
        .awards = joined({awardsOf("GeneralAwardList", day), isUnlocked() ? surprise : Value()}),
        .actions = {signButton(day)},
        .isDone = status == 2 || status == 3,
        .isMarked = day == calendarActivityMod().getCurrentSignDay()};
}

void showDays(Sheet& sheet) {
    sheet.countdown(common("ENDS_IN"), activity()["EndTime"]);
    sheet.status(text("SIGNED"), amount(calendarActivityMod().calculateSignDayCount()));
    const int days = calendarActivityMod().getCalendarAwardWithKey()["GeneralAwardList"].length();
    // Days before today, kept between 0 and the length of the calendar. On day 10 of 30 it is 9:
    // the first block has 21 rows for days 10 to 30, and days 1 to 9 follow under their own
    // heading. When today lies beyond the last day, all rows go to the second block.
    const int past = Value(calendarActivityMod().getCurrentSignDay() - 1).within(0, days);
    sheet.numberedRows(days - past, [past](int number) { return dayRow(past + number); });
    if (past > 0) sheet.heading(text("EARLIER"));
    sheet.numberedRows(past, dayRow);
    // The offer is drawn only if there is a row to buy and the track is still locked. The product
    // is built when asked for, so the activity's id is the current one.
    const Value unlock = calendarActivityMod().getCalendarActivityRechargeUnlockInfo().row;
    if (unlock && !isUnlocked())
        sheet.button(store::buyButton({.product =
                                           [unlock] {
                                               return Product{.kind = PRODUCTID_CFG::PASS_CHASH,
                                                   .amount = unlock["Amount"],
                                                   .details = {unlock["UnlockId"]},
                                                   .name = text("SURPRISES"),
                                                   .event = activity()["ActivityId"]};
                                           },
            .isOnOffer = [] { return !calendarActivityMod().checkActivityIsOvered(); },
            .left = store::onceUnless(isUnlocked),
            .label = text("SURPRISES")}));
}

// A successful recharge redraws the page, which is how the bought track replaces its button with
// awards.
Page calendarPage() {
    return {.title = text("ENTRANCE"),
        .tabs = {{.show = showDays}},
        .fetch = [](const Done& done) { calendarActivityMod().enterCalendarActivity(done); },
        .rules = [] { gameUi().createRulesPopup(textsOf("CALENDAR_ACTIVITY")); },
        .refreshOn = {"recharge_success"},
        .isOver = [] { return calendarActivityMod().checkActivityIsOvered(); }};
}

const PageName name(calendarScene, calendarPage);
// The dot here follows today's sign-in alone; days that could be made up for do not light it.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"CALENDAR_ACTIVITY", "ENTRANCE"},
    .glyph = "glyph_calendar",
    .order = 307,
    .scene = calendarScene,
    .isShown = [] { return !calendarActivityMod().checkActivityIsOvered(); },
    .hasRedDot = [] { return !calendarActivityMod().checkCurrentDayIsSign(); },
    .events = {"ui_update_calendar_activity_btn", "ui_update_calendar_activity_point"}});
}
