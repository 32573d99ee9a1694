/*
 * Walks through the celadon kiln and its regions as a player would, pressing buttons by their
 * labels, then checks the texts, toasts, requests and data that result. court() holds the records
 * of the practised server, the mods those of the client, and many walks end by holding the two
 * against each other. A record changed on the court before openKiln() shapes what the client
 * loads, while a later change is unknown to it until something tells it. The steps of a test build
 * on one another, so the finds and scores it checks depend on the presses before them.
 */
#include "WalkTest.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossCeladon/CeladonRegionMod.h"
#include "modules/expeditions/crossCeladon/CeladonVisitMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "practice/marks.h"
#include "scene/crossCeladon/CrossCeladonUi.h"
#include "tools/lists.h"
#include "ui/shown.h"

#include <algorithm>

namespace {
class CeladonPageTest : public WalkTest {
protected:
    // Closes the box about the cost of building as well, so that a test starts with the kiln
    // uncovered. From there two back() calls lead to the hub.
    void openKiln() {
        visit("Cross-Server");
        press("Celadon Kiln");
        look("celadon");
        press("To the Kiln");
        EXPECT_TRUE(sees("Building costs Stamina"));
        back();
    }
};
}

TEST_F(CeladonPageTest, EachSpinOpensWhatItHasFound) {
    openKiln();
    press("Build");
    EXPECT_TRUE(same(sent(20505), R"({"ActivityId": "celadon1", "Num": 1})"));
    EXPECT_TRUE(sees("+30")) << "score and stamina fly by, without a box";
    picture("celadon_mallet");
    EXPECT_EQ(lastToast(), "Your kiln has risen from level 1 to level 2.");
    // What the spins bring comes in a settled order, so the steps after each Build must suit its
    // find: bandits have to be fought and their box closed, while a plain gain flies by and the
    // next Build can follow at once.
    press("Build");
    look("celadon_bandits");
    press("Fight");
    EXPECT_TRUE(sees("Damage dealt: 1,950 Score +40"));
    press("OK");
    press("Build");
    EXPECT_TRUE(sees("+2"));
    press("Build");
    EXPECT_TRUE(sees("Score +10")) << "what the other signs were changed into comes first";
    back();
    // The loop counts from 0 but the requests from 1: dig 0 must send Index 1, and dig 1 Index 2.
    for (int dig = 0; dig < 2; dig++) {
        look("celadon_map");
        press("Dig");
        press("OK");
        EXPECT_EQ(sent(20517)["Index"], dig + 1);
    }
    EXPECT_TRUE(sees("Level 2 Score 180 Stamina 18/30"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CeladonPageTest, TenSpinsShowEachOfTheirBoxesOnceAndLeaveTheirFindsWaiting) {
    openKiln();
    // Has to listen before the spins are made, or it would miss an event that is sent too early,
    // which is just what the loop below rules out.
    Heard heard{"update_celadon_decorate", "update_celadon_score_info"};
    press("Build ×10");
    look("celadon_ten");
    // The two boxes come one after the other, and back() closes one to uncover the next. The
    // events may be heard only after the second is closed, so that the kiln does not change behind
    // an open box.
    for (const char* box : {"Finds that wait for you: 5", "now also come upon: Raid"}) {
        EXPECT_TRUE(sees(box));
        EXPECT_TRUE(heard.take().empty()) << box;
        back();
    }
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"update_celadon_decorate", "update_celadon_score_info"}));
    look("celadon_kiln");

    press("Raid", "View");
    press("Wu the Bold", "Fight");
    EXPECT_EQ(sent(20510)["EnemyIndex"], 2);
    EXPECT_TRUE(sees("Damage dealt: 5,200"));
    press("OK");
    press("Locked Chest", "View");
    press("Open");
    press("OK");
    press("Alliance Gift", "View");
    look("celadon_gift");
    press("Buy");
    press("OK");
    // Five finds were waiting; the raid, the chest and the gift have been dealt with, which leaves
    // 5 - 3 = 2.
    EXPECT_EQ(crossCeladonMod().getCrossCeladonRoleDate()["AffairDict"].size(), 2);
    press("Help");
    press("Regent Mio", "Help");
    press("OK");
    press("Empress Liang", "Help");
    EXPECT_TRUE(sees("Damage dealt: 1,550"));
    press("OK");
    EXPECT_TRUE(sees("Nobody in your alliance needs help now."));
    expectOwnsWhatTheServerSays();
    back();
    back();
    EXPECT_TRUE(sees("Celadon Kiln Running, rank 2"));
    // The round ends at the hub, where it began, so it can be walked again and again. The commas
    // make its calls one expression, which still runs from left to right.
    expectNothingLeft([&] { press("Celadon Kiln"), press("To the Kiln"), back(), back(), forgetRequests(); }, 4);
}

