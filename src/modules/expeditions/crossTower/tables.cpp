/*
 * Looks up the tower's rows in two families of tables: the `Tc` ones through configTable() and
 * configRow(), the `Tb` ones through serverTable() and ownRow(). Many getters are plain searches
 * by key. Others carry a rule of their own: floors that repeat, rounds beyond the last, the next
 * secret boss, or bosses listed once for each first award.
 */
#include "modules/expeditions/crossTower/tables.h"

#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/timed/tableRows.h"
#include "modules/timed/vitality.h"
#include "tools/firstOf.h"

#include <algorithm>
#include <set>

namespace crossTower {
namespace {
// Only the first field decides: without a value for it the whole server table comes back,
// otherwise a single row from templateRows(). Callers have to know which of the two they asked
// for, and `fields` must not be empty.
Value ownRow(const char* table, std::initializer_list<Value::FieldInit> fields) {
    if (!fields.begin()->value) return DailyEvent::serverTable(table);
    return findRecord(crossTowerMod().templateRows(table), fields);
}
}

// Each floor of a stretch has one row, so counting rows gives its length.
int getFloorCount(LoopType type) { return filtered(configTable("TcCrossTowerFloorCfg"), {{"LoopType", type}}).size(); }

Value getTcCrossTowerFloorCfg(std::int64_t floor) {
    // Floors beyond the first stretch run through the looped rows again and again, and these
    // number their floors from 1. With 50 first and 10 looped floors, floor 51 gives (51 - 50 - 1)
    // % 10 + 1 = 1, floor 60 gives 10 and floor 61 gives 1 again.
    const int first = getFloorCount(firstStretch), looped = getFloorCount(loop);
    if (floor <= first) return configRow("TcCrossTowerFloorCfg", {{"LoopType", firstStretch}, {"Floor", floor}});
    // Without looped rows the remainder below would divide by zero.
    if (looped == 0) return {};
    return configRow("TcCrossTowerFloorCfg", {{"LoopType", loop}, {"Floor", (floor - first - 1) % looped + 1}});
}

Value getBossTcCrossTowerFloorCfg(const Value& bossId) {
    return configRow("TcCrossTowerFloorCfg", {{"BossId", bossId}})["Floor"];
}

Value getSecretCurrentFloor(const Value& floor) {
    // Starts from the given floor, else from the player's own, else from 1.
    const std::int64_t from = firstOf({floor, crossTowerMod().role()["Floor"]}).integer(1);
    for (const Value& row : configTable("TcCrossTowerFloorCfg").items()) {
        // Rows before the start or without a boss are passed over. The first secret boss in table
        // order ends the search, as {boss row, floor}.
        if (row["Floor"].integer() < from || row["BossId"].integer() <= 0) continue;
        if (const Value boss = getTcCrossTowerBossCfg(row["BossId"]); boss["IsSecret"].integer() > 0)
            return Value::list({boss, row["Floor"]});
    }
    return {};
}

Value getTcCrossTowerRegion(const Value& regionId) {
    return configRowOrAll("TcCrossTowerRegion", "RegionId", regionId);
}
Value getTcCrossTowerMap(const Value& mapId) { return filtered(configTable("TcCrossTowerMap"), {{"MapId", mapId}}); }

Value getMapNextGridList(const Value& mapId, const Value& column, const Value& gridId) {
    return configRow("TcCrossTowerMap", {{"MapId", mapId}, {"Column", column}, {"GridId", gridId}})["NextGridList"];
}

Value getTcCrossTowerAffairCfg(const Value& affairClass, const Value& affairType) {
    return configRow("TcCrossTowerAffairCfg", {{"AffairClass", affairClass}, {"AffairType", affairType}});
}

Value getTcCrossTowerBuff(const Value& buffId) { return configRowOrAll("TcCrossTowerBuff", "BuffId", buffId); }

Value getTcCrossTowerStoneGamble(const Value& result) {
    return configRow("TcCrossTowerStoneGamble", {{"AffairResult", result}});
}

Value getTcCrossTowerTreasureCfg(const Value& treasureId) {
    return configRow("TcCrossTowerTreasureCfg", {{"TreasureId", treasureId}});
}

Value getTcCrossTowerCondition(const Value& conditionId) {
    return configRow("TcCrossTowerCondition", {{"ConditionId", conditionId}});
}

Value getCrossTowerCommonVit(const Value& vitId, const Value& ofType) { return getCommonVit(ofType, vitId); }

Value getTcCrossTowerPve(const Value& affairType) { return configRow("TcCrossTowerPve", {{"AffairType", affairType}}); }
// Called without an id it gives all bosses, which getBossToGuardCfg() relies on.
Value getTcCrossTowerBossCfg(const Value& bossId) { return configRowOrAll("TcCrossTowerBoss", "BossId", bossId); }
Value getTcCrossTowerNpcCfg(const Value& npcId) { return configRowOrAll("TcCrossTowerNpc", "NpcId", npcId); }

Value getBossToGuardCfg() {
    const Value bosses = Value::table();
    std::set<std::string> firstAwards;
    for (const Value& boss : getTcCrossTowerBossCfg().items()) {
        const Value awards = boss["SpecialAwardList"];
        // The guard item is tested first, so a boss without one does not use up a key. The key is
        // made of the first two entries of the first award; of several bosses that share it, the
        // one earliest in the table stays, whatever its BossId, as sorting comes later.
        if (findRecord(awards, {{1, ITEMTYPE::GUARD_ITEM}}) &&
            firstAwards.insert(awards[1][1].text() + "_" + awards[1][2].text()).second)
            bosses.push(boss);
    }
    sortBy(bosses, [](const Value& boss) { return boss["BossId"].integer(); });
    return bosses;
}

NpcImage getTcCrossTowerNpcImage(const Value& npcId) {
    const Value info = configRow("TcCrossTowerNpc", {{"NpcId", npcId}})["NpcInfo"];
    // Anything the NPC's row lacks becomes 1, so an unknown NPC still gets an image.
    return {info["Image"].integer(1), info["ShowId"].integer(1), info["Stage"].integer(1)};
}

Value getTcCrossTowerPvpRefresh(const Value& times) {
    // The sorting is done on the list from joined(), not on the configured table.
    const Value rows = joined({configTable("TcCrossTowerPvpRefresh")});
    sortBy(rows, [](const Value& row) { return row["RefreshTimes"].integer(); });
    const Value last = rows[rows.size()];
    if (!times) return last;
    if (times.integer() <= 1) return rows[1];
    // Counts past the end stay at the last row: if the rows end at 5, a count of 9 gives row 5. In
    // between, RefreshTimes has to match exactly.
    return times.integer() >= last["RefreshTimes"].integer() ? last : findRecord(rows, {{"RefreshTimes", times}});
}

Value getCrossTowerFakePlayerCfg(const Value& playerId) {
    return configRow("TcCrossTowerFakePlayer", {{"PlayerId", playerId}});
}

Value getTbCrossTowerBossAwardCfg(const Value& bossId) {
    const Value found = ownRow("TbCrossTowerBossAwardCfg", {{"BossId", bossId}});
    // Without an id `found` is the whole server table, and the copy lets a caller change it
    // without touching the shared one.
    return bossId ? found : found.copy();
}

Value getGuardAwardListForBoss(const Value& bossId) {
    // Reads the server's table directly, while getTbCrossTowerBossAwardCfg() goes through
    // templateRows() when it has an id.
    return findRecord(DailyEvent::serverTable("TbCrossTowerBossAwardCfg"), {{"BossId", bossId}});
}

Value getTbCrossTowerFightAwardCfg(const Value& affairClass, const Value& affairType) {
    return ownRow("TbCrossTowerFightAwardCfg", {{"AffairClass", affairClass}, {"AffairType", affairType}});
}

Value getTbCrossTowerSubAffairAwardCfg(const Value& affairClass, const Value& affairType, const Value& subCfgId) {
    return ownRow("TbCrossTowerSubAffairAwardCfg",
        {{"AffairClass", affairClass}, {"AffairType", affairType}, {"SubCfgId", subCfgId}});
}

Value getTbCrossTowerLimitGiftCfg(const Value& giftId) {
    return ownRow("TbCrossTowerLimitGiftCfg", {{"GiftId", giftId}});
}

Value getTbCrossTowerLotteryShopCfg(const Value& round, const Value& floor) {
    const Value rows = DailyEvent::serverTable("TbCrossTowerLotteryShopCfg");
    // A known round is searched as it is, so a floor it lacks gives none, and canDraw() of the
    // lottery is then false.
    if (findRecord(rows, {{"RoundId", round}})) return findRecord(rows, {{"RoundId", round}, {"FloorId", floor}});
    std::int64_t lastRound = 1;
    for (const Value& row : rows.items()) lastRound = std::max(lastRound, row["RoundId"].integer());
    // Rounds the table does not know repeat the highest one: with rounds 1 to 3, round 7 on floor
    // 2 gives the row of round 3, floor 2.
    return findRecord(rows, {{"RoundId", lastRound}, {"FloorId", floor}});
}
}
