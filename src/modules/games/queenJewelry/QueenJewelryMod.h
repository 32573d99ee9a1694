// The jewellery game of the player's own server. Its records and award tables come whole with its replies.
#pragma once
#include "modules/games/queenJewelry/Jewellery.h"

class QueenJewelryMod final : public Jewellery {
public:
    QueenJewelryMod();

    Value getQueenJewelryOpenTime() const { return served.hours; }
    Value getQueenJewelryActiveCfg() const override { return served.stages; }
    Value getQueenJewelryMergeAwardCfg() const { return served.mergeAwards; }
    Value claims() const override { return rankClaims->flags; }
    void onSceneData(const Value& reply) override;
    void followEvent(const Value& block);    // of the login and the syncs
    void takeRankDots(const Value& block);

private:
    // Empty until the event was entered.
    struct Served {
        Value hours, stages = Value::table(), mergeAwards = Value::table();
    };
    struct RankClaims {
        Value flags = Value::table();
        std::int64_t dotsToldAt = 0;    // by a block that named no event; else 0
    };

    void init() override;
    void nameEvent(const Value& activity);
    void forgetEvent() override;
    void takeRecords(const Value& reply) override;
    Value ownHours() const override { return served.hours; }

    Served served;
    KeptForRole<RankClaims> rankClaims;
};

inline QueenJewelryMod& queenJewelryMod() { return module<QueenJewelryMod>(); }
