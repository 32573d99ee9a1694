/*
 * Ties the climb's personal and team leaderboards to the rank award rows, asking for boards and
 * claiming awards by the kind of the page.
 */
#include "modules/expeditions/crossChess/ChessAwardMod.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossChess/CrossChessUi.h"

namespace rankAwardRows {
namespace {
// The reply is read by page: PersonalRank for the first list, TeamRank for the other.
void showChessBoard(Page page, Answer reply) {
    crossChessUi().createCrossChessLeaderboard(kindOf(page), reply[isFirstList(page) ? "PersonalRank" : "TeamRank"]);
}

const RankAwardKeyOf rankingAwards({.name = "cross_chess",
    .askBoard = [](Page page, Reply done) { chessAwardMod().getLeaderboardData(kindOf(page), done); },
    .showBoard = showChessBoard,
    .claim = [](Page page, Reply done) { chessAwardMod().getRankAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_chess_"),
    .title = titles({{"1", 24}, {"2", 25}}),
    .extraScore = [](Page) { return crossChessMod().getRoleScore(); },
    .tipsWord = 3,
    .tabs = {1, 6}});
}
}
