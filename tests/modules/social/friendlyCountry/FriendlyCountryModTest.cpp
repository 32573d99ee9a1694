/*
 * Checks the list of friends itself: how pushes, fetches and a new login change it, how it is
 * sorted, and which friends count as unseen. FriendIdList says who is a friend, while FriendDict
 * and RoleInfoDict hold the details and may outlast the friendship. Fetching the friends replaces
 * the stored data, except for what was pushed or settled while the request was open. Ids come as
 * numbers or as text and are stored as text.
 */
#include "FriendsTest.h"
#include "enum/CROSS_FRIENDLY.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/friendlyCountry/FriendVisitMod.h"

using FriendlyCountryModTest = FriendsTest;
using Names = std::vector<std::string>;

TEST_F(FriendlyCountryModTest, PushesChangeTheLoginsFriendsOnceHoweverOftenTheyComeOrAreListenedFor) {
    // The fixture has already registered the listeners; a second registration must not make each
    // push count double. Two pushes therefore raise two events, not four.
    friendlyCountryMod().addPushListener();
    Heard heard{"friendly_country_update"};
    for (int times = 0; times < 2; times++)
        push(1202, R"({"AddFriendId":12,"AddRoleInfo":[3,1,0,"Bo"],"AddFriendDict":{"IntimacyNum":1}})");
    EXPECT_EQ(heard.take().size(), 2u);
    EXPECT_TRUE(same(stored("FriendIdList"), R"(["a","12"])"));
    // The new friend has no ReadTimeStamp and so counts as unseen; "a" has one.
    EXPECT_TRUE(same(friendlyCountryMod().getFriendNoSeeList(), R"(["12"])"));
    EXPECT_TRUE(dataMod().getRoleData("LoginDataOfFriendSys")["FriendDict"]["12"]);

    push(1203, R"({"RemoveFriendId":"12"})");
    // Pushes with missing or wrongly typed fields, or for someone who is no friend, have to leave
    // the list as it was.
    for (int number = 1201; number <= 1205; number++)
        for (const char* nonsense : {"{}", "3", R"({"7":5,"ApplyRecord":1,"RemoveFriendId":"z"})"})
            push(number, nonsense);
    EXPECT_TRUE(same(stored("FriendIdList"), R"(["a"])"));
    EXPECT_FALSE(friendlyCountryMod().judgeIsFriend(12));
    EXPECT_TRUE(friendlyCountryMod().getFriendRecord(12)) << "the record stays";

    // Another role must not inherit the friends of the one before.
    role = 8;
    login();
    EXPECT_FALSE(friendlyCountryMod().checkGotFriend());
}

TEST_F(FriendlyCountryModTest, TheRoleKnowsItsIntimacyWithTheSpouseFromTheLoginOn) {
    const Value married{{"CoupleStatus", cfgManager()["loveCfg"]["COUPLE_STATUS"]["NORMAL"]}, {"RoleGuid", "a"}};
    dataMod().getTbData()["RoleData"].set("CrossCouple", {{"CoupleRecord", married}});
    // The 5 is from the friend record of the login; the friend country was not entered for it.
    EXPECT_EQ(roleMod().getCoupleIntimacyNum(), 5);
}

