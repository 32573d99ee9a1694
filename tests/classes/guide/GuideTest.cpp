/*
 * Checks the course of a whole tutorial: its configurations, saves, delays and ways of ending, and
 * what it holds while it runs. A running tutorial keeps touches from the button and the back key
 * from popups, and both must be free once it is over. Steps move on by guide_next_step, by the
 * reply to their action or by an answered save on 10110. The fixture's ends tells whether the end
 * listener was called, which does not happen in every way out.
 */
#include "GuideFixture.h"
#include "adapter/AdapterGroup.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "ui/widgets/StackPopup.h"

namespace {
class GuideTest : public GuideFixture {
protected:
    // Opens a popup and asks for the top one to be closed, as the back key would. The popup closes
    // itself afterwards, so nothing is left on the stack when the key was held back.
    static bool isBackKeyHeard() {
        const auto popup = stackPopup().newPopup();
        stage().root()->insert(popup);
        stackPopup().closeTopPopup();
        const bool isClosed = popup->isRemoved();
        popup->closePopup();
        return isClosed;
    }
    void reply(int action) {
        // Sends the event of a reply directly, so no request has to be open.
        eventManager().dispatchEvent("http", {{"ActionId", action}});
        passTime(2);
    }
};
}

TEST_F(GuideTest, ConfigurationsFollowEachOtherAndTheEndFreesTheScreen) {
    // The configuration without steps in the middle must be passed over and not stop the tutorial.
    run(R"([{"step": [{"tips": {"text": "One"}}]}, {"step": []}, {"step": [{"tips": {"text": "Two"}}]}])");
    EXPECT_TRUE(isShown("One"));
    EXPECT_FALSE(reachesButton());
    EXPECT_FALSE(isBackKeyHeard());
    EXPECT_FALSE(Guide::start(tutorial(Value::parse(R"([{"step": [{}]}])")))) << "one at a time";
    raise("guide_next_step");
    EXPECT_TRUE(isShown("Two"));
    raise("guide_next_step");
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(reachesButton());
    EXPECT_TRUE(isBackKeyHeard());
    // Without a first configuration nothing starts, and so the end listener stays silent as well.
    run(R"({"2": {"step": [{}]}})");
    EXPECT_FALSE(guideMod().isRunning());
    EXPECT_EQ(ends, 1);
}

TEST_F(GuideTest, AStepWithAnActionEndsOnlyByItsReplyEvenBeforeItShows) {
    runSteps(R"({"actionId": 5, "delay": 500, "event": "shown"})");
    Heard heard({"shown"});
    // Neither this nor the reply to another action may end a step that waits for action 5.
    raise("guide_next_step");
    reply(6);
    EXPECT_FALSE(hasGoneOn());
    reply(5);
    EXPECT_TRUE(hasGoneOn());
    // The step ended within its delay of 500, so its event must not be sent later.
    passTime(600);
    EXPECT_TRUE(heard.take().empty());
}

TEST_F(GuideTest, AStepWaitsForItsEventAndMayLetTouchesThrough) {
    runSteps(R"({"listenerEvent": "opened", "maskStatus": false, "tips": {"text": "Free"},
                 "event": [{"name": "late", "delay": 50}, {"name": "early"}]})");
    Heard heard({"early", "late"});
    // Until its event has come, a step blocks touches even with maskStatus false.
    EXPECT_FALSE(reachesButton());
    raise("opened");
    EXPECT_TRUE(reachesButton());
    passTime(50);
    // Both events are sent after "opened", ordered by their delays and not by the list.
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"early", "late"}));
    raise("guide_next_step");
    EXPECT_FALSE(reachesButton());
}

TEST_F(GuideTest, TheNextStepWaitsForTheSave) {
    runSteps(R"({"updateId": 2})");
    raise("guide_next_step");
    // A second request to go on, while the save is open, must not count for the step after it.
    raise("guide_next_step");
    EXPECT_FALSE(hasGoneOn());
    answer(10110, {{"Stat", 0}});
    EXPECT_TRUE(hasGoneOn());
    EXPECT_EQ(guideMod().getSceneGuideId("lesson"), 2);
}

