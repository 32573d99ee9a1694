// A reply with which the server agrees, for a test that looks at it again later. Else `agree` does.
#pragma once
#include "value/value.h"

inline Value agreed(const char* fields) {
    const Value reply = Value::parse(fields);
    reply.set("Stat", 0);
    return reply;
}
