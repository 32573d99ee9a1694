/*
 * Shows the seven-day sign-in as a page with one row for each day, and registers that page and its
 * entrance. Rows, status and red dot read the sign-in record anew through record, so they agree
 * once a claim has changed it.
 */
#include "modules/festivals/activitySign/ActivitySignMod.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"

using namespace page;

namespace {
constexpr const char* signScene = "scene.activitySign.activitySignScene";
constexpr int days = 7;

std::string text(Key key, const Value& values = {}) { return words("ACTIVITY_SIGN", key, values); }
Value record() { return activitySignMod().getSevenDaySignDay(); }
std::int64_t signedDays() { return record()["SignDay"].integer(); }
bool canSign() { return signedDays() < days && checkTimeYesterday(record()["LastSignTime"]); }

// After 3 signed days, rows 1 to 3 are claimed and row 4 is next: claimable if canSign holds,
// otherwise marked for tomorrow. The request names no day, so no other row may offer it.
Row dayRow(int day) {
    const bool isNext = day == signedDays() + 1;
    Row row = taskRow(text("DAY", {{"{num}", day}}), {}, activitySignMod().getSevenDaySignAwardList(day),
        claimState(day <= signedDays(), isNext && canSign()),
        [](const Done& done) { activitySignMod().getSevenDaySignAwards(done); });
    if (isNext && !canSign()) row.detail = text("TOMORROW");
    return row;
}

void showDays(Sheet& sheet) {
    sheet.status(text("SIGNED"), amount(signedDays()));
    sheet.numberedRows(days, dayRow);
    // The position is kept within 0 to 6, since a full record of 7 lies beyond the last one.
    sheet.openAt(record()["SignDay"].within(0, days - 1));
}

Page signPage() { return {.title = text("ENTRANCE"), .tabs = {{.show = showDays}}}; }

const PageName name(signScene, signPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"ACTIVITY_SIGN", "ENTRANCE"},
    .glyph = "glyph_star",
    .order = 306,
    .scene = signScene,
    .isShown = [] { return record()["SignDay"] && signedDays() < days; },
    .hasRedDot = canSign});
}
