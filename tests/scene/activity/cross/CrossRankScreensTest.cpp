/*
 * These walks lead a player from the palace through the cross-server hub to the poster,
 * leaderboard, awards and sign-up, with the practice court as the server. What the court holds is
 * changed directly, through values that refer to its own data, and the screens are checked by
 * their texts and pictures. Such changes belong before enter where the login has to bring them.
 * The last two tests repeat whole visits and undo what a visit has changed, so that nothing but a
 * leak can add up.
 */
#include "WalkTest.h"
#include "configs/CfgManager.h"
#include "engine/DeviceClock.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "scene/activity/cross/CrossActivityAwardsDialog.h"
#include "scene/activity/cross/CrossActivityPosterDialog.h"
#include "topLayer.h"
#include "ui/shown.h"
#include "ui/widgets/StackPopup.h"

namespace {
class CrossRankScreensTest : public WalkTest {
protected:
    // Hides the press of WalkTest, so a caller that needs the longer search has to name that
    // class, as pressInHub does.
    static void press(const std::string& text) {
        tapText(text);
        passTime(300);
    }
    void pressInHub(const std::string& event) {    // whose list is longer than the screen
        WalkTest::press(event);
        forgetRequests();
    }
    // The texts come from the tables and not from literals, so the way also works after a login in
    // another language.
    void openPoster() {
        press(cfgManager().contents("ENTRANCES")["CROSS_SET"].text());
        pressInHub(cfgManager().contents("ACTIVITY")["CROSS_ACTIVITY"]["NAME"][1].text());
    }
    static void pressAt(Point place) {
        tapAt(place.x, place.y);
        passTime(300);
    }
    static void backKey() { stackPopup().closeTopPopup(); }
    // Client and court each keep their own indicators. Both are set, so that the power the player
    // sees is the one the server ranks by.
    static void setPower(int power) {
        for (const Value& indicators : {roleMod().getIndicators(), court().block("TbIndicators")})
            indicators.set("Comprehensive", power);
    }
    // Returns the court's own record and no copy, so set and merge on it change what the server
    // sends.
    static Value ranking(int number) { return court().block("ShowCrossActivity")[number]; }

