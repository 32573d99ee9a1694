#include "runtime/Switches.h"
#include "scene/Scene.h"
#include "scene/login/titlePage.h"

namespace {
// Brings the resources up to date. The package is complete, so nothing remains to be done.
class UpdateScene : public Scene {
public:
    UpdateScene(const Value&, const Callback<>& listener) {
        addTitlePage(*group());
        group()->performWithDelay(0, [listener] {
            switches().UPDATER.RES_DOWNLOAD_COMPLETE = true;
            listener();
        });
    }
};
const SceneName<UpdateScene> updateName("updater.scene");
}
