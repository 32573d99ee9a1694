// How the feast's game looks, and what it shows of a play that was settled.
#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "scene/manHanFeast/DishRow.h"
#include "scene/manHanFeast/FeastHud.h"
#include "scene/manHanFeast/FeastView.h"
#include "scene/manHanFeast/ServingTray.h"
#include "scene/manHanFeast/feastShared.h"
#include "scene/page/boxes.h"
#include "ui/Figure.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"

using namespace feast;
using namespace feastScreens;

namespace {
// The alarm begins when ten places are left, as the test on the length is "at least".
constexpr int nearTheEnd = DishLine::most - 10;
constexpr Point headlineMiddle{568, 150}, newsMiddle{568, 198}, hintMiddle{592, 464};
}

// Builds the table from back to front and keeps the parts that change later: the row, the rays,
// the number at the throne, the tray and the hint.
void FeastView::addTable() {
    constexpr float frame = 64;
    group()->add<Image>("scene_feast", contentWidth, contentHeight)->setXY(screenMiddle.x, screenMiddle.y);
    const auto area = group()->add<TouchArea>(contentWidth, contentHeight);
    area->setXY(screenMiddle.x, screenMiddle.y);
    // The area covers the whole content, so `touch` itself has to tell an aim from a finger
    // resting on the tray.
    area->onTouch([this](const TouchEvent& event) { return touch(event); });
    row = group()->add<DishRow>();
    group()->add<Image>("feast_hatch", 104.f, 96.f)->setXY(brook::hatch.x, brook::hatch.y);

    const auto throne = group()->add<Group>();
    throne->setXY(brook::throne.x, brook::throne.y);
    const auto rays = throne->add<Image>("feast_rays", 156.f, 156.f);
    rays->tint = {240, 96, 60};
    rays->alpha = 0.7f;
    // The turn depends on the time passed and not on the number of frames: 20 ms turn the rays by
    // one degree.
    rays->onFrame([shown = rays.get()](double ms) { shown->rotation += float(ms * 0.05); });
    // Kept under a second name because `showState` switches the rays on and off as a warning,
    // while the throne itself stays.
    alarm = rays;
    throne->add<Image>("feast_throne", 104.f, 104.f);
    throne->insert(portrait(Person::emperor, frame));
    placesLeft = addText(*throne, {0, 44}, "", {.size = 24, .colour = 1, .isBold = true, .outline = 20});

    tray = group()->add<ServingTray>();
    hint = addText(*group(), hintMiddle, "", {.size = 20, .colour = 1, .width = 520, .isBold = true, .outline = 20});
}

// Queues one step for each run of the outcome, counted from 1, and shows nothing itself. The gain
// is read now, while the shots still hold this play's score; a step reading it later could meet
// another one.
void FeastView::showRuns(const Outcome& outcome) {
    constexpr double toSee = 130, gapCloses = 340;
    const std::int64_t gain = game.shots.getShotBallScore();
    // With two runs, the first goes after 130 ms, without praise. The second goes 340 ms later
    // with both the gain and the praise. An outcome without runs queues nothing.
    for (int number = 1; number <= outcome.combo(); number++)
        show.then(number == 1 ? toSee : gapCloses, [=, this, run = outcome.runs[std::size_t(number - 1)]] {
            const Point at = row->takeAway(run);
            play(number == 1 ? Sound::cuts : Sound::rises);
            if (number == outcome.combo()) showWord(at, "+" + page::amount(gain), 30, 900);
            if (number > 1) showHeadline(praise(number), 44);
        });
}

