/*
 * Walks through the costume pavilion by pressing labels and reading the screen, and checks the
 * requests sent and what haremMod holds. A press with two arguments names the entry first and its
 * button second. The steps of a test build on one another: a purchase, an unlocking or a moved
 * clock decides what later pages show, so their order matters.
 */
#include "WalkTest.h"
#include "modules/family/harem/HaremMod.h"
#include "moveDeviceClock.h"
#include "tools/time.h"

using PavilionPageTest = WalkTest;

TEST_F(PavilionPageTest, ACostumeIsUnlockedWornAndRaisedWithWhatTheShopSells) {
    visit("Pavilion");
    press("Crane Mantle", "Unlock");
    press("Wear");
    EXPECT_TRUE(same(sent(17203), R"({"CostumeType":1,"CostumeId":801,"CfgId":12})"));
    look("pavilion");
    press("Upgrade");
    EXPECT_EQ(lastToast(), "You don't have enough Crane Mantle.");
    press("Minister Shop");
    press("Crane Mantle", "Buy");
    look("pavilion_shop");
    EXPECT_TRUE(sees("Crane Mantle You need no more of these."));
    press("Ministers");
    EXPECT_TRUE(sees("Next: strengthening limit +1"));
    press("Upgrade");
    EXPECT_TRUE(sees("Level 2"));
    press("Ranking");
    look("costume_leaders");
    press("Crane Mantle", "View");
    look("costume_ranking");
    EXPECT_TRUE(same(sent(17206), R"({"CostumeIdList":"[801]","Start":1,"End":50})"));
    EXPECT_TRUE(sees("King Arran"));
    back();
    back();
    press("Take Off");
    // Wearing and taking off share request 17203; sent() must give the later one here, with
    // CostumeId 0 in place of 801.
    EXPECT_EQ(sent(17203)["CostumeId"], 0);
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Pavilion", {"Consorts", "Minister Shop"});
}

TEST_F(PavilionPageTest, ACostumeNewlyOnOfferStandsFirstAndIsNewOnce) {
    visit("Pavilion");
    look("pavilion_new");
    EXPECT_TRUE(sees("Unlock 1 New Crane Mantle"));
    backToPalace();
    visit("Pavilion");
    // Nothing was unlocked in between, so having seen the page once must be enough to end the
    // novelty.
    EXPECT_FALSE(sees("New"));
}

TEST_F(PavilionPageTest, TheShopSellsOutAndIsAskedAnewAtTheNextVisit) {
    visit("Pavilion");
    press("Consort Shop");
    press("Buy");
    press("Buy");
    // The first press empties the shop, and the second must be stopped before it makes a request,
    // hence 1.
    EXPECT_EQ(timesSent(17202), 1);
    press("Consorts");
    // Read before the unlocking, because the gain of 50 is counted from whatever the intimacy was.
    const std::int64_t intimacy = haremMod().getConcubineTotalIntimateExp(2);
    EXPECT_TRUE(sees("Next: Intimacy +50, strengthening limit +1"));
    press("Unlock");
    EXPECT_EQ(haremMod().getConcubineTotalIntimateExp(2), intimacy + 50);
    press("Wear");
    EXPECT_EQ(haremMod().getConcubineCostumeId(2).first, 803);
    backToPalace();
    visit("Pavilion");
    press("Consort Shop");
    // One request for each of the two visits; what was fetched at the first is not reused.
    EXPECT_EQ(timesSent(17201), 2);
}

TEST_F(PavilionPageTest, NewGoodsComeWhenTheShopSaysSo) {
    visit("Pavilion");
    press("Minister Shop");
    press("Scholar's Robe", "Buy");
    EXPECT_TRUE(sees("Scholar's Robe 0 left"));
    // The clock moves before the new login, so that the sold-out robe is read under the later date
    // and 0 left becomes 1.
    moveDeviceClock(3 * oneDay);
    enter();
    visit("Pavilion");
    press("Minister Shop");
    EXPECT_TRUE(sees("New goods in 2d 11:59"));
    EXPECT_TRUE(sees("Scholar's Robe 1 left"));
}

TEST_F(PavilionPageTest, WhoseCostumeWaitsShowsTheWay) {
    court().give(Value::parse("[[9025, 803, 1]]"));
    visit("Academy");
    press("Qin Shu");
    press("A costume awaits you in the pavilion.", "Go");
    // Going back without unlocking leaves the hint in place, which is why it can be pressed a
    // second time.
    back();
    press("A costume awaits you in the pavilion.", "Go");
    press("Crane Mantle", "Unlock");
    back();
    EXPECT_TRUE(sees("Qin Shu")) << "whose page led there";
    visit("Inner Palace");
    press("Household");
    press("Lady Meilin", "Attend");
    press("A costume awaits you in the pavilion.", "Go");
    press("Consorts");
    press("Plum Blossom Gown", "Unlock");
    visit("Academy");
    press("Qin Shu");
    EXPECT_FALSE(sees("A costume awaits you"));
}
