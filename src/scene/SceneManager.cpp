#include "scene/SceneManager.h"

#include "engine/display/Errand.h"
#include "engine/display/Stage.h"
#include "event/EventManager.h"
#include "log/log.h"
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
}

void SceneManager::goTo(const std::string& name, const Value& params, const Callback<>& listener) {
    if (!isKnown(name)) return;
    if (Errand::isLate()) return void(open(name, params, listener));
    hideOverlay();
    close(shown.scene);
    stage().scenes()->clear();    // also what a screen that failed has left
    before = std::exchange(shown, {name, params, {}});
    way.push_back(before);
    way.erase(std::ranges::find(way, name, &Shown::name), way.end());
    playMusicOf(name);    // before that of what the scene opens by itself
    const auto made = open(name, params, listener);
    if (!made && name != mainScene) return back();
    shown.scene = made;
    eventManager().dispatchEvent("__scene", {{"phase", "ended"}, {"curScene", name}, {"flag", params["flag"]}});
}

void SceneManager::back() {
    if (Errand::isLate()) return;    // the player has gone elsewhere by himself
    if (!overlay.name.empty()) return hideOverlay();
    const Shown last = way.empty() ? Shown() : way.back();
    goTo(last.name.empty() ? mainScene : last.name, last.params);
}

void SceneManager::showOverlay(const std::string& name, const Value& params) {
    if (!isKnown(name)) return;
    if (Errand::isLate()) return void(open(name, params, {}));
    hideOverlay();
    overlay = {name, params, {}};
    const auto made = open(name, params, {});
    if (!made) return hideOverlay();
    overlay.scene = made;
    if (const auto scene = overlay.scene.lock(); scene && overlayShown) overlayShown(*scene);
}

void SceneManager::raiseOverlay() {
    if (Errand::isLate()) return;
    if (const auto scene = overlay.scene.lock(); scene && scene->isOpen()) stage().root()->insert(scene->group());
}

void SceneManager::hideOverlay() {
    if (!Errand::isLate()) close(std::exchange(overlay, {}).scene);
}

std::shared_ptr<Scene> SceneManager::find(const std::string& name) const {
    for (const Shown& one : {overlay, shown})
        if (one.name == name) return one.scene.lock();
    return nullptr;
}
