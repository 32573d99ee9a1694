/*
 * Carries a known role into the game, one event starting the next request: a role not yet logged
 * in is logged in, then come the server's data and the extra role data, whose arrival opens the
 * place map 20 ms later.
 */
#include "scene/login/EntryScene.h"

#include "modules/session/login/LoginMod.h"
#include "modules/session/serverCfg/ServerCfgMod.h"
#include "scene/SceneManager.h"

EntryScene::EntryScene() {
    hear("login_sceneChange", [](const Value& role) {
        if (role["CreateRoleFlag"]) serverCfgMod().getServerTcData();    // it is logged in already
        else loginMod().loginRole();
    });
    hear("role_login_success", [](const Value&) { serverCfgMod().getServerTcData(); });
    hear("get_server_tcdata_success", [](const Value&) { loginMod().getExtraLoginRoleData(); });
    // The reply has filled a frame already.
    constexpr double afterThisFrame = 20;    // ms
    hear("get_extra_roledata_success", [this](const Value&) {
        group()->performWithDelay(afterThisFrame, [] { sceneManager().goTo("scene.placeMap.placeMapScene"); });
    });
}
