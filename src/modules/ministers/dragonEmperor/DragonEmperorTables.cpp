/*
 * Looks up rows of the dragon-emperor configuration. Each query fetches its table by name from the
 * data module when it is called and keeps nothing between calls. Lookups of one row go through
 * findRecord, lookups of several through filtered, and whole tables are handed out as they are.
 * Overloads without arguments give the whole list, and those with arguments narrow it down.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorTables.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
Value table(std::string_view name) { return tableOr(dataMod().getTcData(name)); }

// The rows themselves, in a list that may be put in order
Value rowsOf(std::string_view name) { return joined({table(name)}); }
}

Value DragonEmperorTables::getTcItemDragonEmperor(const Value& itemId) const {
    return findRecord(table("TcItemDragonEmperor"), {{"ItemId", itemId}});
}

Value DragonEmperorTables::getTcDragonEmperor() const { return table("TcDragonEmperor"); }

// An unknown minister gives an empty value, and checkIsInTcDragonEmperor relies on that being
// false.
Value DragonEmperorTables::getTcDragonEmperor(const Value& ministerId) const {
    return findRecord(getTcDragonEmperor(), {{"MinisterId", ministerId}});
}

Value DragonEmperorTables::getSortTcDragonEmperor() const {
    // sortBy reorders the list it is given, so it gets the separate list from rowsOf. Sorting the
    // result of table() would change the order that getTcDragonEmperor promises to keep.
    const Value rows = rowsOf("TcDragonEmperor");
    sortBy(rows, [](const Value& row) { return row["OrderId"].integer(); });
    return rows;
}

Value DragonEmperorTables::getTcDragonEmperorStrengthen(const Value& ministerId) const {
    return filtered(table("TcDragonEmperorStrengthen"), {{"MinisterId", ministerId}});
}

Value DragonEmperorTables::getTcDragonEmperorStrengthen(const Value& ministerId, const Value& lv) const {
    return findRecord(table("TcDragonEmperorStrengthen"), {{"MinisterId", ministerId}, {"Lv", lv}});
}

// Reads only the first entry of a row's NeedItem, where position 1 is the item type and position 2
// the item id. With a first entry of {7, 301}, type 7 and id 301 find that row. The first match in
// table order wins, and no match gives an empty value.
Value DragonEmperorTables::getMinisterIdWithItem(const Value& itemType, const Value& itemId) const {
    for (Value row : table("TcDragonEmperorStrengthen").items()) {
        const Value needed = row["NeedItem"][1];
        if (isSameId(needed[1], itemType) && isSameId(needed[2], itemId)) return row["MinisterId"];
    }
    return {};
}

Value DragonEmperorTables::getTcDragonEmperorLegendSection(const Value& ministerId) const {
    const Value sections = filtered(table("TcDragonEmperorLegendSection"), {{"MinisterId", ministerId}});
    sortBy(sections, [](const Value& section) { return section["SectionId"].integer(); });
    return sections;
}

// Unlike the other single-row lookups here, a miss comes back as an empty table.
Value DragonEmperorTables::getTcDragonEmperorLegendSection(const Value& ministerId, const Value& sectionId) const {
    return tableOr(
        findRecord(table("TcDragonEmperorLegendSection"), {{"MinisterId", ministerId}, {"SectionId", sectionId}}));
}

Value DragonEmperorTables::getTcDragonEmperorLegendTask(const Value& ministerId, const Value& sectionId) const {
    return filtered(table("TcDragonEmperorLegendTask"), {{"MinisterId", ministerId}, {"SectionId", sectionId}});
}

Value DragonEmperorTables::getTcDragonEmperorPersonAchieve() const {
    const Value first = Value::table();
    // A row is kept only if its task type is not in the result yet. Types 5, 5, 8, 5 give the
    // first and the third row.
    for (Value row : table("TcDragonEmperorPersonAchieve").items())
        if (!findRecord(first, {{"TaskType", row["TaskType"]}})) first.push(row);
    return first;
}

Value DragonEmperorTables::getTcDragonEmperorPersonAchieve(const Value& taskType) const {
    return filtered(table("TcDragonEmperorPersonAchieve"), {{"TaskType", taskType}});
}

Value DragonEmperorTables::getTcDragonEmperorSpecialRecruitAchieve() const {
    return table("TcDragonEmperorSpecialRecruitAchieve");
}

Value DragonEmperorTables::getTcDragonEmperorSpecialRecruitAchieve(const Value& ministerId) const {
    return filtered(getTcDragonEmperorSpecialRecruitAchieve(), {{"MinisterId", ministerId}});
}

Value DragonEmperorTables::getSpecialRecruitMinisters() const {
    const Value rows = getTcDragonEmperorSpecialRecruitAchieve(), ids = Value::table();
    // Positions count from 1, so the walk runs from size() down to 1. A repeated minister keeps
    // the place of the last row: ids 11, 12, 11 give 11, 12.
    for (int at = rows.size(); at > 0; --at)
        if (const Value id = rows[at]["MinisterId"]; !containsId(ids, id)) ids.push(id);
    return ids;
}

Value DragonEmperorTables::getTcDragonEmperorTotalRecruitAchieve() const {
    return table("TcDragonEmperorTotalRecruitAchieve");
}

// The class comes first here, while the method of the same name in EquipHandbookMod takes the task
// type first. Both are plain Values, so the compiler does not notice a swap.
Value DragonEmperorTables::getAchievementTaskTypeCfg(const Value& classId, const Value& taskType) const {
    return findRecord(table("TcTaskType"), {{"ClassId", classId}, {"TaskType", taskType}});
}

Value DragonEmperorTables::getTcBadge() const { return table("TcBadge"); }

Value DragonEmperorTables::getTcBadgeForBadgeId(const Value& badgeId) const {
    return findRecord(getTcBadge(), {{"BadgeId", badgeId}});
}

Value DragonEmperorTables::getTcDragonEmperorBadgeAchieveLv() const { return table("TcDragonEmperorBadgeAchieveLv"); }

Value DragonEmperorTables::getTcDragonEmperorBadgeAchieveLv(const Value& lv) const {
    return findRecord(getTcDragonEmperorBadgeAchieveLv(), {{"Lv", lv}});
}
