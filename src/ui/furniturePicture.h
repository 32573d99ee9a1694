// The pictures of a palace's furniture, as it stands, hangs or lies in the room.
#pragma once
#include "value/value.h"

std::string furniturePicture(const Value& furnitureId);
std::string usualFurniturePicture(const Value& furnitureType);    // for one that has no picture of its own
