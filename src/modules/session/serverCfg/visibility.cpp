/*
 * Reshapes tables whose rows say who may see what. One function gathers the marked channel fields
 * of each row into two lists. The other two expect rows that have such lists already, keep those
 * of single editions and fill their lists up from a base row. They change the rows they get, so
 * they need a copy, which `reshaped` gives them.
 */
#include "modules/session/serverCfg/reshape.h"
#include "value/lists.h"

#include <tuple>

namespace {
// A base row has both ids 0, an edition's row has neither 0. A row with just one of them set is
// neither, and the merges drop it.
bool isBase(const Value& row) { return row["AppID"].integer() == 0 && row["RetailId"].integer() == 0; }
bool isOfOneEdition(const Value& row) { return row["AppID"].integer() != 0 && row["RetailId"].integer() != 0; }

bool holds(const Value& list, const Value& sought) {
    for (const Value& item : list.items())
        if (item == sought) return true;
    return false;
}

// What the list lacks of the base row's, then all ascending.
void complete(const Value& list, const Value& base) {
    for (const Value& item : base.items())
        if (!holds(list, item)) list.push(item);
    // Numbers decide first, so 2 comes before 10; the text decides between equal numbers.
    list.sort([](const Value& a, const Value& b) {
        return std::tuple(a.number(), a.text()) < std::tuple(b.number(), b.text());
    });
}

Value editionRows(const Value& rows) {
    const Value kept = Value::table();
    for (const Value& row : rows.items())
        if (isOfOneEdition(row)) kept.push(row);
    sortBy(kept, [](const Value& row) { return std::pair(row["AppID"].integer(), row["RetailId"].integer()); });
    return kept;
}
}

Value splitByVisibility(const Value& rows) {
    const Value split = Value::table();
    for (const Value& row : rows.items()) {
        const Value forAll = Value::table(), forOwner = Value::table(), rest = Value::table();
        for (const auto& [name, value] : row.fields()) {
            // A '*' in its name makes a field a channel. From Id = 7, "1*2" = 1 and "3*4" = 2 come
            // Id = 7, AllCanSee {"1*2"} and OnlyOwnerCanSee {"3*4"}. A channel with another value
            // appears nowhere in the result.
            const bool isChannel = name.text().find('*') != std::string::npos;
            if (!isChannel) rest.set(name, value);
            else if (value == 1) forAll.push(name);
            else if (value == 2) forOwner.push(name);
        }
        rest.merge({{"AllCanSee", forAll}, {"OnlyOwnerCanSee", forOwner}});
        split.push(rest);
    }
    return split;
}

Value mergedByClass(const Value& rows) {
    const Value bases = Value::table();    // by class
    // The first base row of a class counts; later ones are ignored.
    for (const Value& row : rows.items())
        if (isBase(row) && !bases[row["ClassId"]]) bases.set(row["ClassId"], row);
    const Value merged = editionRows(rows);
    for (const Value& row : merged.items()) complete(row.make("AllCanSee"), bases[row["ClassId"]]["AllCanSee"]);
    sortBy(merged, [](const Value& row) { return row["ClassId"].integer(); });
    return merged;
}

Value mergedWithBase(const Value& rows) {
    Value base;
    for (const Value& row : rows.items())
        if (!base && isBase(row)) base = row;
    // Without a base nothing is filtered either: all rows come back in their own order.
    if (!base) return rows;
    const Value merged = editionRows(rows);
    for (const Value& row : merged.items())
        for (const char* list : {"AllCanSee", "OnlyOwnerCanSee"}) complete(row.make(list), base[list]);
    return merged;
}
