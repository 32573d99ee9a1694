/*
 * Builds the controls that decide how many items a use spends and whether uses repeat. The choices
 * live in the edition's mod: the toggle writes 10 or 1 there, the buttons write the automatic flag
 * and read it back each frame. So a chain that ends elsewhere also changes the button on show. The
 * edition is kept by reference and must outlive the controls.
 */
#include "scene/activity/reusable/inside/useSwitches.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/CheckGroup.h"

namespace reusable {
DisplayPtr createTenTimesToggle(const Edition& edition) {
    constexpr Point place{664, 570};
    constexpr float padding = 12, boxSide = 32, height = 52;
    const auto choose = [&edition](bool isTen) { edition.mod().setReusableActivityChooseTimes(isTen ? 10 : 1); };
    auto toggle = std::make_shared<CheckGroup>(CheckText{.label = texts()["TEN_TIMES"].text(),
        .selectedFlag = edition.mod().getReusableActivityChooseTimes() == 10,
        .size = 20,
        .listener = choose});
    auto ground = std::make_shared<Panel>("panel_tip", toggle->width() + 2 * padding, height);
    // Centres the ground on a toggle whose origin is the middle of its box: at width 200 the
    // toggle spans -16 to 184, so the ground, 224 wide, is centred at 84.
    ground->x = (toggle->width() - boxSide) / 2;
    toggle->insert(ground, 1);
    toggle->setXY(place.x + (edition.isCross ? 0 : float(metric("LVUP_X").number())), place.y);
    toggle->isVisible = edition.isCross ||
                        versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::REUSABLE_ACTIVITY::TEN_TIMES);
    popIn(toggle);
    return toggle;
}

namespace {
constexpr Point autoUsePlace{1044, 570};    // beside the mask that some play areas lay over the screen

std::shared_ptr<Button> autoUseButton(int style, const char* text, Callback<> onRelease) {
    return std::make_shared<Button>(ButtonLook{
        .normalType = style, .label = {.text = texts()[text].text(), .width = 144}, .onRelease = std::move(onRelease)});
}

// Is there while the use is automatic, or only while it is not.
void showWhile(DisplayObject& button, const Edition& edition, bool isAutomatic) {
    const auto follow = [&button, &edition, isAutomatic](double) {
        button.isVisible = edition.mod().getReusableActivityAutoUseItem() == isAutomatic;
    };
    button.onFrame(follow);
    // Sets the visibility now instead of waiting for the first frame event.
    follow(0);
}
}

DisplayPtr createStopButton(const Edition& edition) {
    const auto stop = [&edition] { edition.mod().setReusableActivityAutoUseItem(false); };
    auto button = autoUseButton(ButtonLook::red, "AUTO_USE_STOP", stop);
    button->setXY(autoUsePlace.x, autoUsePlace.y);
    showWhile(*button, edition, true);
    return button;
}

DisplayPtr createAutoUseControl(const Edition& edition, std::function<bool()> starting) {
    // Clears a flag left from before, so the control opens with the start button showing.
    edition.mod().setReusableActivityAutoUseItem(false);
    const auto start = autoUseButton(ButtonLook::gold, "AUTO_USE", [&edition, starting = std::move(starting)] {
        if (starting()) edition.mod().setReusableActivityAutoUseItem(true);
    });
    showWhile(*start, edition, false);
    const DisplayPtr stop = createStopButton(edition);
    // The stop button comes placed for the screen; inside the group, which stands there itself,
    // that offset would count twice and put it at 2088, 1140.
    stop->setXY(0, 0);
    auto control = std::make_shared<Group>();
    control->insert(start);
    control->insert(stop);
    control->setXY(autoUsePlace.x, autoUsePlace.y);
    popIn(control);
    return control;
}
}
