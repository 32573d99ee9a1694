// A silent sound file of the given length.
#pragma once
#include <string>

inline std::string silentWav(int ms) {
    // Lowest byte first, as RIFF wants it: 8000 in four bytes becomes 40 1f 00 00.
    auto number = [](std::size_t value, int bytes) {
        std::string text;
        for (int i = 0; i < bytes; ++i) text += char(value >> 8 * i);
        return text;
    };
    constexpr int rate = 8000;
    // One byte per sample, so 250 ms give 2000 bytes; 0x80 is the middle of unsigned samples,
    // hence silence.
    const std::string samples(std::size_t(rate) * ms / 1000, '\x80');
    const std::string format =
        number(1, 2) + number(1, 2) + number(rate, 4) + number(rate, 4) + number(1, 2) + number(8, 2);
    const std::string body = "WAVEfmt " + number(16, 4) + format + "data" + number(samples.size(), 4) + samples;
    return "RIFF" + number(body.size(), 4) + body;
}
