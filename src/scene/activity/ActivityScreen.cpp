/*
 * Builds the group of an activity screen, either a masked popup or a framed box, and offers the
 * ways to close it. They end in leave(), directly or after a short delay.
 */
#include "scene/activity/ActivityScreen.h"

#include "engine/display/Stage.h"
#include "event/EventManager.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"

namespace {
// This is a free function because it runs before the base class exists.
GroupPtr rootFor(const Backdrop& backdrop) {
    auto root = std::make_shared<Popup>();
    stackPopup().push(root);
    uiCommon().createMaskLayer({.alpha = backdrop.maskAlpha, .parent = root});
    if (backdrop.parent) backdrop.parent->insert(root);
    else if (backdrop.showsBars) stage().root()->insert(root, 0, RootGroup::Bars::shown);
    return root;
}
}

ActivityScreen::ActivityScreen(const Backdrop& backdrop) : View(rootFor(backdrop)) {}

ActivityScreen::ActivityScreen(const BoxFrame& frame) : View(gameUi().createPopupBoxBg(frame)) {}

void ActivityScreen::leaveSoon() {
    group()->performWithDelay(1, [this] { leave(); });
}

void ActivityScreen::leaveFor(Callback<> next) {
    // The follower is set first, as leave() hands over to whatever is set by then.
    handOver(std::move(next));
    leaveSoon();
}

void ActivityScreen::leaveOn(const std::string& event) {
    hear(event, [this](const Value&) { leave(); });
}

void ActivityScreen::onBackEvent(const std::string& event, Callback<> run) {
    hear(event, [run = std::move(run)](const Value&) { run(); });
    // The key raises the event instead of calling `run`, so other listeners hear it too.
    stackPopup().takeBackKey(group(), [event] { eventManager().dispatchEvent(event); });
}

void everySecond(DisplayObject& owner, const std::function<void()>& tick) {
    // The first timed call comes after a second, hence the direct one below.
    owner.performWithDelay(1000, tick, 0);
    tick();
}
