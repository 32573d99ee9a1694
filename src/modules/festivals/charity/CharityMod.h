// The charity event across servers, in which the player buys gift packs.
#pragma once
#include "modules/timed/EventModule.h"

#include <optional>

class CharityMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }

    Value getActivityData() const { return login.activity; }
    Value getRoleData() const { return login.role; }
    Value getGiftBuyData() const { return login.purchases; }    // {GiftId, BuyCount}
    Value getGiftRoleData() const { return login.buyers; }

    // Each takes its own block out of a reply, field by field or position by position.
    void updateActivityData(const Value& reply, bool replace = false);    // or the activity record itself
    void updateRoleData(const Value& reply, bool replace = false);
    void updateGiftBuyData(const Value& reply, bool replace = false);
    void updateGiftRoleData(const Value& reply, bool replace = false);
    void updateSpecCharityValueTo(const Value& reply);    // all that it has

    bool getVisibleCharityCondition() const;    // of the entrance
    bool getIsCharityActivityTime() const;      // the last second too
    bool getCharityIconRedCondition() const;    // until it was seen on this device
    void setCharityIconRedCondition();

    std::optional<std::int64_t> getCurrentGiftNum(const Value& giftId) const;    // how often it was bought
    std::optional<int> getGiftIdNum(const Value& giftId) const;                  // its entries in the role's record
    Value getGiftIndexCfg(int position) const;
    std::optional<std::string> getGiftName(const Value& giftId) const;

    // What the screens note until the next login
    void setCharityFlag(Key name, const Value& flag) { login.flags.set(name, flag); }
    Value getCharityFlag(Key name) const { return login.flags[name]; }
    void setCharityPosterShowFlag(bool mayShow) { login.mayShowPoster = mayShow; }
    bool getCharityPosterShowFlag() const { return login.mayShowPoster; }

    void reqEnterCharityMainDialog(Callback<> done);
    void reqCharityBuy(const Value& giftId, Reply done);

private:
    void init() override;
    void forgetEvent() override { login = {}; }

    struct Login {
        Value activity = Value::table(), role = Value::table(), purchases = Value::table(), buyers = Value::table();
        Value flags = Value::table();
        bool mayShowPoster = true;
    };
    Login login;
};

inline CharityMod& charityMod() { return module<CharityMod>(); }
