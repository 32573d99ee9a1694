/*
 * Walks through the festival pages, from the cherry garden to the greeting cards, and claims, buys
 * and exchanges what they offer. The helpers of the test class cover what these pages share:
 * closing the box after an award, paying a price, letting time run and the final checks. Early or
 * repeated presses are made on purpose, and a toast or the number of requests sent shows that they
 * had no effect. Tests about days and deadlines move the clock or the activity's end before
 * visiting, so that the change falls within the test.
 */
#include "WalkTest.h"
#include "engine/Loop.h"
#include "event/EventManager.h"
#include "modules/festivals/playerRegress/PlayerRegressTaskMod.h"
#include "modules/festivals/sakuraGarden/SakuraGardenMod.h"
#include "moveDeviceClock.h"
#include "practice/marks.h"
#include "scene/placeMap/Entrance.h"

namespace {
// With an empty row the button's text alone has to identify what is pressed, which works only
// while a single such button matters on the page.
class FestivalsPageTest : public WalkTest {
protected:
    // Presses, and closes the box that follows.
    void take(const std::string& row, const std::string& button = "Claim") {
        press(row, button);
        press("OK");
    }

    // Goes through the whole purchase: the price opens the choice of payment, "Pay Nothing"
    // completes it, four seconds let the goods arrive, and OK closes the box that shows them.
    void pay(const std::string& row, const std::string& price) {
        press(row, price);
        press("Pay Nothing");
        passTime(4000);
        press("OK");
    }

    // Time runs second by second instead of in one leap, so whatever is due each second gets its
    // turn. The last 300 ms let the display catch up.
    void wait(int seconds) {
        for (int second = 0; second < seconds; second++) loop().advance(1000);
        passTime(300);
    }

    void expectSound(const std::string& entrance) {
        // Compared before the pages are visited again, so the comparison sees the state that the
        // test itself has left.
        expectOwnsWhatTheServerSays();
        expectCleanVisits(entrance);
    }
};
}

TEST_F(FestivalsPageTest, TwoCherriesAreGrownAndCompleteThePuzzle) {
    visit("Sakura");
    press("Weeping Cherry", "Plant");
    EXPECT_EQ(lastToast(), "Harvest other plants to get this seed.");
    press("Tasks");
    press("Log in", "Claim");
    press("Shop");
    for (int water = 0; water < 2; water++) take("Spring Water", "Buy");
    EXPECT_TRUE(sees("3 left"));
    press("Land");
    take("", "Upgrade Land");
    EXPECT_FALSE(sees("Upgrade Land"));
    // The number is how many puzzle pieces are unlocked after the harvest. A second Hill Cherry
    // adds none, so the counts run 1, 1, 2. The Weeping Cherry comes last because its seed was
    // refused before anything had been harvested.
    for (const auto& [seed, pieces] :
        {std::pair<std::string, int>{"Hill Cherry", 1}, {"Hill Cherry", 1}, {"Weeping Cherry", 2}}) {
        press(seed, "Plant");
        look("sakura_garden");
        // Pressed too early on purpose: the plant must survive the refusal, for the water used
        // next brings it into bloom.
        press("Harvest");
        EXPECT_EQ(lastToast(), "It is not in bloom yet.");
        take("Spring Water", "Use");
        EXPECT_TRUE(same(sent(22206), R"({"ActivityId": "sakura1", "ItemId": 4, "Count": 1})"));
        take("Your plant has grown");
        EXPECT_FALSE(sees("Your plant has grown"));
        take(seed, "Harvest");
        EXPECT_EQ(sakuraGardenMod().getSakuraGardenData()["UnlockPiece"].size(), pieces);
    }
    press("Puzzle");
    look("sakura_puzzle");
    press("2/2", "Claim");
    EXPECT_FALSE(sees("Claim"));
    expectSound("Sakura");
}

