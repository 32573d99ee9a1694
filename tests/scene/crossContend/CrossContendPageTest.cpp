/*
 * Walks through the academy contest: winning a place in an academy, studying there for wisdom,
 * fighting duels, and claiming rewards. Much of it depends on the clock, so the tests set an end
 * or a supply on the court, let time pass and check that a study or a day is closed without a
 * press. Client and court each keep their own record of the player, and a test that shortens a
 * study has to change both. The order of the ministers matters in the fights, as each meets the
 * opponent in the same place.
 */
#include "WalkTest.h"
#include "modules/expeditions/crossContend/ContendLeaveMod.h"
#include "modules/expeditions/crossContend/ContendMapMod.h"
#include "modules/expeditions/crossContend/ContendRedMod.h"
#include "moveDeviceClock.h"
#include "value/lists.h"

namespace {
class CrossContendPageTest : public WalkTest {
protected:
    void open() {
        visit("Cross-Server");
        press("Academy Contest");
    }

    void confirm(const std::string& button) {
        press(button);
        press("OK");
    }

    // Leaves the player on the map with his ministers in a free Village School, which brings 10
    // wisdom for each full minute.
    void beginStudy() {
        open();
        press("Village School 1");
        confirm("Move In");
    }

    // The client's record, not the court's.
    static Value own() { return crossContendMod().getCrossContendtRoleDate(); }
};
}

TEST_F(CrossContendPageTest, AnAcademyIsWonStudiedInAndLeft) {
    open();
    look("contest_map");
    EXPECT_TRUE(sees("Village School 3 An ally's"));
    press("Village School 3");
    press("Attack");
    EXPECT_EQ(lastToast(), "An ally is studying here.");
    back();
    press("Great College 1");
    look("contest_academy");
    press("Attack");
    look("contest_team");
    press("OK");
    EXPECT_EQ(sent(18104)["MinisterList"], "[12,36,9,5,21]");
    EXPECT_TRUE(sees("Victory"));
    back();
    EXPECT_TRUE(sees("Great College 1 Yours"));
    press("Study");
    look("contest_study");
    // A little more than a minute, so that there is one full minute of wisdom to collect.
    passTime(61000);
    press("Collect");
    EXPECT_TRUE(sees("Wisdom +25"));
    press("OK");
    confirm("Use 10");
    press("Scholar's Incense", "Use");
    press("OK");
    confirm("Exchange");
    EXPECT_TRUE(sees("Wisdom 420") && sees("Speed-ups 3 left"));
    confirm("Leave Early");
    press("OK");
    EXPECT_TRUE(sees("Move into an academy"));
    // Leaving early must take the boxes of the study with it.
    EXPECT_FALSE(crossContendMod().hasOpenPopups());
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossContendPageTest, ARivalIsDrivenOutByWhoBeatsMostOfHisMinisters) {
    open();
    // The defeat comes first, since a victory would make the academy the player's own and leave
    // nobody to attack.
    for (const auto& [strength, result] : {std::pair{1000, "Defeat"}, {900, "Victory"}}) {
        // Gives all the defenders the same strength in the court's own answer: at 1000 too many of
        // them hold out, at 900 most are beaten.
        for (const Value& defender : court().written(18104)["MinisterDefData"].items()) defender.set("HP", strength);
        press("Great College 1");
        press("Attack");
        press("OK");
        look("contest_" + std::string(result));
        EXPECT_TRUE(sees(result));
        back();
        EXPECT_EQ(bool(sees("Great College 1 Yours")), strength < 1000);
        expectOwnsWhatTheServerSays();
    }
}

