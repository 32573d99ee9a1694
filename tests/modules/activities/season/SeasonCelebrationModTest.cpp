/*
 * Tests the celebration of a season and the packets and chat that go with it. The fixture joins,
 * enters a season with a running celebration and answers the request for its details; from that
 * reply come the award states, the king and the packets. Claims, openings, sendings and pushed
 * messages then change this state, and the tests read it back through the two modules, the
 * resources or the chat. Chat messages are queued even without a visit to the celebration.
 */
#include "modules/activities/season/SeasonCelebrationMod.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/season/SeasonRedPacketMod.h"
#include "modules/activities/season/SeasonTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/chat/openedGifts.h"

namespace {
class SeasonCelebrationModTest : public SeasonTest {
protected:
    // Starts over with a new join, so it can be called repeatedly within one test. Packet 1 has no
    // limit on sending; packet 3 can be sent five times and refers to box 8, which holds ten
    // shares. The tables are set before the request so that the reply can be read against them.
    Value celebrate(const char* reply = "{}") {
        join();
        setTable("TcCrossSeasonCelebrationRed",
            R"([{"RedId":1,"LimitCount":0},{"RedId":3,"LimitCount":5,"RedTable":"TcRedBoxCfg","RedCfgId":8}])");
        setTable("TcRedBoxCfg", R"([{"RedBoxId":8,"RedBoxNum":10}])");
        enterSeason(R"({"CurrentCelebration":{"CelebrateId":"c","SeasonId":2,"EndTime":"2026-05-01 12:00:01"}})");
        celebration.getSeasonFireworksCelebrationData();
        return agree(19740, reply);
    }
    SeasonCelebrationMod& celebration = seasonCelebrationMod();
    SeasonRedPacketMod& packets = seasonRedPacketMod();
};
}

TEST_F(SeasonCelebrationModTest, APlayerBelowTheLevelIsToldWhichHeNeeds) {
    join(running, 14);
    setTable("TcRoleUpgrade", R"([{"Lv":14,"Name":"Earl"},{"Lv":15,"Name":"Duke"},{"Lv":16,"Name":"King"}])");
    celebration.getSeasonFireworksCelebrationData();
    // The name is looked up for level 15, the one required, not for the player's own level 14.
    EXPECT_EQ(toasts(), std::vector<std::string>{"Reach Duke to join the celebration."});
}

TEST_F(SeasonCelebrationModTest, TheDotStaysUntilBothAwardsAreTaken) {
    const Value sent = celebrate(R"({"CartoonAwardStatus":1,"CelebrateAwardStatus":1,"CartoonLimit":9})");
    // The request carries SeasonId 2 from the celebration, whereas the claim of the parade award
    // further down sends 3.
    EXPECT_TRUE(same(picked(sent, {"SeasonId", "CelebrateId"}), R"({"SeasonId":2,"CelebrateId":"c"})"));
    EXPECT_FALSE(celebration.getSeasonCelebrateEndFlag(true));
    EXPECT_TRUE(celebration.getSeasonCelebrateEndFlag());

    celebration.getSeasonParadeAward();
    EXPECT_EQ(agree(19742, R"({"CartoonAwardStatus":2,"AwardList":[[203,0,1]]})")["SeasonId"], 3);
    // The dot is worked out by this call, so it comes after each claim. A status of 1 still waits
    // and 2 is taken: after the first claim the other award keeps the dot lit.
    celebration.setSeasonCelebrateRed();
    EXPECT_EQ(seasonMod().getSeasonRedData("CelebrateRed"), true);
    celebration.getSeasonFireworksCelebrateAward();
    agree(19741, R"({"CelebrateAwardStatus":2,"AwardList":[[203,0,10]]})");
    celebration.setSeasonCelebrateRed();
    EXPECT_EQ(seasonMod().getSeasonRedData("CelebrateRed"), false);
    EXPECT_EQ(roleMod().getResource("Golds"), 11);

    celebration.getSeasonFireworksCelebrationData();
    // This reply has no CartoonLimit, and the time is then 20 instead of the 9 received earlier.
    agree(19740);
    EXPECT_EQ(celebration.getSeasonParadeLastTime(), 20);
}

