#pragma once
#include "ClientTest.h"

// Whether a request that `answer` gave back has just these fields beside its number.
inline testing::AssertionResult hasFields(const Value& request, const char* json) {
    request.set("ActionId", {});
    return same(request, json);
}
