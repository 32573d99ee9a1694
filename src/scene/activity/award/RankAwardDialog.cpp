/*
 * Turns a `RankAwards` into a popup with one `AwardPage` for each ranking, side tabs if there are
 * two, and a champion's button if one is given. The pages report a changed standing through
 * `onStanding`, which sets the red dot of their tab. On closing, the listeners are called and, for
 * rank activities, `closed` brings the marks outside the popup up to date.
 */
#include "scene/activity/award/RankAwardDialog.h"

#include "configs/CfgManager.h"
#include "i18n/I18nUiManager.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/activities/common/FinalAwardMod.h"
#include "runtime/Switches.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/award/AwardPage.h"
#include "scene/activity/award/awardBox.h"
#include "scene/activity/award/final/FinalAwardButton.h"
#include "scene/activity/award/rankTypes.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/UiCommon.h"

#include <algorithm>
#include <cassert>

namespace {
// The first page alone decides the title. Whatever finds no title of its own, such as a rank
// activity with its own entrance, gets the "NORMAL" one.
BoxFrame frameOf(const RankAwards& awards) {
    const RankAwardPage& first = awards.activityCfg.front();
    const Value titles = cfgManager().contents("ACTIVITY")["RANK_AWARD_TITLE"];
    Value title;
    if (first.key == "rank_activity" && !hasOwnEntrance(first.record["ActivityType"])) title = titles["RANK_ACTIVITY"];
    if (first.key == "alliance_fight") title = titles[first.record["ActivityId"]];
    BoxFrame frame = awardBoxFrame(title.text(titles["NORMAL"].text()));
    frame.parent = awards.parent;
    return frame;
}

TabStrip tabsOf(const RankAwardKey& key) {
    static constexpr std::array<std::string_view, 10> longWinded{
        "ru-ru", "fr-fr", "es-es", "pt-pt", "en", "it-it", "pl-pl", "id-id", "ms-my", "de-de"};
    // In these languages a label is broken at its blanks to fit the narrow tab: "Server Rank"
    // takes two lines.
    const bool isBroken = std::ranges::count(longWinded, switches().LANGUAGE) > 0;
    std::vector<std::string> labels;
    for (const int number : key.tabs) {
        const std::string label = cfgManager().contents("ACTIVITY")["RANK_AWARD_SELECT_TAP_TXT"][number].text();
        labels.push_back(isBroken ? brokenAtBlanks(label) : label);
    }
    TabStrip strip = sideTabs(labels);
    strip.txtAddX = float(i18nUiManager()["RANKAWARD"]["IMG_TEXT_POSX"].number());
    return strip;
}

class RankAwardDialog : public ActivityScreen {
public:
    explicit RankAwardDialog(const RankAwards& awards)
        : ActivityScreen(frameOf(awards)), first(awards.activityCfg.front()) {
        addPages(awards);
        if (awards.finalAwardCfg) {
            constexpr Point corner{-68, awardBoxSize.height - 76};
            box().content()->add<FinalAwardButton>(*awards.finalAwardCfg, group())->setXY(corner.x, corner.y);
        }
        leaveOn("close_rank_award_dialog");
        leaveOn("naadam_main_special_cal_time");
        // The listeners are copied into the callback because `awards` belongs to the call that
        // opens the popup and may be gone when it closes.
        handOver([finish = awards.finishListener, close = awards.closeListener] {
            finish();
            close();
        });
    }

private:
    void addPages(const RankAwards& awards) {
        const auto& pages = awards.activityCfg;
        const auto tabs = pages.size() > 1 ? box().content()->add<TabPanel>(tabsOf(rankAwardKey(first.key))) : nullptr;
        int number = 0;
        for (const RankAwardPage& page : pages) {
            const auto shown = box().content()->add<AwardPage>(page);
            // The range to show belongs to the selected list: with index 2 the second list scrolls
            // to `awardIndex` and the first stays where it is.
            if ((awards.selectedIndex == 1 && isFirstList(page)) || (awards.selectedIndex == 2 && isSecondList(page)))
                shown->scrollToRange(awards.awardIndex);
            if (tabs) addTab(*tabs, ++number, shown);
        }
        if (!tabs) return;
        // The starting page is chosen before `mayShow` is set, so the lock concerns later changes.
        // With a toast on the second page each of those is refused and the toast shown instead.
        tabs->showTabContent(awards.selectedIndex);
        tabs->mayShow = [toast = pages[1].lockedToast](int) {
            if (toast) uiCommon().prompt(*toast);
            return !toast;
        };
    }

    // It is marked while there is something to claim on its page.
    static void addTab(TabPanel& tabs, int number, const std::shared_ptr<AwardPage>& page) {
        tabs.addPage(number, page);
        // The page is captured by reference, since a shared pointer held in its own callback would
        // keep it alive for good.
        page->onStanding = [&dot = tabs.dotOf(number), &shown = *page] { dot.show(shown.canClaim() ? -1 : 0); };
        // The page first reported its standing in its constructor, before this callback was set,
        // so the dot needs one call by hand.
        page->onStanding();
    }

    // Rank activities without an entrance of their own refresh the common rank button. The
    // minister and consort rankings go on to send an event whose flag is true while the listed
    // `AchieveStatus` is 1, that is, looked up again and not taken from the page's record.
    void closed() override {
        if (first.key != "rank_activity") return;
        const Value type = first.record["ActivityType"];
        if (!hasOwnEntrance(type)) activityMod().updateRankBtnStatus();
        if (type != ministerRank && type != consortRank) return;
        const Value listed = activityMod().getRankActivityInfoWithId(first.record["ActivityId"]);
        eventManager().dispatchEvent("update_rank_btn_red_point", listed["AchieveStatus"] == 1);
    }

    const RankAwardPage first;
};
}

std::optional<FinalAwardCfg> championAward(const Value& data, Callback<Callback<Value>> claim) {
    if (!finalAwardMod().getFinalAwardConditionCfg(data)) return std::nullopt;
    // Joins two shapes of callback: `claim` hands on a reply, while the button's callback takes
    // none, so the reply is dropped here.
    const auto claimThen = [claim](const Callback<>& agreed) { claim([agreed](const Value&) { agreed(); }); };
    return FinalAwardCfg{data, claimThen};
}

void showRankAwardDialog(RankAwards awards) {
    // `addPages` reads the front page and, with tabs, `pages[1]`; more than two pages have no
    // place in it.
    assert(awards.activityCfg.size() == 1 || awards.activityCfg.size() == 2);
    openView<RankAwardDialog>(awards);
}
