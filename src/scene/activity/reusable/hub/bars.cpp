/*
 * Builds the upper and lower edge of the hub. The top bar follows events of the edition for its
 * score and for sliding out and in, while its phase is set from outside through showPhase(). The
 * bottom bar does not change once built, so new dates need a new bar. withArt() dresses buttons in
 * the activity's own pictures for both the bar and the hub.
 */
#include "scene/activity/reusable/hub/bars.h"

#include "engine/display/Transition.h"
#include "scene/activity/award/sheet/art.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/activity/reusable/wording.h"
#include "tools/time.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"

namespace reusable {
namespace {
constexpr float barY = 48, scoreX = 200, backX = 1080, phaseRight = 1032, phaseRoom = 216, platePadding = 16;

std::string phaseWords(ReusablePhase phase, std::int64_t opensAfter) {
    // The time is used while waiting and ignored otherwise; `over` and `unknown` both end in the
    // default.
    switch (phase) {
    case ReusablePhase::waiting: return hubText(HubText::opensIn) + formatTime(opensAfter);
    case ReusablePhase::open: return hubText(HubText::isOpen);
    case ReusablePhase::closedForToday: return hubText(HubText::closedForToday);
    default: return hubText(HubText::eventOver);
    }
}
}

TopBar::TopBar(Group& hub, const Edition& edition, Callback<> onBack) : View(hub.add<Group>()) {
    addTitle(edition);
    // Asks the module at each call, so the same function gives the first value and each later one.
    // The edition is captured by reference and has to outlive the bar.
    const auto scoreOf = [&edition] { return edition.mod().getRoleReusableActivity()["ActivityScore"].integer(); };
    const auto score = group()->add<Counter>(scorePicture(), scoreOf());
    score->setXY(scoreX, barY);
    const auto phase = group()->add<Group>();
    phase->setXY(phaseRight - (edition.isCross ? 0 : float(metric("COUNTDOWN_X").number())), barY);
    phasePlate = phase->add<Panel>("panel_tip", 0.f, 0.f);
    phaseText = phase->add<Text>("");
    group()->add<Button>(withArt("btn_back_default", {.glyph = "glyph_back", .onRelease = onBack}))->setXY(backX, barY);

    hear(edition.event("reusable_main_score_updata"), [&score = *score, scoreOf](Value) { score.show(scoreOf()); });
    hear(edition.event("reusable_activity_hide_top"), [this](Value) { slideTo(aboveTheScreen); });
    hear(edition.event("reusable_activity_show_top"), [this](Value) { slideTo(0); });
    group()->y = aboveTheScreen;
    slideTo(0);
}

void TopBar::addTitle(const Edition& edition) {
    constexpr float ribbonWidth = 420, ribbonHeight = 64, ends = 120;
    const PictureName art(edition.isCross ? "crossReusactivity" : "reusactivity",
        "title_reusable_activity_" + std::to_string(edition.mod().theme()));
    if (hasArt(art)) return group()->add<Image>(art)->setXY(screenMiddle.x, barY);
    group()->add<Panel>("ribbon_title", ribbonWidth, ribbonHeight)->setXY(screenMiddle.x, barY);
    const auto title = group()->add<Text>(themeName(edition), TextStyle{.size = 28, .face = TextStyle::title});
    // The ribbon's ends stay free: 420 less 120 leaves 300 for the name.
    fontAdaptation(*title, {ribbonWidth - ends, 0});
    title->setXY(screenMiddle.x, barY - 3);
}

void TopBar::showPhase(ReusablePhase phase, std::int64_t opensAfter) {
    constexpr float lowest = 38;
    const bool isAhead = phase == ReusablePhase::waiting || phase == ReusablePhase::open;
    phaseText->setText(phaseWords(phase, opensAfter));
    phaseText->setStyle({.colour = isAhead ? Colour::own : Colour::closed, .isBold = true, .outline = Colour::outline});
    // The fitting may change the size of the text, so it comes before the measuring below.
    fontAdaptation(*phaseText, {phaseRoom, 0});
    // The plate of a countdown must not tremble with its digits.
    const float width = (phase == ReusablePhase::waiting ? phaseRoom : phaseText->width()) + 2 * platePadding;
    // A countdown gets 216 + 2 * 16 = 248 whatever it says; an open phase with words 100 wide gets
    // 132.
    phasePlate->setSize({width, std::max(lowest, phaseText->height() + 8)});
    // Half the width to the left of the group's origin, so the right edge stays put and the plate
    // grows leftwards.
    phasePlate->x = phaseText->x = -width / 2;
}

void TopBar::slideTo(float y) {
    // Hide and show may follow within 200 ms; without this, two slides would pull at the same y.
    transition().cancel(*group());
    transition().to(group(), {.y = y, .time = 200});
}

DisplayPtr createBottomBar(const Edition& edition) {
    constexpr float width = 800, height = 44, y = 604;
    constexpr const char* art = "assets/unpack/reusable_activity/bottom_box_bg.jpg";
    auto bar = std::make_shared<Group>();
    bar->setXY(screenMiddle.x, y);
    if (hasArt(art)) bar->add<Image>(art);
    else bar->add<Panel>("panel_tip", width, height);
    const auto addFact = [&](HubText label, const std::string& value, float x) {
        const ReplaceTxt values{{"label", {hubText(label)}}, {"value", {value, Colour::own}}};
        bar->add<FilledText>(
               TemplateText{.strs = "{label}#{value}#", .replaceTxt = values, .txtColor = Colour::onPicture})
            ->x = x;
    };
    addFact(HubText::open, periodText(edition), -width / 4 + platePadding);
    addFact(HubText::time, hoursText(edition), width / 4);
    return bar;
}

ButtonLook withArt(const char* picture, ButtonLook look) {
    look.packType = "reusactivity";
    // Without the picture `defaultFile` stays as the caller left it, and the pack is set either
    // way.
    if (hasArt({look.packType, picture})) look.defaultFile = picture;
    return look;
}
}
