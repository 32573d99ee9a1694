/*
 * Turns floor numbers into rows, titles and awards, and sends the tower's requests. A floor above
 * the table is mapped onto the floors of the last stage, which `saveSurpassCrossPatrolTowerData`
 * must have noted before; until then such a floor has no row. Awards come from the stages that are
 * indexed anew on entering or looking at floors. The replies to entering and fighting go into the
 * event's records first, then update the leader and the rank, and only then reach the caller.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolTowerMod.h"

#include "modules/expeditions/crossPatrol/CrossPatrolGiftMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"

#include <algorithm>

using namespace crossPatrol;

namespace {
// The values are positions in the `CLIMB_TOWER` texts and must match that table.
enum TowerText { gain = 8, flagNames = 17, npcNames = 18, stageNames = 19, specialGain = 23 };

Value floors() { return getCrossPatrolCfg("TcCrossPatrolTower"); }
Value towerText(TowerText entry) { return texts("CLIMB_TOWER")[entry]; }

// A row without a flag level or an image falls back to the first text of each list, so an empty
// row still gets a name.
std::string npcNameOf(const Value& floor) {
    return "[" + towerText(flagNames)[floor["FlagLv"].integer(1)].text() + "]" +
           towerText(npcNames)[floor["ImageId"].integer(1)].text();
}
}

void CrossPatrolTowerMod::saveSurpassCrossPatrolTowerData() {
    const Value rows = floors();
    // The last row decides which stage repeats, so the rows must be in the order of the floors.
    repeated->floors = filtered(rows, {{"StageId", rows[rows.size()]["StageId"]}});
}

Value CrossPatrolTowerMod::getSurpassIndexData(std::int64_t floor) const {
    const std::int64_t above = floor - floors().size(), round = repeated->floors.size();
    // With 100 floors in the table and 10 that repeat, floor 101 gives the 1st of them, 110 the
    // 10th and 111 the 1st again. The test of `round` also keeps the remainder from dividing by
    // zero.
    return above > 0 && round > 0 ? repeated->floors[(above - 1) % round + 1] : Value::table();
}

Value CrossPatrolTowerMod::getChangeFloorData(const Value& floor) const {
    const std::int64_t number = (floor ? floor : role()["Floor"]).integer(), above = number - floors().size();
    // A copy, because the number and stage set below must not reach the shared configuration row.
    const Value row = tableOr(above > 0 ? getSurpassIndexData(number) : floors()[number]).copy();
    // Leaving here also guards the division below: if no repeated floors were noted, the row is
    // empty.
    if (row.size() == 0) return row;
    row.set("FloorId", number);
    // Each full round adds a stage. If the table ends with stage 10 and 10 floors repeat, floors
    // 101 to 110 are stage 11 and floor 111 is stage 12.
    if (above > 0) row.set("StageId", row["StageId"].integer() + (above - 1) / repeated->floors.size() + 1);
    return row;
}

std::string CrossPatrolTowerMod::getFloorTitleInfo(const Value& floor, Title form) const {
    // A missing floor becomes 1 here, so the title does not fall back to the player's own floor as
    // `getChangeFloorData` would.
    const Value row = getChangeFloorData(std::max<std::int64_t>(floor.integer(), 1));
    const std::string numbers = row["StageId"].text("1") + "-" + row["ShowFloor"].text("1");
    if (form == Title::numbers) return numbers;
    const Value names = towerText(stageNames);
    // Stages beyond the list of names keep the last name while their number goes on.
    return numbers + "\t " + names[std::min<std::int64_t>(row["StageId"].integer(1), names.size())].text();
}

// A repeated floor counts its stages on, but gives the awards of the stage that it repeats.
Value CrossPatrolTowerMod::getPatrolTowerFloorCfgData(std::int64_t floor) const {
    const Value row = floor > floors().size() ? getSurpassIndexData(floor) : tableOr(floors()[floor]);
    return {{"floorData", row}, {"award", tableOr(login->stages[row["StageId"].integer(1)])},
        {"strGain", towerText(row["FloorType"] == 1 ? specialGain : gain)},
        {"strTitleName", getFloorTitleInfo(floor, Title::withStageName)}, {"strFlagName", npcNameOf(row)}};
}

void CrossPatrolTowerMod::setPatrolTowerNpcCfgData() {
    // Begun anew, so no stage of an earlier table remains.
    login->stages = Value::table();
    for (const Value& stage : getCrossPatrolTbData("TbCrossPatrolTowerCfg").items())
        login->stages.set(stage["StageId"].text(), stage);
}

Value CrossPatrolTowerMod::getTowerMyInfo() const {
    const Value floor = getChangeFloorData();
    return {{"FloorInfo", floor}, {"NpcName", npcNameOf(floor)}};
}

std::int64_t CrossPatrolTowerMod::getLookMaxFloor() const {
    // Counts from the further of the leader and the player: with 120, 90 and the default limit of
    // 5, floor 125 is the highest to look at.
    return std::max(login->leader["Score"].integer(), role()["Floor"].integer()) +
           dataMod().getEnvCfg("CrossPatrolLookLimit").integer(5);
}

std::int64_t CrossPatrolTowerMod::getAutoTowerNum() const {
    return dataMod().getEnvCfg("CrossPatrolAutoProcessNums").integer(5);
}

std::pair<std::int64_t, std::int64_t> CrossPatrolTowerMod::getCurrentTowerScope() const {
    constexpr int floorHeight = 272, viewHeight = 876;
    const std::int64_t top = role()["Floor"].integer() * floorHeight;
    // The upper edge comes first: floor 10 gives 2720 and 1844.
    return {top, top - viewHeight};
}

Value CrossPatrolTowerMod::getTowerDisposeAward(const Value& awardLists) {
    // The first element tells the shape: if it is a table itself, this is a list of lists and is
    // flattened.
    return awardLists[1].isTable() ? flattened(awardLists) : awardLists;
}

void CrossPatrolTowerMod::setFirstRankListData(const Value& changes, bool reset) {
    store(login->leader, changes, reset);
}

void CrossPatrolTowerMod::setPatrolTowerCfgData(const Value& changes, bool reset) {
    store(login->settings, changes, reset);
}

void CrossPatrolTowerMod::takeRanks(const Value& reply) {
    setFirstRankListData(reply["FirstRankList"]);
    // A reply without a rank leaves the known one in place.
    setRankData(reply["Rank"].integer(login->rank));
}

void CrossPatrolTowerMod::getCrossPatrolEnterIntoTower(Reply done) {
    send(22720, {}, [this, done](const Value& reply) {
        setPatrolTowerNpcCfgData();
        setTowerEntranceRedStatus(true);
        tell("update_cross_patrol_cultivate_red_point");
        crossPatrolMod().takeReply(reply);
        takeRanks(reply);
        done(reply);
    });
}

void CrossPatrolTowerMod::getCrossPatrolLookNpcTower(const Value& floors, Reply done) {
    send(22722, {{"Floors", floors}}, [this, done](const Value& reply) {
        setPatrolTowerNpcCfgData();
        done(reply);
    });
}

void CrossPatrolTowerMod::fight(int action, Fought done) {
    sendAndTake(action, {}, [this, done](const Value& reply) {
        takeRanks(reply);
        // The reply was taken before this runs, so `Floor` is already the one after the fight.
        role().set("RankScore", role()["Floor"]);    // by which the champion's award goes
        save(reply["AwardList"]);
        done(reply, crossPatrolGiftMod().takeTriggered(reply));
    });
}
