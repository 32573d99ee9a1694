/*
 * Ties the prince_mansion red dot to the scene's unlock state and, behind that, to the mansion's
 * own check of the reply.
 */
#include "modules/player/redDot/RedDots.h"
#include "enum/SCENE.h"
#include "modules/family/princeMansion/PrinceMansionMod.h"
#include "modules/player/unlock/UnlockMod.h"

namespace {
bool hasWork(const Value& reply) {
    return unlockMod().getSceneUnlockState(SCENE::PRINCE_MANSION).first &&
           princeMansionMod().getPrinceMansionRed(reply["HavePrince"]);
}

const RedDots dots{{"prince_mansion", {.listener = hasWork}}};
}
