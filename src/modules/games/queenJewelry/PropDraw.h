// Which new tile comes after a move. The server makes the same draws from the same seed.
#pragma once
#include "classes/RandomNum.h"
#include "modules/games/queenJewelry/MergeBoard.h"

#include <optional>

namespace jewellery {
struct NewTile {
    Place at;
    int propId;
};

struct PropDraw {
    Value bands;    // {BuildId, Score: the highest of the band, PropRandomList: weights by prop id}

    Value getRolePropBuidId(std::int64_t score) const;    // none above the last band, whose weights count there
    std::int64_t getRolePropBuidPercent(std::int64_t score) const;    // the sum of the weights
    std::optional<int> getRolePropItem(std::int64_t score, std::int64_t draw) const;

    // Two draws: first the place, then the prop. None is made on a full board or without weights.
    std::optional<NewTile> addTile(MergeBoard& board, std::int64_t score, RandomNum& random) const;
};
}
