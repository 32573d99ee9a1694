/*
 * Decides what this client's channel may show. The app and retail ids pick a row of `TcChannel`,
 * its channel name is then looked for in the visibility lists of each show table. `getCanSeeCfg`
 * instead takes the ids straight to a row of `TcShowClass`. While `MERGE_COSTUME_CONTROL` is 1,
 * both ways adjust their result by the tables of constants below, each by its own. The remaining
 * methods read looks, theme and badges from the item configuration and the role data.
 */
#include "modules/player/role/RoleShow.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "value/lists.h"

#include <algorithm>
#include <span>

namespace {
// Stands in for the ids of the login when `BUILDVER` is off. A language is looked up from the top,
// so a second entry for it would have no effect.
struct TestChannel {
    const char* language;
    int appId, retailId;
};
constexpr TestChannel testChannels[] = {{"zh-tw", 1012, 2}, {"ja-jp", 1015, 2}, {"ko-kr", 1013, 2}, {"en", 1030, 2},
    {"es-es", 1030, 2}, {"pt-pt", 1030, 2}, {"th-la", 1033, 2}, {"vi-vn", 1036, 154}, {"ru-ru", 1035, 1},
    {"id-id", 1036, 1}, {"ms-my", 1036, 2}, {"hi-in", 1037, 1}, {"de-de", 1038, 10001}, {"fr-fr", 1038, 20001},
    {"it-it", 1038, 30001}, {"pl-pl", 1038, 40001}, {"tr-tr", 1038, 1}, {"ar-sa", 2000, 3}};

// Both ids have to match, and the first such row wins.
Value rowOf(const Value& rows, const RoleShow::Channel& channel) {
    for (Value row : rows.items())
        if (isSameId(row["AppID"], channel.appId) && isSameId(row["RetailId"], channel.retailId)) return row;
    return {};
}

// `key` is the column that holds the id, which differs for equipment and furniture. A class
// without an entry here gets no answer from `getCanSeeByClassCfg`.
struct ShowTable {
    int showClass;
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
    // Compared as a whole with the channel's name; the star is part of the name and no wildcard.
    const char* channel;
    int shown[2], hidden[2];
};
constexpr Merged mergedClothes[] = {{"*en", {165, 166}, {169, 170}}, {"*ru", {165, 166}, {169, 170}},
    {"*union", {165, 166}, {169, 170}}, {"*th", {165, 166}, {167, 174}}};

// The same for the lists of whole apps.
struct Replaced {
    // In lists of this class the id `from` gives its place to `to`. Within one table no `to` may
    // be the `from` of a later entry of the same class, or an id would be changed twice.
    int showClass, from, to;
};
using namespace SHOW_CLASS_TYPE;
constexpr int westernApps[] = {1030, 1031, 1032, 1035, 1038}, thaiApp = 1033;
constexpr Replaced western[] = {{CLOTHES, 169, 165}, {CLOTHES, 170, 166}, {HEAD, 309, 304}};
constexpr Replaced thai[] = {{CLOTHES, 162, 103}, {CLOTHES, 151, 104}, {CLOTHES, 152, 157}, {CLOTHES, 163, 160},
    {CLOTHES, 167, 166}, {CLOTHES, 174, 165}, {HEAD, 308, 304}, {HEAD, 305, 306}};

std::span<const Replaced> replacedIn(std::int64_t appId) {
    if (appId == thaiApp) return thai;
    if (std::ranges::count(westernApps, appId)) return western;
    return {};
}

bool isMerged() { return dataMod().getCtrlCfgValue("MERGE_COSTUME_CONTROL") == 1; }

// Null means that nothing is to be adjusted: another class, merging switched off, or a channel
// without an entry. Otherwise the pointer leads into the constant table and stays valid.
const Merged* mergedFor(int showClass, const Value& channel) {
    if (showClass != SHOW_CLASS_TYPE::CLOTHES || !isMerged()) return nullptr;
    const auto* found =
        std::ranges::find_if(mergedClothes, [&](const Merged& merged) { return channel == merged.channel; });
    return found == std::end(mergedClothes) ? nullptr : found;
}
}

