/*
 * Shortens numbers for display, places the percent sign, and rounds to decimals or to significant
 * digits.
 */
#include "tools/numbers.h"

#include "runtime/Switches.h"

#include <algorithm>
#include <cmath>

std::string numericConversion(std::int64_t number) {
    // Negative numbers leave here too, so the search below always finds a unit.
    if (number < 100000) return std::to_string(number);
    struct Unit {
        std::int64_t size;
        const char* sign;
    };
    constexpr Unit units[]{{1000000000000, "T"}, {1000000000, "B"}, {1000000, "M"}, {1000, "K"}};
    const auto [size, sign] = *std::ranges::find_if(units, [=](const Unit& unit) { return number >= unit.size; });
    // Keeps about three digits, and whole-number division cuts off the rest: 1234567 has 100 parts
    // to the million, 1234567 / 10000 is 123, shown as 1.23M.
    const int parts = number >= 100 * size ? 1 : number >= 10 * size ? 10 : 100;
    return Value(double(number / (size / parts)) / parts).text() + sign;
}

std::string percentConversion(const Value& number) {
    return switches().LANGUAGE == "tr-tr" ? "%" + number.text() : number.text() + "%";
}

double getNumFormPrecision(double number, int decimals) {
    const double scale = std::pow(10, decimals);
    return std::round(number * scale) / scale;
}

double getSignificantValue(double number, int digits) {
    // Zero has no logarithm.
    if (number == 0) return 0;
    // How many digits before the point are to become zeros: 2 for 12345 to 3 digits. Negative
    // means decimals to keep: -4 for 0.012345, which gives 0.0123.
    const int beyond = int(std::floor(std::log10(std::abs(number)))) + 1 - digits;
    const double scale = std::pow(10, std::abs(beyond));
    return beyond > 0 ? std::round(number / scale) * scale : std::round(number * scale) / scale;
}
