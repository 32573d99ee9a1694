// What helps the player find the way: the own marks on the map, and the small map of an area.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"

class SiegeLordMarkMod : public siegeLord::Subject {
public:
    using MapPoint = siegeLord::MapPoint;

    // The limits on their number and their names are the screen's to keep.
    void getSiegeLordAllMarkData(Reply done = {});
    void getSiegeLordMarkData(MapPoint at, const std::string& name, Reply done = {});
    void getSiegeLordDeleteMarkData(MapPoint at, const std::string& name, Reply done = {});
    // Adds the mark, unless the list was never loaded. Without one it removes the first of that name on that tile.
    void updateSiegeLordPointTags(MapPoint at, const Value& mark, const std::string& name = {});
    Value getSiegeLordAreaMark(const Value& areaId) const;    // the marked tiles

    void getSiegeLordAlliesPointStatData(const Value& areaId, Reply done = {});
    Value getCrossSiegeLordPointOwner(const Value& point) const;    // the same record, with the small map's `Owner`
};

inline SiegeLordMarkMod& siegeLordMarkMod() { return module<SiegeLordMarkMod>(); }