// Words start at half size and grow within 200 ms. The returned pointer lets `showHeadline` take a
// word away before its time is over.
DisplayPtr FeastView::showWord(Point at, const std::string& word, float size, double time) {
    const auto shown = addText(*words, at, word,
        {.size = size, .colour = 6, .isBold = true, .face = TextStyle::title, .outline = 20, .outlineWidth = 3});
    shown->setScale(0.5f);
    transition().to(shown, {.xScale = 1, .yScale = 1, .time = 200, .easing = Easing::outBack});
    // News of 2200 ms stands for 1100, then rises and fades for 1100 and removes itself. Without
    // that, invisible words would gather in the group.
    transition().to(shown, {.y = at.y - 46,
                               .alpha = 0,
                               .time = time / 2,
                               .delay = time / 2,
                               .easing = Easing::inQuad,
                               .onComplete = [gone = shown.get()] { gone->removeSelf(); }});
    return shown;
}

void FeastView::showHeadline(const std::string& word, float size) {
    constexpr double time = 1600;
    // Headlines share one place, and 1600 ms is longer than the gap between two runs, so the older
    // word has to make room.
    if (headline) headline->removeSelf();
    headline = showWord(headlineMiddle, word, size, time);
}

// The last step of a settled play: state first, then what the play has earned, and the end of the
// game after all else.
void FeastView::showResult() {
    FeastShots& shots = game.shots;
    const Value role = game.getManHanFeastRoleDate();
    showState();
    // The flag is taken and cleared in one go; left set, it would bring the same award again after
    // the next play.
    if (std::exchange(shots.notices(level).upgradeFlag, false)) {
        play(Sound::succeeds);
        gameUi().showNewGettAwardEffect({.itemList = role["ScoreUpgrade"]["AwardList"]});
    }
    if (const auto overtaken = shots.getManHanFeastHistoryRank(); overtaken != FeastShots::Overtaking::nobody)
        showWord(newsMiddle,
            overtaken == FeastShots::Overtaking::everybody ? text("LEADS")
                                                           : text("OVERTAKEN", {{"{num}", role["OneRank"]}}),
            30, 2200);
    if (shots.getFirstGetSpecFood()) {
        // Cleared before the notice opens, so that the first delicacy is announced once.
        shots.setFirstGetSpecFood(false);
        page::notice({.title = text("DELICACY"), .text = text("FIRST_DELICACY")});
    }
    if (!line.isFull()) return;
    play(Sound::freezes);
    // As a queued step this keeps the show running, so nothing can be served in the 700 ms before
    // the question.
    show.then(700, [this] { lose(); });
}

void FeastView::showState() {
    const Value role = game.getManHanFeastRoleDate();
    // A line can grow beyond `most`, for which the count would fall below zero.
    const int left = std::max(DishLine::most - line.length(), 0);
    // The tray has to know of the knife first, because `show` decides by it whether the hand is
    // visible.
    tray->holdKnife(bool(knife));
    tray->show(int(hand[1].integer()), int(hand[2].integer()));
    hud->refresh();
    hud->markHelping(knife["ItemId"]);
    alarm->isVisible = line.length() >= nearTheEnd;
    placesLeft->setText(alarm->isVisible ? page::amount(left) : "");
    // The knife's hint goes before the others, as it tells what the next touch will do. At 0
    // places left the alarm stays lit but the hint is empty.
    hint->setText(knife                             ? text("AIM_KNIFE")
                  : role["CurScore"].integer() == 0 ? text("HOW_TO")
                  : alarm->isVisible && left > 0    ? text("NEAR_END", {{"{num}", left}})
                                                    : "");
}

// Both answers lead on: one asks the server for a new game of the same level, the other closes the
// view.
void FeastView::lose() {
    const Value role = game.getManHanFeastRoleDate();
    const std::string result =
        text("LOST", {{"{num}", page::amount(role["CurScore"])}, {"{best}", page::amount(role["HistoryMaxScore"])}});
    page::question({.title = text("GAME_OVER"),
        .text = result,
        .confirm = whileOpen([this] { replay(); }),
        .cancel = whileOpen([this] { close(); }),
        .confirmLabel = text("PLAY_AGAIN"),
        .cancelLabel = text("LEAVE")});
}
