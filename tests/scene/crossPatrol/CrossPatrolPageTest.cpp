/*
 * Plays the patrol page through the texts on its buttons and checks the requests that go out, the
 * texts that follow and the state left behind. A test that needs a special start writes it into
 * the court's blocks before open(), so that the page comes up with it; a write after open() lets
 * the server's state move on behind the page. From there press() acts, sent() gives the request of
 * a number for comparison, and sees() looks for a piece of text. Time moves through passTime(),
 * which counts in milliseconds, while the court's "now+80" counts in seconds.
 */
#include "WalkTest.h"
#include "enum/ITEMTYPE.h"
#include "markedButtons.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTowerMod.h"

namespace {
// The page is reached through the hub, hence the two steps of open(). dispatchTwo() relies on the
// quests being the tab that open() lands on, so it has to run before another tab is pressed.
class CrossPatrolPageTest : public WalkTest {
protected:
    void open() {
        visit("Cross-Server");
        press("Patrol");
    }

    void dispatchTwo() {
        press("No. 1", "Dispatch");
        press("No. 2", "Dispatch");
    }
};
}

// One quest is hurried with Speed Up and collected alone, the other goes through Collect All, so
// both ways of collecting are covered. The counters at the end depend on this exact number of
// dispatches.
TEST_F(CrossPatrolPageTest, QuestsAreDispatchedSpedUpAndCollected) {
    open();
    dispatchTwo();
    EXPECT_TRUE(same(sent(22761), R"({"ActivityId": "patrol1", "Num": 1})"));
    EXPECT_TRUE(sees("Stamina 8"));
    EXPECT_TRUE(sees("Granaries 2 Back in") && sees("Petitions 1 Leaves in"));
    look("patrol_quests");
    press("Speed Up");
    press("OK");
    press("No. 1", "Collect");
    EXPECT_TRUE(sees("Patrol Coins +10"));
    press("OK");
    press("Task 1", "Claim");
    EXPECT_TRUE(sees("Quest level 1 (20/40)"));
    press("Collect All");
    press("OK");
    // Both quests count here: one collected by itself and one by Collect All. That the second has
    // left the list is what the next line checks.
    EXPECT_TRUE(sees("(2/5)"));
    EXPECT_FALSE(sees("No. 2"));
    press("Buy Stamina");
    press("Buy");
    back();
    // Two dispatches had left 8 stamina, and the purchase adds 10.
    EXPECT_TRUE(sees("Stamina 18"));
    press("Send Several");
    look("patrol_several");
    press("OK");
    // Only one quest goes out with Send Several here. Together with the two from dispatchTwo()
    // that makes three, which is the 3 in "(3/10)" further down.
    EXPECT_EQ(sent(22761)["Num"], 1);
    press("Rewards");
    press("My achievements", "Claim All");
    EXPECT_TRUE(same(sent(22733), R"({"ActivityId": "patrol1", "AchieveType": 1})"));
    press("OK");
    EXPECT_TRUE(sees("(3/10)"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossPatrolPageTest, ItLeadsBackToTheHubAndLeavesNothing) {
    open();
    back();
    EXPECT_TRUE(sees("Cross-Server"));
    expectCleanVisits("Cross-Server", {"Patrol", "Ministers", "Tower", "Mountain", "Shop", "Rewards", "Ranking"});
}

// Each preview is followed by the step it announces, and the next total has to match: 1,001 + 250
// = 1,251 for the star, then 1,251 + 625 = 1,876 for two cards, then 1,876 + 200 = 2,076 for the
// feature.
TEST_F(CrossPatrolPageTest, AMinisterGainsWhatThePreviewsPromise) {
    open();
    press("Ministers");
    press("Draw Features");
    press("Draw");
    press("OK");
    look("patrol_draw");
    back();
    press("Lin Yue", "Cultivate");
    EXPECT_TRUE(sees("Feat 1,001") && sees("Star 1 Feat +250"));
    look("patrol_cultivate");
    press("Raise");
    EXPECT_TRUE(sees("Feat 1,251") && sees("Merit Card Feat +313"));
    press("Use");
    press("+");
    // Two cards bring 625 although one is shown as 313, which doubled would be 626. The preview
    // must therefore be worked out for the chosen number and not by multiplying the rounded
    // figure.
    EXPECT_TRUE(sees("Cards: 2. Feat +625"));
    press("OK");
    EXPECT_EQ(sent(22771)["Num"], 2);
    EXPECT_TRUE(sees("Feat 1,876") && sees("Strength +200"));
    EXPECT_TRUE(sees("Feat +200 · Does not suit this minister (+10%)"));
    press("Keen Eye", "Wear");
    EXPECT_TRUE(same(sent(22770), R"({"ActivityId": "patrol1", "MinisterId": 1, "ItemId": 1})"));
    // The feature adds its plain 200. Its extra 10% is for a minister it suits; had it been
    // counted, the sum would be 2,096.
    EXPECT_TRUE(sees("Strength 2,076") && sees("Worn"));
    look("patrol_worn");
    back();
    EXPECT_TRUE(sees("Keen Eye"));
    look("patrol_ministers");
    press("Rating");
    press("Diligent", "Claim");
    press("OK");
    back();
    press("Supplies");
    EXPECT_TRUE(sees("Merit Card 3"));
    look("patrol_supplies");
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossPatrolPageTest, AboveTheHighestStarNoneIsPromised) {
    // Written before open(), so that the minister is already at star 3 when the page first draws
    // him.
    court().block("PatrolRole")["CrossPatrolMinisters"][1].set("StarLv", 3);
    open();
    press("Ministers");
    press("Lin Yue", "Cultivate");
    EXPECT_TRUE(sees("Star 3 Raise")) << "neither a star 4, nor what it would bring";
    // The button can still be pressed at the top star, so the refusal has to come as a toast.
    press("Star 3", "Raise");
    EXPECT_EQ(lastToast(), "There is no higher level.");
}

// Covers both directions of joining: an application that is sent and withdrawn, then a request
// from someone else that is accepted. The total of 3,253 has to be the same on the ministers' page
// and in the team.
TEST_F(CrossPatrolPageTest, ATeamIsSoughtAndJoined) {
    open();
    press("Ministers");
    EXPECT_TRUE(sees("Total feat 3,253"));
    press("Team");
    EXPECT_TRUE(sees("Practice") && sees("Feat 3,253"));
    press("Find Players");
    press("King Arran", "Apply");
    EXPECT_TRUE(
        same(sent(22775), R"({"ActivityId": "patrol1", "ApplyType": 1, "ApplyedRid": 2002, "ApplyedServerId": 2})"));
    press("King Arran", "Withdraw");
    // Withdrawing has to bring the Apply button back; otherwise the player could not be asked a
    // second time.
    EXPECT_TRUE(sees("Apply"));
    look("patrol_team_find");
    press("Requests");
    look("patrol_team_requests");
    press("Regent Mio", "Accept");
    EXPECT_TRUE(
        same(sent(22778), R"({"ActivityId": "patrol1", "ApplyType": 1, "ApplyRid": 2003, "ApplyServerId": 1})"));
    // The request has been answered, so the mark for it must go at once, without the page being
    // opened anew.
    EXPECT_FALSE(crossPatrolMod().getCrossPatrolRedPointStatus("Minister_rank_red"));
    press("Team");
    EXPECT_TRUE(sees("Regent Mio"));
    press("Ranking");
    press("Other Minister");
    press("Shen Bo");
    EXPECT_EQ(sent(22773)["MinisterId"], 2);
    look("patrol_team_ranking");
}

TEST_F(CrossPatrolPageTest, ThePoolHoldsMoreThanOneFeature) {
    open();
    press("Ministers");
    press("Draw Features");
    for (int draw = 0; draw < 2; draw++) {
        press("Draw");
        press("OK");
    }
    press("Recycle");
    for (const char* feature : {"Keen Eye", "Iron Will"}) {
        press(feature, "Recycle");
        // The first OK confirms the recycling and sends it, the second closes what the answer
        // brings up. Without the second, the next feature could not be pressed.
        press("OK");
        press("OK");
    }
    constexpr int key = 35;
    // Read after two draws and two recyclings. A key credited twice for one feature would push the
    // count above 2.
    EXPECT_EQ(court().count(ITEMTYPE::ITEM_ACTIVITY, key, "patrol1"), 2) << "no more than both have cost";
    expectOwnsWhatTheServerSays();
}

// The recycled feature has to vanish from the list, and a bubble can be given only after it has
// been bought. The request for the gift names the receiver by role and server, since players of
// other servers can appear here.
TEST_F(CrossPatrolPageTest, FeaturesAreGivenBackAndBubblesBoughtForOthers) {
    open();
    press("Ministers");
    press("Draw Features");
    press("Draw");
    press("OK");
    press("Recycle");
    EXPECT_TRUE(sees("Feat +200 · If it suits the wearer +10%"));
    look("patrol_recycle");
    press("Keen Eye", "Recycle");
    press("OK");
    EXPECT_TRUE(same(sent(22716), R"({"ActivityId": "patrol1", "ItemIdDict": {"1": 1}})"));
    press("OK");
    EXPECT_FALSE(sees("Keen Eye"));
    back();
    back();
    press("Rating");
    press("Chat Bubbles");
    // Counts texts that are exactly "Give". A search with sees() also finds parts of texts and
    // would be satisfied by the "Given Away" tab.
    EXPECT_EQ(std::ranges::count(shownTexts(), "Give"), 0) << "there is none to give yet";
    press("Mountain Mist", "Buy");
    look("patrol_bubbles");
    press("Mountain Mist", "Give");
    press("Regent Mio", "Give");
    EXPECT_TRUE(same(sent(22719), R"({"ActivityId": "patrol1", "ProductId": 1, "GiveRid": 2003, "GiveSrvId": 1})"));
    press("Given Away");
    EXPECT_TRUE(sees("Regent Mio Mountain Mist"));
    expectOwnsWhatTheServerSays();
}

// The first fight's result has to be closed before the gift box comes up, so the OK stands between
// "Victory" and the gift. The rank is read from the module's own role data, which has to follow
// the climb without the ranking being opened.
TEST_F(CrossPatrolPageTest, TheTowerIsClimbedAndItsGiftComesAfterTheFight) {
    open();
    press("Tower");
    look("patrol_tower");
    press("1-1", "Fight");
    EXPECT_TRUE(sees("Victory"));
    press("OK");
    look("patrol_gift");
    press("Climber's Gift", "Buy");
    press("OK");
    passTime(1000);
    press("Fight 3 Floors");
    press("OK");
    EXPECT_TRUE(sees("Floor 2-1"));
    EXPECT_EQ(crossPatrolMod().getRoleData()["Rank"], 3) << "as the ranking will tell";
    expectOwnsWhatTheServerSays();
}

// Starts at floor 5 with uncultivated ministers, asks for three floors and gets two, then loses
// the single fight at 3-1. After cultivation the same fight is won.
TEST_F(CrossPatrolPageTest, OnlyCultivatedMinistersPassTheSeventhFloor) {
    court().block("PatrolRole").set("Floor", 5);
    open();
    press("Tower");
    // Taken before the fight, so that the check below sees the gain alone, whatever the court
    // starts with.
    const std::int64_t silver = court().count(ITEMTYPE::SILVER, 0);
    press("Fight 3 Floors");
    EXPECT_TRUE(sees("Victory"));
    press("OK");
    EXPECT_EQ(court().count(ITEMTYPE::SILVER, 0) - silver, 4000) << "for the two that have fallen";
    back();    // from the gift that it brings
    look("patrol_tower_top");
    EXPECT_TRUE(sees("Floor 3-1") && sees("Strength 3,253"));
    press("Fight");
    EXPECT_TRUE(sees("Defeat"));
    press("OK");
    EXPECT_EQ(crossPatrolMod().getRoleData()["Rank"], 2) << "who leads has come as far";

    press("Ministers");
    press("Lin Yue", "Cultivate");
    press("Raise");
    press("Use");
    press("+");
    press("OK");
    back();
    press("Tower");
    // Raising the star gives 250 and two cards give 625, so the team grows from 3,253 to 4,128.
    // The tower has to pick this up although the ministers were changed on another tab.
    EXPECT_TRUE(sees("Strength 4,128"));
    press("Fight");
    EXPECT_TRUE(sees("Victory"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossPatrolPageTest, AGiftThatComesAfterLeavingOpensNoBox) {
    open();
    press("Tower");
    Callback<> afterShow;
    // Calls the module directly with a handler that keeps the continuation instead of running it.
    // This holds the moment after the fight open until the player has left the page; running it
    // then must not put a box over the palace.
    crossPatrolTowerMod().getCrossPatrolAttackNpcTower([&](Value, Callback<> next) { afterShow = next; });
    backToPalace();
    afterShow();
    EXPECT_FALSE(sees("Climber's Gift"));
    open();
    press("Shop");
    press("Limited Gifts");
    // The gift is not lost with its box: it still waits among the limited gifts.
    EXPECT_TRUE(sees("Climber's Gift"));
}

TEST_F(CrossPatrolPageTest, WhoBuysAGiftAfterTheEndIsToldThatItMayBeOfNoUse) {
    const Value gift{{"AffairId", 1}, {"GiftId", 1}, {"CreateTime", Court::timeOf("now-60")}};
    // The patrol ended a minute ago but the gift is still on the list, which is the state in which
    // a purchase calls for the notice.
    court()
        .block("CrossPatrolActivity")
        .merge({{"EndTime", Court::timeOf("now-60")}, {"GiftList", Value::list({gift})}});
    open();
    press("Shop");
    press("Limited Gifts");
    press("Climber's Gift", "Buy");
    EXPECT_TRUE(sees("Some items can't be used during the Reward Claiming Phase."));
}

// The minister who has just fought can't fight again until the rest is ended, and protection
// bought twice adds up. Both are checked on the spot taken from King Arran.
TEST_F(CrossPatrolPageTest, ASpotIsTakenAndGuarded) {
    open();
    press("Mountain");
    look("patrol_groups");
    press("Group 1", "Choose");
    press("Lin Yue", "Choose");
    press("King Arran", "Fight");
    EXPECT_TRUE(same(sent(22708), R"({"ActivityId": "patrol1", "SpotId": 1, "OccupyRid": 2002})"));
    EXPECT_TRUE(sees("Victory"));
    press("OK");
    press("Spot 2", "Occupy");
    EXPECT_EQ(lastToast(), "Your minister is still resting from the last fight");
    look("patrol_spots");
    EXPECT_TRUE(sees("Taken now Protected 5 min"));
    press("End the Rest");
    EXPECT_TRUE(sees("Ready"));
    press("Protect");
    press("OK");
    EXPECT_TRUE(sees("Protected 00:10:00"));
    press("Protect");
    press("OK");
    // Two protections of ten minutes make twenty, less the seconds that have run since. The last
    // digit is left out because it depends on how long the steps took.
    EXPECT_TRUE(sees("Protected 00:19:5"));
    press("Reports");
    EXPECT_TRUE(sees("Practice has taken spot 1 from King Arran"));
    press("All Fights");
    look("patrol_reports");
    EXPECT_TRUE(sees("Empress Liang has held spot 3 against Regent Mio"));
    back();
    passTime(30000);
    press("Yours", "Collect");
    EXPECT_TRUE(sees("Patrol Coins +20"));
    press("OK");
    EXPECT_TRUE(sees("Patrol Coins 140"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossPatrolPageTest, AFreeSpotIsTakenWithoutAFight) {
    // With a group and a minister already set, the two choices are skipped and the spots open
    // directly.
    court().block("PatrolPvp").merge({{"GroupId", 1}, {"MinisterId", 1}});
    open();
    press("Mountain");
    press("Spot 2", "Occupy");
    EXPECT_FALSE(sees("Victory"));
    EXPECT_TRUE(sees("Spot 2: Yours"));
}

TEST_F(CrossPatrolPageTest, WhatAGuardHasBroughtIsMarkedAndTheLastOfItComesWithTheEndOfThePatrol) {
    court().block("PatrolPvp").merge({{"GroupId", 1}, {"MinisterId", 1}});
    court().block("CrossPatrolActivity").set("EndTime", Court::timeOf("now+80"));
    open();
    press("Mountain");
    press("Spot 2", "Occupy");
    // The patrol ends 80 seconds from the start, so these 100 seconds run past it. What the guard
    // earned up to then stays to be collected, and Collect is the one button marked.
    passTime(100'000);
    EXPECT_EQ(markedButtons(), "Collect ");
    press("Yours", "Collect");
    EXPECT_TRUE(sees("Patrol Coins +20"));
    press("OK");
    // Another minute after the end must earn nothing more, or the tab would be marked again.
    passTime(60'000);
    EXPECT_FALSE(isTabMarked("Mountain"));
}

TEST_F(CrossPatrolPageTest, ASpotThatHasChangedHandsShowsItsNewHolder) {
    open();
    press("Mountain");
    press("Group 1", "Choose");
    press("Lin Yue", "Choose");
    // Changes the holder behind the open page, which still shows King Arran. The fight against him
    // is refused, and the list has to show Regent Mio afterwards so that he can be fought.
    court().state("Patrol")["Spots"][1].merge({{"RoleGuid", 2003}, {"NickName", "Regent Mio"}});
    press("King Arran", "Fight");
    EXPECT_EQ(lastToast(), "This spot has changed hands.");
    press("Regent Mio", "Fight");
    EXPECT_TRUE(sees("Victory"));
}

TEST_F(CrossPatrolPageTest, AchievementsPassAndShopPayOut) {
    open();
    dispatchTwo();
    press("Rewards");
    press("Dispatch quests", "Claim");
    EXPECT_TRUE(same(sent(22732), R"({"ActivityId": "patrol1", "AchieveType": 1, "TaskType": 1, "Index": 1})"));
    EXPECT_TRUE(sees("(2/10)"));
    look("patrol_achievements");
    press("Pass");
    look("patrol_pass");
    EXPECT_TRUE(crossPatrolMod().getCrossPatrolRedPointStatus("ActiveRed"));
    press("Claim All");
    press("OK");
    press("Special US$4.99");
    press("Pay Nothing");
    // The payment is confirmed with a delay; the special reward can't be claimed before it has
    // arrived.
    passTime(4000);
    press("special reward", "Claim");
    EXPECT_TRUE(same(sent(22729), R"({"ActivityId": "patrol1", "StageId": 1})"));
    press("OK");
    EXPECT_FALSE(sees("US$"));
    back();
    press("Shop");
    press("Bronze Key", "Buy");
    press("+");
    press("OK");
    // The plus makes it two keys, so 3 of 5 are left. Refreshing the goods below brings the number
    // back to 5.
    EXPECT_TRUE(sees("Patrol Coins 40") && sees("3 left"));
    look("patrol_shop");
    press("Other Goods");
    press("OK");
    EXPECT_TRUE(same(sent(22725), R"({"ActivityId": "patrol1", "RefreshType": 1})"));
    EXPECT_TRUE(sees("5 left") && sees("Guard Banner"));
    press("Gift Shop");
    look("patrol_gift_shop");
    press("Watchman's Chest", "Buy");
    EXPECT_TRUE(same(sent(22726), R"({"ActivityId": "patrol1", "ProductId": 1, "Nums": 1, "ShopType": 2})"));
    press("Captain's Chest", "US$4.99");
    press("Pay Nothing");
    passTime(4000);
    EXPECT_FALSE(sees("US$4.99"));
    EXPECT_FALSE(sees("Buy")) << "what was bought for gold stays sold out";
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossPatrolPageTest, RankAwardsAreClaimedWhenThePatrolHasEnded) {
    court().block("CrossPatrolActivity").set("EndTime", "2026-05-01 11:00:00");
    court().block("PatrolRole").set("Floor", 3);
    open();
    press("Send Several");
    EXPECT_EQ(lastToast(), "The event has ended. Only its rewards remain.");
    press("Mountain");
    press("Group 1", "Choose");
    // After the end, choosing a group must not even reach the server, so the count is checked and
    // not an error message.
    EXPECT_EQ(timesSent(22706), 0);
    press("Rewards");
    press("Ranking");
    EXPECT_TRUE(sees("Floor 3-1"));
    look("patrol_ranking");
    press("Rank Rewards");
    look("patrol_rank_awards");
    press("Claim");
    EXPECT_TRUE(same(sent(22735), R"({"ActivityId": "patrol1", "RankType": 1})"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossPatrolPageTest, TheRankAwardsLeadToTheRankingOfTheAlliances) {
    open();
    // The ranking has to be asked for again with the new floor, not shown from what the page knew
    // when it opened.
    court().block("PatrolRole").set("Floor", 6);    // while the page is open
    for (const char* step : {"Rewards", "Ranking", "Rank Rewards", "Alliance", "Leaderboard"}) press(step);
    EXPECT_TRUE(same(sent(22734), R"({"ActivityId": "patrol1", "Start": 0, "End": 99, "RankType": 2})"));
    EXPECT_TRUE(sees("My rank 1"));
    EXPECT_TRUE(sees("Golden Lotus"));
}

TEST_F(CrossPatrolPageTest, WhatThePatrolPaysIntoTheSeasonIsClaimedThere) {
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(2037);
    open();
    press("Rewards");
    press("Season");
    EXPECT_TRUE(same(sent(19771), R"({"ActivityId": "patrol1", "TaskType": 1})"));
    // The season's state comes in answer to the request above, so the mark can be read only after
    // a wait.
    passTime(1000);
    EXPECT_TRUE(crossPatrolMod().getCrossPatrolRedPointStatus("SecondSecondRed"));
    look("patrol_season");
    press("Claim All");
    EXPECT_TRUE(sent(19772));
    passTime(2000);
    EXPECT_FALSE(crossPatrolMod().getCrossPatrolRedPointStatus("SecondSecondRed"));
}

// Each tab is opened and then meets four kinds of wrong data: a text, a number far beyond any
// integer, its negative, and a mixed nested list. The damage is never repaired, so later tabs are
// also opened on broken records.
TEST_F(CrossPatrolPageTest, RecordsOfAnyOtherShapeBreakNoTab) {
    open();
    for (const char* tab : {"Ministers", "Quests", "Tower", "Mountain", "Shop", "Rewards"}) {
        press(tab);
        for (const char* json : {R"("x")", "1e300", "-1e300", R"([1e300, "x", [-1e300, {}], {"MinisterId": []}])"}) {
            CrossPatrolMod& patrol = crossPatrolMod();
            for (const Value& record : {patrol.getRoleData(), patrol.getPvpRoleData(), patrol.getShopRoleRecord()})
                for (const auto& [name, value] : record.fields()) record.set(name, Value::parse(json));
            for (const char* name : {"SpotDataList", "GiftList", "ActivityFeatBase", "PvpOpenTime", "RedDict"})
                patrol.setActivityData({{name, Value::parse(json)}});
            passTime(1000);
        }
    }
    EXPECT_TRUE(sees("My achievements"));
}
