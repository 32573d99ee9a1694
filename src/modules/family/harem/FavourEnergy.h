// The emperor's energy for favours, which refills with time: {Remaining, MaxRounds, ChargeAt}. A full one has no
// `ChargeAt`.
#pragma once
#include "value/value.h"

class FavourEnergy {
public:
    Value getVigorData() const;
    void setVigorData(const Value& energy) const;
    // With what was gained until now. `InitTime` is that of the next gain, or now if it is full.
    Value getInitVigorData() const;
    void updateVigorData() const;    // a period has passed
    bool checkCanRandomFavor() const { return getVigorData()["Remaining"].integer() > 0; }
};
