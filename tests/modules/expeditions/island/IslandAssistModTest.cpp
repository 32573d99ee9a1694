/*
 * Checks how calls for help, their awards and the ransom of captured ministers run on the island.
 * Two groups of cases feed entries straight to the status functions; the others call a module,
 * answer the pending action number and look at the role data, the boxes on screen and the
 * callbacks. Gains are booked when the reply arrives, while boxes and end callbacks follow as the
 * player closes one box after another. closeBox therefore drives the second half of many tests,
 * and agree returns the request that was sent.
 */
#include "modules/expeditions/island/IslandAssistMod.h"

#include "IslandFixture.h"
#include "modules/expeditions/island/IslandCaptiveMod.h"
#include "modules/expeditions/island/assistEntries.h"

using IslandAssistModTest = IslandFixture;

namespace {
// Reduces a list to one field in its given order, so that a single comparison checks both the
// content and the sorting.
Value idsOf(const Value& entries, const char* field) {
    const Value ids = Value::table();
    for (const Value& entry : entries.items()) ids.push(entry[field]);
    return ids;
}
}

TEST_F(IslandAssistModTest, ACallForHelpIsJudgedByItsTarget) {
    using Status = island::AssistStatus;
    // A rival's health is taken from SelectPvpDict under DefenseRoleGuid: 0 there means killed,
    // although AffairContent still says 9. Ten assists close a call of type 8 to others, leave one
    // of type 1 open, and keep the player's own call waiting. A kill by the player himself is
    // never claimable.
    const std::pair<const char*, Status> cases[] = {
        {R"({"isSelf": true, "AffairContent": {"Hp": 0}})", Status::claimable},
        {R"({"isSelf": true, "IsKill": 1, "HasAward": 1})", Status::claimed},
        {R"({"isSelf": true, "IsKill": 1, "SelfKill": true})", Status::killed},
        {R"({"AffairType": 8, "PvpCfgId": 2, "DefenseRoleGuid": 5, "SelectPvpDict": {"5": {"Hp": 0}}, "AffairContent": {"Hp": 9}})",
            Status::killed},
        {R"({"AffairType": 8, "AssistCount": 10})", Status::closed},
        {R"({"AffairType": 1, "AssistCount": 10})", Status::open},
        {R"({"AffairType": 8, "AssistCount": 10, "isSelf": true})", Status::waiting},
        {R"({"IsMark": 2})", Status::closed}, {R"({"AffairStatus": 3})", Status::closed}};
    for (const auto& [entry, status] : cases)
        EXPECT_EQ(island::judgeAssistStatus(Value::parse(entry)), status) << entry;
}

TEST_F(IslandAssistModTest, HavingPleadedBeatsEveryOtherStatus) {
    using Status = island::RedemptionStatus;
    setTable("ConfigEnvSet", R"({"CrossIslandAssistRedemptionCount": 2})");
    // The first matching rule wins, so an entry that already has the player among its helpers is
    // helped even when CaptureStatus 3 would make it redeemed. The two empty assists match nobody
    // but still count towards the limit of 2.
    const std::pair<const char*, Status> cases[] = {
        {R"({"CaptureStatus": 3, "AssistInfoList": [{"RoleGuid": 7}]})", Status::helped},
        {R"({"CaptureStatus": 3, "isSelf": true})", Status::redeemed},
        {R"({"CaptureStatus": 1, "AssistInfoList": [{}, {}]})", Status::full},
        {R"({"failure": true, "isSelf": true})", Status::own}, {R"({"CaptureStatus": 1})", Status::open},
        {R"({"CaptureStatus": 2})", Status::none}};
    for (const auto& [entry, status] : cases)
        EXPECT_EQ(island::judgeRedempAssistStatus(Value::parse(entry)), status) << entry;
}

