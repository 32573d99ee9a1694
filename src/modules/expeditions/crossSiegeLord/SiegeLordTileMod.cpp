/*
 * Keeps the states of the tiles in view and the one terrain that was last opened or fought on, and
 * answers from them what a tile offers the player. setPointData() replaces the view whole, while
 * updateCrossSiegeLordPointData() patches single states from later replies. The questions about
 * owner, NPC team and first award read the shared `PointData` record, so they make sense after
 * getSiegeLordAreData() or takePointInfo() has filled it. A terrain of several tiles is looked up
 * at its anchor, but its events and countdown go by its head.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"

#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace siegeLord;
using namespace SIEGE_LORD::TERRAIN_CFG;

// Calls EventModule::send() directly, so `FieldId` is not merged in here as Subject::send() would
// do. The records take the reply before the plots are refreshed, and `done` comes last and can
// read both.
void SiegeLordTileMod::getMoveSiegeLordAreData(MapPoint centre, Reply done) {
    const Value fields = {{"Center", centre.pair().json()}, {"SeatId", role()["SeatId"]}};
    EventModule::send(20202, fields, [this, done](const Value& reply) {
        crossSiegeLordMod().takeReply(reply);
        refreshPlots();
        done(reply);
    });
}

// Groups the states by tile key for lookup without a search. A state without a usable point stays
// in `states` but gets no entry in `byPlace`. Where two share a tile, getCrossSiegeLordPointData()
// returns the first.
void SiegeLordTileMod::setPointData(const Value& states) {
    const Value byPlace = Value::table();
    for (const Value& state : states.items())
        if (const MapPoint at = MapPoint::of(state)) byPlace.make(at.key()).push(state);
    *view = {states, byPlace};
}

void SiegeLordTileMod::updateCrossSiegeLordPointData(const Value& info) {
    for (const Value& state : view->byPlace[MapPoint::of(info).key()].items())
        for (const auto& [name, value] : info.fields())
            if (state[name]) state.set(name, value);
}

// Example: with an occupation time of 1000 and a `FreeTime` of 600 the end is 1600. At 1599 this
// returns 1600, and from 1600 on nothing.
std::optional<std::int64_t> SiegeLordTileMod::getCrossSiegeLordFreeTime(Head head) const {
    const SiegeLordMapMod& map = siegeLordMapMod();
    const MapPoint at = head.tile();
    const Value state = getCrossSiegeLordPointData(map.getSiegeLordSomeTerrainMinPos(at));
    const std::int64_t length = map.getSiegeLordAreCfg(at)["FreeTime"].integer();
    // A terrain that was never taken has time 0 and no protection. Heads other than the terrain's
    // real one get nothing, so a large terrain shows a single countdown.
    if (state["LastOccupyTime"].integer() == 0 || map.getHeadRealPosXY(at) != head || length <= 0) return std::nullopt;
    const std::int64_t end = textOrSeconds(state["LastOccupyTimeStr"], state["LastOccupyTime"]) + length;
    return dataMod().getNowTime() < end ? std::optional(end) : std::nullopt;
}

Value SiegeLordTileMod::getCrossSiegeLordCountryTerrainNum(const Value& terrainId) const {
    return findRecord(activity()["CountryTerrainNum"], {{"TerrainId", terrainId}})["Num"];
}

bool SiegeLordTileMod::getSiegeLordPrestigeFlag(const Value& terrainId) const {
    return terrainRow(terrainId)["Prestige"].number() <= role()["Prestige"].number();
}

// In a truce nothing is sent and `done` is not called.
void SiegeLordTileMod::getSiegeLordAreData(MapPoint at, Reply done) {
    if (isTruce()) return;
    const MapPoint anchor = siegeLordMapMod().getSiegeLordSomeTerrainMinPos(at);
    send(20215, {{"Point", anchor.pair().json()}, {"SeatId", role()["SeatId"]}}, [=, this](const Value& reply) {
        const Value info = reply["PointInfo"];
        activity().set("PointData", info);    // never that of the terrain opened before
        // The count in the point's own record goes before the one beside it in the reply.
        activity().set("DefTeamCount", firstOf({info["DefTeamCount"], reply["DefTeamCount"]}));
        updateCrossSiegeLordPointData(info);
        tellOfCounts(siegeLordMapMod().getHeadRealPosXY(at), info);
        SiegeLordCityMod& city = siegeLordCityMod();
        // The city keeps its owner once it is over. Before that, opening the city's terrain brings
        // the owner up to date from the last occupier.
        if (city.getSiegeLordCityOpenStatus() != SiegeLordCityMod::over &&
            siegeLordMapMod().getJudgePointIsCity(anchor))
            city.updateSiegeLordCityOwner(info["LastOccupyRoleInfo"]);
        done(reply);
    });
}

// A reply without point info leaves the opened terrain as it was, whereas getSiegeLordAreData()
// replaces it in any case.
void SiegeLordTileMod::takePointInfo(const Value& info) {
    if (!info) return;
    activity().set("PointData", info);
    updateCrossSiegeLordPointData(info);
}

bool SiegeLordTileMod::showCrossSiegeLordDropFlag() const {
    return !isSameId(activity()["PointData"]["Owner"], seat());
}

bool SiegeLordTileMod::showCrossSiegeLordDefendFlag(const Value& terrainId) const {
    return terrainId == BUFF_BUILDING && !showCrossSiegeLordDropFlag();
}

// Buff buildings and the city lose their NPC team as soon as they have an owner. Other terrains
// answer with the configured team whoever holds them.
Value SiegeLordTileMod::getCrossSiegeLordNpcTeamId(const Value& terrainId) const {
    const Value opened = activity()["PointData"];
    if ((terrainId == BUFF_BUILDING || terrainId == CITY) && opened["Owner"].integer() != 0) return 0;
    return siegeLordMapMod().getSiegeLordAreCfg(MapPoint::of(opened))["NpcTeamId"];
}

Value SiegeLordTileMod::showCrossSiegeFirstAward() const {
    const Value opened = activity()["PointData"], row = siegeLordMapMod().getSiegeLordAreCfg(MapPoint::of(opened));
    // A recorded last occupier means that the first occupation is over, even if the tile has no
    // owner now.
    if (!row || opened["LastOccupyRoleInfo"].size() > 0) return {};
    return Value::list({tableOr(row["FirstOccupyAwardList"]),
        Value::list({SIEGE_LORD::TYPE_ITEM::PERSON_SCORE, row["FirstOccupyScore"].integer()})});
}

std::string SiegeLordTileMod::getTerrainOwnerInfo() const {
    return CrossSiegeLordMod::getAlliesCountryName(activity()["PointData"]["LastOccupyRoleInfo"]);
}

// The order of the result is fixed: attacking players comes before what concerns the tile itself.
// Example: foreign resources with 3 enemies give attackPlayers and attack, a foreign road with 3
// enemies gives attackPlayers alone, and the same road without enemies gives attack. An own road
// without enemies gives an empty list.
std::vector<SiegeLordTileMod::Order> SiegeLordTileMod::getSiegeLordAreInfo(
    const Value& marker, const Value& terrainId, std::int64_t enemies, const Value& owner, MapPoint at) const {
    const bool isRoad = terrainId == NORMAL_RODE || terrainId == SENIOR_RODE;
    const bool isOpenLand = isRoad || terrainId == RESOURCES || terrainId == WIDE_FIELD;
    std::vector<Order> orders;
    if (enemies > 0) orders.push_back(Order::attackPlayers);
    if (isSameId(owner, role()["SeatId"])) {
        if (!marker.text().empty() && !isOpenLand)
            orders.push_back(terrainId == CITY ? Order::enterCity : Order::garrison);
    } else if (!isRoad || enemies <= 0) {
        const Value team = siegeLordTeamMod().getSiegeLordAtkTeamsData(), fight = team["AtkingNPC"];
        // The running fight may be recorded as a table or as text, so either one counts if it is
        // not empty. The team must also stand on this very tile, or the order would resume a fight
        // that is going on elsewhere.
        const bool isFighting = MapPoint::of(team) == at && (fight.size() > 0 || !fight.text().empty());
        orders.push_back(isFighting ? Order::resumeAttack : Order::attack);
    }
    return orders;
}
