#include "WalkTest.h"

using GardenPageTest = WalkTest;

TEST_F(GardenPageTest, AConsortCompetesWinsAndIsRecovered) {
    visit("Tea Garden");
    press("Table 1", "Send");
    press("Lady Meilin");
    EXPECT_TRUE(same(
        sent(15002), R"({"TableId":1,"TableNum":1,"ConcubineId":2,"HaremConflictPointList":"[]","FirstPerson":0})"));
    look("garden");
    EXPECT_TRUE(sees("Regent Mio, Practice"));
    passTime(15000);
    EXPECT_GT(timesSent(15009), 0);
    press("Result");
    look("garden_result");
    press("OK");
    EXPECT_TRUE(sees("Garden score 50"));

    press("Recover a Consort");
    press("OK");
    press("Lady Meilin");
    EXPECT_EQ(sent(15003)["ConcubineId"], 2);
    EXPECT_FALSE(sees("Recover a Consort"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Tea Garden");
}
