/*
 * Checks the fights of the practice server by calling its rules directly, without any screens. A
 * test puts a foe into the account at a dotted path, runs the rule found for an action and
 * compares the reply with what has changed in the account. The first test fixes the arithmetic
 * that the later numbers can be followed by.
 */
#include "PracticeTest.h"
#include "practice/PracticeRule.h"
#include "practice/attacks.h"
#include "practice/dailyEvents.h"
#include "practice/paths.h"
#include "practice/standings.h"
#include "tools/time.h"

#include <regex>

using BattlesTest = PracticeTest;

TEST_F(BattlesTest, TheStrongerSideWinsAndLosesHalfOfWhatTheOtherHad) {
    // The own strengths add up to 1000. Against 400 the winner loses 200, taken from the first
    // strength, which leaves 300; against 998 he loses 499, which leaves 1. A tie at 1000 is a
    // defeat: all own strength is gone, and the foe loses half of it, 500, however strong he is.
    const practiceAttack::Strengths own{500, 300, 200}, fallen{0, 0, 0};
    const struct {
        std::int64_t foe;
        bool isWon;
        practiceAttack::Strengths left;
        std::int64_t foeLost;
    } battles[] = {{400, true, {300, 300, 200}, 400}, {998, true, {1, 300, 200}, 998}, {1000, false, fallen, 500},
        {4000, false, fallen, 500}};
    for (const auto& [foe, isWon, left, foeLost] : battles) {
        SCOPED_TRACE(foe);
        const practiceAttack::Battle battle = practiceAttack::battle(own, foe);
        EXPECT_EQ(battle.isWon, isWon);
        EXPECT_EQ(battle.left, left);
        EXPECT_EQ(battle.foeLost, foeLost);
    }
}

// What is lost brings no prize, and waits for another try.
TEST_F(BattlesTest, EachEventGoesByTheStrengthOfBothSides) {
    const struct {
        int action;
        const char *fields, *won;
        std::string place;    // where the account has the foe, and what stands there
        const char* foe;
    } events[] = {
        {20605, R"({"EnemyGradeId": 1, "AtkTeamDataList": "[[12]]"})", "BattleStatus", "FightAffair.SelectEnemyDict",
            R"({"1": {"FightPower": FOE}})"},
        {20507, R"({"AffairId": "a"})", "FightResult", "CrossCeladonRole.AffairDict",
            R"({"a": {"AffairContent": {"NpcInfo": [{"MaxHP": FOE, "HP": FOE}]}}})"},
        {20511, R"({"AffairId": "a"})", "FightResult", "CrossCeladonRole.AffairDict",
            R"({"a": {"AffairContent": {"EnemyList": [{"FightPower": FOE}]}}})"},
        {20516, R"({"EnemyRid": 2004})", "FightResult", "CrossCeladonEnemies",
            R"([{"EnemyRid": 2004, "FightPower": FOE}])"},
        {20530, R"({"DefRid": 7})", "FightResult", "CrossCeladonDefenders", R"([{"Rid": 7, "FightPower": FOE}])"},
        {20808, R"({"AffairId": "a"})", "FightResult", "CrossTowerRole.NextAffairDict",
            R"({"a": {"Column": 2, "AffairContent": {"NpcRankList": [1], "NpcInfo": [{"MaxHP": FOE, "HP": FOE}]}}})"},
        {20809, R"({"AffairId": "a", "EnemyIndex": 1})", "FightResult", "CrossTowerRole.NextAffairDict",
            R"({"a": {"Column": 2, "AffairContent": {"EnemyList": [{"FightPower": FOE}]}}})"},
        {20824, R"({"AffairId": "a"})", "FightResult", "CrossTowerRole.NextAffairDict",
            R"({"a": {"Column": 2, "AffairContent": {"NpcRankList": [1], "NpcInfo": [{"MaxHP": FOE, "HP": FOE}]}}})"},
    };
    // The results are numbers and not booleans, because they are compared with the 0 or 1 that the
    // reply carries.
    for (const auto& [action, fields, won, place, foe] : events)
        for (const auto& [strength, isWon] : {std::pair("1000000", 0), {"100", 1}}) {
            SCOPED_TRACE(std::to_string(action) + " against " + strength);
            // placeIn() gives the table and the key in it, so the foe can be written where the
            // rule will look for it. It is set anew for each strength, so no fight starts with
            // what the one before has left.
            const auto [table, key] = practicePaths::placeIn(court().account(), place);
            table.set(key, Value::parse(std::regex_replace(foe, std::regex("FOE"), strength)));
            const std::int64_t silver = court().count(200, 0), grain = court().count(201, 0),
                               soldiers = court().count(202, 0);
            // Stat tells whether the request was accepted, which holds for a lost fight too; the
            // outcome stands in a field whose name differs between the events.
            const Value reply = PracticeRule::find(action)(court(), Value::parse(fields));
            EXPECT_EQ(reply["Stat"].integer(), 0) << reply["Info"].text();
            EXPECT_EQ(reply[won], isWon);
            // Which of the three goods a prize consists of differs, so a gain in one of them is
            // enough.
            const bool isPaid =
                court().count(200, 0) > silver || court().count(201, 0) > grain || court().count(202, 0) > soldiers;
            if (action != 20824) EXPECT_EQ(isPaid, isWon == 1) << "its prize waits with the master of the floor";
            // After a defeat the single entry must still be there to be fought again. Action 20605
            // is left out of this check.
            if (action != 20605 && !isWon) EXPECT_EQ(table[key].size(), 1);
        }
}

