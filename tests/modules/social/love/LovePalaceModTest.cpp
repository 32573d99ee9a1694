/*
 * Exercises the couple's palace and what hangs on it: layout, visitors, chat channels, furniture,
 * shop, barbecue, music and ranks. The player enters his own palace or visits another, and later
 * replies and paid deliveries must change just the palace they concern. Most tests start with
 * goHome or visit, send a request, answer it by action number and read the modules' shared state.
 * Several let answers overlap or log in again, because that state outlives a single request.
 */
#include "modules/social/love/LovePalaceMod.h"
#include "PayTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/social/love/LoveBarbecueMod.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/LoveMusicMod.h"
#include "modules/social/love/LovePalaceRequestMod.h"
#include "modules/social/love/LoveRankMod.h"
#include "modules/social/love/LoveShopMod.h"
#include "modules/social/love/LoveTables.h"
#include "ui/Finger.h"

namespace {
class LovePalaceModTest : public PayTest {
protected:
    LovePalaceModTest() { enter(); }

    // Used by the constructor and again after a logout. It logs in with the current value of role,
    // so a test that changes role first comes back as another player.
    void enter(const char* now = "2026-05-01 12:00:00") {
        login({{"CrossCouple", {{"PalaceId", "home"}}}, {"TbRole", {{"RoleGuid", role}}}}, now);
        setTable("TcCrossCoupleFurniture", R"([{"FurnitureId": 1, "FurnitureType": 1, "ThemeId": 1},
            {"FurnitureId": 2, "FurnitureType": 1, "ThemeId": 1, "Name": "Desk"}, {"FurnitureId": 61, "FurnitureType": 6},
            {"FurnitureId": 62, "FurnitureType": 6}, {"FurnitureId": 8, "FurnitureType": 8}, {"FurnitureId": 9, "FurnitureType": 9}])");
        setTable("TcCrossCoupleFurnitureType", R"([{"FurnitureType": 1}, {"FurnitureType": 6}])");
        // A level starts at its Prosperity: 99 is still level 1 with width 8, 100 is level 2 with
        // width 9. The palace from goHome starts at 99, one point below the step.
        setTable("TcCrossCouplePalace",
            R"([{"PalaceLv": 1, "Prosperity": 0, "Width": 8}, {"PalaceLv": 2, "Prosperity": 100, "Width": 9}])");
    }

    // Brings the player into the palace he shares with role 8. The fields in more are merged over
    // a minimal successful reply, so a caller passes just what matters to it. Stat is spelled out
    // because answer is also used for refusals, which carry 1.
    void goHome(const char* more = "{}") {
        const Value reply = Value::parse(R"({"Stat": 0, "CoupleRole": {"UnlockMusicList": [3]}, "FurnitureList": [],
            "PalaceRecord": {"PalaceId": "home", "PalaceOwnerDict": {"7": true, "8": true}, "Prosperity": 99}})");
        reply.merge(Value::parse(more));
        lovePalaceRequestMod().requestEnterOwnPalace();
        answer(22042, reply);
    }

    // Enters the palace of role 9, whose prosperity of 5 differs from the 99 at home, so a change
    // to the wrong palace shows up at once.
    void visit() {
        lovePalaceRequestMod().requestVisitPalace("far");
        agree(22043, R"({"PalaceRecord": {"PalaceId": "far", "PalaceOwnerDict": {"9": true}, "Prosperity": 5}})");
    }

    static Value prosperity() { return lovePalaceMod().getTbCrossCouplePalace()["Prosperity"]; }
};

// Four pieces of furniture and a visitor, who has a VisitRoleGuid instead of an ElementType. Two
// pieces are of tile type 6, to show which one is used, and housekeeper 8 has no ClientInfo, so a
// default place must be filled in.
constexpr const char* layout = R"([{"ElementType":1,"FurnitureId":61},{"ElementType":1,"FurnitureId":62},
    {"ElementType":1,"FurnitureId":9,"ClientInfo":{"fill":["1+2","1+3"],"touchGridKey":"1+3"}},
    {"ElementType":1,"FurnitureId":8},{"ElementId":4,"VisitRoleGuid":9}])";
}

