/*
 * Builds the two pages of the climb: the gate, with its overview, team, pass and ranking tabs, and
 * the floors, with the floor, the marks and the chests. The functions before the inner namespace
 * turn the state of the modules into refusals, a countdown and the standing, and the tabs of both
 * pages share them. The player passes from the gate to the floors through climb. Both pages run
 * keepUp when they open and each second after, and both end by the same isOver.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "enum/CHAT.h"
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossChess/ChessAwardMod.h"
#include "modules/expeditions/crossChess/ChessEntryMod.h"
#include "modules/expeditions/crossChess/ChessSupplyMod.h"
#include "modules/expeditions/crossChess/ChessTipsMod.h"
#include "modules/expeditions/crossChess/tables.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "scene/crossChess/climbTabs.h"
#include "scene/mainUi/CrossSetDialog.h"
#include "scene/page/boxes.h"
#include "scene/page/hours.h"
#include "scene/page/vitality.h"
#include "scene/season/seasonAwards.h"
#include "tools/time.h"

using namespace page;

namespace climbPage {
std::string text(Key key, const Value& values) { return filled(textsOf("CROSS_CHESS")["PAGE"][key], values); }

// An empty text means that nothing is refused. Outside the open stage the reason depends on the
// climb itself: CLOSED while it is still in progress, PLAY_OVER once it is not.
std::string whyNotNow() {
    if (crossChessMod().getActivityStage() == CrossChessMod::open) return {};
    return words("DAILY_EVENT", crossChessMod().checkActivityInProgress() ? "CLOSED" : "PLAY_OVER");
}

// Milder than whyNotNow: while the climb is in progress but its floors are closed, this stays
// empty and whyNotNow tells CLOSED.
std::string whyOver() { return crossChessMod().checkActivityInProgress() ? "" : whyNotNow(); }

bool canHelpTeam() { return crossChessMod().checkCanHelpTeam() && whyNotNow().empty(); }

void showCountdown(Sheet& sheet) { showHours(sheet, crossChessMod().playTimes()); }

void showStanding(Sheet& sheet) {
    sheet.status(text("FLOOR"), amount(own()["ChessFloor"]));
    const std::int64_t most = crossChess::getChessSearchPowerNumLimit();
    const std::int64_t held = own()["Power"].integer(most);    // untold, it is full
    sheet.status(text("POWER"), amount(held) + "/" + amount(most));
    // The next gain is counted from the last refresh: refreshed at second 1000 with a recovery of
    // 600, it is due at 1600. Once the playing times are over no gain is announced.
    if (!crossChessMod().playTimes().areOver())
        showNextGain(
            sheet, held, most, dateToSec(own()["LastRefreshPowerTime"]) + crossChess::getChessRecoveryPowerCD());
}

// Runs each second on both pages, and on the gate at each "http" event too, so whatever is added
// here must bear being repeated that often.
void keepUp() {
    crossChessMod().getChessSearchPower();
    ChessAwardMod::setCrossChessActiveRed();
    crossChessMod().setSeasonSecondRedStatus(hasSeasonAward(ACTIVITY_TYPE::CROSS_CHESS));
}

namespace {
void claimTeamAward(Done done) { chessSupplyMod().getTeamDonateAward(withAwardBox(done, "OfflineAwardList")); }

bool hasTeamAward() { return own()["HadOfflineAward"].integer() != 0; }
bool hasNews() { return hasTeamAward() || hasSeasonAward(ACTIVITY_TYPE::CROSS_CHESS); }

void climb(Done done) { chessEntryMod().enterCrossChessFightScene({}, done); }

void showOverview(Sheet& sheet) {
    showCountdown(sheet);
    showStanding(sheet);
    sheet.status(common("SCORE"), ChessAwardMod::getConversionNum(own()["TotalScore"].integer()));
    if (hasTeamAward())
        sheet.row({.icon = Icon::picture("mark_chest"),
            .title = text("TEAM_AWARD"),
            .detail = text("TEAM_AWARD_ABOUT"),
            .actions = {claimButton(claimTeamAward)}});
    sheet.paragraph(text("ABOUT"));
    sheet.paragraph(text("GUIDE"));
    sheet.button(recordsButton());
    offerSeasonAwards(sheet, crossChessMod().eventId(), ACTIVITY_TYPE::CROSS_CHESS);
    // The dot joins those of the marks and chests tabs, which lie behind this button.
    sheet.button({.label = text("CLIMB"), .run = climb, .hasDot = canHelpTeam() || crossChessMod().checkCanGetAward()});
}

bool isOver() { return !ChessEntryMod::isVisiting() || !crossChessMod().checkChessActivityExist(); }

// The visit may have ended before the page closes, as isOver allows for; then only the return to
// the hub is left to do. Otherwise the hub's mark is updated while the visit still lasts.
void leave() {
    if (ChessEntryMod::isVisiting()) {
        chessAwardMod().updateHubMark();
        chessEntryMod().exitCrossChessScene();
    }
    crossSetMod().returnToHub();
}

Page gatePage(const Value& params) {
    const Tab overview{words("DAILY_EVENT", "OVERVIEW"), showOverview,
        [](Done done) { chessSupplyMod().syncTeamDonateAward(done); }, hasNews};
    // Tabs are counted from 1 here, so either flag opens the team tab, the second, and without
    // them the overview comes first.
    return {.title = text("TITLE"),
        .tabs = {overview, teamTab(), passTab(), rankingTab()},
        .firstTab = params["teamFlag"] || params["gotoTeamFlag"] ? 2 : 1,
        .fetch = [](const Done& done) { chessEntryMod().getCrossChessSceneData(done); },
        .chat = CHAT::TEAM,
        .fetchOn = {"cross_chess_join_team", "cross_chess_leave_team"},
        .hears = {{"http", [](const Value&) { keepUp(); }}},
        .isOver = isOver,
        .dependsOn = [] { return crossChessMod().checkActivityInAward(); },    // only then it tells what can be claimed
        .opened = keepUp,
        .eachSecond = keepUp,
        .closed = leave};
}

void arriveOnFloor() {
    keepUp();
    if (!chessTipsMod().checkNeedShowTeamTips()) return;
    chessTipsMod().setShowTeamTipsBoxFlag(true);
    Module::toast(text("NO_TEAM_TIP"));
}

Page floorPage() {
    return {.title = text("TITLE"),
        .tabs = {floorTab(), marksTab(), chestsTab()},
        .rules = [] { notice({.title = text("TITLE"), .text = text("GUIDE")}); },
        .chat = CHAT::TEAM,
        .fetchOn = {"cross_chess_mark_died"},
        .hears = {{"cross_chess_daily_activity_end", [](const Value&) { Module::toast(whyNotNow()); }}},
        .isOver = isOver,
        .opened = arriveOnFloor,
        .eachSecond = keepUp};
}

// These objects are built at program start, so they are handed functions instead of finished pages
// and values: the state of the modules is read when a function is called, not while the program
// loads.
const PageName gate(ChessEntryMod::scene, gatePage), floors(ChessEntryMod::fightScene, floorPage);
const InvitationOf invitation(hubInvitation(
    CROSS_ACTIVITY_BTN::CROSS_CHESS, [] { return chessTipsMod().checkShowCrossChessJoinBox(); },
    [](bool wasShown) { chessTipsMod().setChessJointTipsBoxFlag(wasShown); },
    [] { return crossChessMod().getTbCrossChessActivity()["EndTime"]; }));
}
}