    static constexpr Point returnButton{1082, 46}, rulesButton{1000, 46}, awardRow{700, 198}, wideBoxClose{952, 62},
        awardBoxClose{980, 62}, prizeFigure{250, 330};
};

TEST_F(CrossRankScreensTest, ThePosterLeadsToTheLeaderboardAndTheAwards) {
    enter();
    picture("cross_main");
    openPoster();
    picture("cross_poster");
    EXPECT_TRUE(isShown("Empress Liang · S3 Golden Crane"));
    pressAt(prizeFigure);
    picture("cross_prize");
    EXPECT_TRUE(isShown("Politics"));
    backKey();
    press("Leaderboard");
    picture("cross_board_servers");
    // Checks the player's server here and the player's own rank further down, as the two rankings
    // share one board and are switched by its tabs.
    EXPECT_TRUE(isShown("My Server's Rank: 2"));
    press("Full Rankings");
    picture("cross_all_servers");
    EXPECT_EQ(timesShown("S6 Lotus Lake"), 2);    // on the board, and in the list above it
    backKey();
    press("Monarchs");
    picture("cross_board_players");
    EXPECT_TRUE(isShown("My Rank: 4"));
    EXPECT_FALSE(isShown("Lord Haru"));
    EXPECT_EQ(timesShown("S3 Golden Crane"), 2);    // of the leader, and among the servers
    press("Full Rankings");
    EXPECT_TRUE(search([&] { return isShown("Lord Haru"); }));    // further down
    backKey();
    press("Awards");
    picture("cross_rank_awards");
    backKey();

    // Listens from here on, so that only the way back from the leaderboard to the poster is
    // counted.
    Heard heard{"update_cross_activity_red"};
    pressAt(returnButton);
    EXPECT_EQ(heard.take().size(), 1u);
    // Leaves the poster once by its button and once by the back key; both must end in the hub. The
    // plus signs turn the lambdas into function pointers, since a braced list needs elements of
    // one type.
    for (const auto& leave : {+[] { pressAt(returnButton); }, +[] { backKey(); }}) {
        leave();
        EXPECT_TRUE(isShown("Contest of the Realms"));
        EXPECT_FALSE(isShown("Leaderboard"));
        pressInHub(cfgManager().contents("ACTIVITY")["CROSS_ACTIVITY"]["NAME"][1].text());
        EXPECT_TRUE(isShown("Leaderboard"));
    }
}

TEST_F(CrossRankScreensTest, ThePosterSpeaksOtherLanguages) {
    for (const auto& [language, name] :
        {std::pair{"th-la", "ศึกชิงแผ่นดิน"}, {"vi-vn", "Tranh Bá Thiên Hạ"}, {"ru-ru", "Турнир держав"}}) {
        enter(language);
        openPoster();
        picture(std::string("cross_poster_") + language);
        EXPECT_TRUE(isShown(name));
    }
}

TEST_F(CrossRankScreensTest, AnEndedRankingPaysItsAwardOnce) {
    // The end time and the claim are set before enter, so that the login already finds an ended
    // ranking with a personal award waiting, status 1, and none for the server.
    ranking(1).set("EndTime", "2026-05-01 11:00:00");
    court().state("CrossRank").make("Claims").set(9101, {{"Personal", 1}, {"Server", 0}});
    enter();
    const std::int64_t gold = court().count(203, 0);
    openPoster();
    pressAt(awardRow);
    press("Claim");
    // Compares with the amount before the claim, so the test does not depend on what the player
    // owns at the start.
    EXPECT_EQ(court().count(203, 0), gold + 1000);
    EXPECT_FALSE(crossRankMod().hasAwardToClaim());
}

TEST_F(CrossRankScreensTest, TheReminderLeadsToTheSignUpWhichRecordsThePower) {
    enter();
    // Lowers the flag so that the reminder may appear once the player is back on the main screen.
    crossRankMod().setShowEquipmentSignBoxFlag(false);
    sceneManager().goTo("scene.placeMap.placeMapScene");
    passTime(11000);    // it waits until the player is about nothing else
    picture("cross_reminder");
    press("Go to Event");
    picture("cross_sign_up");
    EXPECT_TRUE(isShown("You haven't signed up yet."));
    press("Sign Up");
    picture("cross_signed_up");
    EXPECT_TRUE(isShown("Rank 6"));
    // A tap beside the result closes it and uncovers the sign-up below.
    pressAt({40, 40});
    EXPECT_TRUE(std::ranges::any_of(shownTexts(), [](const std::string& text) { return text.starts_with("00:0"); }))
        << "it ends at once for who has signed up, and says so";
    press("Update Power");
    EXPECT_EQ(toasts().back(), "Your national power has not grown since you signed up.");
    passTime(2500);

    // Only now has the power grown, so this update is accepted where the one before was refused.
    // It lifts the player from rank 6 to rank 3.
    setPower(70000);
    press("Update Power");
    picture("cross_power_updated");
    backKey();
    EXPECT_TRUE(isShown("My Rank: 3"));
    press("Show all");
    picture("cross_power_detail");
    EXPECT_TRUE(isShown("Power: 70,000"));
}

TEST_F(CrossRankScreensTest, TheAwardSwitchShowsOneRankingAtATime) {
    enter();
    openPoster();
    const auto awards = openView<CrossActivityAwardsDialog>(2);
    passTime(300);
    // Keeps the texts of the first ranking: the other tab must show different ones, and select
    // without a number must bring back as many.
    const auto ofServers = shownTexts();
    press("Monarchs");
    picture("cross_award_switch");
    EXPECT_NE(shownTexts(), ofServers);
    awards->select();
    EXPECT_EQ(shownTexts().size(), ofServers.size());
    backKey();
    EXPECT_TRUE(awards->isOpen());
}

TEST_F(CrossRankScreensTest, PosterLeaderboardAndAwardsLeaveNothingBehind) {
    enter();
    // The capture reads the clock once, and the replaced function then returns that same second on
    // each call.
    process<DeviceClock>().seconds = [now = deviceSeconds()] { return now; };    // else others come with their news
    expectNothingLeft([this] {
        openPoster();
        pressAt(prizeFigure);
        backKey();
        press("Leaderboard");
        press("Monarchs");
        press("Full Rankings");
        pressAt(wideBoxClose);
        press("All Prizes");
        press("Servers");
        pressAt(awardBoxClose);
        pressAt(rulesButton);
        backKey();
        pressAt(returnButton);
        pressAt(awardRow);
        pressAt(awardBoxClose);
        pressAt(returnButton);
        backKey();
        ASSERT_FALSE(isShown("Contest of the Realms"));
        sceneManager().goTo("scene.placeMap.placeMapScene");    // whose tips come and go
    });
}

TEST_F(CrossRankScreensTest, ReminderAndSignUpLeaveNothingBehind) {
    enter();
    // A copy is needed here, since the record itself changes with each sign-up and would no longer
    // hold the state before it.
    const Value asAtFirst = ranking(2).copy();
    expectNothingLeft([&, this] {
        // Each visit has to begin unsigned and with a power of 40000. Otherwise there would be no
        // sign-up to make from the second visit on, and the rise to 70000 would be no growth.
        ranking(2).merge(asAtFirst);
        setPower(40000);
        crossRankMod().setShowEquipmentSignBoxFlag(false);
        createEquipmentJoinTipsBox();
        passTime(300);
        press("Go to Event");
        press("Sign Up");
        pressAt({40, 40});
        press("Show all");
        pressAt(wideBoxClose);
        pressAt(returnButton);
        pressInHub("Battle of Treasures");
        setPower(70000);
        press("Update Power");
        ASSERT_TRUE(isShown("Power Updated"));
        backKey();
        pressAt(returnButton);
        backKey();
        ASSERT_FALSE(isShown("Sign-up Rankings"));
    });
}
}
