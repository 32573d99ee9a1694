// The boss activity across servers.
#pragma once
#include "modules/activities/reusable/ReusableMod.h"

// Adds login data of its own to the shared records: the block as it came at login, the shop's
// products and the warnings that the player switched off. The private overrides are called by the
// request handlers of ReusableMod.
class CrossReusableMod : public ReusableMod {
public:
    CrossReusableMod();

    void enterReusableActivityOutside(Reply done) override;
    Value getReusableExchangeCfg() const override;
    bool showsNotices() const override { return judgeShowNotice(); }

    Value getReusableActivityByLogin() const { return login.block; }
    // Counts as running only while a boss is up, so a `BossId` of 0 stops the tickers' requests.
    bool judgeShowNotice() const { return kept->activity["BossId"].integer() > 0; }

    enum class AwardPeriod { none, lastDay, claiming };
    AwardPeriod duringawardPeriod() const;

    // Whether the player has switched this warning off
    bool getShowPopupFlag(const std::string& warning) const { return bool(login.silenced[warning]); }
    // Kept in `login`, which init replaces, so a warning switched off comes back with the next
    // init.
    void setShowPopupFlag(const std::string& warning, bool isOff) { login.silenced.set(warning, isOff); }

private:
    void init() override;
    void takeUsedItem(const Value& reply, const Value& sent) override;
    void takeRanksOfBossState(const Value& reply) override;
    void takeOwnRanks(const Value& reply) override;
    // A product is named by its id alone; its place in the list is not sent.
    Value productFields(const Value& exchangeRow) const override { return picked(exchangeRow, {"ProductId"}); }
    Value rankListFields() const override { return {{"Start", 1}, {"End", 100}}; }

    // Everything in here is reset together at the start of init.
    struct Login {
        Value block, products, silenced = Value::table();
    } login;
};

inline CrossReusableMod& crossReusableMod() { return module<CrossReusableMod>(); }
