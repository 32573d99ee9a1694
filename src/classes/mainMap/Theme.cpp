/*
 * Runs the entrance of the building buttons and offers the helpers for layers and tips. The
 * entrance is a row of tagged transitions used as timers, so ending it early means cancelling the
 * tag and then putting the buttons into their final state by hand.
 */
#include "classes/mainMap/Theme.h"

#include "engine/display/Transition.h"

GroupPtr Theme::createSceneEffect(Group& parent) {
    auto layer = std::make_shared<Group>();
    parent.insert(layer, 1);
    return layer;
}

void Theme::hideBoardBtns(bool state) {
    for (const auto& button : btns) button->isVisible = false;
    hideState = state;
}

void Theme::showBoardBtns() {
    for (const auto& button : btns) button->isVisible = true;
}

void Theme::showMapBoardEffect() {
    constexpr double apart = 83, shining = 600;
    // A second start would otherwise leave the first one's callbacks running among the new ones.
    transition().cancel(mapEffectTag);
    for (std::size_t i = 0; i < btns.size(); i++) {
        BuildingButton* button = btns[i].get();    // its transitions end with it
        button->y = button->initY;
        button->isVisible = false;
        // The third button appears after 166 ms and loses its blur at 766 ms.
        const double wait = apart * double(i);
        const auto appear = [button] {
            button->isVisible = true;
            button->showBlur();
        };
        transition().to(btns[i], {.time = wait, .tag = mapEffectTag, .onComplete = appear});
        transition().to(
            btns[i], {.time = wait + shining, .tag = mapEffectTag, .onComplete = [button] { button->cancelBlur(); }});
    }
}

void Theme::endMapBoardEffect() {
    transition().cancel(mapEffectTag);
    showBoardBtns();
    for (const auto& button : btns) button->cancelBlur();
}

std::shared_ptr<MapTips> Theme::createMapTips(std::vector<Point> positions, const std::string& tag) {
    return std::make_shared<MapTips>(std::move(positions), tag);
}
