// What the subjects of the football event have alike.
#pragma once

#include "modules/games/football/FootballMod.h"
#include "modules/timed/EventSubject.h"

namespace football {
class Subject : public EventSubject<footballMod> {
protected:
    static Value activity() { return footballMod().getCrossSoccerActivity(); }
    static Value role() { return footballMod().getSoccerRoleInfo(); }
    static void tell(const char* event, Value payload = {}) { eventManager().dispatchEvent(event, std::move(payload)); }

    // Every block of the reply is stored when `then` runs.
    void sendAndStore(int action, Value fields, Reply then) {
        send(action, std::move(fields), [then](const Value& reply) {
            footballMod().updateData(reply);
            then(reply);
        });
    }
};
}
