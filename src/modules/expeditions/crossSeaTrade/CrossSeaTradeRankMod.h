// The three rankings of the trade sea. Only that of the player's group has awards.
#pragma once
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"
#include "modules/timed/EventSubject.h"

class CrossSeaTradeRankMod : public EventSubject<crossSeaTradeMod> {
public:
    enum class Board { server = 1, overall };
    Value getCrossSeaTradeDealRankData(Board board) const;    // {rank, score, rankList}
    Value getRankAwardData(int kind = 1) const;               // for the rank-award popup; 1 is the group
    void setCrossSeaTradeRoleHasAward() const;

    void getCrossSeaTradeGroupRankList(const Value& start, const Value& end, Reply done);    // else rows 1 to 100
    void getCrossSeaTradeRankList(const Value& start, const Value& end, Reply done);         // of both boards
    void getCrossSeaTradeGroupRankAward(Reply done);
    void getCrossSeaTradeWorship(Reply done);

private:
    void fetchRows(int action, const Value& start, const Value& end, Reply done);
};

inline CrossSeaTradeRankMod& crossSeaTradeRankMod() { return module<CrossSeaTradeRankMod>(); }
