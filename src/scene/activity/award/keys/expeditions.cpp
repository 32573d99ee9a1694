// The rankings of the events that are fought out between servers.
#include "enum/VERSION_UNLOCK_FREATURE.h"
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
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/activity/award/keys/steps.h"
#include "scene/crossAncientSeal/CrossAncientSealUi.h"
#include "scene/crossCeladon/CrossCeladonUi.h"
#include "scene/crossChess/CrossChessUi.h"
#include "scene/crossContend/CrossContendUi.h"
#include "scene/crossFight/CrossFightUi.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "scene/crossPatrol/CrossPatrolActivityUi.h"
#include "scene/crossSeaTrade/CrossSeaTradeUi.h"
#include "scene/crossSiege/CrossSiegeDeploymentDialog.h"
#include "scene/crossSiege/CrossSiegeUi.h"
#include "scene/crossSiegeLord/SiegeLordUi.h"
#include "scene/crossTower/CrossTowerUi.h"
#include "scene/island/IslandUi.h"
#include "scene/leaderBoard/LeaderBoardPopup.h"
#include "scene/ministerRehearse/MinisterRehearseUi.h"
#include "scene/naadam/NaadamUi.h"

namespace rankAwardRows {
namespace {
// Maps the page's sub-kind to the enum that the request, the board and the claim share. Donate is
// the fall-through, so a sub-kind that is neither "role" nor "server" becomes Ranking::donate
// instead of failing. A new siege ranking needs its own case here, or its awards would be claimed
// as donation awards.
CrossSiegeRankMod::Ranking siegeRanking(Page page) {
    using Ranking = CrossSiegeRankMod::Ranking;
    return page.subKind == "role" ? Ranking::role : page.subKind == "server" ? Ranking::server : Ranking::donate;
}

// A page past the first list gets a title only while ROLE_TITLE is unlocked; the first list gets
// one either way. With the feature locked such a page returns an empty Value, which rangeBlock
// hands on as the title of its ranges.
Value rehearsalTitle(Page page) {
    // Asked again on each call, so an unlock during the session counts the next time a title is
    // needed.
    const bool hasBoth = versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ROLE_INFO::ROLE_TITLE);
    return hasBoth || isFirstList(page) ? titles({{"oneScore", 40}, {"allScore", 120}})(page) : Value();
}

// The feature wants a list number, not the sub-kind text: kindOf gives 1 for the first list and 2
// otherwise. showRuinsBoard derives the number in the same way, so the reply is drawn under the
// list it was asked for as long as both get the same page.
void askRuinsBoard(Page page, Reply done) { crossAncientSealMod().getTheListOfSiteIndiana(kindOf(page), done); }

void showRuinsBoard(Page page, Answer reply) { crossAncientSealUi().createCrossDetailRank(kindOf(page), reply); }

// The donation page needs no request, as showSiegeBoard ignores the reply for it. done is still
// called, with an empty value and before this function returns; without that call the caller would
// get no answer for this page.
void askSiegeBoard(Page page, Reply done) {
    if (page.subKind == "donate") done({});
    else crossSiegeRankMod().getCrossSiegeRank(siegeRanking(page), done);
}

// The test for "donate" must stay the same as in askSiegeBoard, or createCrossSiegeFightRank could
// be handed the empty answer meant for the donation page. For the other pages the enum goes on as
// a plain int, so reordering Ranking changes the number that the UI gets.
void showSiegeBoard(Page page, Answer reply) {
    if (page.subKind == "donate") crossSiegeDeploymentDialog().createCrossSiegeContent();
    else crossSiegeUi().createCrossSiegeFightRank(int(siegeRanking(page)), reply);
}

// Donation is not set apart here: its award is claimed through the same call, with
// Ranking::donate.
void claimSiegeAward(Page page, Reply done) { crossSiegeRankMod().getCrossSiegeListAward(siegeRanking(page), done); }

// Picks one list out of the reply before the UI sees it. The fields are PersonalRank and TeamRank,
// so the mainBoard that takes a whole reply does not fit: it looks for PersonRankList on the first
// list.
void showChessBoard(Page page, Answer reply) {
    crossChessUi().createCrossChessLeaderboard(kindOf(page), reply[isFirstList(page) ? "PersonalRank" : "TeamRank"]);
}

// The row of this ranking has no askBoard, so the answer stays unnamed and the list number is all
// that the UI is given.
void showRehearsalBoard(Page page, Answer) { ministerRehearseUi().createMinisterRehearseActivityContent(kindOf(page)); }

void claimRehearsalAward(Page page, Reply done) {
    ministerRehearseMod().getMinisterRehearseRankAward(kindOf(page), done);
}

void askNaadamBoard(Page page, Reply done) {
    naadamRankMod().getNaadamLeaderboardData(kindOf(page), boardLength, done);
}

void showContestBoard(Page page, Answer reply) { crossContendUi().createCrossContendLeaderboard(kindOf(page), reply); }

// Fills in its own request instead of using boardRequest, because Init goes along with it. A page
// of the second list sends RankType 2, GetNum 99 and Init true.
void askIslandBoard(Page page, Reply done) {
    islandRankMod().getIslandMainRankData({{"RankType", kindOf(page)}, {"GetNum", boardLength}, {"Init", true}}, done);
}

void showIslandBoard(Page page, Answer reply) {
    // The rows lie two levels down in this reply, as in CountryRankInfo and then CountryRankList.
    // The mainBoard that takes a whole reply reads one level, so the rows are picked here and go
    // to the overload that takes them directly.
    const Value rows =
        isFirstList(page) ? reply["PersonRankInfo"]["PersonRankList"] : reply["CountryRankInfo"]["CountryRankList"];
    islandUi().createLeaderBoard(mainBoard(kindOf(page), rows));
}

// The ranking belongs to a boss and not to one of the page's lists, so the page is ignored. The
// boss is the CheckBossId in the role data, with 1 as the fallback.
void askIslandBossBoard(Page, Reply done) {
    islandBossMod().getBossRankList(islandMod().getIslandRoleData()["CheckBossId"].integer(1), done);
}

void showIslandBossBoard(Page, Answer) {
    islandUi().createLeaderBoard({{"key", "boss_atk_rank_list"}, {"closeName", "island_boss_dialog_close"}});
}

void askConquestBoard(Page page, Reply done) {
    siegeLordAwardMod().getSiegeLordRankListData(boardRequest(kindOf(page)), done);
}

// The field name counts for the second list alone: that page becomes mainBoard(2,
// reply["AlliesRankList"]), while the first list becomes mainBoard(1, reply["PersonRankList"]).
// The name differs between features and has to match this one's reply.
void showConquestBoard(Page page, Answer reply) {
    siegeLordUi().createLeaderBoard(mainBoard(page, reply, "AlliesRankList"));
}

void askTournamentBoard(Page page, Reply done) {
    // The type depends on the player's standing and on pageId, as kindOf could give no more than 1
    // or 2. It is worked out with each request, so a change of standing counts at once.
    const auto type = TournamentStanding::ofPlayer().boardType(page.pageId);
    crossFightRankMod().getCrossFightRankListData(boardRequest(type), done);
}

// The board's number is pageId, in step with the request. RankList is read whatever the page,
// since the type was already chosen when asking.
void showTournamentBoard(Page page, Answer reply) {
    crossFightUi().createLeaderBoard(mainBoard(page.pageId, reply["RankList"]));
}

void claimTournamentAward(Page page, Reply done) {
    // The claim looks up its type with claimType and the sub-kind, not with boardType and pageId.
    // Keep the two apart: the type of the board on view need not be the type whose award is
    // claimed.
    const auto type = TournamentStanding::ofPlayer().claimType(page.subKind);
    crossFightRankMod().getCrossFightRankListAward({{"RankType", type}}, done);
}

// Makes no request: the rows are those already in the trade module's activity data, so the board
// is as fresh as that data.
void showTradeBoard(Page, Answer) {
    crossSeaTradeUi().createLeaderBoard(
        {{"key", "tradeDeal"}, {"rankList", crossSeaTradeMod().getActivityData()["GroupRankList"]}});
}

void askPatrolBoard(Page page, Reply done) { crossPatrolAwardMod().getCrossPatrolGetRankList({}, kindOf(page), done); }

void showPatrolBoard(Page page, Answer reply) {
    crossPatrolActivityUi().createLeaderBoard(mainBoard(page, reply, "AlliesRankList"));
}
}

