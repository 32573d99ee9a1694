/*
 * Fights the consorts' battles, the checkpoints of the campaign and the battle of the tutorial by
 * watching the pointer and tapping at the right moment. The helpers advance the loop in small
 * steps until a pointer or a result is there, and a whole battle is a chain of such leaps. Leaping
 * at the top of the pointer's way wins, leaping at once loses. Other tests hold back or change the
 * server's answers to see that a victory is recorded once and is not lost.
 */
#include "WalkTest.h"
#include "configs/CfgManager.h"
#include "engine/Loop.h"
#include "enum/SCENE.h"
#include "interceptRequests.h"
#include "modules/family/haremFight/HaremBattleMod.h"
#include "modules/family/haremFight/HaremFightMod.h"
#include "modules/player/guide/GuideMod.h"
#include "scene/SceneManager.h"
#include "scene/haremFight/HealthPlate.h"
#include "scene/page/boxes.h"
#include "sdkManager/SdkManager.h"
#include "ui/shown.h"

#include <algorithm>

namespace {
class HaremFightSceneTest : public WalkTest {
protected:
    static constexpr Point anywhere{900, 300};

    void openBattles() {
        visit("Inner Palace");
        press("Household");
        press("Battles");
    }
    // Gives null while no leap can be aimed, which the other helpers use as the sign to wait or to
    // stop.
    static DisplayPtr pointer() {
        const auto found = shownImages("leap_pointer");
        return found.empty() ? nullptr : found.front();
    }
    static bool isOver() {
        return std::ranges::any_of(
            shownTexts(), [](const auto& text) { return text == "Victory" || text == "Defeat"; });
    }
    // Waits up to 20 seconds in steps of 10 milliseconds. It also returns when the battle is over,
    // so whoever calls it has to look whether there is a pointer.
    static void waitForPointer() {
        for (int frame = 0; frame < 2000 && !pointer() && !isOver(); frame++) loop().advance(10);
    }
    // Stops the pointer at one end of its way.
    static void leap(bool toTop) {
        constexpr float highest = 124;
        waitForPointer();
        // The y axis points down, so the pointer is at the top once its middle is no longer below
        // 124. Steps of 5 milliseconds keep the tap close to that moment, and 400 of them bound
        // the wait to two seconds. A pointer has to be there when this begins.
        for (int frame = 0; toTop && frame < 400 && pointer()->contentBounds().middle().y > highest; frame++)
            loop().advance(5);
        tapAt(anywhere.x, anywhere.y);
    }
    // The health is the last text on the first plate. It is compared as text, so it serves to see
    // a change and not an amount.
    static std::string healthShown() { return textsIn(*shown<haremFight::HealthPlate>().front()).back()->text(); }
    static void fight(bool toTop) {
        // Each round makes one leap and waits for the next pointer. The loop ends when none comes,
        // which is the case after a victory as well as after a defeat.
        for (waitForPointer(); pointer(); waitForPointer()) leap(toTop);
    }
    // Until the server hears of the victory; the flag of the last building still goes up then.
    void fightUntilSent(int report) {
        // It watches the request and not the word on the screen, as the report goes out before the
        // victory is shown. Up to 9000 steps of 10 milliseconds are made, besides the time that
        // the leaps take.
        for (int frame = 0; frame < 9000 && timesSent(report) == 0; frame++) {
            if (pointer()) leap(true);
            loop().advance(10);
        }
    }
    // Stories wait only for who has not come to the inner palace.
    void closeInnerPalace() {
        // The condition is replaced as the role is fetched, before the request goes on to the
        // server, so this has to be called before the game is entered. A role level of 99 keeps
        // the inner palace closed.
        interceptRequests([](const auto& server, int action, const Value& fields, const Reply& answer) {
            constexpr int fetchRole = 10001, roleLevel = 4;
            if (action == fetchRole)
                cfgManager()["envset"]["SCENE_UNLOCK_CONDITION"].set(SCENE::HAREM, Value::list({roleLevel, 99}));
            server(action, fields, answer);
        });
    }
};
}

TEST_F(HaremFightSceneTest, AConsortTakesBuildingAfterBuildingAndGoesOnToHerNextBattle) {
    openBattles();
    look("consort_battles");
    press("Tea Merchants", "Fight");
    waitForPointer();
    passTime(300);
    picture("consort_battle_aim");
    tapAt(anywhere.x, anywhere.y);
    // The times add up from the tap: pictures are taken after 220, 440, 660 and 2260 milliseconds.
    for (const auto& [moment, time] : {std::pair{"leap", 220}, {"land", 220}, {"line", 220}, {"blow", 1600}}) {
        passTime(time);
        picture(std::string("consort_battle_") + moment);
    }
    fight(true);
    passTime(300);
    picture("consort_battle_victory");
    EXPECT_TRUE(same(sent(21801), R"({"ConcubineId": 1, "PassLeveId": 2})"));
    press("Claim");
    EXPECT_TRUE(same(sent(21802), R"({"ConcubineId": 1, "LeveId": 2})"));
    press("Next Battle");
    EXPECT_TRUE(sees("The Salt Commission"));
    back();
    EXPECT_TRUE(sees("The Salt Commission")) << "it is the next in the list";
    EXPECT_FALSE(sees("Tea Merchants"));
    expectOwnsWhatTheServerSays();
}

