#include "configs/CfgManager.h"
#include "modules/court/hunt/HuntRequestMod.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "scene/shop/HuntShop.h"
#include "ui/widgets/FullScreen.h"

namespace {
// An empty frame until the server has told the player's points.
class HuntShopScene : public Scene {
public:
    HuntShopScene() {
        auto waiting = addPage(cfgManager().contents("HUNT")["EXCHANGE"][2].text());
        huntRequestMod().askHuntData(whileOpen([=, this, waiting = waiting.get()](Value) {
            waiting->removeSelf();
            openView<HuntShop>(*group(), [] { sceneManager().back(); });
        }));
    }
};
const SceneName<HuntShopScene> huntShopName("scene.shop.huntShopScene");
}
