/*
 * Plays the tournament pages as a player would, by pressing captions, and checks what is shown,
 * which numbered requests went out and what the mods hold afterwards. Where a test needs a special
 * situation it edits the practice court's data first and enters afterwards, so that the client
 * receives the change with its usual answers. Court, client and device clock are shared by the
 * steps of a test, so the order of presses matters. Many walks return to the palace at the end and
 * then compare the client's data with the server's.
 */
#include "WalkTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossFight/CrossFightBattleMod.h"
#include "modules/player/item/ItemMod.h"
#include "moveDeviceClock.h"
#include "practice/Court.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"
#include "topLayer.h"
#include "value/lists.h"

#include <algorithm>

namespace {
// The field is initialized while the fixture is built, before a test body runs. By then "$turns"
// is gone from the answer to 20601, and a test that wants the hand-over has to put it back.
class CrossFightPageTest : public WalkTest {
protected:
    // What the first entry hands over; only one test waits for it.
    const Value handedOver = court().written(20601).remove("$turns");

    // The server lists these red dots, whatever waits.
    static void listRedDots(const Value& dots) {
        // Marks filed under this activity go first, so that the court does not replace the fixed
        // list below with one worked out from what is waiting.
        court().state("Marks").removeIf(
            [](const Value& path, const Value&) { return path.text().starts_with("CrossFightActivity"); });
        court().block("CrossFightActivity").set("RedList", dots);
    }

    // The best of the last hour greets whoever has not paid him homage.
    void enterArena() {
        // Holds only while the hour's leader has not been both cheered and worshipped. The
        // greeting lies over the page, and back() clears it so that later presses reach the tabs.
        visit("Tournament");
        EXPECT_TRUE(sees("The best of the last hour"));
        back();
    }
};
}

// One long walk whose steps lean on each other: the line-up saved first is the one the attack
// sends, and the battle then counts towards the rewards and pays for part of the shopping.
TEST_F(CrossFightPageTest, ThePlayerLinesUpFightsCheersAndVotes) {
    court().block("TbMinisterGroupData")["6"]["StrengthenLv"].set("21", 5);    // a star
    court().block("FightRole").set("TeamData", Value::parse(R"({"1": [[1], [2], [21]]})"));
    enterArena();
    press("Line-up");
    EXPECT_TRUE(sees("+10%") && sees("Bai Jun's talent gives the whole team +6%"));
    look("tournament_line_up");
    press("Change");
    press("OK");
    // The request carries five teams of five places, whatever is filled. Here [[1],[2],[21]]
    // becomes [1,2,21,0,0], followed by four empty teams.
    EXPECT_EQ(sent(20608)["TeamDataList"], "[[1,2,21,0,0],[],[],[],[]]");
    press("Battle");
    press("Search");
    look("tournament_battle");
    press("Marquis Wei", "Attack");
    EXPECT_EQ(sent(20605)["AtkTeamDataList"], "[[1,2,21,0,0],[],[],[],[]]");
    EXPECT_TRUE(sees("Victory"));
    EXPECT_TRUE(sees("Lin Yue 23%, Shen Bo 100%"));
    look("tournament_victory");
    back();
    EXPECT_TRUE(sees("625") && sees("A search takes Stamina."));
    press("Best of the Hour");
    press("Cheer");
    EXPECT_TRUE(sees("Reputation 45")) << "that of the leader";
    EXPECT_EQ(court().block("FightVotes")["1001"], 40) << "the player's own";
    press("Votes");
    press("Marquis Wei", "Vote");
    press("OK");
    EXPECT_TRUE(sees("26"));
    EXPECT_TRUE(sees("Vote tickets 4"));
    EXPECT_FALSE(sees("Duke Rong")) << "whoever is not in the final gets no votes";
    look("tournament_votes");
    press("Rewards");
    press("Claim");
    EXPECT_TRUE(sees("13/15")) << "the battle just fought counts";
    press("Shop");
    press("Buy");
    press("OK");
    EXPECT_EQ(sent(20622)["ShopId"], 1);
    press("Herald's Tea", "Buy");
    press("+");
    press("OK");
    // The two purchases have to use up exactly 120 + 20 = 140 coins, so a battle reward that was
    // not credited would show here.
    EXPECT_TRUE(sees("Arena Coins 0")) << "120, and 20 for the battle";
    EXPECT_EQ(itemMod().getItemNum(37, 13, 2062), 3);
    look("tournament_shop");
    press("Senior");
    press("US$4.99");
    press("Pay Nothing");
    // Paid goods are not there at once; the count below holds only after this wait.
    passTime(5000);
    EXPECT_EQ(itemMod().getItemNum(3, CrossFightBattleMod::counterAttackItem), 6);
    back();
    look("tournament_senior_shop");
    back();
    press("Ranking");
    press("Rank Rewards");
    look("tournament_awards");
    backToPalace();
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Tournament");
}

