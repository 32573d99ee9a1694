// Finds the rows of a table by a number in them without walking it each time, and notices another table in its place or
// rows that went.
#pragma once
#include "value/value.h"

class RowIndex {
public:
    explicit RowIndex(const char* keyField) : field(keyField) {}

    // The first row with this id
    Value operator()(const Value& table, const Value& id) {
        if (table != indexed || table.size() != size) build(table);
        return id ? rows[id.integer()] : Value();
    }

private:
    void build(const Value& table) {
        indexed = table;
        size = table.size();
        rows = Value::table();
        for (Value row : table.items())
            if (const auto id = row[field].integer(); !rows[id]) rows.set(id, row);
    }

    const char* field;
    Value indexed, rows;
    int size = -1;
};
