// A player who taps, drags and backs out at random, all over the game, while replies come late, refuse or get lost.
#include "PracticeTest.h"
#include "engine/Loop.h"
#include "engine/Timer.h"
#include "engine/display/Stage.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/resources.h"
#include "practice/PracticeServer.h"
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

class RestlessPlayerTest : public PracticeTest, public testing::WithParamInterface<int> {
protected:
    RestlessPlayerTest() {
        seedRandom(GetParam());
        sdkManager().distributeToGameServer = [this](int action, Value fields, Reply answer) {
            const int luck = isPoor ? below(100) : 100;
            const auto arrive = [=] {
                if (luck < 2) answer({});
                else if (luck < 6) answer(Court::refusal("Not now."));
                else practiceServer().request(action, fields, answer);
            };
            const double now = timer().uptime();
            lastArrival = std::max(lastArrival, now + (isPoor && below(3) == 0 ? below(1500) : 0));
            timer().performWithDelay(lastArrival - now, arrive, 1, Timer::Owner::framework);
        };
    }

    int below(std::size_t limit) { return int(dice() % limit); }
    Point anywhere() { return {float(below(1136)), float(below(640))}; }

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
    bool isPoor = false;
    double lastArrival = 0;
};
}

TEST_P(RestlessPlayerTest, BreaksNothingAndOwnsWhatTheServerSays) {
    court().state("Reusable").set("Theme", GetParam() % 6 + 1);
    enter(std::array{"en", "th-la", "vi-vn", "ru-ru"}[GetParam() % 4]);
    isPoor = true;
    for (int step = 0; step < 1500 && reports.empty(); step++) fidget();
    isPoor = false;
    passTime(10000);
    for (const int type : {ITEMTYPE::SILVER, ITEMTYPE::FOOD, ITEMTYPE::SOLDIER, ITEMTYPE::GAME_GOLD})
        EXPECT_EQ(itemMod().getItemNum(type, 0), court().count(type, 0)) << resourceOf(type);
    for (const Value& item : court().block("TbItem").items()) {
        const Value type = item["ItemType"];
        if (type == ITEMTYPE::SEASON_SCORE || type == ITEMTYPE::DAN_EXP) continue;    // the season counts these
        EXPECT_EQ(itemMod().getItemNum(type, item["ItemId"]), item["Count"].integer()) << item.json();
    }
    enter();
}

// Many more seeds are worth a run after a larger change.
INSTANTIATE_TEST_SUITE_P(Seeds, RestlessPlayerTest, testing::Range(1, 5));
