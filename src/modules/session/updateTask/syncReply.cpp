#include "modules/session/updateTask/syncReply.h"

#include "event/EventManager.h"

void syncReply::tell(std::initializer_list<const char*> events, const Value& payload) {
    Value own = payload;
    if (payload.isTable()) {
        own = Value::table();
        own.merge(payload);
    }
    for (const char* event : events) eventManager().dispatchEvent(event, own);
}
