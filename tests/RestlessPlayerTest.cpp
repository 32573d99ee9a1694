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
#include "practice/paths.h"
#include "practice/standings.h"
#include "runtime/Runtime.h"
#include "scene/SceneManager.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "sdkManager/SdkManager.h"
#include "tools/random.h"
#include "topLayer.h"
#include "ui/widgets/FullScreen.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/myWidget.h"

#include <random>
#include <set>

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

    struct Way {
        std::string name;
        std::function<bool()> open;    // false if it is closed
    };

    // To each feature of the main screen and to each event of the hub.
    std::vector<Way> waysToPages() {
        const auto come = [this](const std::function<void()>& enterPage) {
            passTime(3000);
            if (runtime().alreadyLogin) leaveAll();
            passTime(600);
            if (!isAtPalace()) enter();    // the couplets are only left by their own button
            enterPage();
            passTime(600);
            for (int boxes = 0; boxes < 5 && onTop<FullScreen>().empty() && !isAtPalace(); boxes++) back();
            return !isAtPalace();
        };
        std::vector<Way> ways;
        for (const Entrance& entrance : allEntrances())
            ways.push_back({entrance.name(), [come, &entrance] {
                                return entrance.isThere() && entrance.lock().empty() && come([&] { entrance.enter(); });
                            }});
        for (const auto& [type, name] : page::textsOf("CROSS_SET")["NAME"].fields())
            ways.push_back({name.text(), [this, come, event = name.text()] {
                                return come([&] {
                                    visit("Cross-Server");
                                    told = rankBelow(event);
                                    press(event);
                                });
                            }});
        return ways;
    }

    // Under the event's name, as in "Running, rank 3"; "" if it does not tell.
    static std::string rankBelow(const std::string& event) {
        const std::string before = " rank ";
        std::string told;
        search([&] {
            const auto texts = onTop<Text>();
            const auto name = std::ranges::find(texts, event, &Text::text);
            if (texts.end() - name < 2) return false;
            told = name[1]->text();
            return true;
        });
        const std::size_t at = told.find(before);
        return at == told.npos ? "" : told.substr(at + before.size());
    }

    // His deeds bring him past the next of his rivals.
    void overtakeSome(const Value& standing) {
        const auto [table, key] = practicePaths::placeIn(court().account(), standing["Score"].text());
        const Value rivals = standing["Rivals"], next = rivals[1 + below(rivals.size())][2];
        table.set(key, std::max(table[key].integer(), next.integer() + 1));
        practiceStandings::update(court());
    }

    // On each tab, and in the boxes to which a ranking leads. Gives how many there were.
    int lookAtRankings() {
        int rankings = lookAtTab();
        for (const auto& tab : onTop<ActivityTab>()) {
            if (tab->isRemoved() || textsIn(*tab).empty()) continue;
            tapInSight(*textsIn(*tab).front());
            rankings += lookAtTab();
        }
        return rankings;
    }

    bool noteRank() {
        const auto texts = onTop<Text>();
        const auto label = std::ranges::find(texts, page::common("MY_RANK"), &Text::text);
        if (texts.end() - label < 2) return false;
        ranks.insert(label[1]->text());
        return true;
    }

    int lookAtTab() {
        const DisplayPtr here = topLayers().front();
        const bool isHere = noteRank();
        int rankings = isHere;
        std::set<std::string> ways;
        for (const auto& text : onTop<Text>())
            if (around<Button>(*text) && !around<ActivityTab>(*text) &&
                (isHere || text->text().find("Rank") != std::string::npos))
                ways.insert(text->text());
        expectOwnsWhatTheServerSays();
        for (const std::string& way : ways) {
            SCOPED_TRACE(way);
            if (!sees(way)) continue;
            press(way);
            passTime(300);
            rankings += noteRank();
            expectOwnsWhatTheServerSays();
            for (int steps = 0; steps < 5 && topLayers().front() != here && !isAtPalace(); steps++) back();
        }
        return rankings;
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
    std::string told;               // the player's rank, by the hub
    std::set<std::string> ranks;    // and by the page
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

// Whatever he did, he stands in each ranking where his score belongs, and everywhere at the same place.
TEST_P(RestlessPlayerTest, HasOneRankOnEveryPage) {
    court().block("TbRole").set("NickName", "Ann");
    enter();
    const std::vector<Way> ways = waysToPages();
    for (const Way& way : ways)
        for (int visits = 0; visits < 2 && way.open(); visits++)
            for (int taps = 0; taps < 25; taps++) {
                tapSomething();
                passTime(below(500));
            }
    passTime(3000);
    for (const auto& [name, standing] : court().state("Standings").fields()) overtakeSome(standing);
    passTime(95'000);    // the syncs come round
    int rankings = 0;
    for (const Way& way : ways) {
        SCOPED_TRACE(way.name);
        told = "";
        ranks.clear();
        if (way.open()) rankings += lookAtRankings();
        EXPECT_TRUE(told.empty() || ranks.contains(told))
            << "the list of events says rank " << told << ", and this page " << testing::PrintToString(ranks);
    }
    EXPECT_GT(rankings, 60);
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
