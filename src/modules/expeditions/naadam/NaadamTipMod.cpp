/*
 * Decides whether a box may appear: flags held in memory cover the session, while hiding for today
 * is a date stored for each popup, which stops counting once the day has changed.
 */
#include "modules/expeditions/naadam/NaadamTipMod.h"

#include "modules/player/guide/GuideMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"

bool NaadamTipMod::getLoopAwardPopups() const { return guideMod().isRunning() || naadamFlags->loopAwardFlag; }

bool NaadamTipMod::getMysteryAwardThisPopups() const {
    return guideMod().isRunning() || naadamFlags->mysteryAwardThisFlag;
}

void NaadamTipMod::setLocalCfgPopupsData(bool isHiddenToday, const char* popup) const {
    marks("naadam").set(popup, isHiddenToday ? dateRecord(dataMod().getNowTime()) : Value());
}

bool NaadamTipMod::checkShowNaadamBox(const char* popup) const { return !isToday(marks("naadam").get(popup)); }

std::pair<std::int64_t, std::int64_t> NaadamTipMod::calTodayOpenTime() {
    // Joins the present day's date with the given time of day, so that daily hours can be compared
    // with the clock as seconds. A missing time gives 0.
    const auto today = [](const Value& time) { return time ? dateToSec(secToDate(dataMod().getNowTime(), time)) : 0; };
    return {today(activity()["OpenTime"][1]), today(activity()["OpenTime"][2])};
}

bool NaadamTipMod::checkShowNaadamJoinBox() const {
    const auto [opening, closing] = calTodayOpenTime();
    return !naadamFlags->naadamJoinBoxFlag && NaadamMod::isQualified() &&
           isNowBetween(activity()["StartTime"], activity()["EndTime"]) && isNowBetween(opening, closing);
}
