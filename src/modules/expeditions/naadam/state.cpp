/*
 * Holds the festival's data and applies the server's changes to it. The data is in two parts:
 * login has the activity and role records and is emptied by init, while kept has the rank lists
 * and rank awards and outlasts it until forgetEvent clears both. Updates merge into what is there,
 * except syncCrossNaadamData, which replaces the activity record. Events are sent after the merge,
 * so that listeners read the new values.
 */
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/naadam/NaadamMod.h"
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

void NaadamMod::updateCrossNaadamActivity(const Value& changes) { login.activity.merge(changes); }

void NaadamMod::syncCrossNaadamData(const Value& record) {
    // The id is noted while the former activity is still in place. The record must be assigned
    // afterwards, because a reset through forgetEvent empties login and would take the new record
    // with it.
    noteEvent(record["ActivityId"]);
    login.activity = tableOr(record);
}

void NaadamMod::updateRoleRecord(const Value& changes) {
    // Merging comes first since the events below carry no data, and a listener has to read the
    // record itself.
    mergeInto(login.roleRecord, changes);
    // These tests look at the changes and not at the merged record, so an event is sent for a
    // field that has just come and not for one that was already known.
    if (changes["MinisterCfgId"]) eventManager().dispatchEvent("naadam_dispatch_new_minister");
    if (changes["VitData"]) eventManager().dispatchEvent("naadam_update_role_vit");
    if (changes["SearchPoolId"]) eventManager().dispatchEvent("naadam_search_pool_update");
    if (Value spent = changes["VitUseCount"]) seasonMod().setSecondStageStatus(2007, "nowProgressValue", spent);
    eventManager().dispatchEvent("naadam_update_role_info");
}

void NaadamMod::updateActivityCfg(const Value& cfg) {
    static constexpr const char* ofRankAwards[] = {"PersonRangeList", "PersonAwardList", "AllianceRangeList",
        "AllianceLeaderAwardList", "AllianceMemberAwardList", "ExtraAwardList", "ExtraScoreList"};
    // The configuration is split in two: the seven rank award lists go to kept, and the rest goes
    // to the activity record. It is merged into a fresh table first, so that blanking those lists
    // does not touch the caller's cfg.
    Value ofActivity = Value::table(), rankAward = Value::table();
    ofActivity.merge(cfg);
    for (const char* name : ofRankAwards) {
        // Read from cfg and not from ofActivity, where the same name is blanked on the next line.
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

void NaadamMod::updateNaadamData(const Value& reply) {
    using M = NaadamMod;
    struct Update {
        const char* block;
        void (M::*apply)(const Value&);
    };
    // The order matters: the activity block comes before ActivityCfg, which merges into the same
    // record, and CurAffairData stands before its second name.
    static constexpr Update updates[] = {{"CrossNaadamActivity", &M::updateCrossNaadamActivity},
        {"RoleRecord", &M::updateRoleRecord}, {"ActivityCfg", &M::updateActivityCfg},
        {"AllianceRankData", &M::updateAllianceRankData}, {"PersonRankData", &M::updatePersonRankData},
        {"CurAffairData", &M::updateCurAffairData}, {"AffairData", &M::updateCurAffairData},
        {"MinisterList", &M::updateMinisterList}, {"PrestigeInfo", &M::updatePrestigeInfo},
        {"BigBossInfo", &M::updateBigBossInfo}, {"BossInfo", &M::updateBossInfo},
        {"BossRankInfo", &M::updateBossRankInfo}, {"KillInfo", &M::updateKillInfo},
        {"SecretRankInfo", &M::updateSecretRankInfo}, {"SecretInfo", &M::updateSecretInfo},
        {"SecretFightedMinisterList", &M::updateSecretFightedMinisterList}, {"KillRankList", &M::updateKillRankList},
        {"SecretRed", &M::updateSecretRed}, {"BossCleanTime", &M::updateBossCleanTime},
        {"LotteryResultList", &M::updateLotteryResultList}};
    for (auto [block, apply] : updates) {
        // Both affair names lead to the same updater. If a reply has both, AffairData is skipped
        // so that it cannot overwrite CurAffairData.
        bool isSecondName = std::string_view(block) == "AffairData" && reply["CurAffairData"];
        if (Value content = reply[block]; content && !isSecondName) (this->*apply)(content);
    }
}