TEST_F(FriendlyCountryModTest, FriendsAreOrderedByGroupThenAttentionIntimacyAndAge) {
    enter(R"({"CoupleRid":"spouse","HaveVisit":["spouse","seen","seenDear"],"FriendDict":{
        "seen":{"IntimacyNum":9},"seenDear":{"IsAttention":1},"far":{"IntimacyNum":99},"young":{"BuildTime":"2026-02"},
        "old":{"BuildTime":"2026-01"},"dear":{"IsAttention":1},"dearer":{"IsAttention":1,"IntimacyNum":2},"spouse":{}},
        "RoleInfoDict":{"far":[4,0,2,"Far"]},"TarnelDict":{"far":[3,1]}})");
    // stored gives the mod's own table, so this set reaches the mod. Field 12 is the server: the
    // four get the player's own, and friends without it are sorted with the other servers.
    for (const char* near : {"seen", "young", "old", "dear"}) stored("RoleInfoDict").set(near, {{12, 1}});
    using namespace CROSS_FRIENDLY::SORT_TYPE;
    const auto sorted = [](int type) { return friendlyCountryMod().getSortFriendList(type); };
    // The spouse leads although visited. The others who were visited come last, even seenDear with
    // its attention. dearer precedes dear by intimacy, 2 against 0, and old precedes young by
    // BuildTime. The 99 of far does not lift it above old and young.
    EXPECT_TRUE(same(sorted(ALL), R"(["spouse","dearer","dear","old","young","far","seenDear","seen"])"));
    EXPECT_TRUE(same(sorted(OWN_SERVER), R"(["dear","old","young","seen"])"));
    EXPECT_TRUE(same(sorted(OTHER_SERVER), R"(["spouse","dearer","far","seenDear"])"));
    EXPECT_TRUE(sorted(NONE).sameContent(stored("FriendIdList")));

    EXPECT_TRUE(same(friendlyCountryMod().getFriendInfo("far"), R"({"RoleGuid":"far","RoleLv":4,"Sex":0,"VipLv":2,
        "Name":"Far","ServerId":1,"FriendlyDegrees":99,"tarnelGemLv":3,"isTarnelGemLv":1})"));
    // Without role info there is just the id, with no defaults filled in.
    EXPECT_TRUE(same(friendlyCountryMod().getFriendInfo("spouse"), R"({"RoleGuid":"spouse"})"));
}

TEST_F(FriendlyCountryModTest, CuttingOffTakesTheFriendAndTheVisits) {
    // The two visits of "a" stand on either side of that of "b", and both have to go.
    enter(R"({"FriendDict":{"a":{},"b":{}},"FriendVisitList":[{"RoleGuid":"a"},{"RoleGuid":"b"},{"RoleGuid":"a"}]})");
    Heard heard{"update_friendly_country_list", "alliance_friend_chat_update_prompt", "updataTabeRedPoint"};
    friendlyCountryMod().cutOffFriendCountry("a", {});
    agree(15235, R"({"RemoveFriendId":"a"})");
    EXPECT_TRUE(same(stored("FriendIdList"), R"(["b"])"));
    EXPECT_TRUE(same(stored("FriendVisitList"), R"([{"RoleGuid":"b"}])"));
    EXPECT_EQ(heard.take().size(), 3u);
}

TEST_F(FriendlyCountryModTest, AttentionIsToggledByTheServer) {
    for (const char* reply : {R"({"IsAttention":1})", "{}", R"({"IsAttention":0})"}) {
        friendlyCountryMod().setFriendSpecialAttention("a", {});
        agree(15249, reply);
    }
    const Value texts = cfgManager().contents("FRIENDLY_COUNTRY")["GIFT_SHOP"];
    // The reply without IsAttention shows no toast, so three replies give two texts.
    EXPECT_EQ(toasts(), (Names{texts[25].text(), texts[24].text()}));
    EXPECT_EQ(friendlyCountryMod().getFriendRecord("a")["IsAttention"], 0);
}

TEST_F(FriendlyCountryModTest, TheServersListOfUnseenChatsStaysUntilFriendsCome) {
    friendlyCountryMod().getBeFriendedNoSeeList(Value::list({"a"}), {});
    EXPECT_EQ(agree(18022, R"({"IsViewRidList":["a"]})")["FriendIdList"], R"(["a"])");
    // The server's list holds although "a" has a ReadTimeStamp; only fetching the friends works
    // the list out anew from their records.
    EXPECT_TRUE(same(friendlyCountryMod().getFriendNoSeeList(), R"(["a"])"));
    enter(R"({"FriendDict":{"a":{"ReadTimeStamp":"x"},"b":{}}})");
    EXPECT_TRUE(same(friendlyCountryMod().getFriendNoSeeList(), R"(["b"])"));
    friendlyCountryMod().getBeFriendedNoSeeList({}, {});
    push(1202, R"({"AddFriendId":"c","AddFriendDict":{}})");
    // This reply was asked for before "c" came, so it is added to and does not replace "c".
    agree(18022, R"({"IsViewRidList":["b"]})");
    EXPECT_TRUE(same(friendlyCountryMod().getFriendNoSeeList(), R"(["b","c"])"));
}

