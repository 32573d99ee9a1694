// Keeping the player's data up to date with the server's: once a second it is looked whether a part is due, and whether
// alarms and play-time rules are.
#pragma once
#include "engine/Timer.h"
#include "modules/Module.h"

#include <optional>

class UpdateTaskMod : public Module {
public:
    // Asks for one part at once instead of waiting for its turn; `failed` gets the server's reason. Every purchase asks
    // for 10051 when it was delivered: what was on its way by then would put the same on sale again.
    void compulsorySyncGameData(
        int action, Callback<> done = {}, Callback<std::string> failed = {}, const Value& fields = {});

    void pauseTask() { timer().pause(ticking); }
    void resumeTask() { timer().resume(ticking); }
    void resetSyncAskStatus() { login.ticksWaited.reset(); }    // waits no longer for the part that was asked for

private:
    void init() override;
    void tick();
    void syncGameDate();
    void askSyncData1(int action, Callback<> done, Callback<std::string> failed = {}, const Value& fields = {});
    void askCustomerService();
    void take(int action, const Value& reply, int deliveriesBefore);

    struct Login {
        std::optional<int> ticksWaited;    // for the part that was asked for in turn
        std::size_t turn = 0;
        int deliveries = 0;
    };
    Login login;
    std::int64_t lastTurn = 0;    // server seconds, also of the login before
    Timer::Handle ticking;
};

inline UpdateTaskMod& updateTaskMod() { return module<UpdateTaskMod>(); }
