// The step of strength that a minister or a consort gains by an item.
#pragma once
#include "modules/ministers/minister/BreakThroughRules.h"
#include "scene/page/Row.h"

namespace academy {
struct Strengthening {
    Value who, cost;    // {type, id, count}
    BreakThroughRules::Bound kind;
    page::Progress level;
    // The second is what the player pays in the place of a lacking item, {type, id}; else it is none.
    std::function<void(page::Done, const Value& replacement)> strengthen;
};
page::Row strengthRow(const Strengthening& step);
}
