/*
 * Opens two boxes about a sign-up: one whose band unrolls to show the success, and a plain popup
 * with the recorded power and rank. Both take the player's figures from crossRankMod's prepare
 * info while they are being built, so that info has to be current before either is opened. The
 * success box sets the back lock on the shared stackPopup as it starts to unroll, and takes it off
 * when the transition completes or the box closes.
 */
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/session/music/MusicMod.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/cross/crossPieces.h"
#include "scene/activity/cross/signUp/signUpBoxes.h"
#include "tools/text.h"
#include "ui/GameUi.h"
#include "ui/widgets/Spine.h"
#include "ui/widgets/UiCommon.h"

using namespace crossRank;

namespace {
constexpr float bandWidth = 1100, bandHeight = 280, edge = 16;

void addResult(Group& band) {
    // The text set depends on the activity's type: entry 1 goes on the ribbon, 2 is the body, and
    // 3 is a pattern in which {num} gives way to the rank.
    const Value lines = texts()["SUCESS_SIGN"][current()["ActivityType"]];
    const Value rank = crossRankMod().getActivityPrepareInfo()["PersonalRank"];
    band.add<Panel>("box_lacquer", bandWidth - 2 * edge, bandHeight);
    addRibbon(band, {0, -bandHeight / 2}, lines[1].text());
    addText(band, {0, -56}, lines[2].text(), {.size = 22, .colour = Colour::body, .width = 550});
    const GroupPtr heading = uiCommon().createLineTitle(cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][130].text());
    band.insert(heading);
    heading->y = 24;
    addText(band, {0, 76}, extraStringGsub(lines[3].text(), {{"{num}", rank}}),
        {.size = 28, .colour = Colour::own, .face = TextStyle::title});
}

void addCheer(Group& band) {
    const auto [cheer, status] = spine().create({.jsonName = "baomingchenggong", .atlasFile = "award_text"});
    // On status 0 nothing is inserted, and the box goes on without the animation.
    if (status == 0) return;
    band.insert(cheer);
    cheer->y = -bandHeight / 2;
    cheer->setAnimation(0, "animation", false);
    // The first animation runs once; its completion starts the second, which loops.
    cheer->addOnCompleteListener([&skeleton = *cheer] { skeleton.setAnimation(0, "animation2", true); });
    cheer->play();
}

// Nothing closes it until it has unrolled.
class SignSuccessBox : public ActivityScreen {
public:
    SignSuccessBox() : ActivityScreen(Backdrop{}) {
        stackPopup().setLockBackFlag(true);
        // The width starts at 0 for the transition to widen. The extra 100 in height leaves 50
        // above the band for the ribbon, whose middle lies on the band's upper edge.
        const auto band = group()->add<Container>(0.f, bandHeight + 100);
        band->setXY(screenMiddle.x, screenMiddle.y);
        addResult(*band);
        addCheer(*band);
        addText(*group(), {screenMiddle.x, screenMiddle.y + bandHeight / 2 + 104},
            cfgManager().contents("ACTIVITY")["CLOSE_TXT"].text(), {.size = 18, .colour = Colour::onPicture});
        musicMod().play("drill", 6);
        transition().to(
            band, {.width = bandWidth, .time = 200, .tag = "showResult", .onComplete = [this] { unrolled(); }});
    }

private:
    void unrolled() {
        stackPopup().setLockBackFlag(false);
        uiCommon().createMaskLayer({.parent = group(), .tapListener = [this] { leaveSoon(); }});
    }
    // The lock belongs to the shared stackPopup and would outlast a box that closes before it has
    // unrolled.
    void closed() override { stackPopup().setLockBackFlag(false); }
};
}

void showSignSuccessBox() { openView<SignSuccessBox>(); }

void updateSignPowerBox() {
    constexpr float width = 520, height = 220, powerY = 96, rankY = 140;
    const Value own = crossRankMod().getActivityPrepareInfo();
    const GameUi::BoxPtr box = gameUi().createPopupBoxBg(
        {.title = text("POWER_UPDATED"), .width = width, .height = height, .useStackPopup = true});
    const std::string power = texts()["MY_POWER"].text() + ": " + uiCommon().numberWithSeparator(own["PersonalScore"]);
    addText(*box->content(), {width / 2, powerY}, power, {.size = 22, .colour = Colour::body});
    addText(*box->content(), {width / 2, rankY}, ownRankLine(own["PersonalRank"]),
        {.size = 22, .colour = Colour::own, .isBold = true});
}
