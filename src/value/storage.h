// How a Value's tables lie in memory. Only the sources of Value itself include this.
#pragma once
#include "value/TableWatch.h"
#include "value/packed.h"

#include <algorithm>
#include <atomic>
#include <vector>

namespace storage {
inline constexpr std::uint32_t indexFrom = 32;            // a table with more fields than this gets a hash index
inline constexpr int maxDepth = 200;                      // of parsed and of written JSON, and of copies
inline constexpr std::uint32_t fieldsStart = 1u << 31;    // walking: positions from here on are fields
inline std::atomic<long> tables{0};
inline constinit thread_local TableWatch* watch = nullptr;
inline constinit thread_local std::uint16_t watchNumber = 0;    // of the present watch, else 0
}

struct Value::Table : Counted {
    std::uint32_t removed = 0;    // fields that were removed but still have their place (key none)
    std::uint32_t holes = 0;      // list items and fields that are there but hold none
    bool isRecord = false;        // tells {} from [] while it is empty
    std::uint16_t knownTo;        // the last watch that saw it being made or written
    std::vector<Value> list;
    std::vector<Field> fields;           // in the order they came
    std::vector<std::uint32_t> index;    // by hash: place in `fields` + 1; empty while the table is small

    Table() : Counted{1}, knownTo(storage::watchNumber) { storage::tables.fetch_add(1, std::memory_order_relaxed); }
    ~Table() { storage::tables.fetch_sub(1, std::memory_order_relaxed); }

    Value* item(const Packed& key) {
        return key.high == tagged(Tag::integer) && key.low - 1 < list.size() ? &list[key.low - 1] : nullptr;
    }
    Field* field(const Packed& key) {
        if (index.empty()) {
            for (Field& field : fields)
                if (key.is(field.key)) return &field;
            return nullptr;
        }
        std::size_t mask = index.size() - 1;
        for (std::size_t at = key.hash() & mask; index[at]; at = (at + 1) & mask)
            if (key.is(fields[index[at] - 1].key)) return &fields[index[at] - 1];
        return nullptr;
    }
    Value* find(const Packed& key) {
        if (Value* found = item(key)) return found;
        Field* found = field(key);
        return found ? &found->value : nullptr;
    }
    void exchange(Value& held, Value& value) {
        holes += value.isNone() - held.isNone();
        std::swap(held, value);
    }
    void countHoles() {
        holes = 0;
        for (const Value& item : list) holes += item.isNone();
        for (const Field& field : fields) holes += !field.key.isNone() && field.value.isNone();
    }
    void append(Value key, Value value) {    // a key that is not there yet
        holes += value.isNone();
        if (removed > fields.size() / 2 && fields.size() == fields.capacity()) {
            std::erase_if(fields, [](const Field& field) { return field.key.isNone(); });
            removed = 0;
            index.clear();
        }
        fields.push_back({std::move(key), std::move(value)});
        if (fields.size() <= storage::indexFrom) return;
        if (index.size() < fields.size() * 2) reindex();
        else enter(std::uint32_t(fields.size()));
    }
    void enter(std::uint32_t place) {
        std::size_t mask = index.size() - 1, at = Packed(fields[place - 1].key).hash() & mask;
        while (index[at]) at = (at + 1) & mask;
        index[at] = place;
    }
    void reindex() {
        std::size_t size = 64;
        while (size < fields.size() * 2) size *= 2;
        if (index.size() >= 64 && size < fields.size() * 3) size *= 2;    // room to grow
        index.assign(size, 0);
        for (std::uint32_t place = 1; place <= fields.size(); place++)
            if (!fields[place - 1].key.isNone()) enter(place);
    }
    Value drop(Field& field) {
        Value old = std::move(field.value);
        holes -= old.isNone();
        field.key = Value();
        if (++removed == fields.size()) {
            fields.clear();
            index.clear();
            removed = 0;
        }
        return old;
    }
};
