/*
 * Opens an academy for viewing and lets the player enter it, by a fight if it is defended. Viewing
 * stores the building, its occupant and its defenders, and entering sends the occupant and
 * defenders back, so a view has to come first. The reply then either puts a battle on show or
 * makes the academy the player's own, and moveIn brings the map, the records and the screens into
 * line. A study that noteStudyTime reports on opening is settled or left before the view is
 * stored.
 */
#include "modules/expeditions/crossContend/ContendAcademyMod.h"

#include "modules/expeditions/crossContend/ContendFightMod.h"
#include "modules/expeditions/crossContend/ContendLeaveMod.h"
#include "modules/expeditions/crossContend/ContendMinisterMod.h"
#include "modules/expeditions/crossContend/ContendStudyMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/crossContend/CrossContendUi.h"
#include "tools/random.h"
#include "tools/time.h"

void ContendAcademyMod::getCrossContendBuildingInfoData(
    const Value& type, const Value& id, Callback<bool> done, std::optional<Settling> settling) {
    const auto opened = [this, done, settling](const Value& reply, const Value& sent) {
        if (ContendLeaveMod::noteStudyTime(reply)) {
            if (settling) settle(reply["OfflineAward"], *settling, done);
            else contendLeaveMod().leaveAtOnce(reply);
        }
        // The records are filled before the callback, which can therefore read the viewed academy.
        // It gets true when the academy's Wisdom is 0.
        view(reply, sent);
        done(reply["Academy"]["Wisdom"] == 0);
    };
    ask(18103, {{"AcademyType", type}, {"AcademyId", id}}, opened);
}

void ContendAcademyMod::settle(const Value& award, const Settling& settling, Callback<bool> done) {
    // Whether there was wisdom is read from the award before the request goes out. A popup takes
    // precedence; otherwise wisdom opens the dialog, and without either only the update is
    // announced.
    const auto settled = [popup = settling.popup, hasWisdom = award["Wisdom"].number() != 0, done](const Value& reply) {
        if (popup) {
            records().offlineAward.set("WisdomAdd", reply["Wisdom"]);
            crossContendUi().crossContentLearnAwardPopup(popup.integer(), records().offlineAward);
            role().set("died", false);
            crossContendMod().updateCrossContendAcademySelfDate();
        } else if (hasWisdom) {
            done(false);
            crossContendUi().showMeditationDialog(records().offlineAward);
        } else {
            crossContendMod().updateCrossContendOfflineAward();
        }
    };
    contendStudyMod().getCrossContendLearnAwardInfoData(false, settled);
}

void ContendAcademyMod::view(const Value& reply, const Value& asked) {
    const Value academy = tableOr(reply["Academy"]), occupant = reply["OccupantData"];
    ContendMapMod::showByHours(academy);
    academy.merge(picked(reply, {"OccupantData", "MinisterData"}));
    // Gives an empty academy the id "", so the later test against "" holds for a missing id too.
    if (!academy["OccupantId"]) academy.set("OccupantId", "");
    // Remembered for the entering request, which sends them as DefMinisterList.
    choice->defenders = tableOr(occupant["MinisterList"]);
    // In the player's own academy the ministers in the reply are his, so they also go to his own
    // list.
    if (isSameId(academy["OccupantId"], roleMod().getRid())) reply.set("AllMinisterData", reply["MinisterData"]);
    if (academy["OccupantId"] != "") {
        const Value study = picked(academy, {"AcademyType", "AcademyId", "Wisdom"});
        study.merge(picked(occupant, {"OccupantTime", "Patience"}));
        tellOf(asked, "cross_contend_close_learn_map_my_endTime", {{"occupantDict", study}});
    }
    records().viewedAcademy = Value::table();
    reply.set("Academy", academy);
    route(reply);
}

Value ContendAcademyMod::getCrossContendRandomMinisterList() {
    // The drawn list is a new table, so the viewed defenders keep their order.
    const Value defenders = joined({records().viewedAcademy["OccupantData"]["MinisterList"]}), drawn = Value::table();
    for (const int position : getRandomNum(defenders.size())) drawn.push(defenders[position]);
    return drawn;
}

