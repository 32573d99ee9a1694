/*
 * Runs one fishing trip on screen. The frame callback moves the angling on, and when a throw ends,
 * settle() reports it to the server; touches cast the hook or let go of the catch. Requests sent
 * from here take their Done from whenDone(), which marks the state as unsure until the answer has
 * come and refresh() has laid the waters anew. While an answer is pending, touches, stage changes
 * and the tackle page are held back, and leaving waits for it too.
 */
#include "scene/fishGames/AnglingView.h"

#include "engine/Loop.h"
#include "modules/games/fishGames/FishHookMod.h"
#include "modules/games/fishGames/FishMapMod.h"
#include "modules/games/fishGames/FishShopMod.h"
#include "modules/games/fishGames/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/fishGames/Pond.h"
#include "scene/fishGames/TripStatus.h"
#include "scene/fishGames/fishingTabs.h"
#include "scene/fishGames/sounds.h"
#include "scene/fishGames/trip.h"
#include "scene/page/LastMinutes.h"
#include "scene/page/boxes.h"
#include "ui/ImageGuideUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/LastPress.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/playground.h"
#include "value/lists.h"

#include <algorithm>
#include <map>

using namespace fishGames;
using page::Done;

namespace fishingPage {
namespace {
using Hook = Angling::Hook;
using Haul = Angling::Haul;

// The count as last known to the module. What the current throw has used is not yet taken off;
// show() does that.
std::int64_t powerLeft() { return fishGamesMod().getActivityData()["Power"].integer(); }

GroupPtr angler() {
    const Value worn = fishShopMod().getFishWearingItemId();
    const auto figure = imageGuideUi().createBigSpriteRole(
        findRecord(dataMod().getTcData("TcItemCharacter"), {{"ItemId", worn}})["FigureId"], worn);
    figure->setScale(0.3f);
    // The figure keeps its scale inside a group of its own, so whoever places or scales the group
    // does not overwrite the 0.3.
    const auto standing = std::make_shared<Group>();
    standing->insert(figure);
    return standing;
}

// What swam when the server last heard of it goes on from there.
std::vector<Thing> thingsOnEntering() {
    std::vector<Thing> things = fishBoardMod().things();
    for (Thing& thing : things)
        if (const Value seen = fishBoardMod().getServerSnapData(thing.uuid)) {
            // Held within the thing's own stretch of water: with home 300 and range 50, a reported
            // 380 becomes 350.
            thing.place.x = std::clamp(float(seen[1].number()), thing.home - thing.range, thing.home + thing.range);
            thing.direction = seen[3] == -1 ? -1 : 1;
        }
    return things;
}
}

AnglingView::AnglingView() : event(fishGamesMod().eventId()) {
    pond = addPlayground(*group())->add<Pond>(angler());
    pond->onTouch(meant([this](const TouchEvent& touched) {
        if (touched.phase == TouchEvent::began) touch();
        return true;
    }));
    status = group()->add<TripStatus>();
    group()->add<page::LastMinutes>([] { return fishGamesMod().playTimes(); }, [this] { leave(); })->setXY(1005, 166);
    hint = addText(*group(), {764, 130}, "",
        {.size = 20, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    addButtons();
    stackPopup().takeBackKey(group(), [this] { leave(); });

    for (const char* changed : {"fish_games_map_role_info", "fish_games_map_hook_power"})
        hear(changed, [this](const Value&) { refresh(); });
    hear("__scene", [this](const Value&) { close(); });
    group()->onFrame([this](double ms) { pass(ms); });
    // The places last reported go in first, because refresh() lays the board's list without them.
    angling.lay(thingsOnEntering());
    refresh();
}

void AnglingView::addButtons() {
    constexpr float buttonsApart = 80, labelWidth = buttonsApart - 6;
    const auto add = [this](Point at, const ButtonLook& look) {
        const auto button = group()->add<Button>(look);
        button->setXY(at.x, at.y);
        return button;
    };
    // The things' places are recorded before the page opens. With the hook out or an answer
    // pending nothing happens, so tackle does not change in the middle of a throw.
    const auto openTackle = [this] {
        if (angling.hook() != Hook::swings || asking.isOpen()) return;
        place();
        page::open(tacklePage());
    };
    add({1085 - 2 * buttonsApart, 48}, {.label = {.text = text("LIST"), .width = labelWidth},
                                           .glyph = "glyph_task",
                                           .onRelease = [this] { leaveTo([] { openTripAs(true); }); }});
    add({1085 - buttonsApart, 48},
        {.label = {.text = text("ITEMS"), .width = labelWidth}, .glyph = "glyph_bag", .onRelease = openTackle});
    add({1085, 48}, {.glyph = "glyph_back", .onRelease = [this] { leave(); }});
    // Shares its place with the finish button. refresh() shows at most one of them, since each
    // belongs to a different outcome.
    nextButton = add({124, 122}, {.label = {.text = text("NEXT_STAGE")}, .onRelease = [this] { goOn(); }});
    endButton = add({124, 122}, {.label = {.text = text("FINISH")}, .onRelease = [this] { goOn(); }});
    answerButton =
        add({334, 122}, {.normalType = ButtonLook::plain, .label = {.text = text("ANSWER")}, .onRelease = [] {
                             askStory(askedElement());
                         }});
}

void AnglingView::pass(double ms) {
    if (!isSameId(event, fishGamesMod().eventId())) {
        Module::toast("ACTIVITY", "ACTIVITY_END");
        return close();
    }
    // The request is over but its answer never ran, so isSure stays false and the next touch asks
    // the server again.
    if (isWaiting && !asking.isOpen()) {    // nobody answered, or nothing was sent
        isWaiting = false;
        refresh();
    }
    // Stands before the test for a box on top, so that a box lying over the view does not hold up
    // the leaving.
    if (isLeaving && !asking.isOpen()) {
        // Taken out before close(), so that it can still run when the view has been closed.
        const Callback<> next = std::exchange(afterwards, {});
        close();
        return next();
    }
    if (!stackPopup().isOnTop(*group())) return;    // time stands still under a box
    loop().keepPace();
    const bool wasPulling = angling.hook() == Hook::pulls;
    sinceCatch += ms;
    // The card of a new stage holds the hook still until a touch removes it.
    if (!card)
        if (const auto haul = angling.pass(ms)) settle(*haul);
    if (!wasPulling && angling.hook() == Hook::pulls) play(Sound::bites);
    show(ms);
    const std::string words = angling.hook() == Hook::pulls && !angling.isLettingGo() ? text("TAP_TO_LET_GO") : "";
    if (hint->text() != words) hint->setText(words);
    // The flag is tested last, so it is set only when the question is really asked. It keeps the
    // question from returning each frame after the player chose to stay; refresh() clears it once
    // fishing is possible again.
    if (angling.hook() == Hook::swings && !asking.isOpen() && isSpent() && !std::exchange(isEndTold, true)) endStage();
}

void AnglingView::show(double ms) {
    pond->show(angling, ms);
    // With 100 left at the last answer and 3 paid in this throw, 97 is shown.
    status->showPower(powerLeft() - angling.powerPaid());
}

void AnglingView::touch() {
    if (card) return std::exchange(card, nullptr)->removeSelf();
    if (asking.isOpen() || isLeaving) return;
    // An earlier request got no answer, so this touch fetches the state in place of casting.
    if (!isSure) return fishMapMod().enterSecondScene(whenDone());
    if (angling.hook() == Hook::pulls) return angling.letGo();
    constexpr double reaction = 400;    // ms: a tap that comes so late was still to let go
    // A tap 250 ms after a catch is dropped, as it would otherwise cast again at once and cost
    // power.
    if (sinceCatch < reaction) return;
    if (const std::string closed = whyNotNow(); !closed.empty()) return Module::toast(closed);
    if (isSpent()) return endStage();
    if (angling.hook() == Hook::swings) play(Sound::casts);
    angling.cast(powerLeft());
}

void AnglingView::leave() {
    leaveTo([] { eventManager().dispatchEvent("fish_games_trip_left"); });
}

// What hangs on the hook is let go of first, unless the waters have closed and nobody hears of it. An answer that is still
// to come never meets another trip.
void AnglingView::leaveTo(Callback<> next) {
    // The first call decides where to go; later ones are ignored. pass() carries it out as soon as
    // no answer is pending, which is why settling the last haul here is enough to make the leaving
    // wait.
    if (std::exchange(isLeaving, true)) return;
    afterwards = std::move(next);
    if (!whyNotNow().empty()) return;
    if (const auto haul = angling.finish()) settle(*haul);
}

void AnglingView::settle(const Haul& haul) {
    // Indexed by haul.end, so the order must match the values of that enum.
    constexpr Sound sounds[] = {Sound::splashes, Sound::isCaught, Sound::escapes, Sound::splashes};
    const std::string& uuid = haul.thing.uuid;
    play(sounds[haul.end]);
    // Writes down where things are now, before the blast is worked out and the haul is sent.
    place();
    fishBoardMod().forgetBlast();    // a keg whose cast failed still lies there
    if (haul.end == Haul::caught) {
        sinceCatch = 0;
        pond->land(haul.thing);
    }
    if (haul.end == Haul::burst) blowUp(fishBoardMod().explode(uuid));
    // Only a dropped thing sends a new place, as its uuid and the pair of x and y.
    const Value stopped = haul.end == Haul::dropped
                              ? Value::list({uuid, Value::list({haul.thing.place.x, haul.thing.place.y})})
                              : Value();
    const Done done = whenDone();
    // Set just for the call below and cleared right after it. An empty uuid, when nothing was on
    // the hook, becomes an empty Value.
    fishHookMod().setFishGameNowHoodId(uuid.empty() ? Value() : Value(uuid));
    fishHookMod().setHookRopeLength(haul.ropeAtBite);
    fishHookMod().fishGamesHook(haul.rope, stopped, uuid, done.after([this] { showGain(); }), thenAskTheServer(done));
    fishHookMod().setFishGameNowHoodId({});
}

// The keg bursts where it lies and the other things taken are landed one after another, with
// delays of 260, 320, 380 and so on. The rest is laid as the new waters.
void AnglingView::blowUp(const Elements& taken) {
    std::vector<Thing> left;
    double delay = 0;
    for (const Thing& thing : angling.things())
        if (!taken.contains(thing.uuid)) left.push_back(thing);
        else if (thing.isBomb) pond->blowUp(thing.place);
        else pond->land(thing, 200 + (delay += 60));
    angling.lay(std::move(left));
}

void AnglingView::showGain() {
    const Value won = fishGamesMod().getRoleData()["AwardList"], points = won["addScore"]["Count"];
    std::map<std::string, std::int64_t> items;
    // Coins and carried items are added up by name, so awards of 2 and 3 of the same item make one
    // line of 5. The map also sorts the lines by name.
    for (const Value& award : joined({won["coinAwardList"], won["carryAwardList"]}).items())
        items[page::itemName(award)] += ItemMod::getItemInfoDict(award)["Count"].integer();
    std::vector<std::string> lines;
    if (points.number() > 0) lines.push_back("+" + page::amount(points));
    for (const auto& [name, count] : items)
        lines.push_back(text("CAUGHT", {{"{name}", name}, {"{num}", page::amount(count)}}));
    pond->tellGain(lines);
    if (const Value asked = askedElement()) askStory(asked);
}

// The server's word counts, whatever was shown before.
Done AnglingView::whenDone() {
    // Doubt begins when the Done is made, not when the request is sent, so call this only when a
    // request surely follows. The answer clears it, runs what the request wanted done first, and
    // then leaves or refreshes.
    isSure = false;
    isWaiting = true;
    return Done(asking.answer([this](const Done::End& end, const Value& reply) {
        isSure = true;
        isWaiting = false;
        if (end.before) end.before(reply);
        if (end.then == Done::Then::close) leave();
        else refresh();
    }));
}

void AnglingView::refresh() {
    using Result = FishMapMod::StageResult;
    angling.lay(fishBoardMod().things());
    angling.isCalm = fishHookMod().getFishGamesStaticBuffFlag();
    status->refresh();
    show(0);    // a box may lie over it for long
    const Result result = fishMapMod().getFishGamesGameOverStatus();
    const bool isReached = result.outcome != Result::targetMissed;
    // Told once, when the target goes from missed to reached within a stage. stageShown still
    // holds the previous stage here, so it must not be updated before this test, or arriving at a
    // new stage could proclaim a target.
    if (!std::exchange(wasReached, isReached) && isReached && stageShown == result.stageId)
        pond->proclaim(text("TARGET_REACHED"));
    nextButton->isVisible = result.outcome == Result::stageWon;
    endButton->isVisible = result.outcome == Result::mapCleared;
    answerButton->isVisible = bool(askedElement());
    if (!isSpent()) isEndTold = false;
    // The same stage as before needs no new card. Otherwise a card still open is replaced.
    if (std::exchange(stageShown, result.stageId) == result.stageId) return;
    if (card) card->removeSelf();
    group()->insert(card = stageCard());
}

void AnglingView::place() {
    // The same table is emptied and refilled, so it holds no thing that has left the waters.
    placed->clear();
    for (const Thing& thing : angling.things())
        (*placed)[thing.uuid] = {.id = thing.elementId,
            .target = Element::Target{thing.place.x, thing.place.y},
            .xRange = thing.range,
            .isMove = thing.range > 0,
            .dirInView = thing.direction};
    fishBoardMod().setElementTable(placed);
}

// Power equal to FIXED_POWER still allows a throw; only less than that ends the stage, as do empty
// waters.
bool AnglingView::isSpent() const {
    return angling.things().empty() || powerLeft() < getFishGamesConstantValue("FIXED_POWER").integer();
}

// Asks and changes nothing by itself. The request's Done is made inside the confirm callbacks, so
// a player who chooses to stay does not leave the view waiting for an answer.
void AnglingView::endStage() {
    const auto result = fishMapMod().getFishGamesGameOverStatus();
    const Value scores{{"{score}", page::amount(result.score)}, {"{target}", page::amount(result.target)}};
    if (result.outcome != FishMapMod::StageResult::targetMissed) {
        const bool isLast = result.outcome == FishMapMod::StageResult::mapCleared;
        page::question({.title = text(isLast ? "MAP_CLEARED" : "TARGET_REACHED"),
            .text = text("STAGE_SCORE", scores),
            .confirm = whileOpen([this] { goOn(); }),
            .confirmLabel = text(isLast ? "FINISH" : "NEXT_STAGE"),
            .cancelLabel = text("STAY")});
        return;
    }
    page::question({.title = text(angling.things().empty() ? "EMPTY_WATERS" : "OUT_OF_POWER"),
        .text = text("TARGET_MISSED", scores),
        .confirm = whileOpen([this] { endTrip(whenDone()); }),
        .confirmLabel = text("FINISH"),
        .cancelLabel = text("STAY")});
}

void AnglingView::goOn() {
    // Tested here again because both the buttons and the question lead here, and a throw or a
    // request may have begun since they appeared.
    if (asking.isOpen() || isLeaving || angling.hook() != Hook::swings) return;
    if (fishMapMod().getFishGamesMapLastStage()) endTrip(whenDone());
    else goToNextStage(whenDone());
}
}
