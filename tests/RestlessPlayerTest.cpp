// A player who taps, drags and backs out at random, all over the game, while replies come late, refuse or get lost.
#include "RestlessFinger.h"
#include "WalkTest.h"
#include "engine/Loop.h"
#include "engine/Timer.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/resources.h"
#include "practice/PracticeServer.h"
#include "runtime/Runtime.h"
#include "scene/placeMap/Entrance.h"
#include "sdkManager/SdkManager.h"
#include "tools/random.h"
#include "ui/widgets/StackPopup.h"

namespace {
// Lists each field at every depth as its table and its key. The key "Stat" is never a place to
// change, but what lies inside it is searched. The pairs refer to the tables themselves, so a
// `set` on one shows in the whole.
void findPlaces(const Value& table, std::vector<std::pair<Value, Value>>& found) {
    for (const auto& [key, inside] : table.fields()) {
        if (key != "Stat") found.emplace_back(table, key);
        findPlaces(inside, found);
    }
}

class RestlessPlayerTest : public WalkTest, public testing::WithParamInterface<int> {
protected:
    RestlessPlayerTest() {
        // The same seed feeds the client's random numbers and the finger, so a failing seed can be
        // played again.
        seedRandom(GetParam());
        sdkManager().distributeToGameServer = [this](int action, Value fields, Reply answer) {
            // Of 100 poor requests about 2 get an empty answer and 4 a refusal; with `isGarbled`
            // another 44 get a changed reply. The value 100 passes all these limits, so the server
            // answers plainly.
            const int luck = isPoor ? below(100) : 100;
            const auto arrive = [=, this] {
                if (luck < 2) answer({});
                else if (luck < 6) answer(Court::refusal("Not now."));
                else if (isGarbled && luck < 50)
                    practiceServer().request(action, fields, [=, this](const Value& reply) { answer(garbled(reply)); });
                else practiceServer().request(action, fields, answer);
            };
            const double now = timer().uptime();
            // Replies keep the order of their requests. If one sent at 1000 is held back until
            // 1900, one sent at 1100 without delay also waits until 1900.
            lastArrival = std::max(lastArrival, now + (isPoor && below(3) == 0 ? below(1500) : 0));
            timer().performWithDelay(lastArrival - now, arrive, 1, Timer::Owner::framework);
        };
    }

    int below(std::size_t limit) { return finger.below(limit); }
    Point anywhere() { return {float(below(1136)), float(below(640))}; }

    // Some fields of a reply are missing, of another type or extreme.
    Value garbled(const Value& reply) {
        const Value oddities = Value::parse(R"([null, true, false, 0, -1, 0.5, 2147483648, -9223372036854775807, 1e300,
            "", "text", "9999-12-31 23:59:59", [], [[]], [7, 7], {"5000000": 1}, {"a": {}}])");
        const Value changed = reply.copy();
        std::vector<std::pair<Value, Value>> places;
        findPlaces(changed, places);
        // With 8 places this makes 1 to 3 changes. A later one may hit the same place again, or
        // one inside a table already replaced.
        for (int changes = 1 + below(1 + places.size() / 4); changes > 0 && !places.empty(); changes--) {
            const auto& [table, key] = places[below(places.size())];
            // Indices of a list start at 1, hence the 1 added to the dice.
            table.set(key, oddities[1 + below(oddities.length())].copy());
        }
        return changed;
    }

    // The player keeps coming back to the palace to try another.
    void play() {
        // Seed 5 gives theme 6 and the language at index 1, "th-la".
        court().state("Reusable").set("Theme", GetParam() % 6 + 1);
        enter(std::array{"en", "th-la", "vi-vn", "ru-ru"}[GetParam() % 4]);
        // Only now, as `enter` expects to reach the main screen.
        isPoor = true;
        // Stops at the first report, except on garbled replies, where reports are expected.
        for (int step = 0; step < 900 && (isGarbled || reports.empty()); step++) {
            if (step % 60 == 0) goElsewhere();
            fidget();
        }
        isPoor = false;
        // Replies are held back less than 1500 ms, so the late ones are in before a test compares.
        passTime(10000);
    }

    // A third of all pages lie behind the hub.
    void goElsewhere() {
        // A random tap may have logged out; then the finger just goes on where it is.
        if (!runtime().alreadyLogin) return;
        RestlessFinger::leaveAll();
        if (below(3) == 0) return crossSetMod().openCrossSetDialog();
        const Entrance& entrance = allEntrances()[below(allEntrances().size())];
        if (entrance.isThere() && entrance.lock().empty()) entrance.enter();
    }

    void fidget() {
        const int whim = below(100);
        if (whim < 70) finger.tapSomething();
        else if (whim < 88) tapAt(anywhere().x, anywhere().y);
        else if (whim < 96) drag(anywhere(), anywhere());
        else stackPopup().closeTopPopup();
        if (below(400) == 0) loop().advance(below(8) * 3600e3);    // the phone is put aside, and events end meanwhile
        // One step in four passes no time, so the next tap comes before anything could answer the
        // last.
        passTime(below(4) == 0 ? 0 : below(500));
    }

    RestlessFinger finger{GetParam()};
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
    // Logs in once more to show that the play left a client that can start anew.
    enter();
}

INSTANTIATE_TEST_SUITE_P(Seeds, RestlessPlayerTest, restlessSeeds(2));

using RestlessPlayerOnBadServerTest = RestlessPlayerTest;

// What the client cannot use it reports and passes over. It must not crash or freeze, and must log in again.
TEST_P(RestlessPlayerOnBadServerTest, ComesThrough) {
    Value::onMisuse = [](const char*) {};
    isGarbled = true;
    play();
    // `isPoor` is off again, so this login gets whole replies though `isGarbled` stays set.
    enter();
    reports.clear();
}

INSTANTIATE_TEST_SUITE_P(Seeds, RestlessPlayerOnBadServerTest, restlessSeeds(2));
