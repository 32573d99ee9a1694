/*
 * Lets the player choose the figure as which they stand in a palace, by giving the shared codex
 * view the palace's own data. The constructor opens it at the figure now in use, and the overrides
 * tell what is unlocked, send the choice as a request and look up the amounts.
 */
#include "classes/imageGuide/WornFigureCodex.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LovePalaceRequestMod.h"
#include "modules/social/love/LoveTables.h"
#include "scene/love/loveUi.h"

namespace {
// The figures as which the player may stand in a palace.
class PalaceCodex : public WornFigureCodex {
public:
    PalaceCodex() {
        openAt(lovePalaceMod().getOwnCharacterId(), [] { return Value(ACTIVITY_TYPE::LOVE); },
            {.activityType = ACTIVITY_TYPE::LOVE});
    }

private:
    bool getImageGuideUnlocked(const Value& figureId) const override {
        return bool(imageGuideMod().getImageGuideUnlockList({})[figureId.text()]);
    }

    void wear(const Value& itemId, Reply done) override {
        lovePalaceRequestMod().requestChangePalaceCharacter(itemId, done);
    }

    Value getImageGuideAmount(const Value& figureId) const override {
        return loveTables().getImageGuideAmount(figureId);
    }
};
}

void loveUi::openFigures() { openView<PalaceCodex>(); }
