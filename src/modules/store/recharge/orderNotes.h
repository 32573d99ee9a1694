// Orders that are paid and not yet delivered, noted on the device with the role that paid. However a session ends, that
// role's next one goes on with them.
// A note is {OrderId, ProductId, Role, PaidAt, Amount, Event, ProductName}. The server's lists name neither amount nor
// event, without which an order does not tell what it pays for: all gold has one product id, and the passes of an event
// have the same in each edition.
#pragma once
#include "value/value.h"

namespace orderNotes {
void add(const Value& orderId, const Value& productId, const Value& payment);    // {Role, PaidAt ...}
void remove(const Value& orderId);
void removeOld(std::int64_t now);    // those of more than a week ago, in server seconds

Value find(const Value& orderId);    // or none
Value of(const Value& role);         // the notes of its orders

// Payments that the publisher was asked for, until it tells what came of them. Whether one was paid whose answer was lost
// with the program, nobody here knows. They are notes without an order, one for each thing that is sold.
void begin(const Value& payment);
void end(const Value& payment);
Value begunBy(const Value& role);
}
