/*
 * Turns the flat matches of a reply into records with a red and a blue side, and keeps them with
 * the supported team and the strengths of the players. The set-ups for the pitch are put together
 * from these and the configuration, so `setMatchDataFormat` and `setMemberInfo` have to run before
 * `setAndGetPlayerCfg` is asked. Whether the results are in is read from the event's record
 * instead, not from the matches kept here.
 */
#include "modules/games/football/FootballMatchMod.h"

#include "configs/CfgManager.h"
#include "modules/games/football/stages.h"
#include "modules/timed/tableRows.h"
#include "scene/football/FootballUi.h"

namespace {
Value sideOf(const Value& match, const std::string& colour, const Value& strengths) {
    const Value id = match[colour + "TeamId"];
    return {{"TeamId", id}, {"TeamName", match[colour + "TeamName"]}, {"TeamScore", match[colour + "TeamScore"]},
        {"TeamSlogan", match[colour + "TeamSlogan"]}, {"FirstInfo", match[colour + "TeamFirstInfo"]},
        {"TeamTotalAttr", strengths[id.text()].integer()}};
}
}

Value FootballMatchMod::getCurrentMatchInfo() const { return today->matches[football::getCurrentMatchIndex()]; }

void FootballMatchMod::setMatchDataFormat(const Value& reply) {
    today->matches = Value::table();
    today->supportTeamId = reply["SupportTeamId"];
    for (const Value& sent : reply["TodayMatchList"].items()) {
        // The copy keeps the flat fields next to the two sides, and the live room still reads
        // `RedTeamId` and the scores from them. The reply itself stays as it was sent.
        const Value match = tableOr(sent.copy());
        for (const char* colour : {"Red", "Blue"}) match.set(colour, sideOf(sent, colour, reply["TeamTotalAttr"]));
        today->matches.push(match);
    }
    // Waits until the list is complete, because `OnlyMatch` depends on its final size.
    setPreLiveMatchList();
}

void FootballMatchMod::setPreLiveMatchList() {
    for (const auto& [index, match] : today->matches.fields()) {
        match.merge({{"MatchIndex", index}, {"OnlyMatch", today->matches.size() == 1}});
        for (const char* colour : {"Red", "Blue"})
            match[colour].set("TeamSupport", isSameId(match[colour]["TeamId"], today->supportTeamId));
    }
}

bool FootballMatchMod::checkMatchResult() const {
    const Value matches = activity()["MatchList"];
    // A score of 0:0 stands for a match without a result, so one such match makes the whole answer
    // false. So does an empty list.
    for (const Value& match : matches.items())
        if (match["RedTeamScore"].integer() == 0 && match["BlueTeamScore"].integer() == 0) return false;
    return matches.size() > 0;
}

Value FootballMatchMod::getContributionsRidColors() const {
    constexpr int roleIdAt = 5, colourId = 55;
    const Value colours = Value::table();
    // Sides whose supporter has no role id are passed over.
    for (const Value& match : today->matches.items())
        for (const char* side : {"Blue", "Red"})
            if (const Value roleId = match[side]["FirstInfo"][roleIdAt]) colours.set(roleId.text(), colourId);
    return colours;
}

void FootballMatchMod::setMemberInfo(const Value& bonuses) {
    // Starts afresh, so players whom the new bonuses do not name lose their strengths.
    today->members = Value::table();
    for (const auto& [playId, bonus] : bonuses.fields()) {
        // Base and bonus are both in hundredths: a base of 85 with a bonus of 5 becomes 0.9.
        const auto strength = [row = configTable("TcCrossSoccerPlay")[playId], added = bonus](const char* base,
                                  const char* name) { return (row[base].number() + added[name].number()) / 100; };
        today->members.set(playId,
            {{"DribbleOrSteal", strength("DribbleRate", "DribbleOrSteal")},
                {"ShootOrPass", strength("PassRate", "ShootOrPass")}, {"Speed", strength("SpeedRate", "Speed")}});
    }
}

Value FootballMatchMod::setAndGetPlayerCfg(const Value& match, SetUp kind) const {
    constexpr int teamSize = 8;
    // Copied because the places are filled in below, and the shared configuration must not take on
    // one match's players.
    const Value slots = cfgManager()["footballMatchPlayerEnvset"][kind]["playerCfg"].copy();
    // With both teams the places 1 to 8 are red and 9 to 16 blue, so place 9 takes blue's member
    // (9 - 1) % 8 + 1 = 1. The other set-ups fill only the first place, with red's first member.
    for (int slot = 1; slot <= (kind == bothTeams ? 2 * teamSize : 1); slot++) {
        const Value teamId = match[slot > teamSize ? "Blue" : "Red"]["TeamId"];
        const Value playId =
            configTable("TcCrossSoccerTeam")[teamId.integer()]["MemberList"][(slot - 1) % teamSize + 1];
        const Value member = today->members[playId.integer()];
        slots[slot].merge({{"teamId", teamId}, {"concubineId", playId},
            {"position", configTable("TcCrossSoccerPlay")[playId.integer()]["Position"]},
            {"power", member["DribbleOrSteal"]}, {"accurancy", member["ShootOrPass"]}, {"moveSpeed", member["Speed"]}});
    }
    return slots;
}

void FootballMatchMod::checkTeamSupport(Callback<> then) {
    // With a team already chosen `then` runs at once, within this call; otherwise it is left to
    // the dialog.
    if (role()["SupportTeamId"].integer() != 0) return then();
    performWithDelay(1, [then] { footballUi().footballSelectTeamDialog(then); });    // once the present touch is over
}

void FootballMatchMod::selectTeam(const Value& teamId, Reply done) {
    send(16808, {{"TeamId", teamId}}, [done](const Value& reply) {
        // The role is updated before `done`, so the caller already finds the new team there.
        footballMod().updateSoccerRoleInfo(reply["SoccerRoleInfo"]);
        done(reply);
    });
}
