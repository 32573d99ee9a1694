/*
 * Plays the season page against the practice court, from the first visit to the settlement. Each
 * test first writes the wanted state into the court's blocks, then enters or visits so that the
 * client reads it, and finally compares requests, screen and holdings. The state must be set
 * before the visit that should show it. Dans, challenges, lottery, chat, packets and the change of
 * seasons each have their own walk, while the fixture keeps the dan reward from getting in the
 * way.
 */
#include "WalkTest.h"
#include "enum/CHAT.h"
#include "event/EventManager.h"
#include "interceptRequests.h"
#include "modules/activities/season/SeasonMod.h"
#include "practice/clock.h"
#include "tools/time.h"

namespace {
// The award for the dan of the last seasons has been claimed.
class SeasonPageTest : public WalkTest {
protected:
    // Without this record a visit would open with the offer of the dan reward, which would cover
    // the page. Tests about that offer remove it again.
    SeasonPageTest() { dansHeld().set("ConstantAwardStat", {{"4", 2}}); }
    // Gives access to the court's own state, so that set and remove on the result take effect
    // there.
    static Value dansHeld() { return court().state("Season")["ConstantRole"]; }
};
}

TEST_F(SeasonPageTest, DansChallengesAndRanksPayAndTheTicketsAreDrawn) {
    court().block("SeasonRole").set("AwardsList", {{"Dan", Value::list({Value::list({203, 0, 555})})}});
    visit("Season");
    EXPECT_TRUE(sees("555"));
    // AwardsList only tells of the 555, so they are handed over here as well. Otherwise the final
    // comparison of holdings would not add up. The list is then removed so that it is not told
    // again.
    court().give(Value::list({Value::list({203, 0, 555})}));
    court().block("SeasonRole").remove("AwardsList");
    press("OK");
    look("season");
    EXPECT_TRUE(sees("Season 3 Marquis 1"));
    press("Reach Marquis 1", "Claim");
    EXPECT_TRUE(same(sent(19704), R"({"SeasonId": 3, "DanId": 7})"));
    press("Season Broadcast", "Claim");
    press("OK");
    EXPECT_FALSE(sees("A reward waits"));
    press("Season Broadcast", "Read");
    look("season_broadcast");
    EXPECT_TRUE(sees("Empress Liang leads the season"));
    // A start one day ahead puts an event that has yet to open beside one that is already running.
    court().block("CrossChessActivity").set("StartTime", secToDate(Court::now() + oneDay));
    press("Events");
    look("season_events");
    EXPECT_TRUE(sees("Island Ends in") && sees("Team Climb Opens in"));
    back();

    press("Challenges");
    EXPECT_TRUE(sees("Of the season Earn season points"));
    look("season_challenges");
    press("Earn season points", "Claim");
    EXPECT_TRUE(same(sent(19731), R"({"SeasonId": 3, "ChallengeId": 1})"));
    press("Lottery");
    look("season_lottery");
    press("Draw Ten");
    EXPECT_TRUE(same(sent(19711), R"({"SeasonId": 3, "Count": 10, "Consume": 10})"));
    press("OK");
    // The first ten draws leave fewer than ten tickets but at least one, so this press is refused
    // while the single draw below still works.
    press("Draw Ten");
    EXPECT_EQ(lastToast(), "You don't have enough Season Ticket.");
    const std::int64_t gold = court().count(203, 0);    // a tenth of the draws bring more than a common prize
    press("Draw");
    press("OK");
    EXPECT_EQ(court().count(203, 0) - gold, 200);

    press("Ranking");
    // While the season runs, the ranking shows places but pays nothing. The claim appears only in
    // the test of the season's end.
    EXPECT_FALSE(sees("Claim"));
    press("Rank Rewards");
    look("season_rank_awards");
    EXPECT_TRUE(sees("Title: Light of the Season, Outfit to choose: Crane Robe"));
    back();
    press("King Arran");
    look("season_player");
    EXPECT_TRUE(same(sent(15305), R"({"ActivityId": 3, "ActivityType": 2025, "OtherRid": 2002, "OtherServerId": 2})"));
    back();
    press("My Group");
    look("season_group");
    EXPECT_FALSE(sees("Claim"));
    press("Rank Rewards");
    EXPECT_TRUE(sees("Ranks 4 to 10 Dan +1"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Season", {"Challenges", "Fireworks"});
}

TEST_F(SeasonPageTest, WhoeverRisesIsPaidForEachDanAndTheContestCountsForItsChallenge) {
    // From Marquis 1, this experience carries the player past Marquis 2 to Prince 1, so three
    // rewards can be claimed: 140 + 160 + 200 = 500 gold.
    constexpr int enoughForTwoDans = 1500;
    court().block("SeasonRole").set("DanExp", enoughForTwoDans);
    court().block("ShowCrossActivity")[1].set("Score", 10000);
    visit("Season");
    // The rise is announced on entering and has to be closed before the rows can be pressed.
    press("OK");
    const std::int64_t gold = court().count(203, 0);
    for (const char* dan : {"Reach Marquis 1", "Reach Marquis 2", "Reach Prince 1"}) press(dan, "Claim");
    EXPECT_EQ(court().count(203, 0) - gold, 140 + 160 + 200);
    press("Challenges");
    look("season_challenge_of_contest");
    press("Earn points in the Contest of the Realms", "Claim");
    expectOwnsWhatTheServerSays();
}

TEST_F(SeasonPageTest, ARiseAndANewSeasonAreToldOnce) {
    enter();
    const Value role = court().block("SeasonRole");
    // The cases run in one session and build on each other. The third repeats the data of the
    // second and expects silence, because Marquis 2 has been told already. The fifth keeps LastDan
    // at 7 but reaches dan 9, which is new and is told.
    struct Case {
        const char *lastEnter, *told;
        int dan;
    };
    for (const auto& [lastEnter, told, dan] : {Case{R"({"LastDan": 7, "FirstEnter": 0})", "", 7},
             {R"({"LastDan": 7, "FirstEnter": 0})", "You have risen to Marquis 2!", 8},
             {R"({"LastDan": 7, "FirstEnter": 0})", "", 8}, {R"({"LastDan": 8, "FirstEnter": 1})", "", 8},
             {R"({"LastDan": 7, "FirstEnter": 0})", "You have risen to Prince 1!", 9}}) {
        role.merge({{"Dan", dan}, {"LastEnter", Value::parse(lastEnter)}});
        visit("Season");
        EXPECT_EQ(sees("You have risen"), *told != 0) << lastEnter << dan;
        // The comma keeps both under the if: the press closes the notice, which would otherwise
        // cover the way back.
        if (*told) EXPECT_TRUE(sees(told)), press("OK");
        backToPalace();
    }
    court().block("CrossSeasonActivity")["SeasonDataList"][1].set("SeasonId", 4);
    court().block("CrossSeasonActivity").set("CurSeason", 4);
    // Dan and LastDan are equal here, so nothing has risen and only the new season is left to
    // announce.
    role.merge({{"Dan", 3}, {"LastEnter", {{"LastDan", 3}, {"FirstEnter", 1}}}});
    // Entering anew makes the client read season 4 instead of the season it has loaded.
    enter();
    visit("Season");
    look("season_begins");
    EXPECT_TRUE(sees("A new season has begun. You enter it as Magistrate 1."));
}

TEST_F(SeasonPageTest, TheRewardForHoldingADanIsOfferedOnceADayAndWaitsBehindItsButton) {
    constexpr Point closing{1092, 32};
    // Undoes what the fixture has set, so that the reward counts as not yet claimed.
    dansHeld().remove("ConstantAwardStat");
    court().block("SeasonRole").merge({{"Dan", 8}, {"LastEnter", {{"LastDan", 7}, {"FirstEnter", 0}}}});
    visit("Season");
    look("season_dan_reward");
    // Closes the offer without claiming. The notice of the rise has been waiting behind it and
    // comes up next.
    tapAt(closing.x, closing.y);
    passTime(500);
    EXPECT_TRUE(sees("You have risen to Marquis 2!"));
    press("OK");
    backToPalace();
    visit("Season");
    press("Dan Rewards");
    EXPECT_TRUE(sees("Privileges"));
    press("Claim");
    // One request in all shows that closing the offer did not claim it and that the reward could
    // still be had behind its button.
    EXPECT_EQ(timesSent(19761), 1);
}

TEST_F(SeasonPageTest, ThatRewardIsOfferedToWhoeverEntersTheSeasonAfterTheOneThatItIsFor) {
    dansHeld().remove("ConstantAwardStat");
    // With the claim's record gone and an ended season 2 in the list, the visit to season 3 brings
    // up the offer by itself.
    court().block("CrossSeasonActivity")["SeasonDataList"].push({{"SeasonId", 2}, {"StartTime", "2026-03-01 00:00:00"},
        {"EndTime", "2026-04-25 22:00:00"}, {"AwardEndTime", "2026-04-28 22:00:00"}});
    visit("Season");
    EXPECT_TRUE(sees("Privileges"));
}

TEST_F(SeasonPageTest, ItShowsTheLatestWordsOfItsChatAndOpensIt) {
    visit("Season");
    // The message arrives while the page is open, so its bubble has to appear without another
    // visit.
    court().push(
        301, {{"Id", 1}, {"Channel", CHAT::WHOLE_AREA}, {"MessageId", "season_chat"}, {"RoleGuid", 2001},
                 {"Name", "Lady Shen"}, {"SmallHeadId", 1}, {"Text", "Good luck!"}, {"Time", "2026-05-01 12:30:00"}});
    passTime(1000);
    look("season_bubble");
    press("Lady Shen", "Chat");
    EXPECT_TRUE(sees("Good luck!"));
    back();
    EXPECT_TRUE(sees("Dan Rewards"));
    // Reading the chat must also clear the mark for unread words.
    EXPECT_FALSE(seasonMod().getSeasonMiniChatRed());
}

TEST_F(SeasonPageTest, PacketsAreOpenedOnceWhetherListedSentOrPushed) {
    visit("Season");
    press("Fireworks");
    look("season_fireworks");
    press("Festive Crowd");
    // Both lines are alike but for the speaker and the words. RoleGuid 2001 belongs to the king,
    // whose line stays in its place, while that of 2006 flies across. MessageId ties them to this
    // celebration, the same fireworks2 that the request for a packet names as CelebrateId.
    for (const auto& [guid, words] : {std::pair(2006, "What a sight!"), std::pair(2001, "I thank you all.")})
        court().push(301, {{"Id", guid}, {"Channel", "whole_area"}, {"MessageId", "fireworks2"}, {"RoleGuid", guid},
                              {"Name", "Guest"}, {"Text", words}, {"Time", "2026-05-01 12:00:30.000000"}});
    press("See the Parade");
    passTime(4000);
    EXPECT_TRUE(sees("What a sight!")) << "it flies by";
    EXPECT_TRUE(sees("Guest I thank you all.")) << "the king's words stay";
    passTime(5000);
    picture("season_crowd");
    press("Hide Flying Lines");
    back();
    for (const char* row : {"Attend the fireworks", "Watch the parade"}) {
        press(row, "Claim");
        press("OK");
    }
    press("Lucky Packet", "Open");
    press("OK");
    // An opened packet must not be offered a second time. The same is checked for the packet that
    // the player sends.
    EXPECT_FALSE(sees("Open"));
    press("Send a Packet");
    press("Festive Chest", "Send");
    press("Festive Chest", "Open");
    EXPECT_TRUE(same(sent(19744), R"({"SeasonId": 3, "CelebrateId": "fireworks2", "RedGuid": "chest1", "RedId": 2})"));
    press("OK");
    EXPECT_FALSE(sees("Open"));
    expectOwnsWhatTheServerSays();

    // The third way for a packet to appear is an event given straight to the client. The id in the
    // next request has to come from its BoxGuid.
    eventManager().dispatchEvent("push2801", {{"data", {{"Ext", {{"RedId", 2}, {"BoxGuid", "chest2"}}}}}});
    passTime(300);
    press("Open");
    EXPECT_EQ(sent(19744)["RedGuid"], "chest2");
}

TEST_F(SeasonPageTest, WhoComesTooLateToAPacketIsToldSo) {
    visit("Season");
    press("Fireworks");
    // Answers the opening of a packet with Stat 0, as if others had emptied it, and passes all
    // other requests on to the practice server.
    interceptRequests([](const auto& server, int action, const Value& fields, const Reply& answer) {
        action == 19744 ? answer({{"Stat", 0}}) : server(action, fields, answer);
    });
    press("Lucky Packet", "Open");
    EXPECT_EQ(lastToast(), "Nothing is left in it.");
    // The first request comes from opening the fireworks, the second from the refusal.
    EXPECT_EQ(timesSent(19740), 2) << "what is left is asked for again";
}

TEST_F(SeasonPageTest, WhoWaitsAtTheFireworksMayOpenTheNextPacket) {
    visit("Season");
    press("Fireworks");
    press("Lucky Packet", "Open");
    press("OK");
    // The page stays open for these 21 minutes, so the next packet has to turn up without a new
    // visit.
    passTime(21 * 60'000);
    look("season_next_packet");
    press("Lucky Packet", "Open");
    EXPECT_TRUE(sees("Rewards"));
}

TEST_F(SeasonPageTest, TheOldSeasonIsStillSettledWhileTheNewOneRuns) {
    // Season 2 has ended, but its award time reaches into season 3, so both are offered as tabs.
    court().block("CrossSeasonActivity")["SeasonDataList"].push({{"SeasonId", 2}, {"StartTime", "2026-03-01 00:00:00"},
        {"EndTime", "2026-04-30 22:00:00"}, {"AwardEndTime", "2026-05-03 22:00:00"}});
    visit("Season");
    EXPECT_FALSE(sees("End the season"));
    press("Season 2");
    press("End the season", "Claim");
    // The requests must name the season of the chosen tab and not the current one, or the old
    // season's reward would be asked of the new one.
    EXPECT_EQ(sent(19705)["SeasonId"], 2);
    EXPECT_EQ(sent(19701)["SeasonId"], 2);
    press("Season 3");
    EXPECT_EQ(sent(19706)["SeasonId"], 3);
}

TEST_F(SeasonPageTest, ItEndsWithItsEventsAndThenPaysForThePlacesTheDanAndTheBestChooseClothes) {
    constexpr std::int64_t toTheEnd = 30 * oneDay;
    enter();
    court().give(Value::parse("[[330, 0, 300]]"));
    // The season lasts as long as one of its events does. The check at the head of each round
    // finds it still on with none, one and two of the three ended, and the page shows its end
    // after the third.
    for (const char* event : {"CrossCeladonActivity", "CrossTowerActivity", "CrossPatrolActivity"}) {
        EXPECT_TRUE(seasonMod().checkSeasonStageIsOnGoing());
        practiceClock::moveOn(court().block(event), toTheEnd);
        visit("Cross-Server");
        backToPalace();
    }
    visit("Season");
    look("season_end");
    press("End the season as Marquis 1", "Claim");
    EXPECT_TRUE(same(sent(19705), R"({"SeasonId": 3, "DanId": 7})"));
    EXPECT_FALSE(sees("End the season"));
    for (const auto& [tab, gold] : {std::pair("Ranking", 2000), {"My Group", 1000}}) {
        press(tab);
        const std::int64_t before = court().count(203, 0);
        press("Claim");
        EXPECT_EQ(court().count(203, 0) - before, gold) << tab;
        EXPECT_FALSE(sees("Claim"));
        // One mark stands for both awards: it is still set after the ranking's 2000 gold and goes
        // out only after the group's 1000.
        EXPECT_EQ(bool(seasonMod().getSeasonRedData("RankAwardRed")), gold == 2000) << "the group's award still waits";
    }
    // The season ended at dan 7, and 7 + 3 = 10.
    EXPECT_EQ(court().block("SeasonRole")["Dan"], 10) << "the first of a group rises by three";
    press("Wardrobe");
    press("Crane Robe", "Choose");
    press("OK");
    EXPECT_TRUE(same(sent(19751), R"({"SeasonId": 3, "ClothesId": 1901})"));
    EXPECT_TRUE(sees("1/3"));
    // The best may choose once, so the second attempt gets a toast instead of another robe.
    press("Crane Robe", "Choose");
    EXPECT_EQ(lastToast(), "You have made your choice.");
    expectOwnsWhatTheServerSays();

    // Entering again shows that title and robe are kept by the server and not just by the open
    // page.
    enter();
    visit("Settings");
    EXPECT_TRUE(sees("Light of the Season Wear")) << "the title of the first";
    press("Clothes");
    press("Crane Robe", "Wear");
    look("season_robe");
    EXPECT_TRUE(sees("29d"));
}
