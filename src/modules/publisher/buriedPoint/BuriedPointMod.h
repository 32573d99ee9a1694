// The named events of the publisher's statistics: milestones that the player reaches, and single steps.
#pragma once
#include "modules/Module.h"

class BuriedPointMod : public Module {
public:
    void updateBuriedPointData(const Value& reply);    // after every reply, agreed or refused
    void sdkSendEvent(const std::string& event);

private:
    void init() override;
    void noteMilestones();
    void checkVipLevel();
    void checkPower();
    void checkFirstPurchase();

    // As they were when they were looked at last
    struct Login {
        std::int64_t vipLevel = 0, power = 0, hasPurchased = 0;
    };
    Login login;
    Listener onLogin{[this](Value) { noteMilestones(); }};
};

inline BuriedPointMod& buriedPointMod() { return module<BuriedPointMod>(); }
