// What the subjects of the academy contest have in common: its records and the manner of its requests.
#pragma once
#include "modules/expeditions/crossContend/CrossContendMod.h"
#include "modules/timed/HeedingSubject.h"
#include "modules/timed/KeptForEvent.h"

namespace crossContend {
class Subject : public HeedingSubject<crossContendMod> {
protected:
    static Records& records() { return *crossContendMod().records; }
    static Value activity() { return crossContendMod().getCrossContendActivity(); }
    static Value role() { return records().role; }
    static Value fightRole() { return records().fightRole; }
    static void route(const Value& reply) { crossContendMod().updateData(reply); }

    // Whether the contest goes on. If it is over the player is told.
    static bool goesOn();
    // As `send`, but only while it goes on; `failed` runs with none if it does not.
    void ask(int action, Value fields, Agreed agreed, Reply failed = {});

    void save(const Value& awards) const;    // without showing them
    static void takeGold(const Value& reply);
    static void takeWisdomLeft(const Value& academy);    // of the player's; untold it stays
    static void toastText(const char* list, int position);
    static void tell(const std::string& event, Value payload = {}) { eventManager().dispatchEvent(event, payload); }
    // Of one academy {AcademyType, AcademyId}: "event_2_5".
    static void tellOf(const Value& academy, const std::string& event, Value payload = {});
    static void tellStudyOver(const Value& academy, Value payload = {});    // its countdown is taken off the map
};
}
