// An attribute or an aptitude is a record of named parts, and its value their sum.
#pragma once
#include "value/value.h"

inline double sumOfParts(const Value& parts) {
    double sum = 0;
    for (Value part : parts.items()) sum += part.number();
    return sum;
}

// Of a minister's four
inline double totalOfParts(const Value& records) {
    double total = 0;
    for (Value parts : records.items()) total += sumOfParts(parts);
    return total;
}
