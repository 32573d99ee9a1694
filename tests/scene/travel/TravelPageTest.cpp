/*
 * Sends the ruler travelling and checks the events, beauties and rewards that come of it. Steps of
 * the journey use Stamina, while Places lets the player choose where to go. The fixture prepares
 * the court in its constructor, before a test can visit the page, and the tests add tokens,
 * progress or meetings to it as they need them.
 */
#include "WalkTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"

namespace {
class TravelPageTest : public WalkTest {
protected:
    TravelPageTest() { court().block("TbRoleDungeon").set("Progress", 30303); }    // chapter 3 is won
};
}

TEST_F(TravelPageTest, StepsBringEventsAndProgress) {
    court().state("Travel")["BeautyData"].set(21, 2);
    visit("Travels");
    press("Travel");
    look("travel_event");
    EXPECT_TRUE(sees("You meet Innkeeper Bao."));
    press("OK");
    expectOwnsWhatTheServerSays();

    press("Places");
    press("Silk Market", "Go");
    look("travel_offer");
    press("Agree");
    EXPECT_EQ(timesSent(11403), 1);
    expectOwnsWhatTheServerSays();

    press("Journey");
    press("Use All Stamina");
    // One step was made above, so 15 - 1 = 14 are left; the visit to a place took no Stamina. The
    // 15 steps together reach the reward for 10.
    EXPECT_EQ(sent(11408)["Times"], 14);
    look("travel_all");
    press("OK");
    press("Travel");
    EXPECT_EQ(lastToast(), "Your Majesty is too tired to travel.");
    look("travel");
    press("Travel 10 times", "Claim");
    press("OK");
    press("Restore");
    EXPECT_TRUE(sees("Stamina 15/15"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Travels", {"Places", "Beauties"});
}

TEST_F(TravelPageTest, TheLastRewardOfTheWayBringsThoseThatStillWait) {
    // A 1 marks a reward that is reached but not taken. Claiming the one at 30 ends the way, so
    // those at 10 and 20 must come with it.
    court().state("Travel").merge({{"TravelProgress", 30}, {"HasGetTravelAward", {{10, 1}, {20, 1}, {30, 1}}}});
    const std::int64_t silver = court().count(ITEMTYPE::SILVER, 0);
    visit("Travels");
    press("Travel 30 times", "Claim");
    look("travel_last");
    press("OK");
    EXPECT_EQ(court().count(ITEMTYPE::SILVER, 0) - silver, 20000) << "of the tenth step";
    expectOwnsWhatTheServerSays();
}

TEST_F(TravelPageTest, ABeautyJoinsTheCourtAfterTheMeetingIsTold) {
    visit("Travels");
    press("Places");
    press("Lotus Lake", "Go");
    press("OK");
    press("Beauties");
    EXPECT_TRUE(sees("Acquaintance"));
    press("Places");
    press("Lotus Lake", "Go");
    // The first visit made an acquaintance and the second wins the beauty, but the client adds her
    // when the box is closed, not when the reply comes.
    EXPECT_FALSE(haremMod().getConcubineInfo(21));
    press("OK");
    EXPECT_TRUE(haremMod().getConcubineInfo(21));
}

TEST_F(TravelPageTest, EachBeautyThatIsListedCanBeWon) {
    court().give(Value::parse("[[3, 15, 10]]"));    // tokens
    // This consort is at court already, so she is removed first to be won at the lake.
    court().block("TbConcubine").removeIf([](const Value& consort) { return consort["CfgId"] == 2; });
    visit("Travels");
    press("Places");
    for (int meeting = 0; meeting < 5; meeting++) {
        press("Lotus Lake", "Go");
        press("OK");
        // Who joins the court introduces herself.
        for (int line = 0; line < 9 && !sees("Lotus Lake"); line++) {
            // Gives a line time to be spoken, for nine lines at most, until the list with Lotus
            // Lake is back. If the list is there at once, the loop is skipped.
            passTime(4000);
            if (sees("Tap to go on")) press("Tap to go on");
        }
    }
    for (const int beauty : {21, 2}) EXPECT_TRUE(haremMod().getConcubineInfo(beauty)) << beauty;
    expectOwnsWhatTheServerSays();
}

TEST_F(TravelPageTest, WhatAStepBringsIsKeptWhenThePageGoesBeforeOrAfterTheReply) {
    for (const int waited : {0, 300}) {
        visit("Travels");
        // Puts the way back to the same point, so that both rounds make their step from the same
        // place.
        court().state("Travel").set("CurrentPoint", 4);
        tapText("Travel");
        // With 0 the page is left before the reply can arrive, with 300 ms after it.
        if (waited) passTime(waited);
        sceneManager().back();
        passTime(300);
        expectOwnsWhatTheServerSays();
    }
    EXPECT_EQ(timesSent(11402), 2);
}

TEST_F(TravelPageTest, APlaceIsVisitedSeveralTimesAtOnce) {
    court().give(Value::parse("[[3, 15, 3]]"));
    visit("Travels");
    press("Places");
    // role shares its data with the client, so the merge below changes the real values; level and
    // vip keep the old ones to be put back.
    const Value role = roleMod().getRoleInfo(), level = role["RoleLv"], vip = role["VipLv"];
    role.merge({{"RoleLv", 13}, {"VipLv", 0}});
    passTime(1000);
    press("Silk Market", "Stay Longer");
    EXPECT_EQ(lastToast(), "This opens at level 14 or VIP 1.");
    role.merge({{"RoleLv", level}, {"VipLv", vip}});
    passTime(1000);
    press("Silk Market", "Stay Longer");
    press("+");
    press("OK");
    EXPECT_EQ(sent(11409)["Numbers"], 2);
    EXPECT_TRUE(sees("The journey is quiet."));
    press("OK");
    press("Lotus Lake", "Stay Longer");
    press("OK");
    look("travel_often");
    EXPECT_TRUE(sees("likes you better: +1")) << "of whom no award tells";
    expectOwnsWhatTheServerSays();
}
