/*
 * Follows a naval event through its phases, its fights and its awards. Login, a sync or a
 * time-limit event sets the event's times; the phase is then worked out from the clock, and the
 * event's id goes along with the requests. Replies to fights update score and enemy, while their
 * awards go to the bag. Listeners hear of changes to the event and of claimed awards, and the
 * badge stays lit as long as one of the award flags is set.
 */
#include "modules/court/navalBattle/NavalBattleMod.h"
#include "ClientTest.h"
#include "enum/NAVAL_BATTLE_STATUS.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "runtime/Switches.h"

namespace {
class NavalBattleModTest : public ClientTest {
protected:
    // The event starts the day after the tests' usual clock time, so it is still waiting. Both
    // award flags are lit from the beginning.
    void begin() {
        login(Value::parse(R"({"BattleshipActivity":{"ActivityId":9,"StartTime":"2026-05-02 00:00:00",
            "EndTime":"2026-05-03 00:00:00","AwardEndTime":"2026-05-04 00:00:00","AwardRedDot":[1,true],
            "RankRedDot":[1,true]}})"));
    }
    NavalBattleMod& naval = navalBattleMod();
};
}

TEST_F(NavalBattleModTest, EachPhaseEndsWhenTheNextBegins) {
    login();
    EXPECT_EQ(naval.getNavalBattleStatus().phase, NAVAL_BATTLE_STATUS::NO_ACTIVITY);
    begin();
    for (const auto& [now, phase, end] : {
             // The limits belong to the later phase: at exactly 00:00:00 on May 2 the fight is on.
             // After the last limit there is no end to show, and the text is empty.
             std::tuple{"2026-05-01 23:59:59", NAVAL_BATTLE_STATUS::WAITING, "2026-05-02 00:00:00"},
             {"2026-05-02 00:00:00", NAVAL_BATTLE_STATUS::FIGHTING, "2026-05-03 00:00:00"},
             {"2026-05-03 00:00:00", NAVAL_BATTLE_STATUS::GET_AWARD, "2026-05-04 00:00:00"},
             {"2026-05-04 00:00:00", NAVAL_BATTLE_STATUS::NO_ACTIVITY, ""},
         }) {
        setNow(now);
        EXPECT_EQ(naval.getNavalBattleStatus().phase, phase) << now;
        EXPECT_EQ(naval.getNavalBattleStatus().end.text(), end) << now;
    }
}

TEST_F(NavalBattleModTest, WhoIsPlayingHearsOfTheNextBattleAndOfItsEnd) {
    login();
    EXPECT_FALSE(naval.getNavalActivityId());
    Heard heard{"naval_activity_status_change"};
    for (const auto& [sync, phase, changes] : {
             // A sync that does not mention the event leaves it alone and is not announced. An
             // empty event object ends it, so the two must not be treated alike.
             std::tuple{R"({"BattleshipActivity":{"ActivityId":9,"StartTime":"2026-05-01 00:00:00",
                 "EndTime":"2026-05-03 00:00:00"}})",
                 NAVAL_BATTLE_STATUS::FIGHTING, 1u},
             {"{}", NAVAL_BATTLE_STATUS::FIGHTING, 0u},
             {R"({"BattleshipActivity":{}})", NAVAL_BATTLE_STATUS::NO_ACTIVITY, 1u},
         }) {
        syncReply::hand(syncReply::state, Value::parse(sync));
        EXPECT_EQ(naval.getNavalBattleStatus().phase, phase) << sync;
        EXPECT_EQ(heard.take().size(), changes) << sync;
    }
}

TEST_F(NavalBattleModTest, OnlyAWonFightEarnsScore) {
    begin();
    naval.askNavalBattleData();
    EXPECT_EQ(
        agree(13601, R"({"MyScore":1200,"TopNickName":"Ann","BattleshipNextLevelCfg":{"Id":3}})")["ActivityId"], 9);
    struct Case {
        const char* fight;
        int gain, score;
    };
    for (const auto& [fight, gain, score] : {
             // The gain is the difference to the score known before, 1350 - 1200 = 150. A lost
             // fight leaves the score alone even if the reply names one, and a win without a score
             // gains 0. The cases build on each other.
             Case{R"({"IsWin":true,"MyScore":1350})", 150, 1350},
             {R"({"IsWin":false,"MyScore":7})", 0, 1350},
             {R"({"IsWin":true})", 0, 1350},
         }) {
        Value told;
        naval.navalBattleFight(2, 90, [&](const Value& reply) { told = reply; });
        EXPECT_EQ(agree(13602, fight)["Crit"], 2);
        EXPECT_EQ(told["AddScore"], gain) << fight;
        EXPECT_EQ(told["Rotation"], 90);
        EXPECT_EQ(naval.getSelfScore(), score) << fight;
    }
    EXPECT_EQ(naval.getTopNickName(), "Ann");
    // The enemy comes from the latest reply, so one that names no next ship clears it. The
    // leader's name is kept.
    EXPECT_FALSE(naval.getEnemyShipCfg()) << "of the last reply";
}