// A build with `BUILDVER` uses the ids of the login. Otherwise the language decides: "en" gives
// 1030 and 2, "zh-cn" with `ISOVERSEASVS` gives 1012 and 4, and a language found nowhere gives
// 1010 and 9.
RoleShow::Channel RoleShow::getAppidRetailId() const {
    if (switches().BUILDVER) return {loginMod().getData("appid"), loginMod().getData("retailId")};
    // Developers see what the players of their language see.
    const std::string& language = switches().LANGUAGE;
    const auto* found = std::ranges::find_if(testChannels, [&](const auto& one) { return language == one.language; });
    if (found != std::end(testChannels)) return {found->appId, found->retailId};
    if (language == "zh-cn" && switches().ISOVERSEASVS) return {1012, 4};
    return {1010, 9};
}

Value RoleShow::getRowOfChannel(const Value& rows) const { return rowOf(rows, getAppidRetailId()); }

// A channel without a row of its own borrows the first row, as lists count from 1. The configured
// default is left for an empty table.
Value RoleShow::getShowClassIdWithAppid() const {
    const Value rows = dataMod().getTcData("TcChannel"), own = getRowOfChannel(rows);
    const Value row = own ? own : rows[1];
    return row ? row["Channel"] : cfgManager()["enum"]["DEFAULT_SHOW_CLASS_CHANNEL"];
}

Value RoleShow::getCanSeeByClassCfg(int showClass) const {
    const auto* table = std::ranges::find(showTables, showClass, &ShowTable::showClass);
    if (table == std::end(showTables)) return {};
    // An id listed under the default channel is visible in every channel, so both names are looked
    // for below.
    const Value everywhere = cfgManager()["enum"]["DEFAULT_SHOW_CLASS_CHANNEL"], channel = getShowClassIdWithAppid();
    const Merged* merged = mergedFor(showClass, channel);

    const Value forAll = Value::table(), forOwners = Value::table();
    for (Value row : dataMod().getTcData(table->name).items()) {
        const Value id = row[table->key], all = row["AllCanSee"], owners = row["OnlyOwnerCanSee"];
        const bool isShown = merged && std::ranges::count(merged->shown, id.integer());
        const bool isHidden = merged && std::ranges::count(merged->hidden, id.integer());
        // The order decides. A shown id goes to all whatever its lists say. Hiding only cancels
        // the client's own channel: an id listed for everywhere still goes to all, and one listed
        // for owners still goes to them. With "*en", 165 is therefore always for all, while 169
        // listed for all only under "*en" is not. No row lands in both lists.
        if (isShown || containsId(all, everywhere) || (!isHidden && containsId(all, channel))) forAll.push(id);
        else if (containsId(owners, channel) || containsId(owners, everywhere)) forOwners.push(id);
    }
    return {{"AllCanSee", forAll}, {"OnlyOwnerCanSee", forOwners}};
}

Value RoleShow::getCanSeeCfg(const Value& classId) const {
    const Value rows = filtered(dataMod().getTcData("TcShowClass"), {{"ClassId", classId}});
    const Value row = getRowOfChannel(rows).copy();
    // The substitute row is returned as it is, without the replacements below.
    if (!row) return rowOf(rows, {1010, 1}).copy();
    if (!isMerged()) return row;
    const Value ids = row["AllCanSee"];
    // Entries of other classes are skipped by the loop's condition. In app 1030 a clothes list of
    // 12, 169, 170 becomes 12, 165, 166; every id keeps its position.
    for (const auto& [showClass, from, to] : replacedIn(getAppidRetailId().appId.integer()))
        for (int at = 1; classId == showClass && at <= ids.size(); ++at)
            if (ids[at] == from) ids.set(at, to);
    return row;
}

Value RoleShow::getRoleImgIdAndSex(const Value& clothesId) const {
    return picked(itemMod().getItemCfg(ITEMTYPE::CLOTHES, clothesId), {"ImgId", "Sex"});
}

Value RoleShow::getThemeId() const { return dataMod().getRoleData("TbRole")["AmbienceId"]; }

Value RoleShow::getRoleBadgeDict() const { return dataMod().getRoleData("TbRole")["BadgeDict"]; }

// An id without a badge configuration changes nothing. The dictionary is keyed by the type as
// text, so there is one badge for each type.
void RoleShow::updateRoleBadgeDict(const Value& badgeId) {
    if (const Value badge = dragonEmperorMod().getTcBadgeForBadgeId(badgeId))
        dataMod().getRoleData("TbRole").make("BadgeDict").set(badge["BadgeType"].text(), badge["BadgeId"]);
}
