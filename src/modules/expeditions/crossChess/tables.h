// The configuration of the climb.
#pragma once
#include "modules/timed/tableRows.h"

namespace crossChess {
// getEntranceRedStatus compares the member count with this to see whether a team still has a free
// seat.
constexpr int teamSize = 3;

inline Value getChestCfgList() { return configTable("TcCrossChessChestCfg"); }
inline Value getChestCfgWithId(const Value& id) { return configRow("TcCrossChessChestCfg", {{"Id", id}}); }
inline Value getCrossChessBuffCfg(const Value& id) { return configRow("TcCrossChessBuffCfg", {{"Id", id}}); }
inline Value getChessTaskCfgWithTaskId(const Value& id) { return configRow("TcCrossChessTaskCfg", {{"TaskId", id}}); }
inline Value getCrossChessNpcCfg(const Value& id) { return configRow("TcCrossChessNpcCfg", {{"Id", id}}); }
inline Value getAffairItemCfg(const Value& id) { return configRow("TcCrossChessAffairItemCfg", {{"Id", id}}); }
// A floor's row also holds the NpcType and NpcNum of the kills that open it from the floor below.
inline Value getFloorCfgWithFloor(const Value& floor) { return configRow("TcCrossChessFloorCfg", {{"Floor", floor}}); }
inline Value getTbCrossChessActiveCfg() { return configTable("TcCrossChessActive"); }
inline Value getCorssChessAutoNpcTypeData(const Value& type) {
    return filtered(configTable("TcCrossChessNpcCfg"), {{"AutoNpcType", type}});
}
// Reads a table that the server sent, not the configuration; it is defined in Subject.cpp.
Value getCrossChessTbData(const char* serverTable);

inline Value getPowerPackageItem() { return {{"itemType", 3}, {"itemId", 69}}; }
// The most power one ten search uses; with less, the search count is the power left.
constexpr std::int64_t getTenExpend() { return 10; }

// Entry 1 is the opening time and entry 2 the closing time, counted from 1, as getActivityStage
// reads them.
inline Value dailyHours() { return dataMod().getEnvCfg("CrossChessDailyTime"); }
// The fallback of 30 serves when the configuration has no value.
inline std::int64_t getChessSearchPowerNumLimit() { return dataMod().getEnvCfg("CrossChessMaxPower").integer(30); }
inline std::int64_t getChessRecoveryPowerNum() { return dataMod().getEnvCfg("CrossChessRecoveryPower").integer(5); }

// In seconds
inline std::int64_t getCrossChessFightCD() { return dataMod().getEnvCfg("CrossChessFightCD").integer(); }
inline std::int64_t getCrossChessHelpCD() { return dataMod().getEnvCfg("CrossChessHelpCD").integer(); }
inline std::int64_t getCrossChessChestOutTime() { return dataMod().getEnvCfg("CrossChessChestOutTime").integer(); }
// The setting is in minutes and may be fractional: 30 gives 1800 seconds, 0.5 gives 30.
inline std::int64_t getChessRecoveryPowerCD() {
    return saturated(dataMod().getEnvCfg("CrossChessRecoveryPowerCD").number(30) * 60);
}
}
