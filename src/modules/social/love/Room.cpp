/*
 * Models the furnishing of one room: which pieces stand where, how many are left in store, and
 * where another may go. The constructor takes the catalogue and the store, then furnish or
 * furnishExactly reads a saved layout, and layout() writes the current state back in the same
 * form. Additions and moves go through put, which checks stock and space; turn works out a place
 * first and then uses put as well. A piece is known by the number put gives it, and pieces block
 * one another only within the same layer.
 */
#include "modules/social/love/Room.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace love {
namespace {
// Caps the sides of a room, which also bounds the searches over its grid.
constexpr int longestSide = 60;

// Column first, then row: x 5 and y 3 give "5+3".
std::string keyOf(const Spot& cell) { return std::to_string(cell.x) + "+" + std::to_string(cell.y); }

// The complete text must be two numbers around one plus. "5+3" is read; "5", "5+", "5+3a" and
// "-1+3" give none.
std::optional<Spot> spotOf(const std::string& key) {
    constexpr int farthest = 1000;    // beyond every room
    Spot cell;
    const char* const end = key.data() + key.size();
    const auto [plus, first] = std::from_chars(key.data(), end, cell.x);
    if (first != std::errc() || plus == end || *plus != '+') return {};
    const auto [rest, second] = std::from_chars(plus + 1, end, cell.y);
    const auto isNear = [](int place) { return place >= 0 && place <= farthest; };
    const bool isCell = second == std::errc() && rest == end && isNear(cell.x) && isNear(cell.y);
    return isCell ? std::optional(cell) : std::nullopt;
}

// Kinds of which a room holds one at a time. put replaces the old one, furnishExactly refuses a
// second.
bool isSingleType(int type) {
    return isTilesFurnitureType(type) || isWallBlocksFurnitureType(type) || isHousekeeperType(type);
}
}

Layer layerOf(const Value& type) {
    if (isTilesFurnitureType(type) || isWallBlocksFurnitureType(type)) return Layer::covering;
    // Types that match none of the tests count as floor furniture.
    return isCarpetFurnitureType(type) ? Layer::carpets : isWallFurnitureType(type) ? Layer::wall : Layer::floor;
}

std::vector<Spot> Piece::cells() const {
    std::vector<Spot> all;
    // Column by column, starting at the corner. layout() takes the first cell as the one to hold
    // by, and furnishExactly compares this order with a sorted list, so it must not change.
    for (int x = corner.x; x < corner.x + across(); x++)
        for (int y = corner.y; y < corner.y + deep(); y++) all.push_back({x, y});
    return all;
}

bool Piece::touches(const Piece& other) const {
    // Edges that merely meet do not count. A piece at x 1 that is 2 wide covers 1 and 2, so one at
    // x 3 does not touch it.
    return layer() == other.layer() && corner.x < other.corner.x + other.across() &&
           other.corner.x < corner.x + across() && corner.y < other.corner.y + other.deep() &&
           other.corner.y < corner.y + deep();
}

Room::Room(const RoomSize& size, const Value& catalogue, const Value& store)
    : across(int(std::clamp<std::int64_t>(size.width, 0, longestSide))),
      deep(int(std::clamp<std::int64_t>(size.length, 0, longestSide))) {
    for (const Value& row : catalogue.items()) {
        const std::int64_t id = row["FurnitureId"].integer();
        kinds[id] = {.furnitureId = id,
            .type = int(row["FurnitureType"].integer()),
            .width = row["Width"].within(1, longestSide + 1),
            .length = row["Length"].within(1, longestSide + 1)};
    }
    for (const Value& record : store.items())
        stock[record["FurnitureId"].integer()] += record["Count"].within(0, 100000);
}

// The layout

std::optional<Piece> Room::read(const Value& element) const {
    auto found = sample(element["FurnitureId"].integer());
    if (!found) return {};
    Piece& piece = *found;
    // The original element is kept so that layout() can hand back fields this class does not know.
    piece.known = element.copy();
    if (piece.layer() == Layer::covering) return piece;
    const Value info = element["ClientInfo"];
    std::optional<Spot> first, last;
    // Takes the box around all readable cells and skips unreadable ones. Cells 2+3, 3+3 and 4+3
    // give the corner 2+3, a spread of 3 and a reach of 1, which is a piece of width 1 and length
    // 3, turned.
    for (const Value& key : info["fill"].items())
        if (const auto cell = spotOf(key.text())) {
            first = first ? Spot{std::min(first->x, cell->x), std::min(first->y, cell->y)} : *cell;
            last = last ? Spot{std::max(last->x, cell->x), std::max(last->y, cell->y)} : *cell;
        }
    // Without any cell the corner keeps its default, which placed() takes as no wish.
    if (!first) return piece;
    piece.corner = *first;
    const int spread = last->x - first->x + 1, reach = last->y - first->y + 1;
    // A square covers the same cells either way, so there the stored mark decides; otherwise the
    // shape does.
    piece.isTurned = piece.canTurn() && (piece.width == piece.length ? info["turned"] == 1
                                                                     : spread == piece.length && reach == piece.width);
    return piece;
}

