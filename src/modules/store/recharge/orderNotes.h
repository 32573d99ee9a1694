// Orders that are paid and not yet delivered, noted on the device with the role that paid. However a session ends, that
// role's next one goes on with them. This lasts a week; for some time more the note tells whose order it is.
// A note is {OrderId, ProductId, Role, Uid, PaidAt, Amount, Event, ProductName, AskedAt}. The server's lists name neither
// amount nor event, without which an order does not tell what it pays for: all gold has one product id, and the passes of
// an event have the same in each edition. Notes of older versions have neither.
#pragma once
#include "value/value.h"

namespace orderNotes {
void add(const Value& orderId, const Value& productId, const Value& payment);    // {Role, PaidAt ...}
void remove(const Value& orderId);
// Those that are too old, and those of a publisher whose orders ended with the program.
void removeVoid(std::int64_t now);
void setAskedAt(const Value& orderId, std::int64_t now);    // when the server was last asked to deliver it

Value find(const Value& orderId);    // or none
Value of(const Value& role);         // the notes of its orders of the last week
bool isOfLastWeek(const Value& note);

// Payments that the publisher was asked for, until an order tells what came of them. They are notes without an order. The
// same thing can be bought twice, so each has a number of its own, and only what is known of that very payment ends it.
std::int64_t begin(const Value& payment);
void end(std::int64_t number);             // it has an order
void refuse(std::int64_t number);          // the publisher says that nothing was paid, and may be wrong
void endOneFor(const Value& delivered);    // {Role, ProductId, Amount, ListedAt} of an order that has no note
void setKnown(const Value& begun);         // the player was told of them, and is not asked again
Value begunBy(const Value& role);          // in the last week, and not refused

bool hasPaidLately(const Value& role);    // or has begun to: within 24 hours
// The note of another ruler who has paid for this order of the account, or may have: he has begun to pay for its product,
// and the one who is logged in has not. Those of the last week count more than older ones, and then those without an answer
// more than refused ones. Once the order was offered to the latter, it stays as it was then.
Value ofAnother(const Value& order);

// All gold has one product id, and only the amount tells what was paid for. Elsewhere it is a price, and prices change.
bool isSameProduct(const Value& one, const Value& other);    // {ProductId, Amount} each
}
