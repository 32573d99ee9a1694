/*
 * Drives the banquet modules through their requests and checks what the replies change: the
 * player's own banquet, the room being looked at, resources, bag and shop. `DinnerRequestMod`
 * sends and takes the replies, while `DinnerMod` holds the state that the tests read back. A room
 * belongs to one banquet, so replies are weighed against the banquet on show before they are used.
 * Several tests log in again, as the same role or as role 8, because some state outlives a login
 * but must not pass to another player.
 */
#include "modules/social/dinner/DinnerMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "modules/family/haremMapCache/HaremMapActionMod.h"
#include "modules/family/haremMapCache/HaremMapCacheMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/dinner/DinnerRequestMod.h"
#include "modules/social/dinner/DinnerShopMod.h"
#include "modules/social/dinner/DinnerVisitMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "sdkManager/SdkManager.h"

namespace {
class DinnerModTest : public ClientTest {
protected:
    // VIP level 1 sets the visit limit used below, and consort 31 is the one the player already
    // has.
    DinnerModTest() { login(Value::parse(R"({"TbRole":{"VipLv":1},"TbResource":{},"TbConcubine":[{"CfgId":31}]})")); }

    // The main menu's reply brings the player's own banquet, so a test enters with the state it
    // needs.
    void enter(const char* reply) {
        dinnerMod().getDinnerMainMenu({});
        agree(15100, reply);
    }
    static void seeRoom(const char* room) { dinnerMod().updateCurrentDinnerRoomInfo(Value::parse(room)); }
    static std::string tip(int number) { return cfgManager().contents("DINNER")["TIPS"][number].text(); }

    DinnerRequestMod& requests = dinnerRequestMod();
    // `ItemLeft` mixes three forms: gold as `GameGold`, silver as item type 200, and plain items.
    // The counts are what is left after paying, not what was spent.
    const char* costs = R"({"HavingDinnerNum":2,"AwardList":[[5,9,1]],"ItemLeft":[{"GameGold":70},
        {"ItemType":200,"Count":60},{"ItemType":3,"ItemId":1,"Count":4},{"ItemType":5,"ItemId":1,"Count":3}]})";
};
}

TEST_F(DinnerModTest, TheHaremMapLearnsOfTheOwnBanquetFirst) {
    // Type 2 stands first, so a lookup by position instead of by `DinnerType` would give the wrong
    // duration.
    setTable("TcDinner", R"([{"DinnerType":2,"DinnerTime":1.5},{"DinnerType":1,"DinnerTime":9}])");
    setTable("ConfigEnvSet", R"({"DinnerHavingNums":3})");
    haremMapActionMod().gotoHaremMap({});
    // The map waits: its own request goes out after the banquet's reply has come.
    EXPECT_FALSE(isAsked(16150));
    agree(15100, R"({"DinnerMyself":{"DinnerType":2,"DinnerStartTime":"2026-05-01 11:00:00","IsFull":1},
        "DinnerRoleInfo":{"HavingDinnerNum":3}})");
    agree(16150);
    // `DinnerTime` is in hours: 11:00 plus 1.5 makes 12:30.
    EXPECT_EQ(dinnerMod().getMyDinnerEndTime(), "2026-05-01 12:30:00");
    EXPECT_TRUE(haremMapCacheMod().checkDinnerOpen());
    EXPECT_TRUE(redDotMod().getDotFlag("dinner_room_finish"));
    // Three banquets attended out of the three allowed, so there is nothing left to point at.
    EXPECT_FALSE(redDotMod().getDotFlag("dinner_attend_num"));

    login();
    // The same role keeps its banquet over a login, another role starts without one.
    EXPECT_TRUE(dinnerMod().getMyDinnerEndTime());
    role = 8;
    login();
    EXPECT_FALSE(dinnerMod().getMyDinnerEndTime());
}

TEST_F(DinnerModTest, ABanquetIsPaidForAndEnded) {
    requests.holdDinner(1, {}, true);
    const Value sent = agree(15101, costs);
    // The default 9 would give away a missing field, which a default of 0 would hide for
    // `SilverLimit`.
    EXPECT_EQ(std::pair(sent["IsPush"].integer(9), sent["SilverLimit"].integer(9)), std::pair(1L, 0L));
    EXPECT_EQ(roleMod().getResource("Golds"), 70);
    EXPECT_EQ(roleMod().getResource("Silvers"), 60);
    EXPECT_EQ(itemMod().getItemNum(5, 1), 3);

    enter(R"({"DinnerMyself":{"DinnerType":3}})");
    requests.endCrossDinner(5, {});
    answer(15155, {{"Stat", 1}, {"Info", "Not yet"}});
    // A refusal must leave the banquet in place; it is forgotten with the successful reply.
    EXPECT_TRUE(dinnerMod().getMyDinnerEndTime());
    requests.endCrossDinner(5, {});
    agree(15155);
    EXPECT_FALSE(dinnerMod().getMyDinnerEndTime());
}