TEST_F(SeasonCelebrationModTest, TheSwitchDropsTheGuestsMessagesButNotTheKings) {
    join();
    for (int message : {1, 2}) {
        celebration.saveSeasonCelebrateChatPushData(message);
        celebration.saveSeasonCelebrateHolderChatPushData(message * 10);
    }
    // Reading takes the message out of the queue, leaving 2 for the switch to drop. The king's
    // messages have a queue of their own, where 10 is still the first.
    EXPECT_EQ(celebration.getNextSeasonCelebrateChatData(), 1);
    Heard heard{"close_celebration_chat_bullet_data"};
    celebration.setSeasonCelebrateChatPushSwitch(false);
    EXPECT_EQ(heard.take().size(), 1);
    EXPECT_FALSE(celebration.getNextSeasonCelebrateChatData());
    EXPECT_EQ(celebration.getNextSeasonCelebrateHolderChatData(), 10);
    // Joining again empties the king's queue as well, in which 20 was still waiting.
    join();
    EXPECT_FALSE(celebration.getNextSeasonCelebrateHolderChatData());
}

TEST_F(SeasonCelebrationModTest, PacketsAreOrderedSpentOpenedWaitingAndTheNewestFirst) {
    // Box d is spent with 10 of 10 shares gone and packet a because its time is up; b is already
    // opened; c and e wait. Within a group the newer goes first, so d (11:00) precedes a (10:00)
    // and c (11:30) precedes e (11:00), which gives dabce.
    celebrate(R"({"RedList":{"ReceivedRedList":["b"],"ReceivedBoxRedList":["d"],"ReceivedRedBoxDict":{"d":10,"e":4},
        "CelebrateRedList":[{"N":"a","RedGuid":"a","EndTime":"2026-05-01 11:59:59","SendTime":"2026-05-01 10:00:00"},
            {"N":"b","RedGuid":"b","EndTime":"2026-05-01 13:00:00","SendTime":"2026-05-01 10:00:00"},
            {"N":"c","RedGuid":"c","EndTime":"2026-05-01 12:00:00","SendTime":"2026-05-01 11:30:00"}],
        "CelebrateRedBoxList":[{"N":"d","BoxGuid":"d","RedId":3,"CreateAt":"2026-05-01 11:00:00"},
            {"N":"e","BoxGuid":"e","RedId":3,"CreateAt":"2026-05-01 11:00:00"}]}})");
    const Value box{{"BoxGuid", "e"}, {"RedId", 3}};
    EXPECT_EQ(column(packets.getSeasonRedList(), "N"), "dabce");
    // Four of the ten shares are gone, so six are left.
    EXPECT_EQ(packets.getSeasonRedLimitNumRedLeftNum(box), 6);

    packets.getSeasonSendFireworksCelebra("e", 3);
    // The five entries of RedBoxInfo replace the earlier count of 4, leaving 5. Box e moves to the
    // opened group, ahead of the older b.
    agree(19744, R"({"RedBoxItemList":[1],"RedBoxInfo":[1,2,3,4,5]})");
    EXPECT_EQ(column(packets.getSeasonRedList(), "N"), "daebc");
    EXPECT_EQ(packets.getSeasonRedLimitNumRedLeftNum(box), 5);

    packets.getSeasonSendFireworksCelebra("c", 1);
    agree(19744, R"({"AwardList":[[203,0,1]]})");
    EXPECT_TRUE(chat::isOpened("c")) << "in the chat, where it is offered, too";
}

