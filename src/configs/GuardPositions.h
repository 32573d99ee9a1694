// Where a minister's guard stands. Each minister's positions lie in a file of their own, read when first asked for.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

// All give {x, y, isFront, xScale, yScale} by guard id, then guard level, or nothing for who has no guard drawn.
class GuardPositions {
public:
    // The guard beside the minister
    Value ofMinister(const Value& minister) const { return fileOf(minister)["GUARD_POS"]; }
    Value ofCostume(const Value& costume) { return inCostume("GUARD_POS_COSTUME", costume); }
    // Both of them together
    Value withMinister(const Value& minister) const { return fileOf(minister)["GUARD_WITH_MINISTER_POS"]; }
    Value withCostume(const Value& costume) { return inCostume("GUARD_WITH_MINISTER_POS_COSTUME", costume); }

private:
    Value fileOf(const Value& minister) const;
    Value inCostume(const char* key, const Value& costume);

    Value wearers;    // minister by costume
};

inline GuardPositions& guardPositions() { return module<GuardPositions>(); }
