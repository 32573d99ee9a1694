#pragma once
// The cross-server rankings that the server shows to the player, and the phase that each is in. At the very second
// between two phases a ranking is in neither.
#include "value/value.h"

class ShownCrossRanks {
public:
    void syncCrossRankActivity(const Value& list);
    Value getCrossRankActivity() const { return shown; }
    Value getSingleCrossRankData(const Value& activityType) const;
    void setSeasonSecondRedStatus(const Value& status, const Value& activityType = {});    // no type: of all

    // Without a type the question is about any of them.
    bool checkCrossRankExist(const Value& activityType = {}) const;
    bool checkCrossRankInApply(const Value& activityType = {}) const;
    bool checkCrossRankInProgress(const Value& activityType = {}) const;
    bool checkCrossRankInAward(const Value& activityType = {}) const;

    // The first type that is in that phase, or none.
    Value getFirstCrossRankInApply() const { return firstType(&ShownCrossRanks::checkCrossRankInApply); }
    Value getFirstCrossRankInProgress() const { return firstType(&ShownCrossRanks::checkCrossRankInProgress); }
    Value getFirstCrossRankInAward() const { return firstType(&ShownCrossRanks::checkCrossRankInAward); }

    Value getCrossActivityOwnRank(const Value& type) const { return getSingleCrossRankData(type)["Rank"]; }
    Value getCrossRankOwnRank(const Value& type) const { return getCrossActivityOwnRank(type); }
    Value getFirstCrossOwnRank() const;      // of the very first type, shown or not
    Value getCrossNumRankInAward() const;    // the first rank that waits for its award

protected:
    Value shown;

private:
    bool holds(const Value& activityType, bool (*test)(const Value& activity)) const;
    Value firstType(bool (ShownCrossRanks::*isInPhase)(const Value&) const) const;
};
