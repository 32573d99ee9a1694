/*
 * Checks what the player earns and buys in a conquest: rank and champion awards, royal stages, the
 * score pass, achievements, both shops and timed gifts. Tables and progress are put in place
 * first, then a claim or purchase is sent and answered, and balances, counters and red dots are
 * read back. Goods can arrive in two ways, in the reply to a request or in a delivery that nobody
 * asked for, and both end in the same stores. A dot has to go out once nothing is left to claim,
 * so it is often checked before and after.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordAwardMod.h"

#include "ConquestTest.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordAchieveMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordGiftMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordShopMod.h"
#include "scene/activity/award/keys/RankAwardKey.h"

using SiegeLordAwardModTest = ConquestTest;
using Awards = SiegeLordAwardMod;

// The status runs from 0, not claimable, over 1, claimable, to 2, claimed. Rank 100 becomes
// claimable once the award stage begins, while the alliance's rank 4 stays at 0.
TEST_F(SiegeLordAwardModTest, ThePopupClaimsARankWithItsExtraAwards) {
    const auto status = [](Awards::Page kind) { return siegeLordAwardMod().getRankAwardData(kind)["AchieveStatus"]; };
    const RankAwardKey& key = rankAwardKey("siege_lord_rank");
    const RankAwardPage page{{}, "siege_lord_rank", 1};
    key.askBoard(page, counted);
    const Value sent = agree(20232, R"({"RankInfo":{"PersonRank":100,"AlliesRank":4}})");
    // Page 1 asks for places 0 to 99, counted from 0 with the end included.
    EXPECT_EQ(sent["Start"].text() + " " + sent["End"].text() + " " + sent["CountryId"].text(), "0 99 1");
    EXPECT_EQ(status(Awards::Page::personal), 0);
    setNow("2026-05-05 12:00:00");
    EXPECT_EQ(status(Awards::Page::personal), 1);
    EXPECT_EQ(status(Awards::Page::alliance), 0);
    EXPECT_FALSE(isRed("Rank")) << "the server has not said that it is open";
    // HasPersonAward has to be there with the value 0 for the dot. A missing field means not yet
    // known, although the status already says 1.
    setOwn(R"({"HasPersonAward":0})");
    EXPECT_TRUE(isRed("Rank"));

    key.claim(page, counted);
    // The award comes in ExtraAwardList and not in the usual list; its 5 must reach the gold.
    agree(20233, R"({"ExtraAwardList":[[203,0,5]]})");
    EXPECT_EQ(gold(), 105);
    EXPECT_EQ(status(Awards::Page::personal), 2);
    EXPECT_FALSE(isRed("Rank"));
}

// The dot needs the award stage, a high enough score and a flag that says the clothes are still to
// be chosen.
TEST_F(SiegeLordAwardModTest, TheChampionsDotBurnsUntilTheClothesAreChosen) {
    dataMod().getTcData().set("TcFinalCondition",
        Value::list({{{"ActivityType", 2022}, {"ReachScore", 500}, {"ReachRange", Value::list({2, 2})},
            {"DisplayAward", Value::list({Value::list({ITEMTYPE::CLOTHES, 1, 1})})}}}));
    setTable("TcItemClothes", R"([{"ItemId":1}])");
    setNow("2026-05-05 12:00:00");
    // The score is the fourth value of a row: 499 is one short of ReachScore.
    setOwn(R"({"PersonRank":1,"IsGetFinalClothAward":0,"PersonRankList":[[7,"Ann",1,499],[8,"Bel",1,300]]})");
    EXPECT_FALSE(isRed("Final_Award"));
    // Changing the row in place from 499 to 500 is enough, so the dot is worked out anew when
    // asked.
    own()["PersonRankList"][1].set(4, 500);
    EXPECT_TRUE(isRed("Final_Award"));
    siegeLordAwardMod().getCrossSiegeLordFinaltAward();
    // The agreement alone does not end it. The dot goes out when the flag becomes 1, and an absent
    // flag keeps it dark too.
    agree(20266);
    EXPECT_TRUE(isRed("Rank"));
    for (const Value& flag : {Value(1), Value()}) {
        own().set("IsGetFinalClothAward", flag);
        EXPECT_FALSE(isRed("Final_Award")) << flag.json();
    }
}

// A stage counts only if both its time and its score are reached. With 70 and 250 the first two
// stages are open and the third, which needs 120 and 300, is not.
TEST_F(SiegeLordAwardModTest, RoyalStagesNeedTimeAndScoreAndGiveWhateverComes) {
    setTable(
        "TcCrossSiegelordRoyalAward", R"([{"Time":30,"Score":100},{"Time":60,"Score":200},{"Time":120,"Score":300}])");
    siegeLordAwardMod().getSiegeLordRankStageListData();
    agree(20235,
        R"({"TodayRoyalScore":70,"PersonScore":250,"ShowRedList":[7],"TbCrossSiegelordRoyalAward":[{"Time":30},{"Time":60},{"Time":120}]})");
    // The time 200 would do for all three stages, but the score 150 reaches only the first, so the
    // lower of the two decides.
    EXPECT_EQ(siegeLordAwardMod().canGetAchievenIndex(200, 150), 1);
    // Despite its name this gives a time and not an index: once 60 is reached, the next stage is
    // at 120.
    EXPECT_EQ(Awards::canGetAchieveCityIndex(60), 120);
    siegeLordAwardMod().getLordStageAward(30);
    // The item of the claimed stage is stored though it comes as the single object HeadItem. The
    // dot stays lit because the stage at 60 is still open.
    agree(20234, R"({"RoyalStageAwardList":[30],"HeadItem":{"ItemType":5,"ItemId":9,"Count":1}})");
    EXPECT_EQ(itemMod().getItemNum(5, 9), 1);
    EXPECT_TRUE(isRed("LordRank"));
    siegeLordAwardMod().getLordStageAward(60);
    agree(20234, R"({"RoyalStageAwardList":[30,60]})");
    EXPECT_FALSE(isRed("LordRank"));
}

// With 15 points only stage 1 is unlocked, and its free award is already taken. The delivery opens
// the bought track, where the same stage is still unclaimed, so the dot lights up again.
TEST_F(SiegeLordAwardModTest, TheBoughtTrackOfThePassOpensOnlyOnTheRoster) {
    fetchTable("TbCrossSiegelordScoreStage", R"([{"StageId":1,"UnlockScore":10},{"StageId":2,"UnlockScore":20}])");
    setOwn(R"({"PersonScore":15,"ScoreFreeStageStat":[1]})");
    EXPECT_FALSE(isRed("Active"));
    deliver(R"({"Stat":5,"RechargeUnlock":{"UnlockId":15}})");
    EXPECT_TRUE(isRed("Active"));
    Value shown;
    siegeLordAwardMod().onekeyRequestActiveAward([&](const Value& reply) { shown = reply["AwardList"]; });
    // Two lists come with different amounts. The special list is the one that is stored and shown,
    // 5 and not 900, because the callback finds it under AwardList.
    agree(20253, R"({"ScoreSpecialStageStat":[1],"ScoreSpecialAwardList":[[203,0,5]],"AwardList":[[203,0,900]]})");
    EXPECT_EQ(column(shown, 3), "5");
    EXPECT_EQ(gold(), 105);
    EXPECT_FALSE(isRed("Active"));
    // Off the roster the track is closed again, and the stored SpecialType is reset with it, even
    // though it was paid for.
    setEvent(R"({"IsOnRoster":2})");
    EXPECT_FALSE(siegeLordAwardMod().getSiegeLordSpecialType());
    EXPECT_EQ(own()["SpecialType"], 0);
}

// Ordinary achievements keep one number for each task, the last step claimed. Progress 60 reaches
// the steps 10 and 50, and with step 1 claimed, step 2 is due.
TEST_F(SiegeLordAwardModTest, AchievementsAreClaimedInTurnAndSpecialStepsInAnyOrder) {
    using namespace CLASS_TASK_TYPE_CFG;
    SiegeLordAchieveMod& achievements = siegeLordAchieveMod();
    fetchTable("TbCrossSiegelordAchieve", R"([{"AchieveType":9010,"TaskType":4,"CountData":[10,50,100]},
        {"AchieveType":9012,"TaskType":1,"CountData":[10,50,100]}])");
    achievements.requestAchieve();
    agree(20254,
        R"({"AchieveRole":{"PersonAchieveStat":{"4":1}},"PersonAchieveList":[{"TaskType":4,"AchieveData":60}]})");
    EXPECT_TRUE(isRed("Achievement"));
    achievements.requestReceiveAchieveRewared(SIGLE_SIEGE_LORD, 4, 2);
    // The player's side passes only task and index; AchieveType 9010 is added to the request.
    EXPECT_TRUE(asks(agree(20255), R"({"AchieveType":9010,"TaskType":4,"Index":2})"));
    achievements.getOneKeyAchieveRewared(SIGLE_SIEGE_LORD);
    agree(20265);
    // The claim of step 2 was noted on its own agreement. The empty reply must leave that note
    // alone, or the dot would light again.
    EXPECT_FALSE(isRed("Achievement")) << "a reply without the claims forgets none";

    achievements.requestSpecialAchieve();
    // At 50 steps 1 and 2 are reached. Step 2 is claimed first, which is allowed here and leaves
    // step 1 for later.
    agree(20256, R"({"PersonSpecialAchieveList":[{"TaskType":1,"AchieveData":50}]})");
    achievements.requestSpecialAchieveRewared(1, 2);
    agree(20259);
    const auto [steps, offsets] = achievements.sortSiegeLordSpecialAchievementTask2();
    // Claimable steps come first, then those not reached, and claimed ones last. The offsets
    // belong to the places in the list and grow by 114.
    EXPECT_EQ(column(steps, "index"), "1 3 2");
    EXPECT_TRUE(same(offsets, "[60,174,288]"));
    EXPECT_TRUE(isRed("SpecialAchievement"));
    // The step returned is the next one to reach, with the number already reached beside it. Past
    // the end, at 150, it stays at the last step, 100, and does not run off the list.
    for (const auto& [progress, next, reached] : {std::array{5, 10, 0}, {50, 100, 2}, {150, 100, 3}}) {
        const auto [step, count] = SiegeLordAchieveMod::getSpecialAchievementIndexCfg(progress);
        EXPECT_EQ(step["count"], next);
        EXPECT_EQ(count, reached);
    }
}

// Remain is the balance after the purchase and replaces the old one; BuyType 1 means coins and 2
// means gold. Of two awards in a shop reply only the first is stored.
TEST_F(SiegeLordAwardModTest, TheSiegeShopTakesGoldOrCoinAndStoresOneAward) {
    SiegeLordShopMod& shop = siegeLordShopMod();
    const auto buy = [&](const char* reply) {
        shop.changeItemShop({{"ShopId", 7}}, 2);
        EXPECT_TRUE(asks(agree(20231, reply), R"({"ShopId":7,"BuyCount":2})"));
    };
    buy(R"({"BuyType":1,"Remain":30,"AwardList":[[9053,1,2],[9053,2,1]],"RoleShopBuyStat":{"7":{"TodayBuyCount":1,"BuyCount":3}}})");
    buy(R"({"BuyType":2,"Remain":60})");
    // Without Remain the gold keeps its 60 and is not set to 0.
    buy(R"({"BuyType":2})");
    EXPECT_EQ(
        (std::array{own()["Coin"].integer(), gold(), held(1), held(2)}), (std::array<std::int64_t, 4>{30, 60, 2, 0}));
    // Goods and gifts count separately, so the gift with number 7 leaves the counter of the goods
    // with number 7 as it was. The award of a delivery is stored as well.
    deliver(R"({"Stat":20,"RoleShopGiftBuyStat":{"7":{"BuyCount":5}},"AwardList":[[9053,2,4]]})");
    EXPECT_EQ(shop.getSiegeShopBuyStat(SiegeLordShopMod::Shelf::goods, 7, SiegeLordShopMod::Bought::today), 1);
    EXPECT_EQ(shop.getSiegeShopBuyStat(SiegeLordShopMod::Shelf::gifts, 7, SiegeLordShopMod::Bought::inAll), 5);
    EXPECT_EQ(held(2), 4);
}

// The event changes while the purchase is under way. The gold belongs to the player and not to the
// conquest, so the late reply must still set it.
TEST_F(SiegeLordAwardModTest, APurchaseOfTheLastConquestIsPaidInTheNext) {
    siegeLordShopMod().changeItemShop({{"ShopId", 7}}, 1);
    setEvent(R"({"ActivityId":32,"FieldId":9})");
    agree(20231, R"({"BuyType":2,"Remain":60})");
    EXPECT_EQ(gold(), 60);
}

// Rows of another template are left out, and the rest are grouped by UnlockScore: 50 first, then
// 100 with its products in the order of their numbers.
TEST_F(SiegeLordAwardModTest, TheExchangeSellsItsTemplateAndCountsOnThisBattlefield) {
    SiegeLordShopMod& shop = siegeLordShopMod();
    fetchTable("TbCrossSiegelordCommonShop", R"([{"TemplateId":1,"ProductId":3,"UnlockScore":100,"LimitTimes":5},
        {"TemplateId":1,"ProductId":2,"UnlockScore":50},{"TemplateId":2,"ProductId":4},{"TemplateId":1,"ProductId":1,"UnlockScore":100}])");
    // Preparing the shop twice must not list its products twice.
    for (int visit = 0; visit < 2; visit++) shop.initShopCfgData();
    EXPECT_EQ(column(shop.getSortCrossSiegeLordShopCfg()[2], "ShopId"), "1 3");
    shop.enterShop();
    // Only the record of this activity and field counts. The one of activity 30 would have used up
    // the limit of 5 on its own.
    agree(20263, R"({"ShopRoleRecordList":[{"ActivityId":31,"FieldId":8,"RoleGuid":7,"ProductId":3,"BuyNum":1},
        {"ActivityId":30,"FieldId":2,"RoleGuid":7,"ProductId":3,"BuyNum":5}]})");
    shop.buyShopItem(3, 2);
    // BuyNum is the new total and replaces the 1 from before: 5 less 3 leaves 2. This record comes
    // without a FieldId and must count all the same.
    agree(20264, R"({"CommonCoin":4,"RoleShopRecord":{"ActivityId":31,"RoleGuid":7,"ProductId":3,"BuyNum":3}})");
    EXPECT_EQ(shop.getCrossSiegeLordShopItemLeftLimitCount(3), 2);
    EXPECT_EQ(own()["CommonCoin"], 4);
}

// TimeLimit is in minutes: created at 21:25:00, gift 1 runs until 21:55:00 and gift 2 until
// 21:35:00. The gift with number 9 has no table row and is passed over.
TEST_F(SiegeLordAwardModTest, GiftsAreAnnouncedOnceAndRunUntilTheirTimeOrLimit) {
    SiegeLordGiftMod& gifts = siegeLordGiftMod();
    fetchTable("TbCrossSiegelordLimitCashGift",
        R"([{"GiftId":1,"TimeLimit":30,"BuyLimit":1,"ConditionId":4},{"GiftId":2,"TimeLimit":10,"BuyLimit":1}])");
    take(
        R"({"LimitCashList":[{"AffairId":"a","GiftId":1,"CreateTime":"2026-05-02 21:25:00"},{"AffairId":"c","GiftId":9}]})");
    gifts.setCrossSiegeLordLimitGiftData({{"AffairId", "b"}, {"GiftId", 2}, {"CreateTime", "2026-05-02 21:25:00"}});
    // This tells how many gifts are still to be announced. Two wait at first, and the mark for
    // condition 4 and gift 1 leaves one.
    EXPECT_EQ(gifts.getCrossSiegeLordShowCashPopup(), 2);
    siegeLordMemoMod().setCrossSiegePopupLocalData("cash_gift_4_1");
    EXPECT_EQ(gifts.getCrossSiegeLordShowCashPopup(), 1);
    // One purchase reaches the BuyLimit of gift 1, which leaves the list before its time is up.
    deliver(R"({"Stat":21,"AffairId":"a","BuyCount":1,"VitData":{"Remaining":9}})");
    EXPECT_EQ(column(gifts.getCrossSiegeLordLimitCashList(), "time"), "2026-05-02 21:35:00");
    EXPECT_EQ(own()["VitData"]["Remaining"], 9);
    // The end second no longer belongs to the gift, so at 21:35:00 sharp the button has nothing to
    // count.
    setNow("2026-05-02 21:35:00");
    EXPECT_FALSE(gifts.getCrossSiegeLordCashGiftBtnTime() || gifts.getCrossSiegeLordLimitGiftOverdueFlag("b"));
}
