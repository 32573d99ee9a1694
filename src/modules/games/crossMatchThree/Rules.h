// The numbers by which one match-three game is played: what pieces score, how far bombs reach and which pieces come.
#pragma once
#include "classes/RandomNum.h"
#include "modules/games/crossMatchThree/Board.h"

#include <map>

namespace matchThree {
struct RuleTables {
    Value rounds;                     // {Id, RoundNum, Weight: {type, weight} each}
    Value elements;                   // {Id: the type, BaseScore, AdditionScore: by the number of buffed types}
    Value bombRange, twoBombRange;    // sides of their squares
};

class Rules {
public:
    Rules(const RuleTables& tables, const Value& game);    // of the game its `ElementCfgId` and `ElementBuffList`

    int reachOf(bool twoBombs) const { return twoBombs ? twoBombReach : bombReach; }

    struct Worth {
        std::int64_t score = 0;
        double multiple = 1;    // of the type's plain score
    };
    Worth calAddBuffMultipleCfg(int type) const;
    std::int64_t calAddValueOnCrush(int type, bool isDoubled) const;

    // One draw. Without weights for this step there is none, and the type is not the server's but by chance.
    int getBornCellTyp(std::int64_t step, RandomNum& random) const;

private:
    struct Round {
        std::int64_t number = 0, total = 0;
        std::vector<int> types = {};
        std::vector<std::int64_t> weights = {};
    };

    int bombReach, twoBombReach;
    std::map<std::int64_t, Worth> worths;
    std::vector<Round> rounds;
};
}
