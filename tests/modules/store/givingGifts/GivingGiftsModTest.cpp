/*
 * Checks when a gift offer asks the server to be unlocked, and how long an unlocked one stays on
 * show. offer() sets up gift 1 with its trigger, thresholds and past record; a test then reports
 * an action and reads through wasAskedFor() whether request 17712 went out. The later tests answer
 * that request or load whole lists, and follow the gifts through start, purchase and end. The
 * clock starts at noon, and many cases lie a second to either side of it.
 */
#include "modules/store/givingGifts/GivingGiftsMod.h"

#include "PayTest.h"
#include "configs/CfgManager.h"
#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "ui/Finger.h"
#include "ui/shown.h"

#include <algorithm>

namespace {
namespace trigger = GIVING_GIFTS_TB_TASK_ID;
using Ids = std::vector<std::int64_t>;

class GivingGiftsModTest : public PayTest {
protected:
    GivingGiftsModTest() { login(); }

    // Gift 1, which can be bought twice. It is Friday, 1 May, at noon.
    static void offer(int type, const char* thresholds, int limitType = 1, const char* record = nullptr) {
        const Value gift = {{"GiftId", 1}, {"GiftTriggerType", type}, {"TriggerValueList", Value::parse(thresholds)},
            {"TriggerLimitType", limitType}, {"LimitCount", 2}};
        // Without a record the role list stays empty, which differs from a record with
        // TriggerCount 0: under the unknown limit 9 the first opens and the second does not.
        const Value records = record ? Value::list({Value::parse(record)}) : Value::table();
        if (record) records[1].set("GiftId", 1);
        givingGiftsMod().updateFullTbGiftsData({{"PushGiftCfgList", Value::list({gift})}, {"PushRoleList", records}});
    }

    bool wasAskedFor() {
        // The request is dropped after the look, so one case's request cannot count for the next.
        const bool asked = isAsked(17712);
        dropRequests(17712);
        return asked;
    }

    void unlock(const char* start, const char* end) {
        givingGiftsMod().requestUnlockGift(1);
        answer(17712, {{"Stat", 0}, {"PushGiftRole", {{"GiftId", 1}, {"StartTime", start}, {"EndTime", end}}}});
    }

    static Ids shown() {
        Ids ids;
        for (const Value& gift : givingGiftsMod().getCurShowingGiftsList().items())
            ids.push_back(gift["GiftId"].integer());
        return ids;
    }
};
}

TEST_F(GivingGiftsModTest, AnOfferOpensAsOftenAsItsLimitAllows) {
    enum { forever = 1, daily, weekly, monthly };
    struct Case {
        int limit;
        const char* record;
        bool opens;
    };
    const char* yesterday =
        R"({"TriggerCount": 1, "StartTime": "2026-04-30 23:00:00", "EndTime": "2026-05-01 12:00:00"})";
    const char* today = R"({"TriggerCount": 1, "StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-01 01:00:00"})";
    // It starts on Sunday and ends on Monday, in the present week. The weekly case still opens, so
    // the start decides which period a record belongs to.
    const char* lastWeek =
        R"({"TriggerCount": 1, "StartTime": "2026-04-26 23:00:00", "EndTime": "2026-04-27 01:00:00"})";
    // One second longer than yesterday's record, which ends exactly now and counts as over. An
    // offer that is still running must not be opened again.
    const char* stillOpen =
        R"({"TriggerCount": 1, "StartTime": "2026-04-30 23:00:00", "EndTime": "2026-05-01 12:00:01"})";
    // The end lies ahead, but with a count of 0 the offer was never triggered, so it can open.
    const char* never = R"({"TriggerCount": 0, "EndTime": "2026-06-01 00:00:00"})";
    for (const Case& c : {Case{9, nullptr, true}, {9, never, false}, {forever, never, true}, {forever, lastWeek, false},
             {daily, yesterday, true}, {daily, today, false}, {daily, stillOpen, false}, {weekly, yesterday, false},
             {weekly, lastWeek, true}, {monthly, yesterday, true}, {monthly, today, false}}) {
        offer(trigger::LOW_DINNER_ITEMS_LACK, "[5]", c.limit, c.record);
        givingGiftsMod().checkPlayerActionCondition(trigger::LOW_DINNER_ITEMS_LACK);
        EXPECT_EQ(wasAskedFor(), c.opens) << c.limit << (c.record ? c.record : "");
    }
}

