// Orders that are paid and not yet delivered, noted on the device with the role that paid. However a session ends, that
// role's next one goes on with them.
#pragma once
#include "value/value.h"

namespace orderNotes {
void add(const Value& orderId, const Value& productId, const Value& role, std::int64_t paidAt);
void remove(const Value& orderId);
void removeOld(std::int64_t now);    // those of more than a week ago, in server seconds

Value find(const Value& orderId);    // {OrderId, ProductId, Role, PaidAt}, or none
bool hasAnyOf(const Value& role);
}
