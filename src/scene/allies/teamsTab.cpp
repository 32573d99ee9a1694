/*
 * Builds the tab of task levels and the way from a level to a team. The day's config and scene
 * data are loaded first, then turned into one row per level, and a row opens either the player's
 * own team or a paged list of teams to view, search or found. The level is handed on by capture
 * from step to step, so each dialog knows which level it serves. The copy module holds the state
 * behind it: own teams, statuses and the chosen level.
 */
#include "modules/social/allies/AlliesCopyMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "modules/social/allies/AlliesTaskMod.h"
#include "modules/social/allies/AlliesTeamMod.h"
#include "modules/social/allies/AlliesTeamRequestMod.h"
#include "scene/allies/alliesTabs.h"
#include "scene/page/pageTurner.h"
#include "scene/page/pickers.h"
#include "scene/page/typedId.h"
#include "value/lists.h"

using namespace page;

namespace alliesTabs {
namespace {
AlliesCopyMod& copy() { return alliesCopyMod(); }
// Asks the module anew on each call, so a caller that runs after a reply sees the state of that
// moment. An empty id counts as having no team in the level.
Value ownTeamAt(const Value& level) { return copy().getCopyLvTeamInfo(level)["CopyDailyTeamId"]; }

// Collects the name, then the minister for seat 1, and sends the request only when both are
// picked.
void foundTeam(const Value& level, const Done& done) {
    constexpr int firstSeat = 1;
    pickText({.title = text("FOUND_TEAM"), .placeholder = text("TEAM_NAME"), .mostLetters = mostTeamNameLetters},
        [=](const std::string& name) {
            pickForSeat(firstSeat, [=](const Value& minister, std::int64_t) {
                const Value team = {{"TeamName", name}, {"TeamMsg", ""}, {"CopyIndex", firstSeat},
                    {"MinisterId", minister}, {"CopyLv", level}, {"AffairId", copy().getChosenAffair()},
                    {"IsAutoEnter", 0}};
                // The id is looked up inside the lambda, when it runs: while the request is being
                // put together there is no team of one's own to look up yet.
                const auto show = [level] { openTeam(level, ownTeamAt(level)); };
                alliesTeamRequestMod().askAlliesTaskCreateTeam(team, done.after(show).thenClose());
            });
        });
}

// A team without a password opens at once. With one, the team data is asked for first, and the
// password goes on to openTeam as well.
void viewTeam(const Value& level, const Value& team, const Done& done) {
    const Value id = team["CopyDailyTeamId"];
    if (team["PassWord"].text().empty()) {
        openTeam(level, id);
        // The last parentheses call the answer here, since no request is made on this path that
        // would do it.
        return done.thenClose()();
    }
    // Only the right one leads away from the list.
    pickText({.title = text("PASSWORD")}, [=](const std::string& password) {
        const auto enter = [=] { openTeam(level, id, password); };
        alliesTeamRequestMod().askAlliesTaskTeamData(
            {{"CopyLv", level}, {"CopyDailyTeamId", id}, {"PassWord", password}}, done.after(enter).thenClose());
    });
}

Row teamRow(const Value& level, const Value& team) {
    // The application is kept per level, so at most one team of the list gets the note and the
    // mark, provided ids are not repeated.
    const bool hasApplied = isSameId(applicationAt(level)["CopyDailyTeamId"], team["CopyDailyTeamId"]);
    return {.icon = Icon::picture("glyph_friends"),
        .title = team["TeamName"].text(),
        .progress = {AlliesTeamMod::countMembers(team), AlliesTeamMod::seats},
        .detail = team["TeamMsg"].text(),
        .note = hasApplied ? text("HAS_APPLIED") : "",
        .actions = {{common("VIEW"), [=](const Done& done) { viewTeam(level, team, done); }}},
        .isMarked = hasApplied};
}

// Serves both the paged list and the search, so both replies must hold their teams under these
// keys.
Value teamsIn(const Value& reply) { return joined({reply["CopyDailyInfoDict"]["CopeDailyDict"]}); }

void searchTeam(const Value& level, const Done& done) {
    const auto view = [=](const Value& reply) {
        // Lists count from 1, so this takes the first team found. viewTeam takes over done, which
        // is why done is called here only when nothing was found.
        if (const Value team = teamsIn(reply)[1]) return viewTeam(level, team, done);
        Module::toast(text("NO_SUCH_TEAM"));
        done();
    };
    pickText({.title = text("SEARCH"), .placeholder = text("TEAM_NUMBER")}, [=](const std::string& number) {
        alliesTeamRequestMod().askSearchAlliesTeam({{"TeamNo", typedId(number)}}, view);
    });
}

void openTeamList(const Value& level) {
    constexpr int pageSize = 10;
    // Shared, because the lambdas copy what they capture. With a plain int, fetch would keep its
    // own 1 and ask for the first page for ever.
    const auto number = std::make_shared<int>(1);
    const auto show = [=](Sheet& sheet) {
        const Value teams = teamsIn(sheet.fetched);
        sheet.whenEmpty(text("NO_TEAMS"));
        sheet.rows(teams, [level](const Value& team) { return teamRow(level, team); });
        // A full page is taken as the sign that another may follow: 7 teams end the list, 10 do
        // not. If the last page has exactly 10, the next one is empty and shows the text set
        // above.
        showPageTurner(sheet, number, teams.size() >= pageSize);
        sheet.button({text("SEARCH"), [level](const Done& done) { searchTeam(level, done); }, Action::plain});
        sheet.button({text("FOUND_TEAM"), [level](const Done& done) { foundTeam(level, done); }});
    };
    const auto fetch = [=](Done done) { alliesTeamRequestMod().askAlliesTaskTeamRoomData({{"Page", *number}}, done); };
    // The list request names only the page, so the module has to know the level before the page
    // opens and fetches.
    copy().setChooseCopyLevel(level);
    open({.title = copy().getDailyCopyName(level),
        .tabs = {{.show = show, .fetch = fetch}},
        .rules = introduceScores,
        .closeOn = {"allies_daily_task_close_dialog"}});
}

void addApplication(Row& row, const Value& application) {
    const auto withdraw = [application](const Done& done) {
        // Each of the four outcomes ends the action the same way, so the row never waits on one of
        // them.
        alliesTeamRequestMod().cancelMyApply(
            application, {.teamGone = done, .alreadyAccepted = done, .notPending = done, .withdrawn = done});
    };
    row.detail = text("APPLIED_TO", {{"{name}", application["TeamName"].text()}});
    row.actions.push_back({text("WITHDRAW"), withdraw, Action::plain});
}

Row levelRow(const Value& level) {
    using Status = AlliesCopyMod::LevelStatus;
    const Status status = copy().getCopyFinishStatus(level);
    const AlliesCopyMod::Unlock unlock = copy().getCopyUnlockList(level);
    const Value own = ownTeamAt(level);
    // Empty means the level can be entered. A closed day comes before a missing level: if level 20
    // is needed and the day is closed, only the closing is told. The same text replaces the plot
    // in the row and refuses the action.
    const std::string obstacle = status == Status::closedToday ? text("CLOSED_TODAY")
                                 : unlock.isReached            ? ""
                                                               : text("NEEDS_LEVEL", {{"{num}", unlock.countryLevel}});
    Row row{.icon = Icon::picture("glyph_map"),
        .title = copy().getDailyCopyName(level),
        .detail = obstacle.empty() ? copy().getDailyCopyPlot(level) : obstacle,
        .actions = {{.label = text(own ? "MY_TEAM" : "FIND_TEAM"),
            .run = [=] { own ? openTeam(level, own) : openTeamList(level); },
            .refusal = obstacle,
            .hasDot = status == Status::awardWaits}},
        .isDone = status == Status::awardClaimed};
    // Once the player has a team in the level, an application there is no longer shown.
    if (const Value application = applicationAt(level); application && !own) addApplication(row, application);
    return row;
}

void showLevels(Sheet& sheet) {
    const Value levels = Value::table();
    // Only the keys of the config are needed, as they are the levels.
    for (const auto& [level, rows] : copy().getAlliesDailyData()["CopeDailyCfg"].fields()) levels.push(level.integer());
    // Sorted as numbers, so that 2 comes before 10 whatever order the fields are walked in.
    sortBy(levels, [](const Value& level) { return level.integer(); });
    sheet.rows(levels, levelRow);
}

void fetchDay(const Done& done) {
    const auto enter = [done](const Value&) { copy().askAlliesTaskSceneData(done); };
    // With the flag set, the config request is skipped and enter runs directly; its argument is
    // ignored. Otherwise the scene data waits for the config reply, so the two requests never
    // overlap.
    if (alliesMod().getAlliesAutoChooseFlag("ask_daily_task_cfg")) enter({});
    else alliesTaskMod().askAlliesDailyTaskTcData(enter);
}
}

Tab teams() {
    return {
        text("TEAMS"), showLevels, fetchDay, [] { return bool(alliesMod().getAlliesRedPointStatus("CopyTeamRed")); }};
}
}
