/*
 * Finds rows on costumes, their items and their levels in the game's tables, and adds up what
 * levels bring. Tables are fetched from dataMod at the time of the call, and rows are picked by
 * id, some through the indexes kept in the object. The sums of awards are built in copies, since
 * counts are added in place.
 */
#include "modules/family/lingSmokePavilion/CostumeTables.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/lingSmokePavilion/costumes.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
// Awards are lists of item type, item id and count.
void addTo(Value& total, const Value& awards) {
    if (!total) {
        // A copy, because later awards are added into this list and would otherwise change the
        // counts in the table itself.
        total = awards.copy();
        return;
    }
    for (Value award : awards.items()) {
        // The same item type and id share one entry: {2, 5, 10} followed by {2, 5, 20} leaves {2,
        // 5, 30}.
        const Value same = findRecord(total, {{1, award[1]}, {2, award[2]}});
        if (same) same.add(3, award[3]);
        else total.push(award.copy());
    }
}
}

Value CostumeTables::getTcCostume(const Value& costumeId) const {
    return costumes(dataMod().getTcData("TcCostume"), costumeId);
}

bool CostumeTables::checkIsDragonEmperorCostume(const Value& costumeId) const {
    return getTcCostume(costumeId)["UnlockType"] == ofDragonEmperor;
}

Value CostumeTables::getTcItemClothes(const Value& imageId) const {
    return findRecord(dataMod().getTcData("TcItemClothes"), {{"ImgId", imageId}});
}

Value CostumeTables::getTcItemCostumeMaterial(const Value& itemId) const {
    return findRecord(dataMod().getTcData("TcItemCostumeMaterial"), {{"ItemId", itemId}});
}

Value CostumeTables::getTcItemUnlockedCostume(const Value& costumeId, const Value& itemId) const {
    const Value table = dataMod().getTcData("TcItemUnlockCostume");
    // Without an item id the index by costume answers. With one, the first row in table order that
    // matches either id is taken.
    if (!itemId) return unlockItems(table, costumeId);
    for (Value row : table.items())
        if (isSameId(row["CostumeId"], costumeId) || isSameId(row["ItemId"], itemId)) return row;
    return {};
}

Value CostumeTables::getMinisterType(const Value& characterId, int kind) const {
    return kind == consorts ? haremMod().getConcubineCfg(characterId)["ConcubineType"]
                            : ministerCfgMod().getTcMinister(characterId)["MinisterType"];
}

Value CostumeTables::getCostumeMaxData(const Value& costumeId) const {
    // The limit is read from the row that the index finds for the costume, whatever its level.
    return firstLevels(dataMod().getTcData("TcCostumeLv"), costumeId)["CostumeLvLimit"];
}

Value CostumeTables::getCostumeLvUpgrade(const Value& costumeId, const Value& level) const {
    return findRecord(dataMod().getTcData("TcCostumeLv"), {{"CostumeId", costumeId}, {"CostumeLv", level}});
}

CostumeTables::Upgrade CostumeTables::getCostumeUpgradeCfg(const Value& costumeId, const Value& level) const {
    Upgrade upgrade;
    for (Value row : filtered(dataMod().getTcData("TcCostumeLv"), {{"CostumeId", costumeId}}).items()) {
        // Rows above the level are skipped rather than ending the loop, so the sums do not depend
        // on the order of rows. The cost does: it is overwritten by each row taken and ends as
        // that of the last one.
        if (row["CostumeLv"].integer() > level.integer()) continue;
        addTo(upgrade.awards, row["AwardsList"]);
        upgrade.strengthenLv += row["AddStrengthenLv"].integer();
        upgrade.consume = row["Consume"];
    }
    return upgrade;
}

CostumeTables::Step CostumeTables::getCostumeUpgradeCfg2(const Value& costumeId, const Value& level) const {
    const Value row = getCostumeLvUpgrade(costumeId, level), awards = row["AwardsList"];
    // The count of the first award, and whether the second award is a HEAD_ITEM.
    return {awards[1][3].integer(), row["AddStrengthenLv"].integer(), awards[2][1] == int(ITEMTYPE::HEAD_ITEM)};
}
