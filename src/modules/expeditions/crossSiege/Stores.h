// What the client holds of the cross siege. Each subject of the event reads and writes it.
#pragma once
#include "modules/timed/KeptForDay.h"
#include "net/PushMod.h"
#include "value/value.h"

#include <string>

namespace crossSiege {
struct Today {
    Value vitality = Value::table();       // of the ministers who fight
    Value buildCounts = Value::table();    // by the build's id
};

// Until the next login or the next event.
struct Stores {
    Value block = Value::table();    // of the login or the last sync
    Value activity = Value::table(), period;
    Value scene = Value::table();    // the player's ranks, scores and claims
    Value ministers = Value::table(), buyRecords = Value::table();
    Value chests = Value::table(), brigand = Value::table(), reds = Value::table();
    KeptForDay<Today> today;
    bool hasNewRules = false;
};

// The same player finds these again after a login.
struct Kept {
    Value cities, cityLevels, ownCity = Value::table();
    Value cityBattle, brigandBattle;
};

// While the player is on the siege's screens.
struct Visit {
    std::string preScene;
    Value record = Value::table();    // {ElephantCount, ServerRankList, TopRoleRank}
    PushLabel battleGroup = {};
};
}
