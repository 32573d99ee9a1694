// The rankings of couples and of palaces. A row leads to its palace.
#include "modules/social/love/LoveRankMod.h"
#include "modules/social/love/LoveTables.h"
#include "scene/love/loveUi.h"
#include "scene/page/boxes.h"
#include "scene/page/tabs.h"
#include "tools/time.h"

using namespace page;

namespace loveUi {
namespace {
constexpr int shownPlaces = 100;

Row rankRow(const Value& record, const Visit& visit) {
    Row row{.icon = Icon::picture("glyph_court"),
        .title = record["Name"].text(common("NAMELESS")),
        .note = amount(record["Score"])};
    offerVisit(row, record["PalaceId"], visit);
    return row;
}

void openAwards() {
    const LoveTables::RankAwards paid = loveTables().getTcRankAward(LoveRankMod::couples);
    const auto awardRow = [paid](int number) {
        const Value from = paid.ranges[number][1], to = paid.ranges[number][2];
        return Row{.title = text(from == to ? "RANK" : "RANKS", {{"{from}", from}, {"{to}", to}}),
            .awards = paid.awards[number]};
    };
    openBox({.title = common("RANK_AWARDS"),
        .tabs = {{.show = [=](Sheet& sheet) { sheet.numberedRows(paid.ranges.length(), awardRow); }}}});
}

void showPlaces(
    Sheet& sheet, const Value& rank, Key list, Key scoreLabel, const Visit& visit, Callback<> showAwards = {}) {
    showRanking(sheet, {.rows = rank[list],
                           .myRank = rank["PersonRank"],
                           .myScore = rank["PersonScore"],
                           .scoreLabel = text(scoreLabel),
                           .rowOf = [visit](const Value& record) { return rankRow(record, visit); },
                           .showAwards = showAwards});
}

void showCouples(Sheet& sheet, const Visit& visit) {
    showPlaces(sheet, loveRankMod().getTRankCouple(), "AddIntimacyRankList", "INTIMACY", visit, openAwards);
    if (const std::string left = loveRankMod().getCoupleRankCountDown(); left != formatTime(0))
        sheet.status(common("ENDS_IN"), left);
    if (loveRankMod().getRankAwardStatus() == LoveRankMod::Award::claimable)
        sheet.button(claimButton([](const Done& done) { loveRankMod().requestRankAward(LoveRankMod::couples, done); }));
}

std::string whyNoWorship(const Value& palaces) {
    if (loveRankMod().isWorshiped()) return {};
    return palaces.size() > 0 ? words("ANNALS", "WORSHIPPED") : common("NO_RANKING");
}

void showPalaces(Sheet& sheet, const Visit& visit) {
    const Value rank = loveRankMod().getTRankPalace();
    showPlaces(sheet, rank, "ProsperityRankList", "PROSPERITY", visit);
    sheet.button({.label = text("WORSHIP"),
        .run = [](const Done& done) { loveRankMod().requestWorship(withAwardBox(done)); },
        .refusal = whyNoWorship(rank["ProsperityRankList"])});
}
}

Tab rankingTab(LoveRankMod::RankType type, Visit visit) {
    const bool isOfCouples = type == LoveRankMod::couples;
    return {.label = text(isOfCouples ? "TOP_COUPLES" : "TOP_PALACES"),
        .show = [=](Sheet& sheet) { isOfCouples ? showCouples(sheet, visit) : showPalaces(sheet, visit); },
        .fetch = [type](const Done& done) { loveRankMod().requestRank(type, 1, shownPlaces, done); },
        .hasDot = [=] { return loveRankMod().getLovePalaceRedPointStatus(isOfCouples ? "Rank_Award" : "Worship"); }};
}
}
