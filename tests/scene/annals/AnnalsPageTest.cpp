/*
 * Plays the hall of the annals, where saints and kings are worshipped and their honours claimed,
 * and the ascensions at which a saint is crowned. The tests look at the page, at the requests sent
 * and at the modules behind them, since robes, marks and push channels are not all visible in
 * words. Much depends on time: worship returns at midnight and a crowning comes when its countdown
 * has run out. The tests therefore move the clock and let the open page react.
 */
#include "WalkTest.h"
#include "configs/CfgManager.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/rewards/annals/AnnalsHonorMod.h"
#include "moveDeviceClock.h"
#include "net/PushMod.h"

using AnnalsPageTest = WalkTest;

TEST_F(AnnalsPageTest, SaintsAndKingsAreWorshippedAndHonoursClaimed) {
    visit("Annals");
    look("annals_saints");
    press("Empress Liang", "Worship");
    EXPECT_TRUE(same(sent(13511), R"({"ActivityType":2007,"SaintRid":2001})"));
    press("Empress Liang", "Ranking");
    EXPECT_TRUE(sees("Queen Sora"));
    back();
    press("Kings");
    look("annals_kings");
    press("King Arran", "Worship");
    press("King Arran", "Worship");
    // King Arran can be worshipped once, so the second press must not reach the court.
    EXPECT_EQ(timesSent(13503), 1);

    press("Merits");
    look("annals_merits");
    press("crowned king", "Claim");
    press("crowned saint", "Claim");
    EXPECT_EQ(sent(13508)["StageId"], 1);
    press("Honours");
    look("annals_honours");
    press("War Robe");
    look("annals_robe");
    EXPECT_TRUE(sees("1 200")) << "the robe stands before the gold";
    press("OK");
    // The robe has to be in the wardrobe at once, as nothing has been loaded anew since the claim.
    EXPECT_TRUE(itemMod().checkHasClothes(20));
    EXPECT_TRUE(same(sent(13514), R"({"StageId":1,"MedalAward":2})"));
    EXPECT_FALSE(sees("War Robe"));
    press("Wear Medal");
    EXPECT_TRUE(sees("Take Off Medal"));
    press("Antiques");
    look("annals_antiques");
    press("Golden Saddle", "Claim");
    press("OK");
    press("Put on Show");
    EXPECT_FALSE(sees("Coral Tree")) << "the player has none";
    press("Golden Saddle");
    press("OK");
    EXPECT_TRUE(same(sent(13519), R"({"AntiqueAdornList":[1]})"));
    look("annals_antique_shown");
    EXPECT_TRUE(sees("On show"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Annals");
}

// The page stays open over midnight, and nothing but the passing time tells it that a new day has
// begun.
TEST_F(AnnalsPageTest, WhoeverLooksAtTheHallAtMidnightCanWorshipAnew) {
    constexpr int toTheEvening = 43140;    // a minute before midnight
    moveDeviceClock(toTheEvening);
    visit("Annals");
    for (int day = 1; day <= 2; day++) {
        // The counter hides the method of the same name, hence this->. Of the two presses a day
        // only the first is sent, so the total equals the number of the day.
        for (int press = 1; press <= 2; press++) this->press("Empress Liang", "Worship");
        EXPECT_EQ(timesSent(13511), day);
        passTime(60000);
    }
    EXPECT_EQ(timesSent(13501), 2) << "once for each day";
}

TEST_F(AnnalsPageTest, AtAnAscensionThePlayerVotesGivesAndTakes) {
    visit("Annals");
    press("Ascensions");
    press("Saint of Naadam", "Enter");
    look("ascension");
    press("Bright Virtue", "Vote");
    EXPECT_TRUE(sees("276 votes"));
    press("Offerings");
    look("ascension_offerings");
    press("Worship");
    press("OK");
    EXPECT_EQ(sent(13535)["WorshipCfgId"], 1) << "the kind whose count is shown";
    press("Provide");
    press("Red Boxes");
    look("ascension_boxes");
    // This box is opened only to see who has had a share of it; the one with 5 left is the one to
    // take from.
    press("4 left");
    look("ascension_receivers");
    EXPECT_TRUE(sees("King Arran Level 24"));
    back();
    press("5 left", "Open");
    EXPECT_EQ(sent(18035)["RedBoxGuid"], "b2") << "the box that a push has brought";
    press("OK");
    EXPECT_FALSE(sees("5 left"));

    press("Voices");
    EXPECT_TRUE(sees("I came early to see the crown."));
    // Both lines carry the id of this ascension, 13530, which ties them to its channel. The first
    // is plain text; the second holds only the code of an emoticon, which must be shown as its
    // name.
    court().push(301,
        {{"Id", "m1"}, {"Channel", "cross_server"}, {"MessageId", 13530}, {"ClientMsgType", 1}, {"Name", "Queen Sora"},
            {"RoleGuid", 2006}, {"Text", "Long may she reign"}, {"Time", "2026-05-01 12:00:30.000000"}});
    court().push(301, {{"Id", "m2"}, {"Channel", "cross_server"}, {"MessageId", 13530}, {"ClientMsgType", 1},
                          {"Name", "Queen Sora"}, {"RoleGuid", 2006}, {"Text", "#101"}, {"Ext", {{"PayEmoticons", 1}}},
                          {"Time", "2026-05-01 12:00:31.000000"}});
    passTime(2500);
    EXPECT_TRUE(sees("Queen Sora Long may she reign"));
    press("Offerings");
    EXPECT_TRUE(sees("Long may she reign")) << "it flies across every tab";
    EXPECT_TRUE(sees("(Cup of Tea)"));
    picture("ascension_barrage");
    press("Voices");
    // The switch has to hold on the other tabs too, so the test goes back to the offerings to see
    // that the line is gone.
    press("Hide Flying Lines");
    press("Offerings");
    EXPECT_FALSE(sees("Long may she reign"));
    press("Voices");
    press("Show Flying Lines");
    press("Speak");
    type("Hail");
    press("Send");
    EXPECT_EQ(sent(18030)["MessageId"], 13530);
    EXPECT_TRUE(sees("Level 18 Hail"));
    back();

    EXPECT_TRUE(pushMod().joined().contains("13530"));
    back();
    // Leaving has to be told to the court and must also end the channel and the module's own
    // state, or lines of the ascension would still come in elsewhere.
    EXPECT_TRUE(same(sent(13537), R"({"ActivityId":13530,"ActivityType":2007})"));
    EXPECT_FALSE(pushMod().joined().contains("13530") || annalsAscendMod().getEnterAscendSceneStatus());
    visit("Chat");
    EXPECT_FALSE(sees("Reign")) << "what he said there now would be lost";
    expectOwnsWhatTheServerSays();
}

// Two ascensions are compared: in the first the player is only a voter and the votes settle the
// name of the reign, in the second he is the saint and chooses it himself.
TEST_F(AnnalsPageTest, ASaintNamesHisReignAndIsCrowned) {
    const auto enterAscension = [this](const char* of) {
        visit("Annals");
        press("Ascensions");
        press(of, "Enter");
    };
    enterAscension("Saint of Naadam");
    press("Lasting Peace", "Vote");
    EXPECT_TRUE(sees("Crowned in 00:01:00")) << "a vote brings the crowning nearer";
    // The vote has left one minute on the countdown, and 400 seconds are well beyond it.
    passTime(400000);
    press("OK");    // she is crowned
    EXPECT_TRUE(sees("321 votes Chosen")) << "the saint has left it to the realms";
    backToPalace();
    enterAscension("Saint of Island");
    EXPECT_TRUE(same(sent(13531), R"({"ActivityId":13540})"));
    // The choice belongs to the crowned saint alone, so it is offered only after the 61 seconds
    // below.
    EXPECT_FALSE(sees("Choose"));
    passTime(61000);
    press("OK");
    look("ascension_of_the_player");
    press("Lasting Peace", "Choose");
    EXPECT_TRUE(same(sent(13532), R"({"ActivityId":13540,"ReignCfgId":1})"));
    EXPECT_TRUE(sees("188 votes Chosen"));
    visit("Annals");
    EXPECT_TRUE(sees("Practice Saint of Island"));
    press("Merits");
    press("(2/2)", "Claim");
    press("Honours");
    press("Civil Robe");
    press("OK");
    press("(2/2)", "Claim");
    press("OK");
    EXPECT_TRUE(itemMod().checkHasClothes(13));
    press("Antiques");
    press("Coral Tree", "Claim");
}

TEST_F(AnnalsPageTest, TheMarkOfTheRobesGoesOutWithTheLastOfTheChosenLine) {
    // At this level two robes of the line can be claimed. After the first the mark must stay, and
    // only the second, (2/2), puts it out.
    court().block("TbRole").set("SaintMedalLv", 2);
    visit("Annals");
    press("Honours");
    press("War Robe");
    press("OK");
    EXPECT_TRUE(annalsHonorMod().getSaintSkinRed());
    press("(2/2)", "Claim");
    press("OK");
    EXPECT_TRUE(itemMod().checkHasClothes(21));
    EXPECT_FALSE(annalsHonorMod().getSaintSkinRed());
}

TEST_F(AnnalsPageTest, ASaintHearsTheStoryOnceAndIsFreeAfterwards) {
    // Lists count from one here, so this makes the player the saint of the first ascension.
    court().block("CrossSaintAscendActivity")["ActivityList"][1].set("SaintRid", 1001);
    // This has to be set before enter(), because the story starts on arrival.
    hasSeenInvitations = false;
    enter();
    passTime(600);
    EXPECT_TRUE(guideMod().isRunning());
    look("ascension_story");
    backToPalace();
    EXPECT_FALSE(guideMod().isRunning());
    // Asking for the story a second time must do nothing, or the player would be held up by it
    // again.
    annalsAscendMod().triggerAnnalsGuide();
    EXPECT_FALSE(guideMod().isRunning());
}

TEST_F(AnnalsPageTest, APosterTellsWhatItsWinnerBecomes) {
    visit("Cross-Server");
    press("Contest of the Realms");
    // The button's words are taken from the configuration, so the test does not depend on how they
    // are written.
    press(cfgManager().contents("ACTIVITY")["CROSS_ACTIVITY"]["WORDS"]["SAINTS"].text());
    look("poster_saint");
    EXPECT_TRUE(same(sent(13538), R"({"RelativeActivityId":9101,"ActivityType":1})"));
    EXPECT_TRUE(sees("Your rank: 4. Your score: 7,400."));
}