TEST_F(FestivalsPageTest, TheCherryGardenCallsWhoeverIsAwayWhenAPlantIsInBloom) {
    visit("Sakura");
    press("Hill Cherry", "Plant");
    back();
    EXPECT_FALSE(sakuraGardenMod().getRedData()["RipeningRed"]);
    // Ten minutes pass with the page closed, so the mark has to come from the module and not from
    // the open garden.
    wait(600);
    EXPECT_TRUE(sakuraGardenMod().getRedData()["RipeningRed"]);
    visit("Sakura");
    take("Hill Cherry", "Harvest");
    expectOwnsWhatTheServerSays();
}

TEST_F(FestivalsPageTest, EveryCherryPaysOnceItIsInBloomHoweverLateThatIsClaimed) {
    visit("Sakura");
    for (int plant = 0; plant < 2; plant++) {
        press("Hill Cherry", "Plant");
        // Checked for the first plant only. While the second one grows, the award of the first is
        // still unclaimed, so the text is rightly there.
        EXPECT_FALSE(plant == 0 && sees("Your plant has grown"));
        wait(302);
        take("Hill Cherry", "Harvest");
    }
    // Neither award was claimed at its harvest. Both must have been kept, one for each plant.
    for (int plant = 0; plant < 2; plant++) take("Your plant has grown");
    EXPECT_FALSE(sees("Your plant has grown"));
    expectOwnsWhatTheServerSays();
}

TEST_F(FestivalsPageTest, EachDayBringsANewTaskToTheCherryGarden) {
    moveDeviceClock(43140);    // a minute before midnight
    visit("Sakura");
    press("Tasks");
    press("Log in", "Claim");
    EXPECT_FALSE(sees("Claim"));
    // From 23:59:00 this leads to one second past midnight. The page stays open, so its tasks have
    // to be renewed without another visit.
    passTime(61000);
    press("Log in", "Claim");
    EXPECT_EQ(timesSent(22208), 2);
    EXPECT_FALSE(sees("Claim"));
    expectOwnsWhatTheServerSays();
}

TEST_F(FestivalsPageTest, AReturningPlayerIsWelcomedAndHisTasksUnlockAGift) {
    visit("Return");
    look("regress");
    take("A gift for your return");
    take("Day 2");
    EXPECT_TRUE(same(sent(18605), R"({"Day": 2})"));
    press("Tasks");
    look("regress_tasks");
    press("Complete day 1", "Claim");
    // The award for the whole day may not be asked for while the day's own task is unclaimed, so
    // the press above must send nothing.
    EXPECT_FALSE(sent(18606));
    press("Log in", "Claim");
    press("Complete day 1", "Claim");
    EXPECT_EQ(lastToast(), "A limited gift is on offer now.");
    press("Gifts");
    look("regress_gifts");
    pay("Old Friend's Pack", "US$1.99");
    // The two packs end differently: this one leaves the list once it is bought, while the next
    // stays and reads "Sold Out".
    EXPECT_FALSE(sees("Old Friend's Pack"));
    pay("Homecoming Pack", "US$4.99");
    EXPECT_TRUE(sees("Sold Out"));
    expectSound("Return");
}

TEST_F(FestivalsPageTest, EachDayOfTheReturnHasTasksThatAreMarkedOnceTheyAreDone) {
    constexpr int today = 2, last = 7;
    enter();
    for (int day = today + 1; day <= last; day++) {
        // A day counts only with a login, so each round moves the clock and enters again. The
        // player starts on day 2, which is why the loop begins with 3.
        moveDeviceClock(oneDay);
        enter();
        visit("Return");
        press("Tasks");
        EXPECT_TRUE(sees("Complete day " + std::to_string(day)));
        // No task is finished on days 3 to 6, so a mark is expected on day 7 alone.
        EXPECT_EQ(playerRegressTaskMod().getPlayerRegressSubTaskRed(day), day == last) << day;
        backToPalace();
    }
    visit("Return");
    press("Tasks");
    look("regress_last_day");
    for (const char* task : {"Come back on 7 days", "Complete day 7"}) press(task, "Claim");
    EXPECT_FALSE(playerRegressTaskMod().getPlayerRegressSubTaskRed(last));
    press("Levy silver", "Claim");
    // Two claims for three presses: the silver task is not done, so its press sends nothing.
    EXPECT_EQ(timesSent(18606), 2);
    expectOwnsWhatTheServerSays();
}

