/*
 * Lets a feature open the codex at the figure the player wears, change that figure and buy new
 * ones. openAt() must come first, because it stores the seller that unlocking asks later. A change
 * is written into `opening` and then announced by showAnew(), which a recharge also calls.
 */
#include "classes/imageGuide/WornFigureCodex.h"

#include "modules/player/imageGuide/ImageGuideMod.h"
#include "scene/store/buyButton.h"

namespace {
void showAnew() { eventManager().dispatchEvent("update_image_guide_character"); }
}

void WornFigureCodex::openAt(const Value& wornItemId, std::function<Value()> seller, CodexOpening look) {
    const Value worn = imageGuideMod().getImageGuideByItemId(wornItemId);
    soldBy = std::move(seller);
    look.wearingCharacterLv = int(worn["CharacterLv"].within(1, 4));
    look.wearingFigureId = worn["FigureId"].integer(1);
    look.wearingItemId = worn["ItemId"];
    init(std::move(look));
    hear("__scene", [this](const Value&) { close(); });
    hear("recharge_success", [](const Value&) { showAnew(); });
}

void WornFigureCodex::selectCharacter(const Value& itemId) {
    // While one choice still waits for its answer, further ones are dropped.
    if (choosing.isOpen()) return;
    wear(itemId, choosing.answer([this, itemId](const Value&) {
        opening.wearingItemId = itemId;
        showAnew();
    }));
}

void WornFigureCodex::unlockImageGuide(const Value& pack) {
    constexpr int cashGift = 13;
    const Product figure{cashGift, pack["Amount"], {soldBy(), pack["CashGiftId"]},
        imageGuideMod().getImageGuideByItemId(selectItemId)["CharacterName"].text()};
    // The button asks the seller anew through its own copy; a refusal ends in a toast instead of a
    // purchase.
    const page::Action buy = store::buyButton({figure, [seller = soldBy] { return bool(seller()); }, store::once});
    if (buy.refusal.empty()) buy.run({});
    else Module::toast(buy.refusal);
}
