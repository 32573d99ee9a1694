/*
 * Declares when the red dots of the school, of study and of marriage show. Study is worked out
 * from the heirs' records, while marriage waits for the news of a sync and goes out once the
 * player has acted.
 */
#include "modules/player/redDot/RedDots.h"
#include "enum/SCENE.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/player/unlock/UnlockMod.h"

namespace {
constexpr int proposals = 102;    // in the news of a sync

bool isOpen() { return unlockMod().getSceneUnlockState(SCENE::HAREM).first; }
bool canStudy() { return princeMod().checkIfShowRedPoint(); }
bool saysProposed(const Value& reply) { return isReported(reply, proposals); }
bool afterMarriage() { return false; }    // until the next sync

const RedDots dots{
    {"school", {.unlockCheckFunc = isOpen}},
    {"prince_study", {.listener = canStudy}},
    {"prince_marry", {.actionListener = afterMarriage, .syncListener = saysProposed}},
};
}
