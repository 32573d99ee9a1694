// The steps of single rankings that are more than a call of their feature.
#pragma once
#include "scene/activity/award/keys/RankAwardKey.h"

// Rank activities
std::string rankActivityBanner(const RankAwardPage& page);
void showWinnersClothes(const Value& activityType);    // a frame later, after the awards

// The rank activity across servers
std::string crossActivityBanner(const RankAwardPage& page);
void showCrossContestants(int ranking, const Value& reply);
void trackCrossBoard(const RankAwardPage& page);

void clearAllianceFightRedPoint(const Value& list);

// The tournament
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
