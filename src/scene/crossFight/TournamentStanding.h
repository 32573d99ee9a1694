// Where the player stands in the tournament as he claims the awards of its rankings.
#pragma once
#include "scene/activity/award/RankAwardDialog.h"

struct TournamentStanding {
    std::int64_t stage = 1, match = 1;

    static TournamentStanding ofPlayer();
    std::int64_t boardType(int pageId) const;
    std::int64_t claimType(const Value& subKind) const;
    // The box that tells whether the player goes on, {key, extra}; none if there is nothing to tell.
    Value boxAfterClaim(const Value& subKind, bool isPromoted) const;
    bool isBeforePeak() const;
};
void showTournamentOutcome(const RankAwardPage& page);
