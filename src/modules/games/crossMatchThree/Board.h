// The board of the match-three game: its pieces, and which of them a swap or a bomb takes. It knows no screen and no
// request.
#pragma once
#include "value/value.h"

#include <array>
#include <optional>
#include <vector>

namespace matchThree {
constexpr int side = 8;

// The types of pieces, as the server's charts have them.
constexpr int empty = 0, normalTypes = 6, bomb = 101, disSame = 102;
constexpr bool judgeIsNormalChess(int type) { return type >= 1 && type <= normalTypes; }

struct Coord {
    int row, column;    // from 1, at the top left
    auto operator<=>(const Coord&) const = default;
    bool isInside() const { return row >= 1 && row <= side && column >= 1 && column <= side; }
    std::string text() const { return Value::list({row - 1, column - 1}).json(); }    // as requests have it
};
using Coords = std::vector<Coord>;
const Coords& allCoords();    // row by row
bool areNeighbours(Coord a, Coord b);

enum class Direction { up, down, left, right };
std::optional<Coord> getChessCoordByDir(Coord from, Direction direction, int cells = 1);    // none beyond the edge

struct Piece {
    int type = empty;
    bool isMove = false;      // it still swaps or falls, and so is in no run
    bool isRemove = false;    // it is marked to go, and so in no further blast
    bool operator==(const Piece&) const = default;
};

// What a swap sets off, by its two pieces.
enum class Removal { normal, bigBomb, allDouble, oneBomb, same, all };
std::optional<Removal> judgeCrushType(int a, int b);    // none if a cell is empty

int getGenerateSpecialType(std::size_t groupSize);    // `empty` below four
Coord judgeCreateSpecialChessCoord(const Coords& group, const Coords& justStopped);

class Board {
public:
    static Board of(const Value& chart);    // a list of rows
    Value chart() const;

    Piece& operator[](Coord at) { return pieces[at.row - 1][at.column - 1]; }
    const Piece& operator[](Coord at) const { return pieces[at.row - 1][at.column - 1]; }
    int typeAt(Coord at) const { return at.isInside() ? (*this)[at].type : empty; }
    bool operator==(const Board&) const = default;

    Coords getAllCanCrushList(Coord through) const;                             // the runs through it; empty if none
    std::vector<Coords> checkCrushAfterChessMove(const Coords& moved) const;    // runs that share a cell are one group
    // None if the swap does not stand. The board stays as it is.
    struct Swap {
        std::vector<Coords> groups;
        Removal kind;
    };
    std::optional<Swap> checkCrushBeforeChessMove(Coord a, Coord b) const;

    Coords calAllWillCrushByBomb(Coord centre, int reach) const;
    Coords getAllSameTypeChess(int type) const;
    std::vector<int> calAllTypeChessInView() const;    // the normal ones
    // Takes the type of the first neighbour that the list has out of it.
    std::optional<int> getEndTimeStarCal(Coord at, std::vector<int>& types) const;

    Coords getDropChessByCol(int column) const;    // the pieces above a gap, the lowest first

private:
    std::array<std::array<Piece, side>, side> pieces;
};
}
