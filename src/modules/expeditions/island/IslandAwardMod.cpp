/*
 * Reads and claims two kinds of progress awards, achievements and the stages of the score pass.
 * Progress and claims live in the `role()` record: the replies to the requests write them, and the
 * cards and red points are worked out from them afresh at each call. A claim therefore has to be
 * written there before `done` runs, or the screen would still offer the award.
 */
#include "modules/expeditions/island/IslandAwardMod.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
constexpr int personal = CLASS_TASK_TYPE_CFG::SIGLE_ISLAND_CLASSID, allied = CLASS_TASK_TYPE_CFG::ALLIES_ISLAND_CLASSID;

// Names of one class's fields: its progress on the role, its claimed steps inside `AchieveRole`,
// and those same steps in the reply to a claim of everything.
struct Fields {
    const char *progress, *claimed, *claimedInReply;
};

// Gives null for a class that is neither personal nor allied, so callers test it before use. The
// tables are static, which keeps the returned pointer valid.
const Fields* fieldsOf(int taskClass) {
    // The personal claims are called `PersonalAchieveStatus` on the role but `PersonAchieveStatus`
    // in the reply, so neither name can stand in for the other.
    static constexpr Fields own{"PersonalAchieveList", "PersonalAchieveStatus", "PersonAchieveStatus"},
        ofAllies{"AlliesAchieveList", "AlliesAchieveStatus", "AlliesAchieveStatus"};
    return taskClass == personal ? &own : taskClass == allied ? &ofAllies : nullptr;
}
}

Achievements IslandAwardMod::ofClass(int taskClass) {
    const Value rows = filtered(tables()["AchieveCfg"], {{"AchieveType", taskClass}});
    const Fields* fields = fieldsOf(taskClass);
    // The rows are still returned for an unknown class, with progress and claims empty.
    if (!fields) return {rows, {}, {}};
    return {rows, role()[fields->progress], role()["AchieveRole"][fields->claimed]};
}

void IslandAwardMod::getIsLandAchievementData(Reply done) {
    send(19346, {}, [done](const Value& reply) {
        role().merge(picked(reply, {"AchieveRole", "PersonalAchieveList", "AlliesAchieveList"}));
        islandMod().takeIslandReply(reply);
        done(reply);
    });
}

void IslandAwardMod::getIsLandAchievementAwardData(
    int taskClass, const Value& taskType, std::int64_t step, Reply done) {
    send(19347, {{"AchieveType", taskClass}, {"TaskType", taskType}, {"Index", step}}, [=, this](const Value& reply) {
        // The claimed step is taken from the argument and not from the reply. Claiming step 3 of
        // task type 12 stores 3 under the key "12", in place of the step before.
        if (const Fields* fields = fieldsOf(taskClass))
            role().make("AchieveRole").make(fields->claimed).set(taskType.text(), step);
        islandMod().takeIslandReply(reply);
        receive(reply["AwardList"]);
        done(reply);
    });
}

void IslandAwardMod::getOneKeyAchieveRewared(int taskClass, Reply done) {
    send(19357, {{"AchieveType", taskClass}}, [=, this](const Value& reply) {
        // Many steps may change at once here, so the whole table of claims is exchanged for the
        // one in the reply. If the reply has none, the old table stays.
        if (const Fields* fields = fieldsOf(taskClass); fields && reply[fields->claimedInReply])
            role().make("AchieveRole").set(fields->claimed, reply[fields->claimedInReply]);
        islandMod().takeIslandReply(reply);
        save(reply["AwardList"]);
        // An empty award list opens no box.
        if (reply["AwardList"].size() > 0) gameUi().getOneKeyGetAchievementAward(reply["AwardList"]);
        done(reply);
    });
}

void IslandAwardMod::setIslandAchievementTaskRed() {
    // The personal class is looked at first, and a claim found there ends the check. Both marks
    // are put out when neither class has anything to claim.
    if (ofClass(personal).canClaim()) return islandMod().setIslandRed("AchievePersonRed", true);
    if (ofClass(allied).canClaim()) return islandMod().setIslandRed("AchieveAlliesRed", true);
    for (const char* red : {"AchievePersonRed", "AchieveAlliesRed"}) islandMod().setIslandRed(red, false);
}

Value IslandAwardMod::getIslandActiveFuncData() {
    // Translates the purchase stored on the role into the lock id that the card knows: 7 becomes
    // 4, 8 becomes 5, and 0, nothing bought, stays 0.
    const Value lockOf = {{0, 0}, {purchases.upToLevel, locks.upToLevel}, {purchases.everyRow, locks.everyRow}};
    return passCard(
        passRows(), {{"ActiveValue", role()["Score"]}, {"ActiveFreeAwardStat", role()["ScoreFreeStageStat"]},
                        {"ActiveSpecialAwardStat", role()["ScoreSpecialStageStat"]},
                        {"SpecialAwardLock", lockOf[role()["SpecialType"].text()]}});
}

void IslandAwardMod::setCrossIslandActiveRed() {
    islandMod().setIslandRed(
        "ActiveRed", activity()["IsOnRoster"] && hasPassAward(getIslandActiveFuncData(), passRows().size(), locks));
}

// Shared by the claim of one stage and that of all. A claim state that the reply lacks leaves the
// stored one untouched, so a reply about one track does not erase the other.
void IslandAwardMod::takePassClaims(const Value& reply) const {
    if (const Value claimed = reply["ScoreFreeAwardStat"]) role().set("ScoreFreeStageStat", claimed);
    if (const Value claimed = reply["ScoreSpecialAwardStat"]) role().set("ScoreSpecialStageStat", claimed);
    save(reply["FreeAwardList"]);
    save(reply["SpecialAwardList"]);
}

void IslandAwardMod::getIsLandActivityAward(const Value& stageId, Reply done) {
    send(19350, {{"StageId", stageId}}, [this, done](const Value& reply) {
        takePassClaims(reply);
        done(reply);
    });
}

void IslandAwardMod::getIsLandActivityOneKeyAward(Reply done) {
    send(19356, {}, [this, done](const Value& reply) {
        takePassClaims(reply);
        // The special awards come before the free ones in the list that the screen gets.
        done(joined({reply["SpecialAwardList"], reply["FreeAwardList"]}));
    });
}
