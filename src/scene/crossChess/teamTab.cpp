/*
 * Lets the player find, found, join, run and leave a team for the climb. The tab has two faces,
 * chosen by whether the team record exists: a paged list of open teams, or the own team with its
 * members. Further lists and the settings open in boxes of their own, which close when the player
 * joins or leaves a team, as far as that makes them pointless. Changes to teams are refused by
 * whyOver, so they stay possible at the hours when the floors are closed.
 */
#include "modules/expeditions/crossChess/ChessTeamMod.h"
#include "modules/expeditions/crossChess/tables.h"
#include "modules/player/role/RoleMod.h"
#include "scene/crossChess/climbTabs.h"
#include "scene/page/pageTurner.h"
#include "scene/page/pickers.h"
#include "scene/page/settingRow.h"
#include "scene/page/typedId.h"
#include "tools/displayNames.h"

using namespace page;

namespace climbPage {
namespace {
using PageNumber = std::shared_ptr<int>;
using Request = void (ChessTeamMod::*)(const Value& id, Reply done);

Value team() { return crossChessMod().getTeamInfo(); }
// Lights the dot on the tab and on the button for founding. It goes out when the climb ends, since
// founding is refused from then on.
bool lacksTeam() { return !team() && crossChessMod().checkActivityInProgress(); }
bool isCaptain() { return isSameId(team()["LeaderRid"], roleMod().getRid()); }

// The teams of a climb that is over stay as they are, for their awards.
Action asking(const char* label, Request request, const Value& id, Action::Style style = Action::main) {
    // The request is a pointer to a member of ChessTeamMod, so one builder serves joining,
    // inviting, answering and removing alike. Each must take an id and a reply. The sheet is
    // fetched again afterwards, because the rows are drawn from fetched or stored records that the
    // request changes.
    return {.label = text(label),
        .run = [request, id](const Done& done) { (chessTeamMod().*request)(id, done.thenFetch()); },
        .style = style,
        .refusal = whyOver()};
}

Row playerRow(const Value& player) {
    return {.icon = Icon::player(player),
        .title = player["NickName"].text(common("NAMELESS")),
        .detail = getServerName(player["ServerId"]),
        .isMarked = isSameId(player["RoleGuid"], roleMod().getRid())};
}

Row teamRow(const Value& record) {
    return {.title = record["TeamName"].text(common("NAMELESS")),
        .progress = {record["MemberNum"].integer(), crossChess::teamSize},
        .detail = record["TeamMsg"].text()};
}

Row openTeamRow(const Value& record) {
    // An IsApply of 1 means that the player's application is waiting, so the row offers to
    // withdraw it instead of a second one.
    Row row = teamRow(record);
    row.actions = {record["IsApply"] == 1
                       ? asking("WITHDRAW", &ChessTeamMod::cancelApplication, record["TeamId"], Action::plain)
                       : asking("JOIN", &ChessTeamMod::joinTeam, record["TeamId"])};
    return row;
}

Row invitationRow(const Value& record) {
    Row row = teamRow(record);
    row.actions = {asking("REFUSE", &ChessTeamMod::rejectInvitation, record["TeamId"], Action::plain),
        asking("ACCEPT", &ChessTeamMod::approveInvitation, record["TeamId"])};
    return row;
}

Row applicantRow(const Value& player) {
    Row row = playerRow(player);
    row.actions = {asking("REFUSE", &ChessTeamMod::rejectApplication, player["RoleGuid"], Action::plain),
        asking("ACCEPT", &ChessTeamMod::approveApplication, player["RoleGuid"])};
    return row;
}

Row memberRow(const Value& member) {
    Row row = playerRow(member);
    // The captain's row is settled first and gets a note but no action, so he cannot remove
    // himself. The others get the button only when the one who looks is the captain.
    if (isSameId(member["RoleGuid"], team()["LeaderRid"])) {
        row.note = text("CAPTAIN");
    } else if (isCaptain()) {
        row.actions = {asking("REMOVE", &ChessTeamMod::kickOutMember, member["RoleGuid"], Action::danger)};
        // The question is added to the finished action, so the list of actions must be filled
        // before this line.
        row.actions[0].question = text("REMOVE_ASK", {{"{name}", row.title}});
    }
    return row;
}

// A list as long as ChessTeamMod::pageSize is taken as a sign of a further page; a shorter one is
// the last.
void showPaged(Sheet& sheet, const char* list, Row (*rowOf)(const Value&), const PageNumber& number) {
    sheet.rows(sheet.fetched[list], rowOf);
    showPageTurner(sheet, number, sheet.fetched[list].size() >= ChessTeamMod::pageSize);
}

Action listButton(
    const char* label, void (ChessTeamMod::*request)(int, Reply), const char* list, Row (*rowOf)(const Value&)) {
    // The label and the name of the list are kept as bare pointers until the button is pressed, so
    // callers must pass string literals or other text that lives as long.
    const auto open = [=] {
        // Made at each opening, so a box begins at page 1 again. Both functions of the tab share
        // the number: turning a page in the one changes what the other asks for.
        const auto number = std::make_shared<int>(1);
        openBox({.title = text(label),
            .tabs = {{.show = [=](Sheet& sheet) { showPaged(sheet, list, rowOf, number); },
                .fetch = [=](Done done) { (chessTeamMod().*request)(*number, done); }}},
            .closeOn = {"cross_chess_join_team", "cross_chess_leave_team"}});
    };
    return {text(label), open, Action::plain};
}

// Teams are known by a number, which their members can tell to others.
void searchTeam() {
    pickText({.title = text("SEARCH_TEAM"), .placeholder = text("NUMBER")}, [](const std::string& number) {
        const auto show = [](Sheet& sheet) {
            sheet.whenEmpty(text("NOT_FOUND"));
            sheet.rows(sheet.fetched["TeamList"], openTeamRow);
        };
        openBox({.title = text("SEARCH_TEAM"),
            .tabs = {{.show = show,
                .fetch = [number](Done done) { chessTeamMod().searchTeamData(typedId(number), done); }}},
            .closeOn = {"cross_chess_join_team"}});
    });
}

Row inviteeRow(const Value& player) {
    Row row = playerRow(player);
    // An invited player keeps his row but loses the button, so he is not invited twice from here.
    if (player["IsInvited"] == 1) row.note = text("INVITED");
    else row.actions = {asking("INVITE", &ChessTeamMod::inviteTeamMember, player["RoleGuid"])};
    return row;
}

void invite() {
    openBox({.title = text("INVITE"),
        .tabs = {{.show = [](Sheet& sheet) { sheet.rows(sheet.fetched["InviteList"], inviteeRow); },
            .fetch = [](Done done) { chessTeamMod().getInviteListData(done); }}},
        .closeOn = {"cross_chess_leave_team"}});
}

// The server takes all of them at once.
void changeSettings(const Done& done, const std::function<void(ChessTeamMod::Settings&)>& change) {
    // Starts from the team's present settings and lets the caller replace one of them, so a new
    // message leaves the least power and the admission as they were. A field added to Settings
    // must be filled here too, or each change would reset it.
    ChessTeamMod::Settings settings{
        team()["MinCom"].integer(), team()["TeamMsg"].text(), team()["IsAutoJoin"].integer()};
    change(settings);
    chessTeamMod().setTeam(settings, done.thenFetch());
}

void changeMessage(const Done& done) {
    // The inner function may capture by reference, because changeSettings calls it before
    // returning. The outer one runs after the typing and therefore copies done.
    pickText({.title = text("MESSAGE"), .typed = team()["TeamMsg"].text(), .mostLetters = 60},
        [done](const std::string& typed) { changeSettings(done, [&](auto& settings) { settings.message = typed; }); });
}

void changeMinimum(const Done& done) {
    pickText({.title = text("LEAST_POWER"), .typed = team()["MinCom"].text(), .mostLetters = 12},
        [done](const std::string& typed) {
            // Less than nothing is raised to 0: -5 becomes 0, while 3000 stays 3000.
            const std::int64_t least = std::max<std::int64_t>(Value(typed).integer(), 0);
            changeSettings(done, [least](auto& settings) { settings.minimum = least; });
        });
}

void changeAdmission(const Done& done) {
    // Only 1 means admission at once, so 1 turns to 0 and any other value to 1.
    changeSettings(done, [](auto& settings) { settings.isAutoJoin = settings.isAutoJoin == 1 ? 0 : 1; });
}

void showSettings(Sheet& sheet) {
    sheet.row(settingRow(text("MESSAGE"), team()["TeamMsg"].text(), changeMessage));
    sheet.row(settingRow(text("LEAST_POWER"), amount(team()["MinCom"]), changeMinimum));
    sheet.row(
        settingRow(text("ADMISSION"), text(team()["IsAutoJoin"] == 1 ? "AT_ONCE" : "BY_CAPTAIN"), changeAdmission));
}

Action settingsButton() {
    const auto open = [] {
        openBox({.title = text("SETTINGS"),
            .tabs = {{.show = showSettings, .fetch = [](Done done) { chessTeamMod().getTeamInfoData(done); }}},
            .closeOn = {"cross_chess_leave_team"}});
    };
    return {text("SETTINGS"), open, Action::plain};
}

void found(const Done& done) {
    constexpr int longestName = 12;
    pickText({.title = text("FOUND"), .placeholder = text("TEAM_NAME"), .mostLetters = longestName},
        [done](const std::string& name) {
            // A new team begins with no least power, no message and admission by the captain; he
            // can change all three in the settings.
            chessTeamMod().createTeam(name, {.minimum = 0, .message = "", .isAutoJoin = 0}, done);
        });
}

void showOpenTeams(Sheet& sheet, const PageNumber& number) {
    showCountdown(sheet);
    sheet.whenEmpty(text("NO_TEAMS"));
    showPaged(sheet, "TeamList", openTeamRow, number);
    sheet.button(listButton("INVITATIONS", &ChessTeamMod::getInvitedListData, "InvitedList", invitationRow));
    sheet.button({text("SEARCH_TEAM"), searchTeam, Action::plain});
    sheet.button({.label = text("FOUND"), .run = found, .refusal = whyOver(), .hasDot = lacksTeam()});
}

void showOwnTeam(Sheet& sheet) {
    sheet.status(text("TEAM"), team()["TeamName"].text());
    sheet.status(text("MEMBERS"), amount(crossChessMod().getMemberNum()) + "/" + amount(crossChess::teamSize));
    if (team()["TeamNo"]) sheet.status(text("NUMBER"), team()["TeamNo"].text());
    sheet.rows(crossChessMod().getMemberList(), memberRow);
    // Only the captain sees the free seat, and only below the full size: if a team holds 3, it
    // appears at 2 members and is gone at 3.
    if (isCaptain() && crossChessMod().getMemberNum() < crossChess::teamSize)
        sheet.row({.icon = Icon::picture("glyph_plus"),
            .title = text("FREE_SEAT"),
            .actions = {{text("INVITE"), invite, Action::plain}}});
    // Returning here keeps the captain's buttons below from the other members. They can leave,
    // whereas the captain is offered to disband the team.
    if (!isCaptain())
        return sheet.button({.label = text("LEAVE"),
            .run = [](Done done) { chessTeamMod().leaveTeam(team()["TeamId"], done); },
            .style = Action::danger,
            .refusal = whyOver(),
            .question = text("LEAVE_ASK")});
    sheet.button(listButton("APPLICANTS", &ChessTeamMod::getApplyListData, "ApplyList", applicantRow));
    sheet.button(settingsButton());
    sheet.button({.label = text("DISBAND"),
        .run = [](Done done) { chessTeamMod().disbandTeam(done); },
        .style = Action::danger,
        .refusal = whyOver(),
        .question = text("DISBAND_ASK")});
}
}

Tab teamTab() {
    // The page of the open teams lives as long as the tab. Both functions ask for the team anew at
    // each call, so after joining or leaving the same tab shows and fetches its other face.
    const auto number = std::make_shared<int>(1);
    return {text("TEAM"), [number](Sheet& sheet) { team() ? showOwnTeam(sheet) : showOpenTeams(sheet, number); },
        [number](Done done) {
            team() ? chessTeamMod().getTeamInfoData(done) : chessTeamMod().getSearchTeamListData(*number, done);
        },
        lacksTeam};
}
}
