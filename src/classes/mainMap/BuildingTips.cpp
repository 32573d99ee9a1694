/*
 * Answers two separate questions about the map's buildings, by their number from 1 up. isOn() asks
 * the game's modules afresh at every call whether something waits there. The locks are read once,
 * in the constructor, so a building unlocked later still counts as locked. The helpers join the
 * red points with the conditions under which they may show.
 */
#include "classes/mainMap/BuildingTips.h"

#include "enum/SCENE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/court/grandCouncil/GrandCouncilMod.h"
#include "modules/court/throneRoom/ThroneRoomMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/family/princeMansion/PrinceMansionMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/player/unlock/UnlockMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "runtime/Switches.h"

namespace {
constexpr int mansionsFeature = 15001;

bool isReached(const char* scene) { return unlockMod().getSceneUnlockState(scene).first; }
bool isSwitchedOn(int feature) { return versionUnlockMod().getVersionUnlockState(feature); }
bool isHiddenInEdition() { return bool(switches().i18n["CHECK_TEMPORARY_HIDE"]); }

// The red point of the prince alone is enough; the mansion's counts only once its own scene is
// reached. A temporary hiding or an unreached harem silences both.
bool heirsWait() {
    if (isHiddenInEdition() || !isReached(SCENE::HAREM)) return false;
    return princeMod().checkIfShowRedPoint() ||
           (princeMansionMod().getPrinceMansionRed() && isReached(SCENE::PRINCE_MANSION));
}

bool mansionsWait() {
    return isSwitchedOn(mansionsFeature) && ministerMansionMod().ministerMansionLockFlag() &&
           ministerMansionMod().getMinisterMansionMapRed();
}

bool pavilionWaits() {
    return !isHiddenInEdition() &&
           isSwitchedOn(VERSION_UNLOCK_FREATURE::LING_SMOKE_PAVILLION::LING_SMOKE_PAVILLION_SYSTEM) &&
           isReached(SCENE::LING_SMOKE_PAVILLION) && lingSmokePavilionMod().getSetLingSmokePavilionMapRed();
}
}

BuildingTips::BuildingTips() {
    // Heirs share the harem's lock. The throne room, the grand council and the mansions are not
    // set here and stay unlocked from the array's initial values.
    locked[harem] = locked[heirs] = !isReached(SCENE::HAREM);
    locked[alliance] = !isReached(SCENE::ALLIANCE);
    locked[pavilion] = !isReached(SCENE::LING_SMOKE_PAVILLION);
}

bool BuildingTips::isOn(int type) {
    switch (type) {
    case throneRoom: return bool(throneRoomMod().getLevyFlag());
    case grandCouncil: return grandCouncilMod().getRedStatus();
    case harem: return isReached(SCENE::HAREM) && haremMod().getInitVigorData()["Remaining"].integer() > 0;
    case heirs: return heirsWait();
    case alliance:
        return allianceMod().checkInAlliance() && dataMod().getRoleData("AllianceBattleOpeningDate") &&
               dataMod().getRoleData("AllianceRedDot");
    case mansions: return mansionsWait();
    case pavilion: return pavilionWaits();
    default: return false;
    }
}
