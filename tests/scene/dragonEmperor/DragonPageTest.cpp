/*
 * Raises a minister to dragon emperor and follows what that opens: his legend, achievements,
 * skills and robe, and the seat on which other ministers study. Each test activates Qin Shu, since
 * the steps after it depend on an emperor being there. Lessons run on the clock, so tests pass the
 * time before they claim them, and some log in again to see that the marks and counts come back
 * from the server. The red marks are read from the module itself.
 */
#include "WalkTest.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "moveDeviceClock.h"
#include "topLayer.h"

using DragonPageTest = WalkTest;

TEST_F(DragonPageTest, AnEmperorIsRaisedAndEveryRewardIsClaimed) {
    visit("Dragons");
    press("Qin Shu", "Activate");
    look("dragons");
    press("Qin Shu", "Strengthen");
    EXPECT_TRUE(sees("Dragon emperor of level 1"));
    press("Worship");
    press("OK");
    press("Legend");
    press("Chapter Reward", "Claim");
    // The chapter's reward waits for its task. Pressed too early, it must send nothing; after the
    // task is claimed the same button works.
    EXPECT_EQ(timesSent(21409), 0);
    look("dragon_legend");
    press("Reach level 90", "Claim");
    press("OK");
    press("Chapter Reward", "Claim");
    EXPECT_FALSE(sees("Chapter Reward"));
    back();
    press("Achievements");
    press("Claim");
    press("OK");
    EXPECT_TRUE(sees("(1/2)"));
    look("dragon_achievements");
    EXPECT_TRUE(sees("(17/10)")) << "the player's own is one of them";
    press("Dragon emperors of all players", "Claim");
    press("OK");
    press("Qin Shu", "View");
    press("Players who have raised him", "Claim");
    EXPECT_TRUE(same(sent(21406), R"({"MinisterId":12,"TaskClass":9003,"TaskType":1,"TaskId":21})"));
    press("OK");
    back();
    // The player's own achievement, that of all players and that of this one emperor are all
    // claimed through the same request.
    EXPECT_EQ(timesSent(21406), 3);
    expectOwnsWhatTheServerSays();
    EXPECT_TRUE(dragonEmperorMod().getDragonEmperorRedPoint());
    backToPalace();
    // Going back to the palace is enough to put the mark out; nothing more is claimed in between.
    EXPECT_FALSE(dragonEmperorMod().getDragonEmperorRedPoint());
    expectCleanVisits("Dragons", {"Study", "Achievements", "View"});
}

TEST_F(DragonPageTest, AnAchievementThatIsCompletedHereIsMarkedAtOnce) {
    court().state("Marks").set("DragonRecords.AchieveRed", Value::parse(R"([[21406, {"TaskId": 1}]])"));
    visit("Dragons");
    EXPECT_FALSE(dragonEmperorMod().getDragonEmperorRedData("AchieveRed"));
    press("Qin Shu", "Activate");
    // Activating him is all that has happened since the last check, so the mark must be lit
    // without the achievements being opened.
    EXPECT_TRUE(dragonEmperorMod().getDragonEmperorRedData("AchieveRed"));
}

TEST_F(DragonPageTest, ALegendThatCannotBeFetchedIsNotMarked) {
    // The legend's request is made to fail before the page asks for it.
    court().written(21407).merge(Court::refusal("Busy"));
    visit("Dragons");
    press("Qin Shu", "Activate");
    // Cleared by hand, so that a mark found at the end could come from nothing but the failed
    // visit.
    dragonEmperorMod().updateDragonEmperorRedData({{12, false}}, "LegendTaskRed");
    press("Legend");
    back();
    EXPECT_FALSE(dragonEmperorMod().getDragonEmperorRedData("LegendTaskRed")[12]);
}

