/*
 * Ties the key that the ruins page uses for its rank awards to the board, the claim request, the
 * banners and the tabs 1 and 2.
 */
#include "modules/expeditions/ancientSeal/AncientSealMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/leaderBoard/LeaderBoardPopup.h"

namespace rankAwardRows {
namespace {
const RankAwardKeyOf rankingAwards({.name = "ancient_seal",
    .showBoard = [](Page page, Answer) { leaderBoardPopup().show("ancient_seal", {}, kindOf(page)); },
    .claim = [](Page page, Reply done) { ancientSealMod().getAncientActiveReward(kindOf(page), done); },
    .banner = bySubKind("top_bg_ancient_seal_"),
    .tabs = {1, 2}});
}
}
