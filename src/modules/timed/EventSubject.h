// A further subject of an event, such as its shop. The event's own module holds the state.
#pragma once
#include "modules/timed/EventModule.h"

template <auto& event> class EventSubject : public EventModule {
public:
    Value eventId() const final { return event().eventId(); }
    Value itemsId() const final { return event().itemsId(); }

private:
    void forgetEvent() final {}
};
