/*
 * Runs one game of the feast on the screen. Lifting a finger sends a serve or a carving to the
 * server; the answer makes the same move on `line`, compares the two lines and queues in `show`
 * the steps that make it visible. So `line` and `hand` may be ahead of the picture until the queue
 * is empty, and plays are refused until then. When a request ends without an answer, the dish goes
 * back and the server's line is loaded in place of the screen's.
 */
#include "scene/manHanFeast/FeastView.h"

#include "engine/display/Stage.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "scene/manHanFeast/DishRow.h"
#include "scene/manHanFeast/FeastHud.h"
#include "scene/manHanFeast/FeastTable.h"
#include "scene/manHanFeast/ServingTray.h"
#include "scene/manHanFeast/feastShared.h"
#include "scene/page/LastMinutes.h"
#include "scene/page/boxes.h"
#include "ui/GameUi.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/playground.h"

#include <cmath>

using feast::DishLine, feast::Helping, feast::Outcome;
using feastScreens::FeastSound, feastScreens::play, feastScreens::text;

namespace {
Value itemOf(const Value& row) { return Value::list({ITEMTYPE::MATERIAL_ITEM, row["ItemId"]}); }
}

FeastView::FeastView(Feast& ofGame, const Value& onLevel)
    : View(stackPopup().newPopup()), game(ofGame), level(onLevel) {
    table = addPlayground(*group())->add<FeastTable>([this](const TouchEvent& event) { return touch(event); });
    hud = group()->add<FeastHud>(
        game, FeastHud::Taps{[this] { close(); }, [this] { newGame(); }, [this] { buyVitality(); },
                  [this](const Value& item) { help(item); }, [this](const Value& item) { return whyNoHelp(item); }});
    group()
        ->add<page::LastMinutes>([this] { return game.playTimes(); }, [this] { close(); })
        ->setXY(screenMiddle.x, 621);    // below the brook
    hear(game.edition.eventPrefix + std::string("man_han_feast_force_flash"),
        [this](const Value&) { takeServersLine(); });
    hear("__scene", [this](const Value&) { close(); });
    group()->onFrame([this](double ms) { pass(ms); });
    // During a show the game's numbers are already those of the settled play, so a refresh would
    // give away the result before its steps are seen.
    const auto tick = [this] {
        feastScreens::refillVitality(game);
        if (show.isOver()) hud->refresh();
    };
    group()->performWithDelay(1000, tick, 0);
    takeServersLine();
    // A level can be opened with its line already full. Without this the question would wait for
    // the next play, when `isReady` finds it.
    if (line.isFull()) lose();
}

// What the player does

bool FeastView::touch(const TouchEvent& event) {
    constexpr double overTheTray = 46;
    const Point at{event.x, event.y};
    // Within 46 points of the tray's middle there is no target, so lifting the finger there serves
    // nothing.
    const bool isOverTray = std::hypot(at.x - brook::tray.x, at.y - brook::tray.y) < overTheTray;
    const std::vector<Point> places = table->row->places();
    auto target = isOverTray ? std::nullopt : brook::aim(at, places);
    // The knife cuts a dish that is there, so the ghost moves from the gap to that dish.
    // `target->dish` is an index into the same `places` that were given to `aim`.
    if (target && knife) target->gap = places[std::size_t(target->dish)];
    if (event.phase == TouchEvent::began) stage().setFocus(event.target);
    if (event.phase == TouchEvent::began || event.phase == TouchEvent::moved) {
        if (isOverTray) table->tray->endAim();    // here the player changes his mind
        else table->tray->aim(at, target);
        return true;
    }
    // A cancelled touch comes here too: focus and dots must go before any of the returns below.
    stage().setFocus(nullptr);
    table->tray->endAim();
    // `isReady` is asked last because it may reload, prompt or open the end of the game, which a
    // touch without a target must not cause.
    if (event.phase != TouchEvent::ended || !target || !isReady()) return true;
    // The knife is laid down before the server answers, so after a refusal it has to be picked
    // again.
    if (const Value chosen = std::exchange(knife, {})) useHelping(chosen, target->dish);
    else serve(*target);
    return true;
}

// The gate before each serve and helping. An open request or a running show refuses silently; the
// other refusals also act on their cause. Staleness comes before fullness, since a stale line says
// nothing reliable about its length.
bool FeastView::isReady() {
    if (asking.isOpen() || !show.isOver()) return false;
    if (isStale) reload();
    else if (line.isFull()) lose();
    else if (const std::string closed = feastScreens::whyNotNow(game); !closed.empty()) uiCommon().prompt(closed);
    else return true;
    return false;
}

