// What the tables say of the houses of mansions: their levels, which mansion tokens pay for, and their ranks, which
// multiply what the levels add to the owner's attributes.
#pragma once
#include "modules/CappedTable.h"

#include <cstdint>
#include <string>
#include <utility>

class MansionTables {
public:
    static constexpr int mansionToken = 70;    // among the special items

    // While the mansion upgrade is off nobody sees house levels above 20, whoever reads the table.
    Value getMinisterMansionTcData(const std::string& table);

    // Look-ups by a rank know only the ranks that can be reached now; the table itself has all.
    Value getTcMinisterHouseRank() const;
    Value getReachableRanks() const;
    Value getMinisterMansionHouseRankCfg(const Value& rank, bool isMinisterRank = false) const;
    bool hasMinisterLimit() const { return ministerLimit; }    // ministers can rise above rank 8

    Value getMinisterMansionHouseCfg(const Value& houseId) const;
    // The houses that a mansion of this minister opens, in their order, and the minister's row
    std::pair<Value, Value> getMinisterMansionHouse(const Value& ministerId) const;

    Value getMinisterMansionHouseLvCfg(const Value& houseId);    // all levels of one house
    // Which attributes a house raises at its last level, and at its first
    Value getMinisterMansionHouseImg(const Value& houseId);
    Value getMinisterMansionHouseProperty(const Value& houseId);
    bool getMinisterMansionBuildFlag(const Value& houseId, std::int64_t level);    // the tokens suffice for the next

    struct HouseBuffs {
        Value buffs = Value::table();    // pairs {percentage, attribute type}
        Value needTokenNum;              // of the next level
        Value ranks = Value::table();    // {nowRank, nextRank}
        Value levels;
        Value baseBuffs = Value::table();    // without the rank's ratio
    };
    HouseBuffs getMinisterMansionMinisterHouseBuffInfo(
        std::int64_t level, const Value& houseRank, const Value& houseId);

protected:
    void renewTables();    // for a login

private:
    bool ministerLimit = false;
    CappedTable levelCap{20};    // without the mansion upgrade
};