TEST_F(FriendlyCountryModTest, OtherServersOpenAfterSomeDays) {
    dataMod().getTbData()["RoleData"].set("ServerOpeningDate", "2026-04-21");
    setTable("ConfigEnvSet", R"({"CrossFriendServerOpenDay":15})");
    EXPECT_FALSE(friendlyCountryMod().checkCrossFriendlyIsOpen().isOpen);
    // 21 April and 15 days make 6 May, which is 5 days after 1 May; the servers open at its first
    // second.
    EXPECT_EQ(friendlyCountryMod().checkCrossFriendlyIsOpen().daysLeft, 5);
    setNow("2026-05-06 00:00:00");
    EXPECT_TRUE(friendlyCountryMod().checkCrossFriendlyIsOpen().isOpen);
}

TEST_F(FriendlyCountryModTest, WhatPushesChangeWhileTheFriendsAreFetchedStays) {
    enter(R"({"FriendDict":{"leaves":{},"stale":{},"listed":{}}})");
    friendlyCountryMod().enterFriendCountry({});
    push(1202, R"({"AddFriendId":"comes","AddRoleInfo":[3,1,0,"Bo"],"AddFriendDict":{"IntimacyNum":4}})");
    push(1203, R"({"RemoveFriendId":"leaves"})");
    for (const char* visit : {R"({"7":{"IntimacyNum":8,"VisitRecord":{"VisitId":1,"RoleGuid":"listed","Status":0}}})",
             R"({"7":{"IntimacyNum":9,"VisitRecord":{"VisitId":2,"RoleGuid":"listed","Status":0}}})"})
        push(1204, visit);
    push(1201, R"({"ApplyRecord":{"ApplyId":5,"RoleGuid":"asks","ApplyResult":0}})");
    friendVisitMod().setHolidayVisitlist(2);
    // The reply is older than the pushes. "leaves" is still in it but stays away, "comes" is
    // missing but stays, and "stale" goes since no push spoke for it. For "listed" the last pushed
    // intimacy, 9, wins over 7.
    agree(15231, R"({"FriendDict":{"leaves":{},"listed":{"IntimacyNum":7}},
        "FriendVisitList":[{"VisitId":2,"RoleGuid":"listed","Status":0}]})");
    EXPECT_TRUE(same(stored("FriendIdList"), R"(["listed","comes"])"));
    EXPECT_EQ(friendlyCountryMod().getFriendInfo("comes")["Name"], "Bo");
    EXPECT_EQ(friendlyCountryMod().getFriendRecord("comes")["IntimacyNum"], 4);
    EXPECT_EQ(friendlyCountryMod().getFriendRecord("listed")["IntimacyNum"], 9);
    EXPECT_TRUE(same(column(stored("FriendVisitList"), "VisitId"), "[2,1]"));
    // Visit 2 was settled while the request was open, so the Status 0 of the reply does not bring
    // it back; 1 is known from its push alone.
    EXPECT_TRUE(same(column(stored("FriendVisitList"), "Status"), "[1,0]"));
    EXPECT_TRUE(same(column(stored("ApplyList"), "ApplyId"), "[5]"));

    // Nothing was pushed during this request, so its reply is taken as it is and the earlier
    // changes are not applied again.
    enter(R"({"FriendDict":{"listed":{}}})");
    EXPECT_TRUE(same(stored("FriendIdList"), R"(["listed"])")) << "a later list knows all that";
}
