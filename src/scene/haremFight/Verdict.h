// What stands over the battlefield once the fight is over.
#pragma once
#include "ui/widgets/Button.h"
#include "value/value.h"

#include <vector>

namespace haremFight {
struct Verdict {
    std::string title, text;
    Value awards = {};
    struct Choice {
        std::string label;
        ButtonLook::Style style;
        Callback<> run;
    };
    std::vector<Choice> choices = {};    // from the left
};

GroupPtr addVerdict(Group& screen, const Verdict& verdict);
}
