/*
 * Registers how the rank awards dialog asks for, shows and claims the conquest's rankings. The
 * dialog in awardsTab.cpp refers to this entry by its name, and the board comes back there through
 * createLeaderBoard.
 */
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordAwardMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossSiegeLord/SiegeLordUi.h"

namespace rankAwardRows {
namespace {
// kindOf turns the dialog's page into the module's kind, here for the board and below for the
// claim, so both speak of the same ranking.
void askConquestBoard(Page page, Reply done) {
    siegeLordAwardMod().getSiegeLordRankListData(boardRequest(kindOf(page)), done);
}

void showConquestBoard(Page page, Answer reply) {
    siegeLordUi().createLeaderBoard(mainBoard(page, reply, "AlliesRankList"));
}

const RankAwardKeyOf rankingAwards({.name = "siege_lord_rank",
    .askBoard = askConquestBoard,
    .showBoard = showConquestBoard,
    .claim = [](Page page, Reply done) { siegeLordAwardMod().getRankListAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_siege_lord_rank_"),
    .title = titles({{"1", 124}}, 125),
    .extraScore = [](Page) { return crossSiegeLordMod().getRoleData()["PersonScore"]; },
    .tabs = {8, 7},
    .rewardsAlliance = true});
}
}
