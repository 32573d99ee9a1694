/*
 * Builds the player's head, name and power and a row of resource boxes, then keeps them current.
 * The constructor creates the widgets once; each add function ends by calling its show function,
 * which fills them for the first time. From then on events call the show functions alone, and
 * these read everything anew from the role module and write it into the widgets kept as members. A
 * widget must therefore exist before its show function runs.
 */
#include "scene/placeMap/StatusBar.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "tools/numbers.h"
#include "ui/RoleUi.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

namespace {
struct Resource {
    const char *name, *mark;
    Colour colour;
};
// Together they end the texts at x = 108 + 170 = 278.
constexpr float left = 108, widest = 170;    // of the texts beside the portrait
constexpr std::array<Resource, 4> resources{
    {{"Silvers", "mark_silver", Colour::silver}, {"Grains", "mark_grain", Colour::grain},
        {"Soldiers", "mark_soldiers", Colour::soldiers}, {"Golds", "mark_gold", Colour::gold}}};
}

StatusBar::StatusBar(Group& scene) : View(scene.add<Group>()) {
    addRole();
    addResources();
    // What the event carries is ignored, since showRole asks the module for all it shows.
    for (const char* event : {"role_update_info", "role_lv_up", "role_update_comprehensive", "prince_add_new"})
        hear(event, [this](Value) { showRole(); });
    hear("role_update_res", [this](Value) { showResources(); });
}

void StatusBar::addRole() {
    constexpr float blank = 6;
    group()->add<Panel>("panel_tip", 230.f, 66.f)->setXY(173, 51);
    head = group()->add<Group>();
    head->setXY(54, 52);
    btnClick(*head, [] { sceneManager().showOverlay("scene.set.setScene"); });
    nameText = group()->add<Text>("", TextStyle{.colour = Colour::heading, .isBold = true});
    const std::string power = cfgManager().contents("MIAN_SCENCE")["POWER"].text();
    auto label = group()->add<Text>(power, TextStyle{.size = 18, .colour = Colour::quiet});
    powerText = group()->add<Text>("");
    for (const auto& text : {nameText, label, powerText}) text->setAnchor(0, 0.5f);
    nameText->setXY(left, 38);
    label->setXY(left, 64);
    // The label's width depends on its text, so the number is placed after it. This must precede
    // showRole, which reads powerText->x to find the room that is left.
    powerText->setXY(left + label->width() + blank, 64);
    showRole();
}

void StatusBar::showRole() {
    constexpr float side = 84;
    // Only the content is replaced, or heads would pile up; the group itself stays because the
    // click was bound to it.
    head->clear();
    head->insert(roleUi().roleHead({.smallHeadId = roleMod().getSmallHeadId(),
        .headFrameId = roleMod().getHeadFrameId(),
        .headId = roleMod().getHeadId(),
        .lv = roleMod().getRoleInfo("RoleLv"),
        .side = side}));
    nameText->setText(roleMod().getNickName().text());
    fontAdaptation(*nameText, {widest, 0});
    // With a label 50 wide the number starts at 108 + 50 + 6 = 164 and may take 278 - 164 = 114.
    writeNumber(*powerText, roleMod().getIndicators("Comprehensive"), {.size = 18, .colour = Colour::power},
        left + widest - powerText->x);
}

void StatusBar::addResources() {
    constexpr float first = 383, apart = 158, y = 38;
    for (std::size_t i = 0; i < resources.size(); i++) {
        auto box = group()->add<Group>();
        // The boxes stand at x = 383, 541, 699 and 857.
        box->setXY(first + apart * float(i), y);
        box->add<Panel>("panel_tip", 146.f, 40.f);
        box->add<Image>(resources[i].mark, 45.f, 45.f)->x = -54;
        amounts[i] = box->add<Text>("", TextStyle{.size = 18, .colour = resources[i].colour, .isBold = true});
        amounts[i]->setAnchor(1, 0.5f);
        amounts[i]->x = 58;
    }
    showResources();
}

void StatusBar::showResources() {
    for (std::size_t i = 0; i < resources.size(); i++)
        amounts[i]->setText(numericConversion(roleMod().getResource(resources[i].name)));
}
