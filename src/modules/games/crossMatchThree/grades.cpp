/*
 * Finds the grade for a score in the clearance table and derives from it the progress bar, the
 * gain factor and the cost of a game, along with the names of the images for combos and flying
 * scores.
 */
#include "modules/games/crossMatchThree/grades.h"

#include "modules/games/crossMatchThree/Board.h"
#include "modules/timed/tableRows.h"

namespace matchThree {
namespace {
Value grades() { return configTable("TcCrossClearanceLv"); }
}

// With NeedScore 100, 300 and 700, a score of 350 gives the second row and the third as next.
// Below 100 both stay empty.
Grade getGradeLvCfgByScore(const Value& score) {
    const int reached = lastReached(grades(), "NeedScore", score.integer());
    return reached == 0 ? Grade() : Grade{grades()[reached], grades()[reached + 1]};
}

Value topGrade() { return grades()[grades().length()]; }

// From 300 to 700 the bar starts at 300 and is 400 wide. Without a next grade, {1, 1} keeps the
// width above zero.
std::pair<std::int64_t, std::int64_t> getProgressNum(const Grade& grade) {
    if (!grade.next) return {1, 1};
    const std::int64_t start = grade.reached["NeedScore"].integer();
    return {start, grade.next["NeedScore"].integer() - start};
}

// The bonus is added to the factor, not multiplied: with the fallback values a high game with
// bonus gives 5 + 1 = 6, a normal one 1 + 1 = 2. It needs the top grade and a fitting mark.
Multiple getThisTimeMultiple(const Value& level, const Value& mark, const Value& gradeLv) {
    constexpr int bonusMark = 2, highBonusMark = 6;
    const bool isHigh = level == highLevel;
    const bool hasBonus = topGrade() && gradeLv.integer() >= topGrade()["Lv"].integer() &&
                          (mark == bonusMark || (isHigh && mark == highBonusMark));
    const double factor = isHigh ? dataMod().getEnvCfg("CrossClearanceGainRate").number(5) : 1;
    return {factor + (hasBonus ? dataMod().getEnvCfg("CrossClearanceAddition").number(1) : 0), hasBonus};
}

std::int64_t getNeedCostInGame(bool isHigh) {
    return isHigh ? dataMod().getEnvCfg("CrossClearanceCostRate").integer(5) : 1;
}

// Combos 1 to 4 have their own image; other values, such as 0 or 7, show the fourth.
std::string getGradeShowImgByCombo(int combo) {
    constexpr int best = 4;
    return "grade_text_" + std::to_string(combo >= 1 && combo <= best ? combo : best);
}

const char* getFlyValueNumIndex(int type, const Value& buffedTypes) {
    if (!judgeIsNormalChess(type)) return "match_three_yellow";
    return containsId(buffedTypes, type) ? "match_three_red" : "match_three_green";
}
}
