// The configuration of couples. A table stays as it was first read until the next login.
#pragma once
#include "modules/Module.h"

class LoveTables : public Module {
public:
    Value table(const char* name);
    Value getConfigEnvSet(Key key) { return table("ConfigEnvSet")[key]; }

    struct RankAwards {
        Value ranges, awards;
    };
    RankAwards getTcRankAward(const Value& rankType);
    Value getTcCrossCoupleLable() { return table("TcCrossCoupleLabel"); }
    Value getTcCrossCoupleFeast(const Value& level) { return table("TcCrossCoupleFeast")[level]; }
    Value getTcCrossCoupleFeastData() { return table("TcCrossCoupleFeastGift"); }
    Value getTcCrossCoupleFeastById(const Value& giftId);    // a gift's row
    Value getTcCrossCoupleMedal() { return table("TcCrossCoupleMedal"); }
    static Value getTaskTypeCfg(const Value& taskType);    // its description

    // The levels of a palace
    static Value levelOf(const Value& prosperity);    // none below the first
    static Value levelAfter(const Value& prosperity);
    static bool getPalaceExpension(const Value& fromLevel, const Value& toLevel);    // the room grows
    static Value getUnlockPalaceRoleLv(bool asName = false);
    Value getImageGuideAmount(const Value& figureId);    // the cash gift that brings this figure

private:
    void init() override { read = Value::table(); }

    Value read;
};

inline LoveTables& loveTables() { return module<LoveTables>(); }
