// What the subjects of the conquest have in common: its records and the manner of its requests.
#pragma once
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/crossSiegeLord/MapPoint.h"
#include "modules/timed/EventSubject.h"

namespace siegeLord {
// Refusals that come in a reply that agrees.
enum class Refusal { none, teamChanged = 1, fightOver = 3, terrainLost = 4, defendersChanged = 5 };
inline Refusal refusalIn(const Value& reply) { return Refusal(reply["SiegelordErrorCode"].within(0, 6)); }

class Subject : public EventSubject<crossSiegeLordMod> {
protected:
    static Value activity() { return crossSiegeLordMod().getActivityData(); }
    static Value role() { return crossSiegeLordMod().getRoleData(); }
    static Value cfg() { return crossSiegeLordMod().getCfgData(); }
    static Value seat() { return role()["SeatId"].integer(1); }
    static bool isTruce() { return crossSiegeLordMod().crossSiegeLordTrucePeriodTips(); }    // after telling so
    static void tip(int number);
    static void tell(const std::string& event, Value payload = {}) { eventManager().dispatchEvent(event, payload); }

    void send(int action, Value fields, Agreed agreed, Reply failed = {});    // with `FieldId` and `ActivityId`
    // The reply goes into the event's records before `agreed` sees it.
    void sendAndTake(int action, Value fields, Reply agreed, Reply failed = {});
    // For a request during which a screen keeps a flag in the player's record: however it ends, the flag is cleared.
    void sendClearing(const char* flag, int action, Value fields, Reply agreed);

    // Steps that many replies take
    void save(const Value& awards) const;             // without showing them
    void takeLeftOfField(const Value& left) const;    // whatever event the entries name
    static void takeAttackTeam(const Value& team);    // if there is one
    static void takeSpecialProgress(const Value& reply);
};
}
