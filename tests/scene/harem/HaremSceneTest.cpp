/*
 * Plays the harem scene itself by tapping its texts: a chosen visit for gold, a favour to all, and
 * cards drawn while energy lasts. Each test compares the gold, the Force or the energy with the
 * value before. The constructor has already entered the game and opened the scene, so a test that
 * changes the court has to enter again.
 */
#include "PracticeTest.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "ui/shown.h"

namespace {
class HaremSceneTest : public PracticeTest {
protected:
    HaremSceneTest() {
        enter();
        tapText("Inner Palace");
        passTime(100);
    }
    static void tapAway() {
        // The wait lets what has just opened settle, so that the tap closes it and is not lost.
        passTime(300);
        tapAt(100, 300);
    }
};
}

TEST_F(HaremSceneTest, AChosenConsortIsVisitedForGold) {
    const std::int64_t gold = roleMod().getResource("Golds"), force = haremMod().getConcubineInfo(1)["Force"].integer();
    picture("harem");
    tapText("Consorts");
    passTime(300);
    tapText("Lady Suyin");
    picture("consort_picker");
    EXPECT_TRUE(isShown("Influence +326"));
    tapText("Visit: 120 Gold");
    passTime(300);
    picture("favour");
    EXPECT_EQ(roleMod().getResource("Golds"), gold - 120);
    EXPECT_EQ(haremMod().getConcubineInfo(1)["Force"], force + 326);
}

TEST_F(HaremSceneTest, AFavourToAllTakesTheEnergyThatIsLeft) {
    const std::int64_t force = haremMod().getConcubineInfo(1)["Force"].integer();
    tapText("Favor All");
    passTime(600);
    picture("favour_all");
    EXPECT_EQ(haremMod().getConcubineInfo(1)["Force"], force + 326);
    EXPECT_EQ(haremMod().getVigorData()["Remaining"], 0);
}

TEST_F(HaremSceneTest, CardsAreDrawnWhileTheEnergyLastsAndItComesBack) {
    for (int cards = 0; cards < 3; cards++) {
        tapText("Draw a Card");
        tapAway();
    }
    tapText("Draw a Card");
    EXPECT_EQ(toasts(), std::vector<std::string>{"Your Majesty needs a rest."});
    // A little over five minutes brings back one unit of energy. The next card uses it, so no
    // second toast appears and the energy is at 0 again.
    timer().advance(302 * 1000);
    tapText("Draw a Card");
    tapAway();
    EXPECT_EQ(toasts().size(), 1u);
    EXPECT_EQ(haremMod().getVigorData()["Remaining"], 0);
    tapAt(1076, 56);
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
}

TEST_F(HaremSceneTest, WhoeverHasNoConsortIsToldSo) {
    // The scene was opened while consorts were still there, so the role is loaded again after they
    // are removed.
    court().block("TbConcubine").clear();
    enter();
    tapText("Inner Palace");
    for (const char* button : {"Consorts", "Draw a Card", "Favor All"}) {
        // The pause comes before each tap, so that the toast of the button before does not get in
        // its way.
        passTime(300);
        tapText(button);
        EXPECT_EQ(toasts().back(), "No consort has come to your court yet.");
    }
}
