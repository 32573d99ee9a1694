/*
 * Each box is first noted in a list of this object, then shown by tell() with a title and a body
 * from the PLAY_TIME texts, without a cancel button.
 */
#include "ui/BanAdditctUi.h"

#include "ui/GameUi.h"
#include "ui/boxTexts.h"

namespace {
void tell(const Value& text) {
    const Value texts = boxTexts()["PLAY_TIME"];
    gameUi().showConfirmDialog({.title = texts["TITLE"].text(), .body = texts[text].text(), .hasCancel = false});
}
}

void BanAdditctUi::banLoginBox(int code) {
    codes.push_back(code);
    tell(std::to_string(code));
}

void BanAdditctUi::showLimitNotifyBox(const Value& notice) {
    notices.push_back(notice);
    tell("NOTICE");
}

void BanAdditctUi::showReachargeLimitBox(const Value& result) {
    limits.push_back(result);
    tell("PURCHASE");
}
