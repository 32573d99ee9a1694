/*
 * Tests video ads for rewards, from filling the pool to claiming the award. After login the module
 * creates ads from three sources, shows one that is ready, and reports to the server when it was
 * watched to its end. The watch record from login and from later answers decides the button's
 * status: watch, wait, claim, or finished for today. Other tests cover consent for open bidding
 * and an older way with a single ad. begin() has to follow any change of switches or hasAds that
 * the first filling should see.
 */
#include "modules/publisher/videoAds/VideoAdsMod.h"

#include "ClientTest.h"
#include "enum/VIDEO_ADS_OBJ_STATUS.h"
#include "enum/VIDEO_ADS_STATUS.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

#include <algorithm>
#include <map>

namespace {
using namespace VIDEO_ADS_STATUS;
using Texts = std::vector<std::string>;

// The publisher: ads are created on demand, and a shown one waits until the player closes it.
class VideoAdsModTest : public ClientTest {
protected:
    VideoAdsModTest() {
        switches().i18n.merge({{"SHOW_VIDEO_ADS", true}, {"USE_OPENBIDDING", false}});
        SdkManager& sdk = sdkManager();
        sdk.setUseOpenBidding = [](bool) {};
        sdk.doMonitor = [this](const Value& point) { points.push_back(point["trackId"].text()); };
        for (const auto& [source, publisher] :
            {std::pair{&sdk.facebookAd, "facebook"}, {&sdk.googleAd, "google"}, {&sdk.houseAd, "house"}})
            *source = {
                .create =
                    [this, name = publisher](const std::string& placement, Callback<Value, Value> created) {
                        placements.push_back(placement);
                        // The number runs on across the sources, so a name tells which ad was made
                        // when. It also goes up when hasAds is false and the module is given an
                        // empty value.
                        const std::string ad = name + std::to_string(++made);
                        ads[ad] = VIDEO_ADS_OBJ_STATUS::VALID;
                        created(hasAds ? ad : Value(), {});
                    },
                .getStatus = [this](const Value& ad) { return Value(ads[ad.text()]); },
                .show =
                    [this](const Value& ad, SdkManager::Answer closed) {
                        shown.push_back(ad.text());
                        // The closing callback is kept, and the test calls it with true for a
                        // video watched to its end or false for one left early.
                        close = closed;
                    },
                .destroy = [this](const Value& ad) { ads.erase(ad.text()); },
            };
    }

    // The last award lies years back, so no waiting time stands in the way, and the last check is
    // from the same day as the test clock.
    void begin(const char* watched = R"({"LastCheckWatchedTime":"2026-05-01 11:00:00","WatchAdvertisingTimes":0,
                                         "IsGetAdvertisingAward":0,"LastGetAwardTime":"2010-01-01 00:00:00"})") {
        login({{"WatchAdvertising", Value::parse(watched)}});
        videoAdsMod();
    }
    Texts names() const {
        Texts all;
        for (const auto& [name, status] : ads) all.push_back(name);
        return all;
    }

    bool hasAds = true;
    int made = 0;
    std::map<std::string, int> ads;
    Texts placements, shown, points;
    SdkManager::Answer close;
};
}

TEST_F(VideoAdsModTest, TheButtonTellsWhatThePlayerCanDo) {
    struct Case {
        const char *watched, *now;
        int status;
    };
    // Five watched videos are the day's number: with the award flag set it can be claimed, without
    // it the day is done. An award starts a wait of five minutes that still holds at 12:05:00 and
    // is over one second later. A last check on the day before makes the old count and award flag
    // void.
    for (auto [watched, now, status] : {
             Case{"{}", "2026-05-01 12:00:00", WATCH_VIDEO},
             Case{R"({"WatchAdvertisingTimes":5,"IsGetAdvertisingAward":1})", "2026-05-01 12:00:00", CAN_GET_AWARD},
             Case{R"({"WatchAdvertisingTimes":5})", "2026-05-01 12:00:00", GET_TODAY_ALL_AWARD},
             Case{R"({"LastGetAwardTime":"2026-05-01 12:00:00"})", "2026-05-01 12:05:00", WATCH_CD_TIME},
             Case{R"({"LastGetAwardTime":"2026-05-01 12:00:00"})", "2026-05-01 12:05:01", WATCH_VIDEO},
             Case{R"({"WatchAdvertisingTimes":5,"IsGetAdvertisingAward":1,
                      "LastCheckWatchedTime":"2026-04-30 23:59:59"})",
                 "2026-05-01 12:00:00", WATCH_VIDEO},
         }) {
        begin(watched);
        // The clock is moved after begin(), because the login sets a time too and the status is
        // worked out when it is asked for.
        setNow(now);
        EXPECT_EQ(videoAdsMod().getAdsStatus(), status) << watched;
    }
}

