/*
 * Covers the shop of daily, weekly and monthly gifts. enter() logs in with three classes, of which
 * the daily one takes the gifts of the test, and the helpers read back the order of the daily
 * gifts and the red tabs. Payments and gold purchases then change the counts, which move or darken
 * what was shown. The last test works out, without gifts, how long a period still runs.
 */
#include "modules/store/limitShop/LimitShopMod.h"

#include "PayTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "tools/time.h"

namespace {
class LimitShopModTest : public PayTest {
protected:
    // Beside these daily gifts a monthly class is on sale, and a weekly one is switched off.
    void enter(const char* dailyGifts) {
        const Value data =
            Value::parse(R"({"TbRole": {"RoleLv": 5}, "TbResources": {"Golds": 100}, "BoundGift": {"BoundGiftCfgList": [
            {"BoundType": 3, "Status": 1, "ModifyTime": "2026-05-01 00:00:00", "BoundGiftList": [{"Amount": 1}]},
            {"BoundType": 2, "Status": 0, "ModifyTime": "2026-05-01 00:00:00", "BoundGiftList": [{"Amount": 1}]},
            {"BoundType": 1, "Status": 1}]}})");
        const Value gifts = Value::parse(dailyGifts);
        // set() works on a const Value because it changes the contents that the value refers to,
        // so gifts itself receives the BoundType.
        for (const Value& gift : gifts.items()) gift.set("BoundType", 1);
        // Lists count from 1, so this is the third class, the daily one.
        data["BoundGift"]["BoundGiftCfgList"][3].set("BoundGiftList", gifts);
        login(data);
    }

    // The daily class comes first here, although the server sent it last.
    static Value daily() { return limitShopMod().getFormatClassGiftData()[1]["BoundGiftList"]; }
    static std::string order() {
        std::string ids;
        for (const Value& gift : daily().items()) ids += gift["GiftId"].text();
        return ids;
    }
    // Joins the numbers of the red tabs, such as "13" for daily and monthly.
    static std::string lit() {
        std::string periods;
        for (int period : {1, 2, 3}) periods += limitShopMod().getBoundTapRed()[period] ? std::to_string(period) : "";
        return periods;
    }
};
}

TEST_F(LimitShopModTest, WhatShowsIsOrderedAndAPaidGiftSellsOut) {
    enter(
        R"([{"GiftId": 1, "GiftType": 2, "Amount": 1, "BoundTimes": 1, "Name": {"en": "Tea"}}, {"GiftId": 2, "GiftType": 2, "Amount": 5},
        {"GiftId": 3, "GiftType": 1, "Amount": 9}, {"GiftId": 5, "GiftType": 1, "Amount": 9, "BoundTimes": 1},
        {"GiftId": 4, "GiftType": 1, "Amount": 9, "BoundTimes": 1, "RoleLv": 5, "StartTime": "2026-05-01 12:00:00"},
        {"GiftId": 6, "Amount": 1, "RoleLv": 6}, {"GiftId": 7, "Amount": 0}, {"GiftId": 8, "Amount": 1, "StartTime": "2026-05-01 12:01:00"}])");
    // Two classes are left, since the weekly one has Status 0.
    EXPECT_EQ(limitShopMod().getFormatClassGiftData().size(), 2);
    // GiftType 1 goes before 2, and within it 4 and 5, which have a BoundTimes, before 3, which
    // has none. Gift 6 needs level 6 of a role at 5, and gift 8 starts at 12:01, while gift 4,
    // from 12:00, already shows.
    EXPECT_EQ(order(), "45312");
    EXPECT_EQ(daily()[4]["LocalName"], "Tea");
    EXPECT_EQ(daily()[4]["StartSec"], dateToSec("2026-05-01 12:00:00"));

    // Two bought against a BoundTimes of 1 count as sold out, and gift 1 drops from fourth place
    // to last.
    deliver(R"({"Stat": 36, "ProductId": "36_1_1", "BoundGiftRole": {"DayBuyStat": {"1": 2}}})");
    EXPECT_EQ(order(), "45321");
    EXPECT_EQ(daily()[5]["SellAllFlag"], limitShop::soldOut);
    login();
    EXPECT_FALSE(limitShopMod().isHaveLimitShop());
}

TEST_F(LimitShopModTest, ATabIsRedWhileItIsNewOrHasAFreeGift) {
    const char* free = R"([{"GiftId": 4, "GiftType": 1, "Amount": 0, "BoundTimes": 1, "TemplateId": 2, "IsNew": 1}])";
    enter(free);
    EXPECT_EQ(lit(), "13");
    // The visit is set to the monthly class's ModifyTime, so that class is no longer new. It is
    // remembered across the logout and the change of language, which leaves the daily tab, lit by
    // its free gift.
    for (int period : {3, 1}) limitShopMod().setLastEnterBoundTime(period, dateToSec("2026-05-01 00:00:00"));
    logout();
    setLanguage("en");
    enter(free);
    EXPECT_EQ(lit(), "1");

    limitShopMod().requestBuyGoldLimitGift(daily()[1], {});
    EXPECT_TRUE(
        same(agree(22602, R"({"GameGold": 90, "AwardList": [[3, 1, 1]], "BoundGiftRole": {"DayBuyStat": {"4": 1}}})"),
            R"({"ActionId": 22602, "TemplateId": 2, "IsNew": 1, "BoundType": 1, "GiftId": 4})"));
    EXPECT_EQ(roleMod().getResource("Golds"), 90);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 1);
    // The single free purchase is used, so the daily tab goes dark although the gift is still
    // marked IsNew.
    EXPECT_EQ(lit(), "");
}

TEST_F(LimitShopModTest, PeriodsEndAtMidnight) {
    login();
    constexpr int hour = 3600;
    struct Case {
        int period;
        const char* moment;
        int left;
    };
    // Weeks end after Sunday: from Monday the 20th at noon it is 6.5 days, or 156 hours. The
    // month's end is also tried at the turn of the year and in a leap February, where the 28th and
    // 29th give 48 hours. Period 4 is unknown and gives 0.
    for (const Case& c : {Case{1, "2026-05-01 23:59:00", 60}, {2, "2026-05-10 12:00:00", 12 * hour},
             {2, "2026-04-20 12:00:00", 156 * hour}, {3, "2026-12-31 12:00:00", 12 * hour},
             {3, "2028-02-28 00:00:00", 48 * hour}, {4, "2026-05-01 12:00:00", 0}})
        EXPECT_EQ(LimitShopMod::getGiftExpiredRemainTime({{"BoundType", c.period}}, dateToSec(c.moment)), c.left)
            << c.moment;
}
