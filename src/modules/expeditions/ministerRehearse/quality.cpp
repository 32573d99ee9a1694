/*
 * Tells quality awards from items and applies them to a minister. takeAwards sorts a list: quality
 * awards take effect at once through applyQuality, items are collected and saved together at the
 * end, and the reply receives both lists for display.
 */
#include "modules/expeditions/ministerRehearse/quality.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"

namespace {
const AwardsWithoutItem ofQualities{ministerRehearse::isQualityAward, ministerRehearse::applyQuality};
}

namespace ministerRehearse {
bool isQualityAward(const Value& award) {
    const Value type = ItemMod::getItemInfoDict(award)["ItemType"];
    return bool(cfgManager()["enum"]["ITEMTYPE"]["MINISTER_REHEARSE_QUALITY"][type.text()]);
}

// An award left from the last event belongs to the minister of that time, as the role record may
// already name another.
void applyQuality(const Value& award) {
    const MinisterRehearseMod& rehearsal = ministerRehearseMod();
    const Value minister = ministerMod().getMinisterInfo(
        award["LastEvent"] ? rehearsal.getLastMinister() : rehearsal.getMinisterRehearseRoleCfg()["MinisterCfgId"]);
    if (!minister) return;
    minister.merge(picked(award["Extra"], {"Aptitude", "FightPower"}));
    ministerAttributeMod().updateMinisterAttribute(minister, award["Extra"]["Attribute"]);
}

// Merged, two quality awards with counts 1 and 2 and `AddAptitude` 10 and 15 show as one entry
// with 3 and 25. Each is still applied singly.
void takeAwards(const Value& awards, const Value& reply, Shown shown) {
    const Value items = Value::table(), qualities = Value::table();
    for (const Value& award : awards.items()) {
        const Value entry = picked(ItemMod::getItemInfoDict(award), {"ItemType", "ItemId", "Count"});
        if (!isQualityAward(award)) {
            items.push(entry);
            continue;
        }
        applyQuality(award);
        const Value first = shown == Shown::merged ? qualities[1] : Value();
        if (first) first.set("Count", first["Count"].integer() + entry["Count"].integer());
        else qualities.push(entry);
        // Written to `qualities[1]`, since `first` is empty for the first award.
        if (shown == Shown::merged)
            qualities[1].set("AddAptitude", first["AddAptitude"].integer() + award["Extra"]["AddAptitude"].integer());
    }
    reply.merge({{"itemWardT", items}, {"attributeT", qualities}});
    itemMod().saveAwardList(items, ministerRehearseMod().itemsId());
}
}
