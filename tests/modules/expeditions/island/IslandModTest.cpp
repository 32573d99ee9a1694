/*
 * Checks the island's central records: the stage told by the clock, what a sync or a reply may
 * change, which awards are paid, and the red dots. A record is put in place, a server message is
 * played and the result read back. Many cases turn on the ActivityId: a message for 31 updates the
 * event in hand, while one for 32 begins another, even with a request still unanswered.
 */
#include "modules/expeditions/island/IslandMod.h"
#include "IslandFixture.h"
#include "enum/ISLAND.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/island/IslandSceneMod.h"
#include "modules/expeditions/island/gains.h"
#include "modules/expeditions/island/names.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/social/chat/channels.h"

using IslandModTest = IslandFixture;

TEST_F(IslandModTest, DrawsItsRosterBeforeItFirstOpens) {
    using namespace ISLAND::ACTIVITY_STAGE;
    using namespace ISLAND::SPEC_STAGE;
    struct Case {
        const char* now;
        int stage;
        std::int64_t left;
        int special;
    };
    // The hour before the first opening is for the roster, so at 08:00 there are 3600 seconds left
    // until 09:00 and at 09:30 there are 1800 until 10:00. Later days have no such hour. Opening
    // time itself still counts as closed with 0 left, whereas the end of the event, midnight on
    // May 4, already belongs to the award stage. At 23:00 the 39600 seconds are the 11 hours to
    // the next opening.
    for (auto [now, stage, left, special] : {Case{"2026-04-30 23:59:59", NOT_ACTIVITY, 0, NOT_SPEC_ACT},
             Case{"2026-05-01 08:00:00", BEFORE_LIST, 3600, NOT_SPEC_ACT},
             Case{"2026-05-01 09:30:00", IN_LIST, 1800, NOT_SPEC_ACT},
             Case{"2026-05-02 09:00:00", DAILY_CLOSE, 3600, REFRESH_DATA},
             Case{"2026-05-02 10:00:00", DAILY_CLOSE, 0, NOT_SPEC_ACT},
             Case{"2026-05-02 21:57:00", DAILY_OPEN, 180, ASK_BOSS_AWARD},
             Case{"2026-05-02 23:00:00", DAILY_CLOSE, 39600, NOT_SPEC_ACT},
             Case{"2026-05-04 00:00:00", AWARD, 86400, NOT_SPEC_ACT},
             Case{"2026-05-05 00:00:00", NOT_ACTIVITY, 0, NOT_SPEC_ACT}}) {
        setNow(now);
        const IslandMod::Stage seen = islandMod().getIslandStage();
        EXPECT_EQ(seen.stage, stage) << now;
        EXPECT_EQ(seen.left, left) << now;
        EXPECT_EQ(seen.special, special) << now;
    }
}

TEST_F(IslandModTest, RecordsFollowTheServer) {
    islandMod().setThisActivityData("seen", 1);
    // The same ActivityId keeps the notes and the roster place, even against an explicit false.
    islandMod().syncIslandData({{"ActivityId", 31}, {"IsOnRoster", false}, {"ShowRed", 1}});
    EXPECT_TRUE(islandMod().getIslandActivityData()["IsOnRoster"]) << "who is on the roster stays on it";
    // The rank came in at login as FinalRank.
    EXPECT_EQ(islandMod().getIslandRoleData()["Rank"], 3);
    EXPECT_TRUE(islandMod().getThisActivityData("seen"));
    // An empty block means that there is no event any more.
    islandMod().syncIslandData({});
    EXPECT_FALSE(islandMod().checkActivityExist());
}

TEST_F(IslandModTest, AnotherEventBeginsWithEmptyRecordsAndItsOwnPushGroups) {
    setTable("ConfigEnvSet", R"({"CrossIslandNoAlliesTempNo": 99})");
    // The handle returned here is a temporary one, so a count above 1 means that someone else
    // holds the label too. Asking does not keep a label alive.
    const auto isWanted = [](const Value& label) { return pushMod().addPushLabel(label).use_count() > 1; };
    const auto sync = [this](const Value& block) {
        updateTaskMod().compulsorySyncGameData(10053);
        answer(10053, {{"Stat", 0}, {"CrossIslandActivity", block}});
    };
    // AlliesNo equals the configured 99, which marks a temporary group. Its push label and its
    // chat key are both AlliesId and CountryId joined, "temp_4".
    sync({{"ActivityId", 31}, {"AlliesNo", 99}, {"AlliesId", "temp"}, {"CountryId", 4}});
    hold(R"({"PersonHasAward": 2})");
    islandMod().setThisActivityData("seen", 1);
    EXPECT_TRUE(isWanted(31) && isWanted("temp_4"));
    EXPECT_EQ(island::getRoleAlliesStatus(), island::inTemporaryGroup);
    EXPECT_EQ(chat::Memberships::now().island.key(), "temp_4");
    // The end of the event must release both labels and the chat channel.
    sync(Value::table());
    EXPECT_FALSE(isWanted(31) || isWanted("temp_4") || chat::Memberships::now().island.key());

    sync({{"ActivityId", 32}, {"AlliesNo", 5}, {"AlliesId", 8}, {"CountryId", 4}});
    EXPECT_FALSE(own()["PersonHasAward"] || activity()["IsOnRoster"]);
    EXPECT_TRUE(isWanted(32));
    // The new block does not put the player on the roster, and no label is taken for its group
    // 8_4.
    EXPECT_FALSE(isWanted(31) || isWanted("temp_4") || isWanted("8_4"));
    EXPECT_EQ(island::getRoleAlliesStatus(), island::withoutCountry);
    islandMod().setThisActivityData("greeted", 1);
    islandMod().setThisActivityData("rules", 1);
    // Notes are filed by role and then by event. "seen", written under event 31, is gone.
    EXPECT_TRUE(same(archiveMod().getLocalData()["Island_Data"], R"({"7": {"32": {"greeted": 1, "rules": 1}}})"));
}

