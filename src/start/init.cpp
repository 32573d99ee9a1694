/*
 * Runs the start-up in a fixed order. The switches are filled first, because the key handler and
 * the branch display read them, and the keys are connected before the game starts.
 */
#include "start/init.h"

#include "adapter/AdapterGroup.h"
#include "debug/startTools.h"
#include "engine/ApplicationEvents.h"
#include "engine/Keyboard.h"
#include "runtime/Switches.h"
#include "start/game.h"
#include "start/macro.h"
#include "ui/widgets/StackPopup.h"

namespace {
void press(const KeyPress& key) {
    if (key.name == "back") applicationEvents().backKey();
    if (key.name == "x" && key.isCtrlDown && switches().DEBUG_CFG.USE_BACK_BTN) stackPopup().closeTopPopup();
}
}

void init() {
    setSwitches();
    adapterGroup();    // above the scenes and boxes
    keyboard().pressed = press;
    game::start();
    if (!switches().BUILDVER && switches().DEBUG_CFG.SHOW_GIT_BRANCH) showBranch();
}
