/*
 * Ties the rank awards of the alliance war to its board, its claim and its banner, each found by
 * the ActivityId of the page's record.
 */
#include "modules/social/allianceFight/AllianceFightMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/activity/award/keys/steps.h"
#include "scene/leaderBoard/LeaderBoardPopup.h"

namespace rankAwardRows {
namespace {
void showAllianceBoard(Page page, Answer) { leaderBoardPopup().show("alliance_fight", page.record["ActivityId"]); }

// The war's ranking tabs hand this same name to the award dialog, so the two must stay alike.
const RankAwardKeyOf rankingAwards({.name = "alliance_fight",
    .showBoard = showAllianceBoard,
    .claim = [](Page page, Reply done) { allianceFightMod().getRankAward(page.record["ActivityId"], done); },
    .afterClaim = [](Page page, Answer) { clearAllianceFightRedPoint(page.record["ActivityId"]); },
    .banner = [](Page page) { return "top_bg_alliance_fight_" + page.record["ActivityId"].text() + ".jpg"; }});
}
}
