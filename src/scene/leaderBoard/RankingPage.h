// One ranking of the server's rulers, with the player's own place at its foot.
#pragma once
#include "classes/leaderboard/LeaderboardView.h"

class RankingPage : public LeaderboardView {
public:
    RankingPage(Group& parent, int action, const Value& ofKind);

private:
    void createContents(const Value& data) override;
    void offerWorship();

    const Value kind;
};
