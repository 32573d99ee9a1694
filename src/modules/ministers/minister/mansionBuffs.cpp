/*
 * Adds up the percentages that occupied houses give to the owner of their mansion. A house leads
 * through its `BuildingId` to the mansion and so to the minister, through its kind and level to
 * the buffs, and through its rank to a ratio that scales them. The result is built anew on each
 * call, so a caller with many ministers should fetch it once.
 */
#include "modules/ministers/minister/mansionBuffs.h"

#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "value/lists.h"

#include <map>

namespace {
std::map<std::pair<std::int64_t, std::int64_t>, Value> buffsByHouseAndLevel() {
    std::map<std::pair<std::int64_t, std::int64_t>, Value> buffs;
    for (Value row : ministerMansionMod().getMinisterMansionTcData("TcMinisterHouseLv").items())
        buffs.try_emplace({row["HouseId"].integer(), row["Lv"].integer()}, row["BuffList"]);
    return buffs;
}
}

Value mansionsById() {
    Value mansions = Value::table();
    for (Value mansion : ministerMansionMod().getMinisterMansionHouseBuilding().second.items())
        mansions.set(mansion["BuildingId"], mansion);
    return mansions;
}

std::unordered_map<std::int64_t, std::array<double, 4>> mansionBuffs() {
    std::unordered_map<std::int64_t, std::array<double, 4>> buffs;
    const Value houses = ministerMansionMod().getMinisterMansionHouseBuilding().first, mansions = mansionsById();
    if (houses.size() == 0 || mansions.size() == 0) return buffs;
    const auto levels = buffsByHouseAndLevel();
    const Value ranks = ministerMansionMod().getMinisterMansionTcData("TcMinisterHouseRank");
    for (Value house : houses.items()) {
        const Value owner = mansions[house["BuildingId"]]["MinisterCfgId"];
        const auto level = levels.find({house["HouseId"].integer(), house["Lv"].integer()});
        // A house counts if its mansion has an owner, it is occupied and its level has a config
        // row.
        if (!owner || !MinisterMansionMod::isOccupied(house) || level == levels.end()) continue;
        const double ratio = ranks[lastReached(ranks, "HouseRank", house["HouseRank"])]["Ratio"].number();
        // Types run from 1 and the array from 0. A house with 10 % at a ratio of 1.5 adds 15 to
        // what the owner's other houses gave.
        for (int type = 1; type <= 4; ++type)
            if (const double percent = level->second[type][2].number(); percent > 0)
                buffs[owner.integer()][type - 1] += percent * ratio;
    }
    return buffs;
}
