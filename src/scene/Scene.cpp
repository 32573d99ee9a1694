/*
 * Gives a scene its group on the stage and its ways back, and keeps the table by which screens are
 * opened by name.
 */
#include "scene/Scene.h"

#include "engine/display/Errand.h"
#include "engine/display/Stage.h"
#include "scene/SceneManager.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/FullScreen.h"
#include "ui/widgets/StackPopup.h"

#include <map>

namespace {
// Filled before `main` begins, and not changed any more.
std::map<std::string, scenes::Open>& known() {
    // Being local, the map is built at its first use, so screens can register from any file,
    // whichever is initialised first.
    static std::map<std::string, scenes::Open> all;
    return all;
}
}

Scene::Scene() : View(stage().scenes()->add<Group>()) {
    Errand::noteScreen(group(), [shown = group()] { shown->removeSelf(); });
}

void Scene::goBack() { sceneManager().back(); }

void Scene::addBackButton() {
    const auto back = [this] { goBack(); };
    group()->add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = back})->setXY(1076, 56);
    stackPopup().takeBackKey(group(), back);
}

std::shared_ptr<FullScreen> Scene::addPage(const std::string& title) {
    const auto back = [this] { goBack(); };
    stackPopup().takeBackKey(group(), back);
    return group()->add<FullScreen>(title, back);
}

// A name that is added twice keeps the later opener.
void scenes::add(const std::string& name, Open open) { known()[name] = std::move(open); }

const scenes::Open* scenes::find(const std::string& name) {
    const auto found = known().find(name);
    return found == known().end() ? nullptr : &found->second;
}
