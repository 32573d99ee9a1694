/*
 * Turns the tournament's line-ups from entries into ids and back, and stores the result. Entries
 * are not made up here: an id is looked up in line-ups already held, so a minister found in none
 * of them is left out. The saved line-up lives in the role's record and the attacking one in the
 * fight's, and teamsOf picks between them. Teams and slots count from 1.
 */
#include "modules/expeditions/crossFight/lineUps.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "value/lists.h"

namespace crossFight {
namespace {
constexpr const char* hintTopic = "crossFightDefaultLineUp";

Value teamsOf(LineUp which) {
    return which == LineUp::saved ? crossFightMod().getRoleData()["TeamData"]
                                  : crossFightMod().getFightData()["AtkMinisters"];
}

// Looks through all the teams, so a minister may have moved from one to another. An id of 0 adds
// nothing.
void addEntriesOf(const Value& team, const Value& id, const Value& teams) {
    for (const Value& source : teams.items())
        for (int slot = 1; slot <= slotCount; slot++)
            if (id.integer() != 0 && source[slot][1].integer() == id.integer()) team.push(source[slot]);
}

int ministersIn(const Value& ids) {
    int count = 0;
    for (const Value& team : ids.items())
        for (const Value& id : team.items()) count += id.integer() != 0;
    return count;
}
}

Value updateMyTeamData() {
    const Value teams = Value::table();
    for (int team = 1; team <= teamCount; team++) teams.push(tableOr(teamsOf(LineUp::saved)[team]));
    return teams;
}

Value getTeamMinisterId(LineUp which) {
    const Value ids = Value::table();
    for (int number = 1; number <= teamCount; number++) {
        const Value team = teamsOf(which)[number], ofTeam = Value::table();
        for (int slot = 1; team && slot <= slotCount; slot++) ofTeam.push(team[slot][1].integer());
        ids.push(ofTeam);
    }
    return ids;
}

void updateAtkMinisters(const Value& ids, LineUp which) {
    const Value teams = Value::table();
    for (int number = 1; number <= teamCount; number++) {
        // A team without ids is skipped: ids for teams 1 and 3 are stored as teams 1 and 2. Five
        // zeros have a size of 5, so they are stored as an empty team.
        if (ids[number].size() == 0) continue;
        const Value team = Value::table();
        for (int slot = 1; slot <= slotCount; slot++) addEntriesOf(team, ids[number][slot], teamsOf(which));
        teams.push(team);
    }
    if (which == LineUp::saved) crossFightMod().setRoleData({{"TeamData", teams}});
    else crossFightMod().setFightData({{"AtkMinisters", teams}});
}

Value editMinisters(const Value& ids, const Value& teams) {
    const Value edited = Value::table();
    for (int number = 1; number <= teamCount; number++) {
        const Value team = Value::table();
        for (int slot = 1; ids[number].size() > 0 && slot <= slotCount; slot++) {
            // The empty table holds the free slot: with ids 7, 0 and 9, the entry of 9 stays in
            // slot 3.
            if (ids[number][slot].integer() == 0) team.push(Value::table());
            else addEntriesOf(team, ids[number][slot], teams);
        }
        // Pushed even when empty, so that later teams keep their numbers.
        edited.push(team);
    }
    return edited;
}

Value getEditTeamSquad(const Value& list) {
    const Value squad = Value::table();
    for (int at = 1; at <= teamsOf(LineUp::saved).size() && list[at]; at++) squad.push(list[at]);
    return squad;
}

bool checkMinisterIsComplete(const Value& ids) {
    // Compares numbers, not ids: with 13 ministers saved in 3 teams, min(13, 5 * 3) = 13 are
    // needed.
    return ministersIn(ids) >= std::min(ministersIn(getTeamMinisterId()), slotCount * teamsOf(LineUp::saved).size());
}

int getDefaultLineUpTime() {
    // Finds the position whose entry is the player's MatchType; 1 stands in when none matches.
    for (const auto& [position, tier] : cfgManager()["enum"]["CROSS_FIGHT_PVP"]["DEFAULT_LINE_UP_TIME"].fields())
        if (isSameId(tier, crossFightMod().getRoleData()["MatchType"])) return int(position.integer());
    return 1;
}

bool getDefaultLineUpTimeLocalData(Key hint) { return !crossFightMod().marksOfRun(hintTopic).get(hint); }
void setDefaultLineUpTimeLocalData(Key hint) { crossFightMod().marksOfRun(hintTopic).set(hint); }
}
