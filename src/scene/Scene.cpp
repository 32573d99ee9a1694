#include "scene/Scene.h"

#include "engine/display/Stage.h"

#include <map>

namespace {
// Filled before `main` begins, and not changed any more.
std::map<std::string, scenes::Open>& known() {
    static std::map<std::string, scenes::Open> all;
    return all;
}
}

Scene::Scene() : View(stage().scenes()->add<Group>()) {}

void scenes::add(const std::string& name, Open open) { known()[name] = std::move(open); }

const scenes::Open* scenes::find(const std::string& name) {
    const auto found = known().find(name);
    return found == known().end() ? nullptr : &found->second;
}
