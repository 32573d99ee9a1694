/*
 * Plays single exchanges with a pretended server and checks which welfare modules they reach. A
 * test usually logs in with the data blocks it needs, calls a module, answers the request by its
 * action number with agree, and then reads the getters, the item counts or the visible boxes.
 * State lives in the modules, so a second login within a test shows what they forget. Tables put
 * in by setTable stand for the configuration that price lists and prize previews read.
 */
#include "modules/rewards/welfare/WelfareMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/rewards/welfare/AccountAwardMod.h"
#include "modules/rewards/welfare/BlessingMod.h"
#include "modules/rewards/welfare/GrowthPlanMod.h"
#include "modules/rewards/welfare/LimitFundMod.h"
#include "modules/rewards/welfare/NationalFundMod.h"
#include "modules/rewards/welfare/VipPackMod.h"
#include "modules/rewards/welfare/prizePreviews.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "ui/Finger.h"
#include "ui/GameUi.h"
#include "ui/shown.h"

namespace {
using WelfareModTest = ClientTest;

// Each id is followed by a space, so an expected text ends in one too, while no prizes at all give
// an empty text. The order of the prizes is kept, as the tests compare it.
std::string idsOf(const std::vector<welfare::Prize>& prizes) {
    std::string ids;
    for (const welfare::Prize& prize : prizes) ids += prize.id.text() + " ";
    return ids;
}
}

// Two entries are compared: the first reply fills several modules, the second carries no data.
// That separates what an entry replaces from what stays until the next login.
TEST_F(WelfareModTest, TheEntryRefreshesEverySubjectAndTheNextLoginForgetsIt) {
    login(Value::parse(R"({"LimitFundData": {"400": {"FundId": 1, "FundStatus": 0}, "401": {"FundId": 2}},
        "FundData": {"FundStatus": {"HasPurchase": 2, "AchieveStatus": [2, 2]}}})"));
    welfareMod().enterWelfareDialog({});
    agree(13300,
        R"({"NewGrowthPlanData": [{"ActivityId": 5, "RedDot": true}], "LimitFundData": {"400": {"FundStatus": 1}},
        "VipLimitGiftData": {"RoleRecord": {"IsGetWelfare": 2}}, "MonthHeadFrames": [[3, 9, 1]],
        "PowerFundRedData": {"CanReset": true, "FinishPartFund": true, "RoleFundData": {"1": [0, 1]}}})");
    EXPECT_TRUE(growthPlanMod().newSetGetGrowthPlanRed());
    // The reply named just FundStatus for 400, so FundId 1 must have been kept from the login and
    // merged with the new status 1.
    EXPECT_TRUE(same(limitFundMod().getLimitFundData(LimitFundMod::consortFund), R"({"FundId": 1, "FundStatus": 1})"));
    // 401 came with the login but is absent from the reply, which empties it instead of leaving
    // the old value.
    EXPECT_TRUE(same(limitFundMod().getLimitFundData(LimitFundMod::emperorFund), "{}"));
    EXPECT_EQ(vipPackMod().getFreeVipState(), 2);
    // The pair [0, 1] under "1" becomes AchieveStatus, and the 2s that the login brought are gone.
    EXPECT_TRUE(same(nationalFundMod().getNationalFundStatus()[1], R"({"HasPurchase": 0, "AchieveStatus": [0, 1]})"));
    EXPECT_EQ(nationalFundMod().getFundDataStatus(), NationalFundMod::afterSome);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 1);

    welfareMod().enterWelfareDialog({});
    // A reply without LimitFundData clears the fund that the first entry filled, yet the frame
    // data outlives it.
    agree(13300);
    EXPECT_TRUE(same(limitFundMod().getLimitFundData(LimitFundMod::consortFund), "{}"));
    EXPECT_TRUE(welfareMod().getFrameData());
    // A login without blocks returns the modules to their defaults: no frames, no red dot, and the
    // free VIP state back from 2 to 1.
    login();
    EXPECT_FALSE(welfareMod().getFrameData() || growthPlanMod().newSetGetGrowthPlanRed());
    EXPECT_EQ(vipPackMod().getFreeVipState(), 1);
}

