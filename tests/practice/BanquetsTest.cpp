/*
 * Walks through the banquets as a player would, by pressing what the screens offer, and compares
 * the result with the court's account.
 */
#include "WalkTest.h"

using PracticeBanquetsTest = WalkTest;

TEST_F(PracticeBanquetsTest, TheShopGivesWhatWasChosenAlsoAfterItsGoodsWereChanged) {
    visit("Banquets");
    press("Shop");
    press("Other Goods");
    // A handle on the live block, so the points read after the purchase are the new ones.
    const Value player = court().block("Banquets")["Player"];
    const std::int64_t points = player["DinnerPoint"].integer(), held = court().count(3, 146);
    press("Banquet Provisions", "Buy");
    press("OK");
    EXPECT_EQ(court().count(3, 146), held + 1);
    EXPECT_EQ(player["DinnerPoint"], points - 200);
    expectOwnsWhatTheServerSays();
}

TEST_F(PracticeBanquetsTest, AnInvitationIsGoodForOneSeatInAllRealms) {
    visit("Banquets");
    for (const char* tab : {"Attend", "Other Realms"}) {
        press(tab);
        press("Enter");
        press("Take a Seat");
        press("Sit Down");
        passTime(600);
        backToPalace();
        visit("Banquets");
    }
    // The second round is turned down, and the single seat in the room shows that only the first
    // one counted.
    EXPECT_EQ(lastToast(), "You have no invitation left today.");
    EXPECT_EQ(court().block("Banquets")["Rooms"]["liang"].size(), 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(PracticeBanquetsTest, AtAnyVipLevelNoCallIsOfferedThatWouldBeRefused) {
    for (const int level : {0, 3}) {
        court().block("TbRole").set("VipLv", level);
        enter();
        visit("Banquets");
        press("Attend");
        press("Enter");
        press("Palaces");
        // At level 0 one call is still free and goes to the Orchid Palace. The next one is refused
        // by the client itself, so no second request is counted.
        if (level == 0) press("Orchid Palace", "Call On");
        press("Plum Palace", "Call On");
        EXPECT_EQ(lastToast(), "You can call on no further palace.");
        EXPECT_EQ(timesSent(15140), 1);
    }
}
