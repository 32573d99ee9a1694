// Attacking targets, and marking them for the team.
#pragma once
#include "modules/expeditions/crossChess/Subject.h"

class ChessFightMod : public crossChess::Subject {
public:
    enum BattleType { ownAffair = 1, teamMark };

    void crossChessMarkTarget(const Value& affairId, const Value& markedRid, const Value& isNpc, Reply done);
    void getMyMarkTargetInfo(Reply whenMarked, Callback<> whenNot);
    void getTeamMarkList(Reply done, const Value& activityId = {});

    // `shown` is the target as the player saw it, else that of his own affair. The reply gets `OldHpPercent`,
    // `NewHpPercent` and `UpstairFlag`, and its `BattleInfo` gets `ScoreFlag` and `AddManual`.
    void chessAtkNpc(const Value& affairId, BattleType type, Reply done, const Value& shown = {});
    void chessAtkPlayer(const Value& affairId, BattleType type, Reply done, const Value& shown = {});

    static void teamKillTarget(const Value& record);    // of a teammate

private:
    struct Attack {
        int action, alreadyDead;    // the `Stat` of that refusal
        const char* blood;
    };

    void attack(Attack kind, const Value& affairId, BattleType type, Reply done, const Value& shown);
    void applyChessBattleResult(const Value& reply, const Value& shown) const;
};

inline ChessFightMod& chessFightMod() { return module<ChessFightMod>(); }
