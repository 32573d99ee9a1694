// A player who taps, drags and backs out at random, all over the game, while replies come late, refuse or get lost.
#include "WalkTest.h"
#include "engine/Loop.h"
#include "engine/Timer.h"
#include "engine/display/Stage.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/resources.h"
#include "practice/PracticeServer.h"
#include "runtime/Runtime.h"
#include "scene/SceneManager.h"
#include "scene/placeMap/Entrance.h"
#include "sdkManager/SdkManager.h"
#include "tools/random.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/myWidget.h"

#include <random>

namespace {
// What a finger aims at: the texts that can be seen, and four times as often the buttons.
void findTargets(const DisplayPtr& shown, std::vector<DisplayPtr>& found) {
    if (!shown->isVisible || shown->alpha <= 0) return;
    if (dynamic_cast<Button*>(shown.get())) found.insert(found.end(), 4, shown);
    else if (dynamic_cast<Text*>(shown.get())) found.push_back(shown);
    else if (const auto* group = dynamic_cast<Group*>(shown.get()))
        for (const DisplayPtr& child : group->children()) findTargets(child, found);
}

void findPlaces(const Value& table, std::vector<std::pair<Value, Value>>& found) {
    for (const auto& [key, inside] : table.fields()) {
        if (key != "Stat") found.emplace_back(table, key);
        findPlaces(inside, found);
    }
}

// Many more seeds are worth a run after a larger change: RESTLESS_SEEDS=300 build/dev/tests --gtest_filter='*Restless*'
auto seeds(int usual) {
    const char* asked = std::getenv("RESTLESS_SEEDS");
    return testing::Range(1, 1 + (asked ? std::atoi(asked) : usual));
}

class RestlessPlayerTest : public WalkTest, public testing::WithParamInterface<int> {
protected:
    RestlessPlayerTest() {
        seedRandom(GetParam());
        sdkManager().distributeToGameServer = [this](int action, Value fields, Reply answer) {
            const int luck = isPoor ? below(100) : 100;
            const auto arrive = [=, this] {
                if (luck < 2) answer({});
                else if (luck < 6) answer(Court::refusal("Not now."));
                else if (isGarbled && luck < 50)
                    practiceServer().request(action, fields, [=, this](const Value& reply) { answer(garbled(reply)); });
                else practiceServer().request(action, fields, answer);
            };
            const double now = timer().uptime();
            lastArrival = std::max(lastArrival, now + (isPoor && below(3) == 0 ? below(1500) : 0));
            timer().performWithDelay(lastArrival - now, arrive, 1, Timer::Owner::framework);
        };
    }

    int below(std::size_t limit) { return int(dice() % limit); }
    Point anywhere() { return {float(below(1136)), float(below(640))}; }

    // Some fields of a reply are missing, of another type or extreme.
    Value garbled(const Value& reply) {
        const Value oddities = Value::parse(R"([null, true, false, 0, -1, 0.5, 2147483648, -9223372036854775807, 1e300,
            "", "text", "9999-12-31 23:59:59", [], [[]], [7, 7], {"5000000": 1}, {"a": {}}])");
        const Value changed = reply.copy();
        std::vector<std::pair<Value, Value>> places;
        findPlaces(changed, places);
        for (int changes = 1 + below(1 + places.size() / 4); changes > 0 && !places.empty(); changes--) {
            const auto& [table, key] = places[below(places.size())];
            table.set(key, oddities[1 + below(oddities.length())].copy());
        }
        return changed;
    }

    // The player keeps coming back to the palace to try another.
    void play() {
        court().state("Reusable").set("Theme", GetParam() % 6 + 1);
        enter(std::array{"en", "th-la", "vi-vn", "ru-ru"}[GetParam() % 4]);
        isPoor = true;
        for (int step = 0; step < 900 && (isGarbled || reports.empty()); step++) {
            if (step % 60 == 0) goElsewhere();
            fidget();
        }
        isPoor = false;
        passTime(10000);
    }

    static void leaveAll() {
        for (int box = 0; box < 6; box++) stackPopup().closeTopPopup();
        sceneManager().goTo("scene.placeMap.placeMapScene");
    }

    // A third of all pages lie behind the hub.
    void goElsewhere() {
        if (!runtime().alreadyLogin) return;
        leaveAll();
        if (below(3) == 0) return crossSetMod().openCrossSetDialog();
        const Entrance& entrance = allEntrances()[below(allEntrances().size())];
        if (entrance.isThere() && entrance.lock().empty()) entrance.enter();
    }

