/*
 * Checks that what is covered by something opaque is not painted, and that the picture still comes
 * out right. The tests compare rendered pixels with the amount of geometry left in the drawing, as
 * either could be wrong alone. Their cases vary size, alpha, clipping, place and rotation, which
 * decide whether something may count as a cover.
 */
#include "engine/display/Painter.h"

#include "ClientTest.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"

#include <cmath>

namespace {
class PainterTest : public ClientTest {
protected:
    // How often the whole screen would be painted over.
    static double layers() {
        Drawing drawing;
        Painter painter(drawing, {}, {contentWidth, contentHeight});
        stage().root()->draw(painter, {}, 1);
        // Comes after the drawing, during which the painter gathers the lids that tell what is
        // hidden.
        removeHidden(drawing, painter.lids());
        double sum = 0;
        for (std::size_t i = 0; i < drawing.batches.size(); i++) {
            const bool isLast = i + 1 == drawing.batches.size();
            // A batch ends where the next one begins, and the last one with the indices.
            const int end = isLast ? int(drawing.indices.size()) : drawing.batches[i + 1].firstIndex;
            for (int at = drawing.batches[i].firstIndex; at < end; at += 3) {
                // Indices count from the first vertex of their batch, not from the start of the
                // drawing.
                const Vertex* first = &drawing.vertices[std::size_t(drawing.batches[i].firstVertex)];
                const int* corner = &drawing.indices[std::size_t(at)];
                const Vertex &a = first[corner[0]], &b = first[corner[1]], &c = first[corner[2]];
                // Half the cross product of two sides is the area, whichever way round the corners
                // go. Two triangles of 1136 by 640 add up to one layer.
                sum += std::abs((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x)) / 2;
            }
        }
        return sum / (contentWidth * contentHeight);
    }
};
}

TEST_F(PainterTest, WhatLiesUnderAnOpaqueScreenIsNotDrawn) {
    const struct {
        float width, alpha;
        // Transparent by a tenth, 68 short on either side, or cut to 500 by its container: in
        // these cases the red corner must stay visible.
        bool isClipped, hidesAll;
    } cases[] = {{1136, 1, false, true}, {1136, 0.9f, false, false}, {1000, 1, false, false}, {1136, 1, true, false}};
    for (const auto& [width, alpha, isClipped, hidesAll] : cases) {
        stage().root()->clear();
        stage().root()->add<Rect>(40.f, 40.f, Colour(255, 0, 0))->setXY(20, 20);
        const GroupPtr above = isClipped ? stage().root()->add<Container>(500.f, 500.f) : stage().root()->add<Group>();
        above->setXY(568, 320);
        above->add<Rect>(width, 640.f, Colour(0, 0, 255))->alpha = alpha;
        EXPECT_EQ(picture().at(20, 20) == 0xff0000ff, hidesAll);

        Drawing drawing;
        Painter painter(drawing, {}, {contentWidth, contentHeight});
        stage().root()->draw(painter, {}, 1);
        // When the screen is fully covered, even the cover leaves no vertices, although the
        // picture shows its blue.
        EXPECT_EQ(drawing.vertices.empty(), hidesAll);
    }
}

TEST_F(PainterTest, UnderAnOpaquePartOfAPictureNothingIsDrawn) {
    const struct {
        float x, alpha, rotation;
        bool hides;
    } cases[] = {{568, 1, 0, true}, {567.3f, 1, 0, true}, {568, 0.9f, 0, false}, {568, 1, 5, false}};
    // A place between two pixels must still hide, but no gap may open at the edges.
    for (const auto& [x, alpha, rotation, hides] : cases) {
        stage().root()->clear();
        stage().root()->add<Rect>(1136.f, 640.f, Colour(255, 0, 0))->setXY(568, 320);
        stage().root()->add<Image>("scene_night")->setXY(568, 320);
        const auto paper = stage().root()->add<Panel>("box_paper", 800.f, 400.f);
        paper->setXY(x, 320);
        paper->alpha = alpha;
        paper->rotation = rotation;
        stage().root()->add<Rect>(10.f, 10.f, Colour(0, 0, 255))->setXY(568, 320);
        const Pixels seen = picture();
        // The paper takes 800 * 400 of 1136 * 640, about 0.44. With the whole scene beneath it
        // that makes more than 1.4 layers; less than 1.2 means most of the covered part was left
        // out.
        EXPECT_EQ(layers() < 1.2, hides) << layers();
        EXPECT_EQ(seen.at(568, 320), 0xff0000ff) << "above the paper";
        // The counter-check: without the scene the red has to show around the paper, which proves
        // that the test for holes would find some.
        stage().root()->children()[1]->isVisible = false;
        const Pixels onRed = picture();
        // Compares red and green alone, so full red without green counts whatever its blue.
        const auto isHole = [](std::uint32_t colour) { return (colour & 0xffff00) == 0xff0000; };
        EXPECT_EQ(std::ranges::count_if(seen.colours, isHole), 0) << "the scene reaches up to the paper";
        EXPECT_GT(std::ranges::count_if(onRed.colours, isHole), 300000);
    }
}
