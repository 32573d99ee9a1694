/*
 * Decides which head frames a player may wear, which are listed, and how many vouchers a frame
 * has. The tests combine table rows with login data and then change the clock or the level within
 * the same login, so the answers have to follow the present state and not the one at login.
 */
#include "modules/player/role/HeadFrameMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/role/RoleMod.h"

using HeadFrameModTest = ClientTest;

TEST_F(HeadFrameModTest, IsWornForWhatThePlayerHasReachedOrHolds) {
    // Level 2 points to RankId 3, so frame 3 is open without being held, while frame 1 of the
    // lower level is refused.
    setTable("TcRoleUpgrade", R"([{"Lv":1,"RankId":1},{"Lv":2,"RankId":3}])");
    login(Value::parse(R"({"TbRole":{"RoleLv":2},"TbIndicators":{"Comprehensive":100.5},"TbConcubine":[{},{}],"TbItem":[
        {"ItemType":27,"ItemId":20,"Count":1,"IsTimeLimit":0},
        {"ItemType":27,"ItemId":21,"Count":1,"IsTimeLimit":1,"ExpireTime":"2026-05-01 12:00:01"}]})"));
    struct Case {
        const char* row;
        bool canUse;
    };
    const auto check = [](std::initializer_list<Case> cases) {
        for (const auto& [row, canUse] : cases)
            EXPECT_EQ(headFrameMod().headFrameUse(Value::parse(row)), canUse) << row;
    };
    // A limit that is just reached is enough: 100.5 power meets 100.5 but not 101, and the two
    // TbConcubine rows meet 2 but not 3. Frame 21 is still usable here because its time has not
    // come yet.
    check({{R"({"ItemId":3})", true}, {R"({"ItemId":1})", false},
        {R"({"ItemId":9,"ConditionType":2,"ConditionParam":100.5})", true},
        {R"({"ItemId":9,"ConditionType":2,"ConditionParam":101})", false},
        {R"({"ItemId":9,"ConditionType":3,"ConditionParam":1})", false},
        {R"({"ItemId":9,"ConditionType":5,"ConditionParam":2})", true},
        {R"({"ItemId":9,"ConditionType":5,"ConditionParam":3})", false}, {R"({"ItemId":20})", true},
        {R"({"ItemId":21})", true}});
    // At the very second of its ExpireTime frame 21 is lost. Frame 20 has IsTimeLimit 0 and stays.
    setNow("2026-05-01 12:00:01");
    check({{R"({"ItemId":20})", true}, {R"({"ItemId":21})", false}});
    headFrameMod().changeHeadFrame(20, {});
    agree(10107);
    EXPECT_EQ(roleMod().getRoleInfo("HeadFrameId"), 20);
}

TEST_F(HeadFrameModTest, OfTheLevelFramesOnlyTheOwnIsListed) {
    // Frames 3 and 4 are tied to levels through RankId, so just the one of the present level
    // appears. Frames 7 and 8 are for owners, and only 8 is held.
    setTable("TcRoleUpgrade", R"([{"Lv":1,"RankId":3},{"Lv":2,"RankId":4}])");
    setTable("TcItemHeadFrame", R"([{"ItemId":3},{"ItemId":4},{"ItemId":6},{"ItemId":7},{"ItemId":8}])");
    setTable("TcShowHeadFrame", R"([{"ItemId":3,"AllCanSee":["*default"]},{"ItemId":4,"AllCanSee":["*default"]},
        {"ItemId":6,"AllCanSee":["*default"]},{"ItemId":7,"OnlyOwnerCanSee":["*default"]},
        {"ItemId":8,"OnlyOwnerCanSee":["*default"]}])");
    login(Value::parse(R"({"TbRole":{"RoleLv":1},"TbItem":[{"ItemType":27,"ItemId":8,"Count":1}]})"));
    EXPECT_TRUE(same(headFrameMod().getAppHeadFrame(), R"([{"ItemId":3},{"ItemId":6},{"ItemId":8}])"));
    roleMod().updateRoleInfo("RoleLv", 2);
    EXPECT_TRUE(same(headFrameMod().getAppHeadFrame(), R"([{"ItemId":4},{"ItemId":6},{"ItemId":8}])"));
}

TEST_F(HeadFrameModTest, VouchersAreExchangedForAFrame) {
    // Both vouchers lead to id 8, but voucher 70 gives type 11. Only 71 gives a frame, type 27, so
    // its count of 4 is the answer.
    setTable("TcItemExchange", R"([{"ItemId":70,"ExchangeItemType":11,"ExchangeItemId":8},
        {"ItemId":71,"ExchangeItemType":27,"ExchangeItemId":8}])");
    login({{"TbItem", Value::list({{{"ItemType", ITEMTYPE::VOUCHER_FRAME}, {"ItemId", 71}, {"Count", 4}}})}});
    EXPECT_EQ(headFrameMod().getVoucherFrameList({{"ItemId", 8}}), 4);
    EXPECT_FALSE(headFrameMod().getVoucherFrameList({{"ItemId", 9}}));
}
