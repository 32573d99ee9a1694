/*
 * Registers the ranking awards of the jewellery game, which supply their own banner, title and
 * tabs. Showing the board and claiming an award both pass on kindOf(page).
 */
#include "modules/games/queenJewelry/QueenJewelryMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/leaderBoard/LeaderBoardPopup.h"

namespace rankAwardRows {
namespace {
void claimJewelsAward(Page page, Reply done) {
    queenJewelryMod().ranks.getQueenJewelryActivityAward(kindOf(page), done);
}

const RankAwardKeyOf rankingAwards({.name = "queen_jewelry",
    .showBoard = [](Page page, Answer) { leaderBoardPopup().show("queen_jewelry", kindOf(page)); },
    .claim = claimJewelsAward,
    .banner = bySubKind("top_bg_queen_jewelry_"),
    .title = titles({{"oneScore", 26}}),
    .tabs = {3, 4}});
}
}
