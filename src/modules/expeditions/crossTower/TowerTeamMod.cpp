/*
 * Sets up the tower's two teams for EventTeams and turns the reply of a fight into what a battle
 * display needs. getCrossTowerFightData() describes the player's own fighters by id, has addNpcs()
 * or addPlayer() fill the enemy side, and hands both to battleRecord(). dealWithFightData() stands
 * apart and works out what is left of the five places of one side.
 */
#include "modules/expeditions/crossTower/TowerTeamMod.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/tables.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "value/lists.h"

namespace {
// Goes from place to rank to NPC: the rank found at a place, not the place itself, is the key into
// NpcIdList and NpcInfo. If place 1 holds rank 4, the NPC is NpcIdList[4], but its damage is still
// TotalDamage[1].
void addNpcs(EnemyTeam& enemies, const Value& fight) {
    const Value content = fight["affairContent"],
                names = cfgManager().contents("CROSS_TOWER")["NPC_NAME_AND_DESC_TXT_CFG"];
    for (int at = 1; at <= EventTeams::teamSize; at++) {
        const Value rank = content["NpcRankList"][at], npcId = content["NpcIdList"][rank];
        // The image is also the key to the name, so NPCs with the same image bear the same name.
        const std::int64_t image = crossTower::getTcCrossTowerNpcImage(npcId).image;
        const Value npc = picked(content["NpcInfo"][rank], {"MaxHP", "HP"});
        npc.merge({{"DestinyWakeLv", 0}, {"AdornGuard", Value::table()}, {"Costume", Value::table()},
            {"Damage", fight["TotalDamage"][at].integer()}, {"NpcId", npcId}, {"Image", image},
            {"Name", names[image][1]}});
        enemies.add(at, npc);
    }
}

void addPlayer(EnemyTeam& enemies, const Value& fight, bool hasNoSnapshots) {
    const Value enemy = fight["AffairContent"]["EnemyInfo"];
    // Counts along with DefMinisterInfo, whose order therefore has to match that of TotalDamage
    // and DefMinisterList.
    int at = 0;
    for (const Value& defender : enemy["DefMinisterInfo"].items()) {
        at++;
        const Value damage = fight["TotalDamage"][at].integer();
        if (hasNoSnapshots) enemies.addMadeUp(enemy["DefMinisterList"][at], defender, damage);
        else enemies.addDefender(defender, damage);
    }
    if (hasNoSnapshots) enemies.ids = joined({enemy["DefMinisterList"]});
}
}

TowerTeamMod::TowerTeamMod()
    : EventTeams(crossTowerMod(), {.teams = {"AtkMinisterList", "AssistMinisterList"},
                                      .topCount = 5,
                                      .marks = "Tower",
                                      .checkedMark = "check_top_tower_ministers",
                                      .membersAction = 20803,
                                      .deployAction = 20804,
                                      .renewAction = 20805}) {}

Value TowerTeamMod::getCrossTowerMinisterList(int team) const { return tableOr(teams()[team]); }

// A team number other than `attack` gets the bonuses of the helping team.
StarBonus TowerTeamMod::getCrossTowerMinisterAddNum(int team, const Value& ministerId) const {
    return team == attack
               ? StarBonus::of(ministerId, role()["PvpAtkSelfTalentBuff"], role()["PvpAtkTeamTalentBuff"])
               : StarBonus::of(ministerId, role()["PveAssistSelfTalentBuff"], role()["PveAssistTeamTalentBuff"]);
}

bool TowerTeamMod::getCrossTowerStarMinisterLocalData(const Value& mark) const {
    return ministerTalentMod().hasStarMinisterMark(eventId(), mark);
}

void TowerTeamMod::setCrossTowerStarMinisterLocalData(const Value& mark) const {
    ministerTalentMod().setStarMinisterMark(eventId(), mark);
}

Value TowerTeamMod::getCrossTowerFightData(const Value& fight, int enemy, bool hasNoSnapshots, bool isHelp) const {
    const Value ids = ministerIdsOf(getCrossTowerMinisterList(isHelp ? assist : attack)), infoById = Value::table();
    for (const Value& id : ids.items()) {
        // What the reply says of a fighter goes first; one it leaves out is described from the
        // minister's present data.
        const Value sent = fighterIn(fight, id);
        infoById.set(id.text(), sent ? sent : describeFighter(id, ministerMod().getMinisterInfo(id)));
    }
    // Stays empty if `enemy` is neither `npcs` nor `player`.
    EnemyTeam enemies;
    if (enemy == npcs) addNpcs(enemies, fight);
    if (enemy == player) addPlayer(enemies, fight, hasNoSnapshots);
    return battleRecord(fight, ids, infoById, enemies);
}

Value TowerTeamMod::dealWithFightData(const Value& ministerIds, const Value& infoById, const Value& fight) {
    const Value fighters = Value::table();
    if (!ministerIds || !infoById || !fight) return fighters;
    // All five places give an entry, so a position in the result is the place in the team.
    for (int at = 1; at <= teamSize; at++) {
        const Value info = infoById[ministerIds[at]], fighter = picked(info, {"Costume", "DestinyWakeLv"});
        // FightPower serves as full health: 1000 with 300 damage leaves 700. A FightResultList
        // entry of 0 sets getHP to 0 whatever the difference is.
        const std::int64_t left = info["FightPower"].integer() - fight["TotalDamage"][at].integer();
        fighter.merge({{"MinisterId", ministerIds[at]}, {"MaxHP", info["FightPower"]},
            {"getHP", fight["FightResultList"][at] == 0 ? 0 : left}});
        fighters.push(fighter);
    }
    return fighters;
}