// With "$turns" back in the answer, the rewards box comes up where the greeting would, which is
// why visit() is used and not enterArena(). The second visit shows the greeting, so the hand-over
// happens once.
TEST_F(CrossFightPageTest, TheFirstEntryHandsOverWhatTheLastStageHasEarned) {
    court().written(20601).set("$turns", handedOver);
    visit("Tournament");
    EXPECT_TRUE(sees("Match Reward, Promotion Reward"));
    look("tournament_match_reward");
    press("OK");
    expectOwnsWhatTheServerSays();
    backToPalace();
    visit("Tournament");
    EXPECT_TRUE(sees("The best of the last hour"));
}

// Both homages are paid before leaving, and the greeting stays away for the rest of that hour.
// Once the hour changes, another leader greets anew.
TEST_F(CrossFightPageTest, TheBestOfTheHourGreetsUntilHeWasCheeredAndWorshipped) {
    visit("Tournament");
    look("tournament_hour");
    press("Cheer");
    press("Worship");
    backToPalace();
    visit("Tournament");
    EXPECT_FALSE(sees("The best of the last hour"));
    press("Best of the Hour");
    // The clock leaps by 3600 seconds while the page stays open, and the 100 seconds after it give
    // the page time to notice. Cheer is then pressed without reopening, so it must already go to
    // the new leader.
    moveDeviceClock(3600);
    passTime(100'000);
    press("Cheer");
    EXPECT_EQ(sent(20627)["RoleGuid"], 9102) << "the page has followed the hour";
    backToPalace();
    visit("Tournament");
    EXPECT_TRUE(sees("The best of the last hour") && sees("Marquis Wei")) << "each hour has its own";
}

TEST_F(CrossFightPageTest, NobodyFightsWithoutALineUp) {
    court().block("FightRole").set("TeamData", Value::table());
    enterArena();
    press("Search");
    // No request may go out at all: the client itself turns the search down when the line-up is
    // empty.
    EXPECT_EQ(timesSent(20603), 0);
    EXPECT_EQ(lastToast(), "First choose your ministers under Line-up.");
}

TEST_F(CrossFightPageTest, AQualifyingStageTellsWhoIsPromoted) {
    // With the third stage still a day away, the arena is in a qualifying stage, and the ranking
    // speaks of promotion.
    court().block("CrossFightActivity").set("ThirdStageStartTime", secToDate(Court::now() + oneDay));
    court().block("FightRole").merge({{"MatchId", 4}, {"MatchType", 2}});
    enterArena();
    press("Ranking");
    EXPECT_TRUE(sees("Qualifying round 2") && sees("The first 10 get into a higher match."));
    look("tournament_stage");
}

TEST_F(CrossFightPageTest, NobodyLeadsBeforeTheDaysFirstHourIsOver) {
    enterArena();
    press("Best of the Hour");
    EXPECT_TRUE(sees("Lord Anping"));
    // Goes straight into the client's mod, as the page is already open. Leaving for another tab
    // and returning builds the leader's tab again from the changed data.
    crossFightMod().setActivityData({{"HourGroupId", 1}});
    press("Ranking");
    press("Best of the Hour");
    EXPECT_TRUE(sees("No hour of today's battles has ended yet."));
}

TEST_F(CrossFightPageTest, AnAttackIsReadAndAnswered) {
    court().give(Value::parse("[[3, 136, 1]]"));
    court().block("FightRole").set("TeamData", Value::parse(R"({"1": [[12], [36]]})"));
    enterArena();
    press("Reports");
    EXPECT_TRUE(sees("Your teams held out against Lord Anping"));
    press("Lord Anping", "Challenge");
    EXPECT_TRUE(sent(20610)["ReportId"] == 70 && sees("Lord Anping Power 1,260 Attack"));
    look("tournament_reports");
    // Two challenges are now open at once. The attack on Lord Anping must carry the affair of
    // report 70, although Duke Rong was challenged last.
    press("Duke Rong", "Challenge");
    press("Lord Anping", "Attack");
    EXPECT_TRUE(sent(20605)["AffairId"] == "revolt70" && sent(20605)["EnemyGradeId"] == 2);
    EXPECT_TRUE(sees("Victory"));
    back();
    press("Duke Rong", "Attack");
    back();
    EXPECT_TRUE(sees("Challenge") && !sees("Attack"));
    EXPECT_FALSE(crossFightMod().getCrossFightRed("NEW_REPORT") || crossFightMod().getCrossFightRed("FIGHT_REPORT"));
    backToPalace();
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossFightPageTest, OlderReportsAreAskedForByTheEndOfTheNewerOnes) {
    // Value is a handle on the court's own list, not a copy, so the reports pushed here are what
    // the server answers with. Ten of them are enough for Next to be offered.
    const Value reports = court().block("FightReports");
    while (reports.size() < 10) reports.push({{"ReportId", reports.size()}});
    enterArena();
    press("Reports");
    press("Next");
    EXPECT_EQ(sent(20606)["LastId"], 70);
    press("Previous");
    // The first page has no newer report to go on from, so its request names none.
    EXPECT_FALSE(sent(20606)["LastId"]);
}

TEST_F(CrossFightPageTest, VitalityIsRegainedAndOtherOpponentsAreFound) {
    enterArena();
    press("More Stamina");
    look("tournament_vitality");
    press("Buy");
    press("OK");
    press("Arena Tea", "Use");
    press("OK");
    press("Herald's Tea", "Use");
    press("OK");
    EXPECT_TRUE(sees("Stamina 6") && sees("1 left"));
    back();
    press("Search");
    press("New Opponents");
    press("OK");
    look("tournament_others");
    // New opponents replace the earlier ones and do not join them: Count Hai comes for Lord
    // Anping, then Prince Tao for Count Hai.
    EXPECT_TRUE(sees("Count Hai") && !sees("Lord Anping"));
    press("New Opponents");
    press("OK");
    EXPECT_TRUE(sees("Prince Tao") && !sees("Count Hai"));
    backToPalace();
    enterArena();
    // Attacked without a new search, as the opponents found last have to outlive leaving the
    // arena.
    press("Prince Tao", "Attack");
    EXPECT_TRUE(sees("Your teams: War Drums ×2 Their teams: Banners ×1"));
    look("tournament_result");
    back();
    EXPECT_TRUE(sees("A search takes Stamina."));
    backToPalace();
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossFightPageTest, BetweenTwoRunsTheTempleIsOpen) {
    // Puts the arena between two runs. No leader greets then, so the test uses visit() and not
    // enterArena(), which would fail.
    court().block("CrossFightActivity").set("FightId", 1);
    visit("Tournament");
    press("Worship");
    EXPECT_TRUE(sees("Your homage was rewarded") && sees("20"));
    back();
    look("tournament_temple");
    EXPECT_TRUE(sees("Lord Anping"));
    press("Earlier");
    EXPECT_EQ(lastToast(), "There are no earlier champions.");
    // The button is offered until it has been tried; the answer that nothing is earlier takes it
    // away.
    EXPECT_FALSE(sees("Earlier"));
}

TEST_F(CrossFightPageTest, BetweenTwoRunsOnlyNewsOfTheTempleCount) {
    using namespace CROSS_FIGHT_PVP::RED_POINT;
    court().block("CrossFightActivity").set("FightId", 1);
    // Stamina and cheering mean nothing between two runs, so these two dots must not light the
    // entrance, though the server lists them. A dot of the temple must.
    listRedDots(Value::list({VIT, CHEER}));
    enter();
    const Entrance& arena = *std::ranges::find(allEntrances(), "Tournament", &Entrance::name);
    EXPECT_FALSE(arena.hasNews());
    crossFightMod().setCrossFightRed(WORSHIP_TEMPLE, true);
    EXPECT_TRUE(arena.hasNews());
}

TEST_F(CrossFightPageTest, AnEnemyCanBeAttackedThoughTheServerListsNoRedDots) {
    // The dots only point the way. With none listed, searching and attacking have to work just the
    // same.
    listRedDots({});
    enterArena();
    press("Search");
    press("Marquis Wei", "Attack");
    EXPECT_TRUE(sees("Victory"));
}

// Also after a sync, as the practice server goes by what is left.
TEST_F(CrossFightPageTest, TheMarksOfStaminaAndVotesGoOutWithTheLastOfThem) {
    court().block("FightRole").set("Vit", 0);
    enterArena();
    press("Votes");
    EXPECT_TRUE(seesDot());
    // The loop goes by the tickets the player holds, so that the last one is spent and the mark
    // has no reason left.
    const Value tickets = court().count(ITEMTYPE::ITEM_ACTIVITY, 12, 2062);
    for (int vote = 0; vote < tickets.integer(); vote++) {
        press("Marquis Wei", "Vote");
        press("OK");
    }
    backToPalace();
    // Ninety single seconds and not one leap, so that whatever runs by the clock gets its turns,
    // the sync included.
    for (int second = 0; second < 90; second++) passTime(1000);
    using namespace CROSS_FIGHT_PVP::RED_POINT;
    const Value lit = crossFightMod().getActivityData()["RedList"];
    for (const int dot : {VIT, VOTE}) EXPECT_FALSE(containsId(lit, dot)) << dot;
}

TEST_F(CrossFightPageTest, NewsOfTheShopLeadThereAndGoOut) {
    listRedDots(Value::list({CROSS_FIGHT_PVP::RED_POINT::SHOP}));
    court().block("FightGoals").set("Progress", Value::table());    // there is nothing to claim
    enterArena();
    // The shop is reached through Rewards, so its news light that tab. Opening the shop is enough
    // to put the mark out; nothing has to be bought.
    EXPECT_TRUE(isTabMarked("Rewards"));
    press("Rewards");
    press("Shop");
    back();
    EXPECT_FALSE(isTabMarked("Rewards"));
}

TEST_F(CrossFightPageTest, TheChampionClaimsTheOutfitWhileTheAwardsLast) {
    const Value run = court().block("CrossFightActivity");
    // A last stage that ends as it starts is over already, which leaves the arena in the time of
    // the awards.
    run.set("FourStageEndTime", run["FourStageStartTime"]);
    listRedDots(Value::list({CROSS_FIGHT_PVP::RED_POINT::CLOTHES}));
    constexpr int afterFiveVictories = 760;
    court().block("FightRole").set("GroupScore", afterFiveVictories);
    enterArena();
    press("More Stamina");
    press("Buy");
    EXPECT_EQ(lastToast(), "The arena is closed now.");
    back();
    press("Rewards");
    press("Shop");
    press("Herald's Tea", "Buy");
    // After the battles the shop still sells, but asks first, while stamina is refused outright.
    EXPECT_TRUE(sees("Purchase anyway?"));
    press("Cancel");
    back();
    press("Ranking");
    look("tournament_ranking");
    press("Champions");
    look("tournament_champions");
    press("Claim Outfit");
    EXPECT_EQ(sent(20633)["ItemId"], 5);
    EXPECT_TRUE(sees("Champion's Robe"));
    // The call returns whether a mark is still lit, so the claimed outfit must have been the last
    // one.
    EXPECT_FALSE(crossFightMod().setCrossFightSetBtnRed());
    backToPalace();
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossFightPageTest, AnOpponentWhoseDefeatWasNotToldIsGoneAtTheNextEntry) {
    enterArena();
    press("Search");
    EXPECT_TRUE(sees("Marquis Wei"));
    // Only the court forgets the opponents; the client still holds them. The next entry has to
    // take the server's word over its own.
    court().account().set("FightAffair", Value::table());    // the answer to the attack was lost
    backToPalace();
    enterArena();
    EXPECT_FALSE(sees("Marquis Wei"));
}

TEST_F(CrossFightPageTest, WhoLooksOnAsTheFinalEndsIsLedToHisPrize) {
    // The battle hours ended at one in the morning and the test clock stands at noon, so only the
    // end of the final, 60 seconds away, is left to count down to.
    court()
        .block("CrossFightActivity")
        .merge({{"OpenTime", Value::list({"00:00:00", "01:00:00"})}, {"FourStageEndTime", Court::timeOf("now+60")}});
    enterArena();
    // The last digit is left open, as the entry may take a few seconds: anything from 50 to 59
    // fits.
    EXPECT_TRUE(sees("Ends in 00:00:5")) << "no battles follow";
    const auto isPrizeMarked = [] { return crossFightMod().getCrossFightRed("RANK_AWARD_RED"); };
    EXPECT_FALSE(isPrizeMarked());
    passTime(63'000);
    EXPECT_TRUE(isPrizeMarked());
}

TEST_F(CrossFightPageTest, OpponentsWhoAreLeftCallNobodyAfterTheFinal) {
    court().block("CrossFightActivity").set("FourStageEndTime", Court::timeOf("now+60"));
    enterArena();
    press("Reports");
    back();
    press("Search");
    EXPECT_TRUE(isTabMarked("Battle"));
    passTime(63'000);
    // The opponents are still listed, so the mark went out because the final ended and not for
    // want of opponents.
    EXPECT_TRUE(sees("Marquis Wei"));
    EXPECT_FALSE(isTabMarked("Battle"));
}

TEST_F(CrossFightPageTest, TheDaysBattlesEndWithTheFinalIfThatComesFirst) {
    // The cases add up: the second keeps the first one's end of the final, yet a second stage that
    // starts only tomorrow makes midnight the end that counts. From noon that is just under twelve
    // hours.
    const struct {
        const char *edge, *end, *told;
    } cases[] = {{"FourStageEndTime", "now+60", "Battles end in 00:00:5"},
        {"SecondStageStartTime", "today+1 00:00:00", "Battles end in 11:59:"}};
    for (const auto& [edge, end, told] : cases) {
        court().block("CrossFightActivity").set(edge, Court::timeOf(end));
        // Enters anew in each round, as the client has to receive the changed times.
        enter();
        enterArena();
        EXPECT_TRUE(sees(told));
    }
}

TEST_F(CrossFightPageTest, AReputationAwardIsClaimedAfterAQualifyingStageToo) {
    // The second stage is an hour away and today's battle hours are over, so the award is claimed
    // in a pause of the first stage.
    court()
        .block("CrossFightActivity")
        .merge({{"SecondStageStartTime", secToDate(Court::now() + 3600)},
            {"OpenTime", Value::list({"00:00:00", "01:00:00"})}});
    listRedDots(Value::list({CROSS_FIGHT_PVP::RED_POINT::RANK_AWARD}));
    court().block("FightRole").merge({{"MatchId", 1}, {"GroupScore", 0}});
    enterArena();
    press("Ranking");
    press("Rank Rewards");
    press("Reputation");
    press("Claim");
    EXPECT_EQ(sent(20626)["RankType"], 8);
    backToPalace();
    EXPECT_FALSE(crossFightMod().setCrossFightSetBtnRed());
}
