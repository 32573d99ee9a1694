/*
 * Opens the notices, award boxes and vitality question of the conquest map, with texts filled in
 * from the reply. Notices and awards are held back once the player has left the scene.
 */
#include "scene/crossSiegeLord/SiegeLordUi.h"

#include "modules/expeditions/crossSiegeLord/SiegeLordEntryMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordItemMod.h"
#include "scene/SceneManager.h"
#include "scene/crossSiegeLord/conquestTabs.h"
#include "scene/page/boxes.h"
#include "tools/time.h"

using namespace page;
using conquestPage::text;

namespace {
// A reply that comes when the player has left opens no box.
bool isInScene() { return sceneManager().current() == SiegeLordEntryMod::scene; }
}

void SiegeLordUi::getSiegeLordBoxPopup(const char* key, const Value& extra, Callback<> closed) {
    // Away from the map the box is skipped, but `closed` still runs, so steps chained after it go
    // on.
    if (!isInScene()) return closed();
    // A negative time counts as 0.
    const Value values = {{"{time}", formatTime(std::max<std::int64_t>(0, extra["time"].integer()))},
        {"{num}", SiegeLordEntryMod::fewestSignUps()}};
    notice({.text = filled(textsOf("CROSS_SIEGE_LORD")["BOXES"][key], values), .closed = std::move(closed)});
}

void SiegeLordUi::showAwards(const Value& awards) {
    if (isInScene()) awardBox({.awards = awards});
}

void SiegeLordUi::createCrossSiegeLordBuyVitPopup() {
    // Without vitality items there is nothing to use, so a notice replaces the question.
    if (siegeLordItemMod().getCrossSiegeLordVitItemNum() <= 0) notice({.text = text("NO_VITALITY")});
    else question({.text = text("ASK_VITALITY"), .confirm = [] { conquestPage::useVitalityItems({}); }});
}
