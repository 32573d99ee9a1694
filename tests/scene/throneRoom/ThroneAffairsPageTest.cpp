/*
 * Works the affairs of the Throne Hall, from stores and memorials to training and levies, and
 * checks the sums the player ends up with. Where a test needs a special situation, it writes it
 * into the court's data before visit(), so that the client reads it on the way in. Refused presses
 * are told by their toast and by the number of requests, which must not grow.
 */
#include "WalkTest.h"
#include "modules/player/role/RoleMod.h"

using ThroneAffairsPageTest = WalkTest;

TEST_F(ThroneAffairsPageTest, AStoreIsRaisedForTokensOrGoldUpToItsLastLevel) {
    visit("Throne Hall");
    look("throne_hall");
    press("Stores");
    look("throne_stores");
    press("Treasury", "Raise");
    // The tokens last for one level. This second press is refused, and gold pays for the next
    // level below, which is the last.
    press("Treasury", "Raise");
    EXPECT_EQ(lastToast(), "You don't have enough Building Token. From: Market");
    back();
    EXPECT_TRUE(sees("/ 1.6M"));
    press("Stores");
    press("Treasury", "Pay Gold");
    press("OK");
    EXPECT_TRUE(sees("Highest level"));
    EXPECT_EQ(roleMod().getResource("Golds"), 2600);
    expectOwnsWhatTheServerSays();
}

TEST_F(ThroneAffairsPageTest, MemorialsBringGainsAndLossesAndSoldiersAreTrained) {
    court().state("Memorial").merge({{"Remaining", 6}, {"MaxRounds", 6}});
    visit("Throne Hall");
    press("Memorials");
    look("throne_memorials");
    // Six rounds are set above for these six outcomes, so afterwards no memorial is left. The loop
    // relies on the court bringing them in this fixed order.
    for (const char* outcome :
        {"Rewards", "cost the realm 2,000 Grain", "Rewards", "Rewards", "Rewards", "cost the realm"}) {
        press("Seal");
        EXPECT_TRUE(sees(outcome));
        back();
    }
    EXPECT_TRUE(sees("No memorial waits"));
    back();
    press("Training");
    press("Train");
    back();
    press("Ask for Help");
    look("throne_training");
    EXPECT_EQ(timesSent(14902), 1);
    press("Train");
    EXPECT_EQ(lastToast(), "Your soldiers have trained today. They are ready again tomorrow.");
    EXPECT_EQ(timesSent(14901), 1);
    EXPECT_EQ(roleMod().getResource("Soldiers"), 125000);
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Throne Hall", {"Memorials"});
}

TEST_F(ThroneAffairsPageTest, AMemorialTakesNoMoreThanThereIs) {
    court().block("TbResources").set("Grains", 300);
    visit("Throne Hall");
    press("Memorials");
    press("Seal");
    back();
    press("Seal");
    // With 300 in store the memorial takes 300 and leaves 0; the sum must not fall below zero.
    EXPECT_TRUE(sees("cost the realm 300 Grain"));
    back();
    EXPECT_EQ(roleMod().getResource("Grains"), 0);
    expectOwnsWhatTheServerSays();
}

TEST_F(ThroneAffairsPageTest, WhileNobodyWritesThereIsNothingToSeal) {
    // MinisterId 0 stands for no writer: the page then hides both the count of rounds and the
    // button.
    court().state("Memorial").set("MinisterId", 0);
    visit("Throne Hall");
    press("Memorials");
    EXPECT_TRUE(sees("No memorial waits"));
    EXPECT_FALSE(sees("4/4") || sees("Seal"));
}

TEST_F(ThroneAffairsPageTest, AllRoundsAreLeviedAtOnceAndHastenedForGold) {
    const auto expectAgreement = [] {
        for (const char* resource : {"Silvers", "Grains", "Soldiers"})
            EXPECT_EQ(roleMod().getResource(resource), court().block("TbResources")[resource].integer()) << resource;
    };
    visit("Throne Hall");
    press("Levy All");
    press("Levy All");
    EXPECT_EQ(lastToast(), "There is nothing to levy now.");
    look("throne_levied");
    expectAgreement();
    press("Hasten");
    press("Don't ask again today");
    press("OK");
    press("Hasten");
    EXPECT_EQ(lastToast(), "All rounds are ready");
    EXPECT_EQ(roleMod().getResource("Golds"), 2950);
    press("Levy All");
    // No OK is pressed this time. The gold is spent at once: 2,950 - 50 = 2,900.
    press("Hasten");
    EXPECT_EQ(roleMod().getResource("Golds"), 2900) << "he is not asked again";
    press("Levy All");
    expectAgreement();
    // Three levies went out, not four: the second press at the start found nothing to collect and
    // sent no request.
    EXPECT_EQ(timesSent(11204), 3);
    expectOwnsWhatTheServerSays();
}

TEST_F(ThroneAffairsPageTest, OneKindIsLeviedWholeAndBroughtSoonerByTokens) {
    visit("Throne Hall");
    press("All Rounds");
    EXPECT_TRUE(same(sent(11203), R"({"Type": "Soldiers"})"));
    EXPECT_TRUE(sees("Rounds: 0/5"));
    look("throne_all_rounds");
    press("Speed Up");
    // Raises the number from 1 to 2 tokens; at one round for each, 0/5 becomes 2/5.
    press("+");
    look("throne_tokens");
    press("OK");
    EXPECT_TRUE(same(sent(11205), R"({"Type": "Soldiers", "ItemNum": 2})"));
    EXPECT_TRUE(sees("Rounds: 2/5"));
    expectOwnsWhatTheServerSays();
}
