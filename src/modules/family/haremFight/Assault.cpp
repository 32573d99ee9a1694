/*
 * Leads one assault through the buildings of a level, floor by floor. Each building gets its own
 * Climb, built from the battle module's activity record, and every leap writes health and position
 * back there. That record is thus what links one building to the next.
 */
#include "modules/family/haremFight/Assault.h"

#include "modules/family/haremFight/HaremBattleMod.h"

#include <algorithm>

namespace haremFight {
namespace {
std::vector<std::int64_t> numbersOf(const Value& list) {
    std::vector<std::int64_t> numbers;
    for (const Value& number : list.items()) numbers.push_back(std::max<std::int64_t>(0, number.integer()));
    return numbers;
}

Climb climbOf(const Value& record) {
    std::vector<FloorRow> rows;
    for (const Value& row : haremBattleMod().floorsOfBuilding(record["buildingId"]).items())
        rows.push_back({row["EnemyFloorId"].integer(), row["Probability"].number()});
    Climb::Crews crews;
    for (const auto& [floor, health] : record["npcHpList"].fields()) crews[floor.integer()] = numbersOf(health);
    return {rows, crews, record["concubineHp"].integer()};
}
}

Assault::Assault() : buildingIds(haremBattleMod().buildingsOfLevel()), inside({}, {}, 0) {
    HaremBattleMod& battle = haremBattleMod();
    // Health has to be in the record before the first building is entered, because climbOf reads
    // it from there. Until then inside is only an empty placeholder.
    battle.setActivityData({{"concubineHp", healthFor(battle.topFloorsHp(), battle.getLevelIdNpcHp())}});
    enterNextBuilding();
}

bool Assault::enterNextBuilding() {
    if (entered == buildings()) return false;
    HaremBattleMod& battle = haremBattleMod();
    // Ids are counted from 1, so entered grows before it is used. The building's id must be set
    // before its fight data is fetched, and both before climbOf reads the record.
    battle.setActivityData({{"buildingId", buildingIds[++entered]}});
    battle.getBuildingFightData();
    inside = climbOf(battle.getActivityData());
    return true;
}

Leap Assault::leapTo(double place) {
    const Leap leap = inside.leapTo(place);
    const Value last = haremBattleMod().getActivityData()["stopIndex"];
    haremBattleMod().updateSpecValueTo({{"concubineHp", inside.health()}, {"myFloorNum", leap.sector.floor},
        {"oldStopIndex", last == 0 ? Value(1) : last}, {"stopIndex", leap.sector.row}, {"myFloorRandom", leap.hit}});
    return leap;
}

std::vector<Assault::Storey> Assault::storeys() const {
    const Value record = haremBattleMod().getActivityData();
    std::vector<Storey> all;
    for (const Sector& sector : inside.bar()) {
        // Neighbouring sectors of one floor make a single storey.
        if (!all.empty() && all.back().floor == sector.floor) continue;
        all.push_back({sector.floor, numbersOf(record["npcIdList"][sector.floor])});
        // The list of people is cut or padded with 0 to match the number of health entries.
        all.back().people.resize(record["npcHpList"][sector.floor].size());
    }
    return all;
}
}
