// A further subject of a `DailyEvent`. What it holds by itself stands in a `KeptForEvent`.
#pragma once
#include "modules/timed/DailyEvent.h"

class DailySubject : public EventModule {
public:
    Value eventId() const final { return event.eventId(); }
    DailyEvent& event;

protected:
    explicit DailySubject(DailyEvent& ofEvent) : event(ofEvent) {}
    Value role() const { return event.role(); }

    // The server agreed: the reply's `AwardList` is saved, and not shown.
    void saveAwards(const Value& reply) const;

    // As `send`, but a refusal goes to `refused` before its reason is shown.
    void sendAndHeed(int action, Value fields, Agreed agreed, Reply refused, Reply failed = {});
    // A move in the event's view, which the server may close with its refusal.
    void play(int action, Value fields, Agreed agreed, Reply failed = {});

private:
    void forgetEvent() final {}
};
