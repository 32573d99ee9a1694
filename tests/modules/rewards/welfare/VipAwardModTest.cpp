/*
 * Checks the VIP awards, the first payment and the packs, with the queue that lets newly won
 * people arrive one at a time. A claim sends a request, and its reply puts people into the queue
 * while plain items are stored at once. Each end of an arrival animation admits the next person,
 * and the refresh of the screen follows the last. The fixture records the ids of saved items in
 * order, so the tests can tell when each person was stored.
 */
#include "modules/rewards/welfare/VipAwardMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/NewcomerQueue.h"
#include "modules/rewards/welfare/FirstRechargeMod.h"
#include "modules/rewards/welfare/VipPackMod.h"
#include "runtime/Switches.h"
#include "value/lists.h"

namespace {
class VipAwardModTest : public ClientTest {
protected:
    void enter(int vipLv, const char* welfare = "{}", int hasPaid = 1) {
        login(
            {{"TbRole", {{"VipLv", vipLv}, {"HasFirstRecharge", hasPaid}}}, {"TbRoleWelfare", Value::parse(welfare)}});
        eventManager().addEventListener("item_save", onSaved);
    }

    static void endArrival() { eventManager().dispatchEvent("npc_animation_end"); }
    // Returns what was saved since the last call and empties the text, so each check sees only its
    // own step.
    std::string takeSaved() { return std::exchange(saved, {}); }

private:
    std::string saved;
    Listener onSaved{[this](Value award) { saved += award["ItemId"].text(); }};
};
}

TEST_F(VipAwardModTest, TheScreenOpensOnTheLowestAwardThatWaits) {
    struct Case {
        int vipLv, hasPaid;
        const char* welfare;
        bool hasTiers;
        std::int64_t page;
        bool isRed;
    };
    // Page 1 is the first payment and page n the award of VIP level n. With 2 and 4 claimed at
    // level 5, page 3 is the lowest that waits. If nothing waits, the page after the player's
    // level opens. With tiers switched on, the plain first award no longer counts. The huge level
    // shows that awards stop at 8, as nothing waits beyond it.
    for (const Case& c : std::initializer_list<Case>{
             {5, 0, "{}", false, 1, false},
             {0, 1, R"({"FirstRechargeStatus": 0})", false, 1, true},
             {0, 1, R"({"FirstRechargeStatus": 0})", true, 2, false},
             {1, 1, "{}", false, 2, false},
             {5, 1, R"({"VipGiftAchieveStatus": [2, 4]})", false, 3, true},
             {5, 1, R"({"VipGiftAchieveStatus": [2, 3, 4, 5]})", false, 6, false},
             {2000000000, 1, R"({"VipGiftAchieveStatus": [2, 3, 4, 5, 6, 7, 8]})", false, 2000000001, false},
         }) {
        SCOPED_TRACE(c.welfare);
        cfgManager()["versionUnlock"].set("6001", false);
        switches().i18n.set("OPEN_FRIST_RECHARGE", c.hasTiers);
        enter(c.vipLv, c.welfare, c.hasPaid);
        EXPECT_EQ(vipAwardMod().getVipAwardsLv(), c.page);
        EXPECT_EQ(vipAwardMod().allVipAwardsStatus(), c.isRed);
    }
}

TEST_F(VipAwardModTest, NewcomersOfTwoClaimsArriveOneByOneMinistersFirst) {
    enter(2, R"({"FirstRechargeStatus": 0})");
    Heard heard{"ui_update_vip_info_after_get_npc"};
    firstRechargeMod().getFirstRechargeAwards({});
    agree(13302, R"({"AwardList": [{"ItemType": 400, "ItemId": 2}, {"ItemType": 401, "ItemId": 1},
        {"ItemType": 3, "ItemId": 9, "Count": 1}, {"ItemType": 400, "ItemId": 3}]})");
    // This claim comes while the first group is still arriving. Its minister 4 queues behind
    // consorts 2 and 3, so ministers go first only within their own claim.
    vipAwardMod().getVIPAwards(2, {});
    agree(13301, R"({"AwardList": [{"ItemType": 401, "ItemId": 4}]})");
    EXPECT_FALSE(vipAwardMod().allVipAwardsStatus());
    // Minister 1 is stored on arrival together with item 9, which waits for nobody. Each ended
    // animation then stores one more, and only the fourth leads to the refresh.
    for (const char* stored : {"19", "2", "3", "4"}) {
        EXPECT_EQ(takeSaved(), stored);
        EXPECT_TRUE(heard.take().empty());
        endArrival();
    }
    EXPECT_FALSE(heard.take().empty());

    vipAwardMod().getVIPAwards(3, {});
    agree(13301, R"({"AwardList": [[3, 9, 1]]})");
    EXPECT_EQ(heard.take().size(), 1u) << "nobody to wait for";
}

