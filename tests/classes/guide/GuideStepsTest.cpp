/*
 * Runs scripts of one or a few steps and checks what each kind of step shows, which touches it
 * takes and when it ends. Most tests go through runSteps, which adds a step saying "Next";
 * hasGoneOn looks for that text to learn that the steps before it are over. A test moves on by
 * tapping, by letting time pass or by raising guide_next_step. Where several scripts run in one
 * test, cheatGuideClean comes between them, because a tutorial cannot start while another is
 * running.
 */
#include "GuideFixture.h"
#include "engine/Sound.h"
#include "engine/Wav.h"
#include "engine/files.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/music/MusicMod.h"
#include "ui/shown.h"

namespace {
using GuideStepsTest = GuideFixture;

// Gives the first match, or null when there is none, so the result can serve as a yes or no.
std::shared_ptr<Image> shownImage(const std::string& ending) {
    const auto found = shownImages(ending, stage().root());
    return found.empty() ? nullptr : found.front();
}
}

TEST_F(GuideStepsTest, ATapEndsTheStepAndReachesTheButtonAsTheStepSays) {
    // A hole is given by its centre and size: 100 wide at 200 reaches to 250, so 251 misses it. A
    // fifth number of 0 lets the tap through without ending the step, and a foreign targetId ends
    // the step without pressing the button. The keys touch, themes and adpaterRect each put the
    // hole somewhere other than the 900 and 500 of the step.
    const struct {
        const char* step;
        Point at;
        bool isRelayed, ends;
    } cases[] = {{R"({"rect": [200, 200, 100, 100]})", {250, 150}, true, true},
        {R"({"rect": [200, 200, 100, 100]})", {251, 200}, false, false},
        {R"({"rect": [200, 200, 100, 100, 0]})", button, true, false},
        {R"({"rect": {"1": 200, "2": 200, "targetId": "other"}})", button, false, true},
        {R"({"rect": {"1": 200, "2": 200, "tapNext": true}})", {900, 500}, false, true},
        {R"({"rect": {"1": 900, "2": 500, "touch": [200, 200, 20, 20]}})", button, true, true},
        {R"({"rect": {"1": 900, "2": 500, "themes": {"2": [200, 200]}}})", button, true, true},
        {R"({"rect": {"1": 900, "2": 500, "adpaterRect": {"none": [200, 200]}}})", button, true, true},
        {R"({"rect2": [200, 200, 300, 100]})", {340, 200}, true, true},
        {R"({"multipleMasks": [[200, 200]]})", button, false, true},
        {R"({"btn": {"btnType": "img", "imgPath": "btn.png", "x": 200, "y": 200}})", button, false, true},
        {R"({"img": [{"id": 1, "x": 200, "y": 200, "addTap": true}]})", button, false, true},
        {R"({"bg": 1, "maskStatus": false})", button, false, false}};
    // The case with themes has its hole under the key 2, which is chosen by this value.
    dataMod().getRoleData("TbRole").set("AmbienceId", 2);
    for (const auto& [step, at, isRelayed, endsStep] : cases) {
        SCOPED_TRACE(step);
        presses = 0;
        // The last child of the scenes is the fixture's button, registered anew so that no case
        // depends on the one before.
        guideMod().addGuideObj(stage().scenes()->children().back(), {.isAlways = true});
        runSteps(step);
        tapAt(at.x, at.y);
        EXPECT_EQ(hasGoneOn(), endsStep);
        EXPECT_EQ(presses, int(isRelayed));
        raise("cheatGuideClean");
    }
}

TEST_F(GuideStepsTest, AFingerThatRestsInAHoleDoesNotTapTheNextStepAway) {
    // Both holes lie at the same spot. The one touch may press the button and end the first step,
    // but its release must not count as a tap on the second.
    runSteps(R"({"rect": [200, 200]}, {"multipleMasks": [[200, 200]]})");
    stage().touch(TouchEvent::began, button.x, button.y);
    passTime(100);
    stage().touch(TouchEvent::ended, button.x, button.y);
    EXPECT_EQ(presses, 1);
    EXPECT_FALSE(hasGoneOn());
}

