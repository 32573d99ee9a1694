/*
 * Tracks the searched cells of the player's island and the one affair he is dealing with. The
 * cells live in the role record, where the status setters change them in place and the checks
 * count them. Searching or entering a cell makes its reply the affair in hand, which the fight
 * module reads and extends. That record is replaced as a whole by the next reply that isn't empty,
 * so additions to it have to follow the call that sets it.
 */
#include "modules/expeditions/island/IslandGridMod.h"

#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandSceneMod.h"
#include "modules/expeditions/island/gains.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lateReplies.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

using namespace ISLAND::AFFAIR_TYPE;

namespace {
// `searchTenTimeIslandGird` saves the same field of this reply; the two have to agree.
const AwardFields ofTenSearches{{{19307}, {"AddItemList"}}};

Value cfgIdOf(const Value& affairType, const Value& record) {
    switch (affairType.integer()) {
    case PVE: return record["AffairContent"]["NpcId"];
    case BOSS: return record["AffairContent"]["BossId"];
    case PVP: return record["PvpCfgId"];
    default: return {};
    }
}

bool paysOnSight(const Value& affairType) {
    return containsId(Value::list({BOSS, BUFF_BOX, DESTINY, GIFT, TREASURE}), affairType);
}
}

void IslandGridMod::setIslandGridData(const Value& cells, CellStatus status) {
    // A number without a cell is skipped, so this never creates one. `set` works on the role
    // record's own cell, and nothing has to be written back.
    for (const Value& number : (cells ? cells : Value::list({role()["GridNum"]})).items())
        if (const Value cell = getIslandGridData()[number.text()]; cell.isTable()) cell.set("Status", status);
}

void IslandGridMod::setGridStatusByAffair(const Value& affairId, CellStatus status) {
    if (const Value cell = findById(getIslandGridData(), "AffairId", affairId)) cell.set("Status", status);
}

Value IslandGridMod::getFreeGiftPosGrid() {
    // Key 0 is passed over, as cells are numbered from 1. Without a searched cell the result is
    // none.
    for (const auto& [number, cell] : getIslandGridData().fields())
        if (number.integer() != 0) return number.integer();
    return {};
}

bool IslandGridMod::checkIslandFlashStatus() {
    const Value needed =
        island::getTcCrossIslandCfg("TcCrossIslandScene", IslandSceneMod::currentScene())["RefreshOpenGridNum"];
    // A scene without the setting never allows it, and a setting of 0 still asks for one searched
    // cell.
    return needed && getIslandGridData().size() >= std::max<std::int64_t>(needed.integer(), 1);
}

Value IslandGridMod::checkFightEventStatus() {
    const Value cells = Value::table(), fights = {{"PvENum", 0}, {"PvPNum", 0}, {"EventIdList", cells}};
    for (const auto& [number, cell] : getIslandGridData().fields()) {
        if (cell["Status"] != open || (cell["AffairType"] != PVE && cell["AffairType"] != PVP)) continue;
        fights.add(cell["AffairType"] == PVE ? "PvENum" : "PvPNum", 1);
        cells.push(number.integer());
        // The first open fight puts its `AffairId` here and the second takes it out again, so the
        // id remains only when there is exactly one.
        fights.set("NowAffairId", cells.size() == 1 ? cell["AffairId"] : Value());
    }
    fights.set("AllNum", cells.size());
    return fights;
}

// Goes through the cells by number, and the first one that is not finished decides: a missing cell
// means search, a present one means finish. With 1 and 2 finished, 3 missing and 4 open, the
// answer is `search`.
IslandGridMod::FirstToDo IslandGridMod::checkSceneEventStatus() {
    for (int number = 1; number <= island::cellCount; number++) {
        const Value cell = getIslandGridData()[number];
        if (cell["Status"] != finished) return cell ? FirstToDo::finish : FirstToDo::search;
    }
    return FirstToDo::nothing;
}

void IslandGridMod::setCurrentAffair(const Value& reply) {
    // An empty reply leaves the earlier affair in hand.
    if (reply.size() == 0) return;
    const Value record = reply["AffairRecord"], type = firstOf({reply["AffairType"], record["AffairType"]});
    // Replies differ in where they put the type: at the top, in the `AffairRecord`, or nowhere, in
    // which case the cell on which the player stands tells it.
    affair->record = {{"DefaultData", reply},
        {"AffairType", firstOf({type, getIslandGridData()[role()["GridNum"].text()]["AffairType"]})},
        {"AffairId", firstOf({reply["AffairId"], record["AffairId"]})},
        {"AffairCfgId", firstOf({reply["AffairCfgId"], cfgIdOf(type, record)})}, {"AffairRecord", record},
        {"AffairStatus", reply["AffairStatus"]},
        {"ShowBeforeList", paysOnSight(type) ? island::pickPositiveGains(reply) : Value()}};
    if (reply["IsScoreDouble"] || reply["IsItemDouble"]) tell("island_second_dialog_update_role_buff");
}

void IslandGridMod::refreshIslandData(Reply done) {
    ask(19304, {}, [done](const Value& reply) {
        role().merge(picked(reply, {"IsBoss"}));
        done(reply);
    });
}

// What entering and searching have in common. Searching also saves the `ItemAwardList`; entering a
// cell again saves nothing.
void IslandGridMod::takeCell(const Value& reply) {
    activity().merge(picked(reply, {"TreasureRemainNum"}));
    setCurrentAffair(reply);
}

void IslandGridMod::enterIslandGird(int cell, Reply done, Reply failed) {
    const auto take = [this, done](const Value& reply) {
        takeCell(reply);
        done(reply);
    };
    ask(19305, {{"GridNum", cell}}, take, std::move(failed));
}

void IslandGridMod::searchIslandGird(int cell, Reply done, Reply failed) {
    const auto take = [this, done](const Value& reply) {
        takeCell(reply);
        save(reply["ItemAwardList"]);
        done(reply);
    };
    sendIslandAction(19306, {{"GridNum", cell}}, take, std::move(failed));
}

// Unlike a single search, this leaves the affair in hand as it was and only saves the gains.
void IslandGridMod::searchTenTimeIslandGird(Reply done, Reply failed) {
    const auto take = [this, done](const Value& reply) {
        save(reply["AddItemList"]);
        tell("update_island_btn_search_red_point");
        tell("island_second_update_patch_info");
        done(reply);
    };
    sendFailingFirst(19307, {}, asMove(take), std::move(failed));
}

void IslandGridMod::buyGoldBuff(const Value& affairId, const Value& buffId, Reply done, Reply failed) {
    const auto take = [done](const Value& reply) {
        // A reply without `GameGold` leaves the player's gold untouched.
        if (reply["GameGold"]) roleMod().updateResource("Golds", reply["GameGold"]);
        done(reply);
    };
    ask(19320, {{"AffairId", affairId}, {"BuffCfgId", buffId}}, take, std::move(failed));
}

void IslandGridMod::buyDestinyBuff(const Value& affairId, const Value& destinyId, Reply done, Reply failed) {
    ask(19321, {{"AffairId", affairId}, {"DestinyCfgId", destinyId}}, std::move(done), std::move(failed));
}
