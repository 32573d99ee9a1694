/*
 * Draws three things from a PlayedGame: the clock, the points with their bar, and a column of
 * cooks. The constructor builds the clock and the points, which need no game. show() can then be
 * called over and over: it compares with what is on screen and sets most texts only when they
 * change. The column of cooks waits for the first show() whose game has players, as their number
 * and names come from there.
 */
#include "scene/barbecue/Scoreboard.h"

#include "engine/display/Transition.h"
#include "modules/social/barbecue/Game.h"
#include "tools/lists.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

namespace barbecue {
namespace {
constexpr float barWidth = 118, barHeight = 12;

// Rounds up to whole seconds, so 0:00 stands only when nothing is left: 1 ms gives 0:01, and 9500
// ms gives (9500 + 999) / 1000 = 10, shown as 0:10. Times below 0 or above gameTime are clamped.
std::string minutes(Ms left) {
    const Ms seconds = (std::clamp<Ms>(left, 0, gameTime) + 999) / 1000, rest = seconds % 60;
    return std::to_string(seconds / 60) + (rest < 10 ? ":0" : ":") + std::to_string(rest);
}

void setIfNew(Text& text, const std::string& words) {
    if (text.text() != words) text.setText(words);
}
}

Scoreboard::Scoreboard() {
    addClock();
    addPoints();
}

void Scoreboard::addClock() {
    constexpr Point place{80, 46};
    add<Panel>("panel_tip", 132.f, 64.f)->setXY(place.x, place.y);
    const auto glass = add<Image>("glyph_hourglass", 28.f, 28.f);
    glass->setXY(place.x - 42, place.y);
    clock =
        addText(*this, {place.x + 16, place.y}, "", {.size = 28, .colour = Colour::heading, .face = TextStyle::title});
}

void Scoreboard::addPoints() {
    add<Panel>("panel_tip", 132.f, 116.f)->setXY(pointsPlace.x, pointsPlace.y);
    addText(*this, {pointsPlace.x, pointsPlace.y - 42}, text("POINTS"), {.size = 18, .colour = Colour::body});
    points = addText(*this, {pointsPlace.x, pointsPlace.y - 10}, "0",
        {.size = 34, .colour = Colour::heading, .face = TextStyle::title});
    const float barY = pointsPlace.y + 20;
    add<Panel>("bar_track", barWidth, barHeight + 6)->setXY(pointsPlace.x, barY);
    bar = add<Panel>("bar_gold", barHeight, barHeight);
    // Anchored at its left end, so that a new size makes it grow to the right only.
    bar->setAnchor(0, 0.5f);
    bar->setXY(pointsPlace.x - barWidth / 2 + 3, barY);
    goal = addText(*this, {pointsPlace.x, pointsPlace.y + 44}, "", {.size = 16, .colour = Colour::body});
}

void Scoreboard::show(const PlayedGame& game) {
    constexpr Ms soon = 10000;
    // A clock below 0 counts as 0, so the full time stands until it runs.
    const Ms left = gameTime - std::max<Ms>(0, game.clock());
    setIfNew(*clock, minutes(left));
    if (left < soon) {
        uiCommon().setNewFontColorId(*clock, Colour::closed);
        // Jumps up as each second begins and shrinks through it: 1.075 at 9500 ms, 1 at 9000 ms.
        clock->setScale(1 + 0.15f * float(left % 1000) / 1000);    // it beats
    }
    const int own = game.own().points, next = game.nextStep();
    // No next step means that the bar is full.
    const float part = next > 0 ? float(own) / float(next) : 1;
    // The bar has 112 to fill: 30 points of 120 make it 28 wide. It is never narrower than it is
    // high, even at 0 points.
    bar->setSize({std::max(barHeight, part * (barWidth - 6)), barHeight});
    setIfNew(
        *goal, next > 0 ? text(next == game.goal() ? "GOAL" : "NEXT_STEP", {{"{num}", next}}) : text("GOAL_REACHED"));
    if (own != shownPoints) {
        shownPoints = own;
        points->setText(std::to_string(own));
        // A running animation is stopped and the size put back, so that gains in quick succession
        // don't start from a size in between.
        transition().cancel(*points);
        points->setScale(1);
        apply1({.target = points});
    }
    showCooks(game);
}

void Scoreboard::showCooks(const PlayedGame& game) {
    constexpr float middle = 1036, top = 128, apart = 62, side = 48, headX = -66, textX = 26, nameWidth = 126;
    // Built once; later calls just update the scores. Rows lie at 128, 190, 252 and so on.
    if (cooks.empty())
        for (const Value& player : game.players().items()) {
            const float y = top + apart * float(cooks.size());
            add<Panel>("panel_tip", 188.f, 54.f)->setXY(middle, y);
            const GroupPtr head = portraitOf(player["RoleGuid"], side);
            head->setXY(middle + headX, y);
            insert(head);
            const bool isSelf = isSameId(player["RoleGuid"], game.selfId());
            const auto name = addText(*this, {middle + textX, y - 12}, personOf(player["RoleGuid"])["NickName"].text(),
                {.size = 16, .colour = Colour::body});
            shorten(*name, nameWidth);
            cooks.emplace_back(player["RoleGuid"].text(),
                addText(*this, {middle + textX, y + 11}, "",
                    {.size = 20, .colour = isSelf ? Colour::heading : Colour::ink, .isBold = true}));
        }
    for (const auto& [id, score] : cooks) {
        // The player's own score comes from game.own(), as in the points above, so the two agree;
        // the others' come from the list of players.
        const Value known = findById(game.players(), "RoleGuid", id)["Score"];
        setIfNew(*score, std::to_string(id == game.selfId() ? game.own().points : known.integer()));
    }
}
}
