// What a frame of the busiest screens costs: the boss activity's tree, lit and hung full, under its fireworks, and beside
// it the board of the board event, which is to cost no more.
#include "engine/Loop.h"
#include "engine/Window.h"
#include "engine/display/Stage.h"
#include "engine/files.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/session/login/LoginMod.h"
#include "practice/PracticeServer.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/ReusableActivityMainUi.h"
#include "scene/crossMonopoly/BoardView.h"
#include "sdkManager/SdkManager.h"
#include "start/game.h"

#include <benchmark/benchmark.h>
#include <cstdlib>

#include <unistd.h>

namespace {
constexpr double frameTime = 1000. / 60;
constexpr int treeTheme = 6, ornament = 21, ornaments = 150;

// Goes on in whole frames and so may run over: pass(20) advances two of them, 33 ms.
void pass(double ms) {
    for (; ms > 0; ms -= frameTime) loop().advance(frameTime);
}

void tap(Point at) {
    stage().touch(TouchEvent::began, at.x, at.y);
    stage().touch(TouchEvent::ended, at.x, at.y);
}

void logInForPractice() {
    practiceServer().court.state("Reusable").set("Theme", treeTheme);
    practiceServer().court.give(Value::list({Value::list({ITEMTYPE::REUSABLE_ACTIVITY_ITEM, ornament, ornaments})}));
    // Set before the game starts, so that requests sent through it from the start on are answered
    // by the practice server.
    sdkManager().distributeToGameServer = [](int action, Value fields, Reply answer) {
        practiceServer().request(action, fields, answer);
    };
    game::start();
    pass(2000);
    loginMod().handleLogin();
    pass(1000);
}

// Tells whether it did.
bool hangTheTreeFull() {
    constexpr Point tree{560, 330}, besideThePanel{20, 20};
    ReusableMod& mod = normalEdition().mod();
    mod.enterReusableActivityOutside(
        [&](const Value&) { mod.enterReusableActivity([](const Value&) { showReusableInside(normalEdition()); }); });
    // Gives the two nested requests time to be answered and the view time to open, ahead of the
    // first count.
    pass(1500);
    const std::int64_t before = mod.getItemNum(ornament);
    mod.setReusableActivityChooseTimes(10);
    // 15 rounds of ten ornaments each, the number chosen above; every round has two seconds to
    // play out before the second tap.
    for (int hung = 0; hung < ornaments; hung += 10) {
        tap(tree);
        pass(2000);
        tap(besideThePanel);
    }
    // True only if exactly 150 have left the store, so a tap that missed shows as a failure and
    // not as a cheaper frame.
    return mod.getItemNum(ornament) == before - ornaments;
}

// Under the lanterns and fireworks of a gift. Tells whether it opened.
bool openTheBoard() {
    constexpr int lanterns = 10;
    practiceServer().court.block("CrossMonopolyRole").merge({{"LapAwardType", 1}, {"GridId", 7}});
    crossMonopolyMod().enterCrossMonopolyScene([] {
        monopolyVisitMod().enterMonopolySecondDialog([](const Value&) { openView<crossMonopoly::BoardView>(); });
    });
    pass(1500);
    eventManager().dispatchEvent("get_vit_play_effect_with_push_3104_7", lanterns);
    return monopolyVisitMod().isAtRest();
}

void measureFrames(benchmark::State& state, bool (*open)()) {
    // The process number in the name keeps two runs at the same time out of each other's files.
    const auto documents = std::filesystem::temp_directory_path() / ("reusableBench" + std::to_string(getpid()));
    files::setRoot(Folder::documents, documents);
    // The last 0 leaves a value from outside as it is. The variable has to be set before the
    // window opens, as the driver reads it when it starts.
    setenv("LP_NUM_THREADS", "0", 0);    // drawing threads that wait for each other would count
    if (!window().isOpen()) window().open(Window::Kind::offscreen);
    logInForPractice();
    // After this the loop below runs no round, but the clean-up at the end is still reached.
    if (!open()) state.SkipWithError("the screen was not played");
    for (auto _ : state) {
        loop().advance(frameTime);
        window().draw(*stage().whole());
        window().present();
    }
    // Ended before the folder is removed, and before another benchmark logs in anew.
    registry::endProcess();
    std::filesystem::remove_all(documents);
}

void frameOfTheTreeUnderFireworks(benchmark::State& state) { measureFrames(state, hangTheTreeFull); }
void frameOfTheBoardUnderLanterns(benchmark::State& state) { measureFrames(state, openTheBoard); }
}

// Ten seconds, in which every firework goes off.
BENCHMARK(frameOfTheTreeUnderFireworks)->Iterations(600)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
// The processor time of all threads of the process is counted, not just that of the one that runs
// the loop.
BENCHMARK(frameOfTheBoardUnderLanterns)->Iterations(600)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
