/*
 * Builds the picture of the table and the words that rise over it. It decides nothing about the
 * game: touches go to the listener given to the constructor, while the owner works `row` and
 * `tray` directly and reports free places, gains, praise and news through the show methods. Rising
 * words live in a group of their own, added last, and leave by themselves.
 */
#include "scene/manHanFeast/FeastTable.h"

#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "scene/manHanFeast/DishRow.h"
#include "scene/manHanFeast/ServingTray.h"
#include "ui/Figure.h"
#include "ui/widgets/LastPress.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"

FeastTable::FeastTable(TouchListener touched) {
    constexpr Point hintMiddle{592, 464};
    add<Image>("scene_feast", ::contentWidth, ::contentHeight)->setXY(screenMiddle.x, screenMiddle.y);
    const auto area = add<TouchArea>(::contentWidth, ::contentHeight);
    area->setXY(screenMiddle.x, screenMiddle.y);
    area->onTouch(meant(std::move(touched)));
    row = add<DishRow>();
    add<Image>("feast_hatch", 104.f, 96.f)->setXY(brook::hatch.x, brook::hatch.y);
    addThrone();
    tray = add<ServingTray>();
    hint = addText(*this, hintMiddle, "",
        {.size = 20, .colour = Colour::onPicture, .width = 520, .isBold = true, .outline = Colour::outline});
    words = add<Group>();
}

void FeastTable::addThrone() {
    constexpr float portraitSide = 64;
    const auto throne = add<Group>();
    throne->setXY(brook::throne.x, brook::throne.y);
    const auto rays = throne->add<Image>("feast_rays", 156.f, 156.f);
    rays->tint = {240, 96, 60};
    rays->alpha = 0.7f;
    // 0.05 degrees for each ms is a full turn in 7200 ms, whatever the frame rate. A shared
    // pointer here would make the image's own listener hold the image.
    rays->onFrame([shown = rays.get()](double ms) { shown->rotation += float(ms * 0.05); });
    alarm = rays;
    throne->add<Image>("feast_throne", 104.f, 104.f);
    throne->insert(portrait(faceOfRuler(), portraitSide));
    room = addText(
        *throne, {0, 44}, "", {.size = 24, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
}

void FeastTable::showRoom(int placesLeft) {
    // With `few` at 10, 11 places show nothing, while 10 light the rays and write "10".
    alarm->isVisible = placesLeft <= few;
    room->setText(alarm->isVisible ? std::to_string(placesLeft) : "");
}

void FeastTable::showGain(Point at, const std::string& gain) { addWord(at, gain, 30, 900); }

void FeastTable::showPraise(const std::string& word) {
    // Praise lasts 1600 ms, but the runs of a combo follow each other faster and use the same
    // point, so two words would overlap.
    if (praise) praise->removeSelf();
    praise = addWord({568, 150}, word, 44, 1600);
}

void FeastTable::showNews(const std::string& text) { addWord({568, 198}, text, 30, 2200); }

DisplayPtr FeastTable::addWord(Point at, const std::string& word, float size, double time) {
    const auto shown = addText(*words, at, word,
        {.size = size,
            .colour = Colour::firstGold,
            .isBold = true,
            .face = TextStyle::title,
            .outline = Colour::outline,
            .outlineWidth = 3});
    shown->setScale(0.5f);
    transition().to(shown, {.xScale = 1, .yScale = 1, .time = 200, .easing = Easing::outBack});
    // The word stands for half its time, then rises 46 and fades: 900 ms are 450 of standing and
    // 450 of leaving.
    removeAfter(shown, {.y = at.y - 46, .alpha = 0, .time = time / 2, .delay = time / 2, .easing = Easing::inQuad});
    return shown;
}
