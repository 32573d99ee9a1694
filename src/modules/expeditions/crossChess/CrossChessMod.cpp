/*
 * Keeps the records of the climb and spreads each incoming block over them. Data comes in at login
 * through init, by pushes through syncCrossChessData, and with replies through applyChessReply.
 * What is in login starts afresh with init, while kept can outlast it and so must be matched
 * against the current team. Changes are announced by events after the records hold them.
 */
#include "modules/expeditions/crossChess/CrossChessMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "enum/CHAT.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossChess/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/social/chat/ChatMod.h"
#include "tools/firstOf.h"

using namespace crossChess;

void CrossChessMod::init() {
    login = {};
    const Value block = dataMod().getRoleData("CrossChessActivity");
    noteEvent(block["ActivityId"]);
    login.sync = block;
    if (block) setIsShowTenEven(bool(block["HasAuto"]));
    resetTeam();
    // resetTeam returns early when no team id is known, so members kept from an earlier login are
    // dropped here.
    forgetMembersUnlessOf(login.team);
}

void CrossChessMod::forgetEvent() {
    clean();
    // Comes before the clearing because it still writes to kept, and it announces the leaving if
    // there was a team.
    updateTeamInfo({});
    kept.clear();
}

void CrossChessMod::syncCrossChessData(const Value& block) {
    // Must be worked out before login.sync is replaced, as eventId() reads the id from there.
    // Later syncs of the same event leave the ten search flag as it is.
    const bool isNew = block["ActivityId"] && !isSameId(block["ActivityId"], eventId());
    noteEvent(block["ActivityId"]);
    login.sync = block;
    if (isNew) setIsShowTenEven(bool(block["HasAuto"]));
    eventManager().dispatchEvent("cross_chess_stage_status_update");
}

void CrossChessMod::updateChessRoleInfo(const Value& changes) {
    const Value role = login.visit.role;
    if (!role) return;
    for (const auto& [field, value] : changes.fields()) role.set(field, value);
    // These two fields are repeated in the sync record, from which getEntranceRedStatus reads
    // them. A change that holds both sends the event twice.
    for (const auto& [field, value] : picked(changes, {"IsBattle", "Power"}).fields()) {
        getTbCrossChessActivity().set(field, value);
        eventManager().dispatchEvent("cross_chess_update_tb_data");
    }
}

void CrossChessMod::applyChessReply(const Value& reply, bool isTenSearch) {
    updateChessRoleInfo(reply["ChessRoleInfo"]);
    seasonMod().takeSecondStage(ACTIVITY_TYPE::CROSS_CHESS, reply["ChessRoleInfo"], "VitUseCount");
    if (reply["AffairInfo"] && login.visit.role) login.visit.affair = tableOr(reply["AffairInfo"]);
    if (const Value info = reply["ActivityInfo"]) kept->activityInfo = info;
    // An empty TeamId means no team. This must precede the member list, because a new team id
    // drops the members kept so far.
    if (const Value team = reply["Team"]) updateTeamInfo(team["TeamId"] == "" ? Value() : team);
    if (const Value members = reply["MemberList"]) {
        kept->members = members;
        kept->memberCount = members.size();
        eventManager().dispatchEvent("cross_chess_update_member");
    }
    if (isTenSearch) {
        noteRoleRank(reply["ChessRoleInfo"]["Rank"]);
        // addKillNpcData may set UpstairFlag on this reply, so the kills are counted before the
        // caller's callback sees it.
        for (const Value& affair : reply["AffairInfoList"].items())
            if (affair["NpcId"].integer() > 0) addKillNpcData(getCrossChessNpcCfg(affair["NpcId"])["NpcType"], reply);
        for (const Value& left : reply["ItemLeft"].items())
            if (left.isTable()) takeLeft(left);
    }
    itemMod().saveAwardList(reply["AwardList"], itemsId());
}

void CrossChessMod::noteRoleRank(const Value& rank) {
    const Value ranks = login.visit.ranks;
    if (!rank || !ranks) return;
    // Creates the player's own entry if the ranks came without one; an existing table stays in
    // use.
    ranks.set("RoleRankInfo", tableOr(ranks["RoleRankInfo"]));
    ranks["RoleRankInfo"].set("Rank", rank);
}

void CrossChessMod::updateTeamInfo(const Value& team) {
    // Only gaining or losing a team sends an event. Going straight from one team to another
    // replaces the record silently.
    const bool hadTeam = bool(std::exchange(login.team, team));
    forgetMembersUnlessOf(team);
    if (hadTeam != bool(team)) eventManager().dispatchEvent(team ? "cross_chess_join_team" : "cross_chess_leave_team");
}

void CrossChessMod::forgetMembersUnlessOf(const Value& team) {
    if (team && team["TeamId"].text() == kept->teamOfMembers) return;
    kept->teamOfMembers = team["TeamId"].text();
    kept->members = {};
    // Without a count, getMemberNum falls back to the size of the list.
    kept->memberCount.reset();
}

void CrossChessMod::resetTeam(const Value& record) {
    // An empty id counts as known and means no team, whereas a missing id or "res_error" leaves
    // the team as it is.
    const Value id = firstOf({record["TeamId"], login.sync["TeamId"]});
    if (!id || id == "res_error") return;
    if (id == "") updateTeamInfo({});
    else if (!isSameId(id, login.team["TeamId"])) updateTeamInfo({{"TeamId", id}});
}

void CrossChessMod::cleanTeamInfo() {
    updateTeamInfo({});
    chatMod().cleanChannelMsg(Value::list({CHAT::TEAM}));
}

Value CrossChessMod::getMemberList(const Value& seat) const {
    return seat ? findRecord(kept->members, {{"SeatId", seat}}) : kept->members;
}
