/*
 * Holds what the server has told of the event and works out from it which period, day and stage it
 * is in. `initLogin` fills the stores from the role data; later, whole blocks come through
 * `syncCrossSiegeData` and replies through `updateData`, which takes only the parts that are
 * present. These paths hand the event's id to `noteEvent` before they store that event's data.
 * After login a new period is set by `changePeriod` alone, which tells the screens about it.
 */
#include "modules/expeditions/crossSiege/CrossSiegeMod.h"

#include "enum/CROSS_SIEGE_STATUS.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossSiege/Subject.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/StageWindow.h"

using namespace CROSS_SIEGE_STATUS;
using crossSiege::periodOf;
using crossSiege::tell;

namespace {
// A block's `RankList` is positional.
Value ownRanks(const Value& block) {
    // A list of 5, 2, 9 means damage rank 5, server rank 2 and donation rank 9.
    const Value ranks = block["RankList"];
    return {{"DamageRank", ranks[1]}, {"ServerRank", ranks[2]}, {"DonateRank", ranks[3]}};
}
}

// Empties the stores and what is kept for the role, but leaves an open visit alone; `logout` ends
// that one.
void CrossSiegeMod::forgetEvent() {
    login = {};
    kept.clear();
}

void CrossSiegeMod::initLogin() {
    const Value block = tableOr(dataMod().getRoleData("CrossSiegeActivityData")), cache = block["SiegeCacheData"];
    noteEvent(block["CrossSiegeActivity"]["ActivityId"]);
    // The period is written directly here, not through `changePeriod`, so logging in tells no
    // change of period.
    login = {.block = block,
        .activity = tableOr(block["CrossSiegeActivity"]),
        .period = block["ActivityPeriod"],
        .scene = picked(cache, {"PowerRank"}),
        .ministers = tableOr(cache["MinisterDataListCache"])};
    *login.today = {tableOr(cache["VitList"]), tableOr(cache["RoleBuild"]["BuildData"])};
    // Merged rather than assigned, so that the `PowerRank` picked from the cache stays beside the
    // three ranks.
    login.scene.merge(ownRanks(block));
}

void CrossSiegeMod::syncCrossSiegeData(const Value& block) {
    noteEvent(block["CrossSiegeActivity"]["ActivityId"]);
    login.block = tableOr(block);
    // A missing block stops here; going on would replace the period and the ranks with nothing.
    if (!block) return;
    updateCrossSiegeActivity(block["CrossSiegeActivity"]);
    changePeriod(block["ActivityPeriod"]);
    for (const char* flag : {"ChestRed", "StageAwardRed"}) login.reds.set(flag, block[flag]);
    tell("update_cross_siege_enter_point_visible");
    if (const Value today = block["SiegeCacheData"]["VitList"]) login.today->vitality = tableOr(today);
    // Each rank goes through `updateSceneData`, so the screens are told once for each of them.
    for (const auto& [name, rank] : ownRanks(block).fields()) updateSceneData(name, rank);
}

// Merges, so fields that are not sent keep their values. `updateData`, in contrast, replaces the
// whole activity.
void CrossSiegeMod::updateCrossSiegeActivity(const Value& fields) {
    noteEvent(fields["ActivityId"]);
    login.activity.merge(tableOr(fields));
}

void CrossSiegeMod::changePeriod(const Value& period) {
    // The new period is stored before the comparison, so listeners that ask for the status already
    // get the new one. Being sent the same period again tells nothing.
    if (std::exchange(login.period, period) == period) return;
    tell("cross_siege_period_change");
    tell("updataCrossSigeDeploySence");
    if (period == FIRST_PREPARE) {
        tell("cross_siege_play_pause_minister", true);
        tell("closeCrossSigeDeployOverview");
    }
    tell("updataCrossSigeRegisterPowerFace");
    tell("cross_siege_update_build_date");
    tell("crossSigecityRoseUpPointStatus");
}

void CrossSiegeMod::updateSceneData(Key key, const Value& value) {
    login.scene.set(key, value);
    tell("cross_siege_update_scene_data");
}