TEST_F(LovePalaceModTest, TheLayoutIsSortedByKindAndASnapshotLeavesItAlone) {
    lovePalaceMod().applyPalaceReply({{"PalaceMap", Value::parse(layout)}});
    // The snapshot is of another palace and must stay apart from the layout on show. It parses the
    // same text anew, so the two can differ solely through how they are sorted.
    lovePalaceRequestMod().requestRolePalaceSpace("far");
    answer(22057, {{"Stat", 0}, {"PalaceRecord", {{"Prosperity", 100}}}, {"PalaceMap", Value::parse(layout)}});
    const love::PalaceLayout shown = lovePalaceMod().getLayout();
    const love::PalaceShot shot = lovePalaceRequestMod().getShot();
    EXPECT_EQ(shown.getPlaceFurniture().size(), 4);
    EXPECT_EQ(shown.getPlaceFloorFurniture()[1]["FurnitureId"], 9);
    // Where two tile pieces compete, the live layout takes the later one, 62, and the snapshot the
    // earlier one, 61. The default place 5+5 differs as well: just the live housekeeper gets a
    // touchGridKey.
    EXPECT_EQ(shown.getPlaceTilesFurniture()["FurnitureId"], 62);
    EXPECT_EQ(shot.getShotPalaceTilesFurniture()["FurnitureId"], 61);
    EXPECT_TRUE(same(shown.getHousekeeperFurniture()["ClientInfo"], R"({"fill": ["5+5"], "touchGridKey": "5+5"})"));
    EXPECT_TRUE(same(shot.getShotPalaceHousekeeperFurniture()["ClientInfo"], R"({"fill": ["5+5"]})"));
    // The snapshot's prosperity of 100 means level 2 and so width 9. The live side received a map
    // without a palace record, and the snapshot must not lend it one.
    EXPECT_EQ(shot.getShotPalaceSizeUnit().width, 9);
    EXPECT_FALSE(lovePalaceMod().getTbCrossCouplePalace());
}

TEST_F(LovePalaceModTest, ARefusedVisitLeavesThePlayerInHisPalaceWithItsChat) {
    goHome();
    lovePalaceMod().setCurrentChatPalaceId("home");
    const std::set<std::string> atHome = pushMod().joined();
    // The channels are left when the request is sent, not when it is granted. A refusal therefore
    // has to restore the exact set from before, including the chat chosen for "home".
    lovePalaceRequestMod().requestVisitPalace("far");
    EXPECT_NE(pushMod().joined(), atHome) << "whoever leaves must hear nothing of it any more";
    answer(22043, {{"Stat", 1}});
    EXPECT_EQ(pushMod().joined(), atHome);
    visit();
    EXPECT_EQ(pushMod().joined(), (std::set<std::string>{"far", "place_far"}));
}

TEST_F(LovePalaceModTest, ARefusalThatComesLateLeavesThePlayerWhereHeHasGone) {
    goHome();
    // Going home is still unanswered when the visit succeeds. The late refusal must not bring back
    // the channels of "home", since the player now stands in "far".
    lovePalaceRequestMod().requestEnterOwnPalace();
    visit();
    answer(22042, {{"Stat", 1}});
    EXPECT_EQ(pushMod().joined(), (std::set<std::string>{"far", "place_far"}));
}