TEST_F(VipAwardModTest, WhoStillWaitsIsStoredOnceWhenTheScreenClosesAndNeverForTheNextPlayer) {
    const auto claimThree = [this] {
        vipAwardMod().getVIPAwards(2, {});
        agree(13301, R"({"AwardList": [[401, 1, 1], [401, 2, 1], [400, 3, 1]]})");
    };
    enter(2);
    claimThree();
    newcomerQueue().flush();
    // The flush has already stored the people who were waiting. Animations that end later must not
    // store them a second time.
    for (int arrivals = 0; arrivals < 3; ++arrivals) endArrival();
    EXPECT_EQ(takeSaved(), "123");
    claimThree();
    // The new login drops 2 and 3. Only 1 was stored, before the switch, and the animation ending
    // afterwards adds nobody to the new player.
    enter(2);
    endArrival();
    EXPECT_EQ(takeSaved(), "1");
}

TEST_F(VipAwardModTest, TheTiersOfTheFirstPaymentKeepTheButtonUntilAllAreClaimed) {
    setTable("TcRecharge", R"([{"Id": 1, "ProductId": "0", "Amount": 6}, {"Id": 2, "ProductId": "0", "Amount": 30},
        {"Id": 3, "ProductId": "8", "Amount": 6}])");
    enter(1, R"({"SpecialFirstRechargeStatus": [2, 0], "FirstRechargeStatus": 0})");
    FirstRechargeMod& first = firstRechargeMod();
    first.updateSpecialFirstRechargeCfg({{"6", 4}, {"30", 1}});
    // Amount 6 occurs twice, and only the row with ProductId "0" is taken.
    EXPECT_TRUE(same(first.getNewRechargeCfg(), R"([{"Id": 1, "ProductId": "0", "Amount": 6}])"));

    first.getFirstRechargeGetStatus(Value::table(), 3);
    EXPECT_TRUE(first.getNewRechargeBtn() && !first.getNewRechargeBtnRed());
    first.getFirstRechargeGetStatus({}, 2);
    EXPECT_TRUE(first.getNewRechargeBtnRed());
    first.getNewFirstRechargeAward(2, {});
    // Both tiers are now at 2, which removes the button. The reply also sets the plain first award
    // to 2, so that one is not offered either.
    agree(13303, R"({"SpecialFirstRechargeStatus": [2, 2], "FirstRechargeStatus": 2, "AwardList": [[3, 9, 1]]})");
    EXPECT_FALSE(first.getNewRechargeBtn() || first.isPlainAwardWaiting());
    EXPECT_EQ(itemMod().getItemNum(3, 9), 1);
}

TEST_F(VipAwardModTest, ThePacksOpenOnTheNextLevelWhenThoseOfOnesOwnAreSoldOut) {
    setTable(
        "TcVipLimitGiftCfg", R"([{"VipLv": 0}, {"VipLv": 1, "LimitBuyCount": 2}, {"VipLv": 2, "LimitBuyCount": 1}])");
    // Tabs count from 1 but levels from 0, so level 1 is tab 2. One of its two packs leaves it
    // open, and two bought lead on to tab 3. Level 2 is sold out as well, but no higher level
    // exists, so its own tab stays.
    for (const auto& [vipLv, bought, tab] : {std::tuple{1, 1, 2}, {1, 2, 3}, {2, 1, 3}}) {
        enter(vipLv);
        vipPackMod().getVipLimitGiftData({});
        const Value record = {{"BuyVipDict", {{vipLv, bought}}}};
        answer(13300, {{"Stat", 0}, {"VipLimitGiftData", {{"RoleRecord", record}}},
                          {"MonthHeadFrames", Value::parse("[[3, 9, 1]]")}});
        EXPECT_EQ(vipPackMod().getVipPackTab(), tab);
        EXPECT_EQ(itemMod().getItemNum(3, 9), 1) << "frames are not lost on this road";
    }
    vipPackMod().getFreeVipPack(2, {});
    agree(21003, R"({"Goods": [[3, 9, 2]], "RoleRecord": {"IsGetWelfare": 2}})");
    vipPackMod().getDailyAward({}, {});
    agree(21001, R"({"Goods": [[3, 9, 4]]})");
    // The last login of the loop left 1 from the frames, and the two packs add 2 and 4.
    EXPECT_EQ(itemMod().getItemNum(3, 9), 7);
    EXPECT_EQ(vipPackMod().getFreeVipState(), 2);
}
