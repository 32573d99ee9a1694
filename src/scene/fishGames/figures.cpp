#include "classes/imageGuide/CodexDialog.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/games/fishGames/FishShopMod.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "net/OneRequest.h"
#include "scene/fishGames/fishingTabs.h"

namespace {
// The figures as which the player may fish.
class AnglerCodex : public CodexDialog {
public:
    AnglerCodex() {
        const Value worn = imageGuideMod().getImageGuideByItemId(fishShopMod().getFishWearingItemId());
        init({.wearingCharacterLv = int(worn["CharacterLv"].within(1, 4)),
            .wearingFigureId = worn["FigureId"].integer(1),
            .wearingItemId = worn["ItemId"],
            .activityType = ACTIVITY_TYPE::CROSS_FISH_GAME});
        hear("__scene", [this](const Value&) { close(); });
    }

private:
    bool getImageGuideUnlocked(const Value& figureId) const override {
        return fishShopMod().getFishImageUnlocked(figureId);
    }

    void selectCharacter(const Value& itemId) override {
        if (choosing.isOpen()) return;
        fishShopMod().selectFishGamesCharacter(itemId, choosing.answer([this, itemId](const Value&) {
            opening.wearingItemId = itemId;
            eventManager().dispatchEvent("update_image_guide_character");
        }));
    }

    OneRequest choosing{*group()};
};
}

void fishingPage::openFigures() { openView<AnglerCodex>(); }
