/*
 * Shows a couplet on two scrolls and lets the player fill its blanks from a pyramid of tiles.
 * restore redraws the desk from coupletMod's record: at the start, after a reset, after a wrong
 * answer, and once the scrolls have rolled up between questions. A tapped tile goes through place
 * and its request to fly, which reserves the next blank and sends the face there. submit leads to
 * goOn, which opens the round's result or moves on to the next question. The count in filled ties
 * blanks, tiles and marker together.
 */
#include "scene/activity/couplet/CoupletDesk.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "modules/festivals/couplet/CoupletMod.h"
#include "modules/session/music/MusicMod.h"
#include "scene/activity/couplet/coupletAwards.h"
#include "tools/numbers.h"
#include "tools/random.h"
#include "tools/text.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

using namespace couplet;

namespace {
constexpr float scrollApart = 270, scrollTop = 100, scrollWidth = 104, scrollLength = 470, wordRoom = scrollWidth - 20;
constexpr Size blankSize{wordRoom, 50};
constexpr float tileSide = 72;
constexpr double rollTime = 300;

// A pyramid: one above two above three.
Point slotOf(int slot, int count) {
    constexpr float apart = 92, centreY = 322;
    int row = 0;
    // Takes whole rows off slot until the rest fits the row reached: slot 5 becomes 4, then 2 in
    // row 2, which is 92 to the right of the middle. Three tiles give rows at 276 and 368, six
    // give rows at 230, 322 and 414.
    for (; slot > row; row++) slot -= row + 1;
    const float top = centreY - apart * (count > 3 ? 1 : 0.5f);
    return {CoupletDesk::middle + (float(slot) - float(row) / 2) * apart, top + float(row) * apart};
}

// Couplets of other languages are made of words.
TextStyle brushFor(const std::string& character) {
    return {.size = ustring(character).size() > 1 ? 22.f : 34.f, .face = TextStyle::title};
}

void write(Text& blank, const std::string& character) { rewrite(blank, character, brushFor(character), {wordRoom, 0}); }

void blink(const DisplayPtr& object, bool isFading = true) {
    // The end of one fade starts the opposite one, so the blinking needs no timer. The callback
    // takes a plain pointer, since a shared one would make the running fade an owner of the
    // object.
    transition().to(
        object, {.alpha = isFading ? 0.3f : 1.f, .time = 800, .onComplete = [object = object.get(), isFading] {
                     blink(object->shared_from_this(), !isFading);
                 }});
}
}

// A character on a face that can fly away, over a grey copy that stays.
class CoupletDesk::Tile : public Group {
public:
    explicit Tile(std::string shown) : character(std::move(shown)) {
        addFace()->alpha = 0.35f;
        face = addFace();
    }

    const std::string character;
    GroupPtr face;
    // Goes false when the placing is answered or the record lists the character. It does not come
    // back: restore lays new tiles instead.
    bool isAvailable = true;
    // One request per tile, so that another tile can be tapped while this one still waits for its
    // answer.
    OneRequest placing{*this};

private:
    GroupPtr addFace() {
        auto made = add<Group>();
        made->add<Panel>("row_own", tileSide, tileSide);
        shorten(*made->add<Text>(character, brushFor(character)), tileSide - 10);
        return made;
    }
};

CoupletDesk::CoupletDesk() {
    constexpr float buttonsY = 510, buttonsApart = 92, buttonWidth = 160;
    add<Panel>("box_lacquer", 400.f, 400.f)->setXY(middle, 360);
    for (const int side : {0, 1}) {
        scrolls[side] = add<HangingScroll>(scrollWidth, scrollLength);
        scrolls[side]->setXY(middle + (side ? scrollApart : -scrollApart), scrollTop);
    }
    title = add<Group>();
    const Value labels = cfgManager().contents("BUTTON");
    add<Button>(ButtonLook{.normalType = ButtonLook::plain,
                    .label = {.text = labels["RESET"].text(), .width = buttonWidth},
                    .onRelease = [this] { reset(); }})
        ->setXY(middle - buttonsApart, buttonsY);
    add<Button>(ButtonLook{.label = {.text = labels["CONFIRM"].text(), .width = buttonWidth},
                    .onRelease = [this] { submit(); }})
        ->setXY(middle + buttonsApart, buttonsY);
    marker = std::make_shared<Panel>("frame_highlight", blankSize.width, blankSize.height);
    blink(marker);
    insert(marker);
    tileLayer = add<Group>();
    // Comes last because it uses the scrolls, the title, the marker and the tile layer.
    restore(Entrance::oneByOne);
}

void CoupletDesk::restore(Entrance entrance) {
    const CoupletMod& quiz = coupletMod();
    // Without a question in the record this is -1. No line is written then, so blanks stays empty,
    // and showMarker hides the marker.
    const std::int64_t question = quiz.getRoleRecord()["QuestionIndex"].integer(-1);
    insert(marker, indexOf(*tileLayer));    // out of the line that goes
    for (const GroupPtr& line : std::exchange(lines, {})) line->removeSelf();
    blanks.clear();
    layTiles(quiz.getCoupletAnswerRandom()[question], entrance);
    if (question != -1) {
        title->clear();
        addRibbon(*title, {middle, 48}, numbered(texts()["TOP_TITLE"], numberChange(question)));
        const Value text = quiz.getTcCouplet(quiz.getCoupletQuestionList()[question])["CoupletQuestion"];
        for (const int side : {0, 1}) {
            writeLine(*scrolls[side], text[side + 1]);
            scrolls[side]->unroll(rollTime);
        }
    } else {
        for (const auto& scroll : scrolls) scroll->rollUp(rollTime);
    }
    filled = 0;
    for (const Value& placed : quiz.getRoleRecord()["AnswerData"].items()) {
        if (filled < blanks.size()) write(*blanks[filled++], placed.text());
        // Takes the first tile that is still free, so a character placed twice uses up two tiles.
        const auto used = std::ranges::find_if(
            tiles, [&](const auto& tile) { return tile->isAvailable && tile->character == placed.text(); });
        // The face is hidden and not the tile: the grey copy has to stay, and the delayed entrance
        // in layTiles makes the tile itself visible later.
        if (used != tiles.end()) (*used)->isAvailable = (*used)->face->isVisible = false;
    }
    showMarker();
}

