/*
 * Draws a room in slanted view and turns cells into points and back. show() draws the shell of
 * floor and walls and makes a view for each piece that stands, lies or hangs; setGuests() adds
 * people, and arrange() sorts both by depth. Places are reckoned from the far corner where the
 * walls meet, point (0, 0). settle() then scales and moves the whole into a part of the screen,
 * using the width and length that show() has stored.
 */
#include "scene/love/RoomPicture.h"

#include "engine/display/Transition.h"
#include "scene/love/depthOrder.h"
#include "ui/furniturePicture.h"

#include <cmath>

using namespace love;

namespace loveUi {
namespace {
constexpr float halfCell = 32, wallCell = 36, edge = 6;    // as `tools/draw-furniture` has them
constexpr float wallTop = 176, wallGrid = 20;

// x runs down to the right and y down to the left: (2, 1) lies at ((2 - 1) * 32, (2 + 1) * 16) =
// (32, 48).
Point floorPoint(float x, float y) { return {(x - y) * halfCell, (x + y) * halfCell / 2}; }

// With no such piece laid in the room, the usual picture for the type is drawn.
std::string coveringOf(const Room& room, FurnitureType type) {
    const Piece* piece = room.single(type);
    return piece ? furniturePicture(piece->furnitureId) : usualFurniturePicture(type);
}

std::shared_ptr<Image> put(Group& group, const std::string& picture, Point at, Point anchor, bool isMirrored = false) {
    auto image = group.add<Image>(picture);
    image->setAnchor(anchor.x, anchor.y);
    image->setXY(at.x, at.y);
    // Mirrors about the anchor: with anchor 0 the image now reaches to the left of its point, as
    // the left wall needs.
    if (isMirrored) image->xScale = -1;
    return image;
}
}

// Groups added later lie over earlier ones. C++ initialises members in the order of their
// declaration and not of this list, so the declarations have to keep the same order.
RoomPicture::RoomPicture()
    : shell(add<Group>()), hangings(add<Group>()), carpets(add<Group>()), grid(add<Group>()), things(add<Group>()),
      markings(add<Group>()), labels(add<Group>()), front(add<Group>()) {}

// Places

Point RoomPicture::placeOf(Layer layer, const Spot& cell) {
    // Cells count from 1, so cell (1, 1) has its far corner at point (0, 0).
    if (layer != Layer::wall) return floorPoint(float(cell.x - 1), float(cell.y - 1));
    // One number tells both walls: up to `leftWall` it counts cells along the right wall, above it
    // along the left, starting at the room's corner. Row 1 hangs 176 - 20 = 156 above the wall's
    // foot, row 2 is 36 lower.
    const Point foot =
        cell.x > leftWall ? floorPoint(0, float(cell.x - leftWall - 1)) : floorPoint(float(cell.x - 1), 0);
    return {foot.x, foot.y - wallTop + wallGrid + wallCell * float(cell.y - 1)};
}

Spot RoomPicture::nearest(const Piece& piece, Point corner) {
    // The reverse of floorPoint(): across is x - y and down is x + y. Point (32, 48) gives 1 and
    // 3, hence x = 2 and y = 1, which is cell (3, 2).
    const float across = corner.x / halfCell, down = corner.y / (halfCell / 2);
    const auto cell = [](float place) { return int(std::lround(place)) + 1; };
    if (piece.layer() != Layer::wall) return {cell((down + across) / 2), cell((down - across) / 2)};
    const float along = piece.isOnLeftWall() ? -across : across;
    // The wall's foot sinks 16 points with each cell along it, which is taken off before the row
    // is counted. On the right wall (64, -88) is two cells along: (-88 - 32 + 156) / 36 = 1, so
    // row 2.
    const int high = cell((corner.y - along * halfCell / 2 + wallTop - wallGrid) / wallCell);
    // The bounds keep the number on the piece's own wall; without them a finger past the corner
    // would name the other one. RoomEditor changes walls itself.
    if (piece.isOnLeftWall()) return {leftWall + std::max(1, cell(along)), high};
    return {std::min(cell(along), leftWall), high};
}

void RoomPicture::settle(const Bounds& place) {
    constexpr float above = wallTop + 12, below = 22;
    const float across = float(std::max(1, width)), deep = float(std::max(1, length));
    // A room of 4 by 4 is 8 * 32 = 256 wide and 188 + 22 + 128 = 338 high; the tighter direction
    // sets the scale.
    const float height = above + below + (across + deep) * halfCell / 2;
    const float scale = std::min(place.width() / ((across + deep) * halfCell), place.height() / height);
    const Point middle = place.middle();
    // The picture's zero is the far corner and not its middle. In a room of 6 by 4 the middle lies
    // (6 - 4) / 2 * 32 = 32 to the right of it.
    const Motion motion{.x = middle.x - (across - deep) / 2 * halfCell * scale,
        .y = middle.y - (height / 2 - above) * scale,
        .xScale = scale,
        .yScale = scale,
        .time = 260,
        .easing = Easing::outCubic};
    transition().cancel(*this);
    // The first call sets the picture in place at once, later ones let it glide. A glide still
    // under way is cancelled above, or it would go on pulling at the same values.
    if (std::exchange(isSettled, true)) {
        transition().to(shared_from_this(), motion);
        return;
    }
    setXY(*motion.x, *motion.y);
    setScale(scale);
}

// The room itself

void RoomPicture::drawShell(const Room& room) {
    const std::string floor = coveringOf(room, tiles), wall = coveringOf(room, wallBlocks);
    const std::string now = floor + wall + std::to_string(room.width()) + "+" + std::to_string(room.length());
    // The shell has an image for each cell, so it is kept while only furniture changes.
    if (now == shownShell) return;
    shownShell = now;
    // Set before drawing, since drawWalls() and drawFloor() read them.
    width = room.width();
    length = room.length();
    shell->clear();
    drawWalls(wall, room.windowAt());
    drawFloor(floor);
}

void RoomPicture::drawFloor(const std::string& picture) {
    // Steps run along the two near edges and come first, so the tiles lie over them.
    for (int x = 0; x < width; x++) put(*shell, "palace_step", floorPoint(float(x), float(length)), {0, 0});
    for (int y = 0; y < length; y++) put(*shell, "palace_step", floorPoint(float(width), float(y)), {0, 0}, true);
    for (int x = 0; x < width; x++)
        for (int y = 0; y < length; y++)
            put(*shell, picture, floorPoint(float(x) + 0.5f, float(y) + 0.5f), {0.5f, 0.5f});
}

void RoomPicture::drawWalls(const std::string& picture, int window) {
    constexpr float windowDown = 16, postFoot = 12;
    constexpr Colour shade{222, 222, 226};
    const auto wallPoint = [](Point foot) { return Point{foot.x, foot.y - wallTop}; };
    // The left wall is the right one's picture mirrored, and darker to set the two apart.
    for (int y = 0; y < length; y++)
        put(*shell, picture, wallPoint(floorPoint(0, float(y))), {0, 0}, true)->tint = shade;
    for (int x = 0; x < width; x++) put(*shell, picture, wallPoint(floorPoint(float(x), 0)), {0, 0});
    // 0 means no window; 2 puts it on the second cell of the left wall from the corner.
    if (window > 0) {
        const Point corner = wallPoint(floorPoint(0, float(window - 1)));
        put(*shell, "palace_window", {corner.x, corner.y + windowDown}, {0, 0}, true);
    }
    for (const Point foot : {floorPoint(0, 0), floorPoint(0, float(length)), floorPoint(float(width), 0)})
        put(*shell, "palace_post", {foot.x, foot.y + postFoot}, {0.5f, 1});
}

// What stands in it

GroupPtr RoomPicture::pictureOf(const Piece& piece) {
    auto group = std::make_shared<Group>();
    const std::string name = furniturePicture(piece.furnitureId);
    const float across = float(piece.across()), deep = float(piece.deep());
    if (piece.layer() == Layer::covering) {
        group->add<Image>(name);
    } else if (piece.layer() == Layer::wall) {
        const auto image = put(*group, name, {}, {0, 0});
        // The picture has a rim of 6 on each side that does not count: one 76 wide for 2 cells
        // gets 64 / (76 - 12) = 1. The shift below moves the rim outside the cells.
        const float size = across * halfCell / (image->width() - 2 * edge);
        image->setScale(size);
        image->setXY(-edge * size, -edge * size);
        if (piece.isOnLeftWall()) {
            image->xScale = -size;
            image->x = edge * size;
        }
    } else {
        // The foot of the picture stands at the near corner of its cells, midway between their
        // left and right corners. For 2 by 1 at scale 1 that is x = 16 and y = 48 + 6.
        const auto image = put(*group, name, {(across - deep) * halfCell / 2, 0}, {0.5f, 1});
        const float size = (across + deep) * halfCell / (image->width() - 2 * edge);
        image->y = (across + deep) * halfCell / 2 + edge * size;
        image->setScale(size);
        if (piece.isTurned) image->xScale = -size;
    }
    return group;
}

std::vector<Point> RoomPicture::outlineOf(const Piece& piece) {
    constexpr float rim = 14;    // above what is drawn
    const float across = float(piece.across()), deep = float(piece.deep());
    if (piece.layer() == Layer::wall) {
        const float drop = across * halfCell / 2, height = deep * wallCell,
                    end = piece.isOnLeftWall() ? -2 * drop : 2 * drop;
        return {{0, 0}, {end, drop}, {end, drop + height}, {0, height}};
    }
    const Point left = floorPoint(0, deep), near = floorPoint(across, deep), right = floorPoint(across, 0);
    // The outline rises as high as the drawn piece, less the rim; a flat one gets 0, which leaves
    // just its cells.
    const float height = std::max(0.f, -pictureOf(piece)->localBounds().yMin - rim);
    return {{0, -height}, {right.x, right.y - height}, right, near, left, {left.x, left.y - height}};
}

void RoomPicture::show(const Room& room) {
    drawShell(room);
    // Views are replaced on each call, so one fetched through viewOf() before is out of date
    // afterwards.
    for (const auto& [number, view] : views) view->removeSelf();
    views.clear();
    // Kept because setGuests() arranges again without being given the room.
    pieces = room.pieces();
    for (const Piece& piece : pieces) {
        if (piece.layer() == Layer::covering) continue;
        const GroupPtr view = views[piece.number] = pictureOf(piece);
        const Point place = placeOf(piece.layer(), piece.corner);
        view->setXY(place.x, place.y);
        // Pieces on the floor are left to arrange(), which has to sort them among the guests.
        if (piece.layer() != Layer::floor) (piece.layer() == Layer::wall ? hangings : carpets)->insert(view);
    }
    arrange();
}

void RoomPicture::setGuests(std::vector<std::pair<Spot, DisplayPtr>> standing) {
    guests = std::move(standing);
    arrange();
}

void RoomPicture::arrange() {
    std::vector<Ground> grounds;
    std::vector<DisplayPtr> objects;
    for (const Piece& piece : pieces) {
        if (piece.layer() != Layer::floor) continue;
        const auto [x, y] = piece.corner;
        // The far end is exclusive: a piece of 2 by 1 at (2, 3) covers 2 to 4 and 3 to 4.
        // `grounds` and `objects` must grow together, as depthOrder() gives indices for both.
        grounds.push_back({x, y, x + piece.across(), y + piece.deep()});
        objects.push_back(viewOf(piece.number));
    }
    for (const auto& [cell, object] : guests) {
        grounds.push_back({cell.x, cell.y, cell.x + 1, cell.y + 1});
        objects.push_back(object);
    }
    for (const std::size_t next : depthOrder(grounds)) things->insert(objects[next]);
}

GroupPtr RoomPicture::viewOf(int number) const {
    const auto view = views.find(number);
    return view == views.end() ? nullptr : view->second;
}
}
