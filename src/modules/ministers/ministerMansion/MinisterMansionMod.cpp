/*
 * Keeps the player's mansions and houses and answers look-ups on them. Replies enter through the
 * update methods, and look-ups hand out the stored records themselves, so a change made to one is
 * seen by all who read it. The mansion list of a reply is first only kept; setBuildingListInfo
 * then files it by place.
 */
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"

#include "modules/session/data/DataMod.h"

#include <algorithm>

// Clears everything first, so nothing of an earlier login survives. make ties the two lists to the
// login record, even where it had none.
void MinisterMansionMod::init() {
    login = {};
    renewTables();
    const Value data = dataMod().getTbData()["RoleData"];
    if (!data) return;    // asked for before the login
    login.houses = data.make("TbMinisterHouse");
    login.buildings = data.make("TbMinisterBuilding");
}

// An unknown place gives a table that is not stored, so reads from it find nothing and writes to
// it are lost.
Value MinisterMansionMod::getMansionBuildInfo(const Value& orderId) const {
    return tableOr(orderId ? login.mansions[orderId] : Value());
}

Value MinisterMansionMod::getMinisterMansionHouseInfo(const Value& orderId, const Value& houseId) const {
    return findRecord(getMansionBuildInfo(orderId)["HouseList"], {{"HouseId", houseId}});
}

Value MinisterMansionMod::getAllHouses() const {
    Value houses = Value::table();
    for (Value mansion : login.mansions.items())
        for (Value house : mansion["HouseList"].items()) houses.push(house);
    return houses;
}

// Levels 3 and 12 of the same house in two mansions give 12; a house that stands nowhere gives 0.
std::int64_t MinisterMansionMod::getHouseLv(const Value& houseId) const {
    std::int64_t highest = 0;
    for (Value house : filtered(getAllHouses(), {{"HouseId", houseId}}).items())
        highest = std::max(highest, house["Lv"].integer());
    return highest;
}

Value MinisterMansionMod::getMinisterMansionBuildBuff(const Value& orderId) {
    Value sums = Value::list({0, 0, 0, 0});
    for (Value house : getMansionBuildInfo(orderId)["HouseList"].items()) {
        if (!isOccupied(house)) continue;
        const HouseBuffs info = getMinisterMansionMinisterHouseBuffInfo(
            house["Lv"].integer(), house["HouseRank"].integer(), house["HouseId"]);
        // Each pair is {percentage, type}: {15, 1} and {5, 1} from two houses make the sums {20,
        // 0, 0, 0}.
        for (Value buff : info.buffs.items()) sums.add(buff[2], buff[1]);
    }
    return sums;
}

// Takes only what the reply brings, and a single mansion only together with its place.
void MinisterMansionMod::updateData(const Value& reply, const Value& orderId) {
    if (const Value list = reply["BuildingList"]) kept->buildingList = list;
    if (const Value count = reply["ItemReturnNum"]) kept->itemReturnNum = count;
    if (const Value time = reply["LastChangeTime"]) login.lastChangeTime = time;
    if (const Value mansion = reply["Building"]; mansion && orderId) login.mansions.set(orderId, mansion);
}

void MinisterMansionMod::updateDataHouseData(const Value& reply, const Value& orderId, const Value& houseId) {
    const Value house = getMinisterMansionHouseInfo(orderId, houseId);
    if (!house) return;
    house.merge(picked(reply, {"HouseRank", "HouseRankExp", "MinisterCfgId", "OldHouseRank", "IsNpc"}));
    if (const Value level = reply["HouseLv"]) house.set("Lv", level);
}

void MinisterMansionMod::setBuildingListInfo() {
    // Mansions that the new list lacks must go.
    login.mansions.clear();
    for (Value mansion : kept->buildingList.items())
        if (const Value orderId = mansion["OrderId"]) login.mansions.set(orderId, mansion);
}
