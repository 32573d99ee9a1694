#include "WalkTest.h"
#include "engine/display/Stage.h"

namespace {
class VideoAdsPageTest : public WalkTest {
protected:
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
