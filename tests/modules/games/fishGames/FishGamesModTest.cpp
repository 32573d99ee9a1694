/*
 * Checks the fishing event itself: which stage the clock gives, how synced data and replies are
 * spread over the activity and role records, and how the player gets into the scene and onto a
 * map. The fixture logs in with event 31, and the tests move the clock, sync another event or
 * answer requests to bring about a change. Several of them guard the moment between a request and
 * its reply, when the event may have changed or the player may ask again.
 */
#include "enum/FISH_GAMES.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/games/fishGames/FishMapMod.h"
#include "modules/games/fishGames/FishingTest.h"
#include "modules/games/fishGames/tables.h"
#include "modules/player/item/ItemMod.h"

using namespace FISH_GAMES::ACTIVITY_STAGE;
using FishGamesModTest = FishingTest;

TEST_F(FishGamesModTest, TheHoursIncludeBothEndsAndTheEventOnlyItsStart) {
    struct Case {
        const char* now;
        int stage;
        std::int64_t left;
        bool isRefused, isFirstMorning = false;
    };
    // The daily hours count both ends, so 22:00:00 is still open with 0 seconds left. The event
    // and its award time are over at their very end. After closing, the time left runs to the next
    // opening: from 22:00:01 to 10:00:00 is 43199 seconds.
    for (const Case& at :
        {Case{"2026-04-30 23:59:59", END_ACTIVITY, 0, false}, Case{"2026-05-01 09:59:59", DAILY_CLOSE, 1, true, true},
            Case{"2026-05-01 10:00:00", DAILY_OPEN, 43200, false}, Case{"2026-05-01 22:00:00", DAILY_OPEN, 0, false},
            Case{"2026-05-01 22:00:01", DAILY_CLOSE, 43199, true}, Case{"2026-05-02 09:00:00", DAILY_CLOSE, 3600, true},
            Case{"2026-05-05 22:00:00", AWARD, 86400, true}, Case{"2026-05-06 22:00:00", END_ACTIVITY, 0, false}}) {
        SCOPED_TRACE(at.now);
        setNow(at.now);
        EXPECT_EQ(fishGamesMod().getCrossFishGamesStage().stage, at.stage);
        EXPECT_EQ(fishGamesMod().getCrossFishGamesStage().left, at.left);
        EXPECT_EQ(fishGamesMod().fishGamesGameOver(), at.isRefused);
        EXPECT_EQ(fishGamesMod().getActivityFirstDay(), at.isFirstMorning);
    }
    EXPECT_EQ(toasts().back(), "The waters are closed now.");
}

TEST_F(FishGamesModTest, ASyncMergesEndsOrBeginsAnew) {
    const auto sync = [](const Value& event) { fishGamesMod().syncFishGamesData(event); };
    setOwn(R"({"RechargeUnlockType":26})");
    fishGamesMod().setCrossFishGamesPopupLocalData("seen");
    // The same ActivityId means a merge: RechargeUnlockType stays. PersonRank is sorted into the
    // role record and must not remain in the activity.
    sync({{"ActivityId", 31}, {"PersonRank", 4}});
    EXPECT_TRUE(fishGamesMod().checkActivityExist());
    EXPECT_TRUE(same(own(), R"({"RechargeUnlockType":26,"PersonRank":4})"));
    EXPECT_FALSE(activity()["PersonRank"]);
    EXPECT_FALSE(fishGamesMod().getCrossFishGamesPopupLocalData("seen"));

    // An empty table ends the event. The red mark written right after it must not make the event
    // look alive again.
    sync(Value::table());
    fishGamesMod().setCrossFishSetBtnRed();
    EXPECT_FALSE(fishGamesMod().checkActivityExist()) << "though something was written into the record";

    // A new id starts with an empty role record, and the popup marked as seen for event 31 is due
    // again.
    sync(block(32));
    EXPECT_EQ(own().size(), 0);
    EXPECT_TRUE(fishGamesMod().getCrossFishGamesPopupLocalData("seen"));
}

