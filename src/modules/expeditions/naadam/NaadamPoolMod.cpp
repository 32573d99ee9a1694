/*
 * Judges which search pools the player may open or stands on, from the role record and the pool
 * table, and sends the requests that open or change a pool. Replies are written into the role
 * record through naadamMod(), so the next judgement already builds on them. After a fight or an
 * award, firstShowEventPool compares the former prestige with the present one and announces a pool
 * that has just come within reach.
 */
#include "modules/expeditions/naadam/NaadamPoolMod.h"

#include "configs/CfgManager.h"
#include "enum/NAADAM_ACTIVITY.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/timed/tableRows.h"
#include "scene/naadam/NaadamUi.h"
#include "tools/firstOf.h"
#include "tools/time.h"

std::optional<NaadamPoolMod::Unlock> NaadamPoolMod::judgeUnlockStatus(int poolId) {
    // An id above lastPool has no status at all, which is not the same as locked; an id without a
    // pool entry counts as locked.
    if (poolId > lastPool) return {};
    const Value pool = naadamMod().getSearchPoolInfo(poolId);
    if (!pool || role()["PrestigeValue"].number() < pool["UnlockPrestige"].number()) return Unlock::locked;
    if (!containsId(role()["SearchPoolStat"], poolId)) return Unlock::possible;
    return isSameId(role()["SearchPoolId"], poolId) ? Unlock::current : Unlock::unlocked;
}

bool NaadamPoolMod::canUnlock() {
    return judgeUnlockStatus(2) == Unlock::possible || judgeUnlockStatus(3) == Unlock::possible;
}

bool NaadamPoolMod::checkEventPoolRedPoint() {
    return naadamMod().getMainEntranceCurrentStage() == NAADAM_ACTIVITY::NAADAM_ENTRANCE_STAGE::ACTIVITY_OPEN &&
           canUnlock();
}

std::int64_t NaadamPoolMod::getChangePoolTime() {
    const std::int64_t end =
        dateToSec(role()["LastChangeSearchPoolTime"]) + dataMod().getEnvCfg("CrossNaadamChangePoolCd").integer();
    return dataMod().getNowTime() >= end ? 0 : end;
}

void NaadamPoolMod::unlockSearchPool(int poolId, Reply done) {
    send(17304, {{"SearchPoolId", poolId}}, [done](const Value& reply) {
        naadamMod().takeRoleField("SearchPoolStat", reply["PoolUnlockStat"]);
        naadamMod().takeRoleField("SearchPoolId", reply["SearchPoolId"]);
        done(reply);
    });
}

void NaadamPoolMod::changeSearchPool(int poolId, Reply done) {
    send(17305, {{"SearchPoolId", poolId}}, [done, left = role()["SearchPoolId"]](const Value& reply) {
        naadamMod().takeRoleField("SearchPoolId", reply["SearchPoolId"]);
        // The wait starts only on leaving pool 3 for another: going from 3 to 1 stamps the time,
        // going from 1 to 2 does not. `left` is taken when the request is sent, because the line
        // above has already overwritten SearchPoolId.
        if (left == lastPool && role()["SearchPoolId"] != lastPool)
            naadamMod().takeRoleField("LastChangeSearchPoolTime", secToDate(dataMod().getNowTime()));
        done(reply);
    });
}

void NaadamPoolMod::firstShowEventPool(const Value& prestigeBefore) {
    // With neither an argument nor a noted prestige, the present one serves as the former, and
    // then no pool can count as newly reached.
    const double before = firstOf({prestigeBefore, login->prestigeBefore, role()["PrestigeValue"]}).number();
    naadamMod().savetStatusRecord({});
    raise("naadam_cross_prestige_update");
    if (role()["SearchPoolStat"].size() >= lastPool || guideMod().isRunning()) return;

    const Value pools = configTable("TcCrossNaadamSearchPool");
    // Finds the first pool that the former prestige did not reach, which relies on thresholds
    // rising with the id. With thresholds 0, 100 and 300 and a former prestige of 120, `next` is
    // 3, and it is announced only if the present prestige is at least 300.
    int next = 1;
    while (pools[next] && pools[next]["UnlockPrestige"].number() <= before) next++;
    if (!pools[next] || role()["PrestigeValue"].number() < pools[next]["UnlockPrestige"].number()) return;
    if (judgeUnlockStatus(next) != Unlock::possible) return;
    // Moves the noted prestige past this threshold, so that a later call without an argument does
    // not announce the same pool again.
    notePrestige();
    adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["ENTER_CROSS_NAADAM_EVENT_POOL"], {{"id", next}});
    naadamUi().unlockLotteryBox(next, [next] { naadamUi().showEventPool(next, true); });
}
