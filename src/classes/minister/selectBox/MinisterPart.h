// The pieces of the minister picker that show what a minister's record says.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Text.h"
#include "value/value.h"

#include <functional>
#include <string>
#include <vector>

// A clone is a record with the negative id of the minister whom it copies.
inline bool isClone(const Value& minister) { return minister["Id"].integer() < 0; }
inline Value ministerIdOf(const Value& minister) { return std::abs(minister["Id"].integer()); }

class MinisterPart : public Group {
public:
    virtual void update(const Value& /*minister*/) {}

    float nameAddY = 0;    // of a detail panel: how far the name above it has to make room
};
using MinisterPartPtr = std::shared_ptr<MinisterPart>;

// Lines of text below one another, each within `room`.
class MinisterLines : public MinisterPart {
public:
    using Write = std::function<std::vector<std::string>(const Value& minister)>;
    MinisterLines(const Value& minister, Write write, const TextStyle& style, float room);
    void update(const Value& minister) override;

private:
    const Write write;
    const float room;
    std::vector<std::shared_ptr<Text>> lines;
    const TextStyle look;
};

Value academyText(Key name);
