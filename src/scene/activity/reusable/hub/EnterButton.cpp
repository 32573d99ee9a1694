/*
 * Builds the hub's large button and its motions. The outer group pops in, while an inner one with
 * the light and the button does the beating, so the two scalings don't disturb each other and the
 * emblem keeps still. The light stays hidden until lightUp().
 */
#include "scene/activity/reusable/hub/EnterButton.h"

#include "engine/display/Transition.h"
#include "scene/activity/award/sheet/art.h"
#include "scene/activity/reusable/hub/Scenery.h"
#include "scene/activity/reusable/inside/looks.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/UiCommon.h"

namespace reusable {
namespace {
constexpr const char *pack = "reusactivity", *art = "reusableactiviy_enter_btn";

// Each completion starts the opposite motion, so the beat goes on without end: one second down to
// 0.95, one second back.
void beat(DisplayObject& object, bool isShrinking) {
    const float scale = isShrinking ? 0.95f : 1;
    transition().to(object.shared_from_this(),
        {.xScale = scale, .yScale = scale, .time = 1000, .onComplete = [&object, isShrinking] {
             beat(object, !isShrinking);
         }});
}

// Fades for three seconds, waits one second while dim, then brightens for three, a round of seven
// seconds in all.
void glow(DisplayObject& light, bool isFading) {
    const Motion motion{
        .alpha = isFading ? 0.01f : 1, .time = 3000, .delay = isFading ? 0. : 1000., .onComplete = [&light, isFading] {
            glow(light, !isFading);
        }};
    transition().to(light.shared_from_this(), motion);
}

// The skin's button is a plain one, below the theme's emblem.
void addEmblem(Group& parent, const char* picture, float foot) {
    // The longer side is scaled to 250: a picture of 500 by 400 becomes 250 by 200. It stands on
    // `foot`, and the moon's middle lies 125 above that.
    constexpr float moonSide = 280, room = 250;
    parent.add<Image>("moon", moonSide, moonSide)->y = foot - room / 2;
    const auto emblem = parent.add<Image>(picture);
    emblem->setScale(room / std::max(emblem->width(), emblem->height()));
    emblem->anchorY = 1;
    emblem->y = foot;
}
}

EnterButton::EnterButton(const HubTheme& theme, Callback<> pressed) {
    constexpr float skinButtonY = 110;
    // The theme's art fills the middle by itself. Without it the plain button moves down by 110,
    // and the emblem ends 14 above the button's middle.
    const bool isArt = hasArt({pack, art});
    if (!isArt) addEmblem(*this, theme.skinEmblem, skinButtonY - 14);
    beating = add<Group>();
    beating->y = isArt ? 0 : skinButtonY;
    const auto shine = sprite().create({.sprName = "enter_btn_light", .autoRemove = false});
    shine->play();
    shine->isVisible = false;
    // Inserted before the button, so that the light shines from behind it.
    beating->insert(light = shine);
    button = beating->add<Button>(
        ButtonLook{.label = {.text = texts()["HUB"]["ENTER"].text(), .size = 26, .width = 260, .height = 68},
            .defaultFile = isArt ? art : "",
            .packType = pack,
            .onRelease = std::move(pressed)});
    setXY(screenMiddle.x, screenMiddle.y + theme.enterOffset);
}

void EnterButton::popIn() {
    setScale(0.01f);
    transition().to(
        shared_from_this(), {.xScale = 1, .yScale = 1, .time = 200, .delay = 300, .easing = Easing::outBack});
}

// Starts two motions that renew themselves, and nothing in this class stops them again.
void EnterButton::lightUp() {
    light->isVisible = true;
    beat(*beating, true);
    glow(*light, true);
}
}
