/*
 * Opens a codex of the figures as which the player may fish, starting at the item worn now.
 * Whether a figure is unlocked, its amount and the change itself all come from fishShopMod. The
 * event id is passed as a function that yields an empty Value while no activity exists.
 */
#include "classes/imageGuide/WornFigureCodex.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/games/fishGames/FishShopMod.h"
#include "scene/fishGames/fishingTabs.h"

namespace {
// The figures as which the player may fish.
class AnglerCodex : public WornFigureCodex {
public:
    AnglerCodex() {
        openAt(fishShopMod().getFishWearingItemId(),
            [] { return fishGamesMod().checkActivityExist() ? fishGamesMod().eventId() : Value(); },
            {.activityType = ACTIVITY_TYPE::CROSS_FISH_GAME});
    }

private:
    bool getImageGuideUnlocked(const Value& figureId) const override {
        return fishShopMod().getFishImageUnlocked(figureId);
    }

    // The reply goes straight to the caller, since nothing about the worn figure is kept here.
    void wear(const Value& itemId, Reply done) override { fishShopMod().selectFishGamesCharacter(itemId, done); }

    Value getImageGuideAmount(const Value& figureId) const override {
        return fishShopMod().getFishImageAmount(figureId);
    }
};
}

void fishingPage::openFigures() { openView<AnglerCodex>(); }
