// Places on the conquest map.
#pragma once
#include "value/value.h"

#include <string>

namespace siegeLord {
// A tile. One that a record does not name is nowhere, and tests as false.
struct MapPoint {
    static MapPoint of(const Value& record) { return at(record["X"], record["Y"]); }
    static MapPoint at(const Value& x, const Value& y);

    explicit operator bool() const { return x >= 0 && y >= 0; }
    bool operator==(const MapPoint&) const = default;
    Value pair() const { return Value::list({x, y}); }
    std::string key() const;    // "12_34"

    int x = -1, y = -1;
};

// Where the labels of a terrain stand: between two tiles if its side is even.
struct Head {
    static Head of(MapPoint tile) { return {double(tile.x), double(tile.y)}; }

    bool operator==(const Head&) const = default;
    MapPoint tile() const { return MapPoint::at(x, y); }    // rounded down

    double x = -1, y = -1;
};

// The name of an event that concerns one terrain: "update_cross_siege_lord_tag_73.5_12".
std::string tileEvent(const char* prefix, Head head);
}
