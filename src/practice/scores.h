// Where the player stands among the others, and what the events count of his deeds.
#pragma once
#include "practice/Court.h"

namespace practiceScores {
// {RankList, Rank, Score}: the player with this score among rows {NickName, Score}, which are left as they are.
Value among(const Court& court, const Value& rivals, std::int64_t score);
Value powerRanking(const Court& court);
void addToBoard(const Court& court, int leaderBoardType, std::int64_t points);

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
