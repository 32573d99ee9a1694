/*
 * Finds the medals and story lines that lie between the progress last told and the present one.
 * The mark starts at the recorded progress, and each call of `take` moves it to the current point,
 * so that a second call without new progress brings nothing.
 */
#include "modules/court/dungeon/CampaignNewsMod.h"

#include "modules/court/dungeon/DungeonMod.h"
#include "modules/court/dungeon/LevelGainsMod.h"
#include "modules/court/dungeon/PointId.h"
#include "modules/court/medal/MedalMod.h"
#include "value/lists.h"

#include <map>

namespace {
// A medal counts from the first battle of its level on, but it is earned with the last.
std::int64_t lastPointOf(const Value& medal) {
    const Value scene = medal["SceneId"], level = medal["LevelId"];
    return PointId{scene.integer(), level.integer(), dungeonMod().getLevelCfg(scene, level)["PointNum"].integer()}.id();
}
}

void CampaignNewsMod::init() { told = campaignRecord()["Progress"].integer(); }

CampaignNewsMod::News CampaignNewsMod::take() {
    const std::int64_t before = std::exchange(told, dungeonMod().getCurDungeonProgress().integer());
    // The old mark is excluded and the new one included: from 10 to 12, the points 11 and 12 are
    // new. `told` already holds the new progress here.
    const auto isNew = [=, this](std::int64_t point) { return point > before && point <= told; };
    News news{Value::table(), Value::table()};
    for (const Value& medal : medalMod().getMedalCfg().items())
        if (isNew(lastPointOf(medal))) news.medals.push(medal);
    // The map orders the chapters by their point, so the story is joined in the order of the
    // campaign even if the fields come in another.
    std::map<std::int64_t, Value> chapters;
    for (const auto& [point, lines] : dungeonMod().getPolts().fields())
        if (isNew(point.integer())) chapters[point.integer()] = lines;
    for (const auto& [point, lines] : chapters) news.story = joined({news.story, lines});
    return news;
}
