// The boxes of the tower climb.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/unbuilt.h"

class CrossTowerUi {
public:
    void createRankListBox(int /*ranking*/) { unbuilt(); }
    void passCardPopups() { unbuilt(); }
    void getAlliesTipsPopup() { unbuilt(); }
    void guessTipsPopup() { unbuilt(); }
    void createTowerGuidePpt() { unbuilt(); }
    void syncMinisterFightPowerPoups() { unbuilt(); }
    void getPlayerAssistToTrap(const Value& /*trap*/) { unbuilt(); }
    void worShipView(const Value& /*honours*/) { unbuilt(); }
    void createLimitCashGiftPopup(int /*startIndex*/) { unbuilt(); }
    void createTowerBoxPopups(const char* /*key*/, Callback<> /*confirm*/, Callback<> /*gone*/) { unbuilt(); }
    void createTowerRedPopups(const char* /*key*/, const Value& /*extra*/) { unbuilt(); }
};

inline CrossTowerUi& crossTowerUi() { return module<CrossTowerUi>(); }
