#include "tools/numbers.h"

#include "runtime/Switches.h"

#include <cmath>

std::string numericConversion(std::int64_t number) {
    if (number < 100000) return std::to_string(number);
    struct Unit {
        std::int64_t size;
        const char* sign;
    };
    constexpr Unit thousand{1000, "K"}, million{1000000, "M"}, billion{1000000000, "B"};
    const auto [size, sign] = number < million.size ? thousand : number < billion.size ? million : billion;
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
    if (number == 0) return 0;
    const int beyond = int(std::floor(std::log10(std::abs(number)))) + 1 - digits;
    const double scale = std::pow(10, std::abs(beyond));
    return beyond > 0 ? std::round(number / scale) * scale : std::round(number * scale) / scale;
}
