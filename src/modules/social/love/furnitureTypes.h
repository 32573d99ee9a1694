// The kinds of a palace's furniture.
#pragma once
#include "value/lists.h"

namespace love {
// The numbers run on from 4, so `wallFurniture` is 5 and `musicFurniture` 9. They are compared
// with types from the data: a new name belongs at the end, or it shifts those after it.
enum FurnitureType { carpet = 4, wallFurniture, tiles, wallBlocks, housekeeper, musicFurniture };

// Music furniture stands on the floor as well, so type 9 passes both `isFloorFurnitureType` and
// `isMusicFurnitureType`.
inline Value getFloorFurnitureType() { return Value::list({1, 2, 3, musicFurniture}); }
inline Value getWallFurnitureType() { return Value::list({wallFurniture}); }
inline int getCarpetType() { return carpet; }
inline int getMusicFurnitureType() { return musicFurniture; }

inline bool isFloorFurnitureType(const Value& type) { return containsId(getFloorFurnitureType(), type); }
inline bool isCarpetFurnitureType(const Value& type) { return type == carpet; }
inline bool isWallFurnitureType(const Value& type) { return type == wallFurniture; }
inline bool isTilesFurnitureType(const Value& type) { return type == tiles; }
inline bool isWallBlocksFurnitureType(const Value& type) { return type == wallBlocks; }
inline bool isHousekeeperType(const Value& type) { return type == housekeeper; }
inline bool isMusicFurnitureType(const Value& type) { return type == musicFurniture; }
}
