/*
 * Turns a `Fight` into the `Blow` that a `Duel` plays, either over the page or over a result box
 * that is already open. `fightBox` opens the box first, as the duel is added to its popup.
 */
#include "scene/page/fights.h"

#include "modules/player/role/RoleMod.h"
#include "scene/page/view/pieces.h"
#include "ui/Duel.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

namespace page {
namespace {
GroupPtr fighter(const Icon& icon) {
    constexpr float side = 84;
    const auto picture = std::make_shared<Group>();
    addIcon(*picture, {}, side, icon, ItemTap::passes);
    return picture;
}

Blow blowOf(const Fight& fight) {
    // An icon left at `none` is replaced: our side by the ruler, the other by a plain foe.
    const auto given = [](const Icon& icon) { return icon.kind != Icon::Kind::none; };
    return {.own = fighter(given(fight.own) ? fight.own : Icon::player(roleMod().getRoleInfo())),
        .foe = fighter(given(fight.foe) ? fight.foe : Icon::foe({})),
        .isOurs = fight.isOurs,
        .harm = fight.harm,
        .isFatal = fight.isFatal};
}
}

Handle withFight(Handle box, const Fight& fight) {
    constexpr float aboveBoxes = 56;
    // The handle doesn't keep the popup alive: if that is gone by now, the duel is skipped and the
    // handle still returned.
    if (const auto popup = box.shown.lock()) {
        const auto duel = popup->add<Duel>(blowOf(fight));
        duel->setXY(screenMiddle.x, aboveBoxes);
        removeAfter(duel, {.alpha = 0, .time = 300, .delay = Duel::time});    // a tall box reaches up to there
    }
    return box;
}

Handle fightBox(bool isWon, Box box, Fight fight) {
    constexpr int mostAwards = 10;    // more of them take the room above the box
    fight.isOurs = isWon;
    // A won box with 10 awards still has its duel, one with 11 not; a lost box has it without
    // awards alone. This is read before `box` is moved away.
    const bool hasRoom = box.awards.size() <= (isWon ? mostAwards : 0);
    const Handle shown = resultBox(isWon, std::move(box));
    return hasRoom ? withFight(shown, fight) : shown;
}

void showFight(const Fight& fight, Callback<> then) { showDuel(blowOf(fight), std::move(then)); }
}
