// Guards the records of an event against replies that were asked for in the one before.
#pragma once
#include "modules/timed/EventModule.h"

// As `agreed`, while the event of the request still runs. Of a reply that comes after the next one has begun, only the
// awards and what is left after a cost are taken; for the caller it has failed.
Agreed ofSameEvent(const EventModule& module, Agreed agreed, Reply failed);
