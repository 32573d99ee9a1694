/*
 * Draws a square board of tiles and turns touches on it into moves. `show` compares the look of
 * each tile with the one last drawn and redraws those that differ. A touch goes from `feel` to
 * `play`, which picks the board's tap or swipe and hands it to `press`. Drawing and touch share
 * `pitch`, the length divided by the tiles on a side, so both follow the board shown last. Tiles
 * are indexed from 0, but rows and columns in `middleOf` and in a touch count from 1.
 */
#include "scene/page/view/PlayGridView.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "scene/page/view/pieces.h"
#include "ui/widgets/LastPress.h"

#include <cmath>

namespace page {
namespace {
// A piece that has come to this place, so that a move can be seen.
void grow(const GroupPtr& piece) {
    // A growth still under way would go on setting the scale against the new one.
    transition().cancel(*piece);
    piece->setScale(0.4f);
    transition().to(piece, {.xScale = 1, .yScale = 1, .time = 260, .easing = Easing::outBack});
}
}

PlayGridView::PlayGridView(float sideLength, Press toPage) : length(sideLength), press(std::move(toPage)) {
    const auto ground = add<Panel>("well", length, length);
    ground->setAnchor(0, 0);
    ground->onTouch(meant([this](const TouchEvent& event) { return feel(event); }));
    ground->onTap([](const TapEvent&) { return true; });
}

void PlayGridView::show(PlayGrid newer) {
    // Groups are placed once, when made, so another side or number of tiles needs new ones. This
    // must be compared before `grid` is replaced.
    if (newer.side != grid.side || newer.tiles.size() != drawn.size())
        for (const Drawn& old : std::exchange(drawn, {})) old.group->removeSelf();
    grid = std::move(newer);

    for (int index = 0; const Tile& tile : grid.tiles) {
        if (index == std::ssize(drawn)) {
            drawn.push_back({add<Group>()});
            // With a pitch of 100 and 4 tiles on a side, index 6 is column 2 of row 1, and its
            // middle is at (250, 150).
            drawn.back().group->setXY(
                (float(index % grid.side) + 0.5f) * pitch(), (float(index / grid.side) + 0.5f) * pitch());
        }
        Drawn& shown = drawn[index++];
        std::string look = lookOfAll(tile.ground, tile.picture, tile.label, tile.badge, tile.isMarked, tile.isPart);
        if (look == shown.look) continue;
        const bool isFirst = shown.look.empty();
        // `piece` leaves out ground, badge and mark, so a change in those redraws the tile without
        // growth. A first drawing does not grow either.
        const std::string before = std::exchange(shown.piece, lookOfAll(tile.picture, tile.label));
        shown.look = std::move(look);
        shown.group->clear();
        drawTile(tile, *shown.group);
        if (!isFirst && shown.piece != before) grow(shown.group);
    }
}

void PlayGridView::drawPart(const std::string& picture, Group& into) const {
    constexpr float cut = 1;
    const auto window = into.add<Container>(pitch() - cut, pitch() - cut);
    const auto whole = window->add<Image>(picture);
    // The shorter side fills the board, and each tile shifts the picture back by its own place, so
    // the parts join up. On a board 400 long, a tile at x 150 puts the picture's middle at 50. The
    // group must therefore be placed before it is drawn.
    whole->setScale(length / std::min(whole->width(), whole->height()));
    whole->setXY(length / 2 - into.x, length / 2 - into.y);
}

void PlayGridView::drawTile(const Tile& tile, Group& into) const {
    if (tile.isPart) return drawPart(tile.picture, into);
    const float side = pitch() * 0.94f;
    const TextStyle style{.size = 16, .colour = {255, 255, 255}, .isBold = true, .outline = Colour::ink};
    if (tile.ground.empty()) into.add<Panel>("row", side, side);
    else into.add<Image>(tile.ground, side, side);

    if (!tile.picture.empty()) {
        const float share = tile.picture.starts_with("glyph_") ? 0.56f : tile.label.empty() ? 0.92f : 0.72f;
        into.add<Image>(tile.picture, side * share, side * share)->y = tile.label.empty() ? 0 : -side * 0.08f;
    }
    if (!tile.label.empty()) addFitted(into, {0, side / 2 - 16}, side - 8, tile.label, style, 0.5f);
    if (!tile.badge.empty()) addFitted(into, {9 - side / 2, 16 - side / 2}, side / 2, tile.badge, style);
    if (tile.isMarked) into.add<Image>("check_on", 26.f, 26.f)->setXY(side / 2 - 11, 11 - side / 2);
}

Point PlayGridView::middleOf(int row, int column) const {
    return localToContent({(float(column) - 0.5f) * pitch(), (float(row) - 0.5f) * pitch()});
}

bool PlayGridView::feel(const TouchEvent& event) {
    if (event.phase == TouchEvent::began) stage().setFocus(event.target);
    if (!stage().hasFocus(*event.target)) return false;
    if (event.phase == TouchEvent::began || event.phase == TouchEvent::moved) return true;

    stage().setFocus(nullptr);
    // The touch ends first, or else its tap would reach a box that the move opens.
    if (event.phase == TouchEvent::ended)
        performWithDelay(1, [this, event] {
            play(contentToLocal({event.xStart, event.yStart}), contentToLocal({event.x, event.y}));
        });
    return true;
}

void PlayGridView::play(Point from, Point to) {
    constexpr float shortestSwipe = 20;
    // Rounded up, as cells count from 1: at a pitch of 100, 100 is in cell 1 and 101 in cell 2.
    // The clamp brings 0, and places beyond the edge, into the nearest cell.
    const auto cellAt = [this](float along) { return std::clamp(int(std::ceil(along / pitch())), 1, grid.side); };
    PlayGrid::Touch touch{cellAt(from.y), cellAt(from.x)};

    const float right = to.x - from.x, down = to.y - from.y;
    // 30 right and 12 up is a swipe to the right; 15 each way is a tap. Equal distances of 20 or
    // more count as vertical.
    const bool isSwipe = std::max(std::abs(right), std::abs(down)) >= shortestSwipe;
    if (isSwipe && std::abs(right) > std::abs(down)) touch.right = right > 0 ? 1 : -1;
    else if (isSwipe) touch.down = down > 0 ? 1 : -1;
    // The deed is copied, so a board shown meanwhile does not change what this touch does. Without
    // a deed nothing is pressed.
    if (const auto deed = isSwipe ? grid.swipe : grid.tap)
        press({.run = [deed, touch](const Done& done) { deed(touch, done); }});
}
}
