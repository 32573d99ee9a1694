#include "ui/NetPopup.h"

#include "configs/CfgManager.h"
#include "ui/GameUi.h"

void NetPopup::show(const NetError& error) {
    errors.push_back(error);
    const Value texts = cfgManager().contents("NET_POPUP");
    const bool isRequest = error.kind == NET::REQUEST;
    const char* common = isRequest ? "REQUEST" : error.kind == NET::MAINTENANCE ? "MAINTENANCE" : "RELOGIN";
    const Value message = error.message.empty() ? texts[common] : Value(error.message);
    gameUi().showConfirmDialog({.title = texts["TITLE"].text(),
        .body = "{message}" + (error.code ? "\n" + texts["CODE"].text() : ""),
        .confirm = error.confirm,
        .hasCancel = error.showCancel,
        .confirmText = texts[isRequest ? "RETRY" : "LOGIN_AGAIN"].text(),
        .replaceTxt = {{"message", {message}}, {"code", {error.code}}},
        .hasCloseButton = false,
        .useStackPopup = false});
}
