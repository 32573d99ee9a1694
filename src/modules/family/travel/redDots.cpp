/*
 * Shows the travel red dot while the scene is unlocked and the strength, brought up to date by the
 * check itself, is above zero.
 */
#include "modules/player/redDot/RedDots.h"
#include "enum/SCENE.h"
#include "modules/family/travel/TravelMod.h"
#include "modules/player/unlock/UnlockMod.h"

namespace {
bool isOpen() { return unlockMod().getSceneUnlockState(SCENE::TRAVEL).first; }
bool canTravel() { return travelMod().getHpData()["Remaining"].integer() > 0; }

const RedDots dots{{"travel", {.unlockCheckFunc = isOpen, .listener = canTravel}}};
}
