/*
 * Looks up the contest's configuration, mostly as one row found by a key field. Tables that go by
 * a count fall back to their last row, so a count past the end still gets one. The level helpers
 * read the level table as a whole, and ratesOf gathers an academy's numbers into a struct ready
 * for calculation.
 */
#include "modules/expeditions/crossContend/tables.h"

#include "modules/expeditions/crossContend/CrossContendMod.h"
#include "modules/timed/vitality.h"
#include "tools/firstOf.h"

namespace crossContend {
namespace {
// The last row is found by the table's length, so the rows must be numbered from 1 without gaps.
Value lastRow(const char* table) { return configTable(table)[configTable(table).length()]; }

// With rows for 1 to 5, a value of 7 finds no row of its own and gets row 5.
Value rowOrLast(const char* table, Key field, const Value& value) {
    return firstOf({configRow(table, {{field, value}}), lastRow(table)});
}
}

Value getCrossContendCommonVit(const Value& vitType, const Value& vitId) { return getCommonVit(vitType, vitId); }

Value getCrossContendCollegeCfg(const Value& academyType) {
    return configRow("TcCrossContendAcademy", {{"AcademyType", academyType}});
}

Value getCrossContendTcCrossContendPatience(const Value& ministerRank) {
    return configRow("TcCrossContendPatience", {{"Rank", ministerRank}})["Patience"];
}

Value getCrossContendTcCrossContendFragment(const Value& id) {
    return configRow("TcCrossContendFragment", {{"Id", id}});
}

Value getCrossContendTcCrossContendRelive(const Value& deaths) {
    return rowOrLast("TcCrossContendRelive", "Deaths", deaths);
}

Value leavePrice(std::int64_t nthLeave) { return rowOrLast("TcCrossContendLeaveConsume", "Count", nthLeave); }

Value getCrossContendActivityRankLimit() {
    return configRow("TcActivityLimitCfg", {{"ActivityType", CrossContendMod::activityType}})["OtherLimit"]["RankLv"];
}

Value getCrossContendStudyLvCfg(const Value& level) {
    return configRowOrAll("TcCrossContendStudyLv", "StudyLv", level);
}

Value getCrossContendStudyMaxLv() { return lastRow("TcCrossContendStudyLv"); }

// Checks each row, so their order doesn't matter. If StudyLv 3 has DeferMinLv 1 and StudyLv 4 has
// DeferMinLv 2, level 1 gives 3 and level 2 gives 4. The result stays empty when no row admits the
// level.
Value getCanAttackCrossContendStudyLv(std::int64_t level) {
    Value highest;
    for (const Value& row : getCrossContendStudyLvCfg().items())
        if (row["DeferMinLv"].integer() <= level && (!highest || row["StudyLv"].integer() > highest.integer()))
            highest = row["StudyLv"];
    return highest;
}

Value getUnlockRechargeCfg() { return configTable("TcUnlockRecharge"); }

// Both fields have to match, so a price that is listed only under another product finds nothing.
Value getCrossContendchargeInfo(const Value& amount) {
    return configRow("TcRecharge", {{"ProductId", "5"}, {"Amount", amount}});
}

Rates ratesOf(const Value& academyType) {
    const Value row = getCrossContendCollegeCfg(academyType);
    return {row["WisdomOutput"].number(), row["ItemPatienceCost"].number(), row["SettlementInterval"].number()};
}
}
