/*
 * Shows a confirm dialog with the given text and a check box whose state is stored in the
 * cross-server mod under the name of the warning.
 */
#include "scene/activity/reusable/leaveWarning.h"

#include "configs/CfgManager.h"
#include "modules/activities/reusable/CrossReusableMod.h"
#include "ui/GameUi.h"

void scoreItemUnusedPopup(
    const std::string& warning, const std::string& text, Callback<> onConfirm, Callback<> onClose) {
    // The listener copies `warning`, since it runs after this function has returned.
    const CheckText notAgain{.label = cfgManager().contents("JIGSAWPUZZLE")["JPU_TXT_NOT_SHOW"].text(),
        .listener = [warning](bool isChecked) { crossReusableMod().setShowPopupFlag(warning, isChecked); }};
    gameUi().showConfirmDialog({.title = cfgManager().contents("ANCIENT_SEAL")["TIP_POPUP"][5][1].text(),
        .body = text,
        .confirm = std::move(onConfirm),
        .cancel = std::move(onClose),
        .confirmText = cfgManager().contents("BUTTON")["AFFIRM"].text(),
        .check = notAgain});
}
