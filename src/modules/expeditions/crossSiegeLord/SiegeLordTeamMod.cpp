/*
 * Answers questions about the attack team and the defending teams and takes in their changes. The
 * defending teams lie in role()["DefTeams"]; allTeams puts the attack team before them, and the
 * lookup by id, the comparison of line-ups and the minister module build on that joined list.
 * Writes part ways again: the attack team goes through takeAttackTeam, the others are replaced in
 * their list.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"

#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "tools/lists.h"

using namespace siegeLord;

Value SiegeLordTeamMod::getSiegeLordAtkingAtk() const {
    return SiegeLordMapMod::getSplitDataRef(getSiegeLordAtkTeamsData()["AtkingAtk"])[3];
}

// An empty list becomes an empty value, so callers can test the result directly.
Value SiegeLordTeamMod::getSiegeLordDefTeamsData() const {
    const Value teams = role()["DefTeams"];
    return teams.size() > 0 ? teams : Value();
}

Value SiegeLordTeamMod::allTeams() const {
    return joined({Value::list({getSiegeLordAtkTeamsData()}), role()["DefTeams"]});
}
Value SiegeLordTeamMod::getSiegeLordTeamInfo(const Value& teamId) const {
    return findById(allTeams(), "TeamId", teamId);
}
bool SiegeLordTeamMod::isAttackTeam(const Value& teamId) const {
    return isSameId(teamId, getSiegeLordAtkTeamsTeamId());
}

// A reply without a team leaves the held one as it is. A defending team keeps its position in the
// list, and an unknown id adds nothing.
void SiegeLordTeamMod::updateSiegeLordTeamInfo(const Value& teamId, const Value& team) {
    if (!team.isTable()) return;
    if (isAttackTeam(teamId)) return takeAttackTeam(team);
    const Value teams = role()["DefTeams"];
    for (const auto& [position, held] : teams.fields())
        if (isSameId(held["TeamId"], teamId)) return teams.set(position, team);
}

void SiegeLordTeamMod::updateSiegeLordDefTeamsData(const Value& teamId, MapPoint to) {
    if (const Value team = findById(role()["DefTeams"], "TeamId", teamId)) team.merge({{"X", to.x}, {"Y", to.y}});
}

Value SiegeLordTeamMod::getDealSiegeLordDefTeamsData(MapPoint at) const {
    const MapPoint camp = siegeLordMapMod().getBaseCampPoint();
    const Value teams = Value::table();
    // Works on a copy, so that `curPointFlag` does not end up in the held teams.
    for (const Value& team : role()["DefTeams"].copy().items()) {
        const MapPoint place = MapPoint::of(team);
        // The tile is tested first: if `at` is the base camp itself, a team there counts as
        // onTile. Testing `place` keeps a team without a position from matching a camp that has
        // none.
        const Whereabouts where = place == at ? onTile : place && place == camp ? atBaseCamp : elsewhere;
        // Teams elsewhere are listed only when the tile asked about is the city.
        if (!team.isTable() || (where == elsewhere && !siegeLordMapMod().getJudgePointIsCity(at))) continue;
        team.set("curPointFlag", where);
        teams.push(team);
    }
    sortBy(teams, [](const Value& team) { return -team["curPointFlag"].integer(); });
    return teams;
}

int SiegeLordTeamMod::getSiegeLordAtkTeamsHaveHpNum() const {
    const Value lineUp = getSiegeLordAtkTeamsData()["Ministers"];
    return lineUp.size() - getHurtMinisterNum(lineUp);
}

// With 3 standing, a count of 4 gives 3 and a count of 3 gives nothing. A team with nobody
// standing gives 0, which is still a result, so callers must test the optional and not the number.
std::optional<int> SiegeLordTeamMod::standingBelow(int count) const {
    const int standing = getSiegeLordAtkTeamsHaveHpNum();
    return standing < count ? std::optional(standing) : std::nullopt;
}

bool SiegeLordTeamMod::getSiegeLordMinisterCanBuildTeamFlag() { return ministerMod().getRoster().size() >= teamSize; }

bool SiegeLordTeamMod::getSiegeLordBuildAtkTeamFlag() const {
    // The flag for the day reads as true until it is set, so this holds until a false is stored
    // for today.
    return getSiegeLordMinisterCanBuildTeamFlag() && !getSiegeLordAtkTeamsData() &&
           siegeLordMemoMod().getLocalSiegeLordShowHideAllianceData("buildAtkTeams");
}

// Compares slot by slot: the same ministers in another order, 9 and 7 instead of 7 and 9, count as
// a change.
bool SiegeLordTeamMod::getSiegeLordTeamChangeFlag(const Value& teamId, const Value& lineUp) const {
    const Value members = getSiegeLordTeamInfo(teamId)["Ministers"];
    for (int slot = 1; slot <= teamSize; slot++)
        if (!isSameId(lineUp[slot][member::id], members[slot][member::id])) return true;
    return false;
}

// Clears the entries of those who leave the team. If it holds 7 and 9 and the new line-up is 9 and
// 4, the entry of 7 is emptied; 4 is not entered here.
void SiegeLordTeamMod::updateCrossSiegeLordReplaceMinister(
    const Value& teamId, const Value& lineUp, const Value& selection) const {
    if (!selection) return;
    for (const Value& one : getSiegeLordTeamInfo(teamId)["Ministers"].items())
        if (!findById(lineUp, member::id, one[member::id])) selection.set(one[member::id].text(), {});
}

void SiegeLordTeamMod::updateCrossSiegeLordAtkHead() const {
    const char* const marker = "update_cross_siege_lord_head";
    const MapPoint at = getSieLordAtkTeamsPosData();
    if (!at) return;
    const Head head = siegeLordMapMod().getHeadRealPosXY(at);
    // Without a stored head the new place is the default, so both are equal and no old marker is
    // taken away.
    const Head drawn{role()["HeadX"].number(head.x), role()["HeadY"].number(head.y)};
    // The marker at the old place is switched off before the one at the new place is switched on.
    if (drawn != head) tell(tileEvent(marker, drawn), false);
    tell(tileEvent(marker, head), true);
}