TEST_F(VideoAdsModTest, EachSourceKeepsItsNumberOfAdsReady) {
    Heard heard{"video_ads_init_complete", "video_ads_fill_complete"};
    switches().LANGUAGE = "th";
    begin();
    // The pool holds one ad of facebook, three of google and one of house, created in that order.
    EXPECT_EQ(names(), (Texts{"facebook1", "google2", "google3", "google4", "house5"}));
    EXPECT_EQ(placements.back(), "court_house_1");
    EXPECT_EQ(heard.take(), (Texts{"video_ads_init_complete", "video_ads_fill_complete"}));
    ads["google3"] = VIDEO_ADS_OBJ_STATUS::INVALID;
    // The invalid ad is destroyed and its own source makes the replacement, the sixth ad. The pool
    // was set up before, so the init event does not come again.
    videoAdsMod().checkAdsPool();
    EXPECT_EQ(names(), (Texts{"facebook1", "google2", "google4", "google6", "house5"}));
    EXPECT_EQ(heard.take(), Texts{"video_ads_fill_complete"});
    // With five videos watched the pool is not refilled, so the broken ad below brings no seventh.
    login({{"WatchAdvertising", {{"WatchAdvertisingTimes", 5}}}});
    ads["google6"] = VIDEO_ADS_OBJ_STATUS::INVALID;
    videoAdsMod().checkAdsPool();
    EXPECT_EQ(made, 6) << "nothing more to watch today";
}

TEST_F(VideoAdsModTest, AVideoWatchedToItsEndCounts) {
    begin();
    ads["facebook1"] = 0;
    videoAdsMod().showVideoAds();
    // A video closed early stays in the pool and counts for nothing, so the next call shows the
    // same ad again.
    close(false);
    videoAdsMod().showVideoAds();
    EXPECT_EQ(shown, (Texts{"google4", "google4"})) << "the first that is ready, the newest of its source";
    EXPECT_FALSE(ads.contains("facebook1")) << "it was not ready";
    // The clock moves while the video is open. The report carries 12:00:00, the time it was shown,
    // and not the minute later when it closed.
    setNow("2026-05-01 12:01:00");
    points.clear();
    close(true);
    EXPECT_FALSE(ads.contains("google4"));
    EXPECT_EQ(points, Texts{"event_127"});
    EXPECT_EQ(answer(16903, {{"Stat", 0}, {"IsGetAdvertisingAward", 1}, {"Other", 2}})["LastWatchTime"],
        "2026-05-01 12:00:00");
    EXPECT_EQ(videoAdsMod().getAdsStatus(), CAN_GET_AWARD);
    // The answer updates the watch record with the fields it knows; an unknown one is not taken
    // over.
    EXPECT_FALSE(videoAdsMod().getWatchAdsInfo("Other"));
}

TEST_F(VideoAdsModTest, WithoutAdsThePlayerIsTold) {
    hasAds = false;
    begin();
    EXPECT_EQ(videoAdsMod().getAdsStatus(), NO_ADS);
    hasAds = true;
    // This call finds the pool empty, tells the player and orders new ads. They arrive at once
    // here, so the next call can show one.
    videoAdsMod().showVideoAds();
    EXPECT_EQ(toasts().size(), 1u);
    videoAdsMod().showVideoAds();
    EXPECT_EQ(shown.size(), 1u) << "others were on their way";
}