TEST_F(IslandModTest, OnlyMainDataThatHaveComeResetTheScene) {
    setTable("TcCommonVitCfg", R"([{"VitType": 7, "VitId": 1, "InitVit": 25}])");
    hold(R"({"SceneId": 2, "DebrisData": {"1": 4}, "RedDict": {"MarkRed": true}})");
    islandMod().getIslandMainData();
    // A refused request must leave the scene and the dots as they were.
    answer(19301, {{"Stat", 1}, {"Info", "Busy"}});
    EXPECT_TRUE(own()["SceneId"] == 2 && own()["RedDict"]["MarkRed"]);

    islandMod().getIslandMainData();
    agree(19301, R"({"IsOnRoster": false, "Score": 40, "IsBossAward": true})");
    // The reply has no VitData, so vitality starts from InitVit, 25 of 25.
    EXPECT_TRUE(same(own()["VitData"], R"({"Remaining": 25, "MaxRounds": 25})"));
    // The scene goes back to 1 and the score is taken over, while the rank and the roster place
    // outlive a reply that leaves out the one and denies the other.
    EXPECT_TRUE(own()["SceneId"] == 1 && own()["Score"] == 40 && own()["Rank"] == 3 && activity()["IsOnRoster"]);
    EXPECT_EQ(own()["RedDict"].size() + own()["DebrisData"].size(), 0);
    // The reply's IsBossAward is followed at once by a request of its own.
    EXPECT_TRUE(isAsked(19327));
}

TEST_F(IslandModTest, AFindersAwardsAreSavedOnce) {
    islandMod().getIslandMainData();
    agree(19301,
        R"({"TreasureFindAward": {"ResAwardList": [[200, 0, 5]], "IsRefreshSeason": true, "SeasonAwardList": [[200, 0, 2]]}})");
    islandSceneMod().getIslandSecondData({});
    // Neither this reply nor the next tells of an award, so the 7 silver already paid must not be
    // paid again from the records.
    agree(19302, R"({"IslandRoleRecord": {"Gem": 1}})");
    islandMod().getIslandMainData();
    agree(19301);
    EXPECT_EQ(silver(), 7);
    // The same award told twice is paid once: 7 + 3 = 10, not 13.
    for (int twice = 0; twice < 2; twice++) {
        islandSceneMod().getIslandSecondData({});
        agree(19302, R"({"IslandRoleRecord": {"TreasureFindAward": {"ResAwardList": [[200, 0, 3]]}}})");
    }
    EXPECT_EQ(silver(), 10);
}

TEST_F(IslandModTest, AFinderIsPaidAlikeByALateReply) {
    const struct {
        const char* reply;
        int paid;
    } cases[] = {
        {R"({"TreasureFindAward": {"ResAwardList": [[200, 0, 5]], "IsRefreshSeason": true, "SeasonAwardList": [[200, 0, 2]]}})",
            7},
        {R"({"TreasureFindAward": {"ResAwardList": [[200, 0, 5]], "SeasonAwardList": [[200, 0, 2]]}})", 5},
        {R"({"TreasureFindAward": {"ResAwardList": [[200, 0, 5]]},
            "IslandRoleRecord": {"TreasureFindAward": {"ResAwardList": [[200, 0, 5]]}}})",
            5}};
    // The season's award is paid only with IsRefreshSeason, so 5 + 2 makes 7 in the first case and
    // 5 in the second. The third reply tells one award in two places and pays it once.
    for (const auto& [reply, paid] : cases)
        for (const bool isLate : {false, true}) {
            loginToEvent();
            islandMod().getIslandMainData();
            // Another event begins between the request and its reply; the finder must still get
            // the same sum.
            if (isLate) islandMod().syncIslandData({{"ActivityId", 32}});
            agree(19301, reply);
            EXPECT_EQ(silver(), paid) << isLate << reply;
        }
}

TEST_F(IslandModTest, WhatALateReplyTellsAgainOfAFindersAwardsIsNotPaidTwice) {
    const char* found = R"({"IslandRoleRecord": {"TreasureFindAward": {"ResAwardList": [[200, 0, 3]]}}})";
    for (const bool isPaid : {false, true}) {
        loginToEvent();
        islandSceneMod().getIslandSecondData({});
        // The comma puts both calls under the if: the first request is answered and paid, and a
        // second one is left open for the late reply below.
        if (isPaid) agree(19302, found), islandSceneMod().getIslandSecondData({});
        islandMod().syncIslandData({{"ActivityId", 32}});
        agree(19302, found);
        EXPECT_EQ(silver(), 3) << isPaid;
    }
}

