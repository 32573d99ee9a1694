/*
 * Turns touches into changes of the room that is being furnished. A piece is lifted, dragged and
 * dropped, whether it comes from the room or from the store; take() brings one from the store
 * without a finger. While a piece is in the hand, `held` is a copy with the cell it would take and
 * `ghost` is its picture, and the room is not touched until the drop. After a change show()
 * rebuilds the picture with its touch areas and calls `changed`.
 */
#include "scene/love/RoomEditor.h"

#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "modules/session/music/MusicMod.h"
#include "scene/love/loveUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/Grip.h"
#include "ui/widgets/UiCommon.h"

using namespace love;

namespace loveUi {
namespace {
constexpr Colour green{96, 214, 140}, red{240, 92, 78}, plain{255, 255, 255}, reddish{255, 168, 150};
constexpr float lifted = 10;    // over the floor
}

RoomEditor::RoomEditor(Furnishing& furnishing, RoomPicture& inRoom) : editing(furnishing), picture(inRoom) {
    offers = add<Group>();
    show();
}

// The picture makes new views each time, so the touch areas that hung on the old ones are added
// again. Coverings are passed over because they have no view to hang one on.
void RoomEditor::show() {
    picture.show(editing.room);
    for (const Piece& piece : editing.room.pieces())
        if (piece.layer() != Layer::covering) offerPiece(piece);
    changed();
}

void RoomEditor::offerPiece(const Piece& piece) {
    const auto area = picture.viewOf(piece.number)->add<TouchArea>(RoomPicture::outlineOf(piece));
    // A second tap on the selected piece selects 0 and so takes the offers away. The lift keeps
    // its own copy of the piece.
    offerGrip(*area, {.tap = [this, number = piece.number] { select(selected == number ? 0 : number); },
                         .lift = [this, piece](Point finger) { lift(piece, finger); },
                         .drag = [this](Point finger) { drag(finger); },
                         .drop = [this](Point finger) { drop(finger); }});
}

// In the hand

void RoomEditor::lift(const Piece& piece, Point finger) {
    select(0);
    held = piece;
    showInHand();
    // Hidden and not removed: the touch area that follows the finger is a child of this view.
    if (const GroupPtr view = picture.viewOf(piece.number)) view->alpha = 0;
    showGrid();
    const Point at = picture.contentToLocal(finger);
    // A piece from the room keeps its distance to the finger: corner (32, 16) and finger (40, 30)
    // give a grasp of (-8, -14), which drag() adds back. One from the store has number 0 and no
    // place yet, so it is held by its middle.
    if (piece.number) {
        const Point corner = RoomPicture::placeOf(piece.layer(), piece.corner);
        grasp = {corner.x - at.x, corner.y - at.y};
    } else {
        holdByMiddle();
        held->corner = {};
    }
    drag(finger);
    // Needed although drag() marks too: it does so only when the cell has changed, and a piece
    // just lifted may still be over its own.
    markCells();
}

void RoomEditor::showInHand() {
    constexpr float seenThrough = 0.85f;
    if (ghost) ghost->removeSelf();
    ghost = RoomPicture::pictureOf(*held);
    picture.above()->insert(ghost);
    ghost->alpha = seenThrough;
}

// Reads the bounds of the ghost, so showInHand() has to come first.
void RoomEditor::holdByMiddle() {
    const Point middle = ghost->localBounds().middle();
    grasp = {-middle.x, -middle.y};
}

// What hangs turns with the wall that the finger is at.
void RoomEditor::changeWall(Point at) {
    // The walls meet at x = 0 of the picture, and the left one runs to negative x.
    const bool isAtLeft = at.x < 0;
    if (held->layer() != Layer::wall || isAtLeft == held->isOnLeftWall()) return;
    // A provisional cell that only names the wall. The ghost is mirrored by it and nearest()
    // measures along it, so it must be set before both.
    held->corner = {isAtLeft ? leftWall + 1 : 1, 0};
    showInHand();
    holdByMiddle();
}

void RoomEditor::drag(Point finger) {
    if (!held) return;
    const Point at = picture.contentToLocal(finger);
    changeWall(at);
    const Point corner{at.x + grasp.x, at.y + grasp.y};
    // The ghost follows the finger freely, 10 points above its true place; the cell is reckoned
    // without that lift.
    ghost->setXY(corner.x, corner.y - lifted);
    const Spot spot = RoomPicture::nearest(*held, corner);
    if (spot == held->corner) return;
    held->corner = spot;
    markCells();
}

std::shared_ptr<Image> RoomEditor::markCell(Group& marks, const Spot& cell) const {
    const Layer layer = held->layer();
    const auto mark = marks.add<Image>(layer == Layer::wall ? "palace_wall_cell" : "palace_cell");
    const Point place = RoomPicture::placeOf(layer, cell);
    // A floor cell hangs from its far corner, the middle of its top edge. A wall cell starts at
    // the side nearer to the room's corner and is mirrored for the left wall.
    mark->setAnchor(layer == Layer::wall ? 0.f : 0.5f, 0);
    if (layer == Layer::wall && cell.x > leftWall) mark->xScale = -1;
    mark->setXY(place.x, place.y);
    return mark;
}

void RoomEditor::showGrid() {
    constexpr float faint = 0.3f;
    picture.ground()->clear();
    picture.ground()->alpha = faint;
    for (const Spot& cell : editing.room.gridFor(*held)) markCell(*picture.ground(), cell);
}

void RoomEditor::markCells() {
    picture.marks()->clear();
    for (const Spot& cell : held->cells())
        if (editing.room.contains(*held, cell))
            markCell(*picture.marks(), cell)->tint = editing.room.isFree(*held, cell) ? green : red;
    // With no cell inside the room the ghost stays plain, as on its way to the store.
    const bool isWelcome = picture.marks()->children().empty() || editing.room.fits(*held);    // or far outside
    uiCommon().setFillColor(*ghost, isWelcome ? plain : reddish);
}

void RoomEditor::drop(Point finger) {
    if (!held) return;
    drag(finger);
    // The hand is emptied before anything else happens, so a late drag or drop finds nothing held.
    const Piece piece = *std::exchange(held, std::nullopt);
    const Point from{ghost->x, ghost->y};
    std::exchange(ghost, nullptr)->removeSelf();
    picture.marks()->clear();
    picture.ground()->clear();
    // Applies to pieces of the room alone; putAway() works on `selected`, hence the line below.
    if (piece.number && store.contains(finger)) {
        selected = piece.number;
        return putAway();
    }
    const int number = editing.room.put(piece);
    // Also needed when the piece was refused, since lift() left its view invisible.
    show();
    // A refused piece of the room glides home from where the ghost was. One from the store has no
    // view and simply vanishes.
    if (number) land(number);
    else if (const GroupPtr view = picture.viewOf(piece.number)) {    // back to where it was
        const Point home{view->x, view->y};
        view->setXY(from.x, from.y);
        transition().to(view, {.x = home.x, .y = home.y, .time = 220, .easing = Easing::outCubic});
    }
}

// It comes down from the hand.
void RoomEditor::land(int number) {
    // The view is the one that show() has just made, so show() must run before this.
    const GroupPtr view = picture.viewOf(number);
    musicMod().play("button", 1);
    if (!view) return select(0);
    const float floor = view->y;
    view->y = floor - lifted;
    transition().to(view, {.y = floor, .time = 140, .easing = Easing::inQuad});
    select(number);
}

void RoomEditor::take(std::int64_t furnitureId) {
    auto piece = editing.room.fromStore(furnitureId);
    // Cell (width, 1) is the rightmost of the floor, the nearest to the store.
    if (piece) piece->corner = {editing.room.width(), 1};
    const auto place = piece ? editing.room.placed(*piece) : std::nullopt;
    if (!place) return uiCommon().prompt(text("NO_ROOM"));
    const int number = editing.room.put(*place);
    show();
    land(number);
}

// What a tap offers

void RoomEditor::select(int number) {
    offers->clear();
    selected = number;
    const Piece* piece = editing.room.find(number);
    const GroupPtr view = picture.viewOf(number);
    if (!piece || !view) return;
    constexpr float apart = 92, above = 40, side = 60, top = 60;
    const Bounds box = view->contentBounds();
    const float count = float(piece->canTurn()) + float(piece->canBePutAway());
    const float y = std::max(top, box.yMin - above);
    // The row is centred on the piece: two buttons stand 46 to either side. With the store at 876
    // the centre is kept between 106 and 770.
    float x = std::clamp(box.middle().x, side + apart / 2, store.xMin - side - apart / 2) - apart * (count - 1) / 2;
    const auto offer = [&](const char* glyph, const char* label, Callback<> run) {
        const auto button = offers->add<Button>(
            ButtonLook{.label = {.text = text(label), .width = apart}, .glyph = glyph, .onRelease = std::move(run)});
        button->setXY(x, y);
        x += apart;
    };
    if (piece->canTurn()) offer("glyph_return", "TURN", [this] { turn(); });
    if (piece->canBePutAway()) offer("glyph_chest", "PUT_AWAY", [this] { putAway(); });
}

// When there is no room the offers stay as they are. Otherwise show() has replaced the view, and
// selecting again places the buttons by the new one.
void RoomEditor::turn() {
    const int number = selected;
    if (!editing.room.turn(number)) return uiCommon().prompt(text("NO_ROOM"));
    show();
    select(number);
}

void RoomEditor::putAway() {
    // Kept first, because select(0) overwrites `selected`.
    const int number = selected;
    select(0);
    if (!editing.room.putAway(number)) uiCommon().prompt(text("KEEPER_STAYS"));
    // Runs after a refusal too: a piece dragged to the store is still hidden and comes back with
    // the new views.
    show();
}
}