TEST_F(FishGamesModTest, FieldsOfAReplyHoldOverItsBlocksAndReachTheSeason) {
    // Power and VitData come twice here. The outer ones win, whatever their place in the reply,
    // and an unknown field such as Stray is dropped.
    fishGamesMod().applyFishGamesReply(Value::parse(R"({"Power":3,"FishMapRole":{"Power":9,"CurScore":5},"Stray":1,
        "FishRole":{"ActivePersonScore":70,"VitData":{"Remaining":1,"MaxRounds":9}},"VitData":{"Remaining":3,"MaxRounds":10},
        "AlliesPersonMaxInfo":{"Best":8}})"));
    EXPECT_TRUE(same(picked(activity(), {"Power", "CurScore", "Stray", "AlliesPersonMaxInfo"}),
        R"({"Power":3,"CurScore":5,"AlliesPersonMaxInfo":{"Best":8}})"));
    // VitData is taken apart into Vit and MaxVit, and the allies' best values are copied into the
    // role record as well.
    EXPECT_TRUE(same(picked(own(), {"Vit", "MaxVit", "Best"}), R"({"Vit":3,"MaxVit":10,"Best":8})"));

    fishMapMod().getChooseMapData();
    // This outer score changes the role record to 80, while the season keeps the 70 it got from
    // the FishRole block.
    agree(21302, R"({"ActivePersonScore":80})");
    EXPECT_EQ(own()["ActivePersonScore"], 80);
    EXPECT_EQ(seasonMod().getSecondStageStatus(2031, "nowProgressValue"), 70);
}

TEST_F(FishGamesModTest, TheMainDataTakeItemsAwayAndBringTheLastTripsAwards) {
    itemMod().addItemNum(1, 5, 3);
    fishGamesMod().enterMainScene({});
    // In this reply RemainItemList takes items away: with 3 held, a Count of 2 leaves none. The
    // awards are booked and also kept as a list for the screen.
    agree(21301, R"({"RemainItemList":[{"ItemType":1,"ItemId":5,"Count":2}],"ClearMapAwardList":[[37,9331,6]]})");
    EXPECT_FALSE(itemMod().getItemInfo(1, 5));
    EXPECT_EQ(fishGames::getFishGamesItemActivityCount(9331), 6);
    EXPECT_EQ(fishGamesMod().getClearMapAwardList().size(), 1);

    Value reason;
    // With a failure callback the reason goes to the caller, and no toast is shown.
    fishGamesMod().enterMainScene({}, [&](const Value& info) { reason = info; });
    answer(21301, {{"Stat", 1}, {"Info", "Closed"}});
    EXPECT_EQ(reason, "Closed");
    EXPECT_TRUE(toasts().empty());
}

TEST_F(FishGamesModTest, MainDataThatCameTooLateDoNotEnterTheNextEvent) {
    bool hasFailed = false;
    itemMod().addItemNum(1, 5, 3);
    fishGamesMod().enterMainScene([](const Value&) { ADD_FAILURE(); }, [&](const Value&) { hasFailed = true; });
    // The event changes while the request is still open. Its reply then counts as a failure and
    // must not fill the new role record.
    fishGamesMod().syncFishGamesData(block(32));
    agree(21301, R"({"FishRole":{"PersonScore":5},"ClearMapAwardList":[[5,1,2]],
        "RemainItemList":[{"ItemType":1,"ItemId":5,"Count":0}]})");
    EXPECT_TRUE(hasFailed && !own()["PersonScore"]);
    // Items belong to the player and not to the event, so they are booked all the same: a Count of
    // 0 takes one of the 3, and the award adds 2.
    EXPECT_EQ(itemMod().getItemNum(1, 5), 2);
    EXPECT_EQ(itemMod().getItemNum(5, 1), 2);
}

TEST_F(FishGamesModTest, AnEntryThatFailsCanBeTriedAgainButNotMeanwhile) {
    // The second round shows that a failure releases the lock that the first call took.
    for (int attempt = 0; attempt < 2; attempt++) {
        fishGamesMod().enterCrossFishGamesScene([] { ADD_FAILURE(); });
        // This call comes while the first is under way and must not send a second request for the
        // tables. The main data are asked for only after the tables have come.
        fishGamesMod().enterCrossFishGamesScene();
        agree(21318);
        EXPECT_FALSE(isAsked(21318));
        answer(21301, {{"Stat", 1}, {"Info", "Closed"}});
    }
    EXPECT_EQ(toasts().back(), "Closed");
}

