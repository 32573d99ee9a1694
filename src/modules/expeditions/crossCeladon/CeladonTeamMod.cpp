/*
 * Sets up the event's teams and puts together the record of a battle. `getCrossCeladonFightData`
 * describes the player's own ministers, then fills an `EnemyTeam` with a player's defenders or
 * with NPCs, depending on the team, and hands both sides to `battleRecord`. Damage suffered is
 * worked out as the health that a fighter lacks.
 */
#include "modules/expeditions/crossCeladon/CeladonTeamMod.h"

#include "configs/CfgManager.h"
#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/tables.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace CROSS_CELADON_ACTIVITY;

namespace {
std::int64_t lostBy(const Value& fighter) { return fighter["MaxHP"].integer() - fighter["HP"].integer(); }

void addPlayer(EnemyTeam& enemies, const Value& fight, const Value& fakePlayerId) {
    // A made-up player has his ministers in the configuration. They are matched to the defenders
    // of the fight by position, counting from 1, so both lists must be in the same order.
    const Value madeUp = crossCeladon::getCrossCeladonFakePlayerCfg(fakePlayerId)["MinisterList"];
    int at = 0;
    for (const Value& defender : fight["DefMinisterInfo"].items()) {
        at++;
        if (fakePlayerId) enemies.addMadeUp(madeUp[at], defender, lostBy(defender));
        else enemies.addDefender(defender, lostBy(defender));
    }
}

void addNpcs(EnemyTeam& enemies, const Value& fight, const Value& damages) {
    // A reply to a fight carries the affair as `AffairInfo`, one about a mark as `MarkData`; the
    // first that is there is used.
    const Value content = firstOf({fight["AffairInfo"], fight["MarkData"]})["AffairContent"];
    const Value names = cfgManager().contents("CROSS_CELADON")["BUILD_EVENT"][BUILD_EVENT::PVE][3][1];
    int at = 0;
    for (const Value& listed : content["NpcList"].items()) {
        at++;
        const std::int64_t id = listed.integer() - EventTeams::teamSize;    // the server counts on from the own five
        // With teams of five, a listed 6 becomes 1. The health may be stored under either number,
        // so the reduced one is tried first. `picked` gives a table of its own, and the merge
        // below does not touch the reply.
        const Value npc = picked(firstOf({content["NpcInfo"][id], content["NpcInfo"][listed]}), {"MaxHP", "HP"});
        // Without an entry in `damages`, an NPC with 1000 health of which 250 is left has lost
        // 750. `ShowId` runs backwards: the first NPC gets 6, the second 5.
        npc.merge({{"DestinyWakeLv", 0}, {"AdornGuard", Value::table()}, {"Costume", Value::table()},
            {"Damage", damages[at].integer(lostBy(npc))}, {"Name", names[at]}, {"NpcId", content["NpcId"]},
            {"ShowId", 7 - at}});
        enemies.add(id, npc);
    }
}
}

CeladonTeamMod::CeladonTeamMod()
    : EventTeams(crossCeladonMod(),
          {.teams = {"PvpAtkMinisterList", "PveAtkMinisterList", "PveAssistMinisterList", "DefMinisterList"},
              .topCount = 10,
              .marks = "Celadon",
              .checkedMark = "check_top_ten_ministers",
              .membersAction = 20503,
              .deployAction = 20504,
              .renewAction = 20534}) {}

Value CeladonTeamMod::getCrossCeladonMinisterList(int team) const {
    return teams()[team == TEAM_ENUM::PVP ? 1 : team == TEAM_ENUM::PVE ? 2 : team == TEAM_ENUM::ASSIST ? 3 : defence];
}

// All the attacking teams, those against NPCs included, share the bonuses of the raid team. Only
// the defence has its own.
StarBonus CeladonTeamMod::getCrossCeladonMinisterAddNum(int team, const Value& ministerId) const {
    return team == defence ? StarBonus::of(ministerId, role()["DefSelfTalentBuff"], role()["DefTeamTalentBuff"])
                           : StarBonus::of(ministerId, role()["PvpAtkSelfTalentBuff"], role()["PvpAtkTeamTalentBuff"]);
}

Value CeladonTeamMod::getCrossCeladonFightData(
    const Value& fight, int team, const Value& damages, const Value& fakePlayerId) const {
    const Value ids = ministerIdsOf(getCrossCeladonMinisterList(team)), infoById = Value::table();
    // The state a minister had in the fight goes before his present one, which stands in if the
    // fight does not mention him.
    for (const Value& id : ids.items())
        infoById.set(
            id.text(), describeFighter(id, firstOf({fighterIn(fight, id), ministerMod().getMinisterInfo(id)})));
    EnemyTeam enemies;
    // For the defence, as for any other number, the enemy side stays empty.
    if (team == TEAM_ENUM::PVP) addPlayer(enemies, fight, fakePlayerId);
    if (team == TEAM_ENUM::PVE || team == TEAM_ENUM::ASSIST) addNpcs(enemies, fight, damages);
    return battleRecord(fight, ids, infoById, enemies);
}
