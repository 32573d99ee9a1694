#include "scene/activity/award/keys/RankAwardKey.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_CLASS.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/expeditions/ancientSeal/AncientSealMod.h"
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/awards.h"
#include "modules/expeditions/crossChess/ChessAwardMod.h"
#include "modules/expeditions/crossContend/ContendAwardMod.h"
#include "modules/expeditions/crossFight/CrossFightRankMod.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/awards.h"
#include "modules/expeditions/crossPatrol/CrossPatrolAwardMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeRankMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeRankMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordAwardMod.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/awards.h"
#include "modules/expeditions/island/IslandBossMod.h"
#include "modules/expeditions/island/IslandRankMod.h"
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/expeditions/naadam/NaadamRankMod.h"
#include "modules/festivals/cateActivity/CateActivityMod.h"
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/games/crossMatchThree/MatchThreeAwardMod.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/games/fishGames/FishAwardMod.h"
#include "modules/games/football/FootballRankMod.h"
#include "modules/games/lottery/LotteryMod.h"
#include "modules/games/manHanFeast/ManHanFeastMod.h"
#include "modules/games/queenJewelry/QueenJewelryMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/social/allianceFight/AllianceFightMod.h"
#include "scene/activity/award/keys/steps.h"
#include "scene/activity/award/rankTypes.h"
#include "scene/crossAncientSeal/CrossAncientSealUi.h"
#include "scene/crossCeladon/CrossCeladonUi.h"
#include "scene/crossChess/CrossChessUi.h"
#include "scene/crossContend/CrossContendUi.h"
#include "scene/crossFight/CrossFightUi.h"
#include "scene/crossManHanFeast/CrossManHanFeastUi.h"
#include "scene/crossMatchThree/CrossMatchThreeUi.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "scene/crossPatrol/CrossPatrolActivityUi.h"
#include "scene/crossQueenJewelry/CrossQueenJewelryUi.h"
#include "scene/crossSeaTrade/CrossSeaTradeUi.h"
#include "scene/crossSiege/CrossSiegeDeploymentDialog.h"
#include "scene/crossSiege/CrossSiegeUi.h"
#include "scene/crossSiegeLord/SiegeLordUi.h"
#include "scene/crossTower/CrossTowerUi.h"
#include "scene/fishGames/FishGamesUi.h"
#include "scene/football/FootballUi.h"
#include "scene/island/IslandUi.h"
#include "scene/leaderBoard/LeaderBoardPopup.h"
#include "scene/lottery/lotteryDialog.h"
#include "scene/manHanFeast/ManHanFeastUi.h"
#include "scene/ministerRehearse/MinisterRehearseUi.h"
#include "scene/naadam/NaadamUi.h"

#include <algorithm>
#include <map>

namespace {
using Page = RankAwardKey::Page;
using Answer = const Value&;

constexpr std::string_view matchThree = "match three";    // its real key stands in the game's constants
constexpr int boardLength = 99;

int kindOf(Page page) { return isFirstList(page) ? 1 : 2; }

CrossRankMod::Ranking crossRanking(Page page) { return CrossRankMod::Ranking(kindOf(page)); }

CrossSiegeRankMod::Ranking siegeRanking(Page page) {
    using Ranking = CrossSiegeRankMod::Ranking;
    return page.subKind == "role" ? Ranking::role : page.subKind == "server" ? Ranking::server : Ranking::donate;
}

Value boardRequest(std::int64_t rankType) { return {{"RankType", rankType}, {"GetNum", boardLength}}; }

Value mainBoard(int page, const Value& rows) {
    return {{"key", "main_dialog_rank_" + std::to_string(page)}, {"rankList", rows}};
}

auto bySubKind(const char* prefix, const char* extension = ".jpg") {
    return [=](Page page) { return prefix + page.subKind.text() + extension; };
}

std::string crossJewelryBanner(Page page) {
    const std::string theme = crossQueenJewelryMod().getThemeId();
    return "top_bg_corss_queen_jewelry_" + page.subKind.text() + theme + (theme.empty() ? ".png" : ".jpg");
}

// Title ids by sub kind.
auto titles(std::map<std::string, int> ids, Value otherwise = {}) {
    return [=](Page page) {
        const auto found = ids.find(page.subKind.text());
        return roleMod().getTitleCfgWithTitleId(found == ids.end() ? otherwise : found->second);
    };
}

Value titleOfActivity(int activityClass, Page page) {
    return roleMod().getTitleCfgWithActivityInfo(activityClass, page.record["ActivityType"]);
}

Value rehearsalTitle(Page page) {
    const bool hasBoth = versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ROLE_INFO::ROLE_TITLE);
    return hasBoth || isFirstList(page) ? titles({{"oneScore", 40}, {"allScore", 120}})(page) : Value();
}