TEST_F(DinnerModTest, WhoCannotPayTheNextPlainBanquetIsOfferedAGift) {
    // The first row holds the costs that the player is measured by, two items and 50 gold, even
    // when the banquet that ends is of type 3.
    setTable("TcDinner", R"([{"DinnerItemCost":[[3,1,2]],"DinnerGoldCost":[203,0,50]},{"DinnerType":3}])");
    struct Case {
        int type, action, items, gold;
        bool isOffered;
    };
    // Lacking either the item or the gold is enough: 1 of 2 items, or 49 of 50 gold. After a
    // banquet of type 2 no gift is offered, even with nothing in hand.
    for (const auto [type, action, items, gold, isOffered] : {Case{1, 15111, 2, 50, false}, Case{1, 15111, 1, 50, true},
             Case{2, 15111, 0, 0, false}, Case{3, 15155, 2, 49, true}}) {
        const Value gift{{"GiftId", 1}, {"GiftTriggerType", GIVING_GIFTS_TB_TASK_ID::LOW_DINNER_ITEMS_LACK},
            {"TriggerValueList", Value::list({1})}, {"TriggerLimitType", 1}, {"LimitCount", 2}};
        // The gifts are loaded anew for each case, so that an offer made before does not count
        // against the limit of 2.
        givingGiftsMod().updateFullTbGiftsData(
            {{"PushGiftCfgList", Value::list({gift})}, {"PushRoleList", Value::table()}});
        itemMod().updateItemNum(3, 1, items);
        roleMod().updateResource("Golds", gold);
        dinnerMod().setDinnerMyself({{"DinnerType", type}});
        if (action == 15111) requests.endDinner(5, {});
        else requests.endCrossDinner(5, {});
        agree(action);
        ASSERT_EQ(isAsked(17712), isOffered) << type << " " << items;
        // The offer is answered so that no open request is mistaken for one of the next case.
        if (isOffered) answer(17712);
    }
}

// Way 5 has an action of its own for both kinds of banquet, and it is recognised as a string as
// well as a number.
TEST_F(DinnerModTest, TheWayOfAttendingChoosesTheAction) {
    requests.attendDinner(1, 5, 4, {});
    requests.attendDinner(1, 5, 5, {});
    requests.attendCrossDinner(1, 5, 4, {});
    requests.attendCrossDinner(1, 5, "5", {});
    for (const int action : {15105, 15130, 15152, 15153})
        EXPECT_EQ(agree(action)["HavingDinnerWay"].integer(), action == 15105 || action == 15152 ? 4 : 5);
}

TEST_F(DinnerModTest, AGuestWhoLostTheSeatPaysAndGetsNothing) {
    Heard heard{"push1020"};
    Value seen;
    const auto see = [&](const Value& reply) { seen = reply; };
    // `const` fixes the handle and not the content, so the merge below still changes this value.
    const Value lost = Value::parse(costs);
    lost.merge({{"Stat", 0}, {"IsLost", 1}, {"HavingDinnerInfo", Value::parse(R"([{"RoleGuid":9}])")}});
    requests.attendDinner(1, 5, 2, see);
    answer(15105, lost);
    // The lost seat is explained by a toast, and the room takes over the guests from the reply,
    // but the award of item 9 is withheld.
    EXPECT_EQ(toasts(), std::vector{tip(2)});
    EXPECT_EQ(dinnerMod().getSeatCount(9), 1);
    EXPECT_EQ(itemMod().getItemNum(5, 9), 0);
    EXPECT_FALSE(seen["GoldWay"]);

    requests.attendDinner(2, 5, 2, see);
    agree(15105, costs);
    EXPECT_EQ(seen["GoldWay"], 1);
    EXPECT_EQ(roleMod().getResource("Silvers"), 60);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 4);
    EXPECT_EQ(itemMod().getItemNum(5, 1), 0) << "only special items are a guest's costs";
    // This time the award is given, while the listed rest of item 1 of the same type was left
    // alone.
    EXPECT_EQ(itemMod().getItemNum(5, 9), 1);
    EXPECT_EQ(dinnerMod().getDinnerRoleInfo()["HavingDinnerNum"], 2);
    EXPECT_EQ(heard.take().size(), 2u);
}

