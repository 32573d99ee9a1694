/*
 * Answers questions about maps, points, events, people and progress awards from the configuration
 * tables. It keeps no state: each call looks its rows up anew, and the map and quick travel
 * answers also depend on the player's current level or VIP level.
 */
#include "modules/family/travel/TravelTables.h"

#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
Value rowOf(const std::string& table, const Value& id) { return findRecord(dataMod().getTcData(table), {{"Id", id}}); }
}

Value TravelTables::getTravelMapCfgList() const { return dataMod().getTcData("TcTravelMap"); }

Value TravelTables::getTravelMapCfg(const Value& id) const {
    const Value row = rowOf("TcTravelMap", id);
    // The upgrade row of the player's level may hold other ways for this map. Without them the
    // table's own row is returned, so callers must not change it.
    const Value ways = roleMod().getRoleUpgrade(roleMod().getRoleInfo("RoleLv")).row["TravelMapUpdate"][id];
    if (!row || !ways) return row;
    // The points are replaced on a copy, which leaves the table's row as it is for other levels.
    // Of each way only its first element becomes a point.
    const Value changed = row.copy(), points = Value::table();
    for (const Value& way : ways.items()) points.push(way[1]);
    changed.set("Points", points);
    return changed;
}

Value TravelTables::getTravelPointCfg(const Value& pointId) const { return rowOf("TcTravelPoint", pointId); }

Value TravelTables::getTravelEventCfg(const Value& eventType, const Value& id) const {
    // The event type decides which table is searched; a type without a table gives none.
    const Value table = cfgManager()["envset"]["TRAVEL_EVENT_CFG_TB_NAME"][eventType];
    return table ? rowOf(table.text(), id) : Value();
}

Value TravelTables::getTravelEventAllCfg(const Value& eventType, const Value& eventId) const {
    return findRecord(dataMod().getTcData("TcTravelEventAll"), {{"EventType", eventType}, {"EventId", eventId}});
}

Value TravelTables::getTravelNpcCfg(const Value& npcId) const { return rowOf("TcNpc", npcId); }

std::string TravelTables::getBeautyFavorabilityName(std::int64_t favourability) const {
    // There are two names only: 0 reads the first, while 1 and 500 both read the second.
    return cfgManager().contents("TRAVEL")["FAVORABILITY_NAME"][getBeautyFavorabilityTag(favourability)].text();
}

Value TravelTables::getTravelProgressAwardList() const {
    // Joined into a list of its own first, so that sorting does not reorder the table data.
    const Value rows = joined({dataMod().getTcData("TcTravelProgressAward")});
    sortBy(rows, [](const Value& row) { return row["Progress"].integer(); });
    return rows;
}

Value TravelTables::getTravelProgressCfg(const Value& id) const { return rowOf("TcTravelProgressAward", id); }

Value TravelTables::getUnlockQuickTravelList() const {
    return {{"LimitLv", dataMod().getEnvCfg("ToPointTravelTimesLevel").integer(14)},
        {"LimitVip", dataMod().getEnvCfg("ToPointTravelTimesVipLv").integer(1)}};
}

bool TravelTables::getUseQuickTravelCardStatus() const {
    const Value limits = getUnlockQuickTravelList();
    // Reaching a limit exactly is enough. With the defaults, level 14 will do at VIP 0, while
    // level 13 needs VIP 1.
    return roleMod().getRoleInfo("RoleLv").integer() >= limits["LimitLv"].integer() ||
           roleMod().getVipLv() >= limits["LimitVip"].integer();
}
