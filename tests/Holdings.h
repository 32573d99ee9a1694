// What the player owns on the practice server, by {type, id}: how two moments differ, and what a page had promised.
//     const Holdings before = Holdings::of(court());
//     press("Claim");
//     EXPECT_EQ(Holdings::of(court()) - before, Holdings::ofAwards(row.awards));
#pragma once
#include "practice/Court.h"

#include <map>
#include <ostream>

class Holdings {
public:
    static Holdings of(const Court& court);
    static Holdings ofAwards(const Value& awards);    // {type, id, count} or {ItemType, ItemId, Count}, or their list

    Holdings operator-(const Holdings& other) const;
    bool operator==(const Holdings& other) const = default;
    bool hasAll(const Holdings& other) const;    // as much of each, or more
    friend std::ostream& operator<<(std::ostream& out, const Holdings& holdings);

private:
    void add(const Value& type, const Value& id, std::int64_t count);

    std::map<std::pair<std::string, std::string>, std::int64_t> counts;    // none is 0
};
