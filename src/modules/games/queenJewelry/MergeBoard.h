// The board of the jewellery game: four by four tiles that slide and merge. It knows no screen and no request.
#pragma once
#include "value/value.h"

#include <array>
#include <vector>

namespace jewellery {
enum class Direction { left = 1, right, up, down };    // as the server is told

struct Place {
    int column, row;    // from 1, at the top left
    std::string key() const { return std::to_string(column * 10 + row); }
    auto operator<=>(const Place&) const = default;
};

struct Slide {
    Place oldPos, nowPos;
    int propId;    // of a pair that merged, the second tile has the new one
};

struct Merge {
    Place at;
    int propId;
};

struct Move {
    std::vector<Slide> slides;      // one for every tile, from the edge at which they gather
    std::vector<Place> consumed;    // where the tiles of each pair stood
    std::vector<Merge> merges;
    bool hasChanged = false;
};

class MergeBoard {
public:
    static constexpr int side = 4;

    // From and to the server's form: prop ids by the key of their place, 0 for none.
    static MergeBoard getGrideData2(const Value& map);
    Value getGrideData() const;

    int& operator[](Place place) { return tiles[place.row - 1][place.column - 1]; }
    int operator[](Place place) const { return tiles[place.row - 1][place.column - 1]; }
    bool operator==(const MergeBoard&) const = default;

    Move move(Direction direction, int topProp);    // tiles of the top prop never merge
    bool canMove(int topProp) const;
    std::vector<Place> getRandomZeroPos() const;    // the empty places, row by row

private:
    void moveLine(Direction direction, int line, int topProp, Move& move);

    std::array<std::array<int, side>, side> tiles{};
};
}
