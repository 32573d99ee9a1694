// The parts of the server's data that a sync brings. Each block of a reply goes to the module that owns it, and the
// buttons and badges of the main scene hear what changed.
#pragma once
#include "value/value.h"

namespace syncReply {
enum Part { entrances = 10051, state = 10052, crossServer = 10053, crossServerHub = 15306, cashGifts = 10060 };

void takeEntrances(const Value& reply);
void takeState(const Value& reply);
void takeTime(const Value& reply);    // of the state only the clock and the play time
void takeCrossServer(const Value& reply);
void takeCashGifts(const Value& reply);

// Listeners get a record of their own, as the bus writes into it and the modules keep the blocks.
void tell(std::initializer_list<const char*> events, const Value& payload = {});
}
