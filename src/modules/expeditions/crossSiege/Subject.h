// The base of the cross siege's subjects, through which they reach its stores.
#pragma once
#include "modules/expeditions/crossSiege/CrossSiegeMod.h"
#include "modules/expeditions/crossSiege/periods.h"
#include "modules/timed/EventSubject.h"

namespace crossSiege {
// A call without a payload sends the event with an empty Value.
inline void tell(const char* event, Value payload = {}) { eventManager().dispatchEvent(event, std::move(payload)); }

class Subject : public EventSubject<crossSiegeMod> {
protected:
    // The accessors are static and give references that can be written, so a subject's const
    // methods change the shared stores through them, and the other subjects see it at once.
    static Stores& stores() { return crossSiegeMod().login; }
    static Kept& kept() { return *crossSiegeMod().kept; }
    static std::optional<Visit>& visit() { return crossSiegeMod().visit; }

    // Looked up again at each call from the stored number, so it follows as soon as that number is
    // replaced.
    static const Period& period() { return periodOf(stores().period); }
    static std::int64_t periodNumber() { return stores().period.integer(); }
    static std::int64_t sceneNumber(Key name) { return stores().scene[name].integer(); }
    static Value sceneList(Key name) { return tableOr(stores().scene[name]); }
    static void route(const Value& reply = {}) { crossSiegeMod().updateData(reply); }
    static void note(Key name, const Value& value) { crossSiegeMod().updateSceneData(name, value); }
};
}
