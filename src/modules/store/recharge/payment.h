// One payment at the publisher's, from the tap until it has told what came of it.
#pragma once
#include "modules/store/recharge/RechargeMod.h"

namespace payment {
void begin(PayRequest request);

// Tells the game server of a step. `result` is the publisher's.
enum class Handle { tapped = 1, answered };
void uploadRechargeRecord(Handle type, double amount, const Value& productId, const Value& result = {});
}
