/*
 * Draws the main page of the tower, with tabs for the floor, for calls for help and for teams. The
 * floor tab lists the affairs on the present step and on the step ahead; pressing one checks for
 * unfinished business and then collects a treasure or opens a box of `CrossTowerAffairUi`. Moves,
 * whether automatic or up the stairs, pass the same check through `leaving`. The help tab shows
 * the player's own marked fights beside the allies' fights and traps, and `fightMarked` carries
 * out both kinds of fight. `openSecondDialog` clears old gifts and marks before it opens the page,
 * and the red dot of the help tab relies on that.
 */
#include "scene/crossTower/CrossTowerSecondDialog.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/CROSS_TOWER_ACTIVITY.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerAffairMod.h"
#include "modules/expeditions/crossTower/TowerGiftMod.h"
#include "modules/expeditions/crossTower/TowerHelpMod.h"
#include "modules/expeditions/crossTower/TowerMapMod.h"
#include "modules/expeditions/crossTower/TowerTeamMod.h"
#include "modules/expeditions/crossTower/awards.h"
#include "modules/expeditions/crossTower/tables.h"
#include "scene/crossTower/CrossTowerAffairUi.h"
#include "scene/crossTower/CrossTowerUi.h"
#include "scene/crossTower/look.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/dailyEvent/pages.h"
#include "scene/dailyEvent/teams.h"
#include "scene/page/boxButton.h"
#include "scene/page/tabs.h"
#include "tools/lists.h"

using namespace CROSS_TOWER_ACTIVITY;
using namespace page;

