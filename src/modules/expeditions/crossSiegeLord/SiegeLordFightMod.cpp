/*
 * Sends the player's attacks and spreads their replies over the stored state. The four public
 * requests go through attack(), which decides whether an attack may start and adds the own team
 * and the target's anchor. The handlers put what came into role() and activity() or hand it to the
 * tile, team and minister modules, then tell the screens by event. The events of tellOfFight carry
 * no data, so a listener has only the stored state to go by.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordFightMod.h"

#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMinisterMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"
#include "modules/player/role/RoleMod.h"
#include "value/lists.h"

using namespace siegeLord;

namespace {
constexpr int fightOnTerrain = 20213;
const char* const closeFight = "close_cross_siege_lord_call_fight_interface";

Value anchorOf(MapPoint at) { return siegeLordMapMod().getSiegeLordSomeTerrainMinPos(at).pair(); }

// The anchor is worked out when the request is made, not when the reply comes. It is written into
// the reply itself before `done` gets it.
Reply withAnchor(MapPoint at, Reply done) {
    return [anchor = anchorOf(at), done](const Value& reply) {
        reply.set("minPosT", anchor);
        done(reply);
    };
}
}

// True means refused with a message. A truce gives false although nothing is sent and `answered`
// is not called, so false alone does not promise a reply.
bool SiegeLordFightMod::attack(int action, MapPoint at, Value fields, Reply answered) {
    constexpr int tooFewStand = 9;
    if (isTruce()) return false;
    if (siegeLordTeamMod().showSiegeLordAtkTeamsIsDie()) {
        tip(tooFewStand);
        return true;
    }
    // A closed city stops only the fight on terrain; the other actions are sent all the same.
    if (const std::string closed = siegeLordCityMod().crossSiegeLordCityPeriodTips(at);
        action == fightOnTerrain && !closed.empty()) {
        toast(closed);
        return true;
    }
    mergeInto(fields, {{"TeamId", siegeLordTeamMod().getSiegeLordAtkTeamsTeamId()}, {"Point", anchorOf(at).json()}});
    send(action, fields, answered);
    return false;
}

void SiegeLordFightMod::takeDefenders(const Value& reply) {
    takeAttackTeam(reply["AtkTeam"]);
    activity().merge(picked(reply, {"DefTeamInfo"}));
    activity().set("DefTeamCount", reply["DefTeamCount"]);
}

void SiegeLordFightMod::takeBuffChoice(const Value& reply) {
    // Only a missing choice is handled here: the stored one is emptied, so it does not outlive
    // this reply.
    if (!reply["SelectBuff"]) role().set("SelectBuff", Value::table());
}

void SiegeLordFightMod::tellOfFight() {
    tell("update_cross_siege_lord_role_data");
    tell("cross_siege_lord_update_buff_group_effect");
    tell("update_cross_siege_lord_main_ui_minister_blood");
}

bool SiegeLordFightMod::getSiegeLordAtcPvpData(MapPoint at, const Value& defTeamId, Reply done) {
    return attack(20210, at, {{"DefTeamId", defTeamId}}, [done](const Value& reply) {
        role().set("occupy", false);
        // A changed team skips the storing, but special progress is still taken and `done` still
        // gets the reply. In getSiegeLordCallFightData a refusal ends the handler before `done`.
        if (refusalIn(reply) == Refusal::teamChanged) toast(reply["Info"].text());
        else {
            if (reply["AtkTeam"]) reply.set("AtkTeams", Value::list({reply["AtkTeam"]}));
            crossSiegeLordMod().takeReply(reply);
            siegeLordTileMod().takePointInfo(reply["PointInfo"]);
            siegeLordTileMod().noteGroundOfTeam();
            takeBuffChoice(reply);
            tellOfFight();
            tell("update_cross_siege_lord_prestige");
            siegeLordMinisterMod().updateMinisterData(reply);
        }
        takeSpecialProgress(reply);
        done(reply);
    });
}

bool SiegeLordFightMod::getEnterSiegeLordSeniorData(MapPoint at, Reply done) {
    return attack(20211, at, {}, [done = withAnchor(at, done)](const Value& reply) {
        siegeLordTileMod().takePointInfo(reply["PointInfo"]);
        role().merge(picked(reply, {"VitData", "SiegelordCountryBuff"}));
        // Cleared first, so nothing of the earlier defenders is left when takeDefenders merges the
        // new ones.
        activity().set("DefTeamInfo", {});
        takeDefenders(reply);
        siegeLordTeamMod().updateCrossSiegeLordAtkHead();
        done(reply);
    });
}

bool SiegeLordFightMod::getSiegeLordCallFightData(MapPoint at, Reply done) {
    return attack(20212, at, {}, [done](const Value& reply) {
        if (refusalIn(reply) == Refusal::fightOver || refusalIn(reply) == Refusal::terrainLost) {
            toast(reply["Info"].text());
            return tell(closeFight);
        }
        takeDefenders(reply);
        done(reply);
    });
}

bool SiegeLordFightMod::getSiegeLordFightAreData(MapPoint at, Reply done, bool fightsListedDefender) {
    const Value fields = Value::table();
    // Lists count from 1, so this is the first defender of the stored list. Without the flag the
    // request names none.
    if (fightsListedDefender) fields.set("DefTeamId", activity()["DefTeamInfo"]["DefTeam"][1]["TeamId"]);
    return attack(fightOnTerrain, at, fields, [this, at, done = withAnchor(at, done)](const Value& reply) {
        // Both refusals store nothing and skip `done`. A fight that is over closes the screen;
        // changed defenders only make the list refresh.
        if (const Refusal why = refusalIn(reply); why == Refusal::fightOver || why == Refusal::defendersChanged) {
            toast(reply["Info"].text());
            return tell(why == Refusal::fightOver ? closeFight : "update_cross_siege_lord_fight_defend_list");
        }
        takeFight(at, reply);
        done(reply);
    });
}

void SiegeLordFightMod::takeFight(MapPoint at, const Value& reply) {
    using namespace SIEGE_LORD::TERRAIN_CFG;
    takeDefenders(reply);
    crossSiegeLordMod().takeReply(reply);
    siegeLordTileMod().takePointInfo(reply["PointInfo"]);
    siegeLordTileMod().noteGroundOfTeam();
    tell("update_cross_siege_lord_prestige");
    takeBuffChoice(reply);
    save(reply["AwardList"]);
    siegeLordMinisterMod().updateMinisterData(reply);

    // The owner is read from the stored PointData, not from the reply, so this has to stay below
    // the steps that store the reply.
    const bool isTaken = isSameId(activity()["PointData"]["LastOccupyRoleInfo"]["RoleGuid"], roleMod().getRid());
    if (isTaken) {
        tell(closeFight);
        activity().set("DefTeamInfo", {});
    } else tellOfDefenders(reply);
    const Value terrain = siegeLordMapMod().getCrossSiegeLordAraMapCfg(at)["TerrainId"];
    // Taking the city or a buff building counts, and so does other terrain if the reply has a
    // FirstOccupyPersonScore. A plain resource field without that score leaves `occupy` unset.
    const bool isNotable = reply["FirstOccupyPersonScore"] || terrain == CITY || terrain == BUFF_BUILDING;
    role().set("occupy", isTaken && isNotable ? Value(true) : Value());
    tellOfFight();
    takeSpecialProgress(reply);
}

void SiegeLordFightMod::tellOfDefenders(const Value& reply) {
    if (getSiegeLordFightResult() == Result::won) {
        // After a win the next defenders replace the stored ones whole; a reply without them
        // leaves an empty table, and the event's `info` is then empty too.
        const Value next = tableOr(reply["DefTeamInfo"]);
        tell("update_cross_siege_lord_fight_defend_list", {{"info", next["DefTeam"][1]}, {"init", false}});
        activity().set("DefTeamInfo", next);
    } else
        for (const auto& [id, after] : crossSiegeLordMod().getFightData()["DefMinistersResult"].fields())
            tell("update_cross_siege_lord_fight_main_minister_func" + id.text(), after.copy());
    tell("update_cross_siege_lord_defend_count");
}