TEST_F(DragonPageTest, MinistersStudyOnTheEmperorsSeatOneByOneOrAllAtOnce) {
    visit("Dragons");
    press("Qin Shu", "Activate");
    press("Study");
    press("Send");
    press("Qin Shu");
    EXPECT_EQ(lastToast(), "He cannot study now.");
    press("Wen Kai");
    // Seats are matched to ministers in a JSON string: seat 1 goes to minister 36, who is Wen Kai.
    EXPECT_EQ(sent(21421)["MinisterIdDict"], R"({"1":36})");
    look("dragon_study");
    passTime(30000);
    press("Seat 1", "Claim");
    look("dragon_lesson");
    press("OK");
    EXPECT_EQ(ministerMod().getMinisterSkillPoint(36), 5);

    press("Fill the Seats");
    passTime(31000);
    // Logs in after the lessons have ended, so the mark on the tab has to come from what the login
    // brings.
    enter();
    visit("Dragons");
    EXPECT_TRUE(isTabMarked("Study")) << "who comes back is led to the lesson that is over";
    press("Study");
    press("Claim All");
    press("OK");
    EXPECT_EQ(ministerMod().getMinisterSkillPoint(17), 15);
}

TEST_F(DragonPageTest, ASeatHasThreeLessonsEachDay) {
    // 42,900 seconds are 11 hours and 55 minutes, counted from noon.
    constexpr int toTheEvening = 42'900;    // five minutes before midnight
    moveDeviceClock(toTheEvening);
    visit("Dragons");
    press("Qin Shu", "Activate");
    press("Study");
    // Three lessons of 31 seconds take 93, so the first set, begun at 23:55, ends before midnight
    // and counts for one day.
    const auto studyThrice = [this] {
        for (int lesson = 1; lesson <= 3; ++lesson) {
            press("Fill the Seats");
            passTime(31'000);
            press("Seat 1", "Claim");
            press("OK");
        }
        EXPECT_TRUE(sees("No more lessons today"));
    };
    studyThrice();
    enter();
    EXPECT_EQ(ministerMod().getMinisterInfo(17)["StudyTimes"], 1) << "he has learned enough, also after a new login";
    // Another five minutes from about 23:56 lead past midnight, after which the seat must offer
    // three lessons again.
    passTime(300'000);
    visit("Dragons");
    press("Study");
    studyThrice();
}

TEST_F(DragonPageTest, AnEmperorLearnsAndFriendsShareTheirSeats) {
    visit("Dragons");
    press("Qin Shu");
    // Tried on a minister who is no emperor yet: it must be refused here and work after Activate.
    press("Dragon's Voice", "Activate");
    EXPECT_EQ(lastToast(), "He can become a dragon emperor.");
    back();
    press("Qin Shu", "Activate");
    press("Qin Shu");
    press("Dragon's Voice", "Activate");
    // He already wears the robe, so it has to come off before Wear can be pressed.
    press("Dragon Robe", "Take Off");
    press("Dragon Robe", "Wear");
    EXPECT_TRUE(same(sent(17203), R"({"CostumeType":1,"CostumeId":804,"CfgId":12})"));
    look("dragon_skills");
    EXPECT_TRUE(sees("Strengthen 2 Level 1"));
    EXPECT_TRUE(sees("His words carry through the whole realm."));
    press("Ranking");
    EXPECT_TRUE(sees("Lord Tenzin"));
    press("Hide My Name");
    press("Show My Name");
    // Hiding and then showing the name ends with it shown, for which the request holds 0.
    EXPECT_EQ(sent(21404)["DragonEmperorRank"], 0);
    back();
    press("Study");
    press("Friends' Seats");
    look("dragon_friends");
    press("Empress Liang", "Apply");
    press("Wen Kai");
    EXPECT_TRUE(same(sent(21425), R"({"SelectRid": 2001, "MinisterId": 36})"));
    EXPECT_TRUE(sees("Empress Liang Somebody studies there."));
    press("Applications");
    press("Accept");
    EXPECT_TRUE(sees("Nobody asks for your seat."));
    back();
    // Gives the friend time to answer; the lesson has begun by then and its clock is running.
    passTime(3000);
    look("dragon_lesson_with_friend");
    EXPECT_TRUE(sees("Wen Kai Studies with Empress Liang 00:00:"));
    passTime(31000);
    press("From Friends");
    // A lesson on a friend's seat is worth the same 5 points as one on the player's own.
    EXPECT_EQ(ministerMod().getMinisterSkillPoint(36), 5);
    EXPECT_FALSE(sees("Wen Kai")) << "he is back";
    EXPECT_FALSE(sees("From Friends"));
    expectOwnsWhatTheServerSays();
}
