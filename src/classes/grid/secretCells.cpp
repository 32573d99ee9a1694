/*
 * Assembles the grounds, awards and entrances of secret paths as loose groups, which the caller
 * has to put on the board. Everything that glows or bobs runs through one helper that moves a
 * single property along a list of moments, frame by frame. An entrance either has its picture from
 * the start or waits for an event that tells which one to add.
 */
#include "classes/grid/secretCells.h"

#include "modules/expeditions/crossMonopoly/tables.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "ui/ItemUi.h"
#include "ui/widgets/PackImg.h"
#include "ui/widgets/Sprite.h"
#include "value/lists.h"

#include <cmath>

namespace grid {
namespace {
using Blend = DisplayObject::Blend;

// A value to be reached at a time counted from the start of the round. The time of the last moment
// is the length of the round.
struct Moment {
    double ms;
    float value;
};

// The property goes evenly from moment to moment, and begins anew after the last, for as long as the object is there.
void cycle(DisplayObject& object, float DisplayObject::*property, std::vector<Moment> moments) {
    // The first value is set at once, so nothing jumps on the first frame. The list must begin at
    // 0 ms and its times must rise, or the search below finds no moment before the present one.
    object.*property = moments.front().value;
    object.onFrame([&object, property, moments = std::move(moments), now = 0.0](double ms) mutable {
        // The remainder keeps the time below the last moment, so there is always a next one: 2950
        // plus 100 in a round of 3000 becomes 50.
        now = std::fmod(now + ms, moments.back().ms);
        // Between {0, 0.1} and {600, 1}, a time of 300 is half way and gives 0.55. A time that
        // falls exactly on a moment starts from that moment.
        const auto next = std::ranges::upper_bound(moments, now, {}, &Moment::ms), last = next - 1;
        object.*property = std::lerp(last->value, next->value, float((now - last->ms) / (next->ms - last->ms)));
    });
}

void pulse(DisplayObject& object, std::vector<Moment> alphas) {
    cycle(object, &DisplayObject::alpha, std::move(alphas));
}

DisplayObject& playing(Group& effects, const char* animation, const char* standIn, Blend blend) {
    const SpritePtr effect = addEffect(effects, animation, standIn, Plays::always, blend);
    effect->play();
    // The reference outlives the local pointer because the group keeps the sprite.
    return *effect;
}

DisplayObject& light(const GroupPtr& effects, const char* frame) {
    const ImagePtr image = packImg().create(effects, "secret_grid_effect", frame);
    image->blendMode = Blend::add;
    return *image;
}

// Both lists use the same times, so the animation and the light swell together: up by 600 ms,
// steady until 1400, down by 2000, then a rest of one second.
void addNormalGlow(const GroupPtr& effects) {
    pulse(playing(*effects, "secret1_grid_effect", nullptr, Blend::normal),
        {{0, 0.1f}, {600, 1}, {1400, 1}, {2000, 0.1f}, {3000, 0.1f}});
    pulse(light(effects, "secret1_cc"), {{0, 0.4f}, {600, 0.85f}, {1400, 0.85f}, {2000, 0.4f}, {3000, 0.4f}});
}

// Three layers that peak around the first second. Their rounds are equally long, which keeps them
// in step.
void addRareGlow(const GroupPtr& effects) {
    pulse(playing(*effects, "secret2_grid_effect", "board_glow", Blend::add),
        {{0, 0.1f}, {900, 1}, {1100, 1}, {2000, 0.1f}, {3000, 0.1f}});
    pulse(playing(*effects, "secret_line_grid_effect", nullptr, Blend::add),
        {{0, 0.33f}, {1000, 1}, {2000, 0.33f}, {3000, 0.33f}});
    pulse(light(effects, "secret2_glow"), {{0, 0.33f}, {1000, 0.61f}, {2000, 0.33f}, {3000, 0.33f}});
}
}

GroupPtr glowingGround(const Cell& cell, std::int64_t stageType) {
    const auto ground = std::make_shared<Group>();
    ground->add<Image>(cell.pathOf("grid_secret_" + std::to_string(stageType), "grid"));
    const auto effects = ground->add<Group>();
    // Lowered by the lift, the effects lie at the place that the table gives, while the picture
    // stays raised.
    effects->y = groundLift;
    if (stageType == 1) addNormalGlow(effects);
    if (stageType == crossMonopoly::rareStage) addRareGlow(effects);
    return ground;
}

GroupPtr awardDisplay(const Cell& cell, const Value& award, bool isRare) {
    const auto decoration = std::make_shared<Group>();
    const auto bobbing = decoration->add<Group>();
    bobbing->add<Image>(cell.pathOf("treasure_1", "decorate"));
    if (!award) return decoration;
    // There may be no icon for the item; the number is shown all the same.
    if (const auto icon = itemUi().createIcon(
            {.itemType = award[1], .itemId = award[2], .notBg = true, .isTwinkled = isRare, .lightScale = 1.5f})) {
        icon->setScale(0.5f);
        icon->setXY(-22, -17);
        icon->onTouch([](const TouchEvent&) { return true; });
        bobbing->insert(icon);
    }
    const DisplayPtr count = crossMonopolyUi().createItemNumGroup(award[3]);
    // The whole decoration is mirrored later, so the number is mirrored here to stay readable. Its
    // x is -20 + 25 = 5, or -20 - 25 = -45, which the mirror turns into 45; either way it stands
    // to the right of the icon, which is at -22 or 22.
    count->xScale = 0.8f * cell.xScale;
    count->yScale = 0.8f;
    count->x = -20 + 25 * cell.xScale;
    bobbing->insert(count);
    // The inner group moves, not the decoration, whose own y is set by whoever places it.
    cycle(*bobbing, &DisplayObject::y, {{0, 0}, {1000, -4}, {2000, 0}});
    return decoration;
}

GroupPtr entranceDecoration(const Cell& cell) {
    enum { besideTheCell = 1, overTheBoard };
    const auto decoration = std::make_shared<Group>();
    // The cell is copied, as the event may come long after the caller's has gone. The group is
    // only referred to, so that the decoration does not keep itself alive through its own
    // listener.
    const auto put = [cell, &group = *decoration](const Value& number) {
        const std::string path = cell.pathOf("grid_secret_decorate_" + number.text(), "grid");
        if (number == besideTheCell) group.add<Image>(path);
        if (number != overTheBoard) return;
        const auto image = cell.scrollview.add<Image>(path);
        image->setXY(cell.ground.x, cell.ground.y - groundLift);
        // This picture lies in the scroll view, outside the decoration, and would stay behind
        // without this.
        group.onFinalize([image] { image->removeSelf(); });
    };
    if (isSameId(cell.mapCfgData["AffairType"], besideTheCell)) put(besideTheCell);
    else hearWhileShown(*decoration, "add_secret_entrance_build", put);
    return decoration;
}
}