TEST_F(GivingGiftsModTest, EveryValueThatIsGivenMustReachItsThreshold) {
    struct Case {
        int type;
        const char* values;
        bool opens;
    };
    // For MANSION_LV the first value has to be exactly 3, so 4 does not open it, while for KING_LV
    // a 4 does. With the single value [3] just the first threshold is compared.
    for (const Case& c : {Case{trigger::MANSION_LV, "[3, 10]", true}, {trigger::MANSION_LV, "[4, 10]", false},
             {trigger::MANSION_LV, "[3, 7]", false}, {trigger::KING_LV, "[4, 8]", true},
             {trigger::KING_LV, "[3]", true}, {trigger::KING_LV, "[2]", false}}) {
        offer(c.type, "[3, 8]");
        // The same values reported for another trigger must not open this offer.
        givingGiftsMod().checkPlayerActionCondition(trigger::PALACE_LV, Value::parse(c.values));
        EXPECT_FALSE(wasAskedFor());
        givingGiftsMod().checkPlayerActionCondition(c.type, Value::parse(c.values));
        EXPECT_EQ(wasAskedFor(), c.opens) << c.type << c.values;
    }
    EXPECT_TRUE(same(givingGiftsMod().getGiftTriggerValueCountList(trigger::KING_LV), "[[3, 8]]"));
}

TEST_F(GivingGiftsModTest, RepliesAddUpOnlyForKindsThatCount) {
    const auto reply = [&](int action, const Value& fields) {
        netProtocol().action(action, Value::table(), {});
        answer(action, fields);
        return wasAskedFor();
    };
    // The record starts at 1 and the first reply makes it 2. The failed one adds nothing, so the
    // third brings it to 3. Replies 13701 and 13706 feed the same count.
    offer(trigger::MARRY_TIMES, "[3]", 1, R"({"TriggerCount": 0, "Count": 1})");
    EXPECT_FALSE(reply(13701, {{"Stat", 0}, {"MarryNum", 1}}));
    EXPECT_FALSE(reply(13701, {{"Stat", 1}}));
    EXPECT_TRUE(reply(13706, {{"Stat", 0}, {"MarryNum", 1}}));

    offer(trigger::PALACE_LV, "[3]");
    // Reply 16154 does not open it either. Level 2 reported twice must not add up to 4; the offer
    // waits for a reply that says 3.
    EXPECT_FALSE(reply(16154, {{"Stat", 0}, {"PalaceLv", 2}}));
    EXPECT_FALSE(reply(16152, {{"Stat", 0}, {"PalaceLv", 2}}));
    EXPECT_TRUE(reply(16152, {{"Stat", 0}, {"PalaceLv", 3}}));

    offer(trigger::SEA_TRADE_STRONGHOLD_BATTLE_FAIL, "[2]");
    for (bool opens : {false, true}) {
        givingGiftsMod().detectionPlayerAction(trigger::SEA_TRADE_STRONGHOLD_BATTLE_FAIL, 1);
        EXPECT_EQ(wasAskedFor(), opens);
    }
}

TEST_F(GivingGiftsModTest, OtherFeaturesReportWhatThePlayerHasGained) {
    offer(trigger::TREASURE_LV, "[5]");
    for (int level : {4, 5}) {
        equipMod().updateRoleEquipInfoWithUid("sword", {{"EquipmentId", 1}, {"EquipmentLv", level}});
        EXPECT_EQ(wasAskedFor(), level == 5);
    }
    offer(trigger::KING_COMCUBINES_NUM, "[1]");
    for (int id : {1, 33}) {    // not every consort counts
        haremMod().addNewConcubine({{"CfgId", id}});
        EXPECT_EQ(wasAskedFor(), id == 33);
    }
}

TEST_F(GivingGiftsModTest, NothingOpensWhileTheFeatureIsOffOrUnderReview) {
    sdkManager().getServerInfo = [](Value) { return Value{{"auditServer", 1}}; };
    EXPECT_FALSE(givingGiftsMod().requestEnterGift());
    givingGiftsMod().requestUnlockGift(1);
    EXPECT_FALSE(isAsked(17711) || isAsked(17712));

    sdkManager().getServerInfo = [](Value) { return Value::table(); };
    logout();
    setLanguage("en");
    cfgManager()["versionUnlock"].set(VERSION_UNLOCK_FREATURE::SHOP::GIVING_GIFT, false);
    login();
    // With no thresholds to miss, the feature switch alone can hold the request back. The server
    // info was put back above for the same reason.
    offer(trigger::KING_LV, "[]");
    givingGiftsMod().checkPlayerActionCondition(trigger::KING_LV);
    EXPECT_FALSE(wasAskedFor());
}

