// The rankings of the games and draws.
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/games/crossMatchThree/MatchThreeAwardMod.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/games/fishGames/FishAwardMod.h"
#include "modules/games/football/FootballRankMod.h"
#include "modules/games/lottery/LotteryMod.h"
#include "modules/games/manHanFeast/ManHanFeastMod.h"
#include "modules/games/queenJewelry/QueenJewelryMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossManHanFeast/CrossManHanFeastUi.h"
#include "scene/crossMatchThree/CrossMatchThreeUi.h"
#include "scene/crossQueenJewelry/CrossQueenJewelryUi.h"
#include "scene/fishGames/FishGamesUi.h"
#include "scene/football/FootballUi.h"
#include "scene/leaderBoard/LeaderBoardPopup.h"
#include "scene/lottery/lotteryDialog.h"
#include "scene/manHanFeast/ManHanFeastUi.h"

namespace rankAwardRows {
namespace {
// The theme id follows the sub-kind with no separator, and it also decides the file type. Sub-kind
// 1 without a theme gives top_bg_corss_queen_jewelry_1.png; with a theme "a" it gives
// top_bg_corss_queen_jewelry_1a.jpg. The prefix must match the picture files letter for letter.
std::string crossJewelryBanner(Page page) {
    const std::string theme = crossQueenJewelryMod().getThemeId();
    return "top_bg_corss_queen_jewelry_" + page.subKind.text() + theme + (theme.empty() ? ".png" : ".jpg");
}

// The claim sends 1 or 2 from kindOf, although this ranking's title is keyed by the sub-kind
// "oneScore". The text is for looking things up on this side and the number is for the feature.
void claimJewelsAward(Page page, Reply done) {
    queenJewelryMod().ranks.getQueenJewelryActivityAward(kindOf(page), done);
}

void askCrossJewelsBoard(Page page, Reply done) {
    crossQueenJewelryMod().ranks.getQueenJewelryActivityRank(kindOf(page), done);
}

// Needs the reply of askCrossJewelsBoard for the same page, because the list number is worked out
// again here and not read from the reply.
void showCrossJewelsBoard(Page page, Answer reply) { crossQueenJewelryUi().createOneScorePopups(kindOf(page), reply); }

void claimCrossJewelsAward(Page page, Reply done) {
    crossQueenJewelryMod().ranks.getQueenJewelryActivityAward(kindOf(page), done);
}

void claimCrossFeastAward(Page page, Reply done) {
    crossManHanFeastMod().awards.getManHanFeastRankAward(kindOf(page), done);
}

void askMatchThreeBoard(Page page, Reply done) {
    matchThreeAwardMod().requestRankListData(boardRequest(kindOf(page)), done);
}

// The second list is called AllianceRankList in this reply, while the fishing reply calls it
// ActiveRankList. Copying a row from one game to another therefore means changing this name too.
void showMatchThreeBoard(Page page, Answer reply) {
    crossMatchThreeUi().createLeaderBoard(mainBoard(page, reply, "AllianceRankList"));
}

void askFishingBoard(Page page, Reply done) { fishAwardMod().requestRankListData(boardRequest(kindOf(page)), done); }

void showFishingBoard(Page page, Answer reply) {
    fishGamesUi().createLeaderBoard(mainBoard(page, reply, "ActiveRankList"));
}

// The score follows the list on view, unlike the other extraScore steps of this table, which
// ignore the page. addExtraTip compares it with the score that a range needs: if 500 is needed and
// ActiveScore is 480, the second list's tip is shown as lacking, whatever PersonScore is.
Value fishingScore(Page page) {
    return fishGamesMod().getRoleData()[isFirstList(page) ? "PersonScore" : "ActiveScore"];
}
}

// Rows without askBoard have nothing to fetch first, so their showBoard ignores the answer and
// passes on a list number or a fixed view number. Where askBoard is present, showBoard draws from
// the reply it is given.
std::vector<RankAwardKey> games() {
    // The two football rankings share one dialog and differ by its argument, 2 for devote and 1
    // for champ; their claims are separate calls without a list number. Their titles have no ids
    // by sub-kind, just the fallback 29 or 28. The lottery ignores the page throughout and has one
    // fixed banner. The match-three row takes its name from the constant matchThree, so code that
    // uses the constant stays in step with it. In cross_fish_games, tipRows {1, 5} gives the lists
    // different tips, to go with the two scores of fishingScore.
    return {
        {.name = "queen_jewelry",
            .showBoard = [](Page page, Answer) { leaderBoardPopup().show("queen_jewelry", kindOf(page)); },
            .claim = claimJewelsAward,
            .banner = bySubKind("top_bg_queen_jewelry_"),
            .title = titles({{"oneScore", 26}}),
            .tabs = {3, 4}},
        {.name = "cross_queen_jewelry",
            .askBoard = askCrossJewelsBoard,
            .showBoard = showCrossJewelsBoard,
            .claim = claimCrossJewelsAward,
            .banner = crossJewelryBanner,
            .title = titles({{"1", 26}}, 78),
            .extraScore = [](Page) { return Value(crossQueenJewelryMod().ranks.getAllScore()); },
            .tipRows = {5, 5},
            .tabs = {3, 4}},
        {.name = "foot_ball_devote",
            .showBoard = [](Page, Answer) { footballUi().createFootBallTotalActivityContent(2); },
            .claim = [](Page, Reply done) { footballRankMod().getFootBallDevoteRankAward(done); },
            .banner = bySubKind("top_bg_foot_ball_devote_"),
            .title = titles({}, 29),
            .extraScore = [](Page) { return footballRankMod().getFootBallDevoteRankInfo()["RoleRankData"]["Score"]; },
            .tipRows = {6, 6}},
        {.name = "foot_ball_champ",
            .showBoard = [](Page, Answer) { footballUi().createFootBallTotalActivityContent(1); },
            .claim = [](Page, Reply done) { footballRankMod().getFootBallChampRankAward(done); },
            .banner = bySubKind("top_bg_foot_ball_champ_"),
            .title = titles({}, 28)},
        {.name = "man_han_feast",
            .showBoard = [](Page page, Answer) { manHanFeastUi().createLeaderBoard(kindOf(page)); },
            .claim = [](Page page, Reply done) { manHanFeastMod().awards.getManHanFeastRankAward(kindOf(page), done); },
            .banner = bySubKind("top_bg_man_han_feast_"),
            .title = titles({{"1", 52}}),
            .tabs = {3, 4}},
        {.name = "lottery",
            .askBoard = [](Page, Reply done) { lotteryMod().getRankInfo(done); },
            .showBoard = [](Page, Answer reply) { lotteryDialog::createCrossLotteryLeaderboard(reply); },
            .claim = [](Page, Reply done) { lotteryMod().getLotteryRankAward(done); },
            .banner = [](Page) { return "top_bg_lottery.jpg"; },
            .extraScore = [](Page) { return lotteryMod().getScore(); }},
        {.name = "cross_man_han_feast",
            .showBoard = [](Page page, Answer) { crossManHanFeastUi().createLeaderBoard(kindOf(page)); },
            .claim = claimCrossFeastAward,
            .banner = bySubKind("top_bg_cross_man_han_feast_"),
            .title = titles({{"1", 52}}, 82),
            .extraScore = [](Page) { return crossManHanFeastMod().getManHanFeastActiveFuncData()["ActiveValue"]; },
            .tipRows = {5, 5},
            .tabs = {3, 4}},
        {.name = matchThree,
            .askBoard = askMatchThreeBoard,
            .showBoard = showMatchThreeBoard,
            .claim = [](Page page, Reply done) { matchThreeAwardMod().requestRankListAward(kindOf(page), done); },
            .banner = bySubKind("top_bg_cross_match_three_rank_"),
            .title = titles({{"1", 112}}),
            .extraScore = [](Page) { return crossMatchThreeMod().getRoleData()["PersonScore"]; },
            .tipsWord = 5,
            .tabs = {1, 2}},
        {.name = "cross_fish_games",
            .askBoard = askFishingBoard,
            .showBoard = showFishingBoard,
            .claim = [](Page page, Reply done) { fishAwardMod().getRankListAward(kindOf(page), done); },
            .banner = bySubKind("top_bg_cross_fish_games_rank_"),
            .title = titles({{"1", 167}}, 168),
            .extraScore = fishingScore,
            .tipRows = {1, 5},
            .tabs = {3, 4}},
    };
}
}
