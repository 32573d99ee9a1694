/*
 * Registers the island's two rankings with the award rows: one for the main ranking, with a way to
 * claim, and one for the bosses. For each, asking fetches a board and showing opens it. The main
 * board is filled from the reply, while the boss board is opened by its key alone and ignores the
 * reply.
 */
#include "modules/expeditions/island/IslandBossMod.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/expeditions/island/IslandRankMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/island/IslandUi.h"

namespace rankAwardRows {
namespace {
void askIslandBoard(Page page, Reply done) {
    // The same kind is used for asking, showing and claiming, so the three can't drift apart.
    islandRankMod().getIslandMainRankData({{"RankType", kindOf(page)}, {"GetNum", boardLength}, {"Init", true}}, done);
}

void showIslandBoard(Page page, Answer reply) {
    // The first list holds persons, the other one countries; each lies in its own part of the
    // reply.
    const Value rows =
        isFirstList(page) ? reply["PersonRankInfo"]["PersonRankList"] : reply["CountryRankInfo"]["CountryRankList"];
    islandUi().createLeaderBoard(mainBoard(kindOf(page), rows));
}

void askIslandBossBoard(Page, Reply done) {
    // If no boss was checked yet, the board of boss 1 is asked for.
    islandBossMod().getBossRankList(islandMod().getIslandRoleData()["CheckBossId"].integer(1), done);
}

void showIslandBossBoard(Page, Answer) {
    islandUi().createLeaderBoard({{"key", "boss_atk_rank_list"}, {"closeName", "island_boss_dialog_close"}});
}

const RankAwardKeyOf rankingAwards({.name = "island_rank",
    .askBoard = askIslandBoard,
    .showBoard = showIslandBoard,
    .claim = [](Page page, Reply done) { islandRankMod().getIslandMainRankAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_island_rank_"),
    .title = titles({{"1", 83}}, 84),
    .extraScore = [](Page) { return islandMod().getIslandRoleData()["Score"]; },
    .tipsWord = 4,
    .rewardsAlliance = true});
const RankAwardKeyOf bossAwards({.name = "island_boss_rank",
    .askBoard = askIslandBossBoard,
    .showBoard = showIslandBossBoard,
    .banner = bySubKind("top_bg_cross_island_boss_rank_")});
}
}