TEST_F(GivingGiftsModTest, AnUnlockedOfferShowsOnceFromItsStartUntilItIsSoldOut) {
    offer(trigger::KING_LV, "[1]");
    Heard heard{"giving_gifts_open"};
    // The end is the present second, so the offer is over on arrival and must not be announced.
    unlock("2026-05-01 11:00:00", "2026-05-01 12:00:00");
    passTime(2000);
    EXPECT_EQ(heard.take().size(), 0u) << "it has ended";
    // The same unlock arrives twice before its start, yet it may be announced just once when the
    // time comes.
    for (int times = 0; times < 2; times++) unlock("2026-05-01 12:00:05", "2026-05-01 14:00:00");
    EXPECT_EQ(shown(), Ids{});
    passTime(5000);
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(shown(), Ids{1});

    // The award with amount 0 must not be shown. One of the two allowed purchases is left; the
    // next delivery uses it up and takes the gift off the list.
    deliver(
        R"({"Stat": 24, "GiftName": "Coronation", "AwardList": [[3, 1, 0], [3, 2, 5]], "PushGiftRole": {"GiftId": 1, "BuyCount": 1}})");
    EXPECT_EQ(timesShown("Coronation"), 1);
    EXPECT_EQ(timesShown("0"), 0);
    EXPECT_EQ(givingGiftsMod().getLeaveBuyTime(1), 1);
    deliver(R"({"Stat": 24, "PushGiftRole": {"GiftId": 1, "BuyCount": 2}})");
    EXPECT_EQ(shown(), Ids{});
}

TEST_F(GivingGiftsModTest, TheListShowsWhatIsOpenTheNewestFirst) {
    givingGiftsMod().requestEnterGift();
    // Gift 2 is held back by its OpenStatus, gift 3 has a record but no configuration, and gift 5
    // has no record until it is added below.
    agree(17711, R"({
        "PushGiftCfgList": [{"GiftId": 1, "LimitCount": 1}, {"GiftId": 2, "LimitCount": 1, "OpenStatus": 2}],
        "PushRoleList": [{"GiftId": 1, "StartTime": "2026-05-01 10:00:00", "EndTime": "2026-05-01 13:00:00"},
            {"GiftId": 2, "OpenStatus": 1, "EndTime": "2026-05-02 00:00:00"}, {"GiftId": 3, "EndTime": "2026-05-02 00:00:00"}],
        "CustomPushGiftCfgList": [{"GiftId": 4, "LimitCount": 3}, {"GiftId": 5, "LimitCount": 1}],
        "CustomRoleList": [{"GiftId": 4, "BuyCount": 1, "StartTime": "2026-05-01 11:00:00", "EndTime": "2026-05-02 00:00:00"}]})");
    // An empty configuration list must not wipe the known gifts: gift 1 is still shown.
    givingGiftsMod().updateFullTbGiftsData({{"PushGiftCfgList", Value::table()}});
    givingGiftsMod().addPushCustomGiftData(
        {{"GiftId", 5}, {"StartTime", "2026-05-01 10:30:00"}, {"EndTime", "2026-05-03 00:00:00"}});
    // The starts are 11:00, 10:30 and 10:00, so the newest comes first, with custom and ordinary
    // gifts mixed.
    EXPECT_EQ(shown(), (Ids{4, 5, 1}));
    EXPECT_EQ(givingGiftsMod().getLeaveBuyTime(4), 2);
    EXPECT_EQ(givingGiftsMod().getShowingGiftsCloestEndingTime(), "2026-05-01 13:00:00");
    setNow("2026-05-01 13:00:00");
    EXPECT_EQ(shown(), (Ids{4, 5}));

    givingGiftsMod().getComprehensive(900);
    // For the same role a new login empties the shown list but keeps the purchase counts, 3
    // allowed less 1 bought. Role 8 must inherit neither those nor the 900.
    login();
    EXPECT_EQ(shown(), Ids{});
    EXPECT_EQ(givingGiftsMod().getLeaveBuyTime(4), 2);
    role = 8;
    login();
    EXPECT_EQ(givingGiftsMod().getLeaveBuyTime(4), 0);
    EXPECT_EQ(givingGiftsMod().getComprehensive(), 0);
}

TEST_F(GivingGiftsModTest, ASyncFromBeforeThePurchaseDoesNotPutItOnSaleAgain) {
    const char* unsold = R"({"PushGift": {"PushGiftCfgList": [{"GiftId": 1, "LimitCount": 1}],
        "PushRoleList": [{"GiftId": 1, "BuyCount": 0, "EndTime": "2026-05-02 00:00:00"}]}})";
    updateTaskMod().compulsorySyncGameData(10052);
    agree(10052, unsold);
    EXPECT_EQ(shown(), Ids{1});
    // The first sync showed that this reply puts the gift on sale. Now the purchase falls between
    // request and reply, so the reply's BuyCount of 0 is out of date and must not win.
    updateTaskMod().compulsorySyncGameData(10052);
    deliver(R"({"Stat": 24, "PushGiftRole": {"GiftId": 1, "BuyCount": 1}})");
    agree(10052, unsold);
    EXPECT_EQ(shown(), Ids{});
}
