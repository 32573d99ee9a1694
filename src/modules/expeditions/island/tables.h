// The island's configuration tables, constants and limits.
#pragma once
#include "modules/timed/vitality.h"

#include <optional>

namespace island {
inline constexpr int sceneCount = 3, cellCount = 30, bossCount = 3;
inline constexpr int pvpNpc = 1, pvpPlayers = 2;    // `PvpCfgId`

// The row of a table "TcCrossIsland..." with this id. No id names no row.
Value getTcCrossIslandCfg(std::string_view table, const Value& id);
Value getTcCrossIslandCfg(std::string_view table);
Value getIslandConstant(std::string_view name);    // none for an unknown name

// Searching and helping each take a vitality of their own.
enum VitId { byTime = 1, forGold, forItem };
inline constexpr int usualFullVit = 30;
constexpr int vitType = 7, assistVitType = 8;
inline Value vitRow(VitId way) { return getCommonVit(vitType, way); }
inline Value assistVitRow(VitId way) { return getCommonVit(assistVitType, way); }

std::int64_t getIslandPvpAssistLimit();           // helpers against one target that is no guard of the island
std::int64_t getIslandAssistRedemptionCount();    // helpers for one captive
std::int64_t getIslandRedemptionHelpNum();        // captives for whom help may be asked at a time
std::int64_t getIslandtDayLimit();                // of the roster
std::int64_t getIslandtRoleNumLimit();
Value getIslandCaptureMinisterLimit();
Value getIslandTreasureAffairDayLimitCount();
Value getIslandGoldAssistNeedGold();
std::int64_t getIslandGoldAssistLimit();
std::int64_t getIslandAssistFightVitAdd();

Value getIsLandRedempCfg(const Value& fightPower);    // the last row for a power that no range holds
std::optional<std::int64_t> getIslandFightRecoverTime(const Value& moment);    // server seconds; none once it is past
}
