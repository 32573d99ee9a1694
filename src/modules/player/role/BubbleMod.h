// The bubbles in which the player's chat messages stand.
#pragma once
#include "modules/Module.h"

class BubbleMod : public Module {
public:
    Value getCanSeeBubbleCfg() const;    // the rows that this channel shows

    // How the player stands with a bubble: {BubbleId, IsHave, IsGet (for good), IsLimitTime, IsNeedUnlock, ExpiredTime
    // (-1 for none), SelfUnlockTime, Type (a BUBBLE_TYPE), TcCfg}. None for one that is not shown.
    Value getBubbleDataByBubbleId(const Value& bubbleId, const Value& row = {}) const;
    Value getAllBubbleData() const;    // in the order of the list, with the default bubble, which has `IsDefault`
    bool checkBubbleIsExpired(const Value& bubbleId, const Value& state = {}) const;

    Value getCurrentShowBubbleId();    // takes off one that has run out
    // The reply goes to the listener.
    void requestExchangeBubble(const Value& bubbleId, Reply listener = {});

    // New bubbles are marked until they were seen. Without states it is about all.
    void setHaveData(const Value& states = {});
    bool getBubbleRedStatus(const Value& states = {}) const;

private:
    void init() override { visible = {}; }
    Value held(const Value& states) const;

    mutable Value visible;    // looked up once a login
};

inline BubbleMod& bubbleMod() { return module<BubbleMod>(); }
