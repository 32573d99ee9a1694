/*
 * Plays the run as a cycle of states: still while a press may start a ladder, laying while it
 * comes down, laid until it is judged, walking until he has crossed or fallen, then still again
 * through standAnew. Touches grow and release the ladder, pass moves things on frame by frame, and
 * Platforms draws the motion. The outcome comes from the server's answer to lay, so judging waits
 * for both the ladder and the request. A wish to leave is kept until he stands still.
 */
#include "scene/ministerRehearse/LadderGame.h"

#include "engine/Loop.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "modules/expeditions/ministerRehearse/RehearseClimbMod.h"
#include "modules/session/music/MusicMod.h"
#include "scene/page/LastMinutes.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/LastPress.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

namespace rehearsalPage {
namespace {
enum class Sound { drum = 1, gong, flute };    // as the catalogue has them

void play(Sound sound) { musicMod().play("minister_rehearse", int(sound)); }

std::string soFar() {
    return text(
        "SO_FAR", {{"{steps}", page::amount(own()["CurStepCount"])}, {"{score}", page::amount(own()["CurScore"])}});
}
}

LadderGame::LadderGame(Rehearsal::Level ofLevel) : level(ofLevel), eventId(ministerRehearseMod().eventId()) {
    group()->insert(uiCommon().createMaskLayer({.alpha = 1}));
    platforms = group()->add<Platforms>(own()["MinisterCfgId"]);
    const auto whole = group()->add<TouchArea>(contentWidth, contentHeight);
    whole->setXY(screenMiddle.x, screenMiddle.y);
    whole->onTouch(meant([this](const TouchEvent& event) { return touch(event); }));
    addBoard();
    // A trick has helped him, or the server has told where he really stands.
    for (const char* changed : {"update_minister_rehearse_cheat_data", "update_minister_rehearse_init_plat_func"})
        hear(changed, [this](const Value&) {
            if (minister == still) standAnew();
        });
    hear("__scene", [this](const Value&) { close(); });
    stackPopup().takeBackKey(group(), [this] { isLeaving = true; });
    group()->onFrame([this](double ms) { pass(ms); });
    // Has to follow addBoard, because it writes to the hint and the run that are made there.
    standAnew();
}

void LadderGame::addBoard() {
    constexpr float width = 460, height = 64, y = 44, timeY = 98, buttonY = 56, hintY = 606;
    group()->add<Panel>("panel_tip", width, height)->setXY(screenMiddle.x, y);
    run = group()->add<Group>();
    run->setXY(screenMiddle.x, y);
    hint = addText(*group(), {screenMiddle.x, hintY}, text("HOLD"),
        {.size = 20, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    group()
        ->add<Button>(ButtonLook{.normalType = ButtonLook::plain,
            .label = {.text = text("TRICKS"), .width = 150},
            .onRelease =
                [this] {
                    if (minister == still && !asking.isOpen()) offerTricks(level);
                }})
        ->setXY(116, buttonY);
    const auto leave = [this] { isLeaving = true; };
    group()->add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = leave})->setXY(1076, buttonY);
    group()
        ->add<page::LastMinutes>([] { return ministerRehearseMod().playTimes(); }, leave)
        ->setXY(screenMiddle.x, timeY);
}

void LadderGame::showRun() {
    constexpr float heartX = 128, apart = 34, room = 310;
    constexpr int mostHearts = 3;
    run->clear();
    fontAdaptation(*addText(*run, {-60, 0}, soFar(), {.size = 20, .isBold = true}), {room, 0});
    // Lives are kept within 0 to 99, but no more than three hearts are drawn: five lives give
    // hearts at 128, 162 and 196.
    const int lives = own()["CurHp"].within(0, 99);
    for (int life = 1; life <= std::min(lives, mostHearts); life++)
        run->add<Image>("heart_on")->setXY(heartX + float(life - 1) * apart, 0);
}

// A press counts only while he stands still, has not fallen and no request is open. Letting go
// lays the ladder; a cancelled touch, or a release under another box, empties held and takes the
// ladder away again.
bool LadderGame::touch(const TouchEvent& event) {
    if (event.phase == TouchEvent::began && minister == still && !asking.isOpen() && !hasFallen()) {
        // The focus is taken even if the press is then refused; the end of the touch gives it
        // back.
        stage().setFocus(event.target);
        if (const std::string why = whyNotNow(); !why.empty()) Module::toast(why);
        else held = 0;
    } else if (event.phase == TouchEvent::ended || event.phase == TouchEvent::cancelled) {
        stage().setFocus(nullptr);
        // A box may have opened over the growing ladder.
        if (held && event.phase == TouchEvent::ended && stackPopup().isOnTop(*group())) lay();
        else if (std::exchange(held, std::nullopt)) platforms->raise(0);
    }
    return true;
}

// The order of the tests matters. A change of event closes the view even in the middle of a step,
// while leaving waits for still. Under another box nothing grows or is judged. Growth comes before
// the test for an open request, and judging after it.
void LadderGame::pass(double ms) {
    if (!isSameId(eventId, ministerRehearseMod().eventId())) return close();
    if (isLeaving && minister == still) return close();
    if (!stackPopup().isOnTop(*group())) return;
    loop().keepPace();
    // The whole time held is turned into a length, not the single frame: after frames of 16 and 17
    // ms the length is that for 33.
    if (held) platforms->raise(gap.lengthAfter(*held += ms));
    if (asking.isOpen()) return;
    if (minister == laid) judge();
    else if (minister == still && hasFallen()) endRun();
}

void LadderGame::lay() {
    // Emptying held stops pass from raising the ladder any further.
    const int length = gap.lengthAfter(*std::exchange(held, std::nullopt));
    hint->setText("");
    minister = laying;
    // Comes before the request, so that a box brought by the reply already waits for the end of
    // the step.
    ministerRehearseUi().beginStep();
    outcome = Outcome::unknown;
    // Draws the very length that is sent, even if no frame has passed since the press.
    platforms->raise(length);
    platforms->lay(whileOpen([this] {
        minister = laid;
        play(Sound::drum);
    }));
    // The step count is noted before the request and compared after it: from 7 to 8 he has
    // crossed, from 7 to 7 he has missed.
    const auto told = [this, before = own()["CurStepCount"].integer()](const Value&) {
        outcome = own()["CurStepCount"].integer() > before ? Outcome::crossed : Outcome::missed;
        record = recordText();
    };
    rehearseClimbMod().getMinisterRehearseSetLadder(level, length, asking.answer(told));
}

// The ladder lies, and the server has answered or never will.
void LadderGame::judge() {
    // Without an outcome no walk is played, and he is put back before the gap that the data holds.
    if (outcome == Outcome::unknown) return standAnew();
    minister = walking;
    // The award is told when the motion has ended, before standAnew draws the next gap.
    const auto arrive = whileOpen([this] {
        tellStepAward();
        standAnew();
    });
    play(outcome == Outcome::crossed ? Sound::flute : Sound::gong);
    if (outcome == Outcome::crossed) platforms->cross(arrive);
    else platforms->fall(arrive);
}

// Brings state, gap, picture and board back in line with the held data, which is why corrections
// from the server end here too. The step is ended last, when the board is up to date.
void LadderGame::standAnew() {
    minister = still;
    gap = Gap(own()["NextStep"]);
    platforms->stand(gap);
    hint->setText(text("HOLD"));
    showRun();
    ministerRehearseUi().endStep();
}

void LadderGame::endRun() {
    const std::int64_t vitality = own()["VitData"]["Remaining"].integer();
    // The title must be chosen before the next line empties the record; that emptying keeps a
    // record from being told twice.
    const std::string title = text(record.empty() ? "RUN_ENDS" : "RECORD");
    const std::string told = record.empty() ? soFar() : std::exchange(record, "");
    const auto leave = whileOpen([this] { close(); });
    if (vitality <= 0 || !whyNotNow().empty())
        return void(page::notice({.title = title, .text = told, .closed = leave}));
    const auto replay = whileOpen([this] {
        // Asked again, since things may have changed while the question was open.
        if (const std::string why = whyNotNow(); !why.empty()) return Module::toast(why), close();
        rehearseClimbMod().getMinisterRehearseReplay(level, asking.answer([this](const Value&) { standAnew(); }));
    });
    page::question({.title = title,
        .text = told + "\n" + text("VITALITY") + ": " + page::amount(vitality),
        .confirm = replay,
        .cancel = leave,
        .confirmLabel = text("REPLAY"),
        .cancelLabel = text("LEAVE")});
}

void playLadders(Rehearsal::Level level) { openView<LadderGame>(level); }
}
