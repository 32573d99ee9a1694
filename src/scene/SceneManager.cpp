/*
 * Changes the full screen and its overlay, and remembers the way back. The public calls go through
 * whenInSight(), which waits while something covers the screen of the errand; then change(),
 * leave(), cover() or uncover() does the work on `shown`, `overlay` and `way`. These four look
 * again whether the errand is late, since that may have changed during the wait.
 */
#include "scene/SceneManager.h"

#include "engine/Timer.h"
#include "engine/display/Errand.h"
#include "engine/display/Screens.h"
#include "engine/display/Stage.h"
#include "event/EventManager.h"
#include "log/log.h"
#include "runtime/Runtime.h"
#include "scene/Scene.h"
#include "scene/SceneMusic.h"

#include <algorithm>

namespace {
constexpr const char* mainScene = "scene.placeMap.placeMapScene";

bool isKnown(const std::string& name) {
    if (!scenes::find(name)) report("no screen is named " + name);
    return scenes::find(name);
}

// None if it fails, which is reported.
std::shared_ptr<Scene> open(const std::string& name, const Value& params, const Callback<>& listener) {
    std::shared_ptr<Scene> made;
    guarded(name.c_str(), [&] { made = (*scenes::find(name))(params, listener); });
    return made;
}

void close(const std::weak_ptr<Scene>& scene) {
    if (const auto left = scene.lock()) left->close();
}

// What the player has opened over the screen of this errand meanwhile; null if there is nothing.
GroupPtr coverOfErrand() {
    // This group is not meant to be seen: it is noted as a screen of the errand so that cover()
    // can be asked what lies over it.
    const auto next = std::make_shared<Group>();
    Errand::noteScreen(next, [] {});
    return screens().cover(*next);
}

void whenInSight(const std::function<void()>& run) {
    const GroupPtr cover = coverOfErrand();
    if (!cover) return run();
    const auto goOn = [run, errand = Errand::current(), session = runtime().loginCount] {
        // A login in between drops the waiting call. Otherwise it looks for a cover anew under the
        // same errand, so several can be waited for in turn.
        if (session == runtime().loginCount) errand.goOn([&] { whenInSight(run); });
    };
    // What closes it may open the next one.
    cover->onFinalize([goOn] { timer().performWithDelay(1, goOn); });
}
}

void SceneManager::goTo(const std::string& name, const Value& params, const Callback<>& listener) {
    if (isKnown(name)) whenInSight([=, this] { change(name, params, listener); });
}

void SceneManager::back() {
    whenInSight([this] { leave(); });
}

void SceneManager::showOverlay(const std::string& name, const Value& params) {
    if (isKnown(name)) whenInSight([=, this] { cover(name, params); });
}

void SceneManager::hideOverlay() {
    whenInSight([this] { uncover(); });
}

void SceneManager::change(const std::string& name, const Value& params, const Callback<>& listener) {
    // The opener is still called, because for a late errand it runs the listener and builds
    // nothing. The shown screen and the way stay as they are.
    if (Errand::isLate()) return void(open(name, params, listener));
    uncover();
    close(shown.scene);
    stage().scenes()->clear();    // also what a screen that failed has left
    before = std::exchange(shown, {name, params, {}});
    way.push_back(before);
    // Going to a screen that is already on the way cuts the way there. From C, with A and B behind
    // it, a step to B makes the way A, B, C and then leaves A. A new name is not found, and
    // nothing is cut.
    way.erase(std::ranges::find(way, name, &Shown::name), way.end());
    playMusicOf(name);    // before that of what the scene opens by itself
    const auto made = open(name, params, listener);
    // A screen that fails sends the player back to the one before. The main scene is exempt, as it
    // is the last resort of leave() and would be tried over and over.
    if (!made && name != mainScene) return leave();
    shown.scene = made;
    eventManager().dispatchEvent("__scene", {{"phase", "ended"}, {"curScene", name}, {"flag", params["flag"]}});
}

void SceneManager::leave() {
    if (Errand::isLate()) return;    // the player has gone elsewhere by himself
    if (!overlay.name.empty()) return uncover();
    // This has to be a copy, because change() alters `way` while it still uses the name and the
    // parameters. An empty way, or the nameless entry from before the first scene, leads to the
    // main scene.
    const Shown last = way.empty() ? Shown() : way.back();
    change(last.name.empty() ? mainScene : last.name, last.params, {});
}

void SceneManager::cover(const std::string& name, const Value& params) {
    if (Errand::isLate()) return void(open(name, params, {}));
    uncover();
    // The name is set before the screen opens, so find() and current state agree on it meanwhile;
    // if opening fails, uncover() clears it.
    overlay = {name, params, {}};
    const auto made = open(name, params, {});
    if (!made) return uncover();
    overlay.scene = made;
    if (const auto scene = overlay.scene.lock(); scene && overlayShown) overlayShown(*scene);
}

void SceneManager::raiseOverlay() {
    whenInSight([this] {
        const auto scene = overlay.scene.lock();
        if (!Errand::isLate() && scene && scene->isOpen()) stage().root()->insert(scene->group());
    });
}

void SceneManager::uncover() {
    // The overlay is emptied before its scene closes, so whatever the closing sets off finds none.
    if (!Errand::isLate()) close(std::exchange(overlay, {}).scene);
}

std::shared_ptr<Scene> SceneManager::find(const std::string& name) const {
    for (const Shown& one : {overlay, shown})
        if (one.name == name) return one.scene.lock();
    return nullptr;
}
