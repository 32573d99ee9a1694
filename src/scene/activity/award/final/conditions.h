// What the champion of an event must have reached, and how far the player is.
#pragma once
#include "value/value.h"

#include <vector>

struct FinalCondition {
    std::string text;    // a template
    bool isMet;
    std::string num = {}, range = {};    // for its places
};

Value finalAwardTexts(const Value& activityType);    // the heading, then the three conditions
std::vector<FinalCondition> finalConditions(const Value& award, const Value& condition);