void CoupletDesk::writeLine(HangingScroll& scroll, const Value& characters) {
    constexpr float widestStep = 60, margins = 50;
    // Up to seven characters stand 60 apart, and longer lines close up: ten get 420 / 10 = 42. The
    // line is centred, so five characters begin at (470 - 4 * 60) / 2 = 115.
    const float count = float(characters.size()), step = std::min(widestStep, (scrollLength - margins) / count);
    auto line = scroll.paper().add<Group>();
    lines.push_back(line);
    float y = (scrollLength - step * (count - 1)) / 2;
    for (const Value& character : characters.items()) {
        const bool isBlank = character == "#";
        if (isBlank) line->add<Panel>("well", blankSize.width, blankSize.height)->y = y;
        auto text = addText(*line, {0, y}, "");
        if (!isBlank) write(*text, character.text());
        // restore writes the first scroll before the second, so the blanks of the first are filled
        // first.
        if (isBlank) blanks.push_back(text);
        y += step;
    }
}

void CoupletDesk::layTiles(const Value& characters, Entrance entrance) {
    constexpr float drop = 30;
    tileLayer->clear();
    tiles.clear();
    const int count = characters.size();
    const std::vector<int> slots = getRandomNum(count);
    for (int i = 0; i < count; i++) {
        auto tile = tileLayer->add<Tile>(characters[i + 1].text());
        const Point slot = slotOf(slots[i] - 1, count);
        tile->setXY(slot.x, slot.y);
        btnClick(*tile, [this, tile = tile.get()] { place(*tile); });
        tiles.push_back(tile);
        if (entrance == Entrance::atOnce) continue;
        tile->isVisible = false;
        // The delay falls as i grows: of six tiles the first laid appears after 600 and the last
        // after 350.
        tile->performWithDelay(300 + 50 * (count - i), [tile = tile.get(), slot] {
            tile->isVisible = true;
            tile->alpha = 0.3f;
            tile->y = slot.y - drop;
            transition().to(tile->shared_from_this(), {.y = slot.y, .alpha = 1, .time = 100});
        });
    }
}

void CoupletDesk::place(Tile& tile) {
    if (!tile.isAvailable || tile.placing.isOpen() || isBusy()) return;
    coupletMod().coupletAnswer(tile.character, tile.placing.answer([this, &tile] { fly(tile); }));
}

void CoupletDesk::fly(Tile& tile) {
    tile.isAvailable = false;
    if (filled >= blanks.size()) return;
    // Counted before the flight and not on landing, so that a second tile answered meanwhile takes
    // the next blank.
    Text& blank = *blanks[filled++];
    showMarker();
    tile.toFront();
    const Point to = tileLayer->contentToLocal(blank.localToContent({}));
    const auto land = [&tile, &blank] {
        tile.face->isVisible = false;
        write(blank, tile.character);
    };
    constexpr float shrunk = blankSize.height / tileSide;
    // The face moves within its tile, so the tile's own place is subtracted: from a tile at (706,
    // 322) to a blank at (930, 215) it goes by (224, -107). It shrinks to 50 / 72 to match the
    // blank's height.
    transition().to(tile.face,
        {.x = to.x - tile.x, .y = to.y - tile.y, .xScale = shrunk, .yScale = shrunk, .time = 300, .onComplete = land});
}

// It stands on the blank's own line, and rolls up with it.
void CoupletDesk::showMarker() {
    marker->isVisible = filled < blanks.size();
    if (!marker->isVisible) return;
    blanks[filled]->parent()->insert(marker);
    marker->setXY(blanks[filled]->x, blanks[filled]->y);
}

void CoupletDesk::reset() {
    if (!isBusy()) coupletMod().resetAnswer(asking.answer([this] { restore(Entrance::atOnce); }));
}

void CoupletDesk::submit() {
    if (isBusy()) return;
    const auto right = [this](const Value& reply) { goOn(reply["AwardList"]); };
    const auto wrong = [this](const Value&) {
        restore(Entrance::atOnce);
        uiCommon().prompt(texts()["TIPS"][3].text());
    };
    // The first callback does nothing itself, but its request keeps isBusy true until the answer
    // comes. What follows is decided by the other two.
    coupletMod().affirmSubmit(asking.answer([](const Value&) {}), whileAlive(right), whileAlive(wrong));
}

void CoupletDesk::goOn(const Value& awards) {
    musicMod().play("drill", 7);
    // With a finish time the round is over, so the result covers the desk and nothing is restored.
    if (coupletMod().getRoundFinishTime()) return showRoundResult(*parent(), awards);
    isRolling = true;
    scrolls[0]->rollUp(rollTime);
    // Both scrolls take the same time, so one callback serves for both. Until it runs, isRolling
    // holds back tiles, reset and submit.
    scrolls[1]->rollUp(rollTime, [this] {
        isRolling = false;
        restore(Entrance::oneByOne);
    });
    showQuestionAwards(*parent(), awards);
}