TEST_F(DinnerModTest, TheRoomCountsGuestsAndScore) {
    requests.goToDinnerRoom(5, {});
    // The reply names no banquet, so the id comes from the request. A's 5 and -10 cannot push the
    // score below zero, B adds 3 and the visits 2, which makes 5. The three entries of A are three
    // seats, though one of the four entries in the room does not count as an attender.
    agree(15103,
        R"({"VisitAddScore":2,"DinnerInfo":{"RoleGuid":"host"},"HavingDinnerInfo":[{"RoleGuid":"A","DinnerScore":5},
        {"RoleGuid":"A","DinnerScore":-10},{"RoleGuid":"B","DinnerScore":3},{"RoleGuid":"A"}]})");
    EXPECT_EQ(dinnerMod().getCurrentDinnerRoomInfo()["DinnerInfo"]["DinnerId"], 5);
    EXPECT_EQ(dinnerMod().getCurrentDinnerRoomScore(), 5);
    EXPECT_EQ(dinnerMod().getCurrentDinnerAttender(), 3);
    EXPECT_EQ(dinnerMod().getSeatCount("A"), 3);
    EXPECT_TRUE(dinnerMod().canAttendDinner());
    requests.goToDinnerRoom(6, {});
    agree(15103, R"({"HavingDinnerInfo":[{"RoleGuid":"C","DinnerScore":4}]})");
    EXPECT_EQ(dinnerMod().getCurrentDinnerRoomScore(), 4) << "the visits were to another host";
    // The player is role 7, as a guest in the first room and as the host in the second; the guid
    // may be a string or a number.
    for (const char* room : {R"({"HavingDinnerInfo":[{"RoleGuid":"7"}]})", R"({"DinnerInfo":{"RoleGuid":7}})"}) {
        enter("{}");
        seeRoom(room);
        EXPECT_FALSE(dinnerMod().canAttendDinner()) << room;
    }
}

TEST_F(DinnerModTest, WhatComesLateFromAnotherBanquetLeavesTheRoomAsItIs) {
    requests.goToDinnerRoom(5, {});
    requests.attendDinner(1, 5, 1, {});
    requests.searchDinner(9, {});
    // The search is answered first and puts banquet 6 on show. The two replies after it belong to
    // banquet 5 and would otherwise replace the guests.
    agree(15104, R"({"DinnerInfo":{"DinnerId":6},"HavingDinnerInfo":[{"RoleGuid":"A"}]})");
    agree(15103, R"({"HavingDinnerInfo":[{"RoleGuid":"B"}]})");
    agree(15105, R"({"HavingDinnerInfo":[{"RoleGuid":"C"}]})");
    EXPECT_TRUE(same(dinnerMod().getCurrentDinnerRoomInfo(),
        R"({"DinnerInfo":{"DinnerId":6},"HavingDinnerInfo":[{"RoleGuid":"A"}]})"));
}

TEST_F(DinnerModTest, BanquetsOfFriendsAreAskedForOnlyWithAFriend) {
    int shown = 0, none = 0;
    const auto open = [&] { requests.openFriOrAliDinnerBox([&] { shown++; }, [&] { none++; }); };
    // Without a friend nothing is asked and the second callback runs at once.
    open();
    EXPECT_FALSE(isAsked(15112));
    friendlyCountryMod().addFriend({{"AddFriendId", "a"}}, FriendlyCountryMod::Place::last);
    for (const char* reply : {R"({"DinnerList":[]})", "{}", R"({"DinnerList":[{"DinnerId":1}]})"}) {
        open();
        agree(15112, reply);
    }
    // Four tries: one finds a banquet and three find none, though just two of those three show a
    // toast.
    EXPECT_EQ(std::pair(shown, none), std::pair(1, 3));
    EXPECT_EQ(toasts(), (std::vector{tip(29), tip(30)}));
}

TEST_F(DinnerModTest, AZoneIsTheStartOfAServersName) {
    // The server is looked up by the string "3" and the calls pass the number 3, which compare as
    // equal.
    sdkManager().getServerInfo = [](const Value& id) { return id == "3" ? Value{{"name", "國際S3 Jade"}} : Value(); };
    // The name is cut at the space and loses the characters before "S3". An unknown server leaves
    // the brackets empty.
    EXPECT_EQ(DinnerMod::getWarZoneName(3), "[S3]");
    EXPECT_EQ(DinnerMod::getServerName(3), "【S3】");
    EXPECT_EQ(DinnerMod::getWarZoneName(4), "[]");
}

