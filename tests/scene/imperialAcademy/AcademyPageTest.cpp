/*
 * Walks through the imperial academy by tapping the texts a player sees, then checks the request
 * that went out, the words on the screen and the state that the client's mods keep. A practice
 * court answers in place of a server, so a test can read or change its blocks and tables directly.
 * What the client should learn at login or on opening a page is changed in the court before
 * enter() or visit(), while changes to a mod touch the client alone. Many tests end by comparing
 * the two sides, which shows that the client reckoned the outcome as the court did.
 */
#include "WalkTest.h"
#include "enum/ITEMTYPE.h"
#include "markedButtons.h"
#include "modules/activities/crossTalentPower/TalentConflict.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/minister/MinisterMarksMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "practice/ministers.h"
#include "scene/SceneManager.h"
#include "scene/imperialAcademy/academy.h"
#include "ui/ItemUi.h"

namespace {
class AcademyPageTest : public WalkTest {
protected:
    // Merged over a minister, this leaves him no growth or skill points to spend, so that they
    // cannot light a dot which a test means to trace to something else.
    static constexpr const char* restedPoints = R"({"GrowPoint":[0,0,0,0],"SkillPoint":0})";
    // This is the client's own figure. The court keeps another in TbIndicators, and the two can
    // differ until the client is told of a change.
    static std::int64_t power() { return roleMod().getIndicators("Comprehensive"); }
    // Call this only once the client has heard of the last change. A point added to an aptitude,
    // for instance, reaches its power with the next login, so that test calls enter() first.
    void expectAgreement() {
        EXPECT_EQ(power(), court().block("TbIndicators")["Comprehensive"].integer());
        expectOwnsWhatTheServerSays();
    }
};
}

// The cap shows itself by its effects: after ten levels one more is refused, and after the
// promotion the next level is 41, so the old rank ended at 40.
TEST_F(AcademyPageTest, AMinisterRisesToTheCapOfHisRankAndIsPromoted) {
    visit("Academy");
    look("academy");
    press("Lin Yue");
    look("academy_minister");
    const std::int64_t atFirst = power();
    press("Ten Levels");
    EXPECT_TRUE(same(sent(11003), R"({"MinisterId":1,"UpgradeTime":10})"));
    EXPECT_GT(power(), atFirst);
    press("Level Up");
    EXPECT_EQ(lastToast(), "Promote him first.");

    // Power is read again here because the ten levels have raised it. It must stand still while
    // the announcement is open and rise by exactly 60 once OK closes it.
    const std::int64_t unpromoted = power();
    press("Promote");
    EXPECT_TRUE(sees("Lin Yue now holds the rank of Prefect."));
    EXPECT_EQ(power(), unpromoted);
    press("OK");
    EXPECT_EQ(power(), unpromoted + 60);
    press("Level Up");
    EXPECT_TRUE(sees("Level 41"));
    press("Confer");
    EXPECT_TRUE(sees("Grade 2"));
    expectAgreement();
    expectCleanVisits("Academy", {"Lin Yue", "Training", "Destiny", "Backgrounds"});
}

TEST_F(AcademyPageTest, BooksFruitsAndPointsTrainHim) {
    // A gift is a list of type, id and number, so this is one item 144 of type 5. It comes before
    // the visit, and its id returns below as the TreasureId of the request.
    court().give(Value::parse("[[5, 144, 1]]"));
    visit("Ministers");
    press("Shen Bo");
    press("Training");
    look("academy_training");
    EXPECT_FALSE(sees("Book of Rites")) << "he reads only on agriculture";
    press("Book of Songs", "Use");
    press("OK");
    EXPECT_TRUE(same(sent(11006), R"({"MinisterId":2,"TreasureId":144,"Num":1,"Scene":0,"ParagonCheck":1})"));
    press("Potential Fruit", "Use");
    press("OK");
    press("Agriculture", "Grow");
    EXPECT_EQ(sent(11007)["AttrIndex"], 1);
    EXPECT_EQ(lastToast(), "His aptitude has grown.");
    press("Keen Eye", "Learn");
    // The skill is read from the client's mod and not from the court, so this shows that the
    // answer was taken in.
    EXPECT_TRUE(same(ministerMod().getMinisterInfo(2)["DrillSkill"], "[1,1,2,1]"));
    press("Spend All Points");
    EXPECT_TRUE(sees("Total Aptitude 18"));
    expectAgreement();
}

