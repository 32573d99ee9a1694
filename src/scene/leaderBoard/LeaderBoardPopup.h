// The leaderboard of an activity of the player's own server. It opens when its ranking has come.
#pragma once
#include "event/EventManager.h"

class LeaderBoardPopup {
public:
    // "Activity" with the id of a rank activity; the other kinds name their feature, the ruins also their ranking.
    void show(const std::string& kind, const Value& id = {}, int sealKind = 0);

private:
    void take(const Value& ranking);

    Listener onRanking{[this](const Value& event) { take(event["data"]); }};
};

inline LeaderBoardPopup& leaderBoardPopup() { return module<LeaderBoardPopup>(); }
