// Costumes by the character they belong to.
#pragma once
#include "value/value.h"

#include <vector>

struct CostumeGroup {
    Value characterId;
    Value costumes;    // by `SortId`
};

// The last characters come first, but before them those for whom one of the offered costumes is.
std::vector<CostumeGroup> groupedByCharacter(const Value& costumes, const Value& offeredIds);
