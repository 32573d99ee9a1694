// What the subjects of the island have alike: its records, and the roads of its requests.
#pragma once
#include "modules/expeditions/island/IslandMod.h"
#include "modules/timed/EventSubject.h"
#include "modules/timed/KeptForEvent.h"

namespace island {
class Subject : public EventSubject<islandMod> {
protected:
    static Value activity() { return islandMod().getIslandActivityData(); }
    static Value role() { return islandMod().getIslandRoleData(); }
    static Value tables() { return islandMod().getIslandCfgData(); }
    static Value local() { return islandMod().getIslandLocalData(); }

    // `agreed` finds the reply's common blocks taken.
    void ask(int action, Value fields, Reply agreed, Reply failed = {});
    // The same for a move of the game, after which vitality, rank and score are told to the screens.
    void sendIslandAction(int action, Value fields, Reply agreed, Reply failed = {});
    static Reply asMove(Reply agreed, const char* rankField = "Rank");

    void save(const Value& awards) const;
    static void tell(const char* event, const Value& payload = {}) { eventManager().dispatchEvent(event, payload); }
    static void toastTip(int number);

    static Value markedOwn(const Value& entries);    // in a new list, each with `isSelf`
    // The page to ask for: the given one, else that after the last one that came. None at the "end" of the list.
    static Value nextPage(const Value& given, const Value& last);
};
}
