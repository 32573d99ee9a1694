// A further subject of an event, such as its shop. What it holds by itself stands in a `KeptForEvent`.
#pragma once
#include "modules/timed/EventModule.h"

template <auto& event> class EventSubject : public EventModule {
public:
    Value eventId() const final { return event().eventId(); }
    Value itemsId() const final { return event().itemsId(); }

private:
    void forgetEvent() final {}
};