TEST_F(AcademyPageTest, TenDestinyLevelsAllowTheAwakening) {
    visit("Academy");
    press("Qin Shu");
    press("Destiny");
    // This is tried too early on purpose. The refusal names level 10, and the same button works
    // after ten levels.
    press("Awaken");
    EXPECT_EQ(lastToast(), "The next awakening needs destiny level 10.");
    press("Ten Levels");
    look("academy_destiny");
    EXPECT_TRUE(sees("Insight 20"));
    press("Awaken");
    EXPECT_TRUE(sees("Awakening 1"));
    expectAgreement();
}

TEST_F(AcademyPageTest, GuardsTalentsAndPointsServeAMinister) {
    visit("Academy");
    press("Xu Wen");
    press("Aptitude Points", "Buy");
    press("OK");
    press("Politics", "Add a Point");
    // AllotList has one place for each aptitude and holds the points to add, not the new totals.
    // Politics is the third place, so one point gives [0,0,1,0].
    EXPECT_TRUE(same(sent(11011), R"({"MinisterId":8,"AllotList":[0,0,1,0]})"));
    EXPECT_TRUE(sees("Aptitude 4")) << "it was 3";
    EXPECT_GT(court().block("TbIndicators")["Comprehensive"].integer(), power()) << "the next login tells it";
    press("Talents");
    // Vanguard is refused because Xu Wen has not been strengthened to Lv.2, so the test goes on
    // with Veteran, which has no such bar.
    press("Vanguard", "Activate");
    EXPECT_EQ(lastToast(), "Strengthen Xu Wen to Lv.2 to unlock it.");
    press("Veteran", "Activate");
    press("Gate Warden", "Hire");
    look("academy_talents");
    EXPECT_TRUE(sees("Chosen"));
    press("Gate Warden", "Level Up");
    EXPECT_TRUE(sees("There is no higher level."));
    press("Career");
    press("Strengthen");
    press("Talents");
    // Strengthening comes first and power is read after it, so that the 400 below belong to the
    // breakthrough alone.
    const std::int64_t before = power();
    press("Break Through");
    EXPECT_TRUE(sees("Breakthrough 1"));
    EXPECT_EQ(power(), before + 400);
    // The court's power has been ahead of the client's since the aptitude point was added. Without
    // a new login the comparison would meet that gap.
    enter();
    expectAgreement();
}

TEST_F(AcademyPageTest, ABoughtBackgroundIsNewUntilItWasSeen) {
    court().give(Value::parse("[[9040, 2, 1]]"));
    visit("Academy");
    // Here and in the next two lines other reasons for a dot are put out: unspent points of the
    // whole roster, the mark of minister 12 and the state under action 11007. What still lights
    // "minister" is then the new background.
    for (const Value& minister : ministerMod().getRoster().items()) minister.merge(Value::parse(restedPoints));
    ministerMarksMod().setRedStatus(12, false);
    redDotMod().updateRedDotWithActionId({{"ActionId", 11007}, {"Stat", 0}});
    EXPECT_TRUE(redDotMod().getDotFlag("minister"));
    press("Shen Bo");
    press("Backgrounds");
    look("academy_backgrounds");
    // Looking at the page is enough to put the dot out, as nothing has been chosen yet.
    EXPECT_FALSE(redDotMod().getDotFlag("minister"));
    press("Snow Terrace", "Choose");
    EXPECT_TRUE(same(sent(11032), R"({"MinisterId":2,"BackgroundId":2})"));
    EXPECT_TRUE(sees("Snow Terrace Chosen"));
}

TEST_F(AcademyPageTest, MinistersAreWonByItemsAndInTheExamination) {
    visit("Academy");
    press("Gongsun Yao", "Recruit");
    EXPECT_TRUE(same(sent(13903), R"({"MinisterId":47,"ParagonCheck":1})"));
    look("academy_newcomer");
    // The newcomer's screen is left by tapping a place on it instead of a text, and it needs a
    // second before the page beneath can be used.
    tapAt(568, 600);
    passTime(1000);
    // A bare tap with back() right behind it leaves no time for the answer, which must then find
    // no page to open anything on.
    tapText("Palace Examination");
    back();
    EXPECT_FALSE(sees("Murong Qing")) << "the answer came after the page had gone";
    visit("Academy");
    press("Palace Examination");
    look("academy_examination");
    press("Murong Qing");
    tapAt(568, 600);
    passTime(1000);
    EXPECT_FALSE(sees("Palace Examination")) << "one for each level";
    // The same name now stands in the list of ministers, since the examination has been used up,
    // and this opens his own page.
    press("Murong Qing");
    press("A gift that he brings to your court", "Claim");
    back();
    EXPECT_FALSE(sees("A gift that he brings"));
    expectAgreement();
}

