#include "ui/NetPopup.h"

#include "configs/CfgManager.h"
#include "tools/text.h"
#include "ui/GameUi.h"

void NetPopup::show(const NetError& error) {
    errors.push_back(error);
    const Value texts = cfgManager().contents("NET_POPUP");
    const bool isRequest = error.kind == NET::REQUEST;
    const char* common = isRequest ? "REQUEST" : error.kind == NET::MAINTENANCE ? "MAINTENANCE" : "RELOGIN";
    std::string body = error.message.empty() ? texts[common].text() : error.message;
    if (error.code) body += "\n" + extraStringGsub(texts["CODE"].text(), {{"{code}", error.code}});
    gameUi().showConfirmDialog({.title = texts["TITLE"].text(),
        .body = body,
        .confirm = error.confirm,
        .hasCancel = error.showCancel,
        .confirmText = texts[isRequest ? "RETRY" : "LOGIN_AGAIN"].text(),
        .hasCloseButton = false,
        .useStackPopup = false});
}
