// The server's two lists of the account's orders, {OrderId, ProductId, HasVerify ...}, which it gives page by page.
#pragma once
#include "engine/Callback.h"
#include "engine/Life.h"
#include "value/value.h"

namespace orderLists {
enum List { unverified = 90103, verified = 90104 };    // by the actions that ask for them

std::int64_t pageSize();
Value pageFields(int page);    // the request for one
bool hasNextPage(int page, const Value& ordersOnIt);

// The whole list without a word to the player. If it breaks off, `done` gets what came until then, and false.
void readQuietly(List list, const Life& owner, const Callback<const Value&, bool>& done);
}
