/*
 * Cuts a byte stream back into the messages packed into it: bytes pile up in `waiting`, and `next`
 * takes one whole frame at a time off its front.
 */
#include "net/FrameReader.h"

#include <cstdint>

namespace {
constexpr std::size_t headerSize = 4;
}

std::string pack(std::string_view message) {
    std::string frame;
    for (int shift = 24; shift >= 0; shift -= 8) frame += char(std::uint8_t(message.size() >> shift));
    return frame.append(message);
}

std::size_t FrameReader::length() const {
    std::size_t length = 0;
    for (std::size_t i = 0; i < headerSize; ++i) length = length << 8 | std::uint8_t(waiting[i]);
    return length;
}

bool FrameReader::hasLostStep() const { return waiting.size() >= headerSize && length() > limit; }

std::optional<std::string> FrameReader::next() {
    // The size test must come first: `length` reads four bytes without a check of its own.
    if (waiting.size() < headerSize || hasLostStep() || waiting.size() - headerSize < length()) return std::nullopt;
    std::string message = waiting.substr(headerSize, length());
    waiting.erase(0, headerSize + message.size());
    return message;
}
