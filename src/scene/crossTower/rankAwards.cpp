/*
 * Registers the tower's ranking with the rank-award popup by constructing one object at program
 * start. Its name is the same word that look() gives as rankKey, so the two must change together.
 * The board shows the lists that came last, so askBoard has to be done before showBoard.
 */
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/awards.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossTower/CrossTowerUi.h"

namespace rankAwardRows {
namespace {
const RankAwardKeyOf rankingAwards({.name = "cross_tower",
    .askBoard = [](Page page, Reply done) { towerRankMod().getRankList(kindOf(page), done); },
    .showBoard = [](Page page, Answer) { crossTowerUi().createRankListBox(kindOf(page)); },
    .claim = [](Page page, Reply done) { towerRankMod().getRankListAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_tower_rank_"),
    .title = titles({{"1", 158}, {"2", 159}}),
    .extraScore = [](Page) { return crossTowerMod().getCrossTowerFloorAndGrid(CrossTowerMod::floorAlone); },
    .tipRows = {7, 7},
    .tipsWord = 4,
    .tabs = {8, 7},
    .rewardsAlliance = true});
}
}