TEST_F(GuideStepsTest, SomeStepsEndByThemselves) {
    // Times add up from the script: 300 played twice is 600, and a delay of 100 with a time of 200
    // is 300. The effect on "none" finds no picture and must not end its step after 1 ms.
    const struct {
        const char* step;
        double ms;
    } cases[] = {{R"({"bigSprite": {"sprName": "fire", "num": 3, "time": 300, "playNum": 2}})", 600},
        {R"({"spine": {"jsonName": "gate", "atlasFile": "gate"}})", 1000},
        {R"({"bg": 1, "effect": [{"imgTag": "none", "finish": true, "time": 1},
                                 {"imgTag": "bg", "x": 0, "delay": 100, "time": 200, "finish": true}]})",
            300},
        {R"({"slidingTxt": {"strs": ["One"]}})", 1500 + 2300},
        {R"({"slidingTxt": {"strs": ["One", "Two", "Three"], "time1": 100}})", 400 + 600 + 1400 + 2300},
        {R"({"video": {"vtype": "opening"}, "delay": 100})", 201}};
    for (const auto& [step, ms] : cases) {
        SCOPED_TRACE(step);
        runSteps(step);
        // With the 2 ms of run and the 3 of hasGoneOn, the first look comes 25 ms before the
        // expected end and the second 48 ms after it.
        passTime(ms - 30);
        EXPECT_FALSE(hasGoneOn());
        passTime(70);
        EXPECT_TRUE(hasGoneOn());
        raise("cheatGuideClean");
    }
}

TEST_F(GuideStepsTest, AVideoSilencesTheMusicUntilItEndsInAnyWay) {
    const std::function<void()> endings[] = {
        [] { passTime(1100); }, [] { tapText("Skip"); }, [] { raise("cheatGuideClean"); }};
    std::filesystem::create_directories(documents);
    // The resources are copied so that one sound can be replaced by a silent file without touching
    // the originals. The root is moved only after that, and before the sound is played.
    std::filesystem::copy("resources", documents / "resources", std::filesystem::copy_options::recursive);
    files::write(Folder::documents, "resources/assets/music/button/click.mp3", silentWav(1000));
    files::setRoot(Folder::resources, documents / "resources");
    const int channel = int(musicMod().play("button", 1).integer());
    ASSERT_GT(sound().getVolume(channel), 0);
    for (const auto& end : endings) {
        runSteps(R"({"video": {"vtype": "opening", "skinBtnFlag": true}, "delay": 1000})");
        // The video waits 1000 ms, so it has just begun and must already have silenced the
        // channel.
        passTime(1010);
        EXPECT_EQ(sound().getVolume(channel), 0);
        end();
        passTime(10);
        EXPECT_GT(sound().getVolume(channel), 0);
        EXPECT_FALSE(isShown("Skip"));
        // Two of the endings leave the tutorial at its next step, and it must be gone before the
        // next round.
        raise("cheatGuideClean");
    }
}

TEST_F(GuideStepsTest, ASwipeCountsFromInsideTheHoleAndInAnAcceptedDirection) {
    Heard heard({"swiped"});
    // Left is accepted in both rounds, so the first drag fails for its start outside the hole and
    // not for its direction. The second goes right from inside and counts just when right is in
    // the list.
    for (const std::string accepted : {"up", "right"}) {
        runSteps(R"({"rect": {"1": 200, "2": 200, "queenGuideMove": {"dir": ["left", ")" + accepted +
                 R"("], "eventName": "swiped", "xStart": 0, "yStart": 0, "x": 50, "y": -50}}})");
        drag({400, 200}, button);
        EXPECT_FALSE(hasGoneOn());
        drag(button, {400, 200});
        EXPECT_EQ(hasGoneOn(), accepted == "right");
        EXPECT_EQ(heard.take().size(), accepted == "right" ? 1u : 0u);
        raise("cheatGuideClean");
    }
}

