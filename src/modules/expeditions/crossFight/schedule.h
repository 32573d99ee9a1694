// Where the tournament stands in time, and who may take part.
#pragma once
#include "enum/CROSS_FIGHT_PVP.h"
#include "value/value.h"

#include <string>

namespace crossFight {
// Stages 1 to 3 qualify for the final.
inline constexpr int finalStage = CROSS_FIGHT_PVP::MATCH_TYPE_ID::PEAK_MATCH, preparingStage = 99,
                     afterFinalStage = 100;

struct Schedule {
    CROSS_FIGHT_PVP::CROSS_FIGHT_STATUS::Type status;
    std::int64_t left;    // seconds of this status
    std::int64_t stage;
};
// It also writes the stage and its times into the activity's record.
Schedule getCrossFightScheduleStage();

std::pair<Value, Value> getRosterTeamTime();    // when the stage's groups are drawn, and then its teams made
bool getIsRoterAfter();                         // they are made, and it is the tournament's first day
std::pair<std::string, std::string> getMatchStageIntervalTime(int stage);    // its first and its last second
std::string getMatchIntervalTime(int matchId, int matchType);                // the period, to be read

bool isEnterPeak();
bool isEnterGold();
bool getActivityIsEnd();
bool checkCrossFightWork();    // the feature's gate

enum class Qualification { tooWeak = 1, serverTooYoung, met };
Qualification getCrossFightJoinQualification();

std::int64_t voteTickets();
bool getVoteRed();    // works the red dot out anew
}
