// The houses of one mansion.
#pragma once
#include "value/value.h"

#include <string>

namespace mansionHouseScene {
void open(const Value& orderId);
Value getmansionId1();    // the `OrderId` of the mansion that it shows; none while it is closed

std::string nameOf(const Value& mansion);
std::string bonusOf(const Value& orderId);    // what its houses add to the owner's attributes
}