// Rows are sorted by Amount, not by Id or table order: 4 costs 6, 54 costs 12 and 1 costs 30. Row
// 3 is the cheapest but has a PurchaseId and is left out either way, and row 30 belongs to another
// ProductId.
TEST_F(WelfareModTest, GoldIsListedByPriceAsFarAsTheEditionSellsIt) {
    setTable("TcRecharge", R"([{"Id": 1, "ProductId": "0", "Amount": 30}, {"Id": 54, "ProductId": "0", "Amount": 12},
        {"Id": 3, "ProductId": "0", "Amount": 1, "PurchaseId": 9999}, {"Id": 4, "ProductId": "0", "Amount": 6},
        {"Id": 30, "ProductId": "6", "Amount": 6}])");
    for (const bool hasNew : {false, true}) {
        // Row 54 depends on this switch. The list must follow a change between two calls, so it
        // cannot be built once and kept.
        switches().i18n.set("ADD_NEW_RECHARG", hasNew);
        std::string ids;
        for (Value row : welfareMod().getRechargeOrdinaryList().items()) ids += row["Id"].text() + " ";
        EXPECT_EQ(ids, hasNew ? "4 54 1 " : "4 1 ");
    }
    // Fund 2 leads to the row with ProductId "6". A fund without a row, such as 5, gives an empty
    // value that callers have to test for.
    EXPECT_EQ(welfareMod().getNationalFundRechargeInfo(2)["Id"], 30);
    EXPECT_FALSE(welfareMod().getNationalFundRechargeInfo(5));
}

// One reply may carry both binding awards. The items add up, 1 + 2 = 3, and each award gets its
// own effect, but a flag that was absent at the login stays absent.
TEST_F(WelfareModTest, BindingAwardsSetOnlyTheFlagsThatTheLoginBrought) {
    login({{"Emperor", {{"IsGetPhoneBindingAward", 0}}}});
    accountAwardMod().getBoundAward(1, {});
    agree(13317, R"({"PhoneBindingAward": [[3, 9, 1]], "MailBindingAward": [[3, 9, 2]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 9), 3);
    EXPECT_EQ(gameUi().shownAwardEffects().size(), 2u);
    EXPECT_EQ(accountAwardMod().getIsGetPhoneBindingAward(), 1);
    EXPECT_FALSE(accountAwardMod().getIsGetMailBindingAward());
}

// Both ways end in evaluation status 2, but they differ in who tells the server. With advice the
// reply itself carries the award; after a visit to the store the client must send 13319.
TEST_F(WelfareModTest, AnAwardForAReviewIsReportedAndOneForAdviceIsNot) {
    login({{"Emperor", {{"EvaluationAwardStatus", 0}}}});
    accountAwardMod().putAdviceContent("More cats", {});
    // Without an AwardList the advice is merely accepted and the status stays 0, so a second piece
    // of advice can still earn the award.
    agree(13323);
    EXPECT_EQ(accountAwardMod().getEvaluationAward(), 0);
    accountAwardMod().putAdviceContent("More dogs", {});
    agree(13323, R"({"AwardList": [[3, 9, 1]]})");
    EXPECT_EQ(accountAwardMod().getEvaluationAward(), 2);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 1);
    EXPECT_FALSE(isAsked(13319));

    // The new login also drops the items, which is why 4 are expected at the end and not 1 + 4 =
    // 5.
    login({{"Emperor", {{"EvaluationAwardStatus", 0}}}});
    bool isStoreOpen = false;
    sdkManager().appReview = [&] { isStoreOpen = true; };
    gameUi().createCommentBox();
    passTime(200);
    tapText("OK");
    EXPECT_TRUE(isStoreOpen);
    agree(13320, R"({"AwardList": [[3, 9, 4]]})");
    // agree hands back the request that it answered, so this Status is what the client sent.
    EXPECT_EQ(agree(13319)["Status"], 2);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 4);
}

