/*
 * Keeps one table from action to rule, filled as the rules are built and asked for each request.
 */
#include "practice/PracticeRule.h"

#include <cassert>
#include <map>

namespace {
// Filled before `main` begins, and not changed any more.
std::map<int, PracticeRule::Answer>& rules() {
    // Built at first use, as rules of other files may register earlier.
    static std::map<int, PracticeRule::Answer> all;
    return all;
}
}

PracticeRule::PracticeRule(int action, Answer answer) {
    assert(!find(action));
    rules()[action] = answer;
}

PracticeRule::Answer PracticeRule::find(int action) {
    const auto found = rules().find(action);
    return found == rules().end() ? nullptr : found->second;
}
