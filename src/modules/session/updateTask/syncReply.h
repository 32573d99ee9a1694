// The parts of the server's data that a sync brings. Each feature takes its own block of them, in the file sync.cpp beside
// its module:
//     const SyncBlock tea(syncReply::entrances, 1010, "TeaActivity", [](const Value& block, const Value&) {
//         teaMod().setActivity(block);
//         syncReply::tell({"ui_update_tea_btn_visible"});
//     });
#pragma once
#include "value/value.h"

#include <functional>

namespace syncReply {
enum Part { entrances = 10051, state = 10052, crossServer = 10053, crossServerHub = 15306, cashGifts = 10060 };

// To every block of this part, in their order. If the reply is `outdated`, only to those that tell the time.
void hand(int action, const Value& reply, bool outdated = false);

// Listeners get a record of their own, as the bus writes into it and the modules keep the blocks.
void tell(std::initializer_list<const char*> events, const Value& payload = {});
}

class SyncBlock {
public:
    enum When { ifPresent, ifFilled, always, evenIfOutdated };
    using Take = std::function<void(const Value& block, const Value& reply)>;

    // The blocks with a lower `order` are taken first. It counts in tens, so that others fit between them; where nobody has
    // to come first or last, a new one takes a number above 1000. The hub's part is that of `crossServer`.
    SyncBlock(syncReply::Part, int order, const char* name, Take, When = ifPresent);
    // Takes the whole reply, whatever it brings.
    SyncBlock(syncReply::Part, int order, std::function<void(const Value& reply)>, When = always);
};
