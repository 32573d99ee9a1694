/*
 * Takes the server's replies into kept->ground and kept->status and derives from them what the
 * player may do. A full reply goes through init, which clears the old state first; later ones
 * change the enemy or the status alone. The battle record lives in the base class DrillBattle and
 * has to be cleared and filled beside them. Whether an NPC can be caught depends on rank,
 * configuration and the time of the last catch together.
 */
#include "modules/court/drill/DrillMod.h"

#include "configs/CfgManager.h"
#include "enum/DRILL_STATUS.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "tools/time.h"

namespace {
constexpr int npcs = 6, moraleBuff = 102;
constexpr int leastMinisters = 10, MINISTER_DRILL_MIN_LV = 60;

Value enemyOf(const Value& record) {
    return picked(
        record, {"DefScore", "DefRoleName", "DefDrillRank", "DefClothesColor", "DefAllianceName", "DefHeadId"});
}

// Fields that are present win over the defaults. The merge goes into a copy, so neither argument
// is changed.
Value withDefaults(const Value& fields, const Value& defaults) {
    const Value whole = defaults.copy();
    whole.merge(fields);
    return whole;
}
}

void DrillMod::init(const Value& reply) {
    // The rank has to be read before clean() empties the ground; it then serves as the default if
    // the reply has no DrillRank.
    const Value rank = getDrillRank();
    clean();
    // Set after clean(), which resets it to false.
    kept->isLoaded = true;
    kept->ground = withDefaults(
        picked(reply, {"DrillStat", "DrillTrialEdictStatus", "BattleHistoryNum", "RecentAnnouncement", "DrillRank"}),
        {{"BattleHistoryNum", 0}, {"DrillRank", rank}});
    kept->ground.merge(withDefaults(enemyOf(reply), {{"DefScore", 0}, {"DefRoleName", ""}, {"DefDrillRank", 0}}));
    updateDrillStatus(reply["DrillStatus"]);
    updateBattleRecord(reply["DrillBattleRecord"]);
    takeFromLogin();
}

// kept->clear() does not reach the battle record, which DrillBattle keeps apart. The settings in
// login stay.
void DrillMod::clean() {
    kept->clear();
    updateBattleRecord({});
}

Value DrillMod::getEnemyInfo() const {
    return {{"Name", getEnemyName()}, {"DrillScore", getEnemyPoint()}, {"HeadId", getEnemyHeadId()},
        {"Alliance", getEnemyAlliance()}, {"DrillRank", getEnemyDrillRank()},
        {"ClothesColor", kept->ground["DefClothesColor"]}};
}

void DrillMod::updateEnemyInfo(const Value& record) {
    const Value enemy = enemyOf(record);
    if (enemy.size() == 0) return;
    // These two have no default below, so without this the colour and alliance of the previous
    // enemy would survive the merge when the new one has none.
    for (const char* field : {"DefClothesColor", "DefAllianceName"}) kept->ground.set(field, {});
    kept->ground.merge(
        withDefaults(enemy, {{"DefScore", 0}, {"DefRoleName", ""}, {"DefDrillRank", 0}, {"DefHeadId", 1}}));
}

// Replaces the status as a whole; a reply without one leaves the old status in place.
void DrillMod::updateDrillStatus(const Value& record) {
    if (record) kept->status = record;
}

void DrillMod::setDrillStatusValue(Key field, const Value& value) {
    if (kept->status) kept->status.set(field, value);
}

void DrillMod::addMorale(const Value& amount) {
    if (kept->status) kept->status.add("Morale", amount.integer());
}

// The configured maximum plus the AddValue of the morale buff: 100 and 20 give 120.
std::int64_t DrillMod::getMoraleLimit() const {
    return dataMod().getEnvCfg("TodayDrillMaxMorale").integer() +
           buffMod().getBuffData(moraleBuff)["AddValue"].integer();
}

Value DrillMod::getCatchNpcInfo(int npc) const {
    return kept->status["LastCatchNPCTime"]["NPC_" + std::to_string(npc)];
}

// An entry is either a table with a Time field or the time itself; both forms are accepted.
Value DrillMod::getCatchNpcTime(int npc) const {
    const Value entry = getCatchNpcInfo(npc);
    return entry.isTable() ? entry["Time"] : entry;
}

// True as soon as one NPC is both unlocked and due. Before init, or after clean(), the answer is
// false.
bool DrillMod::checkCanCatchNpc() const {
    if (!kept->isLoaded) return false;
    const std::int64_t rank = getDrillRank().integer(), now = dataMod().getNowTime();
    for (int npc = 1; npc <= npcs; ++npc) {
        const Value row = getDrillNpcCfg(npc), lowest = row["UnlockCond"]["DrillRank"];
        // A smaller rank number is better: with a required rank of 500, rank 320 passes and 501
        // does not. A rank of 0 or less counts as no rank and fails any such condition; an NPC
        // without the condition is open to all.
        if (!row || (lowest && (rank <= 0 || rank > lowest.integer()))) continue;
        const Value last = getCatchNpcTime(npc);
        // An NPC never caught is due at once. Otherwise a full oneDay must have passed since the
        // catch, so a new calendar date alone is not enough.
        if (!last || now - dateToSec(last) >= oneDay) return true;
    }
    return false;
}

bool DrillMod::checkDrillUnlock() const { return ministerMod().getRoster().size() >= leastMinisters; }

// The limit is inclusive: level 60 may fight, 59 may not.
bool DrillMod::checkMinisterDrill(const Value& ministerId) const {
    return ministerMod().getMinisterInfo(ministerId)["Lv"].integer() >= MINISTER_DRILL_MIN_LV;
}

// The action runs at once, within this call, unless the state is ATTACKING; in that case it is
// dropped, not postponed.
void DrillMod::adjustToBattleOrNot(Callback<> action) const {
    if (getDrillFightStat() != DRILL_STATUS::ATTACKING) return action();
    toast(cfgManager().contents("DRILL")["ANOUNCE_ARREST_TIPS"][10].text());
}
