/*
 * Fills one award sheet from a ranking's record and from the entry that `rankAwardKey` finds for
 * its key. That entry decides whether the sheet gets a leaderboard and a claim, while the special
 * cases of single features sit in the free functions at the top. The page's `status` changes when
 * the ranking ends and when a claim is answered; both lead to `showStanding`, which redraws the
 * header and then tells the host through `onStanding`.
 */
#include "scene/activity/award/AwardPage.h"

#include "configs/CfgManager.h"
#include "modules/timed/rankAward.h"
#include "runtime/Switches.h"
#include "scene/activity/award/rangeBlocks.h"
#include "scene/activity/award/rankTypes.h"
#include "scene/crossFight/TournamentStanding.h"
#include "tools/text.h"
#include "tools/time.h"

namespace {
bool isFootballChampion(const RankAwardPage& page) { return page.key == "foot_ball_champ"; }

Value championText(int number) { return cfgManager().contents("FOOTBALL")["CHAMP_AWARD"][number]; }

Banner bannerOf(const RankAwardPage& page, const RankAwardKey& key) {
    const std::string file = key.banner ? key.banner(page) : "top_bg_rank_1.jpg";
    const std::vector<PictureName> choices{"assets/unpack/rank_award/" + file};
    return page.key == "rank_activity" ? bannerOfRank(page.record, choices) : Banner{choices};
}

Period::Form periodForm() {
    // The language comes before the configured type: for "th-la" `TIME_TYPE` is not read.
    // Otherwise 3 and 2 choose a numeric order, and other values fall back to words.
    if (switches().LANGUAGE == "th-la") return Period::monthNames;
    const Value timeType = switches().i18n["TIME_TYPE"];
    return timeType == 3 ? Period::monthFirst : timeType == 2 ? Period::dayFirst : Period::words;
}

Period periodOf(const RankAwardPage& page) {
    if (page.key == "cross_naadam_boss") return {};
    Period period{page.record["StartTime"], page.record["EndTime"], periodForm()};
    if (page.key == "rank_activity") period.hasLabel = page.record["ActivityType"] != diceRank;
    // A deal that starts and ends on the same day shows one date, so its end is dropped.
    if (page.key == "cross_sea_trade_deal" && isTheSameDay(period.start, period.end)) period.end = {};
    if (page.key == "cross_fight_rank" && TournamentStanding::ofPlayer().isBeforePeak()) period.prefix = page.str1;
    return period;
}

// Apart from the football champion, a footnote needs both a tips word in the key and a sub-kind of
// 2 or "server". The word's text then replaces "{type}" in the first tip.
std::string footnoteOf(const RankAwardPage& page, const RankAwardKey& key) {
    if (isFootballChampion(page)) return championText(3).text();
    if (key.tipsWord == 0 || (page.subKind != 2 && page.subKind != "server")) return {};
    const Value tips = cfgManager().contents("ACTIVITY")["GET_AWARD_TIPS"];
    return extraStringGsub(tips[1], {{"{type}", tips[key.tipsWord]}});
}
}

// `page` is declared before `key` and `status`, which read from it; by then `shown` has been moved
// from.
AwardPage::AwardPage(RankAwardPage shown)
    : page(std::move(shown)), key(rankAwardKey(page.key)), status(awardStatusOf(page.record["AchieveStatus"])) {
    sheet = add<AwardSheet>(key.showBoard ? Callback<>([this] { openLeaderboard(); }) : nullptr,
        key.claim ? Callback<>([this] { claim(); }) : nullptr, footnoteOf(page, key));
    RankingHeader& header = sheet->header();
    header.showBanner(bannerOf(page, key));
    header.showPeriod(periodOf(page));
    header.clock().onEnd = [this] { endRanking(); };
    header.clock().onAwardEnd = [] { eventManager().dispatchEvent("close_rank_award_dialog"); };
    // The handlers are set before the clock starts, and `showStanding` comes after it because the
    // champion's text depends on `hasEnded`.
    header.clock().start(page.record);
    showStanding();
    sheet->showBlocks(rangeBlocksOf(page));
}

void AwardPage::openLeaderboard() {
    if (!key.askBoard) return key.showBoard(page, {});
    if (!asking.isOpen()) key.askBoard(page, asking.answer([this](const Value& reply) { key.showBoard(page, reply); }));
}

void AwardPage::claim() {
    if (claiming.isOpen()) return;
    key.claim(page, claiming.answer([this](const Value& reply) {
        // The record is only read, so the claim is remembered here and not in its `AchieveStatus`.
        status = AwardStatus::claimed;
        showStanding();
        if (key.afterClaim) key.afterClaim(page, reply);
    }));
}

void AwardPage::endRanking() {
    // Only a player without a status moves on to claimable, so an award already claimed stays
    // claimed when the clock ends.
    if (status == AwardStatus::none && isRanked(page.record["Rank"], page.record["Range"]))
        status = AwardStatus::claimable;
    showStanding();
}

void AwardPage::showStanding() {
    RankingHeader& header = sheet->header();
    header.showStatus(status);
    if (isFootballChampion(page) && !header.clock().hasEnded()) header.showInPlaceOfRank(championText(1).text());
    else header.showOwnRank(page.record["Rank"].integer());
    onStanding();
}