TEST_F(CrossContendPageTest, TheContestEndsTheLastStudyWhichCountsOnce) {
    court().block("CrossContendActivity").set("EndTime", Court::timeOf("now+130"));
    beginStudy();
    const std::int64_t before = own()["Wisdom"].integer();
    // Runs past the end, which comes after 130 seconds. These hold two full minutes, so the wisdom
    // is 2 * 10 = 20, and the check below makes sure that it is not added a second time.
    passTime(170'000);
    look("contest_over");
    EXPECT_TRUE(sees("Wisdom +20"));
    press("OK");
    EXPECT_EQ(own()["Wisdom"], before + 20);
    press("Study");
    EXPECT_TRUE(sees("Move into an academy"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossContendPageTest, AnExchangeThatIsConfirmedAfterTheEndTakesNothing) {
    court().block("CrossContendActivity").set("EndTime", Court::timeOf("now+60"));
    beginStudy();
    press("Study");
    press("Exchange");
    // Counted while the box already asks for confirmation. The contest ends before OK is pressed;
    // the request still goes out once, but nothing may be taken for it.
    const std::int64_t incense = court().count(3, 80);
    passTime(61'000);
    press("OK");
    EXPECT_EQ(timesSent(18107), 1);
    EXPECT_EQ(court().count(3, 80), incense);
}

TEST_F(CrossContendPageTest, AStudyThatRunsOutIsSettledByItselfAndItsMinistersAreRecalled) {
    beginStudy();
    // Both records get the same patience, or client and court would end the study at different
    // times. With 1 left it lasts one minute and brings 10 wisdom.
    for (const Value& record : {own(), court().block("CrossContendRole")}) record.set("Patience", 1);
    passTime(63000);
    EXPECT_TRUE(sees("Wisdom +10"));
    look("contest_end");
    press("OK");
    EXPECT_TRUE(sees("Village School 1 Free"));
    press("Ministers");
    EXPECT_TRUE(sees("Rests for"));
    look("contest_ministers");
    press("Quick Recall");
    EXPECT_TRUE(sees("Recall 5 of your strongest"));
    press("OK");
    press("Recall");
    EXPECT_FALSE(sees("Rests for"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossContendPageTest, AStudyEndsByItselfOnceItsAcademyIsDrainedAndNobodyHasToRest) {
    // At 10 wisdom a minute a supply of 20 lasts two minutes, and the 125 seconds below go just
    // past that.
    court().state("ContendAcademies")[1].set("Wisdom", 20);
    beginStudy();
    press("Study");
    EXPECT_TRUE(sees("+10%"));
    for (int second = 0; second < 125; second++) passTime(1000);
    EXPECT_TRUE(sees("Wisdom +20"));
    press("OK");
    press("Ministers");
    // The ministers of a study that ended because the academy was empty do not rest; the one
    // counted was resting before.
    EXPECT_TRUE(sees("Resting 1")) << "who has been there before";
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossContendPageTest, EachEndOfAStudyHasItsBoxesAndWaitsForThoseThatAreOpen) {
    const std::pair<int, std::vector<const char*>> cases[] = {
        {1, {"driven your ministers out", "gained nothing in the Village School"}}, {5, {"The academies have closed"}}};
    beginStudy();
    for (const auto& [reason, boxes] : cases) {
        // Puts the client back into a study in each round, because the end of the round before has
        // cleared it.
        crossContendMod().updateCrossContendAcademySelfDate({{"AcademyType", 1}, {"AcademyId", 1}, {"Wisdom", 900}});
        press("Village School 2");
        contendLeaveMod().takeEnd({{"OfflineAward", {{"Reason", reason}, {"AcademyType", 1}}}});
        passTime(2000);
        // The box of the school is still open, so the news of the end has to be kept. It may be
        // shown only after back() has closed that box.
        EXPECT_TRUE(contendLeaveMod().getCrossContendLevelData());
        back();
        passTime(1500);
        // Reason 1 tells its story in two boxes, one after the other, and reason 5 in one.
        for (const char* text : boxes) {
            EXPECT_TRUE(sees(text));
            back();
        }
        EXPECT_FALSE(own()["died"] || crossContendMod().getCrossContendAcademySelfDate().size() > 0);
    }
}

TEST_F(CrossContendPageTest, DuelsAreFoughtAndReplayed) {
    court().block("TbMinisterGroupData")["6"]["StrengthenLv"].set("21", 5);    // a star
    open();
    press("Duels");
    EXPECT_TRUE(sees("Bai Jun's talent gives the whole team +6%"));
    look("contest_duels");
    press("King Arran", "Fight");
    EXPECT_TRUE(sees("Score +20") && sees("Lost"));
    look("contest_battle");
    back();
    for (const char* next : {"Regent Mio", "Prince Tao", "King Arran"}) {
        EXPECT_TRUE(sees(next));
        // The list comes round to the first opponent again, where the loop stops without asking
        // for another. The std::string makes this a comparison of texts and not of pointers.
        if (next != std::string("King Arran")) confirm("Another");
    }
    confirm("Fight Ten");
    press("Buy Stamina");
    press("Buy");
    back();
    EXPECT_TRUE(sees("Stamina 2") && sees("Score 320"));
    EXPECT_EQ(crossContendMod().getCrossContendAcademyBuff(), 0.2) << "the alliance leads by so many victories";
    press("Attacks on You");
    press("Queen Sella", "Replay");
    EXPECT_TRUE(sees("Victory") && sees("The winner keeps 285"));
    back();
    back();
    EXPECT_TRUE(sees("Regent Mio") && !sees("Queen Sella"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossContendPageTest, ADuelIsLostOrWonByTheOrderOfTheMinisters) {
    court().block("CrossContendFighter").set("MinisterIdList", Value::list({5, 36, 12, 9, 21}));
    open();
    press("Duels");
    press("King Arran", "Fight");
    look("contest_lost_duel");
    EXPECT_TRUE(sees("Defeat") && sees("Score +0"));
    back();

    press("Line-up");
    EXPECT_TRUE(sees("against 1,500, 1,050, 1,100, 900, 700"));
    // Places the ministers against the strengths named above: 1,610 beats 1,500, 1,112 beats
    // 1,050, 979 beats 900 and 862 beats 700. Only 788 is given up, against 1,100, which makes
    // four victories of five.
    for (const char* strength : {"1,610", "1,112", "788", "979", "862"}) press(strength);
    look("contest_order");
    press("OK");
    look("contest_ordered");
    press("Regent Mio", "Fight");
    EXPECT_TRUE(sees("Victory") && sees("Score +20"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossContendPageTest, ADuelIsFoughtWithTheStrengthThatTheMinistersHaveByNow) {
    court().block("CrossContendFighter").set("MinisterIdList", Value::list({5, 36, 12, 9, 21}));
    open();
    press("Duels");
    EXPECT_TRUE(sees("862")) << "too weak for the 900 that he meets";
    back();
    // Lifts one minister from 862 to 905, just above the 900 he meets. The order stays the same,
    // so this alone turns a lost duel into a victory.
    findRecord(court().block("TbMinister"), {{"Id", 5}}).set("FightPower", 905);
    press("Academy Contest");
    press("Duels");
    EXPECT_TRUE(sees("905"));
    press("King Arran", "Fight");
    EXPECT_TRUE(sees("Victory"));
}

TEST_F(CrossContendPageTest, TheBookThePassAndTheRewardsAreClaimed) {
    // One duel counts as fought today, so that the daily step can be claimed further down.
    court().block("CrossContendFighter").set("FightTimes", 1);
    open();
    press("Famous Book");
    look("contest_book");
    press("Remind");
    press("Reminders");
    EXPECT_TRUE(sees("Orchid"));
    back();
    press("Restore");
    press("level 2", "Claim");
    press("Rewards");
    look("contest_awards");
    press("Raise your study level", "Claim");
    press("Fight duels today", "Claim");
    EXPECT_TRUE(same(sent(18153), R"({"ActivityId":"contest1","AwardType":2,"ProcessId":1})"));
    press("Pass");
    press("Special US$4.99");
    press("Pay Nothing");
    passTime(5000);
    EXPECT_EQ(own()["SpecialAwardLock"], 4);
    confirm("Claim All");
    back();
    press("Ranking");
    EXPECT_TRUE(sees("King Arran 1 960"));
    press("Alliances");
    look("contest_alliances");
    press("Iron Gate", "View");
    EXPECT_TRUE(sent(18113)["AllianceId"] == 2 && sees("Marquis Wei 2,300") && !sees("Practice"));
    back();
    press("Golden Lotus", "View");
    EXPECT_TRUE(sees("Iron Crane 2,620") && sees("Practice 210"));
    look("contest_fighters");
    back();
    back();
    press("Rank Rewards");
    look("contest_rank_awards");
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossContendPageTest, WhoeverLooksAtTheDailyStepsAtMidnightSeesThoseOfTheNewDay) {
    moveDeviceClock(43140);    // a minute before midnight
    court().block("CrossContendFighter").set("FightTimes", 1);
    open();
    press("Rewards");
    press("Fight duels today", "Claim");
    EXPECT_EQ(crossContendMod().getFightRoleData()["FightTimes"], 1);
    // Midnight passes while the page is open. The count of the old day must fall to 0 and the
    // claimed step must be open again, without a new visit.
    passTime(61000);
    EXPECT_EQ(crossContendMod().getFightRoleData()["FightTimes"], 0);
    EXPECT_TRUE(sees("Fight duels today (0/1)"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossContendPageTest, TheRankAwardIsClaimedAfterPlay) {
    // An hour before the noon at which the walk takes place, so play is over from the start.
    court().block("CrossContendActivity").set("EndTime", "2026-05-01 11:00:00");
    open();
    for (const char* step : {"Rewards", "Ranking", "Rank Rewards", "Claim"}) press(step);
    EXPECT_TRUE(same(sent(18151), R"({"ActivityId":"contest1","RankType":1})"));
    passTime(3000);
    press("Leaderboard");
    EXPECT_TRUE(sees("Regent Mio"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossContendPageTest, WhoLooksOnAsTheContestEndsIsLedToHisPrize) {
    court().block("CrossContendActivity").set("EndTime", Court::timeOf("now+60"));
    open();
    const auto isPrizeMarked = [] { return bool(contendRedMod().getCrossContendRedT()["RankAward"]); };
    EXPECT_FALSE(isPrizeMarked());
    // Nothing is pressed while the contest ends, so the mark has to light up by itself.
    passTime(62'000);
    EXPECT_TRUE(isPrizeMarked());
}

TEST_F(CrossContendPageTest, WhatTheContestPaysIntoTheSeasonIsClaimedThere) {
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(2008);
    open();
    press("Rewards");
    look("contest_season");
    press("Season");
    EXPECT_TRUE(same(sent(19771), R"({"ActivityId": "contest1", "TaskType": 1})"));
    passTime(1000);
    const auto isRed = [] { return bool(contendRedMod().getCrossContendRedT()["SecondSeason"]); };
    EXPECT_TRUE(isRed());
    press("Claim All");
    passTime(2000);
    EXPECT_FALSE(isRed());
}

TEST_F(CrossContendPageTest, WhoIsNotOnTheRosterSeesOnlyTheRanking) {
    // Without a name in the first answer the player has no part in the contest, and the request
    // that would follow for his own data must not be sent.
    court().written(18101).set("ActorName", {});
    open();
    EXPECT_TRUE(sees("You are not on the roster") && sees("Ranking"));
    EXPECT_EQ(timesSent(18102), 0);
}

TEST_F(CrossContendPageTest, ItLeadsBackToTheHubAndLeavesNothing) {
    open();
    back();
    // Leaving must also take the player off the map, not just change the page.
    EXPECT_TRUE(sees("Cross-Server") && !contendMapMod().isOnMap());
    expectCleanVisits(
        "Cross-Server", {"Academy Contest", "Study", "Ministers", "Duels", "Famous Book", "Rewards", "Ranking"});
}
