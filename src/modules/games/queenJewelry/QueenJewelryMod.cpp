#include "modules/games/queenJewelry/QueenJewelryMod.h"

#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"

QueenJewelryMod::QueenJewelryMod() : Jewellery(jewellery::ofOwnServer) {}

void QueenJewelryMod::init() {
    resetGame();
    served = {};
    if (const Value block = dataMod().getRoleData("QueenJewelryActivity")) {
        followEvent(block);
        ranks.setOneScoreRankAwardRedRot(block["HistoryRankRed"]);
        ranks.setALLScoreRankAwardRedRot(block["ActiveRankRed"]);
    }
}

// Its records come with the first visit, and then its times may still change.
void QueenJewelryMod::followEvent(const Value& block) {
    noteEvent(block["ActivityId"]);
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
        noteEvent(activity["ActivityId"]);
        kept->activity = activity;
    }
    if (const Value role = reply["RoleRecord"]; role.isTable()) {
        kept->role = role;
        takePresent(claims(), role, {edition.best.claimed, edition.total.claimed});
    }
    if (const Value times = reply["QueenJewelryOpenTime"]) served.hours = times;
}

void QueenJewelryMod::onSceneData(const Value& reply) {
    served.stages = firstOf({reply["QueenJewelryActiveCfg"], configTable(edition.tables.stages)});
    served.mergeAwards = firstOf({reply["QueenJewelryMergeAwardCfg"], configTable(edition.tables.mergeAwards)});
}
