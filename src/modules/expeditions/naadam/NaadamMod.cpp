/*
 * Holds the festival's records and is the single place through which the subjects change them.
 * Changes are merged first and events dispatched afterwards, so listeners read the new values. The
 * login records are rebuilt from the role data in init(), whereas the ranking records outlast it
 * and are cleared by forgetEvent().
 */
#include "modules/expeditions/naadam/NaadamMod.h"

#include "modules/activities/season/SeasonMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

void NaadamMod::init() {
    login = {};
    syncCrossNaadamData(dataMod().getRoleData("CrossNaadamActivity"));
}

void NaadamMod::forgetEvent() {
    login = {};
    kept = {};
}

void NaadamMod::updateCrossNaadamActivity(const Value& changes) {
    // Called before the merge, while eventId() still gives the former `ActivityId`.
    noteEvent(changes["ActivityId"]);
    login.activity.merge(changes);
}

void NaadamMod::syncCrossNaadamData(const Value& record) {
    noteEvent(record["ActivityId"]);
    // Replaces the whole record, unlike updateCrossNaadamActivity(), so fields missing from the
    // new one are gone.
    login.activity = tableOr(record);
}

void NaadamMod::updateRoleRecord(const Value& changes) {
    mergeInto(login.roleRecord, changes);
    if (changes["MinisterCfgId"]) eventManager().dispatchEvent("naadam_dispatch_new_minister");
    if (changes["VitData"]) eventManager().dispatchEvent("naadam_update_role_vit");
    if (changes["SearchPoolId"]) eventManager().dispatchEvent("naadam_search_pool_update");
    if (Value spent = changes["VitUseCount"]) seasonMod().setSecondStageStatus(activityType, "nowProgressValue", spent);
    // Follows the specific events and is dispatched for every update, whichever fields it brings.
    eventManager().dispatchEvent("naadam_update_role_info");
}

void NaadamMod::takeRoleField(Key name, const Value& value) {
    if (value) updateRoleRecord({{name, value}});
}

void NaadamMod::addToRoleField(Key name, const Value& gain) {
    // Adds to the held number and stores the sum: 5 held and a gain of 3 give 8. Going through
    // takeRoleField() raises the usual events.
    if (gain) takeRoleField(name, login.roleRecord[name].integer() + gain.integer());
}

void NaadamMod::takePersonRank(const Value& reply) {
    if (const Value rank = reply["PersonRank"]) updatePersonRankData({{"PersonalRank", rank}});
}

void NaadamMod::updateActivityCfg(const Value& cfg) {
    static constexpr const char* ofRankAwards[] = {"PersonRangeList", "PersonAwardList", "AllianceRangeList",
        "AllianceLeaderAwardList", "AllianceMemberAwardList", "ExtraAwardList", "ExtraScoreList"};
    Value ofActivity = Value::table(), rankAward = Value::table();
    // Merged into a new table, so that emptying the ranking fields below doesn't touch the
    // caller's `cfg`. Those fields go to the ranking award record instead of the activity.
    ofActivity.merge(cfg);
    for (const char* name : ofRankAwards) {
        rankAward.set(name, cfg[name]);
        ofActivity.set(name, {});
    }
    updateCrossNaadamActivity(ofActivity);
    updateMainRankAward(rankAward);
}

void NaadamMod::updateMainRankAward(const Value& changes) { mergeInto(kept->mainRankAward, changes); }

void NaadamMod::updatePersonRankData(const Value& changes) {
    mergeInto(kept->personRankData, changes);
    eventManager().dispatchEvent("naadam_update_single_ranklist");
}

void NaadamMod::updateAllianceRankData(const Value& changes) {
    mergeInto(kept->allianceRankData, changes);
    eventManager().dispatchEvent("naadam_update_alliance_ranklist");
}
