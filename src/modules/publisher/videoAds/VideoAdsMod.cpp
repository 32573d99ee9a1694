/*
 * Keeps the server's record of watched videos and awards, and works out from it what the button
 * shows. init lays down a complete record and begin starts the ads; after that the replies to
 * entering, watching and collecting renew the record. Entering replaces it whole, while update
 * changes only the fields it already has. getAdsStatus reads it through getWatchAdsInfo, which
 * first clears the count of an earlier day.
 */
#include "modules/publisher/videoAds/VideoAdsMod.h"

#include "enum/VIDEO_ADS_STATUS.h"
#include "modules/player/item/ItemMod.h"
#include "modules/publisher/videoAds/AdPools.h"
#include "modules/publisher/videoAds/SingleAd.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// These names also decide what update can take over, since it looks up only fields that the record
// has. The early date makes the pause long past: it ends five minutes into 2010.
Value noneWatched() {
    return {{"WatchAdvertisingTimes", 0}, {"IsGetAdvertisingAward", 0}, {"LastGetAwardTime", "2010-01-01 00:00:00"}};
}

// The server leaves out what is empty, but later replies only change what is on record.
Value wholeRecord(const Value& told) {
    const Value record = noneWatched();
    record.merge(tableOr(told));
    return record;
}
}

VideoAdsMod& videoAdsMod() {
    if (switches().i18n["OLD_ADS_FLAG"]) return module<SingleAd>();
    return module<AdPools>();
}

void VideoAdsMod::init() {
    watched = wholeRecord(dataMod().getRoleData("WatchAdvertising"));
    begin();
}

void VideoAdsMod::begin() {
    // With the switch off the start stays at `none`, so a later call can still begin.
    if (!switches().i18n["SHOW_VIDEO_ADS"] || start != Start::none) return;
    // Set before the ads are fetched, because getFirstAds may finish at once and its `done` must
    // not be overwritten.
    start = Start::running;
    getFirstAds();
}

void VideoAdsMod::requestEntry(Callback<> noted, Reply entered) {
    send(16901, {}, [=, this](const Value& reply) {
        // The record is renewed before anyone hears of the reply, so listeners and `entered` read
        // the new state. begin comes last and does nothing if the ads have been started.
        watched = wholeRecord(reply);
        noted();
        eventManager().dispatchEvent("video_ads_get_ads_data", reply);
        entered(reply);
        begin();
    });
}

void VideoAdsMod::getVideoAdsAward(Reply awarded) {
    constexpr int isExpired = 2;
    send(16902, {}, [=, this](const Value& reply) {
        // The awards are booked before the callback and the event, which may already show them.
        if (const Value awards = reply["AwardList"]) itemMod().saveAwardList(awards);
        update(reply);
        if (reply["AwardStatus"] == isExpired) toast("VIDEO_ADS", "AWARD_TIME_OUT_TIPS");
        awarded(reply);
        eventManager().dispatchEvent("video_ads_get_ads_award", reply);
    });
}

void VideoAdsMod::confirmWatchVideo(const std::string& asked, Reply confirmed) {
    send(16903, {{"LastWatchTime", asked}}, [=, this](const Value& reply) {
        update(reply);
        confirmed(reply);
        eventManager().dispatchEvent("video_ads_cofirm_watch", reply);
    });
}

void VideoAdsMod::update(const Value& reply) {
    // A reply that brings only WatchAdvertisingTimes 3 leaves the other fields as they were. A 0
    // is a value and is taken over; only a missing field is skipped.
    for (auto [name, value] : watched.fields())
        if (const Value newer = reply[name]; !newer.isNone()) watched.set(name, newer);
}

Value VideoAdsMod::getWatchAdsInfo(Key name) const {
    const Value checked = watched["LastCheckWatchedTime"];
    // Reading clears a record that was last checked on another day, so callers need no test of the
    // date. Without a check date the record stays.
    if (checked && !checkDateToday(checked)) watched.merge(noneWatched());
    return watched[name];
}

bool VideoAdsMod::checkDateToday(const Value& date) const { return isToday(date); }

std::int64_t VideoAdsMod::getDailyLimit() const {
    constexpr std::int64_t usual = 5;
    return dataMod().getEnvCfg("WatchAdvertisingTimes").integer(usual);
}

std::int64_t VideoAdsMod::getPauseEnd() const {
    constexpr std::int64_t usualPause = 300;
    return dateToSec(getWatchAdsInfo("LastGetAwardTime")) +
           dataMod().getEnvCfg("WatchAdvertisingCD").integer(usualPause);
}

int VideoAdsMod::getAdsStatus() const {
    // The order decides. An award still to be collected comes before the daily limit, so a player
    // with 5 of 5 watched can fetch the last one.
    if (getWatchAdsInfo("IsGetAdvertisingAward") == 1) return VIDEO_ADS_STATUS::CAN_GET_AWARD;
    if (getWatchAdsInfo("WatchAdvertisingTimes").integer() >= getDailyLimit())
        return VIDEO_ADS_STATUS::GET_TODAY_ALL_AWARD;
    // The last second of the pause still belongs to it: with an end at 1300, a video can be
    // watched from 1301.
    if (getPauseEnd() >= dataMod().getNowTime()) return VIDEO_ADS_STATUS::WATCH_CD_TIME;
    if (getDownloadingFlag()) return VIDEO_ADS_STATUS::ADS_DOWNLOADING;
    return getInitFlag() && hasAds() ? VIDEO_ADS_STATUS::WATCH_VIDEO : VIDEO_ADS_STATUS::NO_ADS;
}

Value VideoAdsMod::getAwardListWithWatchTimes(int times) const {
    return findRecord(dataMod().getTcData("TcWatchAdvertisingAward"), {{"WatchTimes", times}})["AwardList"];
}

void VideoAdsMod::sendEnterBtnShowBried() { monitor("event_129", "广告入口显示"); }

void VideoAdsMod::monitor(const char* id, const char* name, const Value& more) {
    sdkManager().doMonitor({{"trackId", id}, {"trackName", name}, {"isRepeat", true}, {"extData", more}});
}
