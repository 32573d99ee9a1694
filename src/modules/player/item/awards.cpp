/*
 * Books awards into the player's state and then tells listeners. A list goes through
 * saveAwardList, a single award through saveAward, and both hand the work to applyAward, which
 * sends resources to the role, many other types to the module that keeps them, and the rest to the
 * plain item count. Storing comes before the item_save event, so a listener reads the new state.
 * Event items are filed under an ActivityId, which a list's caller may supply for awards that lack
 * one.
 */
#include "modules/player/item/awards.h"

#include "enum/ITEMTYPE.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/court/hunt/HuntMod.h"
#include "modules/court/vassal/VassalMod.h"
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/family/travel/TravelMod.h"
#include "modules/games/blissActivity/BlissActivityMod.h"
#include "modules/ministers/minister/MinisterMarksMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/resources.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/dailyTask/DailyTaskMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/garden/GardenMod.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "tools/firstOf.h"
#include "ui/GameUi.h"

namespace {
// The bus writes the event's name into what it carries, and the award may be a table's row.
void tellSaved(const Value& award) {
    const Value told = Value::table();
    told.merge(award);
    eventManager().dispatchEvent("item_save", told);
}

constexpr int ofMinister = 1;      // CostumeType
constexpr int blissScroll = 18;    // an ITEM_ACTIVITY

// The table is walked to its end, since one item can raise several events: 31 matches two rows and
// raises both, as does 14. The caller counts the item first, so listeners find the new number.
void tellEventItem(const Value& award) {
    struct Notice {
        int itemId;
        const char* event;
    };
    static constexpr Notice notices[] = {{7, "update_monopoly_gold_dice_num"}, {6, "update_monopoly_linglongtou_num"},
        {14, "update_tower_lottery_ticket_info"}, {14, "update_nine_tower_redPoint"},
        {31, "update_jade_fish_tokens_num_37_31"}, {31, "update_jade_fish_btn_red_point"},
        {32, "update_jade_fish_btn_red_point"}};
    for (const auto& [itemId, event] : notices)
        if (award["ItemId"] == itemId) eventManager().dispatchEvent(event);
    if (award["ItemId"] == blissScroll && award["Count"].integer() != 0) {
        blissActivityMod().updateBlissResource(award["Count"]);
        eventManager().dispatchEvent("bliss_update_scroll_resource");
    }
}

// The item is counted before the red status is refreshed. A costume without a configuration row is
// still counted, but refreshes nothing.
void saveCostume(const Value& award) {
    itemMod().addItemNum(award["ItemType"], award["ItemId"], award["Count"]);
    const Value costume = lingSmokePavilionMod().getTcCostume(award["ItemId"]);
    if (!costume) return;
    if (costume["CostumeType"] == ofMinister) ministerMarksMod().updateRedStatus(costume["CfgId"]);
    else haremMod().updateRedStatus(costume["CfgId"]);
}

// Gives a new table, so the award passed in keeps its own fields. The id is set after the merge
// and therefore replaces one the award already had.
Value ofEvent(const Value& award, const Value& activityId) {
    const Value item = Value::table();
    item.merge(award);
    item.set("ActivityId", activityId);
    return item;
}

void saveContribution(const Value& award) {
    if (const Value member = allianceMod().getAllianceMember())
        allianceMod().setAllianceMember("TotalDonate", member["TotalDonate"].integer() + award["Count"].integer());
}
}

void ItemMod::saveAwardList(const Value& awards, const Value& activityId) {
    if (awards.size() == 0) return;
    for (Value award : awards.items()) {
        // The bus writes the event's name into the list sent below, so a list that is saved again
        // may hold an entry that is no award.
        if (!award.isTable()) continue;
        // applyAward chooses by ItemType, so an award without one has to be completed first.
        if (!award["ItemType"]) award.merge(getItemInfoDict(award));
        // The list may be a table's, which serves the next event, too: the id is not written into it.
        applyAward(award["ActivityId"] ? award : ofEvent(award, activityId));
        tellSaved(award);
    }
    eventManager().dispatchEvent("item_save", awards);
}

