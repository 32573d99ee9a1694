/*
 * Registers the red dot of the prince mansion, which looks for work there only once the scene is
 * unlocked.
 */
#include "modules/redDot/RedDots.h"
#include "enum/SCENE.h"
#include "modules/princeMansion/PrinceMansionMod.h"
#include "modules/unlock/UnlockMod.h"

namespace {
bool hasWork(const Value& reply) {
    return unlockMod().getSceneUnlockState(SCENE::PRINCE_MANSION).first &&
           princeMansionMod().getPrinceMansionRed(reply["HavePrince"]);
}

const RedDots dots{{"prince_mansion", {.listener = hasWork}}};
}
