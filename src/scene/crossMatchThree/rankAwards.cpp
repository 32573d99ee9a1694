/*
 * Describes the match-three ranking to the shared rank award page: where its name stands, how its
 * board is asked for and shown, and how its award is claimed.
 */
#include "configs/CfgManager.h"
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/games/crossMatchThree/MatchThreeAwardMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossMatchThree/CrossMatchThreeUi.h"

namespace rankAwardRows {
namespace {
std::string nameOfConstants() { return cfgManager()["crossMatchThreeCfg"]["ACTIVITY_NAME_KEY"].text(); }

void askMatchThreeBoard(Page page, Reply done) {
    matchThreeAwardMod().requestRankListData(boardRequest(kindOf(page)), done);
}

void showMatchThreeBoard(Page page, Answer reply) {
    crossMatchThreeUi().createLeaderBoard(mainBoard(page, reply, "AllianceRankList"));
}

// The name is given as a function and not as a text, because this object is constructed at static
// initialisation, when the config tables need not be loaded yet.
const RankAwardKeyOf rankingAwards({.nameInTables = nameOfConstants,
    .askBoard = askMatchThreeBoard,
    .showBoard = showMatchThreeBoard,
    .claim = [](Page page, Reply done) { matchThreeAwardMod().requestRankListAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_match_three_rank_"),
    .title = titles({{"1", 112}}),
    .extraScore = [](Page) { return crossMatchThreeMod().getRoleData()["PersonScore"]; },
    .tipsWord = 5,
    .tabs = {1, 2}});
}
}
