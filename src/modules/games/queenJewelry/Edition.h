// What the jewellery game of the player's own server and that across servers call by different names.
#pragma once

namespace jewellery {
// Each edition numbers its actions in this order.
enum class Action {
    scene,
    consort,
    batch,
    newGame,
    vitality,
    cheat,
    mergeAward,
    stageAward,
    ranking,
    rankAward,
    pills
};
enum RankKind { bestScore = 1, totalScore };

constexpr int topAwardProp = 10;    // merge awards from this id on all belong to this prop

struct Edition {
    bool isCross;
    int firstAction;
    const char* eventPrefix;
    int unlockId;    // of the purchase that opens the special track

    struct Tables {
        const char *props, *bands, *thresholds, *mergeAwards, *stages;
    } tables;
    const char *mergeRecords, *specialLock, *rankAwards;    // fields of replies and of the role record
    struct Ranking {
        const char *ranges, *awards, *claimed;
    } best, total;

    int action(Action which) const { return firstAction + int(which); }
    const Ranking& ranking(int kind) const { return kind == bestScore ? best : total; }
};

inline constexpr Edition ofOwnServer{.isCross = false,
    .firstAction = 16601,
    .eventPrefix = "update_queen_jewelry_",
    .unlockId = 1,
    .tables = {"TcQueenJewelryProp", "TcQueenJewelryPropBuild", "TcQueenJewelryScore", "TcQueenJewelryMergeAward",
        "TcQueenJewelryActive"},
    .mergeRecords = "MergeRecordList",
    .specialLock = "SpecialAwardLock",
    .rankAwards = "Award",
    .best = {"Range", "AwardList", "HasAward"},
    .total = {"ActiveRange", "ActiveAwardList", "ActiveHasAward"}};

inline constexpr Edition acrossServers{.isCross = true,
    .firstAction = 19101,
    .eventPrefix = "update_cross_queen_jewelry_",
    .unlockId = 6,
    .tables = {"TcCrossQueenProp", "TcCrossQueenPropBuild", "TcCrossQueenScore", "TcCrossQueenMergeAward",
        "TcCrossQueenActive"},
    .mergeRecords = "MergeRecord",
    .specialLock = "SpecialStatus",
    .rankAwards = "AwardList",
    .best = {"Range", "AwardList", "HasSingleAward"},
    .total = {"FinalRange", "FinalAwardList", "HasFinalAward"}};
}
