/*
 * A tab strip and one award sheet show what the personal and the alliance ranking pay. Choosing a
 * tab runs update(), which reads the module's records afresh and refills header, clock and blocks,
 * then works out the claim status. The sheet's two buttons ask for the full list or claim the
 * award, with a separate request for either. Nothing is cached here, so the module's records must
 * be current before update() is called.
 */
#include "scene/activity/reusable/rank/ReusableAwardListDialog.h"

#include "configs/CfgManager.h"
#include "runtime/Switches.h"
#include "scene/activity/award/awardBox.h"
#include "scene/activity/reusable/rank/rankLists.h"
#include "ui/widgets/RedDot.h"

namespace {
TabStrip rankingTabs() {
    constexpr int personalText = 41, allianceText = 42;
    std::vector<std::string> labels;
    for (const int number : {personalText, allianceText}) {
        const std::string label = cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][number].text();
        labels.push_back(switches().LANGUAGE == "vi-vn" ? brokenAtBlanks(label) : label);
    }
    return sideTabs(labels);
}

// The theme's own picture comes first and that of theme 1 second. On one server theme 1 uses
// number 3 for its own: the personal tab gets activity_title_universal_3_1.jpg, then
// activity_title_universal_1_1.jpg. Theme 2 on the alliance tab begins with
// activity_title_universal_2_2.jpg.
Banner bannerOf(const Edition& edition, ReusableMod::Ranking tab) {
    const std::int64_t theme = edition.mod().theme();
    const auto path = [tab](const std::string& name, std::int64_t number) {
        return "assets/unpack/activity/" + name + "_" + std::to_string(number) + "_" + std::to_string(int(tab)) +
               ".jpg";
    };
    const std::string own = edition.isCross ? path("cross_resuable_title/cross_activity_title_universal", theme)
                                            : path("activity_title_universal", theme == 1 ? 3 : theme);
    return {{own, path("activity_title_universal", 1)}};
}

// Thai gets month names on one server only; across servers it falls through to words.
Period::Form periodForm(const Edition& edition) {
    if (switches().LANGUAGE == "en") return Period::dayFirst;
    return switches().LANGUAGE == "th-la" && !edition.isCross ? Period::monthNames : Period::words;
}

// The lists are matched by place, counted from 1: range 2 belongs to award 2, and for alliances to
// member award 2 as well. The award list sets how many blocks there are, so the others must be in
// step with it.
std::vector<std::shared_ptr<RangeBlock>> blocksOf(const Value& cfg, bool isPersonal, const Value& ownRank) {
    const Value ranges = cfg[isPersonal ? "PersonalRangeList" : "AllianceRangeList"];
    const Value awards = cfg[isPersonal ? "PersonalAwardList" : "AllianceLeaderAwardList"];
    std::vector<std::shared_ptr<RangeBlock>> blocks;
    for (int i = 1; i <= awards.size(); i++) {
        const RankRange range{.bounds = ranges[i], .ownRank = ownRank};
        blocks.push_back(std::make_shared<RangeBlock>(range, AwardGrid::Rows::full));
        if (isPersonal) blocks.back()->addAwards(awards[i]);
        else blocks.back()->addLists(awards[i], cfg["AllianceMemberAwardList"][i], leaderAndMembers);
    }
    return blocks;
}
}

ReusableAwardListDialog::ReusableAwardListDialog(const Edition& of) : edition(of) {
    const Value activity = edition.mod().getReusableActivity();
    tabs = add<TabPanel>(rankingTabs());
    sheet = add<AwardSheet>([this] { openRankList(); }, [this] { claim(); });
    sheet->header().showPeriod({activity["StartTime"], activity["EndTime"], periodForm(edition)});
    // An end that comes outside the award time rebuilds nothing.
    sheet->header().clock().onEnd = [this] {
        if (sheet->header().clock().showsAwardTime()) performWithDelay(rebuildDelay, [this] { update(); });
    };
    tabs->onShown = [this](int) {
        update();
        sheet->scrollToTop();
    };
    // This comes last because update() needs the sheet, and the handler has to be in place for the
    // first tab to be filled.
    tabs->showTabContent(int(ReusableMod::Ranking::personal));
}

ReusableMod::Ranking ReusableAwardListDialog::tab() const { return ReusableMod::Ranking(tabs->shownTab()); }

Value ReusableAwardListDialog::ownRank() const {
    return edition.mod().getReusableActivity()["rankData"][isPersonal() ? "PersonalRank" : "AllianceRank"];
}

void ReusableAwardListDialog::update() {
    constexpr int lastSecond = 1;    // the activity still runs in the second of its end
    // Across servers the award lists lie in the activity record itself, on one server in the
    // configuration that came with the rank data.
    const Value activity = edition.mod().getReusableActivity(),
                cfg = edition.isCross ? activity : activity["rankData"]["ActivityCfg"];
    sheet->header().showOwnRank(ownRank());
    sheet->header().showBanner(bannerOf(edition, tab()));
    // The clock has to start before the status is worked out below, since that asks whether it
    // shows the award time.
    sheet->header().clock().start(activity, lastSecond);
    sheet->showBlocks(blocksOf(cfg, isPersonal(), ownRank()));
    updateRankActivityAwardStatus();
}

// A claim needs a rank inside the span, both ends included, and the award time. With a span of 1
// to 50, rank 50 qualifies and 51 does not. Rank 0 is ruled out separately, even if a span began
// at 0.
void ReusableAwardListDialog::updateRankActivityAwardStatus() {
    const auto spans = edition.mod().getReusableAwardRange();
    const Value span = isPersonal() ? spans.first : spans.second;
    const Value flag = edition.mod().getRoleReusableActivity()[isPersonal() ? "HasPersonalAward" : "HasAllianceAward"];
    const std::int64_t rank = ownRank().integer();
    const bool isInSpan = rank > 0 && rank >= span[1].integer() && rank <= span[2].integer();
    AwardStatus status = AwardStatus::none;
    if (isInSpan && sheet->header().clock().showsAwardTime()) {
        // Any other flag leaves the status at none.
        if (flag == 0) status = AwardStatus::claimable;
        if (flag == 1) status = AwardStatus::claimed;
    }
    sheet->header().showStatus(status);
    // Both dots are set whichever tab is shown, as the hidden ranking may have an award waiting
    // too.
    for (const auto ranking : {ReusableMod::Ranking::personal, ReusableMod::Ranking::alliance})
        tabs->dotOf(int(ranking)).show(edition.mod().getReusableRankRedPint().second[ranking] ? -1 : 0);
}

void ReusableAwardListDialog::openRankList() {
    if (asking.isOpen()) return;
    // The tab is remembered with the request, because the player may switch before the answer
    // comes and the reply must be read for the ranking that was asked.
    edition.mod().getReusableRankData(
        tab(), asking.answer([this, asked = tab()](const Value& reply) { showRankList(edition, asked, reply); }));
}

// Presses are ignored while a claim is under way. The answer refreshes status and dots from the
// module's records and leaves the award blocks as they are.
void ReusableAwardListDialog::claim() {
    if (!claiming.isOpen())
        edition.mod().getReusableActivityAward(edition.mod().getReusableActivityId(), tab(),
            claiming.answer([this](const Value&) { updateRankActivityAwardStatus(); }));
}
