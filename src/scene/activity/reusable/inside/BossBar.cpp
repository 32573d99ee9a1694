/*
 * Shows the boss's name on a plate above a bar or a ring, and how much of him is done as a
 * percentage. The constructor chooses between the straight bar and the ring once, by the layout,
 * and updateBar drives whichever of the two pointers is set. updateName and updateBar share no
 * state that changes, so they may come in either order.
 */
#include "scene/activity/reusable/inside/BossBar.h"

#include "engine/display/Transition.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/activity/reusable/wording.h"
#include "tools/numbers.h"
#include "ui/widgets/ProgressBar.h"
#include "ui/widgets/UiCommon.h"

#include <cmath>

namespace reusable {
// Two halves of a ring, each of which turns into its own half of the circle.
class BossBar::RoundBar : public Group {
public:
    RoundBar() {
        add<Image>(artOr({"reusactivity", "christmas_bar_bg"}, "bar_round_track"));
        // The needle runs from 0 to 360 degrees and the halves share the way. At 270 the first
        // stands at its full 180 and the second at 270, midway through its own side; below 180 the
        // second waits at 180.
        onFrame([first = addHalf(1), second = addHalf(-1), tip = needle](double) {
            first->rotation = std::min(tip->rotation, halfTurn);
            second->rotation = std::max(tip->rotation, halfTurn);
        });
    }

    void setRatio(double ratio, double time) {
        // A transition still running would go on turning the same needle against the new one.
        transition().cancel(*needle);
        transition().to(needle, {.rotation = float(ratio) * 2 * halfTurn, .time = time, .easing = Easing::outCubic});
    }

private:
    static constexpr float radius = 72, halfTurn = 180;

    DisplayPtr addHalf(float side) {
        auto clip = add<Container>(radius, 2 * radius);
        clip->x = side * radius / 2;
        auto half = clip->add<Image>(artOr("assets/unpack/reusable_activity/christmas_bar.png", "bar_round"));
        half->setAnchor(1, 0.5f);
        // Puts the picture's right edge, where it is anchored, on the centre of the ring. At rest
        // each half therefore lies on the other side, outside its own clip.
        half->x = -clip->x;
        half->rotation = side > 0 ? 0 : halfTurn;
        return half;
    }

    // Draws nothing and only carries the angle for the transition. Member initialisers run before
    // the constructor's body, so it exists when the frame handler takes it.
    const GroupPtr needle = add<Group>();
};

namespace {
constexpr float barWidth = 322, nameHeight = 40;

// Rounded up to two decimals, so that the first hit shows.
Value percentOf(std::int64_t done, std::int64_t max) {
    // 1 of 30000 comes to 0.33 and is rounded up to 1, shown as 0.01; 1 of 8 gives 1250, shown as
    // 12.5. A max of 0 gives 0 instead of a division by zero.
    const auto hundredths = max > 0 ? saturated(std::ceil(double(done) * 10000 / double(max))) : 0;
    return hundredths % 100 == 0 ? Value(hundredths / 100) : Value(double(hundredths) / 100);
}
}

BossBar::BossBar(const Edition& ofEdition, const BarLayout& ofTheme) : edition(ofEdition), layout(ofTheme) {
    setXY(layout.place.x, layout.place.y);
    name = add<Group>();
    name->y = layout.isRound ? -112 : -36;
    if (layout.isRound) round = add<RoundBar>();
    else straight = add<ProgressBar>(barWidth, 0);
    percent =
        add<Text>("", TextStyle{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
}

void BossBar::updateName(std::int64_t level) {
    constexpr float padding = 16, roundWidth = 190;
    const Value boss = edition.mod().getReusableActivityBoss(level);
    const std::string called = translated(boss, "BossName");
    const std::string description = edition.isCross ? "" : translated(boss, "DescStr");
    const float size = layout.isRound ? 16 : edition.isCross ? float(metric("REUSABLE_NAME_SIZE").number()) : 22;
    // Without a description there is no separator either, or the plate would grow by an empty line
    // or a gap.
    const std::string between = description.empty() ? "" : layout.isRound ? "\n" : "  ";
    const auto text = uiCommon().mulColorText2({.strs = "#{name}#" + between + "#{bossDesc}#",
        .replaceTxt = {{"name", {called, Colour::heading}}, {"bossDesc", {description, Colour::reached}}},
        .txtSize = size,
        .width = layout.isRound ? roundWidth : 0});
    name->clear();
    name->add<Panel>(artOr({"reusactivity", "prisoner_name_bg"}, "panel_tip"),
        std::max(layout.isRound ? 0 : barWidth, text->width() + 2 * padding),
        std::max(nameHeight, text->height() + padding / 2));
    name->insert(text);
}

void BossBar::updateBar(std::int64_t done, std::int64_t max, bool animates) {
    // At the highest level the ring stands full at once, whatever numbers were passed.
    if (layout.isRound && edition.mod().ifBossLevelIsMax()) done = max = 1, animates = false;
    // std::clamp needs a lower bound that is not above the upper one, hence the inner max for a
    // negative `max`.
    done = std::clamp<std::int64_t>(done, 0, std::max<std::int64_t>(max, 0));
    const double ratio = max > 0 ? double(done) / double(max) : 0, time = animates ? 300 : 0;
    if (round) round->setRatio(ratio, time);
    else straight->setRatio(ratio, time);
    percent->setText(
        texts()["PROGRESS"][layout.barTxt].text() + (round ? "\n" : " ") + percentConversion(percentOf(done, max)));
}
}
