/*
 * Walks through the fishing pages by their texts and buttons, from the list of waters to trips,
 * tackle, shop, pass and rankings, and checks toasts, figures and requests on the way. Each test
 * calls open(), which marks the player as one who fishes from the list, so that a catch is a press
 * on a name and needs no aim. Records of the court are changed before the page opens, or during a
 * trip that is then left and continued. Where something was won or spent,
 * expectOwnsWhatTheServerSays() often closes the test.
 */
#include "WalkTest.h"
#include "modules/games/fishGames/FishGamesMod.h"
#include "modules/session/archive/LocalMarks.h"
#include "topLayer.h"

namespace {
// A player who fishes from the list.
class FishingPageTest : public WalkTest {
protected:
    void open() {
        visit("Cross-Server");
        // Has to be set before the page opens, since it decides whether a trip comes up as a list
        // or with the hook.
        LocalMarks("fishing").set("fromList");
        press("Fishing");
    }

    // A carp and a shell by the keg, and both sturgeons.
    void winStage() {
        // A trip starts with 16 Power. The keg costs 1, each sturgeon 5, and each of the three
        // casts 1 more for a miss: 16 - 2 - 6 - 6 leaves 2. The keg brings 30 points and the
        // sturgeons 40 each, 110 in all.
        press("Powder Keg");
        for (int time = 0; time < 2; time++) press("Sturgeon"), press("OK");
    }
};
}

TEST_F(FishingPageTest, ATripGoesThroughItsStagesAndFillsTheCollection) {
    open();
    look("fishing_waters");
    EXPECT_TRUE(sees("Open: 30/04-04/05"));
    press("Moonlit Bay", "Set Out");
    EXPECT_EQ(lastToast(), "These waters are not open now.");
    press("Lotus Pond", "Set Out");
    look("fishing_trip");
    EXPECT_TRUE(sees("Reward 5,000 Grain"));
    press("Next Stage");
    EXPECT_EQ(lastToast(), "Reach the target score first.");
    winStage();
    EXPECT_EQ(sent(21304)["CostPower"], 5);
    EXPECT_TRUE(sees("Score 110/70 Power 2")) << "each catch cost a missed cast, too";
    // Raises the Power from 2 to 6 by hand. That pays for the turtle and still leaves too little
    // for the Mossy Stone further down.
    court().block("CrossFishTrip").set("Power", 6);
    back();
    press("Lotus Pond", "Continue");
    tapText("Old Turtle");
    back();    // before the catch is known
    press("Lotus Pond", "Continue");
    // Neither leaving the trip nor a new login settles the turtle. Its question comes back each
    // time until an answer is sent with 21312.
    press("Old Turtle");
    back();
    enter();
    open();
    press("Lotus Pond", "Continue");
    press("Old Turtle");
    press("Let it go", "Choose");
    EXPECT_EQ(sent(21312)["StoryId"], 1);
    press("OK");
    EXPECT_FALSE(sees("Old Turtle"));
    press("Mossy Stone");
    EXPECT_EQ(lastToast(), "Your hook has not enough Power left.");
    press("Next Stage");
    press("OK");

    back();
    EXPECT_TRUE(sees("Stamina 7/10"));
    press("Lotus Pond", "Continue");
    press("Powder Keg");
    press("End Trip");
    press("OK");
    EXPECT_TRUE(sees("Carp ×3"));
    look("fishing_basket");
    press("OK");
    EXPECT_FALSE(sees("Continue"));
    EXPECT_TRUE(isTabMarked("Collection") && isTabMarked("Achievements"));

    press("Collection");
    look("fishing_collection");
    press("Complete the collection", "Claim");
    press("Catch: Carp", "Claim");
    press("Catch: Sturgeon", "Claim");
    EXPECT_FALSE(sees("Claim")) << "the whole does not wait for its parts";
    press("Achievements");
    press("Score with your catches", "Claim");
    EXPECT_EQ(sent(21322)["Index"], 1);
    press("Pass");
    press("Claim All");
    press("OK");
    // Without the paid track Claim All takes the free rewards alone. After the payment the same
    // button takes the special ones as well.
    EXPECT_EQ(court().block("CrossFishRole")["ActiveSpecialAwardStatus"].size(), 0) << "nobody has paid for that track";
    press("Special US$4.99");
    press("Pay Nothing");
    passTime(4000);
    press("Claim All");
    press("OK");
    EXPECT_FALSE(sees("Locked"));

    // own stays tied to the court's record and shows what the next trip changes, while best keeps
    // the number from before. The carp brings 10, so the sum of all trips becomes best + 10.
    const Value own = court().block("CrossFishRole"), best = own["PersonScore"];
    press("Waters");
    press("Lotus Pond", "Set Out");
    EXPECT_EQ(court().block("CrossFishTrip")["MapInfo"]["a"]["x"], 836) << "where it was 300 on the first trip";
    press("Carp");
    EXPECT_EQ(own["ActiveScore"], best.integer() + 10);
    EXPECT_EQ(own["PersonScore"], best) << "the best trip counts there, not all of them";
    expectOwnsWhatTheServerSays();
}