TEST_F(CeladonPageTest, AnAllyAnswersThePlayersCalls) {
    openKiln();
    press("Build ×10");
    // Ten spins leave two boxes to close, the one that counts the finds and the one that names
    // what can now be come upon.
    for (int box = 0; box < 2; box++) back();
    press("Bandits", "View");
    press("Ask for Help");
    EXPECT_EQ(lastToast(), "Your allies have been called.");
    press("Bandits", "View");
    press("Ask for Help");
    EXPECT_EQ(lastToast(), "Your alliance has been asked already.");
    // Gives the called ally time to come. Afterwards the same bandits are shown as beaten, and the
    // player claims the award without a fight of his own.
    passTime(3500);
    look("celadon_bandits_beaten");
    press("Claim");
    EXPECT_TRUE(sees("Score +40"));
    press("OK");
    EXPECT_FALSE(sees("Bandits"));

    press("Build");
    // Opening the chest alone is refused with a toast, but its box stays, so help can be asked for
    // from there.
    press("Open");
    EXPECT_EQ(lastToast(), "It is too heavy for you alone. Ask your alliance for help.");
    look("celadon_heavy_chest");
    press("Ask for Help");
    // The page of calls is opened before the ally has come and stays open while he does, so it has
    // to renew its list without being entered again.
    press("Help");
    EXPECT_TRUE(sees("Nobody has come to help yet."));
    passTime(3500);
    look("celadon_help");
    // The award is claimed from the list of calls here, not from the find itself as with the
    // bandits above. The request must still name the find.
    press("with the help of King Arran", "Claim");
    EXPECT_TRUE(same(sent(20521), R"({"ActivityId": "celadon1", "AffairId": "find11", "AwardType": 1})"));
    press("OK");
    EXPECT_FALSE(sees("King Arran"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CeladonPageTest, NoDotLeadsToACallThatHasBeenDealtWith) {
    // Asks the mod anew at each call, since the walk goes on between the checks.
    const auto isMarked = [] { return bool(crossCeladonMod().reds()["AssistAwardRed"]); };
    openKiln();
    press("Build ×10");
    for (int box = 0; box < 2; box++) back();
    press("Bandits", "View");
    press("Ask for Help");
    // The player fights the bandits himself after he has called for help. The ally's time then
    // runs out with nothing left to claim, so no dot may light up.
    press("Bandits", "View");
    press("Fight");
    press("OK");
    passTime(5000);
    EXPECT_FALSE(isMarked()) << "the player was quicker than his ally";

    // The opposite case: the ally is given time to answer, and the dot lights up. The award is
    // then taken from the chest and not from the page of calls, which must put the dot out all the
    // same.
    press("Build");
    press("Ask for Help");
    passTime(5000);
    EXPECT_TRUE(isMarked());
    press("Heavy Chest", "View");
    press("Open");
    press("OK");
    EXPECT_FALSE(isMarked()) << "claimed where it was found";
}

TEST_F(CeladonPageTest, OncePlayIsOverWhatWaitsInTheKilnCannotBeFoughtFor) {
    openKiln();
    press("Build ×10");
    for (int box = 0; box < 2; box++) back();
    updateTaskMod().pauseTask();    // a sync would set the clock back
    // Sets the clock to the very end of play, and the 1,100 ms that follow carry it just past it.
    setNow(court().block("CrossCeladonActivity")["EndTime"].text().c_str());
    passTime(1100);
    // The finds and their buttons are still there after the end. Pressing them has to be refused
    // by the client with a toast, before any request goes out, hence the counts of 0 here and
    // below.
    press("Bandits", "View");
    press("Fight");
    EXPECT_EQ(timesSent(20507), 0);
    EXPECT_EQ(lastToast(), "The event has ended. Only its rewards remain.");
    back();
    press("Alliance Gift", "View");
    press("Scholar's Gift", "Buy");
    EXPECT_EQ(timesSent(20522), 0);
    back();
    // The calls of allies lead to the same fight by another way, which needs its own refusal.
    press("Help");
    press("Bandits", "Help");
    EXPECT_EQ(timesSent(20507), 0);
    press("Kiln");
    press("Damage to the kiln", "Repair");
    EXPECT_EQ(timesSent(20533), 0);
}

TEST_F(CeladonPageTest, ARiseWhileThePlayerIsAwayWaitsForHim) {
    openKiln();
    backToPalace();
    // Two rises reach the client while the player is in the palace. They must be told as one, from
    // level 1 to level 4, and not as a rise to 2 and another to 4.
    for (const int level : {2, 4}) crossCeladonMod().updateCeladonPartialRoleDate({{"UnlockLv", level}});
    const auto rises = [this] { return std::ranges::count(toasts(), "Your kiln has risen from level 1 to level 4."); };
    // Asks for the waiting message outright; away from the kiln it has to be held back and not
    // used up, as the visit below still expects it.
    celadonVisitMod().startForcePopEvent();
    EXPECT_EQ(rises(), 0);
    // The updates above told only the client of level 4. The court is given the same level before
    // the player comes back, or the two would disagree about the kiln.
    court().block("CrossCeladonRole").set("UnlockLv", 4);
    visit("Cross-Server");
    press("Celadon Kiln");
    press("To the Kiln");
    EXPECT_EQ(rises(), 1);
}

TEST_F(CeladonPageTest, TheDotOfTheCallsGoesOutOnceTheyHaveBeenSeen) {
    openKiln();
    crossCeladonMod().updateCeladonRedDotData({{"AssistRed", true}, {"AssistAwardRed", true}});
    press("Help");
    EXPECT_FALSE(crossCeladonMod().reds()["AssistRed"]);
    EXPECT_FALSE(crossCeladonMod().reds()["AssistAwardRed"]) << "no mark of the player's own is over";
}

TEST_F(CeladonPageTest, TheServerMarksTheCallsOfAlliesWhileTheyCanBeAnswered) {
    // Has the marks worked out anew and reads them from the court, not from the client, so this
    // test is about what the practised server says.
    const auto isMarked = [] {
        practiceMarks::lookAnew(court());
        return bool(court().block("CrossCeladonActivity")["RedDict"]["AssistRed"]);
    };
    openKiln();
    press("Help");
    for (const char* ally : {"Regent Mio", "Empress Liang"}) {
        EXPECT_TRUE(isMarked()) << ally;
        press(ally, "Help");
        press("OK");
    }
    EXPECT_FALSE(isMarked());
    // A call that comes in after the others were answered lights the dot again, and the end of
    // play puts it out although this call still waits.
    court().block("CrossCeladonChests").push({{"AffairId", "late"}});
    EXPECT_TRUE(isMarked());
    court().block("CrossCeladonActivity").set("EndTime", Court::timeOf("now-1"));
    EXPECT_FALSE(isMarked());
}

TEST_F(CeladonPageTest, EveryDotInTheKilnGoesOutWithWhatItStandsFor) {
    openKiln();
    look("celadon_shared");
    press("Shared Treasure", "Claim");
    EXPECT_EQ(sent(20532)["AffairId"], "shared");
    passTime(3000);    // its awards fly by
    press("Spoils of Battle", "View");
    press("OK");
    EXPECT_FALSE(sees("Shared Treasure") || sees("Spoils of Battle"));

    crossCeladonMod().updateCeladonRedDotData({{"VitReceiveRed", true}});
    // The second gift has no NickName, so the view also has to cope with a giver it cannot name.
    const Value gifts = Value::parse(R"([{"RecordId": 5, "NickName": "Regent Mio"}, {"RecordId": 6}])");
    crossCeladonUi().vitReceiveView(gifts);
    passTime(300);
    // Two gifts wait, so the dot must outlast the first claim and go out with the second.
    for (const bool isRed : {true, false}) {
        press("Claim");
        passTime(2000);
        EXPECT_EQ(bool(crossCeladonMod().reds()["VitReceiveRed"]), isRed);
    }
    for (const char* red : {"TreasureAwardRed", "BattleAwardRed"}) EXPECT_FALSE(crossCeladonMod().reds()[red]) << red;
    expectOwnsWhatTheServerSays();
}

TEST_F(CeladonPageTest, WhatAlliesDoIsSeenAtOnce) {
    openKiln();
    EXPECT_FALSE(sees("Regent Mio"));
    const Value gifts = Value::parse(R"({"VitReceive": [{"RecordId": 1, "NickName": "Regent Mio"}]})");
    // The push is dispatched by hand as if it had come from the server, and the name must be seen
    // with no time passed and no button pressed.
    eventManager().dispatchEvent("push20591", {{"data", gifts}});
    EXPECT_TRUE(sees("Regent Mio"));
    back();
    eventManager().dispatchEvent(
        "push20594", {{"data", Value::parse(R"({"BattleGoingList": [{"IsEnemy": 1, "AlliesNo": 4}]})")}});
    press("Battles");
    EXPECT_TRUE(sees("Zone 4"));
}

TEST_F(CeladonPageTest, TheDotOfGivenStaminaGoesOutIfNoneWaits) {
    // The court says that stamina waits, but no gift is put up with it. The dot must be gone once
    // the kiln has been entered.
    court().block("CrossCeladonActivity")["RedDict"].set("VitReceiveRed", true);
    openKiln();
    EXPECT_FALSE(crossCeladonMod().reds()["VitReceiveRed"]);
}

TEST_F(CeladonPageTest, AChallengeIsClaimedUnderTheRegionsId) {
    visit("Cross-Server");
    press("Celadon Kiln");
    press("Challenges");
    press("Raid rivals", "View");
    look("celadon_challenges");
    press("Claim");
    // Challenges belong to the region, whose id is celadon1_1, whereas the requests of the kiln
    // carry celadon1.
    EXPECT_TRUE(same(sent(20559), R"({"ActivityId": "celadon1_1", "TaskType": 1, "ChallengeId": 1})"));
    passTime(3000);
    EXPECT_EQ(celadonRegionMod().getChanllengeData()[1]["AwardStatus"][1], 2);
    EXPECT_FALSE(crossCeladonMod().reds()["ChallengeAwardRed"]);
    expectOwnsWhatTheServerSays();
}

TEST_F(CeladonPageTest, RaidsAreRepairedAndAvenged) {
    openKiln();
    press("Reports");
    EXPECT_TRUE(same(sent(20513), R"({"ActivityId": "celadon1", "ReportType": 1, "PageSize": 10, "Page": 1})"));
    look("celadon_reports");
    press("Duke Hao", "Repair");
    EXPECT_EQ(sent(20514)["RecordId"], 1);
    // The repair was made from the report, yet the entry for the damage on the kiln's own page
    // must go with it.
    EXPECT_FALSE(sees("Damage to the kiln"));
    press("Enemies");
    press("Duke Hao", "Kiln");
    EXPECT_TRUE(sees("Kiln level: 6"));
    press("OK");
    press("Duke Hao", "Revenge");
    EXPECT_EQ(sent(20516)["EnemyRid"], 2004);
    EXPECT_TRUE(sees("Victory") && sees("Score +40"));
    press("OK");
    EXPECT_FALSE(sees("Duke Hao"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CeladonPageTest, ASmallKilnIsToldWhenRaidsBegin) {
    // Empties the reports before the client loads them, so that the page has to explain why there
    // are none.
    court().block("CrossCeladonReports").removeIf([](const Value&) { return true; });
    openKiln();
    press("Reports");
    EXPECT_TRUE(sees("Raids begin once your kiln has reached level 4."));
    // Level 4 itself is enough. The level is changed under the open page, which has to exchange
    // its text within about a second.
    crossCeladonMod().role().set("Lv", 4);
    passTime(1100);
    EXPECT_TRUE(sees("Nobody has raided your kiln."));
}

TEST_F(CeladonPageTest, ARepairCostsWhatItsLevelDoesAndRaidsReachTheNextChallenge) {
    // With 5 raids already counted, the one revenge below makes 6. That completes the challenge of
    // 6, while the one of 3 is still unclaimed, so two claims can be made in a row.
    court().block("CrossCeladonChallenges").set("Raids", 5);
    openKiln();
    press("Damage to the kiln", "Repair");
    press("Reports");
    // Read after the first repair, so that the difference holds the price of the second repair
    // alone.
    const std::int64_t silver = court().count(200, 0);
    press("Duke Hao", "Repair");
    EXPECT_EQ(court().count(200, 0), silver - 1000) << "one of the two levels is repaired";
    press("Enemies");
    press("Duke Hao", "Revenge");
    for (int box = 0; box < 3; box++) back();
    press("Challenges");
    press("Raid rivals", "View");
    for (const char* challenge : {"(3/3)", "(6/6)"}) {
        press(challenge, "Claim");
        passTime(3000);
    }
    EXPECT_FALSE(crossCeladonMod().reds()["ChallengeAwardRed"]);
    expectOwnsWhatTheServerSays();
}

TEST_F(CeladonPageTest, TalentsCountInANewLineUpAtOnce) {
    court().block("TbMinisterGroupData")["6"]["StrengthenLv"].set("21", 5);    // a star
    const auto talents = [] { return crossCeladonMod().role()["DefSelfTalentBuff"].size(); };
    openKiln();
    press("Teams");
    EXPECT_EQ(talents(), 1);
    EXPECT_TRUE(sees("Power 5,429")) << "with what the talent adds";
    // The talent is Bai Jun's: without him the team has 0 talents, and with him again 1. The
    // second round undoes the first, so their order matters.
    for (const auto& [goes, comes, left] : {std::tuple("5. Bai Jun", "Mu Qing", 0), {"5. Mu Qing", "Bai Jun", 1}}) {
        press("Defence", "Change");
        press(goes);
        press(comes);
        press("OK");
        EXPECT_EQ(talents(), left);
    }
}

TEST_F(CeladonPageTest, AnAllianceIsChallengedAndItsPlayersAttacked) {
    openKiln();
    press("Battles");
    press("Declare War");
    press("Choose");
    look("celadon_declare");
    press("Siege", "Declare War");
    EXPECT_TRUE(
        same(sent(20527), R"({"ActivityId": "celadon1", "DefAlliesId": 12, "DefCountryId": 3, "BattleType": 2})"));
    look("celadon_battle");
    press("Queen Isra", "Fight");
    EXPECT_TRUE(same(sent(20530), R"({"ActivityId": "celadon1", "BattleId": 12, "DefRid": 2323})"));
    press("OK");
    EXPECT_FALSE(sees("Queen Isra"));
    press("Reports");
    // Reports of a battle use another ReportType and name the battle, which keeps out raids such
    // as Duke Hao's.
    EXPECT_TRUE(same(sent(20513), R"({"ActivityId": "celadon1", "ReportType": 2, "Page": 1, "BattleId": 12})"));
    EXPECT_TRUE(sees("Queen Isra") && !sees("Duke Hao")) << "who was fought in another battle";
    for (int box = 0; box < 3; box++) back();
    look("celadon_battles");
    press("Declare War");
    press("Zone 4", "Choose");
    press("Skirmish", "Declare War");
    EXPECT_TRUE(sees("Duke Baatar")) << "the other alliance has players of its own";
    EXPECT_FALSE(sees("Khan Temur")) << "he would come to a siege";
    EXPECT_FALSE(sees("Lady Anh")) << "she defends another alliance";
    press("Duke Baatar", "Fight");
    EXPECT_TRUE(sees("Defeat"));
    press("OK");
    // Raised in the court's records alone, after a fight that was lost. The next one can be won
    // only if it is reckoned with the strength of the moment.
    findById(court().block("TbMinister"), "Id", 12).add("FightPower", 600);    // he has grown
    press("Duke Baatar", "Fight");
    press("OK");
    EXPECT_TRUE(sees("Lady Anh")) << "this battle is won, and the one before it goes on";
    for (int box = 0; box < 2; box++) back();
    press("Attack on Us", "Enter");
    EXPECT_EQ(sent(20529)["BattleId"], 2);
    back();
    press("Teams");
    press("Allies in Battle");
    EXPECT_TRUE(sees("Empress Liang"));
    back();
    press("Defence", "Change");
    for (const char* name : {"1. Qin Shu", "Mu Qing"}) press(name);    // one goes, another comes
    press("OK");
    // All the teams travel together as one string, though one was changed. In the last of them 2
    // to 5 have moved up and 6 stands at the end, so a newcomer does not take the place of the one
    // who left.
    EXPECT_EQ(sent(20504)["MinisterList"], "[[1,2,3,4,5],[1,2,3,4,5],[6,7,8,9,10],[2,3,4,5,6]]");
    expectOwnsWhatTheServerSays();
}

TEST_F(CeladonPageTest, ARegionIsRenamed) {
    visit("Cross-Server");
    press("Celadon Kiln");
    press("Regions");
    press("Region 2", "History");
    EXPECT_TRUE(sees("King Arran"));
    back();
    look("celadon_regions");
    press("Jade Hills", "Rename");
    type("Green Hills");
    press("OK");
    EXPECT_TRUE(same(sent(20560), R"({"ActivityId": "celadon1_1", "RegionId": 1, "RegionName": "Green Hills"})"));
    EXPECT_TRUE(sees("Green Hills"));
}

TEST_F(CeladonPageTest, AGiftIsSoldForGoldAtNightToo) {
    // The hours of the event end at 12:01, and the 62 seconds below carry the clock past that.
    // Unlike the end of the whole event, this must not stop the purchase, so the request is
    // expected once.
    court().block("CrossCeladonActivity").set("OpenTime", Value::list({"08:00:00", "12:01:00"}));
    openKiln();
    press("Build ×10");
    for (int box = 0; box < 2; box++) back();
    passTime(62'000);
    press("Alliance Gift", "View");
    press("Scholar's Gift", "Buy");
    EXPECT_EQ(timesSent(20522), 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(CeladonPageTest, AGiftForMoneyEndsItsAffair) {
    openKiln();
    press("Build ×10");
    for (int box = 0; box < 2; box++) back();
    press("Alliance Gift", "View");
    press("US$4.99");
    press("Pay Nothing");
    // The goods arrive some time after the payment, and with them the find that offered them is
    // settled.
    passTime(4000);
    EXPECT_TRUE(sees("Your allies gain 5 Stamina."));
    press("OK");
    EXPECT_FALSE(sees("Alliance Gift"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CeladonPageTest, ASeasonStageReachedInTheKilnIsNotedUntilItIsClaimed) {
    constexpr int type = 2024;
    // Makes the kiln count towards the season; the dot is about a stage of that season.
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(type);
    openKiln();
    const std::int64_t goal = seasonMod().getSeasonSecondStageCfg(type)[1]["ProgressValue"].integer();
    // The reports build on one another: one short of the goal leaves the dot dark, the goal itself
    // lights it, and word that the stage has been claimed puts it out.
    const std::pair<Value, bool> steps[] = {{Value{{"Used", goal - 1}}, false}, {Value{{"Used", goal}}, true},
        {Value::parse(R"({"SecondAwardStatus": [1]})"), false}};
    for (const auto& [report, isRed] : steps) {
        seasonMod().takeSecondStage(type, report, "Used");
        passTime(1000);
        EXPECT_EQ(bool(crossCeladonMod().reds()["SeasonRed"]), isRed);
    }
}

TEST_F(CeladonPageTest, ALogoutOpensNoFurtherBox) {
    openKiln();
    press("Build ×10");
    // The logout comes while the boxes of the ten spins are still being shown, and the one next in
    // line must not open over it.
    loginMod().handleLogout();
    passTime(100);
    EXPECT_EQ(timesShown("A New Stage"), 0);
}
