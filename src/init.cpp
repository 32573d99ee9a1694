/*
 * Prepares the client and starts the game; the order of the steps matters.
 */
#include "init.h"

#include "adapter/AdapterGroup.h"
#include "config/Switches.h"
#include "debug/startTools.h"
#include "engine/ApplicationEvents.h"
#include "engine/Keyboard.h"
#include "game.h"
#include "macro.h"
#include "ui/StackPopup.h"

namespace {
// Ctrl+X closes the top popup only while USE_BACK_BTN is set.
void press(const KeyPress& key) {
    if (key.name == "back") applicationEvents().backKey();
    if (key.name == "x" && key.isCtrlDown && switches().DEBUG_CFG.USE_BACK_BTN) stackPopup().closeTopPopup();
}
}

void init() {
    // Comes first, as the steps below and the key handler read the switches.
    setSwitches();
    adapterGroup();    // above the scenes and boxes
    keyboard().pressed = press;
    game::start();
    if (!switches().BUILDVER && switches().DEBUG_CFG.SHOW_GIT_BRANCH) showBranch();
}
