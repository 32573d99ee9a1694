/*
 * Builds the tab of one weekly card, with a row for each day's award and a button to buy the card
 * while it isn't bought. The tab keeps the activity's id and fetches the card from weeklyCardMod
 * for each drawing. Claiming a day and visiting the tab both end in getSummaryRed, so that the red
 * dots follow.
 */
#include "scene/weeklyCard/weeklyCardDialog.h"

#include "modules/store/weeklyCard/WeeklyCardMod.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/store/buyButton.h"

using namespace page;

namespace {
Row dayRow(const Value& card, int day) {
    const auto claim = [=](const Done& done) {
        weeklyCardMod().getDayAward(card, day, withAwardBox(done.after([] { weeklyCardMod().getSummaryRed(); })));
    };
    return taskRow(words("WEEKLY_CARD", "DAY", {{"{num}", day}}), {}, card["GiftAwardList"][day],
        claimState(WeeklyCardMod::isClaimed(card, day), WeeklyCardMod::canClaim(card, day)), claim);
}

void showCard(Sheet& sheet, const Value& card, const std::string& name) {
    // A `paysUntil` other than 0 is counted down to; with 0 the end of the activity is shown
    // instead.
    if (const std::int64_t last = WeeklyCardMod::judgeActivityOpen(card).paysUntil)
        sheet.countdown(words("WEEKLY_CARD", "PAYS_FOR"), last);
    else sheet.countdown(common("ENDS_IN"), card["EndTime"]);
    if (!WeeklyCardMod::isBought(card)) sheet.paragraph(words("WEEKLY_CARD", "INVITATION"));
    sheet.numberedRows(card["GiftAwardList"].length(), [card](int day) { return dayRow(card, day); });
    // The purchase reads the card again through this function, since it may have been bought or
    // have closed after the sheet was drawn.
    const auto now = [id = card["ActivityId"]] { return weeklyCardMod().getWeeklyCardInfo(id); };
    if (!WeeklyCardMod::isBought(card))
        sheet.button(store::buyButton(
            {[now, name] {
                 return Product{WeeklyCardMod::productKind, now()["Amount"], {now()["ActivityId"]}, name};
             },
                [now] { return WeeklyCardMod::judgeActivityOpen(now()).isOpen; },
                store::onceUnless([now] { return WeeklyCardMod::isBought(now()); })}));
}
}

Tab weeklyCardDialog::tabOf(const Value& activityId, const std::string& name) {
    const auto card = [activityId] { return weeklyCardMod().getWeeklyCardInfo(activityId); };
    // Nothing is requested here, so `done` has to be called by hand. The visit is noted before the
    // summary is reckoned, or the summary would still count it as missing.
    const auto noteVisit = [card](const Done& done) {
        WeeklyCardMod::setDayLoginRed(card());
        weeklyCardMod().getSummaryRed();
        done();
    };
    return {.label = name,
        .show = [=](Sheet& sheet) { showCard(sheet, card(), name); },
        .fetch = noteVisit,
        .isShown = [card] { return WeeklyCardMod::judgeActivityOpen(card()).isOpen; }};
}
