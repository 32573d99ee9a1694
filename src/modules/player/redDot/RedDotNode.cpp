/*
 * Builds the tree of red dots from the config's rows, joins each node by its key with the tests
 * that a feature registered for it, and picks the test that answers on a given occasion. Building
 * recurses: a node's constructor makes its children, then looks at them to learn whether something
 * below it listens to events.
 */
#include "modules/player/redDot/RedDotNode.h"

#include "configs/CfgManager.h"
#include "log/log.h"

#include <algorithm>

namespace {
std::vector<std::int64_t> numbers(const Value& list) {
    std::vector<std::int64_t> all;
    for (Value number : list.items()) all.push_back(number.integer());
    return all;
}

std::vector<RedDotNode> nodes(const Value& rows) {
    std::vector<RedDotNode> all;
    for (Value row : rows.items()) all.emplace_back(row);
    return all;
}

// A node with children may go without tests; a leaf without them is reported and gets empty ones.
RedDotTests testsOf(const std::string& key, bool isLeaf) {
    const auto found = RedDots::all().find(key);
    if (found != RedDots::all().end()) return found->second;
    if (isLeaf) report("no feature tests the red dot " + key);
    return {};
}
}

// Members are initialised in the order of their declaration, so `key` must stay before `tests`,
// and `tests` and `keyList` before `haveEventLisenter`.
RedDotNode::RedDotNode(const Value& row)
    : key(row["key"].text()), atLogin(row["atLogin"]), actionIdList(numbers(row["actionIdList"])),
      haveSyncRedActionId(numbers(row["haveSyncRedActionId"])), tests(testsOf(key, !row["keyList"])),
      keyList(nodes(row["keyList"])),
      haveEventLisenter(tests.eventListener || std::ranges::any_of(keyList, &RedDotNode::haveEventLisenter)) {}

// A general `listener` goes before the action and sync ones; an event asks `eventListener` alone.
const RedDotTest& RedDotNode::testOn(Occasion occasion) const {
    static const RedDotTest none;
    if (occasion == Occasion::event) return tests.eventListener;
    if (occasion == Occasion::login && !atLogin) return none;
    if (tests.listener) return tests.listener;
    return occasion == Occasion::sync ? tests.syncListener : tests.actionListener;
}

// An empty action list means that the node is concerned by each sync.
bool RedDotNode::isConcernedBySync(std::int64_t action) const {
    return tests.listener || haveSyncRedActionId.empty() || std::ranges::count(haveSyncRedActionId, action);
}

std::vector<RedDotNode> redDotTree() { return nodes(cfgManager()["redDots"]); }
