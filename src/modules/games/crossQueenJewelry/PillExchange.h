// Across servers the jewellery game trades pills for intimacy and score.
#pragma once
#include "net/Server.h"

class Jewellery;

class PillExchange {
public:
    explicit PillExchange(Jewellery& ofEvent) : event(ofEvent) {}

    static constexpr int pillId = 4;    // among the cheat items
    static Value rows();

    struct Terms {
        std::int64_t pills, intimacy, score;    // the score counts as activity value, too
    };
    static Terms getPillExchangeNum(const Value& id);    // all 0 for an unknown one
    static Value getPillExchangeCfg(const Value& id);    // its texts {ItemName, ItemUse, ItemCome}
    static bool canPay(const Value& id);

    // The reply gets `ItemAwardList`, `tIntimate`, and the gains as `SpecialAwardList`.
    void getPillExchangeAward(const Value& id, Reply done = {});

private:
    Value takeGains(const Value& reply);

    Jewellery& event;
};
