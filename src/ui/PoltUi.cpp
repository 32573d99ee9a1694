/*
 * Plays a dialogue one line at a time. The StoryPlayer constructor lays the background and a tap
 * mask, then shows the line at `next`. Each tap reaches tapped(), which first completes a running
 * text, then calls show() for the following line, or finish() after the last. show() rebuilds the
 * whole scene, so figure, box and hint belong to a single line. PoltUi hands such a player to the
 * caller or puts it into a popup of its own.
 */
#include "ui/PoltUi.h"

#include "engine/display/Errand.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "modules/player/role/RoleMod.h"
#include "ui/Figure.h"
#include "ui/boxTexts.h"
#include "ui/widgets/UiCommon.h"

namespace {
// The default Story is the measure: its width of 950 gives a box 740 wide, 1050 gives 840, and
// nothing goes below 300. With no yOffset the box spans y 300 to 476.
Bounds speechBox(const Story& story) {
    const float width = std::max(300.f, 740 + story.width - Story{}.width), top = 300 + story.yOffset;
    return {322, top, 322 + width, top + 176};
}

std::string speakerName(const Value& role) {
    return role["kind"] == "player" ? roleMod().getNickName().text() : role["name"].text();
}

void addName(Group& scene, const Bounds& box, const std::string& name) {
    constexpr float edge = 60, plateHeight = 46, inwards = 30;
    // Made before the plate, whose width depends on it, but inserted after it so that the name is
    // drawn on top. A name 100 wide gets a plate of 160 that starts 30 inside the box.
    auto text =
        std::make_shared<Text>(name, TextStyle{.size = 22, .colour = Colour::onPicture, .face = TextStyle::title});
    const float plate = text->width() + edge;
    scene.add<Panel>("plate", plate, plateHeight)->setXY(box.xMin + inwards + plate / 2, box.yMin - 1);
    scene.insert(text);
    text->setXY(box.xMin + inwards + plate / 2, box.yMin - 3);
}

DisplayPtr addHint(Group& scene, const Bounds& box) {
    auto hint = scene.add<Group>();
    hint->setXY(box.xMax - 42, box.yMax - 26);
    hint->add<Image>("arrow", 22.f, 22.f)->rotation = 90;
    auto text = hint->add<Text>(boxTexts()["TAP_ON"].text(), TextStyle{.size = 18, .colour = Colour::faint});
    text->setAnchor(1, 0.5f);
    text->x = -20;
    hint->isVisible = false;
    return hint;
}
}

StoryPlayer::StoryPlayer(const Story& told) : story(told) {
    if (!story.haveBg.empty())
        add<Image>(story.haveBg, ::contentWidth, ::contentHeight)->setXY(screenMiddle.x, screenMiddle.y);
    insert(uiCommon().createMaskLayer({.tapListener = [this] { tapped(); }}));
    show(story.plotCfg[next]);
}

void StoryPlayer::show(const Value& line) {
    constexpr double coming = 120;
    const Bounds box = speechBox(story);
    const float shift = story.contentX - Story{}.contentX;
    // The figure, box and hint of the previous line go together with their group.
    if (scene) scene->removeSelf();
    scene = add<Group>();
    const Value role = line["role"], content = line["content"];
    haveRole = role.size() > 0;
    roleCanTap = false;
    if (haveRole) {
        auto speaker = scene->add<Group>();
        speaker->add<Image>("moon", 300.f, 300.f)->setXY(162, 450);
        speaker->add<Figure>(faceOfSpeaker(role))->setXY(172, 480);
        // The figure fades in over 120 ms, and roleCanTap turns true only at the end of that.
        speaker->alpha = 0.01f;
        Motion in{.alpha = 1, .time = coming, .tag = story.tag};
        in.onComplete = [this] { roleCanTap = true; };
        transition().to(speaker, std::move(in));
    }
    scene->add<Panel>("panel_speech", box.width(), box.height())
        ->setXY(box.xMin + box.width() / 2, box.yMin + box.height() / 2);
    if (const std::string name = speakerName(role); !name.empty()) addName(*scene, box, name);
    // Must be set before the text plays, because the finish listener reads this member.
    hint = addHint(*scene, box);
    // With the defaults the text gets 740 - 90 = 650; a contentX of -60 shifts it by 100 and
    // leaves 550. When it has finished, the hint appears, except on the last line of a story with
    // endsByButton.
    text = scene->add<PlayText>(WrittenText{.text = {.label = (content.isTable() ? content["text"] : content).text(),
                                                .width = std::max(100.f, box.width() - 90 - shift),
                                                .size = story.fontSize},
        .notBg = true,
        .finishListener = [this] { hint->isVisible = !story.endsByButton || story.plotCfg[next + 1]; }});
    text->setXY(box.xMin + 40 + shift, box.yMin + 36);
    text->playText();
}

void StoryPlayer::tapped() {
    // A tap during the writing only completes the text; it takes another one to move on.
    if (!text->finish) return text->showText();
    if (const Value line = story.plotCfg[next + 1]) {
        next++;
        return show(line);
    }
    finish();
}

void StoryPlayer::finish() {
    // Removal may drop the last owner, so `self` keeps the player and its story alive until the
    // listener has returned.
    const auto self = shared_from_this();
    if (!story.notRemove) removeSelf();
    story.listener();
}

std::shared_ptr<StoryPlayer> PoltUi::create(const Story& story) {
    const auto made = std::make_shared<StoryPlayer>(story);
    Errand::noteScreen(made, [made] {
        made->finish();
        // finish() leaves a story with notRemove on the screen, so it is taken off here.
        made->removeSelf();
    });
    return made;
}

std::shared_ptr<Popup> PoltUi::tell(Story story) {
    const auto popup = stackPopup().newPopup();
    // The caller's listener moves to the popup, and the story's end now closes the popup. Tapping
    // through and the back key thus both end in the same listener. The pointer is raw because the
    // popup holds the player, and a shared one would make a circle.
    popup->closeListener = std::exchange(story.listener, [popup = popup.get()] { popup->closePopup(); });
    stage().root()->insert(popup);
    popup->insert(create(story));
    return popup;
}
