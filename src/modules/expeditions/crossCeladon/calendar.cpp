/*
 * Tells where the event stands in its run and what the player may do in it. The times and daily
 * hours kept from the login block become a phase, and the stage checks all compare that phase, so
 * they agree with each other. Marks kept on the device are read and written here as well.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/joinLimit.h"
#include "tools/time.h"

using namespace CROSS_CELADON_ACTIVITY;
using namespace CROSS_CELADON_STAGE;

Phase CrossCeladonMod::getCrossCeladonBtnStage() const {
    // An event without daily hours counts as open around the clock.
    const Value hours = login.activity["OpenTime"], wholeDay = Value::list({"00:00:00", "24:00:00"});
    return buttonPhase(login.times, hours ? hours : wholeDay);
}

bool CrossCeladonMod::checkCeladonExist() const { return getCrossCeladonBtnStage().stage != ACTIVITY_END; }
bool CrossCeladonMod::checkCeladonInDailyOpen() const { return getCrossCeladonBtnStage().stage == DAILY_OPEN; }
bool CrossCeladonMod::checkCeladonInAward() const { return getCrossCeladonBtnStage().stage == ACTIVITY_AWARD; }

bool CrossCeladonMod::checkCeladonInProgress() const {
    const int stage = getCrossCeladonBtnStage().stage;
    // The hours between two daily openings count as progress, too, unlike in
    // checkCeladonInDailyOpen.
    return stage == DAILY_OPEN || stage == DAILY_CLOSE;
}

bool CrossCeladonMod::checkIsSettlementing() const {
    constexpr int settling = 60;
    // An EndTime of 22:00:00 gives true up to 22:00:59, once the award stage has been reached.
    return checkCeladonInAward() && dataMod().getNowTime() < dateToSec(login.times["EndTime"]) + settling;
}

bool CrossCeladonMod::checkIsUnlockPvpElement() const {
    for (Value element : login.role["UnlockElement"].items())
        if (element == BUILD_EVENT::PVP) return true;
    return false;
}

bool CrossCeladonMod::getCeladonJoinQualification() const {
    return isMet(joinLimit(ACTIVITY_TYPE::CROSS_CELADON, {.level = 15, .ministers = 10}));
}

bool CrossCeladonMod::getCeladonFirstDay() const { return isToday(login.activity["StartTime"]); }
bool CrossCeladonMod::getCeladonLastDay() const { return isToday(login.activity["EndTime"]); }

void CrossCeladonMod::setTodayCeladonLocalData(Key mark, bool on) {
    // Switching a mark off stores an empty value, which checkTodayCeladonLocalData reads like a
    // mark that was never set: still to be shown.
    marks("CrossCeladon").setToday(mark, on ? Value(true) : Value());
}
bool CrossCeladonMod::checkTodayCeladonLocalData(Key mark) const { return !marks("CrossCeladon").getToday(mark); }
// These marks have a store of their own name, so a key used here does not meet the same key among
// the daily marks.
void CrossCeladonMod::setActivityCeladonLocalData(Key mark, Value value) { marks("Celadon").set(mark, value); }
Value CrossCeladonMod::getActivityCeladonLocalData(Key mark) const { return marks("Celadon").get(mark); }
