/*
 * Builds the board at once from kept data if that is fresh, and otherwise asks for it and builds
 * when the answer comes.
 */
#include "classes/leaderboard/LeaderboardView.h"

#include "engine/DeviceClock.h"
#include "modules/player/leaderBoard/LeaderBoardMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"

void LeaderboardView::init(int port, const Value& requests) {
    const Value known = leaderBoardMod().getTestData(requests["Type"]);
    // The age is measured on the device's clock, then taken from getNowTime() to find the day the
    // board came; one from yesterday is fetched again even if seconds old.
    const std::int64_t age = deviceSeconds() - known["time"].integer();
    const bool isFresh =
        !LeaderBoardMod::checkUpdateTime(known["time"].integer()) && isToday(dataMod().getNowTime() - age);
    if (known && isFresh) return createContents(known);
    leaderBoardMod().askLeaderData(port, requests, asking.answer([this](const Value& data) { createContents(data); }));
}
