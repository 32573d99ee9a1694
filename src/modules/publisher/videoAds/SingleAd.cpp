/*
 * Leaves the choice of ads to the publisher's SDK: the answer about its status ends the start, and
 * showAd either confirms the video or tells the player that there is none.
 */
#include "modules/publisher/videoAds/SingleAd.h"

#include "modules/Module.h"
#include "modules/session/data/DataMod.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"

void SingleAd::getFirstAds() {
    sdkManager().getAdStatus(life.whileAlive([this] {
        haveBegun();
        eventManager().dispatchEvent("video_ads_fill_complete");
    }));
}

void SingleAd::showVideoAds() {
    if (!getInitFlag()) return begin();
    // The time is taken now, since the confirmation runs later.
    auto confirm = [this, asked = secToDate(dataMod().getNowTime())] { confirmWatchVideo(asked); };
    sdkManager().showAd(life.whileAlive(confirm), [] { Module::toast("VIDEO_ADS", "NO_FILL_TIPS"); });
}
