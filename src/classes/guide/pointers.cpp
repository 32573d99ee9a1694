/*
 * Draws the marks that a step puts on the screen and turns taps on them into the end of the step.
 * Places and sizes are read through the script helpers, so a missing number gets a default. The
 * two masks raise the next step themselves, while the tips are only drawn. What is inserted into
 * the given layer stays until something clears that layer, which createFingerTips does on each
 * call.
 */
#include "classes/guide/pointers.h"

#include "classes/guide/script.h"
#include "engine/display/shapes.h"
#include "i18n/I18nUiManager.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"

namespace {
// The margin is for both sides together: a text of 200 by 40 gets a panel of 225 by 65.
constexpr float tipMargin = 25, tipOverhang = 10;

struct Tip {
    DisplayPtr panel, text;
};

// The panel lies around the middle of a text that begins at its place; a caller moves it for every other anchor.
Tip addTip(Group& layer, const Value& tip, const Value& anchorY) {
    // The vertical anchor comes as an argument because the lasting tips pass none and so are
    // centred on their y, whatever the tip itself says.
    TemplateText filled{.strs = tip["str"].text(),
        .txtColor = Colour::of(tip["color"]),
        .width = script::number(tip["width"]),
        .txtAnchorX = script::number(tip["anchorX"]),
        .txtAnchorY = script::number(anchorY, 0.5f)};
    filled.txtSize = script::number(tip["size"], filled.txtSize);
    // The key 1 replaces "txt1" in the text; each piece is a pair of words and colour.
    for (const auto& [number, piece] : tip["replaceTxt"].fields())
        filled.replaceTxt.insert({"txt" + number.text(), {piece[1], Colour::of(piece[2])}});
    const DisplayPtr text = uiCommon().mulColorText2(filled);
    const auto [width, height] = text->size();
    const DisplayPtr panel = gameUi().createNinePatchImgWithType(GameUi::tips, width + tipMargin, height + tipMargin);
    const auto [x, y] = script::placeOf(tip);
    text->setXY(x, y);
    // Right for a text anchored at its left: at x 300 and 200 wide it has its middle at 400, and
    // the panel reaches from 287.5 to 512.5.
    panel->setXY(x + width / 2, y);
    panel->setAnchor(script::number(tip["anchorX"], 0.5f), filled.txtAnchorY);
    // The panel goes in first so that the text is drawn over it.
    layer.insert(panel);
    layer.insert(text);
    return {panel, text};
}

// With anchor 1 the panel's far edge lies 10 beyond the text's, which leaves 15 of the margin for
// the near side; with any other anchor it is the reverse.
float overhang(const Value& anchor) { return anchor == 1 ? tipOverhang : -tipOverhang; }
}

// Each side is reckoned by itself: 66 becomes 84, 330 becomes 340 and 660 stays 660. Beyond that
// the frame would be smaller than the hole.
DisplayPtr newHoleFrame(const Bounds& hole) {
    constexpr float margin = 20, flushAt = 660;    // the larger the hole, the closer its frame
    const auto framed = [](float side) { return side + margin - margin * side / flushAt; };
    return gameUi().createNinePatchImgWithType(GameUi::highlight, framed(hole.width()), framed(hole.height()));
}

void createMask2(Group& layer, const Value& area) {
    constexpr float usualAlpha = 0.51f;
    if (!area) return;
    const Bounds box = script::areaOf(area);
    const auto rect = layer.add<Rect>(box.width(), box.height(), Colour(255, 255, 255));
    rect->setXY(box.middle().x, box.middle().y);
    rect->alpha = script::number(area[5], usualAlpha);
    // Touches are taken here so that they don't reach what lies under the mask.
    rect->onTouch([](const TouchEvent&) { return true; });
    // The mask removes itself before anything is raised, and the tap is relayed before the step
    // ends. What is relayed is the middle of the area, wherever the finger came down.
    rect->onTap([box, targetId = area["targetId"]](const TapEvent& tap) {
        tap.target->removeSelf();
        script::relayTap(box.middle(), targetId);
        script::nextStep();
        return true;
    });
}

void createMultipleMasks(const GroupPtr& layer, const Value& areas) {
    if (!areas) return;
    const auto catcher = layer->add<Group>();
    // A raw pointer, since the listener belongs to a child of the catcher and a shared one would
    // keep the catcher alive through itself.
    const auto tapped = [catcher = catcher.get()] {
        catcher->removeSelf();
        script::nextStep();
    };
    uiCommon().createMaskLayer({.parent = catcher, .tapListener = tapped});
    for (const Value area : areas.items()) {
        const Bounds box = script::areaOf(area);
        const DisplayPtr frame = newHoleFrame(box);
        frame->setXY(box.middle().x, box.middle().y);
        // Into the layer and not the catcher, which takes its children along when it is tapped.
        layer->insert(frame);
    }
}

void createFingerTips(Group& layer, const Value& tip) {
    // Cleared before the check, so a step without a tip also takes away the last one.
    layer.clear();
    if (!tip["str"]) return;
    const auto [panel, text] = addTip(layer, tip, tip["anchorY"]);
    // An anchored text no longer begins at its x, so the panel is measured from the same anchor
    // and not from the middle.
    if (const Value anchor = tip["anchorX"]) panel->x = text->x + overhang(anchor);
    if (const Value anchor = tip["anchorY"]) panel->y = text->y + overhang(anchor);
}

void createMultipleFingerTips(Group& layer, const Value& tips) {
    for (const Value tip : tips.items()) {
        const auto [panel, text] = addTip(layer, tip, {});
        // Here the panel moves to the right for any anchor, by 10 and an amount set for the
        // language.
        if (tip["anchorX"])
            panel->x = text->x + tipOverhang + script::number(i18nUiManager()["PLAYERREGRESS"]["GUIDE_TIPS_X_ADD"]);
    }
}
