// The box in which the palace shows what the player was given.
#pragma once
#include "configs/CfgManager.h"
#include "ui/GameUi.h"

namespace love {
inline void showAwardPopup(const Value& awards, const char* tag, Callback<> closed = {}) {
    gameUi().createRedPopups({.header = cfgManager().contents("ITEM")["GET_GIFT_DESC"].text(),
        .content = gameUi().createAwardGroup(awards),
        .tag = tag,
        .closeListener = std::move(closed)});
}
}
