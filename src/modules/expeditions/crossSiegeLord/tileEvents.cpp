/*
 * Turns the state of map tiles into events that redraw them: the owner, the counts of both sides,
 * the chosen arrow and the highlights. Events are addressed to the head that headOf finds for a
 * point. refreshPlots goes through the fetched view and leaves owner and arrow to
 * updateSiegeLordPlotUi, which single changes can use as well. The tile under the attacking team
 * gets special treatment in two places.
 */
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"
#include "value/lists.h"

using namespace siegeLord;
using namespace SIEGE_LORD::TERRAIN_CFG;

namespace {
Head headOf(MapPoint at) { return siegeLordMapMod().getHeadRealPosXY(at); }
}

void SiegeLordTileMod::tellOfOwner(Head head, bool isOwn) {
    tell(tileEvent("update_cross_siege_lord_free_time", head));
    tell(tileEvent("update_cross_siege_lord_are_plot", head), {{"id", isOwn ? 1 : 2}, {"flag", true}});
}

void SiegeLordTileMod::tellOfCounts(Head head, const Value& state) {
    int tagType = 0;
    for (const char* side : {"Alliance", "Enemy"}) {
        // The alliance is tag type 1 and the enemy 2. A count of 0 is told too, just without the
        // flag, so that a tag can also disappear.
        const Value tag = {{"num", state[side].integer()}, {"tagType", ++tagType}};
        if (state[side].integer() > 0) tag.set("flag", true);
        tell(tileEvent("update_cross_siege_lord_tag", head), tag);
    }
}

// Buildings and the city get their counts with the map, and when they are opened.
void SiegeLordTileMod::refreshPlots() {
    // The list is emptied first, as the loop notes the player's tiles anew.
    cfg().set("myOwnerT", Value::table());
    for (const Value& state : view->states.items()) {
        const MapPoint at = MapPoint::of(state);
        if (!at) continue;
        const Head head = headOf(at);
        const Value terrain = siegeLordMapMod().getSiegeLordAreCfg(at)["TerrainId"];
        updateSiegeLordPlotUi(at, state["Owner"], head);
        // A resource field tells its counts only from the tile that is its own head, so several
        // tiles do not repeat or overwrite them. Other terrains tell them from each tile, apart
        // from buff buildings and the city.
        if (terrain == RESOURCES ? head == Head::of(at) : terrain != BUFF_BUILDING && terrain != CITY)
            tellOfCounts(head, state);
        if (state["Me"].integer() > 0) siegeLordTeamMod().updateCrossSiegeLordAtkHead();
    }
}

void SiegeLordTileMod::initBuildingPointsCityTag() const {
    // The city is a single record and is wrapped in a list to be handled like the buildings.
    for (const Value& place : joined({cfg()["BuildingPoints"], Value::list({cfg()["Royal"]})}).items())
        tellOfCounts(headOf(MapPoint::of(place)), place);
    siegeLordTeamMod().updateCrossSiegeLordAtkHead();
}

void SiegeLordTileMod::updateSiegeLordPlotUi(MapPoint at, const Value& owner, std::optional<Head> head) {
    // An owner of 0 means nobody, so there is nothing to tell about ownership, but the arrow below
    // is brought up to date in any case.
    if (owner.integer() != 0) {
        const bool isOwn = isSameId(owner, role()["SeatId"].integer(2));
        if (isOwn) noteOwned(at);
        tellOfOwner(head ? *head : headOf(at), isOwn);
    }
    updateCrossSiegeTagPlotUi(at);
}

void SiegeLordTileMod::updateCrossSiegeTagPlotUi(MapPoint at, bool hidesArrow) const {
    const Value arrow = siegeLordMemoMod().getLocalSiegeLordShowHideAllianceData("choose_arrow_index");
    const MapPoint chosen = MapPoint::at(arrow[1], arrow[2]);
    // Without a saved arrow no tile can be the chosen one, and no event is sent.
    if (!chosen) return;
    const SiegeLordMapMod& map = siegeLordMapMod();
    // The anchors are compared, not the points, so an arrow on any tile of a large terrain marks
    // all of it.
    const bool isChosen = map.getSiegeLordSomeTerrainMinPos(chosen) == map.getSiegeLordSomeTerrainMinPos(at);
    tell(tileEvent("update_cross_siege_lord_tag_plot", headOf(at)), {{"flag", isChosen && !hidesArrow}});
}

void SiegeLordTileMod::triggerCrossSiegeLordPointData(const Value& payload) const {
    const MapPoint team = siegeLordTeamMod().getSieLordAtkTeamsPosData();
    if (team) tell(tileEvent("show_cross_siege_lord_head_light", headOf(team)), payload);
    // The team's tile is left out because it has been lit by its own event above.
    for (const Value& state : view->states.items())
        if (const MapPoint at = MapPoint::of(state); at && at != team && isSameId(state["Owner"], role()["SeatId"]))
            tell(tileEvent("show_cross_siege_lord_alliance_tag_light", headOf(at)), payload);
}

// The tile on which the team stands counts as the player's land, whoever owns it, until the view is fetched again.
void SiegeLordTileMod::noteGroundOfTeam() {
    const MapPoint team = siegeLordTeamMod().getSieLordAtkTeamsPosData();
    if (const Value owner = activity()["PointData"]["Owner"]; team && owner.integer() != 0) {
        noteOwned(team);
        // The views are still told the true owner: on enemy ground the tile is noted as the
        // player's but drawn with id 2.
        tellOfOwner(headOf(team), isSameId(owner, role()["SeatId"]));
    }
    siegeLordTeamMod().updateCrossSiegeLordAtkHead();
}
