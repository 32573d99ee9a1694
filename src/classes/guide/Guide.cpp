/*
 * Runs a scripted tutorial as a chain in which each step sets up the next. A step first listens
 * for its end, then waits for an event or a delay before it is shown; its end stores the progress,
 * if the step asks for that, and only then moves the index on. When a configuration has no more
 * steps the next id is tried, and an id without a configuration ends the tutorial. Closing it at
 * any point stops the waiting and releases the running flag and the lock on the back button.
 */
#include "classes/guide/Guide.h"

#include "classes/guide/GuideLayers.h"
#include "engine/display/Errand.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/rewards/storyTask/StoryTaskMod.h"
#include "scene/SceneManager.h"
#include "ui/widgets/StackPopup.h"
#include "value/lists.h"

#include <cassert>

namespace {
constexpr double overlayDelay = 100;    // ms
constexpr double noticeableWait = 100;
constexpr int beyondAllSteps = 9999;

void sendAdExt(const Value& tracking) {
    if (!tracking) return;
    const Value repeatCD = tracking["repeatCD"];
    adExtMod().sendAdExt(
        tracking["tEventKey"], tracking["eventData"], repeatCD ? std::optional(int(repeatCD.integer())) : std::nullopt);
}

void showOverlay(const Value& name, const Value& params) {
    // The params are copied before they are marked, so the script's own table stays as it was.
    const Value marked = tableOr(params.copy());
    marked.set("fromGuide", true);
    sceneManager().showOverlay(name.text(), marked);
}

// Only one of the three happens, an overlay before a scene before an action. A scene that is
// already current is not entered again, and the action gets its turn instead.
void changeScene(const Value& change, Guide& guide) {
    if (change["overlay"]) showOverlay(change["overlay"], change["params"]);
    else if (change["scene"] && change["scene"] != sceneManager().current())
        sceneManager().goTo(change["scene"].text());
    else if (const GuideAction* global = change["global"].as<GuideAction>()) (*global)(guide);
}
}

std::shared_ptr<Guide> Guide::start(
    const Tutorial& tutorial, Callback<> endListener, const GuideAction& startListener) {
    const Value id = tutorial.getCurGuideId ? tutorial.getCurGuideId() : Value();
    // This must be checked before the view is opened, since the constructor sets the running flag.
    if (!id || !tutorial.guideCfgs[id] || guideMod().isRunning()) return nullptr;
    auto guide = openView<Guide>(tutorial, std::move(endListener));
    guide->create(id.integer());
    if (tutorial.addSkipBtn) tutorial.addSkipBtn(*guide);
    if (startListener) startListener(*guide);
    return guide;
}

Guide::Guide(Tutorial played, Callback<> ended)
    : View(GuideLayers::newRoot()), tutorial(std::move(played)), endListener(std::move(ended)),
      layers(std::make_unique<GuideLayers>(*this)) {
    guideMod().setRunning(true);
    hear("cheatGuideClean", [this](Value) {
        clean();
        storyTaskMod().saveStoryTaskTipsStatus();
    });
}

// Defined here because the header only declares the layers' class, and destroying the pointer to
// it needs the full type.
Guide::~Guide() = default;

void Guide::clean() {
    if (!isOpen()) return;
    close();
    // Taken out before it is called, so the listener cannot run twice.
    std::exchange(endListener, {})();    // last: it may start the next tutorial
}

void Guide::closed() {
    stopWaiting();
    layers->clean();
    guideMod().setRunning(false);
    guideMod().cleanGuideObj();
    stackPopup().setLockBackFlag(false);
}

void Guide::create(std::int64_t id) {
    stackPopup().setLockBackFlag(true);
    guideId = id;
    const Value configuration = tutorial.guideCfgs[id];
    if (!configuration) {
        // The end is put off by a moment so that the caller can finish first; the start, for one,
        // still has a skip button and a listener to see to.
        group()->performWithDelay(1, [this] { clean(); });
        return;
    }
    if (const Value overlay = configuration["goTo"]["overlay"])
        group()->performWithDelay(overlayDelay, [overlay] { showOverlay(overlay, {}); });
    index = 1;
    runStep();
}

void Guide::runStep() {
    step = tutorial.guideCfgs[guideId]["step"][index];
    // Steps count from 1. After the fourth and last step of configuration 3, index 5 finds nothing
    // and configuration 4 begins.
    if (!step) return create(guideId + 1);
    // The end is listened for before the step is shown: a reply that comes early ends the step,
    // and its showing is cancelled.
    awaitEnd(step["actionId"]);
    const Value event = step["listenerEvent"];
    layers->showDelayMask(event || step["delay"].number(1) > noticeableWait);
    // The tutorial leads from screen to screen: what it shows is not late because the last step has left one.
    Errand().goOn([&] { awaitShow(event); });
}

void Guide::awaitShow(const Value& event) {
    const auto show = [this] { showStep(); };
    // A step that names an event waits for that and ignores its delay. One with neither is shown
    // after 1 ms.
    if (event) eventManager().addEventListener(event.text(), onShow.emplace([show](Value) { show(); }), 1);
    else showTimer = group()->performWithDelay(step["delay"].number(1), show);
}

void Guide::awaitEnd(const Value& actionId) {
    onEnd.emplace([this, actionId](const Value& told) {
        // With an action id the step ends at the server's reply to that action, and replies to
        // others are passed over. Without one, the tutorial's own signal ends it.
        if (!actionId || isSameId(told["ActionId"], actionId)) endStep();
    });
    eventManager().addEventListener(actionId ? "http" : "guide_next_step", *onEnd);
}

void Guide::showStep() {
    const Value shown = step;
    changeScene(shown["scene"], *this);
    if (!isOpen() || step != shown) return;    // the screen that came has ended the step, or the tutorial
    layers->show(shown);
    sendAdExt(shown["startSendAdExt"]);
    script::dispatchEvent(shown["event"]);
    // Done last, so that the tutorial lies above whatever the scene and the event have brought up.
    layers->toFront();
}

void Guide::endStep() {
    // Stopped first, so that a second reply or tap cannot end the same step again.
    stopWaiting();
    if (const Value fade = step["endTransitionMask"]) layers->createTransitionMask(fade);
    sendAdExt(step["endSendAdExt"]);
    save(step["updateId"], [this] {
        index++;
        runStep();
    });
}

void Guide::stopWaiting() {
    onShow.reset();
    onEnd.reset();
    timer().cancel(showTimer);
    if (layers) layers->removeVideo();
}

void Guide::save(const Value& updateId, const Callback<>& then) {
    if (!isOpen()) return;
    if (!updateId) return then();
    assert(tutorial.updateNewbieGuide);
    // Needed for a skip, which comes here without passing through the end of a step.
    stopWaiting();
    saving = true;
    const auto saved = [this, then] {
        // Cleared before going on, because a skip that continues from here does nothing while a
        // save is under way.
        saving = false;
        then();
    };
    // A reply that comes after the tutorial has closed is dropped.
    tutorial.updateNewbieGuide(updateId, whileOpen(saved), whileOpen([this] { close(); }));
}

void Guide::skipTo(int stepBefore) {
    // The index names the step before the wanted one, since ending a step adds one: 4 leads to
    // step 5. During a save only the index is set, and the save goes on from there when it is
    // done.
    index = stepBefore;
    if (isOpen() && step && !saving) endStep();
}

void Guide::skipConfiguration(const Value& updateId) {
    // No configuration is expected to reach this index, so the lookup finds no step and the next
    // configuration starts. The step being left still stores its own id on the way.
    save(updateId, [this] { skipTo(beyondAllSteps); });
}
