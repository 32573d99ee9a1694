/*
 * Sorts the ministers by whether they can still attack and picks one for the automatic fight. The
 * status is not stored but read from the hunt's lists on every call, so it follows each merged
 * reply.
 */
#include "enum/HUNT_TYPE.h"
#include "modules/court/hunt/HuntMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/pickerOrder.h"

namespace {
// Of ministers from the strongest to the weakest the last one whom the monster does not survive. If that would waste too
// much power, or nobody is strong enough, it is the weakest of all.
Value sparingChoice(const Value& ministers, std::int64_t monsterHp) {
    constexpr std::int64_t waste = 10000;
    // Lists count from 1, so this is the last one. The list must not be empty and must run from
    // strong to weak.
    const Value weakest = ministers[ministers.size()];
    Value choice = weakest;
    for (Value minister : ministers.items()) {
        // Powers of 50000, 30000 and 8000 against 25000 health give the second, who wastes 5000.
        // Against 15000 he would waste 15000, so the weakest goes.
        if (minister["FightPower"].integer() < monsterHp)
            return choice["FightPower"].integer() - monsterHp >= waste ? weakest : choice;
        choice = minister;
    }
    return weakest;
}
}

int HuntMod::getMinisterFightStatus(const Value& ministerId) const {
    const bool isNight = getCurHuntType() == HUNT_TYPE::BOSS;
    // Noon and night have lists of their own. A minister in neither list of the current hunt may
    // attack, one only in the first may recover, and one in both has to wait.
    if (!containsId(getRoleHuntInfo(isNight ? "MinisterNightHuntList" : "MinisterNoonHuntList"), ministerId))
        return HUNT_MINISTER_STATUS::ATK;
    const Value recovered = getRoleHuntInfo(isNight ? "MinisterNightRecoverList" : "MinisterNoonRecoverList");
    return containsId(recovered, ministerId) ? HUNT_MINISTER_STATUS::WAITING : HUNT_MINISTER_STATUS::RECOVERY;
}

Value HuntMod::ministersIn(int status) const {
    const Value ministers = Value::table();
    for (Value minister : ministerMod().getMinisterList().items())
        if (getMinisterFightStatus(minister["Id"]) == status) ministers.push(minister);
    return ministers;
}

std::string HuntMod::getAllMinisterFightStatus() const {
    if (ministersIn(HUNT_MINISTER_STATUS::ATK).size()) return "canAtk";
    return getRecoveryMinisterNum() ? "canRecovery" : "allWaiting";
}

Value HuntMod::getAutoFightMinisterId() const {
    const Value ready = ministersIn(HUNT_MINISTER_STATUS::ATK);
    // Someone is named even when nobody can attack, so a result does not prove that this minister
    // is ready.
    if (ready.size() == 0) return ministerMod().getMinisterList()[1]["Id"];
    if (getCurHuntType() == HUNT_TYPE::BOSS) return ready[pickerOrder().integer() == -1 ? ready.size() : 1]["Id"];
    return sparingChoice(ready, getRoleHuntInfo("CurrentMonsterHp").integer())["Id"];
}
