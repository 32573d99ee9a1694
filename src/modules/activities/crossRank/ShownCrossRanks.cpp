/*
 * Works out each ranking's phase by comparing the current time with the times in its record, so no
 * phase is stored and the answers change without a sync. The public checks go through `holds`,
 * which tests either one type or the whole list. The searches for a first type walk the configured
 * types, whose order thus sets the priority, not the order in which the server lists the rankings.
 */
#include "modules/activities/crossRank/ShownCrossRanks.h"

#include "configs/CfgManager.h"
#include "event/EventManager.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/StageWindow.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value allTypes() { return cfgManager()["enum"]["CROSS_RANK_TYPES"]; }

bool exists(const Value& activity) { return dataMod().getNowTime() < dateToSec(activity["AwardEndTime"]); }
bool isInApply(const Value& activity) { return dataMod().getNowTime() < dateToSec(activity["StartTime"]); }
// With a start at 100, an end at 200 and an award end at 300, a ranking is in progress at 150, in
// neither phase at 200, and in its award phase at 250.
bool isInProgress(const Value& activity) {
    return isNowBetween(activity["StartTime"], activity["EndTime"], Edges::none);
}
bool isInAward(const Value& activity) {
    return isNowBetween(activity["EndTime"], activity["AwardEndTime"], Edges::none);
}
}

void ShownCrossRanks::syncCrossRankActivity(const Value& list) {
    // Stored before the event goes out, so that listeners read the new list.
    shown = list;
    eventManager().dispatchEvent("cross_rank_data_sync");
}

Value ShownCrossRanks::getSingleCrossRankData(const Value& activityType) const {
    return findRecord(shown, {{"ActivityType", activityType}});
}

void ShownCrossRanks::setSeasonSecondRedStatus(const Value& status, const Value& activityType) {
    for (const Value& activity : shown.items())
        if (!activityType || isSameId(activity["ActivityType"], activityType)) activity.set("SeasonSecondRed", status);
}

bool ShownCrossRanks::checkCrossRankExist(const Value& type) const { return holds(type, exists); }

bool ShownCrossRanks::checkCrossRankInApply(const Value& type) const {
    return checkCrossRankExist(type) && holds(type, isInApply);
}

bool ShownCrossRanks::checkCrossRankInProgress(const Value& type) const {
    return checkCrossRankExist(type) && holds(type, isInProgress);
}

bool ShownCrossRanks::checkCrossRankInAward(const Value& type) const { return holds(type, isInAward); }

Value ShownCrossRanks::getFirstCrossOwnRank() const {
    // Lists count from 1. With no configured type the result is none; a type without a rank gives
    // 0.
    const Value first = allTypes()[1];
    return first ? Value(getCrossActivityOwnRank(first).integer()) : Value();
}

Value ShownCrossRanks::getCrossNumRankInAward() const {
    for (const Value& type : allTypes().items())
        if (const Value rank = getCrossActivityOwnRank(type); rank.integer() > 0 && checkCrossRankInAward(type))
            return rank;
    return {};
}

bool ShownCrossRanks::holds(const Value& activityType, bool (*test)(const Value& activity)) const {
    // With a type, only the one record that the lookup finds is tested.
    if (activityType) return test(getSingleCrossRankData(activityType));
    for (const Value& activity : shown.items())
        if (test(activity)) return true;
    // Also the answer for an empty list.
    return false;
}

Value ShownCrossRanks::firstType(bool (ShownCrossRanks::*isInPhase)(const Value&) const) const {
    for (const Value& type : allTypes().items())
        if ((this->*isInPhase)(type)) return type;
    return {};
}
