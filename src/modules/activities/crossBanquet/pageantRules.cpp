/*
 * Answers questions about pageants from configuration tables and the server records it is handed;
 * it keeps no player state. The settled dan leads through two tables to a pageant type, the type
 * selects the stages, and the stages together with the attendance tell whether an award is still
 * due.
 */
#include "modules/activities/crossBanquet/pageantRules.h"

#include "modules/session/data/DataMod.h"
#include "value/lists.h"

Value getCrossTcBanquetCfg(std::string_view table, const Value& id) {
    // Each table is searched by its own key column. `at` throws for a table that is not listed, so
    // a new one must be added here first.
    static const std::map<std::string_view, const char*> keys{{"TcCrossSeasonPageant", "PageantType"},
        {"TcCrossSeasonPageantStage", "StageId"}, {"TcCrossSeasonDan", "DanId"},
        {"TcCrossSeasonConstantAward", "VastDan"}};
    return findRecord(dataMod().getTcData(table), {{keys.at(table), id}});
}

const char* Hosting::left() const {
    enum { normal = 1, advanced = 2 };
    return type == normal ? "NormalPageantCount" : type == advanced ? "AdvancePageantCount" : nullptr;
}

Hosting getBanquetTypeAndStatus(const Value& constantRole) {
    const std::int64_t dan = constantRole["SettleSeasonDan"].integer();
    if (dan <= 0) return {};
    const Value bigDan = getCrossTcBanquetCfg("TcCrossSeasonDan", dan)["VastDan"];
    const std::int64_t type = getCrossTcBanquetCfg("TcCrossSeasonConstantAward", bigDan)["PageantType"].integer();
    // A dan that leads to type 2, with a count of 0 for its `VastDan`, gives {2, false}.
    return {type, type > 0 && constantRole["ConstantDanDict"][bigDan].integer() > 0};
}

Value getBanquetTypeStageCfg(const Value& type) {
    return filtered(dataMod().getTcData("TcCrossSeasonPageantStage"), {{"PageantType", type.integer()}});
}

bool hasUnclaimedStage(const Value& pageant, const Value& claimed) {
    const Value stages = getBanquetTypeStageCfg(pageant["PageantType"]);
    // If the attendance has reached stage 3 and two claims are recorded, 2 < 3 leaves one to
    // claim.
    return claimed.size() < lastReached(stages, "AttendNum", pageant["AttendCount"]);
}

Value getSeatInfo(const Value& seats, const Value& seatNum) {
    const Value guests = filtered(seats, {{"SeatNum", seatNum}});
    // The last match wins. Lists count from 1, so without a match index 0 finds nothing and the
    // empty record is returned.
    return tableOr(guests[guests.size()]);
}

Value sortBanquetHotTask(Value stages) {
    // The pair compares status first and index only on a tie: {0, 5} comes before {1, 2}.
    sortBy(stages, [](const Value& stage) { return std::pair(stage["status"].integer(), stage["index"].integer()); });
    return stages;
}
