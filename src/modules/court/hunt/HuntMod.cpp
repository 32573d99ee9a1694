/*
 * Holds the hunt as the server told it and works out which hunt is on, when it ends and which
 * monster comes next. `initData` has to run first: it creates the tables of `kept`, and later
 * replies are merged only into tables that exist. While no hunt is kept, type and times come from
 * `login.lastHunt`, which outlives a visit.
 */
#include "modules/court/hunt/HuntMod.h"

#include "enum/HUNT_TYPE.h"
#include "modules/court/hunt/HuntRequestMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"

#include <algorithm>

void HuntMod::init() {
    login = {};
    login.lastHunt = tableOr(dataMod().getRoleData("LastHuntInfo"));
}

void HuntMod::initData(const Value& reply) {
    clean();
    kept->hunting =
        picked(reply, {"NoonStartTime", "NoonEndTime", "NightStartTime", "NightEndTime", "NextHuntType", "HuntTips"});
    // An empty table differs from nothing: it lets the updates below through, while after `clean`
    // they are dropped.
    kept->role = Value::table();
    kept->boss = Value::table();
    updateRoleHunt(reply["RoleHunt"]);
    // `Rank` is not picked, so a rank in this reply does not become the player's boss rank.
    updateBoss(picked(reply, {"NightBoss", "Hp"}));
}

// Replies that come after the hunt was left change nothing: the next visit asks for all of it.
void HuntMod::updateRoleHunt(const Value& record) {
    if (kept->role) kept->role.merge(record);
}

void HuntMod::updateNightBoss(const Value& record) {
    if (!kept->boss) return;
    kept->boss.merge(record);
    // A last blow may take more than is left: an `Hp` of -250 is kept as 0.
    if (const Value hp = kept->boss["Hp"]) kept->boss.set("Hp", std::max<std::int64_t>(hp.integer(), 0));
}

void HuntMod::updateBoss(const Value& reply) {
    // The reply's own `Hp` is merged after the one inside `NightBoss`, so it wins if both are
    // there.
    updateNightBoss(reply["NightBoss"]);
    updateNightBoss(picked(reply, {"Hp"}));
    if (const Value rank = reply["Rank"]; rank && kept->hunting) kept->hunting.set("SelfBossRank", rank);
}

void HuntMod::setHuntAwardTips(const Value& tips) {
    if (kept->hunting) kept->hunting.set("HuntTips", tips);
}

void HuntMod::addHuntScore(const Value& amount) {
    if (!kept->role) return;    // the totals are still to come
    for (const char* score : {"HuntTotalScore", "CanUseScore"}) kept->role.add(score, amount.integer());
}

void HuntMod::updateLastHuntInfo(const Value& lastHunt) {
    if (!lastHunt) return;
    login.lastHunt = lastHunt;
    eventManager().dispatchEvent("ui_update_hunt_btn_visible");
}

Value HuntMod::getCurHuntType() const {
    const Value next = (kept->hunting ? kept->hunting : login.lastHunt)["NextHuntType"];
    // Once the noon award is taken, the night hunt counts as current, even if the server's last
    // word was still NORMAL. `IsReward` is part of the kept hunt, so without one the type of the
    // last hunt stands as it is.
    const bool isNoonOver = next == HUNT_TYPE::NORMAL && getRoleHuntInfo("IsReward") == 1;
    return isNoonOver ? Value(HUNT_TYPE::BOSS) : next;
}

Value HuntMod::timeOf(const char* atNoon, const char* atNight) const {
    return (kept->hunting ? kept->hunting : login.lastHunt)[getCurHuntType() == HUNT_TYPE::BOSS ? atNight : atNoon];
}

Value HuntMod::getHuntStartTime() const { return timeOf("NoonStartTime", "NightStartTime"); }
Value HuntMod::getHuntEndTime() const { return timeOf("NoonEndTime", "NightEndTime"); }

void HuntMod::checkHuntTypeStatus() {
    constexpr int rarely = 60;
    const Value end = getHuntEndTime();
    const std::int64_t now = dataMod().getNowTime();
    // The last second still belongs to the hunt: with an end at 1000 nothing is asked at 1000, but
    // at 1001 it is. The same end is then asked about again from 1061 on, while a different end
    // that has passed is asked about at once.
    if (checking.isOpen() || !end || dateToSec(end) >= now) return;
    if (end == login.checkedEnd && now < login.nextCheck) return;    // the server knows of no other hunt yet
    login.checkedEnd = end;
    login.nextCheck = now + rarely;
    // The old type must be taken before asking, because the reply is already stored when `compare`
    // runs.
    const auto compare = [this, before = getCurHuntType()](const Value&) {
        if (getCurHuntType() == before) return;
        eventManager().dispatchEvent("hunt_type_change");
        toast("HUNT", "HUNT_END");
    };
    huntRequestMod().askHuntDataQuietly(checking.answer(compare));
}

std::string HuntMod::getHuntFightStatus() const {
    return getRoleHuntInfo("CurrentMonsterHp").integer() == 0 ? "discovery" : "fight";
}

bool HuntMod::checkGrassDiscovery(const Value& position) const {
    return containsId(getRoleHuntInfo("CurrentGrass"), position);
}

bool HuntMod::checkCanGetTaskAward() const {
    const Value scene = getHuntSceneCfg(getRoleHuntInfo("CurrentScene"));
    // A scene that needs 10 kills gives its award from the tenth on, until `AwardStatus` is no
    // longer 0.
    return scene && getRoleHuntInfo("AwardStatus").integer() == 0 &&
           scene["KillMonsterTaskNum"].integer() <= getRoleHuntInfo("KilledMonsterNum").integer();
}

HuntMod::Monster HuntMod::getMonsterInSight() const {
    const Monster current{getRoleHuntInfo("CurrentScene").integer(), getRoleHuntInfo("CurrentMonster").integer()};
    // A beaten monster stays in sight while the scene's award waits. After that, monster 5 of
    // scene 2 is followed by {2, 6} if that has a row, else by {3, 1}.
    if (getHuntFightStatus() == "fight" || checkCanGetTaskAward()) return current;
    if (getHuntMonsterCfg(current.scene, current.monster + 1)) return {current.scene, current.monster + 1};
    return {current.scene + 1, 1};
}

HuntMod::Monster HuntMod::getCurHuntSceneMonsterId() {
    const Monster current = getMonsterInSight();
    // The monster is worked out before this reset, as the kills help decide whether the scene's
    // award still holds it back.
    if (current.scene != getRoleHuntInfo("CurrentScene").integer()) updateRoleHunt({{"KilledMonsterNum", 0}});
    return current;
}

Value HuntMod::getCurMonsterCfg() const {
    const auto [scene, monster] = getMonsterInSight();
    return getHuntMonsterCfg(scene, monster);
}