TEST_F(LovePalaceModTest, ALayoutThatIsSavedAndLoadedAgainIsTheSame) {
    lovePalaceMod().applyPalaceReply({{"PalaceMap", Value::parse(layout)}});
    // A copy keeps the comparison independent of what saving and loading do to the live layout.
    const Value placed = lovePalaceMod().getLayout().getPlaceFurniture().copy();
    lovePalaceRequestMod().requestSavePalaceEditData({{"PalaceMap", placed}});
    // The saved text is taken from the request itself, while the reply brings an empty map. With
    // the housekeeper gone first, the equality at the end can come from nothing but the saved
    // text.
    const std::string saved = agree(22048, R"({"PalaceMap": []})")["EditDict"].text();
    EXPECT_FALSE(lovePalaceMod().getLayout().getHousekeeperFurniture());
    goHome(saved.c_str());
    EXPECT_TRUE(lovePalaceMod().getLayout().getPlaceFurniture().sameContent(placed));
}

TEST_F(LovePalaceModTest, OnlyTheSameRoleFindsThePalaceAfterALogin) {
    goHome(
        R"({"FurnitureList": [{"RoleGuid": 7, "FurnitureId": 1, "Count": 2}], "CoupleRole": {"SportCountStat": {"1": 2, "2": 5}}})");
    loveRankMod().requestRank(LoveRankMod::couples, 1, 10);
    agree(22080, R"({"PersonRank": 1})");
    // Role 7 returns first and finds everything again, then role 9 finds nothing. The other order
    // would lose the data of 7 before it could be checked.
    for (const int next : {7, 9}) {
        logout();
        role = next;
        enter();
        EXPECT_EQ(loveFurnitureMod().getOwnSomeFurnitureCount(1), next == 7 ? 2 : 0);
        // Games are added up over the sports: 2 + 5 exceeds the 3 allowed, and the remainder stops
        // at 0 instead of turning negative. Role 9 starts with the full 3.
        EXPECT_EQ(loveBarbecueMod().getMiniGameRemainCount(), next == 7 ? 0 : 3);
        EXPECT_EQ(bool(lovePalaceMod().getTbCrossCouplePalace()), next == 7);
        EXPECT_EQ(loveRankMod().getTRankCouple().size(), next == 7 ? 1 : 0);
    }
}

TEST_F(LovePalaceModTest, TheLevelBeginsAtItsProsperity) {
    goHome();
    EXPECT_EQ(lovePalaceMod().getNextPalaceCfgByProsperity()["PalaceLv"], 2);
    EXPECT_FALSE(lovePalaceMod().isShowUpgrade());
    // Reaching 100 is enough for level 2. It is the last level, so there is no next one left, and
    // the upgrade is now to be shown.
    lovePalaceMod().updateProsperity(100);
    EXPECT_FALSE(lovePalaceMod().getNextPalaceCfgByProsperity());
    EXPECT_TRUE(lovePalaceMod().isShowUpgrade());
    // Going from level 1 to level 2 is an expansion. Staying at level 2 is none, and neither is
    // starting from level 0, which has no row in the table.
    EXPECT_TRUE(LoveTables::getPalaceExpension(1, 2));
    EXPECT_FALSE(LoveTables::getPalaceExpension(2, 2) || LoveTables::getPalaceExpension(0, 2));
    // The partner is the owner who isn't the player, returned as the text key of PalaceOwnerDict.
    EXPECT_EQ(lovePalaceMod().getPalaceCoupleRid(), "8");
}

TEST_F(LovePalaceModTest, AVisitorStandsOnceHoweverOftenHeIsAnnounced) {
    goHome(R"({"ClientShowRoleDict": {"7": {}, "9": {"CharacterId": 1}}})");
    const Value element{{"ElementId", 4}, {"VisitRoleGuid", 9}}, roles{{"9", {{"CharacterId", 2}}}};
    // Role 9 is already known with CharacterId 1, and the announcement's 2 doesn't replace it. The
    // second insert passes a copy, so the repetition has to be recognised by content. The player's
    // own entry 7 isn't counted among the visitors.
    EXPECT_TRUE(lovePalaceMod().insertVisitorData(element, roles));
    EXPECT_FALSE(lovePalaceMod().insertVisitorData(element.copy(), roles));
    // Element 5 doesn't exist, so nobody is removed. Removing 4 takes away both the element and
    // the visitor's entry, after which his element can't be found by role either.
    lovePalaceMod().deleteVisitorData(5);
    EXPECT_TRUE(same(lovePalaceMod().getPalaceVisitorsDict(), R"({"9": {"CharacterId": 1}})"));
    lovePalaceMod().deleteVisitorData(4);
    EXPECT_EQ(lovePalaceMod().getPalaceVisitorsDict().size(), 0);
    EXPECT_FALSE(lovePalaceMod().getVisitorElementId(9));
}

