/*
 * Tells the player of a new version in a box without cancel or close button; confirming raises the
 * reload count and then logs out with getNewUpdate set.
 */
#include "ui/LoginUi.h"

#include "configs/CfgManager.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Runtime.h"
#include "ui/GameUi.h"
#include "ui/boxTexts.h"

void LoginUi::getNewUpdateBox() {
    const auto update = [] {
        runtime().reloadCount++;
        loginMod().handleLogout({{"getNewUpdate", true}});
    };
    gameUi().showConfirmDialog({.title = boxTexts()["LACK_TITLE"].text(),
        .body = cfgManager().contents("LOGIN")["NEW_VERSION"].text(),
        .confirm = update,
        .hasCancel = false,
        .hasCloseButton = false,
        .useStackPopup = false});
}
