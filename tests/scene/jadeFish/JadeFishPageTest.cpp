/*
 * Plays the fishing event, in which creels are spent on nets and the catch pays for goods, against
 * a practice court. Quests, achievements and gifts bring more of both, and dots tell the player
 * what is waiting. The event's data lies in the court's Promotion block, which the tests change
 * before a visit or a login to set its end, the count of nets or the reasons for a dot. Several
 * tests depend on the practice clock, which starts at noon on the first of May.
 */
#include "WalkTest.h"
#include "modules/festivals/jadeFish/JadeFishTaskMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/SceneManager.h"
#include "scene/placeMap/Entrance.h"

using JadeFishPageTest = WalkTest;

TEST_F(JadeFishPageTest, NetsAreCastQuestsClaimedAndGoodsBought) {
    visit("Sunken Treasure");
    look("jade_fish");
    EXPECT_TRUE(sees("Ends in"));
    press("Cast Ten");
    EXPECT_TRUE(same(sent(22502), R"({"ActivityId": "jadeFish1", "Count": 10})"));
    look("jade_fish_catch");
    press("OK");
    EXPECT_TRUE(sees("Fishing Creel 2 Jadefish 100"));
    press("Cast Ten");
    // Ten nets need more than the 2 creels that are left, so the second cast is refused.
    EXPECT_EQ(lastToast(), "Insufficient Fishing Creels");

    press("Daily Quests");
    look("jade_fish_quests");
    press("Log in", "Claim");
    EXPECT_TRUE(same(sent(22504), R"({"ActivityId": "jadeFish1", "TaskClass": 1, "TaskType": 1, "TaskId": 1})"));
    press("Achievements");
    press("Cast nets", "Claim");
    // The phase can be claimed only after the achievement in it, so these two presses cannot
    // change places.
    press("Complete phase 1", "Claim");
    press("OK");
    EXPECT_FALSE(sees("Claim"));

    press("Shop");
    look("jade_fish_shop");
    press("Art of War", "Buy");
    press("+");
    EXPECT_TRUE(sees("2 for 40 Jadefish"));
    press("OK");
    EXPECT_TRUE(sees("3 left"));
    press("Gifts");
    press("Claim");
    press("OK");
    // Of the 100 Jadefish 40 were spent at 20 apiece, which leaves 60. The other 30, and the
    // creels from 2 to 5, come from what was claimed along the way.
    EXPECT_TRUE(sees("Fishing Creel 5 Jadefish 90"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Sunken Treasure");
}

TEST_F(JadeFishPageTest, LeviesCountForTheirQuest) {
    visit("Throne Hall");
    for (const char* levy : {"Collect", "Gather", "Recruit for Grain"}) press(levy);
    backToPalace();
    visit("Sunken Treasure");
    press("Daily Quests");
    press("Levy taxes", "Claim");
    // Claiming does not reset the count: the three levies go on counting towards the next goal of
    // five.
    EXPECT_TRUE(sees("Levy taxes (3/5)"));
    expectOwnsWhatTheServerSays();
}

TEST_F(JadeFishPageTest, CastingEndsWithTheEventAndThePageWithItsRewards) {
    court().block("Promotion")["ActivityData"].merge(
        {{"EndTime", "2026-05-01 12:00:08"}, {"AwardEndTime", "2026-05-01 12:00:12"}});
    visit("Sunken Treasure");
    // Six seconds and the time that the visit takes lead past the end of casting but not past that
    // of the rewards, so the page is still open. Five more lead past both, and it closes by
    // itself.
    passTime(6000);
    press("Cast a Net");
    EXPECT_EQ(lastToast(), "Nets can no longer be cast.");
    passTime(5000);
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
    EXPECT_FALSE(sees("Sunken Treasure"));
}

TEST_F(JadeFishPageTest, CreelsThatAreLeftWhenCastingIsOverAnnounceNothing) {
    // This is a handle on the court's own block and not a copy, so what is set through it is what
    // the next login brings.
    const Value event = court().block("Promotion");
    // The quest award and the gift are taken away, so that the creels are the only news left for
    // the entrance.
    event["DailyTaskList"][1].set("AchieveData", 0);
    event["RedDict"].set("GiftRed", false);
    const auto isLit = [this] {
        enter();
        return std::ranges::any_of(allEntrances(),
            [](const Entrance& entrance) { return entrance.name() == "Sunken Treasure" && entrance.hasNews(); });
    };
    EXPECT_TRUE(isLit());
    // The end is moved to an hour before the present. The creels are still there but can no longer
    // be used.
    event["ActivityData"].set("EndTime", "2026-05-01 11:00:00");
    EXPECT_FALSE(isLit());
}

TEST_F(JadeFishPageTest, TheNetThatWasPromisedBringsSomethingPrecious) {
    // Every twentieth net is a precious one. From 18 two are missing, after the next cast one, and
    // after the twentieth the count starts again at 20.
    court().block("Promotion")["PromotionRole"].set("LotteryTimes", 18);
    visit("Sunken Treasure");
    EXPECT_TRUE(sees("Cast 2 more net(s) to get precious item(s)."));
    press("Cast a Net");
    press("OK");
    EXPECT_TRUE(sees("Cast one more time to get precious items"));
    press("Cast a Net");
    look("jade_fish_precious");
    EXPECT_EQ(itemMod().getItemNum(6, 143), 1) << "the chest";
    press("OK");
    EXPECT_TRUE(sees("Cast 20 more net(s) to get precious item(s)."));

    // 39 makes the next cast the fortieth, again a precious one. This time it brings 500 gold and
    // no chest.
    court().block("Promotion")["PromotionRole"].set("LotteryTimes", 39);
    const std::int64_t gold = itemMod().getItemNum(203, 0);
    press("Cast a Net");
    press("OK");
    EXPECT_EQ(itemMod().getItemNum(203, 0), gold + 500) << "it is not always the same";
    expectOwnsWhatTheServerSays();
}

TEST_F(JadeFishPageTest, WhoLeavesOnTheLastDayIsToldOfCreelsThatEndWithIt) {
    court().block("Promotion")["ActivityData"].set("EndTime", "2026-05-01 22:00:00");
    // The result is true when a question holds the player back on the way out, and false when he
    // reaches the palace at once.
    const auto leave = [this] {
        visit("Sunken Treasure");
        back();
        return !isAtPalace();
    };
    EXPECT_TRUE(leave());
    look("jade_fish_leaving");
    for (const char* button : {"Don't ask again today", "OK"}) press(button);
    EXPECT_TRUE(isAtPalace());
    EXPECT_FALSE(leave()) << "it was told for today";
    setNow("2026-05-01 23:00:00");
    EXPECT_FALSE(leave()) << "nets can no longer be cast";
}

TEST_F(JadeFishPageTest, AQuestThatWaitsIsMarkedBeforeItsTabWasOpened) {
    const Value quests = court().block("Promotion")["DailyTaskList"];
    // The quests move from the event's data to the answer of request 22503. The client can then
    // know of them only if it asks by itself, as this test never opens their tab.
    court().written(22503).set("DailyTaskList", quests);
    court().block("Promotion").remove("DailyTaskList");
    court().block("Promotion")["RedDict"].set("GiftRed", false);
    visit("Sunken Treasure");
    EXPECT_TRUE(jadeFishTaskMod().checkDailyRed());
    back();
    EXPECT_TRUE(jadeFishMod().getRedDictByKey("TaskRed"));
}
