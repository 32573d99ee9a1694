// What the subjects of the climb have in common: its records and the manner of its requests.
#pragma once
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/timed/HeedingSubject.h"

namespace crossChess {
class Subject : public HeedingSubject<crossChessMod> {
protected:
    static Value role() { return crossChessMod().getChessRoleInfoData(); }    // none once the player has left
    static void updateRole(const Value& changes) { crossChessMod().updateChessRoleInfo(changes); }
    static Value onFloor(Value fields = Value::table());    // the same, with the player's floor

    // Whether the floors are open at this hour. If they are not, the screens are told.
    static bool checkeAskActivityOpenAction();
    // The reply's blocks go into the records before `agreed` sees it.
    void sendAndApply(int action, Value fields, Reply agreed);

    void save(const Value& awards) const;    // without showing them
    static void takeGold(const Value& reply);
    static void tell(const char* event, Value payload = {}) { eventManager().dispatchEvent(event, payload); }
    static Reply telling(const char* event, Reply done);    // with the reply, before `done` gets it
};
}
