/*
 * Translates the period number that the server sends into a row telling what kind of period it is,
 * when it ends and which battle day it belongs to. The other subjects reach it through
 * `Subject::period()` and test the row, not the number.
 */
#include "modules/expeditions/crossSiege/periods.h"

#include "enum/CROSS_SIEGE_STATUS.h"

#include <map>

const crossSiege::Period& crossSiege::periodOf(const Value& number) {
    using namespace CROSS_SIEGE_STATUS;
    // Keeps the defaults of Period: outside, stage 0. Both this and the table are static because
    // the function returns a reference into them.
    static const Period unknown;
    // `stage` moves on with the review, `chestDay` only when the next battle starts: in
    // SECOND_REVIEW they are 3 and 2, in THIRD_BATTLE both are 3. In the first two prepare periods
    // `buildEnd` lies beyond `end`, at the close of the coming battle. Rows from THIRD_PREPARE on
    // leave the build fields empty.
    static const std::map<std::int64_t, Period> periods{
        {APPLY, {Period::signUp, "ApplyEndTime"}},
        {DEPLOY, {.kind = Period::deployment,
                     .end = "DeployEndTime",
                     .stage = 1,
                     .chestDay = 1,
                     .buildEnd = "DeployEndTime",
                     .buildKey = "wait_1"}},
        {FIRST_PREPARE, {.kind = Period::waiting,
                            .end = "FirstBattleStartTime",
                            .stage = 1,
                            .chestDay = 1,
                            .buildEnd = "FirstBattleEndTime",
                            .buildKey = "fight_1"}},
        {FIRST_BATTLE, {.kind = Period::battle,
                           .end = "FirstBattleEndTime",
                           .stage = 1,
                           .chestDay = 1,
                           .buildEnd = "FirstBattleEndTime",
                           .buildKey = "fight_1"}},
        {FIRST_REVIEW, {.kind = Period::review,
                           .end = "SecondBattlePrepareStartTime",
                           .stage = 2,
                           .chestDay = 1,
                           .buildEnd = "SecondBattlePrepareStartTime",
                           .buildKey = "wait_2"}},
        {SECOND_PREPARE, {.kind = Period::waiting,
                             .end = "SecondBattleStartTime",
                             .stage = 2,
                             .chestDay = 1,
                             .buildEnd = "SecondBattleEndTime",
                             .buildKey = "fight_2"}},
        {SECOND_BATTLE, {.kind = Period::battle,
                            .end = "SecondBattleEndTime",
                            .stage = 2,
                            .chestDay = 2,
                            .buildEnd = "SecondBattleEndTime",
                            .buildKey = "fight_2"}},
        {SECOND_REVIEW, {.kind = Period::review,
                            .end = "ThirdBattlePrepareStartTime",
                            .stage = 3,
                            .chestDay = 2,
                            .buildEnd = "ThirdBattlePrepareStartTime",
                            .buildKey = "wait_3"}},
        {THIRD_PREPARE, {Period::waiting, "ThirdBattleStartTime", 3, 2}},
        {THIRD_BATTLE, {Period::battle, "ThirdBattleEndTime", 3, 3}},
        {AWARD, {Period::awards, "AwardEndTime", 3, 3}},
    };
    // An absent number is read as BEFORE_START, which has no row, and so gives the unknown period.
    const auto found = periods.find(number.integer(BEFORE_START));
    return found == periods.end() ? unknown : found->second;
}
