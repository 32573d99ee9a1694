#include "scene/placeMap/Entrance.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/unlock/UnlockMod.h"
#include "scene/SceneManager.h"
#include "ui/widgets/UiCommon.h"

void Entrance::enter() const {
    if (condition && !unlockMod().getSceneUnlockState(condition).first)
        return uiCommon().prompt(cfgManager().contents("MIAN_SCENCE")["LOCKED"].text());
    sceneManager().goTo(scene);
}

void Entrance::addRedDot(Group& parent, Point at) const {
    if (!redDot) return;
    auto dot = parent.add<Image>("red_dot");
    dot->setXY(at.x, at.y);
    redDotMod().insertRedDotGroup(redDot, dot);
}
