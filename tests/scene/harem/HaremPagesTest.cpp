/*
 * Walks through the pages behind the Inner Palace: the household with its gifts, titles, skills
 * and forms, the card draws, and the palaces with their maids and halls. A test often prepares the
 * practice court first, then presses its way through the pages and checks the requests, the
 * client's modules and the texts shown. The preparation has to come before the page is opened,
 * since that is when the walk begins to read it. Many tests end by comparing what the client owns
 * with what the server says.
 */
#include "scene/harem/haremPages.h"
#include "WalkTest.h"
#include "engine/files.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremFight/HaremFightMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/store/monthlyPass/MonthlyPassMod.h"
#include "practice/PracticeRule.h"
#include "ui/art.h"
#include "ui/shown.h"

namespace {
class HaremPagesTest : public WalkTest {
protected:
    // Starts from the Inner Palace each time, so a test can change to another page without closing
    // the one it is on.
    void go(const std::string& page) {
        visit("Inner Palace");
        press(page);
    }
};
}

TEST_F(HaremPagesTest, GiftsRaiseAConsortToHerNextTitle) {
    go("Household");
    look("household");
    press("Lady Qiao", "Attend");
    press("Jade Hairpin", "Give");
    press("OK");
    EXPECT_TRUE(same(sent(13102), R"({"CfgId":3,"ItemId":21,"ItemNum":1,"MonthlyPrivilege":0})"));
    // The purchase is written straight into the client's module and names consort 3, the one who
    // is being given presents. The same kind of gift was sent with MonthlyPrivilege 0 before, and
    // the next one must carry 1.
    monthlyPassMod().updateSpecValueTo({{"MonthlyRepeatRole", Value::parse(R"({"BuyData": {"1": [3]}})")}});
    press("Silk Handkerchief", "Give");
    press("OK");
    EXPECT_EQ(sent(13102)["MonthlyPrivilege"], 1);
    look("consort_gifts");
    EXPECT_TRUE(sees("Intimacy 4 (40/100)"));
    press("Strength", "Strengthen");
    EXPECT_EQ(haremMod().getConcubineStrengthenLv(3), 1);
    press("Title");
    press("Promote");
    look("consort_title");
    EXPECT_TRUE(sees("Next: Consort"));
    EXPECT_TRUE(sees("Heirs are born with 4 more aptitude."));
    // This press meets a lack of experience, so a question appears instead of a promotion, and it
    // has to be cancelled before the walk goes on.
    press("Promote");
    EXPECT_TRUE(sees("vassal")) << "whose maids bring the experience that she lacks";
    press("Cancel");
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Inner Palace", {"Household", "Attend", "Title"});
}

TEST_F(HaremPagesTest, AConsortJoinsTheCourtForAnItemOfHerOwn) {
    go("Household");
    press("Lady Yinyue", "Recruit");
    EXPECT_TRUE(same(sent(15803), R"({"ConcubineId":34,"ParagonCheck":1})"));
    look("consort_joins");
    EXPECT_TRUE(sees("Lady Yinyue")) << "who says the words that others say, too";
    EXPECT_TRUE(haremMod().getConcubineInfo(34));
    // The number of lines is left open, but at most eight are tapped away, so that a scene that
    // never ends fails the test instead of hanging it. The two seconds give the next line time to
    // appear.
    for (int line = 0; line < 8 && sees("Tap to go on"); ++line) {
        press("Tap to go on");
        passTime(2000);
    }
    look("consort_unlocked");
    backToPalace();
    go("Household");
    press("Lady Yinyue", "Attend");
    EXPECT_FALSE(sees("Recruit"));
    expectOwnsWhatTheServerSays();
}

TEST_F(HaremPagesTest, TheQueenIsReplacedOnlyAfterAQuestionAndOnceADay) {
    // 6000 is just enough for the highest title: the next test takes 5999 and is not asked about
    // the queen at all.
    court().block("TbConcubine")[4].set("TitleExp", 6000);
    go("Household");
    press("Lady Anqi", "Attend");
    // The question is cancelled once and then confirmed, which shows that cancelling leaves the
    // promotion open for another try.
    for (const char* text : {"Title", "Promote", "Cancel", "Promote", "OK"}) press(text);
    EXPECT_TRUE(sees("Now First Consort"));
    back();
    press("Lady Meilin", "Attend");
    press("Title");
    press("Promote");
    EXPECT_EQ(lastToast(), "The highest title can be given only once a day.");
    // One request for three attempts: neither the cancelled question nor the second promotion of
    // the day reached the server.
    EXPECT_EQ(timesSent(13106), 1);
}