TEST_F(SeasonCelebrationModTest, SendingCostsAndCountsAndTheLastPacketIsListed) {
    celebrate();
    const char* reply = R"({"UnLimitRedGuid":"timed","BoxGuid":"box","LeftItem":4,"RemainItemList":[{"GameGold":70}]})";
    // The reply always names both guids, so the id of the packet sent has to decide which is
    // listed: BoxGuid for 3 and UnLimitRedGuid for 1. The list holds just the latest packet.
    for (const auto& [redId, guid] : {std::pair{3, "box"}, {1, "timed"}, {3, "box"}}) {
        packets.sendSeasonSendFireworksCelebra(redId);
        agree(19743, reply);
        EXPECT_EQ(column(packets.getSeasonNewCelebrateRedList(), "RedGuid"), guid);
    }
    // Packet 3 was sent twice, and 5 - 2 = 3.
    EXPECT_EQ(packets.getSeasonCelebrationSendRedLeftNum(packets.getSeasonCelebrationSubRedCfg(3)), 3);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::UNLIMIT_RED_PACKET_ITEM, 1), 4);
    // GameGold is a balance: three replies with 70 leave 70.
    EXPECT_EQ(roleMod().getResource("Golds"), 70);
}

TEST_F(SeasonCelebrationModTest, OnlyPacketsOfOthersAtThisCelebrationArePushedIn) {
    struct Case {
        const char *entry, *message;
        bool isAdded;
    };
    // The entry is the celebration's own reply, the message the push. A guest's packet needs
    // another sender than role 7, the MessageId of celebration c and a guid. The king's box names
    // no sender, so KingGuid from the entry decides whether it is the player's own.
    for (const auto& [entry, message, isAdded] : {
             Case{"{}", R"({"RoleGuid":8,"MessageId":"c","Ext":{"UnLimitRedGuid":"g"}})", true},
             {"{}", R"({"RoleGuid":7,"MessageId":"c","Ext":{"UnLimitRedGuid":"g"}})", false},
             {"{}", R"({"RoleGuid":8,"MessageId":"other","Ext":{"UnLimitRedGuid":"g"}})", false},
             {"{}", R"({"RoleGuid":8,"MessageId":"c","Ext":{}})", false},
             {R"({"NationKingData":{"KingGuid":8}})", R"({"Ext":{"RedId":3,"BoxGuid":"g"}})", true},
             {R"({"NationKingData":{"KingGuid":7}})", R"({"Ext":{"RedId":3,"BoxGuid":"g"}})", false},
         }) {
        celebrate(entry);
        Heard heard{"common_fireWorksGroup_red_insert"};
        const Value push{{"data", Value::parse(message)}};
        packets.handleSeasonRedPushData(push);
        // Both handlers get the same push, so a single event also shows that the one it is not
        // meant for ignored it.
        packets.handleSeasonRedPush2801Data(push);
        EXPECT_EQ(heard.take().size(), isAdded) << message;
        EXPECT_EQ(packets.getSeasonCelebrateLimitNumRedFlag("g"), isAdded) << message;
    }
}

TEST_F(SeasonCelebrationModTest, TheFirstRowOfAChestNamesTheKing) {
    celebrate(R"({"NationKingData":{"NickName":"Arran","SrvId":2}})");
    // The king is written into the first row alone; later rows just name who received. A field
    // missing from the data is left out of the row, as with the server of Mio.
    EXPECT_TRUE(same(packets.getSeasonCelebrationRedData(Value::parse(R"([{"NickName":"Mio"},{"SrvId":5}])")),
        R"([{"ChestReceiveNickName":"Mio","ChestSenderNickName":"Arran","ChestSenderServerId":2},
            {"ChestReceiveServerId":5}])"));
    EXPECT_EQ(packets.getSeasonCelebrationRedData({}).size(), 0);
}

TEST_F(SeasonCelebrationModTest, ChatThatNobodyWatchesDoesNotPileUp) {
    for (int message = 1; message <= 150; message++) {
        seasonCelebrationMod().saveSeasonCelebrateChatPushData(message);
        seasonCelebrationMod().saveSeasonCelebrateHolderChatPushData(message);
    }
    // Of 150 messages the latest 100 are kept, 51 to 150, so the oldest are the ones dropped. Each
    // queue has its own limit.
    EXPECT_EQ(seasonCelebrationMod().getNextSeasonCelebrateChatData(), 51);
    EXPECT_EQ(seasonCelebrationMod().getNextSeasonCelebrateHolderChatData(), 51);
}
