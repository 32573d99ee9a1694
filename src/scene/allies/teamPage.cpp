/*
 * Shows one team with its seats, its score and its award, and lets the player join it, leave it or
 * lead it. openTeam chooses the level, fetches the team and opens the page. After that, rows and
 * handlers read the team through shownTeam() instead of carrying it along, and about() puts its
 * ids into the requests concerning it. What a seat demands and what a minister would score there
 * depend on the tasks of the chosen level, so the functions offered to other pages need that level
 * to be set before they are called.
 */
#include "modules/player/role/RoleMod.h"
#include "modules/social/allies/AlliesCopyMod.h"
#include "modules/social/allies/AlliesTaskMod.h"
#include "modules/social/allies/AlliesTeamMod.h"
#include "modules/social/allies/AlliesTeamRequestMod.h"
#include "scene/allies/alliesTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/gains.h"
#include "scene/page/pickers.h"
#include "scene/page/settingRow.h"
#include "tools/lists.h"

using namespace page;

namespace alliesTabs {
namespace {
AlliesTeamRequestMod& requests() { return alliesTeamRequestMod(); }
// Asked anew at each call, so a handler that runs long after the drawing works with the team as it
// was last fetched.
Value shownTeam() { return alliesTeamMod().getAlliesOpenTeamData(); }
Value taskIdsOf(int seat) { return findById(alliesCopyMod().getChooseTaskData(), "CopyIndex", seat)["TaskList"]; }

// The fields of a request about the open team.
Value about(const Value& more = Value::table()) {
    // Begins with the two ids that tell which team and level are meant, and adds the fields of the
    // single request to them.
    const Value params = picked(shownTeam(), {"CopyDailyTeamId", "CopyLv"});
    params.merge(more);
    return params;
}

// Conditions and stage tasks lie in separate lists; joined, they are shown and scored in one
// order, conditions first.
Value tasksOf(int seat) {
    const Value tasks = alliesTaskMod().getOneRoleTaskInfo(taskIdsOf(seat));
    return joined({tasks["ConditionList"], tasks["StageList"]});
}

// The kind of the task picks the sentence, and the target is turned into a name that fits that
// kind.
std::string demand(const Value& task, const Value& target) {
    return filled(textsOf("ALLIES")["SEAT_TASKS"][task["TaskType"]],
        {{"{name}", alliesTaskMod().getSpecName(task["TaskType"], target)}});
}

// Every step of a stage task scores, of any other the lowest alone.
Row scoresRow(int seat) {
    Row row{.title = text("SEAT", {{"{num}", seat}})};
    for (const Value& task : tasksOf(seat).items())
        for (const Value& step : task["ScoreStageList"].items()) {
            const std::string points = text("POINTS", {{"{num}", amount(step["TaskScore"])}});
            addLine(row.detail, demand(task, step["TaskTarget"]) + ": " + points);
            // Tested after the line has been added, so a task without stages still shows its first
            // step.
            if (!task["IsStageTask"]) break;
        }
    return row;
}

// The sum is kept as a fraction and made whole only at the end. Two tasks worth 2.5 each thus give
// 5, where rounding each down would give 4.
std::int64_t scoreOf(const Value& ministerId, int seat) {
    const Value minister = alliesCopyMod().getLocalMinisterInfo(ministerId);
    double score = 0;
    for (const Value& task : taskIdsOf(seat).items())
        score += alliesTaskMod().getTaskCompletion(minister, task)["getScore"].number();
    return saturated(score);
}

void takeSeat(int seat, const Done& done) {
    // The request is built after the choice, so it names the team open at that moment and the
    // score reckoned for the chosen minister. A team with open seats is joined at once; in any
    // other the player only applies.
    pickForSeat(seat, [=](const Value& minister, std::int64_t score) {
        const Value params = about({{"CopyIndex", seat}, {"MinisterId", minister}, {"ShowCopyScore", score}});
        if (shownTeam()["IsAutoEnter"] == 1) requests().askAlliesTaskSendMinister(params, done);
        else requests().askAlliesDailyJoinTeam(params, done);
    });
}

void withdraw(const Done& done) {
    const Done anew = done.thenFetch();
    // The leader may have decided or the team may have ended in the meantime. If the team is gone
    // the page closes; in the other cases it is fetched again, so the seat shows how things stand.
    requests().cancelMyApply(about(picked(shownTeam()["MyApplyInfo"], {"MinisterId"})),
        {.teamGone = done.thenClose(), .alreadyAccepted = anew, .notPending = anew, .withdrawn = anew});
}

void showApplicants(int seat) {
    const auto rowOf = [](const Value& applicant) {
        // The applicant's whole entry goes along, not just his id, as the request also wants to
        // know the minister who is added. The box closes afterwards, since the seat it was opened
        // for is then filled.
        const auto accept = [applicant](const Done& done) {
            requests().askAlliesDailyTaskJoinTeamApply(
                about({{"ApplyStatus", AlliesTeamRequestMod::accept}, {"ApplyRoleGuid", applicant["RoleGuid"]},
                    {"AddMinisterInfo", applicant}}),
                done.thenClose());
        };
        return Row{.icon = Icon::minister(applicant["MinisterId"]),
            .title = applicant["NickName"].text(),
            .note = amount(applicant["CopyScore"]),
            .actions = {{text("ACCEPT"), accept}}};
    };
    // The rows come from alliesTeamMod and not from what the sheet has fetched, so the request
    // below must have stored them there before this is drawn.
    const auto show = [rowOf](Sheet& sheet) {
        sheet.whenEmpty(text("NO_APPLICANTS"));
        sheet.rows(alliesTeamMod().getAlliesTeamApplyData(), rowOf);
    };
    const auto fetch = [seat](Done done) {
        requests().askAlliesDailyTaskJoinTeamApplyList(about({{"CopyIndex", seat}, {"Page", 1}}), done);
    };
    openBox({.title = text("APPLICANTS"),
        .tabs = {{.show = show, .fetch = fetch}},
        .closeOn = {"allies_daily_task_detail_view_close"}});
}

// A free seat offers one thing at most. The leader sees who has applied for it; a player who has
// applied for this very seat can withdraw; one who neither belongs to the team nor has applied can
// take it. With an application for seat 2, that seat offers to withdraw and the other free seats
// offer nothing.
Row freeSeatRow(int seat) {
    const Value team = shownTeam(), application = team["MyApplyInfo"];
    Row row{.icon = Icon::picture("glyph_plus"), .title = text("FREE_SEAT"), .detail = tasksOfSeat(seat)};
    if (team["IsLeader"])
        row.actions = {{.label = text("APPLICANTS"),
            .run = [seat] { showApplicants(seat); },
            .style = Action::plain,
            .hasDot = alliesTeamMod().getDailyTaskApplyRed(seat)}};
    else if (application["CopyIndex"] == seat) row.actions = {{text("WITHDRAW"), withdraw, Action::plain}};
    else if (!team["IsMyTeam"] && !application)
        row.actions = {
            {text(team["IsAutoEnter"] == 1 ? "JOIN" : "APPLY"), [seat](const Done& done) { takeSeat(seat, done); }}};
    return row;
}

// Either the server's flag or a member on each seat makes a team complete. From then on nobody is
// removed, and settings and the way out disappear.
bool isComplete(const Value& team) {
    return team["IsFinish"] == 1 || AlliesTeamMod::countMembers(team) >= AlliesTeamMod::seats;
}

Row seatRow(int seat) {
    const Value team = shownTeam(), member = team["SortTeamRoleList"][seat];
    // An empty entry marks a free seat, which gets a row of its own kind.
    if (member.size() == 0) return freeSeatRow(seat);
    const bool isOwn = isSameId(member["RoleGuid"], roleMod().getRid());
    // The player's own name is known even if the entry lacks it, so only strangers can turn out
    // nameless.
    Row row{.icon = Icon::minister(member["MinisterId"]),
        .title = member["NickName"].text(isOwn ? roleMod().getNickName().text() : common("NAMELESS")),
        .detail = ministerName(member["MinisterId"]),
        .note = amount(member["CopyScore"]),
        .isMarked = isOwn};
    const auto kick = [=](Done done) {
        requests().askAlliesLeaderKick(about({{"CopyIndex", seat}, {"CopyRoleGuid", member["RoleGuid"]}}), done);
    };
    // The leader can't remove himself; what he has instead is disbanding the team.
    if (team["IsLeader"] && !isOwn && !isComplete(team)) row.actions = {{text("REMOVE"), kick, Action::plain}};
    return row;
}

// A leader ends the whole team, which asks first and then closes the page. A member only gives up
// his seat, whose index is read at the press and not when the button is drawn.
Action wayOut(const Value& team) {
    if (team["IsLeader"])
        return {.label = text("DISBAND"),
            .run = [](const Done& done) { requests().askAlliesDisbandTeam(about(), done.thenClose()); },
            .style = Action::danger,
            .question = text("ASK_DISBAND")};
    return {text("LEAVE"),
        [](Done done) {
            requests().askAlliesQuitTeam(about({{"CopyIndex", shownTeam()["MyCopyIndex"]}}), done);
        },
        Action::danger};
}

// The request carries all four settings together, so the present ones are filled in first and the
// edited one is laid over them. Sent alone, a new name would arrive without the notice, the
// password and the admission.
void change(const Value& fields, const Done& done) {
    const Value team = about(picked(shownTeam(), {"TeamName", "TeamMsg", "PassWord", "IsAutoEnter"}));
    team.merge(fields);
    requests().changeAlliesTaskTeamInfo(team, done);
}

void showSettings(Sheet& sheet) {
    const Value team = shownTeam();
    // Makes a handler for one text setting. The input starts with the text as it was drawn, and
    // field is the name under which change() sends it.
    const auto edit = [team](const char* title, const char* field, int mostLetters) {
        return [=](const Done& done) {
            pickText({.title = text(title), .typed = team[field].text(), .mostLetters = mostLetters},
                [=](const std::string& typed) {
                    change({{field, typed}}, done);
                });
        };
    };
    // Tested by its text, so a missing password and an empty one both count as none.
    const bool isLocked = !team["PassWord"].text().empty(), isOpen = team["IsAutoEnter"] == 1;
    sheet.row(
        settingRow(text("TEAM_NAME"), team["TeamName"].text(), edit("TEAM_NAME", "TeamName", mostTeamNameLetters)));
    const std::string notice = team["TeamMsg"].text();
    sheet.row(settingRow(text("NOTICE"), notice.empty() ? text("NONE") : notice, edit("NOTICE", "TeamMsg", 60)));
    Row password = settingRow(
        text("PASSWORD"), isLocked ? team["PassWord"].text() : text("NONE"), edit("PASSWORD", "PassWord", 12));
    if (isLocked)
        password.actions.push_back({text("REMOVE"),
            [](const Done& done) {
                change({{"PassWord", ""}}, done);
            },
            Action::plain});
    sheet.row(password);
    // A press sends the opposite of the state that was drawn: an open team goes from 1 to 0 and
    // applications need the leader's word again.
    sheet.row(
        settingRow(text("ADMISSION"), text(isOpen ? "SEATS_ARE_OPEN" : "LEADER_ACCEPTS"), [isOpen](const Done& done) {
            change({{"IsAutoEnter", int(!isOpen)}}, done);
        }));
}

// There is nothing to fetch, because the settings came with the team. The box closes on the same
// event as the page beneath it, so it can't outlast the team.
void openSettings() {
    openBox({.title = words("ENTRANCES", "SET"),
        .tabs = {{.show = showSettings}},
        .closeOn = {"allies_daily_task_detail_view_close"}});
}

Value awardStages() { return alliesTaskMod().getTaskListWithAffairId()["AwardStageList"]; }

std::string stageText(const Value& stage) {
    // A stage holds its scores at index 1, beginning with the one from which it counts, and its
    // awards at index 2. Looking up that first score gives the stage's own name.
    const Value from = stage[1][1];
    return text(
        "STAGE", {{"{name}", alliesTaskMod().getTeamScoreGetAwardName(from.integer())}, {"{num}", amount(from)}});
}

void showTeam(Sheet& sheet, const Value& level) {
    const Value team = shownTeam();
    // Until the first reply there is no team to draw.
    if (!team) return;
    const std::int64_t score = team["TotalScore"].integer();
    const AlliesTaskMod::AwardStage reached = alliesTaskMod().getTeamScoreGetAwardStage(score);
    const std::string stage = alliesTaskMod().getTeamScoreGetAwardName(score);
    // The stage after the one reached is shown as the next aim: with index 2 reached, entry 3.
    // After the last there is none, and the detail stays empty.
    const Value next = awardStages()[reached.index + 1];
    // The status kept for the level belongs to the player's own team, so it must not be read for
    // somebody else's.
    const Value status = team["IsMyTeam"] ? alliesCopyMod().getAwardStatus(level) : Value();
    // The state of the award is known from two places, the level's status and the team's own
    // field, and either is enough.
    const bool isClaimed = status == AlliesCopyMod::claimed || team["MyAwardStatus"] == AlliesTeamMod::claimed;
    const bool canClaim = status == AlliesCopyMod::claimable || team["MyAwardStatus"] == AlliesTeamMod::claimable;
    const auto claim = [](const Done& done) { requests().askAlliesDailyAward(about(), withAwardBox(done)); };
    sheet.status(text("TEAM"), team["TeamName"].text());
    if (const Value number = team["TeamNo"]) sheet.status(text("TEAM_NUMBER"), number.text());
    sheet.status(common("SCORE"), amount(score));
    sheet.row({.title = stage.empty() ? text("NO_AWARD_YET") : text("TEAM_AWARD", {{"{name}", stage}}),
        .detail = next ? stageText(next) : "",
        .awards = reached.stage[2],
        .actions = {claimButton(claim, canClaim)},
        .isDone = isClaimed});
    sheet.numberedRows(AlliesTeamMod::seats, seatRow);
    // The buttons below are for members of a team that is still filling. Once the award can be
    // claimed or has been, there is nothing left to set or to leave.
    if (!team["IsMyTeam"] || isComplete(team) || canClaim || isClaimed) return;
    if (team["IsLeader"]) sheet.button({words("ENTRANCES", "SET"), openSettings, Action::plain});
    sheet.button(wayOut(team));
}
}

// Looks through the daily data already held, without a request, so the answer is as old as the
// last fetch of that data.
Value applicationAt(const Value& level) {
    return findById(alliesCopyMod().getAlliesDailyData()["CopeDailyDict"]["ApplyInfoList"], "CopyLv", level);
}

std::string tasksOfSeat(int seat) {
    std::string wanted;
    // Names the least target of each task, where scoresRow goes into the steps. The dot is put
    // before every task but the first, so three tasks give two dots.
    for (const Value& task : tasksOf(seat).items())
        wanted += (wanted.empty() ? "" : " · ") + demand(task, task["MinTarget"]);
    return wanted;
}

void introduceScores() {
    const auto show = [](Sheet& sheet) {
        sheet.heading(text("TEAM_AWARDS"));
        sheet.rows(
            awardStages(), [](const Value& stage) { return Row{.title = stageText(stage), .awards = stage[2]}; });
        sheet.heading(text("SEAT_SCORES"));
        sheet.numberedRows(AlliesTeamMod::seats, scoresRow);
    };
    openBox({.title = text("SCORES"), .tabs = {{.show = show}}});
}

void pickForSeat(int seat, Callback<Value, std::int64_t> chosen) {
    // A minister already sent today stays in the list and is refused with the reason, rather than
    // vanishing from it.
    const Value ids = Value::table(), busy = Value::table();
    for (const Value& minister : alliesCopyMod().getAlliesDeployMinisterInfo().items()) {
        ids.push(minister["Id"]);
        if (minister["useStatus"] == AlliesCopyMod::sent) busy.push(minister["Id"]);
    }
    // An application that is still pending changes only the note; the minister can be chosen all
    // the same.
    const auto noteOf = [seat](const Value& id) {
        const bool hasApplied = bool(alliesCopyMod().getMinisterApplying(id));
        return text(hasApplied ? "POINTS_APPLIED" : "POINTS", {{"{num}", amount(scoreOf(id, seat))}});
    };
    // The score is reckoned once more on the choice and handed over with the minister, so the
    // caller needn't know the tasks of the seat.
    pickMinister({.among = ids,
                     .noteOf = noteOf,
                     .refusalOf = [busy](const Value& id) { return containsId(busy, id) ? text("SENT_TODAY") : ""; }},
        [=](const Value& id) { chosen(id, scoreOf(id, seat)); });
}

void openTeam(const Value& level, const Value& teamId, const std::string& password) {
    // With a password given, the first fetch ends at once, since the team's data is there already.
    // The exchange clears the flag in the same step, so each later fetch asks the server. It is
    // shared because a lambda can't alter its own copy of a bool unless it is mutable, and copies
    // of fetch have to agree.
    const auto isFetched = std::make_shared<bool>(!password.empty());    // it has opened the door already
    const auto fetch = [=](Done done) {
        if (std::exchange(*isFetched, false)) return done();
        // A member is let in with the password that came with the team.
        const std::string known =
            password.empty() ? alliesTeamMod().getAlliesTeamData(teamId)["PassWord"].text() : password;
        requests().askAlliesTaskTeamData({{"CopyLv", level}, {"CopyDailyTeamId", teamId}, {"PassWord", known}}, done);
    };
    // Has to come before the page opens: the seats' tasks, the stages of the award and the box of
    // scores are looked up for the chosen level.
    alliesCopyMod().setChooseCopyLevel(level);
    // Either push about a seat has the team fetched again, so the seats follow what others do
    // while the page is open.
    open({.title = alliesCopyMod().getDailyCopyName(level),
        .tabs = {{.show = [level](Sheet& sheet) { showTeam(sheet, level); }}},
        .fetch = fetch,
        .rules = introduceScores,
        .fetchOn = {seatedPush, unseatedPush},
        .closeOn = {"allies_daily_task_detail_view_close"}});
}
}
