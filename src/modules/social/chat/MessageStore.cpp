/*
 * Files chat messages so that they can be found by id and read in time order. MessageStore keeps a
 * sorted timeline per channel plus an index from id to the exact entry, and both must change
 * together, as an index entry left behind would hold a dead iterator. Conversations pairs its
 * lists with an index from id to key in the same way.
 */
#include "modules/social/chat/MessageStore.h"

#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>
#include <vector>

namespace chat {
std::int64_t secondsOf(const Value& message) { return dateToSec(message["Time"]); }

Value senderOf(const Value& message) { return firstOf({message["send_role"], message["RoleGuid"]}); }

void sortByTime(const Value& messages) {
    sortBy(messages, [](const Value& message) { return message["Time"].text(); });
}

std::size_t MessageStore::count(const Value& channel) const {
    const auto found = timelines.find(channel.text());
    return found == timelines.end() ? 0 : found->second.size();
}

Value MessageStore::of(const Value& channels) const {
    std::vector<const Timeline::value_type*> entries;
    for (const auto& [channel, timeline] : timelines)
        if (containsId(channels, channel))
            for (const auto& entry : timeline) entries.push_back(&entry);
    // The sort is stable, so entries of the same moment keep the order of their channels' names.
    std::ranges::stable_sort(entries, {}, &Timeline::value_type::first);
    const Value messages = Value::table();
    for (const auto* entry : entries) messages.push(entry->second);
    return messages;
}

Value MessageStore::newest(const Value& channel, const Value& before, int most, const Test& passes) const {
    const Value messages = Value::table();
    const auto found = timelines.find(channel.text());
    if (found == timelines.end()) return messages;
    const Timeline& timeline = found->second;
    // lower_bound leaves out entries at `before` itself: with times 10, 20, 20 and 30 and a
    // `before` of 20, the walk back starts below the first 20 and finds only 10.
    auto at = before ? timeline.lower_bound({dateToSec(before), before.text()}) : timeline.end();
    while (at != timeline.begin() && messages.length() < most)
        if (passes((--at)->second)) messages.insert(1, at->second);
    return messages;
}

void MessageStore::add(const Value& message) {
    const auto [place, isNew] = places.try_emplace(message["Id"].text());
    if (!isNew) return;
    Timeline& timeline = timelines[message["Channel"].text()];
    const Moment moment{secondsOf(message), message["Time"].text()};
    // The end is the cheap hint for a message that is the newest; an older one is still sorted in.
    // Map nodes stay put, so the stored pointer and iterator outlast later additions.
    place->second = {&timeline, timeline.emplace_hint(timeline.end(), moment, message)};
}

void MessageStore::remove(const Value& id) {
    const auto found = places.find(id.text());
    if (found == places.end()) return;
    found->second.timeline->erase(found->second.at);
    places.erase(found);
}

Value MessageStore::removeIf(const Test& test) {
    const Value ids = Value::table();
    // The ids are gathered first because remove() erases from `places`, which would upset this
    // loop.
    for (const auto& [id, place] : places)
        if (test(place.at->second)) ids.push(place.at->second["Id"]);
    for (const Value& id : ids.items()) remove(id);
    return ids;
}

void MessageStore::removeBefore(const Value& channel, std::int64_t seconds) {
    Timeline& timeline = timelines[channel.text()];
    // The index entry goes first, while the message that names it is still there.
    for (auto at = timeline.begin(); at != timeline.end() && at->first.first < seconds; at = timeline.erase(at))
        places.erase(at->second["Id"].text());
}

Value Conversations::all() const { return flattened(lists); }

void Conversations::add(const Value& key, const Value& message) {
    if (keys.try_emplace(message["Id"].text(), key.text()).second) lists.make(key.text()).push(message);
}

void Conversations::remove(const Value& id) {
    const auto found = keys.find(id.text());
    if (found == keys.end()) return;
    lists[found->second].removeIf([&](const Value& message) { return isSameId(message["Id"], id); });
    keys.erase(found);
}

void Conversations::drop(const Value& key) {
    // The ids are released too, so the same messages can be added again.
    for (const Value& message : of(key).items()) keys.erase(message["Id"].text());
    lists.set(key.text(), {});
}
}
