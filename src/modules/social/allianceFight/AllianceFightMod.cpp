/*
 * Sends the requests of the alliance war and keeps what the entry's reply tells.
 * `enterAllianceFight` fills `login.war`, from which the getters and later requests take the
 * activity's id, so an entry has to come first. The siege record in the same reply is handed on to
 * the siege module. Replies about soldiers change only parts of this state.
 */
#include "modules/social/allianceFight/AllianceFightMod.h"

#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/allianceFight/AllianceSiegeMod.h"
#include "modules/timed/lateReplies.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "tools/time.h"

namespace {
// The reply calls the remaining soldiers `SelfArmyNum`, while the resource is named `Soldiers`.
Value soldiersLeft(const Value& reply) { return {{"Soldiers", reply["SelfArmyNum"]}}; }
const ResourcesLeft ofSending(14603, soldiersLeft), ofReturn(14604, soldiersLeft);

// Why the player cannot take part now; empty if nothing stands in the way.
std::string obstacle(const Value& entry) {
    constexpr int notOpen = 16, joinedLately = 27;
    const Value tips = cfgManager().contents("MIAN_SCENCE")["TIPS"];
    // The status is judged before the joining time, so this tip wins when both stand in the way.
    if (entry["ActivityStatus"] == 0 || entry["ActivityStatus"] == 7) return tips[notOpen].text();
    if (!entry["AllianceBattleCheckJoinTime"]) return {};
    return extraStringGsub(tips[joinedLately], {{"{hour}", dataMod().getEnvCfg("AllianceBattleMinJoinTime")}});
}
}

void AllianceFightMod::init() {
    login = {};
    // The day known from the login is counted from this server time until `setDayId` brings a
    // newer one.
    login.syncedAt = dateToSec(dataMod().getTbData()["SysTime"]);
}

void AllianceFightMod::enterAllianceFight(int page, int pageSize, Reply done) {
    // Taken before sending, because it remembers how many updates had been heard by then; taken in
    // the reply it would notice none.
    const auto keepNewer = allianceSiegeMod().keepNewerWall();
    sendWithoutId(14601, {{"Page", page}, {"PageSize", pageSize}}, [=, this](const Value& reply) {
        // Has to run before `take`, which hands this very record to the siege module.
        keepNewer(reply["AllianceSiege"]);
        // Stored before the obstacle is judged, so the getters also answer after a refused entry,
        // when `done` is not called.
        take(reply);
        if (const std::string reason = obstacle(reply); !reason.empty()) return toast(reason);
        done(reply);
    });
}

void AllianceFightMod::take(const Value& entry) {
    // The table is built anew, so a field of an earlier entry, such as the member list of the last
    // battle, does not linger.
    login.war = picked(entry, {"ActivityType", "ActivityStatus", "ActivityId", "AwardRedDict", "DayId",
                                  "AllianceBattle", "SiegeAllianceType", "IsSwitchOpen"});
    if (entry["IsLastShipBattle"]) login.war.merge(picked(entry, {"AllianceMemberList", "IsHavePermission"}));
    login.enteredAt = dataMod().getNowTime();
    login.rankAwards = Value::table();
    // An entry without award lists leaves the earlier ones in place.
    if (const Value awards = entry["AllianceAward"]) kept->allianceAward = awards;
    if (const Value awards = entry["FightAward"]) kept->fightAward = awards;
    if (!entry["ActivityType"]) {
        login.buildCheck = login.localData = false;
        allianceSiegeMod().clean();
    }
    // Comes after the `clean` above, which would otherwise wipe the record just stored.
    allianceSiegeMod().setAllianceSiege(entry["AllianceSiege"]);
}

Value AllianceFightMod::getOwnDispatch() const {
    return findById(getAllianceBattle()["AllianceBattleDispatch"], "RoleGuid", roleMod().getRid());
}

Value AllianceFightMod::getFinalBattleList() const { return tableOr(login.war["AllianceMemberList"]); }
bool AllianceFightMod::getBattleState() const { return bool(login.war["IsHavePermission"]); }

bool AllianceFightMod::getBuildCheckStatus(std::optional<bool> value) {
    return login.buildCheck = value.value_or(login.buildCheck);
}

bool AllianceFightMod::getLocalDataStatus(std::optional<bool> value) {
    return login.localData = value.value_or(login.localData);
}

void AllianceFightMod::allianceFightAddArmy(int line, std::int64_t soldiers, const Value& dispatchKind, Reply done) {
    const Value fields = {{"ActivityId", getActivityId()}, {"BattleshipType", line}, {"SoldierNum", soldiers},
        {"DispatchType", dispatchKind}};
    sendWithoutId(14603, fields, [=, this](const Value& reply) {
        // Only the list of dispatches is taken over; the rest of the battle stays as the entry
        // told it.
        getAllianceBattle().merge(picked(reply, {"AllianceBattleDispatch"}));
        dataMod().getTbData()["RoleData"].set("AllianceRedDot", false);
        done(reply);
    });
}

void AllianceFightMod::getArmyBack(const Value& returnKind, Reply done) {
    sendWithoutId(14604, {{"ReturnType", returnKind}}, [=](const Value& reply) { done(reply); });
}

void AllianceFightMod::getSendArmyInfo(Reply done) {
    sendWithoutId(14605, {{"ActivityId", getActivityId()}, {"AllianceId", allianceMod().getAlliance()["Id"]}}, done);
}

void AllianceFightMod::getAllianceBattleFightResult(const Value& allianceId, Reply done) {
    sendWithoutId(14610, {{"ActivityId", getActivityId()}, {"AllianceId", allianceId}}, done);
}