TEST_F(IslandAssistModTest, TheListPutsEndedCallsFirstAndKeepsOneCursor) {
    Value list;
    islandAssistMod().getIsLandHelfListData(1, [&](Value entries) { list = entries; });
    // Status outranks time: call 1 has an award to claim and comes before call 2, which ended
    // later but was the player's own kill. Then follows his open call 3, and the call of another
    // player comes last.
    agree(19312, R"({"LastMarkTime": "t1", "OtherAssistList": [{"AffairId": 4}], "SelfAssistList": [
        {"AffairId": 3, "MarkTime": "2026-05-01 10:00:00"}, {"AffairId": 2, "IsKill": 1, "SelfKill": true, "HasAward": 0, "MarkTime": "2026-05-01 11:30:00"},
        {"AffairId": 1, "IsKill": 1, "HasAward": 0, "MarkTime": "2026-05-01 11:00:00"}]})");
    EXPECT_TRUE(same(idsOf(list, "AffairId"), "[1, 2, 3, 4]"));
    IslandAssistMod::setIslandAssistRed();
    EXPECT_TRUE(islandMod().getRedPointStatus("assist_btn_red"));
    islandAssistMod().getAssistAward(1, {});
    agree(19314);
    IslandAssistMod::setIslandAssistRed();
    EXPECT_FALSE(islandMod().getRedPointStatus("assist_btn_red")) << "what the player killed himself earns nothing";

    // Returns the cursor that was sent, not the t2 in the reply. There is one cursor for all
    // types, and asking for a different type drops it: type 1 sends t1, type 8 sends none, and
    // going back to type 1 starts afresh.
    const auto cursorOf = [this](int type) {
        islandAssistMod().getIsLandHelfListData(type, {});
        return agree(19312, R"({"LastMarkTime": "t2"})")["LastMarkTime"];
    };
    EXPECT_EQ(cursorOf(1), "t1");
    EXPECT_FALSE(cursorOf(8));
    EXPECT_FALSE(cursorOf(1));

    const island::AssistLayout layout = island::getHelpWarListPosY(list, island::Sections::both);
    // Rows are 116 apart, with 20 more where the other players' calls begin: 80, 196, 312, then
    // 312 + 136 = 448.
    EXPECT_EQ(layout.rowY, (std::vector{80, 196, 312, 448}));
    EXPECT_TRUE(layout.firstOwn == 1 && layout.firstOther == 4);
}

TEST_F(IslandAssistModTest, HelpEndsWithThanksOnlyIfItHasWonSomething) {
    std::vector<std::string> told;
    // Both listeners write into one list, so the order of failures and endings can be checked
    // across several assists.
    const IslandAssistMod::Assist assist{.affairId = "a",
        .nickName = "Mio",
        .endListener = [&](Value) { told.push_back("end"); },
        .failLitener = [&](Value status) { told.push_back(status.text()); }};
    // Status 4 and 3 end in a toast and the fail listener, with no box. The third reply opens the
    // fight but brings no gain, so closing its box must not lead to the thanks.
    for (const char* reply :
        {R"({"AffairStatus": 4})", R"({"AffairStatus": 3})", R"({"AffairRecord": {"AffairType": 1}})"}) {
        islandAssistMod().assistAtk(assist);
        agree(19310, reply);
    }
    EXPECT_EQ(toasts(),
        (std::vector<std::string>{"This enemy is no longer there.", "Nobody needs your help here any more."}));
    EXPECT_TRUE(shows("damage"));
    closeBox();
    EXPECT_FALSE(shows("damage"));

    islandAssistMod().assistAtk(assist);
    agree(19310, R"({"AffairRecord": {"AffairType": 1}, "Damage": 1200, "AddGem": 2})");
    closeBox();
    EXPECT_TRUE(shows("1,200 damage for Mio"));
    closeBox();
    EXPECT_EQ(told, (std::vector<std::string>{"4", "3", "end"}));

    // This reply has no AffairRecord, so the module falls back on the affair it still holds. The
    // damage must come from the new reply all the same: 70, not 1,200.
    islandAssistMod().assistAtk(assist);
    agree(19310, R"({"Damage": 70, "AddGem": 2})");
    closeBox();
    EXPECT_TRUE(shows("70 damage for Mio")) << "not that of the affair that is still in hand";
}

TEST_F(IslandAssistModTest, WhatAlliesHaveWonCountsOnceAndBeforeItsShow) {
    int ended = 0;
    islandAssistMod().getAssistAward("a", [&] { ended++; });
    agree(19314, R"({"DefeatAward": {"ItemAwardList": [[200, 0, 4]], "AddDebrisId": 1, "AddDebrisCount": 2}})");
    // Everything is booked while the box is still open, so a player who leaves early loses
    // nothing.
    EXPECT_TRUE(silver() == 4 && own()["DebrisData"][1] == 2 && ended == 0);

    islandAssistMod().getAssistAward("b", [&] { ended++; });
    // The role record already contains the new debris: 2 + 1 = 3. Adding AddDebrisCount on top
    // would give 4. Silver is not part of the record and is added as usual.
    agree(19314, R"({"IslandRoleRecord": {"DebrisData": {"1": 3}}, "CaptureData": {"MinisterId": 5},
        "AffairRecord": {"AffairType": 8, "PvpCfgId": 2, "SelectPvpDict": {"9": {"NickName": "Hao"}}, "AffairContent": {"AssistInfo": [{}]}},
        "DefeatAward": {"ItemAwardList": [[200, 0, 4]], "AddDebrisId": 1, "AddDebrisCount": 1}})");
    EXPECT_TRUE(silver() == 8 && own()["DebrisData"][1] == 3);
    closeBox();
    EXPECT_TRUE(shows("Hao"));
    closeBox();
    EXPECT_EQ(ended, 0);
    closeBox();
    EXPECT_TRUE(ended == 1 && silver() == 8);
}

