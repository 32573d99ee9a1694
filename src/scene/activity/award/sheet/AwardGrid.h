// The icons of a list of awards {type, id, count}, in centred rows. Its place is the middle of its upper edge.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

class AwardGrid : public Group {
public:
    // How more than two rows are filled: 17 awards stand as 6, 6 and 5, or as 8, 8 and 1.
    enum class Rows { even, full };

    AwardGrid(const Value& awards, Rows rows);

    float depth() const { return rowsDepth; }

private:
    float rowsDepth = 0;
};

std::vector<int> rowLengths(int count, AwardGrid::Rows rows);
