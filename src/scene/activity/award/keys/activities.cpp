// The rank activities, and those across servers.
#include "enum/ACTIVITY_CLASS.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/activity/award/keys/steps.h"
#include "scene/activity/award/rankTypes.h"
#include "scene/leaderBoard/LeaderBoardPopup.h"

namespace rankAwardRows {
namespace {
// Turns the page's number into the ranking type of `CrossRankMod`, so that the board and the claim
// ask for the same ranking.
CrossRankMod::Ranking crossRanking(Page page) { return CrossRankMod::Ranking(kindOf(page)); }

Value titleOfActivity(int activityClass, Page page) {
    return roleMod().getTitleCfgWithActivityInfo(activityClass, page.record["ActivityType"]);
}

// Takes the rank from the reply and falls back on the page's record if the reply has none. Only
// rank 1 sees the clothes: a reply without a rank still shows them if the record says 1.
void showClothesOfFirst(Page page, Answer reply) {
    if (reply["Rank"].integer(page.record["Rank"].integer()) == 1) showWinnersClothes(page.record["ActivityType"]);
}

void askCrossRankingBoard(Page page, Reply done) {
    crossRankMod().getCrossActivityPopupData(crossRanking(page), {}, done);
}

// Runs with the reply to `askCrossRankingBoard`, so the contestants come from there and not from
// the page.
void showCrossRankingBoard(Page page, Answer reply) {
    trackCrossBoard(page);
    showCrossContestants(kindOf(page), reply);
}

// Has no `askBoard`, so its leaderboard opens without a request and gets by with the activity's
// id.
const RankAwardKeyOf rankActivity({.name = "rank_activity",
    .showBoard = [](Page page, Answer) { leaderBoardPopup().show("Activity", page.record["ActivityId"]); },
    .claim = [](Page page, Reply done) { activityMod().getRankActivityAward(page.record["ActivityId"], done); },
    .afterClaim = showClothesOfFirst,
    .banner = rankActivityBanner,
    .title = [](Page page) { return titleOfActivity(ACTIVITY_CLASS::RANK, page); }});
// Both lists share this key, but only the first has a title; for the others the empty value stands
// for none. No `afterClaim` is set, so a claim here shows no clothes.
const RankAwardKeyOf crossActivity({.name = "cross_activity",
    .askBoard = askCrossRankingBoard,
    .showBoard = showCrossRankingBoard,
    .claim = [](Page page, Reply done) { crossRankMod().getCrossActivityAwards(crossRanking(page), done); },
    .banner = crossActivityBanner,
    .title = [](Page page) { return isFirstList(page) ? titleOfActivity(crossRankClass, page) : Value(); },
    .tipsWord = 2});
}
}
