#include "configs/CfgManager.h"
#include "modules/hunt/HuntRequestMod.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "scene/shop/HuntShop.h"
#include "ui/FullScreen.h"
#include "ui/StackPopup.h"

namespace {
// An empty frame until the server has told the player's points.
class HuntShopScene : public Scene {
public:
    HuntShopScene() {
        const auto back = [] { sceneManager().back(); };
        stackPopup().takeBackKey(group(), back);
        auto waiting = group()->add<FullScreen>(cfgManager().contents("HUNT")["EXCHANGE"][2].text(), back);
        huntRequestMod().askHuntData(whileOpen([=, this, waiting = waiting.get()](Value) {
            waiting->removeSelf();
            openView<HuntShop>(*group(), back);
        }));
    }
};
const SceneName<HuntShopScene> name("scene.shop.huntShopScene");
}