TEST_F(IslandAssistModTest, ARedeemedMinisterLeavesTheListsAfterTheCallback) {
    // Adding the same capture twice must leave one entry; heldThen == 1 further down depends on
    // it.
    for (int twice = 0; twice < 2; twice++) IslandCaptiveMod::addRoleCaptureMinister(5, "g");
    Value list;
    islandCaptiveMod().getIsLanRedemData([&](Value captives) { list = captives; });
    agree(19340,
        R"({"RedeemList": [{"MinisterId": 3, "CaptureStatus": 1, "FightPower": 1}, {"MinisterId": 4, "CaptureStatus": 0, "FightPower": 9},
        {"MinisterId": 5, "CaptureStatus": 2, "FightPower": 1}]})");
    // Minister 5 leads through his CaptureStatus 2, although his power of 1 is far below the 9 of
    // minister 4.
    EXPECT_TRUE(same(idsOf(list, "MinisterId"), "[5, 4, 3]"));
    EXPECT_TRUE(own()["askHelpNum"] == 1 && own()["HasRedReport"] == 0);

    int heldThen = -1;
    const auto redeem = [&] {
        islandCaptiveMod().getIslandRedemptionWelcomeBack(
            {"g", 5}, IslandCaptiveMod::Ransom::silver, [&] { heldThen = own()["CaptureList"].size(); });
    };
    redeem();
    // The request itself succeeds, but RedemptionResStatus 1 means no ransom took place: a toast
    // appears, the callback stays uncalled and the item list is not applied.
    agree(19316, R"({"RedemptionResStatus": 1, "RemainItemList": [{"ItemType": 200, "Count": 1}]})");
    EXPECT_TRUE(heldThen == -1 && silver() == 0 && toasts().size() == 1);
    redeem();
    EXPECT_EQ(
        agree(19316,
            R"({"RedemptionResStatus": 0, "RemainItemList": [{"ItemType": 200, "Count": 70}]})")["RedemptionType"],
        2);
    // The callback still finds the minister in CaptureList, and only afterwards is he removed. A
    // caller may therefore read his entry while it runs.
    EXPECT_TRUE(heldThen == 1 && silver() == 70 && own()["CaptureList"].size() == 0 && own()["askHelpNum"] == 0);
    // The list handed out earlier shares its entries with the module, so it shows the new status
    // without being asked for again.
    EXPECT_EQ(list[1]["CaptureStatus"], 3);
}

TEST_F(IslandAssistModTest, PleasEndWithAPageWithoutOthers) {
    Value list;
    islandCaptiveMod().getIsLandRedempListData({}, [&](Value entries) { list = entries; });
    const Value sent = agree(19319,
        R"({"LastTs": 5, "SelfAssistList": [{"MinisterId": 2, "CaptureStatus": 1}, {"MinisterId": 1, "CaptureStatus": 2}]})");
    // The reply holds no pleas of others, so the cursor becomes "end" in spite of the LastTs of 5
    // it brought.
    EXPECT_TRUE(sent["LastTs"] == 0 && own()["LastTs"] == "end" && same(idsOf(list, "MinisterId"), "[1, 2]"));

    for (const auto& [status, reason] : {std::pair(1, 1), {3, 2}}) {
        int told = 0;
        islandCaptiveMod().getIslandHelpAssit("g", {}, [&](IslandCaptiveMod::TooLate why) { told = int(why); });
        answer(19318, {{"Stat", 0}, {"AssistStatus", 1}, {"CaptureStatus", status}});
        EXPECT_EQ(told, reason);
    }
}

TEST_F(IslandAssistModTest, OnlyAPageOfCaptivesThatHasComeCounts) {
    const auto ask = [](const Value& page = {}) { islandCaptiveMod().getIsLanCaptiveData(page, {}); };
    ask(1);
    agree(19342, R"({"CaptureList": [1, 2]})");
    ask();
    answer(19342, {{"Stat", 1}});
    ask();
    // The failed request before must not use up a page number: page 2 is asked for again.
    EXPECT_EQ(agree(19342, R"({"CaptureList": [3]})")["Page"], 2);
    ask();
    agree(19342);
    ask();
    // An answer without captives marks the end, and further calls send nothing until page 1 is
    // asked for. The key captureList, with a small c, is not the CaptureList of captured ministers
    // used above.
    EXPECT_TRUE(!isAsked(19342) && same(own()["captureList"], "[1, 2, 3]"));
    ask(1);
    agree(19342, R"({"CaptureList": [4]})");
    EXPECT_TRUE(same(own()["captureList"], "[4]"));
}
