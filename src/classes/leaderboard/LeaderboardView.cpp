#include "classes/leaderboard/LeaderboardView.h"

#include "modules/player/leaderBoard/LeaderBoardMod.h"
#include "tools/time.h"

void LeaderboardView::init(int port, const Value& requests) {
    const Value known = leaderBoardMod().getTestData(requests["Type"]);
    const bool isFresh = !LeaderBoardMod::checkUpdateTime(known["time"].integer()) && isToday(known["askedAt"]);
    if (known && isFresh) return createContents(known);
    leaderBoardMod().askLeaderData(port, requests, asking.answer([this](const Value& data) { createContents(data); }));
}