TEST_F(LovePalaceModTest, AVisitorWhoComesDuringARequestStays) {
    goHome();
    lovePalaceRequestMod().requestEditPalace();
    // Visitor 9 arrives after the request was sent, so the reply's map and role list don't contain
    // him. They must be combined with what came meanwhile instead of replacing it.
    lovePalaceMod().insertVisitorData({{"ElementId", 4}, {"VisitRoleGuid", 9}}, {{"9", {{"CharacterId", 1}}}});
    agree(22045, R"({"PalaceMap": [{"ElementId": 3, "VisitRoleGuid": 8}], "ClientShowRoleDict": {"8": {}}})");
    EXPECT_EQ(lovePalaceMod().getVisitorElementId(9), 4);
    EXPECT_TRUE(lovePalaceMod().getClientShowRoleDict()[9]);

    // Both requests are sent at home and answered after the player has moved to "far". The reply
    // about "home" must not bring that palace back, and the 12345 must not be credited to the
    // palace now shown.
    lovePalaceRequestMod().requestEditPalaceOff();
    lovePalaceRequestMod().requestPalaceVisitRecord();
    visit();
    const Value prosperity = lovePalaceMod().getTbCrossCouplePalace()["Prosperity"];
    agree(22046, R"({"PalaceRecord": {"PalaceId": "home"}})");
    agree(22054, R"({"Prosperity": 12345})");
    EXPECT_EQ(lovePalaceMod().getShowPalaceId(), "far") << "the player is no longer at home";
    EXPECT_EQ(lovePalaceMod().getTbCrossCouplePalace()["Prosperity"], prosperity);
}

TEST_F(LovePalaceModTest, WhatAGameInThePalaceHasEarnedIsPaidOnComingHome) {
    // The reply for coming home can bring awards from a game. The items are credited, and its
    // prosperity of 120 replaces the palace's 99.
    goHome(R"({"SportAwardDict": {"AwardList": [[3, 9, 2]], "Prosperity": 120}})");
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);
    EXPECT_EQ(prosperity(), 120);
}

TEST_F(LovePalaceModTest, ACollectionCountsThePlayersDifferentPieces) {
    setTable(
        "TcCrossCoupleMapTask", R"([{"MapId": 1, "TaskId": 1, "Count": 2}, {"MapId": 1, "TaskId": 2, "Count": 2}])");
    LoveFurnitureMod& furniture = loveFurnitureMod();
    const auto give = [](int id) { itemMod().saveAwardList(Value::list({Value::list({9048, id, 2})})); };
    // The furniture list hasn't been loaded yet, so this gain isn't counted: the list to come
    // already includes it, and counting it here would count it twice.
    give(1);
    EXPECT_EQ(furniture.getOwnClassFurnitureCount(1), 0) << "the list that comes later has it";
    goHome(R"({"PartnerFurnitureList": [{"RoleGuid": 8, "FurnitureId": 2, "Count": 1}]})");
    // Two gains of two make four copies, but still one kind. The partner's desk doesn't help
    // either, so the first task, which asks for 2, stays closed until the player gets a desk
    // himself. The palace total for desks is then 2 + 1 = 3.
    give(1);
    give(1);
    EXPECT_EQ(furniture.getOwnSomeFurnitureCount(1), 4);
    EXPECT_FALSE(furniture.isAwardsInCollection());
    give(2);
    EXPECT_EQ(furniture.getFurniturePalaceCount(2), 3);
    // Both tasks ask for 2 kinds, so claiming the first leaves the second claimable at once. After
    // that nothing is left to claim, and the last task goes on being shown.
    for (const char* claimed : {R"({"PalaceMapTaskStat": {"1": 1}})", R"({"PalaceMapTaskStat": {"1": 2}})"}) {
        EXPECT_TRUE(furniture.isAwardsInCollection());
        furniture.requestGetFurnitureCollectionAwards(1, furniture.getFurnitureCollectionTask(1)["TaskId"]);
        agree(22056, claimed);
    }
    EXPECT_FALSE(furniture.isAwardsInCollection());
    EXPECT_EQ(furniture.getFurnitureCollectionTask(1)["TaskId"], 2);
}

