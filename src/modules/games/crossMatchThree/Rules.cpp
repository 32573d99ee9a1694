/*
 * Turns the config tables into the numbers of one game. The constructor reads them once, with the
 * game's buffed types and its set of rounds, and the other methods look up what it stored. Table
 * values are bounded on the way in, so later sums need no checks of their own.
 */
#include "modules/games/crossMatchThree/Rules.h"

#include "tools/random.h"
#include "value/lists.h"

#include <algorithm>

namespace matchThree {
namespace {
constexpr int mostPoints = 1'000'000'000, highestType = 1000;

// A square of side 3 reaches 1 cell from its middle, one of side 5 reaches 2; an even 4 rounds
// down to 1.
int reachIn(const Value& range) { return (range.within(1, 2 * side + 1) - 1) / 2; }
}

Rules::Rules(const RuleTables& tables, const Value& game)
    : bombReach(reachIn(tables.bombRange)), twoBombReach(reachIn(tables.twoBombRange)) {
    const Value buffed = game["ElementBuffList"];
    for (const Value& row : tables.elements.items()) {
        const int plain = row["BaseScore"].within(0, mostPoints);
        // The column follows from how many types are buffed: with two, a buffed type takes its
        // second AdditionScore. Without an entry there the plain score stays.
        const Value raised = containsId(buffed, row["Id"]) ? row["AdditionScore"][buffed.size()] : Value();
        const int score = raised ? raised.within(0, mostPoints) : plain;
        // A plain 10 raised to 15 gives a multiple of 1.5. A plain score of 0 would divide by
        // zero, so its multiple is 1. If an Id comes twice, the first row counts.
        worths.try_emplace(row["Id"].integer(), Worth{score, plain > 0 ? double(score) / plain : 1});
    }
    for (const Value& row : filtered(tables.rounds, {{"Id", game["ElementCfgId"]}}).items()) {
        Round& round = rounds.emplace_back(Round{row["RoundNum"].integer()});
        for (const Value& pair : row["Weight"].items()) {
            round.types.push_back(pair[1].within(1, highestType));
            round.total += round.weights.emplace_back(pair[2].within(0, mostPoints));
        }
    }
}

// A type without a row scores 0, with a multiple of 1.
Rules::Worth Rules::calAddBuffMultipleCfg(int type) const {
    const auto found = worths.find(type);
    return found == worths.end() ? Worth() : found->second;
}

std::int64_t Rules::calAddValueOnCrush(int type, bool isDoubled) const {
    return calAddBuffMultipleCfg(type).score * (isDoubled ? 2 : 1);
}

int Rules::getBornCellTyp(std::int64_t step, RandomNum& random) const {
    if (!rounds.empty()) {
        // The rounds repeat. With three rounds numbered 1 to 3, step 7 uses round 1, while step 6
        // leaves 0 and so uses the last.
        const std::int64_t inCycle = step % std::ssize(rounds);
        const auto round = std::ranges::find(rounds, inCycle == 0 ? rounds.back().number : inCycle, &Round::number);
        // The place is counted from 1 and the vectors from 0, hence the 1 taken off; `types` and
        // `weights` must keep the same order.
        if (round != rounds.end() && round->total > 0)
            return round->types[weightedPlace(round->weights, random.lcRandom(round->total)) - 1];
    }
    return int(randomNumber(1, normalTypes));
}
}
