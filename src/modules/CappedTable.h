// A table of levels whose higher rows a version of the client keeps locked. They are taken out of the shared table, so
// that no reader sees them, until they are given back.
#pragma once
#include "value/lists.h"

class CappedTable {
public:
    explicit CappedTable(std::int64_t highestLevel) : highest(highestLevel) {}

    void cap(const Value& table) {
        if (!table.isTable() || table == capped) return;
        restore();    // the table that the server's copy has replaced meanwhile
        capped = table;
        allRows = joined({table});
        table.removeIf([this](const Value& row) { return row["Lv"].integer() > highest; });
    }

    void restore() {
        if (!capped) return;
        capped.clear();
        for (const Value& row : allRows.items()) capped.push(row);
        capped = allRows = {};
    }

private:
    const std::int64_t highest;
    Value capped, allRows;
};
