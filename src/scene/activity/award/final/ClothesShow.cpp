/*
 * Builds a framed window with one figure for each garment and fades them in and out in an endless
 * round. The figures start invisible on a common floor, and the frame is added last so that it
 * covers their edges. `appear` then keeps itself going through the callbacks of its transitions.
 */
#include "scene/activity/award/final/ClothesShow.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "ui/RoleUi.h"

namespace {
constexpr double firstComing = 50, staying = 4000, fading = 1000;

GroupPtr figureIn(const Value& clothesId, const Value& layout) {
    const GroupPtr figure = layout["isSpine"]
                                ? roleUi().createRoleImg(clothesId)
                                : roleUi().createFeltOrHalfImg(FigureSize::full, FigureRole::player, clothesId);
    // Places are set per garment within the activity type's layout; a missing scale counts as 1.
    const Value place = layout[clothesId];
    figure->setXY(float(place["x"].number()), float(place["y"].number()));
    figure->xScale = float(place["xScale"].number(1));
    figure->yScale = float(place["yScale"].number(1));
    return figure;
}
}

ClothesShow::ClothesShow(Size window, const Value& clothes, const Value& activityType)
    : Container(window.width, window.height) {
    constexpr float floorY = 56;
    add<Panel>("row_lacquer", window.width, window.height);
    add<Image>("moon");
    auto floor = add<Group>();
    floor->y = floorY;
    for (const Value& row : clothes.items()) {
        figures.push_back(figureIn(row["ItemId"], cfgManager()["finalAwardClothesCfg"][activityType]));
        figures.back()->alpha = 0;
        floor->insert(figures.back());
    }
    add<Panel>("frame_picture_paper", window.width, window.height);
    // With no clothes the round must not start, since `appear` takes a figure by its number and
    // divides by their count.
    if (!figures.empty()) appear(0, firstComing);
}

// Fades one figure in over `ms`, lets it stay 4000 ms, fades it out over 1000 ms and calls itself
// for the next. With two figures the numbers run 0, 1, 0; a single figure never leaves.
void ClothesShow::appear(std::size_t number, double ms) {
    const auto next = [=, this] { appear((number + 1) % figures.size(), fading); };
    const auto leave = [=, this] {
        if (figures.size() > 1)
            transition().to(figures[number], {.alpha = 0, .time = fading, .delay = staying, .onComplete = next});
    };
    transition().to(figures[number], {.alpha = 1, .time = ms, .onComplete = leave});
}
