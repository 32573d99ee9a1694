/*
 * Builds the tab where a player claims the second-stage awards of a season event. milestonesTab
 * adds two score lines, a scrolling list whose rows share one Milestones record, and a button that
 * claims everything at once. A row's claim comes back through the callback in that record and goes
 * out through send; the reply then raises the scores, redraws the rows and moves the list on.
 * Single and joint claims share one OneRequest, so they can't overlap.
 */
#include "enum/ITEMTYPE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/seasonTables.h"
#include "modules/player/item/ItemMod.h"
#include "net/OneRequest.h"
#include "runtime/Switches.h"
#include "scene/activity/season/MilestoneRow.h"
#include "scene/activity/season/stageTabs.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/UiCommon.h"

namespace {
// The values are positions within entry 1 of the CROSS_ACTIVITY_AWARD text, so their order must
// follow that list: nowScore is 3, nothingToClaim 4 and notRevealed 5.
enum MilestoneText { totalScore = 2, nowScore, nothingToClaim, notRevealed };
constexpr int mostRows = 10, iconsInRow = 5;

Value milestoneText(MilestoneText text) { return seasonText("CROSS_ACTIVITY_AWARD")[1][text]; }

std::shared_ptr<ItemIconGroup> iconOf(const Value& award) {
    return std::make_shared<ItemIconGroup>(
        ItemIcon{.itemType = award[1], .itemId = award[2], .count = 1, .notBg = true});
}

class MilestoneList : public EndlessView {
public:
    MilestoneList(const SeasonCrossAward& event, Callback<std::int64_t> pointsGained)
        : shared(
              new Milestones{event, seasonMod().getSecondStageStatus(event.activityType, "nowProgressValue").number(),
                  KindPool<ItemIconGroup>({.createFun = iconOf, .capcity = mostRows * iconsInRow}),
                  [this](int position) { claim(position); }}),
          revealed(std::min(seasonMod().getSecondStageScrollIndex(event.activityType), event.secondStageList.size())),
          gained(std::move(pointsGained)) {
        // shared and revealed are already set here, and the rows and their count depend on them.
        // The bottom padding equals the fade's height, so the last row can be scrolled clear of
        // it.
        create({.initContentCount = revealed,
            .minContentCount = mostRows,
            .width = widthOf(onSheet),
            .height = heightOf(onSheet),
            .topPadding = 0,
            .bottomPadding = fadeHeight,
            .reachedLimitMinY = -2 * MilestoneRow::apart});
        scrollToUnclaimed(true);
    }

    void claimAll() {
        if (!seasonMod().checkSecondStageAward(shared->event.activityType))
            return uiCommon().prompt(milestoneText(nothingToClaim).text());
        // Unlike claim, this reply changes neither scores nor rows itself; it leaves that to
        // whoever listens for the event.
        send(1, true, [](const Value&) { eventManager().dispatchEvent("clean_season_cross_award"); });
    }

private:
    Row createContent(int index) override { return std::make_shared<MilestoneRow>(shared, index); }

    // Rows count from 1, so row 1 lies at 0 and row 4 at three times the distance between rows.
    std::optional<Point> calContentPos(int index) const override {
        return Point{0, float(index - 1) * MilestoneRow::apart};
    }

    void reachedBottom() override {
        // With 8 of 12 stages revealed the player is told that more are to come; with 12 of 12 the
        // view is asked for more.
        if (revealed < shared->event.secondStageList.size()) uiCommon().prompt(milestoneText(notRevealed).text());
        else askForMore();
    }

    void claim(int position) {
        send(position, false, [this, position](const Value&) {
            // The points come from the event's own table, so the scores rise without fetching the
            // page again.
            gained(shared->event.secondStageList[position]["SeasonScore"][3].integer());
            for (const Row& row : getContents()) static_cast<MilestoneRow&>(*row).showState();
            scrollToUnclaimed(false);
        });
    }

