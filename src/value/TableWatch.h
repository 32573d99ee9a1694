// Tells what is written into tables that were there before it, while new ones may be filled. For checks: what is drawn
// changes nothing. Only the outermost watch of a thread sees anything.
#pragma once
#include "value/value.h"

#include <vector>

class TableWatch {
public:
    TableWatch();
    ~TableWatch();
    TableWatch(const TableWatch&) = delete;
    TableWatch& operator=(const TableWatch&) = delete;

    // For each table that holds something else now, the fields that differ: {Field: [before, now]}.
    Value changes() const;

private:
    friend class Value;
    void noteBefore(const Value& table);

    std::vector<std::pair<Value, Value>> written;    // tables, and copies of what they held
};
