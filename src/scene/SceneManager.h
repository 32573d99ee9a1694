// Which full screen is shown, and what lies over it. Whatever a late answer would change here waits until the player has
// closed what he has opened meanwhile.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

#include <memory>
#include <string>
#include <vector>

class Scene;

class SceneManager {
public:
    // The scene that is left goes, and "__scene" is raised. `listener` follows when the new one has done its work.
    void goTo(const std::string& name, const Value& params = {}, const Callback<>& listener = {});

    void back();    // hides the overlay, or goes one step back on the way that led to this scene

    // Above the scene, which hears no touch until it is hidden.
    void showOverlay(const std::string& name, const Value& params = {});
    void raiseOverlay();    // above the boxes as well, for one that was asked for in a box
    void hideOverlay();

    const std::string& current() const { return shown.name; }
    const Value& currentParams() const { return shown.params; }
    const std::string& previous() const { return before.name; }
    std::shared_ptr<Scene> find(const std::string& name) const;    // null unless it is shown

    std::function<void(Scene&)> overlayShown;    // the screen adapter

private:
    void change(const std::string& name, const Value& params, const Callback<>& listener);
    void cover(const std::string& name, const Value& params);
    void uncover();
    void leave();

    struct Shown {
        std::string name;
        Value params;
        std::weak_ptr<Scene> scene;
    };
    Shown shown, before, overlay;
    std::vector<Shown> way;    // to the shown scene, without it and without circles
};

inline SceneManager& sceneManager() { return process<SceneManager>(); }
