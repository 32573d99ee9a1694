// The configuration tables and the texts of the seasons.
#pragma once
#include "value/value.h"

// The table "TcCrossSeasonDan", "TcItemClothes" or "TcCrossSeasonCelebrationRed". An edition may have other dans for
// the running season.
Value getCrossTcSeasonCfg(std::string_view name);
// Its row of that id. For an id that it lacks it is the last row, so what lies beyond the top counts as the top.
Value getCrossTcSeasonCfg(std::string_view name, const Value& id);

Value seasonText(Key name);
