/*
 * Works out the three conditions of the final award as texts with the player's progress filled in.
 * The rank must be 1, the player's own score must reach a limit, and the last condition depends on
 * the type of activity. The texts are picked by activity type too, and their order is fixed: 1 is
 * the heading, 2 to 4 are the conditions.
 */
#include "scene/activity/award/final/conditions.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTowerMod.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/timed/rankAward.h"
#include "ui/widgets/UiCommon.h"

namespace {
std::string written(std::int64_t score) { return uiCommon().numberWithSeparator(score); }

std::string progress(const std::string& reached, const std::string& needed) {
    return "(" + reached + "/" + needed + ")";
}

// The check uses the unrounded limit: 12.5 is missed by a score of 12 and met by 13. CROSS_PATROL
// shows floor titles in place of numbers.
FinalCondition ownScore(const Value& text, const Value& award, const Value& needed) {
    const std::int64_t score = award["Score"].integer(), need = needed.integer();
    const bool isMet = double(score) >= needed.number();    // the tower's has a fraction, which is not shown
    if (award["ActivityType"] != ACTIVITY_TYPE::CROSS_PATROL)
        return {text.text(), isMet, progress(written(score), written(need))};
    return {text.text(), isMet,
        progress(crossPatrolTowerMod().getFloorTitleInfo(score), crossPatrolTowerMod().getFloorTitleInfo(need))};
}

FinalCondition leadOverOthers(const Value& text, const Value& award, std::int64_t need) {
    const std::int64_t score = award["Score"].integer();
    if (award["ActivityType"] == ACTIVITY_TYPE::CROSS_TOWER) {
        // Here the score does not count. The condition is met when exactly one is on the top
        // floor; with three there the text shows (3/1).
        const std::int64_t onTopFloor = crossTowerMod().getCrossTowerData()["FloorCount"].integer();
        return {text.text(), onTopFloor == 1, progress(written(onTopFloor), "1")};
    }
    if (award["ActivityType"] == ACTIVITY_TYPE::CROSS_PATROL) {
        const auto* scoreOf = award["GetRankIndexScore"].as<ScoreOfRank>();
        // The lead over rank 2 must be greater than the need, not equal to it: with 120 against
        // 100, a need of 19 is met and one of 20 is not. Without a score function the second
        // counts as 0.
        return {text.text(), double(need) < double(score) - (scoreOf ? (*scoreOf)(2) : 0), written(need)};
    }
    return {text.text(), score >= need, progress(written(score), written(need))};
}
}

Value finalAwardTexts(const Value& activityType) {
    const Value texts = cfgManager().contents("ACTIVITY"), own = texts["FINAL_AWARD_TEXT_ACTIVITY_TYPE"][activityType];
    return own ? own : texts["FINAL_AWARD_TEXT"];
}

std::vector<FinalCondition> finalConditions(const Value& award, const Value& condition) {
    const Value texts = finalAwardTexts(award["ActivityType"]), needs = condition["ExtraList"];
    FinalCondition lead = leadOverOthers(texts[4], award, needs["NeedScore2"].integer());
    // Only this condition fills the `range` place; bounds of 1 and 10 would give "1-10".
    lead.range = condition["ReachRange"][1].text() + "-" + condition["ReachRange"][2].text();
    return {{texts[2].text(), award["Rank"] == 1}, ownScore(texts[3], award, needs["NeedScore1"]), lead};
}
