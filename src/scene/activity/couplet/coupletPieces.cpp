/*
 * Small building blocks for the couplet screens: texts, award icons, side buttons and the hanging
 * scroll. They add themselves to the parent they are given, and most return the new group so that
 * the caller can place or animate it further. The scroll moves its window and its lower rod
 * together through rollTo.
 */
#include "scene/activity/couplet/coupletPieces.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "modules/player/item/ItemMod.h"
#include "runtime/Switches.h"
#include "tools/text.h"
#include "ui/ItemUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/fontUtils.h"

namespace couplet {
namespace {
constexpr float sideX = SCREEN_W - 60, beyondSide = SCREEN_W + 160;
constexpr double slideTime = 100;
}

Value texts() { return cfgManager().contents("COUPLET"); }

std::string numbered(const Value& text, const Value& number) { return extraStringGsub(text, {{"{num}", number}}); }

GroupPtr addEmblem(Group& parent, Point at, int roundNumber) {
    auto emblem = parent.add<Group>();
    emblem->setXY(at.x, at.y);
    emblem->add<Panel>("plate", 52.f, 48.f);
    addText(*emblem, {0, -2}, std::to_string(roundNumber), {.size = 24, .face = TextStyle::title});
    return emblem;
}

GroupPtr addAward(Group& parent, Point at, const Value& award, float side, bool hasName) {
    constexpr float widestName = 112;
    const Value item = ItemMod::getItemInfoDict(award), type = item["ItemType"], id = item["ItemId"];
    auto group = parent.add<Group>();
    group->setXY(at.x, at.y);
    // With a name the count moves from the icon into the caption, as in "name +5", so it is not
    // shown twice.
    group->add<ItemIconGroup>(ItemIcon{
        .itemType = type, .itemId = id, .count = hasName ? Value() : item["Count"], .width = side, .height = side});
    if (!hasName) return group;
    const std::string gain = itemMod().getItemName(type, id) + " +" + item["Count"].text();
    // The point passed in is the icon's middle, so the caption hangs 4 below its lower edge: at 44
    // for a side of 80.
    auto name = addText(*group, {0, side / 2 + 4}, gain, {.size = 18});
    name->setAnchor(0.5f, 0);
    fontAdaptation(*name, {widestName, 0});
    return group;
}

GroupPtr addSideButton(Group& parent, float y, const char* glyph, double delay, Callback<> pressed) {
    auto button = parent.add<Button>(ButtonLook{.glyph = glyph, .onRelease = std::move(pressed)});
    button->setXY(beyondSide, y);
    transition().to(button, {.x = sideX, .time = slideTime, .delay = delay});
    return button;
}

void slideOutAndBack(const GroupPtr& sideButton, double pause) {
    transition().to(sideButton, {.x = beyondSide, .time = slideTime});
    // The pause counts from the call, not from the end of the first slide. It must be at least
    // slideTime, or both transitions would pull at x together.
    transition().to(sideButton, {.x = sideX, .time = slideTime, .delay = pause});
}

// The window's middle lies on the upper rod, so that it opens downwards only.
HangingScroll::HangingScroll(float width, float wholeLength) : length(wholeLength) {
    constexpr float knobs = 28, rodHeight = 18;
    window = add<Container>(width + knobs, 0.f);
    sheet = window->add<Group>();
    // Half its length down, so that the paper's upper edge lies on the rod. The rods are added
    // after the window and so cover the paper's ends.
    sheet->add<Panel>("box_paper", width, length)->y = length / 2;
    add<Panel>("bar_gold", width + knobs, rodHeight);
    lowerRod = add<Panel>("bar_gold", width + knobs, rodHeight);
}

void HangingScroll::rollTo(float shown, double time, double delay, Callback<> done) {
    // Half of the window lies above the rod, where there is no paper, so it needs twice the shown
    // length: 470 of paper takes a height of 940. The rod gets the same time and delay to stay on
    // the paper's edge, and it alone reports the end.
    transition().to(window, {.height = 2 * shown, .time = time, .delay = delay});
    transition().to(lowerRod, {.y = shown, .time = time, .delay = delay, .onComplete = std::move(done)});
}
}
