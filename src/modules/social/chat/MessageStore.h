// Where chat messages are held. Filing one costs the same however many there are.
#pragma once
#include "value/value.h"

#include <functional>
#include <map>
#include <unordered_map>

namespace chat {
std::int64_t secondsOf(const Value& message);
Value senderOf(const Value& message);    // of a talk between two
void sortByTime(const Value& messages);

// All messages, by `Id` and by the channel that they had when they were added. Lists begin with the oldest.
class MessageStore {
public:
    using Test = std::function<bool(const Value& message)>;

    MessageStore() = default;
    MessageStore& operator=(MessageStore&&) = default;    // a copy would point into the original

    bool holds(const Value& id) const { return places.contains(id.text()); }
    std::size_t count(const Value& channel) const;
    Value of(const Value& channels) const;
    // The last so many that pass, of those before a date-time if there is one.
    Value newest(const Value& channel, const Value& before, int most, const Test& passes) const;

    void add(const Value& message);    // unless its id is held
    void remove(const Value& id);
    Value removeIf(const Test& test);    // gives the ids
    void removeBefore(const Value& channel, std::int64_t seconds);
    void clear(const Value& channel) { removeBefore(channel, INT64_MAX); }

private:
    // The text tells the fractions of a second apart.
    using Moment = std::pair<std::int64_t, std::string>;
    using Timeline = std::multimap<Moment, Value>;
    struct Place {
        Timeline* timeline;
        Timeline::iterator at;
    };

    std::map<std::string, Timeline> timelines;
    std::unordered_map<std::string, Place> places;
};

// The messages of a channel that has many conversations, by their keys, in the order in which they came.
class Conversations {
public:
    Value of(const Value& key) const { return lists[key.text()]; }    // none if it has never had a message
    Value all() const;
    Value byKey() const { return lists; }

    void add(const Value& key, const Value& message);    // unless its id is held
    void remove(const Value& id);
    void drop(const Value& key);

private:
    Value lists = Value::table();
    std::unordered_map<std::string, std::string> keys;    // by id
};
}
