/*
 * Hooks the unlocking of the advanced track into the recharge delivery. One row stores the awards
 * owed for days already signed and then shows them, the other sets the unlock flag in the module's
 * role data.
 */
#include "modules/festivals/calendarActivity/CalendarActivityMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/calendarActivity/CalendarActivityDialog.h"

namespace delivery {
namespace {
Value lateAwards(const Value& reply) {
    return CalendarActivityMod::changeArrListToAwardList(reply["ReissueAwardList"]);
}

void payLateAwards(const Value& reply) { itemMod().saveAwardList(lateAwards(reply)); }

void showLateAwards(const Value& reply, Listeners&) {
    constexpr int withLateAwards = 3, without = 4;
    // A reply without the list opens no box, one with an empty list opens type 4, and one with
    // awards type 3.
    if (!reply["ReissueAwardList"]) return;
    const Value awards = lateAwards(reply);
    calendarActivityDialog::createReissueAwardDialog(
        awards.size() > 0 ? Value{{"lockList", awards}, {"type", withLateAwards}} : Value{{"type", without}});
}

// The days that were signed are paid for, whichever calendar runs by now.
const Display calendarBox(
    90, {.applies = isOne("IsUnlockAdvancedAward"), .before = payLateAwards, .show = showLateAwards});

const Update calendar(120, isOne("IsUnlockAdvancedAward"), calendarActivityMod,
    [](const Value&) { calendarActivityMod().updateCalendarActivityRole("IsUnlockAdvancedAward", 1); });
}
}
