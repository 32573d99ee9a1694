/*
 * Follows a returning player through the welcome, daily sign-in, tasks with limited gifts, wishes
 * and the gold gift. The main module takes in the entry reply, and the task, gift and wish modules
 * work on that same data. Later replies change statuses step by step, and the clock is moved where
 * something has to mature. Red marks and offered days are read before and after the claims.
 */
#include "modules/festivals/playerRegress/PlayerRegressMod.h"

#include "ClientTest.h"
#include "modules/festivals/playerRegress/PlayerRegressGiftMod.h"
#include "modules/festivals/playerRegress/PlayerRegressTaskMod.h"
#include "modules/festivals/playerRegress/PlayerRegressWishMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
// It is the second day.
class PlayerRegressModTest : public ClientTest {
protected:
    // Logs in as a returned player and answers the entry request with the record a test needs. The
    // login must come first, since it brings the start and end times and the gold that the tests
    // rely on.
    void enter(const char* reply) {
        login(Value::parse(R"({"TbResources": {"Golds": 500},
            "PlayerRegressData": {"TriggerStartTime": "2026-04-30 20:00:00", "EndTime": "2026-05-07 00:00:00"},
            "TbConcubine": [{"CfgId": 5, "IntimateLv": 2, "Intimate": 9}, {"CfgId": 4, "IntimateLv": 3},
                {"CfgId": 3, "IntimateLv": 3}]})"));
        playerRegressMod().enterPlayerRegress({});
        agree(18601, reply);
    }
};
}

TEST_F(PlayerRegressModTest, OnlyWhoCameBackIsWelcomed) {
    login();
    EXPECT_FALSE(playerRegressMod().checkShowPlayerRegressJoinBox());
    EXPECT_EQ(playerRegressMod().getPlayerRegressGuideMinister(), 1);
    enter("{}");
    EXPECT_TRUE(playerRegressMod().checkShowPlayerRegressJoinBox());
    EXPECT_EQ(playerRegressMod().getPlayerRegressTriggerStartTimePassDay(), 2);
    // Intimacy level decides before intimacy points: 5 has 9 points but only level 2. The tie at
    // level 3 between 4 and 3 goes to 3.
    EXPECT_EQ(playerRegressMod().getPlayerRegressGuideConcubine(), 3);
}

TEST_F(PlayerRegressModTest, TheDayAfterTheHighestClaimedIsOffered) {
    // SignAwardStatus comes twice, and the outer list counts, not the empty one in the record. The
    // highest claimed day is 4, so 5 is offered even though 3 was missed. After that, 6 lies
    // beyond SignDay 5 and nothing is offered.
    enter(R"({"RegressRoleRecord": {"SignDay": 5, "SignAwardCfg": [1, 2, 3, 4, 5, 6, 7], "SignAwardStatus": []},
        "SignAwardStatus": [1, 2, 4]})");
    EXPECT_EQ(playerRegressMod().getPlayerRegressCanclickSign(), 5);
    playerRegressMod().getPlayerRegressSignAward(5, {});
    agree(18605, R"({"SignAwardStatus": [1, 2, 4, 5], "AwardList": [[3, 8, 1]]})");
    EXPECT_EQ(playerRegressMod().getPlayerRegressCanclickSign(), std::nullopt);
    EXPECT_TRUE(playerRegressMod().getPlayerRegressSignRed()) << "the third day";
    EXPECT_EQ(itemMod().getItemNum(3, 8), 1);
}

