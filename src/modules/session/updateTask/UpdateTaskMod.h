// Keeping the player's data up to date with the server's: once a second it is looked whether a part is due, and whether
// alarms and play-time rules are.
// The answer to another request that comes while a part is under way makes that part outdated: it would undo what the
// player has done since. Of such a part only the time is taken, and it is asked for again once nothing is under way.
#pragma once
#include "engine/Timer.h"
#include "modules/Module.h"

#include <map>
#include <optional>

class UpdateTaskMod : public Module {
public:
    // Asks for one part at once instead of waiting for its turn, and again if it was outdated: `done` goes on with what it
    // brings. `failed` gets the server's reason.
    void compulsorySyncGameData(
        int action, Callback<> done = {}, Callback<std::string> failed = {}, const Value& fields = {});

    void pauseTask() { timer().pause(ticking); }
    void resumeTask() { timer().resume(ticking); }
    void resetSyncAskStatus() { login.ticksWaited.reset(); }    // waits no longer for the part that was asked for

private:
    void init() override;
    void tick();
    void syncGameDate();
    void askSyncData1(int action, Callback<bool> done, Callback<std::string> failed, const Value& fields);
    void askCustomerService();
    void askInTurn(int action, const Value& fields);
    bool take(int action, const Value& reply);    // false: it was outdated
    bool isOutdated(int action);

    struct Login {
        std::optional<int> ticksWaited;    // for the part that was asked for in turn
        std::size_t turn = 0;
        std::map<int, int> outdated;    // parts to ask for again, with how often each was outdated in a row
        bool isPressing = false;        // one of them had to be asked for while others were under way
    };
    Login login;
    std::int64_t lastTurn = 0;    // server seconds, also of the login before
    Timer::Handle ticking;
};

inline UpdateTaskMod& updateTaskMod() { return module<UpdateTaskMod>(); }
