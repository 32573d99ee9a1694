// An event that is built around a game. Its subjects send their requests through it.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/passCard.h"

#include <initializer_list>

// What runs when a request fails, on either side of the toast that tells why. Both get none if no reply came.
struct WhenFailed {
    Reply beforeToast = {}, afterToast = {};
};

class GameEvent : public EventModule {
public:
    // Requests of an event across servers name it; the player's own server knows which one is meant.
    const bool isCross;

    void request(int action, Value fields, Agreed agreed, WhenFailed failed = {});
    void ask(int action, Value fields, Reply answered);    // whatever the `Stat`, and with none if no reply came
    using Module::performWithDelay;
    // For a screen that may outlive the module: the function does nothing once that is gone.
    Callback<> whileLoaded(Callback<> run) const { return life.whileAlive(std::move(run)); }

protected:
    explicit GameEvent(bool acrossServers) : isCross(acrossServers) {}
};

// Takes over those of the named fields that are on. A flag that is false leaves the stored one as it is.
void takePresent(const Value& store, const Value& reply, std::initializer_list<const char*> names);

// Of a pass that sells one special track, as far as its level goes: the card has 1 for it, whatever was bought.
constexpr PassUnlocks singleUnlock{.upToLevel = 1, .everyRow = -1};

// All that the special track of a pass gives, each award with its `sortId`: its place among the priorities, which
// have type and id written together.
Value specialAwardsByPriority(const Value& rows, std::initializer_list<int> priorities);