void ContendAcademyMod::updateCrossContendEnterAcademy(const Value& type, const Value& id) {
    choice->academy = {{"AcademyType", type}, {"AcademyId", id}};
}

void ContendAcademyMod::getCrossContendEnterBuildingInfoData(ContendMapMod::Place place, Callback<bool> done) {
    // The team is copied so that the battle shows the ministers who were sent, even if the role's
    // list changes before the reply. The occupant is captured below for the same reason.
    const Value viewed = records().viewedAcademy, team = tableOr(role()["MinisterList"]).copy();
    const Value fields = chosenAcademy();
    fields.merge({{"OccupantId", viewed["OccupantId"]}, {"MinisterList", team.json()},
        {"DefMinisterList", choice->defenders.json()}});
    const auto entered = [=, this, occupant = viewed["OccupantData"]](const Value& reply, const Value& sent) {
        // Only a reply with defenders counts as a fight; without them the player enters unopposed.
        const bool hasFought = bool(reply["MinisterDefData"]);
        // Read before the role is replaced and put back afterwards, so the popup count survives
        // the new RoleData.
        const Value academy = tableOr(reply["Academy"]), popups = role()["uiPopupNum"];
        if (hasFought) {
            takeBattle(reply, team, occupant);
        } else {
            reply.set("AcademySelf", academy);
            route(reply);
        }
        if (reply["RoleData"].isTable()) records().role = reply["RoleData"];
        role().set("uiPopupNum", popups);
        // Follows the new role, since moveIn reads ImpelTime and Patience from it. After a lost
        // fight the player does not move in.
        if (!hasFought || reply["IsWin"] == 1) moveIn(academy, sent, place);
        done(hasFought);
    };
    ask(18104, fields, entered);
}

// The battle shows the player's ministers as they went into it.
void ContendAcademyMod::takeBattle(const Value& reply, const Value& team, const Value& occupant) {
    const auto byId = ContendMinisterMod::getCrossContendRefactMinisterData;
    const Value opponent = {{"EnemyMinisterInfo", byId(reply["MinisterDefData"])},
        {"EnemyMinisterIdList", occupant["MinisterList"]}, {"EnemySrvId", occupant["SrvId"]},
        {"NickName", occupant["NickName"]}};
    ContendFightMod::putOnShow({.opponent = opponent,
        .ministerIds = team,
        .ministers = byId(contendMinisterMod().getCrossContendMinisterDate().copy()),
        .bouts = reply["FightResult"],
        .result = reply["IsWin"]});
    // The ministers as the battle left them are passed on last; earlier, the copy taken for the
    // show would already hold them.
    route({{"AllMinisterData", reply["MinisterData"]}});
}

void ContendAcademyMod::moveIn(const Value& academy, const Value& chosen, ContendMapMod::Place place) {
    // The impulse lasts CrossContendImpelTime seconds: with 600, one from 600 seconds ago still
    // counts and one from 601 does not.
    const std::int64_t impelledSince = dataMod().getNowTime() - dataMod().getEnvCfg("CrossContendImpelTime").integer();
    *isImpelled = role()["ImpelTime"] && dateToSec(role()["ImpelTime"]) >= impelledSince;
    contendLeaveMod().forgetEnd();
    // Type and id come from the request, the occupant from the reply, and the patience from the
    // role.
    records().ownAcademy.merge({{"AcademyType", chosen["AcademyType"]}, {"AcademyId", chosen["AcademyId"]},
        {"Patience", role()["Patience"]}, {"OccupantId", academy["OccupantId"]}});
    takeWisdomLeft(academy);
    records().occupants.set(roleMod().getRid().text(), picked(role(), {"Patience"}));
    // The place and the player's mark are merged in before the event below sends a copy, so
    // listeners get the finished record.
    academy.merge({{"X", place.x}, {"Y", place.y}, {"AllianceStatus", ContendMapMod::player}, {"flag", true}});
    contendMapMod().markPoint(place, academy["OccupantId"], ContendMapMod::player);
    tellOf(chosen, "update_cross_contend_Time", academy.copy());
    tellOf(chosen, "update_cross_contend_map_head", true);
    tell("cross_contend_close_learn_update_endTime");
    tell("cross_contend_updata_left_times");
}
