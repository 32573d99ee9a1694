/*
 * Shows the teams and lets the player refill or reorder them. A team is stored as places in the
 * roster, while pickers and pictures work with minister ids, so ids are made from places for
 * showing and turned back into places before deploying. The roster's first topCount entries are
 * the ones who may fight, and compareWithRecord tells whether the server's record of them has
 * fallen behind.
 */
#include "scene/dailyEvent/teams.h"

#include "modules/ministers/minister/MinisterMod.h"
#include "modules/timed/EventTeams.h"
#include "scene/page/boxButton.h"
#include "scene/page/gains.h"
#include "scene/page/pickers.h"
#include "scene/page/talents.h"
#include "value/lists.h"

using namespace page;

namespace dailyEvent {
namespace {
std::string powerOf(const Value& ministerId) {
    return shared("POWER", {{"{num}", amount(ministerMod().getMinisterInfo(ministerId)["FightPower"])}});
}

// With what its star ministers add.
std::string strengthOf(const EventTeams& teams, int team, const Value& ids) {
    // The bonuses are shares of the minister's own power and are added before multiplying: 1000
    // power with 0.1 of its own and 0.05 shared counts as 1150. The minister's power is read anew
    // for this sum.
    double power = 0;
    for (const Value& id : ids.items()) {
        const StarBonus star = teams.starBonusIn(team, id);
        power += ministerMod().getMinisterInfo(id)["FightPower"].number() * (1 + star.own + star.shared);
    }
    return shared("POWER", {{"{num}", amount(saturated(power))}});
}

void choose(EventTeams& teams, int team, const std::string& title, const Done& done) {
    // Where there is nobody else, only the order can change: it is that in which they are tapped.
    const bool hasChoice = teams.topCount() > EventTeams::teamSize;
    // `least` equals `most`, so a team is always picked in full. Its present members come marked
    // when there are others to swap in; otherwise nobody is marked, and the taps set the whole
    // order.
    const Picking picking{.title = title,
        .among = strongest(teams),
        .noteOf = powerOf,
        .least = EventTeams::teamSize,
        .most = EventTeams::teamSize,
        .marked = hasChoice ? EventTeams::ministerIdsOf(teams.teams()[team]) : Value()};
    pickMinisters(picking, [&teams, team, done](const Value& ids) {
        // The roster is read when the choice is made, so the places fit the roster of that moment.
        // Ids 12 and 7 standing at places 3 and 1 give {3, 1}, in the order they were picked.
        const Value roster = teams.roster(), proposal = teams.teams(), places = Value::table();
        for (const Value& id : ids.items()) places.push(positionOf(roster, {{"Id", id}}));
        // The other teams stay in the proposal as they are, since deploy takes all teams at once.
        proposal.set(team, places);
        // An unchanged choice sends nothing, and `done` isn't called from here.
        if (teams.differsFrom(proposal)) teams.deploy(proposal, done);
    });
}

Tab membersTab(EventTeams& teams) {
    const auto memberRow = [](const Value& member) {
        return Row{.icon = Icon::player(member),
            .title = member["NickName"].text(common("NAMELESS")),
            .detail = shared("POWER", {{"{num}", amount(member["FightPower"])}})};
    };
    // The rows come from the reply that `fetch` has brought, which the sheet keeps in `fetched`.
    return {.show = [memberRow](Sheet& sheet) { sheet.rows(sheet.fetched["MemberList"], memberRow); },
        .fetch = [&teams](Done done) { teams.getJoinBattleMemberList(done); }};
}

void showTeams(Sheet& sheet, const Look& look, EventTeams& teams) {
    for (const auto& [number, places] : teams.teams().fields()) {
        const Value ids = EventTeams::ministerIdsOf(places);
        const std::string title = filled(textsOf(look.texts)["TEAMS"][number]);
        const int team = int(number.integer());
        const auto change = [&teams, team, title](Done done) { choose(teams, team, title, done); };
        // The talents and the strength below both count the star bonus for this very team, as it
        // depends on the team as well as on the minister.
        std::string detail = teamWithTalents(ids, [&](const Value& id) { return teams.starBonusIn(team, id); });
        addLine(detail, strengthOf(teams, team, ids));
        // The first minister stands for the team; an empty team has no picture.
        sheet.row({.icon = ids[1] ? Icon::minister(ids[1]) : Icon(),
            .title = title,
            .detail = detail,
            .actions = {{shared("CHANGE"), change}}});
    }
    sheet.button(boxButton(shared("FIGHTERS"), membersTab(teams)));
    // Once awards are given the record can no longer be renewed from here.
    if (isOutdated(teams) && look.event().phase().stage < DailyEvent::awards)
        sheet.button({shared("RENEW"), [&teams](Done done) { teams.renewRecord(done); }});
}
}

Tab teamsTab(const Look& look, EventTeams& teams) {
    // `teams` is captured by reference and must live as long as the tab.
    return {shared("TEAMS"), [look, &teams](Sheet& sheet) { showTeams(sheet, look, teams); }};
}

// Takes the roster from the front, so it relies on the strongest standing first. A roster shorter
// than topCount ends the loop early: 12 ministers with a topCount of 15 give 12 ids.
Value strongest(const EventTeams& teams) {
    const Value roster = teams.roster(), ids = Value::table();
    for (int place = 1; place <= teams.topCount() && roster[place]; place++) ids.push(roster[place]["Id"]);
    return ids;
}

// Either is enough: a change in power, or somebody who has dropped out.
bool isOutdated(const EventTeams& teams) {
    const TopChange change = teams.compareWithRecord();
    return change.hasNewPower || change.dropped > 0;
}
}
