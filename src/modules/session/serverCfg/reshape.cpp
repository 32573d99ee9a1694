/*
 * Brings the server's row lists into the shapes that the built-in tables have. `reshaped` finds
 * the table's name in `forms` and hands a copy of the rows to the function listed there. These
 * functions are therefore free to sort, strip or rewrite the rows in place, and several return the
 * very list they were given. Whoever adds one needs only a new entry in `forms`.
 */
#include "modules/session/serverCfg/reshape.h"

#include "value/lists.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace {
// NAN marks what does not read as a number, and becomes none here, so that no NAN gets into a
// table.
Value numberOf(const Value& value) {
    const double number = value.number(NAN);
    return std::isnan(number) ? Value() : Value(number);
}

// {name, value, id}, ascending by id
Value environment(const Value& rows) {
    const Value triples = Value::table();
    for (const Value& row : rows.items()) {
        if (row["OnlyServer"] != 0) continue;
        // A number that does not read leaves none in the second place of its triple; `namedValues`
        // later passes over such a triple.
        const bool isNumber = row["ValueType"] == "int" || row["ValueType"] == "float";
        triples.push(
            Value::list({row["EnvKey"], isNumber ? numberOf(row["EnvValue"]) : row["EnvValue"], numberOf(row["Id"])}));
    }
    // The third place is the id, as lists count from 1. The order matters: of two triples with one
    // name, the higher id wins when the table is serialised.
    sortBy(triples, [](const Value& triple) { return triple[3].number(); });
    return triples;
}

// ItemType 3 with ItemId 1001 gives the key "_3_1001"; a later row with the same pair replaces the
// earlier one.
Value itemShows(const Value& rows) {
    const Value items = Value::table();
    for (const Value& row : rows.items())
        items.set("_" + row["ItemType"].text() + "_" + row["ItemId"].text(),
            picked(row, {"OrderId", "ShowTabId", "TypeTags", "ProductType"}));
    return items;
}

Value groupedBy(const char* field, const Value& rows) {
    const Value groups = Value::table();
    for (const Value& row : rows.items()) groups.make(row[field]).push(row);
    return groups;
}

Value skillLevels(const Value& rows) {
    const Value levels = groupedBy("SkillType", rows);
    // The groups hold these same rows, so the fields vanish there, too. It has to follow the
    // grouping, which needs SkillType.
    for (const Value& row : rows.items()) {
        row.set("SkillType", {});
        row.set("Id", {});
    }
    return levels;
}

// Each point learns which points lead to it.
Value travelMap(const Value& rows) {
    const Value leading = Value::table();
    for (const Value& row : rows.items()) {
        const Value points = row["Points"];
        for (int at = 1; at <= points.size(); ++at) {
            // A point may come as a table whose first item is the point itself; the row keeps just
            // that item.
            if (points[at].isTable()) points.set(at, points[at][1]);
            const Value ids = leading.make(points[at]);
            // Looking at the last id is enough, since a row adds its ids in one go: row 5 with the
            // points 7 and 7 enters 5 under 7 once.
            if (ids[ids.size()] != row["Id"]) ids.push(row["Id"]);
        }
    }
    // This needs a pass of its own, because a later row may lead to an earlier one.
    for (const Value& row : rows.items()) row.set("PrePoints", tableOr(leading[row["Id"]]));
    return rows;
}

// The fields lose their names, so their order in the list is the format.
Value dungeonPoints(const Value& rows) {
    const Value points = Value::table();
    for (const Value& row : rows.items())
        points.set(row["Id"].text(), Value::list({row["NpcId"], row["NextPointId"], row["Awards"], row["ArmyNum"]}));
    return points;
}

Value dinnerDresses(const Value& rows) {
    // An entry goes only if its second and third items are both 0: {4, 0, 0} is removed, {4, 0, 5}
    // stays.
    for (const Value& row : rows.items())
        row["AddComprehensive"].removeIf([](const Value& add) { return add[2] == 0 && add[3] == 0; });
    return rows;
}

Value contendMap(const Value& rows) {
    const Value fields = Value::table();
    // X 3 and Y 12 give "x3y12"; the letters keep 1, 12 apart from 11, 2.
    for (const Value& row : rows.items()) fields.set("x" + row["X"].text() + "y" + row["Y"].text(), row);
    return fields;
}

Value ascending(const Value& rows) {
    sortBy(rows, [](const Value& row) { return row["Id"].integer(); });
    return rows;
}

struct Form {
    std::string_view table;
    Value (*of)(const Value& rows);
};
constexpr Form forms[] = {
    {"ConfigEnvSet", environment},
    {"ConfigEnvSet_Old", [](const Value&) { return Value::table(); }},
    {"TcItem", itemShows},
    {"TcMinister", ascending},
    {"TcPowerSkillLev", skillLevels},
    {"TcTravelMap", travelMap},
    {"TcHuntMonsterInfo", [](const Value& rows) { return groupedBy("SceneId", rows); }},
    {"TcDungeonPoint", dungeonPoints},
    {"TcVassalStateUpgrade", [](const Value& rows) { return groupedBy("VassalStateId", rows); }},
    {"TcDinnerDress", dinnerDresses},
    {"TcContendMap", contendMap},
    {"TcShowClass", mergedByClass},
    {"TcShowTitle", mergedWithBase},
    {"TcShowHeadFrame", splitByVisibility},
    {"TcShowHead", splitByVisibility},
    {"TcShowClothes", splitByVisibility},
    {"TcShowEmoticons", splitByVisibility},
    {"TcShowCostume", splitByVisibility},
    {"TcShowEquipment", splitByVisibility},
    {"TcShowGuard", splitByVisibility},
    {"TcShowFurniture", splitByVisibility},
    {"TcShowBubble", splitByVisibility},
};
}

Value reshaped(std::string_view table, const Value& rows) {
    const auto* form = std::ranges::find(forms, table, &Form::table);
    // A table without a form comes back uncopied, so the result shares its rows with the caller.
    return form == std::end(forms) ? rows : form->of(rows.copy());
}