TEST_F(HaremFightSceneTest, AVictoryIsOneOnlyWhenTheServerHasItAndOnlyOnce) {
    using Delivery = void (*)(const Reply& answer, const Value& reply);
    // Three ways for an answer to go wrong: the server says no, says nothing of use, or says yes
    // twice.
    const Delivery refused = [](const Reply& answer, const Value&) { answer({{"Stat", 1}, {"Info", "Not now."}}); };
    const Delivery lost = [](const Reply& answer, const Value&) { answer({}); };
    const Delivery doubled = [](const Reply& answer, const Value& reply) {
        answer(reply);
        answer(reply);
    };
    const struct {
        const char* what;
        Delivery deliver;
        bool isRecorded;
    } cases[] = {{"refused", refused, false}, {"lost", lost, false}, {"doubled", doubled, true}};
    int level = 1;
    openBattles();
    press("Theatre Quarter", "Fight");
    for (const auto& [what, deliver, isRecorded] : cases) {
        const auto server = sdkManager().distributeToGameServer;
        // The request still reaches the server and is carried out there. Only the answer to report
        // 21801 is changed on its way back, so client and court disagree until the report is sent
        // again.
        sdkManager().distributeToGameServer = [=, deliver = deliver](int action, Value fields, Reply answer) {
            const auto changed = [=, deliver = deliver](const Value& reply) { deliver(answer, reply); };
            server(action, fields, action == 21801 ? Reply(changed) : answer);
        };
        fight(true);
        passTime(300);
        // The true connection is put back before anything else is pressed, or sending again would
        // meet the same trouble.
        sdkManager().distributeToGameServer = server;
        EXPECT_EQ(sees("has not heard"), !isRecorded) << what;
        // Level 1 is refused and leaves 0 victories, level 2 is lost and leaves 1, and level 3 is
        // answered twice and yet makes 3, not 4.
        EXPECT_EQ(haremFightMod().getAwardCfg(2).first.size(), isRecorded ? level : level - 1) << what;
        if (!isRecorded) press("Send Again");
        EXPECT_TRUE(sees("holds every building")) << what;
        press("Claim");
        press(level < 3 ? "Next Battle" : "Go On");
        level++;
    }
    // The level stands at 4 after three rounds, so three claims have been sent, one for each
    // battle.
    EXPECT_EQ(timesSent(21802), level - 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(HaremFightSceneTest, AnAnswerThatComesLateIsFoundInTheList) {
    openBattles();
    press("Old Library", "Fight");
    std::function<void()> late;
    interceptRequests([&](const auto& server, int action, const Value& fields, const Reply& answer) {
        // The first report is held back whole, so the server does not know of the victory either.
        // The inner function keeps copies, as the arguments are gone when it is called. Later
        // reports pass, because the variable is filled by then.
        if (action == 21801 && !late) late = [=] { server(action, fields, answer); };
        else server(action, fields, answer);
    });
    fight(true);
    back();
    EXPECT_FALSE(sees("The Drum Tower"));
    // The list is open already when the answer comes, so it has to bring itself up to date without
    // being opened again.
    late();
    passTime(100);
    EXPECT_TRUE(sees("The Drum Tower"));
    press("Old Library", "Claim");
    EXPECT_TRUE(same(sent(21802), R"({"ConcubineId": 3, "LeveId": 1})"));
    expectOwnsWhatTheServerSays();
}

TEST_F(HaremFightSceneTest, WhoLeavesBeforeTheLastFlagIsUpHasWon) {
    closeInnerPalace();
    visit("Campaign");
    press("Side Roads");
    press("The Ferry Toll", "Fight");
    fightUntilSent(11313);
    passTime(100);
    EXPECT_FALSE(sees("Victory")) << "the flag is still to be seen";
    back();
    passTime(2000);
    EXPECT_TRUE(sees("Ten years they took their toll"));
    back();
    EXPECT_TRUE(same(sent(11314), R"({"Ids": "[5]"})"));
    // Leaving early must not report the victory a second time.
    EXPECT_EQ(timesSent(11313), 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(HaremFightSceneTest, ThePracticeServerRefusesWhatCannotBe) {
    enter();
    const std::pair<Value, const char*> cases[] = {
        {{{"concubineId", 1}, {"levelId", 4}}, "Another battle comes first."},
        {{{"concubineId", 21}, {"levelId", 1}}, "This consort is not at your court."}};
    for (const auto& [battle, reason] : cases) {
        // The battle is put straight into the module, since the pages offer no such battle to
        // press. That way the refusal has to come from the server.
        haremBattleMod().setActivityData(battle, true);
        haremFightMod().savePassResult();
        passTime(10);
        EXPECT_EQ(lastToast(), reason);
    }
    haremBattleMod().setActivityData({{"concubineId", 3}}, true);
    haremFightMod().branchDungeonSavePassResult();
    passTime(10);
    EXPECT_EQ(lastToast(), "The campaign has not come that far.");
    // Consort 1 had one victory before, and the refused ones have not added to it.
    EXPECT_EQ(haremFightMod().getAwardCfg(1).first.size(), 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(HaremFightSceneTest, WhoMeetsEverybodyLosesAndMayTryAgain) {
    openBattles();
    press("Tea Merchants", "Fight");
    waitForPointer();
    const std::string health = healthShown();
    // This leap does not wait for the top, so the consort runs into enemies and the health shown
    // has to change.
    leap(false);
    waitForPointer();
    EXPECT_NE(healthShown(), health);
    fight(false);
    passTime(300);
    picture("consort_battle_defeat");
    EXPECT_TRUE(sees("no strength left"));
    press("Try Again");
    waitForPointer();
    EXPECT_EQ(healthShown(), health);
    // A defeat is not reported, and neither is the attempt that was broken off after it.
    EXPECT_EQ(timesSent(21801), 0);
    back();
    expectCleanVisits("Inner Palace", {"Household", "Battles", "Fight"});
}

TEST_F(HaremFightSceneTest, ALevelWithoutEnemiesIsNotFought) {
    // The table of enemies is emptied before the battle is chosen, so the fight is turned down
    // with a toast and the list stays open.
    court().tables()["TcHaremFightNpc"].clear();
    openBattles();
    press("Tea Merchants", "Fight");
    EXPECT_EQ(lastToast(), "No enemy has come there yet.");
    EXPECT_TRUE(sees("The Theatre Quarter"));
}

TEST_F(HaremFightSceneTest, ThePointerWaitsWhileABoxLiesOverIt) {
    openBattles();
    press("Tea Merchants", "Fight");
    waitForPointer();
    const page::Handle box = page::notice({.text = "A letter has come."});
    // The first pause lets the box settle. Over the following second the pointer has to stand
    // still, so its place can be compared exactly.
    passTime(100);
    const float before = pointer()->contentBounds().middle().y;
    passTime(1000);
    EXPECT_EQ(pointer()->contentBounds().middle().y, before);
    box.close();
    passTime(100);
    EXPECT_NE(pointer()->contentBounds().middle().y, before);
}

TEST_F(HaremFightSceneTest, ACheckpointPaysAtOnceAndItsStoryIsSeenOnce) {
    closeInnerPalace();
    visit("Campaign");
    press("Side Roads");
    look("side_roads");
    press("The Ferry Toll", "Fight");
    waitForPointer();
    picture("checkpoint_aim");
    fight(true);
    passTime(300);
    picture("checkpoint_victory");
    EXPECT_TRUE(same(sent(11313), R"({"Id": 5})"));
    press("Go On");
    passTime(2000);
    picture("checkpoint_story");
    back();
    // The story is reported as seen when it is left, with the checkpoint's number in a list
    // written as text.
    EXPECT_TRUE(same(sent(11314), R"({"Ids": "[5]"})"));
    EXPECT_FALSE(haremFightMod().isExitUnPassBranch());
    expectOwnsWhatTheServerSays();
}

TEST_F(HaremFightSceneTest, TheTutorialFightsForTheFirstTaxesAndCollectsThem) {
    constexpr Point throneHall{568, 456}, collect{216, 503};
    // The guide is set to its second step before entering, since the tutorial starts from what the
    // role brings along.
    court().block("TbRole").set("NewbieGuide", R"({"normal": {"id": 2, "guideVersion": "3.3"}})");
    enter();
    const auto readOn = [](Point at = anywhere) {
        // Six seconds are enough for a line to be written out or a scene to change, so that the
        // tap moves the tutorial on. The default point is for lines that take a tap at any place.
        passTime(6000);
        tapAt(at.x, at.y);
        passTime(20);
    };
    for (const Point at : {anywhere, anywhere, throneHall}) readOn(at);
    EXPECT_EQ(sceneManager().current(), "scene.throneRoom.throneRoomScene");
    readOn();
    waitForPointer();
    picture("tutorial_battle");
    // The battle is lost on purpose first, as the tutorial has to let a beginner try again and
    // still go on.
    fight(false);
    tapText("Try Again");
    fight(true);
    passTime(300);
    tapText("Go On");
    readOn();
    EXPECT_EQ(guideMod().getCurNormalGuideId(), 4);
    passTime(2000);
    picture("tutorial_taxes");
    readOn(collect);
    EXPECT_EQ(timesSent(11202), 1);
    EXPECT_FALSE(guideMod().isRunning());
    // The tutorial's battle belongs to no consort's list and to no checkpoint, so neither kind of
    // victory is reported.
    EXPECT_EQ(timesSent(21801) + timesSent(11313), 0);
}