const RankAwardKey keys[] = {
    {.name = "rank_activity",
        .showBoard = [](Page page, Answer) { leaderBoardPopup().show("Activity", page.record["ActivityId"]); },
        .claim = [](Page page, Reply done) { activityMod().getRankActivityAward(page.record["ActivityId"], done); },
        .afterClaim =
            [](Page page, Answer reply) {
                if (reply["Rank"].integer(page.record["Rank"].integer()) == 1)
                    showWinnersClothes(page.record["ActivityType"]);
            },
        .banner = rankActivityBanner,
        .title = [](Page page) { return titleOfActivity(ACTIVITY_CLASS::RANK, page); }},
    {.name = "alliance_fight",
        .showBoard = [](Page page, Answer) { leaderBoardPopup().show("alliance_fight", page.record["ActivityId"]); },
        .claim = [](Page page, Reply done) { allianceFightMod().getRankAward(page.record["ActivityId"], done); },
        .afterClaim = [](Page page, Answer) { clearAllianceFightRedPoint(page.record["ActivityId"]); },
        .banner = [](Page page) { return "top_bg_alliance_fight_" + page.record["ActivityId"].text() + ".jpg"; }},
    {.name = "cross_activity",
        .askBoard = [](Page page,
                        Reply done) { crossRankMod().getCrossActivityPopupData(crossRanking(page), {}, done); },
        .showBoard =
            [](Page page, Answer reply) {
                trackCrossBoard(page);
                showCrossContestants(kindOf(page), reply);
            },
        .claim = [](Page page, Reply done) { crossRankMod().getCrossActivityAwards(crossRanking(page), done); },
        .banner = crossActivityBanner,
        .title = [](Page page) { return isFirstList(page) ? titleOfActivity(crossRankClass, page) : Value(); },
        .tipsWord = 2},
    {.name = "ancient_seal",
        .showBoard = [](Page page, Answer) { leaderBoardPopup().show("ancient_seal", {}, kindOf(page)); },
        .claim = [](Page page, Reply done) { ancientSealMod().getAncientActiveReward(kindOf(page), done); },
        .banner = bySubKind("top_bg_ancient_seal_"),
        .tabs = {1, 2}},
    {.name = "cross_ancient_seal",
        .askBoard = [](Page page, Reply done) { crossAncientSealMod().getTheListOfSiteIndiana(kindOf(page), done); },
        .showBoard = [](Page page, Answer reply) { crossAncientSealUi().createCrossDetailRank(kindOf(page), reply); },
        .claim = [](Page page, Reply done) { crossAncientSealMod().getAncientActiveReward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_ancient_seal_"),
        .title = titles({{"1", 14}}),
        .tipsWord = 5,
        .tabs = {1, 2}},
    {.name = "cross_siege",
        .askBoard =
            [](Page page, Reply done) {
                if (page.subKind == "donate") done({});
                else crossSiegeRankMod().getCrossSiegeRank(siegeRanking(page), done);
            },
        .showBoard =
            [](Page page, Answer reply) {
                if (page.subKind == "donate") crossSiegeDeploymentDialog().createCrossSiegeContent();
                else crossSiegeUi().createCrossSiegeFightRank(int(siegeRanking(page)), reply);
            },
        .claim = [](Page page, Reply done) { crossSiegeRankMod().getCrossSiegeListAward(siegeRanking(page), done); },
        .banner = bySubKind("top_bg_cross_siege_"),
        .title = titles({{"role", 11}, {"server", 10}}),
        .extraScore = [](Page) { return crossSiegeRankMod().getSelfElephantCount(); },
        .tipRows = {8, 8},
        .tipsWord = 2},
    {.name = "cate_activity",
        .askBoard = [](Page, Reply done) { cateActivityMod().getRanklistData([done] { done({}); }); },
        .showBoard = [](Page, Answer) { leaderBoardPopup().show("cate_activity"); },
        .claim = [](Page, Reply done) { cateActivityMod().getActivityAward([done] { done({}); }); },
        .banner = bySubKind("top_bg_cate_")},
    {.name = "cross_chess",
        .askBoard = [](Page page, Reply done) { chessAwardMod().getLeaderboardData(kindOf(page), done); },
        .showBoard =
            [](Page page, Answer reply) {
                crossChessUi().createCrossChessLeaderboard(
                    kindOf(page), reply[isFirstList(page) ? "PersonalRank" : "TeamRank"]);
            },
        .claim = [](Page page, Reply done) { chessAwardMod().getRankAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_chess_"),
        .title = titles({{"1", 24}, {"2", 25}}),
        .extraScore = [](Page) { return crossChessMod().getRoleScore(); },
        .tipsWord = 3,
        .tabs = {1, 6}},
    {.name = "queen_jewelry",
        .showBoard = [](Page page, Answer) { leaderBoardPopup().show("queen_jewelry", kindOf(page)); },
        .claim = [](Page page,
                     Reply done) { queenJewelryMod().ranks.getQueenJewelryActivityAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_queen_jewelry_"),
        .title = titles({{"oneScore", 26}}),
        .tabs = {3, 4}},
    {.name = "cross_queen_jewelry",
        .askBoard = [](Page page,
                        Reply done) { crossQueenJewelryMod().ranks.getQueenJewelryActivityRank(kindOf(page), done); },
        .showBoard = [](Page page, Answer reply) { crossQueenJewelryUi().createOneScorePopups(kindOf(page), reply); },
        .claim = [](Page page,
                     Reply done) { crossQueenJewelryMod().ranks.getQueenJewelryActivityAward(kindOf(page), done); },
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
    {.name = "minister_rehearse",
        .showBoard = [](Page page,
                         Answer) { ministerRehearseUi().createMinisterRehearseActivityContent(kindOf(page)); },
        .claim = [](Page page, Reply done) { ministerRehearseMod().getMinisterRehearseRankAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_minister_rehearse_"),
        .title = rehearsalTitle,
        .extraScore = [](Page) { return ministerRehearseMod().getMinisterRehearseActiveRank()["Score"]; },
        .tipRows = {5, 5},
        .tabs = {3, 4}},
    {.name = "cross_naadam",
        .askBoard = [](Page page,
                        Reply done) { naadamRankMod().getNaadamLeaderboardData(kindOf(page), boardLength, done); },
        .showBoard = [](Page page, Answer reply) { naadamUi().createCrossNaadamLeaderboard(kindOf(page), reply); },
        .claim = [](Page page, Reply done) { naadamRankMod().getNaadamLeaderboardAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_naadam_"),
        .title = titles({{"1", 44}}),
        .extraScore = [](Page) { return naadamMod().getRoleRecord()["Score"]; },
        .tipRows = {4, 4},
        .tipsWord = 5,
        .tabs = {1, 2}},
    {.name = "cross_naadam_boss",
        .askBoard = [](Page, Reply done) { naadamBossMod().getNaadamBossBoardData(done); },
        .showBoard = [](Page, Answer reply) { naadamUi().createCrossNaadamBossLeaderboard(reply); },
        .banner = bySubKind("top_bg_cross_naadam_")},
    {.name = "man_han_feast",
        .showBoard = [](Page page, Answer) { manHanFeastUi().createLeaderBoard(kindOf(page)); },
        .claim = [](Page page, Reply done) { manHanFeastMod().awards.getManHanFeastRankAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_man_han_feast_"),
        .title = titles({{"1", 52}}),
        .tabs = {3, 4}},
    {.name = "cross_contend",
        .askBoard = [](Page page, Reply done) { contendAwardMod().getCrossContendRankList(kindOf(page), done); },
        .showBoard = [](Page page,
                         Answer reply) { crossContendUi().createCrossContendLeaderboard(kindOf(page), reply); },
        .claim = [](Page page, Reply done) { contendAwardMod().getCrossContendRankAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_contend_"),
        .title = titles({{"1", 61}}),
        .extraScore = [](Page) { return crossContendMod().getCrossContendRankListRankData(1)["PersonalScore"]; },
        .tipRows = {2, 2},
        .tipsWord = 5,
        .tabs = {1, 2}},
    {.name = "lottery",
        .askBoard = [](Page, Reply done) { lotteryMod().getRankInfo(done); },
        .showBoard = [](Page, Answer reply) { lotteryDialog::createCrossLotteryLeaderboard(reply); },
        .claim = [](Page, Reply done) { lotteryMod().getLotteryRankAward(done); },
        .banner = [](Page) { return "top_bg_lottery.jpg"; },
        .extraScore = [](Page) { return lotteryMod().getScore(); }},
    {.name = "cross_man_han_feast",
        .showBoard = [](Page page, Answer) { crossManHanFeastUi().createLeaderBoard(kindOf(page)); },
        .claim = [](Page page,
                     Reply done) { crossManHanFeastMod().awards.getManHanFeastRankAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_man_han_feast_"),
        .title = titles({{"1", 52}}, 82),
        .extraScore = [](Page) { return crossManHanFeastMod().getManHanFeastActiveFuncData()["ActiveValue"]; },
        .tipRows = {5, 5},
        .tabs = {3, 4}},
    {.name = "island_rank",
        .askBoard =
            [](Page page, Reply done) {
                islandRankMod().getIslandMainRankData(
                    {{"RankType", kindOf(page)}, {"GetNum", boardLength}, {"Init", true}}, done);
            },
        .showBoard =
            [](Page page, Answer reply) {
                const Value rows = isFirstList(page) ? reply["PersonRankInfo"]["PersonRankList"]
                                                     : reply["CountryRankInfo"]["CountryRankList"];
                islandUi().createLeaderBoard(mainBoard(kindOf(page), rows));
            },
        .claim = [](Page page, Reply done) { islandRankMod().getIslandMainRankAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_island_rank_"),
        .title = titles({{"1", 83}}, 84),
        .extraScore = [](Page) { return islandMod().getIslandRoleData()["Score"]; },
        .tipsWord = 4,
        .rewardsAlliance = true},
    {.name = "island_boss_rank",
        .askBoard =
            [](Page, Reply done) {
                islandBossMod().getBossRankList(islandMod().getIslandRoleData()["CheckBossId"].integer(1), done);
            },
        .showBoard =
            [](Page, Answer) {
                islandUi().createLeaderBoard(
                    {{"key", "boss_atk_rank_list"}, {"closeName", "island_boss_dialog_close"}});
            },
        .banner = bySubKind("top_bg_cross_island_boss_rank_")},
    {.name = matchThree,
        .askBoard = [](Page page,
                        Reply done) { matchThreeAwardMod().requestRankListData(boardRequest(kindOf(page)), done); },
        .showBoard =
            [](Page page, Answer reply) {
                crossMatchThreeUi().createLeaderBoard(
                    mainBoard(kindOf(page), reply[isFirstList(page) ? "PersonRankList" : "AllianceRankList"]));
            },
        .claim = [](Page page, Reply done) { matchThreeAwardMod().requestRankListAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_match_three_rank_"),
        .title = titles({{"1", 112}}),
        .extraScore = [](Page) { return crossMatchThreeMod().getRoleData()["PersonScore"]; },
        .tipsWord = 5,
        .tabs = {1, 2}},
    {.name = "cross_monopoly",
        .askBoard = [](Page page, Reply done) { monopolyRankMod().getRankList(kindOf(page), done); },
        .showBoard = [](Page page, Answer) { crossMonopolyUi().createCrossMonopolyRankListBox(kindOf(page)); },
        .claim = [](Page page, Reply done) { monopolyRankMod().getRankListAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_monopoly_rank_", ".png"),
        .title = titles({{"1", 115}}),
        .extraScore = [](Page) { return crossMonopolyMod().getCrossMonopolyRoleDate()["Score"]; },
        .tipsWord = 5,
        .tabs = {1, 2}},
    {.name = "cross_celadon",
        .askBoard = [](Page page, Reply done) { celadonRankMod().getRankList(kindOf(page), done); },
        .showBoard = [](Page page, Answer) { crossCeladonUi().createCrossCeladonRankListBox(kindOf(page)); },
        .claim = [](Page page, Reply done) { celadonRankMod().getRankListAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_celadon_rank_"),
        .title = titles({{"1", 132}, {"2", 133}}),
        .extraScore = [](Page) { return crossCeladonMod().getCrossCeladonRoleDate()["Score"]; },
        .tipsWord = 4,
        .tabs = {8, 7},
        .rewardsAlliance = true},
    {.name = "siege_lord_rank",
        .askBoard = [](Page page,
                        Reply done) { siegeLordAwardMod().getSiegeLordRankListData(boardRequest(kindOf(page)), done); },
        .showBoard =
            [](Page page, Answer reply) {
                siegeLordUi().createLeaderBoard(
                    mainBoard(kindOf(page), reply[isFirstList(page) ? "PersonRankList" : "AlliesRankList"]));
            },
        .claim = [](Page page, Reply done) { siegeLordAwardMod().getRankListAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_siege_lord_rank_"),
        .title = titles({{"1", 124}}, 125),
        .extraScore = [](Page) { return crossSiegeLordMod().getRoleData()["PersonScore"]; },
        .tabs = {8, 7},
        .rewardsAlliance = true},
    {.name = "cross_fight_rank",
        .askBoard =
            [](Page page, Reply done) {
                const auto type = TournamentStanding::ofPlayer().boardType(page.pageId);
                crossFightRankMod().getCrossFightRankListData(boardRequest(type), done);
            },
        .showBoard = [](Page page,
                         Answer reply) { crossFightUi().createLeaderBoard(mainBoard(page.pageId, reply["RankList"])); },
        .claim =
            [](Page page, Reply done) {
                const auto type = TournamentStanding::ofPlayer().claimType(page.subKind);
                crossFightRankMod().getCrossFightRankListAward({{"RankType", type}}, done);
            },
        .afterClaim = [](Page page, Answer) { showTournamentOutcome(page); },
        .banner = bySubKind("top_bg_cross_fight_rank_"),
        .title = titles({{"4", 151}, {"5", 152}}),
        .extraScore = [](Page) { return crossFightMod().getRoleData()["GroupScore"]; },
        .tabs = {9, 10}},
    {.name = "cross_tower",
        .askBoard = [](Page page, Reply done) { towerRankMod().getRankList(kindOf(page), done); },
        .showBoard = [](Page page, Answer) { crossTowerUi().createRankListBox(kindOf(page)); },
        .claim = [](Page page, Reply done) { towerRankMod().getRankListAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_tower_rank_"),
        .title = titles({{"1", 158}, {"2", 159}}),
        .extraScore = [](Page) { return crossTowerMod().getCrossTowerFloorAndGrid(CrossTowerMod::floorAlone); },
        .tipRows = {7, 7},
        .tipsWord = 4,
        .tabs = {8, 7},
        .rewardsAlliance = true},
    {.name = "cross_fish_games",
        .askBoard = [](Page page, Reply done) { fishAwardMod().requestRankListData(boardRequest(kindOf(page)), done); },
        .showBoard =
            [](Page page, Answer reply) {
                fishGamesUi().createLeaderBoard(
                    mainBoard(kindOf(page), reply[isFirstList(page) ? "PersonRankList" : "ActiveRankList"]));
            },
        .claim = [](Page page, Reply done) { fishAwardMod().getRankListAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_fish_games_rank_"),
        .title = titles({{"1", 167}}, 168),
        .extraScore =
            [](Page page) { return fishGamesMod().getRoleData()[isFirstList(page) ? "PersonScore" : "ActiveScore"]; },
        .tipRows = {1, 5},
        .tabs = {3, 4}},
    {.name = "cross_sea_trade_deal",
        .showBoard =
            [](Page, Answer) {
                crossSeaTradeUi().createLeaderBoard(
                    {{"key", "tradeDeal"}, {"rankList", crossSeaTradeMod().getActivityData()["GroupRankList"]}});
            },
        .claim = [](Page, Reply done) { crossSeaTradeRankMod().getCrossSeaTradeGroupRankAward(done); },
        .banner = [](Page) { return "top_bg_cross_sea_trade_rank_1.jpg"; }},
    {.name = "cross_patrol",
        .askBoard = [](Page page,
                        Reply done) { crossPatrolAwardMod().getCrossPatrolGetRankList({}, kindOf(page), done); },
        .showBoard =
            [](Page page, Answer reply) {
                crossPatrolActivityUi().createLeaderBoard(
                    mainBoard(kindOf(page), reply[isFirstList(page) ? "PersonRankList" : "AlliesRankList"]));
            },
        .claim = [](Page page, Reply done) { crossPatrolAwardMod().getCrossPatrolAward(kindOf(page), done); },
        .banner = bySubKind("top_bg_cross_patrol_rank_"),
        .title = titles({{"1", 203}}, 204),
        .tabs = {1, 7},
        .rewardsAlliance = true},
    {.name = "CROSS_PATROL_rank", .tabs = {8, 7}},
};
}

const RankAwardKey& rankAwardKey(const std::string& name) {
    static const RankAwardKey unknown;
    const bool isMatchThree = cfgManager()["crossMatchThreeCfg"]["ACTIVITY_NAME_KEY"] == name;
    const auto found = std::ranges::find(keys, isMatchThree ? matchThree : std::string_view(name), &RankAwardKey::name);
    return found == std::end(keys) ? unknown : *found;
}

bool isFirstList(const RankAwardPage& page) {
    return page.subKind.text() == "1" || page.subKind == "role" || page.subKind == "oneScore";
}

bool isSecondList(const RankAwardPage& page) {
    return page.subKind == 2 || page.subKind == "server" || page.subKind == "allScore";
}
