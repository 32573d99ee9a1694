/*
 * Draws the background, pictures, sprites and spines of a tutorial in layers of the given group,
 * and moves them. Pictures and their containers are noted by tag, and spines by name, when they
 * are made; createTransitionEffect looks its targets up there, so it must run after the methods
 * that make them. The maps hold weak pointers: the layers keep the elements alive, and a cleared
 * one is no longer found. A tap on a picture, the end of an animation or a finished effect can end
 * the step.
 */
#include "classes/guide/Scenery.h"

#include "classes/guide/script.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "modules/player/role/RoleMod.h"
#include "ui/widgets/PackImg.h"
#include "ui/widgets/Spine.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr const char* artFolder = "assets/unpack/guide/";

// Whether the field brings something new. 0 empties the layer.
bool adds(Group& layer, const Value& field) {
    // An absent field is neither 0 nor a table, so the layer stays as it is. A table does not
    // empty it either: what it brings joins what is there.
    if (field == 0) layer.clear();
    return field.isTable();
}

void place(DisplayObject& object, const Value& entry) {
    const auto [x, y] = script::placeOf(entry);
    object.setXY(x, y);
    // The common scale stands in for whichever axis is not given: scale 2 with xScale -2 gives a
    // mirrored picture, -2 across and 2 down.
    const float scale = script::number(entry["scale"], 1);
    object.xScale = script::number(entry["xScale"], scale);
    object.yScale = script::number(entry["yScale"], scale);
}

DisplayPtr newElement(const Value& entry) {
    const float width = script::number(entry["width"]), height = script::number(entry["height"]);
    if (entry["isRect"]) {
        const Value colour = entry["color"];
        return std::make_shared<Rect>(width, height, colour.isTable() ? Colour::of(colour) : Colour(255, 255, 255));
    }
    // A table of ids holds one for each sex: the first for sex 0, the second otherwise. An id of 7
    // without imgType gives the file guide_img_7.png in the art folder.
    const Value id = entry["id"].isTable() ? entry["id"][roleMod().getSex() == 0 ? 1 : 2] : entry["id"];
    const std::string file = artFolder + ("guide_img_" + id.text()) + entry["imgType"].text(".png");
    // A full size is asked for first, so an entry with width and height is read from the file even
    // if it has an imgPath.
    if (entry["width"] && entry["height"]) return std::make_shared<Image>(file, width, height);
    if (entry["imgType"] && entry["imgPath"])
        return packImg().create({}, entry["imgType"].text(), entry["imgPath"].text());
    return std::make_shared<Image>(file);
}

// An absent or unknown name gives linear.
Easing easingOf(const Value& name) {
    constexpr std::pair<const char*, Easing> known[]{{"outQuad", Easing::outQuad}, {"inQuad", Easing::inQuad},
        {"outCubic", Easing::outCubic}, {"outQuart", Easing::outQuart}, {"outBack", Easing::outBack},
        {"sine", Easing::sine}};
    for (const auto& [text, easing] : known)
        if (name == text) return easing;
    return Easing::linear;
}

// An effect "from" puts its target at the given values, and moves it back to where it was.
Motion prepareMotion(DisplayObject& target, const Value& effect) {
    const bool isFrom = effect["transitionType"] == "from";
    // Gives the end value of one property, or nothing if the effect does not name it, so that
    // property is left out of the motion. With x 100 for a target at 300, a "from" effect puts the
    // target at 100 and moves it to 300; any other moves it from 300 to 100.
    const auto goal = [&](const char* name, float& property) -> std::optional<float> {
        if (!effect[name]) return {};
        const float given = script::number(effect[name]);
        return isFrom ? std::exchange(property, given) : given;
    };
    // Width and height are changed on a copy, since the size is set as a whole; only a "from"
    // effect can make the copy differ.
    Size size = target.size();
    Motion motion{.x = goal("x", target.x),
        .y = goal("y", target.y),
        .xScale = goal("xScale", target.xScale),
        .yScale = goal("yScale", target.yScale),
        .rotation = goal("rotation", target.rotation),
        .alpha = goal("alpha", target.alpha),
        .width = goal("width", size.width),
        .height = goal("height", size.height)};
    if (size != target.size()) target.setSize(size);
    motion.time = effect["time"].number(motion.time);
    motion.delay = effect["delay"].number();
    motion.easing = easingOf(effect["transition"]);
    return motion;
}
}

// Members are set up in the order in which the header declares them, not in that of this list. So
// localGroup must stay declared before the layers that are added to it, and moving a layer's
// declaration would change what is drawn above what.
Scenery::Scenery(GroupPtr parent, Callback<> finished)
    : localGroup(std::move(parent)), bgGroup(localGroup->add<Group>()), imgGroup(localGroup->add<Group>()),
      spriteGroup(localGroup->add<Group>()), spineGroup(localGroup->add<Group>()),
      bigSpriteGroup(localGroup->add<Group>()), effectFinished(std::move(finished)) {
    bgGroup->onTouch([](const TouchEvent&) { return true; });
    bgGroup->onTap([](const TapEvent&) { return true; });
}

