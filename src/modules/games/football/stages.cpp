/*
 * Turns the present time into stages of the event, the day and the matches, and into the time left
 * in them. `Timetable` finds the entry of a daily list that was reached last. `getActivityStage`
 * and `getDailyStage` feed `getEntranceStage`, and the button's stage is derived from that. The
 * countdowns follow the same path, so a new stage needs its case in each switch.
 */
#include "modules/games/football/stages.h"

#include "modules/games/football/FootballMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "tools/time.h"

#include <algorithm>

namespace football {
namespace {
Value activity() { return footballMod().getCrossSoccerActivity(); }
std::int64_t now() { return dataMod().getNowTime(); }
std::int64_t comingMidnight() { return dateToSec(secToDate(now(), "00:00:00")) + oneDay; }
bool isFinalDay() { return checkMatchTypeToday() == MatchType::final; }

// The event's own list holds over that of the configuration.
Timetable timetable(const char* ofEvent, const char* configured) {
    return {firstOf({activity()[ofEvent], dataMod().getEnvCfg(configured)})};
}

// Uses the given table for the next day, so the caller must choose the one that holds then.
std::optional<std::int64_t> tomorrow(const Timetable& table, int entry) {
    const auto moment = table.today(entry);
    return moment ? std::optional(*moment + oneDay) : std::nullopt;
}

// A moment that has passed shows as zero, a missing one as empty text.
std::string countdownTo(std::optional<std::int64_t> moment) {
    return moment ? formatTime(std::max<std::int64_t>(*moment - now(), 0)) : "";
}
}

// Gives the number of the last entry that has come, or 0 before the first: with 10:00:00, 12:00:00
// and 14:00:00 it is 2 at 12:30:00. Texts are compared, so the entries must be sorted and written
// with leading zeros; "9:30" would count as later than "10:00".
int Timetable::stage() const {
    constexpr std::size_t timeAt = 11;
    const std::string timeOfDay = secToDate(now()).substr(timeAt);
    int entry = times.length();
    while (entry > 0 && times[entry].text("~") > timeOfDay) entry--;
    return entry;
}

std::optional<std::int64_t> Timetable::today(int entry) const {
    if (!times[entry]) return {};
    return dateToSec(secToDate(now(), times[entry]));
}

Stage getActivityStage() {
    const auto hasCome = [](const char* moment) { return dateToSec(activity()[moment]) <= now(); };
    // The latest moment is asked first, because once it has come the earlier ones have come too.
    if (hasCome("AwardEndTime")) return Stage::none;
    return hasCome("EndTime") ? Stage::awards : hasCome("StartTime") ? Stage::running : Stage::none;
}

// The first day is 1, not 0, as `checkMatchTypeToday` expects.
std::int64_t getDayOfActivity() { return std::abs(getPassDay(activity()["StartTime"])) + 1; }

MatchType checkMatchTypeToday(std::optional<std::int64_t> ofDay) {
    const std::int64_t number = ofDay ? *ofDay : getDayOfActivity();
    return number >= 1 && number <= int(MatchType::final) ? MatchType(number) : MatchType::none;
}

Timetable getDailyTimeList(MatchType type) {
    const char* name = type == MatchType::final ? "CrossSoccerActivityFinalsTimeList" : "CrossSoccerActivityTimeList";
    return timetable(name, name);
}

int getDailyStage() { return getDailyTimeList().stage(); }

bool isTrainingTime() { return getActivityStage() == Stage::running && getDailyStage() == training; }

std::string getDailyStageRemainTime() {
    const Timetable table = getDailyTimeList();
    const int next = table.stage() + 1;
    // After the last entry the countdown goes on to the first one of tomorrow.
    return countdownTo(next <= table.times.length() ? table.today(next) : tomorrow(table, 1));
}

EntranceStage getEntranceStage() {
    const Stage stage = getActivityStage();
    // On the final day the entrance still shows the live stage, even when the awards have begun.
    if (stage == Stage::awards) return isFinalDay() ? EntranceStage::live : EntranceStage::awards;
    if (stage != Stage::running) return EntranceStage::closed;
    switch (getDailyStage()) {
    case beforeTraining: return EntranceStage::beforeTraining;
    case training: return EntranceStage::training;
    case lineUp:
    case kickOff: return EntranceStage::beforeMatches;
    case matches: return EntranceStage::live;
    default: return EntranceStage::closed;
    }
}

std::optional<std::int64_t> entranceEnd() {
    switch (getEntranceStage()) {
    case EntranceStage::beforeTraining: return getDailyTimeList().today(training);
    case EntranceStage::training: return getDailyTimeList().today(lineUp);
    case EntranceStage::beforeMatches: return getDailyTimeList().today(matches);
    case EntranceStage::live:
        if (isFinalDay()) return comingMidnight();
        // Tomorrow may be the final day with a list of its own, so the table is chosen by the next
        // day's number.
        return tomorrow(getDailyTimeList(checkMatchTypeToday(getDayOfActivity() + 1)), beforeTraining);
    case EntranceStage::awards: return dateToSec(activity()["AwardEndTime"]);
    case EntranceStage::closed: break;
    }
    return {};
}

std::string getEntranceRemainTime() { return countdownTo(entranceEnd()); }

ButtonStage getSoccerBtnStage() {
    if (getActivityStage() == Stage::none) return ButtonStage::none;
    if (!FootballMod::checkActivityQualification()) return ButtonStage::levelTooLow;
    switch (getEntranceStage()) {
    case EntranceStage::beforeTraining: return ButtonStage::beforeTraining;
    case EntranceStage::training: return ButtonStage::training;
    case EntranceStage::beforeMatches: return ButtonStage::beforeMatches;
    // The final day differs from the entrance here: the button already shows the awards.
    case EntranceStage::live: return isFinalDay() ? ButtonStage::awards : ButtonStage::live;
    case EntranceStage::awards: return ButtonStage::awards;
    case EntranceStage::closed: break;
    }
    return ButtonStage::none;
}

std::string getSoccerBtnStageRemainTime() {
    const ButtonStage stage = getSoccerBtnStage();
    // Asks for the end of the awards directly, since on the final day `entranceEnd` would give
    // midnight.
    if (stage == ButtonStage::awards) return countdownTo(dateToSec(activity()["AwardEndTime"]));
    return stage == ButtonStage::beforeTraining || stage == ButtonStage::beforeMatches ? getEntranceRemainTime() : "";
}

Timetable getMatchTimeList() {
    return isFinalDay() ? timetable("GameFinalsTimeList", "CrossSoccerGameFinalsTimeList")
                        : timetable("CrossSoccerGameTimeList", "CrossSoccerGameTimeList");
}

int getMatchStage() { return getMatchTimeList().stage(); }

std::optional<std::int64_t> kickOffOf(int match) { return getMatchTimeList().today(liveStageOf(match)); }

// Falls below zero once the match has begun, which `getMatchRunningTime` uses: 90 seconds after
// the kick-off this is -90, and 90 seconds' worth of frames have run. Without a kick-off time it
// is 0.
std::int64_t getMatchStageRemainTime(int match) { return kickOffOf(match).value_or(now()) - now(); }

// The second match becomes current as soon as the live stage of the first is over; the final day
// has only one.
int getCurrentMatchIndex() { return !isFinalDay() && getMatchStage() > liveStageOf(1) ? 2 : 1; }

std::int64_t getMatchRunningTime() {
    for (const int match : {1, 2})
        if (getMatchStage() == liveStageOf(match)) return -getMatchStageRemainTime(match) * framesPerSecond;
    return 0;
}

std::int64_t getRegularMatchDuration() {
    const Value seconds = dataMod().getEnvCfg(isFinalDay() ? "CrossSoccerDurationFinal" : "CrossSoccerDurationRegular");
    return saturated(seconds.number() * framesPerSecond);
}
}
