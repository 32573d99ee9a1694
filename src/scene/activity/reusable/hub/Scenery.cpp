/*
 * Builds what stands behind the hub from one row of a theme table. The constructor puts up the
 * open background, a closed one where the row has it, and the animated layers; after that show()
 * merely switches their visibility with the phase. A background whose art is not installed is
 * replaced by the row's scene picture under a tint. hubThemeOf() also serves the hub for its music
 * and its enter button.
 */
#include "scene/activity/reusable/hub/Scenery.h"

#include "engine/display/MaskedGroup.h"
#include "engine/display/Pictures.h"
#include "scene/activity/award/sheet/art.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/activity/reusable/play/fireworks.h"
#include "ui/widgets/Spine.h"
#include "ui/widgets/UiCommon.h"

namespace reusable {
namespace {
constexpr const char* backgrounds = "assets/unpack/bg/";

// The largest part of a picture that has the shape of the content area.
Bounds middleOf(Size picture) {
    // The smaller ratio is the largest scale at which the content's shape still fits; what is left
    // over is cut off equally on both sides. For content of 1000 by 500, a picture of 1200 by 500
    // gives scale 1 and the part from 100 to 1100 across, at full height.
    const float scale = std::min(picture.width / ::contentWidth, picture.height / ::contentHeight);
    const float left = (picture.width - scale * ::contentWidth) / 2,
                top = (picture.height - scale * ::contentHeight) / 2;
    return {left, top, picture.width - left, picture.height - top};
}

DisplayPtr looping(const char* name, const char* track) {
    const auto animation = spine().create({name, name}).animation;
    animation->setXY(screenMiddle.x, screenMiddle.y);
    animation->setAnimation(0, track, true);
    animation->play();
    return animation;
}

std::shared_ptr<MaskedGroup> createMaskedLayer(const std::string& mask) {
    auto layer = std::make_shared<MaskedGroup>(backgrounds + mask + ".png");
    layer->maskX = screenMiddle.x;
    layer->maskY = screenMiddle.y;
    return layer;
}

DisplayPtr createParkLife() { return looping("reusable_activity_4", "animation"); }

DisplayPtr createFireworks() {
    const std::string crowd = backgrounds + std::string("reusable_activity_outside_bg_5_open.png");
    auto group = std::make_shared<Group>();
    if (hasArt(crowd)) {
        const auto image = group->add<Image>(crowd);
        // Anchored at its lower edge, the crowd stands on the bottom of the content whatever its
        // height.
        image->anchorY = 1;
        image->setXY(screenMiddle.x, contentHeight);
    }
    const auto sky = createMaskedLayer("reusableactivity_5_ouside_bg_mask");
    group->insert(sky);
    sky->insert(looping("reusableactivity_fireworks", "xiao"));
    return group;
}

DisplayPtr createWinterSky() {
    // Static, so that the rows outlive this call, should the sky read them while it plays.
    static constexpr Firework fireworks[]{
        {"deer_fireworks", {850, 240}, 1, 0, 26, 0, 2600, 3200},
        {"santa_claus_fireworks", {280, 260}, 1, 0, 26, 2636, 2600, 3200},
        {"christmas_tree_fireworks", {140, 330}, 1, 97, 12, 820, 1200, 4500},
        {"christmas_tree_fireworks", {740, 200}, 0.7f, 97, 12, 1270, 1200, 4500},
        {"christmas_tree_fireworks", {930, 340}, 1, 0, 12, 1545, 1200, 4500},
        {"christmas_tree_fireworks", {400, 200}, 0.69f, 300, 12, 2181, 1200, 4500},
        {"christmas_tree_fireworks", {770, 370}, 0.35f, 277, 12, 2545, 1200, 4500},
        {"christmas_tree_fireworks", {330, 370}, 1, 0, 12, 3900, 1200, 4500},
    };
    const auto layer = createMaskedLayer("chistmas_bg_mask");
    layer->maskScaleX = layer->maskScaleY = 2;
    return createSky(fireworks, layer);
}

// clang-format off
constexpr HubTheme themes[]{
    {"1_open", "1_close", 32, 30, "scene_court", "figure_soldier"},
    {"2", nullptr, 32, 30, "scene_court", "prop_pot"},
    {"3_open", "3_close", 32, 30, "scene_palace", "figure_minister"},
    {"4", nullptr, 28, 100, "scene_garden", "figure_soldier", createParkLife},
    {"5", nullptr, 26, 30, "scene_night", "prop_launcher", createFireworks},
    {"6", nullptr, 75, 30, "scene_night", "prop_tree", nullptr, createWinterSky}};
// Without a closed picture or an animated layer, show() changes nothing in the cross edition.
constexpr HubTheme crossTheme{"1_open", nullptr, 94, 30, "scene_palace", "prop_beast"};
// clang-format on
}

const HubTheme& hubThemeOf(const Edition& edition) {
    if (edition.isCross) return crossTheme;
    const int theme = edition.mod().theme();
    // Theme 1 is row 0 and theme 6 row 5; a number outside the table takes row 0.
    return themes[theme >= 1 && theme <= std::ssize(themes) ? theme - 1 : 0];
}

Scenery::Scenery(const Edition& edition) {
    const HubTheme& theme = hubThemeOf(edition);
    const std::string folder = backgrounds + std::string(edition.isCross ? "reusable_activity/" : "");
    const auto addBackground = [&](const char* ending, Colour skinTint) {
        const std::string art = folder + "reusable_activity_outside_bg_" + ending + ".jpg";
        const PicturePtr own = pictures().find(art);
        const PictureName name = own ? PictureName(art).cut(middleOf(own->size)) : PictureName(theme.skinScene);
        auto image = add<Image>(name, ::contentWidth, ::contentHeight);
        if (!own) image->tint = skinTint;
        image->setXY(screenMiddle.x, screenMiddle.y);
        return image;
    };
    // Where the art is missing, open and closed show the same scene, and the tint alone tells them
    // apart.
    constexpr Colour daylight{255, 255, 255}, dusk{130, 135, 165};
    open = addBackground(theme.openBackground, daylight);
    if (theme.closedBackground) closed = addBackground(theme.closedBackground, dusk);
    if (theme.always) insert(theme.always());
    // Kept, unlike the layer above, so that show() can hide it when the activity is not open.
    if (theme.whileOpen) insert(decoration = theme.whileOpen());
}

void Scenery::show(bool isOpen) {
    if (decoration) decoration->isVisible = isOpen;
    // With a single background there is nothing to swap, and it stays visible in each phase.
    if (!closed) return;
    open->isVisible = isOpen;
    closed->isVisible = !isOpen;
}
}
