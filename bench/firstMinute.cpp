// What a player feels first, frame by frame: the way into the palace, a new ruler's creation, tutorial, fight and taxes, and
// the first barbecue. `longest` is the longest frame in plain frames of the main screen, and the label tells it for each
// stretch. The goal: none above two. The program's first frame is left out, as nothing moves on the screen before it.
#include "configs/CfgManager.h"
#include "engine/Loop.h"
#include "engine/Window.h"
#include "engine/display/Stage.h"
#include "engine/files.h"
#include "frameWork.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/social/love/LoveBarbecueMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "practice/PracticeServer.h"
#include "scene/SceneManager.h"
#include "scene/barbecue/BarbecueView.h"
#include "start/game.h"
#include "ui/shown.h"

#include <benchmark/benchmark.h>
#include <cstdlib>

#include <unistd.h>

namespace {
constexpr double frameTime = 1000. / 60;

// One play from a fresh start, told stretch by stretch. Call enter first, then watch, press or
// touch in the order of play, and tell last, as it leaves for the main screen. Each play has a
// documents folder of its own process, which the destructor deletes.
class FirstMinute {
public:
    FirstMinute() {
        files::setRoot(Folder::documents, documents);
        setenv("LP_NUM_THREADS", "0", 0);    // drawing threads that wait for each other would count
        // The window outlives a play, so a later one in the same process finds it open.
        if (!window().isOpen()) window().open(Window::Kind::offscreen);
        playForPractice();
    }
    ~FirstMinute() {
        registry::endProcess();
        std::filesystem::remove_all(documents);
    }

    void enter() {
        game::start();
        ownWork(frameTime);
        watch("The title page", 2000);
        // The words are looked up in the game's texts, as press finds a button only by its exact
        // text.
        press(cfgManager().contents("LOGIN")["ENTER"].text(), 3000);
    }
    // Keeps the longest frame of the stretch. `begin` runs inside the first measured frame, so the
    // work that a tap sets off is counted. At least one frame passes, however small `ms` is.
    void watch(
        const std::string& name, double ms, const std::function<void()>& begin = [] {}) {
        double longest = ownWork(frameTime, begin);
        for (double passed = frameTime; passed < ms; passed += frameTime)
            longest = std::max(longest, ownWork(frameTime));
        stretches.emplace_back(name, longest);
    }
    // Taps the middle of the last text that reads exactly `words`. If there is none, the words are
    // noted and the play goes on with a tap outside the screen, at -1, -1. The failure is told
    // only at the end, by tell.
    void press(const std::string& words, double ms) {
        Point at{-1, -1};
        for (const auto& text : textsIn(*stage().whole()))
            if (text->text() == words) at = text->contentBounds().middle();
        if (at.x < 0) missing += " " + words;
        touch(at, words, ms);
    }
    // Finger down and up fall in the same frame, which is the first one watched.
    void touch(Point at, const std::string& name, double ms) {
        watch(name, ms, [=] {
            for (const auto phase : {TouchEvent::began, TouchEvent::ended}) stage().touch(phase, at.x, at.y);
        });
    }

    // If any words were missing, only the error is told, since the stretches then show some other
    // play. Otherwise the main screen gets a second to settle before the plain frame is measured,
    // the unit of all the numbers here.
    void tell(benchmark::State& state) {
        if (!missing.empty()) return state.SkipWithError(("nothing says" + missing).c_str());
        sceneManager().goTo("scene.placeMap.placeMapScene");
        for (int i = 0; i < 60; i++) loop().advance(frameTime);
        const double frame = plainFrame();
        // Longest first, so that front() below is the worst. Equal ones stay in the order of play.
        std::ranges::stable_sort(stretches, std::greater(), &Stretch::second);
        std::string label;
        // Stretches below a fifth of a plain frame are left out of the label. The ratio is cut,
        // not rounded: 1.239 reads 1.23.
        for (const auto& [name, longest] : stretches)
            if (longest > frame / 5) label += " " + name + " " + std::to_string(longest / frame).substr(0, 4) + ",";
        state.counters["longest"] = stretches.front().second / frame;
        state.counters["frame_ms"] = frame;
        state.SetLabel(label);
    }

private:
    using Stretch = std::pair<std::string, double>;    // and its longest frame, in ms
    const std::filesystem::path documents =
        std::filesystem::temp_directory_path() / ("firstBench" + std::to_string(getpid()));
    std::vector<Stretch> stretches;
    std::string missing;
};

// Leaps whenever the pointer shows the top floor, until the battle is over.
void winTheFirstFight(FirstMinute& minute) {
    constexpr Point anywhere{900, 300};
    constexpr float topFloor = 124;
    constexpr int mostFrames = 6000;
    for (int frame = 0; frame < mostFrames && !isShown("Victory"); frame++) {
        const auto pointer = shownImages("leap_pointer");
        // One millisecond is less than a frame, so this watches a single frame and then looks at
        // the pointer again. Each turn adds a stretch, so the same name can appear in the label
        // many times.
        if (pointer.empty() || pointer.front()->contentBounds().middle().y > topFloor) minute.watch("The fight", 1);
        else minute.touch(anywhere, "A leap", 100);
    }
}

void newRuler(benchmark::State& state) {
    constexpr Point throneHall{568, 456}, collect{216, 503};
    for (auto _ : state) {
        FirstMinute minute;
        // Must be done before the game starts and asks the server for the player, as the presses
        // below expect the screen for a new ruler.
        practiceServer().court.block("TbRole").remove("NickName");
        minute.enter();
        minute.press("Random", 500);
        minute.press("Begin your reign", 3000);
        // Each turn looks at what is shown: a fight comes first, then a "Go On", and otherwise a
        // tap on the throne hall, or on every fourth step on the taxes. The limit of 40 ends a
        // tutorial that is stuck, which is then reported as an error.
        for (int step = 1; step <= 40 && guideMod().isRunning(); step++) {
            if (!shownImages("leap_pointer").empty()) winTheFirstFight(minute);
            else if (isShown("Go On")) minute.press("Go On", 3000);
            else minute.touch(step % 4 == 0 ? collect : throneHall, "Step " + std::to_string(step), 3000);
        }
        if (guideMod().isRunning()) state.SkipWithError("the tutorial has not ended");
        minute.tell(state);
    }
}

void firstBarbecue(benchmark::State& state) {
    constexpr int barbecueId = 1;
    for (auto _ : state) {
        FirstMinute minute;
        minute.enter();
        minute.watch("The palace", 20000);
        // Handed over as the callback, so the view opens with what entering the room has given.
        const auto openGame = [](const Value& entered) { openView<barbecue::BarbecueView>(entered); };
        minute.watch("The cooks' room", 1000,
            [&] { loveBarbecueMod().enterGameRoom(lovePalaceMod().getShowPalaceId(), barbecueId, openGame); });
        minute.press("Ready", 3000);
        minute.press("Light the Fires", 20000);
        minute.tell(state);
    }
}
}

// The time reported by the library is that of the whole play, setup included. The results to read
// are the counters and the label.
BENCHMARK(newRuler)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK(firstBarbecue)->Iterations(1)->Unit(benchmark::kSecond);
