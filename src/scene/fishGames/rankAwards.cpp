/*
 * Describes the ranking awards of the fishing event in one static table of functions. Asking for
 * the board and claiming an award both turn the page into a kind with kindOf, so they mean the
 * same list.
 */
#include "modules/games/fishGames/FishAwardMod.h"
#include "modules/games/fishGames/FishGamesMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/fishGames/FishGamesUi.h"

namespace rankAwardRows {
namespace {
void askFishingBoard(Page page, Reply done) { fishAwardMod().requestRankListData(boardRequest(kindOf(page)), done); }

void showFishingBoard(Page page, Answer reply) {
    fishGamesUi().createLeaderBoard(mainBoard(page, reply, "ActiveRankList"));
}

// The first list is scored by the person's own score, the other one by ActiveScore.
Value fishingScore(Page page) {
    return fishGamesMod().getRoleData()[isFirstList(page) ? "PersonScore" : "ActiveScore"];
}

const RankAwardKeyOf rankingAwards({.name = "cross_fish_games",
    .askBoard = askFishingBoard,
    .showBoard = showFishingBoard,
    .claim = [](Page page, Reply done) { fishAwardMod().getRankListAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_fish_games_rank_"),
    .title = titles({{"1", 167}}, 168),
    .extraScore = fishingScore,
    .tipRows = {1, 5},
    .tabs = {3, 4}});
}
}
