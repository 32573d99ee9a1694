// The red-dot tree as its table and the features tell it.
#pragma once
#include "modules/player/redDot/RedDots.h"

#include <vector>

enum class Occasion { login, action, sync, event };

struct RedDotNode {
    explicit RedDotNode(const Value& row);

    std::string key;
    bool atLogin;    // its test needs no reply, and is asked at login, too
    std::vector<std::int64_t> actionIdList, haveSyncRedActionId;
    RedDotTests tests;
    std::vector<RedDotNode> keyList;
    bool haveEventLisenter;    // it listens itself, or something below it does

    const RedDotTest& testOn(Occasion occasion) const;    // empty if it has none of its own then
    bool isConcernedBySync(std::int64_t action) const;
};

std::vector<RedDotNode> redDotTree();
