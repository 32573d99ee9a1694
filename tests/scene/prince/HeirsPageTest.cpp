/*
 * Walks through the heirs' pages against the practice court: birth, lessons, marriage on one
 * server and across servers, and the crown. Where a test needs a special state, it changes the
 * court's blocks before the visit or login that reads them, then presses what a player would
 * press. The outcome is checked by the text in sight, by the requests sent and, through
 * expectAgreement, by comparing what the client holds with the court's own data.
 */
#include "WalkTest.h"
#include "engine/display/Image.h"
#include "enum/ACTION_TASK_TYPE.h"
#include "markedButtons.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/family/princeMansion/PrinceMansionMod.h"
#include "modules/player/role/RoleMod.h"
#include "topLayer.h"
#include "ui/Face.h"

namespace {
class HeirsPageTest : public WalkTest {
protected:
    // The indicator is compared as well, so that a gain counted on one side only comes to light.
    void expectAgreement() {
        expectOwnsWhatTheServerSays();
        EXPECT_EQ(roleMod().getIndicators("Comprehensive"), court().block("TbIndicators")["Comprehensive"].integer());
    }
    void answer(const std::string& text) {
        type(text);
        press("OK");
    }
};
}

TEST_F(HeirsPageTest, AnHeirIsBornNamedTaughtAndInvested) {
    visit("Inner Palace");
    for (const char* text : {"Consorts", "Lady Suyin", "Visit: 120 Gold"}) press(text);
    EXPECT_TRUE(sees("An heir is born!"));
    passTime(600);
    tapAt(100, 300);

    visit("Heirs");
    look("school");
    // With two texts, the first picks the heir and the second the button that belongs to him.
    press("A daughter", "Name");
    answer("Wei");
    EXPECT_TRUE(same(sent(13202), R"({"PrinceId":4,"Name":"Wei"})"));
    for (const char* step : {"Nurture", "Nurture", "Find Talent"}) press("Wei", step);
    EXPECT_TRUE(sees("Wei has a talent for Diplomacy."));
    press("OK");
    for (const char* step : {"Teach", "Teach", "Restore"}) press("Wei", step);
    press("Teach All");
    press("Wei", "Invest");
    EXPECT_TRUE(sees("Wei has come of age with the title Princess."));
    press("OK");
    press("Add a Seat");
    press("OK");
    EXPECT_TRUE(sees("Seats 1/3"));
    expectAgreement();
    expectCleanVisits("Heirs", {"Unmarried", "Proposals", "Married"});
}

TEST_F(HeirsPageTest, EnergyComesBackUpToItsLimit) {
    // ChargeAt lies 30 seconds back, so one point has already returned although Remaining says 0.
    // Ten minutes later the energy stands at its limit of 3.
    court().block("TbPrince")[2].merge({{"Remaining", 0}, {"ChargeAt", Court::timeOf("now-30")}});
    visit("Heirs");
    EXPECT_TRUE(sees("Energy 1/3"));
    timer().advance(600 * 1000);
    passTime(1000);
    EXPECT_TRUE(sees("Energy 3/3"));
}

TEST_F(HeirsPageTest, ALessonIsMarkedRatherThanTheTonicOfAnElderHeir) {
    // The values share the court's data: push adds to the court itself, and without copy() the
    // merge below would change the heir it was taken from.
    const Value heirs = court().block("TbPrince"), tired = heirs[2].copy();
    tired.merge(
        {{"Id", 9}, {"BirthTime", "2026-01-08 09:00:00"}, {"Remaining", 0}, {"ChargeAt", "2026-05-02 12:00:00"}});
    heirs.push(tired);
    visit("Heirs");
    look("school_marked");
    EXPECT_TRUE(sees("Restore"));
    // The elder heir has no energy, so his button offers the tonic; it is in sight but carries no
    // mark.
    EXPECT_EQ(markedButtons(), "Teach ");
}

TEST_F(HeirsPageTest, AnHeirIsOfferedWithdrawnAndMarried) {
    visit("Heirs");
    press("Unmarried");
    look("unmarried");
    press("Announce");
    press("Withdraw");
    EXPECT_TRUE(same(sent(13709), R"({"PrinceId":1,"CancelType":1})"));
    press("Marriage House");
    look("marriage_house");
    type("2003");
    press("Propose");
    press("Send");
    back();
    EXPECT_TRUE(same(sent(13712), R"({"PrinceId":1,"ServiceId":2003})"));
    EXPECT_TRUE(sees("Proposed to Regent Mio."));
    press("Withdraw");
    press("Marriage House");
    // The court knows no player 77, whereas 2003 above belongs to Regent Mio.
    type("77");
    press("Propose");
    EXPECT_EQ(lastToast(), "There is no player with this ID.");
    back();

    press("Proposals");
    look("proposals");
    press("Haru", "Decline");
    EXPECT_FALSE(sees("Haru"));
    press("Aiko", "Accept");
    press("Jian", "Marry");
    // MarryType is 2 when an accepted proposal leads to the marriage; a mate picked in the
    // marriage house is sent with 1.
    EXPECT_TRUE(same(sent(13706), R"({"PrinceId":1,"MateId":901,"MarryType":2})"));
    press("OK");
    EXPECT_TRUE(sees("Nobody has proposed."));
    press("Married");
    EXPECT_TRUE(sees("Attributes: 360. Married to Aiko."));
    expectAgreement();
}

