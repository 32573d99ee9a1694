// A move of match three with all that follows from it has a hundredth of a frame: 167 µs.
#include "modules/games/crossMatchThree/Game.h"

#include <benchmark/benchmark.h>

using namespace matchThree;

namespace {
const char* const rounds =
    R"([{"Id": 1, "RoundNum": 1, "Weight": [[1, 17], [2, 17], [3, 17], [4, 17], [5, 17], [6, 16]]}])";

// The games and swaps of a long play, so that looking for a swap that stands is not measured.
void matchThreeMove(benchmark::State& state) {
    struct Position {
        Game game;
        Coord from, to;
    };
    const Rules rules({Value::parse(rounds), Value::table(), 3, 5}, {{"ElementCfgId", 1}});
    Game game = Game::of({{"LeftStep", largestInteger}});
    std::vector<Position> positions;
    RandomNum choice;
    while (positions.size() < 1000) {
        const Coord from = allCoords()[choice.lcRandom() >> 26];
        const auto to = getChessCoordByDir(from, Direction(choice.lcRandom() >> 30));
        const Game before = game;
        if (to && game.swap(from, *to, rules)) positions.push_back({before, from, *to});
        else if (choice.lcRandom() >> 24 == 0) game.remove(allCoords(), rules);
    }

    std::size_t next = 0;
    for (auto _ : state) {
        Position position = positions[next++ % positions.size()];
        benchmark::DoNotOptimize(position.game.swap(position.from, position.to, rules));
    }
}
}

BENCHMARK(matchThreeMove)->Unit(benchmark::kMicrosecond);
