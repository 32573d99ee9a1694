#include "scene/manHanFeast/DishRow.h"

#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "modules/games/manHanFeast/BallQueue.h"
#include "ui/widgets/animations.h"

#include <cmath>

GroupPtr dishPicture(int dish) {
    const auto picture = std::make_shared<Group>();
    const auto kind = int(feast::colourOf(dish));
    if (feast::isSpecialFood(dish)) picture->add<Image>("feast_rays", 78.f, 78.f);
    picture->add<Image>("feast_dish_" + std::to_string(kind), brook::dishSize, brook::dishSize);
    if (feast::isSpecialFood(dish)) picture->add<Image>("feast_crown", 28.f, 21.f)->y = -25;
    return picture;
}

DishRow::DishRow() {
    onFrame([this](double ms) { drift(ms); });
}

DishRow::Drifting DishRow::made(int dish, double way) {
    const GroupPtr picture = dishPicture(dish);
    insert(picture);
    return {picture, way};
}

void DishRow::show(const feast::Dishes& line) {
    clear();
    dishes.clear();
    leaving.clear();
    for (const int dish : line) dishes.push_back(made(dish, brook::wayOf(length())));
    drift(0);
}

void DishRow::insert(int place, int dish, Point from) {
    Drifting added = made(dish, brook::wayOf(place));
    const Point at = brook::pointAt(added.way);
    added.aside = {from.x - at.x, from.y - at.y};
    dishes.insert(dishes.begin() + place, added);
    drift(0);
}

Point DishRow::takeAway(feast::Run run) {
    constexpr double rise = 260;
    const auto first = dishes.begin() + run.first, end = first + run.count;
    Bounds where;
    for (auto dish = first; dish != end; ++dish) {
        const GroupPtr picture = dish->picture;
        where.add({picture->x, picture->y});
        const auto steam = add<Image>("feast_steam", 72.f, 72.f);
        steam->setXY(picture->x, picture->y);
        steam->setScale(0.4f);
        removeAfter(steam, {.y = steam->y - 22,
                               .xScale = 1.1f,
                               .yScale = 1.1f,
                               .alpha = 0,
                               .time = 2 * rise,
                               .easing = Easing::outQuad});
        removeAfter(picture, {.xScale = 1.35f, .yScale = 1.35f, .alpha = 0, .time = rise, .easing = Easing::outQuad});
    }
    dishes.erase(first, end);
    return where.middle();
}

void DishRow::moveBack(int count) {
    leaving.insert(leaving.end(), dishes.begin(), dishes.begin() + count);
    dishes.erase(dishes.begin(), dishes.begin() + count);
}

void DishRow::letIn(const feast::Dishes& newest) {
    std::vector<Drifting> added;
    for (int place = 0; place < int(newest.size()); place++)
        added.push_back(made(newest[std::size_t(place)], brook::wayOf(place - int(newest.size()))));
    dishes.insert(dishes.begin(), added.begin(), added.end());
    drift(0);
}

std::vector<Point> DishRow::places() const {
    std::vector<Point> rest;
    for (int place = 0; place < length(); place++) rest.push_back(brook::pointAt(brook::wayOf(place)));
    return rest;
}

void DishRow::drift(double ms) {
    constexpr double settles = 95, joins = 55, outOfSight = -40;    // ms, ms, way
    const auto move = [ms](Drifting& dish, double target) {
        dish.way = target + (dish.way - target) * std::exp(-ms / settles);
        const auto stays = float(std::exp(-ms / joins));
        dish.aside = {dish.aside.x * stays, dish.aside.y * stays};
        const Point at = brook::pointAt(dish.way);
        dish.picture->setXY(at.x + dish.aside.x, at.y + dish.aside.y);
        dish.picture->isVisible = dish.way > outOfSight;    // further back the hatch would not hide it
    };
    for (int place = 0; place < length(); place++) move(dishes[std::size_t(place)], brook::wayOf(place));
    for (Drifting& dish : leaving) move(dish, outOfSight - 20);
    std::erase_if(leaving, [](const Drifting& dish) {
        if (dish.way > outOfSight) return false;
        dish.picture->removeSelf();
        return true;
    });
}
