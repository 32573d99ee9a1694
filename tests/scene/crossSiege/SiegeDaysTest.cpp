// The siege's three days follow each other without a long wait, and each has something to do.
#include "scene/crossSiege/SiegeWalk.h"

#include "enum/CROSS_SIEGE_STATUS.h"
#include "net/NetProtocol.h"
#include "practice/standings.h"
#include "value/lists.h"

namespace {
class SiegeDaysTest : public SiegeWalk {
protected:
    // From the siege's page and back there.
    void build(int times) {
        // Silver builds use up the day's 3 builds, and the check below wants a full count. So this
        // can be called once for each day of the siege. Squads leads back to the tab the other
        // helpers start from.
        press("City");
        EXPECT_TRUE(sees("3 left")) << "of each day of the siege";
        for (int builds = 0; builds < times; builds++) {
            press("Build with Silver", "Build");
            press("OK");
        }
        press("Squads");
    }

    // Stays at the city after the last attack, so that a caller can go on with another minister.
    // The strength picks the attacker's row, which matters when two of them share a day.
    void attack(const char* city, const char* strength, int times) {
        press(city, "Besiege");
        press("Call Defender");
        for (int attacks = 0; attacks < times; attacks++) {
            press(strength, "Attack");
            press("OK");
        }
    }