TEST_F(HeirsPageTest, AnAnnouncedHeirFindsAMate) {
    visit("Heirs");
    press("Unmarried");
    press("Jian", "Announce");
    // Twelve minutes pass with the page open, and the marriage comes about without another press.
    passTime(12 * 60'000);
    EXPECT_FALSE(sees("Jian"));
    press("Married");
    EXPECT_TRUE(sees("Jian Attributes: 360. Married to Sena."));
    expectAgreement();
}

TEST_F(HeirsPageTest, TheUnmarriedAreShownByTitleAndSex) {
    // Turns Jian into a daughter, so that with Kang, a son, there is one unmarried heir for each
    // choice of sex.
    court().block("TbPrince")[1].set("Sexual", 0);
    visit("Heirs");
    press("Unmarried");
    press("Title: Any");
    press("Grand Prince");
    EXPECT_TRUE(sees("Kang") && !sees("Jian"));
    press("Show: All");
    press("Daughters");
    look("unmarried_filtered");
    // Both choices apply together: Kang has the title but is no daughter, and Jian is a daughter
    // without that title.
    EXPECT_TRUE(sees("None of your heirs fits this choice."));
    // The button now names the title in its female form, because the sex was changed to daughters.
    press("Title: Grand Princess");
    press("Any");
    EXPECT_TRUE(sees("Jian") && !sees("Kang"));
    // Going to the other market and back must leave this one's choice as it was.
    press("All Servers");
    press("Own Server");
    EXPECT_TRUE(sees("Jian") && !sees("Kang")) << "the other market has a filter of its own";
}

TEST_F(HeirsPageTest, WhoHasNoSeatIsListedAndWaits) {
    court().block("TbPalaceLimit").set("PrinceSchoolLimit", 1);
    const Value young = court().block("TbPrince")[2].copy();
    young.merge({{"Id", 9}, {"Name", "Shu"}, {"BirthTime", "2026-02-01 09:00:00"}, {"Remaining", 3}});
    // Ping holds the only seat but has no energy for another minute, while Shu, born later, has
    // energy but no seat. Nothing can be done for either, so the red point must stay off.
    court().block("TbPrince")[2].merge({{"Remaining", 0}, {"ChargeAt", Court::timeOf("now+60")}});
    court().block("TbPrince").push(young);
    visit("Heirs");
    look("school_waiting");
    EXPECT_TRUE(sees("Waiting for a Seat Shu"));
    EXPECT_FALSE(princeMod().checkIfShowRedPoint());
}

TEST_F(HeirsPageTest, AMateIsChosenInTheMarriageHouse) {
    visit("Heirs");
    press("Unmarried");
    press("Jian", "Marriage House");
    EXPECT_TRUE(sees("Mirela"));
    press("Show Others");
    EXPECT_FALSE(sees("Mirela"));
    press("Nilufar", "Marry");
    EXPECT_TRUE(same(sent(13706), R"({"PrinceId":1,"MateId":924,"MarryType":1})"));
    press("OK");
    EXPECT_FALSE(sees("Jian"));
    expectAgreement();
}

TEST_F(HeirsPageTest, AnHeirOfHighTitleMarriesAcrossServers) {
    visit("Heirs");
    press("Unmarried");
    press("All Servers");
    look("unmarried_all_servers");
    // Only heirs of high title are listed here, so Kang is offered and Jian is not.
    EXPECT_FALSE(sees("Jian"));
    press("Announce");
    press("Withdraw");
    // Across servers the same buttons send requests of their own: 13725 instead of 13709 to
    // withdraw, and 13723 instead of 13706 to marry.
    EXPECT_TRUE(same(sent(13725), R"({"PrinceId":3,"CancelType":1})"));
    press("Marriage House");
    EXPECT_TRUE(sees("Isolde"));
    back();
    press("Proposals");
    press("Yuna", "Accept");
    press("Kang", "Marry");
    EXPECT_TRUE(same(sent(13723), R"({"PrinceId":3,"MateId":911,"MarryType":2})"));
    press("OK");
    press("Own Server");
    // The proposals of the own server are kept apart, so Aiko's is still there after the other
    // marriage.
    EXPECT_TRUE(sees("Aiko"));
    expectAgreement();
}

TEST_F(HeirsPageTest, ACrownPrinceIsEducatedRenamedAndReplaced) {
    court().block("TbPrince")[2].set("Stage", 5);
    visit("Heirs");
    for (const char* text : {"Crown Prince", "Crown an Heir", "Choose", "OK", "Educate"}) press(text);
    look("crown_prince");
    // A lesson must run its time before its gain can be claimed; 38 seconds are enough for it.
    EXPECT_FALSE(sees("Claim"));
    passTime(38000);
    press("Claim");
    EXPECT_TRUE(sees("40 growth points and 15 skill points"));
    press("OK");
    // One lesson has been claimed above, so these are the second and the third: 40 points, then 3
    // * 40 = 120.
    for (const char* gain : {"40 growth points", "120 growth points"}) {
        press("Educate");
        passTime(38000);
        press("Claim");
        EXPECT_TRUE(sees(gain)) << "a miracle triples the third lesson";
        press("OK");
    }
    press("Rename");
    answer("Long");
    EXPECT_TRUE(sees("Long"));
    for (const char* text : {"Crown Another", "Choose", "OK"}) press(text);
    EXPECT_TRUE(sees("Fight power: 3,480"));
    expectAgreement();
}

TEST_F(HeirsPageTest, ACrownPrincessHasAWomansFace) {
    court().block("CrownPrince").merge({{"PrinceId", 5}, {"Name", "Mei"}, {"State", 1}, {"CrownPrinceSexual", 0}});
    visit("Heirs");
    press("Crown Prince");
    look("crown_princess");
    // Text cannot tell which face is shown, so the file expected for a daughter with this Id is
    // looked for among the images on top.
    const std::string face = faceOfHeir({{"Id", 5}, {"Sexual", 0}}).head();
    EXPECT_TRUE(std::ranges::any_of(onTop<Image>(), [&](const auto& image) { return image->picture().file == face; }));
}

TEST_F(HeirsPageTest, TonicsFinishAllLessonsAtOnce) {
    // Four lessons remain, from level 1 to 5. The energy left pays for one and a tonic restores 3,
    // so 1 + 3 = 4 and a single tonic is enough. The same 4 must be counted in the deeds.
    court().block("TbPrince")[2].merge({{"StudyLevel", 1}, {"Remaining", 1}});
    visit("Heirs");
    press("Ping", "Finish");
    EXPECT_TRUE(sees("Tonics needed for all lessons at once: 1"));
    look("school_finish");
    press("OK");
    EXPECT_TRUE(same(sent(13209), R"({"PrinceId":2})"));
    EXPECT_EQ(court().state("Deeds")[ACTION_TASK_TYPE::CHILD_TRAIN], 4) << "each lesson counts for the tasks";
    press("Ping", "Invest");
    press("OK");
    expectAgreement();
}

TEST_F(HeirsPageTest, LessonsEndWhereATableLacksTheirLimits) {
    // With a limit of 0 the tonics cannot be reckoned by dividing by it. One lesson is left, from
    // level 4 to 5, and it must still be finished so that the heir can be invested.
    findRecord(court().tables()["ConfigEnvSet"], {{"EnvKey", "PrinceEnergyLimit"}}).set("EnvValue", 0);
    court().block("TbPrince")[2].merge({{"StudyLevel", 4}, {"Remaining", 0}});
    visit("Heirs");
    press("Ping", "Finish");
    press("OK");
    press("Ping", "Invest");
    EXPECT_EQ(timesSent(13207), 1);
}

TEST_F(HeirsPageTest, AllHeirsFinishTheirLessonsTogether) {
    visit("Heirs");
    // tapText does not wait for the reply as the other steps do, so back() leaves the page while
    // the question is still on its way.
    tapText("Finish All");
    back();
    EXPECT_FALSE(sees("Tonics needed")) << "the answer came after the page had gone";
    visit("Heirs");
    press("Finish All");
    press("OK");
    EXPECT_TRUE(sees("Ping (5/5) Student. Attributes: 392. Business")) << "his talent stays";
    press("Finish All");
    EXPECT_EQ(lastToast(), "There is no heir to teach.");
    // Only the confirmed press sends the request; the last one finds nobody to teach and ends with
    // the toast.
    EXPECT_EQ(timesSent(13213), 1);
    press("Ping", "Invest");
    press("OK");
    expectAgreement();
}

TEST_F(HeirsPageTest, TheCrownIsMarkedWhileSomebodyCanWearIt) {
    // The second pass marries off all heirs in the court and signs in again, which leaves nobody
    // to crown.
    for (const bool areMarried : {false, true}) {
        if (areMarried)
            for (const Value& heir : court().block("TbPrince").items()) heir.set("Stage", PrinceMod::married);
        enter();
        EXPECT_EQ(princeMansionMod().getPrinceMansionRed(), !areMarried);
        visit("Heirs");
        press("Crown Prince");
        // Asked again after the visit, because merely looking at the page must not put the mark
        // out.
        EXPECT_EQ(princeMansionMod().getPrinceMansionRed(), !areMarried);
    }
}
