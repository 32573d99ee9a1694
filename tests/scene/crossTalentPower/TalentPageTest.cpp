#include "WalkTest.h"

namespace {
class TalentPageTest : public WalkTest {
protected:
    void designate() {
        visit("Cross-Server");
        press("Talent Showdown");
        press("Select");
        press("Qin Shu");
    }
};
}

TEST_F(TalentPageTest, WhatTheTalentIsGivenEarnsPoints) {
    designate();
    EXPECT_TRUE(same(sent(15307), R"({"ActivityId":9126,"CfgId":12})"));
    press("Fruit of Talent", "Use");
    press("OK");
    EXPECT_EQ(sent(11008)["Scene"], 1);
    look("talent");
    EXPECT_TRUE(sees("Talent Points 7,450"));
    EXPECT_TRUE(sees("Use 10 Potential Fruits"));
    press("Ranking");
    look("talent_ranking");
    press("Rank Rewards");
    back();
    back();
    EXPECT_TRUE(sees("Contest of the Realms")) << "the hub is back";
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Cross-Server", {"Talent Showdown", "Ranking"});
}

TEST_F(TalentPageTest, TheAcademyOffersTheWayToTheEventAndItLeadsBack) {
    designate();
    backToPalace();
    visit("Academy");
    press("Qin Shu");
    press("Training");
    press("Fruit of Talent", "Use");
    press("OK");
    press("Go to Event");
    EXPECT_TRUE(sees("State Scholar · Qin Shu"));
    back();
    press("Fruit of Talent", "Use");
    press("OK");
    press("Continue");
    EXPECT_EQ(sent(11008)["ParagonCheck"], 2);
    expectOwnsWhatTheServerSays();
}