TEST_F(HaremPagesTest, WhoLacksTheExperienceForTheHighestTitleIsNotAskedToReplaceTheQueen) {
    // One point less than in the test before. The lack of experience has to be noticed before the
    // question about the queen, or the player would agree to something that cannot happen.
    court().block("TbConcubine")[4].set("TitleExp", 5999);
    go("Household");
    press("Lady Anqi", "Attend");
    press("Title");
    press("Promote");
    EXPECT_FALSE(sees("Only one consort holds the highest title"));
    EXPECT_TRUE(sees("vassal"));
}

TEST_F(HaremPagesTest, AnotherItemStrengthensAConsortWhereHerOwnIsLacking) {
    go("Household");
    press("Lady Qiao", "Attend");
    // Two levels use up her own item, 8602. The third press then has to offer a replacement, and
    // 8603 is what the request names.
    for (int pearl = 1; pearl <= 2; pearl++) press("Strength", "Strengthen");
    EXPECT_EQ(court().count(3, 8602), 0);
    press("Strengthen");
    look("consort_replacement");
    press("Phoenix Pearl");
    EXPECT_EQ(sent(15804)["ReplaceItemId"], 8603);
    EXPECT_EQ(haremMod().getConcubineStrengthenLv(3), 3);
    EXPECT_FALSE(sees("Strengthen")) << "there is no higher level";
    expectOwnsWhatTheServerSays();
}

TEST_F(HaremPagesTest, AConsortTakesHerOtherForm) {
    // Without a MaleName in the table she has no other form to take. The record is changed before
    // the household opens, so that her page is built from it.
    findRecord(court().tables()["TcConcubine"], {{"Id", 1}}).remove("MaleName");
    go("Household");
    press("Lady Suyin", "Attend");
    EXPECT_FALSE(sees("Change Form")) << "she has no other";
    back();
    press("Lady Anqi", "Attend");
    press("Change Form");
    look("consort_form");
    press("OK");
    EXPECT_TRUE(same(sent(13109), R"({"CfgId":4})"));
    back();
    EXPECT_TRUE(sees("Lord Anqi"));
    expectOwnsWhatTheServerSays();
}

TEST_F(HaremPagesTest, AnEmpressIsSurroundedByMen) {
    // The state of the guide is read before rule 10000 sets up the new role and is put back
    // afterwards, so that the walk is not held up by a tutorial.
    const Value role = court().block("TbRole"), guided = role["NewbieGuide"];
    PracticeRule::find(10000)(court(), {{"NickName", "Ann"}, {"Sex", 0}, {"HeadId", 4}});
    role.set("NewbieGuide", guided);
    court().block("TbRoleDungeon").set("Progress", 30303);    // which opens the palace
    court().give(Value::parse("[[3, 8604, 1]]"));
    go("Household");
    look("household_of_men");
    EXPECT_TRUE(sees("Lord"));
    EXPECT_FALSE(sees("Lady"));
    press("Lord Yinyue", "Recruit");
    EXPECT_TRUE(haremMod().getConcubineInfo(34));
    EXPECT_EQ(haremMod().getConcubineName(34), "Lord Yinyue");
}

TEST_F(HaremPagesTest, ABondIsDeepenedOnce) {
    go("Household");
    press("Lady Meilin", "Attend");
    press("Deepen the Bond");
    EXPECT_TRUE(same(sent(13110), R"({"CfgId":2,"UnlockLv":1})"));
    EXPECT_FALSE(sees("Deepen the Bond"));
}

