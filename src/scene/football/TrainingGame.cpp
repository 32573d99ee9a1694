/*
 * Runs the training as a chain of duels. nextDuel() reads the run and starts one, pass() moves it
 * on, and a tap or the timeout leads to endDuel(), which sends the outcome while the end is being
 * shown. When that show is over, goOn() goes to the award, the next duel or the question whether
 * to try again, depending on what has been answered. The variable time serves both the duel and
 * its end; which of them it measures depends on whether end is set.
 */
#include "scene/football/TrainingGame.h"

#include "engine/Loop.h"
#include "engine/display/shapes.h"
#include "scene/football/FootballUi.h"
#include "scene/football/footballTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/view/pieces.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/LastPress.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/playground.h"

using namespace football;
using footballPage::text;
using End = TrainingTrack::End;

namespace {
constexpr double secondsOf(End end) { return end == End::scored ? 3.2 : 1.15; }

// What a tap beside the band was.
const char* missAt(const Duel& duel, double time) { return duel.ringAt(time) > Duel::band ? "TOO_EARLY" : "TOO_LATE"; }

bool isInTheMiddle(const Duel& duel, double time) {
    // The inner 40 percent of the band to each side: with a halfBand() of 0.1, anything closer
    // than 0.04.
    return std::abs(duel.ringAt(time) - Duel::band) < duel.halfBand() * 0.4;
}
}

TrainingGame::TrainingGame(FootballTrainMod::Kind trainingKind)
    : kind(trainingKind), course(footballTrainMod().getRun()), duel(course.duel()) {
    track = addPlayground(*group())->add<TrainingTrack>();
    // The moment when the finger comes down counts.
    const auto whole = group()->add<TouchArea>(contentWidth, contentHeight);
    whole->setXY(screenMiddle.x, screenMiddle.y);
    whole->onTouch(meant([this](const TouchEvent& touch) {
        if (touch.phase == TouchEvent::began) tap();
        return true;
    }));
    // Added after the touch area, so that the back button lies above it.
    addBoard();
    goalShow = group()->add<GoalShow>();
    // The words are the same for the whole run, so they are set once; pass() shows them only after
    // the last duel is won.
    goalShow->announce(text("GOAL"), page::consortName(footballMod().getTrainInfo()["TrainNpcId"]));
    goalShow->y = -70;    // above the heads
    hear("football_train_player_server_error", [this](const Value&) { askServer(); });
    hear("__scene", [this](const Value&) { close(); });
    stackPopup().takeBackKey(group(), [this] { askToStop(); });
    group()->onFrame([this](double ms) { pass(ms); });
    // Last, because it draws on the track, the state group and the call made above.
    nextDuel();
}

void TrainingGame::addBoard() {
    constexpr float clockWidth = 420, y = 88;
    group()->add<Panel>("panel_tip", 560.f, 104.f)->setXY(screenMiddle.x, 60);
    clock = group()->add<ProgressBar>(clockWidth, 1);
    clock->setXY(screenMiddle.x, y);
    const auto glass = group()->add<Image>("glyph_hourglass");
    glass->setXY(screenMiddle.x - clockWidth / 2 - 24, y);
    glass->setScale(0.7f);
    state = group()->add<Group>();
    call = addText(*group(), {screenMiddle.x, 186}, "",
        {.size = 52,
            .colour = {255, 238, 190},
            .face = TextStyle::title,
            .outline = Colour{96, 38, 24},
            .outlineWidth = 4});
    group()->add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = [this] { askToStop(); }})->setXY(1076, 56);
}

