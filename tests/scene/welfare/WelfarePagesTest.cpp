/*
 * Plays the pages for recharging, welfare and funds as a player would: visit a page, buy at the
 * shown price, claim the rewards. Each step is checked by the texts on the screen, by the requests
 * that were sent and by the holdings of the practice court. Several tests press "Claim" too early
 * on purpose and expect that no request goes out. Some set the court's data before visit() or
 * enter(), so that the page is built from it.
 */
#include "Holdings.h"
#include "WalkTest.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/rewards/welfare/CardPetMod.h"
#include "modules/rewards/welfare/FirstRechargeMod.h"
#include "modules/rewards/welfare/LimitFundMod.h"
#include "modules/rewards/welfare/VipPackMod.h"
#include "runtime/Switches.h"
#include "scene/placeMap/Entrance.h"
#include "sdkManager/SdkManager.h"
#include "ui/GameUi.h"

namespace {
class WelfarePagesTest : public WalkTest {
protected:
    // Until the box with what was bought has been closed.
    void buy(const std::string& row, const std::string& price) {
        // The price is the text of the button in that row. The wait leaves time for the delivery,
        // whose box has to be closed before the page can be pressed again. An offer that asks a
        // question before the payment cannot be bought with this.
        press(row, price);
        press("Pay Nothing");
        passTime(4000);
        press("OK");
    }

    void claimAndClose(const std::string& row) {
        press(row, "Claim");
        press("OK");
    }

    // Orders count from 1 with the newest first: in the test of the growth plan the same index
    // gives 8_301_1_1_1 after one purchase and 8_301_1_2_1 after the next.
    static Value lastProduct() { return court().state("Orders")[1]["ProductId"]; }
};
}

TEST_F(WelfarePagesTest, GoldRaisesTheVipLevelWhoseRewardsAndPacksOpen) {
    visit("Recharge");
    look("recharge_gold");
    press("Pending Orders");
    EXPECT_EQ(timesSent(90103), 2) << "the login has asked, too";
    back();
    press("VIP Rewards");
    // Nothing has been bought yet, so neither press may send its request, 13301 or 13302. The same
    // rows are claimed further down, after the purchase.
    press("First recharge", "Claim");
    press("VIP 3", "Claim");
    EXPECT_FALSE(sent(13301) || sent(13302));
    press("Gold");
    buy("1,000 Gold", "US$99.99");
    EXPECT_TRUE(sees("VIP level 3 VIP points 400 Gold 4,000"));
    press("VIP Rewards");
    look("recharge_vip");
    for (const char* row : {"First recharge", "VIP 2", "VIP 3"}) press(row, "Claim");
    EXPECT_FALSE(sees("Claim"));

    press("VIP Packs");
    press("Today's gift", "Claim");
    claimAndClose("Free VIP Pack");
    buy("VIP 3 Pack", "US$2.99");
    EXPECT_EQ(lastProduct(), "26_3");
    EXPECT_TRUE(sees("Sold Out"));
    look("recharge_packs");
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Recharge");
    enter();
    EXPECT_FALSE(vipPackMod().getLimitPurchseRed()) << "the next login knows of it";
}

TEST_F(WelfarePagesTest, AVipLevelThatHasStayedBehindItsPointsIsRaised) {
    // Only the level is lowered. The points stay as they were and are enough for level 2, which is
    // what the raise has to reach.
    court().block("TbRole").set("VipLv", 1);
    visit("Recharge");
    look("recharge_raise_vip");
    press("Raise VIP Level");
    EXPECT_EQ(lastToast(), "VIP level up!");
    EXPECT_TRUE(sees("VIP level 2"));
    EXPECT_FALSE(sees("Raise VIP Level"));
}

TEST_F(WelfarePagesTest, ALevelWithoutAVipPackHasNoGiftsAndKeepsNoDot) {
    court().block("TbRole").set("VipLv", 1);
    court().state("Marks").remove("VipLimitGiftRed");    // the server marks them, whatever the level
    visit("Recharge");
    EXPECT_TRUE(vipPackMod().getLimitPurchseRed());
    press("VIP Packs");
    EXPECT_TRUE(sees("Today's gift Unlocks at VIP 2. 2,000"));
    press("Free VIP Pack", "Claim");
    // The claim is turned down on the device without a request, and yet it puts out the dot, which
    // would otherwise stay lit for a gift this level cannot take.
    EXPECT_FALSE(sent(21003) || vipPackMod().getLimitPurchseRed());
}

