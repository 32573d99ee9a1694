#include "scene/store/purchaseBoxes.h"

#include "ui/GameUi.h"

namespace {
void showPack(const Value& awards, const std::string& name) {
    name.empty() ? gameUi().getAwardBox(awards) : gameUi().getAwardPack(awards, name);
}
}

void cashGifyShopDialog::getAwardPack(const Value& reply) { showPack(reply["AwardList"], reply["cashName"].text()); }
