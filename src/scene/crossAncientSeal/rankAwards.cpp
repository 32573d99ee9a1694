/*
 * Adds the ruins' ranking to the rank award pages, under the key "cross_ancient_seal". The page's
 * kind picks the ranking throughout: it goes along when the board is asked for, when the reply is
 * drawn and when the reward is claimed.
 */
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossAncientSeal/CrossAncientSealUi.h"

namespace rankAwardRows {
namespace {
void askRuinsBoard(Page page, Reply done) { crossAncientSealMod().getTheListOfSiteIndiana(kindOf(page), done); }

void showRuinsBoard(Page page, Answer reply) { crossAncientSealUi().createCrossDetailRank(kindOf(page), reply); }

const RankAwardKeyOf rankingAwards({.name = "cross_ancient_seal",
    .askBoard = askRuinsBoard,
    .showBoard = showRuinsBoard,
    .claim = [](Page page, Reply done) { crossAncientSealMod().getAncientActiveReward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_ancient_seal_"),
    .title = titles({{"1", 14}}),
    .tipsWord = 5,
    .tabs = {1, 2}});
}
}
