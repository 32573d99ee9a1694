/*
 * Draws a result by weight and makes up six faces that fit it. ruleOf turns a chance into a rule,
 * and getDicePointTable builds the faces, unshuffled, with those of the figure in front.
 */
#include "modules/games/gambling/dice.h"

#include "tools/random.h"

#include <algorithm>

namespace {
// At least one face must be left over, or there is nothing to pick from.
int anyBut(std::initializer_list<int> excluded) {
    std::vector<int> faces = {1, 2, 3, 4, 5, 6};
    std::erase_if(faces, [&](int face) { return std::ranges::count(excluded, face) > 0; });
    return faces[std::size_t(randomNumber(0, double(faces.size() - 1)))];
}
}

// The four is what counts; `p` and `q` are two of the other faces.
std::optional<dice::Throw> dice::getDicePointTable(long long rule) {
    const int p = anyBut({4}), q = anyBut({4, p});
    const auto plain = [] { return anyBut({4}); };
    const auto left = [=] { return anyBut({4, p, q}); };
    switch (rule) {
    case 1: return Throw{{p, q, left(), left(), left(), left()}, 0};
    case 2: return Throw{{4, p, p, q, left(), left()}, 1};
    case 3: return Throw{{4, 4, p, q, left(), left()}, 2};
    case 4: return Throw{{p, p, p, p, anyBut({p}), anyBut({p})}, 4};
    case 5: return Throw{{4, 4, 4, plain(), plain(), plain()}, 3};
    case 6: return Throw{{1, 2, 3, 4, 5, 6}, 6};
    // Two ones beside four fours are rule 13. If p is 1, q takes the last place, as it differs
    // from p.
    case 7: return Throw{{4, 4, 4, 4, p, p == 1 ? q : plain()}, 4};
    case 8: return Throw{{p, p, p, p, p, anyBut({p})}, 5};
    case 9: return Throw{{4, 4, 4, 4, 4, p}, 5};
    // Six ones and six fours have rules of their own, 11 and 12.
    case 10: return Throw{std::vector(6, anyBut({1, 4})), 6};
    case 11: return Throw{std::vector(6, 1), 6};
    case 12: return Throw{std::vector(6, 4), 6};
    case 13: return Throw{{4, 4, 4, 4, 1, 1}, 6};
    default: return {};
    }
}

int dice::ruleOf(long long chance) {
    // The weights add up to `chances`. A chance of 30650 gives rule 1; 30651 leaves 1 after the
    // first weight and gives rule 2.
    constexpr int weights[] = {30650, 37294, 19933, 4019, 5358, 1543, 772, 322, 64, 9, 2, 2, 32};
    int rule = 1;
    for (const int weight : weights) {
        if ((chance -= weight) <= 0) return rule;
        ++rule;
    }
    return 1;
}
