/*
 * Counts goods in a map by the texts of type and id. All changes go through add(), which keeps
 * zeros out, and comparison, difference and hasAll() rely on that.
 */
#include "Holdings.h"

#include "enum/ITEMTYPE.h"

#include <algorithm>

Holdings Holdings::of(const Court& court) {
    Holdings all;
    for (const int type : {ITEMTYPE::SILVER, ITEMTYPE::FOOD, ITEMTYPE::SOLDIER, ITEMTYPE::GAME_GOLD,
             ITEMTYPE::ADD_EQUIP_LV_1, ITEMTYPE::ADD_EQUIP_LV_2})
        all.add(type, 0, court.count(type, 0));
    for (const char* list : {"TbItem", "CrossActivityItem"})
        for (const Value& item : court.block(list).items())
            all.add(item["ItemType"], item["ItemId"], item["Count"].integer());
    return all;
}

Holdings Holdings::ofAwards(const Value& awards) {
    Holdings all;
    // A single award is wrapped into a list of one: in {3, 0, 50} the first entry is a number, in
    // a list of awards it is a table.
    for (const Value& award : (awards[1].isTable() || !awards ? awards : Value::list({awards})).items())
        if (award["ItemType"]) all.add(award["ItemType"], award["ItemId"], award["Count"].integer());
        else all.add(award[1], award[2], award[3].integer());
    return all;
}

Holdings Holdings::operator-(const Holdings& other) const {
    Holdings difference = *this;
    // What only the other one has becomes negative.
    for (const auto& [item, count] : other.counts) difference.add(item.first, item.second, -count);
    return difference;
}

bool Holdings::hasAll(const Holdings& other) const {
    const Holdings more = *this - other;
    // Equal counts have left no entry: 5 against 5 passes, 3 against 5 leaves -2 and fails.
    return std::ranges::all_of(more.counts, [](const auto& entry) { return entry.second > 0; });
}

std::ostream& operator<<(std::ostream& out, const Holdings& holdings) {
    for (const auto& [item, count] : holdings.counts)
        out << '[' << item.first << ' ' << item.second << "] " << count << ' ';
    return out << (holdings.counts.empty() ? "nothing" : "");
}

void Holdings::add(const Value& type, const Value& id, std::int64_t count) {
    const std::pair item{type.text(), id.text()};
    // A new entry starts at 0. One that comes to 0 must go, or equal holdings would differ.
    if ((counts[item] += count) == 0) counts.erase(item);
}
