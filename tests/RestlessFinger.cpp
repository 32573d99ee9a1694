/*
 * Gathers what can be tapped into a list and picks one entry by the dice. A thing listed more than
 * once is likelier to be hit.
 */
#include "RestlessFinger.h"

#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "scene/SceneManager.h"
#include "ui/Finger.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/StackPopup.h"

namespace {
// What a finger aims at: the texts that can be seen, and four times as often the buttons.
void findTargets(const DisplayPtr& shown, std::vector<DisplayPtr>& found) {
    // A hidden group hides its children too, so the search stops here.
    if (!shown->isVisible || shown->alpha <= 0) return;
    // A button's children are not searched: one button and two texts make six entries, four of
    // them the button.
    if (dynamic_cast<Button*>(shown.get())) found.insert(found.end(), 4, shown);
    else if (dynamic_cast<Text*>(shown.get())) found.push_back(shown);
    else if (const auto* group = dynamic_cast<Group*>(shown.get()))
        for (const DisplayPtr& child : group->children()) findTargets(child, found);
}
}

void RestlessFinger::tapSomething() {
    std::vector<DisplayPtr> targets;
    const auto& layers = stage().root()->children();
    for (auto layer = layers.rbegin(); layer != layers.rend() && targets.size() < 4; ++layer)
        findTargets(*layer, targets);
    // Adds everything on the stage if the top layers gave little, else one time in five.
    if (targets.size() < 4 || below(5) == 0) findTargets(stage().whole(), targets);
    if (!targets.empty()) tap(*targets[below(targets.size())]);
}

void RestlessFinger::leaveAll() {
    for (int box = 0; box < 6; box++) stackPopup().closeTopPopup();
    sceneManager().goTo("scene.placeMap.placeMapScene");
}
