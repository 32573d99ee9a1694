/*
 * Draws the next tile from weights that depend on the score. `addTile` picks an empty place, then
 * a prop: the score selects a band, and a number up to the sum of its weights falls to one of its
 * props. The sum and the choice both get their weights from `weightsOf`, so they walk them in the
 * same order.
 */
#include "modules/games/queenJewelry/PropDraw.h"

#include "value/lists.h"

#include <map>

namespace jewellery {
namespace {
constexpr int mostWeight = 1'000'000'000, highestId = 1000;

// The server walks them in the order of their ids as texts: "1", "10", "2".
std::map<std::string, std::int64_t> weightsOf(const PropDraw& draw, std::int64_t score) {
    const Value band = draw.getRolePropBuidId(score);
    // Above the last band its row still applies: with bands up to 100 and 500, a score of 101
    // takes band 2, and so does 501.
    const Value row = findRecord(draw.bands, {{"BuildId", band ? band : Value(draw.bands.size())}});
    std::map<std::string, std::int64_t> weights;
    for (const auto& [prop, weight] : row["PropRandomList"].fields())
        weights[prop.text()] = weight.within(0, mostWeight);
    return weights;
}
}

Value PropDraw::getRolePropBuidId(std::int64_t score) const {
    // The first match wins, so the scores must rise with the id. A band without a score counts as
    // -1 and is passed over for scores from 0 up.
    for (int id = 1; id <= bands.size(); id++)
        if (findRecord(bands, {{"BuildId", id}})["Score"].integer(-1) >= score) return id;
    return {};
}

std::int64_t PropDraw::getRolePropBuidPercent(std::int64_t score) const {
    std::int64_t sum = 0;
    for (const auto& [prop, weight] : weightsOf(*this, score)) sum += weight;
    return sum;
}

std::optional<int> PropDraw::getRolePropItem(std::int64_t score, std::int64_t draw) const {
    std::vector<int> props;
    std::vector<std::int64_t> weights;
    for (const auto& [prop, weight] : weightsOf(*this, score)) {
        props.push_back(Value(prop).within(0, highestId));
        weights.push_back(weight);
    }
    const int place = draw < 0 ? 0 : weightedPlace(weights, draw);
    return place > 0 ? std::optional(props[place - 1]) : std::nullopt;
}

std::optional<NewTile> PropDraw::addTile(MergeBoard& board, std::int64_t score, RandomNum& random) const {
    const std::vector<Place> empty = board.getRandomZeroPos();
    const std::int64_t total = getRolePropBuidPercent(score);
    // Checked before any draw, so that a refused tile uses up no random number.
    if (empty.empty() || total == 0) return std::nullopt;
    const Place at = empty[random.lcRandom(std::ssize(empty)) - 1];
    board[at] = getRolePropItem(score, random.lcRandom(total)).value_or(0);
    return NewTile{at, board[at]};
}
}
