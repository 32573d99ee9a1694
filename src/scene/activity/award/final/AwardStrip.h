// A row of awards, {type, id, count} or keyed, that is dragged sideways if it is too long. Its place is its middle.
#pragma once
#include "classes/EndlessViewHorizontal.h"
#include "value/value.h"

class AwardStrip : public EndlessViewHorizontal {
public:
    static constexpr float cellSide = 94;

    AwardStrip(Value list, float room);

private:
    Cell createContent(int index) override;
    float calContentX(int index) const override { return (float(index) - 0.5f) * cellSide; }

    const Value awards;
};
