/*
 * Looks up what a minister's development costs and which books suit him. Most lookups match a
 * field of a table's row, while the skill levels are taken by position. The methods that begin
 * with a minister read his record or his table row first and then follow its values into the other
 * tables.
 */
#include "enum/ITEMTYPE.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
constexpr int otherwisePercent = 20;    // the chance to grow after more failures than the table has

// The row is matched by the field's value, so its place in the table does not matter.
Value rowOf(std::string_view table, Key field, const Value& value) {
    return findRecord(dataMod().getTcData(table), {{field, value}});
}

bool reads(const Value& ministerCfg, const Value& book) {
    const Value levels = ministerCfg["TreasureLevelRange"];
    // Both ends of the range count: with a range of 2 to 4, books of level 2 and 4 are read and
    // one of level 5 is not. The kind of bonus must suit him as well.
    const std::int64_t level = book["ItemLv"].integer();
    return level >= levels[1].integer() && level <= levels[2].integer() &&
           containsId(ministerCfg["TreasureAddTypeList"], book["AddType"]);
}
}

Value MinisterTables::getMinisterLevelCfg(const Value& level, const Value& ministerId) const {
    return rowOf(isSameId(ministerId, SPEC_MINISTER_ID::PRINCE) ? "TcCrownPrinceLv" : "TcMinisterLevel", "Lv", level);
}

Value MinisterTables::getMinisterRankCfg(const Value& rank) const { return rowOf("TcMinisterRank", "Rank", rank); }

Value MinisterTables::getMinisterGradeCfg(const Value& grade) const {
    return rowOf("TcMinisterGrade", "GradeLevel", grade);
}

Value MinisterTables::getMinisterWordCfg(const Value& ministerId) const {
    return rowOf("TcMinisterWord", "MinisterId", ministerId);
}

Value MinisterTables::getMinsiterSpecialCfg(const Value& specialId) const {
    return rowOf("TcMinisterSpecial", "Id", specialId);
}

Value MinisterTables::getSkillCfg() const { return dataMod().getTcData("TcMinisterDrillSkill"); }

Value MinisterTables::getSkillLevelCfg(int level) const {
    // Here the level is the row's position, so the rows must stand in order of level, without
    // gaps.
    return dataMod().getTcData("TcMinisterDrillSkillLevel")[level];
}

Value MinisterTables::getMinisterNextLvSkillPoint(const Value& ministerId) const {
    return nextSkillCosts(ministerMod().getMinisterInfo(ministerId));
}

Value MinisterTables::nextSkillCosts(const Value& minister) {
    const Value levels = dataMod().getTcData("TcMinisterDrillSkillLevel");
    Value costs = Value::table();
    // A skill at the last level has no next row and is left out, so a cost's position does not
    // tell which skill it belongs to. With ten rows, levels 3 and 10 give one cost, that of row 4.
    // The level is bounded before 1 is added.
    for (Value level : minister["DrillSkill"].items())
        if (const Value next = levels[level.within(0, 1000000) + 1]) costs.push(next["Cost"]);
    return costs;
}

Value MinisterTables::getMinisterMaxGrowPointBySuccessTimes(std::int64_t successes) const {
    const Value rows = dataMod().getTcData("TcMinisterGrowPoint");
    if (const Value row = findRecord(rows, {{"GrowTime", successes}})) return row["NeedGrowPoint"];
    // Past the end of the table the last row goes on applying. With five rows, 7 successes need as
    // many points as the fifth row says. A smaller number that has no row gives none, which
    // `canGrow` takes as not ready.
    return successes >= rows.size() ? rows[rows.size()]["NeedGrowPoint"] : Value();
}

Value MinisterTables::getMinisterInfoGrowPercentByFailTimes(std::int64_t failures) const {
    const Value row = rowOf("TcMinisterGrowFail", "GrowFailTime", failures);
    return row ? row["SuccessRate"] : Value(otherwisePercent);
}

Value MinisterTables::getMinisterTreasureList(const Value& ministerId) const {
    const Value cfg = ministerCfgMod().getMinisterCfg(ministerId);
    Value books = Value::table();
    // This walks the item table and not the player's items, so books he does not own are listed
    // too.
    for (Value book : itemMod().getItemCfg(ITEMTYPE::TREASURE_ITEM).items())
        if (reads(cfg, book)) books.push(book);
    sortBy(books, [](const Value& book) { return book["ItemId"].integer(); });
    return books;
}

Value MinisterTables::readersOf(const Value& bookId) const {
    const Value book = itemMod().getItemCfg(ITEMTYPE::TREASURE_ITEM, bookId), readers = Value::table();
    // The ids come in the order in which the roster happens to stand.
    for (const Value& minister : ministerMod().getRoster().items())
        if (reads(ministerCfgMod().getTcMinister(minister["Id"]), book)) readers.push(minister["Id"]);
    return readers;
}
