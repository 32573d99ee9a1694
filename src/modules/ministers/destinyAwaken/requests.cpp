/*
 * Sends the requests that raise a minister's destiny or awakening and carries the replies into the
 * stored data. In both, the minister is updated first, then what is left of the price, and only
 * then do the event and the caller get the reply. The event for the red point comes last, after
 * the caller's own work.
 */
#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/music/MusicMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "value/lists.h"

namespace {
// The levels are merged last, so updateMinisterAttribute runs while the minister has the new
// aptitude but still the old level. The marks go on `changes` itself, even for an unknown
// minister, so whoever gets the same reply later sees them.
template <std::size_t n> void apply(const Value& ministerId, const Value& changes, const char* const (&levels)[n]) {
    if (const Value minister = ministerMod().getMinisterInfo(ministerId)) {
        minister.merge(picked(changes, {"Aptitude", "FightPower"}));
        ministerAttributeMod().updateMinisterAttribute(minister, changes["Attribute"], true);
        minister.merge(picked(changes, levels));
    }
    changes.merge({{"MinisterId", ministerId}, {"DontCal", true}});
}
}

// An unknown minister is passed over silently, and no event is sent for the change.
void DestinyAwakenMod::set(const Value& ministerId, Key field, const Value& value) {
    if (const Value minister = ministerMod().getMinisterInfo(ministerId)) minister.set(field, value);
}

void DestinyAwakenMod::ministerDestinyUpgrade(int count, const Value& ministerId, Reply done) {
    send(11030, {{"UpgradeCount", count}, {"MinisterId", ministerId}}, [=, this](const Value& reply) {
        updateMinisterDestiny(ministerId, reply);
        if (const Value left = reply["RemainPerception"]) roleMod().updateResource("Perceptions", left);
        eventManager().dispatchEvent("minister_destiny_levelUp", reply);
        done(reply);
        eventManager().dispatchEvent("minister_awake_tab_red_point", ministerId);
    });
}

void DestinyAwakenMod::ministerDestinyWakeUpgrade(const Value& ministerId, Reply done) {
    send(11031, {{"MinisterId", ministerId}}, [=](const Value& reply) {
        apply(ministerId, reply, {"DestinyWakeLv"});
        // Only the first entry of the list is taken over.
        if (const Value left = reply["RemainItemList"][1]) itemMod().takeLeft(left);
        eventManager().dispatchEvent("minister_wake_up", reply);
        done(reply);
        eventManager().dispatchEvent("minister_awake_tab_red_point", ministerId);
    });
}

void DestinyAwakenMod::updateMinisterDestiny(const Value& ministerId, const Value& changes) {
    apply(ministerId, changes, {"DestinyLv", "DestinyExp"});
    musicMod().play("academy", 2);
    // Comes after the new level is stored, so that the highest destiny level among the ministers
    // already includes it.
    givingGiftsMod().checkPlayerActionCondition(
        GIVING_GIFTS_TB_TASK_ID::PERCEPTION_LV, Value::list({ministerMod().getMinisterMaxDestinyLv()}));
}
