#include "init.h"

#include "adapter/AdapterGroup.h"
#include "config/Switches.h"
#include "debug/startTools.h"
#include "engine/ApplicationEvents.h"
#include "engine/Keyboard.h"
#include "event/GlobalTouchRect.h"
#include "game.h"
#include "macro.h"
#include "ui/StackPopup.h"

namespace {
void press(const KeyPress& key) {
    if (key.name == "back") applicationEvents().backKey();
    if (key.name == "x" && key.isCtrlDown && switches().DEBUG_CFG.USE_BACK_BTN) stackPopup().closeTopPopup();
}
}

void init() {
    setSwitches();
    // From below: the scenes and boxes, which are there already, what notes touches, and the bars.
    globalTouchRect();
    adapterGroup();
    keyboard().pressed = press;
    game::start();
    if (!switches().BUILDVER && switches().DEBUG_CFG.SHOW_GIT_BRANCH) showBranch();
}
