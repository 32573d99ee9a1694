// All rankings of the practice server follow one rule: the highest score stands first, the player stands among the others
// as soon as he has a score, and wherever his place is told it is the same. Any file may add one:
//     "State": {"Standings": {"kiln": {"Score": "CrossCeladonRole.Score", "Ranks": ["CrossCeladonRole.Rank"],
//                                      "Rivals": [["Empress Liang", 91500, 3], ["King Arran", 64200, 2]]}}}
//     "Score"     where the account has the player's score
//     "Ranks"     where the account tells his place, which follows each of his deeds; 0 until he has a score
//     "Event"     the record that has its times. Once it has ended, and what was under way is settled, the scores stay as they
//                 are: later deeds bring only what else they pay. An alliance that he founds or joins by then comes too late
//     "End"       which of them ends it, if that is not "EndTime"
//     "Hours"     how many of them pass with each deed that raises his score
//     "Spent"     where the account counts his stamina or his blows: each is a deed, also if it brings no score
//     "HoursPerEvent"    how many pass with the end of any other event, for the season that they are part of
//     "While"     where the account tells that a game is on: until it ends the clock waits, so that no event ends in its midst
//     "Award"     where the account tells whether its award waits: 0 before the end, 1, 2 once it is claimed
//     "Rivals"    {name, score or where the account has it, server, id} in any order; the id only for who can be chosen,
//                 and no server where all are of the player's own
//     "Side"      the row of his alliance, country or server where those are ranked, with the "Score" of its other members;
//                 the rivals are such rows, too. If they have an "AllianceName", his has that of his own
//     "Total"     where the account tells the score of his side
// Fixed replies tell it by "$place kiln", "$ranking kiln" and "$award kiln"; they set "RankAwards.kiln" with the claim.
#pragma once
#include "practice/Court.h"

namespace practiceStandings {
// {RankList, Rank, Score}: the player with this score among rows {NickName, Score}, which are left as they are.
Value among(const Court& court, const Value& rivals, std::int64_t score);
Value tell(const Court& court, Key standing);
bool isPaidAsLeader(const Court& court, Key standing);    // by the post that he had at its end
int awardState(const Court& court, Key standing);    // 0 before the event's end, 1 while it waits, 2 once it is claimed
int rangeOf(const Value& ranges, const Value& place);    // which {from, to} has it, from 1; 0 if none does
// Who leads a ranking earns its title besides the prize. The title that he is given now; none for every other place.
Value titleOfFirst(const Court& court, const Value& place, const Value& titleId);
// Adds to a score in the player's record, and gives what has counted: none once its event has ended.
std::int64_t count(const Court& court, const Value& own, Key counter, const Value& points);
void tellPlaces(const Court& court);    // what the account tells of them
// The clocks, too. Only once all that a request has brought is counted, as its cost and its score are one deed.
void update(const Court& court);
}

// What the server settles by itself once the event of a standing has ended, such as a voyage that is still under way.
// It registers itself, as a `PracticeRule` does, and comes before the last places are told.
struct PracticeEnd {
    using Settle = void (*)(const Court& court);
    PracticeEnd(const std::string& standing, Settle settle);
};
