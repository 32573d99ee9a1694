// How a Value's texts and tables lie in memory. Only the sources of Value itself include this.
#pragma once
#include "value/value.h"

#include <algorithm>
#include <atomic>
#include <charconv>
#include <cstdlib>
#include <cstring>
#include <vector>

static_assert(sizeof(Value) == 16 && __BYTE_ORDER__ == __ORDER_LITTLE_ENDIAN__);

namespace storage {
inline constexpr std::size_t shortText = 14;
inline constexpr std::uint32_t indexFrom = 32;            // a table with more fields than this gets a hash index
inline constexpr int maxDepth = 200;                      // of parsed and of written JSON, and of copies
inline constexpr std::uint32_t fieldsStart = 1u << 31;    // walking: positions from here on are fields
inline std::atomic<long> tables{0};

// "12" and 12 are the same key; "012", "+1" and "1.0" stay texts.
inline bool asInteger(std::string_view text, std::int64_t& number) {
    if (text.empty() || text.size() > 20 || (text[0] != '-' && unsigned(text[0] - '0') > 9)) return false;
    std::size_t first = text[0] == '-';
    if (first < text.size() && text[first] == '0' && text.size() > 1) return false;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

// The first eight bytes of a text, or as many as it has. (Two loads that overlap are much faster than a copy of varying size.)
inline std::uint64_t word(const char* text, std::size_t size) {
    std::uint64_t whole = 0;
    std::uint32_t first = 0, last = 0;
    if (size >= 8) {
        std::memcpy(&whole, text, 8);
        return whole;
    }
    if (size >= 4) {
        std::memcpy(&first, text, 4);
        std::memcpy(&last, text + size - 4, 4);
        return first | std::uint64_t(last) << (size * 8 - 32);
    }
    for (std::size_t i = 0; i < size; i++) whole |= std::uint64_t(static_cast<unsigned char>(text[i])) << (i * 8);
    return whole;
}
}

struct Value::Text : Counted {
    char bytes[4];    // and on: as many as the Value's length says
};

// A key or text as it is compared: the two words of the Value it would be, but a long text's bytes stay where they are.
struct Value::Packed {
    std::uint64_t low = 0, high = 0;
    const char* bytes = nullptr;

    Packed(const char* text, std::size_t size) {
        if (size <= storage::shortText) {
            low = storage::word(text, size);
            high =
                (size > 8 ? storage::word(text + 8, size - 8) : 0) | std::uint64_t(size) << 48 | tagged(Tag::shortText);
        } else {
            high = tagged(Tag::longText) | std::uint32_t(size);
            bytes = text;
        }
    }
    static Packed key(const char* text, std::size_t size) {
        std::int64_t number;
        return storage::asInteger({text, size}, number) ? Packed(number) : Packed(text, size);
    }
    explicit Packed(std::int64_t number) : low(std::uint64_t(number)), high(tagged(Tag::integer)) {}
    explicit Packed(const Key& key)
        : Packed(key.text_ ? Packed::key(key.text_, std::size_t(key.number_)) : Packed(key.number_)) {
        if (key.text_ && key.number_ < 0) {
            low = high = ~std::uint64_t(0);
            bytes = nullptr;
        }    // equal to no Value
    }
    bool namesNothing() const { return high == ~std::uint64_t(0); }
    explicit Packed(const Value& value) : low(value.low_), high(value.high_) {
        if (value.tag() == Tag::longText) bytes = reinterpret_cast<const Text*>(value.low_)->bytes;
    }

    bool is(const Value& value) const {
        if (value.high_ != high) return false;    // the kind, the length, a short text's last bytes
        return bytes ? std::memcmp(reinterpret_cast<const Text*>(value.low_)->bytes, bytes, std::uint32_t(high)) == 0
                     : value.low_ == low;
    }
    std::uint32_t hash() const {
        if (bytes) return std::uint32_t(std::hash<std::string_view>()({bytes, std::uint32_t(high)}));
        __extension__ using Wide = unsigned __int128;    // both halves of the product: every byte reaches every bit
        Wide mix = Wide(low ^ 0x9E3779B97F4A7C15u) * (high ^ 0xD6E8FEB86659FD93u);
        return std::uint32_t(mix >> 64) ^ std::uint32_t(mix) ^ std::uint32_t(mix >> 32);
    }
    Value value() const {
        Value made;
        made.high_ = high;
        made.low_ = low;
        if (bytes) {
            std::size_t size = std::uint32_t(high);
            auto* text = static_cast<Text*>(std::malloc(sizeof(Counted) + size));
            text->count = 1;
            std::memcpy(text->bytes, bytes, size);
            made.low_ = reinterpret_cast<std::uint64_t>(text);
        }
        return made;
    }
};

struct Value::Table : Counted {
    std::uint32_t removed = 0;    // fields that were removed but still have their place (key none)
    std::uint32_t holes = 0;      // list items and fields that are there but hold none
    bool isRecord = false;        // tells {} from [] while it is empty
    std::vector<Value> list;
    std::vector<Field> fields;           // in the order they came
    std::vector<std::uint32_t> index;    // by hash: place in `fields` + 1; empty while the table is small

    Table() : Counted{1} { storage::tables.fetch_add(1, std::memory_order_relaxed); }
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
