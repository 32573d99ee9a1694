/*
 * Decides which heads, clothes, skins and other show items the player's channel may see. The app
 * and retail ids from the login lead to a channel, and getCanSeeByClassCfg sorts the rows of the
 * class's table by it into ids for all and ids for owners only. A default channel in the tables
 * stands for everywhere, and a switch can overrule the tables for some clothes.
 */
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "modules/data/DataMod.h"
#include "modules/item/ItemMod.h"
#include "modules/login/LoginMod.h"
#include "modules/role/RoleShow.h"
#include "value/lists.h"

#include <algorithm>

namespace {
struct ShowTable {
    int showClass;
    // The table of the class and the column that holds its id, which is not the same in all of
    // them.
    const char *name, *key;
};
constexpr ShowTable showTables[] = {{SHOW_CLASS_TYPE::HEAD_FRAME, "TcShowHeadFrame", "ItemId"},
    {SHOW_CLASS_TYPE::HEAD, "TcShowHead", "ItemId"}, {SHOW_CLASS_TYPE::CLOTHES, "TcShowClothes", "ItemId"},
    {SHOW_CLASS_TYPE::SKIN, "TcShowCostume", "ItemId"}, {SHOW_CLASS_TYPE::EMOJI, "TcShowEmoticons", "ItemId"},
    {SHOW_CLASS_TYPE::EQUIP, "TcShowEquipment", "SuitId"}, {SHOW_CLASS_TYPE::GUARD, "TcShowGuard", "ItemId"},
    {SHOW_CLASS_TYPE::FURNITURN, "TcShowFurniture", "FurnitureId"},
    {SHOW_CLASS_TYPE::BUBBLE, "TcShowBubble", "ItemId"}};

// Clothes that changed places when editions were merged: the new ones are shown to all, the old ones no longer.
struct Merged {
    const char* channel;
    int shown[2], hidden[2];
};
constexpr Merged mergedClothes[] = {{"*en", {165, 166}, {169, 170}}, {"*ru", {165, 166}, {169, 170}},
    {"*union", {165, 166}, {169, 170}}, {"*th", {165, 166}, {167, 174}}};

// Null means that the tables apply unchanged: for other classes, with the switch off, or on a
// channel without an entry.
const Merged* mergedFor(int showClass, const Value& channel) {
    if (showClass != SHOW_CLASS_TYPE::CLOTHES || dataMod().getCtrlCfgValue("MERGE_COSTUME_CONTROL") != 1)
        return nullptr;
    const auto* found =
        std::ranges::find_if(mergedClothes, [&](const Merged& merged) { return channel == merged.channel; });
    return found == std::end(mergedClothes) ? nullptr : found;
}
}

RoleShow::Channel RoleShow::getAppidRetailId() const {
    return {loginMod().getData("appid"), loginMod().getData("retailId")};
}

Value RoleShow::getShowClassIdWithAppid() const {
    const Value rows = dataMod().getTcData("TcChannel");
    const auto [appId, retailId] = getAppidRetailId();
    for (Value row : rows.items())
        if (isSameId(row["AppID"], appId) && isSameId(row["RetailId"], retailId)) return row["Channel"];
    // Without a matching row the first row's channel is used, and the default only if there are no
    // rows.
    return rows[1] ? rows[1]["Channel"] : cfgManager()["enum"]["DEFAULT_SHOW_CLASS_CHANNEL"];
}

Value RoleShow::getCanSeeByClassCfg(int showClass) const {
    const auto* table = std::ranges::find(showTables, showClass, &ShowTable::showClass);
    // An unknown class gives none, not a record with two empty lists.
    if (table == std::end(showTables)) return {};
    const Value everywhere = cfgManager()["enum"]["DEFAULT_SHOW_CLASS_CHANNEL"], channel = getShowClassIdWithAppid();
    const Merged* merged = mergedFor(showClass, channel);

    const Value forAll = Value::table(), forOwners = Value::table();
    for (Value row : dataMod().getTcData(table->name).items()) {
        const Value id = row[table->key], all = row["AllCanSee"], owners = row["OnlyOwnerCanSee"];
        const bool isShown = merged && std::ranges::count(merged->shown, id.integer());
        const bool isHidden = merged && std::ranges::count(merged->hidden, id.integer());
        // A row goes into one list at most, and being visible to all comes first. On "*en", 165 is
        // shown whatever its row says, while 169 loses only its listing under that channel: a
        // listing for everywhere still shows it, and otherwise it may go to the owners.
        if (isShown || containsId(all, everywhere) || (!isHidden && containsId(all, channel))) forAll.push(id);
        else if (containsId(owners, channel) || containsId(owners, everywhere)) forOwners.push(id);
    }
    return {{"AllCanSee", forAll}, {"OnlyOwnerCanSee", forOwners}};
}

Value RoleShow::getRoleImgIdAndSex(const Value& clothesId) const {
    return picked(itemMod().getItemCfg(ITEMTYPE::CLOTHES, clothesId), {"ImgId", "Sex"});
}
