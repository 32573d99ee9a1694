/*
 * Keeps the own server's event, its role record, the rank claims and the rank dots in step with
 * replies and syncs. A block that names an event goes through `nameEvent` before its data is
 * stored, so that `noteEvent` learns the id first. Rank dots may arrive before their event is
 * named; `dotsToldAt` holds the time of such a block until then.
 */
#include "modules/games/queenJewelry/QueenJewelryMod.h"

#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"
#include "tools/time.h"

QueenJewelryMod::QueenJewelryMod() : Jewellery(jewellery::ofOwnServer) {}

void QueenJewelryMod::init() {
    resetGame();
    served = {};
    if (const Value block = dataMod().getRoleData("QueenJewelryActivity")) {
        // The event is named first, so that its dots are set after any change of event.
        followEvent(block);
        takeRankDots(block);
    }
}

void QueenJewelryMod::takeRankDots(const Value& block) {
    ranks.setOneScoreRankAwardRedRot(block["HistoryRankRed"]);
    ranks.setALLScoreRankAwardRedRot(block["ActiveRankRed"]);
    rankClaims->dotsToldAt = block["ActivityId"] ? 0 : dataMod().getNowTime();
}

// Dots that were told without an event belong to the one that is named next, unless it has begun only since.
void QueenJewelryMod::nameEvent(const Value& activity) {
    if (!activity["ActivityId"]) return;
    const std::int64_t toldAt = std::exchange(rankClaims->dotsToldAt, 0);
    // Read before `noteEvent`, because `forgetEvent` clears both dots.
    const bool best = ranks.getOneScoreRankAwardRedRot(), total = ranks.getALLScoreRankAwardRedRot();
    noteEvent(activity["ActivityId"]);
    // Dots told at 900 are put back for an event that began at 800, but not for one that begins at
    // 1000.
    if (toldAt == 0 || toldAt < dateToSec(activity["StartTime"])) return;
    ranks.setOneScoreRankAwardRedRot(best);
    ranks.setALLScoreRankAwardRedRot(total);
}

// Its records come with the first visit, and then its times may still change.
void QueenJewelryMod::followEvent(const Value& block) {
    nameEvent(block);
    if (eventId()) takePresent(kept->activity, block, {"EndTime", "AwardEndTime"});
}

void QueenJewelryMod::forgetEvent() {
    resetGame();
    kept.clear();
    served = {};
    rankClaims.clear();
    ranks.forget();
}

void QueenJewelryMod::takeRecords(const Value& reply) {
    if (const Value activity = reply["ActivityCfg"]; activity.isTable()) {
        nameEvent(activity);
        // Stored after `nameEvent`, as `forgetEvent` would clear it.
        kept->activity = activity;
    }
    if (const Value role = reply["RoleRecord"]; role.isTable()) {
        kept->role = role;
        takePresent(claims(), role, {edition.best.claimed, edition.total.claimed});
    }
    if (const Value times = reply["QueenJewelryOpenTime"]) served.hours = times;
}

void QueenJewelryMod::onSceneData(const Value& reply) {
    // A table sent with the reply goes before the configured one.
    served.stages = firstOf({reply["QueenJewelryActiveCfg"], configTable(edition.tables.stages)});
    served.mergeAwards = firstOf({reply["QueenJewelryMergeAwardCfg"], configTable(edition.tables.mergeAwards)});
}