TEST_F(NavalBattleModTest, SomeAwardsOfAFightAreNotForTheBag) {
    begin();
    // Awards come as plain triples or with named fields, and type 110 has to be sorted out of
    // both. The two rounds bring 2 + 2 = 4 of the other item.
    for (const char* awards :
        {R"([[110,1,5],[3,9,2]])", R"([{"ItemType":110,"ItemId":1,"Count":5},{"ItemType":3,"ItemId":9,"Count":2}])"}) {
        Value shown;
        naval.navalBattleFight(1, 0, [&](const Value& reply) { shown = reply["AwardList"]; });
        agree(13602, (R"({"IsWin":true,"AwardList":)" + std::string(awards) + "}").c_str());
        EXPECT_EQ(shown.size(), 1) << awards;
    }
    EXPECT_EQ(itemMod().getItemNum(3, 9), 4);
    EXPECT_EQ(itemMod().getItemNum(110, 1), 0);
}

TEST_F(NavalBattleModTest, AnotherEventIsTold) {
    begin();
    Heard heard({"naval_activity_status_change"});
    eventManager().dispatchEvent("sync_server_data_timelimit", {{"BattleshipActivity", Value{{"ActivityId", 9}}}});
    EXPECT_TRUE(heard.take().empty());
    // Unlike a sync, this event speaks for all timed events at once: if the battle is missing from
    // it, the battle is over. The same id again is no change.
    eventManager().dispatchEvent("sync_server_data_timelimit", Value::table());
    EXPECT_EQ(heard.take().size(), 1u);
    bool hasFailed = false;
    naval.askNavalBattleData({}, [&](const Value&) { hasFailed = true; });
    EXPECT_TRUE(hasFailed) << "without an event there is nothing to ask";
}

TEST_F(NavalBattleModTest, ClaimedAwardsLoseTheirBadge) {
    begin();
    Heard heard({"naval_award_change"});
    naval.changeServerAwardFlag(8);
    EXPECT_TRUE(heard.take().empty());
    // An id other than the running event's was ignored above. This one clears the rank flag, but
    // the badge stays lit for the other flag until the reply to the claim clears that too.
    naval.changeServerAwardFlag(9);
    EXPECT_FALSE(naval.getRankAwardGetFlag());
    EXPECT_TRUE(redDotMod().getDotFlag("naval"));
    naval.getServerAward(4);
    EXPECT_EQ(agree(13611, R"({"Award":[[3,9,2]],"AwardRedDot":[1,false]})")["AwardId"], 4);
    EXPECT_FALSE(redDotMod().getDotFlag("naval"));
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);
    EXPECT_EQ(heard.take().size(), 2u);
}

TEST_F(NavalBattleModTest, NoticesNameTheAwards) {
    login();
    setTable("TcItemType", R"([{"ItemType":3,"CfgTable":"TcItemSpecial","KeyName":"SpecialId"}])");
    setTable("TcItemSpecial", R"([{"SpecialId":1,"Name":"Jade"},{"SpecialId":2,"Name":"Silk"}])");
    switches().i18n.set("SEPARATE_PAUSE_SYMBOL", ", ");
    // An award's type leads to its table and key column, and from there to the name. Positions
    // count from 1, so 3 points at the piece with the awards.
    const auto notice = NavalBattleMod::getNoticeContent(
        Value::parse(R"({"Name":"Ann","SecondType":1,"AwardList":[[3,1,2],[3,2,5]]})"));
    EXPECT_EQ(notice.pieces, (std::vector<std::string>{"Ann", " hit an enemy ship and got ", "Jade*2, Silk*5", "!"}));
    EXPECT_EQ(notice.awardPositions, std::vector{3});
    switches().i18n.set("SEPARATE_PAUSE_SYMBOL", {});
}

TEST_F(NavalBattleModTest, TheNoticeBoardBeginsWithTheNewest) {
    begin();
    Value board;
    const Reply take = [&](const Value& reply) { board = reply["BattleshipHistory"]; };
    naval.getNavalBattleNoticeList(take);
    // The board is sorted by falling Id before it is handed over. A first request carries no
    // range; with a start of 11 it asks for ten entries from there.
    EXPECT_TRUE(same(
        agree(13603, R"({"BattleshipHistory":[{"Id":1},{"Id":3},{"Id":2}]})"), R"({"ActivityId":9,"ActionId":13603})"));
    EXPECT_TRUE(same(board, R"([{"Id":3},{"Id":2},{"Id":1}])"));
    naval.getNavalBattleNoticeList(take, 11);
    EXPECT_TRUE(same(agree(13603, "{}"), R"({"ActivityId":9,"Start":11,"Limit":10,"ActionId":13603})"));
}

TEST_F(NavalBattleModTest, WhatComesAfterTheVisitPaysButBringsNoBattleBack) {
    begin();
    naval.askNavalBattleData();
    naval.navalBattleFight(1, 0);
    // Both requests are still open when the visit ends. Their replies must not restore the score,
    // yet the award has been earned and goes into the bag.
    naval.clean();
    agree(13601, R"({"MyScore":1200})");
    agree(13602, R"({"IsWin":true,"MyScore":1350,"AwardList":[[203,0,5]]})");
    EXPECT_FALSE(naval.getSelfScore());
    EXPECT_EQ(itemMod().getItemNum(203, 0), 5);
}