TEST_F(AcademyPageTest, AWelcomeGiftIsMarkedFromThePalaceOn) {
    // The roster is asked anew at each call, so the result follows the client's present state and
    // not that of the first login.
    const auto isLit = [] { return academy::roster().hasDot(); };
    enter();
    EXPECT_FALSE(isLit());
    // Places in a list count from 1, so this is Shen Bo, who has a gift to give again. The client
    // learns of it from the second enter().
    court().block("TbMinister")[2].set("HasFirstAward", 0);
    enter();
    EXPECT_TRUE(isLit());
    visit("Academy");
    // The filter hides the one minister who has a gift. The mark must not vanish with him, so the
    // filter button carries it until the filter is taken off.
    press("Gifted in: Any");
    press("Military");
    EXPECT_FALSE(sees("Shen Bo"));
    look("academy_hidden_newcomer");
    EXPECT_TRUE(markedButtons().ends_with("Gifted in: Military "));
    press("Gifted in: Military");
    press("Any");
    press("Shen Bo");
    press("A gift that he brings to your court", "Claim");
    EXPECT_FALSE(isLit());
}

// Whatever is reckoned anew with the next lesson was right before it.
TEST_F(AcademyPageTest, NobodyHasMoreThanHisAptitudesGive) {
    visit("Academy");
    // One more minister joins first, so that the loop also covers somebody whose figures were made
    // by recruiting.
    press("Gongsun Yao", "Recruit");
    for (const Value& minister : court().block("TbMinister").items()) {
        const Value power = court().block("TbIndicators")["Comprehensive"];
        // The lesson is an empty function, so develop() changes nothing itself and only reckons
        // the power again. A difference would mean that the earlier figure did not follow from the
        // minister's aptitudes.
        practiceMinisters::develop(court(), minister, [] {});
        EXPECT_EQ(court().block("TbIndicators")["Comprehensive"], power) << "minister " << minister["Id"].text();
    }
}

TEST_F(AcademyPageTest, APieceGainsLevelsAQualityAndAStage) {
    visit("Academy");
    press("Armory");
    look("academy_armory");
    press("Jade Tally +1", "Strengthen");
    look("academy_piece");
    // The promise is checked against the outcome: 90 and the 45 announced here make the 135 seen
    // after the level.
    EXPECT_TRUE(sees("The next level brings: Business:+45"));
    press("Level Up");
    EXPECT_TRUE(sees("Business:+135")) << "it was 90";
    press("Level Up");
    EXPECT_TRUE(sees("The next quality brings: Business:+60\nSpare pieces used up: 1"));
    press("Refine");
    // The spare piece is e5. It is used up, so the client must no longer find it by its id.
    press("Crane Brocade");
    press("OK");
    EXPECT_EQ(sent(20404)["SameQualityList"], R"(["e5"])");
    EXPECT_FALSE(equipMod().getRoleEquipInfoWithUid("e5"));
    press("Advance");
    // The piece has a new name after its refinement but keeps the two levels it gained, from +1 to
    // +3.
    EXPECT_TRUE(sees("Tiger Tally +3"));
    EXPECT_TRUE(sees("Stage: 1"));
    back();
    EXPECT_TRUE(sees("Iron 9"));
    press("Handbook");
    // Each quality has its own award under the same name, so the button is pressed once for
    // quality 3 and once for 4. The request checked below is the last one.
    for (int quality = 3; quality <= 4; ++quality) press("Tiger Tally", "Claim");
    EXPECT_TRUE(same(sent(20407), R"({"EquipmentId":6,"QualityId":4})"));
    expectAgreement();
}

TEST_F(AcademyPageTest, APieceGainsAllLevelsItCanHaveAtOnce) {
    visit("Academy");
    press("Armory");
    press("Jade Tally +1", "Strengthen");
    // The button counts the levels still to be had. Two levels of 45 make the 90 in the question,
    // and one request with Count 2 brings both. At +3 none is left and the button goes.
    press("2 Levels");
    look("academy_levels");
    EXPECT_TRUE(sees("Raise it by 2 levels for 11 Iron? All of them bring: Business:+90"));
    press("OK");
    EXPECT_TRUE(same(sent(20402), R"({"EquipmentUid":"e6","Count":2})"));
    EXPECT_TRUE(sees("Jade Tally +3"));
    EXPECT_FALSE(sees("2 Levels"));
    expectAgreement();
}

