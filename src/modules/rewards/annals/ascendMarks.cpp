/*
 * Remembers on the device what each role has already been shown of an ascension: the steps of its
 * announcement under `ascendPolt`, and its animation under `ascendRecord`. Queries only look the
 * marks up, while the setters create the tables on the way, write and save. `triggerAnnalsGuide`
 * joins both sides, as it finds a due announcement, marks it and shows it.
 */
#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "scene/annals/AnnalsUi.h"

namespace {
Value marksOf(const char* topic) { return archiveMod().getLocalData()[topic][roleMod().getRid()]; }
Value makeMarksOf(const char* topic) { return archiveMod().getLocalData().make(topic).make(roleMod().getRid().text()); }
}

// With an id the answer is that id or nothing. Without one the types are tried in their configured
// order, and the first activity that is due wins.
Value AnnalsAscendMod::getAscendPoltFlag(int step, const Value& activityId) const {
    const auto isDue = [&](const Value& id) {
        return checkAscendSaintRole(id) && getAscendCurStage(id) && !marksOf("ascendPolt")[id][step];
    };
    if (activityId) return isDue(activityId) ? activityId : Value();
    for (const Value& type : cfgManager()["enum"]["SAINT_ASCEND_POLT_CROSS_ORDER"].items())
        if (const Value id = getCrossSaintAscendActivityByType(type)["ActivityId"]; isDue(id)) return id;
    return {};
}

// Reaching a step settles those before it: step 3 marks 1, 2 and 3, so an earlier one cannot come
// up afterwards. A step already marked costs no save.
void AnnalsAscendMod::setAscendPoltFlag(int step, const Value& activityId) {
    const Value steps = makeMarksOf("ascendPolt").make(activityId.text());
    if (steps[step]) return;
    for (int told = 1; told <= step; told++) steps.set(told, true);
    archiveMod().save();
}

void AnnalsAscendMod::triggerAnnalsGuide() {
    if (guideMod().isRunning()) return;
    const Value activityId = getAscendPoltFlag(1);
    if (!activityId) return;
    // Marked before it is shown, so the call from the second callback finds the next due activity
    // and not this one again. The chain ends when none is left.
    setAscendPoltFlag(1, activityId);
    guideMod().setRunning(true);
    const auto closed = [] { guideMod().setRunning(false); };
    // The first callback only frees the guide, the second also goes on to the next announcement.
    // It has to free the guide first, or `triggerAnnalsGuide` would return at its opening check.
    annalsUi::showSaintAscendPolt(activityId, life.whileAlive(closed), life.whileAlive([this, closed] {
        closed();
        triggerAnnalsGuide();
    }));
}

// Tells whether the animation had been played before this call. The first marking call therefore
// returns false and the next one true, while `Mark::read` changes nothing.
bool AnnalsAscendMod::handleAscendAnimationFlag(const Value& activityId, Mark mode) {
    const std::string type = getCrossSaintAscendActivity(activityId)["RelativeActivityType"].text();
    const bool wasPlayed = bool(marksOf("ascendRecord")[type][activityId]);
    if (mode == Mark::read || wasPlayed) return wasPlayed;
    const Value played = makeMarksOf("ascendRecord").make(type);
    if (!isSameId(type, ACTIVITY_TYPE::SIEGE_LORD)) played.clear();    // only of that event several run side by side
    played.set(activityId.text(), true);
    archiveMod().save();
    return false;
}
