/*
 * Answers questions about house levels and ranks from the configuration tables. Level look-ups all
 * pass through getMinisterMansionTcData, which applies the level cap, and rank look-ups through
 * getReachableRanks, which cuts off ranks that are not open yet. renewTables has to run at each
 * login, before the look-ups, because it reads whether the higher ranks are open.
 */
#include "modules/ministers/ministerMansion/MansionTables.h"

#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "value/lists.h"

namespace {
constexpr int reachableRanks = 51;    // without the ministers' higher ranks

// Lists the attribute types, 1 to 4, whose percentage in the row is above 0. Percentages of 5, 0,
// 3 and 0 give {1, 3}.
Value raisedAttributes(const Value& levelRow) {
    Value types = Value::table();
    for (int type = 1; type <= 4; ++type)
        if (levelRow["BuffList"][type][2].number() > 0) types.push(type);
    return types;
}
}

void MansionTables::renewTables() {
    ministerLimit = versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ACADEMY::MINISTER_LIMIT);
    levelCap.restore();
}

// The unlock state is asked on each read of the level table, unlike the rank limit, which is read
// once per login.
Value MansionTables::getMinisterMansionTcData(const std::string& name) {
    using VERSION_UNLOCK_FREATURE::MINISTER_MANSION::MANSION_UPGRADE;
    const Value table = dataMod().getTcData(name);
    if (name == "TcMinisterHouseLv" && !versionUnlockMod().getVersionUnlockState(MANSION_UPGRADE)) levelCap.cap(table);
    return table;
}

Value MansionTables::getTcMinisterHouseRank() const { return tableOr(dataMod().getTcData("TcMinisterHouseRank")); }

// Takes the first 51 rows by position, so it relies on the table's order. Of 60 rows 51 are left,
// while a table of 40 comes back whole.
Value MansionTables::getReachableRanks() const {
    const Value all = getTcMinisterHouseRank();
    if (ministerLimit || all.size() <= reachableRanks) return all;
    Value ranks = Value::table();
    for (int position = 1; position <= reachableRanks; ++position) ranks.push(all[position]);
    return ranks;
}

Value MansionTables::getMinisterMansionHouseRankCfg(const Value& rank, bool isMinisterRank) const {
    return findRecord(getReachableRanks(), {{isMinisterRank ? "Rank" : "HouseRank", rank}});
}

Value MansionTables::getMinisterMansionHouseCfg(const Value& houseId) const {
    return findRecord(dataMod().getTcData("TcMinisterHouse"), {{"HouseId", houseId}});
}

std::pair<Value, Value> MansionTables::getMinisterMansionHouse(const Value& ministerId) const {
    const Value minister = ministerCfgMod().getTcMinister(ministerId), houses = Value::table();
    // Ids without a row are skipped, so a position in the result can differ from the one in
    // UnlockHouse.
    for (Value houseId : minister["UnlockHouse"].items())
        if (const Value house = getMinisterMansionHouseCfg(houseId)) houses.push(house);
    return {houses, minister};
}

Value MansionTables::getMinisterMansionHouseLvCfg(const Value& houseId) {
    return filtered(getMinisterMansionTcData("TcMinisterHouseLv"), {{"HouseId", houseId}});
}

Value MansionTables::getMinisterMansionHouseImg(const Value& houseId) {
    const Value levels = getMinisterMansionHouseLvCfg(houseId);
    // The last row stands for the highest level, so the rows must be in rising order; under the
    // cap it is the highest level still visible.
    return raisedAttributes(levels[levels.size()]);
}

Value MansionTables::getMinisterMansionHouseProperty(const Value& houseId) {
    return raisedAttributes(getMinisterMansionHouseLvCfg(houseId)[1]);
}

// False at the last level whatever the tokens, as there is no next row: under the cap this holds
// at level 20. Having exactly the number needed is enough.
bool MansionTables::getMinisterMansionBuildFlag(const Value& houseId, std::int64_t level) {
    const Value next = findRecord(getMinisterMansionHouseLvCfg(houseId), {{"Lv", level + 1}});
    return next && next["NeedTokenNum"].integer() <= itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, mansionToken);
}

MansionTables::HouseBuffs MansionTables::getMinisterMansionMinisterHouseBuffInfo(
    std::int64_t level, const Value& houseRank, const Value& houseId) {
    HouseBuffs info;
    info.levels = getMinisterMansionHouseLvCfg(houseId);
    const int position = positionOf(info.levels, {{"Lv", level}});
    const Value now = info.levels[position], next = info.levels[position + 1];
    // At the last level there is no next price, so the current row's is given. An unknown level
    // leaves it empty.
    if (now) info.needTokenNum = (next ? next : now)["NeedTokenNum"];

    const Value ranks = getReachableRanks();
    const int rankPosition = positionOf(ranks, {{"HouseRank", houseRank}});
    const Value rank = ranks[rankPosition], nextRank = ranks[rankPosition + 1];
    // For an unknown or unreachable rank only the levels and the price are filled in; the buffs
    // stay empty.
    if (!rank) return info;
    info.ranks.merge({{"nowRank", rank}, {"nextRank", nextRank ? nextRank : rank}});
    for (Value type : raisedAttributes(now).items()) {
        const Value percent = now["BuffList"][type][2];
        // A level's 10 percent with a rank's ratio of 1.5 gives {15, type}; baseBuffs keeps {10,
        // type}.
        info.buffs.push(Value::list({percent.number() * rank["Ratio"].number(), type}));
        info.baseBuffs.push(Value::list({percent, type}));
    }
    return info;
}