TEST_F(HaremPagesTest, ASkillTakesInfluenceAndWaitsForIntimacy) {
    go("Household");
    press("Lady Suyin", "Attend");
    press("Skills");
    press("Family Ties", "Raise");
    EXPECT_EQ(lastToast(), "Unlocks at Intimacy 15.");
    EXPECT_TRUE(sees("These skills raise the attributes of Lin Yue."));
    // The power is noted before any skill is raised, as the checks below look at the gain and not
    // at a fixed total.
    const std::int64_t power = roleMod().getIndicators("Comprehensive");
    press("Wise Counsel", "Raise");
    look("consort_skills");
    // One request after two presses: the skill that is still locked was stopped by the client with
    // a toast.
    EXPECT_EQ(timesSent(13105), 1);
    EXPECT_TRUE(sees("Influence 1,600"));
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), power + 50);
    press("Wise Counsel", "Raise");
    // Entering again loads the role anew, so the second gain of 50 is checked on what the court
    // has stored and not on a sum kept by the client.
    enter();
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), power + 100);
}

TEST_F(HaremPagesTest, GoalsAndBattlesPayOnce) {
    go("Household");
    press("Goals");
    look("consort_goals");
    press("Lady Lian", "Claim");
    // The goal of Lady Lian cannot be claimed yet, and pressing it must not trouble the server.
    EXPECT_EQ(timesSent(21502), 0);
    press("Lady Meilin", "Claim");
    EXPECT_EQ(haremMod().getConcubineInfo(2)["IsGetTargetAwards"], 1);
    press("Battles");
    press("Claim");
    EXPECT_TRUE(same(sent(21802), R"({"ConcubineId":1,"LeveId":1})"));
    EXPECT_FALSE(sees("Claim"));
    expectOwnsWhatTheServerSays();
}

TEST_F(HaremPagesTest, ANewConsortIsMarkedUntilTheHouseholdIsSeen) {
    go("Household");
    press("Battles");
    press("Claim");    // or else the dot would stay on for that
    back();
    // She is added to the client's module alone. The court knows nothing of her, which is why this
    // test does not compare the two at its end.
    haremMod().addNewConcubine({{"CfgId", 21}});
    EXPECT_TRUE(haremFightMod().getAllConcubineRedStatus());
    // The dot is worked out when an answer comes in, so one is handed over by hand here.
    redDotMod().updateRedDotWithActionId({{"ActionId", 16150}, {"Stat", 0}});
    EXPECT_TRUE(redDotMod().getDotFlag("harem_fight_red"));
    press("Household");
    EXPECT_FALSE(haremFightMod().getAllConcubineRedStatus());
    EXPECT_FALSE(redDotMod().getDotFlag("harem_fight_red")) << "it would keep the building's dot on";
}

TEST_F(HaremPagesTest, APillRestoresTheEnergyAndIsTakenUnaskedOnceThePlayerWantsItSo) {
    court().block("Emperor")["Energy"].set("Remaining", 0);
    // The entry reads kind, item and number: two pills of item 7. The first is taken through the
    // question, and the second has to be taken without one.
    court().give(Value::parse("[[3,7,2]]"));
    go("Draw a Card");
    press("Don't ask again today");
    press("OK");
    EXPECT_TRUE(sees("Energy: 3/3"));
    for (int draw = 1; draw <= 3; draw++) {
        press("Draw a Card");
        back();
    }
    // The three draws have used up what the first pill restored. The fourth press takes the second
    // pill unasked and draws no card yet, so the energy stands at 3/3 again.
    press("Draw a Card");
    EXPECT_TRUE(sees("Energy: 3/3"));
    expectOwnsWhatTheServerSays();
}

TEST_F(HaremPagesTest, AFinishedPalaceIsMarkedBeforeItsPageWasOpened) {
    // With no draft left, the building alone decides whether there is news: one completed ten
    // seconds ago counts, one that needs another hour does not.
    court().block("PalaceRole").set("DraftLeft", 0);
    for (const bool isFinished : {false, true}) {
        court().account().set(
            "TbPalaceBuildings", Value::list({{{"PalaceId", 1}, {"PalaceState", 1},
                                     {"BuiltCompleteTime", Court::timeOf(isFinished ? "now-10" : "now+3600")}}}));
        visit("Inner Palace");
        passTime(1200);
        EXPECT_EQ(haremPages::hasNewsOfPalaces(), isFinished);
        backToPalace();
    }
}

