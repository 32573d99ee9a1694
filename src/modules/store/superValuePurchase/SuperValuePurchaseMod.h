// An activity of day pages: each day on which the player recharges enough unlocks the next.
#pragma once
#include "modules/timed/EventModule.h"
#include "value/lists.h"

class SuperValuePurchaseMod : public EventModule {
public:
    Value eventId() const override { return login.settings["ActivityId"]; }
    Value getActivityCfg() const { return login.settings; }
    void updateSuperWelfareActivityCfg(const Value& block);
    static Value getShowCharacter(const Value& id);

    // Both records are none until their first update, which is merged field by field.
    void enterSuperValuePurchase(Reply done);
    Value getActivityData() const { return login.activity; }
    void updateActivityData(const Value& fields);
    Value getRoleRecord() const { return login.record; }
    void updateRoleRecord(const Value& fields) { mergeInto(login.record, tableOr(fields)); }

    enum AwardType { daily = 1, cumulative, ultimate };
    void getPurchaseAward(AwardType type, const Value& awardId, Reply done);    // saves the awards, but shows none
    bool getActivityRedDotStatus() const;

    double getRechargeOfToday() const;
    std::int64_t checkUnlockPageToRecharge() const;    // the page towards which a recharge counts now
    Value getShowPage() const { return login.showPage; }
    void setShowPage(const Value& page) { login.showPage = page; }

    bool getActivityIsEnd() const { return login.isEnded; }
    void setActivityIsEnd(bool isEnded) { login.isEnded = isEnded; }
    void setIsInSuperValue(bool isShown) { login.isShown = isShown; }
    void rechargeSuccessAdExt() const;    // tells the publisher, if the activity's screen is open

private:
    struct Login {
        Value settings = Value::table(), activity, record, showPage;
        bool isShown = false, isEnded = false;
    };

    void init() override;
    void forgetEvent() override { login = {.isShown = login.isShown}; }

    Login login;
};

inline SuperValuePurchaseMod& superValuePurchaseMod() { return module<SuperValuePurchaseMod>(); }
