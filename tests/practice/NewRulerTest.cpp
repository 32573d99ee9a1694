// A new ruler's first hours on the practice server.
#include "WalkTest.h"
#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "scene/placeMap/Entrance.h"
#include "start/game.h"
#include "topLayer.h"

namespace {
// Plays by the words on the screen: a step goes to an entrance by its name, presses texts in their
// order and then checks the page, the requests or the data of court(). Nothing is reset between
// steps, so each lives on what earlier ones earned, and moving one may break those after it.
class NewRulerTest : public WalkTest {
protected:
    void beginReign(const char* kind) {
        // Without a nickname the start leads to the pages where a ruler is made, which the presses
        // below go through.
        court().block("TbRole").remove("NickName");
        game::start();
        passTime(2000);
        press(cfgManager().contents("LOGIN")["ENTER"].text());
        passTime(500);
        for (const char* text : {kind, "Random", "Begin your reign"}) press(text);
        passTime(500);
        press("Skip");
        passTime(600);
    }

    void pressAll(const std::string& entrance, const std::vector<const char*>& texts) {
        // The entrance is visited just once, so each text has to be found on what the press before
        // it has left open.
        visit(entrance);
        for (const char* text : texts) press(text);
    }
    // Takes the reward of the edict that begins like this.
    void finish(const std::string& edict) {
        visit("Edicts");
        press(edict, "Claim");
        passTime(3000);    // a newcomer introduces himself
    }
    // Fights on until the campaign has come so far.
    void winThrough(std::int64_t point) {
        // This is read again after each battle, so it has to stay the court's own block; a copy()
        // would keep the old progress and use up all 20 battles.
        const Value campaign = court().block("TbRoleDungeon");
        for (int battle = 0; battle < 20 && campaign["Progress"].integer() < point; battle++) {
            pressAll("Campaign", {"Attack"});
            passTime(9000);
        }
        // The loop ends at the point or beyond it, or after 20 battles, but the exact point alone
        // is accepted. With 10102 asked for, both 10101 and 10103 fail.
        EXPECT_EQ(campaign["Progress"], point);
    }
    void playTheFirstHour(const char* kind);
    void playTheSecondHour();
    static bool calls(const std::string& name) {
        return std::ranges::any_of(allEntrances(),
            [&name](const Entrance& entrance) { return entrance.name() == name && entrance.hasNews(); });
    }
    // False for an entrance that is closed to him now and also for a name that none bears, so
    // whoever expects false depends on the right spelling.
    static bool isThere(const std::string& name) {
        return std::ranges::any_of(allEntrances(),
            [&name](const Entrance& entrance) { return entrance.name() == name && entrance.isThere(); });
    }
    // The order is that of allEntrances(), and the last name has its comma and space too, so an
    // expected text must end with them.
    static std::string eventsShown() {
        std::string names;
        for (const Entrance& entrance : allEntrances())
            if (entrance.way == Entrance::event && entrance.isThere()) names += entrance.name() + ", ";
        return names;
    }
};

void NewRulerTest::playTheFirstHour(const char* kind) {
    beginReign(kind);
    look("new_ruler");
    EXPECT_TRUE(calls("Edicts")) << "where he is led from";
    EXPECT_TRUE(calls("Friends")) << "a ruler has applied";
    EXPECT_TRUE(calls("Gazette")) << "he has read none of it";
    EXPECT_EQ(eventsShown(), "Recharge, Welfare, Feast, Gazette, ");
    for (const char* door : {"Hunt Shop", "Tournament"}) EXPECT_FALSE(isThere(door)) << door << " leads nowhere yet";
    visit("Feast");
    EXPECT_TRUE(isAtPalace()) << "it opens at level 3";

    pressAll("Throne Hall", {"Collect"});
    finish("Levy silver");
    // Four rises bring a minister from level 1 to 5, as the edict below asks.
    pressAll("Academy", {"Yuan Zhi", "Level Up", "Level Up", "Level Up", "Level Up"});
    finish("Raise a minister to level 5");
    pressAll("Throne Hall", {"Levy All"});
    finish("Levy grain");
    finish("Recruit soldiers");    // that was done already
    winThrough(10102);
    finish("Clear a level");
    finish("Gather 4 ministers");
    pressAll("Academy", {"Lu Sheng", "Training", "Use", "OK"});    // he reads how to win the next battles
    winThrough(30101);
    finish("Win the first battle of chapter 3");

    pressAll("Inner Palace", {"Draw a Card"});
    finish("Draw a card");
    pressAll("Inner Palace", {"Favor All"});
    EXPECT_EQ(court().block("Emperor")["Energy"]["Remaining"], 1) << "he has only one consort";
    pressAll("Inner Palace", {"Consorts", "Visit: 10 Gold"});
    finish("Visit a consort, and have an heir");
    pressAll("Heirs", {"Nurture", "Nurture", "Find Talent", "OK", "Teach"});
    EXPECT_FALSE(isTabMarked("Proposals")) << "no heir of his can marry yet";
    finish("Teach your heir");
    pressAll("Market", {"Buy", "OK"});
    finish("Buy something");
    // Each round rises one level, to 2 and then to 3, and starts from the palace because the
    // portrait is found by its place on that screen.
    for (int level = 2; level <= 3; level++) {
        backToPalace();
        tapAt(54, 52);    // his portrait
        settle();
        EXPECT_TRUE(isTabMarked("Ruler")) << "he has the experience to rise";
        press("Level Up");
    }
    visit("Settings");
    EXPECT_FALSE(isTabMarked("Ruler"));
    finish("Rise to level 3");
    visit("Feast");
    look("new_ruler_at_the_feast");
    EXPECT_FALSE(isAtPalace());

    pressAll("Annals", {"Merits"});
    press("Times crowned king", "Claim");
    // Claim is pressed on a row he has not earned; what counts is that no request 13506 goes out.
    EXPECT_FALSE(sent(13506)) << "nobody has crowned him yet";

    expectOwnsWhatTheServerSays();
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), court().block("TbIndicators")["Comprehensive"]);
    enter();
    passTime(600);    // the first sync
    EXPECT_EQ(eventsShown(), "Recharge, Welfare, Feast, Gazette, ") << "nothing has begun by itself";
    EXPECT_TRUE(calls("Vassals")) << "the countries on his way owe him tribute";
}

