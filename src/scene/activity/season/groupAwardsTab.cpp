/*
 * Builds the tab with the awards for the ranks of the player's group, the group's score and rank,
 * and a link to the leaderboard. The awards stand in one scrolling list that hides the blocks
 * outside its view. The event's response supplies the figures, and the link alone sends a further
 * request, when it is pressed.
 */
#include "configs/CfgManager.h"
#include "engine/display/shapes.h"
#include "modules/activities/season/SeasonRankMod.h"
#include "modules/activities/season/seasonTables.h"
#include "net/OneRequest.h"
#include "scene/activity/season/stageTabs.h"
#include "scene/season/SeasonUi.h"
#include "tools/text.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

namespace {
enum GroupText { groupScore = 2, groupRank, leaderboard, noRank = 7 };

Value groupText(GroupText text) { return seasonText("CROSS_ACTIVITY_AWARD")[2][text]; }

class RangeList : public ScrollView {
public:
    explicit RangeList(const Value& awards)
        : ScrollView({.left = onSheet.xMin,
              .top = onSheet.yMin,
              .width = widthOf(onSheet),
              .height = heightOf(onSheet),
              .bottomPadding = 10,
              .fade = "fade_paper"}) {
        constexpr float gap = 8;
        float top = 0;
        // The three lists run in parallel and count from 1, so one index picks the range, its
        // awards and its upgrade.
        for (int at = 1; at <= awards["RangeList"].size(); at++) {
            auto block = seasonUi().createSingleAwardGroup(
                awards["RangeList"][at], awards["AwardList"][at], awards["UpgradeList"][at]);
            content()->insert(block);
            block->y = top;
            ranges.push_back({block, top, top + block->height()});
            top = ranges.back().bottom + gap;
        }
        onMoved = [this] { showThoseInView(); };
        // No movement has happened yet, so the first selection is made by hand.
        showThoseInView();
    }

private:
    void showThoseInView() {
        // contentY goes negative as the list is scrolled down: at -300 the view starts at 300, so
        // a block ending at 290 is hidden, while one from 250 to 310 still shows.
        for (const auto& [block, top, bottom] : ranges)
            block->isVisible = bottom >= -contentY() && top <= heightOf(onSheet) - contentY();
    }

    struct Range {
        GroupPtr block;
        float top, bottom;
    };
    std::vector<Range> ranges;
};

class LeaderboardLink : public Group {
public:
    explicit LeaderboardLink(Value response) : stage(std::move(response)) {
        constexpr float touchHeight = 56, lineY = 15;
        constexpr Colour link = Colour::own, underline{131, 216, 183};
        add<TouchArea>(widthOf(sideColumn), touchHeight);
        auto words = add<Text>(groupText(leaderboard).text(), TextStyle{.colour = link, .isBold = true});
        fontAdaptation(*words, {widthOf(sideColumn), 0});
        // Measured after fontAdaptation, so the line is as wide as the fitted words.
        add<Rect>(words->width(), 1.5f, underline)->y = lineY;
        btnClick(*this, [this] { open(); });
    }

private:
    void open() {
        constexpr int lastPlace = 499, title = 161;
        // A player outside a group gets a prompt in place of the board, and no request is sent.
        if (!stage["IsJoinGroup"])
            return uiCommon().prompt(extraStringGsub(seasonText("UN_ENTER_TIPS"), {{"#{num}#", stage["StageId"]}}));
        if (asking.isOpen()) return;
        seasonRankMod().getSecondStageRankList(
            stage["SeasonId"], stage["StageId"], lastPlace, asking.answer([](const Value& reply) {
                seasonUi().createSeasonLeaderBoard(
                    reply, cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][title].text());
            }));
    }

    const Value stage;
    OneRequest asking{*this};
};
}

std::shared_ptr<TabPage> groupAwardsTab(const Value& response) {
    auto page = std::make_shared<TabPage>();
    page->add<RangeList>(response["StageAwardCfg"]);
    // Outside a group there is no rank to show, so a text from the tables takes its place.
    const Value rank = response["IsJoinGroup"] ? response["GroupRank"] : groupText(noRank);
    addStanding(*page, 1, groupText(groupScore), "totalScore",
        "\n" + uiCommon().numberWithSeparator(response["GroupScore"].integer()));
    addStanding(*page, 2, groupText(groupRank), "myRank", "\n" + rank.text());
    page->add<LeaderboardLink>(response)->setXY(controlPlace.x, controlPlace.y);
    addFootnote(*page, {.strs = seasonText("CROSS_ACTIVITY_AWARD")[3].text(), .txtSize = 18});
    return page;
}
