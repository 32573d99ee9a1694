// All that the practice server knows, read from the JSON files of the practice folder. Several files may add to one
// record or list, so a feature needs no file but its own:
//     "Server"          its place in the server list
//     "Tables"          the rows of its configuration tables, by name
//     "ServerTables"    the same for those that events fetch in bundles
//     "Prices"          what its rules take for a request, {type, id, count}
//     "State"           what its rules keep between requests
//     "11202"           the fixed reply to an action, as fixedReply.h tells. "10001" with its `RoleData` is the account,
//                       "10051" to "10053" are the parts of the sync
// A time may be told from the start of the program: "now+600" in seconds, "today-1 05:00:00" in days;
// "clock+600" is only the time of day.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

#include <optional>

class Court {
public:
    Court();

    Value server() const { return known["Server"]; }
    Value tables() const { return known["Tables"]; }
    Value state(Key name) const { return known.make("State").make(name); }
    Value serverTables() const { return known["ServerTables"]; }
    Value written(int action) const { return known[action]; }    // as the files have it; none if they do not
    Value fixedReply(int action) const;    // for a rule to start from: a filled copy, of which nothing is booked
    static std::int64_t now();
    static Value timeOf(const std::string& text);    // "now+600" as a date-time text; none for any other text

    // The account. What is changed here, the next login brings.
    Value account() const { return known.make(login).make("RoleData"); }
    Value block(Key name) const { return account().make(name); }
    // An event's own items are counted under its id; all others pass it by.
    std::int64_t count(const Value& itemType, const Value& itemId, const Value& activityId = {}) const;
    // Awards {ItemType, ItemId, Count} or {type, id, count}, resources too. Gives them back in the first form.
    Value give(const Value& awards, const Value& activityId = {}) const;
    // What is left; none, and nothing is taken, if there is not enough.
    std::optional<std::int64_t> take(
        const Value& itemType, const Value& itemId, std::int64_t amount, const Value& activityId = {}) const;
    std::optional<std::int64_t> pay(int request) const;                      // the same with its price
    Value priceOf(int request) const { return known["Prices"][request]; }    // {type, id, count}, of a rule's request

    // A copy in which requests can be tried out: the player never hears of them.
    Court rehearsal() const;

    // The client hears "push<id>" with this data, after the reply that is being made and so many ms more.
    void push(const Value& id, const Value& data, double delay = 0) const;
    Callback<Value, Value> pushListener;    // while the channel is open

    static Value refusal(const std::string& why) { return {{"Stat", 1}, {"Info", why}}; }

private:
    static constexpr int login = 10001;
    std::int64_t add(const Value& itemType, const Value& itemId, std::int64_t amount, const Value& activityId) const;
    Value recordOf(const Value& itemType, const Value& itemId, const Value& activityId) const;

    Value known = Value::table();
};
