/*
 * Visits seven cross-server events one after another and claims in each the season awards that its
 * ranking leads to. The events are first entered in the season's own list, and then every round
 * starts and ends at the palace.
 */
#include "WalkTest.h"
#include "modules/activities/season/SeasonMod.h"

using SeasonAwardsTest = WalkTest;

TEST_F(SeasonAwardsTest, TheEventsOfTheHubLeadToWhatTheyPayIntoTheSeason) {
    struct Event {
        const char* name;
        int type;
        const char* id;
        // The buttons between the event and its Season button. One is enough except for Conquest,
        // which passes through Rewards first.
        std::vector<const char*> way = {"Ranking"};
    };
    const Event events[] = {{"City Siege", 2001, "siege1"}, {"Rehearsal", 2006, "rehearsal1"},
        {"Island", 2013, "island1"}, {"Fortune Board", 2018, "board1"},
        {"Conquest", 2022, "conquest1", {"Rewards", "Ranking"}}, {"Celadon Kiln", 2024, "celadon1"},
        {"Tower Climb", 2028, "tower1"}};
    // This Value refers to the court's own data, so the pushes below change what the client will
    // be told.
    const Value season = court().block("CrossSeasonActivity")["SeasonDataList"][1];
    for (const Event& event : events) season["ActivityTypeList"].push(event.type);
    court().block("CrossSiegeActivityData").set("ActivityPeriod", 4);
    for (const Event& event : events) {
        SCOPED_TRACE(event.name);
        visit("Cross-Server");
        press(event.name);
        for (const char* text : event.way) press(text);
        press("Season");
        EXPECT_EQ(sent(19771)["ActivityId"], event.id);
        look("season_awards_" + std::to_string(event.type));
        press("Claim All");
        EXPECT_FALSE(seasonMod().checkSecondStageAward(event.type));
        backToPalace();
        // The next round looks for 19771 again and must not find the request of this one.
        forgetRequests();
    }
}
