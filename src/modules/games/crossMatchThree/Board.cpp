/*
 * Works out what happens on the match-three board without changing it. A swap is tried on a copy,
 * the runs through the moved cells are gathered into groups, and the size of a group decides which
 * special piece it leaves. Further queries find what a bomb hits, which pieces share a type and
 * which ones fall. Coordinates count from 1, and `typeAt` answers `empty` outside the board, which
 * lets the scans run over the edge.
 */
#include "modules/games/crossMatchThree/Board.h"

#include <algorithm>

namespace matchThree {
namespace {
bool holds(const Coords& coords, Coord one) { return std::ranges::find(coords, one) != coords.end(); }

void addMissing(Coords& group, const Coords& more) {
    for (const Coord at : more)
        if (!holds(group, at)) group.push_back(at);
}

// All groups that share a cell with the run become one, in the place of the first of them.
void addRun(std::vector<Coords>& groups, const Coords& run) {
    std::optional<std::size_t> merged;
    // Goes from back to front, so that erasing the later group does not shift those still to be
    // visited. If the run touches groups 0 and 2, group 2 takes in the run, group 0 takes in group
    // 2, group 2 is erased and group 1 stays.
    for (std::size_t index = groups.size(); index-- > 0;) {
        if (std::ranges::find_first_of(groups[index], run) == groups[index].end()) continue;
        addMissing(groups[index], merged ? groups[*merged] : run);
        if (merged) groups.erase(groups.begin() + std::ptrdiff_t(*merged));
        merged = index;
    }
    if (!merged) groups.push_back(run);
}
}

const Coords& allCoords() {
    static const Coords all = [] {
        Coords coords;
        for (int row = 1; row <= side; row++)
            for (int column = 1; column <= side; column++) coords.push_back({row, column});
        return coords;
    }();
    return all;
}

bool areNeighbours(Coord a, Coord b) { return std::abs(a.row - b.row) + std::abs(a.column - b.column) == 1; }

std::optional<Coord> getChessCoordByDir(Coord from, Direction direction, int cells) {
    using enum Direction;
    // Each comparison counts as 0 or 1, so only one axis moves; rows grow downwards.
    const Coord to{from.row + cells * ((direction == down) - (direction == up)),
        from.column + cells * ((direction == right) - (direction == left))};
    return to.isInside() ? std::optional(to) : std::nullopt;
}

std::optional<Removal> judgeCrushType(int a, int b) {
    using enum Removal;
    // The row is the number of `disSame` pieces and the column the number of bombs. A `disSame`
    // with a bomb gives [1][1], `all`. The places left out cannot be reached, as two pieces never
    // add up to more than 2.
    constexpr Removal byDisSamesAndBombs[3][3] = {{normal, oneBomb, bigBomb}, {same, all}, {allDouble}};
    if (a == empty || b == empty) return std::nullopt;
    return byDisSamesAndBombs[(a == disSame) + (b == disSame)][(a == bomb) + (b == bomb)];
}

// The size is that of the merged group: two crossing runs of three share a cell and make 5, which
// gives `disSame`.
int getGenerateSpecialType(std::size_t groupSize) { return groupSize >= 5 ? disSame : groupSize == 4 ? bomb : empty; }

// Takes the cell that comes last by row and then column among those that just stopped, or else the
// first cell of the group. The group must not be empty, since its minimum is worked out in either
// case.
Coord judgeCreateSpecialChessCoord(const Coords& group, const Coords& justStopped) {
    std::optional<Coord> last;
    for (const Coord at : group)
        if (holds(justStopped, at) && (!last || *last < at)) last = at;
    return last.value_or(std::ranges::min(group));
}

Board Board::of(const Value& chart) {
    constexpr int highestType = 1000;
    Board board;
    for (const Coord at : allCoords()) board[at].type = chart[at.row][at.column].within(empty, highestType);
    return board;
}

// Only types are written out; `isMove` and `isRemove` are lost on a way through a chart.
Value Board::chart() const {
    const Value rows = Value::table();
    for (const auto& line : pieces) {
        const Value row = Value::table();
        for (const Piece& piece : line) row.push(piece.type);
        rows.push(row);
    }
    return rows;
}

Coords Board::getAllCanCrushList(Coord through) const {
    using enum Direction;
    const int type = typeAt(through);
    Coords run;
    if (!judgeIsNormalChess(type)) return run;

    const auto lengthTo = [&](Direction direction) {
        for (int length = 0;; length++) {
            const auto next = getChessCoordByDir(through, direction, length + 1);
            if (!next || (*this)[*next].type != type || (*this)[*next].isMove) return length;
        }
    };
    for (const auto& [back, forth] : {std::pair(left, right), std::pair(up, down)}) {
        const int behind = lengthTo(back), ahead = lengthTo(forth);
        // Two others besides the cell itself make a run of three. The lines are judged apart: two
        // to the left and one above give only the three in the row.
        if (behind + ahead < 2) continue;
        for (int cells = 1; cells <= behind; cells++) run.push_back(*getChessCoordByDir(through, back, cells));
        for (int cells = 1; cells <= ahead; cells++) run.push_back(*getChessCoordByDir(through, forth, cells));
    }
    // The cell joins once at the end, so that it is not doubled when both lines count.
    if (!run.empty()) run.push_back(through);
    return run;
}

std::vector<Coords> Board::checkCrushAfterChessMove(const Coords& moved) const {
    std::vector<Coords> groups;
    for (const Coord at : moved)
        if (const Coords run = getAllCanCrushList(at); !run.empty()) addRun(groups, run);
    return groups;
}

std::optional<Board::Swap> Board::checkCrushBeforeChessMove(Coord a, Coord b) const {
    const auto kind = judgeCrushType(typeAt(a), typeAt(b));
    if (!kind || !areNeighbours(a, b)) return std::nullopt;
    Board swapped = *this;
    std::swap(swapped[a].type, swapped[b].type);
    Swap swap{swapped.checkCrushAfterChessMove({a, b}), *kind};
    // A plain swap needs a run to stand; one with a bomb or a `disSame` stands without any.
    if (swap.groups.empty() && swap.kind == Removal::normal) return std::nullopt;
    return swap;
}

// A reach of 1 covers 3 by 3 cells, the centre among them. The type is tested first because cells
// beyond the edge come out as `empty` there, and the index operator below does not check its
// range.
Coords Board::calAllWillCrushByBomb(Coord centre, int reach) const {
    Coords hit;
    for (int row = centre.row - reach; row <= centre.row + reach; row++)
        for (int column = centre.column - reach; column <= centre.column + reach; column++)
            if (const int type = typeAt({row, column}); type != empty && type != disSame)
                if (!(*this)[{row, column}].isRemove) hit.push_back({row, column});
    return hit;
}

Coords Board::getAllSameTypeChess(int type) const {
    Coords same;
    for (const Coord at : allCoords())
        if (type != empty && typeAt(at) == type) same.push_back(at);
    return same;
}

std::vector<int> Board::calAllTypeChessInView() const {
    std::vector<int> types;
    for (int type = 1; type <= normalTypes; type++)
        if (!getAllSameTypeChess(type).empty()) types.push_back(type);
    return types;
}

std::optional<int> Board::getEndTimeStarCal(Coord at, std::vector<int>& types) const {
    using enum Direction;
    for (const Direction direction : {up, down, left, right}) {
        const auto neighbour = getChessCoordByDir(at, direction);
        if (!neighbour || typeAt(*neighbour) == empty) continue;
        const auto found = std::find(types.rbegin(), types.rend(), typeAt(*neighbour));
        if (found == types.rend()) continue;
        // The base of a reverse iterator lies one past the element found, hence the step back.
        // From the list 2, 3, 2 a neighbour of type 2 takes the last entry and leaves 2, 3.
        types.erase(std::prev(found.base()));
        return typeAt(*neighbour);
    }
    return std::nullopt;
}

// Walks up from the bottom, so pieces below the lowest gap are left out. With row 6 empty, rows 7
// and 8 stay and the pieces from row 5 upwards are listed.
Coords Board::getDropChessByCol(int column) const {
    Coords falling;
    bool isAboveGap = false;
    for (int row = side; row >= 1; row--)
        if (typeAt({row, column}) == empty) isAboveGap = true;
        else if (isAboveGap) falling.push_back({row, column});
    return falling;
}
}
