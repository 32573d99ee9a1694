/*
 * Builds the items up front and hidden, then lets a timer send them off one by one; the group
 * removes itself when the last has crossed.
 */
#include "classes/barrage/BulletScreen.h"

#include "engine/display/Transition.h"
#include "tools/random.h"
#include "ui/widgets/playground.h"

namespace {
constexpr float start = 1400, end = -200;    // beyond both edges
}

void BulletScreen::create(const Bullets& bullets) {
    // With no items there would be no arrival to end the group, so it goes at once.
    if (bullets.num <= 0) return removeSelf();
    const GroupPtr sky = addContentWindow(*this);
    std::vector<DisplayPtr> items;
    for (int i = 0; i < bullets.num; i++) {
        items.push_back(createSingleBullet(bullets.data));
        items.back()->isVisible = false;
        sky->insert(items.back());
    }
    const auto arrived = [this, all = bullets.num] {
        if (++crossed == all) removeSelf();
    };
    // Runs once for each item, so `launched` stays a valid index.
    const auto launch = [=, this] {
        const DisplayPtr& item = items[std::size_t(launched++)];
        item->setXY(start, float(randomNumber(bullets.y1, bullets.y2)));
        item->isVisible = true;
        transition().to(item, {.x = end, .time = bullets.passTime, .onComplete = whileAlive(arrived)});
    };
    performWithDelay(bullets.intervalTime, launch, bullets.num);
}
