// The ranked activity of the drill ground, while one runs.
#pragma once
#include "engine/Life.h"
#include "modules/KeptForRole.h"
#include "net/Server.h"

#include <optional>

class DrillRankActivity {
public:
    // Ids, of which the first is the running one. Each sync tells them anew.
    Value getDirllRankActivityStatus() const { return announced->ids.value_or(Value()); }
    void updateDirllRankActivityStatus(const Value& ids);

    // Its poster is shown once in a run of the client: `done` gets the activity and the rank list.
    bool checkShowRankActivity() const;
    void showDrillRankActivity(Callback<Value, Value> done);
    void checkDirllRankActivityEndStatus(Callback<bool> done);    // whether one ends within the hour

protected:
    void takeFromLogin();    // unless a sync was earlier

private:
    struct Announced {
        std::optional<Value> ids;
    };
    KeptForRole<Announced> announced;
    bool wasShown = false;
    Life untilUnloaded;
};