TEST_F(WelfareModTest, ABlessingIsNotedAtOnceAndShownWhenItsAnimationIsOver) {
    login({{"TbRoleWelfare", Value::table()}});
    // The title is read from the same contents that the box uses, so a new wording does not break
    // the test.
    const std::string shown = cfgManager().contents("UI_BOXES")["BLESSING"].text();
    // The request goes out first, so that the answer has something to reply to. The reply repeats
    // its ActionId beside IsGodShow.
    const auto bless = [this](int action) {
        netProtocol().action(action, Value::table(), {});
        answer(action, {{"Stat", 0}, {"ActionId", action}, {"IsGodShow", true}});
    };
    for (const int action : {11605, 13107, 13107, 13817}) bless(action);
    // Four replies of three actions leave two numbers: a blessing that is already noted is not
    // noted again.
    EXPECT_TRUE(same(dataMod().getRoleData("TbRoleWelfare")["GodShow"], "[5, 4]"));
    EXPECT_FALSE(isShown(shown));

    Heard heard{"cherished_effect_after1"};
    // The end of the animation is announced twice, and two effects are expected once the time has
    // passed.
    for (int visits = 0; visits < 2; ++visits) eventManager().dispatchEvent("concubine_move_out_over");
    passTime(2000);
    EXPECT_EQ(heard.take().size(), 2u);
    // For 11003 the test announces no animation and lets just 100 pass before it looks for the
    // box.
    bless(11003);
    passTime(100);
    EXPECT_TRUE(isShown(shown));
}

// The prizes are nested: award [602, 5, 1] is the choice box 5 from the login, whose options lead
// to choice package 7 and package 8. A search that looked at the awards alone would find guard 11
// and treasure 3 and nothing else.
TEST_F(WelfareModTest, PreviewsLookIntoTheBoxesThatCanHoldTheirPrize) {
    setTable("TcItemGuard", R"([{"ItemId": 1, "GuardId": 11, "ItemLv": 2}, {"ItemId": 2, "GuardId": 12, "ItemLv": 1},
        {"ItemId": 3, "GuardId": 13, "ItemLv": 1}, {"ItemId": 4, "GuardId": 14, "ItemLv": 9}])");
    setTable("TcEquipment", R"([{"EquipmentId": 1}, {"EquipmentId": 2}, {"EquipmentId": 3}])");
    setTable("TcItemChoosePackage", R"([{"ItemId": 7, "OptionsList": [[9020, 1, 1], [9019, 1, 1], [6, 9, 1]]}])");
    // Package 8 has two rows, and guard 13 is found in the second, so the search may not stop at
    // the first row with a matching ItemId.
    setTable("TcItemPackage", R"([{"ItemId": 8, "OpenAward": [[[9020, 2, 1], [9018, 2, 1]], [[9020, 4, 1]]]},
        {"ItemId": 8, "OpenAward": [[[9020, 3, 1]]]}, {"ItemId": 9, "OpenAward": [[[9020, 4, 1]]]}])");
    login(Value::parse(
        R"({"ItemBagDict": {"ChooseBagResult": [{"ItemId": 5, "OptionsList": [[9030, 7, 1], [6, 8, 1]]}]}})"));
    const Value awards = Value::parse("[[9020, 1, 1], [9020, 99, 1], [602, 5, 1], [9018, 3, 1]]");
    // Guard 11 has ItemLv 2 and stands before 13 and 12, which have 1. Item 99 has no guard row
    // and is passed over, and guard 14, though packages 8 and 9 hold it, is not expected.
    EXPECT_EQ(idsOf(welfare::getGuardByAwardlist(awards)), "11 13 12 ");
    // Treasure 3 is awarded directly, and 1 comes from choice package 7. Treasure 2 lies in
    // package 8 and is not expected here.
    EXPECT_EQ(idsOf(welfare::getTreasureByAwardlist(awards)), "3 1 ");
    // A text in place of a list counts as no awards.
    EXPECT_EQ(idsOf(welfare::getGuardByAwardlist("no list")), "");
}