TEST_F(GuideTest, EveryWayOutLeavesTheScreenAndTheBackKeyFree) {
    const struct {
        const char* name;
        std::function<void()> leave;
        int ends;
    } ways[] = {{"refused",
                    [this] {
                        answer(10110, {{"Stat", 1}, {"Info", "Busy"}});
                    },
                    0},
        {"lost", [this] { answer(10110); }, 0},
        {"aborted",
            [this] {
                raise("cheatGuideClean");
                // The answer comes after the tutorial was aborted and must not end it a second
                // time.
                answer(10110, {{"Stat", 1}});
            },
            1},
        {"logout", [this] { logout(); }, 0}};
    for (const auto& way : ways) {
        SCOPED_TRACE(way.name);
        ends = 0;
        runSteps(R"({"updateId": 2, "rect": [9, 9], "endTransitionMask": {"endAlpha": 1, "time": 9000}})");
        // None of the ways saves the progress, so the same script starts again in each round.
        // Logout stands last because nothing here logs in again.
        ASSERT_TRUE(guideMod().isRunning()) << "it is offered again";
        raise("guide_next_step");
        way.leave();
        // This is far less than the 9000 of the end fade, so a fade that had been started would
        // still be found below.
        passTime(3000);
        EXPECT_EQ(ends, way.ends);
        EXPECT_FALSE(guideMod().isRunning());
        EXPECT_TRUE(stage().root()->children().empty());
        EXPECT_TRUE(isBackKeyHeard());
    }
}

TEST_F(GuideTest, TheEndListenerMayStartTheNextTutorial) {
    // The empty configuration ends at once and its listener starts another tutorial. The first
    // must have given up its place by then, and must not free the back key that the second now
    // holds.
    Guide::start(tutorial(Value::parse(R"([{"step": []}])")), [this] { runSteps("{}"); });
    passTime(10);
    EXPECT_TRUE(guideMod().isRunning());
    EXPECT_FALSE(isBackKeyHeard());
    raise("guide_next_step");
    EXPECT_TRUE(hasGoneOn());
}

TEST_F(GuideTest, AFadeKeepsTouchesAwayUntilItIsOver) {
    runSteps(R"({"maskStatus": false, "starTransitionMask": {"starAlpha": 1, "delay": 100, "time": 200}})");
    // The fade lasts until 300, a delay of 100 and a time of 200. The two taps come at 282 and
    // 322.
    passTime(280);
    EXPECT_FALSE(reachesButton());
    passTime(40);
    EXPECT_TRUE(reachesButton());
}

TEST_F(GuideTest, ScreensOpenUnderIt) {
    run(R"([{"goTo": {"overlay": "test.firstScene"}, "step": [{}, {"scene": {"scene": "test.secondScene"}}]}])");
    passTime(100);
    EXPECT_TRUE(isShown("First"));
    raise("guide_next_step");
    // The tutorial still lies over the new scene, so this tap must not lead away from it.
    tapAt(48, 48);
    EXPECT_EQ(sceneManager().current(), "test.secondScene");
}

TEST_F(GuideTest, OnATallScreenItCoversTheMarginsUnlessAStepOpensThem) {
    switches().IS_IPHONEX = true;
    const GroupPtr bar = adapterGroup().bars().front();
    runSteps(R"({}, {"adapterMask": false})");
    // The middle step opens the margins for itself alone, and the step after it covers them again.
    // The third raise ends the tutorial.
    for (const bool isCovered : {true, false, true}) {
        EXPECT_EQ(bar->isVisible, isCovered);
        raise("guide_next_step");
    }
    EXPECT_FALSE(bar->isVisible);
}

TEST_F(GuideTest, NothingIsLeftOfOneThatIsCutShort) {
    expectNothingLeft(
        [this] {
            // The looping spine would not end by itself, so the clean has to stop it along with
            // the moving finger and the sliding text.
            runSteps(R"({"bg": 1, "content": "Hello", "rect": {"fingerMove": [9, 9]}, "skipBtn": {},
                         "slidingTxt": {"strs": ["One"]}, "spine": {"isloop": true}})");
            raise("cheatGuideClean");
            passTime(20);
        },
        20);
}