    void buildUntilTheNextBattle() {
        // The truce is cut short as soon as the day's attackers are spent: 00:0 stands for less
        // than ten minutes, and the 60 seconds below are enough to bring the next battle.
        EXPECT_TRUE(sees("Truce ends in 00:0"));
        back();
        build(3);
        passTime(60'000);
        press("Battlefield");
    }

    void claim(const char* ranking, std::int64_t gold, std::int64_t silver) {
        SCOPED_TRACE(ranking);
        // Prizes are measured as differences, since building and earlier claims have already moved
        // both amounts. Item 203 is gold and 200 is silver.
        const std::int64_t goldBefore = court().count(203, 0), silverBefore = court().count(200, 0);
        press(ranking, "Rewards");
        press("Claim");
        EXPECT_EQ(court().count(203, 0) - goldBefore, gold);
        EXPECT_EQ(court().count(200, 0) - silverBefore, silver);
        back();
    }
};
}

TEST_F(SiegeDaysTest, ThreeBattlesWithBuildingBetweenThemLeadToThePrizes) {
    signUp();
    deploy("Day 1", {"1,610"});
    deploy("Day 2", {"1,112"});
    // Has to come before the third deployment. Once all three days are filled, the deployment
    // closes within a minute, and the builds of its day would be in a hurry.
    build(3);
    deploy("Day 3", {"979"});
    awaitBattle();
    look("siege_day1");
    // Three attacks of 1,610 make 4,830, more than the 4,603 these walls have left. The third one
    // takes just the rest, 1,383.
    attack("S2 Jade Terrace", "1,610", 3);
    look("siege_truce");
    EXPECT_TRUE(sees("Walls 0/5,303"));
    buildUntilTheNextBattle();
    attack("S3 Golden Crane", "1,112", 3);
    // Three attacks of 1,112 take 3,336 off 4,603.
    EXPECT_TRUE(sees("Walls 1,267/9,903"));
    buildUntilTheNextBattle();
    attack("S3 Golden Crane", "979", 2);
    back();
    // The sum of what the walls really lost: 4,603 on day 1, 3,336 on day 2 and the last 1,267 on
    // day 3. The two attacks of 979 would make 1,958, but the second finds only 288 left.
    EXPECT_TRUE(sees("My damage 9,206"));
    look("siege_day3");
    EXPECT_TRUE(sees("Battle 3 ends in 00:0")) << "for the brigands";
    back();
    passTime(300'000);
    press("Ranking");
    look("siege_prizes");
    claim("Servers", 600, 0);
    claim("Damage", 1000, 0);
    claim("Building", 0, 50'000);
    expectOwnsWhatTheServerSays();
}

TEST_F(SiegeDaysTest, DaysWithoutAttackersAreLeftOutAndTheLastOneLeavesFiveMinutes) {
    // Leaves just two ministers. When both go to day 3, nobody remains for the other days, and the
    // deployment closes although those are empty.
    court().block("TbMinister").removeIf([](const Value& minister) {
        return minister["Id"] != 12 && minister["Id"] != 36;
    });
    signUp();
    deploy("Day 3", {"1,610", "1,112"});
    awaitBattle();
    EXPECT_TRUE(sees("Battle 3 ends in"));
    // Keeps both cities standing: all six attacks make 3 × 1,610 + 3 × 1,112 = 8,166, less than
    // 9,000. So the battle can be cut short here by nothing but the attackers' lack of stamina.
    for (const int city : {2, 3}) wallOf(city).set("HP", 9000);
    attack("S2 Jade Terrace", "1,610", 3);
    EXPECT_FALSE(sees("Battle 3 ends in 00:0")) << "one of them can still attack";
    for (int attacks = 0; attacks < 3; attacks++) {
        press("1,112", "Attack");
        press("OK");
    }
    EXPECT_TRUE(sees("Battle 3 ends in 00:0"));
}

// He may have looked at other things all night.
TEST_F(SiegeDaysTest, TheNextBattleIsAMinuteAwayAlsoIfTheLastPeriodHasEndedByItself) {
    const Value siege = court().block("CrossSiegeActivityData"), times = siege["CrossSiegeActivity"];
    signUp();
    for (const auto& [end, begun] :
        {std::pair("DeployEndTime", "Battle 1 ends in"), {"FirstBattleEndTime", "Battle 2 ends in"}}) {
        times.set(end, Court::timeOf("now+1"));
        // Covers the second until the period ends and the minute until the battle, 61 seconds in
        // all. The login afterwards must find the battle already begun.
        passTime(95'000);
        enter();
        open();
        EXPECT_TRUE(sees(begun));
    }
}

// A page that hears of the next period a moment late still offers what belongs to the last one.
TEST_F(SiegeDaysTest, WhatComesAfterItsPeriodIsRefusedAndCostsNothing) {
    using namespace CROSS_SIEGE_STATUS;
    // Pairs a period with a request that belongs to another one, such as a deployment during a
    // battle or an attack during a truce. They go straight to the protocol, since the page would
    // not offer them.
    const struct {
        int period, action;
        const char* fields;
    } cases[] = {{DEPLOY, 15702, "{}"},
        {FIRST_BATTLE, 15704, R"({"RoundId":1,"AttackIdList":"[]","DefendIdList":"[]"})"},
        {FIRST_REVIEW, 15733, R"({"DefServerId":2,"MinisterId":12})"},
        {FIRST_REVIEW, 15736, R"({"MinisterId":12,"ItemId":1})"}, {FIRST_REVIEW, 15737, "{}"},
        {FIRST_BATTLE, 15752, R"({"BuildType":2})"}};
    signUp();
    // The first is a live handle on the court's data, the second a deep copy. Without copy() both
    // would change together and the comparison at the end could not fail.
    const Value ministers = court().block("CrossSiegeActivityData")["SiegeCacheData"], before = ministers.copy();
    const std::int64_t gold = court().count(203, 0);
    for (const auto& [period, action, fields] : cases) {
        court().block("CrossSiegeActivityData").set("ActivityPeriod", period);
        bool isRefused = false;
        // The answer comes later and writes to a local variable of this round, so time has to pass
        // before the round ends. If no answer came, the flag would stay false and the case would
        // fail.
        netProtocol().action(action, Value::parse(fields), [&](const Value& reply) { isRefused = reply["Stat"] != 0; });
        passTime(10);
        EXPECT_TRUE(isRefused) << action;
    }
    EXPECT_EQ(court().count(203, 0), gold);
    EXPECT_TRUE(ministers.sameContent(before)) << "somebody has tired, gone elsewhere or built";
}

TEST_F(SiegeDaysTest, NobodyHasDoneMoreDamageThanHisServerHasPoints) {
    // Both rankings are told from the same court, and a fighter's damage is held against the
    // points of his own server, found by its id.
    const Value servers = practiceStandings::tell(court(), "siegeServers")["RankList"];
    for (const Value& fighter : practiceStandings::tell(court(), "siegeDamage")["RankList"].items())
        for (const Value& server : servers.items())
            if (isSameId(server["ServerId"], fighter["ServerId"]))
                EXPECT_LE(fighter["Score"].integer(), server["Score"].integer()) << fighter["NickName"].text();
}
