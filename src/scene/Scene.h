// A full screen that is reached by its name. It registers itself beside its code:
//     const SceneName<IslandScene> name("scene.island.islandScene");
// Its constructor may take the record it was opened with, and what is to follow when it has done its work.
#pragma once
#include "engine/Callback.h"
#include "ui/widgets/View.h"

class FullScreen;

class Scene : public View {
public:
    virtual void init() {}    // shows what has changed meanwhile

    bool fullScreen = false;    // for the screen adapter

protected:
    Scene();

    virtual void goBack();    // to where the player came from

    // The two buttons for it. With either, the back key does the same.
    void addBackButton();
    std::shared_ptr<FullScreen> addPage(const std::string& title);
};

namespace scenes {
// Of an errand that is late it opens nothing, and only does what its closing would have done.
using Open = std::function<std::shared_ptr<Scene>(const Value& params, const Callback<>& listener)>;
void add(const std::string& name, Open open);
const Open* find(const std::string& name);    // null if there is no such screen
}

template <std::derived_from<Scene> Screen> struct SceneName {
    explicit SceneName(const char* name) {
        scenes::add(name, [](const Value& params, const Callback<>& listener) -> std::shared_ptr<Scene> {
            if (Errand::isLate()) return listener(), nullptr;
            if constexpr (std::constructible_from<Screen, Value, Callback<>>) return openView<Screen>(params, listener);
            else if constexpr (std::constructible_from<Screen, Value>) return openView<Screen>(params);
            else return openView<Screen>();
        });
    }
};