// Builds the rows anew and returns them by value. The lambdas capture nothing and fetch their
// modules when they are called, so no request goes out from them while the table is built. A step
// left out keeps the default of RankAwardKey; the two boss rankings, for instance, have no claim.
// Designated initialisers must follow the order in which RankAwardKey declares its members, so a
// new step goes in its place and not simply at the end of a row.
std::vector<RankAwardKey> expeditions() {
    // Names are matched by exact text: rangeBlocks.cpp compares "cross_siege" and
    // "cross_fight_rank", so renaming either here alone loses its special headings or heads.
    // extraScore does two jobs: it gives the player's score, and its presence lets rangeBlock show
    // the extra awards. tipRows picks the tip's text by list, so {8, 8} uses row 8 for both.
    // rewardsAlliance changes the headings on pages of sub-kind 2.
    return {
        {.name = "ancient_seal",
            .showBoard = [](Page page, Answer) { leaderBoardPopup().show("ancient_seal", {}, kindOf(page)); },
            .claim = [](Page page, Reply done) { ancientSealMod().getAncientActiveReward(kindOf(page), done); },
            .banner = bySubKind("top_bg_ancient_seal_"),
            .tabs = {1, 2}},
        {.name = "cross_ancient_seal",
            .askBoard = askRuinsBoard,
            .showBoard = showRuinsBoard,
            .claim = [](Page page, Reply done) { crossAncientSealMod().getAncientActiveReward(kindOf(page), done); },
            .banner = bySubKind("top_bg_cross_ancient_seal_"),
            .title = titles({{"1", 14}}),
            .tipsWord = 5,
            .tabs = {1, 2}},
        {.name = "cross_siege",
            .askBoard = askSiegeBoard,
            .showBoard = showSiegeBoard,
            .claim = claimSiegeAward,
            .banner = bySubKind("top_bg_cross_siege_"),
            .title = titles({{"role", 11}, {"server", 10}}),
            .extraScore = [](Page) { return crossSiegeRankMod().getSelfElephantCount(); },
            .tipRows = {8, 8},
            .tipsWord = 2},
        {.name = "cross_chess",
            .askBoard = [](Page page, Reply done) { chessAwardMod().getLeaderboardData(kindOf(page), done); },
            .showBoard = showChessBoard,
            .claim = [](Page page, Reply done) { chessAwardMod().getRankAward(kindOf(page), done); },
            .banner = bySubKind("top_bg_cross_chess_"),
            .title = titles({{"1", 24}, {"2", 25}}),
            .extraScore = [](Page) { return crossChessMod().getRoleScore(); },
            .tipsWord = 3,
            .tabs = {1, 6}},
        {.name = "minister_rehearse",
            .showBoard = showRehearsalBoard,
            .claim = claimRehearsalAward,
            .banner = bySubKind("top_bg_minister_rehearse_"),
            .title = rehearsalTitle,
            .extraScore = [](Page) { return ministerRehearseMod().getMinisterRehearseActiveRank()["Score"]; },
            .tipRows = {5, 5},
            .tabs = {3, 4}},
        {.name = "cross_naadam",
            .askBoard = askNaadamBoard,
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
        {.name = "cross_contend",
            .askBoard = [](Page page, Reply done) { contendAwardMod().getCrossContendRankList(kindOf(page), done); },
            .showBoard = showContestBoard,
            .claim = [](Page page, Reply done) { contendAwardMod().getCrossContendRankAward(kindOf(page), done); },
            .banner = bySubKind("top_bg_cross_contend_"),
            .title = titles({{"1", 61}}),
            .extraScore = [](Page) { return crossContendMod().getCrossContendRankListRankData(1)["PersonalScore"]; },
            .tipRows = {2, 2},
            .tipsWord = 5,
            .tabs = {1, 2}},
        {.name = "island_rank",
            .askBoard = askIslandBoard,
            .showBoard = showIslandBoard,
            .claim = [](Page page, Reply done) { islandRankMod().getIslandMainRankAward(kindOf(page), done); },
            .banner = bySubKind("top_bg_cross_island_rank_"),
            .title = titles({{"1", 83}}, 84),
            .extraScore = [](Page) { return islandMod().getIslandRoleData()["Score"]; },
            .tipsWord = 4,
            .rewardsAlliance = true},
        {.name = "island_boss_rank",
            .askBoard = askIslandBossBoard,
            .showBoard = showIslandBossBoard,
            .banner = bySubKind("top_bg_cross_island_boss_rank_")},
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
            .askBoard = askConquestBoard,
            .showBoard = showConquestBoard,
            .claim = [](Page page, Reply done) { siegeLordAwardMod().getRankListAward(kindOf(page), done); },
            .banner = bySubKind("top_bg_cross_siege_lord_rank_"),
            .title = titles({{"1", 124}}, 125),
            .extraScore = [](Page) { return crossSiegeLordMod().getRoleData()["PersonScore"]; },
            .tabs = {8, 7},
            .rewardsAlliance = true},
        {.name = "cross_fight_rank",
            .askBoard = askTournamentBoard,
            .showBoard = showTournamentBoard,
            .claim = claimTournamentAward,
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
        {.name = "cross_sea_trade_deal",
            .showBoard = showTradeBoard,
            .claim = [](Page, Reply done) { crossSeaTradeRankMod().getCrossSeaTradeGroupRankAward(done); },
            .banner = [](Page) { return "top_bg_cross_sea_trade_rank_1.jpg"; }},
        {.name = "cross_patrol",
            .askBoard = askPatrolBoard,
            .showBoard = showPatrolBoard,
            .claim = [](Page page, Reply done) { crossPatrolAwardMod().getCrossPatrolAward(kindOf(page), done); },
            .banner = bySubKind("top_bg_cross_patrol_rank_"),
            .title = titles({{"1", 203}}, 204),
            .tabs = {1, 7},
            .rewardsAlliance = true},
        {.name = "CROSS_PATROL_rank", .tabs = {8, 7}},
    };
}
}
