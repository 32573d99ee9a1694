#include "ui/UnlockUi.h"

#include "configs/CfgManager.h"
#include "modules/harem/HaremMod.h"
#include "modules/minister/MinisterCfgMod.h"
#include "ui/HaremUi.h"
#include "ui/ImageGuideUi.h"
#include "ui/presentation.h"

namespace {
std::string title(const char* name) { return cfgManager().contents("UI_BOXES")[name].text(); }
}

void UnlockUi::show(const Unlocked& minister) {
    const std::string name = ministerCfgMod().getMinisterCfg(minister.id)["Name"].text();
    const bool isPrincess = minister.crownPrinceSexual == 0;
    const auto figure = std::make_shared<Figure>(isPrincess ? Person::consort : Person::minister);
    present(title("NEW_MINISTER"), name, figure, minister.listener);
}

void UnlockUi::showConcubine(const Unlocked& concubine) {
    const std::string name = haremMod().getConcubineName(concubine.id);
    present(title("NEW_CONSORT"), name, haremUi().createConcubineImg(concubine.id), concubine.listener);
}

void ImageGuideUi::unlockImageDialog(const Value& figure) {
    present(title("NEW_IMAGE"), figure["CharacterName"].text(), std::make_shared<Figure>(Person::emperor), {});
}
