// Videos that the player may watch for awards, a few times a day.
#include "enum/VIDEO_ADS_STATUS.h"
#include "modules/publisher/videoAds/VideoAdsMod.h"
#include "scene/page/boxes.h"
#include "scene/placeMap/Entrance.h"

#include <algorithm>

using namespace page;
using namespace VIDEO_ADS_STATUS;

namespace {
// Bounds both the number of rows and the count of videos seen, whatever the server sends.
constexpr std::int64_t mostRows = 50;
constexpr const char* videoScene = "scene.videoAds.videoAdsScene";

std::string text(Key key, const Value& values = {}) { return words("VIDEO_ADS", key, values); }
VideoAdsMod& videos() { return videoAdsMod(); }
bool isAwardWaiting() { return videos().getAdsStatus() == CAN_GET_AWARD; }

// Only the pause between two videos refuses; in any other state the text is empty and the button
// can be used.
std::string whyNotYet() {
    const bool isPause = videos().getAdsStatus() == WATCH_CD_TIME;
    return isPause ? text("NEXT_IN", {{"{time}", timeLeft(videos().getPauseEnd())}}) : "";
}

// With 3 videos seen and an award waiting, rows 1 and 2 are done, row 3 offers the claim and row 4
// has no button yet. Once it is claimed, row 3 is done too and row 4 offers the next video. So an
// award must be collected before watching goes on.
Row videoRow(int number) {
    const int seen = int(videos().getWatchAdsInfo("WatchAdvertisingTimes").within(0, mostRows));
    const bool isWaiting = isAwardWaiting();
    Row row{.icon = Icon::picture("glyph_video"),
        .title = text("VIDEO", {{"{num}", number}}),
        .awards = videos().getAwardListWithWatchTimes(number),
        .isDone = number < seen || (number == seen && !isWaiting)};
    if (number == seen && isWaiting)
        row.actions = {claimButton([](const Done& done) { videos().getVideoAdsAward(withAwardBox(done)); })};
    if (number == seen + 1 && !isWaiting)
        row.actions = {{.label = text("WATCH"), .run = [] { videos().showVideoAds(); }, .refusal = whyNotYet()}};
    return row;
}

void showVideos(Sheet& sheet) {
    if (videos().getAdsStatus() == WATCH_CD_TIME) sheet.countdown(text("NEXT_VIDEO"), videos().getPauseEnd());
    // The limit is cut to mostRows before it becomes an int, so a huge value can't overflow.
    sheet.numberedRows(int(std::min(videos().getDailyLimit(), mostRows)), videoRow);
}

// The pool is checked after entering and again after each confirmed watching; the page is redrawn
// when a video has been loaded.
Page videoPage() {
    const auto getNext = [] { videos().checkAdsPool(); };    // a video that was watched is gone
    return {.title = text("ENTRANCE"),
        .tabs = {{.show = showVideos, .hasDot = isAwardWaiting}},
        .fetch = [getNext](const Done& done) { videos().enterVideoAds(done.after(getNext)); },
        .refreshOn = {"video_ads_fill_complete"},
        .hears = {{"video_ads_cofirm_watch", [getNext](const Value&) { getNext(); }}},
        .opened = [] { videos().sendEnterBtnShowBried(); }};
}

// An award that waits keeps the entrance open even when no video is supplied or the daily limit is
// 0, as it could not be collected otherwise.
bool isOffered() { return isAwardWaiting() || (videos().isSupplied() && videos().getDailyLimit() > 0); }

const PageName name(videoScene, videoPage);
const EntranceOf entrance({.label = {"VIDEO_ADS", "ENTRANCE"},
    .glyph = "glyph_video",
    .scene = videoScene,
    .isShown = isOffered,
    .events = {"video_ads_fill_complete", "video_ads_cofirm_watch"}});
}
