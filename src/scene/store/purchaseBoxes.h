// The boxes that show what a gift pack has brought, under the pack's name.
#pragma once
#include "value/value.h"

namespace cashGifyShopDialog {
void getAwardPack(const Value& reply);    // {AwardList, cashName}
}