TEST_F(IslandModTest, AMoveCallsBackBeforeItTellsOfVitalityAndRank) {
    Heard heard({"island_role_vit_flash", "update_island_role_bar_info_num", "update_island_item_use_count"});
    Value rankSeen;
    // The callback notes the rank at the moment it runs. It must still see 3, although the same
    // reply brings 1.
    islandSceneMod().buyIslandVit(island::forGold, [&](const Value&) { rankSeen = own()["Rank"]; });
    const Value sent = agree(
        19354, R"({"Rank": 1, "VitData": {"Remaining": 9}, "VitBuyStat": [1], "RemainItemList": [{"GameGold": 60}]})");
    EXPECT_TRUE(same(sent, R"({"ActionId": 19354, "ActivityId": 31, "VitId": 2})"));
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"update_island_item_use_count", "island_role_vit_flash",
                                "update_island_role_bar_info_num"}));
    EXPECT_TRUE(rankSeen == 3 && own()["Rank"] == 1 && own()["VitBuyCountStat"][1] == 1);

    // The first entry is of type 203 and has no GameGold, and the second is not looked at, so the
    // gold stays at 60.
    islandMod().takeIslandReply(
        Value::parse(R"({"RemainItemList": [{"ItemType": 203, "ItemId": 0, "Count": 1}, {"GameGold": 2}]})"));
    EXPECT_EQ(roleMod().getResource("Golds"), 60) << "only the first entry counts, and gold only by its own name";
}

TEST_F(IslandModTest, TheHubsDotSumsUpWhatWaits) {
    setTable("TcCrossIslandScene",
        R"([{"SceneId": 2, "NeedDebrisId": 1, "NeedDebrisCount": 3, "NeedItemList": [[3, 9002, 1]]}])");
    const struct {
        const char *now, *fields;
        bool isRed;
    } cases[] = {{"2026-05-02 12:00:00", R"({"VitData": {"Remaining": 29}, "HasRedDefeat": 1})", false},
        {"2026-05-02 12:00:00", R"({"VitData": {"Remaining": 30}})", true},
        {"2026-05-02 23:00:00", R"({"VitData": {"Remaining": 30}, "DebrisData": {"1": 3}})", false},
        {"2026-05-02 12:00:00", R"({"DebrisData": {"1": 3}})", true},
        {"2026-05-02 23:00:00", R"({"RedDict": {"RedeemRed": true}})", true}, {"2026-05-04 12:00:00", "{}", true},
        {"2026-05-04 12:00:00", R"({"PersonHasAward": 2})", false}};
    for (const auto& [now, fields, isRed] : cases) {
        loginToEvent();
        // Rank 3 from the login falls into the second range, so there is something to claim once
        // the award stage begins.
        islandMod().syncIslandData(Value::parse(R"({"ActivityId": 31, "RangeList": [[1, 1], [2, 3]]})"));
        setNow(now);
        hold(fields);
        // The hub reads what this call works out, so it has to come after the clock and the
        // records are set.
        islandMod().setMainRedPointWithBtn();
        EXPECT_EQ(CrossSetMod::checkCrossSetRedStatus(), isRed) << now << fields;
    }
    islandMod().syncIslandData({{"ActivityId", 32}, {"ShowRed", true}});
    hold(R"({"RedDict": {"ActiveRed": true}})");
    islandMod().setMainRedPointWithBtn();
    EXPECT_FALSE(islandMod().getRedPointStatus("main_red")) << "off the roster";
}

TEST_F(IslandModTest, GainsStandBeforeItemsInAListOfTheirOwn) {
    const Value items = Value::parse("[[200, 0, 1], [201, 0, 1]]");
    // Gains come in the order of their SpecType, not in the order given, and the one of zero is
    // left out.
    EXPECT_TRUE(same(island::dealWithAwardData({{"AddScore", 5}, {"AddGem", 2}, {"AddAlliesScore", 0}}, items),
        R"([{"SpecType": 2, "Count": 2}, {"SpecType": 4, "Count": 5}, [200, 0, 1], [201, 0, 1]])"));
    // A Value shares its contents when handed on, so adding the gains to the list itself would
    // change the caller's.
    EXPECT_EQ(items.size(), 2);
}

TEST_F(IslandModTest, ALivingTargetNeverShowsNoHealth) {
    const struct {
        int hp, maxHp;
        const char* text;
    } cases[] = {{1, 1000000, "0.01%"}, {0, 100, "0.00%"}, {1, 3, "33.33%"}, {5, 0, "0.00%"}};
    for (const auto& [hp, maxHp, text] : cases) EXPECT_EQ(island::getBloodPercentTxt(hp, maxHp), text);
    islandMod().getIslandStage();
    // The hour matches the roster stage, the one before the daily opening at 10:00.
    EXPECT_EQ(island::getIslandGenerationTime(), "09:00-10:00");
}
