// The award of each VIP level from 2 upward. That of the first payment stands in the place of level 1.
#pragma once
#include "modules/Module.h"

class VipAwardMod : public Module {
public:
    bool vipAwardsGetStatus(std::int64_t vipLv) const;    // not claimed yet, whether it is reached or not
    bool allVipAwardsStatus() const;                      // something can be claimed
    std::int64_t getVipAwardsLv() const;                  // the level to show first: that which waits, or the next
    Value getVipAwards(const Value& vipLv) const;
    Value getMyVipInfo() const;
    void getVIPAwards(const Value& vipLv, Callback<> done);

    // The two ends of a claim. Ministers and consorts among the awards arrive one after another.
    void receive(const Value& awards);
    static void tellClaim();
    bool hideVipBox() const { return hasBroughtNewcomer; }    // tells whether the screens should

private:
    void init() override { hasBroughtNewcomer = false; }
    std::int64_t firstWaitingLevel() const;    // 0: none

    bool hasBroughtNewcomer = false;
};

inline VipAwardMod& vipAwardMod() { return module<VipAwardMod>(); }