TEST_F(FestivalsPageTest, AWishAndARebateAreTakenOnlyWhenTheirTimeHasCome) {
    visit("Return");
    // Noted before the gift is bought. The rebate has to return the full price, so the balance
    // must be the same at the end.
    const std::int64_t gold = court().count(203, 0);
    press("Gifts");
    take("Gold Gift", "Buy");
    press("Take Rebate");
    press("Wish");
    press("Make a Wish");
    press("Art of War");
    press("OK");
    // The list travels as text that holds JSON, not as a nested array, hence the comparison with a
    // string.
    EXPECT_EQ(sent(18603)["WishList"], "[[1,1]]");
    look("regress_wish");
    press("Claim");
    // Both the rebate and the wish were pressed before their time. Neither request may have gone
    // out; after 61 seconds the same presses succeed.
    EXPECT_FALSE(sent(18604) || sent(18608));
    wait(61);
    take("");
    EXPECT_TRUE(sees("Your wish has come true."));
    press("Gifts");
    press("Take Rebate");
    EXPECT_EQ(court().count(203, 0), gold);
    expectOwnsWhatTheServerSays();
}

TEST_F(FestivalsPageTest, TheAnniversarysCoinsAreEarnedBoughtAndExchanged) {
    visit("Anniversary");
    look("celebration");
    press("Claim");
    EXPECT_TRUE(same(sent(18503), R"({"ActivityId": "anniversary1", "TaskType": 1, "TaskId": 1})"));
    EXPECT_TRUE(sees("2/3"));
    press("Daily Gifts");
    take("Today's Gift");
    EXPECT_FALSE(sees("Claim"));
    press("Event Gifts");
    take("Welcome Gift");
    pay("Jubilee Pack", "US$4.99");
    // From here to the last balance 20 Festive Coins and all 12 Jubilee Coins are spent: 30 - 20 =
    // 10 and 12 - 12 = 0.
    EXPECT_TRUE(sees("Festive Coin 30 Jubilee Coin 12"));
    EXPECT_TRUE(sees("Sold Out"));
    press("Exchange");
    press("Buy");
    press("+");
    press("OK");
    EXPECT_TRUE(sees("1 left"));
    look("celebration_exchange");
    press("Luxuries");
    take("Imperial Chest", "Buy");
    EXPECT_TRUE(sees("Festive Coin 10 Jubilee Coin 0"));
    expectSound("Anniversary");
}

TEST_F(FestivalsPageTest, AfterTheAnniversaryItsGiftsAreNeitherOfferedNorAnnounced) {
    // An hour before the noon at which the test starts, so the event is already over on the first
    // visit.
    court().block("Anniversary")["ActivityData"].set("EndTime", "2026-05-01 11:00:00");
    visit("Anniversary");
    EXPECT_FALSE(sees("Daily Gifts"));
    press("Claim");
    // The marks are worked out again after the claim. Gifts that are no longer offered must not
    // light one.
    practiceMarks::lookAnew(court());
    EXPECT_FALSE(court().block("Anniversary")["ShowRed"]);
}

