/*
 * Keeps a report per activity type, with the event's id beside its progress and claimed positions,
 * and compares it with the configured rows to tell what can be claimed. Writing and reading both
 * check the stored id against the running event, so numbers of an earlier event are not taken for
 * those of the next.
 */
#include "modules/activities/season/SecondStages.h"

#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
constexpr const char* reporter = "ActivityId";

// It takes two known ids that differ. With no running event, or no id in the report, the report
// still counts.
bool isOfLastEvent(const Value& report, const Value& running) {
    return running && report[reporter] && !isSameId(report[reporter], running);
}
}

void SecondStages::setSecondStageStatus(const Value& activityType, Key name, const Value& status) {
    if (!activityType) return;
    const Value report = reports.make(activityType), running = crossSet::runningEvent(activityType);
    // Clearing drops both values, as a new event that has so far reported just its progress must
    // not inherit the old claims. It has to come before the new id is merged in, because
    // afterwards the ids would match.
    if (isOfLastEvent(report, running)) report.clear();
    report.merge({{reporter, running}});
    report.set(name, status);
}

Value SecondStages::getSecondStageStatus(const Value& activityType, Key name) const {
    const Value report = reports[activityType];
    // An outdated report is hidden here but not removed; the next write clears it.
    return isOfLastEvent(report, crossSet::runningEvent(activityType)) ? Value() : report[name];
}

void SecondStages::takeSecondStage(const Value& activityType, const Value& reply, Key progress) {
    // A value that the reply lacks keeps what was stored.
    if (const Value claimed = reply["SecondAwardStatus"])
        setSecondStageStatus(activityType, "secondAwardStatus", claimed);
    if (const Value reached = reply[progress]) setSecondStageStatus(activityType, "nowProgressValue", reached);
}

Value SecondStages::getTcCrossSeasonActivityCfg(const Value& activityType) const {
    return findRecord(dataMod().getTcData("TcCrossSeasonActivity"), {{"ActivityType", activityType.integer()}});
}

std::int64_t SecondStages::getActivityTaskType(const Value& activityType) const {
    return getTcCrossSeasonActivityCfg(activityType)["ActivityStageTaskType"].integer(1);
}

Value SecondStages::getSeasonSecondStageCfg(const Value& activityType) const {
    return filtered(dataMod().getTcData("TcCrossSeasonSecondStage"), {{"TaskType", getActivityTaskType(activityType)}});
}

bool SecondStages::isSecondStageClaimed(const Value& activityType, int position) const {
    return containsId(getSecondStageStatus(activityType, "secondAwardStatus"), position);
}

bool SecondStages::checkSecondStageAward(const Value& activityType) const {
    const double progress = getSecondStageStatus(activityType, "nowProgressValue").number();
    const Value rows = getSeasonSecondStageCfg(activityType);
    // With rows at 10, 20 and 30, progress 25 and position 1 claimed, position 2 gives true. With
    // 1 and 2 claimed the result is false, since 30 is not reached.
    for (int position = 1; position <= rows.size(); position++)
        if (rows[position]["ProgressValue"].number() <= progress && !isSecondStageClaimed(activityType, position))
            return true;
    return false;
}

int SecondStages::getSecondStageScrollIndex(const Value& activityType) const {
    const Value rows = getSeasonSecondStageCfg(activityType);
    const int reached = lastReached(rows, "ProgressValue", getSecondStageStatus(activityType, "nowProgressValue"));
    // With five rows, two of them reached and `StageShow` 1 on rows 1 and 4, the result is 4. If
    // no later row has the mark it is the last position.
    for (int position = reached + 1; position <= rows.size(); position++)
        if (rows[position]["StageShow"] == 1) return position;
    return rows.size();
}
