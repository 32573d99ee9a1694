/*
 * Shows what one cross-server event pays, with a column at the side and two tabs, milestones and
 * group awards. The constructor builds the frame first, then fills the column with the season's
 * number and the countdown, and registers the tabs' creators before it shows the first tab. A tab
 * writes its lines of standing through addStanding, into the box that is drawn here once for both.
 */
#include "scene/activity/season/SeasonCrossAwardDialog.h"

#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/seasonTables.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/season/stageTabs.h"
#include "scene/season/SeasonUi.h"
#include "tools/text.h"

namespace {
constexpr Bounds standingBox{sideColumn.xMin, 282, sideColumn.xMax, 548};
constexpr float clockY = 340, firstLineY = 418, linesApart = 76;

class SeasonCrossAwardDialog : public ActivityScreen {
public:
    explicit SeasonCrossAwardDialog(const SeasonCrossAward& event) : ActivityScreen(Backdrop{.maskAlpha = 0.8f}) {
        const Value response = event.response, texts = seasonText("CROSS_ACTIVITY_AWARD");
        const std::string title = extraStringGsub(seasonText("STAGE_TITLE"),
            {{"{num}", response["StageId"].text()}, {"{allNum}", seasonMod().getNowSeasonGoingTotalStageNum()}});
        auto tabs = addSeasonFrame(*group(), title, {texts[1][1].text(), texts[2][1].text()}, [this] { leave(); });

        addPanel(*group(), "panel_tip", standingBox);
        addToColumn(seasonUi().createSeasonNumImg(response["SeasonId"]), standingBox.yMin);
        // Without an end time the column has no countdown.
        if (const Value end = response["StageEndTime"])
            addToColumn(seasonUi().showSeasonStageCountdown(response["StageId"], end), clockY);

        // The panel and the column's pieces were added after the frame and would otherwise lie
        // over the tabs.
        tabs->toFront();
        // Captured by copy: a creator can run long after the constructor's reference has ended.
        tabs->addCreateFunc(1, [event] { return milestonesTab(event); });
        tabs->addCreateFunc(2, [response] { return groupAwardsTab(response); });
        tabs->showTabContent(1);
        leaveOn("clean_season_cross_award");
    }

private:
    void addToColumn(const DisplayPtr& piece, float y) {
        group()->insert(piece);
        piece->setXY(middleOf(sideColumn), y);
    }
};
}

std::shared_ptr<FilledText> addStanding(
    Group& page, int line, const Value& words, const std::string& name, const std::string& value) {
    constexpr float edge = 12;
    auto text = page.add<FilledText>(TemplateText{.strs = words.text(),
        .replaceTxt = {{name, {value, Colour::own}}},
        .txtColor = Colour::body,
        .width = widthOf(standingBox) - 2 * edge,
        .height = linesApart});
    text->setXY(middleOf(standingBox), firstLineY + float(line - 1) * linesApart);
    return text;
}

void showSeasonCrossAwardDialog(const SeasonCrossAward& event) { openView<SeasonCrossAwardDialog>(event); }
