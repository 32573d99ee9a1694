// Tables as they lie in the client's resources.
#pragma once
#include "value/value.h"

#include <string>

// The path has no extension. A table that cannot be read is empty, and told of.
Value readTable(const std::string& path);

// Tables name what is decided elsewhere; this puts the values in place:
//   "ITEMTYPE.CLOTHES"      a member of the enumerations, as a value or as a key
//   "HALF_W-120"            a place on the content area
//   {"env": "FriendApplyTimeLimit", "default": 7}      a setting of the server, as it stands now
// A row that needs a setting which the server does not give is left out.
void resolveNames(const Value& table);
