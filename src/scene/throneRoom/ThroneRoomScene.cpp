#include "engine/display/Image.h"
#include "modules/court/throneRoom/ThroneRoomRequestMod.h"
#include "runtime/Switches.h"
#include "scene/Scene.h"
#include "scene/placeMap/StatusBar.h"
#include "scene/throneRoom/LevyCard.h"

namespace {
// The hall in which the realm is levied. It is empty until the server has told the rounds.
class ThroneRoomScene : public Scene {
public:
    ThroneRoomScene() {
        group()->add<Image>("scene_court")->setXY(HALF_W, HALF_H);
        openView<StatusBar>(*group());
        addBackButton();
        throneRoomRequestMod().setThroneRoomData(whileOpen([this](Value) { addLevies(); }));
    }

private:
    void addLevies() {
        constexpr float apart = 352, y = 494;
        float x = HALF_W - apart;
        for (const TaxKind kind : {TaxKind::silvers, TaxKind::grains, TaxKind::soldiers}) {
            openView<LevyCard>(*group(), kind)->group()->setXY(x, y);
            x += apart;
        }
    }
};
const SceneName<ThroneRoomScene> name("scene.throneRoom.throneRoomScene");
}