TEST_F(LovePalaceModTest, AThemeShowsAlsoWhatIsNotSoldAndLimitsHold) {
    setTable("TcCrossCouplePalaceShop",
        R"([{"ShopId": 5, "ShopType": 1, "AwardList": [[9048, 1, 1]], "BuyType": 1, "CostNum": 40,
        "LimitType": 1, "LimitTimes": 3}])");
    goHome();
    itemMod().addItemNum(3, 150, 119);
    LoveShopMod& shop = loveShopMod();
    // The theme has two pieces and the shop sells one. The desk gets a made-up row with its
    // furniture id as ShopId; it counts as closed and can't be bought.
    const Value rows = shop.getCommonShopThemeItemCfg(1), sold = rows[1], other = rows[2];
    EXPECT_TRUE(same(
        picked(other, {"ShopId", "ShopName", "OrderType"}), R"({"ShopId": 2, "ShopName": "Desk", "OrderType": 2})"));
    EXPECT_TRUE(shop.isSellClose(other) && !shop.isSellClose(sold));
    EXPECT_EQ(shop.getGoodMaxBuyTimes(other), 0);
    EXPECT_EQ(shop.getGoodRemainBuyTimes(sold), 3);
    // The lower limit decides: three purchases are allowed, but 119 at a price of 40 pays for just
    // two. Later the purchase count of 3 closes the item, although 79 would still pay for one.
    EXPECT_EQ(shop.getGoodMaxBuyTimes(sold), 2);
    shop.requestPalaceShopBuy(1, 5, 1);
    agree(22055,
        R"({"PalaceShopBuyStat": {"1": {"5": 3}}, "RemainItemList": [{"ItemType": 3, "ItemId": 150, "Count": 79}]})");
    EXPECT_TRUE(shop.isSellClose(sold));
    EXPECT_EQ(shop.getShopLowCurrency(), 79);
}

TEST_F(LovePalaceModTest, WhatThePlayerGainsRaisesNoStrangersProsperity) {
    // The two awards carry different prosperity figures. At home the paid delivery ends at 150,
    // from the second, and the shop's reply at 120, from the first. On a visit the palace keeps
    // its 5 either way.
    const char* paid = R"({"Stat": 0, "PalaceShopBuyStat": {"2": {"1": 1}}, "AwardList": [
        {"ItemType": 9048, "ItemId": 1, "Count": 1, "Extra": {"Prosperity": 120}},
        {"ItemType": 9048, "ItemId": 2, "Count": 1, "Extra": {"Prosperity": 150}}]})";
    for (const bool isAtHome : {true, false}) {
        isAtHome ? goHome() : visit();
        deliver(paid);
        EXPECT_EQ(prosperity(), isAtHome ? 150 : 5);
        // Purchase counts belong to the couple, not to the palace on show, so they are stored even
        // on a visit.
        EXPECT_EQ(lovePalaceMod().getCoupleRole()["PalaceShopBuyStat"][2][1], 1);
        loveShopMod().requestPalaceShopBuy(2, 1, 1);
        agree(22055, paid);
        EXPECT_EQ(prosperity(), isAtHome ? 120 : 5);
        loveBarbecueMod().settlementGame("room", {});
        agree(22070, R"({"SportId": 1, "Prosperity": 200})");
        EXPECT_EQ(prosperity(), isAtHome ? 200 : 5);
    }
    // Both games count, the one settled on a visit too: 3 - 2 = 1.
    EXPECT_EQ(loveBarbecueMod().getMiniGameRemainCount(), 1);
}

