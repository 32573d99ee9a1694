#include "modules/expeditions/crossSet/hubEvents.h"

#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossChess/ChessEntryMod.h"
#include "modules/expeditions/crossContend/ContendMapMod.h"
#include "modules/expeditions/crossContend/ContendRedMod.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolEntryMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeEntryMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordEntryMod.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "modules/expeditions/naadam/NaadamVisitMod.h"
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/games/fishGames/FishGamesMod.h"
#include "modules/games/football/FootballMod.h"
#include "scene/page/news.h"

using namespace CROSS_ACTIVITY_BTN;

namespace crossSet {
namespace {
// The stages of the day come before these.
constexpr int buttonAward = 4, fishingAward = 3;

Value contestRank() {
    const Value rank = crossContendMod().getCrossContendActivity()["PersonRank"];
    return rank ? rank : crossContendMod().getCrossContendRankListRankData(1)["PersonalRank"];
}

Value naadamRank() {
    const Value rank = naadamMod().getCrossNaadamActivity()["PersonRank"];
    return rank ? rank : naadamMod().getPersonRankData()["PersonalRank"];
}

const HubEvent events[] = {
    {.member = CROSS_PATROL,
        .activityType = 2037,
        .scene = CrossPatrolEntryMod::scene,
        .id = [] { return crossPatrolMod().eventId(); },
        .exists = [] { return crossPatrolMod().checkActivityExist(); },
        .inProgress = [] { return crossPatrolMod().checkActivityInProgress(); },
        .inAward = [] { return crossPatrolMod().checkActivityInAward(); },
        .isRed = [] { return crossPatrolMod().getCrossPatrolRedPointStatus("Cross_set"); },
        .ownRank = [] { return crossPatrolMod().getActivityData()["PersonRank"]; }},
    {.member = CROSS_TOWER,
        .activityType = 2028,
        .scene = "scene.crossTower.crossTowerScene",
        .id = [] { return crossTowerMod().eventId(); },
        .exists = [] { return crossTowerMod().checkTowerExist(); },
        .inProgress = [] { return crossTowerMod().checkTowerInProgress(); },
        .inAward = [] { return crossTowerMod().checkTowerInAward(); },
        .isRed = [] { return crossTowerMod().getTowerRedDotData()["ShowRed"]; },
        .ownRank = [] { return crossTowerMod().getCrossTowerRoleData()["Rank"]; }},
    {.member = CROSS_SIEGE_LORD,
        .activityType = 2022,
        .scene = SiegeLordEntryMod::scene,
        .id = [] { return crossSiegeLordMod().eventId(); },
        .exists = [] { return crossSiegeLordMod().checkActivityExist(); },
        .inProgress = [] { return crossSiegeLordMod().checkActivityInProgress(); },
        .inSignUp = [] { return crossSiegeLordMod().checkActivityInApply(); },
        .inAward = [] { return crossSiegeLordMod().checkActivityInAward(); },
        .isRed = [] { return crossSiegeLordMod().getSiegeRedPointStatus("Cross_set"); },
        .ownRank = [] { return crossSiegeLordMod().getRoleData()["PersonRank"]; }},
    {.member = CROSS_CELADON,
        .activityType = 2024,
        .scene = "scene.crossCeladon.crossCeladonScene",
        .id = [] { return crossCeladonMod().eventId(); },
        .exists = [] { return crossCeladonMod().checkCeladonExist(); },
        .inProgress = [] { return crossCeladonMod().checkCeladonInProgress(); },
        .inAward = [] { return crossCeladonMod().checkCeladonInAward(); },
        .isRed = [] { return crossCeladonMod().getCeladonRedDotData()["ShowRed"]; },
        .ownRank = [] { return crossCeladonMod().getCrossCeladonRoleDate()["Rank"]; }},
    {.member = CROSS_ISLAND,
        .activityType = 2013,
        .scene = "scene.island.islandScene",
        .id = [] { return islandMod().eventId(); },
        .exists = [] { return islandMod().checkActivityExist(); },
        .inProgress = [] { return islandMod().checkActivityInProgress(); },
        .inSignUp = [] { return islandMod().checkActivityInApply(); },
        .inAward = [] { return islandMod().checkActivityInAward(); },
        .isRed = [] { return islandMod().getRedPointStatus("main_red"); },
        .ownRank = [] { return islandMod().getIslandRoleData()["Rank"]; }},
    {.member = CROSS_CONTEND,
        .activityType = 2008,
        .scene = ContendMapMod::scene,
        .id = [] { return crossContendMod().eventId(); },
        .exists = [] { return crossContendMod().checkActivityExist(); },
        .inProgress = [] { return crossContendMod().checkActivityInProgress(); },
        .inSignUp = [] { return crossContendMod().checkActivityInApply(); },
        .inAward = [] { return crossContendMod().checkActivityInAward(); },
        .isRed = [] { return contendRedMod().getSetDialogRedStatus(); },
        .ownRank = contestRank},
    {.member = CROSS_NAADAM,
        .activityType = 2007,
        .scene = NaadamVisitMod::scene,
        .id = [] { return naadamMod().eventId(); },
        .exists = [] { return naadamMod().checkActivityExist().has_value(); },
        .inProgress = [] { return naadamMod().checkActivityInProgress().value_or(false); },
        .inAward = [] { return naadamMod().checkActivityInAward().value_or(false); },
        .isRed = [] { return naadamVisitMod().getMainRedStatus(); },
        .ownRank = naadamRank},
    {.member = CROSS_CHESS,
        .activityType = 2004,
        .scene = ChessEntryMod::scene,
        .id = [] { return crossChessMod().eventId(); },
        .exists = [] { return crossChessMod().checkChessActivityExist(); },
        .inProgress = [] { return crossChessMod().checkActivityInProgress(); },
        .inAward = [] { return crossChessMod().checkActivityInAward(); },
        .isRed = [] { return crossChessMod().getEntranceRedStatus(); },
        .ownRank = [] { return crossChessMod().getTbCrossChessActivity()["Rank"]; }},
    {.member = CROSS_ANCIENT,
        .activityType = 2002,
        .scene = "scene.crossAncientSeal.crossAncientSealScene",
        .id = [] { return crossAncientSealMod().eventId(); },
        .exists = [] { return crossAncientSealMod().checkActivityOpen(); },
        .inProgress = [] { return crossAncientSealMod().checkActivityInProgress(); },
        .inSignUp = [] { return crossAncientSealMod().checkActivityInApply(); },
        .inAward = [] { return crossAncientSealMod().checkActivityInAward(); },
        .isRed = [] { return crossAncientSealMod().getEntranceRedStatus(); },
        .ownRank = [] { return crossAncientSealMod().getCrossRuinsData()["Rank"]; }},
    {.member = CROSS_SIEGE,
        .activityType = 2001,
        .scene = CrossSiegeEntryMod::mainScene,
        .id = [] { return crossSiegeMod().eventId(); },
        .exists = [] { return crossSiegeMod().checkActivityOpen(); },
        .inProgress = [] { return crossSiegeMod().checkActivityInProgress(); },
        .inSignUp = [] { return crossSiegeMod().checkActivityInApply(); },
        .inAward = [] { return crossSiegeMod().checkActivityInAward(); },
        .isRed = [] { return crossSiegeMod().checkShowActivityRedDot(); },
        .ownRank = [] { return crossSiegeMod().getSelfDamageRank(); }},
    {.member = CROSS_MATCH_THREE,
        .activityType = 2016,
        .scene = "scene.crossMatchThree.crossMatchThreeScene",
        .id = [] { return crossMatchThreeMod().eventId(); },
        .exists = [] { return !crossMatchThreeMod().getActivityStatus("NoIsExist"); },
        .inProgress = [] { return crossMatchThreeMod().getActivityStatus("Apply"); },
        .inSignUp = [] { return crossMatchThreeMod().getActivityStatus("List"); },
        .inAward = [] { return crossMatchThreeMod().getActivityStatus("Award"); },
        .isRed = [] { return crossMatchThreeMod().getRedPointStatus("Cross_set"); },
        .ownRank = [] { return crossMatchThreeMod().getRoleData()["PersonRank"]; }},
    crossRanking({}),
    {.member = CROSS_FISH_GAME,
        .activityType = 2031,
        .scene = FishGamesMod::scene,
        .id = [] { return fishGamesMod().eventId(); },
        .exists = [] { return fishGamesMod().checkActivityExist(); },
        .inProgress = [] { return fishGamesMod().getCrossFishGamesStage().stage < fishingAward; },
        .inAward = [] { return fishGamesMod().getCrossFishGamesStage().stage == fishingAward; },
        .isRed = [] { return fishGamesMod().getFishRedPointStatus("Cross_set"); },
        .ownRank = [] { return fishGamesMod().getRoleData()["ActiveRank"]; }},
    {.member = CROSS_SOCCER,
        .activityType = 2005,
        .scene = FootballMod::scene,
        .id = [] { return footballMod().eventId(); },
        .exists = [] { return footballMod().checkSoccerActivityExist(); },
        .inProgress = [] { return footballMod().checkActivityInProgress(); },
        .inAward = [] { return footballMod().checkActivityInAward(); },
        .isRed = [] { return footballMod().getSoccerBtnRedPointStatus(); },
        .ownRank = [] { return footballMod().getCrossSoccerActivity()["Rank"]; }},
    {.member = CROSS_QUEENJEWELRY,
        .activityType = 2012,
        .scene = "scene.queenJewelry.crossQueenJewelryMap",
        .id = [] { return crossQueenJewelryMod().eventId(); },
        .exists = [] { return crossQueenJewelryMod().checkActivityExist(); },
        .inProgress = [] { return crossQueenJewelryMod().getCrossQueenJewlryBtnStage().stage < buttonAward; },
        .inAward = [] { return crossQueenJewelryMod().getCrossQueenJewlryBtnStage().stage == buttonAward; },
        .isRed = [] { return crossQueenJewelryMod().getCrossSetRedStatus(); },
        .ownRank = [] { return Value(crossQueenJewelryMod().ranks.getAllRank()); }},
    {.member = CROSS_MONOPOLY,
        .activityType = 2018,
        .scene = "scene.crossMonopoly.crossMonopolyScene",
        .id = [] { return crossMonopolyMod().eventId(); },
        .exists = [] { return crossMonopolyMod().checkMonopolyExist(); },
        .inProgress = [] { return crossMonopolyMod().getCrossMonopolyBtnStage().stage < buttonAward; },
        .inAward = [] { return crossMonopolyMod().checkMonopolyInAward(); },
        .isRed = [] { return crossMonopolyMod().getCrossMonopolyRedPoint(); },
        .ownRank = [] { return crossMonopolyMod().getCrossMonopolyRoleDate()["Rank"]; }},
    {.member = CROSS_REHEARSE,
        .activityType = 2006,
        .scene = "scene.ministerRehearse.ministerRehearseMainScene",
        .id = [] { return ministerRehearseMod().eventId(); },
        .exists = [] { return ministerRehearseMod().checkMinisterRehearseExist(); },
        .inProgress = [] { return ministerRehearseMod().getMinisterRehearseBtnStage().stage < buttonAward; },
        .inAward = [] { return ministerRehearseMod().checkMinisterRehearseInAward(); },
        .isRed = [] { return ministerRehearseMod().updateMinisterRehearseRedStatus(); },
        .ownRank = [] { return ministerRehearseMod().getAllRank(); }},
    {.member = CROSS_MANHAN,
        .activityType = 2014,
        .scene = "scene.manHanFeast.crossManHanFeastMainScene",
        .id = [] { return crossManHanFeastMod().eventId(); },
        .exists = [] { return crossManHanFeastMod().checkActivityExist(); },
        .inProgress = [] { return crossManHanFeastMod().getCrossManHanBtnStage().stage < buttonAward; },
        .inAward = [] { return crossManHanFeastMod().getCrossManHanBtnStage().stage == buttonAward; },
        .isRed = [] { return crossManHanFeastMod().getCrossSetRedStatus(); },
        .ownRank = [] { return crossManHanFeastMod().getManHanFeastRoleDate()["AllRank"]; }},
};
}

std::span<const HubEvent> hubEvents() { return events; }

bool HubEvent::hasNews() const { return isRed() || (scene && page::hasNewsAt(scene)); }

HubEvent crossRanking(const Value& type) {
    return {.member = CROSS_RANK,
        .activityType = type.integer(),
        .id = [type] { return crossRankMod().getSingleCrossRankData(type)["ActivityId"]; },
        .exists = [type] { return crossRankMod().checkCrossRankExist(type); },
        .inProgress = [type] { return crossRankMod().checkCrossRankInProgress(type); },
        .inSignUp = [type] { return crossRankMod().checkCrossRankInApply(type); },
        .inAward = [type] { return crossRankMod().checkCrossRankInAward(type); },
        .isRed = [type] { return crossRankMod().checkCrossRankRedStatus(type); },
        .ownRank = [type] { return crossRankMod().getCrossActivityOwnRank(type); }};
}

Value runningEvent(const Value& activityType) {
    for (const HubEvent& event : events)
        if (activityType.integer() == event.activityType) return event.id();
    return crossRanking(activityType).id();
}
}
