/*
 * Builds the team page with its four tabs: members, candidates, requests and ranks. Three of them
 * share one pointer to the chosen minister, so a pick made in the ranks tab also changes what the
 * other two ask for. Candidates and requests have the same shape: two lists are fetched one after
 * the other, joined into one reply, and drawn under a heading each. Buttons that change a request
 * end by fetching again, so the rows are drawn from fresh data.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolTeamMod.h"
#include "scene/crossPatrol/patrolTabs.h"
#include "scene/page/pickers.h"
#include "tools/displayNames.h"

using namespace page;

namespace patrolPage {
namespace {
// `ApplyType`: somebody wants to join another, or wants the other to join him.
enum Way { joining = 1, inviting };
// The order is that of the headings on the sheet. The values serve as keys too, into the fetched
// lists and the heading texts, so they must keep matching the order in which `fetchBoth` joins its
// lists.
constexpr Way ways[] = {joining, inviting};

// Of the minister whose rank tab is open.
using Chosen = std::shared_ptr<Value>;

// A player is named by id and server together, as the list can hold players of other servers.
CrossPatrolTeamMod::Player idOf(const Value& player) { return {player["RoleGuid"], player["ServerId"]}; }

Row playerRow(const Value& player) {
    return {.icon = Icon::player(player),
        .title = player["NickName"].text(common("NAMELESS")),
        .detail = getServerName(player["ServerId"])};
}

Row memberRow(const Value& member) {
    Row row = playerRow(member);
    row.note = text("FEAT_GAIN", {{"{num}", amount(member["TeamFeat"])}});
    return row;
}

Tab membersTab(const Chosen& minister) {
    const auto show = [](Sheet& sheet) {
        sheet.whenEmpty(text("NO_TEAM"));
        sheet.rows(crossPatrolTeamMod().sortMemberInfoList(), memberRow);
    };
    return {text("TEAM"), show, [minister](Done done) { crossPatrolTeamMod().enterMinisterRankTab(*minister, done); }};
}

// The reply gets a list of players for each way.
template <class Ask> Deed fetchBoth(Ask ask) {
    // The second request is sent only from the reply to the first, and `done` is called once,
    // after both. The joined list holds the `joining` players at 1 and the `inviting` ones at 2,
    // each sorted by the team module.
    return [ask](Done done) {
        ask(joining, [=](const Value& first) {
            ask(inviting, [=](const Value& second) {
                done(Value::list({CrossPatrolTeamMod::sortMemberTeamFeat(first["MemberList"]),
                    CrossPatrolTeamMod::sortMemberTeamFeat(second["MemberList"])}));
            });
        });
    };
}

void showBoth(Sheet& sheet, const char* headings, const std::function<Row(Way, const Value&)>& rowOf) {
    for (const Way way : ways) {
        // For `inviting`, which is 2, this reads the second list and, below, the heading with key
        // 2. An empty list leaves out its heading as well.
        const Value players = sheet.fetched[way];
        if (players.size() == 0) continue;
        sheet.heading(filled(textsOf("CROSS_PATROL")["PAGE"][headings][way]));
        sheet.rows(players, [=](const Value& player) { return rowOf(way, player); });
    }
}

// An `IsApply` of 1 means that a request is pending, so the button withdraws it. Otherwise it
// applies or invites, depending on the way. Either reply makes the tab fetch again, which swaps
// the button.
Row candidateRow(Way way, const Value& player) {
    Row row = memberRow(player);
    const auto ask = [way, player](Done done) { crossPatrolTeamMod().applyTeam(way, idOf(player), done.thenFetch()); };
    const auto cancel = [player](Done done) { crossPatrolTeamMod().cancelApplyTeam(idOf(player), done.thenFetch()); };
    if (player["IsApply"] == 1) row.actions = {{text("WITHDRAW"), cancel, Action::plain}};
    else row.actions = {{text(way == joining ? "APPLY" : "INVITE"), ask}};
    return row;
}

Tab candidatesTab() {
    return {text("FIND_TEAM"), [](Sheet& sheet) { showBoth(sheet, "CANDIDATES", candidateRow); },
        fetchBoth([](Way way, const Reply& done) { crossPatrolTeamMod().getTeamMemberList(way, done); })};
}

Tab requestsTab(const Chosen& minister) {
    const auto rowOf = [minister](Way way, const Value& player) {
        // How many still wait is told with the minister's rank tab.
        const auto recount = [minister](const Done& done) {
            // Enters the rank tab before the lists are fetched again. Without this step the tab's
            // mark, which reads `InvitedNum` and `ApplyedNum`, would still count the request just
            // answered.
            return [=](const Value&) { crossPatrolTeamMod().enterMinisterRankTab(*minister, done.thenFetch()); };
        };
        Row row = memberRow(player);
        row.actions = {
            {text("REFUSE"), [=](Done done) { crossPatrolTeamMod().refuseTeamApply(way, idOf(player), recount(done)); },
                Action::plain},
            {text("ACCEPT"),
                [=](Done done) { crossPatrolTeamMod().agreeTeamApply(way, idOf(player), recount(done)); }}};
        return row;
    };
    // Either count above 0 is enough to mark the tab.
    return {text("REQUESTS"), [rowOf](Sheet& sheet) { showBoth(sheet, "APPLICANTS", rowOf); },
        fetchBoth([](Way way, const Reply& done) { crossPatrolTeamMod().getTeamMemberListInfo(way, done); }),
        [] { return own()["InvitedNum"].integer() > 0 || own()["ApplyedNum"].integer() > 0; }};
}

Row rankRow(const Value& record, int place) {
    Row row = playerRow(record);
    row.note = amount(record["Feat"]);
    row.place = place;
    row.isMarked = crossPatrolTeamMod().getIsTeam(record["RoleGuid"]);
    return row;
}

Tab ranksTab(const Chosen& minister) {
    // Offers only the ministers in the player's own patrol data. The shared pointer itself is
    // handed on with the picked id, not a copy of its value, so the other tabs see the change.
    const auto choose = [minister](const Done& done) {
        const Value ids = Value::table();
        for (const Value& one : own()["CrossPatrolMinisters"].items()) ids.push(one["MinisterId"]);
        pickMinister({.among = ids}, [minister, done](const Value& id) { done.thenFetchWith(minister, id)(); });
    };
    const auto show = [minister, choose](Sheet& sheet) {
        const Value ranks = tableOr(crossPatrolTeamMod().getMinisterRankData()["MinisterRankInfo"]);
        sheet.heading(ministerName(*minister));
        sheet.whenEmpty(common("NO_RANKING"));
        // Places count from 1 and serve both as the key into the ranks and as the place shown.
        sheet.numberedRows(ranks.size(), [ranks](int place) { return rankRow(ranks[place], place); });
        sheet.button({text("OTHER_MINISTER"), choose, Action::plain});
    };
    // Two requests in a row: the rank tab is entered first, and only its reply sends the one for
    // the ranking, which then finishes the fetch.
    const auto fetch = [minister](const Done& done) {
        crossPatrolTeamMod().enterMinisterRankTab(
            *minister, [minister, done](const Value&) { crossPatrolTeamMod().getMinisterRankInfo(*minister, done); });
    };
    return {common("RANKING"), show, fetch};
}
}

void openTeam() {
    // The page starts with the first of the player's ministers.
    const auto minister = std::make_shared<Value>(own()["CrossPatrolMinisters"][1]["MinisterId"]);
    open({.title = text("TEAM"),
        .tabs = {membersTab(minister), candidatesTab(), requestsTab(minister), ranksTab(minister)}});
}
}
