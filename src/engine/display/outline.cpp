/*
 * Turns the visible part of a picture into a polygon. Tracer lays a grid of cells over the pixels,
 * finds the first visible cell and walks around the area it belongs to, noting a corner at each
 * turn. outlineOf then converts these corners to points measured from the picture's middle. Holes
 * and separate areas do not appear in the outline.
 */
#include "engine/display/outline.h"

#include "engine/display/Pictures.h"

namespace {
constexpr int coarseness = 2;    // pixels to a cell

struct Cell {
    int x, y;
    Cell operator+(Cell step) const { return {x + step.x, y + step.y}; }
    bool operator==(const Cell&) const = default;
};

class Tracer {
public:
    explicit Tracer(const Pixels& of) : pixels(of) {}

    // Walks along the edges of the cells, what is seen to the right, until it is back.
    std::vector<Cell> trace() const {
        std::vector<Cell> corners;
        const Cell start = firstSeen();
        Cell at = start, step{1, 0};
        if (!isSeen(start)) return corners;
        // The start is the upper left corner of the first visible cell, with nothing visible above
        // or to its left. The way must therefore turn there, and the inner loop cannot run past
        // it.
        do {
            corners.push_back(at);
            do at = at + step;
            while (!isSeen(ahead(at, step, true)) && isSeen(ahead(at, step, false)));
            // Something visible ahead on the left turns the way left, otherwise it turns right.
            // Cells that touch only at a corner are thus walked as one area.
            step = isSeen(ahead(at, step, true)) ? Cell{step.y, -step.x} : Cell{-step.y, step.x};
        } while (at != start);
        return corners;
    }

private:
    bool isSeen(Cell cell) const {
        const int x = cell.x * coarseness, y = cell.y * coarseness;
        // One pixel speaks for its cell: cell 3, 2 reads pixel 6, 4. Outside the picture nothing
        // is seen, which keeps the walk at its border.
        return x >= 0 && y >= 0 && x < pixels.width && y < pixels.height && pixels.at(x, y) >> 24 >= 128;
    }

    // The cell before a corner, on either side of the way.
    static Cell ahead(Cell corner, Cell step, bool isLeft) {
        const Cell side = isLeft ? Cell{step.y, -step.x} : Cell{-step.y, step.x};
        return {corner.x + (step.x + side.x - 1) / 2, corner.y + (step.y + side.y - 1) / 2};
    }

    Cell firstSeen() const {
        for (Cell cell{0, 0}; cell.y * coarseness < pixels.height; cell.y++)
            for (cell.x = 0; cell.x * coarseness < pixels.width; cell.x++)
                if (isSeen(cell)) return cell;
        // Lies outside the picture, so trace finds it unseen and returns no corners.
        return {-1, -1};
    }

    const Pixels& pixels;
};
}

std::vector<Point> outlineOf(const PictureName& name) {
    const PicturePtr picture = pictures().find(name);
    if (!picture) return {};
    const Pixels& pixels = picture->pixels();
    // The pixels span only the inked box, not the whole size. With 100 pixels over 50 points,
    // inked from 10 in a width of 80, cell corner 4 is pixel 8 and lands at 10 + 4 - 40 = -26.
    const float pointX = picture->inked.width() / float(pixels.width),
                pointY = picture->inked.height() / float(pixels.height);
    std::vector<Point> outline;
    for (const auto& [x, y] : Tracer(pixels).trace())
        outline.push_back({picture->inked.xMin + float(x * coarseness) * pointX - picture->size.width / 2,
            picture->inked.yMin + float(y * coarseness) * pointY - picture->size.height / 2});
    return outline;
}
