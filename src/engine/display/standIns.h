// Which of the skin's pictures stands in for an absent one: the words of its name decide.
#pragma once
#include "value/value.h"

#include <set>
#include <string>

std::set<std::string> wordsOf(std::string name);    // cut at signs and capitals, in lower case; numbers are words
Value standInFor(const std::string& name);
// Of the skin's list with this name, the first rule that finds a word of each of its groups, and whose picture is not
// taken; or none.
Value skinRule(const char* rules, const std::string& name, const std::set<std::string>& taken = {});
