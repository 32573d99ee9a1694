// Whether the player has opened a packet, a box or a chest. One and the same may be offered in the chat, in a list of its
// own and on an event's page, and whichever opens it notes that in `archiveMod`.
#pragma once
#include "value/value.h"

namespace chat {
bool isOpened(const Value& guid);

// Some receipts have no role's id, but his name; those of chests name his server, too.
bool isOwnReceipt(const Value& receipt);
}
