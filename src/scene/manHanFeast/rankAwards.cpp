/*
 * Registers the awards of the own feast's rankings under "man_han_feast", sending both the board
 * and the claim to the feast's module by the kind of the page.
 */
#include "modules/games/manHanFeast/ManHanFeastMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/manHanFeast/ManHanFeastUi.h"

namespace rankAwardRows {
namespace {
const RankAwardKeyOf rankingAwards({.name = "man_han_feast",
    .showBoard = [](Page page, Answer) { manHanFeastUi().createLeaderBoard(kindOf(page)); },
    .claim = [](Page page, Reply done) { manHanFeastMod().awards.getManHanFeastRankAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_man_han_feast_"),
    .title = titles({{"1", 52}}),
    .tabs = {3, 4}});
}
}
