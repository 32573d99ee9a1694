/*
 * Checks that the winner of an ended event can claim both its prize and a garment, and that others
 * are refused. The first test goes through the screens, the second asks the rules directly, so the
 * refusal is seen to come from the server.
 */
#include "WalkTest.h"
#include "enum/ACTIVITY_TYPE.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "practice/PracticeRule.h"

using ChampionsTest = WalkTest;

TEST_F(ChampionsTest, WhoeverWinsTakesAPrizeAndAGarment) {
    struct Event {
        const char *name, *block, *own, *score;
        int points, prize, garment;
        std::vector<const char*> way;
    };
    const Event events[] = {
        {"Celadon Kiln", "CrossCeladonActivity", "CrossCeladonRole", "Score", 900, 20556, 32, {"Ranking"}},
        {"Patrol", "CrossPatrolActivity", "PatrolRole", "Floor", 17, 22736, 34, {"Rewards", "Ranking"}},
    };
    // Both events are ended and won before the first screen is opened.
    for (const Event& event : events) {
        court().block(event.block).set("EndTime", "2026-05-01 11:00:00");
        court().block(event.own).set(event.score, event.points);
    }
    for (const Event& event : events) {
        SCOPED_TRACE(event.name);
        visit("Cross-Server");
        press(event.name);
        for (const char* step : event.way) press(step);
        // Three claims follow, each for something else: the award of the rank, the prize of the
        // champion, which is the request counted here, and the garment.
        press("Rank Rewards");
        press("Claim");    // what his place brings
        press("Final Reward");
        look(std::string("champion_") + event.block);
        press("Claim");
        EXPECT_EQ(timesSent(event.prize), 1);
        passTime(2000);
        look(std::string("garment_") + event.block);
        press("Claim");
        const Value garment = itemMod().getItemInfo(ITEMTYPE::CLOTHES, event.garment);
        EXPECT_TRUE(garment["ExpireTime"].text().starts_with("2026-05-31")) << "for 30 days";
        backToPalace();
    }
    expectOwnsWhatTheServerSays();
}

TEST_F(ChampionsTest, WhoHasNotWonTakesNeither) {
    court().block("CrossCeladonActivity").set("EndTime", "2026-05-01 11:00:00");
    // The event is over here as well, so the low score is the only reason left for a refusal.
    court().block("CrossCeladonRole").set("Score", 1);
    enter();
    const Value garment{{"ActivityType", ACTIVITY_TYPE::CROSS_CELADON}, {"ItemId", 32}};
    for (const auto& [request, fields] : {std::pair(20556, Value::table()), {13553, garment}})
        EXPECT_EQ(PracticeRule::find(request)(court(), fields)["Info"], "This is for the champion.") << request;
}
