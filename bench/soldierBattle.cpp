// What a frame costs, without its drawing, while 204 soldiers fight.
#include "scene/dungeon/SoldierBattle.h"
#include "engine/Loop.h"
#include "engine/display/Stage.h"

#include <benchmark/benchmark.h>

namespace {
// 34 squads on each side make 68, which is three soldiers a squad for the 204; 300 frames are five
// seconds of fight.
constexpr int squads = 34, framesOfFight = 300;
constexpr double frameTime = 1000. / 60;

void soldierBattle(benchmark::State& state) {
    const auto battle = openView<SoldierBattle>(*stage().scenes());
    int frame = 0;
    for (auto _ : state) {
        // Every 300 frames a new fight is mustered and marches for one second, all with the clock
        // stopped; 1500 iterations are five fights.
        if (frame++ % framesOfFight == 0) {
            state.PauseTiming();
            battle->muster(squads, squads);
            for (int marching = 0; marching < 60; marching++) loop().advance(frameTime);
            battle->fight(true, framesOfFight * frameTime);
            state.ResumeTiming();
        }
        loop().advance(frameTime);
    }
    battle->close();
}
}

BENCHMARK(soldierBattle)->Unit(benchmark::kMillisecond)->Iterations(5 * framesOfFight);
