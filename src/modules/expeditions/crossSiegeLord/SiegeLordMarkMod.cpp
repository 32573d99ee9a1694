/*
 * Sends the player's map marks to the server and keeps the held list in step with the replies. The
 * marks live in role()["PointTags"], which getSiegeLordAreaMark matches against the map. The small
 * map's data lies in activity(), so getCrossSiegeLordPointOwner finds owners once
 * getSiegeLordAlliesPointStatData has been answered.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordMarkMod.h"

#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"

void SiegeLordMarkMod::getSiegeLordAllMarkData(Reply done) {
    if (!isTruce()) sendAndTake(20216, {}, done);
}

void SiegeLordMarkMod::getSiegeLordMarkData(MapPoint at, const std::string& name, Reply done) {
    if (isTruce()) return;
    send(20217, {{"Point", at.pair().json()}, {"Name", name}}, [=, this](const Value& reply) {
        if (const Value mark = reply["PointTag"]) updateSiegeLordPointTags(at, mark);
        done(reply);
    });
}

void SiegeLordMarkMod::getSiegeLordDeleteMarkData(MapPoint at, const std::string& name, Reply done) {
    if (isTruce()) return;
    send(20218, {{"Point", at.pair().json()}, {"Name", name}}, [=, this](const Value& reply) {
        updateSiegeLordPointTags(at, {}, name);
        done(reply);
    });
}

// A given mark is appended without comparing it with those already held. The removal needs both
// tile and name to match, since one tile may carry several marks.
void SiegeLordMarkMod::updateSiegeLordPointTags(MapPoint at, const Value& mark, const std::string& name) {
    const Value marks = role()["PointTags"];
    if (!marks.isTable()) return;
    if (mark) return marks.push(mark);
    for (const auto& [position, one] : marks.fields())
        if (MapPoint::of(one) == at && one["Name"].text() == name) {
            marks.remove(position);
            // Leave at once, for the removal has changed the list that the loop walks.
            return;
        }
}

// Marks on tiles the map has no row for are skipped, and a tile with two marks is listed twice.
Value SiegeLordMarkMod::getSiegeLordAreaMark(const Value& areaId) const {
    const Value tiles = Value::table();
    for (const Value& mark : role()["PointTags"].items())
        if (const Value tile = siegeLordMapMod().getCrossSiegeLordAraMapCfg(MapPoint::of(mark));
            tile && tile["AreaId"] == areaId)
            tiles.push(tile);
    return tiles;
}

void SiegeLordMarkMod::getSiegeLordAlliesPointStatData(const Value& areaId, Reply done) {
    sendClearing("showMapFlag", 20219, {{"AreaId", areaId}}, [done](const Value& reply) {
        activity().set("alliesPointStat", reply["PointStat"]);
        activity().set("smallMapBuildingPoints", reply["BuildingPoints"]);
        activity().set("StrongholdsData", reply["Strongholds"]);
        done(reply);
    });
}

Value SiegeLordMarkMod::getCrossSiegeLordPointOwner(const Value& point) const {
    const MapPoint at = MapPoint::of(point);
    // The test of `at` keeps a point without a position from matching a building that has none
    // either.
    for (const Value& building : activity()["smallMapBuildingPoints"].items())
        if (at && MapPoint::of(building) == at) point.set("Owner", building["Owner"]);
    return point;
}
