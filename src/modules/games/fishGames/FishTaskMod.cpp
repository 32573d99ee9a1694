/*
 * Builds the task lists of the fishing maps from the configured steps, the caught counts and the
 * claims on record, and claims their awards. Each map gets one task for each element type, and the
 * task shows the step after the last claimed one. The states of the steps and of the map award
 * decide the red dots. Nothing is kept here: the list is built anew on each call, so it is current
 * once a reply is in the records.
 */
#include "modules/games/fishGames/FishTaskMod.h"

#include "modules/games/fishGames/tables.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"

#include <algorithm>

using namespace fishGames;

namespace {
const AwardFields ofMapTasks{{{21331}, {"AwardList", "AllMapAward"}}};

Value chainOf(const Value& task) { return FishTaskMod::getFishGamesMapSubTaskCfg(task["MapId"], task["ElementType"]); }

// The order in which tasks are listed, claimable ones first. canClaim looks for the same number,
// so both must get it from here.
int placeOf(FishTaskMod::Status status) {
    return status == FishTaskMod::Status::claimable ? 1 : status == FishTaskMod::Status::underWay ? 2 : 3;
}
}

Value FishTaskMod::getFishGamesMapTaskData() const {
    const Value maps = Value::table();
    for (const Value& row : configTable("TcCrossFishMapTask").items()) {
        const Value mapId = row["MapId"], type = row["ElementType"];
        if (!mapId || !type) continue;
        // A map is added when its first row turns up, so maps stand in table order, which is also
        // the position getFishGamesMapTaskRed counts by.
        if (!findRecord(maps, {{"MapId", mapId}})) {
            const Value map = picked(getFishGamesCfg("TcCrossFishMapType", mapId), {"MapType", "Name"});
            map.set("MapId", mapId);
            maps.push(map);
        }
        const Value tasks = findRecord(maps, {{"MapId", mapId}}).make("tasks");
        // Further rows of the same type are later steps of a chain that already has its task.
        if (findRecord(tasks, {{"ElementType", type}})) continue;
        const Value task{{"MapId", mapId}, {"ElementType", type}, {"ElementId", getFishGamesElementId(type)},
            {"Count", getFishGamesMapTaskElementCount(mapId, type).integer()}};
        // This has to follow the filling of the task, since the status is worked out from its
        // MapId, ElementType and Count.
        task.set("sort", placeOf(getFishGamesMapNowShowTaskCfg(task).status));
        tasks.push(task);
    }
    for (const Value& map : maps.items())
        sortBy(map["tasks"],
            [](const Value& task) { return std::pair(task["sort"].integer(), task["ElementType"].integer()); });
    return maps;
}

Value FishTaskMod::getFishGamesMapSubTaskCfg(const Value& mapId, const Value& elementType) {
    return filtered(configTable("TcCrossFishMapTask"), {{"MapId", mapId}, {"ElementType", elementType}});
}

Value FishTaskMod::getFishGamesMapTaskElementCount(const Value& mapId, const Value& elementType) const {
    return findRecord(activity()["MapTaskData"], {{"MapId", mapId}, {"ElementType", elementType}})["Count"];
}

// The role record holds only the TaskId of the last claimed step, so its place in the chain is
// found by walking. This relies on the TaskIds of a chain rising in table order.
FishTaskMod::ShownStep FishTaskMod::getFishGamesMapNowShowTaskCfg(const Value& task) const {
    const Value steps = chainOf(task);
    const std::int64_t lastClaimedId =
        role()["MapTaskRole"]["TaskStatus"][task["MapId"].text()][task["ElementType"].text()].integer();
    // With steps 11, 12, 13 and 12 claimed last, the count starts at 1, passes 11 and stops at 2,
    // so step 13 is shown. With 13 claimed it ends at 3.
    int claimed = lastClaimedId == 0 ? 0 : 1;
    while (claimed > 0 && claimed < steps.size() && steps[claimed]["TaskId"].integer() < lastClaimedId) claimed++;

    // Once the whole chain is claimed there is no next step, and the last one stays on show.
    const Value row = steps[std::min(claimed + 1, steps.size())];
    // The caught count is looked at first, so `done` also requires that the last step is still
    // met.
    if (task["Count"].number() < row["Count"].number()) return {row, Status::underWay};
    return {row, claimed >= steps.size() ? Status::done : Status::claimable};
}

// Claims play no part. In a chain that asks for 5, 10 and 20, only 20 caught will do.
bool FishTaskMod::getFishGamesMapTaskStatus(const Value& task) {
    const Value steps = chainOf(task);
    return task["Count"].number() >= steps[steps.size()]["Count"].number();
}

int FishTaskMod::getFishGameMapTaskSubMapCompleteNum(const Value& tasks) {
    int met = 0;
    for (const Value& task : tasks.items()) met += getFishGamesMapTaskStatus(task);
    return met;
}

// A claimed map is done whatever its counts say. Otherwise every task must be met: 2 of 3 is still
// under way.
FishTaskMod::Status FishTaskMod::getFishGamesMapTaskSubMapCompleteAwardStatus(const Value& map) const {
    if (containsId(role()["MapTaskRole"]["MapStatus"], map["MapId"])) return Status::done;
    return getFishGameMapTaskSubMapCompleteNum(map["tasks"]) < map["tasks"].size() ? Status::underWay
                                                                                   : Status::claimable;
}

// The `sort` numbers were set by getFishGamesMapTaskData, so the map must come from there.
bool FishTaskMod::canClaim(const Value& map) const {
    return findRecord(map["tasks"], {{"sort", placeOf(Status::claimable)}}) ||
           getFishGamesMapTaskSubMapCompleteAwardStatus(map) == Status::claimable;
}

bool FishTaskMod::getFishGamesMapTaskRed(int position) const {
    for (const auto& [place, map] : getFishGamesMapTaskData().fields())
        if ((position == 0 || place == position) && canClaim(map)) return true;
    return false;
}

void FishTaskMod::getFishGamesMapTaskAward(
    const Value& mapId, const Value& taskId, const Value& elementType, Reply done) {
    sendAndApply(21331, {{"MapId", mapId}, {"TaskId", taskId.integer()}, {"ElementType", elementType.integer()}},
        [this, mapId, done](const Value& reply) {
            // The award of the map is only saved, whereas AwardList goes through `receive`. The
            // red dots are told afterwards, when records and items are both up to date.
            receive(reply["AwardList"]);
            save(reply["AllMapAward"]);
            tell("fish_games_collect_btn_red");
            tell("fish_games_tab_panel_red", mapId);
            done(reply);
        });
}