// The nodes of the run, the hit points, and what the nodes that were passed will bring.
void TrainingGame::showRun(const TrainingRun& run, int passed, int hitPoints) {
    constexpr float row = 38, heartY = 44, apart = 38, iconY = 104, iconSide = 60;
    constexpr int mostHearts = 6;
    state->clear();
    const int nodes = run.nodes();
    // Up to ten nodes stand 48 apart, more are squeezed into 500: twenty stand 25 apart.
    const float room = std::min(48.f, 500.f / float(nodes));
    for (int node = 1; node <= nodes; node++) {
        // The present node is large and dimmed until it counts as passed.
        const bool isPresent = node == run.node() && node > passed;
        const auto star = state->add<Image>(node <= run.node() ? "star_on" : "star_off");
        star->setXY(screenMiddle.x + (float(node) - float(nodes + 1) / 2) * room, row);
        star->setScale(isPresent ? 1.15f : 0.72f);
        if (isPresent) star->brightness = 0.62f;
    }
    // Never fewer hearts than hit points, should the maximum be the lower number.
    const int most = std::max(int(footballTrainMod().getTrainGameMaxHp(run.node())), hitPoints);
    for (int point = 1; point <= std::min(most, mostHearts); point++)
        state->add<Image>(point <= hitPoints ? "heart_on" : "heart_off")->setXY(6 + float(point) * apart, heartY);
    float x = 50;
    for (const Value& each : FootballTrainMod::getAwardOfNode(kind).items()) {
        if (passed == 0) return;
        // The amount for one node times the nodes passed: 3 for each and 4 passed show 12.
        const Value soFar = Value::list({each[1], each[2], each[3].integer() * passed});
        page::addIcon(*state, {x, iconY}, iconSide, page::Icon::item(soFar));
        x += iconSide + 10;
    }
}

void TrainingGame::say(const std::string& words) {
    call->setText(words);
    // shownTime grows only in pass(), so a pause doesn't use up the time of the words.
    calledAt = shownTime;
}

// Time stands still while a box lies over the game.
bool TrainingGame::isPaused() const { return !stackPopup().isOnTop(*group()); }

void TrainingGame::nextDuel() {
    // Read anew for each duel, since the run changes with the answers of the server.
    course = footballTrainMod().getRun();
    if (course.isOver()) {    // the server ended it unseen
        page::notice({.text = text("RUN_OVER"), .closed = group()->whileAlive([this] { close(); })});
        return;
    }
    if (const std::string over = footballPage::whyNotNow(); !over.empty()) {
        Module::toast(over);
        hasEventEnded = true;
        // The run just read already counts the last duel. With end still set, passed() would add
        // the present node as well.
        end.reset();
        return stop();    // with what she has earned
    }
    duel = course.duel();
    time = 0;
    end.reset();
    isAnswered = false;
    track->meet(duel, course.node() == course.nodes());
    showRun(course, course.passed(), course.hitPoints());
    if (course.node() == 1) say(text("TAP_ON_BAND"));
}

void TrainingGame::pass(double ms) {
    constexpr double longestStep = 0.05, callLasts = 1.1;    // a game that was out of sight goes on where it was
    if (isPaused() || ending.isOpen()) return;
    // An answer opens the award box, which pauses the game before this line. Getting here means
    // that the request has ended without one.
    if (hasEventEnded) return close();    // nobody has answered
    loop().keepPace();
    const double seconds = std::min(ms / 1000, longestStep);
    shownTime += seconds;
    time += seconds;
    track->run(seconds);
    const double called = shownTime - calledAt;
    // Full until 0.25 seconds before the end, then fading: gone after 1.1 seconds, or 3.1 while
    // the first duel is on. The words start at 1.25 times their size and settle within a sixth of
    // a second.
    call->alpha = float(std::clamp((callLasts + (course.node() == 1 && !end ? 2 : 0) - called) * 4, 0., 1.));
    call->setScale(float(1 + 0.25 * std::max(0., 1 - called * 6)));
    if (end) {
        track->showEnd(*end, std::min(time / secondsOf(*end), 1.));
        if (*end == End::scored) goalShow->show(time - 0.45);
        // Called again with each picture until goOn() has something to go on with.
        if (time >= secondsOf(*end)) goOn();
        return;
    }
    track->showDuel(duel, time);
    clock->setRatio(1 - time / Duel::seconds, 0);
    if (time >= Duel::seconds) endDuel(FOOTBALL_TRAIN_STATUS::TIMEOUT, text("TOO_SLOW"));
}

