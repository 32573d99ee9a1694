// The grades that a match-three game reaches by its score, and what a game costs and pays at each of its two levels.
#pragma once
#include "value/value.h"

namespace matchThree {
constexpr int normalLevel = 1, highLevel = 2;
inline const char* statusKey(const Value& level) { return level == highLevel ? "AdvanceStatus" : "NormalStatus"; }

struct Grade {
    Value reached, next;    // rows {Lv, NeedScore, Name}; neither below the first grade, no next one at the top
};
Grade getGradeLvCfgByScore(const Value& score);
Value topGrade();
std::pair<std::int64_t, std::int64_t> getProgressNum(const Grade& grade);    // start and width of the bar

struct Multiple {
    double factor;
    bool hasBonus;    // for the top grade, under the marks that earn it
};
Multiple getThisTimeMultiple(const Value& level, const Value& mark, const Value& gradeLv);
std::int64_t getNeedCostInGame(bool isHigh);    // vitality

std::string getGradeShowImgByCombo(int combo);
const char* getFlyValueNumIndex(int type, const Value& buffedTypes);    // the digits in which its score is written
}
