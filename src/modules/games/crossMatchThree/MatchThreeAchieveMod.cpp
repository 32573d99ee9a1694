/*
 * Joins the configured achievement steps with the progress and the claims, for the player and for
 * the alliance, and sends the requests that fetch or claim them. Steps come from the event's
 * config, one row each, and are gathered by task type into lists that run in parallel. ofType puts
 * these lists, the progress and the claimed counts together, and both the claim check and the red
 * marks are worked out from it. Replies are routed into the event's data first, so later reads see
 * the new state.
 */
#include "modules/games/crossMatchThree/MatchThreeAchieveMod.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/tableRows.h"
#include "ui/GameUi.h"

namespace {
constexpr int personal = CLASS_TASK_TYPE_CFG::SIGLE_CROSS_MATCH_THREE;
constexpr int allied = CLASS_TASK_TYPE_CFG::ALLIES_CROSS_MATCH_THREE;

// Asked for anew on each call, so no handle to an earlier config is kept here.
Value tables() { return crossMatchThreeMod().getCfgData(); }

// Names the lists of both sides, so the callers need not tell which kind of achievement a reply is
// about.
void takeClaims(const Value& reply) {
    takePresent(crossMatchThreeMod().getRoleData(), reply, {"PersonTaskStatus", "AllianceTaskStatus"});
}
}

Value MatchThreeAchieveMod::getAchievementTaskCfg(const Value& achieveType) const {
    const Value firsts = Value::table();
    for (const Value& row : filtered(tables()["AchieveCfg"], {{"AchieveType", achieveType}}).items())
        if (!findRecord(firsts, {{"TaskType", row["TaskType"]}})) firsts.push(row);
    return firsts;
}

// The three lists share their order: threshold n, award n and id n belong to the same row. They
// can be filled although const, since that guards the handle and not the table behind it.
Value MatchThreeAchieveMod::getAchievementGearList(const Value& achieveType, const Value& taskType) const {
    const Value thresholds = Value::table(), awards = Value::table(), ids = Value::table();
    for (const Value& row :
        filtered(tables()["AchieveCfg"], {{"AchieveType", achieveType}, {"TaskType", taskType}}).items()) {
        thresholds.push(row["TaskValue"].integer());
        awards.push(tableOr(row["AwardList"]));
        // The size is read after the push, so the first row gets key 1, the second key 2.
        ids.set(thresholds.size(), row["TaskId"]);
    }
    return {{"TaskType", taskType}, {"CountData", thresholds}, {"AwardList", awards}, {"TaskIds", ids}};
}

// Personal progress lies in the role data, that of the alliance in the config data. A type other
// than the personal one is read as the alliance's.
std::int64_t MatchThreeAchieveMod::getSubAchievementAchieveNum(const Value& taskType, const Value& achieveType) const {
    return (achieveType == personal ? crossMatchThreeMod().getRoleData()["TaskData"]
                                    : tables()["AllianceTaskData"])[taskType.text()]
        .integer();
}

// Counts the entries of the claim record, so three entries give 3, whichever steps they stand for.
int MatchThreeAchieveMod::getSubAchievementStatus(const Value& taskType, const Value& achieveType) const {
    return crossMatchThreeMod()
        .getRoleData()[achieveType == personal ? "PersonTaskStatus" : "AllianceTaskStatus"][taskType.text()]
        .size();
}

// Needs just TaskType and AchieveType of the task, so a row from getAchievementTaskCfg will do.
StepState MatchThreeAchieveMod::getAchievementBtnStatus(const Value& task) const {
    const Value type = task["TaskType"], kind = task["AchieveType"];
    return stepState(getAchievementGearList(kind, type)["CountData"], getSubAchievementStatus(type, kind),
        getSubAchievementAchieveNum(type, kind));
}

Value MatchThreeAchieveMod::getAchievementTaskTypeCfg(const Value& taskType, const Value& classId) {
    return configRow("TcTaskType", {{"ClassId", classId}, {"TaskType", taskType}});
}

Achievements MatchThreeAchieveMod::ofType(const Value& achieveType) const {
    const Achievements all{Value::table(), Value::table(), Value::table()};
    for (const Value& task : getAchievementTaskCfg(achieveType).items()) {
        const Value type = task["TaskType"];
        all.rows.push(getAchievementGearList(achieveType, type));
        all.progress.push({{"TaskType", type}, {"Count", getSubAchievementAchieveNum(type, achieveType)}});
        // Keyed by the type as text, the form in which the claim records are looked up too.
        all.claimed.set(type.text(), getSubAchievementStatus(type, achieveType));
    }
    return all;
}

bool MatchThreeAchieveMod::canClaim() const { return ofType(personal).canClaim() || ofType(allied).canClaim(); }

// Works out both sides each time, where canClaim stops at the first that has something to claim.
void MatchThreeAchieveMod::setOneKeyAchievementTaskRed() {
    *reds = {ofType(personal).canClaim(), ofType(allied).canClaim()};
}

void MatchThreeAchieveMod::requestAchieve(Callback<> done) {
    send(19834, {}, [done](const Value& reply) {
        crossMatchThreeMod().route(reply);
        done();
    });
}

void MatchThreeAchieveMod::requestReceiveAchieveRewared(
    const Value& achieveType, const Value& taskType, const Value& taskId, Callback<> done) {
    // The claim lists and awards are taken over before done runs, so a screen that redraws there
    // shows the step as claimed.
    send(19835, {{"AchieveType", achieveType}, {"TaskType", taskType}, {"TaskId", taskId}}, [done](const Value& reply) {
        crossMatchThreeMod().route(reply);
        takeClaims(reply);
        itemMod().receive(reply["AwardList"]);
        done();
    });
}

void MatchThreeAchieveMod::getOneKeyAchieveRewared(const Value& achieveType, Callback<> done) {
    send(19841, {{"AchieveType", achieveType}}, [done](const Value& reply) {
        crossMatchThreeMod().route(reply);
        takeClaims(reply);
        itemMod().saveAwardList(reply["AwardList"]);
        gameUi().getOneKeyGetAchievementAward(reply["AwardList"]);
        done();
    });
}
