/*
 * Watches the bubbles that buildings show on the main map. Each building type gets its own x, so
 * the type that speaks can be read from where the bubble stands. Tests log in with role data that
 * gives some buildings something to say, then step the clock until the bubble appears or goes.
 * They check the order of turns, the pauses, the wait for a tutorial and the cleaning up.
 */
#include "ClientTest.h"
#include "classes/mainMap/BuildingTips.h"
#include "classes/mainMap/Theme.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "modules/player/guide/GuideMod.h"
#include "ui/Finger.h"

namespace {
class MapTipsTest : public ClientTest {
protected:
    // Every test has to call start() first, since tips is used here without a check.
    ~MapTipsTest() override { tips->removeSelf(); }

    // The bubble of each type stands at that x.
    void start(const Value& roleData) {
        login(roleData);
        guideMod().setRunning(inTutorial);
        std::vector<Point> positions;
        // Types count from 1 and the vector from 0, so type 1 gets the first point. That leaves 0
        // free in shownType() for no bubble.
        for (int type = 1; type <= BuildingTips::count; type++) positions.push_back({float(type), 100});
        stage().root()->insert(tips = Theme::createMapTips(positions, "tips"));
    }
    int shownType() const {
        const DisplayPtr& panel = tips->children().front();
        return panel->alpha > 0 ? int(panel->x) : 0;
    }
    // Whole seconds until the bubble is seen, or gone; -1 if that does not happen.
    int secondsUntil(bool isShown) const {
        // Looks before it waits, so a state already reached gives 0. Part seconds are dropped:
        // 4950 ms gives 4.
        for (int ms = 0; ms < 12000; ms += 50, passTime(50))
            if ((shownType() != 0) == isShown) return ms / 1000;
        return -1;
    }

    bool inTutorial = false;
    std::shared_ptr<MapTips> tips;
};
}

TEST_F(MapTipsTest, ATipWritesItsLinesAndComesAgainAfterARoundOfTheOpenBuildings) {
    start({{"DragonThroneRedDot", true}});
    // By now only a part of the first line is written, hence the comparison with its beginning.
    passTime(700);
    EXPECT_TRUE(std::string("Your Majesty!").starts_with(shownTexts().at(0)));
    passTime(1500);
    EXPECT_EQ(shownTexts(), std::vector<std::string>{"The taxes are ready to levy."});
    for (int round = 0; round < 2; round++) {
        secondsUntil(false);
        EXPECT_EQ(secondsUntil(true), 4) << "the council at once, the mansions, the throne room, and two seconds' rest";
        EXPECT_EQ(shownType(), BuildingTips::throneRoom);
    }
}

TEST_F(MapTipsTest, BuildingsSpeakInTurnUnlessTheyAreLocked) {
    const Value roleData{{"DragonThroneRedDot", true}, {"AllianceBattleOpeningDate", "2026-01-01 00:00:00"},
        {"AllianceRedDot", true}, {"TbAlliance", {{"Id", 1}}}, {"TbRole", {{"RoleLv", 1}}}};
    for (const auto& [level, expected] : {std::pair{1, "111"}, {18, "151"}}) {
        roleData["TbRole"].set("RoleLv", level);
        start(roleData);
        // Forgets the turns of the round before, so both levels start alike. At level 1 only type
        // 1 speaks; at level 18 type 5 comes between its two turns.
        buildingTips() = {};
        std::string types;
        while (types.size() < 3 && secondsUntil(true) >= 0) {
            types += std::to_string(shownType());
            secondsUntil(false);
        }
        EXPECT_EQ(types, expected);
        tips->removeSelf();
        logout();
    }
}

TEST_F(MapTipsTest, TipsWaitForTheEndOfATutorialAndStopWhenCleaned) {
    inTutorial = true;
    start({{"DragonThroneRedDot", true}});
    // The whole 12 seconds pass without a bubble while the tutorial runs.
    EXPECT_EQ(secondsUntil(true), -1);
    guideMod().setRunning(false);
    EXPECT_GE(secondsUntil(true), 0);
    // Cleaning comes while a bubble is being written, so both its text and its running transitions
    // have to end.
    passTime(600);
    tips->clean();
    passTime(10000);
    EXPECT_TRUE(shownTexts().empty());
    EXPECT_EQ(transition().count(), 0u);
}