void Scenery::createBg(const Value& id) {
    // The same id again keeps the picture that is there, as does a step without one.
    if (!id || id == bgId) return;
    bgGroup->clear();
    bgId = id;
    if (id == 0) return;
    const std::string file = artFolder + ("guide_bg_" + id.text()) + ".jpg";
    bgGroup->add<Image>(file, contentWidth, contentHeight)->setXY(screenMiddle.x, screenMiddle.y);
}

void Scenery::createImg(const Value& images, const Group& frontOf) {
    if (!images) return;
    imgGroup->clear();
    if (images == 0) return;
    // Back to its usual place above the background first, as `front` of an earlier step may have
    // moved it.
    localGroup->insert(imgGroup, localGroup->indexOf(*bgGroup) + 1);
    if (images["front"]) localGroup->insert(imgGroup, localGroup->indexOf(frontOf));
    // Entries are read from 1 up to the first gap; those after a gap are not shown.
    for (int i = 1; images[i]; i++) addImage(images[i]);
}

void Scenery::addImage(const Value& entry) {
    const DisplayPtr element = newElement(entry);
    place(*element, entry);
    element->alpha = script::number(entry["alpha"], 1);
    element->rotation = script::number(entry["rotation"]);
    GroupPtr parent = imgGroup;
    if (const Value clip = entry["container"]) {
        // A container without a size of its own takes that of the picture. It has its own tag, so
        // an effect can move it or the picture inside it.
        parent = imgGroup->add<Container>(script::number(clip["width"], element->contentWidth()),
            script::number(clip["height"], element->contentHeight()));
        place(*parent, clip);
        if (const Value tag = clip["imgContainerTag"]) tImgContainerTag[tag.text()] = parent;
    }
    parent->insert(element);
    if (const Value tag = entry["imgTag"]) tImgTag[tag.text()] = element;
    if (!entry["addTap"]) return;
    element->onTap([](const TapEvent&) {
        script::nextStep();
        return true;
    });
}

void Scenery::createSprite(const Value& sprites) {
    if (!adds(*spriteGroup, sprites)) return;
    for (const Value entry : sprites.items()) {
        const SpritePtr made =
            sprite().create({.sprName = entry["sprName"].text(), .autoRemove = bool(entry["autoRemove"])});
        place(*made, entry);
        spriteGroup->insert(made);
        made->play();
    }
}

void Scenery::createBigSprite(const Value& animation) {
    if (!adds(*bigSpriteGroup, animation)) return;
    const SpritePtr made = uiCommon().createBigSprite(animation["sprName"].text(), int(animation["num"].integer()),
        animation["time"].number(), script::nextStep, int(animation["playNum"].integer(1)));
    place(*made, animation);
    bigSpriteGroup->insert(made);
    made->play();
}

void Scenery::createSpine(const Value& animation) {
    if (!adds(*spineGroup, animation)) return;
    const std::string name = animation["jsonName"].text();
    const auto made = spine().create({name, animation["atlasFile"].text()}).animation;
    made->setAnimation(0, animation["animationName"].text("animation"), bool(animation["isloop"]));
    // Only a spine that neither loops nor has a time ends its step. Its end empties the whole
    // layer, along with other spines that are there.
    if (!animation["isloop"] && !animation["time"])
        made->addOnCompleteListener([this] {
            spineGroup->clear();
            script::nextStep();
        });
    place(*made, animation);
    spineGroup->insert(made);
    made->play();
    // Effects find a spine by its jsonName; a later one of the same name takes over the entry.
    tSpineTag[name] = made;
}

void Scenery::createTransitionEffect(const Value& effects) {
    for (const Value effect : effects.items()) {
        const DisplayPtr target = targetOf(effect);
        if (!target) continue;
        Motion motion = prepareMotion(*target, effect);
        // Effects of one step run side by side, and only one marked with finish ends it.
        if (effect["finish"])
            motion.onComplete = [this] {
                script::nextStep();
                effectFinished();
            };
        transition().to(target, std::move(motion));
    }
}

DisplayPtr Scenery::targetOf(const Value& effect) {
    // The container's tag goes before the spine's, and both before imgTag. An unknown tag gets an
    // empty entry, whose lock gives null just as for an element that is gone, and the caller
    // passes over it.
    if (const Value tag = effect["imgContainerTag"]) return tImgContainerTag[tag.text()].lock();
    if (const Value tag = effect["spineTag"]) return tSpineTag[tag.text()].lock();
    if (effect["imgTag"] != "bg") return tImgTag[effect["imgTag"].text()].lock();
    return bgGroup->children().empty() ? nullptr : bgGroup->children().front();
}
