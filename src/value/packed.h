// Keys and texts as a Value's sources compare them. Nobody else includes this.
#pragma once
#include "value/value.h"

#include <charconv>
#include <cstdlib>
#include <cstring>

static_assert(sizeof(Value) == 16 && __BYTE_ORDER__ == __ORDER_LITTLE_ENDIAN__);

namespace storage {
inline constexpr std::size_t shortText = 14;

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
            // It names nothing, and is equal to no Value.
            low = high = ~std::uint64_t(0);
            bytes = nullptr;
        }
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