TEST_F(HaremPagesTest, PalacesAreBuiltLivedInAndStaffed) {
    go("Palaces");
    press("Maids");
    for (const char* draft : {"Free Draft", "Draft One", "Draft Ten"}) {
        press(draft);
        press("OK");
    }
    look("maids");
    press("Grounds");
    press("Phoenix Palace", "Build");
    EXPECT_EQ(lastToast(), "Needed: 9 consorts, a national power of 50,000");
    // The two palaces are finished in different ways. The first is paid for with gold at once, the
    // second is waited for, and the UseGold of the requests must tell them apart.
    press("Orchid Palace", "Build");
    press("Finish Now");
    press("OK");
    EXPECT_TRUE(same(sent(16152), R"({"PalaceId":1,"UseGold":1})"));
    press("Plum Palace", "Build");
    look("palaces");
    passTime(31000);
    press("Finish");
    EXPECT_TRUE(same(sent(16152), R"({"PalaceId":2,"UseGold":0})"));

    // The same consort moves into both palaces in turn. She can live in one place only, so the
    // second move leaves the Orchid Palace empty and her record names palace 2.
    for (const char* palace : {"Orchid Palace", "Plum Palace"}) {
        press(palace, "Enter");
        press("Move In");
        press("Lady Meilin");
        back();
    }
    EXPECT_TRUE(sees("Nobody lives here."));
    EXPECT_EQ(haremMod().getConcubineInfo(2)["PalaceId"], 2);
    press("Plum Palace", "Enter");
    press("Court Musician", "Assign");
    press("OK");
    EXPECT_TRUE(sees("Popularity 50"));
    press("Winter Snow", "Unlock");
    press("Winter Snow", "Use");
    EXPECT_TRUE(same(sent(16159), R"({"PalaceId":2,"CostumeId":2})"));
    press("Open a Chamber");
    press("OK");
    EXPECT_TRUE(same(sent(16157), R"({"PalaceId":2,"ChamberId":2})"));
    press("Chamber 2", "Move In");
    press("Lady Qiao");
    // The second attempt picks the consort who has just moved in, and it is refused with a toast.
    press("Chamber 2", "Move In");
    press("Lady Qiao");
    EXPECT_EQ(lastToast(), "This consort lives here already.");
    back();
    EXPECT_FALSE(sees("Open a Chamber"));
    look("palace");
    EXPECT_EQ(haremMod().getConcubineInfo(3)["PalaceId"], 2);
    back();

    // The hall's own picture is put where downloaded files lie, borrowed from another image, and
    // the event tells the page that a download is done. The hall must then show it exactly once.
    const std::string ownPicture = art::ofHall(2).icon;
    files::write(Folder::documents, ownPicture, *files::read(Folder::resources, "skin/1x/mark_chest.png"));
    eventManager().dispatchEvent("lazy_load_download_file_success");
    press("Banquet Hall");
    look("banquet_hall");
    EXPECT_EQ(shownImages(ownPicture).size(), 1u);
    EXPECT_TRUE(sees("Bonus to Business:+2%, Bonus to Politics:+2%"));
    press("Lantern Hall", "Unlock");
    // Unlocking a hall changes the power, and the client's figure has to match the court's before
    // any new visit could refresh it.
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), court().block("TbIndicators")["Comprehensive"].integer());
    press("Lantern Hall", "Use");
    EXPECT_EQ(sent(16156)["DressId"], 2);
    EXPECT_TRUE(sees("Prosperity 1,750"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Inner Palace", {"Palaces", "Enter"});
}

TEST_F(HaremPagesTest, ADraftMayBringAnyKindOfMaid) {
    court().give(Value::parse("[[3, 66, 20]]"));
    go("Palaces");
    press("Maids");
    for (int draft = 1; draft <= 22; draft++) {
        press("Draft One");
        press("OK");
    }
    // 17 + 5 accounts for the 22 drafts, and both kinds have come. The exact counts need draws
    // that fall the same way in each run, so a change to the order of the random numbers shows up
    // here.
    EXPECT_EQ(court().count(9023, 1), 17);
    EXPECT_EQ(court().count(9023, 2), 5);
    expectOwnsWhatTheServerSays();
}
