/*
 * Takes the player through the banquets: he holds his own, sits down at those of others, calls on
 * palaces, courts a consort and spends his points. Each test begins by opening Banquets and goes
 * on from the state its earlier steps have left, so scores and points are running totals, and a
 * step added in between changes the figures after it. Requests are compared field by field where
 * the choice made on the page has to reach the server.
 */
#include "WalkTest.h"
#include "modules/family/harem/HaremMod.h"

using DinnerPageTest = WalkTest;

TEST_F(DinnerPageTest, ABanquetIsHeldAnotherAttendedAndThePointsSpent) {
    visit("Banquets");
    look("banquets");
    press("Banquet of the Realms", "Hold");
    EXPECT_EQ(lastToast(), "You don't have enough Banquet Provisions. From: Banquet Shop")
        << "before the wishes are asked";
    press("Family Banquet", "Hold");
    press("Tell everybody");
    look("banquets_wishes");
    press("OK");
    EXPECT_TRUE(same(sent(15101), R"({"DinnerType":1,"IsPush":1,"SilverLimit":0})"));
    EXPECT_TRUE(sees("Your banquet has begun."));
    press("OK");
    press("Enter");
    EXPECT_TRUE(sees("Score 600"));
    // A host is offered no seat at his own banquet.
    EXPECT_FALSE(sees("Take a Seat"));
    back();
    look("banquets_own");
    press("End Banquet");
    press("OK");
    EXPECT_TRUE(sees("Banquet Points 900"));

    press("Attend");
    look("banquets_others");
    press("Friends' Banquets");
    press("Regent Mio", "Enter");
    // He must be missing at first, or seeing him later would not prove that guests arrive while
    // the page is open.
    EXPECT_FALSE(sees("King Arran"));
    passTime(3500);
    EXPECT_TRUE(sees("King Arran")) << "he sits down while the player looks on";
    look("banquets_room");
    press("Take a Seat");
    look("banquets_ways");
    press("A purse of gold", "Sit Down");
    EXPECT_TRUE(same(sent(15105), R"({"Seat":2,"DinnerId":"mio","HavingDinnerWay":2})"));
    press("OK");
    EXPECT_TRUE(sees("Score 1,100"));
    back();
    back();
    EXPECT_TRUE(sees("Invitations left today 0"));

    press("My Banquet");
    // The 900 from the player's own banquet and 500 for attending the other one. The provisions
    // bought below then take 200, which leaves 1,200.
    EXPECT_TRUE(sees("Banquet Points 1,400"));
    press("Shop");
    look("banquets_shop");
    press("Banquet Provisions", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Banquet Points 1,200"));
    press("Other Goods");
    EXPECT_FALSE(sees("Other Goods"));
    EXPECT_TRUE(sees("2 left"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Banquets");
}

TEST_F(DinnerPageTest, AHostIsFoundByIdAndHisPalacesAreCalledOn) {
    visit("Banquets");
    press("Attend");
    type("2003");
    press("Search");
    press("Palaces");
    look("banquets_palaces");
    press("Orchid Palace", "Call On");
    EXPECT_TRUE(same(sent(15140), R"({"DinnerId":"mio","VisitWay":1,"PalaceId":1})"));
    EXPECT_TRUE(sees("Points from calls 50"));
    // The one call was spent on the first palace, so a second is refused even at the same host.
    press("Plum Palace", "Call On");
    EXPECT_EQ(lastToast(), "You can call on no further palace.");
    back();
    // The host had 500 before the call, and the call adds its 50.
    EXPECT_TRUE(sees("Score 550"));
    back();
    type("2003");
    press("Search");
    EXPECT_TRUE(sees("Score 550")) << "the calls count for whoever comes back, too";
    back();
    press("Other Realms");
    press("Enter");
    EXPECT_TRUE(sees("Score 1,500")) << "the call was paid to another host";
    press("Palaces");
    EXPECT_TRUE(sees("Points from calls 0"));
    // The limit belongs to the player and not to the host, so it holds in another realm as well.
    press("Orchid Palace", "Call On");
    EXPECT_EQ(lastToast(), "You can call on no further palace.");
    back();
    expectCleanVisits("Banquets");
}

TEST_F(DinnerPageTest, AConsortOfTheBanquetsIsGivenGiftsAndTheRecordsRead) {
    visit("Banquets");
    press("Consorts");
    press("Lady Shuang", "Give");
    press("Silk Handkerchief");
    // The consort's number travels as JSON inside a string, hence the escaped quotes.
    EXPECT_TRUE(same(sent(15121), R"({"ItemIndex":3,"ExtraData":"{\"ConcubineId\":61}"})"));
    EXPECT_TRUE(sees("Banquet Points 200"));
    EXPECT_TRUE(sees("Favour 10/50"));
    look("banquets_consorts");

    press("My Banquet");
    press("Ranking");
    EXPECT_TRUE(sees("King Arran 1 4,200"));
    back();
    press("Records");
    EXPECT_TRUE(sees("Queen Sora Family Banquet"));
    press("Palace Calls");
    EXPECT_TRUE(sees("Queen Sora Orchid Palace"));
    look("banquets_records");
    back();

    press("Other Realms");
    press("Allies and Friends");
    EXPECT_EQ(lastToast(), "None of your allies or friends is holding a banquet.");
    // The two filters look at different people: the one before found nobody, this one must still
    // find a host.
    press("Alliance and Friends");
    press("Empress Liang", "Enter");
    EXPECT_TRUE(sees("Banquet of the Realms"));
    expectOwnsWhatTheServerSays();
}

TEST_F(DinnerPageTest, ABanquetForOtherRealmsEndsAndOldWineHonoursThatOfAFriend) {
    // Without these goods the banquet would be refused for want of provisions, as the first test
    // shows.
    court().give(Value::parse("[[3, 146, 5]]"));
    visit("Banquets");
    press("Banquet of the Realms", "Hold");
    press("OK");
    press("OK");
    press("Enter");
    EXPECT_TRUE(sees("Practice Score 3,600"));
    EXPECT_FALSE(sees("Take a Seat"));
    back();
    press("End Banquet");
    press("OK");
    EXPECT_TRUE(sees("Banquet Points 3,900"));
    EXPECT_EQ(sent(15155)["DinnerId"], "own");
    press("Attend");
    press("Enter");
    press("Take a Seat");
    press("An old wine", "Sit Down");
    // This seat is asked for with 15130, where the purse of gold at the family banquet went out as
    // 15105.
    EXPECT_EQ(sent(15130)["HavingDinnerWay"], 5);
    press("OK");
    EXPECT_TRUE(sees("Practice 800"));
    expectOwnsWhatTheServerSays();
}

TEST_F(DinnerPageTest, AConsortWhoWasGivenEnoughJoinsTheCourt) {
    // Set before the page is opened, so that the points last for all five gifts.
    court().block("Banquets")["Player"].set("DinnerPoint", 500);
    visit("Banquets");
    press("Consorts");
    // A handkerchief brings 10 of the 50 favour she needs: 5 x 10 = 50, so the fifth brings her to
    // court.
    for (int gift = 1; gift <= 5; gift++) {
        press("Lady Shuang", "Give");
        press("Silk Handkerchief");
    }
    EXPECT_TRUE(haremMod().getConcubineInfo(61));
    // Her four lines cover the page and each waits for a tap, so the list cannot be checked before
    // they are through.
    for (int line = 1; line <= 4; line++) {    // she introduces herself
        tapAt(568, 600);
        passTime(1000);
    }
    look("banquets_newcomer");
    EXPECT_FALSE(sees("Lady Shuang"));
    expectOwnsWhatTheServerSays();
}
