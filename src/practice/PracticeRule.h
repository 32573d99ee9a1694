// How the practice server answers an action for which a fixed reply is not enough. A rule registers itself:
//     const PracticeRule buy(14303, [](Court& court, const Value& fields) -> Value { ... });
// A reply without `Stat` agrees.
#pragma once
#include "practice/Court.h"

struct PracticeRule {
    using Answer = Value (*)(Court& court, const Value& fields);
    PracticeRule(int action, Answer answer);

    static Answer find(int action);    // null if there is none
};