TEST_F(VideoAdsModTest, AnAwardIsClaimedOnce) {
    begin(R"({"IsGetAdvertisingAward":1,"LastGetAwardTime":"2010-01-01 00:00:00"})");
    int awarded = 0;
    // The first answer is a refusal: its Info is shown and the callback does not run. The second
    // one is accepted and adds three of item 9, and its AwardStatus 2 brings the other message.
    // The award time equals the clock, so the wait begins.
    for (const int stat : {1, 0}) {
        videoAdsMod().getVideoAdsAward([&](const Value&) { ++awarded; });
        answer(16902, Value::parse(R"({"Stat":)" + std::to_string(stat) + R"(,"Info":"no","AwardStatus":2,
            "IsGetAdvertisingAward":0,"LastGetAwardTime":"2026-05-01 12:00:00","AwardList":[[101,9,3]]})"));
    }
    EXPECT_EQ(awarded, 1);
    EXPECT_EQ(itemMod().getItemNum(101, 9), 3);
    EXPECT_EQ(videoAdsMod().getAdsStatus(), WATCH_CD_TIME);
    EXPECT_EQ(toasts(), (Texts{"no", "The reward has expired."}));
}

TEST_F(VideoAdsModTest, SomeCountriesAskForConsentToPersonalAds) {
    switches().i18n.set("USE_OPENBIDDING", true);
    std::string country;
    bool accepts = false;
    std::vector<bool> restricted;
    SdkManager& sdk = sdkManager();
    sdk.getSelfIPArea = [&](const SdkManager::AreaQuery& query) {
        query.callBackFunc({{"data", {{"ip_info", {{"country_code", country}}}}}});
    };
    sdk.showOpenBiddingProtocol = [&](SdkManager::Answer answer) { answer({{"isAccept", accepts}}); };
    sdk.setRegulationsStatus = [&](bool isRestricted) { restricted.push_back(isRestricted); };
    begin();
    // With open bidding the pool is smaller: one ad of google and one of house.
    EXPECT_EQ(names(), (Texts{"google1", "house2"}));
    struct Case {
        const char* from;
        bool accepts;
        Texts told;
        bool isAgreed;
    };
    // A player in DE is asked, which adds event_143, and the answer becomes the saved status. One
    // in TH is not asked and counts as agreed although accepts is false. The SDK is told the
    // opposite of the agreement, as a restriction.
    for (const auto& [from, willAccept, told, isAgreed] :
        {Case{"DE", false, {"event_142", "event_143", "event_130"}, false},
            Case{"DE", true, {"event_142", "event_143", "event_130"}, true},
            Case{"TH", false, {"event_142", "event_130"}, true}}) {
        // Forgets the saved answer, as otherwise the second case would not be asked again.
        archiveMod().setAndSaveOpenbiddingProtocolStatus({});
        country = from, accepts = willAccept;
        points.clear();
        videoAdsMod().enterVideoAds({});
        answer(16901, {{"Stat", 0}});
        EXPECT_EQ(points, told) << from;
        EXPECT_EQ(archiveMod().getOpenbiddingProtocolStatus(), isAgreed) << from;
        EXPECT_EQ(restricted.back(), !isAgreed) << from;
    }
    // The agreement saved by the TH case is still there, so entering tells neither the start of
    // the check nor the question.
    points.clear();
    videoAdsMod().enterVideoAds({});
    answer(16901, {{"Stat", 0}});
    EXPECT_EQ(points, Texts{"event_130"}) << "nobody is asked twice";
}

TEST_F(VideoAdsModTest, TheOlderWayKeepsOneAdReady) {
    switches().i18n.set("OLD_ADS_FLAG", true);
    Callback<> ready;
    bool hasAd = false;
    // The callback is held back, which keeps the status at downloading until ready() is called.
    sdkManager().getAdStatus = [&](Callback<> told) { ready = told; };
    sdkManager().showAd = [&](Callback<> watched, Callback<> failed) { (hasAd ? watched : failed)(); };
    begin();
    EXPECT_EQ(videoAdsMod().getAdsStatus(), ADS_DOWNLOADING);
    ready();
    EXPECT_EQ(videoAdsMod().getAdsStatus(), WATCH_VIDEO);
    // No ad is there yet, so the failure callback runs and the player gets a message.
    videoAdsMod().showVideoAds();
    EXPECT_EQ(toasts().size(), 1u);
    hasAd = true;
    videoAdsMod().showVideoAds();
    // The watched ad is reported by the same action 16903 as in the newer way.
    answer(16903, {{"Stat", 0}});
}
