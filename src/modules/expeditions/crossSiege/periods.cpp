#include "modules/expeditions/crossSiege/periods.h"

#include "enum/CROSS_SIEGE_STATUS.h"

#include <map>

const crossSiege::Period& crossSiege::periodOf(const Value& number) {
    using namespace CROSS_SIEGE_STATUS;
    static const Period unknown;
    static const std::map<std::int64_t, Period> periods{
        {APPLY, {Period::signUp, "ApplyEndTime"}},
        {DEPLOY, {Period::deployment, "DeployEndTime", 1, 1, "DeployEndTime", "wait_1"}},
        {FIRST_PREPARE, {Period::waiting, "FirstBattleStartTime", 1, 1, "FirstBattleEndTime", "fight_1"}},
        {FIRST_BATTLE, {Period::battle, "FirstBattleEndTime", 1, 1, "FirstBattleEndTime", "fight_1"}},
        {FIRST_REVIEW,
            {Period::review, "SecondBattlePrepareStartTime", 2, 1, "SecondBattlePrepareStartTime", "wait_2"}},
        {SECOND_PREPARE, {Period::waiting, "SecondBattleStartTime", 2, 1, "SecondBattleEndTime", "fight_2"}},
        {SECOND_BATTLE, {Period::battle, "SecondBattleEndTime", 2, 2, "SecondBattleEndTime", "fight_2"}},
        {SECOND_REVIEW, {Period::review, "ThirdBattlePrepareStartTime", 3, 2, "ThirdBattlePrepareStartTime", "wait_3"}},
        {THIRD_PREPARE, {Period::waiting, "ThirdBattleStartTime", 3, 2}},
        {THIRD_BATTLE, {Period::battle, "ThirdBattleEndTime", 3, 3}},
        {AWARD, {Period::awards, "AwardEndTime", 3, 3}},
    };
    const auto found = periods.find(number.integer(BEFORE_START));
    return found == periods.end() ? unknown : found->second;
}
