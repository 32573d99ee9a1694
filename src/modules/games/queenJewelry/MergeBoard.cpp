/*
 * Plays a move line by line: `move` sends each line through `moveLine`, which gathers its tiles at
 * the edge of the direction and notes slides and merges. `placeIn` turns every direction into the
 * same walk from that edge, so the merge rule is written once. `canMove` tries the moves on copies
 * and leaves the board as it is.
 */
#include "modules/games/queenJewelry/MergeBoard.h"

#include <algorithm>

namespace jewellery {
namespace {
constexpr int side = MergeBoard::side;

// Positions count from the edge at which the tiles gather.
Place placeIn(Direction direction, int line, int position) {
    switch (direction) {
    case Direction::left: return {position, line};
    case Direction::right: return {side + 1 - position, line};
    case Direction::up: return {line, position};
    case Direction::down: break;
    }
    // Down: position 1 is row 4, and position 4 is row 1.
    return {line, side + 1 - position};
}

template <class Visit> void forEachPlace(Visit visit) {
    for (int row = 1; row <= side; row++)
        for (int column = 1; column <= side; column++) visit(Place{column, row});
}
}

MergeBoard MergeBoard::getGrideData2(const Value& map) {
    constexpr int highestId = 1000;
    MergeBoard board;
    forEachPlace([&](Place place) { board[place] = map[place.key()].within(0, highestId); });
    return board;
}

Value MergeBoard::getGrideData() const {
    const Value map = Value::record({});
    forEachPlace([&](Place place) { map.set(place.key(), (*this)[place]); });
    return map;
}

Move MergeBoard::move(Direction direction, int topProp) {
    const MergeBoard before = *this;
    Move made;
    for (int line = 1; line <= side; line++) moveLine(direction, line, topProp, made);
    made.hasChanged = *this != before;

    // Places compare by column, then by row, so right and down need the reverse order to begin at
    // their edge.
    if (direction == Direction::left || direction == Direction::up)
        std::ranges::sort(made.slides, std::ranges::less(), &Slide::nowPos);
    else std::ranges::sort(made.slides, std::ranges::greater(), &Slide::nowPos);
    return made;
}

void MergeBoard::moveLine(Direction direction, int line, int topProp, Move& made) {
    int filled = 0;
    bool isLastFree = false;    // a tile merges once in a move
    for (int position = 1; position <= side; position++) {
        const Place from = placeIn(direction, line, position);
        // The tile is lifted first; one that stays where it is gets put back below.
        int prop = std::exchange((*this)[from], 0);
        if (prop == 0) continue;

        // With 2 2 2 0 the second tile joins the first as 3 and the third stays a 2, which leaves
        // 3 2 0 0. `isLastFree` is tested first, since `filled` is 0 before the first tile and
        // names no place.
        const bool merges = isLastFree && prop < topProp && (*this)[placeIn(direction, line, filled)] == prop;
        const Place to = placeIn(direction, line, merges ? filled : ++filled);
        if (merges) {
            // The last slide is still the partner's, as this tile's own is added further down.
            made.consumed.insert(made.consumed.end(), {made.slides.back().oldPos, from});
            made.merges.push_back({to, ++prop});
        }
        (*this)[to] = prop;
        made.slides.push_back({from, to, prop});
        isLastFree = !merges;
    }
}

bool MergeBoard::canMove(int topProp) const {
    using enum Direction;
    return std::ranges::any_of(std::array{left, right, up, down},
        [&](Direction direction) { return MergeBoard(*this).move(direction, topProp).hasChanged; });
}

std::vector<Place> MergeBoard::getRandomZeroPos() const {
    std::vector<Place> empty;
    // The order counts, because `addTile` picks from this list by number.
    forEachPlace([&](Place place) {
        if ((*this)[place] == 0) empty.push_back(place);
    });
    return empty;
}
}
