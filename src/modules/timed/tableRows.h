// Looking up the configuration tables of an event. A table that is missing is empty.
#pragma once
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

inline Value configTable(const char* name) { return tableOr(dataMod().getTcData(name)); }

inline Value configRow(const char* table, std::initializer_list<Value::FieldInit> fields) {
    return findRecord(dataMod().getTcData(table), fields);
}

// The row with this id, or none; without an id the whole table.
inline Value configRowOrAll(const char* table, Key field, const Value& id) {
    return id ? configRow(table, {{field, id}}) : configTable(table);
}
