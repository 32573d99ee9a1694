/*
 * Shows a minister's level beside a dispatch button. The button exists twice, active and gray, in
 * one place, and update() shows the one that fits the picker's lock on him.
 */
#include "classes/minister/selectBox/LevelPanel.h"

#include "classes/minister/selectBox/MinisterSelectBox.h"
#include "configs/CfgManager.h"
#include "engine/display/Image.h"

LevelPanel::LevelPanel(MinisterSelectBox& picker, const Value& minister) : box(picker) {
    constexpr float width = 416, height = 88, inwards = 24, half = width / 2;
    auto ground = add<Panel>("panel_tip", width, height);
    ground->y = -height / 2;
    ground->alpha = 0.5f;
    const auto write = [](const Value& shown) -> std::vector<std::string> {
        return {academyText("INFO_LV").text() + ":" + shown["Lv"].text()};
    };
    // The inset is left free on both sides of the line: 208 - 48 = 160 wide.
    level = add<MinisterLines>(minister, write, TextStyle{.align = TextStyle::left}, half - 2 * inwards);
    level->setXY(inwards - half, -height / 2);
    const std::string label = cfgManager().contents("DRILL")["BTN_LABEL"]["DISPATCH"].text();
    for (auto* button : {&active, &gray}) {
        *button = picker.createBoxBtn({.label = label, .isGray = button == &gray});
        (*button)->setXY(half / 2, -height / 2);
        insert(*button);
    }
    // Needs the line and both buttons, and picks the button to show from the start.
    update(minister);
}

void LevelPanel::update(const Value& minister) {
    level->update(minister);
    // The box decides, so a picker that overrides the check changes this panel too.
    const bool isLocked = box.checkMinisterLock(minister);
    active->isVisible = !isLocked;
    gray->isVisible = isLocked;
}