TEST_F(BattlesTest, AFightNamesThePointsThatCountAndNoneAfterTheEnd) {
    // Here told is a path within the reply, while score, end and place are paths within the
    // account. A number in a path is an index from 1, so BossAwardList.1 is the first award. In
    // the last two rows the place holds a condition of the claim instead of a foe.
    const struct {
        int action;
        const char *fields, *told, *score, *end;
        std::string place;    // where the account has the foe, and what stands there
        const char* foe;
    } fights[] = {
        {17307, R"({"AffairId": "a"})", "AddScoreValue", "NaadamRole.Score", "CrossNaadamActivity.EndTime",
            "NaadamAffair", R"({"AffairId": "a", "AffairContent": {"NpcId": 1, "NpcHp": 9000}})"},
        {20516, R"({"EnemyRid": 2004})", "AddScore", "CrossCeladonRole.Score", "CrossCeladonActivity.EndTime",
            "CrossCeladonEnemies", R"([{"EnemyRid": 2004, "FightPower": 100}])"},
        {20530, R"({"DefRid": 7})", "AddAlliesScore", "CrossCeladonRole.AlliesScore", "CrossCeladonActivity.EndTime",
            "CrossCeladonDefenders", R"([{"Rid": 7, "FightPower": 1000}])"},
        {20809, R"({"AffairId": "a", "EnemyIndex": 1})", "AtkAlliesScore", "CrossTowerRole.AlliesScore",
            "CrossTowerActivity.EndTime", "CrossTowerRole.NextAffairDict",
            R"({"a": {"Column": 2, "AffairContent": {"EnemyList": [{"FightPower": 100}]}}})"},
        {19326, R"({"BossId": 1})", "AwardInfo.AddScore", "IslandRole.Score", "CrossIslandActivity.EndTime",
            "IslandBosses", R"([{"BossId": 1, "BossHp": 90000}])"},
        {19327, "{}", "BossAwardList.1.AddAlliesScore", "IslandRole.AlliesScore", "CrossIslandActivity.EndTime",
            "IslandRole.IsBossPaid", "false"},
        {19330, R"({"AffairId": 99})", "AddScore", "IslandRole.Score", "CrossIslandActivity.EndTime",
            "IslandRole.SceneAffairDict", R"({"99": {"Status": 1}})"},
    };
    court().block("NaadamRole").set("MinisterCfgId", 12);
    for (const auto& [action, fields, told, score, end, place, foe] : fights) {
        SCOPED_TRACE(action);
        const auto [event, moment] = practicePaths::placeIn(court().account(), end);
        // With 0 seconds left the end is exactly now, which already counts as over: the reply must
        // name no points and the account must gain none.
        for (const int secondsLeft : {600, 0}) {
            event.set(moment, secToDate(Court::now() + secondsLeft));
            // The standings have to take in the new end before the points are read, or the
            // difference below could contain more than the fight.
            practiceStandings::update(court());
            const auto [table, key] = practicePaths::placeIn(court().account(), place);
            // Set again in both rounds, since the first fight may have used up or wounded what
            // stood here.
            table.set(key, Value::parse(foe));
            const auto points = [path = score] { return practicePaths::valueAt(court().account(), path).integer(); };
            const std::int64_t before = points();
            const Value reply = PracticeRule::find(action)(court(), Value::parse(fields));
            const std::int64_t named = practicePaths::valueAt(reply, told).integer();
            // Compared in both rounds, so the reply may not promise points that the account does
            // not get.
            EXPECT_EQ(points() - before, named);
            EXPECT_EQ(named > 0, secondsLeft > 0);
        }
    }
}

