#pragma once
#include "value/value.h"

#include <map>
#include <string>

namespace chat {
struct Memberships;

// Which conversation the player follows in each channel. It changes with his alliance, country, team and events.
class Attendance {
public:
    struct Changes {
        Value left = Value::table(), joined = Value::table();    // channels
    };
    Changes update(const Memberships& member);    // since the last time
    std::string at(const Value& channel) const;

private:
    std::map<std::string, std::string> conversations;
};
}
