/*
 * Hands out the destiny and awakening tables and finds single rows in them. Every read goes
 * through getdestinyAwakenTcData, which takes the locked rows out first, so that the highest level
 * found is the highest one open. Awakening rows are also grouped by minister, and the groups are
 * kept between calls.
 */
#include "modules/ministers/destinyAwaken/DestinyTables.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "value/lists.h"

namespace {
constexpr std::string_view destinyTable = "TcMinisterDestinyLv", awakeningTable = "TcMinisterDestinyWakeLv";
}

// The lock is asked for at each read. Tables other than these two come back untouched.
Value DestinyTables::getdestinyAwakenTcData(std::string_view name) const {
    const Value table = dataMod().getTcData(name);
    if (versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ACADEMY::DESTINY_LV_UPAGRADE)) return table;
    if (name == destinyTable) destinyCap.cap(table);
    if (name == awakeningTable) awakeningCap.cap(table);
    return table;
}

void DestinyTables::unlockTables() {
    destinyCap.restore();
    awakeningCap.restore();
}

Value DestinyTables::destinyLvCfg() const { return getdestinyAwakenTcData(destinyTable); }

// The last row must be that of the highest level: if it is 400, level 405 gets the row of 400.
Value DestinyTables::destinyLvCfg(const Value& level) const {
    const Value rows = destinyLvCfg(), last = rows[rows.size()];
    return level.integer() > last["Lv"].integer() ? last : destinyLevels(rows, level);
}

Value DestinyTables::destinyAwakenLvCfg() const { return getdestinyAwakenTcData(awakeningTable); }

Value DestinyTables::awakeningRows(const Value& ministerId) const {
    const Value table = destinyAwakenLvCfg();
    // The size is compared too, as capping and restoring change the number of rows within the same
    // table.
    if (awakenings.table != table || awakenings.size != table.size()) {
        awakenings = {table, Value::table(), table.size()};
        for (Value row : table.items()) awakenings.byMinister.make(row["MinisterId"].integer()).push(row);
    }
    return ministerId ? awakenings.byMinister[ministerId.integer()] : Value();
}

// A minister's rows start at level 0, so nine rows mean level 8.
std::int64_t DestinyTables::destinyAwakenLvCfg(const Value& ministerId) const {
    return awakeningRows(ministerId).size() - 1;
}

Value DestinyTables::destinyAwakenLvCfg(const Value& ministerId, const Value& level) const {
    const Value rows = awakeningRows(ministerId), last = rows[rows.size()];
    return level.integer() > last["Lv"].integer() ? last : findRecord(rows, {{"Lv", level.integer()}});
}

// Looks for exactly this level, without falling back on the highest row as destinyAwakenLvCfg
// does.
Value DestinyTables::getMinisterCardColorId(const Value& ministerId, const Value& awakening) const {
    return findRecord(awakeningRows(ministerId), {{"Lv", awakening}})["CardColorId"];
}