TEST_F(FishingPageTest, WatersThatOpenLaterTodaySayWhenAndThenDo) {
    // Map 2 is Moonlit Bay, as the request at the end shows. It opens one minute after the clock
    // of the test, so the refusal can name the time.
    court().block("CrossFishActivity")["OpenMapDict"]["2"].set(
        "OpenDay", Value::parse(R"([["2026-05-01 12:01:00","2026-05-02 12:00:00"]])"));
    open();
    press("Moonlit Bay", "Set Out");
    EXPECT_EQ(lastToast(), "These waters open at 12:01.");
    // One second more than the minute, to be past the opening. The page stays open meanwhile and
    // has to notice by itself.
    passTime(61'000);
    press("Moonlit Bay", "Set Out");
    EXPECT_EQ(sent(21303)["MapId"], 2);
}

TEST_F(FishingPageTest, WhoSetsOutElsewhereIsAskedAboutTheTripThatHeGivesUp) {
    const Value maps = court().block("CrossFishActivity")["OpenMapDict"];
    // Both waters get the same days, or Moonlit Bay would be refused before the question about the
    // other trip could come.
    maps["2"].set("OpenDay", maps["1"]["OpenDay"]);
    open();
    press("Lotus Pond", "Set Out");
    press("Carp");
    back();
    press("Moonlit Bay", "Set Out");
    EXPECT_TRUE(sees("still fishing here: Lotus Pond"));
    press("Cancel");
    EXPECT_EQ(court().block("CrossFishTrip")["CurScore"], 10);
    press("Lotus Pond", "Continue");
    EXPECT_TRUE(sees("Score 10/"));
}

TEST_F(FishingPageTest, WhatAStageHasEarnedComesByLetterIfTheEventEndsDuringTheTrip) {
    // The round without a win has to come first: the letter of a won stage would still lie in the
    // mail when the other round expects none. The lines after the loop need that letter, too.
    for (const bool isWon : {false, true}) {
        // Puts the end a minute ahead again in each round. The login tells the client of it, and
        // after 95 s it is past.
        court().block("CrossFishActivity").set("EndTime", Court::timeOf("now+60"));
        enter();
        open();
        press("Lotus Pond", "Set Out");
        if (isWon) winStage();
        passTime(95'000);    // until a sync
        back();
        EXPECT_FALSE(sees("Continue"));
        backToPalace();
        visit("Mail");
        look("fishing_letter");
        EXPECT_EQ(bool(sees("From your last trip")), isWon);
    }
    press("From your last trip", "Read");
    EXPECT_TRUE(sees("the reward of the stage"));
    press("Claim");
    expectOwnsWhatTheServerSays();
}

TEST_F(FishingPageTest, ASecondTapCastsNothingWhileTheFirstIsUnanswered) {
    open();
    press("Lotus Pond", "Set Out");
    // tapText() is used because the second tap has to come before the first is answered. If it
    // counted, more than two requests would go out.
    tapText("Carp");
    tapText("Carp");
    passTime(1000);
    EXPECT_EQ(timesSent(21304), 2) << "a miss and the catch";
}

TEST_F(FishingPageTest, AKegThatTheServerRefusedDoesNotGoOffWithTheNextCast) {
    open();
    press("Lotus Pond", "Set Out");
    // trip is the live record of the court, and power keeps the number from before it is lowered.
    // One Power pays for the miss, and then nothing is left for the keg.
    const Value trip = court().block("CrossFishTrip"), power = trip["Power"];
    trip.set("Power", 1);    // enough to miss
    press("Powder Keg");
    EXPECT_EQ(lastToast(), "Your hook is too weak.");

    trip.set("Power", power);
    // The trip is left and continued so that the page starts from the Power that was just put
    // back.
    back();
    press("Lotus Pond", "Continue");
    press("Sturgeon");
    // The list travels as a string, and "null" says that no keg goes off with this cast.
    EXPECT_EQ(sent(21304)["BombElementList"], "null");
    EXPECT_EQ(sent(21304)["CostPower"], 5);
}

TEST_F(FishingPageTest, AFigureThatAGiftPackSellsIsBoughtAndWorn) {
    open();
    press("Figures");
    press("River Guide");
    press("US$4.99");
    press("Pay Nothing");
    passTime(4000);
    look("fishing_figure_won");
    back();
    press("OK");
    EXPECT_EQ(sent(21327)["CharacterId"], 4);
    // The purchase belongs to fishing and must leave no gift record with this other event.
    EXPECT_FALSE(court().block("CrossMonopolyRole")["ActivityCashGiftRecords"]);
    expectOwnsWhatTheServerSays();
}

TEST_F(FishingPageTest, ThingsInTheWaterAreNettedAndTurnedIntoOthers) {
    open();
    press("Lotus Pond", "Set Out");
    press("Tackle");
    press("Casting Net", "Use");
    EXPECT_FALSE(sees("Old Turtle")) << "which has a question to ask";
    look("fishing_net");
    press("Sturgeon");
    press("OK");
    press("Dragon Gate Charm", "Use");
    press("Mossy Stone");
    EXPECT_EQ(lastToast(), "Mossy Stone became Golden Carp.");
    press("Waters");
    // The net brought the 40 points of the sturgeon without a cast, so the Power is still 16. The
    // golden carp then brings 30 and takes 3, one of them for the miss.
    EXPECT_TRUE(sees("Score 40/70 Power 16"));
    press("Golden Carp");
    EXPECT_TRUE(sees("Score 70/70 Power 13"));
    expectOwnsWhatTheServerSays();
}

TEST_F(FishingPageTest, OnATripThatOutlivesTheEventNoTackleIsOfUse) {
    court().block("CrossFishActivity").set("EndTime", Court::timeOf("now+30"));
    open();
    press("Lotus Pond", "Set Out");
    press("Tackle");
    // The tab is opened while the event runs and stays open past its end after 30 s. Its buttons
    // are still there, so the refusal has to come when they are pressed.
    passTime(40'000);
    for (const char* tackle : {"Strong Line", "Ground Bait"}) {
        press(tackle, "Use");
        EXPECT_EQ(lastToast(), "The event has ended. Only its rewards remain.") << tackle;
    }
}

TEST_F(FishingPageTest, TackleAndAlliesAddPower) {
    open();
    press("Figures");
    press("Pilgrim");
    look("fishing_figures");
    press("OK");
    EXPECT_EQ(sent(21327)["CharacterId"], 2);
    back();
    press("Buy Stamina");
    press("Buy");
    back();
    press("Use Refill");
    EXPECT_TRUE(sees("Stamina 15/10"));
    press("Allies");
    press("Regent Mio", "Take");
    EXPECT_EQ(lastToast(), "Set out first: help is used on a trip.");
    press("Send Help");
    press("Regent Mio");
    press("Spare Line");
    // Help is addressed by the id of the ally, 2003 for Regent Mio.
    EXPECT_EQ(sent(21305)["ReceiveRoleGuid"], 2003);
    back();
    press("Lotus Pond", "Set Out");
    press("Carp");
    press("Tackle");
    look("fishing_tackle");
    press("Strong Line", "Use");
    EXPECT_TRUE(sees("Power 18"));
    press("Allies");
    look("fishing_allies");
    press("Regent Mio", "Take");
    EXPECT_TRUE(sees("Help taken 1/10"));
    expectOwnsWhatTheServerSays();
}

TEST_F(FishingPageTest, TheShopSellsForCoinsAndMoneyAndTheRankingsOpen) {
    court().give(Value::parse("[[37,9333,2]]"), "fish1");
    open();
    press("Shop");
    look("fishing_shop");
    press("Falconer's Chest", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Coral 0"));
    press("2 left", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Shell 10"));
    press("US$4.99");
    press("Pay Nothing");
    passTime(4000);
    press("OK");
    EXPECT_TRUE(sees("Sold Out"));
    expectOwnsWhatTheServerSays();

    press("Ranking");
    EXPECT_TRUE(sees("640"));
    press("Total");
    EXPECT_TRUE(sees("1,280"));
    back();
    press("Anglers");
    EXPECT_TRUE(sees("Lord Tavi"));
    back();
    press("Rank Rewards");
    press("Leaderboard");
    EXPECT_TRUE(sees("640"));
    back();
    back();
    back();
    EXPECT_TRUE(sees("Cross-Server"));
    // Sets out once beforehand, because the rounds that are measured look for "Continue", which
    // needs a trip under way.
    press("Fishing"), press("Lotus Pond", "Set Out"), back(), back();
    expectNothingLeft([&] { press("Fishing"), press("Continue"), back(), back(), forgetRequests(); }, 3);
}

TEST_F(FishingPageTest, BothRankAwardsAreClaimedAfterTheLastDay) {
    // The event ended at midnight, twelve hours before the clock of the test, so only its rewards
    // are left.
    court().block("CrossFishActivity").set("EndTime", "2026-05-01 00:00:00");
    court().block("CrossFishRole").merge({{"PersonScore", 90}, {"ActiveScore", 90}});
    open();
    press("Ranking");
    press("Rank Rewards");
    for (const char* ranking : {"Best Score", "Total Score"}) {
        // One red point stands for both awards: it must still be on after the first claim and go
        // out with the second.
        EXPECT_TRUE(fishGamesMod().getFishRedPointStatus("Rank"));
        press(ranking);
        press("Claim");
    }
    EXPECT_FALSE(fishGamesMod().getFishRedPointStatus("Rank"));
    expectOwnsWhatTheServerSays();
}

TEST_F(FishingPageTest, WhatTheEventPaysIntoTheSeasonIsClaimedThere) {
    // Enters the type of this event in the list of the season, so that the season counts it.
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(2031);
    open();
    press("Ranking");
    press("Season");
    look("fishing_season");
    press("Claim All");
    EXPECT_TRUE(same(sent(19771), R"({"ActivityId": "fish1", "TaskType": 1})"));
    EXPECT_TRUE(sent(19772));
}

TEST_F(FishingPageTest, RecordsOfAnyOtherShapeBreakNoTab) {
    open();
    // Overwrites the client's records under an open tab and leaves those of the court alone. There
    // is no check inside: a tab that cannot cope would fail while it is pressed or during the
    // second that follows.
    const auto spoil = [this](std::initializer_list<const char*> tabs) {
        for (const char* tab : tabs) {
            press(tab);
            // A string, numbers far beyond the range of a 64-bit integer, and a list that mixes
            // numbers, text and objects.
            for (const char* json : {R"("x")", "1e300", "-1e300", R"([1e300, "x", [-1e300, {}], {"MapId": []}])"}) {
                const Value event = fishGamesMod().getActivityData();
                for (const auto& [name, value] : fishGamesMod().getRoleData().fields())
                    fishGamesMod().getRoleData().set(name, Value::parse(json));
                for (const char* name : {"MapInfo", "StageId", "Power", "CurScore", "CurHookElement", "OpenMapDict",
                         "OpenMapList", "ShopBuyStat", "MapTaskData", "PersonRangeList", "AlliesPersonMaxInfo"})
                    event.set(name, Value::parse(json));
                passTime(1000);
            }
        }
    };
    press("Lotus Pond", "Set Out");
    // "Waters" comes last in both calls, because the button that is looked for afterwards stands
    // on that tab.
    spoil({"Tackle", "Allies", "Waters"});
    EXPECT_TRUE(sees("End Trip"));
    back();
    spoil({"Collection", "Achievements", "Pass", "Shop", "Ranking", "Waters"});
    EXPECT_TRUE(sees("Buy Stamina"));
}
