#include "scene/activity/reusable/inside/useSwitches.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "ui/widgets/CheckGroup.h"
#include "ui/widgets/myWidget.h"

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
    ground->x = (toggle->width() - boxSide) / 2;
    toggle->insert(ground, 1);
    toggle->setXY(place.x + (edition.isCross ? 0 : float(metric("LVUP_X").number())), place.y);
    toggle->isVisible = edition.isCross ||
                        versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::REUSABLE_ACTIVITY::TEN_TIMES);
    popIn(toggle);
    return toggle;
}

DisplayPtr createAutoUseControl(const Edition& edition, Callback<> starting) {
    constexpr Point place{1044, 570};    // beside the mask that some play areas lay over the screen
    auto control = std::make_shared<Group>();
    const auto turn = [&edition, &buttons = control->children()](bool isOn) {
        edition.mod().setReusableActivityAutoUseItem(isOn);
        buttons.front()->isVisible = !isOn;
        buttons.back()->isVisible = isOn;
    };
    const auto addButton = [&](int style, const char* text, Callback<> onRelease) {
        control->add<Button>(ButtonLook{.normalType = style,
            .label = {.text = texts()[text].text(), .width = 144},
            .onRelease = std::move(onRelease)});
    };
    addButton(ButtonLook::gold, "AUTO_USE", [turn, starting = std::move(starting)] {
        starting();
        turn(true);
    });
    addButton(ButtonLook::red, "AUTO_USE_STOP", [turn] { turn(false); });
    turn(false);
    control->setXY(place.x, place.y);
    popIn(control);
    return control;
}
}
