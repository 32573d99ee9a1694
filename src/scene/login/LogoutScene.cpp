/*
 * Puts one button on the title page, which calls game::reStart rather than open the login scene;
 * it covers the same spot as the enter button there at a width scale of 1.
 */
#include "configs/CfgManager.h"
#include "scene/Scene.h"
#include "scene/login/titlePage.h"
#include "start/game.h"
#include "ui/widgets/Button.h"

namespace {
// The platform account has logged out.
class LogoutScene : public Scene {
public:
    LogoutScene() {
        addTitlePage(*group());
        const std::string login = cfgManager().contents("NET_POPUP")["LOGIN_AGAIN"].text();
        group()
            ->add<Button>(ButtonLook{
                .label = {.text = login, .size = 24, .width = 380, .height = 64}, .onRelease = [] { game::reStart(); }})
            ->setXY(260, 512);
    }
};
const SceneName<LogoutScene> logoutName("scene.login.logoutScene");
}