namespace crossTower {
namespace {
using dailyEvent::shared;

// Whatever is none of the kinds that are played holds a treasure.
bool isTreasure(const Value& affair) { return !textsOf("CROSS_TOWER")["AFFAIRS"][affair["AffairClass"]]; }

// Treasures have no entry in `AFFAIRS`, so the lookup comes out empty for them and the default
// picture is used.
Icon affairIcon(const Value& affairClass) {
    return Icon::picture(textsOf("CROSS_TOWER")["AFFAIRS"][affairClass][3].text("mark_unknown"));
}

Row affairRow(const Value& affair) {
    const bool isAhead = towerMapMod().checkForwardType(affair) == FORWARD_TYPE::NEXT,
               isWon = TowerHelpMod::isOver(affair);    // its reward can be taken after the play, too
    // Three ways in: a treasure has no box and is collected at once, a boss goes straight to its
    // own box, and other affairs leave the choice of box to `enterCrossTowerAffair`. The test for
    // a treasure comes first because the later branches expect a class that is played.
    const auto open = [affair](const Done& done) {
        if (isTreasure(affair))
            towerAffairMod().getTreasureAwardPort(affair["AffairId"], dailyEvent::showing(look(), done));
        else if (affair["AffairClass"] == AFFAIR::BOSS) crossTowerAffairUi().createBossPop(affair);
        else TowerMapMod::enterCrossTowerAffair(affair["AffairClass"], affair);
    };
    // The real deed waits in the callback, so it doesn't start while another affair has to be
    // dealt with first. `open` is captured by value, since the answer may come after this row is
    // gone.
    const auto openUnlessBusy = [affair, open](const Done& done) {
        towerMapMod().checkHasCurAffairDict(affair, false, [open, done] { open(done); });
    };
    // The order of the refusals matters. A trap blocks the affairs ahead even if they are won,
    // while here a won affair skips the check of the day's play, so its reward can still be taken.
    // Otherwise `whyNotNow` decides.
    return {.icon = affairIcon(affair["AffairClass"]),
        .title = affairName(affair),
        .detail = affairText(affair),
        .actions = {{.label = isTreasure(affair) ? text("COLLECT")
                              : isAhead          ? words("BUTTON", "GOTO")
                                                 : common("VIEW"),
            .run = openUnlessBusy,
            .refusal = isAhead && towerMapMod().checkCrossTowerIsInTrap() ? text("TRAPPED")
                       : isWon                                            ? ""
                                                                          : dailyEvent::whyNotNow(look())}},
        .hasDot = isWon};
}

void showBlessings(Sheet& sheet) {
    const Value ids = Value::table();
    // `BuffStat` can hold blessings with a strength of 0, and ids for which the table has no name;
    // neither would give a sensible row. The heading below is left out if none remain.
    for (const auto& [id, strength] : crossTowerMod().role()["BuffStat"].fields())
        if (strength.number() > 0 && getTcCrossTowerBuff(id)["Name"]) ids.push(id);
    if (ids.size() > 0) sheet.heading(text("BLESSINGS"));
    sheet.rows(ids, [](const Value& id) { return blessingRow(id); });
}

void showDailyTask(Sheet& sheet) {
    constexpr int daily = CLASS_TASK_TYPE_CFG::CROSS_TOWER_SPECIAL_TASK_CLASSID;
    const Achievements tasks = towerAchievementMod().ofClass(daily);
    // The type is taken from the first row of the class, so this expects the class to hold a
    // single type. With no rows the type is empty, and the whole section is left out.
    const Value type = tasks.rows[1]["TaskType"];
    if (!type) return;
    const std::int64_t reached = tasks.reachedOf(type);
    // The step is chosen by what has been reached, so title, progress and awards all speak of the
    // same step and move on together.
    const auto step = towerAchievementMod().getTowerSpecialAchievementIndexCfg(double(reached));
    sheet.heading(text("DAILY_TASK"));
    sheet.row({.title = taskName(EventAchievements::getAchievementTaskTypeCfg(type, daily), step.count.integer()),
        .progress = {reached, step.count.integer()},
        .awards = step.awardList,
        .isDone = reached >= step.count.integer()});
}

// A move that opens no box lets the waiting popups go on by itself.
Done moved(const Done& done) {
    // The refresh hangs on the reply, not on the press, so popups don't come up before the move
    // has been answered.
    return dailyEvent::showing(look(), done.after([] { look().visit.refreshForcePopEvent(); }));
}

// Asks first if something is unfinished here.
Deed leaving(void (TowerMapMod::*move)(Reply)) {
    // Takes the move as a pointer to a method, so the automatic move and the stairs share one
    // check. The move is sent from within the callback and so doesn't go out before the check lets
    // it.
    return [move](const Done& done) {
        towerMapMod().checkHasCurAffairDict({}, true, [=] { (towerMapMod().*move)(moved(done)); });
    };
}

// What the automatic move deals with by itself: {affair class: 1 or 0}.
Row habitRow(const Value& affairClass) {
    const Value habits = crossTowerMod().role()["AffairAutoSetting"];
    const bool isPlayed = habits[affairClass.text()] == 1;
    const auto change = [=](Done done) {
        // The request takes the whole table and not one change, so the present habits are copied
        // and a single key is turned over: a class at 1 becomes 0, and the others go back as they
        // were. Working on a copy keeps the player's record untouched until the server has agreed.
        // `tableOr` covers a player who has no habits yet; a missing key counts as passed by, so
        // the first press sets 1.
        const Value changed = tableOr(habits.copy());
        changed.set(affairClass.text(), isPlayed ? 0 : 1);
        towerMapMod().setCrossTowerAutoSetting(changed, crossTowerMod().role()["OperationAutoSetting"], done);
    };
    return {.icon = affairIcon(affairClass),
        .title = filled(textsOf("CROSS_TOWER")["AFFAIRS"][affairClass][1]),
        .note = text(isPlayed ? "PLAYED" : "PASSED_BY"),
        .actions = {{shared("CHANGE"), change, Action::plain}}};
}

void showHabits(Sheet& sheet) {
    sheet.paragraph(text("HABITS"));
    // Bosses aren't in this list, so no habit can be set for them here.
    for (const int affairClass :
        {AFFAIR::PVE, AFFAIR::PVP, AFFAIR::CHEST, AFFAIR::BUFF, AFFAIR::FINGER_GUESS, AFFAIR::GAMBLE_STONE})
        sheet.row(habitRow(affairClass));
}

std::string whyNoAutoMove() {
    // The close of play is named before the trap, since getting out of the trap wouldn't help once
    // the day is over.
    if (const std::string closed = dailyEvent::whyNotNow(look()); !closed.empty()) return closed;
    return towerMapMod().checkCrossTowerIsInTrap() ? text("TRAPPED") : "";
}

void offerAutoMove(Sheet& sheet) {
    sheet.button(boxButton(text("AUTO_SETTINGS"), {.show = showHabits}));
    sheet.button(
        {.label = text("AUTO_MOVE"), .run = leaving(&TowerMapMod::crossTowerAutoMove), .refusal = whyNoAutoMove()});
}

void showNextSecret(Sheet& sheet) {
    // The result is a pair: the record of the boss in 1 and the floor in 2. The floor is shown
    // only if that boss really stands on it.
    const Value next = getSecretCurrentFloor(), floor = next[2];
    if (isFloorOfBoss(floor, next[1]["BossId"])) sheet.status(text("NEXT_SECRET"), amount(floor));
}

void showFloor(Sheet& sheet) {
    const Value own = crossTowerMod().role();
    TowerMapMod& map = towerMapMod();
    sheet.status(text("FLOOR"), amount(own["Floor"].integer(1)));
    sheet.status(text("STEP"), amount(own["Column"].integer(1)) + "/" + amount(map.region()["ColumnCount"]));
    dailyEvent::showPlay(sheet, look());
    showNextSecret(sheet);
    // Both lists go through the same `affairRow`, which finds out for itself whether an affair
    // lies ahead. An empty list gets no heading.
    for (const auto& [heading, affairs] : {std::pair("HERE", map.currentAffairs()), {"AHEAD", map.nextAffairs()}}) {
        if (affairs.size() > 0) sheet.heading(text(heading));
        sheet.rows(affairs, affairRow);
    }
    if (filter(towerGiftMod().getCrossTowerLimitGift(), TowerGiftMod::isOnOffer).size() > 0)
        sheet.button({text("GIFTS"), [] { crossTowerUi().createLimitCashGiftPopup(1); }, Action::plain});
    // At the stairs the way up takes the place of the automatic move and its settings, so the two
    // are never offered together.
    if (map.checkCrossTowerGoToNextFloor()) {
        sheet.paragraph(text("STAIRS"));
        sheet.button({.label = text("GO_UP"),
            .run = leaving(&TowerMapMod::gotoCrossTowerNextFloor),
            .refusal = dailyEvent::whyNotNow(look())});
    } else offerAutoMove(sheet);
    showBlessings(sheet);
    showDailyTask(sheet);
}

void fightMarked(const Value& mark, int fightType, const Done& done) {
    const Value id = mark["AffairId"];
    // `fightType` says whose fight it is: `ownMarked` for the player's own, `helping` for an
    // ally's. `showFight` is told about helping alone. The mark is captured because the list it
    // came from may have been fetched anew by the time of the reply.
    const Done fought = done.after(
        [mark, fightType](const Value& reply) { showFight(reply, mark, fightType == TowerAffairMod::helping); });
    // Marks of bosses do not follow a fight by themselves.
    if (mark["AffairClass"] == AFFAIR::BOSS)
        towerAffairMod().attackPveBoss(id, fightType, fought.thenFetch(), {}, done.thenFetch());
    else if (mark["AffairClass"] == AFFAIR::PVP)
        towerAffairMod().attackPvpPlayer(id, {}, fightType, fought, {}, done.thenFetch());
    else towerAffairMod().attackPveNpc(id, fightType, fought, {}, done.thenFetch());
}

Row markRow(const Value& mark, Action action) {
    return {.icon = Icon::player(mark),
        .title = affairName(mark),
        .detail = mark["NickName"].text(),
        .actions = {std::move(action)}};
}

// Own marks show the affair and who has helped, for the player knows whose they are; marks of
// allies go through `markRow` and show the face and name of the caller.
Row ownMarkRow(const Value& mark, Action action) {
    return {.icon = affairIcon(mark["AffairClass"]),
        .title = affairName(mark),
        .detail = dailyEvent::whoHelped(mark),
        .actions = {std::move(action)}};
}

Row ownFightRow(const Value& mark) {
    if (!TowerHelpMod::isOver(mark))
        return ownMarkRow(mark,
            dailyEvent::fightButton(look(), [mark](Done done) { fightMarked(mark, TowerAffairMod::ownMarked, done); }));
    // A fight that is over turns from a fight button into a claim. It goes through `moved`, so
    // waiting popups carry on after it.
    return ownMarkRow(mark, claimButton([mark](Done done) {
        towerAffairMod().takeTowerFightAwardInHelpBox(mark["AffairId"], moved(done), {}, mark["AffairClass"]);
    }));
}

Row alliedFightRow(const Value& mark) {
    const auto help = [mark](Done done) { fightMarked(mark, TowerAffairMod::helping, done); };
    return markRow(mark, dailyEvent::helpButton(look(), help, TowerHelpMod::canHelpInFight(mark)));
}

Row alliedTrapRow(const Value& mark) {
    const Value id = mark["AffairId"];
    const auto help = [id](Done done) { towerAffairMod().helpAlliesLeaveTrap(id, moved(done), done.thenFetch()); };
    return markRow(mark, dailyEvent::helpButton(look(), help, TowerHelpMod::canHelpInTrap(mark)));
}

void showMarks(Sheet& sheet) {
    // `allFights` gives one table with two lists, the player's own and the allies'. Traps are kept
    // apart and hold calls of allies here. Own fights come first, since rewards may be waiting
    // there.
    const Value fights = towerHelpMod().getCrossTowerMarkData(TowerHelpMod::allFights);
    sheet.whenEmpty(shared("NO_CALLS"));
    sheet.rows(fights["MyFightMarkList"], ownFightRow);
    sheet.rows(towerHelpMod().getCrossTowerMarkData(TowerHelpMod::traps), alliedTrapRow);
    sheet.rows(fights["AlliesFightMarkList"], alliedFightRow);
}

void fetchMarks(Done done) { towerHelpMod().getCrossTowerAssistList(TowerHelpMod::allFights, done); }
bool isHelpWanted() { return crossTowerMod().reds()["AssistRed"] || crossTowerMod().reds()["AssistAwardRed"]; }
}

void openSecondDialog() {
    towerGiftMod().autoCleanCrossTowerLimitGiftData();
    // Has to happen before the page opens. `eachSecond` takes any marks as a sign that they have
    // been fetched, so marks left from an earlier visit would make it work out the dot from old
    // data and override the server's flags.
    towerHelpMod().cleanCrossTowerMarkData();
    Page view =
        dailyEvent::viewPage(look(), {{text("FLOOR"), showFloor}, {shared("HELP"), showMarks, fetchMarks, isHelpWanted},
                                         dailyEvent::teamsTab(look(), towerTeamMod())});
    view.fetchOn = {helpPush};
    // The server's flags hold until the marks have been fetched.
    view.eachSecond = [] {
        // With no marks there is nothing to work the flags out from, so they are left alone. Once
        // marks are there, the check runs each second and lets the dot follow calls that run out
        // while the page is open.
        if (towerHelpMod().getCrossTowerMarkData().size() > 0) towerHelpMod().checkAlliesHelpDataRed();
    };
    open(std::move(view));
}
}