TEST_F(FestivalsPageTest, DragonBeadsAreSpentAndClimbTheirStages) {
    visit("Dragon Beads");
    look("twisted_egg");
    take("Small Dragon Bead", "10-Summon");
    EXPECT_TRUE(same(sent(16202), R"({"ItemId": 1, "Count": 10})"));
    press("Rewards");
    press("10/10", "Claim");
    // The count is not reset by a claim: the ten summons already made go on to count towards the
    // stage of 30.
    EXPECT_TRUE(sees("10/30"));
    look("twisted_egg_stages");
    press("Beads");
    // With the first ten this makes 30 and uses up the small beads, so the fourth press is
    // refused.
    for (int times = 0; times < 2; times++) take("Small Dragon Bead", "10-Summon");
    press("Small Dragon Bead", "10-Summon");
    EXPECT_EQ(lastToast(), "Insufficient items");
    press("Rewards");
    press("30/30", "Claim");
    press("Beads");
    for (int times = 0; times < 5; times++) take("True Dragon Bead", "Summon");
    press("Rewards");
    press("5/5", "Claim");
    EXPECT_FALSE(sees("Claim")) << "all of them can be had";
    expectSound("Dragon Beads");
}

TEST_F(FestivalsPageTest, AMarkGoesWithTheLastClaimAndNotWithTheNextSync) {
    enter();
    // Sets the mark in the client alone. Visiting the page, with nothing there to claim, must be
    // enough to remove it.
    eventManager().dispatchEvent("ui_update_twisted_egg_btn_point", {{"TwistedEggActivity", {{"ShowRed", true}}}});
    const auto& all = allEntrances();
    const auto beads = std::ranges::find(all, "Dragon Beads", &Entrance::name);
    EXPECT_TRUE(beads->hasNews());
    visit("Dragon Beads");
    back();
    EXPECT_FALSE(beads->hasNews());
}

TEST_F(FestivalsPageTest, TheServerSwitchesTheSpringFestivalOn) {
    // Removed before the player enters, so both entrances must be missing from the start.
    court().written(10001)["CtrlCfg"].remove("SPRING_FESTIVAL_CONTROL");
    enter();
    for (const Entrance& entrance : allEntrances())
        if (entrance.name() == "Couplets" || entrance.name() == "Dumplings") EXPECT_FALSE(entrance.isThere());
}

TEST_F(FestivalsPageTest, DumplingsAreCookedPickedUpAndRanked) {
    visit("Dumplings");
    press("Emerald Dumpling", "Cook");
    // Cooking needs stuffing, so the free and the bought portion have to be taken before the same
    // press can succeed.
    EXPECT_EQ(lastToast(), "You don't have enough Emerald Meat Stuffing.");
    take("", "Free Stuffing");
    take("", "Buy Stuffing");
    look("dumplings");
    take("Emerald Dumpling", "Cook");
    EXPECT_TRUE(sees("3/3"));
    press("Pot");
    take("King Arran", "Pick Up");
    EXPECT_TRUE(same(sent(16405), R"({"ActivityId": "dumplings1", "FoodId": "d2", "Index": 2})"));
    press("Buy Stamina");
    press("Buy");
    EXPECT_TRUE(sees("Stamina 6"));
    look("dumplings_pot");
    press("News");
    EXPECT_TRUE(sees("Regent Mio has picked up"));
    look("dumplings_news");
    back();
    press("Stir the Pot");
    press("Ranking");
    EXPECT_TRUE(sees("My rank 3 Score 90"));
    press("Rank Rewards");
    look("dumplings_awards");
    press("Leaderboard");
    EXPECT_TRUE(sees("Regent Mio"));
    back();
    back();
    press("Pot");
    press("Stir the Pot");
    EXPECT_FALSE(sees("Cooked by Practice")) << "it takes five minutes";
    wait(300);
    // The pot is stirred again after the wait, to bring up the player's own dumpling that has been
    // finished meanwhile.
    press("Stir the Pot");
    look("dumplings_own");
    take("Cooked by Practice", "Pick Up");
    expectSound("Dumplings");
}