void FeastView::serve(const brook::Target& target) {
    if (game.shots.getVitInfo()["Remaining"].integer() < 1) return buyVitality();
    const auto dish = int(hand[1].integer());
    play(FeastSound::pours);
    // The flight takes its time in the queue while the request is under way. If it lasts 200 ms
    // and the answer comes after 50, the steps of the answer still begin when the dish has landed.
    show.wait(table->tray->serve(dish, target.stop));
    const auto settled = [=, this](const Value&) {
        // `line` changes at once, for `settle` compares it with the server's; the picture follows
        // after the flight. The row takes the dish in the same step in which the tray gives it up,
        // so it is neither missing nor seen twice.
        const Outcome outcome = line.serve(target.place, dish);
        show.then(0, [=, this] {
            table->row->insert(target.place, dish, target.stop);
            table->tray->giveUp();
        });
        settle(outcome, 0);
    };
    // Places count from 0 here and from 1 at the server: the first is sent as 1.
    game.shots.getShotBallResult(level, target.place + 1, answer(settled));
}

// The first reason that holds is told, and lacking the item comes before its limits. The limit on
// uses is not asked for in a cross game. A line of exactly `fannedBack` dishes is still too short
// to be moved.
std::string FeastView::whyNoHelp(const Value& item) const {
    const Value id = item["ItemId"], kind = item["Kind"];
    if (itemMod().getItemNum(ITEMTYPE::MATERIAL_ITEM, id) == 0)
        return page::common("LACK", {{"{name}", page::itemName(itemOf(item))}});
    if (!game.isCross && game.shots.getCheatItemCanUseTime(id) <= 0) return text("USED_UP");
    if (kind == int(Helping::vitality) && game.shots.isVitFull()) return text("VIT_MAX_TIP");
    if (kind == int(Helping::moveBack) && line.length() <= DishLine::fannedBack) return text("TOO_SHORT");
    return {};
}

void FeastView::help(const Value& item) {
    if (!isReady()) return;
    if (const std::string why = whyNoHelp(item); !why.empty()) return uiCommon().prompt(why);
    const Value id = item["ItemId"], kind = item["Kind"];
    // The knife sends nothing yet: it waits in `knife` until `touch` finds a dish for it, and a
    // second tap lays it down. The other helpings need no aim and ask for a confirmation instead.
    if (kind == int(Helping::carve)) {
        knife = knife ? Value() : item;
        return showState();
    }
    const Value effect = itemMod().getItemCfg(ITEMTYPE::MATERIAL_ITEM, id)["EffectDesc"];
    page::question({.title = page::itemName(itemOf(item)), .text = effect.text(), .confirm = whileOpen([=, this] {
                        // Asked again because the game may have closed, or the line changed, while
                        // the question stood open.
                        if (isReady()) useHelping(item, 0);
                    })});
}

void FeastView::useHelping(const Value& item, int place) {
    const auto settled = [=, this](const Value&) {
        const auto kind = Helping(item["Kind"].integer());
        play(kind == Helping::carve      ? FeastSound::cuts
             : kind == Helping::moveBack ? FeastSound::freezes
                                         : FeastSound::succeeds);
        // Both changes to `line` happen before `settle` compares it. Helpings other than the knife
        // pass an empty outcome, which has no runs to show.
        const Outcome outcome = kind == Helping::carve ? line.carve(place) : Outcome();
        settle(outcome, kind == Helping::moveBack ? line.moveBack(DishLine::fannedBack) : 0);
    };
    game.shots.getCheatResult({item["ItemId"], place + 1, level}, answer(settled));
}

void FeastView::newGame() {
    if (asking.isOpen() || !show.isOver()) return;
    page::question(
        {.title = text("NEW_GAME"), .text = text("ASK_NEW_GAME"), .confirm = whileOpen([this] { replay(); })});
}

void FeastView::replay() {
    // A confirmation that comes while a request is open is dropped, so one game is not begun
    // twice.
    if (!asking.isOpen()) game.shots.replayGame(level, answer([this](const Value&) { takeServersLine(); }));
}

void FeastView::buyVitality() {
    page::vitalityButton([&feast = game] { return feastScreens::vitalityOf(feast); }).run({});
}

// What the server says

// `pass` sees when the request has ended without an answer, by whatever road.
Reply FeastView::answer(Reply settled) {
    // Cleared when an answer comes, so a set flag without an open request tells `pass` that the
    // request has failed.
    awaitsServer = true;
    return asking.answer([this, settled](const Value& reply) {
        awaitsServer = false;
        settled(reply);
    });
}

void FeastView::pass(double ms) {
    if (awaitsServer && !asking.isOpen()) {
        awaitsServer = false;
        // Queued rather than called, so the dish turns back after its flight has ended and not in
        // the middle of it.
        show.then(0, [this] { table->tray->takeBack(); });
        reload();
    }
    show.advance(ms);
}

// After a refusal or a lost answer only the server knows whether the play has counted.
void FeastView::reload() {
    // A little longer than the 220 ms of the tray's `takeBack`, so the dish is home before the new
    // line replaces the picture.
    constexpr double returns = 240;
    isStale = true;
    const auto loaded = [this](const Value&) {
        isStale = false;
        show.then(returns, [this] { takeServersLine(); });
    };
    // This goes past `FeastView::answer`, so a failed load does not make `pass` load again on each
    // frame. `isStale` stays set, and the next play tries once more.
    game.shots.getSecondSceneData(level, asking.answer(loaded));
}