// An attempt that costs nothing brings nobody nearer to a victory.
TEST_F(BattlesTest, ALostFightTakesStaminaAndOnlyThenHurtsTheGuards) {
    const struct {
        int action;
        const char *role, *place;
    } events[] = {
        {20507, "CrossCeladonRole", "CrossCeladonRole.AffairDict"}, {20808, "CrossTowerRole", "CrossTowerOwnMarks"}};
    for (const auto& [action, role, place] : events) {
        SCOPED_TRACE(role);
        // The guard is read through a handle into this same record, so the wounds that the rule
        // deals show up in it without another lookup.
        const Value affair = Value::parse(R"({"AffairId": "a", "AffairContent": {"NpcInfo": [{"HP": 100000}]}})");
        const auto [table, key] = practicePaths::placeIn(court().account(), place);
        table.set(key, {{"a", affair}});
        const Value stamina = court().block(role)["Vit"], guard = affair["AffairContent"]["NpcInfo"][1];
        // Runs one fight, insists that it is lost and returns the damage that the reply reports.
        const auto damageOfDefeat = [action = action] {
            const Value fight = PracticeRule::find(action)(court(), {{"AffairId", "a"}});
            EXPECT_EQ(fight["FightResult"], 0);
            return practiceDaily::damageOf(fight);
        };
        // Stamina for exactly one attempt: the first defeat takes it and wounds the guard, the
        // second has nothing to pay with and must leave his health as it was.
        stamina.set("Remaining", 1);
        EXPECT_GT(damageOfDefeat(), 0);
        EXPECT_EQ(stamina["Remaining"], 0);
        const std::int64_t left = guard["HP"].integer();
        EXPECT_LT(left, 100000);
        EXPECT_EQ(damageOfDefeat(), 0);
        EXPECT_EQ(guard["HP"], left);
    }
}

TEST_F(BattlesTest, AConquerorsTeamFightsWithTheHealthThatItHasLeft) {
    const auto ask = [](int action, const char* fields) {
        return PracticeRule::find(action)(court(), Value::parse(fields));
    };
    ask(20204, R"({"TeamType": 1, "TeamData": "[12, 36, 9, 5, 21]"})");
    // Adds up the fifth field of each minister in the first team, read afresh from the account at
    // each call.
    const auto health = [] {
        std::int64_t left = 0;
        for (const Value& one : court().block("ConquestRole")["AtkTeams"][1]["Ministers"].items())
            left += one[5].integer();
        return left;
    };
    // This makes 5351 in all.
    EXPECT_EQ(health(), 1610 + 1112 + 979 + 862 + 788) << "their power";
    court().state("ConquestGuards").set("2", 3000);
    // The team beats 3000 and loses half of that, so about 5351 - 1500 = 3851 is left, which lies
    // within the bounds below.
    EXPECT_EQ(ask(20213, R"({"Point": "[2,1]"})")["DefTeam"]["TeamStatus"], 1);
    const std::int64_t left = health();
    EXPECT_LT(left, 4100);
    EXPECT_GT(left, 3800);

    // About 3851 cannot beat 6000, so the team falls, but it takes half of its own strength from
    // the guards and leaves them about 4075.
    court().state("ConquestGuards").set("7", 6000);
    EXPECT_EQ(ask(20213, R"({"Point": "[2,0]"})")["DefTeam"]["TeamStatus"], 0);
    EXPECT_EQ(health(), 0);
    ask(20241, "{}");    // they are revived
    // Revived, the team has 5351 again. That is enough against 4075 but would not be against the
    // full 6000, so this victory proves that the wounds were kept.
    EXPECT_EQ(ask(20213, R"({"Point": "[2,0]"})")["DefTeam"]["TeamStatus"], 1) << "the guards have kept their wounds";
}
