// All that the practice server knows, read from the JSON files of the practice folder. Several files may add to one
// record or list:
//     "Server"    its place in the server list
//     "Tables"    the rows of its configuration tables, by name
//     "State"     what its rules keep between requests
//     "11202"     the fixed reply to an action; that to the login holds the account
// A time may be told from the start of the program: "now+600" in seconds, "today-1 05:00:00" in days.
#pragma once
#include "value/value.h"

#include <optional>

class Court {
public:
    Court();

    Value server() const { return known["Server"]; }
    Value tables() const { return known["Tables"]; }
    Value state(Key name) const { return known.make("State").make(name); }
    Value fixedReply(int action) const;    // a copy; to an action that it does not know it agrees
    static std::int64_t now();

    // The account. What is changed here, the next login brings.
    Value block(Key name) const { return known.make(login).make("RoleData").make(name); }
    std::int64_t count(const Value& itemType, const Value& itemId) const;
    // Awards {ItemType, ItemId, Count} or {type, id, count}, resources too. Gives them back in the first form.
    Value give(const Value& awards) const;
    // What is left; none, and nothing is taken, if there is not enough.
    std::optional<std::int64_t> take(const Value& itemType, const Value& itemId, std::int64_t amount) const;

    static Value refusal(const std::string& why) { return {{"Stat", 1}, {"Info", why}}; }

private:
    static constexpr int login = 10001;
    std::int64_t add(const Value& itemType, const Value& itemId, std::int64_t amount) const;

    Value known = Value::table();
};