TEST_F(FishGamesModTest, MapsAreListedByWhetherTheyCanBeEntered) {
    setTable("TcCrossFishMapType", R"([{"MapId":1,"MapType":0},{"MapId":2,"MapType":1},{"MapId":3,"MapType":2},
        {"MapId":4,"MapType":2},{"MapId":5,"MapType":2},{"MapId":6,"MapType":0},{"MapId":10,"MapType":0},{"MapId":7,"MapType":0}])");
    // The two periods meet at noon, so one map's time has just ended when another's begins.
    const Value now = Value::parse(R"({"OpenDay":[["2026-05-01 12:00:00","2026-05-02 00:00:00"]]})"),
                past = Value::parse(R"({"OpenDay":[["2026-05-01 00:00:00","2026-05-01 12:00:00"]]})");
    setActivity(R"({"CurHookElement":["a",[1,1],2]})");
    fishMapMod().getChooseMapData();
    answer(21302,
        {{"Stat", 0}, {"ActivePersonScore", 999}, {"RoleMapIdList", Value::list({3, 7})},
            {"OpenMapDict", {{"1", past}, {"2", now}, {"3", past}, {"4", past}, {"5", {{"OpenDay", Value::table()}}},
                                {"6", Value::table()}, {"7", now}, {"10", now}}}});
    // The status decides the order, and among equals the higher id comes first, compared as a
    // number: 10 stands before 7. Map 6 has no OpenDay and is left out. Maps 3 and 7 get status 2
    // through RoleMapIdList, even though the time of map 3 is past.
    EXPECT_EQ(column(fishMapMod().getFishGamesOpenMapDict(), "MapId"), R"(["10","7","3","2","4","5","1"])");
    EXPECT_EQ(column(fishMapMod().getFishGamesOpenMapDict(), "mapStatus"), R"([1,2,2,3,4,5,"-"])");
    EXPECT_EQ(fishMapMod().getFishGamesOpenMapDict(2)["openId"], 2);
    // Asking for the maps also drops the element that was on the hook.
    EXPECT_FALSE(activity()["CurHookElement"]);

    EXPECT_EQ(fishGames::getFishGamesNeedCheatNum(), 1);
    // The MapId may come as text and still has to find its map.
    setActivity(R"({"MapId":"2"})");
    EXPECT_EQ(fishGames::getFishGamesNeedCheatNum(), 5);
}

TEST_F(FishGamesModTest, OpenDaysAreToldInShort) {
    const auto told = [](const char* days) { return FishMapMod::getFishGameMapShowTime(Value::parse(days)); };
    EXPECT_EQ(told("[]").text, "");
    EXPECT_TRUE(told(R"([["2026-05-01 10:00:00","2026-05-01 22:00:00"]])").isOneDay);
    EXPECT_EQ(told(R"([["2026-05-01 10:00:00","2026-05-03 22:00:00"]])").text, "5/1 -5/3 ");
    // Of several single days only the first two are told.
    EXPECT_EQ(told(R"([["2026-05-01 10:00:00"],["2026-05-03 10:00:00"],["2026-05-05 10:00:00"]])").text, "5/1 、5/3 ");
}

TEST_F(FishGamesModTest, AStageIsWonAtItsTargetAndTheLastOneClearsTheMap) {
    using Result = FishMapMod::StageResult;
    // The target itself is enough: 49 misses 50, and 50 wins. Stage 2 has the highest number in
    // the table for map 1, so winning it clears the map.
    for (const auto& [standing, outcome] :
        {std::pair(R"({"CurScore":49})", Result::targetMissed), std::pair(R"({"CurScore":50})", Result::stageWon),
            std::pair(R"({"StageId":2,"CurScore":90})", Result::mapCleared)}) {
        setActivity(standing);
        EXPECT_EQ(fishMapMod().getFishGamesGameOverStatus().outcome, outcome) << standing;
    }

    Value reply;
    fishMapMod().getFishGamesGamesOver([&](const Value& given) { reply = given; });
    // Kinds with a count of 0 are left out. For the allies the second number of the pair is the
    // one that counts, so 3 disappears and 4 is shown with 5. The map and stage awards are both
    // booked, 1 + 2 = 3 coins.
    agree(21317, R"({"OwnHookDict":{"1":2,"2":0},"AlliesHookDict":{"3":[9,0],"4":[0,5]},
        "PassMapAwardList":[[37,9331,1]],"StageAwardList":[[37,9331,2]]})");
    EXPECT_TRUE(same(reply["newOwnHookDict"], "[[1,2]]"));
    EXPECT_TRUE(same(reply["newAlliesHookDict"], "[[4,5]]"));
    EXPECT_EQ(fishGames::getFishGamesItemActivityCount(9331), 3);
}

TEST_F(FishGamesModTest, PurchasesForMoneyReachItsRecords) {
    Heard heard{"update_cross_fish_cash_gift_Limit"};
    // The keys arrive as text but are read as numbers below.
    deliver(R"({"Stat":28,"ShopBuyStat":{"2":{"3":1}},"AwardList":[{"ItemType":37,"ItemId":9011,"Count":5}]})");
    EXPECT_EQ(activity()["ShopBuyStat"][2][3], 1);
    EXPECT_EQ(fishGames::getFishGamesItemActivityCount(9011), 5);
    EXPECT_EQ(heard.take().size(), 1u);
    deliver(R"({"Stat":5,"RechargeUnlock":{"UnlockId":26}})");
    EXPECT_EQ(own()["RechargeUnlockType"], 26);
}
