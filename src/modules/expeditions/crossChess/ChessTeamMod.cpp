/*
 * Creates, joins and leaves teams and answers invitations and applications. The requests go
 * through sendAndApply, and the callbacks here add what the player sees: tips, reasons for a
 * failure and events for other screens. `done` comes last, also when an answer reports failure in
 * `IsSuccess`.
 */
#include "modules/expeditions/crossChess/ChessTeamMod.h"

#include "configs/CfgManager.h"

namespace {
// Indices into the `TIP` texts of CROSS_CHESS, so they have to follow the order of that
// configuration.
constexpr int applied = 5, admitted = 6;

void tip(int which) { Module::toast(cfgManager().contents("CROSS_CHESS")["TIP"][which].text()); }
}

Value ChessTeamMod::fieldsOf(const Settings& settings) {
    return {{"MinCom", settings.minimum}, {"TeamMsg", settings.message}, {"IsAutoJoin", settings.isAutoJoin}};
}

void ChessTeamMod::createTeam(const std::string& name, const Settings& settings, Reply done) {
    const Value fields = fieldsOf(settings);
    fields.set("TeamName", name);
    sendAndApply(16502, fields, [done](const Value& reply) {
        takeGold(reply);
        done(reply);
    });
}

void ChessTeamMod::joinTeam(const Value& teamId, Reply done) {
    sendAndApply(16503, {{"TeamId", teamId}}, [teamId, done](const Value& reply) {
        // A member list means that the team took the player in at once. Without one the
        // application still waits, so its event is sent and the other tip is shown.
        if (!reply["MemberList"]) tell("cross_chess_apply_success", teamId);
        tip(reply["MemberList"] ? admitted : applied);
        done(reply);
    });
}

void ChessTeamMod::approveInvitation(const Value& teamId, Reply done) {
    sendAndApply(16509, {{"TeamId", teamId}}, [done](const Value& reply) {
        // Failure arrives here as an ordinary reply, so its reason has to be shown by hand.
        if (reply["IsSuccess"] == 0) showReason(reply);
        if (reply["IsSuccess"] == 1) tip(admitted);
        done(reply);
    });
}

void ChessTeamMod::approveApplication(const Value& rid, Reply done) {
    sendAndApply(16505, {{"ApplyRid", rid}}, [done](const Value& reply) {
        if (reply["IsSuccess"] == 0) showReason(reply);
        done(reply);
    });
}

void ChessTeamMod::quit(int action, Value fields, Reply done) {
    sendAndApply(action, fields, [done](const Value& reply) {
        // The team is cleared before the events go out, so that their listeners no longer find the
        // old one.
        crossChessMod().cleanTeamInfo();
        tell("cross_chess_get_team_award");
        tell("cross_chess_ask_rank_data");
        done(reply);
    });
}
