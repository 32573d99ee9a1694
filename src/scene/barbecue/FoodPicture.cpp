/*
 * Lays a cooked picture over the raw one and sprinkled spices over both. The time on the fire sets
 * how far the cooked one has faded in and how both are tinted.
 */
#include "scene/barbecue/FoodPicture.h"

namespace barbecue {
namespace {
std::string pictureOf(int food) { return "barbecue_food_" + std::to_string(food); }

Colour mixed(Rgb from, Rgb to, float part) {
    const auto between = [part](int a, int b) { return a + int(float(b - a) * part); };
    return {between(from.r, to.r), between(from.g, to.g), between(from.b, to.b)};
}

Colour tintAfter(Ms onFire) {
    constexpr Rgb fresh{255, 255, 255}, dark{150, 112, 92}, coal{58, 50, 48};
    constexpr Ms charring = 600;
    // White until darkFrom, then darker until burntFrom, then towards coal for 600 ms. Red, for
    // example, is 150 at burntFrom and 104 after 300 ms more.
    if (onFire < burntFrom)
        return mixed(fresh, dark, float(std::max<Ms>(0, onFire - darkFrom)) / float(burntFrom - darkFrom));
    return mixed(dark, coal, std::min(1.f, float(onFire - burntFrom) / float(charring)));
}
}

FoodPicture::FoodPicture(int food, Ms onFire)
    : raw(add<Image>(pictureOf(food))), cooked(add<Image>(pictureOf(food) + "_done")), sprinkled(add<Group>()) {
    show(onFire);
}

void FoodPicture::show(Ms onFire) {
    cooked->alpha = std::min(1.f, float(onFire) / float(goldenFrom));
    // Raw food stays opaque beneath until the cooked picture covers it fully.
    raw->isVisible = cooked->alpha < 1;
    raw->tint = cooked->tint = tintAfter(onFire);
}

void FoodPicture::sprinkle(const std::vector<int>& spices) {
    if (spices == shownSpices) return;
    shownSpices = spices;
    sprinkled->clear();
    for (const int spice : spices) sprinkled->add<Image>("barbecue_sprinkle_" + std::to_string(spice));
}
}
