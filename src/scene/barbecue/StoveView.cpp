/*
 * Shows a stove, its fire and the food on it. show() takes the state of the dish and turns changes
 * into countdowns, a smoke density and a tint; pass() then plays these frame by frame without
 * needing the dish again. The constructor adds the parts from back to front, so the food lies
 * above the flames and below the sparks and smoke. Hints and lifting have their own setters and
 * leave the dish alone.
 */
#include "scene/barbecue/StoveView.h"

#include "engine/display/Text.h"
#include "engine/display/shapes.h"
#include "ui/widgets/captions.h"

#include <cmath>
#include <numbers>

namespace barbecue {
namespace {
constexpr float grateY = -36, gaugeWidth = 160, gaugeRoom = 152;    // of the gauge's zones
constexpr double turnTime = 320, landTime = 220;
constexpr int flameCount = 5;

// Half of a wave: 0, 1 in the middle, 0.
float arch(double part) { return std::sin(float(part) * std::numbers::pi_v<float>); }
}

StoveView::StoveView() {
    constexpr float signY = -122;
    add<Image>("barbecue_stove");
    flames = add<Group>();
    glow = flames->add<Image>("barbecue_glow");
    glow->setXY(0, grateY);
    glow->blendMode = Blend::add;
    for (int flame = 0; flame < flameCount; flame++) {
        const auto tongue = flames->add<Image>("barbecue_flame");
        tongue->setAnchor(0.5f, 1);
        // Anchored at the foot, so flames stretch upwards; their places are -68, -34, 0, 34 and
        // 68.
        tongue->setXY((float(flame) - (flameCount - 1) / 2.f) * 34, grateY - 8);
    }
    place = add<Group>();
    place->y = grateY;
    sparks = add<Rising>(Rising::sparks);
    sparks->y = grateY;
    smoke = add<Rising>(Rising::smoke);
    smoke->y = grateY - 24;
    upper = addGauge(30, false);
    lower = addGauge(52, true);
    sign = add<Group>();
    sign->y = signY;
    area = add<TouchArea>(216.f, 190.f);
    area->y = -14;
}

StoveView::Gauge StoveView::addGauge(float y, bool isOnFire) {
    Gauge gauge{add<Group>(), nullptr};
    gauge.group->y = y;
    gauge.group->isVisible = false;
    gauge.group->add<Image>("barbecue_gauge");
    if (isOnFire) {
        const auto mark = gauge.group->add<Image>("barbecue_flame", 16.f, 25.f);
        mark->setXY(-gaugeWidth / 2 - 4, -4);
    }
    gauge.pointer = gauge.group->add<Image>("barbecue_pointer");
    gauge.pointer->y = -6;
    return gauge;
}

void StoveView::point(const Gauge& gauge, Ms onFire) {
    // The time runs over the gauge's room of 152 around its middle: 0 ms is at -76, 5500 ms at 0,
    // and 11000 ms or more at 76.
    constexpr float wholeScale = 11000;    // ms
    gauge.pointer->x = (std::min(1.f, float(onFire) / wholeScale) - 0.5f) * gaugeRoom;
}

void StoveView::show(const std::optional<Dish>& dish, Ms now) {
    // Told from the dish shown before: other food lands as a new picture, the same food with
    // another side down is turned. So shown may be replaced only after both comparisons.
    const bool isNew = dish && (!shown || shown->food != dish->food);
    if (!dish || isNew) {
        if (dishPicture) dishPicture->removeSelf();
        dishPicture = nullptr;
    }
    if (isNew) {
        dishPicture = place->add<FoodPicture>(dish->food);
        landing = landTime;
        turning = 0;
    } else if (dish && shown && shown->down != dish->down) {
        turning = turnTime;
    }
    shown = dish;
    upper.group->isVisible = lower.group->isVisible = bool(dish);
    density = 0;
    if (dish) showFood(*dish, now);
}

void StoveView::showFood(const Dish& dish, Ms now) {
    const Side up = otherSide(dish.down);
    const bool isBurnt = dish.isBurnt(now);
    // The countdown starts at 320, so the new upper side appears below 160, when the picture is at
    // its flattest. Until then dish.down is drawn, the side that was on top before the turn.
    const bool isSideSeen = turning < turnTime / 2;    // until then the old one
    const Ms burntFor = std::max(dish.timeOf(up, now), dish.timeOf(dish.down, now));
    // Once burnt, the longer time of the two counts, whichever side is up.
    dishPicture->show(isBurnt ? burntFor : dish.timeOf(isSideSeen ? up : dish.down, now));
    dishPicture->sprinkle(dish.spices);
    point(upper, dish.timeOf(up, now));
    point(lower, dish.timeOf(dish.down, now));
    const Doneness fire = dish.donenessOf(dish.down, now);
    density = isBurnt ? 1.f : fire == Doneness::dark ? 0.8f : fire == Doneness::golden ? 0.5f : 0.3f;
    smokeTint = isBurnt ? Colour{70, 62, 60} : fire == Doneness::dark ? Colour{150, 140, 135} : Colour{255, 255, 255};
}

void StoveView::setHint(const Hint& hint) {
    constexpr float margin = 48, height = 42;
    // An equal hint is left standing, so show the same one as often as you like.
    if (hint == hinted) return;
    hinted = hint;
    sign->clear();
    if (hint.plate.empty()) return;
    // The plate is added first to lie behind the words, and gets its width once they can be
    // measured: words 100 wide make it 148.
    const auto plate = sign->add<Panel>(hint.plate, height, height);
    const auto words = addText(*sign, {}, hint.words, {.size = 20, .isBold = true});
    plate->setSize({words->width() + margin, height});
}

void StoveView::setLifted(bool isLifted) { place->alpha = isLifted ? 0.3f : 1; }

void StoveView::pass(double ms) {
    flicker(ms);
    smoke->pass(ms, density, smokeTint);
    sparks->pass(ms, shown ? 1 : 0.4f);
    // Both countdowns stop at 0, where the formulas below leave the food at rest: no height, no
    // rotation, full size.
    turning = std::max(0., turning - ms);
    landing = std::max(0., landing - ms);
    if (!dishPicture) return;
    constexpr float jump = 58, fall = 40, size = 1.2f;
    // A turn is highest halfway, 58 up at 160 ms left; a new dish starts 40 up and falls evenly.
    const float height = jump * arch(turning / turnTime) + fall * float(landing / landTime);
    dishPicture->y = -height;
    // Goes 1, 0, 1 over the turn, which looks like flipping over. The floor of 0.08 below keeps a
    // thin edge in sight.
    const float tilt = std::abs(std::cos(float(turning / turnTime) * std::numbers::pi_v<float>));
    dishPicture->xScale = size;
    dishPicture->yScale = size * std::max(0.08f, tilt);
    dishPicture->rotation = 8 * arch(turning / turnTime);
}

void StoveView::flicker(double ms) {
    burning += ms;
    const auto time = float(burning / 1000);
    glow->alpha = 0.75f + 0.2f * std::sin(time * 5 + x);
    const float strength = shown ? 1 : 0.6f;
    for (int flame = 0; flame < flameCount; flame++) {
        // The glow is child 0, hence the + 1. Anything else added to flames before the tongues
        // would shift them.
        const DisplayPtr& tongue = flames->children()[flame + 1];
        // Each flame has its own speed and phase, and x sets stoves at different places out of
        // step.
        const float wave = std::sin(time * (7 + float(flame)) + float(flame) * 2 + x);
        tongue->yScale = strength * (0.75f + 0.25f * wave);
        tongue->xScale = strength * (0.85f - 0.12f * wave);
        tongue->rotation = 5 * std::sin(time * 3 + float(flame));
    }
    sign->setScale(1 + 0.05f * std::sin(time * 7));
}
}
