// The consorts whom the player is led to gain. Each has a goal, and an award that can be claimed once.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class HaremTargetMod : public Module {
public:
    void reqHaremTargetEntrance(Reply done = {});    // how far the favour of those met on travels is
    void reqHaremTargetGetAward(const Value& concubineId, Reply done = {});

    Value getHaremTargetFavor() const { return tableOr(kept->favours); }    // records {CfgId, Favorability}
    void updateHaremTargetFavor(const Value& favours) { kept->favours = favours; }
    Value getHaremTargetShowType() const { return kept->showType; }
    void setHaremTargetShowType(const Value& showType) { kept->showType = showType; }

    struct Targets {
        Value ids = Value::table(), awards = Value::table();
    };
    Targets getHaremTargetConfigData() const;
    bool getCurrentHaremIDIsConfig(const Value& concubineId) const;
    std::int64_t getHaremTargetConcubineIDType(const Value& concubineId) const;

    struct Goal {
        std::string text = {};
        std::int64_t progress = 0, needed = 0;
    };
    Goal getConcubineIdInfo(const Value& concubineId) const;
    enum State { claimed = 1, reached = 2, ahead = 3 };
    State getHaremTargetHaremState(const Value& concubineId) const;
    std::int64_t getSignInConcubineDay() const;    // that gives a consort

    bool getHaremTargetIsAllGet() const;
    bool getHaremTargetIsSatisfyLv() const;
    bool getHaremTargetIsOpen() const;

private:
    struct Kept {
        Value favours, showType = 0;
    };

    void init() override { session.renew(); }
    Goal goalOnTravels(const Value& target) const;

    Life session;
    KeptForRole<Kept> kept;
};

inline HaremTargetMod& haremTargetMod() { return module<HaremTargetMod>(); }
