/*
 * Registers two rank award entries as constants at namespace scope. In the first, the page's kind
 * travels through both asking and claiming: the reply to the board request goes to a leader board
 * box, and a claim goes straight to the award module.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolAwardMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossPatrol/CrossPatrolActivityUi.h"

namespace rankAwardRows {
namespace {
void askPatrolBoard(Page page, Reply done) { crossPatrolAwardMod().getCrossPatrolGetRankList({}, kindOf(page), done); }

void showPatrolBoard(Page page, Answer reply) {
    crossPatrolActivityUi().createLeaderBoard(mainBoard(page, reply, "AlliesRankList"));
}

const RankAwardKeyOf rankingAwards({.name = "cross_patrol",
    .askBoard = askPatrolBoard,
    .showBoard = showPatrolBoard,
    .claim = [](Page page, Reply done) { crossPatrolAwardMod().getCrossPatrolAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_patrol_rank_"),
    .title = titles({{"1", 203}}, 204),
    .tabs = {1, 7},
    .rewardsAlliance = true});
// Only the name and the tabs are set, so every other field keeps its default.
const RankAwardKeyOf patrolPrizes({.name = "CROSS_PATROL_rank", .tabs = {8, 7}});
}
}
