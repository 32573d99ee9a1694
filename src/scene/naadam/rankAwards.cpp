/*
 * Registers the rank awards of the festival and of its boss by constructing two objects at
 * namespace scope, whose callbacks reach the modules when they are run.
 */
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/expeditions/naadam/NaadamMod.h"
#include "modules/expeditions/naadam/NaadamRankMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/naadam/NaadamUi.h"

namespace rankAwardRows {
namespace {
void askNaadamBoard(Page page, Reply done) {
    naadamRankMod().getNaadamLeaderboardData(kindOf(page), boardLength, done);
}

// The board has two tabs, 1 and 2. `kindOf(page)` carries the kind into the request, the display
// and the claim alike, so that all three concern the same ranking.
const RankAwardKeyOf rankingAwards({.name = "cross_naadam",
    .askBoard = askNaadamBoard,
    .showBoard = [](Page page, Answer reply) { naadamUi().createCrossNaadamLeaderboard(kindOf(page), reply); },
    .claim = [](Page page, Reply done) { naadamRankMod().getNaadamLeaderboardAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_naadam_"),
    .title = titles({{"1", 44}}),
    .extraScore = [](Page) { return naadamMod().getRoleRecord()["Score"]; },
    .tipRows = {4, 4},
    .tipsWord = 5,
    .tabs = {1, 2}});
// There is a single boss board, so the page is ignored, and no claim is given.
const RankAwardKeyOf bossAwards({.name = "cross_naadam_boss",
    .askBoard = [](Page, Reply done) { naadamBossMod().getNaadamBossBoardData(done); },
    .showBoard = [](Page, Answer reply) { naadamUi().createCrossNaadamBossLeaderboard(reply); },
    .banner = bySubKind("top_bg_cross_naadam_")});
}
}
