/*
 * Tells from the current type and the hours which hunt is on, and sends each blow to the beast of
 * that hunt.
 */
#include "scene/hunt/hunting.h"

#include "enum/HUNT_TYPE.h"
#include "modules/court/hunt/HuntMod.h"
#include "modules/court/hunt/HuntRequestMod.h"
#include "ui/GameUi.h"

bool hunting::isNight() { return huntMod().getCurHuntType() == HUNT_TYPE::BOSS; }

bool hunting::isRunning() {
    return page::hasPassed(huntMod().getHuntStartTime()) && !page::hasPassed(huntMod().getHuntEndTime());
}

void hunting::attack(const Value& ministerId, const Reply& done) {
    if (isNight()) huntRequestMod().atkHuntBoss(ministerId, done);
    else huntRequestMod().atkHuntMonster(ministerId, done);
}

// A reply with an empty `AwardList` shows nothing, so it can be passed on from any request
// unchecked.
void hunting::showAwards(const Value& reply) {
    if (reply["AwardList"].size() > 0) gameUi().showNewGettAwardEffect({.itemList = reply["AwardList"]});
}