// The tolerant reading: a piece that does not fit is moved to the nearest free place, and one
// without any place is left out. Furniture missing from the catalogue is set aside in `unknown`,
// so that layout() still returns it.
void Room::furnish(const Value& layout) {
    standing.clear();
    unknown = Value::table();
    for (const Value& element : layout.items()) {
        if (element["ElementType"] != furnitureElement) continue;
        const auto piece = read(element);
        if (!piece) {
            unknown.push(element.copy());
            continue;
        }
        // What stands belongs to the palace, even if its lists have not come.
        if (left(piece->furnitureId) < 1) stock[piece->furnitureId]++;
        if (const auto there = fits(*piece) ? piece : placed(*piece)) put(*there);
    }
}

// The strict reading: nothing is moved, replaced or added to the stock. It stops at the first
// element that is unknown, a second of a single kind, off its cells or without room, and the
// pieces before it are then already standing.
bool Room::furnishExactly(const Value& layout) {
    standing.clear();
    for (const Value& element : layout.items()) {
        const auto piece = read(element);
        if (!piece || (isSingleType(piece->type) && single(FurnitureType(piece->type)))) return false;
        if (piece->layer() != Layer::covering) {
            std::vector<Spot> told;
            // An unreadable key still takes a place in the list, so an extra one makes the
            // comparison fail instead of being overlooked.
            for (const Value& key : element["ClientInfo"]["fill"].items())
                told.push_back(spotOf(key.text()).value_or(Spot()));
            std::ranges::sort(told);
            if (told != piece->cells()) return false;
        }
        if (!put(*piece)) return false;
    }
    return true;
}

Value Room::layout() const {
    // Copies throughout, so a caller may change the result without touching the room.
    const Value elements = unknown.copy();
    for (const Piece& piece : standing) {
        const Value element = piece.known ? piece.known.copy() : Value::table();
        // Merged over the original element, so its other fields survive.
        element.merge({{"ElementType", furnitureElement}, {"FurnitureId", piece.furnitureId}});
        if (piece.layer() != Layer::covering) {
            const Value cells = Value::table();
            for (const Spot& cell : piece.cells()) cells.push(keyOf(cell));
            element.make("ClientInfo")
                .merge({{"fill", cells}, {"touchGridKey", cells[1]}, {"turned", piece.isTurned ? 1 : 0}});
        }
        elements.push(element);
    }
    return elements;
}

// What stands and what is left

const Piece* Room::find(int number) const {
    // The pointer leads into `standing` and is good only until a piece is added or erased.
    const auto piece = std::ranges::find(standing, number, &Piece::number);
    return piece == standing.end() ? nullptr : &*piece;
}

const Piece* Room::single(FurnitureType type) const {
    const auto piece = std::ranges::find(standing, int(type), &Piece::type);
    return piece == standing.end() ? nullptr : &*piece;
}

std::int64_t Room::left(std::int64_t furnitureId) const {
    const auto all = stock.find(furnitureId);
    if (all == stock.end()) return 0;
    // With 3 owned and 1 standing, 2 are left. Moving a piece does not change this.
    return all->second - std::ranges::count(standing, furnitureId, &Piece::furnitureId);
}

std::optional<Piece> Room::sample(std::int64_t furnitureId) const {
    const auto kind = kinds.find(furnitureId);
    return kind == kinds.end() ? std::nullopt : std::optional(kind->second);
}

std::optional<Piece> Room::fromStore(std::int64_t furnitureId) const {
    return left(furnitureId) > 0 ? sample(furnitureId) : std::nullopt;
}

// Where it may stand