TEST_F(GuideStepsTest, AHoleAsksItsFunctions) {
    std::string heard;
    // It notes only the beginning of a touch, so a tap leaves one word and not two.
    const GuideDrag dragged = [&](const TouchEvent& event, bool outOfRange, Guide&) {
        if (event.phase == TouchEvent::began) heard += outOfRange ? "out " : "in ";
    };
    const GuideAction crossed = [](Guide& guide) { guide.clean(); };
    // The range is 50 wide around 200 and so ends at 225. The listener hears the tap at 226 as
    // well, told that it is out of range.
    const Value free{{"hollowRange", Value::list({200, 200, 50, 50})}, {"hollowListener", Value::handle(dragged)}};
    // The place across comes from a function instead of a number, and a tap in the hole runs
    // crossed.
    const Value moving{{1, Value::handle(GuidePlace([] { return button.x; }))}, {2, button.y},
        {"tapCrossListener", Value::handle(crossed)}};
    runList(Value::list({{{"rect", free}}, {{"rect", moving}}}));
    tapAt(225, 200);
    tapAt(226, 200);
    EXPECT_EQ(heard, "in out ");
    raise("guide_next_step");
    EXPECT_TRUE(reachesButton());
    // Cleaning from within the tap still calls the end listener, though the last step was never
    // reached.
    EXPECT_EQ(ends, 1);
}

TEST_F(GuideStepsTest, AHiddenFingerStaysHiddenUntilAHoleAsksForIt) {
    // A plain rect does not bring the finger back; the third step does, because its notShowFinger
    // is 1 and not true.
    runSteps(R"({"rect": {"notShowFinger": true}}, {"rect": []}, {"rect": {"1": 300, "notShowFinger": 1}})");
    for (int step = 1; step <= 2; step++) {
        EXPECT_FALSE(shownImage("guide_ring"));
        raise("guide_next_step");
    }
    passTime(820);
    ASSERT_TRUE(shownImage("guide_ring"));
    // The step gives no second coordinate, and the finger then points at 100.
    EXPECT_EQ(shownImage("guide_ring")->localToContent({}), (Point{300, 100}));
}

TEST_F(GuideStepsTest, WrittenTipsHearNoTapWhileTheyFadeIn) {
    runSteps(R"({"tips": {"mask": true, "text": "Long ago and far away"}})");
    // Taps during the fade are lost. Afterwards the first tap writes out the rest of the text and
    // the second ends the step.
    for (int i = 0; i < 3; i++) tapAt(9, 9);
    passTime(310);
    EXPECT_FALSE(isShown("Long ago and far away"));
    tapAt(9, 9);
    EXPECT_TRUE(isShown("Long ago and far away"));
    tapAt(9, 9);
    EXPECT_TRUE(hasGoneOn());
}

TEST_F(GuideStepsTest, ADialogueWithAButtonEndsByTheButtonOnceItsSpeakerIsThere) {
    runSteps(R"({"role": {"name": "Wen"}, "content": "Shall we?", "btn": {"text": "Yes"}, "skipBtn": {}})");
    // This comes before the speaker has arrived and must have no effect.
    tapText("Yes");
    passTime(200);
    // Because the dialogue has a button, taps elsewhere do not end it.
    for (int i = 0; i < 3; i++) tapAt(9, 9);
    EXPECT_FALSE(hasGoneOn());
    tapText("Yes");
    EXPECT_TRUE(hasGoneOn());
    EXPECT_EQ(shownTexts(), std::vector<std::string>{"Next"});
}

TEST_F(GuideStepsTest, ASkipJumpsOrLeavesTheConfigurationWhateverTheStepWaitsFor) {
    // An index of 2 leads from the first step to the third. No reply to action 5 ever comes, so
    // the skips alone move the tutorial on.
    run(R"([{"step": [{"actionId": 5, "skipBtn": {"isSkip": true, "index": 2}}, {},
                      {"actionId": 5, "tips": {"text": "Third"}, "skipBtn": {"updateId": 2, "event": "skipped"}}, {}]},
            {"step": [{"tips": {"text": "Next"}}]}])");
    Heard heard({"skipped"});
    tapText("Skip");
    passTime(2);
    EXPECT_TRUE(isShown("Third"));
    tapText("Skip");
    EXPECT_EQ(heard.take().size(), 1u);
    // The event is sent at once, but the next configuration waits until the save is answered.
    EXPECT_FALSE(hasGoneOn());
    answer(10110, {{"Stat", 0}});
    EXPECT_TRUE(hasGoneOn());
}