void FeastView::takeServersLine() {
    // Waiting steps belong to the old line and would insert or take away dishes in the new one. A
    // step may itself lead here, as it has left the queue before it runs.
    show.stop();
    table->tray->giveUp();
    line = DishLine(game.shots.getBallQuery());
    hand = game.getManHanFeastRoleDate()["FireList"];
    table->row->show(line.dishes());
    showState();
}

void FeastView::settle(const Outcome& outcome, int movedBack) {
    // The combo may push the line back further, on top of what a helping has done. This too must
    // come before the comparison, while the released dishes are let in after it.
    movedBack += line.moveBack(int(game.shots.getMoveBack(outcome.combo())));
    const Value released = game.shots.checkBallQueryAndGetAdd(line.field());
    if (!released) return;    // the server's line has been taken instead
    line.letIn(released);
    // Taken now, but the tray shows the new hand when `showResult` runs at the end of the queue.
    hand = game.getManHanFeastRoleDate()["FireList"];
    showRuns(outcome);
    if (movedBack > 0)
        show.then(180, [=, this] {
            play(FeastSound::freezes);
            table->row->moveBack(movedBack);
        });
    if (released.size() > 0) show.then(120, [=, this] { table->row->letIn(DishLine(released).dishes()); });
    show.then(160, [this] { showResult(); });
}

// What is shown

void FeastView::showRuns(const Outcome& outcome) {
    constexpr double toSee = 130, gapCloses = 340;
    const std::int64_t gain = game.shots.getShotBallScore();
    // A combo of 3 takes its runs away 130, 470 and 810 ms after the steps before it. The gain
    // rises once, from the last run; praise begins with the second. The steps copy the outcome, as
    // the caller's is gone when they run.
    for (int number = 1; number <= outcome.combo(); number++)
        show.then(number == 1 ? toSee : gapCloses, [=, this, run = outcome.runs[std::size_t(number - 1)]] {
            const Point at = table->row->takeAway(run);
            play(number == 1 ? FeastSound::cuts : FeastSound::rises);
            if (number == outcome.combo()) table->showGain(at, "+" + page::amount(gain));
            if (number > 1) table->showPraise(feastScreens::praise(number));
        });
}

void FeastView::showResult() {
    FeastShots& shots = game.shots;
    const Value role = game.getManHanFeastRoleDate();
    showState();
    // Reading the flag clears it, so one upgrade is celebrated once.
    if (std::exchange(shots.notices(level).upgradeFlag, false)) {
        play(FeastSound::succeeds);
        gameUi().showNewGettAwardEffect({.itemList = role["ScoreUpgrade"]["AwardList"]});
    }
    if (const auto overtaken = shots.getManHanFeastHistoryRank(); overtaken != FeastShots::Overtaking::nobody)
        table->showNews(overtaken == FeastShots::Overtaking::everybody
                            ? text("LEADS")
                            : text("OVERTAKEN", {{"{num}", role["OneRank"]}}));
    if (shots.getFirstGetSpecFood()) {
        shots.setFirstGetSpecFood(false);
        page::notice({.title = text("DELICACY"), .text = text("FIRST_DELICACY")});
    }
    if (!line.isFull()) return;
    play(FeastSound::freezes);
    // The pause lets the last dish be seen. Since the step is waiting, `isReady` refuses plays
    // meanwhile.
    show.then(700, [this] { lose(); });
}

void FeastView::showState() {
    const Value score = game.getManHanFeastRoleDate()["CurScore"];
    const int room = std::max(DishLine::most - line.length(), 0);
    // Before `show`, which hides or shows the dish in hand by whether the knife is held.
    table->tray->holdKnife(bool(knife));
    table->tray->show(int(hand[1].integer()), int(hand[2].integer()));
    table->showRoom(room);
    // The first case that holds wins: an aim in progress, then a game without score, then a line
    // near its end. With no room left there is no warning, as the game is lost.
    table->showHint(knife                                 ? text("AIM_KNIFE")
                    : score.integer() == 0                ? text("HOW_TO")
                    : room > 0 && room <= FeastTable::few ? text("NEAR_END", {{"{num}", room}})
                                                          : "");
    hud->refresh();
    hud->markHelping(knife["ItemId"]);
}

void FeastView::lose() {
    const Value role = game.getManHanFeastRoleDate();
    const std::string result =
        text("LOST", {{"{num}", page::amount(role["CurScore"])}, {"{best}", page::amount(role["HistoryMaxScore"])}});
    page::question({.title = text("GAME_OVER"),
        .text = result,
        .confirm = whileOpen([this] { replay(); }),
        .cancel = whileOpen([this] { close(); }),
        .confirmLabel = text("PLAY_AGAIN"),
        .cancelLabel = text("LEAVE")});
}
