#include "scene/Scene.h"
#include "scene/login/titlePage.h"

namespace {
// The publisher's screen. There is nothing of his to show, so it only greets.
class SdkScene : public Scene {
public:
    SdkScene(const Value&, const Callback<>& listener) {
        addTitlePage(*group());
        group()->performWithDelay(0, listener);
    }
};
const SceneName<SdkScene> sdkName("scene.login.sdkScene");
}
