/*
 * Ties the key "cross_contend" to its ranking: asking for the board, showing it and claiming from
 * it each derive their kind from the page through kindOf, so that the three agree.
 */
#include "modules/expeditions/crossContend/ContendAwardMod.h"
#include "modules/expeditions/crossContend/CrossContendMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossContend/CrossContendUi.h"

namespace rankAwardRows {
namespace {
void showContestBoard(Page page, Answer reply) { crossContendUi().createCrossContendLeaderboard(kindOf(page), reply); }

// The extra score disregards the page and is read from the rank data of 1.
const RankAwardKeyOf rankingAwards({.name = "cross_contend",
    .askBoard = [](Page page, Reply done) { contendAwardMod().getCrossContendRankList(kindOf(page), done); },
    .showBoard = showContestBoard,
    .claim = [](Page page, Reply done) { contendAwardMod().getCrossContendRankAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_contend_"),
    .title = titles({{"1", 61}}),
    .extraScore = [](Page) { return crossContendMod().getCrossContendRankListRankData(1)["PersonalScore"]; },
    .tipRows = {2, 2},
    .tipsWord = 5,
    .tabs = {1, 2}});
}
}
