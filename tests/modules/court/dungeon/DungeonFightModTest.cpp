/*
 * Runs dungeon fights by hand-moved time. Requests for a fight pass through an interceptor that
 * notes their area, then wait until answerFight() gives the reply, and askedAfter() moves the
 * timer and tells which areas were asked for meanwhile. The automatic fight goes from area to area
 * as they recover, while a won level ends later, after its show. The tests therefore check what
 * happens at once, what waits, and what must not happen twice.
 */
#include "modules/court/dungeon/DungeonFightMod.h"
#include "ClientTest.h"
#include "engine/Timer.h"
#include "interceptRequests.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/Finger.h"

namespace {
// Two levels of two areas.
class DungeonFightModTest : public ClientTest {
protected:
    DungeonFightModTest() {
        setTable("TcDungeonScene", R"([{"Id":1,"Name":"Border"}])");
        setTable("TcDungeonLevel", R"([{"Id":1,"SceneId":1,"LevelId":1,"PointNum":2,"AreaNum":2,"UnitSoldier":5},
            {"Id":2,"SceneId":1,"LevelId":2,"PointNum":2,"AreaNum":2,"UnitSoldier":5}])");
        // A key is made of scene, level and point, and the second column is the point that
        // follows, with 0 after the last. So 10102 ends level 1 and leads to 10201.
        setTable("TcDungeonPoint", R"({"10101":[1,10102,[],100],"10102":[1,10201,[],200],"10201":[1,10202,[],400],
            "10202":[1,0,[],400]})");
        stand(R"({"Progress":0})");
        // The request is noted and then passed on, so it still needs an answer. Other actions,
        // such as 11307, go through without a note.
        interceptRequests([this](const auto& server, int action, const Value& fields, const Reply& answer) {
            if (action == 11302) asked.push_back(int(fields["PosId"].integer()));
            server(action, fields, answer);
        });
    }
    // Logs in anew with the given campaign, and sets the soldiers afterwards so that each test
    // starts from 1000.
    void stand(const char* campaign) {
        login({{"TbRoleDungeon", Value::parse(campaign)}});
        roleMod().updateResource("Soldiers", 1000);
    }
    void answerFight(const char* fields, int action = 11302) {
        const Value reply = Value::parse(fields);
        // A reply without Stat counts as a success. Refusals bring their own.
        if (!reply["Stat"]) reply.set("Stat", 0);
        answer(action, reply);
    }
    std::vector<int> askedAfter(int ms) {
        timer().advance(ms);
        // Hands the notes over and leaves the list empty, so the next call tells only of later
        // requests.
        return std::exchange(asked, {});
    }
    bool start() { return fights.autoFight(dungeonMod().getLevelCfg(1, 1)); }
    static Value campaign() { return dungeonMod().getTbRoleDungeon(); }

    using Areas = std::vector<int>;
    Areas asked;
    DungeonFightMod& fights = dungeonFightMod();
};
using Events = std::vector<std::string>;
// There is no IsWin, so the fight is lost: 900 own soldiers are left, and 50 of the enemy.
constexpr const char* lost = R"({"SelfArmyNum":900,"EnemyArmyNum":50})";
}

TEST_F(DungeonFightModTest, TheAutoFightTakesTheAreasInTurnAsTheyRecover) {
    ASSERT_TRUE(start());
    EXPECT_EQ(askedAfter(1), Areas{1});
    answerFight(lost);
    // The next area follows half a second after the answer: nothing by 490 ms, area 2 by 510.
    EXPECT_EQ(askedAfter(490), Areas{});
    EXPECT_EQ(askedAfter(20), Areas{2});
    answerFight(lost);
    // Area 1 was lost at 1 ms and has to rest. At about 3.9 seconds it is not ready; by 5.6
    // seconds it is asked for again.
    EXPECT_EQ(askedAfter(3400), Areas{});
    EXPECT_EQ(askedAfter(1700), Areas{1});
    answerFight(R"({"SelfArmyNum":0})");
    Heard heard{"dungeon_auto_fight"};
    EXPECT_EQ(askedAfter(20000), Areas{}) << "without soldiers";
    EXPECT_EQ(heard.take(), Events{"dungeon_auto_fight"});
}

