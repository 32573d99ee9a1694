#include "engine/display/Painter.h"

#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"

using PainterTest = ClientTest;

TEST_F(PainterTest, WhatLiesUnderAnOpaqueScreenIsNotDrawn) {
    const struct {
        float width, alpha;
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
        EXPECT_EQ(drawing.vertices.empty(), hidesAll);
    }
}
