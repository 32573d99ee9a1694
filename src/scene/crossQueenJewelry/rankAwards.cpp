/*
 * Describes the rank awards of the jewellery game to the award pages. Board, claim and popup all
 * use the page's kind, and both requests go through the module's `ranks`.
 */
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossQueenJewelry/CrossQueenJewelryUi.h"

namespace rankAwardRows {
namespace {
std::string crossJewelryBanner(Page page) {
    const std::string theme = crossQueenJewelryMod().getThemeId();
    // The theme decides the file type too: sub-kind 2 without a theme ends in "2.png", with theme
    // "7" in "27.jpg".
    return "top_bg_corss_queen_jewelry_" + page.subKind.text() + theme + (theme.empty() ? ".png" : ".jpg");
}

void askCrossJewelsBoard(Page page, Reply done) {
    crossQueenJewelryMod().ranks.getQueenJewelryActivityRank(kindOf(page), done);
}

void showCrossJewelsBoard(Page page, Answer reply) { crossQueenJewelryUi().createOneScorePopups(kindOf(page), reply); }

void claimCrossJewelsAward(Page page, Reply done) {
    crossQueenJewelryMod().ranks.getQueenJewelryActivityAward(kindOf(page), done);
}

// The extra score ignores the page, so each tab shows the same total.
const RankAwardKeyOf rankingAwards({.name = "cross_queen_jewelry",
    .askBoard = askCrossJewelsBoard,
    .showBoard = showCrossJewelsBoard,
    .claim = claimCrossJewelsAward,
    .banner = crossJewelryBanner,
    .title = titles({{"1", 26}}, 78),
    .extraScore = [](Page) { return Value(crossQueenJewelryMod().ranks.getAllScore()); },
    .tipRows = {5, 5},
    .tabs = {3, 4}});
}
}
