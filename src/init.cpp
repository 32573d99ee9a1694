#include "init.h"

#include "adapter/AdapterGroup.h"
#include "config/Switches.h"
#include "debug/startTools.h"
#include "event/GlobalTouchRect.h"
#include "game.h"
#include "macro.h"

void init() {
    setSwitches();
    // From below: the scenes and boxes, which are there already, what notes touches, and the bars.
    globalTouchRect();
    adapterGroup();
    game::start();
    if (!switches().BUILDVER && switches().DEBUG_CFG.SHOW_GIT_BRANCH) showBranch();
}
