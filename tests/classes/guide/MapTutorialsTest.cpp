/*
 * Plays the tutorials by letting time pass and tapping fixed points of the screen, then checks
 * which scene is open, whether a guide runs and what progress is stored. A role without a nickname
 * starts the long tutorial, which ends with the first taxes. Logging in again through enter()
 * shows that progress comes from the stored role and not from memory. The short guides are driven
 * by a script put into the configuration.
 */
#include "PracticeTest.h"
#include "configs/CfgManager.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "start/game.h"

namespace {
constexpr const char* mainScreen = "scene.placeMap.placeMapScene";
constexpr Point throneHall{568, 456}, collect{216, 503}, anywhere{568, 220};

class MapTutorialsTest : public PracticeTest {
protected:
    MapTutorialsTest() { court().account().remove("HaremFight"); }    // with it a battle comes before the taxes

    static std::string text(const char* table, const char* key) { return cfgManager().contents(table)[key].text(); }
    static bool says(const char* key) { return std::ranges::count(shownTexts(), text("GUIDE", key)) > 0; }
    // NewbieGuide is kept as JSON text inside the role's block, so it is parsed before the id can
    // be reached.
    static Value storedId() { return Value::parse(court().block("TbRole")["NewbieGuide"].text())["normal"]["id"]; }

    void makeRole() {
        // Without a nickname the start leads to the screen where a name is chosen.
        court().block("TbRole").remove("NickName");
        game::start();
        passTime(2000);
        tapText(text("LOGIN", "ENTER"));
        passTime(500);
        tapText("Random");
        tapText("Begin your reign");
        passTime(500);
    }
    // Reads a step to its end and taps on.
    void playStep(Point at = anywhere, const std::string& pictureName = {}) {
        passTime(6000);
        if (!pictureName.empty()) picture(pictureName);
        tapAt(at.x, at.y);
        passTime(20);
    }
};
}

TEST_F(MapTutorialsTest, ANewRoleIsLedToItsFirstTaxesAndGoesOnWhereItLoggedOut) {
    makeRole();
    EXPECT_TRUE(says("CHANCELLOR"));
    playStep(throneHall);
    playStep(throneHall);
    EXPECT_EQ(sceneManager().current(), mainScreen);
    EXPECT_EQ(storedId(), 2);

    enter();
    passTime(5000);
    EXPECT_TRUE(says("FIRST_DAY"));
    // Steps 3 and 4 go on at a tap anywhere, but step 5 does not, so it is played again below at
    // the throne hall.
    for (int step = 3; step <= 5; step++) playStep();
    EXPECT_TRUE(guideMod().isRunning()) << "only the hole leads on";
    playStep(throneHall);
    EXPECT_EQ(sceneManager().current(), "scene.throneRoom.throneRoomScene");
    // The final id is already stored here, while one step, the collecting, is still to be played.
    EXPECT_EQ(storedId(), GuideMod::getNormalIdMax().finalId);
    const std::int64_t silver = roleMod().getResource("Silvers");
    playStep(collect);
    EXPECT_GT(roleMod().getResource("Silvers"), silver);
    EXPECT_FALSE(guideMod().isRunning());

    enter();
    EXPECT_FALSE(guideMod().isRunning());
}

TEST_F(MapTutorialsTest, ItCanBeLeftForGood) {
    makeRole();
    tapText("Skip");
    passTime(20);
    tapAt(throneHall.x, throneHall.y);
    EXPECT_EQ(sceneManager().current(), "scene.throneRoom.throneRoomScene");
    enter();
    EXPECT_FALSE(guideMod().isRunning());
}

TEST_F(MapTutorialsTest, TheFirstWithStepsLeftRunsAndKeepsItsOwnProgress) {
    enter();
    EXPECT_FALSE(guideMod().isRunning());
    const Value script = Value::parse(R"([{"step": [{"rect": {"tapNext": true}, "updateId": 2}]}])");
    cfgManager()["guideCfgs"].merge({{"ministerMansionGuideDialog", script}, {"dungeonGuideDialog", script}});
    // The dungeon's guide runs first, so its id becomes 2 while the mansion's stays 1. In the
    // second round it has no step left and the mansion's turn comes.
    for (const int mansion : {1, 2}) {
        sceneManager().goTo(mainScreen);
        playStep();
        EXPECT_EQ(guideMod().getCurDungeonGuideId(), 2);
        EXPECT_EQ(guideMod().getCurMansionGuideId(), mansion);
    }
}

TEST_F(MapTutorialsTest, ItIsToldInThePlayersLanguage) {
    for (const std::string language : {"en", "th-la", "vi-vn"}) {
        // Without stored progress each language begins at step 1 again.
        court().block("TbRole").remove("NewbieGuide");
        enter(language);
        EXPECT_EQ(text("GUIDE", "SKIP") == "Skip", language == "en");
        for (int step = 1; step <= 6; step++)
            playStep(step < 6 ? throneHall : collect, "tutorial_" + language + "_" + std::to_string(step));
        EXPECT_FALSE(guideMod().isRunning()) << language;
    }
}
