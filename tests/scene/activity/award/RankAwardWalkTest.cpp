/*
 * One walk through the whole program claims the rank award of ten cross-server events, each from
 * its own ranking screen. All events are first ended and given the scores that a rank needs, then
 * visited one by one from the palace. After the claim the dialog must offer the leaderboard, both
 * at once and when opened again.
 */
#include "WalkTest.h"

using RankAwardWalkTest = WalkTest;

TEST_F(RankAwardWalkTest, EveryEventOfTheHubPaysEachRankAwardOnceAfterItsEnd) {
    struct Event {
        const char *name, *block, *times;
        int action;
        // The texts to press between the event's main screen and its Rank Rewards button; most
        // events need just one.
        std::vector<const char*> way = {"Ranking"};
    };
    const Event events[] = {{"Island", "CrossIslandActivity", "", 19337},
        {"Fortune Board", "CrossMonopoly", "ActivityData", 20038}, {"Celadon Kiln", "CrossCeladonActivity", "", 20555},
        {"Tower Climb", "CrossTowerActivity", "", 20845},
        {"Conquest", "CrossSiegelordActivity", "", 20233, {"Rewards", "Ranking"}},
        {"Rehearsal", "CrossRehearseActivity", "", 17011}, {"Fishing", "CrossFishActivity", "", 21324},
        {"Match Three", "CrossClearanceActivity", "", 19830},
        {"Imperial Feast", "CrossBanquetActivity", "ActivityData", 19409, {"Total Score"}},
        {"Queen's Jewellery", "CrossQueenActivity", "", 19110, {"Total Score"}}};
    for (const Event& event : events) {
        // Fortune Board and Imperial Feast keep EndTime under ActivityData, the others at the top
        // of their block. The value refers to the court's own data, so set changes what the server
        // will send.
        const Value block = court().block(event.block);
        (*event.times ? block[event.times] : block).set("EndTime", "2026-05-01 09:00:00");
    }
    court().block("RehearseBest").set("Score", 60);    // whoever has no score has no rank
    court().block("RehearseRole").set("ActiveValue", 6);
    court().block("CrossFishRole").merge({{"PersonScore", 90}, {"ActiveScore", 90}});
    for (const Event& event : events) {
        SCOPED_TRACE(event.name);
        // Without this, a request left from an earlier event could be taken for this one's claim.
        forgetRequests();
        visit("Cross-Server");
        press(event.name);
        while (sees("OK")) press("OK");
        const auto openAwards = [&] {
            for (const char* text : event.way) press(text);
            press("Rank Rewards");
        };
        openAwards();
        press("Claim");
        EXPECT_TRUE(sent(event.action)["RankType"]);
        EXPECT_TRUE(sees("Leaderboard"));
        look("rank_awards_" + std::to_string(event.action));
        back();
        press("Rank Rewards");
        EXPECT_TRUE(sees("Leaderboard"));
        // The next visit starts from the palace, so each event must end there.
        backToPalace();
    }
}