TEST_F(AcademyPageTest, AnExchangeAfterWhichAMinisterWouldWearTwoPiecesOfAKindIsAskedFor) {
    visit("Academy");
    // Wearing is kept on both sides, as a slot of the minister and as MinisterId on the piece, so
    // both are set. The court need not know, because the exchange is cancelled before a request
    // goes out.
    ministerMod().getMinisterInfo(1).set("EquipmentDict", Value::parse(R"({"1":"e3","2":"e5"})"));
    for (const char* worn : {"e3", "e5"}) equipMod().getRoleEquipInfoWithUid(worn).set("MinisterId", 1);
    press("Armory");
    press("Jade Tally +1", "Strengthen");
    press("Exchange");
    press("Crane Brocade");
    EXPECT_TRUE(sees("Exchange the level and the stage of Jade Tally +1 and Crane Brocade +3?"));
    EXPECT_TRUE(sees("Lin Yue would then wear two pieces of the same type."));
    press("Cancel");
    EXPECT_EQ(timesSent(20405), 0);
}

TEST_F(AcademyPageTest, ASuperheroineIsStrengthenedByWhatReplacesHerItem) {
    // The tables are extended before the visit. Strengthening asks for item 8699 and the rule
    // below lets 8603 stand in for it, so the request must name 8603 as the replacement.
    court().tables()["TcMinisterGroup"].push(
        Value::parse(R"({"MinisterId":1,"GroupId":5,"NeedItem":[3,8699,1],"StrengthenLvLimit":5})"));
    court().tables()["TcItemConvertRule"].push(Value::parse(R"({"ItemType":3,"ItemId":8699,"NeedList":[[3,8603,1]]})"));
    visit("Academy");
    press("Lin Yue");
    press("Strengthen");
    press("Phoenix Pearl");
    EXPECT_TRUE(
        same(sent(11015), R"({"MinisterId":1,"ReplaceItemType":3,"ReplaceItemId":8603,"Scene":0,"ParagonCheck":1})"));
}

TEST_F(AcademyPageTest, AMinisterWithoutTalentsBreaksThrough) {
    // This gives minister 47 a first breakthrough that costs one item 174. He has to be recruited
    // before his page can be opened.
    court().tables()["TcMinisterBreakThrough"].push(
        {{"MinisterId", 47}, {"BreakThroughLv", 1}, {"NeedItem", Value::parse("[[3,174,1]]")}});
    visit("Academy");
    press("Gongsun Yao", "Recruit");
    tapAt(568, 600);
    passTime(1000);
    press("Gongsun Yao");
    press("Talents");
    press("Break Through");
    EXPECT_TRUE(same(sent(11023), R"({"MinisterId":47,"ParagonCheck":1})"));
    EXPECT_EQ(strengtheningItem(), "Imperial Summonsx1") << "which the talent showdown would name";
}

TEST_F(AcademyPageTest, PiecesExchangeTheirLevelsAndTheHandbookHasAwards) {
    visit("Academy");
    press("Armory");
    press("Jade Tally +1", "Strengthen");
    ministerMod().getMinisterInfo(1).set("Status", 1);    // he fights
    // The client now holds that e7 is worn by a minister who fights. This must come before the
    // list of partners opens, which then leaves Bronze Helm out.
    equipMod().getRoleEquipInfoWithUid("e7").set("MinisterId", 1);
    press("Exchange");
    look("academy_exchange");
    EXPECT_TRUE(sees("Exchanges left today: 5"));
    EXPECT_FALSE(sees("Bronze Helm"));
    press("Crane Brocade");
    press("OK");
    // The opened piece stands first in the pair and the chosen one second. Jade Tally at +1 then
    // has the +3 of Crane Brocade.
    EXPECT_EQ(sent(20405)["EquipmentTransformList"], R"([["e6","e5"]])");
    EXPECT_TRUE(sees("Jade Tally +3"));
    press("Share");
    back();
    press("Handbook");
    look("academy_handbook");
    press("Jade Tally", "Claim");
    press("Own 5 pieces of equipment.", "Claim");
    // An exchange uses up no piece, so the eight from the start still count.
    EXPECT_TRUE(sees("Own 10 pieces of equipment. (8/10)"));
    expectAgreement();
}

