// The funds of the welfare hub.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class FundMod : public Module {
public:
    // All four national funds without a kind; the steps of a status are changed in place.
    Value getNationalFundData(const Value& /*kind*/ = {}) const { return unbuilt(); }
    Value getNationalFundStatus(const Value& /*kind*/ = {}) const { return unbuilt(); }
    void enterLimitFund(const Value& /*fundType*/, Reply done) { done(unbuilt()); }    // the reply carries the type
    void updateNewLimitFundData(const Value& /*funds*/, bool /*clear*/ = false) { unbuilt(); }
    void updateMinisterFund(const Value& /*funds*/) { unbuilt(); }
};

inline FundMod& fundMod() { return module<FundMod>(); }
