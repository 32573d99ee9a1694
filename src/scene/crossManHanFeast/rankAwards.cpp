/*
 * Tells the shared award dialog how to handle the feast's pages. One kind, taken from the page,
 * picks both the board and the award to claim, and the board is opened without using a reply.
 */
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossManHanFeast/CrossManHanFeastUi.h"

namespace rankAwardRows {
namespace {
void claimCrossFeastAward(Page page, Reply done) {
    crossManHanFeastMod().awards.getManHanFeastRankAward(kindOf(page), done);
}

const RankAwardKeyOf rankingAwards({.name = "cross_man_han_feast",
    .showBoard = [](Page page, Answer) { crossManHanFeastUi().createLeaderBoard(kindOf(page)); },
    .claim = claimCrossFeastAward,
    .banner = bySubKind("top_bg_cross_man_han_feast_"),
    .title = titles({{"1", 52}}, 82),
    .extraScore = [](Page) { return crossManHanFeastMod().getManHanFeastActiveFuncData()["ActiveValue"]; },
    .tipRows = {5, 5},
    .tabs = {3, 4}});
}
}
