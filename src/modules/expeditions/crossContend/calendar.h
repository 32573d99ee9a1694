// The times of the academy contest: its stages, the hours of a day, and how long a study lasts.
#pragma once
#include "enum/CROSS_CONTEND_ACTIVITY.h"
#include "value/value.h"

#include <optional>
#include <utility>

namespace crossContend {
namespace stage = CROSS_CONTEND_ACTIVITY::CROSS_CONTEND_ACTIVITY_STAGE;
namespace entrance = CROSS_CONTEND_ACTIVITY::CROSS_CONTEND_ENTRANCE_STAGE;

std::optional<stage::Type> getCrossContendActivityStage();    // none before the start
bool getCrossContendFirstDay();
std::pair<std::int64_t, std::int64_t> getCrossContendDailyTime();    // seconds since today's opening and closing
std::optional<int> getMainEntranceCurrentStage();                    // none from midnight until the day's refresh
inline bool isOpenNow() { return getMainEntranceCurrentStage() == entrance::ACTIVITY_OPEN; }

// The academies are reset several times a day.
struct Refresh {
    std::int64_t since;    // below 0 before it
    std::string timeOfDay;
};
std::optional<Refresh> getCrossContendAcademyFreshTime();    // the next one of today
// Of today's last one that has passed, or has not: "2026-5-1 12:00:00".
Value getCrossContendAcademyFreshTime2(bool passed);

// A study is {OccupantTime, AcademyType, Wisdom, Patience}: the wisdom left in the academy, the patience at its start.
Value ownStudy();
struct StudyEnd {
    std::int64_t moment;
    enum Cause { patienceSpent = 2, wisdomDrawn } cause;
    bool isTie;
};
struct Reckoning {
    bool isUnsettled = false;    // nothing was taken off the wisdom since the occupation, or the last refresh
    bool wisdomOnly = false;     // the moment is that at which the wisdom is drawn, whatever comes first
};
StudyEnd getCrossContendLeftTimes(const Value& study, std::int64_t now, Reckoning how = {});
StudyEnd ownStudyEnd(Reckoning how = {});

// The number of a warning, where the own academy has too little wisdom left for these speed-ups.
std::optional<int> getCrossContendSpeedUpFlag(bool isTen, bool isItem = false, std::optional<int> count = {});
std::optional<std::int64_t> getCrossContendEarnBtnShowFlag();          // the settlements since the occupation, from 1
std::int64_t getCrossContendPatienceCanLearnTimes(double patience);    // minutes in the viewed academy
}
