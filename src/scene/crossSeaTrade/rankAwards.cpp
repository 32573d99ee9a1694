/*
 * Registers how the rank award dialog treats the trade's ranking: how to show the board, claim the
 * award and choose the banner.
 */
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeRankMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossSeaTrade/CrossSeaTradeUi.h"

namespace rankAwardRows {
namespace {
// The list is read from the activity data already held, so nothing is requested here.
void showTradeBoard(Page, Answer) {
    crossSeaTradeUi().createLeaderBoard(
        {{"key", "tradeDeal"}, {"rankList", crossSeaTradeMod().getActivityData()["GroupRankList"]}});
}

const RankAwardKeyOf rankingAwards({.name = "cross_sea_trade_deal",
    .showBoard = showTradeBoard,
    .claim = [](Page, Reply done) { crossSeaTradeRankMod().getCrossSeaTradeGroupRankAward(done); },
    .banner = [](Page) { return "top_bg_cross_sea_trade_rank_1.jpg"; }});
}
}
