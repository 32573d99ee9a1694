// Who meets whom in the football tournament, and who won. Matches are numbered through the event: 1 and 2 on the first
// day, the knockout matches 3 and 4 on the second, and the final, 5.
#pragma once

#include "value/value.h"

namespace football {
Value getFootBallBattleTeam(int type, int match, int side);    // the row of the team that the draw put there

struct Win {
    int place = 0;        // of the winner among all places of the draw; 0 if it is not in a match of that type
    std::string score;    // "2:1"; empty without a result
};
Win getFootBallWinTeam(int marchId, int type);
Value resultOf(int marchId);    // {WinTeamId, RedTeamScore, BlueTeamScore}
Value winnerOf(int marchId);
Value loserOf(int marchId);    // none if the draw does not tell

struct Knockout {
    Value loser, winner;
};
Knockout getFootBallDailyLostTeam(int knockoutMatch);    // 1 or 2

struct Final {
    Value supported, champion, finalists;
};
Final getFootBallFinalBattleResult();

struct Pairings {
    Value grades, teamIds;    // two after two; a grade that nobody holds yet has no team
};
Pairings getFootBallVsTeam();

bool getFootBallSupportStatus(int day, int marchId);    // whether the player's team of that day won it
}
