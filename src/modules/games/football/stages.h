// The calendar of the football event: three days, each with its parts and its matches, and then the awards.
#pragma once

#include "value/value.h"

#include <optional>

namespace football {
// Times of day in ascending order, each of which begins a stage.
struct Timetable {
    Value times;

    int stage() const;                                     // 0 before the first
    std::optional<std::int64_t> today(int entry) const;    // server seconds
};

enum class Stage { running = 2, awards, none };    // none: before the start, too
Stage getActivityStage();
std::int64_t getDayOfActivity();    // from 1

enum class MatchType { none, firstRound, knockout, final };
MatchType checkMatchTypeToday(std::optional<std::int64_t> day = {});

// The parts of a day
enum DailyStage { beforeTraining = 1, training, lineUp, kickOff, matches };
Timetable getDailyTimeList(MatchType type = checkMatchTypeToday());
int getDailyStage();
bool isTrainingTime();
std::string getDailyStageRemainTime();    // empty, as the two below, where there is nothing to wait for

// What the scene offers now, and until when
enum class EntranceStage { beforeTraining = 1, training, beforeMatches, live = 5, awards, closed };
EntranceStage getEntranceStage();
std::optional<std::int64_t> entranceEnd();
std::string getEntranceRemainTime();

// What the event's button says
enum class ButtonStage { none, beforeTraining = 2, training, beforeMatches, live = 6, awards, levelTooLow };
ButtonStage getSoccerBtnStage();
std::string getSoccerBtnStageRemainTime();

// The matches of today, 1 and 2. Their time counts in frames.
inline constexpr int framesPerSecond = 60;
Timetable getMatchTimeList();
int getMatchStage();
constexpr int liveStageOf(int match) { return match == 1 ? 2 : 5; }
std::optional<std::int64_t> kickOffOf(int match);
std::int64_t getMatchStageRemainTime(int match);    // seconds until its kick-off, below 0 after it
int getCurrentMatchIndex();
std::int64_t getMatchRunningTime();    // 0 while none is live
std::int64_t getRegularMatchDuration();
}