TEST_F(DinnerModTest, APalaceWithAConsortIsVisitedOnceWithinTheLimit) {
    using State = DinnerVisitMod::State;
    setTable("TcDinnerVisitVipNum", R"([{"VipLv":1,"Num":2}])");
    haremMapCacheMod().initData({}, true);
    for (int palace = 1; palace <= 3; palace++) {
        haremMapCacheMod().getPalacesList().push({{"PalaceId", palace}});
        // The consort ids run 0, 1, 2, so palace 1 has a chamber but nobody living in it.
        haremMapCacheMod().getChambers().push({{"PalaceId", palace}, {"ConcubineId", palace - 1}});
    }
    const auto states = [] {
        return std::vector{DinnerVisitMod::getVisitPalaceState(1), DinnerVisitMod::getVisitPalaceState(2),
            DinnerVisitMod::getVisitPalaceState(3)};
    };
    dinnerVisitMod().visitDinnerHarem(5, 2, {});
    // Palace 1 is listed as visited and still counts as empty, so the missing consort is weighed
    // first. Its points are added all the same: 4 + 6 = 10.
    agree(15140, R"({"VisitRoleInfo":{"FreeNum":1},"MyVisitInfoList":[{"PalaceId":1,"VisitAddPoint":4},
        {"PalaceId":2,"VisitAddPoint":6}]})");
    EXPECT_EQ(states(), (std::vector{State::empty, State::visited, State::open}));
    EXPECT_EQ(DinnerVisitMod::getVisitPoint(), 10);
    // With both visits used the open palace is closed, while the visited one keeps its state. This
    // update has no visit list, so the earlier one has to survive it.
    seeRoom(R"({"VisitRoleInfo":{"FreeNum":2}})");
    EXPECT_EQ(states(), (std::vector{State::empty, State::visited, State::overLimit}));
}

TEST_F(DinnerModTest, TheShopIsRefreshedAndPaidInPoints) {
    setTable("TcDinnerGoldRefresh", R"([{"Times":0,"ItemConsume":[203,0,10]}])");
    DinnerShopMod& shop = dinnerShopMod();
    int refreshed = 0;
    shop.enterExtrange({});
    agree(15107, R"({"DinnerRoleInfo":{"DinnerPoint":50,"GoldRefreshNum":0},"ItemList":[[3,1]]})");
    shop.updateItem(1, [&](const Value&) { refreshed++; });
    // The request succeeds but the refresh does not: status 0 keeps the old goods and the price
    // and does not run the callback.
    agree(15108, R"({"RefreshStatus":0,"ItemList":[]})");
    EXPECT_EQ(DinnerShopMod::getDinnerGoldRefresh(), 10);
    EXPECT_TRUE(shop.getItemList(3, 1));
    shop.updateItem(1, [&](const Value&) { refreshed++; });
    agree(15108, R"({"ItemLeft":[{"GameGold":90}],"GoldRefreshNum":1,"ItemList":[[3,2]]})");
    EXPECT_EQ(refreshed, 1);
    EXPECT_EQ(roleMod().getResource("Golds"), 90);
    // The table has a price for 0 refreshes and none for 1, so there is no longer any price to
    // give.
    EXPECT_FALSE(DinnerShopMod::getDinnerGoldRefresh());

    shop.exchangeItem(1, {}, Value::list({3, 2}));
    // `ItemLeft` means the shop's goods here and not the bag, which gets its one item from
    // `AwardList`.
    EXPECT_EQ(agree(15109, R"({"PointLeft":20,"AwardList":[[3,2,1]],"ItemLeft":[[3,2,0]]})")["ExtraData"], "[3,2]");
    shop.sendConcubineItem(1, {});
    // This reply says nothing about points, so the 20 from the exchange remain.
    agree(15121);
    EXPECT_EQ(dinnerMod().getDinnerRoleInfo()["DinnerPoint"], 20);
    EXPECT_TRUE(same(shop.getItemList(), "[[3,2,0]]"));
    EXPECT_EQ(itemMod().getItemNum(3, 2), 1);
}

TEST_F(DinnerModTest, AConsortIsNewWithHerFirstFavour) {
    DinnerShopMod& shop = dinnerShopMod();
    // The marks of the round before are cleared first, so what is found afterwards comes from this
    // update alone.
    const auto favour = [&](int first, int second) {
        shop.cleanNewConcubineList();
        shop.updateConcubineInfoList(
            Value::list({{{"CfgId", 31}, {"Favorability", first}}, {{"CfgId", 32}, {"Favorability", second}}}));
        return std::pair(shop.checkNewConcubine(31), shop.checkNewConcubine(32));
    };
    // The first list has nothing to be compared with, so a favour of 4 is not news.
    EXPECT_EQ(favour(4, 0), std::pair(false, false));
    // Consort 32 rises from 0 to 3 and is new; 31 had favour before and merely gains some.
    EXPECT_EQ(favour(5, 3), std::pair(false, true));
    setTable("TcConcubine", R"([{"Id":30,"UnlockType":1},{"Id":31,"UnlockType":3},{"Id":32,"UnlockType":3}])");
    // 30 has another way of unlocking and 31 is already in the household, which leaves 32.
    EXPECT_TRUE(same(DinnerShopMod::getNotMarryDinnerConcubineList(), R"([{"Id":32,"UnlockType":3}])"));
    // Leaves both at zero, so that a rise to 1 would count as new if this list were kept for the
    // next role.
    favour(0, 0);
    role = 8;
    login();
    EXPECT_EQ(favour(1, 1), std::pair(false, false)) << "another player's list is no baseline";
}
