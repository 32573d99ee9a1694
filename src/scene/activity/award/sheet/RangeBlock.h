// What one range of ranks earns: its label, and below it rows of awards and headings. Its place is its upper left corner.
#pragma once
#include "scene/activity/award/sheet/AwardGrid.h"

#include <optional>

class Panel;

struct RankRange {
    Value bounds;          // {from, to}
    Value ownRank = {};    // the range that holds it is marked
    Value title = {};      // the row of the title that goes to the range of the first place
};

// Above a range's first and second list, by their numbers in `TITLE_TXT`.
struct Headings {
    int first, second;
};
inline constexpr Headings leaderAndMembers{106, 107}, allianceAndMembers{157, 107}, serversInAndOut{110, 111},
    rankAndExtra{142, 143};

class RangeBlock : public Group {
public:
    static constexpr float fullWidth = 808, edge = 18;

    RangeBlock(const RankRange& range, AwardGrid::Rows rows);

    void addToHead(const DisplayPtr& piece);    // right of what stands there; its place is the middle of its left edge
    void addHeading(int titleText);
    void addAwards(const Value& awards);
    void addLists(const Value& first, const Value& second, std::optional<Headings> headings);
    void addRow(const DisplayPtr& row, float height);    // its place is its middle

    float depth() const;

private:
    void grow(float height);

    const AwardGrid::Rows gridRows;
    std::shared_ptr<Panel> ground;
    float headEnd, bottom = 0;
};

// A label, and something to look at behind it. Its place is the middle of its left edge.
GroupPtr labelled(const std::string& label, const DisplayPtr& shown);
