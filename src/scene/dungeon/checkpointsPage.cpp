/*
 * Lists the side roads and tells whether one of them wants attention. Each row offers one thing at
 * most: an unseen story comes first, then the fight, and a checkpoint that is passed with its
 * story seen has no button.
 */
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/family/haremFight/HaremFightMod.h"
#include "scene/dungeon/campaignPages.h"
#include "scene/haremFight/haremFight.h"
#include "value/lists.h"

using namespace page;

namespace {
Row checkpointRow(const Value& checkpoint) {
    const Value id = checkpoint["Id"];
    const bool isPassed = haremFightMod().judgePassCompleted(id);
    const bool isStoryNew = containsId(haremFightMod().getHavntWatchList(), id);
    // The checkpoint's id is also the id of a level, which gives the scene and level numbers for
    // the place.
    const Value level = findRecord(dataMod().getTcData("TcDungeonLevel"), {{"Id", id}});
    Row row{.icon = Icon::picture("glyph_wall"),
        .title = haremFight::checkpointName(id),
        .detail = words("DUNGEON", "PLACE", {{"{scene}", level["SceneId"]}, {"{level}", level["LevelId"]}}),
        .awards = haremFight::checkpointAwards(id),
        .isDone = isPassed && !isStoryNew};
    const auto fight = [id] { haremFight::open({{"checkpointId", id}}); };
    // Tested before isPassed, so a passed checkpoint with an unseen story still offers that story
    // and does not yet count as done.
    if (isStoryNew)
        row.actions = {
            {.label = haremFight::text("STORY"), .run = [id] { haremFight::tellStory(id); }, .hasDot = true}};
    else if (!isPassed) row.actions = {{.label = haremFight::text("FIGHT"), .run = fight, .style = Action::danger}};
    return row;
}

void showCheckpoints(Sheet& sheet) {
    sheet.whenEmpty(haremFight::text("NO_CHECKPOINT"));
    sheet.rows(haremFightMod().getPassListOfPlay(), checkpointRow);
}
}

void dungeon::openCheckpoints() {
    openBox({.title = haremFight::text("CHECKPOINTS"), .tabs = {{.show = showCheckpoints}}});
}

bool dungeon::hasNewsOfCheckpoints() {
    return haremFightMod().isExitUnPassBranch() || haremFightMod().getHavntWatchList().size() > 0;
}