// Goes on from what the first hour left, with the campaign at 30101 and the ruler at level 3, so
// it cannot be played alone.
void NewRulerTest::playTheSecondHour() {
    for (const std::int64_t battle : {30102, 30103}) {
        pressAll("Throne Hall", {"Hasten", "OK", "Levy All"});
        winThrough(battle);
    }
    finish("Clear 5 levels");
    visit("Edicts");
    press("Daily");
    for (const char* task : {"Come to court", "Levy silver", "Levy grain", "Recruit soldiers"}) press(task, "Claim");
    for (const char* tier : {"20 Activeness", "40 Activeness", "80 Activeness"}) press(tier);
    for (int level = 4; level <= 5; level++) pressAll("Settings", {"Level Up"});
    finish("Rise to level 5");
    pressAll("Academy", {"Palace Examination", "Murong Qing"});
    passTime(3000);    // he introduces himself
    finish("Gather 7 ministers");
    visit("Edicts");
    look("new_ruler_after_two_hours");
    visit("Campaign");
    look("new_ruler_before_the_warlord");
    press("Challenge");
    EXPECT_TRUE(sees("Black Banner Khan"));
}
}

TEST_F(NewRulerTest, AnEmperorIsLedByEdictsFromASmallCourtIntoTheFeastAndOn) {
    playTheFirstHour("Emperor");
    playTheSecondHour();
}

// All that the first hour expects has to hold for both kinds of ruler, the names given to look()
// included.
TEST_F(NewRulerTest, AndSoIsAnEmpress) { playTheFirstHour("Empress"); }
