// What the celadon event gives besides items, as its boxes and effects show it.
#pragma once
#include "value/value.h"

namespace crossCeladon {
// A new list with vitality, score and alliance score in front, as far as they are above 0. None without a list.
Value getCeladonExtraAwardList(
    const Value& awards, const Value& score, const Value& alliesScore = {}, const Value& vitality = {});

// Puts the reply's gains in front of one of its lists.
void showScoreIn(const Value& reply, const char* list);
void showBothScoresIn(const Value& reply, const char* list);

Value scoreEffect(const Value& score);    // an entry for the award effect
}