// Its texts are read in English.
TEST_F(WelfarePagesTest, WhoLacksGoldIsLedToItAndAnEditionRewardsTheFirstPurchaseInTiers) {
    enter("th-la");
    EXPECT_TRUE(firstRechargeMod().isFourGoldRecharge());
    enter();
    EXPECT_FALSE(firstRechargeMod().isFourGoldRecharge());
    // Turns the tiers on for an edition that has none by itself, as the check before has shown.
    switches().i18n.set("OPEN_FRIST_RECHARGE", true);
    gameUi().gameGoldNotEnoughBox();
    passTime(500);
    press("Go");
    press("VIP Rewards");
    buy("tier 2", "US$19.99");
    look("recharge_tiers");
    // Taken after the purchase, so that the difference holds the claimed reward alone and not what
    // the payment itself brought.
    const Holdings before = Holdings::of(court());
    press("tier 2", "Claim");
    EXPECT_TRUE(same(sent(13303), R"({"Index": 2})"));
    EXPECT_EQ(Holdings::of(court()) - before, Holdings::ofAwards(firstRechargeMod().newFirstRechargeAward(2)));
    expectOwnsWhatTheServerSays();
    enter();
    // The second entry belongs to the claimed tier: 2 stands for claimed, while tiers 1 and 3 are
    // still at 0.
    EXPECT_TRUE(same(firstRechargeMod().getFirstRechargeData()["newGetStatus"], "[0, 2, 0]"));
    EXPECT_FALSE(firstRechargeMod().isPlainAwardWaiting()) << "the tiers are in its place";
}

TEST_F(WelfarePagesTest, ACardBringsGiftsAndAPetAndRunsLongerWhenBoughtAgain) {
    visit("Welfare");
    buy("Month Card", "US$4.99");
    EXPECT_TRUE(sees("Days left: 30"));
    press("Month Card: daily gift", "Claim");
    // The Year Card has not been bought at this point, so this press must not send 13315.
    press("Year Card: daily gift", "Claim");
    EXPECT_TRUE(sent(13312) && !sent(13315));
    look("welfare_cards");
    press("Snowball", "Rename");
    type("Tiger");
    press("OK");
    press("Tiger", "Hide");
    EXPECT_TRUE(same(sent(13322), R"({"IsHide": 1})"));
    buy("Month Card", "US$4.99");
    // The second card is added to what is left of the first: 30 + 30 days.
    EXPECT_TRUE(sees("Days left: 60"));
    buy("Year Card", "US$49.99");
    enter();
    EXPECT_EQ(cardPetMod().getCurrentAnimal(), 101) << "the new card's pet is still out after the next login";
    visit("Welfare");
    press("Tiger");
    press("Little Lion");
    EXPECT_TRUE(same(sent(13318), R"({"CatStage": 1})") && same(sent(13326), R"({"NewId": 101})"));
    look("welfare_pets");
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Welfare");
}

