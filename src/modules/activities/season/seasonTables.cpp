/*
 * Looks up the tables and texts of the seasons, exchanging the dan table when the switches name
 * another for the running season. This is decided at each call, so rows should not be kept across
 * a change of season.
 */
#include "modules/activities/season/seasonTables.h"

#include "configs/CfgManager.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"

namespace {
constexpr std::string_view dans = "TcCrossSeasonDan";

std::string danTable() {
    // The first pair that lists the running season wins.
    for (const Value& pair : switches().i18n["TC_CROSS_SEASON_DAN_REAL_NAME"].items())
        if (containsId(pair[1], seasonMod().getNowSeasonGoingId())) return pair[2].text(dans);
    return std::string(dans);
}
}

Value getCrossTcSeasonCfg(std::string_view name) { return dataMod().getTcData(name == dans ? danTable() : name); }

Value getCrossTcSeasonCfg(std::string_view name, const Value& id) {
    const char* key = name == dans ? "DanId" : name == "TcItemClothes" ? "ItemId" : "RedId";
    const Value rows = getCrossTcSeasonCfg(name), row = findRecord(rows, {{key, id}});
    return row ? row : rows[rows.size()];
}

Value seasonText(Key name) { return cfgManager().contents("SEASON")[name]; }
