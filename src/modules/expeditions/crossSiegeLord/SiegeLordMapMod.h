// The lie of the land. Every tile belongs to a terrain: itself alone, or a block of tiles that acts as one place and is
// named by its anchor, the tile with the smallest X and Y. No question here costs more on a larger map.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"

#include <map>
#include <vector>

class SiegeLordMapMod : public siegeLord::Subject {
public:
    using MapPoint = siegeLord::MapPoint;
    using Head = siegeLord::Head;

    // Tiles {X, Y, TerrainId, AreaId, DataRef}. The resource fields of this event hide the tiles below them.
    void dealSiegeLordMap();    // lays those fields
    Value getSiegeLordDynamicPoint(MapPoint at) const;
    Value getSiegeLordPoint(MapPoint at) const;
    Value getCrossSiegeLordAraMapCfg(MapPoint at) const;    // whichever is seen
    enum class TileKind { none, resource, fixed };
    TileKind kindOf(MapPoint at) const;
    Value getSiegeLordAreCfg(MapPoint at) const;    // the row of its kind of terrain
    static MapPoint getCrossSiegeLordMapMinXY() { return {0, 0}; }
    static MapPoint getCrossSiegeLordMapMaxXY();

    // Terrains
    static Value getSplitDataRef(const Value& dataRef);
    MapPoint getSiegeLordSomeTerrainMinPos(MapPoint at) const;    // the anchor
    Value getCrossSiegeLordTerrainAllPoint(MapPoint at) const;
    // What a base camp there would cover
    static std::vector<MapPoint> getSiegeLordBaseCampPoint(const Value& terrainId, MapPoint anchor);
    Head centreOf(MapPoint at, const Value& terrainId) const;
    Head getHeadRealPosXY(MapPoint at) const;
    // A side of its terrain touches one of the player's seat.
    bool getSiegeLordConnectedToLandFlag(MapPoint at) const;

    // The royal city and the base camps
    MapPoint getSiegeLordCityPoint() const;
    Head getSiegeLordCityCenterPoint() const;
    bool getJudgePointIsCity(MapPoint at) const { return at == getSiegeLordCityPoint(); }
    MapPoint getBaseCampPoint() const;    // the player's
    bool getSiegeLordSelfBaseCampFlag(MapPoint at) const;
    // The city, the buildings and the camps, each terrain once: by `DataRef`, and as a list. Without an area, of all.
    std::pair<Value, Value> getCrossSiegeLordAreaShowPoint(const Value& areaId = {}) const;

    // The attack team
    MapPoint getSiegeLordCurPoseData() const;                      // where it stands, else the base camp
    Value getCrossSiegeAtkTeamPoint(const Value& areaId) const;    // its tile, if that lies in the area
    Value getCrossSiegeLordAtkAreaId() const;

private:
    struct Index {
        Value tiles, byDataRef;
    };
    static constexpr int resourceLayer = 0;    // beside the bands of the fixed tiles, which count from 1

    void init() override { indexes.clear(); }
    Value tilesOf(int layer) const;
    Value tilesWith(const Value& dataRef, int layer) const;
    bool isOwned(MapPoint at) const;

    mutable std::map<int, Index> indexes;
};

inline SiegeLordMapMod& siegeLordMapMod() { return module<SiegeLordMapMod>(); }