TEST_F(WelfarePagesTest, ThePowerFundAndTheGrowthPlanPayOnceTheyAreBought) {
    // Put in front of the table with the same price as the Basic Fund. A search by price alone
    // would stop at this row and pay for 30 instead of 23.
    court().tables()["TcRecharge"].insert(
        1, {{"Id", 30}, {"ProductId", "6"}, {"PurchaseId", 30}, {"Amount", 15}, {"ShowAmount", {{"USD", "14.99"}}}});
    Value paidRow;
    // The capture copies the former pay before the assignment replaces it. The wrapper can thus
    // note the row and still let the payment run; calling sdkManager().pay inside would call the
    // wrapper itself.
    sdkManager().pay = [&, pay = sdkManager().pay](const SdkManager::Payment& payment) {
        paidRow = payment.newParams["purchaseId"];
        pay(payment);
    };
    visit("Welfare");
    press("Power Fund");
    press("above 30,000", "Claim");
    EXPECT_FALSE(sent(17602));
    buy("Basic Fund", "US$14.99");
    EXPECT_EQ(paidRow, 23) << "not that of another fund at the same price";
    look("welfare_power_fund");
    claimAndClose("above 30,000");
    EXPECT_TRUE(same(sent(17602), R"({"Index": 2, "FundType": 1})"));
    EXPECT_FALSE(sees("US$"));

    press("Growth Plan");
    press("Enter");
    look("welfare_plan_offers");
    buy("The Scholar's Plan", "US$9.99");
    EXPECT_EQ(lastProduct(), "8_301_1_1_1");
    look("welfare_plan");
    for (const char* row : {"Today's gift", "Come to court", "Final reward"}) claimAndClose(row);
    EXPECT_FALSE(sees("Claim"));
    look("welfare_other_plans");
    // Here buy() does not fit: a question about giving up the present plan comes between the price
    // and the payment and needs an "OK" of its own.
    press("The General's Plan", "US$9.99");
    EXPECT_TRUE(sees("it takes the place of yours"));
    press("OK");
    press("Pay Nothing");
    passTime(4000);
    press("OK");
    EXPECT_EQ(lastProduct(), "8_301_1_2_1");
    EXPECT_TRUE(sees("The Scholar's Plan"));
    // Taken once the second plan is paid for, so the difference is the sum of its three rewards.
    // Had the claims of the first plan been carried over, there would be nothing to claim.
    const Holdings before = Holdings::of(court());
    for (const char* row : {"Today's gift", "Come to court", "Final reward"}) claimAndClose(row);
    EXPECT_EQ(
        Holdings::of(court()) - before, Holdings::ofAwards(Value::parse("[[5, 143, 1], [202, 0, 20000], [3, 33, 8]]")))
        << "the new plan begins anew, with rewards of its own";
    back();
    EXPECT_TRUE(sees("Plans for a Young Court"));
    expectOwnsWhatTheServerSays();
}

TEST_F(WelfarePagesTest, APowerFundThatHasPaidAllBeginsAnew) {
    court().block("TbIndicators").set("Comprehensive", 70000);
    // In AchieveStatus 2 means claimed. With {2, 2, 0} only the last step is open, and a power of
    // 70,000 is above the 60,000 it asks for, so a single claim completes the fund.
    court().block("FundData")["FundStatus"].merge({{"HasPurchase", 2}, {"AchieveStatus", Value::list({2, 2, 0})}});
    visit("Welfare");
    press("Power Fund");
    press("60,000", "Claim");
    press("OK");
    // The page is left and entered again, so "Start Anew" has to come from the stored state of the
    // fund and not from the claim just made.
    backToPalace();
    visit("Welfare");
    press("Power Fund");
    press("Start Anew");
    press("OK");
    EXPECT_TRUE(sees("US$14.99")) << "it is on sale again";
    EXPECT_FALSE(sees("Start Anew"));
    expectOwnsWhatTheServerSays();
}

TEST_F(WelfarePagesTest, FundsGatherPointsForTheirRewardsAndAChosenPrize) {
    visit("Welfare");    // whose entry tells which funds still run
    visit("Funds");
    look("funds_offer");
    buy("Emperor Fund", "US$29.99");
    press("Heroines' Fund");
    // Removed after the pages have been seen and before the palace looks for news, so the dot at
    // the entrance has to be worked out without this field.
    limitFundMod().getLimitFundData(LimitFundMod::emperorFund).remove("LimitFundRedData");    // an older reply has none
    backToPalace();
    const auto isLit = [](const Entrance& way) { return way.name() == "Funds" && way.hasNews(); };
    EXPECT_TRUE(std::ranges::any_of(allEntrances(), isLit)) << "today's points wait";
    visit("Funds");
    press("Today's points", "Claim");
    claimAndClose("Gather points");
    // Pressed before "Choose" on purpose: without a chosen prize 18304 must not be sent, and the
    // same press succeeds below once one is chosen.
    press("Your prize", "Claim");
    EXPECT_FALSE(sent(18304)) << "none is chosen";
    press("Choose");
    press("Gongsun Yao");
    look("funds_emperor");
    press("Your prize", "Claim");
    EXPECT_TRUE(ministerMod().getMinisterInfo(47));
    back();

    press("Heroines' Fund");
    buy("Heroines' Fund", "US$19.99");
    press("Today's points", "Claim");
    press("Gather points", "Claim");
    press("Choose");
    press("Mu Qing");
    claimAndClose("Your prize");
    // The prize of this fund goes out under 21105, not under 18304 as that of the Emperor Fund
    // does.
    EXPECT_TRUE(same(sent(21105), R"({"ActivityId": 501, "AwardId": 32, "AwardType": 2})"));
    EXPECT_FALSE(sees("Claim"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Funds");
}
