/*
 * Builds an event page with two tabs: a board of cells that are turned for scrolls, and
 * achievements sorted by day. Nearly all state lives in the two mods behind draw() and
 * blissAchievementMod(); the functions here read it anew at each drawing and hand a Done to their
 * requests. A round begins with choosing its best award, and only then does the board appear. The
 * objects near the end register the page, its entrance and its invitation.
 */
#include "scene/blissActivity/blissActivityDialog.h"

#include "modules/games/blissActivity/BlissAchievementMod.h"
#include "modules/games/blissActivity/BlissNoticeMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/SceneManager.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "tools/time.h"

using namespace page;

namespace {
constexpr const char* dialog = "scene.blissActivity.blissActivityDialog";

BlissActivityMod& draw() { return blissActivityMod(); }
std::string text(Key key, const Value& values = {}) { return words("BLISSACTIVITY", key, values); }

// Scrolls that are left over in the award days would keep their dot for good.
bool canTurn() { return draw().getSecretScrollRed() && draw().getIsBlissActivityTime(); }

// An empty text means no refusal, so the result can be passed on as .refusal.
std::string ifOver() { return draw().getIsBlissActivityTime() ? "" : text("BLISS_TXT_ACTIVITY_IS_OVER"); }

void showBanner(Sheet& sheet) {
    // The event has two phases: while it is played the countdown runs to EndTime, and after that
    // to AwardEndTime.
    const bool isPlaying = draw().getIsBlissActivityTime();
    sheet.countdown(common(isPlaying ? "ENDS_IN" : "AWARDS_END_IN"),
        draw().getActivityTimeCfg()[isPlaying ? "EndTime" : "AwardEndTime"]);
    sheet.status(text("ROUND"), amount(draw().getCurrentRound()));
    sheet.status(text("SCROLLS"), amount(draw().getSecretScrollNum()));
}

Cell offerCell(int position) {
    const Value award = draw().getCurrentRoundAward(draw().getCurrentRound())[position];
    // Positions count from 1 and the request from 0: a tap on position 3 sends 2.
    const auto choose = [position](const Done& done) { draw().reqBlissSelectRoundAward(position - 1, done); };
    return {.icon = Icon::item(award), .label = itemName(award), .tap = choose, .refusal = ifOver()};
}

// One box shows both steps of the turn. The second is taken even if the page has gone meanwhile.
void turn(int cell, const Done& done) {
    // The request counts cells from 0, the page from 1. done is copied into the callback, which
    // can run after this function has returned.
    draw().reqUnlockGrid(cell - 1, [done](const Value& reply) {
        draw().setAddDebrisTaskCount();
        const Value awards = joined({reply["AllAwardList"], draw().getProgressFullAward()});
        // Asked after the reply, so that it tells of the round as this turn left it.
        const std::string news = draw().getCurrentAwardRoundEnd() ? text("ROUND_WON") : "";
        done.after([=] { awardBox({.text = news, .awards = awards}); })();
    });
}

Cell boardCell(int cell) {
    // A turned cell has a table as its entry and shows the first of its awards. Any other cell is
    // still hidden and can be tapped; the end of the event is then named as a refusal before a
    // lack of scrolls.
    if (const Value turned = draw().getCurrentDrawSituation()[cell]; turned.isTable())
        return {.icon = Icon::item(turned["AwardList"][1]), .label = itemName(turned["AwardList"][1]), .isDone = true};
    return {.icon = Icon::picture("mark_scroll"),
        .label = text("CELL", {{"{num}", cell}}),
        .tap = [cell](const Done& done) { turn(cell, done); },
        .refusal = !ifOver().empty()          ? ifOver()
                   : draw().getIsNoOpenGrid() ? text("NO_SCROLLS")
                                              : ""};
}

void showWinners(Sheet& sheet) {
    sheet.rows(blissNoticeMod().getNotices(), [](const Value& notice) {
        return Row{.title = notice["NickName"].text(),
            .detail = dateToString2(notice["Time"], DateForm::dateAndTime),
            .awards = notice["AwardList"]};
    });
}

void showWaysToScrolls(Sheet& sheet) {
    // With no purchases left the button says sold out, even if the event is over as well;
    // otherwise ifOver() decides.
    const std::int64_t left = draw().getLeftGoldBuyTimes();
    sheet.row({.icon = Icon::item(BlissActivityMod::getActivityUseProp()),
        .title = text("FOR_GOLD"),
        .note = common("LEFT", {{"{num}", left}}),
        .actions = {{.label = common("BUY"),
            .run = [](const Done& done) { draw().reqGoldBuyDenseVolume({}, done); },
            .refusal = left > 0 ? ifOver() : common("SOLD_OUT"),
            .cost = goldPrice(BlissActivityMod::getBlissGoldBuySecretScroll())}}});
    // The other two ways appear only if the mod lists them.
    for (const int way : {BlissActivityMod::giftShop, BlissActivityMod::cashGifts})
        if (containsId(draw().getPropAcquireList(), way))
            sheet.row({.icon = Icon::picture("mark_chest"),
                .title = text(way == BlissActivityMod::giftShop ? "IN_SHOP" : "IN_GIFTS"),
                .actions = {{.label = common("VIEW"),
                    .run =
                        [way](const Done& done) {
                            // Closes the box first, then goes to the other activity.
                            done.thenClose()();
                            draw().gotoActivity(way);
                        },
                    .refusal = ifOver()}}});
}

Row roundRow(std::int64_t round) {
    const auto state = draw().getRoundState(round);
    const Value won = draw().getAlreadyAfterAward(round), chosen = draw().getCurrentJewellery();
    // A past round shows what was won, the present one what was chosen, and a later one what it
    // offers. While nothing is chosen yet, best is empty and the present round falls back on its
    // offer too.
    const Value best = state == BlissActivityMod::past ? won : state == BlissActivityMod::present ? chosen : Value();
    const Value offered = state == BlissActivityMod::past ? Value() : draw().getCurrentRoundAward(round);
    return {.title = text("ROUND") + " " + amount(round),
        .detail = draw().getRoundIsJewellery(round) == 1 ? text("SUPER_ROUND") : "",
        .awards = best.size() > 0 ? Value::list({best}) : offered,
        .isDone = state == BlissActivityMod::past,
        .isMarked = state == BlissActivityMod::present};
}

// What the other cells of this round hide, the rare things first, and the best of the rounds before and after it.
void showRewards(Sheet& sheet) {
    const auto awardCell = [](const Value& award) { return Cell{Icon::item(award), itemName(award)}; };
    const auto [rare, plain] = draw().getCurrentRoundAwardNum();
    const auto [first, last] = draw().getPlayEffectRoundId();
    sheet.heading(text("BEST_OF_ROUNDS"));
    // Both ends are included: 3 to 5 gives three rows.
    for (std::int64_t round = first; round <= last; round++) sheet.row(roundRow(round));
    if (rare.size() + plain.size() > 0) sheet.heading(text("OTHER_CELLS"));
    sheet.cells(joined({rare, plain}), awardCell);
}

void showBoard(Sheet& sheet) {
    constexpr int mostCells = 100;
    showBanner(sheet);
    sheet.button(boxButton(text("GET_SCROLLS"), {.show = showWaysToScrolls}));
    sheet.button(boxButton(text("REWARDS"), {.show = showRewards}));
    sheet.button(boxButton(
        text("WINNERS"), {.show = showWinners, .fetch = [](Done done) { blissNoticeMod().reqNoticeData(done); }}));
    // Without a chosen award there is nothing to play for yet, so the sheet ends with the choice
    // and shows no board.
    const Value best = draw().getCurrentJewellery();
    if (best.size() == 0) {
        sheet.heading(text("CHOOSE_BEST"));
        return sheet.numberedCells(draw().getCurrentRoundAward(draw().getCurrentRound()).length(), offerCell);
    }
    sheet.status(text("NEXT_TURN"), amount(draw().getCurrentRoundNextConsumption().scrolls));
    // The longer of the two lists decides, so cells that have a cost but no entry yet are still
    // drawn: lengths of 4 and 25 give 25 cells. mostCells caps the number.
    const int cells = std::max(draw().getCurrentDrawSituation().length(), draw().getRoundCostSecretScroll().length());
    sheet.numberedCells(std::min(cells, mostCells), boardCell, BlissActivityMod::columns);
    sheet.row({.icon = Icon::item(best),
        .title = text("DEBRIS"),
        .progress = {draw().getCurrentFragmentAmount(), draw().getNextFragmentAmount()},
        .detail = text("HIDES", {{"{name}", itemName(best)}}),
        .awards = draw().getCurrentProgressAward()["AwardList"]});
}

Row achievementRow(const Value& task) {
    const BlissAchievementMod& achievements = blissAchievementMod();
    const std::int64_t claimed = achievements.getSubAchievementStatus(task);
    // The step after the last claimed one, but no further than the last: with 5 steps, 2 claimed
    // shows step 3, and 5 claimed stays at step 5. It indexes CountData and AwardList alike, so
    // the goal and the award belong together.
    const std::int64_t step = std::min<std::int64_t>(claimed + 1, task["CountData"].length());
    const Progress progress{achievements.getSubAchievementAchieveNum(task), task["CountData"][step].integer()};
    const Value kind = BlissAchievementMod::getBlissAchievementTaskTypeCfg(task["TaskType"], task["ClassId"]);
    const bool isOpen = BlissAchievementMod::getCurrentTaskDayIsUnlock(task["Day"]);
    // On a day that isn't open yet the row counts as ahead, whatever its progress. The claim sends
    // the number of steps already claimed, not the step shown.
    return taskRow(taskName(kind, progress.goal), progress, task["AwardList"][step],
        isOpen ? achievements.stateOf(task) : StepState::ahead,
        [=](const Done& done) { blissAchievementMod().reqGetAchieveCfgAward(task["TaskId"], claimed, done); });
}

void showDays(Sheet& sheet) {
    showBanner(sheet);
    // The first part of the pair holds the days, in the order in which they are drawn. Days to
    // come are listed too, under another heading.
    for (const Value& day : blissAchievementMod().getDealWellData().first.items()) {
        sheet.heading(
            text(BlissAchievementMod::getCurrentTaskDayIsUnlock(day) ? "DAY" : "LATER_DAY", {{"{num}", day}}));
        sheet.rows(blissAchievementMod().getcurrentDay(day), achievementRow);
    }
    sheet.button(
        claimAllButton([](const Done& done) { blissAchievementMod().reqGetOneKeyAchieveCfgAward(done.thenFetch()); },
            blissAchievementMod().getIsOneKeyGetAchievement().first));
}

Page drawPage() {
    // Shared, so that each copy of the callback sees the same time and a midnight is handled once.
    const auto lastSeen = std::make_shared<std::int64_t>(dataMod().getNowTime());
    const auto followDays = [lastSeen] {
        const std::int64_t now = dataMod().getNowTime();
        if (now <= *lastSeen) return;    // a sync has put the clock back: that midnight does not count twice
        // Stores the new time and tests the one before it. From 23:59:59 to 0:00:00 the earlier
        // time is no longer today, so a new day has begun: the gold purchases start afresh and the
        // achievements are asked for again. A gap of several days counts as one change.
        if (isToday(std::exchange(*lastSeen, now))) return;
        draw().resetLeftGoldBuyTimes();
        blissAchievementMod().reqEntranceAchieveCfg();
    };
    // The page stays open through the award days, longer than the board can be played; ifOver()
    // refuses the turns meanwhile. Leaving goes through closeActivityIsLastDay(), which is handed
    // the callback that leaves.
    return {.title = text("TITLE"),
        .tabs = {{text("BOARD"), showBoard, {}, canTurn},
            {common("ACHIEVEMENTS"), showDays, [](Done done) { blissAchievementMod().reqEntranceAchieveCfg(done); },
                [] { return draw().getBlissAchieveRed(); }}},
        .fetch = [](Done done) { draw().reqBlissEnterTBActivity(done); },
        .refreshOn = {"bliss_update_scroll_resource", "bliss_clear_mask_grid"},
        .isOver = [] { return !draw().getIsBlissAwardActivityTime(); },
        .dependsOn = [] { return Value(); },    // the page follows the days by itself
        .beforeLeaving = [](const Callback<>& leave) { draw().closeActivityIsLastDay(leave); },
        .eachSecond = followDays};
}

// Constructed as the program starts. dialog is a constant expression, so it is ready before any of
// these objects needs it.
const PageName name(dialog, drawPage);
// Stays visible through the award days. Its dot joins those of both tabs: an achievement, or a
// turn that can be made.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"BLISSACTIVITY", "TITLE"},
    .glyph = "glyph_cards",
    .order = 300,
    .scene = dialog,
    .isShown = [] { return draw().getIsBlissAwardActivityTime(); },
    .hasRedDot = [] { return draw().getBlissAchieveRed() || canTurn(); },
    .events = {"ui_update_bliss_btn_visible", "ui_update_bliss_visible_point"}});
// Unlike the entrance, it is due only while the event is played, and counts down to EndTime. The
// stored flag means that it should still be shown, hence the negation: wasShown = true stores
// false, and isDue() then fails.
const InvitationOf invitation({.name = "scrolls",
    .title = [] { return text("TITLE"); },
    .text = [] { return text("INVITATION"); },
    .until = [] { return draw().getActivityTimeCfg()["EndTime"]; },
    .awards = [] { return draw().getBlissPosterShowAward(); },
    .isDue = [] { return draw().getIsBlissActivityTime() && draw().getBlissPosterShowFlag(); },
    .setShown = [](bool wasShown) { draw().setBlissPosterShowFlag(!wasShown); },
    .accept = [] { sceneManager().goTo(dialog); }});
}

// leave runs on confirmation, so the caller shouldn't leave by itself after this call.
void blissActivityDialog::showFinishWarning(const Callback<>& leave) {
    question({.text = text("FINISH_WARNING"), .confirm = leave, .confirmLabel = text("LEAVE")});
}