// A part that the reply lacks leaves its store untouched. The last event goes out in any case, so
// a call without a reply simply makes the screens refresh.
void CrossSiegeMod::updateData(const Value& reply) {
    if (const Value activity = reply["CrossSiegeActivity"]) {
        noteEvent(activity["ActivityId"]);
        login.activity = tableOr(activity);
    }
    if (const Value period = reply["ActivityPeriod"]) changePeriod(period);
    if (const Value scene = reply["SceneData"]) takeSceneData(tableOr(scene));
    // Has to follow the scene data: `takeMinisters` writes `DeployPower` into the scene, and
    // `takeSceneData` replaces that table as a whole, which would lose the sum.
    if (const Value ministers = reply["MinisterDataList"]) takeMinisters(tableOr(ministers));
    if (const Value battle = reply["CrossSiegeBattleStat"]) kept->cityBattle = battle;
    if (const Value records = reply["CrossSiegeBuyRecords"]) login.buyRecords = tableOr(records);
    // An empty list is ignored, so the cities already stored stay.
    if (const Value cities = reply["Citys"]; cities.size() > 0) takeCities(joined({cities}));
    if (const Value levels = reply["CitysLevel"]) kept->cityLevels = levels;
    if (const Value city = reply["CityInfo"]) kept->ownCity = tableOr(city);
    if (const Value counts = reply["BuildData"]) login.today->buildCounts = tableOr(counts);
    if (visit) visit->record.merge(picked(reply, {"ServerRankList", "TopRoleRank"}));
    tell("cross_siege_update_data");
}

void CrossSiegeMod::takeSceneData(const Value& scene) {
    login.scene = scene;
    seasonMod().takeSecondStage(crossSiege::activityType, scene, "VitUseCount");
    login.chests.merge(picked(scene, {"BreakChestAwardStatus"}));
    login.brigand.merge(picked(scene, {"BrigandStageAwardStatus"}));
    if (const Value reds = scene["RedDotData"]) login.reds = tableOr(reds);
    tell("update_cross_siege_enter_point_visible");
}

// `DeployPower` counts only the ministers with `IsDefaultDeploy` 0. Two of them with 1200 and 800
// beside a default one with 500 give 2000; with none it is 0.
void CrossSiegeMod::takeMinisters(const Value& ministers) {
    login.ministers = ministers;
    double power = 0;
    for (const Value& placed : filtered(ministers, {{"IsDefaultDeploy", 0}}).items())
        power += placed["FightPower"].number();
    login.scene.set("DeployPower", saturated(power));
}

// The place in the sorted list becomes the `CityIndex`, so servers 30, 10 and 20 are ordered 10,
// 20, 30 whatever order the reply had. Lookups by index rely on this.
void CrossSiegeMod::takeCities(const Value& cities) {
    sortBy(cities, [](const Value& city) { return city["ServerId"].integer(); });
    kept->cities = cities;
    for (const auto& [index, city] : cities.fields()) {
        // One city without HP empties the whole list, so that no screen works with a map that is
        // only partly filled.
        if (!city["HP"]) return cities.clear();
        // With at least 1 here, HP can be divided by `MaxHP`.
        if (city["MaxHP"].integer() == 0) city.set("MaxHP", 1);
        city.set("CityIndex", index);
    }
}

Value CrossSiegeMod::getCurStatusEndTime() const { return login.activity[periodOf(login.period).end]; }

// Relies on the periods being numbered in the order they happen. Anything below `SECOND_PREPARE`
// gives 1, even before the fights, and everything from `THIRD_PREPARE` on gives 3, the award
// period included if it is numbered later.
int CrossSiegeMod::getFightDayRound() const {
    const std::int64_t period = login.period.integer();
    return period >= THIRD_PREPARE ? 3 : period >= SECOND_PREPARE ? 2 : 1;
}

int CrossSiegeMod::getCurrentCrossSiegeStage() const { return periodOf(login.period).stage; }

bool CrossSiegeMod::checkActivityOpen() const { return isNowBetween(getActivityStartTime(), getActivityEndTime()); }

bool CrossSiegeMod::checkActivityInProgress() const {
    const Value& period = login.period;
    // The open window lasts until `AwardEndTime`, so it also covers the sign-up and the awards;
    // these have to be excluded by name.
    return checkActivityOpen() && period != BEFORE_START && period != APPLY && period != AWARD && period != AFTER_END;
}

bool CrossSiegeMod::checkActivityInApply() const { return checkActivityOpen() && login.period == APPLY; }
bool CrossSiegeMod::checkActivityInAward() const { return checkActivityOpen() && login.period == AWARD; }

Value CrossSiegeMod::getChatTimeData() const {
    // The chat starts at the end of the deployment, not at the start of the event. If either time
    // is missing there is no chat data at all.
    const Value start = login.activity["DeployEndTime"], end = getActivityEndTime();
    if (!start || !end) return {};
    return {{"StartTime", start}, {"AwardEndTime", end}, {"ActivityId", getActivityId()},
        {"ServerIdList", login.activity["ServerList"]}};
}
