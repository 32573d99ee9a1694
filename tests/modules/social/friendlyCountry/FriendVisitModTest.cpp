/*
 * Checks visits between friends: which are listed, how their gifts are collected, what a visit
 * costs, and how many seats there are for friends. A visit with Status 0 still waits to be
 * collected, and one with Status 1 is done with. Visits come with the reply of enter or by push
 * 1204, and the lists are worked out from the stored ones. The seat test uses FriendSeatMod, which
 * reckons from the role's level, its VipLv and the seats bought with gold.
 */
#include "modules/social/friendlyCountry/FriendVisitMod.h"
#include "FriendsTest.h"
#include "enum/CROSS_FRIENDLY.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/friendlyCountry/FriendSeatMod.h"

using Which = FriendVisitMod::Which;

namespace {
class FriendVisitModTest : public FriendsTest {
protected:
    // Visit 1 ends yesterday by one second and 3 begins today. 5 and 6 are old but still wait. 7
    // waits too and is from today, but "gone" is no friend.
    void enterVisited() {
        enter(R"({"FriendDict":{"a":{"IntimacyNum":1},"b":{"IntimacyNum":9}},"FriendVisitList":[
            {"VisitId":1,"RoleGuid":"a","Status":1,"CfgId":1,"VisitTime":"2026-04-30 23:59:59"},
            {"VisitId":2,"RoleGuid":"a","Status":1,"CfgId":1,"VisitTime":"2026-05-01 09:00:00"},
            {"VisitId":3,"RoleGuid":"b","Status":1,"CfgId":1,"VisitTime":"2026-05-01 00:00:00"},
            {"VisitId":4,"RoleGuid":"a","Status":1,"CfgId":2,"VisitTime":"2026-05-01 01:00:00"},
            {"VisitId":5,"RoleGuid":"b","Status":0,"CfgId":4,"VisitTime":"2026-04-01 12:00:00"},
            {"VisitId":6,"RoleGuid":"a","Status":0,"CfgId":3,"VisitTime":"2026-04-02 12:00:00"},
            {"VisitId":7,"RoleGuid":"gone","Status":0,"CfgId":1,"VisitTime":"2026-05-01 11:00:00"}]})");
    }
    static Value ids(Which which) { return column(friendVisitMod().getFriendVisitList(which), "VisitId"); }
};
}

TEST_F(FriendVisitModTest, ListsHoldTheVisitsOfPresentFriends) {
    enterVisited();
    // Only visit 1 is missing beside the full list: it is neither of today nor waiting. The order
    // is not that of time, as 2 from nine o'clock follows 3 from midnight.
    EXPECT_TRUE(same(ids(Which::recent), "[6,5,4,3,2]"));
    EXPECT_TRUE(same(ids(Which::all), "[6,5,4,3,2,1]"));
    EXPECT_TRUE(same(ids(Which::waitingOrdinary), "[6]"));
    EXPECT_TRUE(same(ids(Which::waitingHoliday), "[5]"));
    EXPECT_EQ(friendVisitMod().getAppointFriendVisitList("a").lastOfToday["VisitId"], 2);
}

TEST_F(FriendVisitModTest, AVisitIsCollectedSinglyOrByReadingOneWithoutAGift) {
    enterVisited();
    int done = 0;
    const auto count = [&](const Value&) { done++; };
    friendVisitMod().receiveVisitRecord({}, true, count);
    // Collecting all at once names no visit, so VisitId is sent as 0. The reply names none either,
    // and 5 and 6 still wait afterwards.
    EXPECT_EQ(agree(15208, R"({"Award":[[3,1,2]]})")["VisitId"], 0);
    EXPECT_EQ(done, 1) << "also while a holiday visit waits";
    friendVisitMod().getVisitRecordInfo(6, count);
    // Reading a visit that has a gift only shows the gift: 6 goes on waiting and no item is added.
    // Reading 5 below, whose AwardList is empty, settles it at once.
    agree(15241, R"({"VisitRecordOfText":{"VisitId":6,"AwardList":[[3,1,1]]}})");
    EXPECT_TRUE(same(ids(Which::waiting), "[6,5]"));

    friendVisitMod().receiveVisitRecord(6, false, count);
    EXPECT_FALSE(agree(15208, R"({"Award":[[3,1,1]]})")["IsOneKey"]);
    friendVisitMod().getVisitRecordInfo(5, count);
    agree(15241, R"({"VisitRecordOfText":{"VisitId":5,"AwardList":[]}})");
    EXPECT_EQ(done, 4);
    // Two from collecting all and one from visit 6; the gift shown while reading is not counted.
    EXPECT_EQ(itemMod().getItemNum(3, 1), 3);
    EXPECT_FALSE(friendVisitMod().judgeIfHaveNoGetFriendVisitList());
}

