// Which full screen is shown.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

#include <string>

class SceneManager {
public:
    void goTo(const std::string& name, const Value& params = {}) {
        shown = name;
        shownParams = params;
    }

    // Above the scene, which hears no touch until it is hidden.
    void showOverlay(const std::string& /*name*/, const Value& /*params*/ = {}) { unbuilt(); }

    const std::string& current() const { return shown; }
    const Value& currentParams() const { return shownParams; }

private:
    std::string shown;
    Value shownParams;
};

inline SceneManager& sceneManager() { return process<SceneManager>(); }
