/*
 * Stores the lists and awards that drill replies bring and gives them back in the order in which
 * they are shown. Replies are merged field by field into `kept->ground`, so that one kind of reply
 * leaves the fields of another alone. Awards of NPC fights wait there until saveNpcClearAward
 * passes them on to the items.
 */
#include "modules/court/drill/DrillMod.h"
#include "modules/player/item/ItemMod.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
constexpr int award = 3;    // the kind of an entry that carries one

// An entry is a pair of kind and content. From {{3, A}, {4, 25}} only A is taken.
Value awardsIn(const Value& entries) {
    const Value awards = Value::table();
    for (Value entry : entries.items())
        if (entry[1] == award) awards.push(entry[2]);
    return awards;
}
}

void DrillMod::saveDrillAward(const Value& /*ministerId*/, const Value& drawReward) {
    itemMod().saveAwardList(awardsIn(drawReward));
}

void DrillMod::takeFightResult(const Value& reply) {
    kept->ground.merge(picked(reply, {"DrillRank", "DefScore"}));
    // Only kept here and not yet given to the items; a reply without awards leaves the waiting
    // ones in place.
    if (const Value awards = reply["NPCAwardList"]) kept->ground.set("NpcClearAward", awards);
}

void DrillMod::saveNpcClearAward() {
    const Value stored = getNpcClearAward();
    // Emptied before the awards are saved, so that a second call finds nothing to save again.
    kept->ground.set("NpcClearAward", {});
    // The stored value is either one award, known by its `ItemType`, or a list of entries.
    if (stored["ItemType"]) itemMod().saveAward(stored);
    else itemMod().saveAwardList(awardsIn(stored));
}

void DrillMod::setRecentNotice(const Value& notice) {
    kept->ground.set("RecentAnnouncement", notice);
    eventManager().dispatchEvent("drill_update_notice");
}

void DrillMod::sortByDrillRank(const Value& list) {
    // Works on the caller's own list. Ranks 3, 0, 1 become 1, 3, because a rank of 0 means no
    // place in the order.
    list.removeIf([](const Value& entry) { return entry["DrillRank"].integer() == 0; });
    sortBy(list, [](const Value& entry) { return entry["DrillRank"].integer(); });
}

void DrillMod::setLocalDataDefences(const Value& reply) {
    // The two histories are replaced together or not at all, while the enemies are taken
    // independently of them.
    if (reply["ArrestHistory"] && reply["DefHistory"])
        kept->ground.merge(picked(reply, {"ArrestHistory", "DefHistory"}));
    kept->ground.merge(picked(reply, {"EnemyList"}));
}

Value DrillMod::getDefences() const {
    const Value defences = Value::table();
    for (Value defence : kept->ground["DefHistory"].items()) {
        defence.set("happendTime", dateToSec(defence["BattleTime"]));
        defences.push(defence);
    }
    // The negated time puts the latest battle first.
    sortBy(defences, [](const Value& defence) { return -defence["happendTime"].integer(); });
    return defences;
}

Value DrillMod::getEnemyList() const {
    const Value enemies = kept->ground["EnemyList"];
    if (enemies) sortBy(enemies, [](const Value& enemy) { return -enemy["Comprehensive"].number(); });
    return enemies;
}

Value DrillMod::getDrillSeclusionInfo(const Value& seclusionId) const {
    return findRecord(kept->seclusions, {{"SeclusionId", seclusionId}});
}
