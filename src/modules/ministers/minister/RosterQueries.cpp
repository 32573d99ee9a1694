/*
 * Counts, sums and searches over the player's ministers. Nothing is cached: each question walks
 * the roster as it is at that moment and takes further facts, such as rarity or attribute totals,
 * from the other modules. Most walks leave the order alone, but `getTaskMinisterId` needs the
 * strongest first and so reorders the shared roster.
 */
#include "enum/SPEC_MINISTER_ID.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "value/lists.h"

#include <algorithm>

namespace {
constexpr int emperors = 1;    // a minister group

Value rarityOf(const Value& minister) { return ministerCfgMod().getTcMinister(minister["Id"])["Rarity"]; }

template <class Test> int countMinisters(Test test) {
    int count = 0;
    for (Value minister : ministerMod().getRoster().items()) count += bool(test(minister));
    return count;
}
}

int RosterQueries::getMinisterReachLevelNum(int level) const {
    return countMinisters([=](const Value& minister) { return minister["Lv"].integer() >= level; });
}

// Counts this rarity and higher ones: asked for 5, it includes ministers of 6.
int RosterQueries::getGivenRarityMinistersNum(int rarity) const {
    return countMinisters([=](const Value& minister) { return rarityOf(minister).integer() >= rarity; });
}

int RosterQueries::getEmperorMinisterNum() const {
    return countMinisters([](const Value& minister) {
        return ministerCfgMod().getTcMinisterGroup(minister["Id"])["GroupId"].integer() == emperors;
    });
}

std::int64_t RosterQueries::highest(Key field) const {
    // Starting at 0 makes an empty roster answer 0.
    std::int64_t found = 0;
    for (Value minister : ministerMod().getRoster().items()) found = std::max(found, minister[field].integer());
    return found;
}

std::int64_t RosterQueries::getMinisterTotalFightPower() const {
    std::int64_t total = 0;
    for (Value minister : ministerMod().getRoster().items()) total += minister["FightPower"].integer();
    return total;
}

Value RosterQueries::getNoGetAwardMinisterId() const {
    Value rarest;
    // The field must be 0 for the award to be open. Of equal rarity the first in the roster's
    // present order stays, because only a higher one replaces it. If nobody qualifies, the id is
    // none.
    for (Value minister : ministerMod().getRoster().items())
        if (minister["HasFirstAward"] == 0 && (!rarest || rarityOf(minister).integer() > rarityOf(rarest).integer()))
            rarest = minister;
    return rarest["Id"];
}

Value RosterQueries::getTaskMinisterId(const Value& level) const {
    // The first match is the strongest minister still below the level.
    for (Value minister : ministerMod().getMinisterList().items())
        if (minister["Lv"].integer() < level.integer()) return minister["Id"];
    // When everyone has reached the level, 1 is given in place of an id from the roster.
    return 1;
}

std::pair<Value, std::int64_t> RosterQueries::getMaxAttributeMinisterId() const {
    std::pair<Value, std::int64_t> best{0, 0};
    for (Value minister : ministerMod().getRoster().items()) {
        const Value id = minister["Id"];
        const std::int64_t total = ministerAttributeMod().getMinisterAttributeTotalAdd(id);
        // Equal totals go to the larger id: of 12 and 30 with 500 each, 30 wins. The same rule
        // lets a minister with a total of 0 replace the starting pair.
        const bool isBetter = total > best.second || (total == best.second && id.integer() > best.first.integer());
        // The prince is never chosen, so a roster of him alone gives the pair 0 and 0, as an empty
        // one does.
        if (id != SPEC_MINISTER_ID::PRINCE && isBetter) best = {id, total};
    }
    return best;
}

Value RosterQueries::getMinisterBadgeDict(const Value& ministerId) const {
    return tableOr(ministerMod().getMinisterInfo(ministerId)["BadgeDict"]);
}

std::int64_t RosterQueries::getMinisterBuildingTotalLv(const Value& ministerId) const {
    const auto [houses, buildings] = ministerMansionMod().getMinisterMansionHouseBuilding();
    // The minister leads to his building, and the building's id then picks the houses whose levels
    // are added up.
    const Value mansion = findRecord(buildings, {{"MinisterCfgId", ministerId}})["BuildingId"];
    std::int64_t total = 0;
    for (Value house : houses.items())
        if (isSameId(house["BuildingId"], mansion)) total += house["Lv"].integer();
    return total;
}

// Although const, this writes into the shared record. The study is counted even when no time is
// given, and the last time then stays as it was.
void RosterQueries::updateMinisterDragonEmperorStudyTimes(const Value& ministerId, const Value& time) const {
    const Value minister = ministerMod().getMinisterInfo(ministerId);
    if (!minister) return;
    minister.add("StudyTimes", 1);
    if (time) minister.set("LastStudyTime", time);
}

bool RosterQueries::getGrandCouncilStatusVersion() const {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::GRAND_COUNCIL::EXPANSION_SEAT);
}

std::array<int, 4> RosterQueries::getGrandCouncilGuideData() const {
    // The unlocked feature changes the first number from 160 to 240 and the third from 250 to 260;
    // the other two are the same.
    if (getGrandCouncilStatusVersion()) return {240, 470, 260, 120};
    return {160, 470, 250, 120};
}