bool Room::contains(const Piece& piece, const Spot& cell) const {
    // Cells count from 1, so 0 lies outside.
    const auto isWithin = [](int place, int most) { return place >= 1 && place <= most; };
    if (piece.layer() != Layer::wall) return isWithin(cell.x, across) && isWithin(cell.y, deep);
    if (!isWithin(cell.y, wallHeight)) return false;
    // The left wall has its own columns, beginning after leftWall, and they are counted along the
    // room's depth. The columns of the window are barred there; a window position of 0 means there
    // is none.
    const int along = cell.x - leftWall;
    const bool isWindow = windowAt() > 0 && isWithin(along - windowAt() + 1, windowWidth);
    return isWithin(cell.x, across) || (isWithin(along, deep) && !isWindow);
}

std::vector<Spot> Room::gridFor(const Piece& piece) const {
    std::vector<Spot> cells;
    // Goes row by row from y 1, with the back wall before the left one. placed() keeps the first
    // of equally near cells, so this order decides ties. The bounds are generous, and contains()
    // does the real test.
    for (int y = 1; y <= std::max(deep, wallHeight); y++)
        for (const int wall : {0, leftWall})
            for (int x = wall + 1; x <= wall + std::max(across, deep); x++)
                if (contains(piece, {x, y})) cells.push_back({x, y});
    return cells;
}

bool Room::isFree(const Piece& piece, const Spot& cell) const {
    Piece spot = piece;
    spot.corner = cell;
    // Shrinks a copy to one cell so that touches() can test that cell in the piece's own layer.
    spot.width = spot.length = 1;
    return contains(piece, cell) && std::ranges::none_of(standing, [&](const Piece& other) {
        // A housekeeper may stand on the cells of the present one, because put removes that one.
        const bool isReplaced = isHousekeeperType(piece.type) && other.type == piece.type;
        // The piece's own number is passed over, so it can move to cells that overlap its old
        // place.
        return other.number != piece.number && !isReplaced && other.touches(spot);
    });
}

bool Room::fits(const Piece& piece) const {
    if (piece.layer() == Layer::covering) return true;
    return std::ranges::all_of(piece.cells(), [&](const Spot& cell) { return isFree(piece, cell); });
}

// Finds the nearest corner at which the piece fits, without placing it. Distance is steps across
// plus steps down: from 3+3 to 4+5 is 3. With a default corner all distances are 0 and the first
// fit wins.
std::optional<Piece> Room::placed(Piece piece) const {
    if (piece.layer() == Layer::covering) return piece;
    const Spot wanted = piece.corner;
    std::optional<Piece> best;
    int nearest = 0;
    for (const Spot& cell : gridFor(piece)) {
        const int distance = wanted == Spot() ? 0 : std::abs(cell.x - wanted.x) + std::abs(cell.y - wanted.y);
        // Skips corners that cannot improve the result before the costlier test of every cell.
        if (best && distance >= nearest) continue;
        piece.corner = cell;
        if (!fits(piece)) continue;
        best = piece;
        nearest = distance;
    }
    return best;
}

// Changes

int Room::put(Piece piece) {
    const Piece* const before = find(piece.number);
    // A piece that already stands needs no stock, since it is only moved. 0 means refused, and
    // nothing has changed.
    if ((!before && left(piece.furnitureId) < 1) || !fits(piece)) return 0;
    if (before) return *std::ranges::find(standing, piece.number, &Piece::number) = piece, piece.number;
    // Comes after the checks, so a refused piece does not cost the room the one it would have
    // replaced.
    if (isSingleType(piece.type))
        if (const Piece* old = single(FurnitureType(piece.type))) erase(old->number);
    // Counts on even after pieces are erased or the room is furnished anew, so an old number does
    // not come to mean another piece.
    piece.number = ++lastNumber;
    standing.push_back(piece);
    return piece.number;
}

bool Room::turn(int number) {
    const Piece* const piece = find(number);
    if (!piece || !piece->canTurn()) return false;
    Piece turned = *piece;
    turned.isTurned = !turned.isTurned;
    const auto there = placed(turned);
    // A turned piece may shift to find room but must still overlap its former place; otherwise the
    // turn is refused rather than making it jump across the room. The number is kept, so put moves
    // the piece and adds none.
    return there && there->touches(*piece) && put(*there);
}

bool Room::putAway(int number) {
    const Piece* const piece = find(number);
    // An unknown number and a piece that may not be put away are both refused. No stock is raised,
    // as left() counts what stands.
    if (!piece || !piece->canBePutAway()) return false;
    erase(number);
    return true;
}

void Room::erase(int number) {
    std::erase_if(standing, [number](const Piece& piece) { return piece.number == number; });
}
}
