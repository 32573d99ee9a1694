/*
 * Turns property records into the lines shown for equipment and suits. Each kind of property has a
 * row in a table that says how its amounts are rounded, which labels name them and what ending
 * follows. The four amounts of a kind become one common line if they look the same, otherwise a
 * line each. Suits take the same path, with a heading put before the lines of each level.
 */
#include "configs/CfgManager.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/propertyRecords.h"
#include "tools/numbers.h"
#include "tools/text.h"
#include "ui/widgets/UiCommon.h"

#include <array>
#include <cmath>

namespace {
struct Part {
    const char* name;
    int labels;    // their place in the text table
    const char* ending;
    double (*shown)(const Value& amount);
};
// The lines come out in this order. Aptitude is rounded down and Attribute up: 12.4 shows as 12 in
// the one and 13 in the other.
constexpr Part parts[] = {
    {"Aptitude", 3, "", [](const Value& amount) { return std::floor(amount.number()); }},
    {"Attribute", 2, "", [](const Value& amount) { return std::ceil(amount.number()); }},
    // Sums of ratios are a little off: 0.7 and 0.1 are to show 8, not 7.99.
    {"AptitudeRatio", 4, "%",
        [](const Value& amount) { return std::floor(getNumFormPrecision(amount.number() * 1000, 6)) / 100; }},
    {"Buff", 1, "%", [](const Value& amount) { return amount[2].number(); }},
};
constexpr int allAttributes = 5;    // the label for all four

Value line(const Part& part, int label, double shown, bool asTemplate) {
    const std::string name = cfgManager().contents("EQUIP_ROOM")["ATTRIBUTE_ENTRY"][part.labels][label].text();
    const std::string number = uiCommon().numberWithSeparator(shown);
    // A template keeps the number apart from the text, as {text with placeholder, number, ending},
    // where the plain form is a single string.
    if (asTemplate) return Value::list({name + ":#+{num}#", number, part.ending});
    return name + ":+" + number + part.ending;
}
}

Value EquipProperties::getAddPropertyStrList(const Value& property, bool asTemplates, bool withZeros) const {
    const Value record = property ? property : zeroProperty(), lines = Value::table();
    for (const Part& part : parts) {
        const Value amounts = record[part.name];
        if (!amounts) continue;
        std::array<double, 4> shown{};
        for (int type = 1; type <= 4; ++type) shown[type - 1] = part.shown(amounts[type]);
        // Compared after rounding: attributes of 4.2, 4.6, 4.9 and 5 all show 5 and share a line.
        // Four zeros are left to the loop below.
        if (shown[0] != 0 && std::ranges::count(shown, shown[0]) == 4) {
            lines.push(line(part, allAttributes, shown[0], asTemplates));
            continue;
        }
        // Amounts that show as zero or less get no line; with withZeros a bare 0 takes the place
        // of each.
        for (int type = 1; type <= 4; ++type)
            if (shown[type - 1] > 0) lines.push(line(part, type, shown[type - 1], asTemplates));
            else if (withZeros) lines.push(0);
    }
    return lines;
}

Value EquipProperties::getSuitAddPropertStringList(const Value& suitId) const {
    const Value heading = cfgManager().contents("EQUIP_ROOM")["WEAR_EQUIP"][7], levels = Value::table();
    for (Value row : equipMod().getTcEquipSuitCfg().items()) {
        if (row["SuitId"] != suitId) continue;
        const Value lines = getAddPropertyStrList(suitProperty(row));
        // Lists count from 1, so this puts the heading ahead of the level's own lines.
        lines.insert(1, extraStringGsub(heading, {{"{num1}", row["SuitLv"]}, {"{num2}", row["MinStage"]}}));
        levels.push(lines);
    }
    return levels;
}
