/*
 * Keeps a table of takers for each part of the sync and passes replies through it. The SyncBlock
 * constructors fill the table; hand then walks one part in ascending order, skips takers that
 * don't want what came, and calls the others, which use tell to inform listeners.
 */
#include "modules/session/updateTask/syncReply.h"

#include "event/EventManager.h"

#include <map>

namespace {
struct Registered {
    std::string name;    // empty: the whole reply
    SyncBlock::Take take;
    SyncBlock::When when;

    // Relies on the order of the enum: always and evenIfOutdated stand last and accept even a
    // missing block.
    bool wants(const Value& block) const {
        return when >= SyncBlock::always || (when == SyncBlock::ifPresent ? bool(block) : block.size() > 0);
    }
};

std::multimap<int, Registered>& blocksOf(int part) {
    // Created on first use, so SyncBlock objects in any file can register during static
    // initialisation, whichever file comes first.
    static std::map<int, std::multimap<int, Registered>> all;
    return all[part];
}
}

SyncBlock::SyncBlock(syncReply::Part part, int order, const char* name, Take take, When when) {
    blocksOf(part).insert({order, {name, std::move(take), when}});
}

SyncBlock::SyncBlock(syncReply::Part part, int order, std::function<void(const Value& reply)> take, When when)
    : SyncBlock(
          part, order, "", [take = std::move(take)](const Value&, const Value& reply) { take(reply); }, when) {}

void syncReply::hand(int action, const Value& reply, bool outdated) {
    for (const auto& [order, block] : blocksOf(action == crossServerHub ? crossServer : action)) {
        if (outdated && block.when != SyncBlock::evenIfOutdated) continue;
        const Value own = block.name.empty() ? reply : reply[block.name];
        if (block.wants(own)) block.take(own, reply);
    }
}

void syncReply::tell(std::initializer_list<const char*> events, const Value& payload) {
    Value own = payload;
    if (payload.isTable()) {
        own = Value::table();
        own.merge(payload);
    }
    for (const char* event : events) eventManager().dispatchEvent(event, own);
}
