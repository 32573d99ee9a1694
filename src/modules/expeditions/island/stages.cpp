/*
 * Works out from the activity's times which stage the island is in, and prepares the data of its
 * four rankings. The checks for existence, sign-up, progress and award all rest on
 * `getIslandStage`, so a change there reaches each of them. The personal and alliance rankings
 * also depend on it, through the award check.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/expeditions/island/tables.h"
#include "modules/timed/rankAward.h"

using namespace ISLAND::ACTIVITY_STAGE;
using namespace ISLAND::SPEC_STAGE;

IslandMod::Stage IslandMod::getIslandStage() const {
    const Value& activity = login.activity;
    if (!activity["ActivityId"]) return {{NOT_ACTIVITY}, NOT_SPEC_ACT};
    // The setting is multiplied by 60, so the usual 60 is passed on as 3600.
    noteFirstOpening(activity, activity["CrossIslandActorTime"].integer(60) * 60);
    // Each stage is paired with the moment at which it begins, and the next entry ends it. The
    // entries must therefore stay in order of time.
    const auto phase = currentPhase({{BEFORE_LIST, activity["StartTime"]}, {IN_LIST, activity["ActorTime"]},
        {DAILY_CLOSE, activity["FirstOpenTime"]}, {AWARD, activity["EndTime"]},
        {NOT_ACTIVITY, activity["AwardEndTime"]}});
    if (!phase) return {{NOT_ACTIVITY}, NOT_SPEC_ACT};
    // `DAILY_CLOSE` stands here for the whole run of playing days; the daily hours below split it
    // into open and closed.
    if (phase->stage != DAILY_CLOSE) return {*phase, NOT_SPEC_ACT};

    const auto [part, left] = dailyPhase(activity["OpenTime"], Edges::closing);
    const std::int64_t bossesClose = island::getIslandConstant("boss_force_close").integer(),
                       awardsSent = island::getIslandConstant("back_ask_award_sec").integer();
    // With the usual settings the bound is 300 - 60 = 240 seconds: at 240 left the boss awards are
    // asked for, at 241 not yet.
    if (part == Daily::open)
        return {{DAILY_OPEN, left}, left <= bossesClose - awardsSent ? ASK_BOSS_AWARD : NOT_SPEC_ACT};
    // Fresh data is wanted only while today's opening still lies ahead; after closing there is no
    // special stage.
    return {{DAILY_CLOSE, left}, part == Daily::before && left > 0 ? REFRESH_DATA : NOT_SPEC_ACT};
}

bool IslandMod::checkActivityExist() const { return getIslandStage().stage != NOT_ACTIVITY; }
bool IslandMod::checkActivityInAward() const { return getIslandStage().stage == AWARD; }

bool IslandMod::checkActivityInApply() const {
    const int stage = getIslandStage().stage;
    return stage == BEFORE_LIST || stage == IN_LIST;
}

bool IslandMod::checkActivityInProgress() const {
    const int stage = getIslandStage().stage;
    // The closed hours between two openings belong to the progress as well, so this does not tell
    // whether the island can be entered now.
    return stage == DAILY_OPEN || stage == DAILY_CLOSE;
}

namespace {
// What a boss ranking gives beside its items: alliance score and gems, one pair a range.
Value bossExtras(const Value& activity) {
    Value lists = Value::table();
    // Ranges count from 1, and one index reads all three lists, so score and gems must stand in
    // the order of the ranges. Three ranges give three pairs.
    for (int range = 1; range <= activity["BossRangeList"].size(); range++)
        lists.push(Value::list(
            {{{"SpecType", ISLAND::NUM_TYPE_ITEM::ALLIES_SCORE}, {"Count", activity["BossScoreList"][range]}},
                {{"SpecType", ISLAND::NUM_TYPE_ITEM::GEM}, {"Count", activity["BossGemList"][range]}}}));
    return lists;
}
}

Value IslandMod::getRankAwardData(Ranking kind) {
    // Any other value of the two award fields counts as not claimed.
    constexpr int claimed = 2;
    const Value &activity = login.activity, &role = login.role;
    const bool inAward = checkActivityInAward();
    switch (kind) {
    case Ranking::personal:
        return rankAward(activity,
            {{"Range", activity["RangeList"]}, {"AwardList", activity["AwardList"]}, {"Rank", role["Rank"]},
                {"Score", role["Score"]}, {"ExtraScoreList", activity["ExtraScoreList"]},
                {"ExtraAwardList", activity["ExtraAwardList"]}},
            inAward, role["PersonHasAward"] == claimed);
    case Ranking::alliance:
        return rankAward(activity,
            {{"Range", activity["AlliesRangeList"]}, {"AwardList", activity["AlliesLeaderAwardList"]},
                {"AlliancePAwardList", activity["AlliesAwardList"]}, {"Rank", role["CountryRank"]},
                {"Score", role["CountryScore"]}},
            inAward, role["AlliesHasAward"] == claimed);
    case Ranking::boss:
        // Both flags are fixed, so neither the award stage nor the role data changes them for this
        // ranking.
        return rankAward(activity,
            {{"Range", activity["BossRangeList"]}, {"AwardList", activity["BossAwardList"]},
                {"SpecialAwardList", bossExtras(activity)}, {"Rank", role["BossRank"]}, {"Score", role["BossScore"]}},
            false, false);
    case Ranking::final:
        return finalAward(activity,
            {{"ActivityType", ACTIVITY_TYPE::ISLAND}, {"Range", activity["RangeList"]},
                {"AwardList", activity["AwardList"]}, {"Rank", role["Rank"]}, {"Score", role["Score"]},
                {"FinalAwardList", activity["FinalAwardList"]}, {"HasGetFinalAward", role["IsGetFinalAward"]},
                {"HasGetFinalClothAward", role["IsGetFinalClothAward"]}},
            scoresIn(activity["PersonRankList"], 2), life.whileAlive([this](Value status) {
                setIslandRoleData({{"IsGetFinalClothAward", status}});
            }));
    }
    return {};
}
