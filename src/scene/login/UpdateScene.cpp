#include "configs/CfgManager.h"
#include "engine/display/Text.h"
#include "runtime/Switches.h"
#include "scene/Scene.h"
#include "scene/login/titlePage.h"
#include "ui/widgets/ProgressBar.h"

namespace {
// Brings the resources up to date. The package is complete, so nothing remains to be done.
class UpdateScene : public Scene {
public:
    UpdateScene(const Value&, const Callback<>& listener) {
        constexpr double filling = 600;
        addTitlePage(*group());
        const Value lines = cfgManager().contents("LOGIN")["LOADING"];
        group()->add<Text>(lines[1].text(), TextStyle{.size = 18, .colour = 1, .outline = 20})->setXY(HALF_W, 556);
        auto bar = group()->add<ProgressBar>(560, 0);
        bar->setXY(HALF_W, 592);
        bar->setRatio(1, filling);
        group()->performWithDelay(filling, [listener] {
            switches().UPDATER.RES_DOWNLOAD_COMPLETE = true;
            listener();
        });
    }
};
const SceneName<UpdateScene> updateName("updater.scene");
}
