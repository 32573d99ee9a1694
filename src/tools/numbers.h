// Numbers for the player to read, and rounded ones.
#pragma once
#include "value/value.h"

// Short, never more than there is: 99999, 123K, 1.23M.
std::string numericConversion(std::int64_t number);

// A number or a placeholder with the language's percent sign.
std::string percentConversion(const Value& number);

// What the language writes for a place in a list, and for the tenths of a price in "{num}" of a discount.
inline std::string numberChange(std::int64_t number) { return std::to_string(number); }
inline std::string getDiscountNum(std::int64_t tenths) { return std::to_string(tenths); }

double getNumFormPrecision(double number, int decimals);
double getSignificantValue(double number, int digits);    // 12345 to 3 digits: 12300
