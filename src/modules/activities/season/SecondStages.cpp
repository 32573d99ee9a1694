#include "modules/activities/season/SecondStages.h"

#include "modules/session/data/DataMod.h"
#include "value/lists.h"

void SecondStages::setSecondStageStatus(const Value& activityType, Key name, const Value& status) {
    if (activityType) reports.make(activityType).set(name, status);
}

void SecondStages::takeSecondStage(const Value& activityType, const Value& reply, Key progress) {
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
    for (int position = 1; position <= rows.size(); position++)
        if (rows[position]["ProgressValue"].number() <= progress && !isSecondStageClaimed(activityType, position))
            return true;
    return false;
}

int SecondStages::getSecondStageScrollIndex(const Value& activityType) const {
    const Value rows = getSeasonSecondStageCfg(activityType);
    const int reached = lastReached(rows, "ProgressValue", getSecondStageStatus(activityType, "nowProgressValue"));
    for (int position = reached + 1; position <= rows.size(); position++)
        if (rows[position]["StageShow"] == 1) return position;
    return rows.size();
}
