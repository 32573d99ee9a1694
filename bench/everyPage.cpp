// What the screens cost beyond their drawing: every entrance, every event of the hub and each of their tabs, opened and
// left at rest. All is told in plain frames of the main screen, in processor time of the game's own thread, each for the
// worst page: `first` and `opening` are the longest frame while one opens for the first time and later, `second` the
// longest at rest, when each looks after its countdowns, and `rest` their mean. The label names the worst pages, and how
// many miss the goal: no frame longer than a plain one, and a tenth of one at rest.
#include "engine/Loop.h"
#include "engine/Window.h"
#include "engine/display/Stage.h"
#include "engine/files.h"
#include "enlarged.h"
#include "frameWork.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/session/login/LoginMod.h"
#include "practice/PracticeServer.h"
#include "practice/alliance.h"
#include "runtime/Runtime.h"
#include "scene/SceneManager.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "scene/season/crossActivities.h"
#include "start/game.h"
#include "topLayer.h"
#include "ui/widgets/NewTabPanel.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/StackPopup.h"

#include <benchmark/benchmark.h>
#include <cstdlib>

#include <unistd.h>

namespace {
constexpr double frameTime = 1000. / 60;
constexpr int rounds = 3;

void pass(double ms) {
    for (; ms > 0; ms -= 50) loop().advance(50);
}

// What a tap on them shows is a page of its own.
std::vector<DisplayPtr> tabsOnTop() {
    std::vector<DisplayPtr> tabs;
    for (const auto& tab : onTop<ActivityTab>()) tabs.push_back(tab);
    for (const auto& panel : onTop<TabPanel>())
        for (const DisplayPtr& child : panel->children())
            if (const auto* button = dynamic_cast<const Group*>(child.get());
                button && std::ranges::any_of(button->children(),
                              [](const DisplayPtr& part) { return bool(std::dynamic_pointer_cast<RedDot>(part)); }))
                tabs.push_back(child);
    return tabs;
}

struct Work {
    double opening = 0, second = 0, rest = 0;    // ms
};

class Visits {
public:
    explicit Visits(bool isLarge) {
        files::setRoot(Folder::documents, documents);
        setenv("LP_NUM_THREADS", "0", 0);    // drawing threads that wait for each other would count
        if (!window().isOpen()) window().open(Window::Kind::offscreen);
        practiceServer().court.block("TbRoleDungeon").set("Progress", 40101);    // travels begin in the fourth chapter
        practiceAlliance::passDays(practiceServer().court, 4);                   // to the siege of Hetu Ala
        if (isLarge) enlarge(practiceServer().court);
        playForPractice();
        arrive();
    }
    ~Visits() {
        registry::endProcess();
        std::filesystem::remove_all(documents);
    }

    double plainFrame() {
        goHome();
        return ::plainFrame();
    }

    void visitAll() {
        for (int round = 0; round < rounds; round++) {
            goHome();
            measure("The main screen", [] {});
        }
        for (const Entrance& entrance : allEntrances()) visit(entrance.name(), [&] { entrance.enter(); });
        for (const auto& [activityType, name] : page::textsOf("CROSS_SET")["NAME"].fields())
            if (const auto way = crossActivityEntry(activityType))
                visit("Cross-Server " + name.text(),
                    [&, type = activityType] { way->go([] {}, crossSet::runningEvent(type)); });
    }

    using Ranking = std::vector<std::pair<double, std::string>>;    // the worst page first

    Ranking sorted(double Work::*kind, bool isOfFirstVisit) const {
        Ranking all;
        for (const auto& [name, seen] : pages) {
            std::vector<double> times;
            for (const Work& work : seen) times.push_back(work.*kind);
            all.emplace_back(isOfFirstVisit ? times.front() : median(times), name);
        }
        std::ranges::sort(all, std::greater());
        return all;
    }
    std::size_t count() const { return pages.size(); }

private:
    static double median(std::vector<double> values) {
        std::ranges::sort(values);
        return values[values.size() / 2];
    }

    void arrive() {
        if (runtime().alreadyLogin) loginMod().handleLogout();
        game::start();
        pass(2000);
        loginMod().handleLogin();
        pass(90000);    // until every sync has come
    }

    void goHome() {
        for (int i = 0; i < 10 && !isAtPalace(); i++) {
            stackPopup().closeTopPopup();
            pass(250);
        }
        if (!isAtPalace()) arrive();
        pass(1000);
    }

    void visit(const std::string& name, const std::function<void()>& go) {
        for (int round = 0; round < rounds; round++) {
            goHome();
            measure(name, go);
            const std::size_t tabs = tabsOnTop().size();
            for (std::size_t i = 0; i < tabs; i++)
                if (const auto shown = tabsOnTop(); i < shown.size())
                    measure(name + ", tab " + std::to_string(i + 1), [&] {
                        bringIntoSight(*shown[i]);
                        const Point at = shown[i]->contentBounds().middle();
                        for (const auto phase : {TouchEvent::began, TouchEvent::ended})
                            stage().touch(phase, at.x, at.y);
                    });
        }
    }

    void measure(const std::string& name, const std::function<void()>& go) {
        Work work{.opening = ownWork(frameTime, go)};
        for (const double ms : {frameTime, frameTime, frameTime, frameTime, 50., 50., 100., 100., 100.})
            work.opening = std::max(work.opening, ownWork(ms));
        pass(1000);
        constexpr int frames = 60;    // a second, in which each page looks after its countdowns once
        for (int i = 0; i < frames; i++) {
            const double own = ownWork(frameTime);
            work.second = std::max(work.second, own);
            work.rest += own / frames;
        }
        pages[name].push_back(work);
    }

    const std::filesystem::path documents =
        std::filesystem::temp_directory_path() / ("pagesBench" + std::to_string(getpid()));
    std::map<std::string, std::vector<Work>> pages;
};

void everyPage(benchmark::State& state) {
    for (auto _ : state) {
        Visits visits(state.range() == 1);
        const double frame = visits.plainFrame();
        visits.visitAll();
        state.counters["pages"] = double(visits.count());
        state.counters["frame_ms"] = frame;
        std::string label;
        const auto tell = [&](const std::string& title, double goal, const Visits::Ranking& pages) {
            constexpr std::size_t told = 10;
            const auto isOver = [&](const auto& page) { return page.first > goal * frame; };
            state.counters[title] = pages.front().first / frame;
            label += title + " misses its goal on " + std::to_string(std::ranges::count_if(pages, isOver)) + ":";
            for (std::size_t i = 0; i < std::min(told, pages.size()); i++)
                label += " " + pages[i].second + " " + std::to_string(pages[i].first / frame).substr(0, 4) + ",";
            label.back() = '\n';
        };
        tell("first", 1, visits.sorted(&Work::opening, true));
        tell("opening", 1, visits.sorted(&Work::opening, false));
        tell("second", 1, visits.sorted(&Work::second, false));
        tell("rest", 0.1, visits.sorted(&Work::rest, false));
        state.SetLabel(label);
    }
}
}

BENCHMARK(everyPage)->ArgName("large")->Arg(0)->Arg(1)->Iterations(1)->Unit(benchmark::kSecond);
