/*
 * Steps a couple's feast, its guest room, the herald's chat line, the couple tasks and the medals
 * through their modules, with the server's part played by hand. Requests leave through the ask
 * methods, agree answers them by action number, and pushes go straight into the update methods.
 * Results are read back from shared module singletons, so the steps inside one test build on each
 * other and can't be reordered.
 */
#include "modules/social/love/LoveFeastMod.h"

#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/love/LoveFeastRoomMod.h"
#include "modules/social/love/LoveRedDotMod.h"
#include "modules/social/love/LoveTaskMod.h"
#include "modules/social/love/LoveTest.h"
#include "sdkManager/SdkManager.h"

using LoveFeastModTest = LoveTest;

TEST_F(LoveFeastModTest, AFeastGoesFromItsProposalToItsSettlement) {
    using namespace loveCfg::HOLD_FEAT_STATUS;
    LoveFeastMod& feasts = loveFeastMod();
    // The role in FirstRoleGuid is the one who proposed: at status 1, the player's own 7 makes
    // feast 2 read CANCEL, and the partner's 8 makes it read AGREE. Status 0 takes the proposal
    // back.
    const auto push = [&](int status, int by) {
        feasts.updateFeastRecord(
            {{"FeastRecord", {{"FeastId", "f"}, {"FeastCfgId", 2}, {"FeastStatus", status}, {"FirstRoleGuid", by}}}});
    };
    marry(R"({"FeastId": "f"})");
    feasts.updateFeastStatus();
    EXPECT_EQ(feasts.getFeastRecord().size(), 0);
    EXPECT_FALSE(feasts.getIsMyFeast()) << "the time for one has passed";
    push(1, 7);
    EXPECT_EQ(feasts.getFeastStatus(2).state, CANCEL);
    push(1, 8);
    EXPECT_EQ(feasts.getFeastStatus(2).state, AGREE);
    EXPECT_EQ(feasts.getFeastStatus(1).state, HOLD);
    push(0, 8);
    EXPECT_EQ(feasts.getFeastStatus(2).state, HOLD);

    feasts.askHoldFeast({{"FeastCfgId", 2}}, {});
    // RemainItemList states the balance left, so Golds becomes 40; GiftAwardList further down is a
    // gain, hence 40 + 5 = 45.
    agree(22019, R"({"RemainItemList": [[203, 0, 40]]})");
    EXPECT_EQ(roleMod().getResource("Golds"), 40);
    push(2, 7);
    EXPECT_EQ(feasts.getFeastStatus(1).state, ENTER);
    feasts.updateFeastStatus();
    EXPECT_EQ(feasts.getFeastStatus(2).state, SETTLEMENT);
    EXPECT_TRUE(loveRedDotMod().getLoveFeastRedDot());
    feasts.askSettlementFeast("f", {});
    agree(22026, R"({"GiftAwardList": [[203, 0, 5]]})");
    EXPECT_EQ(roleMod().getResource("Golds"), 45);
    EXPECT_FALSE(feasts.getIsMyFeast());
}

TEST_F(LoveFeastModTest, TheRoomKeepsOneRecordForEachGuestAndGift) {
    LoveFeastRoomMod& room = loveFeastRoomMod();
    // Guest (field 1) and gift (field 7) form the key. The third record therefore supersedes the
    // first, leaving heats of 30 and 40 in field 10.
    for (const char* record : {"[8,0,0,0,0,0,1,1,0,10]", "[8,0,0,0,0,0,2,1,0,30]", "[8,0,0,0,0,0,1,2,0,40]"})
        room.updateCelebrateData(Value::parse(record));
    EXPECT_TRUE(same(column(room.getCelebrateData(), 10), "[30, 40]"));
    room.askGiftFeast("f", 1, {});
    agree(22025);
    EXPECT_EQ(room.getHeatValue(), 40);
    EXPECT_EQ(room.getGiveGiftStat(1), 1);
    EXPECT_EQ(room.getAllGiveGiftStat(1), 0);
    for (int heat : {50, 60}) room.saveFeastCelebrateChatPushData({{"HeatValue", heat}});
    EXPECT_EQ(room.getNextFeastCelebrateChatData()["HeatValue"], 50);
}

TEST_F(LoveFeastModTest, TheHeraldNamesTheZonesAndTakesNoNameForAPlaceholder) {
    sdkManager().getServerInfo = [](const Value&) { return Value{{"name", "S12 Jade"}}; };
    setTable("TcCrossCoupleFeast", R"([{"FeastName": "Tea"}])");
    // The first nickname looks like a placeholder itself and must come out unchanged, not as 99.
    // Of the server name "S12 Jade", the part before the space becomes the zone tag.
    const std::string line = LoveFeastMod::getFeastChatMsg({{"FeastHeatValueInfo",
        {{"FirstRoleNickName", "#{heatValue}#"}, {"SecondRoleNickName", "Bo"}, {"HeatValue", 99}}}});
    for (const char* piece : {"The Tea of", "[S12]#{heatValue}#", "[S12]Bo", "heat of 99"})
        EXPECT_NE(line.find(piece), std::string::npos) << line;
}

TEST_F(LoveFeastModTest, EachTaskShowsItsNextStepAndClaimableOnesComeFirst) {
    setTable("TcCrossCoupleTask",
        R"([{"Id": 11, "TaskType": 1, "TaskId": 1, "Count": 1}, {"Id": 12, "TaskType": 1, "TaskId": 2, "Count": 2},
        {"Id": 21, "TaskType": 2, "TaskId": 1, "Count": 0},
        {"Id": 31, "TaskType": 3, "TaskId": 1, "Count": 1}, {"Id": 32, "TaskType": 3, "TaskId": 2, "Count": 5}])");
    // Task 32 has reached 5 of 5 and leads; 21, without progress, comes next; 12 is already
    // claimed and goes last. A Count of 0 doesn't make 21 claimable, as canClaim shows after 32 is
    // taken.
    loveTaskMod().askTaskFeast({});
    agree(22030, R"({"CommonProgress": {"1": 2, "3": 5}, "TaskStat": [11, 12, 31]})");
    const Value shown = loveTaskMod().getTcCrossCoupleTask();
    EXPECT_TRUE(same(column(shown, "Id"), "[32, 21, 12]"));
    EXPECT_FALSE(dataMod().getTcData("TcCrossCoupleTask")[1]["status"]);
    loveTaskMod().askReceiveTaskFeast(shown[1], {});
    EXPECT_EQ(agree(22031)["Index"], 32);
    EXPECT_FALSE(loveTaskMod().canClaim());
}

TEST_F(LoveFeastModTest, TheLastMedalIsWornFromTheThresholdBeforeIt) {
    setTable("TcCrossCoupleMedal", R"([{"MedalId": 9, "IntimacyNum": 10}, {"MedalId": 10, "IntimacyNum": 100},
        {"MedalId": 11, "IntimacyNum": 300}, {"MedalId": 12, "IntimacyNum": 600}])");
    // Both sides of 100 and 300 are tried. The star stays the same from 300 to 700, so passing
    // 600, the last medal's own IntimacyNum, changes nothing.
    for (const auto& [intimacy, star] : {std::pair(0, 4), {99, 4}, {100, 5}, {299, 5}, {300, 2}, {700, 2}})
        EXPECT_EQ(LoveTaskMod::getMedalId(intimacy)->star, star) << intimacy;
}
