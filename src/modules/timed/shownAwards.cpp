/*
 * Turns awards and plain gains into lists that can be displayed.
 */
#include "modules/timed/shownAwards.h"

#include "tools/lists.h"
#include "ui/GameUi.h"
#include "value/lists.h"

Value distinctAwards(const Value& lists) {
    const Value distinct = Value::table();
    // Each award is compared with those already kept, so the first of equal ones stays.
    for (const Value& award : flattened(lists).items())
        if (!findRecord(distinct, {{1, award[1]}, {2, award[2]}, {3, award[3]}})) distinct.push(award);
    return distinct;
}

Value withGains(std::initializer_list<Gain> gains, const Value& awards) {
    if (!awards) return {};
    const Value gained = Value::table();
    for (const auto& [specType, count] : gains)
        if (count.number() > 0) gained.push({{"SpecType", specType}, {"Count", count}});
    return joined({gained, awards});
}

void showVitalityGain(double amount) {
    // The effect takes a list of items, so the single gain is wrapped in one.
    const Value gain = {{"AddType", "monopoly_vit"}, {"AddNum", saturated(amount)}};
    gameUi().showNewGettAwardEffect({.itemList = Value::list({gain})});
}
