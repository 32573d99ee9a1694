/*
 * Derives the stage of a season from its dates and the current time, and builds on it the checks
 * for entering, awards and scores. The stage is not stored, so an answer can change between two
 * calls. Several checks compare stages by size and need the numbers to rise from WARM_UP through
 * ONGOING and AWARD to NOT_ACTIVITY.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "enum/SEASON.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/timed/StageWindow.h"
#include "tools/time.h"

namespace Stage = SEASON::ACTIVITY_STAGE;

int SeasonMod::getNowSeasonActivityStageId(const Value& season) const {
    const Value entry = season ? season : getCurSeasonLoginData();
    // Stands for times that the dates do not cover: warm-up if the login data announces it, else
    // 0.
    const int otherwise = login.block["WarmStatus"] ? Stage::WARM_UP : 0;
    if (entry.size() == 0) return otherwise;

    // With start 100, end 200 and award end 300, time 150 is ONGOING, 250 is AWARD, 301 is
    // NOT_ACTIVITY and 50 gives `otherwise`. An end of 0 lets a started season go on without
    // limit.
    const std::int64_t now = dataMod().getNowTime(), end = dateToSec(entry["EndTime"]),
                       awardEnd = dateToSec(entry["AwardEndTime"]);
    if (dateToSec(entry["StartTime"]) <= now && (end == 0 || now < end)) return Stage::ONGOING;
    if (isNowBetween(end, awardEnd)) return Stage::AWARD;
    return awardEnd != 0 && awardEnd < now ? Stage::NOT_ACTIVITY : otherwise;
}

bool SeasonMod::checkSeasonStageIsOnGoing(const Value& season) const {
    return getNowSeasonActivityStageId(season) == Stage::ONGOING;
}

bool SeasonMod::checkSeasonStageIsAward(const Value& season) const {
    return getNowSeasonActivityStageId(season) == Stage::AWARD;
}

bool SeasonMod::checkSeasonStageIsEnd(const Value& season) const {
    return getNowSeasonActivityStageId(season) >= Stage::NOT_ACTIVITY;
}

// True from the award stage on, not just after it.
bool SeasonMod::checkSeasonStageIsAwardEnd() const {
    return getNowSeasonActivityStageId(login.activity) >= Stage::AWARD;
}

SeasonMod::Limits SeasonMod::getSeasonTcActivityLimitCfg() const {
    const Value row = activityMod().getTcActivityLimitCfg(ACTIVITY_TYPE::SEASON_ACTIVITY), other = row["OtherLimit"];
    return {row["RoleLvLimit"], other["Comprehensive"], other["StageRoleLv"], other["LoginDay"]};
}

// A missing level limit means not qualified, rather than no limit.
bool SeasonMod::getSeasonQualifications() const {
    const Value level = getSeasonTcActivityLimitCfg().roleLv;
    return level && level.integer() <= roleMod().getRoleInfo("RoleLv").integer();
}

bool SeasonMod::getSeasonVersionNewFlag() const {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::SEASON::OPEN_SEASON_SYSTEM);
}

// Warm-up is enough to enter, as its stage is not 0.
bool SeasonMod::mayEnter() const {
    return getNowSeasonActivityStageId() != 0 && !checkSeasonStageIsEnd() && getSeasonQualifications() &&
           getSeasonVersionNewFlag();
}

bool SeasonMod::inPrivilegeTime() const {
    constexpr int hour = 3600;
    const Value hours = dataMod().getEnvCfg("CrossSeasonPrivilegeTime");
    const std::int64_t sinceMidnight = calDataSomeTime("00:00:00");
    // Both bounds are excluded: hours 12 and 14 become 43200 and 50400, so 12:00:00 itself is
    // outside. The first hour must be the smaller, as a span across midnight would never match.
    return hours[1].within(0, 24) * hour < sinceMidnight && sinceMidnight < hours[2].within(0, 24) * hour;
}

bool SeasonMod::countsForSeason(const Value& activityType) const {
    return getSeasonQualifications() && getNowSeasonActivityStageId() > Stage::WARM_UP &&
           containsId(getInSeasonActivityList(), activityType);
}