TEST_F(DungeonFightModTest, TheAutoFightWaitsWhenTheClockIsSetBack) {
    start();
    timer().advance(1);
    answerFight(lost);
    timer().advance(510);
    answerFight(lost);
    asked.clear();
    timer().advance(4000);
    // About 4.5 seconds have passed, and the clock now says 2. The rest is measured by this clock,
    // so area 1 is not asked for in the next second, as it would have been otherwise.
    setNow("2026-05-01 12:00:02");
    EXPECT_EQ(askedAfter(1000), Areas{});
    EXPECT_EQ(askedAfter(4000), Areas{1});
}

TEST_F(DungeonFightModTest, OneAutoFightRunsAtATimeAndEndsOnce) {
    start();
    timer().advance(1);
    answerFight(lost);
    fights.stopAutoFight();
    // The new cycle begins with area 1 and waits for it to recover, even though area 2 is free.
    start();
    asked.clear();
    EXPECT_EQ(askedAfter(5100), Areas{1}) << "the old one would have gone on with the second area";
    Heard heard{"dungeon_auto_fight"};
    answerFight(R"({"Stat":1,"Info":"Closed"})");
    EXPECT_EQ(heard.take(), Events{"dungeon_auto_fight"});
    EXPECT_EQ(toasts().back(), "Closed");
    EXPECT_EQ(askedAfter(20000), Areas{});
}

TEST_F(DungeonFightModTest, AFightOnItsWayIsNotSentAgainByANewCycle) {
    start();
    EXPECT_EQ(askedAfter(1), Areas{1});
    // The first request is still unanswered. The new cycle must wait for its reply and for the
    // rest after it before asking for area 1 again.
    fights.stopAutoFight();
    start();
    EXPECT_EQ(askedAfter(2000), Areas{});
    answerFight(lost);
    timer().advance(500);
    EXPECT_EQ(askedAfter(5100), Areas{1}) << "once the area has rested";
}

TEST_F(DungeonFightModTest, WhatALevelGainedEndsWithItsLastShow) {
    stand(R"({"Progress":10101,"AtkLevelPosStat":{"1":2},"UnlockBuffList":[9001]})");
    Heard heard{"dungeon_fight", "dungeon_level_complete"};
    fights.fight(1, 1);
    answerFight(R"({"IsWin":true,"Progress":10102,"SelfArmyNum":800,"Awards":[[3,9,1]],
        "NextLevelData":{"Awards":[[3,9,10]]},"UnlockBuffData":[{"BuffId":3,"Data":[[3,9,100]]}]})");
    EXPECT_EQ(heard.take(), Events{"dungeon_fight"});
    // The awards of the fight, the level and the buff, 1 + 10 + 100, are booked at once and not
    // when they are shown.
    EXPECT_EQ(itemMod().getItemNum(3, 9), 111);
    EXPECT_EQ(dungeonMod().getFightCd(), 3) << "its buffs still count";
    // The two fights from the login and this one. The count lasts until the show is over.
    EXPECT_EQ(dungeonMod().getFightNum(1), 3);
    EXPECT_EQ(campaign()["EnemyArmyNum"], 0);
    // Fought in level 2 while the show of level 1 still runs. When that ends, the counts and buffs
    // of level 1 go, but this victory and buff 4 must stay.
    fights.fight(2, 2);
    answerFight(R"({"IsWin":true,"Progress":10201,"SelfArmyNum":700,"UnlockBuffData":[{"BuffId":4}]})");
    heard.take();
    timer().advance(3101);
    EXPECT_EQ(heard.take(), (Events{"dungeon_fight", "dungeon_level_complete", "dungeon_fight"}));
    EXPECT_EQ(itemMod().getItemNum(3, 9), 111);
    EXPECT_TRUE(same(campaign()["AtkLevelPosStat"], R"({"2":1})")) << "won in the next level";
    EXPECT_TRUE(same(campaign()["UnlockBuffList"], "[4]"));
}

