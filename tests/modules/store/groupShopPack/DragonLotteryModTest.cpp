/*
 * Checks the dragon lottery against a scripted server: the login supplies the event with its
 * pools, entering the hub supplies the role's own data, and each request gets a prepared answer
 * before the client's state is read back. The order matters, since a ticket purchase sends nothing
 * until the hub has been entered. Red dots, hints and skins also hang on the clock, which the
 * tests move up to the event's EndTime.
 */
#include "modules/store/groupShopPack/DragonLotteryMod.h"

#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"

namespace {
class DragonLotteryModTest : public ClientTest {
protected:
    DragonLotteryModTest() {
        login(Value::parse(R"({"TbResources": {"Golds": 100}, "DragonBoatLotteryActivity": {
            "ActivityData": {"ActivityId": 4, "StartTime": "2026-04-28 00:00:00", "EndTime": "2026-05-02 22:00:00"},
            "NormalAwardList": [[1, 9025, 1, 1]], "RareAwardList": [[2, 3, 7, 1]],
            "ShopCfg": [{"AwardList": [9025, 2, 1]}, {"AwardList": [[3, 1, 1], [9025, 3, 1]]}]}})"));
    }

    void enterHub(const char* data) {
        groupShopPackMod().enterGiftMainScene();
        answer(20100, {{"Stat", 0}, {"DragonBoatLotteryData", Value::parse(data)}});
    }

    // Books the count under event 4, the ActivityId that the login gave.
    static void own(int itemId, int count) {
        itemMod().updateItemNum(ITEMTYPE::ITEM_ACTIVITY, itemId, count, false, {{"ActivityId", 4}});
    }
};
}

TEST_F(DragonLotteryModTest, TicketsAreBoughtAndDrawnOnceTheHubWasEntered) {
    DragonLotteryMod& lottery = dragonLotteryMod();
    lottery.buyTicket(3);
    EXPECT_FALSE(isAsked(20302));
    enterHub(R"({"RoleRecord": {"Count": 0}, "RareAwardList": [1, 2], "LightAwardList": [2]})");
    lottery.buyTicket(3);
    EXPECT_TRUE(same(agree(20302, R"({"GameGold": 40, "RemainTicketCount": 3, "ShopRecord": {"BuyNum": 3}})"),
        R"({"ActionId": 20302, "ActivityId": 4, "BuyNum": 3})"));
    lottery.lottery(1);
    agree(20303, R"({"RemainTicketCount": 2, "RoleRecord": {"Count": 1}, "AwardList": [[37, 16, 5]]})");
    lottery.getTaskActiveAward(1);
    agree(20304);

    // The balance is the 40 of the answer, not 100 less a price worked out by the client.
    EXPECT_EQ(roleMod().getResource("Golds"), 40);
    EXPECT_EQ(lottery.getItemActivityCount(), 2);
    // The award row names item 16, which is read back as number 2; item 15 is read back as number
    // 1 in a later test.
    EXPECT_EQ(lottery.getItemSparActivityCount(2), 5);
    EXPECT_TRUE(same(lottery.getDragonRoleRecord(), R"({"Count": 1})"));
    EXPECT_TRUE(lottery.getCurrentIDLight(2));

    // With a single rare award to pick from, 6 is entered as the choice although the record came
    // empty.
    enterHub(R"({"RoleRecord": {}, "RareAwardList": [6]})");
    EXPECT_EQ(lottery.getDragonRoleRecord()["ChooseRareAward"], 6) << "there is no choice";
}

