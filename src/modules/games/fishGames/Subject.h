// What the subjects of the fishing event have alike: its two records, and the ways in which they ask the server.
#pragma once

#include "modules/games/fishGames/FishGamesMod.h"
#include "modules/timed/EventSubject.h"

namespace fishGames {
class Subject : public EventSubject<fishGamesMod> {
protected:
    static Value activity() { return fishGamesMod().getActivityData(); }
    static Value role() { return fishGamesMod().getRoleData(); }
    static void tell(const char* event, Value payload = {}) { eventManager().dispatchEvent(event, std::move(payload)); }

    // The reply is in the records when `then` runs.
    void sendAndApply(int action, Value fields, Reply then);
    // While play is refused nothing is sent, and neither function runs.
    void play(int action, Value fields, Reply agreed, Callback<> failed = {});
    static Value withServer(Value fields);
    static Value onMap(Value fields);    // with the server and the map in play

    // By how much the reply changed the score of the map, the power of the hook and the stamina.
    struct Gains {
        std::int64_t score, power, vitality;
    };
    static Gains apply(const Value& reply);
    void save(const Value& awards) const;    // without showing them
    void saveCoins(const Value& reply) const;
};
}
