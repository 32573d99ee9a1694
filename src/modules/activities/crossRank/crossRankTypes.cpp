/*
 * Finds the lowest level for a sign-up by the ranking's type and compares the player's with it:
 * equipment reads a configured value, talent power asks joinLimit, and the rest share one
 * constant.
 */
#include "modules/activities/crossRank/crossRankTypes.h"

#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/joinLimit.h"

namespace {
std::int64_t signUpLevel(const Value& activityType) {
    constexpr int usual = 14, ofTalents = 15;
    switch (activityType.integer()) {
    case crossRankType::equipment: return dataMod().getEnvCfg("EquipmentLvLimit").integer();
    case crossRankType::talentPower: return joinLimit(crossRankType::talentPower, {ofTalents, 0}).level;
    default: return usual;
    }
}
}

bool hasSignUpLevel(const Value& activityType) {
    // Reaching the limit is enough: for a usual type level 14 passes and 13 does not.
    return roleMod().getRoleInfo("RoleLv").integer() >= signUpLevel(activityType);
}
