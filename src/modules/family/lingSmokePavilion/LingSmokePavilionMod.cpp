/*
 * Keeps the player's costumes, works out which costumes may be shown, and decides when the
 * building and a character get a badge. The owned list is taken from the role data at init and
 * changed in place by updateCostumeInfo. The shown rows are built at the first request and kept
 * until init clears them. Upgrade checks combine the owned level, the level table and the item
 * count in the bag.
 */
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"

#include "enum/ITEMTYPE.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/lingSmokePavilion/costumes.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/timed/StageWindow.h"
#include "value/lists.h"

// Any type other than ofMinister is looked up in the harem, so ofWoman and ofMan share one path.
Value wearerOf(int costumeType, const Value& characterId) {
    return tableOr(costumeType == ofMinister ? ministerMod().getMinisterInfo(characterId)
                                             : haremMod().getConcubineInfo(characterId));
}

bool isOnSale(const Value& offer) {
    return offer["InSale"].integer() == 1 && isNowBetween(offer["StartTime"], offer["EndTime"], Edges::opening);
}

void LingSmokePavilionMod::init() {
    login = {};
    owned = tableOr(dataMod().getRoleData("TbRoleCostume"));
    // Costumes at level 0 do not count as owned, so they are dropped before sorting.
    owned.removeIf([](const Value& costume) { return costume["CostumeLv"] == 0; });
    sortTbRoleCostume();
    // Cleared before the call below, which would skip the privileges if shopOpened were left over
    // from the last login.
    badge = {};
    getSetLingSmokePavilionMapRed(dataMod().getTbData()["RoleData"]);
}

Value LingSmokePavilionMod::getRoleCostumeData(int costumeType) const {
    return filtered(owned, {{"CostumeType", costumeType}});
}

Value LingSmokePavilionMod::getRoleCostumeData(int costumeType, const Value& costumeId) const {
    return findRecord(owned, {{"CostumeType", costumeType}, {"CostumeId", costumeId}});
}

void LingSmokePavilionMod::sortTbRoleCostume() const {
    for (Value costume : owned.items())
        if (!costume["SortId"]) costume.set("SortId", getTcCostume(costume["CostumeId"])["SortId"].integer(1));
    sortBy(owned, [](const Value& costume) { return costume["SortId"].integer(); });
}

void LingSmokePavilionMod::updateCostumeInfo(
    const Value& characterId, int costumeType, const Value& costumeId, const Value& costumeLv) const {
    if (!costumeId || !costumeLv) return;
    // The level of the worn costume is also kept on its character, under CurrentCostume by costume
    // id, so both places have to change together.
    const Value worn = costumeType == ofMinister ? ministerCfgMod().getMinisterCurrentCostumeId(characterId).first
                                                 : haremMod().getConcubineCostumeId(characterId).first;
    if (isSameId(worn, costumeId)) wearerOf(costumeType, characterId)["CurrentCostume"].set(costumeId, costumeLv);

    // A known costume keeps its SortId, so the order still holds and sorting is needed only for a
    // new one.
    if (const Value known = findRecord(owned, {{"CostumeId", costumeId}})) return known.set("CostumeLv", costumeLv);
    owned.push({{"CostumeId", costumeId}, {"CostumeType", costumeType}, {"CostumeLv", costumeLv}});
    sortTbRoleCostume();
}

const LingSmokePavilionMod::Shown& LingSmokePavilionMod::shown() const {
    // The filled list doubles as the sign that the work is done. Channel visibility and the open
    // status of the emperors are therefore read once per init.
    if (login.costumes) return login;
    const Value visible = Value::table();
    for (Value id : getCanShowCostumeIdList().items()) visible.set(id, true);
    const bool haveEmperors = dragonEmperorMod().checkDragonEmperorOpenStatus();
    // The rows are removed from a copy, which leaves the table in dataMod whole for other lookups.
    login.costumes = tableOr(dataMod().getTcData("TcCostume").copy());
    login.costumes.removeIf([&](const Value& row) {
        if (!visible[row["CostumeId"]]) return true;
        if (row["UnlockType"] != ofDragonEmperor) return false;
        const Value emperor = row["CfgId"];
        // Emperor rows leave the list in either case. If the feature is open, the first row for
        // each CfgId is kept in ofEmperors.
        if (haveEmperors && !login.ofEmperors[emperor]) login.ofEmperors.set(emperor, row);
        return true;
    });
    return login;
}

Value LingSmokePavilionMod::getCanShowCostumeIdList() const {
    return tableOr(roleMod().getCanSeeByClassCfg(SHOW_CLASS_TYPE::SKIN)["AllCanSee"]);
}

Value LingSmokePavilionMod::getCostumeList(int costumeType, const Value& characterId) const {
    Value ids = Value::table();
    for (Value row : shown().costumes.items())
        if (row["CostumeType"] == costumeType && isSameId(row["CfgId"], characterId)) ids.push(row["CostumeId"]);
    sortBy(ids, [](const Value& id) { return id.integer(); });
    return ids;
}

bool LingSmokePavilionMod::getCostumeUpgradeStatus(const Value& costumeId) const {
    constexpr int usualLimit = 5, usualNeed = 1;
    const Value item = getTcItemUnlockedCostume(costumeId);
    if (!item) return false;
    // A costume that is not owned counts as level 0, so this also tells whether it can be
    // unlocked.
    const std::int64_t level = findRecord(owned, {{"CostumeId", costumeId}})["CostumeLv"].integer();
    if (level >= getCostumeMaxData(costumeId).integer(usualLimit)) return false;
    // The cost stands in the row of the level to be reached: at level 2, the third field of
    // Consume for level 3. If that says 4, four items must be in the bag; without a number, one is
    // enough.
    const Value need = getCostumeLvUpgrade(costumeId, level + 1)["Consume"][3];
    return need.integer(usualNeed) <= itemMod().getItemNum(ITEMTYPE::COSTUME_ITEM, item["ItemId"]);
}

bool LingSmokePavilionMod::getCostumeRedStatus(int costumeType, const Value& characterId) const {
    using namespace VERSION_UNLOCK_FREATURE::LING_SMOKE_PAVILLION;
    // While the system is locked there is no badge, whatever items the player holds.
    if (!versionUnlockMod().getVersionUnlockState(LING_SMOKE_PAVILLION_SYSTEM)) return false;
    for (Value id : getCostumeList(costumeType, characterId).items())
        if (getCostumeUpgradeStatus(id)) return true;
    return false;
}

void LingSmokePavilionMod::getSetLingSmokePavilionMapRed(const Value& record) {
    badge.hasNewGoods = bool(record["CostumeShopRefreshRed"]);
    badge.hasPrivilege = false;
    // Once the shop has been opened, privileges no longer light the badge until the next init,
    // while new goods still do.
    if (badge.shopOpened) return;
    const Value privileges = record["CostumeShopPrivilege"];
    for (Value offer : privileges["PrivilegeList"].items()) {
        const std::int64_t bought = privileges["BuyCount"][offer["PrivilegeId"]][3].integer();
        // An offer counts while it is on sale and not used up: with a limit of 2, one bought still
        // lights the badge, two do not.
        if (isOnSale(offer) && bought < offer["BuyCountLimit"].integer()) badge.hasPrivilege = true;
    }
}
