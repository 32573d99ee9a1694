// The houses of one mansion.
#pragma once
#include "scene/page/words.h"

namespace mansionHouseScene {
void open(const Value& orderId);
Value getmansionId1();    // the `OrderId` of the mansion that it shows; none while it is closed

inline std::string text(const char* key, const Value& values = {}) {
    return page::words("MINISTER_MANSION", key, values);
}
std::string nameOf(const Value& mansion);
std::string bonusOf(const Value& orderId);    // what its houses add to the owner's attributes
}
