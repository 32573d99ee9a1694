/*
 * Works out where the player stands in the campaign from one stored number, Progress, the id of
 * the last point passed. getCurDungeonPointId follows it through the point table to the point to
 * fight, and the level, the scene and the points that remain are computed from its result. Nothing
 * is cached here, so a changed Progress shows in the next call. The other methods use the progress
 * to pick what it opens, such as the story told so far.
 */
#include "modules/court/dungeon/DungeonMod.h"

#include "configs/CfgManager.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/court/dungeon/PointId.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/unlock/UnlockMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "runtime/Switches.h"
#include "value/lists.h"

#include <algorithm>
#include <map>

namespace {
// Earlier versions of the client know only the first scenes.
bool isEndOfVersion(std::int64_t passed, std::int64_t next) {
    using namespace VERSION_UNLOCK_FREATURE::DUNGEON;
    constexpr std::int64_t lastBeforeUpgrade = 1800601, lastSceneOfOld = 165;
    const auto has = [](int feature) { return versionUnlockMod().getVersionUnlockState(feature); };
    // The second case looks at the scene of the next point: without NEW_DUNGEON, 1660101 ends the
    // campaign, as 1660101 / 10000 = 166 is above 165.
    return (passed == lastBeforeUpgrade && !has(NEW_DUNGEON_UPGRADE)) ||
           (PointId::of(next).scene > lastSceneOfOld && !has(NEW_DUNGEON));
}
}

Value DungeonMod::getCurDungeonProgress() const { return getTbRoleDungeon()["Progress"].integer(); }

std::pair<std::int64_t, bool> DungeonMod::getCurDungeonPointId() const {
    constexpr PointId first{1, 1, 1};
    const std::int64_t passed = getCurDungeonProgress().integer();
    // A progress of 0 is no point with a row to follow, so the campaign starts at 10101: scene 1,
    // level 1, point 1.
    if (passed == 0) return {first.id(), false};
    const std::int64_t next = getPointCfg(passed).NextPointId.integer();
    // At the end the passed point itself is returned, so callers still get an id that the tables
    // know; only the flag tells that it is not to be fought.
    if (next == 0 || isEndOfVersion(passed, next)) return {passed, true};
    return {next, false};
}

std::int64_t DungeonMod::getCurDungeonSceneId() const { return PointId::of(getDungeonProgress()).scene; }

std::int64_t DungeonMod::getCurDungeonLevelId() const {
    const auto [point, isFinished] = getCurDungeonPointId();
    if (!isFinished) return PointId::of(point).level;
    const Value levels = dataMod().getTcData("TcDungeonLevel");
    // Tables count from 1, so this reads the last row; if its LevelId is 6, the result is 7.
    return levels[levels.size()]["LevelId"].integer() + 1;
}

// The number past the end may be that of a level in a longer scene.
bool DungeonMod::judgeLevelComplete(const Value& level) const {
    return !getCurDungeonPointId().second && level == getCurDungeonLevelId();
}

bool DungeonMod::judgeFistStatus() const {
    return getTbRoleDungeon()["Progress"] == 0 && getTbRoleDungeon()["EnemyArmyNum"] == 0;
}

std::int64_t DungeonMod::getLevelRemainPointNum(const Value& levelRow) const {
    const PointId current = PointId::of(getDungeonProgress());
    const bool isHere =
        levelRow["LevelId"] == current.level && levelRow["SceneId"].integer(current.scene) == current.scene;
    // The current point still counts as remaining: with 5 points and the third one current, 5 - (3
    // - 1) = 3.
    return isHere ? levelRow["PointNum"].integer() - (current.point - 1) : 0;
}

std::pair<int, int> DungeonMod::getPointIdNum(const Value& pointId) const {
    // Going through the name rather than PointId lets id 0 count as the first level of the table.
    const auto positionOfLevel = [this](const Value& id) {
        const PointName name = getSceneNameAndLevelId(id);
        return positionOf(
            dataMod().getTcData("TcDungeonLevel"), {{"SceneId", name.sceneNumber}, {"LevelId", name.level}});
    };
    return {positionOfLevel(pointId), positionOfLevel(getDungeonProgress())};
}

std::optional<DungeonMod::NextMinister> DungeonMod::getNextUnlockMinisterInfo() const {
    for (const Value& row : dataMod().getTcData("TcMinister").items()) {
        const auto [here, scene] = ministerCfgMod().turnMinisterLockConditionData(row["Id"]);
        // The first fitting row in table order wins, even if a later one has a nearer scene.
        if (scene >= here && !ministerMod().getMinisterInfo(row["Id"])) return NextMinister{scene, row};
    }
    return {};
}

Value DungeonMod::getUnlockMinisterCfg() const { return unlockMod().getUnLockMinister(getCurDungeonProgress()); }

Value DungeonMod::getPolts() const {
    constexpr int storyOfReview = 12002;
    const bool isReviewed = bool(switches().i18n["SHOW_POLT_REVIEW_BTN"]);
    return cfgManager()[isReviewed && versionUnlockMod().getVersionUnlockState(storyOfReview) ? "polts_en" : "polts"];
}

Value DungeonMod::getPoltsSceneLevelList() const {
    // The map sorts by scene, so the finished list rises by scene whatever the order of the
    // stories.
    std::map<std::int64_t, Value> scenes;
    const std::int64_t passed = getCurDungeonProgress().integer();
    for (const auto& [id, story] : getPolts().fields()) {
        const PointId point = PointId::of(id);
        if (id.integer() > passed) continue;
        // Ids below 10000 have scene 0 and are listed under scene 1. try_emplace keeps a table
        // that is already there, so the levels of one scene gather in it.
        const Value& levels = scenes.try_emplace(std::max<std::int64_t>(point.scene, 1), Value::table()).first->second;
        levels.push({{"levelId", point.level}, {"pointId", id.text()}});
    }
    const Value list = Value::table();
    for (const auto& [scene, levels] : scenes) list.push({{"sceneId", scene}, {"levelList", levels}});
    return list;
}