TEST_F(DragonLotteryModTest, AnExchangeIsRefusedInWords) {
    enterHub(R"({"ShopBuyList": [{"ShopId": 1, "BuyNum": 4}, {"ShopId": 2, "BuyNum": 5}]})");
    own(15, 6);
    // Gives "yes" or the latest toast, so that a refusal can be compared by its words.
    const auto answerTo = [&](int shopId, const Value& token, int count) {
        const Value row = {{"ShopId", shopId}, {"TokenType", token}, {"CostNum", 2}, {"Limit", 5}};
        return dragonLotteryMod().isMeetExchange(row, count) ? "yes" : toasts().back();
    };
    // Three exchanges cost 3 * 2 = 6, exactly what is owned; four would need 8.
    EXPECT_EQ(answerTo(1, 15, 3), "yes");
    EXPECT_EQ(answerTo(1, 15, 4), "You don't have enough tokens.");
    // Shop 2 has used up 5 of 5. A text longer than "yes" proves the refusal, and a missing token
    // type or a count of 0 must get the same words.
    const std::string limit = answerTo(2, 15, 1);
    EXPECT_GT(limit.size(), 3u);
    EXPECT_EQ(answerTo(1, {}, 1), limit);
    EXPECT_EQ(answerTo(1, 15, 0), limit);
    // EndTime itself already lies outside the event.
    setNow("2026-05-02 22:00:00");
    EXPECT_EQ(answerTo(1, 15, 1), "The lottery is over.");
}

TEST_F(DragonLotteryModTest, TokensAndTicketsAreRedUntilTheyAreSpentOrWorthless) {
    enterHub(
        R"({"ShopCfg": [{"ShopId": 1, "TokenType": 15, "CostNum": 2, "Limit": 1}, {"ShopId": 2, "TokenType": 17}, {"ShopId": 3}]})");
    DragonLotteryMod& lottery = dragonLotteryMod();
    // Three shop rows give two groups, and shop 2 stands in the first of them.
    ASSERT_EQ(lottery.groupShopPropClassify().size(), 2u);
    EXPECT_EQ(lottery.groupShopPropClassify()[0].rows[1]["ShopId"], 2);
    own(15, 5);
    EXPECT_TRUE(groupShopPackMod().getSummaryRed());
    EXPECT_FALSE(lottery.activityFinishExitHint());
    // The exit hint appears here, 22 hours before the end, with the tokens still unspent.
    setNow("2026-05-02 00:00:00");
    EXPECT_TRUE(lottery.activityFinishExitHint());

    lottery.getLuckyShopChangeAward(1, 1);
    agree(20305, R"({"Tokens": [37, 15, 3], "BuyTimes": 1, "AwardList": [[3, 1, 1]]})");
    EXPECT_EQ(lottery.getItemSparActivityCount(1), 3);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 1);
    // The 3 tokens left would still pay the price of 2, but the limit of 1 is used up, so nothing
    // is red.
    EXPECT_FALSE(lottery.getDragonRed());

    own(DragonLotteryMod::ticketId, 1);
    EXPECT_TRUE(lottery.getDragonRed() && lottery.showConfirmLeaveBoxOrNot() && groupShopPackMod().checkShowJoinBox());
    // The ticket is still owned, yet at EndTime it no longer lights anything or holds the player
    // back.
    setNow("2026-05-02 22:00:00");
    EXPECT_FALSE(lottery.getDragonRed() || lottery.showConfirmLeaveBoxOrNot() || groupShopPackMod().checkShowJoinBox());
}

TEST_F(DragonLotteryModTest, ItsSkinsComeFromPoolAndShopWhileItRuns) {
    setTable("TcCostume", R"([{"CostumeId": 1}, {"CostumeId": 2}, {"CostumeId": 3}, {"CostumeId": 7}])");
    // Ids 1, 2 and 3 stand behind 9025 in the pool and in the two shop rows, one a bare award and
    // one a list of awards. Id 7 stands behind 3, so that costume is left out.
    EXPECT_EQ(dragonLotteryMod().getGroupShopActivityItem(ITEMTYPE::COSTUME_ITEM).size(), 3);
    setNow("2026-05-02 22:00:00");
    EXPECT_EQ(dragonLotteryMod().getGroupShopActivityItem(ITEMTYPE::COSTUME_ITEM).size(), 0);
}