TEST_F(FriendVisitModTest, APushedVisitCountsOnceAndOnlyForTheVisited) {
    const char* visit = R"({"7":{"IntimacyNum":8,"VisitRecord":{"VisitId":1,"RoleGuid":"a","Status":0}}})";
    // The push is keyed by the role that was visited, and the player is role 7, so the entry for 8
    // is passed over.
    push(1204, R"({"8":{"VisitRecord":{"VisitId":2,"RoleGuid":"a","Status":0}}})");
    push(1204, visit);
    EXPECT_EQ(friendlyCountryMod().getFriendRecord("a")["IntimacyNum"], 8);
    EXPECT_TRUE(same(ids(Which::waiting), "[1]"));
    friendVisitMod().setHolidayVisitlist(1);
    // The same visit pushed again must not wait anew after it was settled.
    push(1204, visit);
    EXPECT_FALSE(friendVisitMod().judgeIfHaveNoGetFriendVisitList());
}

TEST_F(FriendVisitModTest, VisitingCostsAGiftAndRaisesIntimacy) {
    Heard heard{"update_friendly_country_friendliness", "update_give_gift_friendly_intimacy_num"};
    friendVisitMod().visitFrient({"a", "Hello", 2}, {});
    agree(15237,
        R"({"FriendId":"a","ItemLeft":[{"ItemType":203,"ItemId":0,"Count":70},{"ItemType":3,"ItemId":1,"Count":4}]})");
    EXPECT_EQ(friendlyCountryMod().getFriendRecord("a")["IntimacyNum"], 5) << "none was sent";
    EXPECT_EQ(roleMod().getResource("Golds"), 70);
    // The single visit takes over the gold but not the count of item 3, 1; the reply to
    // onekeyVisit below does set it.
    EXPECT_EQ(itemMod().getItemNum(3, 1), 0);
    EXPECT_TRUE(friendVisitMod().getVisitsRecord("a"));

    friendVisitMod().onekeyVisit(1, "Hello", {});
    agree(15245, R"({"FriendIntimacyDict":{"a":{"IntimacyNum":9},"x":{"IntimacyNum":3}},
        "ItemLeft":[{"ItemType":200,"ItemId":0,"Count":6},{"ItemType":3,"ItemId":1,"Count":4}]})");
    EXPECT_EQ(friendlyCountryMod().getFriendRecord("a")["IntimacyNum"], 9);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 4);
    // "a" was visited twice but is noted once, and "x" is noted without being a friend.
    EXPECT_TRUE(same(stored("HaveVisit"), R"(["a","x"])"));
    EXPECT_EQ(heard.take().size(), 2u);
}

