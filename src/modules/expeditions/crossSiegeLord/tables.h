// The configuration of the conquest, and what can be answered from it alone.
#pragma once
#include "value/value.h"

#include <optional>
#include <string_view>

namespace siegeLord {
constexpr int vitalityType = 12;    // a `VitType`

// The first row of a configuration table with this id in the table's key field. A text is no number here.
Value getCrossTcSiegeLordCfg(std::string_view table, const Value& id);
Value getCrossTcSiegeLordCfg(std::string_view table);
Value getCrossSiegeLordTbData(std::string_view table);    // of the event's own tables; none before they were fetched
Value getSiegeLordConstantValue(std::string_view name);
std::optional<int> getIsSpecial(const Value& itemType);    // which of the event's five currencies it is

Value terrainRow(const Value& terrainId);
Value itemRow(const Value& itemId);
Value buffRow(const Value& buffId);
Value getSiegeLordNpcCfg(const Value& npcId);
Value getSiegeLordRecoverVit(const Value& vitId = 1);

// Kinds of terrain
Value getSiegeLordTerrainSize(const Value& terrainId);                // {width, height}
double getSiegeLordPlotScaleNum(const Value& terrainId);              // its width, that of the royal city being 1
Value getSiegeLordShowBaseCamp();                                     // those that the base camp lists
std::int64_t getCrossSiegeLordFreeTimeNum(const Value& terrainId);    // how long it is protected once it was taken
Value getCrossSiegeLordTerrainOut(const Value& terrainId);            // {currency, amount} each
Value getCrossSiegeLordAreBuffDes(const Value& terrainId);            // {Desc, AddPercent} each, as lists
Value getSiegeLordNpcData(const Value& terrainId);                    // {SmallHeadId, Name} of those who guard it
Value getSiegeLordOccupationName(const Value& team);

Value text(const char* group, int number);
}
