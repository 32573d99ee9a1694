/*
 * Fills the records from the login block and from later sync blocks, then tells the red dots to
 * refresh.
 */
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

void CrossCeladonMod::init() {
    // Emptied before the sync, which merges into what is there; the other order would wipe the
    // fresh block.
    login = {};
    syncCrossCeladonData(dataMod().getRoleData("CrossCeladonActivity"));
    joinPushGroup();
}

void CrossCeladonMod::syncCrossCeladonData(const Value& block) {
    // Cleared before the check, so a block without an event leaves no times behind, though the
    // other records stay.
    login.times = {};
    if (!block["ActivityId"]) return;
    noteEvent(block["ActivityId"]);
    login.activity.merge(block);
    login.times = picked(login.activity, {"StartTime", "EndTime", "AwardEndTime"});
    login.reds.merge(block["RedDict"]);
    login.reds.set("ShowRed", block["ShowRed"]);
    if (Value rank = block["PersonRank"]) login.role.set("Rank", rank);
    if (Value rank = block["AlliesRank"]) login.role.set("AlliesRank", rank);
    for (const char* area : {"rank", "jiuzhou", "achieve"})
        eventManager().dispatchEvent("update_cross_celadon_" + std::string(area) + "_redPoint");
}
