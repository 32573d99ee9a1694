// Six dice that show one of the thirteen results of the moon dice.
#pragma once
#include <optional>
#include <vector>

namespace dice {
struct Throw {
    std::vector<int> faces;
    int showNum;    // how many of them make up the figure
};
std::optional<Throw> getDicePointTable(long long rule);    // none for a rule that does not exist

inline constexpr int chances = 100000;
int ruleOf(long long chance);    // from 1 to `chances`
}
