/*
 * Keeps a copy of each older table from just before its first write, and later compares the two.
 */
#include "value/TableWatch.h"

#include "value/storage.h"

using namespace storage;

namespace {
constinit thread_local std::uint16_t lastNumber = 0;
}

TableWatch::TableWatch() {
    if (watch) return;
    watch = this;
    // After 65535 the number wraps to 0, and the second step makes it 1.
    watchNumber = ++lastNumber ? lastNumber : ++lastNumber;    // 0 is for none
}

TableWatch::~TableWatch() {
    if (watch != this) return;
    watch = nullptr;
    watchNumber = 0;
}

void TableWatch::noteBefore(const Value& table) {
    const Value before = Value::table();
    before.merge(table);
    written.emplace_back(table, before);
}

Value TableWatch::changes() const {
    const Value found = Value::table();
    for (const auto& [table, before] : written) {
        const Value differing = Value::table();
        // Walking both sides finds fields that were added as well as ones that went.
        for (const Value& side : {before, table})
            for (const auto& [key, value] : side.fields())
                if (!table[key].sameContent(before[key])) differing.set(key, Value::list({before[key], table[key]}));
        if (differing.size() > 0) found.push(differing);
    }
    return found;
}
