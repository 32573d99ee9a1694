// The patrol's lottery: tickets draw features from two pools, and features that are not wanted give tickets back.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"

class CrossPatrolLotteryMod : public crossPatrol::Subject {
public:
    enum Ticket { ofFirstPool = 35, ofSecondPool = 36 };    // activity items

    static Value getTcCrossPatrolActivityLottery(int poolType);
    bool canDraw(int poolType) const;
    bool getLotteryRed() const { return canDraw(1) || canDraw(2); }
    static Value mergeAwardList(const Value& awards);
    // The tickets of both pools that all held pieces of these features would give.
    std::pair<std::int64_t, std::int64_t> getKeyCount(const Value& featureIds) const;

    void getLotteryAward(std::int64_t draws, int poolType, Reply done, Callback<> failed = {});
    void recycleCrossPatrolItem(const Value& features, Reply done);
};

inline CrossPatrolLotteryMod& crossPatrolLotteryMod() { return module<CrossPatrolLotteryMod>(); }
