#include "modules/social/love/LoveFurnitureMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LoveRankMod.h"
#include "modules/social/love/LoveTables.h"
#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

namespace {
Value systemFurniture() {
    const Value given = loveTables().getConfigEnvSet("CrossCouplePalaceDefaultFurniture"), records = Value::table();
    for (const Value& entry : joined({given["Bag"], given["Place"]}).items())
        records.push({{"RoleGuid", "system"}, {"FurnitureId", entry[1]}, {"Count", entry[2]}});
    return records;
}

std::int64_t piecesIn(const Value& records) {
    double sum = 0;
    for (const Value& record : records.items()) sum += record["Count"].number();
    return saturated(sum);
}

Value collectionTask(const Value& mapId, std::int64_t taskId) {
    return configRow("TcCrossCoupleMapTask", {{"MapId", mapId}, {"TaskId", taskId}});
}

Value lastClaimed(const Value& mapId) { return lovePalaceMod().getCoupleRole()["PalaceMapTaskStat"][mapId.text()]; }
}

Value LoveFurnitureMod::getFurnitureTable() const { return loveTables().table("TcCrossCoupleFurniture"); }

Value LoveFurnitureMod::getTcCrossCoupleFurnitureType() const {
    return loveTables().table("TcCrossCoupleFurnitureType");
}

Value LoveFurnitureMod::byType(const Value& records) const {
    const Value lists = Value::table();
    for (const Value& record : records.items())
        if (const Value type = typeOf(record["FurnitureId"])) lists.make(type).push(record);
    return lists;
}

bool LoveFurnitureMod::isSystemFurniture(const Value& furnitureId) const {
    return bool(findById(systemFurniture(), "FurnitureId", furnitureId));
}

Value LoveFurnitureMod::getClassFurnitureWithNoSystem(const Value& type) const {
    return filter(getFurnitureTable(),
        [&](const Value& row) { return row["FurnitureType"] == type && !isSystemFurniture(row["FurnitureId"]); });
}

void LoveFurnitureMod::takeLists(const Value& reply) {
    if (const Value owned = reply["FurnitureList"]) kept->owned = joined({owned});
    if (const Value ofPartner = reply["PartnerFurnitureList"]) kept->ofPartner = ofPartner;
}

void LoveFurnitureMod::saveFurnitre(const Value& award) {
    if (!kept->owned) return;
    const Value player = roleMod().getRid(), id = award["ItemId"];
    const Value own = filter(kept->owned, [&](const Value& record) { return isSameId(record["RoleGuid"], player); });
    if (const Value record = findById(own, "FurnitureId", id)) record.add("Count", award["Count"].integer());
    else kept->owned.push({{"RoleGuid", player}, {"FurnitureId", id}, {"Count", award["Count"]}});
}

Value LoveFurnitureMod::ownedWith(Key field, const Value& value) const {
    return filter(kept->owned,
        [&](const Value& record) { return isSameId(getFurnitureCfg(record["FurnitureId"])[field], value); });
}

std::int64_t LoveFurnitureMod::getOwnClassFurnitureCount(const Value& type) const {
    return piecesIn(ownedWith("FurnitureType", type));
}

std::int64_t LoveFurnitureMod::getOwnSomeFurnitureCount(const Value& furnitureId) const {
    return findById(kept->owned, "FurnitureId", furnitureId)["Count"].integer();
}

Value LoveFurnitureMod::ofPalace() const { return joined({kept->owned, kept->ofPartner, systemFurniture()}); }

Value LoveFurnitureMod::getFurniturePalaceData(const Value& furnitureId) const {
    return filter(ofPalace(), [&](const Value& record) { return isSameId(record["FurnitureId"], furnitureId); });
}

std::int64_t LoveFurnitureMod::getFurniturePalaceCount(const Value& furnitureId) const {
    return piecesIn(getFurniturePalaceData(furnitureId));
}

Value LoveFurnitureMod::getFurnitureCollectionTask(const Value& mapId) const {
    const std::int64_t step = std::max<std::int64_t>(lastClaimed(mapId).integer(), 1);
    const Value task = collectionTask(mapId, step);
    return task && isFurnitureCollectionTaskAwardsReceived(mapId, step) ? getNextCollectionTask(mapId, step) : task;
}

Value LoveFurnitureMod::getNextCollectionTask(const Value& mapId, const Value& taskId) const {
    return firstOf({collectionTask(mapId, taskId.integer() + 1), collectionTask(mapId, taskId.integer())});
}

bool LoveFurnitureMod::isFurnitureCollectionTaskAwardsReceived(const Value& mapId, const Value& taskId) const {
    return taskId.integer() <= lastClaimed(mapId).integer();
}

bool LoveFurnitureMod::isTypeAwardsInCollection(const Value& type) const {
    const Value task = getFurnitureCollectionTask(type);
    return task && !isFurnitureCollectionTaskAwardsReceived(type, task["TaskId"]) &&
           getOwnClassFurnitureIdCount(type) >= task["Count"].integer();
}

bool LoveFurnitureMod::isAwardsInCollection() const {
    for (const Value& row : getTcCrossCoupleFurnitureType().items())
        if (isTypeAwardsInCollection(row["FurnitureType"])) return true;
    return false;
}

void LoveFurnitureMod::requestGetFurnitureCollectionAwards(const Value& mapId, const Value& taskId, Reply done) {
    send(22056, {{"MapId", mapId}, {"TaskId", taskId}}, [=](const Value& reply) {
        lovePalaceMod().changeCoupleRole(picked(reply, {"PalaceMapTaskStat"}));
        itemMod().receive(reply["AwardList"]);
        done(reply);
        loveRankMod().setWorldLovePalaceRed();
    });
}
