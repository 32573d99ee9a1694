/*
 * Walks through the Hunt page, where thickets are searched scene by scene and a boss waits at the
 * end for the ministers. Tests that are about the boss set the court's state first and so skip the
 * search. Others move the clock to see a hunt begin or a new day bring the next one. The last one
 * checks that updates from the server still count after the page has been left.
 */
#include "WalkTest.h"
#include "interceptRequests.h"
#include "modules/court/hunt/HuntMod.h"
#include "modules/player/role/RoleMod.h"
#include "moveDeviceClock.h"
#include "tools/time.h"

using HuntPageTest = WalkTest;

TEST_F(HuntPageTest, TheSceneIsClearedAtNoonAndTheBossSlainAtNight) {
    visit("Hunt");
    press("Thicket 1");
    look("hunt");
    press("Thicket 2");
    press("Qin Shu", "Attack");
    press("Thicket 3");
    press("Thicket 4");
    look("hunt_beast");
    // A minister who has attacked needs recovering before he can strike again. After the second
    // attack he is exhausted, and another has to finish the beast.
    press("Qin Shu", "Recover");
    press("Qin Shu", "Attack");
    EXPECT_TRUE(sees("Exhausted"));
    press("Song Yi", "Attack");
    press("Claim");
    back();
    look("hunt_next_scene");
    EXPECT_TRUE(sees("Slay the beasts of the Bamboo Hills (0/1)"));
    press("Thicket 1");
    press("Thicket 2");
    press("Wei Lan", "Attack");
    press("Claim");
    back();
    EXPECT_TRUE(sees("White Tiger"));
    for (const char* minister : {"Qin Shu", "Song Yi", "Wei Lan", "Han Shuo"}) press(minister, "Attack");
    look("hunt_night");
    EXPECT_TRUE(sees("My rank 1"));
    press("Rank Rewards");
    EXPECT_EQ(roleMod().getResource("Golds"), 3200);
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Hunt", {"Hunt Shop"});

    // With an earlier beginning the court takes its day to be over, so the next visit starts a new
    // hunt. It finds the Reed Marsh with nothing slain, 0/2.
    court().state("Day").set("Begun", "2026-04-30 00:00:00");
    visit("Hunt");
    EXPECT_TRUE(sees("Reed Marsh (0/2)")) << "each day has its hunt";
    press("Thicket 1");
    EXPECT_EQ(lastToast(), "");
}

TEST_F(HuntPageTest, TheAwardOfLastNightsBossWaitsWhileTheNextIsFought) {
    // This lets the page open at the boss, without any thicket being searched first.
    court().state("RoleHunt").set("IsReward", 1);
    court().state("NightHunt")["HuntTips"].set("Type", 1);
    visit("Hunt");
    press("Qin Shu", "Attack");
    press("Rank Rewards");
    EXPECT_EQ(timesSent(14112), 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(HuntPageTest, WhoWaitsEntersWhenItBegins) {
    // The start lies 20 seconds ahead. The page must not enter before that, and the 21 seconds
    // below go one past it, after which it enters by itself and just once.
    court().block("LastHuntInfo").set("NoonStartTime", secToDate(Court::now() + 20));
    visit("Hunt");
    EXPECT_TRUE(sees("has not begun"));
    EXPECT_EQ(timesSent(14102), 0);
    passTime(21000);
    EXPECT_EQ(timesSent(14102), 1);
    EXPECT_TRUE(sees("Thicket 1"));
}

TEST_F(HuntPageTest, EachDayHasItsHunt) {
    for (int days = 0; days < 3; days++) {
        enter();
        visit("Hunt");
        EXPECT_TRUE(sees("Thicket 1"));
        press("Thicket 1");
        // An empty toast means that the thicket was not refused, as it would be if the hunt of the
        // day before were still counted.
        EXPECT_EQ(lastToast(), "");
        moveDeviceClock(oneDay);
    }
}

TEST_F(HuntPageTest, MinistersStrikeOneAfterTheOtherAndAreTreatedAfterwards) {
    court().state("RoleHunt").set("IsReward", 1);
    visit("Hunt");
    press("Ranking");
    press("Slayers");
    look("hunt_slayers");
    EXPECT_TRUE(sees("Wu the Bold Has slain the White Tiger"));
    back();
    press("Auto");
    passTime(2500);
    press("Stop");
    // The count is taken after the stop, and five more seconds may not raise it. Before that, 2.5
    // seconds have to be enough for two strikes.
    const int whenStopped = timesSent(14110);
    EXPECT_GE(whenStopped, 2);
    passTime(5000);
    EXPECT_EQ(timesSent(14110), whenStopped);
    press("Auto");
    passTime(20000);
    look("hunt_auto");
    EXPECT_TRUE(sees("Auto"));
    // The automatic attacks send no 14106 by themselves: treatment waits until the player asks for
    // it.
    EXPECT_EQ(timesSent(14106), 0);
    press("Treat the ministers", "Treat");
    EXPECT_TRUE(sees("growth points +4"));
    back();
    press("Ranking");
    look("hunt_scores");
    expectOwnsWhatTheServerSays();
}

TEST_F(HuntPageTest, WhoHasNothingToRecoverWithIsToldWhereItComesFrom) {
    // The minister is entered as having fought already, so that he can be recovered, and the whole
    // stock of the item for it is taken away. The page then has to explain the lack instead of
    // sending a request.
    court().state("RoleHunt").merge({{"IsReward", 1}, {"MinisterNightHuntList", Value::list({12})}});
    court().take(3, 9, court().count(3, 9));
    visit("Hunt");
    press("Qin Shu", "Recover");
    look("hunt_lack");
    EXPECT_EQ(timesSent(14106), 0);
    EXPECT_EQ(lastToast(), "");
}

TEST_F(HuntPageTest, WhoHasLeftLearnsFromTheSyncsWhetherThereIsAHunt) {
    // The pointer is shared between the test and the function that intercepts requests: one stores
    // the first 14101 in it, the other lets it go later. Further ones pass at once.
    const auto answerLate = std::make_shared<std::function<void()>>();
    interceptRequests([=](const auto& server, int action, const Value& fields, const Reply& answer) {
        const auto send = [=] { server(action, fields, answer); };
        if (action == 14101 && !*answerLate) *answerLate = send;
        else send();
    });
    enter();
    const auto expectSyncsCount = [](const char* left) {
        // An update naming a hunt has to count, and an empty one has to clear it. The last update
        // puts a hunt back, so that the next visit finds one.
        huntMod().updateLastHuntInfo({{"NextHuntType", 2}});
        EXPECT_EQ(huntMod().getCurHuntType(), 2) << left;
        huntMod().updateLastHuntInfo(Value::record({}));
        EXPECT_FALSE(huntMod().getCurHuntType()) << left;
        huntMod().updateLastHuntInfo({{"NextHuntType", 1}});
    };
    visit("Hunt");
    backToPalace();
    (*answerLate)();
    // The answer arrives when the page that asked is already closed. It must not leave anything
    // behind that keeps later updates from counting.
    passTime(600);
    expectSyncsCount("before the answer");
    for (const char* place : {"Hunt", "Hunt Shop"}) {
        visit(place);
        backToPalace();
        expectSyncsCount(place);
    }
}
