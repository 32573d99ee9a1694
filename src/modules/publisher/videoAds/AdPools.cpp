/*
 * Keeps a small stock of ads from several sources and shows one when the player asks. checkAdsPool
 * drops invalid ads, counts what is missing and orders it; each answer lowers `waiting`, and the
 * last one calls complete. showVideoAds takes the first valid ad in the order of the sources, and
 * show confirms a watched video to the server and gives the ad back. `isFilling` keeps a second
 * filling from starting while the first still counts its answers in `waiting`.
 */
#include "modules/publisher/videoAds/AdPools.h"

#include "configs/CfgManager.h"
#include "enum/VIDEO_ADS_OBJ_STATUS.h"
#include "enum/VIDEO_ADS_STATUS.h"
#include "enum/VIDEO_ADS_TYPE.h"
#include "modules/Module.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "tools/random.h"
#include "tools/text.h"
#include "tools/time.h"

#include <algorithm>

namespace {
struct Source {
    int type;
    SdkManager::AdSource SdkManager::*sdk;
    int buryEventType;
    // With bidding the Facebook pool stays empty and Google's needs one ad instead of three.
    int loaded, loadedWithBidding;    // how many ads the pool holds
};
// In the order in which the pools are filled and searched
constexpr std::array<Source, 3> sources{{
    {.type = VIDEO_ADS_TYPE::FACEBOOK,
        .sdk = &SdkManager::facebookAd,
        .buryEventType = 1,
        .loaded = 1,
        .loadedWithBidding = 0},
    {.type = VIDEO_ADS_TYPE::GOOGLE,
        .sdk = &SdkManager::googleAd,
        .buryEventType = 1,
        .loaded = 3,
        .loadedWithBidding = 1},
    {.type = VIDEO_ADS_TYPE::HOUSE,
        .sdk = &SdkManager::houseAd,
        .buryEventType = 2,
        .loaded = 1,
        .loadedWithBidding = 1},
}};

const SdkManager::AdSource& sdkOf(std::size_t source) { return sdkManager().*sources[source].sdk; }

// How many numbered house ads the language has. placementOf draws one of them for `{adsIndex}`, so
// "en" gets 1 or 2.
int houseAdVariants() {
    static constexpr std::array two{"zh-cn", "zh-tw", "it-it", "tr-tr", "en", "es-es", "pt-pt", "ja-jp", "ko-kr",
        "th-la", "id-id", "ms-my", "de-de", "fr-fr", "vi-vn"};
    const std::string& language = switches().LANGUAGE;
    return language == "ru-ru" ? 3 : std::ranges::count(two, language) > 0 ? 2 : 1;
}

std::string placementOf(int type) {
    const Value apps = cfgManager()["adsPlacementConfig"];
    const Value placement = apps[loginMod().getData("appid").text()][loginMod().getData("retailId").text()][type];
    if (type != VIDEO_ADS_TYPE::HOUSE) return placement.text();
    return extraStringGsub(placement.text(), {{"{adsIndex}", randomNumber(1, houseAdVariants())}});
}
}

// init may still turn the switch off. The pool sizes keep to the value read here.
AdPools::AdPools() : isBidding(switches().i18n["USE_OPENBIDDING"]) {}

void AdPools::init() {
    const Value& edition = switches().i18n;
    // Where the SDK has no such call, the switch goes off, and with it the question of consent.
    // This comes before VideoAdsMod::init, which may start the first filling.
    if (sdkManager().setUseOpenBidding) sdkManager().setUseOpenBidding(bool(edition["USE_OPENBIDDING"]));
    else edition.set("USE_OPENBIDDING", false);
    VideoAdsMod::init();
}

void AdPools::enterVideoAds(Reply entered) {
    // Consent is settled first; the request to the server follows only when checkShowAdsProtocol
    // goes on.
    checkShowAdsProtocol(
        life.whileAlive([=, this] { requestEntry([] { monitor("event_130", "广告入口点击"); }, entered); }));
}

bool AdPools::hasAds() const {
    return std::ranges::any_of(pools, [](const Pool& pool) { return !pool.empty(); });
}

int AdPools::missing(std::size_t source) const {
    // A source whose SDK cannot create ads lacks nothing, or `waiting` would count answers that
    // cannot come. Otherwise Google without bidding, holding 1 of 3, lacks 2.
    if (!sdkOf(source).create) return 0;
    const int wanted = isBidding ? sources[source].loadedWithBidding : sources[source].loaded;
    return std::max(0, wanted - int(pools[source].size()));
}