TEST_F(LovePalaceModTest, AFeastGiftThatWasPaidForTellsTheRoom) {
    Value told;
    const Listener listener([&](const Value& event) { told = picked(event, {"GiftId", "HeatValue"}); });
    eventManager().addEventListener("update_love_feast_gift_success", listener);
    // A gift bought with money arrives as a payment delivery, not as the reply to a gift request.
    // The room must hear the same event with the gift and the new heat.
    deliver(R"({"Stat": 31, "GiftId": 2, "HeatValue": 70})");
    EXPECT_TRUE(same(told, R"({"GiftId": 2, "HeatValue": 70})"));
}

TEST_F(LovePalaceModTest, TheBarbecueAnswersOnlyWhoGetsInButEveryServing) {
    int answers = 0;
    const Reply count = [&](const Value&) { answers++; };
    goHome();
    // EnterStatus 2 and ReenterStatus 1 both mean that the player doesn't get in, so the callback
    // stays silent although the requests themselves succeeded. The game count in the reply is
    // stored nonetheless: 3 used, 0 left.
    loveBarbecueMod().enterGameRoom("home", 1, count);
    agree(22066, R"({"EnterStatus": 2, "SportCountStat": {"1": 3}})");
    loveBarbecueMod().enterGameAgain("room", count);
    agree(22071, R"({"ReenterStatus": 1})");
    EXPECT_EQ(answers, 0);
    EXPECT_EQ(toasts().back(), "This game is over.");
    EXPECT_FALSE(loveMod().getCoupleData("RedDotData")["PalaceRed"]);
    EXPECT_EQ(loveBarbecueMod().getMiniGameRemainCount(), 0);

    Heard heard({"update_game_role_data"});
    // Serving works differently: the callback runs even on a refusal, so the caller learns that
    // the attempt is over. The event for changed game data isn't sent, because nothing changed.
    loveBarbecueMod().servingFood({"room", 1, 2, 3, 4}, count);
    answer(22075, {{"Stat", 1}, {"Info", "Burnt"}});
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(heard.take().empty());
}

TEST_F(LovePalaceModTest, MusicIsFreeUnlockedOrStillToBeUnlocked) {
    using namespace loveCfg::PALACE_MUSIC_STATUS;
    setTable("TcMusic", R"([{"MusicId": 3, "UnlockItem": [[3, 1, 1]]}, {"MusicId": 2, "UnlockItem": [[3, 1, 1]]},
        {"MusicId": 1, "UnlockItem": [], "PathKey": "scene", "PathValue": 3}])");
    goHome();
    LoveMusicMod& music = loveMusicMod();
    // As long as no music is chosen, a default index of 102 applies. Choosing music 1 gives 3, the
    // PathValue of its row and not its MusicId.
    EXPECT_EQ(music.getCurPalaceMusic().index, 102);
    // Music 2 still has to be unlocked, while 3 is in the UnlockMusicList from goHome and can be
    // played. Music 1 has an empty UnlockItem and can be chosen without unlocking.
    EXPECT_EQ(music.getMusicStatus(2), UNLOCK);
    EXPECT_EQ(music.getMusicStatus(3), PLAY);
    EXPECT_EQ(music.getAllLockMusic()[2]["MusicId"], 3);
    music.requestPalaceSetMusic(1);
    agree(22093, R"({"MusicId": 1})");
    EXPECT_EQ(music.getMusicStatus(1), PLAYING);
    EXPECT_EQ(music.getCurPalaceMusic().index, 3);
}

