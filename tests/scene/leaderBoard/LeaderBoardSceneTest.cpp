/*
 * Opens the leaderboards from the map and checks places, worship and the change between boards.
 * Here texts are tapped directly, so each tap is followed by passTime() to let answers and
 * movements finish. Interceptors placed between client and court hold back, refuse or delay an
 * answer, which shows how the page behaves while it waits. Worship is allowed once a day on a
 * board, so several tests move the device clock past midnight.
 */
#include "PracticeTest.h"
#include "configs/CfgManager.h"
#include "interceptRequests.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "moveDeviceClock.h"
#include "scene/SceneManager.h"
#include "tools/time.h"
#include "ui/shown.h"
#include "ui/widgets/StackPopup.h"

namespace {
class LeaderBoardSceneTest : public PracticeTest {
protected:
    // The name of the entrance is read from the loaded texts, so this works in each language. The
    // player must be on the map, as the entrance is tapped there.
    static void open() {
        tapText(cfgManager().contents("ENTRANCES")["LEADERBOARD"].text());
        passTime(200);
    }
};
}

TEST_F(LeaderBoardSceneTest, FlingsReachTheLastPlaceAndTabsTheOtherBoards) {
    enter();
    // Board 4 is left with nothing but an unranked player before the page opens. It is the Drill
    // Ground, which has to show both of its empty texts.
    court().state("Rankings").set(4, {{"Rank", 0}});
    open();
    EXPECT_TRUE(isShown("66,643") && isShown("19"));
    EXPECT_FALSE(isShown("33"));
    // Each fling moves 300 upwards and gets a second and a half to come to rest. The last place
    // appears and the first must have left the view.
    for (int fling = 0; fling < 3; fling++) {
        drag({700, 480}, {700, 180});
        passTime(1500);
    }
    EXPECT_TRUE(isShown("33"));
    EXPECT_FALSE(isShown("66,643"));

    tapText("Campaign");
    passTime(200);
    EXPECT_TRUE(isShown("412"));
    tapText("Drill Ground");
    passTime(200);
    EXPECT_TRUE(isShown("Nobody is ranked yet.") && isShown("Not ranked yet"));
}

TEST_F(LeaderBoardSceneTest, TheLeadersAreWorshippedOnceAndAllServersCompared) {
    enter();
    open();
    const std::int64_t gold = court().count(203, 0);
    tapText("Worship");
    passTime(500);
    EXPECT_EQ(court().count(203, 0), gold + 10);
    // The court's count and the client's are checked apart: the first shows that the award was
    // given, the second that the answer was taken in.
    EXPECT_EQ(roleMod().getResource("Golds"), gold + 10);
    stackPopup().closeTopPopup();
    passTime(500);
    EXPECT_FALSE(isShown("Worship"));
    tapText("All Servers");
    passTime(200);
    EXPECT_TRUE(isShown("66,643"));
    picture("leaderboard_servers");
}

TEST_F(LeaderBoardSceneTest, TheAnswerToAWorshipIsWaitedFor) {
    enter();
    open();
    constexpr int worship = 11602;
    std::vector<Reply> waiting;
    // It is set only after the board has loaded, because it passes nothing on to the court. A
    // worship is kept unanswered, so the second tap meets one that is still under way and must
    // send no other.
    interceptRequests([&](const auto&, int action, const Value&, const Reply& answer) {
        if (action == worship) waiting.push_back(answer);
    });
    for (int tap = 0; tap < 2; tap++) {
        tapText("Worship");
        passTime(500);
    }
    EXPECT_EQ(waiting.size(), 1u);
}

TEST_F(LeaderBoardSceneTest, WhoeverLooksAtMidnightCanWorshipOnceMore) {
    enter();
    moveDeviceClock(43170);    // half a minute before midnight
    open();
    tapText("Worship");
    passTime(500);
    stackPopup().closeTopPopup();
    passTime(500);
    EXPECT_FALSE(isShown("Worship"));
    // Midnight passes while the page stays open, so the button has to return without a new visit.
    passTime(31000);
    EXPECT_TRUE(isShown("Worship"));
}

