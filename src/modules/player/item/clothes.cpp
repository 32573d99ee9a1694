/*
 * Answers which clothes a player may see and still owns, and which sex a costume belongs to.
 * getClothesCfgWithSex builds its list from the configuration: it drops what the class settings do
 * not make visible, sorts the rest into owned, free and paid groups by checkHasClothes and cost,
 * and joins them in that order. A sex that is not given is taken from the role.
 */
#include "enum/ITEMTYPE.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/saintClothes.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "runtime/Switches.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr int forBothSexes = 2;
constexpr int costumeOfMen = 2, costumeOfWomen = 3;    // CostumeType
constexpr int anySex = 3;

// Clothes of one sex that both may wear.
bool isSharedCloth(std::int64_t id) { return (id >= 1029 && id <= 1032) || (id >= 1037 && id <= 1046); }

Value sexOr(const Value& sex) { return sex ? sex : roleMod().getSex(); }
}

// Clothes with a time limit count as owned up to and including ExpireTime; those with IsTimeLimit
// 0 do not expire.
bool ItemCatalogue::checkHasClothes(const Value& clothesId) const {
    const Value clothes = itemMod().getItemInfo(ITEMTYPE::CLOTHES, clothesId);
    return clothes &&
           (clothes["IsTimeLimit"].integer() == 0 || dataMod().getNowTime() <= dateToSec(clothes["ExpireTime"]));
}

Value ItemCatalogue::getItemClothesCfg(const Value& itemId) const {
    return findRecord(dataMod().getTcData("TcItemClothes"), {{"ItemId", itemId}});
}

Value ItemCatalogue::getClothesCfgWithActivityType(const Value& activityType, const Value& sex) const {
    return findRecord(getItemCfg(ITEMTYPE::CLOTHES), {{"ActivityType", activityType}, {"Sex", sexOr(sex)}});
}

Value ItemCatalogue::getClothesCfgWithSex(const Value& givenSex) const {
    const Value sex = sexOr(givenSex), visible = Value::table();
    for (Value id : roleMod().getCanSeeByClassCfg(SHOW_CLASS_TYPE::CLOTHES)["AllCanSee"].items()) visible.set(id, true);
    const bool hasShared = versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ACADEMY::MINISTER_TALENT);

    const Value owned = Value::table(), free = Value::table(), paid = Value::table();
    for (Value row : getItemCfg(ITEMTYPE::CLOTHES).items()) {
        const Value id = row["ItemId"];
        if (!visible[id]) continue;
        // For the asked sex, or a shared id, a row with ActivityType 0 shows once there is a
        // record of it, even an expired one. Other rows must be for both sexes, with the version
        // feature unlocked, and a saint cloth must also pass isSaintClothShown.
        const bool isShown = row["Sex"] == sex || isSharedCloth(id.integer())
                                 ? row["ActivityType"].integer() != 0 || itemMod().getItemInfo(ITEMTYPE::CLOTHES, id)
                                 : row["Sex"] == forBothSexes && hasShared &&
                                       (!isSaintCloth(id.integer()) || isSaintClothShown(id.integer()));
        if (!isShown) continue;
        if (checkHasClothes(id)) owned.push(row);
        else if (row["GoldSilkCost"].integer() > 0) paid.push(row);
        else free.push(row);
    }
    for (const Value& group : {owned, free, paid})
        sortBy(group, [](const Value& row) { return row["ItemId"].integer(); });

    const Value shown = joined({owned, free, paid});
    // The entries count from 1 and the sex from 0, so sex 0 reads entry 1 and sex 1 entry 2.
    const Value newest = switches().i18n["ADD_NEW_EMPEROR_IDS"][sex.integer() + 1];
    for (int at = 1; at <= shown.size(); ++at)
        if (containsId(newest, shown[at]["ItemId"])) {
            // Just the first match moves to the front, ahead of the owned group too.
            shown.insert(1, shown.remove(at));
            break;
        }
    return shown;
}

// The first value says whether one sex is required, the second which: CostumeType 2 gives {true,
// 1}, 3 gives {true, 0}, others {false, 3}. A costume without a row gives two empty values.
std::pair<Value, Value> ItemCatalogue::getCostumeSex(const Value& itemType, const Value& itemId) const {
    if (itemType != ITEMTYPE::COSTUME_ITEM && itemType != ITEMTYPE::COSTUME_ITEM_FRAGMENT) return {false, {}};
    const Value costume = findRecord(dataMod().getTcData("TcCostume"), {{"CostumeId", itemId}});
    if (!costume) return {};
    if (costume["CostumeType"] == costumeOfMen) return {true, 1};
    if (costume["CostumeType"] == costumeOfWomen) return {true, 0};
    return {false, anySex};
}
