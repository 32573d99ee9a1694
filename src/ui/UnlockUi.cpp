/*
 * Fills the present() screen with a title, a name and a figure for a new minister, consort or
 * image. The first two pass endOfArrival() as what follows the screen; an image has nothing to
 * follow.
 */
#include "ui/UnlockUi.h"

#include "event/EventManager.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "ui/HaremUi.h"
#include "ui/ImageGuideUi.h"
#include "ui/boxTexts.h"
#include "ui/presentation.h"

namespace {
std::string title(const char* name) { return boxTexts()[name].text(); }

// Whoever comes with the newcomer waits for this event.
Callback<> endOfArrival(const Unlocked& newcomer) {
    // The listener is copied because `newcomer` is only a reference and may be gone when the
    // screen closes. It runs before the event, so its work is done when those who wait go on.
    return [closed = newcomer.listener] {
        closed();
        eventManager().dispatchEvent("npc_animation_end");
    };
}
}

void UnlockUi::show(const Unlocked& minister) {
    const std::string name = ministerCfgMod().getMinisterCfg(minister.id)["Name"].text();
    Face face = faceOfMinister(minister.id);
    // A 0 here gives the crown prince's figure the looks of a woman.
    face.isWoman = minister.crownPrinceSexual == 0;
    const auto figure = std::make_shared<Figure>(face);
    // The fund changes only the heading; name and figure are the same either way.
    present(title(minister.fundType ? "FUND_MINISTER" : "NEW_MINISTER"), name, figure, endOfArrival(minister));
}

void UnlockUi::showConcubine(const Unlocked& concubine) {
    const std::string name = haremMod().getConcubineName(concubine.id);
    present(title("NEW_CONSORT"), name, haremUi().createConcubineImg(concubine.id), endOfArrival(concubine));
}

void ImageGuideUi::unlockImageDialog(const Value& figure) {
    present(title("NEW_IMAGE"), figure["CharacterName"].text(),
        std::make_shared<Figure>(faceOfFigure(figure["ItemId"])), {});
}
