// Ordering by what takes long to find out: it is asked once for each item, where `sortBy` asks with every comparison.
#pragma once
#include "value/value.h"

#include <algorithm>
#include <vector>

// The items of such pairs, ascending by what stands first. Equal ones keep their order.
template <class Place> Value inOrder(std::vector<std::pair<Place, Value>> placed) {
    std::ranges::stable_sort(placed, {}, [](const auto& one) { return one.first; });
    const Value ordered = Value::table();
    for (const auto& [place, item] : placed) ordered.push(item);
    return ordered;
}

// A new list with the items of this one.
template <class PlaceOf> Value inOrder(const Value& items, PlaceOf placeOf) {
    std::vector<std::pair<decltype(placeOf(items)), Value>> placed;
    for (const Value& item : items.items()) placed.emplace_back(placeOf(item), item);
    return inOrder(std::move(placed));
}
