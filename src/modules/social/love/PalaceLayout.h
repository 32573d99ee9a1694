// What stands in a palace, by kind. The elements are those of the layout, in its order:
// {FurnitureId, ClientInfo: {fill: the cells that it covers, touchGridKey: the one by which it is held}}.
#pragma once
#include "modules/social/love/furnitureTypes.h"

namespace love {
inline constexpr int furnitureElement = 1;    // `ElementType`; all others are visitors

struct RoomSize {
    std::int64_t width, length;    // in units of the grid
};
inline RoomSize sizeOf(const Value& row) { return {row["Width"].integer(), row["Length"].integer()}; }

// Of the palace that is shown. Where only one can stand, the last counts.
class PalaceLayout {
public:
    explicit PalaceLayout(const Value& palaceMap);

    Value getPlaceFurniture() const { return placed; }
    Value getClassPlaceFurniture() const;    // by type
    Value getPlaceFloorFurniture() const { return all(isFloorFurnitureType); }
    Value getPlaceCarpetFurniture() const { return all(isCarpetFurnitureType); }
    Value getPlaceWallFurniture() const { return all(isWallFurnitureType); }
    Value getPlaceTilesFurniture() const { return last(isTilesFurnitureType); }
    Value getPlaceWallBlocksFurniture() const { return last(isWallBlocksFurnitureType); }
    Value getHousekeeperFurniture() const { return last(isHousekeeperType); }

    using Test = bool (*)(const Value& type);
    Value all(Test isOfKind) const;
    void seatHousekeepers(bool canBeHeld) const;    // those who came without a cell

private:
    Value last(Test isOfKind) const;

    Value placed;
};

// A palace that is only looked at. Where only one can stand, the first counts.
class PalaceShot {
public:
    explicit PalaceShot(const Value& snapshot);

    Value getShotPalaceId() const { return record["PalaceId"]; }
    Value getShotPalaceCfg() const;
    RoomSize getShotPalaceSizeUnit() const { return sizeOf(getShotPalaceCfg()); }
    Value getShotPalaceFloorFurniture() const { return layout.all(isFloorFurnitureType); }
    Value getShotPalaceCarpetFurniture() const { return layout.all(isCarpetFurnitureType); }
    Value getShotPalaceWallFurniture() const { return layout.all(isWallFurnitureType); }
    Value getShotPalaceTilesFurniture() const { return layout.all(isTilesFurnitureType)[1]; }
    Value getShotPalaceWallBlocksFurniture() const { return layout.all(isWallBlocksFurnitureType)[1]; }
    Value getShotPalaceHousekeeperFurniture() const { return layout.all(isHousekeeperType)[1]; }

private:
    Value record;
    PalaceLayout layout;
};
}
