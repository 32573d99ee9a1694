// The boxes of the conquest map.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

class SiegeLordUi {
public:
    void createLeaderBoard(const Value& board);    // {key, rankList}
    // A notice by its key. `extra` may hold the `time` for which the royal city was held.
    void getSiegeLordBoxPopup(const char* key, const Value& extra = {}, Callback<> closed = {});
    void createSiegeLordCitySendAwardPopup(const Value& reply) { showAwards(reply["AwardList"]); }
    void showAwards(const Value& awards);    // that are already saved
    void createCrossSiegeLordBuyVitPopup();
};

inline SiegeLordUi& siegeLordUi() { return module<SiegeLordUi>(); }
