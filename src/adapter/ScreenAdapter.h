// On a tall screen scenes are played beyond the content area. What does not reach out there gets the bars beside it, as
// long as it shows.
#pragma once
#include "engine/registry.h"
#include "event/EventManager.h"

class DisplayObject;
class Scene;

class ScreenAdapter {
public:
    ScreenAdapter();
    ~ScreenAdapter();

private:
    void changeScene(const std::string& name);

    Listener onScene{[this](Value change) {
        if (change["phase"] == "ended") changeScene(change["curScene"].text());
    }};
};

inline ScreenAdapter& screenAdapter() { return module<ScreenAdapter>(); }
