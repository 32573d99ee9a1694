// The boss activity of the player's own server, which returns in six themes.
#pragma once
#include "modules/activities/reusable/ReusableMod.h"

// Keeps the login block beside the shared records and leaves the requests to ReusableMod, whose
// handlers call the private overrides.
class ReusableActivityMod : public ReusableMod {
public:
    ReusableActivityMod();

    void enterReusableActivityOutside(Reply done) override;
    Value getReusableExchangeCfg() const override;
    bool showsNotices() const override { return christmasTreeShowNotice(theme()); }

    // The block as init stored it; replies to later requests do not change it.
    Value getReusableActivity1() const { return loginBlock; }
    bool getIfReusableActivityLastDay() const;
    bool christmasTreeShowNotice(int ofTheme) const;

private:
    void init() override;
    void takeUsedItem(const Value& reply, const Value& sent) override;
    void takeRanksOfBossState(const Value& reply) override;
    // Stores the whole reply, replacing all earlier `rankData`, whereas takeRanksOfBossState
    // merges into it.
    void takeOwnRanks(const Value& reply) override { kept->activity.set("rankData", reply); }
    Value productFields(const Value& exchangeRow) const override;

    Value loginBlock;
};

inline ReusableActivityMod& reusableActivityMod() { return module<ReusableActivityMod>(); }
