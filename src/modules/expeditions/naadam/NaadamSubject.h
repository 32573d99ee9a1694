// What the subjects of the festival build on. The `done` of a request runs only when the server agreed.
#pragma once
#include "modules/expeditions/naadam/NaadamMod.h"
#include "modules/timed/EventSubject.h"
#include "modules/timed/KeptForEvent.h"

class NaadamSubject : public EventSubject<naadamMod> {
protected:
    static Value role() { return naadamMod().getRoleRecord(); }
    static Value activity() { return naadamMod().getCrossNaadamActivity(); }
    static void raise(const char* event, const Value& payload = {}) { eventManager().dispatchEvent(event, payload); }
    static NaadamMod::Stage stageOf(const std::optional<StageWindow>& window) {
        return window ? std::optional(window->stage) : std::nullopt;
    }
};
