// Messages on a stream: four bytes with the length, the highest first, then the text.
#pragma once
#include <optional>
#include <string>
#include <string_view>

std::string pack(std::string_view message);

// Finds the messages again, wherever the stream was cut.
class FrameReader {
public:
    static constexpr std::size_t limit = 4 << 20;    // a longer message is none: the stream has lost step

    void take(std::string_view bytes) { waiting += bytes; }
    std::optional<std::string> next();
    bool hasLostStep() const;

private:
    std::size_t length() const;

    std::string waiting;
};
