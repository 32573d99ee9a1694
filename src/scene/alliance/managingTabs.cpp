/*
 * Builds the three tabs of an alliance's own page: the hall with its name, notice, war and ways
 * out, the members, and the applications. What a player sees depends on his rights, which are
 * asked again at each drawing. The members' rows are drawn from what the tab has just fetched,
 * while the hall and the applications read what the alliance modules hold. Deeds go to the
 * membership module and pass on the callback they were given.
 */
#include "classes/mainMap/BuildingTips.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/alliance/AllianceMembershipMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "scene/alliance/allianceTabs.h"
#include "scene/allianceFight/warPage.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/standing.h"
#include "tools/lists.h"

using namespace page;

namespace allianceTabs {
namespace {
AllianceMembershipMod& membership() { return allianceMembershipMod(); }
std::int64_t ownPost() { return allianceMod().getAllianceMember()["AuthLv"].integer(); }
std::string postName(std::int64_t post) { return allianceMod().getAllianceAuthLv(post)["Name"].text(); }

// Soldiers whom he had sent to its war come home.
Reply thenReceiveSoldiers(const Done& done) {
    // The reply of the first request is dropped, and done is handed to the second, so the deed
    // ends only when the alliance's info has been asked for again. Calling done directly would
    // leave the old state in place.
    return [done](const Value&) { membership().getAllianceInfo(done); };
}

void setCode(const Done& done) {
    pickText({.title = text("SET_CODE"), .text = text("CODE_USE")},
        [done](const std::string& code) { membership().newLeaderChangeCode(code, done); });
}

void dismiss(const Done& done) {
    // What is typed here goes to the server as the code for disbanding, the one that setCode lets
    // the leader set.
    pickText({.title = text("DISBAND"), .text = text("ASK_DISBAND")},
        [done](const std::string& code) { membership().dismissAlliance(code, thenReceiveSoldiers(done)); });
}

bool hasWarNews() { return redDotMod().getDotFlag("alliance_fight") || BuildingTips::isOn(BuildingTips::alliance); }

void showHall(Sheet& sheet) {
    const Value alliance = allianceMod().getAlliance();
    showExperience(sheet);
    sheet.status(text("FUNDS"), amount(alliance["Money"]));
    // Number and banner get a line only when there is one.
    if (const Value number = alliance["AllianceNo"]) sheet.status(text("OWN_NUMBER"), number.text());
    if (const Value banner = allianceMod().getTcAllianceFlag()) sheet.status(text("BANNER"), banner["Name"].text());
    Row name{.icon = Icon::picture("glyph_alliance"),
        .title = alliance["Name"].text(),
        .detail = text("OWN_POST", {{"{post}", postName(ownPost())}}),
        .note = common("LEVEL", {{"{num}", amount(alliance["Lv"])}})};
    // The same right opens the settings here and the editing of the notice below. Without it both
    // rows stay, but carry no button.
    if (allianceMod().getAllianceModifyMsgAuthlv())
        name.actions = {{words("ENTRANCES", "SET"), openSettings, Action::plain}};
    sheet.row(name);
    Row notice{.icon = Icon::picture("glyph_brush"), .title = text("NOTICE"), .detail = alliance["InnerMsg"].text()};
    // Replaced in the row only, so the alliance's own message stays empty and the editor does not
    // offer this text as if someone had typed it.
    if (notice.detail.empty()) notice.detail = text("NO_NOTICE");
    if (allianceMod().getAllianceModifyMsgAuthlv())
        notice.actions = {
            {text("EDIT"), [](const Done& done) { editMessage("NOTICE", "InnerMsg", done); }, Action::plain}};
    sheet.row(notice);
    sheet.row({.icon = Icon::picture("glyph_ship"),
        .title = text("WAR"),
        .detail = text("WAR_ABOUT"),
        .actions = {{.label = common("ENTER"), .run = openAllianceWar, .hasDot = hasWarNews()}}});
    // Whoever may disband the alliance gets these two buttons in place of the one for leaving; the
    // return keeps the latter from being added.
    if (allianceMod().getAllianceDismissAuthlv()) {
        sheet.button({text("SET_CODE"), setCode, Action::plain});
        return sheet.button({text("DISBAND"), dismiss, Action::danger});
    }
    sheet.button({.label = text("LEAVE"),
        .run = [](const Done& done) { membership().quitAuth(thenReceiveSoldiers(done)); },
        .style = Action::danger,
        .question = text("ASK_LEAVE")});
}

// One may give only posts below one's own, and only the leader his own.
std::vector<Row> decisionsAbout(const Value& member, const Done& changed) {
    const Value id = member["RoleGuid"];
    const auto decision = [changed](const std::string& title, const char* ask, std::function<void(Done)> run) {
        // Once the request is answered, changed runs for the page beneath, and this box closes,
        // since its choices rest on the member's old post.
        const auto decide = [=](const Done& done) { run(done.after([changed] { changed(); }).thenClose()); };
        return Row{
            .title = title, .actions = {{.label = common("CHOOSE"), .run = decide, .question = ask ? text(ask) : ""}}};
    };
    std::vector<Row> rows;
    // The upper bound is whichever is lower, the leader's post or one's own, and the post the
    // member already holds is left out. If one's own post is two above ordinary and still below
    // the leader's, an ordinary member is offered just the post between.
    for (int post = AllianceMod::ordinary; post < AllianceMod::leader && post < ownPost(); post++)
        if (member["AuthLv"] != post)
            rows.push_back(decision(text("APPOINT", {{"{post}", postName(post)}}), nullptr,
                [=](Done done) { membership().changeAuth(id, post, done); }));
    if (ownPost() == AllianceMod::leader)
        rows.push_back(
            decision(text("HAND_OVER"), "ASK_HAND_OVER", [id](Done done) { membership().leaderTransfer(id, done); }));
    // No rank is checked here: memberRow builds these rows only for members below one's own post.
    rows.push_back(decision(text("EXPEL"), "ASK_EXPEL", [id](Done done) { membership().evictAuth(id, done); }));
    return rows;
}

Row memberRow(const Value& member) {
    const std::int64_t post = member["AuthLv"].integer();
    Row row{.icon = Icon::player(member),
        .title = member["NickName"].text(),
        .detail = text("MEMBER_SUMMARY", {{"{post}", postName(post)}, {"{num}", amount(member["TotalDonate"])}}),
        .isMarked = isSameId(member["RoleGuid"], roleMod().getRid())};
    // The decisions are made up when the button is pressed, not when the row is drawn, so they
    // follow the player's post at that moment. The callback passed on also makes the tab fetch its
    // members again.
    const auto manage = [member](const Done& done) {
        choiceBox({.title = member["NickName"].text(), .rows = decisionsAbout(member, done.thenFetch())});
    };
    // Three things must hold: it is not the player himself, the member's post is lower than his,
    // and he has the right to handle applications. An equal post is not enough.
    if (!row.isMarked && post < ownPost() && allianceMod().hasRight("HandleJoinApply"))
        row.actions = {{text("MANAGE"), manage, Action::plain}};
    return row;
}

Row applicationRow(const Value& application) {
    const Value id = application["Id"];
    return {.icon = Icon::player(application),
        .title = application["NickName"].text(),
        .detail = standingOf(application),
        .actions = {{text("REFUSE"), [id](Done done) { membership().refuseJoin(id, done); }, Action::plain},
            {text("ACCEPT"), [id](Done done) { membership().acceptJoin(id, done); }}}};
}

void showApplications(Sheet& sheet) {
    // A refusal without an id would be one of all.
    const Value waiting = filter(membership().getAllianceApply(), [](const Value& one) { return bool(one["Id"]); });
    // Rows and the button below both go by the filtered list, so entries without an id neither
    // appear nor keep the button open.
    sheet.whenEmpty(text("NO_APPLICATIONS"));
    sheet.rows(waiting, applicationRow);
    // The empty id is what makes this a refusal of all, so it is passed on purpose here and must
    // not slip in from a single row.
    sheet.button({.label = text("REFUSE_ALL"),
        .run = [](Done done) { membership().refuseJoin({}, done); },
        .style = Action::plain,
        .refusal = waiting.size() > 0 ? "" : text("NO_APPLICATIONS")});
}
}

// The tab's dot and the one on the war's button ask the same function, so the dot leads the player
// from the tab to the button.
Tab hall() { return {.label = text("HALL"), .show = showHall, .hasDot = hasWarNews}; }

Tab members() {
    return {.label = text("MEMBERS"),
        .show = [](Sheet& sheet) { sheet.rows(sheet.fetched["AllianceMemberList"], memberRow); },
        .fetch = [](Done done) { membership().getAllianceMemberList(done); }};
}

// The fetch fills the membership module, and showApplications reads from there and not from
// sheet.fetched. The tab needs the same right as the managing of members.
Tab applications() {
    return {.label = text("APPLICATIONS"),
        .show = showApplications,
        .fetch = [](Done done) { membership().getApplyList(done); },
        .hasDot = [] { return membership().getNewAppyNum() > 0; },
        .isShown = [] { return allianceMod().hasRight("HandleJoinApply"); }};
}
}
