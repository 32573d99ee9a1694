/*
 * Checks which gifts count as claimed, claimable or out of reach for a given membership, record
 * and time. The membership comes from the SDK callback and the record from the login. Claims then
 * go through request and reply, and the combined status is read again.
 */
#include "modules/rewards/tarnelGem/TarnelGemMod.h"
#include "ClientTest.h"
#include "sdkManager/SdkManager.h"

namespace {
class TarnelGemModTest : public ClientTest {
protected:
    void enter(const char* user, const char* record) {
        setTable("TcTarnelGift", R"([{"GiftType": 1}, {"GiftType": 4}, {"GiftType": 4}, {"GiftType": 4}])");
        sdkManager().getThirdUserInfo = [=] { return Value::parse(user); };
        login({{"TbRole", {{"RoleLv", 2}}}, {"TbRoleTarnelGift", Value::parse(record)}});
    }
};
}

TEST_F(TarnelGemModTest, WhatWasClaimedShowsWithoutAMembershipToo) {
    enter("null", R"({"NewbieStatus": 1, "CurLv": 1, "ExtraDailyTime": "2026-05-01 01:00:00"})");
    EXPECT_TRUE(same(tarnelGemMod().getTarnelGemAwardStatus(),
        R"({"NewbieStatus": 1, "DailyTime": 3, "ExtraDailyTime": 1, "CurLv": [3, 4, 4]})"));
    EXPECT_FALSE(tarnelGemMod().ifTarnelGemAward());

    enter(R"({"yVipLevel": 9})", R"({"CurLv": 1, "DailyTime": "2026-04-30 23:59:59"})");
    // The daily gift was claimed one second before today began, so it is open again. Of the level
    // gifts, 1 is claimed (3), 2 is open (0) and 3 lies above role level 2 (2).
    EXPECT_TRUE(same(tarnelGemMod().getTarnelGemAwardStatus(),
        R"({"NewbieStatus": 0, "DailyTime": 0, "ExtraDailyTime": 3, "CurLv": [3, 0, 2]})"));
    EXPECT_TRUE(tarnelGemMod().ifGetAward(2));
    EXPECT_FALSE(tarnelGemMod().ifGetAward(3));
}

TEST_F(TarnelGemModTest, AClaimedGiftIsNotOfferedAgainUntilItsNextDay) {
    enter(R"({"yVipLevel": 1, "yYearVip": 1, "ID": "u", "Key": "k", "PID": "p"})", R"({"CurLv": 1})");
    TarnelGemMod& gifts = tarnelGemMod();
    for (const auto type : {gifts.newbie, gifts.daily, gifts.extraDaily, gifts.levelGift}) {
        // Something still waits before each of the four claims, and nothing after the last.
        EXPECT_TRUE(gifts.ifTarnelGemAward());
        gifts.getTarnelGemAward(type, {});
        EXPECT_EQ(agree(19902, R"({"CurLv": 2})")["ZVKey"], "k");
    }
    gifts.tarnelGemAwardStatus(true);
    EXPECT_FALSE(gifts.ifTarnelGemAward());
    setNow("2026-05-02 00:00:00");
    gifts.tarnelGemAwardStatus(true);
    // Midnight brings back the two daily gifts, while the newbie and level gifts stay claimed.
    EXPECT_TRUE(same(gifts.getTarnelGemAwardStatus(),
        R"({"NewbieStatus": 1, "DailyTime": 0, "ExtraDailyTime": 0, "CurLv": [3, 3, 2]})"));
}
