/*
 * Plays the vassals' pages in two rounds: tributes help a consort to her promotion, and gemstones
 * from tributes pay for goods. Each step spends what an earlier one brought in, so the order of
 * presses matters, and what the game says is owned is compared with the court at the end.
 */
#include "WalkTest.h"
#include "modules/family/harem/HaremMod.h"
#include "moveDeviceClock.h"

using VassalOverlayTest = WalkTest;

TEST_F(VassalOverlayTest, AConsortWhoLacksExperienceIsGivenMaidsAndRises) {
    visit("Inner Palace");
    press("Household");
    press("Lady Qiao", "Attend");
    for (const char* text : {"Title", "Promote", "OK"}) press(text);
    // Without the experience, the promotion must stop before its request is sent.
    EXPECT_EQ(timesSent(13106), 0);

    press("River Kingdom", "Accept");
    press("Teach");
    look("vassals");
    press("Bestow");
    press("Lady Qiao");
    EXPECT_EQ(haremMod().getConcubineInfo(3)["Attribute"][1], 630);
    press("River Kingdom", "Demand");
    press("Ten tributes", "Demand");
    press("Bestow");
    press("Lady Qiao");
    EXPECT_TRUE(same(sent(14510), R"({"VassalStateId":1,"CfgId":3})"));

    back();
    press("Promote");
    EXPECT_TRUE(sees("Next: Consort"));
    expectOwnsWhatTheServerSays();
}

TEST_F(VassalOverlayTest, TributesPayForGoodsThatGrowDearer) {
    visit("Vassals");
    EXPECT_TRUE(sees("Clear chapter 4 of the campaign"));
    look("vassal_envoys");
    press("Envoys");
    press("OK");
    EXPECT_FALSE(sees("Envoys"));
    press("Salt Coast", "Upgrade");
    press("OK");
    EXPECT_TRUE(sees("Foreign points 50"));
    press("Accept All");
    EXPECT_TRUE(sees("Gemstones +15"));
    press("OK");
    press("Accept All");
    EXPECT_EQ(lastToast(), "No tribute is ready.");

    press("Shop");
    press("Jade Hairpin", "Buy");
    press("OK");
    look("gem_shop");
    EXPECT_TRUE(sees("Gemstones 25"));
    EXPECT_TRUE(sees("15 Gemstones"));
    // The upgrade left 50 foreign points; this purchase brings them to 100.
    press("Foreign points", "Buy");
    press("OK");
    press("States");
    EXPECT_TRUE(sees("Foreign points 100")) << "enough for another upgrade";
    expectOwnsWhatTheServerSays();
    backToPalace();
    moveDeviceClock(3000);
    // The 3000 s on the device clock make new envoys due, and the 95 s of play give the game time
    // to notice.
    passTime(95'000);
    visit("Vassals");
    EXPECT_TRUE(sees("Envoys")) << "others have come";
    expectCleanVisits("Vassals", {"Shop"});
}
