/*
 * Follows ministers through the Grand Council: what they have earned is collected seat by seat or
 * at once, then the seats are filled again and the red dot is watched. The dot is lit while a seat
 * can be filled, goes out when all are at work, and comes back when time has passed.
 */
#include "WalkTest.h"
#include "modules/court/grandCouncil/GrandCouncilMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "scene/page/words.h"

using GrandCouncilPageTest = WalkTest;

TEST_F(GrandCouncilPageTest, MinistersAreSeatedAndTheirAffairsCollected) {
    visit("Grand Council");
    look("council");
    press("Seat 1", "Collect");
    EXPECT_TRUE(same(sent(14704), R"({"SeatId": 1, "MinisterId": 1})"));
    EXPECT_TRUE(sees(page::ministerName(1) + " gains 30 growth and 5 skill points."));
    press("OK");
    press("Collect All");
    EXPECT_TRUE(sees(page::ministerName(2) + " gains"));
    press("OK");
    visit("Academy");
    press(page::ministerName(1));
    press("Training");
    press("Politics", "Grow");
    EXPECT_EQ(lastToast(), "His aptitude has grown.");
    visit("Grand Council");

    press("Seat 1", "Appoint");
    look("council_ministers");
    // A minister who sits elsewhere is refused with a toast, and the list stays open for the next
    // choice.
    press(page::ministerName(3));
    EXPECT_EQ(lastToast(), "He has a seat already.");
    press(page::ministerName(1));
    EXPECT_EQ(sent(14703)["MinisterIdDict"], R"({"1":1})");
    // Each of these seats gets the minister of its own number. The dot is checked before each
    // appointment, as one empty seat is enough to keep it on.
    for (const int seat : {2, 4}) {
        EXPECT_TRUE(redDotMod().getDotFlag("grandCouncil"));
        press("Seat " + std::to_string(seat), "Appoint");
        press(page::ministerName(seat));
    }
    EXPECT_FALSE(redDotMod().getDotFlag("grandCouncil")) << "all are at work";
    backToPalace();
    // Three minutes pass in the palace, so the dot has to light up without the council page being
    // open.
    passTime(180'000);
    EXPECT_TRUE(redDotMod().getDotFlag("grandCouncil")) << "their work is done";
    visit("Grand Council");

    press("Add Seat");
    press("OK");
    EXPECT_TRUE(sees("Seats taken 4/5 Gold 2,700"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Grand Council");
}
