/*
 * Lays out at most four seals in a row or a column, one for each badge that is not zero.
 */
#include "scene/dragonEmperor/DragonEmperorUi.h"

#include "engine/display/Image.h"

GroupPtr dragonEmperorUi::createRoleBadgeGroupFunc(const Value& badges, Direction direction) {
    constexpr float side = 28;
    constexpr int room = 4;
    auto group = std::make_shared<Group>();
    int shown = 0;
    for (const Value& badge : badges.items()) {
        if (badge.integer() == 0 || shown == room) continue;
        // Only drawn seals are counted, so zeros leave no gap: badges 5, 0, 7 stand at 0 and 28.
        const float offset = side * float(shown++);
        group->add<Image>("mark_seal", side, side)
            ->setXY(direction == rightwards ? offset : 0, direction == downwards ? offset : 0);
    }
    return group;
}
