// What rankings and events count of the player's deeds.
#pragma once
#include "practice/Court.h"

namespace practiceScores {
Value powerRanking(const Court& court);
Value runningCrossRank(const Court& court, int activityType);    // as the account has it; none if none runs
// While it is running. With each of these deeds so many hours of it pass.
void addToCrossRank(const Court& court, int activityType, std::int64_t points, int hours = 4);
void addToBoard(const Court& court, int leaderBoardType, std::int64_t points);
// Of the server's own rankings; some are about one minister or consort.
void addToRanking(const Court& court, int activityType, std::int64_t points, const Value& subject = {});

enum Deed {
    silverLevied = 5,
    grainLevied = 6,
    soldiersLevied = 7,
    booksGiven = 13,
    journeysMade = 17,
    giftsGiven = 23
};
// Adds to the running time-limited event of this deed; the steps that it reaches can be claimed.
void count(const Court& court, Deed deed, std::int64_t amount);
}
