/*
 * Gives other screens their way into a battle, along with the names, awards and stories of levels
 * and checkpoints. Names and stories fall back to general texts where the data has none of its
 * own.
 */
#include "scene/haremFight/haremFight.h"

#include "modules/family/haremFight/HaremBattleMod.h"
#include "modules/family/haremFight/HaremFightMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/SceneManager.h"
#include "scene/haremFight/Battle.h"
#include "scene/page/boxes.h"
#include "ui/widgets/UiCommon.h"
#include "value/lists.h"

namespace haremFight {
namespace {
Value firstRowOf(const Value& checkpointId) {
    return findRecord(dataMod().getTcData("TcBranchDungeonNpc"), {{"Id", checkpointId}});
}

Value storyOf(const Value& checkpointId) {
    const Value stories = page::textsOf("HAREM_FIGHT")["STORIES"];
    return stories[checkpointId] ? stories[checkpointId] : stories["ANY"];
}
}

void open(const Value& battle) {
    // Makes the level the chosen one, which the count of buildings below depends on. This battle
    // is then dropped; the scene makes its own from the same value.
    battleOf(battle)->prepare();
    if (haremBattleMod().buildingsOfLevel().size() == 0) return uiCommon().prompt(text("NO_ENEMY"));
    sceneManager().showOverlay("scene.haremFight.haremFightScene", battle);
    sceneManager().raiseOverlay();
}

std::string levelName(const Value& row) { return row["Name"].text(text("LEVEL", {{"{num}", row["LevelId"]}})); }

std::string checkpointName(const Value& id) { return firstRowOf(id)["Name"].text(text("CHECKPOINT")); }

Value checkpointAwards(const Value& id) { return firstRowOf(id)["Awards"]; }

void tellStory(const Value& checkpointId) {
    const Value waiting = haremFightMod().getHavntWatchList();
    Value lines = storyOf(checkpointId);
    // The checkpoint's own story is told first and skipped here, so that it is not told twice if
    // it is also waiting.
    for (const Value& id : waiting.items())
        if (!isSameId(id, checkpointId)) lines = joined({lines, storyOf(id)});
    page::storyBox(lines, {.closed = [] {
        // The list is asked for again on closing, and nothing is saved when it is empty.
        if (haremFightMod().getHavntWatchList().size() > 0) haremFightMod().saveBranchWacthList();
    }});
}
}