TEST_F(GuideStepsTest, SkippingASlidingTextEndsOneStepOnly) {
    // The skip leads from the first step straight to "Next". If the sliding text also ended its
    // step by itself, "Next" would be passed as well; if the second step were entered, its save
    // would hold the tutorial up.
    runSteps(R"({"slidingTxt": {"strs": ["One"]}, "skipBtn": {"status": true, "isSkip": true, "index": 2}},
                {"tips": {"text": "Skipped"}, "updateId": 2})");
    tapText("Skip");
    EXPECT_TRUE(hasGoneOn());
    EXPECT_FALSE(isShown("One"));
}

TEST_F(GuideStepsTest, PicturesStayUntilAStepTakesThemAway) {
    runSteps(R"({"bg": 1, "img": [{"id": [7, 8], "x": 100, "imgTag": "he"}]},
                {"bg": 1, "effect": [{"imgTag": "he", "transitionType": "from", "x": 300, "time": 100}]},
                {"bg": 0, "img": 0})");
    const auto background = shownImage("guide_bg_1.jpg"), man = shownImage("guide_img_8.png");
    ASSERT_TRUE(background && man);
    raise("guide_next_step");
    // The effect runs from 300 to the picture's own 100, so shortly after the start he is still
    // near 300.
    EXPECT_GT(man->x, 250);
    passTime(120);
    EXPECT_EQ(man->x, 100);
    // The second step asks for the same background, which must stay the same object and not be
    // drawn anew.
    EXPECT_FALSE(background->isRemoved());
    raise("guide_next_step");
    EXPECT_TRUE(shown<Image>(stage().root()).empty());
}

TEST_F(GuideStepsTest, ThePlayersOwnLinesAreSpokenInHisOrHerVoice) {
    std::string played;
    // Instead of playing, this writes down the kind and index asked for and gives back an empty
    // handle.
    musicMod().getMusicHandle = [&](const Value& kind, const Value& index, const Value&) {
        played += kind.text() + index.text() + " ";
        return Sound::Handle();
    };
    runSteps(R"({"audio": ["guide_through", 1], "sound": {"index": 4}}, {"sound": 0},
                {"sound": {"soundType": "player", "index": 2}})");
    // The first step has already spoken; the voice is chosen when the third begins, so this change
    // still counts.
    dataMod().getRoleData("TbRole").set("Sex", 0);
    for (int step = 1; step <= 2; step++) raise("guide_next_step");
    EXPECT_EQ(played, "guide_through1 guide_chat4 guide_player_woman2 ");
}

TEST_F(GuideStepsTest, EveryKindCanBeDrawn) {
    runSteps(R"({"bg": 1, "role": {"name": "Lady Mei", "kind": "consort"}, "content": "Shall we walk in the garden?",
            "btn": {"text": "Gladly"}, "skipBtn": {},
            "img": [{"id": 1, "x": 300, "y": 120}, {"id": 2, "width": 300, "height": 200,
                     "container": {"x": 600, "y": 120, "width": 120, "height": 120}}]},
        {"slidingTxt": {"strs": ["The old emperor has died, and the court is divided between his two sons.",
                                 "In the north the passes are closed."]}})");
    // The wait lets the dialogue finish coming in, so that the picture shows it at rest.
    passTime(1200);
    picture("guide_dialogue");
    tapText("Gladly");
    passTime(3400);
    picture("guide_sliding");
    raise("cheatGuideClean");
    runSteps(R"({"rect": [200, 200, 120, 120], "rect2": [900, 120, 120, 60], "tips": {"text": "A plain tip", "y": 580},
        "fingerTip": {"str": "Open #{txt1}#", "replaceTxt": [["the bag", 3]], "x": 300, "y": 200},
        "btn": {"btnType": "img", "imgPath": "btn_gift.png", "x": 100, "y": 500},
        "multipleMasks": [[560, 400], [860, 400, 200, 80]],
        "multipleFingerTip": [{"str": "One", "x": 540, "y": 310}, {"str": "Another", "anchorX": 1, "x": 940, "y": 310}]})");
    passTime(900);
    picture("guide_pointers");
}
