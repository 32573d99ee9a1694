/*
 * Walks through the page of reward videos by its buttons and texts and counts request 16903, which
 * has to go out for a video watched to its end and not for one left early. The tests open the page
 * with visit() before they call watch(), which plays one video through.
 */
#include "WalkTest.h"
#include "engine/display/Stage.h"
#include "interceptRequests.h"
#include "scene/placeMap/Entrance.h"

namespace {
class VideoAdsPageTest : public WalkTest {
protected:
    // The first wait stops midway, while "6 s" is still on the screen. The second is longer than
    // those six seconds, so the video is over when this returns.
    void watch(const std::string& video) {
        press(video, "Watch");
        passTime(6500);
        EXPECT_TRUE(sees("6 s"));
        look("video_ads_pictures");
        passTime(7000);
    }
};
}

TEST_F(VideoAdsPageTest, WhoWatchesToTheEndIsRewardedAfterAPauseAgain) {
    visit("Reward Videos");
    look("video_ads");
    press("Video 1", "Watch");
    back();
    EXPECT_EQ(timesSent(16903), 0) << "he has left before the end";

    watch("Video 1");
    EXPECT_EQ(timesSent(16903), 1);
    EXPECT_TRUE(seesDot());
    press("Video 1", "Claim");
    EXPECT_TRUE(sees("Rewards"));
    back();
    press("Video 2", "Watch");
    EXPECT_EQ(lastToast(), "The next video can be watched in 00:01:00.");
    look("video_ads_pause");
    passTime(60000);
    watch("Video 2");
    EXPECT_EQ(timesSent(16903), 2);
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Reward Videos");
}

TEST_F(VideoAdsPageTest, AfterAWatchOfWhichTheServerNeverLearntThereIsAnotherVideo) {
    bool isLost = false;
    interceptRequests([&isLost](const auto& server, int action, const Value& fields, const Reply& answer) {
        // std::exchange returns the old value: the first 16903 finds false and is dropped without
        // an answer, and later ones find true and pass. Other actions do not reach the exchange.
        if (action != 16903 || std::exchange(isLost, true)) server(action, fields, answer);
    });
    visit("Reward Videos");
    watch("Video 1");
    EXPECT_FALSE(seesDot());
    press("Video 1", "Watch");
    EXPECT_EQ(lastToast(), "There is no video to watch for now. Please try again later.");
    watch("Video 1");
    EXPECT_TRUE(seesDot());
}

TEST_F(VideoAdsPageTest, ANewRulersFirstVideoIsRewarded) {
    court().account().remove("WatchAdvertising");    // nothing is on record yet
    visit("Reward Videos");
    watch("Video 1");
    press("Video 1", "Claim");
    expectOwnsWhatTheServerSays();
}

TEST_F(VideoAdsPageTest, WhereNoneCountsThereIsNoWayToThem) {
    for (const int limit : {5, 0}) {
        const Value row = {{"Id", 16903}, {"OnlyServer", 0}, {"EnvKey", "WatchAdvertisingTimes"}, {"EnvValue", limit}};
        court().tables()["ConfigEnvSet"].push(row);
        enter();
        for (const Entrance& entrance : allEntrances())
            if (entrance.name() == "Reward Videos") EXPECT_EQ(entrance.isThere(), limit > 0);
        // Taken out again, or the row with 5 would still be there when the one with 0 is tried.
        court().tables()["ConfigEnvSet"].removeIf([&](const Value&, const Value& other) { return other == row; });
    }
}
