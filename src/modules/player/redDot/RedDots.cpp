/*
 * Gathers the red-dot tests of the features in one map by key, and reads from a reply whether a
 * type of news is reported.
 */
#include "modules/player/redDot/RedDots.h"

#include "value/lists.h"

namespace {
// Complete before `main` begins, and not changed after that.
RedDots::Nodes& registered() {
    // Made at the first call, so it exists however early another file's static `RedDots` is built.
    static RedDots::Nodes nodes;
    return nodes;
}
}

// A key that is already there keeps its first tests.
RedDots::RedDots(std::initializer_list<std::pair<const std::string, RedDotTests>> nodes) { registered().insert(nodes); }

const RedDots::Nodes& RedDots::all() { return registered(); }

bool isReported(const Value& reply, int redDotType) {
    return findRecord(reply["RedDotData"], {{"RedDotType", redDotType}})["RedDotStatus"] == 1;
}
