/*
 * Shows the event of inviting friends: the player's own code, a field for redeeming a code and the
 * steps with their awards. The event has two phases, split by AwardTime; in the second the field
 * is gone and the countdown runs to EndTime. presentSteps feeds both the rows and the check on the
 * red dot, and isRunning decides for the page as well as for its entrance.
 */
#include "modules/social/recruitFriend/RecruitFriendMod.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "value/lists.h"

using namespace page;

namespace {
std::string text(const char* key, const Value& values = {}) { return words("RECRUIT_FRIEND", key, values); }

// Asks for a step once per TaskType, even if the table has several rows of one type: types 1, 1, 2
// give two steps. Rows without a type are skipped.
Value presentSteps() {
    const Value byType = Value::record({});
    for (const Value& row : recruitFriendMod().getRecruitFriendData()["RecruitTaskCfgs"].items())
        if (const Value type = row["TaskType"]; type && !byType[type])
            byType.set(type.text(), recruitFriendMod().getRecruitFriendTaskCfg(type));
    return joined({byType});
}

// The next sync tells anew.
void putOutDot() {
    // Runs after a claim. The dot goes out only when no other step is claimable; nothing on this
    // page lights it.
    if (!findRecord(presentSteps(), {{"status", RecruitFriendMod::claimable}}))
        recruitFriendMod().getRecruitFriendActivity().set("HasRedDot", false);
}

Row stepRow(const Value& step) {
    const StepState state =
        claimState(step["status"] == RecruitFriendMod::done, step["status"] == RecruitFriendMod::claimable);
    return taskRow(step["Desc"].text(common("GOAL")), {step["completeNum"].integer(), step["Condition"].integer()},
        step["AwardList"], state, [step](const Done& done) {
            recruitFriendMod().getRecruitFriendAward(step["TaskType"], step["TaskId"], done.after(putOutDot));
        });
}

void fillIn(const std::string& code, const Done& done) {
    recruitFriendMod().recruitFriendFillInInviteCode(
        code, done.after([](const Value& awards) { awardBox({.awards = awards}); }));
}

void showInvitations(Sheet& sheet) {
    const RecruitFriendMod& event = recruitFriendMod();
    const Value store = event.getRecruitFriendData(), player = store["RoleRecruitFriendRecord"];
    const bool isAwarding = event.getRecruitFriendIsAwardTime();
    if (player["InviteCode"]) sheet.status(text("OWN_CODE"), player["InviteCode"].text());
    sheet.countdown(common(isAwarding ? "AWARDS_END_IN" : "ENDS_IN"),
        event.getRecruitFriendActivity()[isAwarding ? "EndTime" : "AwardTime"]);
    // Needs both the first phase and an empty ReturnCode, so a player who has redeemed a code sees
    // neither the field nor the gift it brings.
    if (!isAwarding && player["ReturnCode"].text().empty()) {
        if (const Value gift = store["RecruitInvitedCfg"]["AwardList"]; gift.size() > 0)
            sheet.row({.title = text("CODE_BRINGS"), .awards = gift});
        sheet.input({.placeholder = text("CODE_HINT"), .label = text("REDEEM"), .send = fillIn, .mostLetters = 32});
    }
    sheet.rows(presentSteps(), stepRow);
}

bool isRunning() { return recruitFriendMod().eventId() && !recruitFriendMod().getRecruitFriendAwardFlag(); }

Page invitationsPage() {
    return {.title = text("TITLE"),
        .tabs = {{.show = showInvitations}},
        .fetch = [](Done done) { recruitFriendMod().enterRecruitFriend(done); },
        .isOver = [] { return !isRunning(); }};
}

constexpr const char* scene = "scene.recruitFriend.recruitFriendScene";
const PageName name(scene, invitationsPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"RECRUIT_FRIEND", "TITLE"},
    .glyph = "glyph_invite",
    .scene = scene,
    .isShown = isRunning,
    .hasRedDot = [] { return bool(recruitFriendMod().getRecruitFriendActivity()["HasRedDot"]); },
    .events = {"ui_update_recruit_friend_btn_show"}});
}
