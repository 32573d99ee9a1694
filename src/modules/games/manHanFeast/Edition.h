// What the feast of the player's own server and that across servers have under different names.
#pragma once

namespace feast {
// Each edition numbers its actions in this order.
enum class Action {
    mainScene,
    playScene,
    vitality,
    shot,
    cheat,
    replay,
    passAward,
    ranking,
    rankAward,
    pond,
    draw,
    resetPond,
    upgradePond,
    drawRecords,
    interactions
};
enum RankKind { bestScore = 1, totalScore };

struct Edition {
    bool isCross;
    int firstAction;
    const char* eventPrefix;
    int unlockId;          // of the purchase that opens the special track
    int activityTypeId;    // its row in TcActivityType
    int vitalityType;      // of its rows in TcCommonVitCfg: 1 tells how it refills, 2 what more costs
    const char *pondTable, *drawPrice;
    int recordHeight;    // of the draw records, but for those of the tall kind

    int action(Action which) const { return firstAction + int(which); }
};

inline constexpr Edition ofOwnServer{.isCross = false,
    .firstAction = 17501,
    .eventPrefix = "",
    .unlockId = 3,
    .activityTypeId = 82,
    .vitalityType = 12,
    .pondTable = "TcBanquetPond",
    .drawPrice = "BanquetLotteryConsume",
    .recordHeight = 80};

inline constexpr Edition acrossServers{.isCross = true,
    .firstAction = 19401,
    .eventPrefix = "cross_",
    .unlockId = 9,
    .activityTypeId = 92,
    .vitalityType = 13,
    .pondTable = "TcCrossBanquetPond",
    .drawPrice = "CrossBanquetLotteryConsume",
    .recordHeight = 70};
}
