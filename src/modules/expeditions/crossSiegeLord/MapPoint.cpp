/*
 * Turns the coordinates of records into tiles, and places into text for keys and event names.
 */
#include "modules/expeditions/crossSiegeLord/MapPoint.h"

namespace siegeLord {
MapPoint MapPoint::at(const Value& x, const Value& y) {
    constexpr int farthest = 9999;
    // An absent coordinate becomes -1, which tests as nowhere; larger ones stop at 9999.
    const auto held = [](const Value& number) { return Value(number.integer(-1)).within(-1, farthest); };
    return {held(x), held(y)};
}

std::string MapPoint::key() const { return std::to_string(x) + "_" + std::to_string(y); }

std::string tileEvent(const char* prefix, Head head) {
    return prefix + ("_" + Value(head.x).text()) + "_" + Value(head.y).text();
}
}