// Expects ItemType to be there already, and ActivityId too for event items: unlike the list
// version it fills in neither.
void ItemMod::saveAward(const Value& award, bool silent) {
    applyAward(award);
    if (!silent) tellSaved(award);
}

void ItemMod::receive(const Value& awards, const Value& activityId) {
    if (awards.size() == 0) return;
    saveAwardList(awards, activityId);
    gameUi().showNewGettAwardEffect({.itemList = awards});
}

void ItemMod::applyAward(const Value& award) {
    const Value type = award["ItemType"], count = award["Count"];
    // A type that names a resource is finished here and does not reach the switch.
    if (const char* resource = resourceOf(type)) return roleMod().addResource(resource, count.integer());
    switch (type.integer()) {
    case ITEMTYPE::EXP: return saveExperience(award);
    case ITEMTYPE::TITLE: return roleMod().addTitle(award["ItemId"]);
    case ITEMTYPE::HEAD_FRAME: return addItemInfo(award);
    case ITEMTYPE::COSTUME_ITEM: return saveCostume(award);
    case ITEMTYPE::MINISTER: return saveMinister(award);
    case ITEMTYPE::CONCUBINE: return saveConcubine(award);
    case ITEMTYPE::INTIMATE: return saveIntimacy(award);
    case ITEMTYPE::PERCEPTION_EXP: return saveDestiny(award);
    case ITEMTYPE::EQUIP: return saveEquipment(award);

    case ITEMTYPE::POWER: return travelMod().saveHpData(award["Extra"]);
    case ITEMTYPE::MORALE: return drillMod().addMorale(count);
    case ITEMTYPE::HUNT_SCORE: return huntMod().addHuntScore(count);
    case ITEMTYPE::FOREIGN_POINT: return vassalMod().addForeignPoint(count);
    case ITEMTYPE::ALLIANCE_CONTRIBUTION: return saveContribution(award);
    case ITEMTYPE::DAILY_ACTIVITY: return dailyTaskMod().addActiveness(count);
    case ITEMTYPE::GARDEN_SCORE: return gardenMod().addGardenScore(count);
    case ITEMTYPE::PALACE_FURNITURE:
        if (lovePalaceMod().isOwnPalaceNow()) loveFurnitureMod().saveFurnitre(award);
        return;

    case ITEMTYPE::ITEM_ACTIVITY:
        addCrossItemActivity(award);
        // An award with LastEvent is counted but raises no notice.
        if (!award["LastEvent"]) tellEventItem(award);
        return;
    case ITEMTYPE::SIEGE_LORD_ITEM:
        // LastEvent wins over the field of the current siege: with LastEvent 9 and FieldId 12 the
        // item is filed under 9, whatever ActivityId it came with.
        return addCrossItemActivity(
            ofEvent(award, firstOf({award["LastEvent"], crossSiegeLordMod().getActivityData()["FieldId"]})));
    case ITEMTYPE::CROSS_REUSABLE_ACTIVITY_ITEM:
    case ITEMTYPE::SAKURA_GARDEN_ITEM:
    case ITEMTYPE::CROSS_PATROL_FEATURE: return addCrossItemActivity(award);
    case ITEMTYPE::MONOPOLY_IMAGE_ITEM: return saveImageItem(award);

    // Their features take them from the reply.
    case ITEMTYPE::ALLIANCE_EXP:
    case ITEMTYPE::SEASON_SCORE:
    case ITEMTYPE::DAN_EXP:
    case ITEMTYPE::MONOPOLY_VIT:
    case ITEMTYPE::HIS_AFFECTION: return;
    }
    // Reached by types that have no case above. A new type with its own store needs a return in
    // the switch, or it is counted here as well.
    addItemNum(type, award["ItemId"], count, award["ExpireTime"], award["IsTimeLimit"]);
}
