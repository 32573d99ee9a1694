// The boxes of the celadon event.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

class CrossCeladonUi {
public:
    void createCeladonGuidePpt();
    void syncMinisterFightPowerPoups();
    void vitReceiveView(const Value& gifts);

    void createCeladonLevelUpgradeDialog(const Value& oldLv, const Value& unlockLv);
    // The key names the title: "stage_upgrade", with {oldStageCfg, nowStageCfg, awardList, newFinds: affair classes}.
    void createCeladonRedPopups(const char* key, const Value& extra);

    void createCeladonTenTimesBuildDialog(const Value& reply);
    void createCrossCeladonRankListBox(int rankType);    // of the lists that came last
};

inline CrossCeladonUi& crossCeladonUi() { return module<CrossCeladonUi>(); }
