/*
 * Keeps the data of the footstep activity, sends its requests and decides when its popup and red
 * marks are due. What belongs to a login is emptied by init, while the marks of what was seen lie
 * in the local archive and outlast it. The entrance data is kept apart from both, and init reads
 * the activity back from it.
 */
#include "modules/festivals/annualFootstep/AnnualFootstepMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Runtime.h"
#include "tools/time.h"

namespace {
constexpr const char* seenMarks = "footStep";

// The role's id comes first, so that several roles can keep their marks in the same local data.
std::string markOf(const Value& first, const Value& second) {
    return runtime().rid.text() + first.text() + second.text();
}

void tellRedMarks() {
    eventManager().dispatchEvent("update_foot_step_scene_red");
    eventManager().dispatchEvent("update_tap_right_footstep_redPoint");
}
}

void AnnualFootstepMod::init() {
    login = {};
    updateTbYearsInfo(dataMod().getRoleData("YearsInfoActivity"));
    // Has to follow the reset above, which would drop the activity again.
    if (entrance["Activity"].isTable()) setAnnualActivity(entrance["Activity"]);
}

void AnnualFootstepMod::setAnnualActivity(const Value& changes) {
    noteEvent(changes["ActivityId"]);
    login.activity.merge(changes);
}

Value AnnualFootstepMod::getActivityTypeCfg(const Value& activityType) const {
    return findRecord(dataMod().getTcData("TcActivityType"), {{"Type", activityType}})["ClassDesc"];
}

bool AnnualFootstepMod::getRoleLvFlag() const {
    // The level itself is enough: with the default, 13 passes and 12 does not.
    return roleMod().getRoleInfo("RoleLv").integer() >= dataMod().getEnvCfg("YearsInfoRoleLv").integer(13);
}

bool AnnualFootstepMod::checkAnnualShowPopups() const {
    // The entrance must have both its icon and its data, and the popup shows once until init runs
    // again.
    return entrance["ICON"] && entrance["HasData"] && getRoleLvFlag() && !login.isPopupShown;
}

// An activity that ends this very second has already ended.
bool AnnualFootstepMod::ifActivityEnd() const { return dateToSec(login.activity["EndTime"]) <= dataMod().getNowTime(); }

bool AnnualFootstepMod::getFootstepRedData(const Value& first, const Value& second) const {
    // True means still red: no mark has been stored for this pair.
    return !archiveMod().getLocalData()[seenMarks][markOf(first, second)];
}

void AnnualFootstepMod::setFootstepRedData(const Value& first, const Value& second) {
    // The archive is written only for a new mark; the red marks are told either way.
    if (getFootstepRedData(first, second)) {
        archiveMod().getLocalData().make(seenMarks).set(markOf(first, second), true);
        archiveMod().save();
    }
    tellRedMarks();
}

void AnnualFootstepMod::enterAnnualFootstep(Reply done) {
    send(22301, {}, [=, this](const Value& reply) {
        setAnnualFootstepData(reply);
        done(reply);
    });
}

void AnnualFootstepMod::getAnnualFootstepAward(Reply done) {
    send(22302, {}, [=, this](const Value& reply) {
        setAnnualRoleData("GetReward", 1);
        // The claim is noted before this check. If the check fails, the entrance keeps its red
        // flag and nobody is told.
        if (getFootstepEventuallyBag()) {
            entrance.set("ShowRed", false);
            tellRedMarks();
        }
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        done(reply);
    });
}

void AnnualFootstepMod::setAnnualFootstepChooseInfo(const Value& stageId, int option, Reply done) {
    send(22303, {{"StageId", stageId}, {"Index", option}}, [=, this](const Value& reply) {
        // Without ChooseInfo in the reply the choices kept so far stay, and `done` runs all the
        // same.
        if (const Value choices = reply["ChooseInfo"]) setAnnualRoleData("RoleChooseInfo", choices);
        done(reply);
    });
}
