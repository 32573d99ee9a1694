/*
 * Passes on what drill replies have in common to the role, items, drill and ministers. Gold and
 * items come as the new amount, not as a difference, so a missing field means that nothing is to
 * be changed.
 */
#include "modules/court/drill/replies.h"

#include "enum/ITEMTYPE.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

void drill::takeGold(const Value& reply) {
    if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
}

void drill::takeItem(SpecialItem item, const Value& reply) {
    if (const Value left = reply["RemainCount"]) itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, item, left);
}

void drill::takeBattle(const Value& reply) {
    drillMod().updateDrillStatus(reply["DrillStatus"]);
    drillMod().updateBattleRecord(reply["DrillBattleRecord"]);
}

// The attacker comes from drillMod, so a caller has to store the reply there first.
void drill::beginFight() { ministerMod().lockMinisterDrillStatus(drillMod().getAttackerId()); }
