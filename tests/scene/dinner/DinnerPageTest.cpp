#include "WalkTest.h"

using DinnerPageTest = WalkTest;

TEST_F(DinnerPageTest, ABanquetIsHeldAnotherAttendedAndThePointsSpent) {
    visit("Banquets");
    look("banquets");
    press("Family Banquet", "Hold");
    EXPECT_TRUE(sees("Your banquet has begun."));
    press("OK");
    press("Enter");
    EXPECT_TRUE(sees("Score 600"));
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
    look("banquets_room");
    press("Take a Seat");
    look("banquets_ways");
    press("A purse of gold", "Sit Down");
    EXPECT_TRUE(same(sent(15105), R"({"Seat":2,"DinnerId":"mio","HavingDinnerWay":2})"));
    press("OK");
    EXPECT_TRUE(sees("Score 1,000"));
    back();
    back();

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
