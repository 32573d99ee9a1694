#include "classes/leaderboard/LeaderboardView.h"

#include "modules/player/leaderBoard/LeaderBoardMod.h"

void LeaderboardView::init(int port, const Value& requests) {
    const Value known = leaderBoardMod().getTestData(requests["Type"]);
    if (known && !LeaderBoardMod::checkUpdateTime(known["time"].integer())) return createContents(known);
    leaderBoardMod().askLeaderData(port, requests, whileOpen([this](const Value& data) { createContents(data); }));
}