TEST_F(DungeonFightModTest, SilverIsNotWonTwiceWhenATotalComesDuringTheShow) {
    fights.fight(1, 1);
    answerFight(R"({"IsWin":true,"Awards":[[200,0,5000]],
        "UnlockBuffData":[{"BuffId":3,"Data":[{"ItemType":200,"ItemId":0,"Count":300}]}]})");
    EXPECT_EQ(roleMod().getResource("Silvers"), 5300);
    // A new total arrives while the 5000 and the 300 are still being shown. If the show added them
    // again, the 6000 would not last.
    roleMod().updateResource("Silvers", 6000);
    timer().advance(20000);
    EXPECT_EQ(roleMod().getResource("Silvers"), 6000);
}

TEST_F(DungeonFightModTest, ALostFightOnlyRests) {
    fights.fight(1, 2);
    answerFight(lost);
    EXPECT_EQ(campaign()["Progress"], 0);
    EXPECT_EQ(dungeonMod().getArmyNum(), 50);
    EXPECT_EQ(roleMod().getResource("Soldiers"), 900);
    EXPECT_EQ(dungeonMod().getFightNum(2), 0);
    EXPECT_FALSE(dungeonMod().getAreaCds().back().isWon);
    asked.clear();
    fights.fight(1, 2);
    // The area still rests after the defeat, so no request goes out.
    EXPECT_EQ(asked, Areas{});
}

TEST_F(DungeonFightModTest, APlainFightTellsTheLevelsBeforeAndAfter) {
    stand(R"({"Progress":10101,"AtkLevelPosStat":{"1":2},"UnlockBuffList":[9001]})");
    roleMod().updateRoleInfo("RoleLv", 4);
    Value told;
    int refused = 0;
    // With a second callback a refusal goes there and no toast is shown.
    fights.fight2([&](Value reply) { told = reply; }, [&] { ++refused; });
    answerFight(R"({"Stat":2,"Info":"No"})");
    EXPECT_EQ(refused, 1);
    EXPECT_TRUE(toasts().empty());
    fights.fight2([&](Value reply) { told = reply; });
    answerFight(R"({"Progress":10102,"SelfArmyNum":5})");
    // The reply says nothing about levels, so both come from the role.
    EXPECT_EQ(told["OldLvExpInfo"]["Lv"], 4);
    EXPECT_EQ(told["RoleLv"], 4);
    // The progress went from 10101 to 10102, the last point of level 1, and buff 9001 ended with
    // it.
    EXPECT_EQ(dungeonMod().getBuffList().size(), 0) << "the level is over";
}

TEST_F(DungeonFightModTest, ASceneIsPassedOnceTheCostIsKnown) {
    Value told;
    // With 0 the request only asks for the cost. The progress in its reply must not be stored, and
    // the callback waits for the call with 1.
    fights.oneKeyPassDungeonScene(0, [&](Value reply) { told = reply; });
    answerFight(R"({"AttackLostArmyNum":70,"Progress":10201})", 11307);
    EXPECT_FALSE(told);
    EXPECT_EQ(campaign()["Progress"], 0);
    passTime(300);    // the box fades in
    std::string question;
    // The sentence may be drawn in several pieces, so they are joined before the search.
    for (const std::string& piece : shownTexts()) question += piece;
    EXPECT_NE(question.find("70"), std::string::npos) << question;
    fights.oneKeyPassDungeonScene(1, [&](Value reply) { told = reply; });
    answerFight(R"({"is_win":1,"Progress":10201,"SelfArmyNum":930})", 11307);
    // The reply has no such field; it is added because the progress has moved into another level.
    EXPECT_EQ(told["NextLevelData"], true);
    EXPECT_EQ(campaign()["Progress"], 10201);
    EXPECT_EQ(roleMod().getResource("Soldiers"), 930);
}

TEST_F(DungeonFightModTest, TheCostOfAFightIsEstimated) {
    struct Case {
        int own, enemy, number, soldiers;
    };
    for (const auto& [own, enemy, number, soldiers] :
        {Case{3000, 0, 17, 26}, {1000, 0, 15, 50}, {1000, 1000, 11, 100}, {0, 99000, 11, 1000}}) {
        login({{"TbIndicators", {{"Military", own}}}});
        roleMod().updateResource("Soldiers", 1000);
        const Value army = {{"Military", enemy}};
        EXPECT_EQ(fights.calFightDamageLevel(army).number, number) << own;
        EXPECT_EQ(fights.getFightSoliders(army), soldiers) << own;
    }
}
