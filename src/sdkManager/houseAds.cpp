// No advertiser stands behind this client. On the practice server it shows pictures of the game in place of a video;
// elsewhere there is none.
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "enum/VIDEO_ADS_OBJ_STATUS.h"
#include "sdkManager/SdkManager.h"
#include "tools/text.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/View.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"
#include "ui/widgets/playground.h"

namespace {
constexpr const char* scenes[] = {"scene_palace", "scene_feast", "scene_fishing", "scene_night"};
constexpr float margin = 40;
// The length follows from the list: four scenes of 3 seconds make 12. A new scene needs its text
// in SCENES at the same place, or its caption stays empty.
constexpr int secondsOfScene = 3, allSeconds = secondsOfScene * int(std::size(scenes));

TextStyle lettering(float size) {
    return {.size = size, .colour = {255, 255, 255}, .face = TextStyle::title, .outline = Colour{50, 36, 30}};
}

// Whoever leaves before the end has not watched it.
class PictureShow : public View {
public:
    explicit PictureShow(SdkManager::Answer whenClosed) : answer(std::move(whenClosed)) {
        ground = addPlayground(*group());
        pictures = ground->add<Group>();
        words = addText(*ground, {screenMiddle.x, 560}, "", lettering(34));
        clock = addText(*ground, {160, 56}, "", lettering(26));
        const auto leave = [this] { close(); };
        group()->add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = leave})->setXY(1076, 56);
        // The back key shares the button's way out, so both end in closed() and give the same
        // answer.
        stackPopup().takeBackKey(group(), leave);
        // Repeats each second without end; the view's closing is what stops the show.
        group()->performWithDelay(
            1000, [this] { pass(); }, 0);
        // The first tick comes a second later, so the first picture and the full count are drawn
        // here.
        show();
    }

private:
    // Runs however the view closes, so the caller gets its answer in either case. Leaving at
    // second 11 answers false; only the tick that reaches 12 makes it true.
    void closed() override { answer(Value(second == allSeconds)); }

    void pass() {
        // Closes before drawing: at second 12 the scene number would be 12 / 3 = 4, one past the
        // last picture.
        if (++second == allSeconds) return close();
        show();
    }

    // Rewrites the clock at each call, but changes the picture only when a scene begins. At second
    // 3 the clock says 9 and scene 1 starts; seconds 4 and 5 stop at the return.
    void show() {
        const Value texts = cfgManager().contents("VIDEO_ADS");
        const Value left = {{"{num}", allSeconds - second}};
        rewrite(*clock, extraStringGsub(texts["SECONDS_LEFT"], left), lettering(26), {2 * clock->x - margin, 0});
        if (second % secondsOfScene != 0) return;
        const int scene = second / secondsOfScene;
        // The text list counts from one and the picture array from zero, hence the added one.
        words->setText(texts["SCENES"][scene + 1].text());
        pictures->clear();
        const auto picture = pictures->add<Image>(scenes[scene]);
        picture->setXY(screenMiddle.x, screenMiddle.y);
        // The picture grows for exactly as long as it stays, so the movement does not stop before
        // the next scene.
        transition().to(picture, {.xScale = 1.1f, .yScale = 1.1f, .time = secondsOfScene * 1000.0});
    }

    const SdkManager::Answer answer;
    GroupPtr ground, pictures;
    std::shared_ptr<Text> words, clock;
    int second = 0;
};
}

void SdkManager::offerHouseAds() {
    houseAd = {.create =
                   [this](const std::string&, const Callback<Value, Value>& created) {
                       // Where real servers exist the ad information is empty, which tells the
                       // caller that there is no ad to show.
                       created(hasServers() ? Value() : Value("pictures"), {});
                   },
        .getStatus = [](const Value&) { return Value(VIDEO_ADS_OBJ_STATUS::VALID); },
        .show = [](const Value&, const Answer& closed) { openView<PictureShow>(closed); },
        .destroy = [](const Value&) {}};
}