TEST_F(LeaderBoardSceneTest, ABoardThatDidNotComeCanBeAskedForAgain) {
    enter();
    Value refusal = Court::refusal("The server is busy.");
    // The refusal is captured by reference, so emptying it further down lets requests through
    // again without another interceptor. Each answer gets its own copy, which keeps the original
    // whole for the next request.
    interceptRequests([&](const auto& server, int action, const Value& fields, const Reply& answer) {
        if (refusal && (action == 11601 || action == 11310)) answer(refusal.copy());
        else server(action, fields, answer);
    });
    open();
    passTime(600);
    EXPECT_TRUE(isShown("This could not be loaded."));
    picture("leaderboard_failed");
    refusal = {};
    tapText("Try Again");
    passTime(600);
    EXPECT_TRUE(isShown("Your place"));
    EXPECT_FALSE(isShown("This could not be loaded."));
}

TEST_F(LeaderBoardSceneTest, NothingOfItIsLeft) {
    enter();
    // The steps are run by the check itself, so they have to end where they began, on the map with
    // the popup closed.
    expectNothingLeft([] {
        open();
        ASSERT_TRUE(isShown("Your place"));
        stackPopup().closeTopPopup();
        ASSERT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
        passTime(300);    // the next tap is no second half
    });
}

TEST_F(LeaderBoardSceneTest, ItSpeaksThePlayersLanguage) {
    for (const auto& [language, title] :
        {std::pair{"en", "Leaders"}, {"th-la", "กระดานอันดับ"}, {"vi-vn", "Bảng xếp hạng"}}) {
        // A new login in the given language comes first, since open() looks for the entrance by
        // its translated name.
        enter(language);
        open();
        EXPECT_TRUE(isShown(title));
        picture(std::string("leaderboard_") + language);
    }
}

TEST_F(LeaderBoardSceneTest, RankingsAcrossServersHaveTheirOwnWorship) {
    enter();
    open();
    std::int64_t gold = court().count(203, 0);
    for (const auto& [board, leader] : {std::pair{"All Servers", "91,240"}, {"Artifacts", "9,120"},
             {"Sea Trade", "3.Spice Cape(1)"}, {"Season", "1,500"}}) {
        SCOPED_TRACE(board);
        tapText(board);
        passTime(200);
        EXPECT_TRUE(isShown(leader));
        picture(std::string("leaderboard_") + board);
        tapText("Worship");
        passTime(500);
        // The expected sum grows within the comparison, by 10 for each board, so the four worships
        // have to pay 40 in all.
        EXPECT_EQ(roleMod().getResource("Golds"), gold += 10);
        stackPopup().closeTopPopup();
        passTime(500);
        EXPECT_FALSE(isShown("Worship"));
    }
    // The first board is visited again after the others, so its own worship must have been
    // remembered and not only that of the board last shown.
    tapText("All Servers");
    passTime(200);
    EXPECT_FALSE(isShown("Worship")) << "the kept board knows of it";

    moveDeviceClock(oneDay);
    tapText("Season");
    passTime(200);
    EXPECT_TRUE(isShown("Worship")) << "once a day";
}

TEST_F(LeaderBoardSceneTest, ALateAnswerToYesterdaysWorshipLeavesThatOfToday) {
    enter();
    open();
    constexpr int worship = 11602;
    Callback<> arrive;
    // The court handles the worship at once, and only its answer is held back. The reply is copied
    // and the receiver captured by value, because both are used long after this call has returned.
    interceptRequests([&](const auto& server, int action, const Value& fields, const Reply& answer) {
        if (action != worship) return server(action, fields, answer);
        server(action, fields,
            [&, answer](const Value& reply) { arrive = [answer, told = reply.copy()] { answer(told); }; });
    });
    tapText("Worship");
    passTime(200);
    moveDeviceClock(oneDay);
    // Moving the clock is not enough: the client has to hear of the new day before the old answer
    // arrives.
    updateTaskMod().compulsorySyncGameData(syncReply::state);    // tells the time
    passTime(1500);
    arrive();
    // Going to another board and back has the first one drawn again. Had the late answer been
    // counted for today, the button would be missing.
    tapText("Campaign");
    passTime(200);
    tapText("National Power");
    passTime(200);
    EXPECT_TRUE(isShown("Worship"));
}
