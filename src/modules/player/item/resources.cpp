/*
 * Translates seven item types into the names of role resources, so that a caller can test for a
 * resource and learn which total to use in one call.
 */
#include "modules/player/item/resources.h"

#include "enum/ITEMTYPE.h"

const char* resourceOf(const Value& itemType) {
    switch (itemType.integer()) {
    case ITEMTYPE::SILVER: return "Silvers";
    case ITEMTYPE::FOOD: return "Grains";
    case ITEMTYPE::SOLDIER: return "Soldiers";
    case ITEMTYPE::GAME_GOLD: return "Golds";
    case ITEMTYPE::PERCEPTION: return "Perceptions";
    case ITEMTYPE::ADD_EQUIP_LV_1: return "EquipmentStuffNormal";
    case ITEMTYPE::ADD_EQUIP_LV_2: return "EquipmentStuffAdvance";
    }
    return nullptr;
}
