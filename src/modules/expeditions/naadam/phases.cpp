/*
 * Works out which stage the festival is in, from the times in the activity record. Three sets of
 * windows are built on demand: the whole event (play, then award), the present day (preparation,
 * open, closed), and the main entrance, which is the day's windows followed by the award period.
 * The stage getters pass one of these sets to currentStage, and the yes-or-no checks compare the
 * results. When the times are missing the set is empty and there is no stage, which the checks
 * must tell apart from being in another stage.
 */
#include "enum/NAADAM_ACTIVITY.h"
#include "modules/expeditions/naadam/NaadamMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/joinLimit.h"
#include "tools/time.h"

using namespace NAADAM_ACTIVITY;

StageWindow NaadamMod::getActivityPlayPeriod() const {
    return {NAADAM_ACTIVITY_STAGE::ACTIVITY_PLAY, login.activity["StartTime"].text(), login.activity["EndTime"].text()};
}

StageWindow NaadamMod::getActivityAwardPeriod() const {
    return {
        NAADAM_ACTIVITY_STAGE::ACTIVITY_AWARD, login.activity["EndTime"].text(), login.activity["AwardEndTime"].text()};
}

std::vector<StageWindow> NaadamMod::activityWindows() const {
    // Only the start and end are required here, although the award window also reads AwardEndTime.
    if (!login.activity["StartTime"] || !login.activity["EndTime"]) return {};
    return {getActivityPlayPeriod(), getActivityAwardPeriod()};
}

std::vector<StageWindow> NaadamMod::dailyWindows() const {
    using namespace NAADAM_DAILY_STAGE;
    const Value open = login.activity["OpenTime"], refresh = login.activity["RefreshTimePerDay"];
    if (!open || !refresh) return {};
    const std::int64_t now = dataMod().getNowTime();
    // Each window ends with the same string with which the next begins, so the day has no gaps
    // between its stages. The last boundary is taken from now plus one day, which makes the closed
    // stage run on to the following day's refresh.
    const std::string begin = secToDate(now, refresh[1]), opening = secToDate(now, open[1]),
                      closing = secToDate(now, open[2]), next = secToDate(now + oneDay, refresh[1]);
    return {{ACTIVITY_PREPARTION, begin, opening}, {ACTIVITY_OPEN, opening, closing}, {ACTIVITY_CLOSE, closing, next}};
}

std::vector<StageWindow> NaadamMod::entranceWindows() const {
    // The entrance reuses the windows of the day with their stage numbers unchanged, so the two
    // enums must agree. The assertion stops the build if the open stages drift apart.
    static_assert(int(NAADAM_ENTRANCE_STAGE::ACTIVITY_OPEN) == int(NAADAM_DAILY_STAGE::ACTIVITY_OPEN));
    std::vector<StageWindow> windows = dailyWindows();
    // Without daily times the entrance has no windows at all, not even the award period.
    if (windows.empty()) return {};
    windows.push_back(getActivityAwardPeriod());
    // The award window arrives with the number of an event stage, which belongs to another enum,
    // so it is renumbered for the entrance.
    windows.back().stage = NAADAM_ENTRANCE_STAGE::ACTIVITY_END;
    return windows;
}

NaadamMod::Stage NaadamMod::getActivityCurrentStage() const { return currentStage(activityWindows()); }
NaadamMod::Stage NaadamMod::getDailyCurrentStage() const { return currentStage(dailyWindows()); }
NaadamMod::Stage NaadamMod::getMainEntranceCurrentStage() const { return currentStage(entranceWindows()); }

StageWindow NaadamMod::getDailyPlayPeriod() const {
    auto windows = dailyWindows();
    // dailyWindows gives either nothing or three windows, and the second of them is the open one.
    return windows.empty() ? StageWindow{} : windows[1];
}

std::string NaadamMod::getMainEntranceCurrentRemain() const { return remainOf(currentWindow(entranceWindows())); }

std::string remainOf(const std::optional<StageWindow>& window) {
    return window ? getRemainTimeInFormat(window->end).text : "";
}

bool NaadamMod::checkSpecialEarlyTime() const {
    const std::int64_t end = dateToSec(login.activity["EndTime"]);
    // The span just before the end: with a delay of 600 it runs from 600 seconds before EndTime up
    // to EndTime. checkSpecialCalTime covers the span that follows EndTime, with a delay of its
    // own.
    return isNowBetween(end - dataMod().getEnvCfg("CrossNaadamActivityEndTimeDelay").integer(), end);
}

bool NaadamMod::checkSpecialCalTime() const {
    const std::int64_t end = dateToSec(login.activity["EndTime"]);
    return isNowBetween(end, end + dataMod().getEnvCfg("CrossNaadamActivityAwardTimeDelay").integer());
}

bool NaadamMod::checkActivityOrDailyEndStage() const {
    // When there is no current stage, neither comparison holds and the answer is false.
    return getActivityCurrentStage() == NAADAM_ACTIVITY_STAGE::ACTIVITY_AWARD ||
           getDailyCurrentStage() == NAADAM_DAILY_STAGE::ACTIVITY_CLOSE;
}

std::optional<bool> NaadamMod::checkActivityInProgress() const {
    Stage stage = getActivityCurrentStage();
    // An empty result means that no stage is current, while false means that another stage is.
    return stage ? std::optional(*stage == NAADAM_ACTIVITY_STAGE::ACTIVITY_PLAY) : std::nullopt;
}

std::optional<bool> NaadamMod::checkActivityInAward() const {
    Stage stage = getActivityCurrentStage();
    return stage ? std::optional(*stage == NAADAM_ACTIVITY_STAGE::ACTIVITY_AWARD) : std::nullopt;
}

bool NaadamMod::isInOpenPlay() const {
    // Comparing with true makes the empty result count as false.
    return checkActivityInProgress() == true && getDailyCurrentStage() == NAADAM_DAILY_STAGE::ACTIVITY_OPEN;
}

bool NaadamMod::isQualified() {
    constexpr int usualLevel = 15;
    // The level compared is the one joinLimit returns for this activity, and 15 is handed to it as
    // an argument.
    return roleMod().getRoleInfo("RoleLv").integer() >= joinLimit(activityType, {usualLevel, 0}).level;
}
