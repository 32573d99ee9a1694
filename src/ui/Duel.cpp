/*
 * Plays one blow as a chain of timed motions. The constructor places both portraits and starts the
 * striker's three motions; the end of the second calls land(), which shows the flash and the harm
 * and makes the other stagger or fall. showDuel() wraps this in a scene on the stage and removes
 * it after Duel::time, which must outlast all motions: the longest, the rising number, ends at 300
 * + 600 = 900 ms.
 */
#include "ui/Duel.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "engine/display/Transition.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr float fromMiddle = 132;
constexpr double raising = 160, striking = 140, falling = 380, resting = 600;

// Weak, so that remembering the scene doesn't keep it alive after its removal.
struct LastDuel {
    std::weak_ptr<Group> scene;
};

// `away` is 1 or -1, the direction of the blow, so the struck one always tips away from the
// striker.
void fall(const GroupPtr& loser, float away) {
    transition().to(loser, {.x = loser->x + away * 26,
                               .y = 26,
                               .rotation = away * 78,
                               .alpha = 0.45f,
                               .time = falling,
                               .easing = Easing::inQuad});
}

void stagger(const GroupPtr& struck, float away) {
    // Kept before the first motion starts, since the second has to lead back to this very place.
    const float x = struck->x;
    transition().to(struck, {.x = x + away * 16, .rotation = away * 9, .time = 90, .easing = Easing::outQuad});
    transition().to(struck, {.x = x, .rotation = 0, .time = 200, .delay = 90});
}
}

Duel::Duel(const Blow& blow) {
    blow.own->x = -fromMiddle;
    blow.foe->x = fromMiddle;
    blow.foe->xScale = -1;    // all look to the right
    insert(blow.own);
    insert(blow.foe);
    const GroupPtr striker = blow.isOurs ? blow.own : blow.foe;
    const float away = blow.isOurs ? 1 : -1, start = striker->x;
    // He crosses the middle and must not pass behind the other.
    striker->toFront();
    transition().to(striker, {.x = start - away * 16, .rotation = -away * 8, .time = raising});
    // Ours draws back from -132 to -148, then leaps to 44; the foe does the same mirrored, from
    // 132 to 148 to -44. The blow lands after 160 + 140 = 300 ms.
    Motion strike{.x = away * 44, .rotation = away * 10, .time = striking, .delay = raising, .easing = Easing::inQuad};
    strike.onComplete = [this, blow] { land(blow); };
    transition().to(striker, std::move(strike));
    // Waits 60 ms after the blow, so he is back in his place at 600 ms.
    Motion back{.x = start, .rotation = 0, .time = 240, .delay = raising + striking + 60, .easing = Easing::outQuad};
    transition().to(striker, std::move(back));
}

void Duel::land(const Blow& blow) {
    const GroupPtr struck = blow.isOurs ? blow.foe : blow.own;
    const float away = blow.isOurs ? 1 : -1;
    const auto flash = add<Image>("blow");
    flash->x = struck->x - away * 34;
    flash->setScale(0.3f);
    transition().to(flash, {.xScale = 0.9f, .yScale = 0.9f, .rotation = 24, .time = 140, .easing = Easing::outBack});
    transition().to(flash, {.alpha = 0, .time = 140, .delay = 140});
    if (!blow.harm.empty()) {
        const auto number = add<Text>("-" + blow.harm, TextStyle{.size = 28,
                                                           .colour = Colour::warning,
                                                           .isBold = true,
                                                           .face = TextStyle::title,
                                                           .outline = Colour::outline});
        number->setXY(struck->x, -10);
        transition().to(number, {.y = -58, .time = resting, .easing = Easing::outQuad});
    }
    if (blow.isFatal) fall(struck, away);
    else stagger(struck, away);
}

void showDuel(const Blow& blow, Callback<> over) {
    const auto scene = stage().root()->add<Group>();
    module<LastDuel>().scene = scene;
    scene->setXY(screenMiddle.x, screenMiddle.y - 60);
    scene->add<Panel>("panel_toast", 620.f, 150.f);
    scene->add<Duel>(blow);
    Motion rest{.alpha = 1, .time = Duel::time};
    // The local pointer holds the scene until over() has returned, though removeSelf() has taken
    // it off the stage.
    rest.onComplete = [scene = scene.get(), over = std::move(over)] {
        const GroupPtr shown = std::static_pointer_cast<Group>(scene->shared_from_this());
        shown->removeSelf();
        over();
    };
    transition().to(scene, std::move(rest));
}

// A scene that something still holds but that has left the stage doesn't count, hence the look at
// its parent.
bool isDuelShown() {
    const auto scene = module<LastDuel>().scene.lock();
    return scene && scene->parent();
}
