#include "scene/SceneManager.h"

#include "engine/display/Stage.h"
#include "event/EventManager.h"
#include "log/log.h"
#include "scene/PlainScene.h"

#include <algorithm>

namespace {
std::shared_ptr<Scene> open(const std::string& name, const Value& params, const Callback<>& listener) {
    std::shared_ptr<Scene> made;
    if (const scenes::Open* known = scenes::find(name))
        guarded(name.c_str(), [&] { made = (*known)(params, listener); });
    else note("no screen for " + name);
    return made ? made : openView<PlainScene>(name, params);
}

void close(const std::weak_ptr<Scene>& scene) {
    if (const auto left = scene.lock()) left->close();
}
}

void SceneManager::goTo(const std::string& name, const Value& params, const Callback<>& listener) {
    hideOverlay();
    close(shown.scene);
    stage().scenes()->clear();    // also what a screen that failed has left
    before = std::exchange(shown, {name, params, {}});
    way.push_back(before);
    way.erase(std::ranges::find(way, name, &Shown::name), way.end());
    shown.scene = open(name, params, listener);
    eventManager().dispatchEvent("__scene", {{"phase", "ended"}, {"curScene", name}, {"flag", params["flag"]}});
}

void SceneManager::back() {
    if (!overlay.name.empty()) return hideOverlay();
    const Shown last = way.empty() ? Shown() : way.back();
    goTo(last.name.empty() ? "scene.placeMap.placeMapScene" : last.name, last.params);
}

void SceneManager::showOverlay(const std::string& name, const Value& params) {
    hideOverlay();
    overlay = {name, params, {}};
    overlay.scene = open(name, params, {});
    if (const auto scene = overlay.scene.lock(); scene && overlayShown) overlayShown(*scene);
}

void SceneManager::raiseOverlay() {
    if (const auto scene = overlay.scene.lock(); scene && scene->isOpen()) stage().root()->insert(scene->group());
}

void SceneManager::hideOverlay() { close(std::exchange(overlay, {}).scene); }

std::shared_ptr<Scene> SceneManager::find(const std::string& name) const {
    for (const Shown& one : {overlay, shown})
        if (one.name == name) return one.scene.lock();
    return nullptr;
}
