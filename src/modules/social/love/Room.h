// A palace's room on its grid, and what may stand where. What stands is taken from the palace's store, and what is put away
// goes back there.
//
// Pieces of the floor bar each other. Carpets lie beneath them, and the two walls have a grid of their own: along each from
// the far corner, and from the upper edge down. Nothing hangs over the window in the left one. Of tiles, wall blocks and
// housekeepers there is one, and a new one takes the place of the old.
#pragma once
#include "modules/social/love/PalaceLayout.h"

#include <map>
#include <optional>
#include <vector>

namespace love {
struct Spot {    // a cell, from 1 on
    int x = 0, y = 0;
    auto operator<=>(const Spot&) const = default;
};

inline constexpr int leftWall = 100;    // the cells along it count from here

enum class Layer { floor, carpets, wall, covering };
Layer layerOf(const Value& furnitureType);

struct Piece {
    int number = 0;    // tells it from others like it
    std::int64_t furnitureId = 0;
    int type = 0;
    int width = 1, length = 1;    // before it is turned
    Spot corner = {};             // its first cell
    bool isTurned = false;
    Value known = {};    // what the server has written about it

    Layer layer() const { return layerOf(type); }
    int across() const { return isTurned ? length : width; }    // along the room's width
    int deep() const { return isTurned ? width : length; }
    std::vector<Spot> cells() const;
    bool touches(const Piece& other) const;
    bool isOnLeftWall() const { return layer() == Layer::wall && corner.x > leftWall; }
    bool canTurn() const { return layer() == Layer::floor || layer() == Layer::carpets; }
    bool canBePutAway() const { return !isHousekeeperType(type); }
};

class Room {
public:
    static constexpr int wallHeight = 4, windowWidth = 4;

    Room() = default;
    // Of the catalogue's rows, and of records {FurnitureId, Count}.
    Room(const RoomSize& size, const Value& catalogue, const Value& store);

    // Puts up what a layout has. A piece that cannot stand there goes to the first free place, or stays in the store.
    void furnish(const Value& layout);
    // The same for one that somebody else has made: false if anything in it breaks the rules.
    bool furnishExactly(const Value& layout);
    Value layout() const;

    int width() const { return across; }
    int length() const { return deep; }
    int windowAt() const { return deep < windowWidth ? 0 : (deep - windowWidth) / 2 + 1; }    // its first cell; 0: none
    const std::vector<Piece>& pieces() const { return standing; }
    const Piece* find(int number) const;              // null: it does not stand
    const Piece* single(FurnitureType type) const;    // the tiles, the wall blocks or the housekeeper; null: none

    std::optional<Piece> sample(std::int64_t furnitureId) const;       // none: the catalogue lacks it
    std::optional<Piece> fromStore(std::int64_t furnitureId) const;    // one to put down; none if all stand
    std::int64_t left(std::int64_t furnitureId) const;

    bool contains(const Piece& piece, const Spot& cell) const;    // the cell is in the piece's grid
    std::vector<Spot> gridFor(const Piece& piece) const;          // all such cells
    bool isFree(const Piece& piece, const Spot& cell) const;      // for the piece, which is not in its own way
    bool fits(const Piece& piece) const;
    std::optional<Piece> placed(Piece piece) const;    // where it fits, near its corner if it has one

    int put(Piece piece);     // from the store, or to another place. Gives its number; 0: it cannot stand there
    bool turn(int number);    // it may move a little for that
    bool putAway(int number);

private:
    void erase(int number);
    std::optional<Piece> read(const Value& element) const;

    int across = 0, deep = 0, lastNumber = 0;
    std::map<std::int64_t, Piece> kinds;
    std::map<std::int64_t, std::int64_t> stock;
    std::vector<Piece> standing;
    Value unknown = Value::table();    // of the layout: what the catalogue lacks is written back as it came
};
}
