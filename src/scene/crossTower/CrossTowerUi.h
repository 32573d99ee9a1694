// The boxes of the tower climb.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

class CrossTowerUi {
public:
    void createTowerGuidePpt();
    void syncMinisterFightPowerPoups();
    void getPlayerAssistToTrap(const Value& trap);
    void worShipView(const Value& honours);
    void createLimitCashGiftPopup(int startIndex);    // that gift comes first

    // The key names the text. `gone` follows whatever the answer was.
    void createTowerBoxPopups(const char* key, Callback<> confirm, Callback<> gone);
    void createTowerRedPopups(const char* key, const Value& extra);    // {awardList}
    void createRankListBox(int rankType);                              // of the lists that came last
};

inline CrossTowerUi& crossTowerUi() { return module<CrossTowerUi>(); }