TEST_F(PlayerRegressModTest, ADaysTasksLeadToItsSpecialTaskAndToALimitedGift) {
    // Behavior 1 has two rows. Looking at the first alone would give 0 and leave task 1
    // unfinished, though it needs just the 3 of the second.
    enter(R"({"RoleBehaviorStat": [{"BehaviorType": 1, "Count": 0}, {"BehaviorType": 1, "Count": 3}]})");
    // Task 2 is special and opens once the ordinary task of its day is claimed. Task 3 needs 4 and
    // stays short at 3. Task 4 has progress enough, but its day has not come.
    setTable(
        "TcPlayerRegressTask", R"([{"TaskId": 1, "IsSpecialTask": 0, "DayNum": 1, "BehaviorType": 1, "TaskValue": 3},
        {"TaskId": 2, "IsSpecialTask": 1, "DayNum": 1},
        {"TaskId": 3, "IsSpecialTask": 0, "DayNum": 2, "BehaviorType": 1, "TaskValue": 4},
        {"TaskId": 4, "IsSpecialTask": 0, "DayNum": 3, "BehaviorType": 1, "TaskValue": 1}])");
    PlayerRegressTaskMod& tasks = playerRegressTaskMod();
    std::string gifts;
    // The checks run before the claim is sent, so the second call also proves that claiming task 1
    // opened the special task of the same day.
    const auto claim = [&](int taskId, const char* reply) {
        EXPECT_TRUE(tasks.getPlayerRegressTaskRed());
        EXPECT_EQ(tasks.getPlayerRegressTaskSelectId(), 1);
        tasks.getPlayerRegressTaskAward(taskId, 1, [&](const Value& gift, const Value&) { gifts += gift.text("-"); });
        agree(18606, reply);
    };
    claim(1, R"({"TaskAwardStatus": [1], "NewLimitGiftCfg": {"GiftId": 9, "LimitCount": 1},
        "NewLimitGift": {"GiftId": 9, "GiftType": 2, "ExpireTime": "2026-05-02 00:00:00"}})");
    claim(2, R"({"TaskAwardStatus": [1, 2]})");
    // The first claim reports gift 9 and the second none, which is written as a dash. The new gift
    // is gone from the data afterwards, so it is not announced again.
    EXPECT_EQ(gifts, "9-");
    EXPECT_FALSE(tasks.getPlayerRegressTaskRed()) << "the third day is not open";
    EXPECT_EQ(tasks.getPlayerRegressTaskSelectId(), 2);
    EXPECT_EQ(playerRegressMod().getPlayerRegressData()["NewLimitGift"].size(), 0);

    // A gift is matched by id and type together. Buying gift 9 of type 1 leaves the one of type 2
    // in the list; buying that one reaches its limit of 1 and removes it.
    for (const auto& [giftType, left] : {std::pair{1, 1}, {2, 0}}) {
        playerRegressGiftMod().updatePlayerRegressRoleLimitGiftimes(
            {{"GiftId", 9}, {"GiftType", giftType}, {"BuyCount", 1}});
        EXPECT_EQ(playerRegressGiftMod().getPlayerRegressSortRoleLimitGift().size(), left);
    }
}

TEST_F(PlayerRegressModTest, AWishMaturesAlsoOnTheLastDayButIsNotBegunThen) {
    enter(R"({"RegressRoleRecord": {"WishStatus": 0}})");
    PlayerRegressWishMod& wish = playerRegressWishMod();
    for (const int position : {1, 3, 4}) wish.addPlayerRegressWishList(position, 7);
    wish.deletePlayerRegressWishList(3);
    wish.getPlayerRegressWish({});
    // The event ends at midnight after this day. The request went out earlier, and until its reply
    // sets WishStatus to 1 the wish counts as not begun and is hidden.
    setNow("2026-05-06 00:00:01");
    EXPECT_FALSE(wish.getPlayerRegressWishShowFlag());
    const Value sent =
        agree(18603, R"({"WishStatus": 1, "WishFinishTime": "2026-05-06 12:00:00", "WishIndexList": [0, 3]})");
    // Positions count from 1 on the client and from 0 in the request, so 1 and 4 go out as 0 and
    // 3, and position 3 was deleted. The reply uses the same base, which is why index 3 marks
    // position 4.
    EXPECT_EQ(sent["WishList"], "[[0,7],[3,7]]");
    EXPECT_TRUE(wish.getPlayerRegressWishCheckFlag(4));
    EXPECT_TRUE(wish.getPlayerRegressWishShowFlag());
    EXPECT_FALSE(wish.getPlayerRegressWishRed());
    // The wish turns red at the very second of its finish time.
    setNow("2026-05-06 12:00:00");
    EXPECT_TRUE(wish.getPlayerRegressWishRed());
}

TEST_F(PlayerRegressModTest, TheGoldOfTheGiftComesBackOnce) {
    enter(R"({"RegressRoleRecord": {"GoldGiftStatus": 0, "GoldGiftCfg": {"NeedGold": 200}}})");
    PlayerRegressWishMod& gift = playerRegressWishMod();
    gift.getPlayerRegressBuyGoldGift({});
    // The balance falls from 500 to 300 by the 200 needed. The reply to the rebate carries 500 as
    // the new balance, which must replace the 300 and not be added to it.
    agree(18607, R"({"GameGold": 300, "GoldGiftStatus": 1, "GoldGiftFinishTime": "2026-05-02 12:00:00"})");
    EXPECT_FALSE(gift.getPlayerRegressGoldGiftRed());
    setNow("2026-05-02 12:00:00");
    EXPECT_TRUE(gift.getPlayerRegressGoldGiftRed());
    gift.getPlayerRegressRebateGold({});
    agree(18608, R"({"GameGold": 500, "GoldGiftStatus": 2})");
    EXPECT_EQ(roleMod().getResource("Golds"), 500);
    EXPECT_EQ(gift.getPlayerRegressReturnGiftShowId(), 2);
}
