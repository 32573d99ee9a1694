/*
 * Walks through the recruiting of ministers and consorts on the practice court, from the records
 * in the ranking to the newcomer's place at court. Each recruit is checked both in the request or
 * the client's modules and on the screen. The last test opens two item dialogs directly, without
 * the page.
 */
#include "WalkTest.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/minister/EmperorMinisterUi.h"
#include "scene/owl/OwlUi.h"

using RecruitPageTest = WalkTest;

TEST_F(RecruitPageTest, AFamousMinisterIsRecruitedAndThenStrengthened) {
    visit("Recruit");
    look("recruit");
    EXPECT_TRUE(sees("4d 11:59:")) << "until when he can be called";
    press("Ranking");
    press("Empress Liang", "View");
    look("recruit_record");
    EXPECT_TRUE(sees("Gongsun Yao: level 180, strength 9, power 48,200"));
    press("OK");
    back();
    EXPECT_TRUE(sees("Recruited 128 times")) << "the consort";
    press("Gongsun Yao", "Recruit");
    // The request names the minister by id 47, which is also the key for his strengthening further
    // down.
    EXPECT_TRUE(same(sent(13902), R"({"MinisterId":47,"ActivityId":1390,"ParagonCheck":1})"));
    look("recruit_newcomer");
    // The newcomer is shown first. The tap and the second that passes lead on, and only then can
    // his row be read.
    tapAt(568, 600);
    passTime(1000);
    EXPECT_TRUE(sees("Gongsun Yao At your court. Recruited 313 times"));
    press("Ranking");
    look("recruit_ranked");
    press("Practice", "View");
    // His own record starts at level 1 and strength 0, unlike the level 180 read from the record
    // of Empress Liang above.
    EXPECT_TRUE(sees("Gongsun Yao: level 1, strength 0, power 12"));
    press("OK");
    back();
    backToPalace();
    visit("Academy");
    press("Gongsun Yao");
    press("Strengthen");
    EXPECT_EQ(ministerMod().getStrengthenWithMinisterId(47), 1);
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Recruit");
}

TEST_F(RecruitPageTest, AConsortIsRecruited) {
    visit("Recruit");
    press("Lady Shuang", "Recruit");
    EXPECT_TRUE(haremMod().getConcubineInfo(61));
    expectOwnsWhatTheServerSays();
}

TEST_F(RecruitPageTest, ThePrizeBoxesTellWhomAnItemBringsAndLeadToAMinisterAtCourt) {
    // Counts how often the dialog calls back, so that a callback run twice would fail as well as
    // one never run.
    int closings = 0;
    enter();
    owlUi::recruitOwlDialog(174, [&] { ++closings; });
    look("recruit_item");
    EXPECT_TRUE(sees("Gongsun Yao"));
    back();
    EXPECT_EQ(closings, 1);

    emperorMinisterUi::createIntensificationBox(12);
    look("prize_minister");
    press("Strengthen");
    EXPECT_TRUE(sees("Level 96"));
}
