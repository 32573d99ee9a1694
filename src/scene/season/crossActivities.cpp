#include "scene/season/crossActivities.h"

#include "configs/CfgManager.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossChess/ChessEntryMod.h"
#include "modules/expeditions/crossContend/ContendMapMod.h"
#include "modules/expeditions/crossContend/ContendMinisterMod.h"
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
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "scene/SceneManager.h"
#include "scene/activity/cross/CrossActivityPosterDialog.h"
#include "scene/crossTalentPower/CrossTalentPowerMainDialog.h"
#include "tools/text.h"
#include "tools/time.h"
#include "ui/widgets/UiCommon.h"

namespace {
using Entered = Callback<>;

Value textIn(const char* table, const char* key) { return cfgManager().contents(table)[key]; }

void tell(const Value& reason) { uiCommon().prompt(reason.text()); }

void tellLevel(const char* table, const Value& level) {
    tell(extraStringGsub(textIn(table, "JOIN_TIPS"), {{"{roleLv}", roleMod().getRoleLvName(level)}}));
}

bool reaches(const Value& level) { return roleMod().getRoleInfo("RoleLv").integer() >= level.integer(); }

Value levelOf(int activityType) { return activityMod().getTcActivityLimitCfg(activityType)["RoleLvLimit"].integer(15); }

Value jewelleryLevel() { return dataMod().getEnvCfg("CrossQueenLvLimit").integer(15); }

void track(const char* step, int value) {
    adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"][step], Value::list({value}));
}

Entered tracked(const char* step, int value, Entered entered) {
    return [=] {
        track(step, value);
        entered();
    };
}

Entered toScene(const char* scene, Entered entered) {
    return [=] {
        sceneManager().goTo(scene);
        entered();
    };
}

void toPoster(Entered entered, const Value& activityId) {
    crossRankMod().getCrossActivityData(activityId, [entered](const Value&) {
        showCrossActivityPosterDialog();
        entered();
    });
}

void toTalentShowdown(Entered entered, const Value& activityId) {
    crossRankMod().getCrossActivityData(activityId, [entered](const Value&) {
        track("TALENT_POWER_ENTER", 3);
        showCrossTalentPowerMainDialog();
        entered();
    });
}

void toJewellery(Entered entered, const Value&) {
    crossQueenJewelryMod().play.enter([entered](const Value&) {
        sceneManager().showOverlay("scene.queenJewelry.crossQueenJewelryMap");
        entered();
    });
}

void toMatchThree(Entered entered, const Value&) {
    track("ENTER_MATCH_THREE", 3);
    crossMatchThreeMod().requestMainDialog(
        [arrive = toScene("scene.crossMatchThree.crossMatchThreeScene", entered)](const Value&) { arrive(); });
}

void toMonopoly(Entered entered, const Value&) {
    if (crossMonopolyMod().checkMonopolyExist())
        crossMonopolyMod().enterCrossMonopolyScene(tracked("CROSS_MONOPOLY_ENTER", 1, entered));
    else tell(textIn("CROSS_MONOPOLY", "MAIN_UI_BTN_TIME_TYPE")[7]);
}

struct Event {
    int activityType;
    void (*go)(Entered entered, const Value& activityId);
    bool (*limit)() = nullptr;
    void (*tips)() = nullptr;
};

constexpr Event events[] = {
    {1, toPoster},
    {12, toPoster},
    {2010, toPoster},
    {2023, toPoster},
    {2026, toTalentShowdown},
    {2001, [](Entered entered, const Value&) { crossSiegeEntryMod().enterCrossSiegeScene(false, {}, entered); }},
    {2004,
        [](Entered entered, const Value&) {
            chessEntryMod().enterCrossChessScene(tracked("DIAMOND_CUT_DIAMOND", 3, entered));
        },
        [] { return crossChessMod().getCrossChessLimit(); },
        [] { tell(textIn("CROSS_CHESS", "LACK_OF_MINISTER_TIP")); }},
    {2005, [](Entered entered, const Value&) { footballMod().goToMainScene(entered); }},
    {2006,
        [](Entered entered, const Value&) {
            ministerRehearseMod().getMinisterRehearseSceneData(
                toScene("scene.ministerRehearse.ministerRehearseMainScene", entered));
        },
        MinisterRehearseMod::getMinisterRehearseQualifications,
        [] { tell(textIn("MINISTER_REHEARSE", "UN_LOCK_TIPS")); }},
    {2007, [](Entered entered, const Value&) { naadamVisitMod().enterMainScene(entered); },
        [] { return reaches(levelOf(2007)); }, [] { tell(textIn("NAADAM", "MAIN_SCENE_BTN_TEXT")[6]); }},
    {2008, [](Entered entered, const Value&) { contendMapMod().enterMainScene(entered); },
        [] {
            return contendMinisterMod().getCrossContendRankMeetMinisterList().size() >= 10 && reaches(levelOf(2008));
        },
        [] { tell(textIn("CROSS_CONTEND", "MAIN_SCENE_BTN_TEXT")[6]); }},
    {2012, toJewellery, [] { return reaches(jewelleryLevel()); }, [] { tellLevel("QUEENJEWLRY", jewelleryLevel()); }},
    {2013, [](Entered entered,
               const Value&) { islandMod().getIslandMainData(toScene("scene.island.islandScene", entered)); }},
    {2014,
        [](Entered entered, const Value&) {
            crossManHanFeastMod().getMainSceneData(
                [arrive = toScene("scene.manHanFeast.crossManHanFeastMainScene", entered)](const Value&) { arrive(); });
        },
        [] { return reaches(crossManHanFeastMod().getLvLimitStatus()); },
        [] { tellLevel("MAN_HAN_FEAST", crossManHanFeastMod().getLvLimitStatus()); }},
    {2016, toMatchThree},
    {2018, toMonopoly},
    {2022,
        [](Entered entered, const Value&) {
            siegeLordEntryMod().enterCrossSiegeLordScene(tracked("ENTER_SIEGE_LORD_SCENE", 4, entered));
        }},
    {2024, [](Entered entered, const Value&) { crossCeladonMod().enterCrossCeladonScene(entered); }},
    {2028, [](Entered entered, const Value&) { crossTowerMod().enterCrossTowerScene(entered); }},
    {2031,
        [](Entered entered, const Value&) {
            fishGamesMod().enterCrossFishGamesScene(tracked("FISH_GAMES_ENTER_SCENE", 3, entered));
        }},
    {2037,
        [](Entered entered, const Value&) {
            crossPatrolEntryMod().enterCrossPatrolScene(tracked("CROSS_PATROL_ENTER_ACTIVITY", 3, entered));
        },
        [] { return crossPatrolEntryMod().getCrossPatrolJoinFlag(); },
        [] { tell(crossPatrolEntryMod().getCrossPatrolActivityTips()); }},
};
}

std::optional<CrossActivityEntry> crossActivityEntry(const Value& activityType) {
    const auto* event = std::ranges::find(events, activityType.integer(), &Event::activityType);
    if (event == std::end(events)) return std::nullopt;
    const Value row = cfgManager()["seasonEnvset"]["GOTO_CROSS_ACTIVITY_CFG"][activityType];
    std::string image = row["imgPath"].text();
    if (event->go == toMatchThree) image += crossMatchThreeMod().getActivityData("ActivityThemeId").text("1");
    return CrossActivityEntry{.imgPath = image,
        .sortId = row["sortId"].integer(),
        .limit = event->limit,
        .tips = event->tips,
        .go = event->go};
}

bool hasSecondStageBegun(const Value& activityType) {
    switch (activityType.integer()) {
    case 1:
    case 12: {
        const std::int64_t start = dateToSec(crossRankMod().getSingleCrossRankData(activityType)["StartTime"]);
        return start != 0 && start <= dataMod().getNowTime();
    }
    case 2001: return crossSiegeMod().getCrossSiegeStatus().integer() >= 4;
    case 2022: return crossSiegeLordMod().getActivityData()["IsOnRoster"] == 1;
    default: return true;
    }
}
