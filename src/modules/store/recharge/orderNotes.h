// Orders that are paid and not yet delivered, noted on the device with the role that paid. However a session ends, that
// role's next one goes on with them.
// A note is {OrderId, ProductId, Role, PaidAt, Amount, Event, ProductName, AskedAt}. The server's lists name neither
// amount nor event, without which an order does not tell what it pays for: all gold has one product id, and the passes of
// an event have the same in each edition. Notes of older versions have neither.
#pragma once
#include "value/value.h"

namespace orderNotes {
void add(const Value& orderId, const Value& productId, const Value& payment);    // {Role, PaidAt ...}
void remove(const Value& orderId);
// Those of more than a week ago, in server seconds, and those of a publisher whose orders ended with the program.
void removeVoid(std::int64_t now);
void setAskedAt(const Value& orderId, std::int64_t now);    // when the server was last asked to deliver it

Value find(const Value& orderId);    // or none
Value of(const Value& role);         // the notes of its orders

// Payments that the publisher was asked for, until it tells what came of them. Whether one was paid whose answer was lost
// with the program, nobody here knows. They are notes without an order. The same thing can be bought twice, so each has a
// number of its own, and only what is known of that very payment ends it.
std::int64_t begin(const Value& payment);
void end(std::int64_t number);
void endOneFor(const Value& delivered);    // {Role, ProductId, Amount} of an order that has no note
void setKnown(const Value& begun);         // the player was told of them, and is not asked again
Value begunBy(const Value& role);
}
