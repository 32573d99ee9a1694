// The boxes of the celadon event.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/unbuilt.h"

class CrossCeladonUi {
public:
    void createCrossCeladonRankListBox(int /*ranking*/) { unbuilt(); }
    void createCeladonGuidePpt() { unbuilt(); }
    void syncMinisterFightPowerPoups() { unbuilt(); }
    void vitReceiveView(const Value& /*gifts*/) { unbuilt(); }
    void createCeladonLevelUpgradeDialog(const Value& /*oldLv*/, const Value& /*unlockLv*/) { unbuilt(); }
    void createCeladonRedPopups(const char* /*key*/, const Value& /*extra*/, Callback<> /*closed*/) { unbuilt(); }
    void createUnlockElementDialog(const Value& /*affairClasses*/) { unbuilt(); }
    void createCeladonTenTimesBuildDialog(const Value& /*reply*/) { unbuilt(); }
};

inline CrossCeladonUi& crossCeladonUi() { return module<CrossCeladonUi>(); }
