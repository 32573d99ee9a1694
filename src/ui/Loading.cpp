/*
 * Keeps one indicator on the stage for all the keys that wait, and removes it when the last of
 * them is cancelled. It is held only weakly here, so it can go away with the stage's contents, and
 * its end clears the keys.
 */
#include "ui/Loading.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "ui/widgets/UiCommon.h"

namespace {
// Touches are kept away at once, but nothing flickers up when the reply comes quickly.
GroupPtr build() {
    constexpr double patience = 500;
    constexpr float ends = 240, height = 56;
    auto group = std::make_shared<Group>();
    group->insert(uiCommon().createMaskLayer());
    auto notice = group->add<Group>();
    notice->setXY(screenMiddle.x, screenMiddle.y);
    auto text = std::make_shared<Text>(cfgManager().contents("NET_POPUP")["LOADING"].text(), TextStyle{.size = 22});
    notice->add<Panel>("panel_toast", text->width() + ends, height);
    notice->insert(text);
    notice->isVisible = false;
    const auto passed = std::make_shared<double>();
    // Adds up the frame times until they reach 500: with frames of 16 ms the notice appears on the
    // 32nd, at 512.
    notice->onFrame([passed, notice = notice.get()](double ms) { notice->isVisible = (*passed += ms) >= patience; });
    return group;
}
}

std::weak_ptr<Group> Loading::create(int key) {
    keys.insert(key);
    const auto shown = indicator.lock();
    // A removed group may still be held somewhere, so a successful lock alone does not prove that
    // it is on the stage.
    if (shown && !shown->isRemoved()) {
        shown->toFront();
        return indicator;
    }
    const GroupPtr made = build();
    // A logout takes it away, with all that is waited for.
    made->onFinalize(life.whileAlive([this] { keys.clear(); }));
    stage().root()->insert(made);
    return indicator = made;
}

void Loading::cancel(int key) {
    // Keys are not counted: one cancel ends a key, however often it was created.
    keys.erase(key);
    const auto shown = indicator.lock();
    if (keys.empty() && shown) shown->removeSelf();
}

void Loading::cancel(int key, const std::weak_ptr<Group>& shown) {
    if (shown.lock() == indicator.lock()) cancel(key);
}