    void send(int position, bool isGetAll, Reply done) {
        // A claim made while another is still open is dropped, not queued.
        if (claiming.isOpen()) return;
        const SeasonCrossAward& event = shared->event;
        seasonMod().getSecondStageAward({.taskType = event.taskType,
                                            .activityId = event.activityId,
                                            .activityType = event.activityType,
                                            .position = position,
                                            .isGetAll = isGetAll},
            claiming.answer(std::move(done)));
    }

    // The last three rows fill the window, so none of them is brought to its top.
    void scrollToUnclaimed(bool isOpening) {
        constexpr float glimpseOfPrevious = 50;
        const int lowestTop = std::max(1, revealed - 2);
        // With 10 rows revealed lowestTop is 8. If rows 1 to 3 are claimed, top stops at 4; if 1
        // to 9 are, it stops at 8 and rows 8, 9 and 10 are in view.
        int top = 1;
        while (top < lowestTop && seasonMod().isSecondStageClaimed(shared->event.activityType, top)) top++;
        // After a claim near the end the list stays where the player left it; only on opening is
        // it brought to the last rows.
        if (top == lowestTop && !isOpening) return;
        scrollViewToIndex(top);
        // Moves the content down by 50, so that the foot of the claimed row above shows there is
        // something to scroll back to.
        if (top > 1) contentMove(contentY() + glimpseOfPrevious);
    }

    const std::shared_ptr<Milestones> shared;
    const int revealed;
    const Callback<std::int64_t> gained;
    OneRequest claiming{*this};
};

// Gives what adds points to both scores.
Callback<std::int64_t> addScores(Group& page, const Value& response) {
    const bool isInLine = switches().LANGUAGE == "id-id" || switches().LANGUAGE == "ms-my";
    const auto addScore = [&](int line, MilestoneText words, const char* name, const char* field, const char* before) {
        // known is the score at the time the page was built, so gain must be the total gained
        // since then, not the latest claim.
        const auto shown = [=, known = response[field].integer()](
                               std::int64_t gain) { return before + uiCommon().numberWithSeparator(known + gain); };
        const auto text = addStanding(page, line, milestoneText(words), name, shown(0));
        return [=](std::int64_t gain) { text->updateTxt(name, shown(gain)); };
    };
    const auto ofSeason = addScore(1, totalScore, "totalScore", "score", "\n");
    const auto ofEvent = addScore(2, nowScore, "nowScore", "SeasonScore", isInLine ? "" : "\n");
    // The running sum lives in the returned callback. With a known score of 100, claims of 10 and
    // then 5 pass on 10 and 15, and the line shows 110 and then 115.
    return [=, sum = std::int64_t(0)](std::int64_t points) mutable {
        sum += points;
        ofSeason(sum);
        ofEvent(sum);
    };
}
}

std::shared_ptr<TabPage> milestonesTab(const SeasonCrossAward& event) {
    auto page = std::make_shared<TabPage>();
    auto list = page->add<MilestoneList>(event, addScores(*page, event.response));
    list->setXY(onSheet.xMin, onSheet.yMin);
    addFade(*page, onSheet);
    // The button holds a plain pointer to the list, which relies on both being children of the
    // same page.
    page->add<Button>(ButtonLook{.label = {.text = seasonText("CLAIM_ALL").text(), .width = widthOf(sideColumn)},
                          .onRelease = [list = list.get()] { list->claimAll(); }})
        ->setXY(controlPlace.x, controlPlace.y);
    addFootnote(
        *page, {.strs = seasonText("CROSS_ACTIVITY_AWARD")[5].text(),
                   .replaceTxt = {{"seasonScore", {itemMod().getItemName(ITEMTYPE::SEASON_SCORE, 0), Colour::value}},
                       {"seasonDan", {itemMod().getItemName(ITEMTYPE::DAN_EXP, 0), Colour::value}}},
                   .txtSize = 18});
    return page;
}
