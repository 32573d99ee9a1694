/*
 * Draws a round button that grows and shrinks in turn until a finger lands on it. Each breathe()
 * starts the opposite one when it completes, so the motion goes on until touch() cancels it by its
 * tag. Touching down takes the stage focus, and pressed runs only if that focus is still held when
 * the touch finishes.
 */
#include "scene/activity/cross/signUp/Door.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "scene/activity/cross/crossPieces.h"
#include "ui/widgets/LastPress.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/fontUtils.h"

using namespace crossRank;

namespace {
constexpr float side = 340, labelY = 104, labelWidth = 240;
constexpr const char* breathing = "roundDoorAction";
}

Door::Door(Callback<> onPress) : pressed(std::move(onPress)) {
    add<Image>("moon", side, side);
    const auto gate = add<Image>("building");
    // Brings the picture to a width of 220 whatever its own size: one 440 wide gets a scale of
    // 0.5.
    gate->setScale(220 / gate->width());
    gate->y = -16;
    add<Panel>("btn_gold_default", labelWidth, 56.f)->y = labelY;
    label = addText(*this, {0, labelY - 1}, "");
    dot = add<RedDot>();
    dot->setXY(labelWidth / 2 - 6, labelY - 24);

    const SpritePtr shine = sprite().create({.sprName = "apply_btn_light", .autoRemove = false});
    insert(light = shine);
    shine->blendMode = Blend::add;
    shine->play();
    onTouch(meant([this](const TouchEvent& event) {
        touch(event);
        return true;
    }));
}

void Door::show(bool isSignedUp, bool hasRedDot) {
    label->setText(text(isSignedUp ? "UPDATE_POWER" : "SIGN_UP"));
    label->setStyle({.size = 22, .isBold = true});
    fontAdaptation(*label, {labelWidth - 32, 0});
    light->isVisible = !isSignedUp;
    dot->show(hasRedDot ? -1 : 0);
}

void Door::breathe(bool inwards) {
    const float scale = inwards ? 1.05f : 0.95f;
    // shared_from_this() needs an owner that doesn't exist during construction, so whoever adds
    // the door has to start the breathing afterwards.
    transition().to(shared_from_this(),
        {.xScale = scale, .yScale = scale, .time = 1000, .tag = breathing, .onComplete = [this, inwards] {
             breathe(!inwards);
         }});
}

void Door::touch(const TouchEvent& event) {
    if (event.phase == TouchEvent::began) {
        transition().cancel(breathing);
        setScale(0.8f);
        return stage().setFocus(this);
    }
    const bool isMoving = event.phase == TouchEvent::moved;
    // Moves within the bounds change nothing. A move beyond them goes on below, where the focus
    // and the smaller size are given up without a call to pressed.
    if (!stage().hasFocus(*this) || (isMoving && contentBounds().contains({event.x, event.y}))) return;
    stage().setFocus(nullptr);
    setScale(1);
    if (isMoving) return;
    breathe();
    pressed();
}
