/*
 * Takes one step of the automatic hunt per call: `pass` switches it off or sends the next
 * minister, and the reply clears the mark that would end it.
 */
#include "scene/hunt/AutoHunt.h"

#include "modules/court/hunt/HuntMod.h"
#include "scene/hunt/hunting.h"

bool AutoHunt::canAttack() {
    const bool isBeastThere =
        hunting::isNight() ? huntMod().getNightBossInfo("Hp").number() > 0 : huntMod().getHuntFightStatus() == "fight";
    return hunting::isRunning() && isBeastThere && huntMod().getAllMinisterFightStatus() == "canAtk";
}

void AutoHunt::pass() {
    if (!wanted || attacking.isOpen()) return;
    // A request that closed without its reply leaves `isUnanswered` set, so the next pass stops
    // instead of striking again.
    if (isUnanswered || !canAttack()) return setOn(false);    // refused, lost or done
    isUnanswered = true;
    hunting::attack(huntMod().getAutoFightMinisterId(), attacking.answer([this](const Value& reply) {
        isUnanswered = false;
        hunting::showAwards(reply);
    }));
}
