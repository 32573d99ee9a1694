// What a tap on the conquest map asks: a tile's owner, its anchor and whether it touches the player's land. That costs
// the same on a map of any size, however much of it is owned.
#include "engine/files.h"
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"
#include "modules/session/data/DataMod.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace {
using siegeLord::MapPoint;
constexpr int columns = 20;

// All terrains are two tiles by two. The player holds the lower half of the map.
void loginOnMap(int lines) {
    constexpr int terrain = SIEGE_LORD::TERRAIN_CFG::BUFF_BUILDING;
    files::setRoot(Folder::documents, std::filesystem::temp_directory_path() / "clientBench");
    dataMod().init({{"Rid", 7}, {"SysTime", "2026-05-01 12:00:00"},
        {"RoleData", {{"CrossSiegelordActivity", {{"ActivityId", 1}}}}}});
    eventManager().dispatchEvent("__login_reset");
    const Value tables = {{"ConfigEnvSet", {{"CrossSiegelordMapSize", Value::list({columns, lines})}}},
        {"TcCrossSiegelordTerrain", Value::list({{{"TerrainId", terrain}, {"TerrainSize", Value::list({2, 2})}}})}};
    const Value states = Value::table(), owned = crossSiegeLordMod().getCfgData().make("myOwnerT");
    for (int x = 0; x < columns; x++)
        for (int y = 0; y < lines; y++) {
            const std::string anchor = std::to_string(x - x % 2) + ":" + std::to_string(y - y % 2);
            tables.make("TcCrossSiegelordMap" + std::to_string(x / 6 + 1))
                .set("x" + std::to_string(x) + "y" + std::to_string(y),
                    {{"X", x}, {"Y", y}, {"TerrainId", terrain}, {"DataRef", anchor}});
            states.push({{"X", x}, {"Y", y}, {"Owner", y > lines / 2 ? 1 : 2}});
            if (y > lines / 2) owned.set(MapPoint{x, y}.key(), MapPoint{x, y}.pair());
        }
    dataMod().getTcData().merge(tables);
    siegeLordTileMod().setPointData(states);
}

void askAboutTile(benchmark::State& state) {
    const int lines = int(state.range()) / columns;
    loginOnMap(lines);
    const SiegeLordMapMod& map = siegeLordMapMod();
    const MapPoint tapped{columns - 3, lines / 4};    // all of its border must be looked at
    for (auto _ : state) {
        const MapPoint anchor = map.getSiegeLordSomeTerrainMinPos(tapped);
        benchmark::DoNotOptimize(siegeLordTileMod().getCrossSiegeLordPointData(anchor)["Owner"]);
        benchmark::DoNotOptimize(map.getSiegeLordConnectedToLandFlag(tapped));
    }
}
}

BENCHMARK(askAboutTile)->Arg(500)->Arg(10000)->Unit(benchmark::kMicrosecond);
