/*
 * Tells whether the player may climb to another scene, whether he can buy vitality, and sends the
 * requests for both. The checks send nothing: they compare config rows with the role and activity
 * records, into which the replies are merged, so an answer is as fresh as the last reply.
 * `getUpgradeSceneCfg` does the sums for an unlock, and `checkIslandUnlockStatus` and
 * `showAfterEvent` build on its `CanUnlock`. Lists in rows and records are read from 1, not 0.
 */
#include "modules/expeditions/island/IslandSceneMod.h"

#include "configs/CfgManager.h"
#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandBossMod.h"
#include "modules/expeditions/island/IslandGridMod.h"
#include "modules/expeditions/island/names.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/timed/lateReplies.h"
#include "scene/island/IslandUi.h"

using namespace island;

namespace {
const AwardFields ofScene({19302},
    [](const Value& reply) { return islandMod().unpaidFinds(reply["IslandRoleRecord"]["TreasureFindAward"]); });

// Without an id it takes the scene after the current one. Scene 1 never has to be unlocked, so it
// gives no row, and neither does an id above `sceneCount`, as when the player already stands on
// the last scene.
Value lockedScene(const Value& sceneId) {
    const std::int64_t id = sceneId.integer(IslandSceneMod::currentScene() + 1);
    return id > 1 && id <= sceneCount ? getTcCrossIslandCfg("TcCrossIslandScene", id) : Value();
}
}

// Where `lockedScene` finds no row the answer falls back to debris 1, not to nothing.
Value IslandSceneMod::getIslandDebrisId(const Value& sceneId) {
    return lockedScene(sceneId)["NeedDebrisId"].integer(1);
}

Value IslandSceneMod::unlockItem() { return cfgManager()["enum"]["ISLAND"]["UNLOCK_SCENE_ITEM"]; }

// Debris and items are two separate ways, and either is enough. With 30 of 50 debris but 2 of 2
// items, `DebrisUnlock` is false and `CanUnlock` true.
Value IslandSceneMod::getUpgradeSceneCfg(const Value& sceneId) {
    const Value row = lockedScene(sceneId), item = unlockItem();
    // An empty result reads as `CanUnlock` false, so the callers need no test of their own for the
    // last scene.
    if (!row) return {};
    const std::int64_t debris = role()["DebrisData"][row["NeedDebrisId"].text()].integer();
    const std::int64_t items = itemMod().getItemNum(item[1], item[2]),
                       itemsNeeded = row["NeedItemList"][1][3].integer();
    const bool hasDebris = debris >= row["NeedDebrisCount"].integer();
    const Value unlock = picked(row, {"SceneId", "NeedDebrisId", "NeedDebrisCount"});
    unlock.merge({{"MyDebrisCount", debris}, {"NeedItemCount", itemsNeeded}, {"MyItemCount", items},
        {"DebrisUnlock", hasDebris}, {"CanUnlock", hasDebris || items >= itemsNeeded}});
    return unlock;
}

IslandSceneMod::Status IslandSceneMod::checkIslandUnlockStatus(std::int64_t sceneId) {
    using ISLAND::ACTIVITY_STAGE::DAILY_OPEN;
    const int stage = islandMod().getIslandStage().stage;
    if (!activity()["IsOnRoster"]) return stage >= DAILY_OPEN ? Status::offRoster : Status::closed;
    if (stage != DAILY_OPEN) return Status::closed;
    // From scene 1, scene 2 is 1 ahead and is judged by its price, while scene 3 is `far` whatever
    // the player owns.
    const std::int64_t ahead = sceneId - currentScene();
    if (ahead == 1) return getUpgradeSceneCfg()["CanUnlock"] ? Status::unlockable : Status::locked;
    return ahead < 0 ? Status::passed : ahead == 0 ? Status::current : Status::far;
}

void IslandSceneMod::showAfterEvent(Callback<> done) {
    const Value next = getUpgradeSceneCfg(), nextId = next["SceneId"];
    if (!next["CanUnlock"] || local()["UpgradeSceneFlag"][currentScene()]) return done();
    // Reported once for each next scene, even if only items would unlock it. The box further down
    // needs complete debris as well.
    if (const std::string mark = "EnterNextScene" + nextId.text(); !islandMod().getThisActivityData(mark)) {
        islandMod().setThisActivityData(mark, true);
        adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["ISLAND_UNLOCK_NEXT_LAND"], Value::list({nextId}));
    }
    if (!next["DebrisUnlock"]) return done();
    // The flag is set by this callback, not when the box is made, and under the current scene: on
    // scene 1 it is flag 1 that stops a second offer of scene 2.
    const auto closed = [done] {
        local().make("UpgradeSceneFlag").set(currentScene(), true);
        done();
    };
    islandUi().createBoxPopups(
        "go_higher_level_island", {{"IslandName", getIslandName(nextId)}},
        [] { tell("close_island_second_show_view"); }, closed);
}

void IslandSceneMod::getIslandSecondData(Reply done, Reply failed) {
    const auto take = [done](const Value& reply) {
        activity().merge(picked(reply, {"ActivityBasePower", "TreasureRemainNum"}));
        role().merge(picked(reply, {"IsBoss"}));
        if (reply["IsBossAward"]) islandBossMod().getBossAtkAward();
        done(reply);
    };
    ask(19302, {}, take, std::move(failed));
}

void IslandSceneMod::upgradeIslandLevel(int upgradeType, Reply done) {
    sendIslandAction(19303, {{"UpgradeType", upgradeType}}, [this, done](const Value& reply) {
        islandGridMod().setCurrentAffair(reply);
        save(reply["ItemAwardList"]);
        done(reply);
    });
}

void IslandSceneMod::getRoleNextBlood(Reply done) {
    send(19322, {}, [done](const Value& reply) {
        if (reply["NextHp"]) role().set("NextRoleMaxHp", reply["NextHp"]);
        done(reply);
    });
}

// The order decides what is reported: full vitality comes before any cost, and a shortage of gold
// before the limit. Ways that use an item are not held to a limit here. With `LimitCount` 5, the
// gold way ends once 5 purchases are counted.
IslandSceneMod::VitBuy IslandSceneMod::checkBuyVitLimit(VitId way) {
    const Value vitality = role()["VitData"], row = vitRow(way), cost = row["ConsumeItemList"][1];
    if (vitality["MaxRounds"].integer(usualFullVit) <= vitality["Remaining"].integer()) return VitBuy::full;
    if (way != forGold) return itemMod().getItemNum(cost[1], cost[2]) > 0 ? VitBuy::possible : VitBuy::noItem;
    if (roleMod().getResource("Golds") < cost[3].integer()) return VitBuy::goldShort;
    return row["LimitCount"].integer() <= role()["VitBuyCountStat"][1].integer() ? VitBuy::limitReached
                                                                                 : VitBuy::possible;
}

void IslandSceneMod::buyIslandVit(VitId way, Reply done) {
    sendIslandAction(19354, {{"VitId", way}}, [done](const Value& reply) {
        role().merge(picked(reply, {"ItemUseCount", "VitData"}));
        if (reply["VitBuyStat"]) role().set("VitBuyCountStat", reply["VitBuyStat"]);
        tell("update_island_item_use_count");
        done(reply);
    });
}