void TrainingGame::tap() {
    constexpr double tooSoon = 0.35;    // a tap that was still meant for the duel before
    const bool isAlone = duel.breakAt(time) || time < tooSoon;
    if (end || isPaused() || isWaiting() || isAlone) return;
    if (!duel.isOpenAt(time)) return endDuel(FOOTBALL_TRAIN_STATUS::MISSED, text(missAt(duel, time)));
    endDuel(FOOTBALL_TRAIN_STATUS::PASSED, text(isInTheMiddle(duel, time) ? "BRILLIANT" : "PAST_HER"));
}

void TrainingGame::endDuel(int outcome, const std::string& words) {
    const bool hasPassed = outcome == FOOTBALL_TRAIN_STATUS::PASSED, isLast = course.node() == course.nodes();
    // Has to be read before time is set back to 0 for the end.
    const int timeLeft = Duel::timeLeftAt(time);
    end = !hasPassed ? End::caught : isLast ? End::scored : End::passed;
    time = 0;
    // Winning the last duel needs no call, because the goal show speaks then.
    if (!isLast || !hasPassed) say(words);
    footballTrainMod().trainPlayer(kind, outcome, timeLeft, trying.answer([this](const Value& reply) { take(reply); }));
}

void TrainingGame::take(const Value& reply) {
    // end is empty once the next duel has begun, and isAnswered is set if askServer() has already
    // settled this one.
    if (!end || isAnswered) return;    // of a try that was judged already
    isAnswered = true;
    award = reply["SoccerTrainAward"];
    const TrainingRun now = footballTrainMod().getRun();
    // An award means the run is over, so the hearts and nodes come from the course read before
    // this duel: none left if she was caught, and passed() counts the present node otherwise.
    if (!award) showRun(now, now.passed(), now.hitPoints());
    else showRun(course, passed(), *end == End::caught ? 0 : course.hitPoints());
}

// The show of a duel's end is over.
void TrainingGame::goOn() {
    if (isWaiting()) return;
    // The award is tested before isAnswered, as take() sets both. exchange() empties it so that it
    // is given only once.
    if (award) return showAward(std::exchange(award, {}));
    if (isAnswered) return nextDuel();
    // The request has ended without an answer. The question pauses the game, so it is asked once;
    // if asking the server fails too, the game comes back here.
    askToTryAgain();
}

// The try may have reached the server or not.
void TrainingGame::askServer() {
    // The answer is only marked as received. goOn() then calls nextDuel(), which reads where the
    // run really stands.
    if (isOpen()) footballTrainMod().getSoccerTrainData(syncing.answer([this](const Value&) { isAnswered = true; }));
}

void TrainingGame::askToTryAgain() {
    page::question({.text = text("NO_ANSWER"),
        .confirm = group()->whileAlive([this] { askServer(); }),
        .cancel = group()->whileAlive([this] { close(); }),
        .confirmLabel = text("TRY_AGAIN"),
        .cancelLabel = text("LATER")});
}

// Also the one whom she is just getting past.
int TrainingGame::passed() const { return end && *end != End::caught ? course.node() : course.passed(); }

void TrainingGame::askToStop() {
    if (isPaused() || isWaiting() || award) return;    // what comes next is due in a moment
    page::question({.text = text("STOP_ASK", {{"{num}", passed()}}),
        .confirm = group()->whileAlive([this] { stop(); }),
        .confirmLabel = text("STOP"),
        .cancelLabel = text("GO_ON")});
}

void TrainingGame::stop() {
    // While this is open pass() stands still. If no answer comes, the duel simply goes on, unless
    // the event has ended.
    footballTrainMod().endTrainGame(
        ending.answer([this](const Value& reply) { showAward(reply["SoccerTrainAward"]); }));
}

void TrainingGame::showAward(const Value& given) {
    // Reached from goOn() and from stop(). After the last duel is won end is still set, so
    // passed() equals the number of nodes and the run counts as won.
    page::notice({.title = text(passed() == course.nodes() ? "RUN_WON" : "RUN_OVER"),
        .text = text("PASSED", {{"{num}", passed()}, {"{all}", course.nodes()}}),
        .awards = given["AwardList"],
        .closed = group()->whileAlive([this] { close(); })});
    if (given["UnlockShopFlag"]) Module::toast(text("SHELF_OPENED"));
}

void FootballUi::trainingGame(int kind) { openView<TrainingGame>(FootballTrainMod::Kind(kind)); }
