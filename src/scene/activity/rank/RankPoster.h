// What a ranking is about and who leads it: its time, its first three, its first prize and the player's own standing.
// Its place is its upper left corner.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "value/value.h"

class RankPoster : public Group {
public:
    static constexpr Size box{852, 520};

    RankPoster(const Value& ranking, Callback<> enter, Callback<> showPrizes);

private:
    void addFirstPrize(const Value& awards, Callback<> showPrizes);
    void addStanding(const Value& ranking);
    void addTitle(const Value& activityType);
    void addAction(bool isClaimable, Callback<> enter);
    void addRules();
};

std::string shortRank(const Value& rank);    // "999+" beyond 999, "Not ranked" without one
