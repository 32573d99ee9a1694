/*
 * Settles a study that the server has ended. `takeEnd` notes the end,
 * `crossContendLeaveAcademyFunc` starts the settlement, `collect` fetches the last gains and
 * `showAwards` picks the window. `cleanUp` then marks the ministers and resets the records. The
 * kept `Ending` links these steps across replies, and `died` in the player's record bars a second
 * start.
 */
#include "modules/expeditions/crossContend/ContendLeaveMod.h"

#include "modules/expeditions/crossContend/ContendMinisterMod.h"
#include "modules/expeditions/crossContend/ContendStudyMod.h"
#include "modules/expeditions/crossContend/calendar.h"
#include "modules/session/data/DataMod.h"
#include "scene/crossContend/CrossContendUi.h"
#include "tools/firstOf.h"
#include "tools/time.h"

using namespace crossContend;

bool ContendLeaveMod::noteStudyTime(const Value& reply) {
    const Value award = reply["OfflineAward"];
    if (award.size() == 0) return false;
    // Merged into the award inside the reply, so the study time travels with it when the reply is
    // routed.
    award.merge(picked(reply, {"StudyTime"}));
    return true;
}

bool ContendLeaveMod::takeEnd(const Value& reply) {
    if (role()["died"] || !noteStudyTime(reply)) return false;
    // Must come before `route`: the end of the study is worked out from the records, which the
    // reply is about to change. A moment already noted is kept.
    if (!ending->ranOutAt) ending->ranOutAt = ownStudyEnd().moment;
    route(reply);
    ending->waits = true;
    ending->award = reply["OfflineAward"];
    return true;
}

void ContendLeaveMod::leaveAtOnce(const Value& reply) {
    takeEnd(reply);
    ending->waits = true;
    crossContendLeaveAcademyFunc();
}

void ContendLeaveMod::crossContendLeaveAcademyFunc() {
    // Taking the flag down at once makes a second call do nothing.
    if (!std::exchange(ending->waits, false)) return;
    const Value told = std::exchange(ending->award, {}), newest = records().offlineAward;
    // The newest award counts if it has a reason, or if none was told; otherwise an empty one from
    // a later reply would hide the one that was told.
    const Value award = newest["Reason"] || !told ? newest : told;
    role().set("died", firstOf({award["Reason"], true}));
    tell("cross_contend_update_leave_data");
    if (award["Reason"] != drivenOut || !role()["enterLearn"]) return collect(award);
    crossContendUi().crossContentDieTipsPopup(life.whileAlive([this, award] { collect(award); }));
}

void ContendLeaveMod::collect(const Value& award) {
    if (award["Reason"] != closed) tell("cross_contend_activity_academy_end");
    const auto collected = [this, award](const Value& reply) {
        const Value newest = records().offlineAward;    // a reply may have brought an empty one meanwhile
        showAwards(award["Reason"], newest["Reason"] ? newest : award, reply);
    };
    contendStudyMod().getCrossContendLearnAwardInfoData(
        false, life.whileAlive(collected), ContendStudyMod::collected, [] { role().set("died", false); });
}

void ContendLeaveMod::showAwards(const Value& reason, const Value& award, const Value& reply) {
    if (reason == closed) {
        award.set("WisdomAdd", reply["Wisdom"]);
        const bool isOver = crossContendMod().checkActivityInAward();
        return crossContendUi().crossContentLearnAwardPopup(
            isOver ? ContendStudyMod::contestOver : ContendStudyMod::closedForToday, award);
    }
    // When driven out, gained wisdom decides whether there is something to show; for other reasons
    // it is a list of awards that isn't empty.
    if (reason == drivenOut ? award["Wisdom"].number() != 0 : award["Award"].size() > 0)
        return crossContendUi().showMeditationDialog(award, life.whileAlive([this, reason] { cleanUp(reason); }));
    if (reason == drivenOut) crossContendUi().showMeditationDialogNoAward(award["AcademyType"]);
    cleanUp(reason);
}

void ContendLeaveMod::cleanUp(const Value& reason) {
    const Value academy = records().ownAcademy;
    if (academy["AcademyType"]) tellStudyOver(academy, {{"isSelf", 1}});
    if (academy["AcademyType"] && reason != withoutLoss) {
        // Uses the moment noted before routing, and the current records only if there is none. It
        // has to be read before the reset below.
        const std::string deathTime = secToDate(ending->ranOutAt.value_or(ownStudyEnd().moment));
        for (const Value& id : role()["MinisterList"].items())
            contendMinisterMod().updataCrossContendLearnMinisterStatus(id, ContendMinisterMod::dead, deathTime);
        role().set("MinisterList", Value::table());
    }
    ending->ranOutAt.reset();
    crossContendMod().updateCrossContendOfflineAward();
    crossContendMod().updateCrossContendAcademySelfDate();
    role().set("died", false);
}
