/*
 * Ties the event's ranking awards to their module: asking fetches the rank list, showing opens the
 * leaderboard, and claiming requests the award, with both replies passed on empty.
 */
#include "modules/festivals/cateActivity/CateActivityMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/leaderBoard/LeaderBoardPopup.h"

namespace rankAwardRows {
namespace {
const RankAwardKeyOf rankingAwards({.name = "cate_activity",
    .askBoard = [](Page, Reply done) { cateActivityMod().getRanklistData([done] { done({}); }); },
    .showBoard = [](Page, Answer) { leaderBoardPopup().show("cate_activity"); },
    .claim = [](Page, Reply done) { cateActivityMod().getActivityAward([done] { done({}); }); },
    .banner = bySubKind("top_bg_cate_")});
}
}