void AdPools::checkAdsPool() {
    if (isFilling) return;    // which completes the first filling as well
    // Nothing more can be watched today, so no ads are ordered. complete still runs, because
    // listeners wait for its event.
    if (getAdsStatus() == VIDEO_ADS_STATUS::GET_TODAY_ALL_AWARD) return complete();
    isFilling = true;
    std::array<int, sources.size()> counts;
    waiting = 0;
    for (std::size_t source = 0; source < sources.size(); ++source) {
        // Walks over a copy, newest first, because destroy erases from the pool itself.
        for (const AdPtr& ad : Pool(pools[source].rbegin(), pools[source].rend()))
            if (sdkOf(source).getStatus(ad->ref) == VIDEO_ADS_OBJ_STATUS::INVALID) destroy(ad);
        // All counts are added up before the first create. If an answer came at once while the sum
        // was still growing, `waiting` could reach 0 too early. Empty pools without bidding give 1
        // + 3 + 1 = 5 if all three sources can create.
        waiting += counts[source] = missing(source);
    }
    if (waiting == 0) return complete();
    for (std::size_t source = 0; source < sources.size(); ++source)
        if (counts[source] > 0) create(source, counts[source]);
}

void AdPools::create(std::size_t source, int count) {
    const std::string placement = placementOf(sources[source].type);
    auto created = [=, this](const Value& ref, const Value& debug) {
        monitor("event_128", " 监控变现广告创建", {{"ad_debug_reserve", debug}, {"ad_id", ref}});
        // A failed creation brings no reference and adds no ad, but it counts as an answer below,
        // or the filling would not end.
        if (ref) pools[source].push_back(std::make_shared<Ad>(Ad{source, ref}));
        hasHadAds = hasHadAds || ref;
        if (--waiting == 0) complete();
    };
    for (int made = 0; made < count; ++made) sdkOf(source).create(placement, life.whileAlive(created));
}

void AdPools::complete() {
    // Cleared before the events, so a listener can start the next filling. The flag tested next is
    // set only until the first filling ends, so the start is announced once.
    isFilling = false;
    if (getDownloadingFlag()) {
        haveBegun();
        eventManager().dispatchEvent("video_ads_init_complete");
    }
    eventManager().dispatchEvent("video_ads_fill_complete");
}

void AdPools::showVideoAds() {
    // While the first filling runs, begin does nothing, and the player gets neither a video nor a
    // message.
    if (!getInitFlag()) return begin();
    const std::string asked = secToDate(dataMod().getNowTime());
    if (const AdPtr ad = takeReady()) return show(ad, asked);
    checkAdsPool();
    Module::toast("VIDEO_ADS", "NO_FILL_TIPS");
}

// What is not ready when it is wanted makes room for another.
AdPools::AdPtr AdPools::takeReady() {
    for (std::size_t source = 0; source < sources.size(); ++source)
        for (const AdPtr& ad : Pool(pools[source].rbegin(), pools[source].rend())) {
            // The ad stays in its pool while it is shown; show removes it once it has been
            // watched.
            if (sdkOf(source).getStatus(ad->ref) == VIDEO_ADS_OBJ_STATUS::VALID) return ad;
            destroy(ad);
        }
    return {};
}

void AdPools::show(const AdPtr& ad, const std::string& asked) {
    const Value details = {
        {"type", sources[ad->source].buryEventType}, {"role_id", roleMod().getRid()}, {"ad_id", ad->ref}};
    monitor("event_96", "开始播放广告视频", details);
    sdkOf(ad->source).show(ad->ref, life.whileAlive([=, this](const Value& isWatched) {
        // A video that was broken off is not confirmed, and its ad is kept.
        if (isWatched != Value(true)) return;
        monitor("event_127", "观看完激励广告", details);
        confirmWatchVideo(asked);
        destroy(ad);
    }));
}

void AdPools::destroy(const AdPtr& ad) {
    // Only the call that finds the ad in its pool passes it on, so the SDK destroys it once even
    // if destroy is called again.
    if (std::erase(pools[ad->source], ad) > 0) sdkOf(ad->source).destroy(ad->ref);
}