TEST_F(FriendVisitModTest, TheHistoryBeginsWithWhoOwesTodaysVisit) {
    enter(
        R"({"FriendDict":{"a":{"BuildTime":"2026-04-29 18:00:00"}},"RoleInfoDict":{"a":[1,1,1,"A",1,1,1,"lately"]}})");
    Value details;
    friendVisitMod().getFriendInfoData("a", [&](const Value& given) { details = given; });
    agree(15240, R"({"OnlineTime":"","FriendVisitList":[{"RoleGuid":"before","VisitTime":"2026-04-28 20:00:00"},
        {"RoleGuid":"gift","VisitTime":"2026-05-01 08:00:00","IsFriendGift":1}],
        "VisitFriendList":[{"RoleGuid":"mine","VisitTime":"2026-04-29 01:00:00"}]})");
    // Neither side has visited today, as a gift does not count as a visit, so "7" and "a" lead.
    // "before" is older than the friendship. "mine" is earlier than its hour but on its first day,
    // so it stays.
    EXPECT_TRUE(same(column(details["eachVisitsRecord"], "RoleGuid"), R"(["7","a","gift","mine"])"));
    // The first day counts: 29 April, 30 April and 1 May.
    EXPECT_EQ(details["alreadyBuildTime"], 3);
    EXPECT_EQ(details["OnlineTime"], "lately");
    const Value visited = Value::parse(R"({"VisitFriendList":[{"RoleGuid":"7","VisitTime":"2026-05-01 08:00:00"}]})");
    EXPECT_TRUE(same(column(FriendVisitMod::getEachVisitsRecord(visited, "x"), "RoleGuid"), R"(["x","7"])"));
}

TEST_F(FriendVisitModTest, SeatsComeWithLevelsAndGold) {
    setTable("TcVip", R"([{"VipLv":0,"AddFriendNum":0},{"VipLv":1,"AddFriendNum":1},{"VipLv":2,"AddFriendNum":2}])");
    setTable("TcRoleUpgrade", R"([{"Lv":1,"AddFriendNum":1},{"Lv":2,"AddFriendNum":2},{"Lv":3,"AddFriendNum":2},
        {"Lv":4,"AddFriendNum":5}])");
    setTable("TcFriendSeatExtension", "[{}]");
    const auto boxes = [] { return FriendSeatMod::getFriendBoxList(CROSS_FRIENDLY::SORT_TYPE::ALL); };
    // Values past the end of a table take its last row: 2 for VipLv and 5 for the level make 7.
    // The one row of TcFriendSeatExtension adds the eighth seat.
    EXPECT_EQ(FriendSeatMod::getFriendMax(9, 99), 7);
    EXPECT_EQ(FriendSeatMod::getMostSeats(), 8);
    // VipLv 1 gives one seat and level 2 gives two: "a" and two empty ones. Then come one seat for
    // gold and one locked.
    EXPECT_TRUE(same(boxes(), R"(["a",[],[],{"goldLock":true},{"lock":true}])"));
    EXPECT_EQ(FriendSeatMod::getNextSeatUnlockTerm().vipLevel, 2);
    // Level 3 gives no more seats than level 2, so 4 is the next level that helps.
    EXPECT_EQ(FriendSeatMod::getNextSeatUnlockTerm().roleLevel, 4);

    friendSeatMod().unlockFriendSeatByGold(1, {});
    agree(15244, R"({"FriendSeatNum":1,"GameGold":40})");
    EXPECT_EQ(roleMod().getResource("Golds"), 40);
    // The bought seat was already part of the 8.
    EXPECT_EQ(FriendSeatMod::getMostSeats(), 8);
    EXPECT_TRUE(same(boxes(), R"(["a",[],[],[],{"lock":true}])"));

    switchOff(VERSION_UNLOCK_FREATURE::ROLE_INFO::ROLE_UPGRADE);
    setTable("TcRoleUpgrade", R"([{"Lv":25,"AddFriendNum":12},{"Lv":26,"AddFriendNum":13}])");
    // Twelve seats from level 25 and the bought one; the row of level 26 would have made it 14.
    EXPECT_EQ(FriendSeatMod::getFriendMax(0, 26), 13) << "as level 25, and one bought";
    roleMod().getRoleInfo().set("RoleLv", 26);
    EXPECT_EQ(FriendSeatMod::getFriendMax(0), 1);
    roleMod().getRoleInfo().set("RoleLv", 25);
    EXPECT_FALSE(FriendSeatMod::getNextSeatUnlockTerm().roleLevel);
}
