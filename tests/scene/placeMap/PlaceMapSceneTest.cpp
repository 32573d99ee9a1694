#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "scene/SceneManager.h"
#include "scene/placeMap/EventButtons.h"
#include "ui/Finger.h"

namespace {
class PlaceMapSceneTest : public ClientTest {
protected:
    void open() {
        const char* pastTutorial = R"({"normal": {"id": 3}})";
        login({{"TbRole", {{"NickName", "Ann"}, {"RoleLv", 5}, {"NewbieGuide", pastTutorial}}},
            {"TbResources", {{"Golds", 3000}}}, {"DragonThroneRedDot", true}});
        sceneManager().goTo("scene.placeMap.placeMapScene");
        passTime(500);    // the signs come one by one
    }
    static bool isShown(const std::string& text) { return std::ranges::count(shownTexts(), text) > 0; }
};
}

TEST_F(PlaceMapSceneTest, TheRoleIsShownAsItIsNow) {
    open();
    for (const char* text : {"Ann", "5", "3000"}) EXPECT_TRUE(isShown(text)) << text;
    roleMod().addResource("Golds", 500);
    roleMod().updateRoleInfo("NickName", "Eve");
    for (const char* text : {"Eve", "3500"}) EXPECT_TRUE(isShown(text)) << text;
}

TEST_F(PlaceMapSceneTest, EventsHaveTheirEntrancesWhileASyncSaysSo) {
    open();
    const struct {
        const char *sync, *shown;
    } cases[] = {
        {"{}", ""},
        {R"({"ShowActivity": [true, true], "ShowRankActivity": [1]})", "Events Rankings "},
        {R"({"ShowActivity": [false], "ShowRankActivity": [0], "CashGiftActivity": {"Id": 1}})", "Gifts "},
    };
    for (const auto& [sync, expected] : cases) {
        syncReply::takeEntrances(Value::parse(sync));
        for (bool isOpenedAgain : {false, true}) {
            if (isOpenedAgain) sceneManager().goTo("scene.placeMap.placeMapScene");
            std::string shown;
            for (const char* text : {"Events", "Rankings", "Gifts"})
                if (isShown(text)) shown += text + std::string(" ");
            EXPECT_EQ(shown, expected) << sync;
        }
    }
    logout();
    open();
    EXPECT_FALSE(isShown("Gifts")) << "another player's";
}

TEST_F(PlaceMapSceneTest, AnEntranceLeadsOnOnceItsSceneIsReached) {
    open();
    tapText("Inner Palace");
    EXPECT_EQ(toasts(), std::vector<std::string>{"Not unlocked yet"});
    tapText("Throne Hall");
    EXPECT_EQ(sceneManager().current(), "scene.throneRoom.throneRoomScene");
}

TEST_F(PlaceMapSceneTest, ManyEventsStandApartAndLeaveTheMiddleFree) {
    open();
    const std::vector<EventEntrance> ten(10, {"RANK", "glyph_rank", [] { return true; }, nullptr, {}, [] {}});
    const auto events = openView<EventButtons>(*stage().root(), ten);
    std::vector<Bounds> taken{{240, 0, 900, 640}};
    for (const DisplayPtr& button : events->group()->children()) {
        const Bounds box = button->contentBounds();
        for (const Bounds& other : taken)
            EXPECT_TRUE(
                box.xMax <= other.xMin || other.xMax <= box.xMin || box.yMax <= other.yMin || other.yMax <= box.yMin);
        taken.push_back(box);
    }
    passTime(1500);
    picture("main_ten_events");
    events->close();
}
