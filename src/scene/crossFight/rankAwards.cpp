/*
 * Tells the shared award dialog how to handle pages with the key cross_fight_rank: how to ask for
 * the board, show it, claim the award and show the outcome. TournamentStanding turns the numbers
 * of a page into the RankType that the server expects.
 */
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "modules/expeditions/crossFight/CrossFightRankMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossFight/CrossFightUi.h"
#include "scene/crossFight/TournamentStanding.h"

namespace rankAwardRows {
namespace {
void askTournamentBoard(Page page, Reply done) {
    // The board goes by pageId, but the claim below goes by subKind. The two are not
    // interchangeable.
    const auto type = TournamentStanding::ofPlayer().boardType(page.pageId);
    crossFightRankMod().getCrossFightRankListData(boardRequest(type), done);
}

void showTournamentBoard(Page page, Answer reply) {
    crossFightUi().createLeaderBoard(mainBoard(page.pageId, reply["RankList"]));
}

void claimTournamentAward(Page page, Reply done) {
    const auto type = TournamentStanding::ofPlayer().claimType(page.subKind);
    crossFightRankMod().getCrossFightRankListAward({{"RankType", type}}, done);
}

const RankAwardKeyOf rankingAwards({.name = "cross_fight_rank",
    .askBoard = askTournamentBoard,
    .showBoard = showTournamentBoard,
    .claim = claimTournamentAward,
    .afterClaim = [](Page page, Answer) { showTournamentOutcome(page); },
    .banner = bySubKind("top_bg_cross_fight_rank_"),
    .title = titles({{"4", 151}, {"5", 152}}),
    .extraScore = [](Page) { return crossFightMod().getRoleData()["GroupScore"]; },
    .tabs = {9, 10}});
}
}