TEST_F(FestivalsPageTest, AfterTheDumplingBanquetOnlyItsRankRewardIsLeft) {
    // The festival ends thirty seconds after noon, while the page is open. Both blocks carry an
    // end time and have to agree. The kitchen must close without another visit, yet the rank
    // reward can still be claimed.
    court().block("CrossCateActivity")["ActivityTime"].set(2, "2026-05-01 12:00:30");
    court().block("Dumplings")["Activity"].set("EndTime", "2026-05-01 12:00:30");
    court().block("Dumplings")["Ranks"].set("Score", 90);
    visit("Dumplings");
    passTime(30'000);
    press("Free Stuffing");
    EXPECT_EQ(lastToast(), "The kitchen is closed now.");
    press("Ranking");
    press("Rank Rewards");
    press("Claim");
    EXPECT_EQ(timesSent(16408), 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(FestivalsPageTest, OneOfTheSevenDaysIsSignedADay) {
    visit("Seven Days");
    look("seven_days");
    press("Day 2", "Claim");
    press("Day 3", "Claim");
    // The press on day 3 must send nothing, since today's claim has been used.
    EXPECT_EQ(timesSent(14201), 1);
    EXPECT_TRUE(sees("Come back tomorrow."));
    expectSound("Seven Days");
}

TEST_F(FestivalsPageTest, TheCalendarIsSignedMadeUpAndUnlocked) {
    visit("Calendar");
    look("calendar");
    take("Day 3", "Sign In");
    EXPECT_TRUE(same(sent(19502), R"({"ActivityId": "calendar1", "Index": 3, "SignType": 1})"));
    pay("", "Surprises US$4.99");
    EXPECT_FALSE(sees("Locked surprise"));
    take("Day 2", "Make Up");
    // Making up a day asks first: the OK inside take agrees to it, and this one closes the award.
    press("OK");
    EXPECT_EQ(sent(19502)["SignType"], 2);
    press("Day 4", "Sign In");
    // One day signed earlier, then days 3 and 2, make three. The press on day 4 adds nothing.
    EXPECT_TRUE(sees("Days signed 3"));
    expectSound("Calendar");
}

TEST_F(FestivalsPageTest, TheYearIsReviewedAndItsGiftClaimed) {
    visit("Your Year");
    look("annual_review");
    press("Rich harvests", "Choose");
    EXPECT_TRUE(same(sent(22303), R"({"ActivityId": "review1", "StageId": 2, "Index": 2})"));
    EXPECT_TRUE(sees("Rich harvests Chosen"));
    take("A gift for the year to come");
    EXPECT_FALSE(sees("Claim"));
    expectSound("Your Year");
}

TEST_F(FestivalsPageTest, CharityPacksAreBoughtUpToTheirLimits) {
    visit("Charity");
    look("charity");
    for (int times = 0; times < 2; times++) {
        take("Granary Relief", "Buy");
        // A pack asks before it is bought, so each purchase takes two OKs. After the second round
        // the limit is reached.
        press("OK");
    }
    pay("Benefactor's Pack", "US$4.99");
    EXPECT_FALSE(sees("left"));
    expectSound("Charity");
}

TEST_F(FestivalsPageTest, GreetingCardsAreReceivedAndWritten) {
    visit("Greetings");
    look("greeting_cards");
    EXPECT_TRUE(sees("cannot be viewed again"));
    press("Regent Mio", "Receive");
    EXPECT_TRUE(sees("May your granaries be full!"));
    press("OK");
    take("", "Fast Receive");
    press("OK");
    EXPECT_TRUE(sees("None to receive"));
    // The warning belongs to unread cards and has to go with the last of them.
    EXPECT_FALSE(sees("cannot be viewed again"));
    press("Write");
    look("greeting_recipients");
    EXPECT_TRUE(sees("Plum Rain")) << "each member of the alliance";
    press("Orchid", "Send");
    press("Blossom Card");
    press("OK");
    // Nothing was typed, so the request carries the greeting that the page suggests.
    EXPECT_TRUE(same(sent(11112), R"({"ItemId": 1, "ReceiveRid": 2102, "Content": "Happy holidays!", "Relation": 1})"));
    expectSound("Greetings");
}
