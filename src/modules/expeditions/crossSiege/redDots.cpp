/*
 * Decides whether the siege shows its red dot, and registers that check under "cross_siege". The
 * main scene's state picks the question, and the deployment, build and vitality modules answer it.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/expeditions/crossSiege/CrossSiegeBuildMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeDeployMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeVitMod.h"

namespace {
const RedDots dots{{"cross_siege", {.listener = [] { return crossSiegeMod().checkShowActivityRedDot(); }}}};
}

bool CrossSiegeMod::checkShowActivityRedDot() const {
    using namespace CROSS_SIEGE_MAIN_SCENE_STATUS;
    // Comes before the state and the qualification, so it lights the dot even for a player who
    // cannot fight.
    if (login.block["SeasonSecondRed"]) return true;
    const CrossSiegeDeployMod& deployment = crossSiegeDeployMod();
    const auto state = deployment.getMainSceneStatus();
    if (!state || !deployment.checkPlayerQualifiedToJoinFight()) return false;
    const bool awardWaits = login.reds["ChestRed"] || login.reds["StageAwardRed"];
    switch (*state) {
    case NOT_REGISTERED:
    case NOT_DEPLOYED:
    case NOT_AWARDED: return true;
    case REGISTERED: return deployment.checkCanSyncMinister();
    case DEPLOYED: return deployment.checkCanSyncMinister() || crossSiegeBuildMod().ifCanSilverBuild();
    // During a fight only vitality and waiting awards count; syncing ministers and building do
    // not.
    case FIGHTING: return crossSiegeVitMod().canAnyoneFight() || awardWaits;
    case FIGHT_END: return deployment.checkCanSyncMinister() || crossSiegeBuildMod().ifCanSilverBuild() || awardWaits;
    default: return false;
    }
}
