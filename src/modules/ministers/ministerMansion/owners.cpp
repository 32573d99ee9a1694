/*
 * Finds the ministers who qualify for a mansion and those among them who have none. Owners are
 * first marked on their roster records, then the marked ones are filtered out, so markOwners must
 * run before withoutMansion.
 */
#include "enum/SPEC_MINISTER_ID.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"

namespace {
constexpr int ownersRarity = 5;    // or a higher one

void markOwners(const Value& mansions) {
    for (Value mansion : mansions.items())
        if (const Value owner = ministerMod().getMinisterInfo(mansion["MinisterCfgId"]))
            owner.set("haveBuilding", true);
}

Value withoutMansion(const Value& ministers) {
    return filter(ministers, [](const Value& minister) { return !minister["haveBuilding"]; });
}
}

// Needs the configured rank and a rarity of 5 or more, and leaves out the prince. The result
// follows the order of the minister table, not of the roster.
Value MinisterMansionMod::buildingMinsterList() const {
    Value qualified = Value::table();
    const Value neededRank = dataMod().getEnvCfg("MinisterHouseRank");
    if (!neededRank) return qualified;
    Value highRanks = Value::table();
    for (Value minister : ministerMod().getRoster().items())
        if (minister["Rank"].integer() >= neededRank.integer() && minister["Id"] != SPEC_MINISTER_ID::PRINCE)
            highRanks.set(minister["Id"], minister);
    if (highRanks.size() == 0) return qualified;
    for (Value row : dataMod().getTcData("TcMinister").items())
        if (const Value minister = highRanks[row["Id"]]; minister && row["Rarity"].integer() >= ownersRarity)
            qualified.push(minister);
    return qualified;
}

bool MinisterMansionMod::getMinisterMansionMapRed() const {
    // Uses the login record's list, which is there before the full mansions have come.
    markOwners(login.buildings);
    return withoutMansion(buildingMinsterList()).size() > 0;
}

Value MinisterMansionMod::getCanBuildMinisterList() const {
    markOwners(login.mansions);
    return withoutMansion(buildingMinsterList());
}
