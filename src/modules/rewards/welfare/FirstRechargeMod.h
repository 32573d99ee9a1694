// What the first payment earns: one award, or in some editions one for each of several amounts, the special tiers.
#pragma once
#include "modules/Module.h"

class FirstRechargeMod : public Module {
public:
    enum PlainState { plainClaimable = 0, plainClaimed = 2 };
    enum TierState { tierClaimable = 1, tierClaimed };    // any other: not paid yet

    // {getStatus: a `PlainState`, buyAwards, newGetStatus: a `TierState` for each tier}
    Value getFirstRechargeData() const { return record; }
    static bool hasPaid();
    bool isPlainAwardWaiting() const;
    void getFirstRechargeAwards(Callback<> done);

    bool isNewfirstRecharge() const;    // the tiers stand in place of the one award
    bool isFourGoldRecharge() const;    // they do, and some are on sale
    Value getNewRechargeCfg() const;    // the tiers' rows of TcRecharge
    Value getSpecialFirstRechargeCfg() const { return marks; }
    void updateSpecialFirstRechargeCfg(const Value& cfg) { marks = cfg; }
    Value newFirstRechargeAward(const Value& id) const;    // its awards; without a match all rows of the table

    // Stores the states, if there are any, and makes the given tier claimable.
    void getFirstRechargeGetStatus(const Value& states, int tier = 0);
    bool getNewRechargeBtn() const;    // whether the button is shown
    bool getNewRechargeBtnRed() const;
    void getNewFirstRechargeAward(int tier, Reply done);

private:
    void init() override;

    Value record;
    Value marks;    // by amount
};

inline FirstRechargeMod& firstRechargeMod() { return module<FirstRechargeMod>(); }
