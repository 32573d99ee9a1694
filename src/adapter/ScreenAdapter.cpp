/*
 * Does its work only where IS_IPHONEX is set: it widens the stage to the whole screen and asks for
 * the bars when something shown does not reach far enough out. Three ways lead there: a child put
 * into the root group, an overlay, and the end of a scene change. Each request lasts until the
 * display object it was made for is finalized, so requests and ends stay paired.
 */
#include "adapter/ScreenAdapter.h"

#include "adapter/AdapterGroup.h"
#include "engine/Window.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "runtime/Switches.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"

namespace {
void showBarsWith(DisplayObject& shown) {
    adapterGroup().setVisible(true);
    shown.onFinalize([] { adapterGroup().setVisible(false); });
}

AdapterParams tallScreen() {
    const Bounds screen = window().screen();
    const float marginX = -screen.xMin, marginY = -screen.yMin;
    return {.NAME = "iphone@3x",
        .X = 70,
        .Y = -20,
        .SCREENORIGIN_X = marginX,
        .SCREENORIGIN_Y = marginY,
        .WIDTH = SCREEN_W + 2 * marginX,
        .HEIGHT = SCREEN_H + 2 * marginY};
}

// As large as the content, but not as the screen.
bool needsBars(const DisplayObject& child) {
    const AdapterParams& screen = switches().ADAPTER_PARAMS;
    // With a margin of 100 a child SCREEN_W + 50 wide gets bars, and one of SCREEN_W + 100 does
    // not on account of its width. A margin of 0 leaves its direction out, as no size fits the
    // range.
    const auto [width, height] = child.size();
    return child.isVisible && ((width >= SCREEN_W && width < SCREEN_W + screen.SCREENORIGIN_X) ||
                                  (height >= SCREEN_H && height < SCREEN_H + screen.SCREENORIGIN_Y));
}

void childInserted(const DisplayPtr& child, RootGroup::Bars bars) {
    if (bars == RootGroup::Bars::unchanged) return;
    // By then it has got what stands in it.
    child->performWithDelay(1, [bars, child = child.get()] {
        if (bars == RootGroup::Bars::shown || needsBars(*child)) showBarsWith(*child);
    });
}
}

ScreenAdapter::ScreenAdapter() {
    if (!switches().IS_IPHONEX) return;
    // Stored before anything is hooked up, as needsBars() and changeScene() compare sizes with it.
    const AdapterParams& screen = switches().ADAPTER_PARAMS = tallScreen();
    wholeScreen().size = {screen.WIDTH, screen.HEIGHT};
    stage().root()->inserted = childInserted;
    sceneManager().overlayShown = [](Scene& overlay) {
        if (!overlay.fullScreen) showBarsWith(*overlay.group());
    };
    eventManager().addEventListener("__scene", onScene);
}

ScreenAdapter::~ScreenAdapter() {
    stage().root()->inserted = nullptr;
    sceneManager().overlayShown = nullptr;
}

void ScreenAdapter::changeScene(const std::string& name) {
    const std::shared_ptr<Scene> scene = sceneManager().find(name);
    if (!scene) return;
    const AdapterParams& screen = switches().ADAPTER_PARAMS;
    const auto [width, height] = scene->group()->size();
    // Unlike needsBars() this has no lower limit: a scene smaller than the content gets bars too.
    if (scene->fullScreen || width < SCREEN_W + screen.SCREENORIGIN_X || height < SCREEN_H + screen.SCREENORIGIN_Y)
        showBarsWith(*scene->group());
}
