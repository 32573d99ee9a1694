#include "WalkTest.h"
#include "modules/player/role/RoleMod.h"

namespace {
class HeirsPageTest : public WalkTest {
protected:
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
    press("A son", "Name");
    answer("Wei");
    EXPECT_TRUE(same(sent(13202), R"({"PrinceId":3,"Name":"Wei"})"));
    for (const char* step : {"Nurture", "Nurture", "Find Talent", "Teach", "Teach", "Restore"}) press("Wei", step);
    press("Teach All");
    press("Wei", "Invest");
    EXPECT_TRUE(sees("Wei has come of age with the title Prince."));
    press("OK");
    press("Add a Seat");
    press("OK");
    EXPECT_TRUE(sees("Seats 1/3"));
    expectAgreement();
    expectCleanVisits("Heirs", {"Unmarried", "Proposals", "Married"});
}

TEST_F(HeirsPageTest, EnergyComesBackUpToItsLimit) {
    court().block("TbPrince")[2].merge({{"Remaining", 0}, {"ChargeAt", Court::timeOf("now-30")}});
    visit("Heirs");
    EXPECT_TRUE(sees("Energy 1/3"));
    timer().advance(600 * 1000);
    passTime(1000);
    EXPECT_TRUE(sees("Energy 3/3"));
}

TEST_F(HeirsPageTest, AnHeirIsOfferedWithdrawnAndMarried) {
    visit("Heirs");
    press("Unmarried");
    look("unmarried");
    press("Announce");
    press("Withdraw");
    EXPECT_TRUE(same(sent(13709), R"({"PrinceId":1,"CancelType":1})"));
    press("Propose");
    answer("2003");
    press("Send");
    EXPECT_TRUE(same(sent(13712), R"({"PrinceId":1,"ServiceId":2003})"));
    EXPECT_TRUE(sees("Proposed to Regent Mio."));
    press("Withdraw");

    press("Proposals");
    look("proposals");
    press("Haru", "Decline");
    EXPECT_FALSE(sees("Haru"));
    press("Aiko", "Accept");
    press("Jun", "Marry");
    EXPECT_TRUE(same(sent(13706), R"({"PrinceId":1,"MateId":901,"MarryType":2})"));
    press("OK");
    EXPECT_TRUE(sees("Nobody has proposed."));
    press("Married");
    EXPECT_TRUE(sees("Married to Aiko."));
    expectAgreement();
}

TEST_F(HeirsPageTest, ACrownPrinceIsEducatedRenamedAndReplaced) {
    court().block("TbPrince")[2].set("Stage", 5);
    visit("Heirs");
    for (const char* text : {"Crown Prince", "Crown an Heir", "Choose", "OK", "Educate"}) press(text);
    look("crown_prince");
    EXPECT_FALSE(sees("Claim"));
    passTime(38000);
    press("Claim");
    EXPECT_TRUE(sees("40 growth points and 15 skill points"));
    press("OK");
    EXPECT_TRUE(sees("Educate"));
    press("Rename");
    answer("Long");
    EXPECT_TRUE(sees("Long"));
    for (const char* text : {"Crown Another", "Choose", "OK"}) press(text);
    EXPECT_TRUE(sees("Fight power: 3,480"));
    expectAgreement();
}

TEST_F(HeirsPageTest, TonicsFinishAllLessonsAtOnce) {
    court().block("TbPrince")[2].merge({{"StudyLevel", 1}, {"Remaining", 1}});
    visit("Heirs");
    press("Ping", "Finish");
    EXPECT_TRUE(sees("Tonics needed for all lessons at once: 1"));
    look("school_finish");
    press("OK");
    EXPECT_TRUE(same(sent(13209), R"({"PrinceId":2})"));
    press("Ping", "Invest");
    press("OK");
    expectAgreement();
}

TEST_F(HeirsPageTest, AllHeirsFinishTheirLessonsTogether) {
    visit("Heirs");
    tapText("Finish All");
    back();
    EXPECT_FALSE(sees("Tonics needed")) << "the answer came after the page had gone";
    visit("Heirs");
    press("Finish All");
    press("OK");
    EXPECT_EQ(timesSent(13213), 1);
    press("Ping", "Invest");
    press("OK");
    expectAgreement();
}
