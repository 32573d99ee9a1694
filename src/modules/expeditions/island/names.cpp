/*
 * Builds the texts and kinds by which the island's screens tell players, enemies and places apart.
 * Names come from configuration rows or from templates filled with the player's data, while the
 * player's standing is put together from the alliance and island modules. An unknown kind gives an
 * empty result, not an error.
 */
#include "modules/expeditions/island/names.h"

#include "configs/CfgManager.h"
#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/expeditions/island/tables.h"
#include "modules/social/allies/AlliesMod.h"
#include "tools/clockTime.h"
#include "tools/displayNames.h"
#include "tools/numbers.h"
#include "tools/text.h"
#include "tools/time.h"

#include <cmath>
#include <cstdio>

using namespace ISLAND;

namespace island {
Allegiance getRoleAlliesIdAndCountryId() { return {alliesMod().getAlliesId(), alliesMod().checkIsJoinAlliesCountry()}; }

Value getRoleAlliesStatus() {
    // Asked first, because a player in a temporary group gets this status whatever country he has.
    if (islandMod().checkAlliesIsTemp()) return inTemporaryGroup;
    const Value country = getRoleAlliesIdAndCountryId().countryId;
    return country ? alliesMod().judgeIsNeutralCountry(country) : Value(withoutCountry);
}

std::string getServerNickName(const Value& serverId, const Value& nickName) {
    return "[" + getServerName(serverId) + "]" + nickName.text();
}

std::string warZoneNickName(const Value& player) {
    // The template's "#{num}#" gives way to `AlliesNo`; brackets then part the zone from the
    // player's name.
    const Value zone = cfgManager().contents("ISLAND")["WAR_ZONE_NAME"];
    return "[" + extraStringGsub(zone, {{"#{num}#", player["AlliesNo"].text()}}) + "]" + player["NickName"].text();
}

std::string getIslandName(const Value& sceneId) {
    return getTcCrossIslandCfg("TcCrossIslandScene", sceneId)["Name"].text();
}

Value getAffairTypeFightEnum(const Value& affairType) {
    switch (affairType.integer()) {
    case AFFAIR_TYPE::PVE: return FIGHT_ENEMY_TYPE::PVE_NPC;
    case AFFAIR_TYPE::BOSS: return FIGHT_ENEMY_TYPE::BOSS;
    case AFFAIR_TYPE::PVP: return FIGHT_ENEMY_TYPE::PVP_ROLE;
    default: return {};
    }
}

std::string getIslandShowName(const Value& enemyType, const Value& id) {
    switch (enemyType.integer()) {
    case FIGHT_ENEMY_TYPE::PVE_NPC: return getTcCrossIslandCfg("TcCrossIslandNpcAffair", id)["Name"].text();
    case FIGHT_ENEMY_TYPE::BOSS: return getTcCrossIslandCfg("TcCrossIslandBossAffair", id)["Name"].text();
    case FIGHT_ENEMY_TYPE::PVP_ROLE:
        // Only the island's own guard, id 1, has its name in the table. For other ids the result
        // is empty, and the caller has to take the name from the player's data.
        return id == pvpNpc ? getTcCrossIslandCfg("TcCrossIslandPvpAffair", id)["Name"].text() : "";
    default: return {};
    }
}

std::string getBloodPercentTxt(const Value& hp, const Value& maxHp, int digits) {
    // Checking `maxHp` as well keeps the division below from dividing by zero.
    const bool isAlive = hp.number() > 0 && maxHp.number() > 0;
    // A living enemy shows at least the smallest step. With 4 digits, 1 of 1000000 hp is raised to
    // 0.0001 and printed as 0.01, so it can't be taken for dead.
    const double share =
        isAlive ? std::max(std::pow(10, -digits), getNumFormPrecision(hp.number() / maxHp.number(), digits)) : 0;
    char percent[32];
    // Two decimals of a percentage hold a share of four digits: 0.1234 becomes 12.34.
    std::snprintf(percent, sizeof percent, "%.2f", share * 100);
    return percentConversion(percent);
}

std::string getIslandGenerationTime() {
    const Value activity = islandMod().getIslandActivityData(), drawn = activity["ActorTime"];
    // Without a valid drawing time the text is empty, so no range with a missing start is shown.
    return dateToSec(drawn) > 0 ? clockTimes(drawn, activity["OpenTime"][1]) : "";
}
}