TEST_F(AcademyPageTest, ARankingLeadsStraightToItsMinister) {
    enter();
    // The overlay is opened directly with the minister's id, as a ranking would do it, so time has
    // to be passed by hand before his page stands.
    sceneManager().showOverlay("scene.imperialAcademy.academyOverlay", {{"selectMinisterId", 12}});
    passTime(300);
    EXPECT_TRUE(sees("Level 96"));
    EXPECT_TRUE(sees("Career"));
}

TEST_F(AcademyPageTest, ScrapsMakeAPieceThatTellsItsSet) {
    visit("Academy");
    press("Armory");
    look("academy_armory");
    itemUi().showDescription(ITEMTYPE::EQUIP, 2);
    look("academy_kind");
    EXPECT_TRUE(sees("All Attributes:+50")) << "as every new one has";
    EXPECT_TRUE(sees("A minister who wears all of these gains more"));
    back();
    // Too few scraps must stop the client itself, with no request sent. Crane Brocade has enough
    // and takes the eight pieces to nine.
    press("Azure Dragon Robe", "Make");
    EXPECT_EQ(timesSent(11104), 0) << "six scraps of ten";
    press("Crane Brocade", "Make");
    press("OK");
    EXPECT_TRUE(same(sent(11104), R"({"ItemType":9018,"ItemId":5,"ItemNum":1})"));
    EXPECT_EQ(equipMod().getEquipmentNum(), 9);
    expectAgreement();
    press("Azure Dragon Helm +3", "Strengthen");
    EXPECT_TRUE(sees("gains more: Azure Dragon Helm, Azure Dragon Robe, Azure Dragon Pendant."));
    EXPECT_TRUE(sees("All Attributes:+100"));
}

TEST_F(AcademyPageTest, AfterAnExchangeTheWearerHasTheBetterPiece) {
    visit("Academy");
    // Court and client are both told who wears e8, here on the piece and below on the minister.
    // The exchange is really carried out this time, and the two must agree afterwards.
    for (const Value& piece :
        {court().block("Equipment")["RoleEquipmentList"][8], equipMod().getRoleEquipInfoWithUid("e8")})
        piece.set("MinisterId", 1);
    for (const Value& minister : {practiceMinisters::find(court(), 1), ministerMod().getMinisterInfo(1)})
        minister.set("EquipmentDict", Value::parse(R"({"1":"e8"})"));
    press("Armory");
    press("Hemp Gown +1", "Strengthen");
    press("Exchange");
    press("Crane Brocade");
    const std::int64_t before = power();
    look("academy_exchange_question");
    press("OK");
    EXPECT_GT(power(), before);
    // The wearer gets the other piece itself: e5 takes the slot that e8 had, and e8 is left with
    // 0, which means nobody.
    EXPECT_EQ(ministerMod().getMinisterInfo(1)["EquipmentDict"]["1"], "e5");
    EXPECT_EQ(equipMod().getRoleEquipInfoWithUid("e8")["MinisterId"], 0);
    expectAgreement();
}

TEST_F(AcademyPageTest, TheListIsSortedForGoodAndFilteredForAWhile) {
    visit("Academy");
    EXPECT_TRUE(sees("Lin Yue Power "));
    press("Order: Power");
    press("Stars");
    EXPECT_TRUE(sees("Shen Bo 6 stars"));
    press("Gifted in: Any");
    press("Military");
    look("academy_sorted");
    EXPECT_FALSE(sees("Lin Yue"));
    // Leaving the page drops the filter but not the order, so Lin Yue is back in the list while it
    // is still sorted by stars.
    backToPalace();
    visit("Academy");
    EXPECT_TRUE(sees("Order: Stars"));
    EXPECT_TRUE(sees("Lin Yue"));
}

TEST_F(AcademyPageTest, AStarTellsWhereHisTalentsCountAndWhatMoreStrengthBrings) {
    visit("Academy");
    press("Bai Jun");
    EXPECT_TRUE(sees("At strength 3: Leader of the Line-up"));
    press("Talents");
    look("academy_star");
    EXPECT_TRUE(sees("The power of Bai Jun rises by 5% in the event.\nEvent: Celadon Kiln"));
    // He stands at strength 1 of the 3 that the next bonus needs, which would raise his 5% to 10%.
    EXPECT_TRUE(sees("Next bonus at Strengthen Lv. (1/3): 5%-10%"));
    EXPECT_TRUE(sees("Event: Tower Climb, Conquest"));
}
