/*
 * Sends lanterns up over the board when a push for this cell brings a count, and opens the gift
 * list on a tap. Each launch is a chain: a glow and a rising lantern come first, and once the
 * lantern is up it shines, sets off the fireworks and flies away. These pieces hang in one group
 * inside the scroll view, not under the stall itself, so the stall has to remove that group when
 * it goes.
 */
#include "classes/grid/GiftStall.h"

#include "engine/display/Transition.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "scene/crossMonopoly/MonopolyGridUi.h"
#include "tools/random.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

#include <cmath>

namespace grid {
namespace {
constexpr int mostLaunches = 100, fireworkCount = 9;
constexpr double launchGap = 1000, msPerPoint = 25;

// The result is a float on purpose: callers divide it by 100, and whole numbers would lose the
// fraction.
float between(int low, int high) { return float(randomNumber(low, high)); }

// Off the board, over the edge at which the cell lies.
Point flightOf(const Cell& cell) {
    enum Side { left = 1, top, right };
    const std::int64_t gridId = cell.mapCfgData["GridId"].integer(1);
    std::int64_t side = left;
    // The lower bound belongs to a range and the upper does not: a range of 5 and 9 covers cells 5
    // to 8. The first match wins, and a cell in no range flies off to the left.
    for (const auto& [number, range] : ofTheme("GIFT_DENG_POS", cell.themeId).fields())
        if (range[1].integer() <= gridId && gridId < range[2].integer()) {
            side = number.integer();
            break;
        }
    const float drift = between(-1000, 1000);
    switch (side) {
    case left: return {-1800, drift};
    case top: return {drift, -1650};
    case right: return {1750, drift};
    // Side numbers other than 1 to 3 leave by the bottom edge, since y grows downwards.
    default: return {drift, 1850};
    }
}
}

// The cell is copied because the callbacks below read it long after the caller's own has gone. The
// origin is taken from that copy, so the cell must stay declared before it.
GiftStall::GiftStall(const Cell& ofCell) : cell(ofCell), origin(cell.decorationPoint()) {
    addTouchLight(*this, cell.pathOf("gift_1", "decorate"), [this] {
        monopolyGridUi().getGiftPlacePopups({{"isCheck", true}, {"AffairType", cell.mapCfgData["AffairType"]},
            {"MemberNum", crossMonopolyMod().activity()["MemberInfoList"].size()}});
    });
    hearWhileShown(
        *this, "get_vit_play_effect_with_push_3104_" + cell.mapCfgData["GridId"].text("1"), [this](const Value& count) {
            // Launches start one second apart: a count of 3 starts them at 0, 1000 and 2000 ms.
            for (int launch = 0; launch < count.within(0, mostLaunches); launch++)
                performWithDelay(launch * launchGap, [this] { playEffectAnim(); });
        });
    onFinalize([this] {
        if (launched) launched->removeSelf();
    });
}

Group& GiftStall::sky() {
    if (!launched) launched = cell.scrollview.add<Group>();
    return *launched;
}

void GiftStall::playEffectAnim() {
    const SpritePtr glow = addEffect(sky(), "cross_monopoly_gift_effect_glow_cc", "board_glow", Plays::once);
    glow->xScale = -cell.xScale;
    glow->setXY(origin.x + 5 * cell.xScale, origin.y - 28);
    glow->play();

    const auto lantern = crossMonopolyUi().createGiftKongMingDengSprite();
    sky().insert(lantern);
    lantern->setXY(origin.x + (cell.xScale < 0 ? -10.f : 5.f), origin.y - 70);
    lantern->setScale(0.5f);
    // The lantern is held by a bare pointer, as the group in the sky owns it; a shared one kept in
    // its own transition could hold it alive.
    const auto risen = [this, lantern = lantern.get()] {
        lantern->playShine();
        performWithDelay(133, [this] { setOffFireworks(); });
        flyAway(lantern->shared_from_this());
    };
    // The lantern climbs 60 points, from 70 to 130 above the origin, while it grows from half to
    // full size.
    transition().to(lantern, {.y = origin.y - 130, .xScale = 1, .yScale = 1, .time = 1000, .onComplete = risen});
}

void GiftStall::setOffFireworks() {
    for (int number = 1; number <= fireworkCount; number++) {
        const SpritePtr firework =
            addEffect(sky(), "cross_monopoly_gift_effect_fire_work", "board_burst", Plays::once, Blend::add);
        firework->alpha = 0.6f;
        // Hidden until its turn, or all nine would show their first frame at once. They start 100
        // to 900 ms after the call.
        firework->isVisible = false;
        firework->xScale = between(150, 240) / 100;
        firework->yScale = between(150, 240) / 100;
        uiCommon().addHueEffect(*firework, between(0, 360));
        firework->setXY(origin.x + between(-400, 400), origin.y - 80 + between(-300, 0));
        firework->performWithDelay(100 * number, [firework = firework.get()] {
            firework->isVisible = true;
            firework->play();
        });
    }
}

void GiftStall::flyAway(const DisplayPtr& lantern) const {
    const Point flight = flightOf(cell);
    // Time follows distance, so lanterns keep one speed whatever the drift: 1800 points to the
    // left with no drift take 1800 * 25 = 45000 ms.
    removeAfter(lantern,
        {.x = origin.x + flight.x, .y = origin.y + flight.y, .time = msPerPoint * std::hypot(flight.x, flight.y)});
}
}
