// The ways into the cross siege's screens and out of them, and its rules.
#pragma once
#include "modules/expeditions/crossSiege/Subject.h"
#include "modules/timed/KeptForEvent.h"

class CrossSiegeEntryMod : public crossSiege::Subject {
public:
    static constexpr const char *mainScene = "scene.crossSiege.crossSiegeScene",
                                *fightScene = "scene.crossSiege.crossSiegeFightScene";

    void getCrossSiegeSceneData(Reply done, Callback<> failed = {});
    void enterCrossSiegeScene(bool dropPushLabel, Callback<> failed = {}, Callback<> entered = {});
    void enterCrossSiegeFightScene(Callback<> entered = {});    // only during a visit
    void leaveBattleMap();                                      // for a screen that has led back itself
    void exitCrossSiegeScene();                                 // to where the visit began
    void clean() { visit().reset(); }                           // ends the visit, for a screen that leads back itself

    // The rules are offered once for each event and player, during the sign-up.
    bool getShowRuleFlag() const;
    void saveShowRuleFlag() const;
    bool checkMainKeyIsExit() const { return stores().hasNewRules; }    // the event has the new rules
    Value getNewOrOldRulerForCrossSiege() const;                        // {RULE_INTRODUCE_TITLE, RULE_INTRODUCE}
    Value getCrossSiegeActivityTimeData() const;                        // {replaceTxt} for them

    bool getSkipOverLoadTipsFlag() const { return tips->skipsOverload; }
    void saveSkipOverLoadTipsFlag(bool skips) { tips->skipsOverload = skips; }

private:
    struct Tips {
        bool skipsOverload = false;
    };
    void init() override { tips.clear(); }

    KeptForEvent<Tips> tips{*this};
};

inline CrossSiegeEntryMod& crossSiegeEntryMod() { return module<CrossSiegeEntryMod>(); }
