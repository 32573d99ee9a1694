// What a player cannot read on the screen as it is now: texts that are cut, broken, covered, not translated, or that leave
// their ground or the screen.
#pragma once
#include <string>
#include <vector>

struct Illegible {
    std::string text, fault;
};
std::vector<Illegible> illegibleTexts();
