/*
 * Finds tiles of the map and the terrains they make up. Fixed tiles lie in tables cut into bands
 * by x, resource fields in one layer of their own, which dealSiegeLordMap must fill before they
 * are found. Tiles of one terrain share a DataRef, which also spells its anchor, so lookups go
 * from a point to its tile, then to the anchor or to all tiles. Ownership, borders, head positions
 * and camps are worked out from these.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"

#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "tools/lists.h"
#include "tools/text.h"

using namespace siegeLord;
using namespace SIEGE_LORD::TERRAIN_CFG;

namespace {
constexpr int bandWidth = 6;

// Bands count from 1: x from 0 to 5 is band 1, x from 6 to 11 band 2. The number is also the end
// of the table's name in tilesOf.
int bandOf(int x) { return x / bandWidth + 1; }
std::string tileKey(MapPoint at) { return "x" + std::to_string(at.x) + "y" + std::to_string(at.y); }

struct Extent {
    int width, height;
};

// Both sides are held between 1 and 64, which bounds the loops over a terrain's tiles.
Extent extentOf(const Value& terrainId) {
    constexpr int longestSide = 64;
    const Value size = getSiegeLordTerrainSize(terrainId);
    return {size[1].within(1, longestSide), size[2].within(1, longestSide)};
}

// An empty DataRef counts as none, so callers can test the result alone.
Value dataRefOf(const Value& tile) { return tile["DataRef"] == "" ? Value() : tile["DataRef"]; }
}

void SiegeLordMapMod::dealSiegeLordMap() {
    const Value fields = cfg().make("TerrainPointsMap");
    Value picture = 1;
    for (const Value& row : getCrossSiegeLordTbData("TbCrossSiegelordMap").items()) {
        // A picture holds for the rows after it until another comes: ImgId 3, none, 5 gives 3, 3,
        // 5. The order of the rows therefore matters.
        if (row["ImgId"]) picture = row["ImgId"];
        const Value tile = picked(row, {"X", "Y", "AreaId", "DataRef"});
        tile.merge({{"Type", 4}, {"TerrainId", RESOURCES}, {"PicId", picture}});
        if (const MapPoint at = MapPoint::of(row)) fields.set(tileKey(at), tile);
    }
    // tilesWith rebuilds an index only when the layer's table differs, and fields added to the
    // same table might not show as that. Dropping the index makes the next lookup build it anew.
    indexes.erase(resourceLayer);
}

Value SiegeLordMapMod::tilesOf(int layer) const {
    if (layer == resourceLayer) return cfg()["TerrainPointsMap"];
    // Past the last band there is no table to ask for. With a side of 149 the highest x is 148, in
    // band 25, so 26 gives none.
    if (layer > bandOf(getCrossSiegeLordMapMaxXY().x)) return {};
    return getCrossTcSiegeLordCfg("TcCrossSiegelordMap" + std::to_string(layer));
}

Value SiegeLordMapMod::tilesWith(const Value& dataRef, int layer) const {
    Index& index = indexes[layer];
    // The index is built at a layer's first use and again if its table was exchanged. Tiles
    // without a DataRef are left out.
    if (const Value tiles = tilesOf(layer); tiles != index.tiles) {
        index = {tiles, Value::table()};
        for (const Value& tile : tiles.items())
            if (const Value ref = dataRefOf(tile)) index.byDataRef.make(ref.text()).push(tile);
    }
    return index.byDataRef[dataRef.text()];
}

Value SiegeLordMapMod::getSiegeLordDynamicPoint(MapPoint at) const { return tilesOf(resourceLayer)[tileKey(at)]; }
Value SiegeLordMapMod::getSiegeLordPoint(MapPoint at) const {
    return at ? tilesOf(bandOf(at.x))[tileKey(at)] : Value();
}

Value SiegeLordMapMod::getCrossSiegeLordAraMapCfg(MapPoint at) const {
    // A resource field hides a fixed tile at the same point; kindOf keeps the same order.
    const Value field = getSiegeLordDynamicPoint(at);
    return field ? field : getSiegeLordPoint(at);
}

SiegeLordMapMod::TileKind SiegeLordMapMod::kindOf(MapPoint at) const {
    return getSiegeLordDynamicPoint(at) ? TileKind::resource : getSiegeLordPoint(at) ? TileKind::fixed : TileKind::none;
}

Value SiegeLordMapMod::getSiegeLordAreCfg(MapPoint at) const {
    return terrainRow(getCrossSiegeLordAraMapCfg(at)["TerrainId"]);
}

MapPoint SiegeLordMapMod::getCrossSiegeLordMapMaxXY() {
    constexpr int usualSide = 149;
    const Value size = getSiegeLordConstantValue("CROSS_SIEGE_LORD_MAP_SIZE");
    return MapPoint::at(size[1].integer(usualSide) - 1, size[2].integer(usualSide) - 1);
}

Value SiegeLordMapMod::getSplitDataRef(const Value& dataRef) {
    const Value parts = Value::table();
    for (const std::string& part : split(dataRef.text(), ":")) parts.push(part);
    return parts;
}

MapPoint SiegeLordMapMod::getSiegeLordSomeTerrainMinPos(MapPoint at) const {
    const Value parts = getSplitDataRef(getCrossSiegeLordAraMapCfg(at)["DataRef"]);
    // A DataRef of "12:30" gives the anchor (12, 30) for each tile that carries it. If it yields
    // no point, the tile asked for is its own anchor.
    const MapPoint anchor = MapPoint::at(parts[1], parts[2]);
    return anchor ? anchor : at;
}

// A terrain reaches no further than into the next band on either side.
Value SiegeLordMapMod::getCrossSiegeLordTerrainAllPoint(MapPoint at) const {
    const Value tile = getCrossSiegeLordAraMapCfg(at), ref = dataRefOf(tile);
    if (!ref) return tile ? Value::list({tile}) : Value::table();
    if (getSiegeLordDynamicPoint(at)) return joined({tilesWith(ref, resourceLayer)});
    const int band = bandOf(at.x);
    const Value inBand = tilesWith(ref, band);
    const auto [width, height] = extentOf(tile["TerrainId"]);
    // A full count means that no tile lies in another band, which saves two lookups. A terrain 3
    // by 3 from x 4 has only 6 of its 9 tiles in band 1, so band 2 is searched as well.
    if (inBand.size() == width * height) return joined({inBand});
    return joined({inBand, band > 1 ? tilesWith(ref, band - 1) : Value(), tilesWith(ref, band + 1)});
}

std::vector<MapPoint> SiegeLordMapMod::getSiegeLordBaseCampPoint(const Value& terrainId, MapPoint anchor) {
    const auto [width, height] = extentOf(terrainId);
    std::vector<MapPoint> covered;
    for (int x = 0; x < width; x++)
        for (int y = 0; y < height; y++) covered.push_back({anchor.x + x, anchor.y + y});
    return covered;
}

Head SiegeLordMapMod::centreOf(MapPoint at, const Value& terrainId) const {
    const MapPoint anchor = getSiegeLordSomeTerrainMinPos(at);
    const auto [width, height] = extentOf(terrainId);
    // Halves are wanted: from x 10 a width of 3 has its centre at 11, a width of 2 at 10.5.
    return {anchor.x + (width - 1) / 2.0, anchor.y + (height - 1) / 2.0};
}

Head SiegeLordMapMod::getHeadRealPosXY(MapPoint at) const {
    const Value tile = getCrossSiegeLordAraMapCfg(at);
    // A resource field has its head on the anchor, even if it covers several tiles.
    if (tile["TerrainId"] == RESOURCES) return Head::of(getSiegeLordSomeTerrainMinPos(at));
    return dataRefOf(tile) ? centreOf(at, tile["TerrainId"]) : Head::of(at);
}

// A terrain is noted as owned by any one of its tiles.
bool SiegeLordMapMod::isOwned(MapPoint at) const {
    const Value owned = cfg()["myOwnerT"];
    for (const Value& tile : getCrossSiegeLordTerrainAllPoint(at).items())
        if (owned[MapPoint::of(tile).key()]) return true;
    return false;
}

bool SiegeLordMapMod::getSiegeLordConnectedToLandFlag(MapPoint at) const {
    const Value tile = getCrossSiegeLordAraMapCfg(at);
    if (!tile) return false;
    const auto [left, top] = getSiegeLordSomeTerrainMinPos(at);
    const auto [width, height] = extentOf(tile["TerrainId"]);
    // Looks along the four sides just outside the terrain. For 2 by 2 at (10, 20) these are x 9
    // and 12, then y 19 and 22; a corner such as (9, 19) does not connect.
    for (int y = top; y < top + height; y++)
        if (isOwned({left - 1, y}) || isOwned({left + width, y})) return true;
    for (int x = left; x < left + width; x++)
        if (isOwned({x, top - 1}) || isOwned({x, top + height})) return true;
    return false;
}

MapPoint SiegeLordMapMod::getSiegeLordCityPoint() const {
    constexpr int middle = 73;
    const Value city = cfg()["Royal"];
    return MapPoint::at(city["X"].integer(middle), city["Y"].integer(middle));
}

Head SiegeLordMapMod::getSiegeLordCityCenterPoint() const { return centreOf(getSiegeLordCityPoint(), CITY); }

MapPoint SiegeLordMapMod::getBaseCampPoint() const {
    MapPoint own;
    // The loop runs to the end, so the last camp of this seat counts. Without one the point stays
    // unset, and getSiegeLordCurPoseData hands that on.
    for (const Value& camp : cfg()["Strongholds"].items())
        if (isSameId(camp["Owner"], seat())) own = MapPoint::of(camp);
    return own;
}

bool SiegeLordMapMod::getSiegeLordSelfBaseCampFlag(MapPoint at) const {
    const MapPoint anchor = getSiegeLordSomeTerrainMinPos(at);
    // Camps are compared by anchor, so any tile of the camp will do. The owner is matched with the
    // player's SeatId, or with Owner if there is none.
    for (const Value& camp : cfg()["Strongholds"].items())
        if (MapPoint::of(camp) == anchor) return isSameId(camp["Owner"], role()[role()["SeatId"] ? "SeatId" : "Owner"]);
    return false;
}

std::pair<Value, Value> SiegeLordMapMod::getCrossSiegeLordAreaShowPoint(const Value& areaId) const {
    const Value byDataRef = Value::table(), inOrder = Value::table();
    for (const Value& point :
        joined({Value::list({cfg()["Royal"]}), cfg()["BuildingPoints"], cfg()["Strongholds"]}).items()) {
        // Without a DataRef the key is made in the same form from the point, such as "12:30". The
        // first with a key is kept, so the city goes before buildings and those before camps. No
        // area id means all areas.
        const std::string ref = dataRefOf(point).text(point["X"].text() + ":" + point["Y"].text());
        if ((areaId && point["AreaId"] != areaId) || byDataRef[ref]) continue;
        byDataRef.set(ref, point);
        inOrder.push(point);
    }
    return {byDataRef, inOrder};
}

MapPoint SiegeLordMapMod::getSiegeLordCurPoseData() const {
    const MapPoint team = siegeLordTeamMod().getSieLordAtkTeamsPosData();
    return team ? team : getBaseCampPoint();
}

Value SiegeLordMapMod::getCrossSiegeAtkTeamPoint(const Value& areaId) const {
    const Value tile = getCrossSiegeLordAraMapCfg(siegeLordTeamMod().getSieLordAtkTeamsPosData());
    // The tile comes back only if the attacking team stands in the area asked for.
    return tile["AreaId"] == areaId ? tile : Value();
}

Value SiegeLordMapMod::getCrossSiegeLordAtkAreaId() const {
    return getCrossSiegeLordAraMapCfg(siegeLordTeamMod().getSieLordAtkTeamsPosData())["AreaId"];
}
