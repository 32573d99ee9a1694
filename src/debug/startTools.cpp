/*
 * Puts development aids on the screen: the branch name, a maintenance banner and a group of tools
 * chosen by switches. Each function adds its own nodes to the whole stage. Only the group of tools
 * is remembered, in the process-wide `StartTools`, so a further call replaces it.
 */
#include "debug/startTools.h"

#include "debug/ImageDetection.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "engine/display/shapes.h"
#include "engine/files.h"
#include "runtime/Switches.h"
#include "scene/mainUi/PrintLogDialog.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"

namespace {
// Above everything, a logout included. A restart replaces them.
struct StartTools {
    GroupPtr shown = std::make_shared<Group>();
};

void addBackButton(Group& tools) {
    auto button = tools.add<Rect>(100.f, 40.f, Colour(255, 255, 255));
    button->setXY(SCREEN_W, SCREEN_H);
    button->setAnchor(1, 1);
    button->alpha = 0.5f;
    button->onTouch([](const TouchEvent&) { return true; });
    button->onTap([](const TapEvent&) {
        stackPopup().closeTopPopup();
        return true;
    });
}
}

void showBranch() {
    std::string branch = files::read(Folder::resources, ".git/HEAD").value_or("");
    std::erase_if(branch, [](char letter) { return letter == '\n' || letter == '\r'; });
    if (branch.empty()) return;
    // "ref: refs/heads/main" loses its first four letters to the label. A file that holds a bare
    // commit hash has no "ref:" and is shown as it is.
    if (const std::size_t at = branch.find("ref:"); at != branch.npos) branch.replace(at, 4, "当前分支：");
    stage()
        .whole()
        ->add<Text>(branch, TextStyle{.size = 25, .colour = Colour::onPicture, .outline = Colour::outline})
        ->setAnchor(0, 0);
}

void showMaintenanceBanner() {
    auto banner = stage().whole()->add<Group>();    // which the logout at the start leaves alone
    // The mask inside the banner keeps this listener, so it captures a plain pointer: a shared one
    // would make the banner own itself.
    auto close = [banner = banner.get()] { banner->performWithDelay(1, [banner] { banner->removeSelf(); }); };
    banner->insert(uiCommon().createMaskLayer({.alpha = 0.8f, .tapListener = close}));
    const TextStyle red{.size = 80, .colour = {255, 0, 0}};
    banner->add<Text>("当前包为维护可进包", red)->setXY(HALF_W, 260);
    banner->add<Text>("(点击关闭提示)", red)->setXY(HALF_W, 370);
}

void showStartTools() {
    const DebugSwitches& asked = switches().DEBUG_CFG;
    GroupPtr& tools = process<StartTools>().shown;
    // On the first call this is the empty group that `StartTools` began with.
    tools->removeSelf();
    tools = stage().whole()->add<Group>();
    // Only the image detection also needs `BUILDVER` to be unset; the other tools go by their own
    // switch.
    if (!switches().BUILDVER && asked.IMGS_DETECTION_SWITCH) tools->add<ImageDetection>();
    if (asked.BUILD_DEBUG) tools->add<PrintLogDialog>();
    if (asked.USE_BACK_BTN) addBackButton(*tools);
}