    void fidget() {
        const int whim = below(100);
        if (whim < 70) tapSomething();
        else if (whim < 88) tapAt(anywhere().x, anywhere().y);
        else if (whim < 96) drag(anywhere(), anywhere());
        else stackPopup().closeTopPopup();
        if (below(400) == 0) loop().advance(below(8) * 3600e3);    // the phone is put aside, and events end meanwhile
        passTime(below(4) == 0 ? 0 : below(500));
    }

    // Mostly on the screen that lies on top.
    void tapSomething() {
        std::vector<DisplayPtr> targets;
        const auto& layers = stage().root()->children();
        for (auto layer = layers.rbegin(); layer != layers.rend() && targets.size() < 4; ++layer)
            findTargets(*layer, targets);
        if (targets.size() < 4 || below(5) == 0) findTargets(stage().whole(), targets);
        if (!targets.empty()) tap(*targets[below(targets.size())]);
    }

    std::mt19937 dice{unsigned(GetParam())};
    bool isPoor = false, isGarbled = false;
    double lastArrival = 0;
};
}

TEST_P(RestlessPlayerTest, BreaksNothingAndOwnsWhatTheServerSays) {
    play();
    for (const int type : {ITEMTYPE::SILVER, ITEMTYPE::FOOD, ITEMTYPE::SOLDIER, ITEMTYPE::GAME_GOLD})
        EXPECT_EQ(itemMod().getItemNum(type, 0), court().count(type, 0)) << resourceOf(type);
    for (const Value& item : court().block("TbItem").items())
        EXPECT_EQ(itemMod().getItemNum(item["ItemType"], item["ItemId"]), item["Count"].integer()) << item.json();
    enter();
}

// Whatever he did in an event, he stands in its ranking where his score belongs, and everywhere at the same place.
TEST_P(RestlessPlayerTest, HasOneRankInEachEvent) {
    struct Event {
        const char* name;
        std::vector<const char*> way = {"Ranking"};
        bool isInHub = true;
    };
    const Event events[] = {{"Island"}, {"Fortune Board"}, {"Celadon Kiln"}, {"Tower Climb"},
        {"Conquest", {"Rewards", "Ranking"}}, {"Rehearsal"}, {"Fishing"}, {"Match Three"}, {"Football"}, {"Team Climb"},
        {"Imperial Feast", {"Total Score"}}, {"Queen's Jewellery", {"Total Score"}}, {"Naadam"},
        {"Patrol", {"Rewards", "Ranking"}}, {"Academy Contest", {"Rewards", "Ranking"}},
        {"Sea Trade", {"Ranking"}, false}, {"Tea Garden", {"Ranking"}, false}, {"Hunt", {"Ranking"}, false},
        {"Ruins", {"Ranking"}, false}, {"Tournament", {"Ranking"}, false}, {"Talent Showdown"}, {"City Siege"}};
    const auto come = [this](const Event& event) {
        passTime(3000);
        if (runtime().alreadyLogin) leaveAll();
        if (sees("Play On")) press("End");    // a game of football
        visit(event.isInHub ? "Cross-Server" : event.name);
        if (event.isInHub) press(event.name);
        while (sees("OK")) press("OK");
    };
    court().block("TbRole").set("NickName", "Ann");
    for (const Event& event : events)
        for (int visits = 0; visits < 3; visits++) {
            come(event);
            for (int taps = 0; taps < 25; taps++) {
                tapSomething();
                passTime(below(500));
            }
        }
    for (const Event& event : events) {
        SCOPED_TRACE(event.name);
        come(event);
        for (const char* tab : event.way) press(tab);
        EXPECT_TRUE(sees("Not ranked") || sees("Ann"));
        expectOwnsWhatTheServerSays();
    }
}

INSTANTIATE_TEST_SUITE_P(Seeds, RestlessPlayerTest, seeds(2));

using RestlessPlayerOnBadServerTest = RestlessPlayerTest;

// What the client cannot use it reports and passes over. It must not crash or freeze, and must log in again.
TEST_P(RestlessPlayerOnBadServerTest, ComesThrough) {
    Value::onMisuse = [](const char*) {};
    isGarbled = true;
    play();
    enter();
    reports.clear();
}

INSTANTIATE_TEST_SUITE_P(Seeds, RestlessPlayerOnBadServerTest, seeds(2));
