/*
 * Shows a titled waiting page, asks the server for the hunt's data and puts the shop in its place
 * when the answer comes. A failure shows the refusal, if there is one, and leads back to the scene
 * before. Both callbacks go through whileOpen, as the answer may come after the player has left.
 */
#include "configs/CfgManager.h"
#include "modules/court/hunt/HuntMod.h"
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
        const auto show = [=, this, waiting = waiting.get()](const Value&) {
            waiting->removeSelf();
            openView<HuntShop>(*group(), [] { sceneManager().back(); });
        };
        const auto giveUp = [](const Value& refusal) {
            if (refusal) Module::toast(refusal.text());
            sceneManager().back();
        };
        huntRequestMod().askHuntData(whileOpen(show), whileOpen(giveUp));
    }

private:
    // The constructor asks for the data on each opening, so nothing has to be kept.
    void closed() override { huntMod().clean(); }
};
const SceneName<HuntShopScene> huntShopName("scene.shop.huntShopScene");
}
