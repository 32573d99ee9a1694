/*
 * Plays through the player's edicts, daily tasks and achievements and checks which claims go out
 * to the court. Levies are made in the Throne Hall, so some tests go there and come back to see
 * the progress arrive on the page of the edicts.
 */
#include "WalkTest.h"
#include "ui/shown.h"

using TaskPageTest = WalkTest;

TEST_F(TaskPageTest, WhatThePlayerDoesElsewhereCompletesTheNextEdict) {
    visit("Edicts");
    look("tasks_story");
    press("Gather 5 ministers", "Claim");
    EXPECT_TRUE(same(sent(11901), R"({"Id": 13})"));
    // Not done yet, so the press must send nothing: the count stays at the 1 of the claim before.
    press("Levy silver in the Throne Hall", "Claim");
    EXPECT_EQ(timesSent(11901), 1);

    visit("Throne Hall");
    // Three rounds, because the daily task to levy silver counts up to 3, and its claim further
    // down needs them all.
    for (int rounds = 0; rounds < 3; ++rounds) press("Collect");
    visit("Edicts");
    press("Levy silver in the Throne Hall", "Claim");
    EXPECT_TRUE(sees("Clear 5 levels of the campaign (4/5)"));
    press("Daily");
    press("Levy silver", "Claim");
    EXPECT_TRUE(same(sent(11902), R"({"Id": 2})"));
    expectOwnsWhatTheServerSays();
}

TEST_F(TaskPageTest, FinishedEdictsOpenLooksForTheGuide) {
    visit("Edicts");
    press("The Guide's Look");
    press("The Young Scribe", "Choose");
    // No edict is claimed yet in this test, so the look is still closed and choosing it sends
    // nothing.
    EXPECT_FALSE(sent(11907));
    back();
    press("Gather 5 ministers", "Claim");
    press("The Guide's Look");
    look("tasks_looks");
    press("The Young Scribe", "Choose");
    EXPECT_TRUE(same(sent(11907), R"({"ShapeId": 1})"));
    EXPECT_FALSE(sent(11908)) << "the shape begins with this stage";
    EXPECT_TRUE(sees("Chosen"));
}

TEST_F(TaskPageTest, ActivenessOpensChestsAndAchievementsGoStepByStep) {
    visit("Edicts");
    press("Daily");
    press("20 Activeness");
    EXPECT_TRUE(sees("when you have been active enough"));
    press("OK");
    press("Come to court", "Claim");
    look("tasks_daily");
    press("20 Activeness");
    EXPECT_TRUE(same(sent(11905), R"({"Activeness": 20})"));
    EXPECT_EQ(shownImages("stamp_done").size(), 1u) << "on this chest alone";

    press("Achievements");
    press("national power of 20,000", "Claim");
    press("Welcome 5 consorts", "Claim");
    EXPECT_TRUE(sees("Step 2 of 2"));
    look("tasks_achievements");
    press("Community");
    press("Claim");
    EXPECT_TRUE(same(sent(19602), R"({"Index": 1})"));
    look("tasks_community");
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Edicts");
}

TEST_F(TaskPageTest, YesterdaysListIsReplacedBeforeItIsShown) {
    // The last reset lies on the day before and the 80 Activeness belongs to it, so a new list has
    // to be fetched once by 11903. Activeness falls to 0, while the round collected below, before
    // the page was opened, still counts as 1 of 3.
    court().block("TbRoleCompleteTask").merge({{"ResetDailyTaskTime", "2026-04-30 23:59:59"}, {"Activeness", 80}});
    visit("Throne Hall");
    press("Collect");
    visit("Edicts");
    press("Daily");
    EXPECT_EQ(timesSent(11903), 1);
    EXPECT_TRUE(sees("Activeness today 0"));
    EXPECT_TRUE(sees("Levy silver (1/3)")) << "what was done before the first look counts";
}