TEST_F(LovePalaceModTest, TheWeeklyAwardWaitsOnSundayEveningForThePaidPlaces) {
    using enum LoveRankMod::Award;
    // Rank 11 lies beyond the couples' last range, which ends at 10. The range up to 99 belongs to
    // another RankType and must not be used for it.
    setTable("TcRankAward",
        R"([{"RankType": 1, "RangeList": [1, 3]}, {"RankType": 1, "RangeList": [4, 10]}, {"RankType": 2, "RangeList": [1, 99]}])");
    struct Case {
        const char *now, *claimed;
        int rank;
        LoveRankMod::Award status;
    };
    // The award is open on Sunday from 21:00 until midnight. A claim from the Sunday before
    // doesn't block it, while one made at exactly 21:00 on the same evening does. Rank 0 means no
    // place and earns nothing.
    for (const Case& c : std::initializer_list<Case>{{"2026-05-03 20:59:59", "", 1, none},
             {"2026-05-03 21:00:00", "2026-04-26 22:00:00", 10, claimable}, {"2026-05-03 21:00:00", "", 11, none},
             {"2026-05-03 21:00:00", "", 0, none}, {"2026-05-03 23:00:00", "2026-05-03 21:00:00", 1, claimed},
             {"2026-05-04 00:00:00", "", 1, none}}) {
        SCOPED_TRACE(std::string(c.now) + " " + std::to_string(c.rank));
        setNow(c.now);
        lovePalaceMod().changeCoupleRole({{"LastGetIntimacyRankTime", c.claimed}});
        loveRankMod().requestRank(LoveRankMod::couples, 1, 10);
        answer(22080, {{"Stat", 0}, {"PersonRank", c.rank}});
        EXPECT_EQ(loveRankMod().getRankAwardStatus(), c.status);
        // The red dot has to be written as false as well, or it would stay lit from an earlier
        // claimable case.
        EXPECT_EQ(loveMod().getCoupleData("RedDotData")["AwardTimeRedDot"], Value(c.status == claimable));
    }
}

TEST_F(LovePalaceModTest, FiguresOfARankAwardComeOneAfterAnother) {
    int saved = 0;
    const Listener listener([&](const Value&) { saved++; });
    eventManager().addEventListener("item_save", listener);
    loveRankMod().requestRankAward(LoveRankMod::couples);
    agree(22081,
        R"({"AwardList": [{"ItemType": 3, "ItemId": 1, "Count": 1}, {"ItemType": 9056, "ItemId": 1, "Count": 1}]})");
    // The two awards are saved one after the other, not together: one by 350, the second by 450.
    // The listener counts the saves through item_save.
    passTime(350);
    EXPECT_EQ(saved, 1);
    passTime(100);
    EXPECT_EQ(saved, 2);
}

TEST_F(LovePalaceModTest, WorshipOpensWithTheFirstPageOfPalacesOnceADay) {
    // Page 2 is fetched first and must not open worship; the check at the top of the second round
    // proves that. In the other order, page 1 would already have opened it.
    for (const int start : {2, 1}) {
        EXPECT_FALSE(loveRankMod().isWorshiped());
        loveRankMod().requestRank(LoveRankMod::palaces, start, 10);
        agree(22080, R"({"ProsperityRankList": [{}]})");
    }
    EXPECT_TRUE(loveRankMod().isWorshiped());
    loveRankMod().requestWorship();
    // isWorshiped is true while worship is available. The stored time closes it for that calendar
    // day, and midnight opens it again without another look at the ranks.
    agree(22059, R"({"ProsperityRankWorshipTime": "2026-05-01 12:00:00"})");
    EXPECT_FALSE(loveRankMod().isWorshiped());
    setNow("2026-05-02 00:00:00");
    EXPECT_TRUE(loveRankMod().isWorshiped());
}
