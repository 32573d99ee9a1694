/*
 * Draws the map tab as a small window of tiles around the stay's centre, with buttons to move it
 * and boxes for marked places and strongholds. The tab's fetch loads the map, settles a centre if
 * there is none and asks for the tiles around it; showMap then works out the window's corner and
 * draws each tile from the modules. Moving goes through lookAt, which sets a new centre and
 * fetches again. The boxes keep the map's Done besides their own, so that choosing a place closes
 * the box and moves the map behind it.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMarkMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"
#include "scene/crossSiegeLord/conquestTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "tools/text.h"
#include "value/lists.h"

#include <algorithm>

using namespace page;
using siegeLord::MapPoint;

namespace conquestPage {
namespace {
constexpr int columns = 5, lines = 4;
using StayPtr = std::shared_ptr<Stay>;

// The pointer aims at the centre but shares ownership of the whole Stay, so the stay can't be
// freed while a fetch still has to write to it.
void lookAt(const StayPtr& stay, MapPoint centre, const Done& done) {
    done.thenFetchWith(std::shared_ptr<decltype(stay->centre)>(stay, &stay->centre), centre)();
}

Cell tileCell(const StayPtr& stay, MapPoint at) {
    const SiegeLordMapMod& map = siegeLordMapMod();
    const Value tile = map.getCrossSiegeLordAraMapCfg(at);
    // A point without map data is wild land: it fills its cell but refuses the tap.
    if (!tile) return {.icon = Icon::named(text("WILDS")), .label = text("WILDS"), .refusal = text("NO_WAY")};
    // Terrain may cover several points, and its state is kept under the one this call returns. The
    // state and the team's mark therefore go by the anchor, while the note and the tap use the
    // point itself.
    const MapPoint anchor = map.getSiegeLordSomeTerrainMinPos(at);
    const Value state = siegeLordTileMod().getCrossSiegeLordPointData(anchor);
    // The player's own base camp counts as ours even if the state names no owner.
    const bool isOurs = isSameId(state["Owner"], own()["SeatId"]) || map.getSiegeLordSelfBaseCampFlag(at);
    const std::int64_t foes = state["Enemy"].integer();
    // The first match wins, so fighting hides ownership: our own tile with 2 enemies on it reads
    // as FOUGHT_TILE, not OUR_TILE.
    const char* note = foes > 0                        ? "FOUGHT_TILE"
                       : isOurs                        ? "OUR_TILE"
                       : state["Owner"].integer() != 0 ? "ENEMY_TILE"
                                                       : "FREE_TILE";
    const std::string name = terrainName(tile["TerrainId"]);
    return {.icon = Icon::named(name),
        .label = name,
        .note = text(note, {{"{x}", at.x}, {"{y}", at.y}, {"{num}", foes}}),
        .tap = [stay, at](const Done& done) { openTerrain(at, done.thenFetch()); },
        .refusal = actionLock(),
        .isMarked = anchor == siegeLordTeamMod().getSieLordAtkTeamsPosData()};
}

void askForPlace(Callback<MapPoint> chosen) {
    pickText(
        {.title = text("GO_TO"), .text = text("TYPE_PLACE"), .placeholder = "12,34"}, [=](const std::string& typed) {
            // The typed text is put in brackets for the parser, so 12,34 becomes (12,34). If
            // several places are found the first is taken. Unreadable input leaves an empty point,
            // which, like one off the map, is turned away unless the map has data for it.
            const auto places = findStringCoordinates("(" + typed + ")");
            const MapPoint at = places.empty() ? MapPoint() : MapPoint{places[0].first, places[0].second};
            if (siegeLordMapMod().getCrossSiegeLordAraMapCfg(at)) chosen(at);
            else Module::toast(text("NO_SUCH_PLACE"));
        });
}

// From a box that lists places, which closes.
void showOnMap(const StayPtr& stay, MapPoint at, const Done& box, const Done& map) {
    // Two different Dones are at work: the box's closes the box, the map's then moves the centre
    // and fetches. Passing the box's to lookAt would refresh the wrong sheet.
    box.thenClose()();
    lookAt(stay, at, map);
}

Action viewButton(const StayPtr& stay, MapPoint at, const Done& map) {
    return {common("VIEW"), [=](const Done& done) { showOnMap(stay, at, done, map); }};
}

void showPlaces(const StayPtr& stay, const Done& onMap) {
    const auto rowOf = [=](const Value& mark) {
        const MapPoint at = MapPoint::of(mark);
        const std::string name = mark["Name"].text();
        // A mark is deleted by its place and name together, so both are captured by value for the
        // later request.
        const auto remove = [at, name](Done done) { siegeLordMarkMod().getSiegeLordDeleteMarkData(at, name, done); };
        return Row{.icon = Icon::picture("glyph_tag"),
            .title = name,
            .detail = placeName(at),
            .actions = {{text("REMOVE"), remove, Action::plain}, viewButton(stay, at, onMap)}};
    };
    const auto goTo = [=](const Done& done) { askForPlace([=](MapPoint at) { showOnMap(stay, at, done, onMap); }); };
    const auto show = [rowOf, goTo](Sheet& sheet) {
        sheet.whenEmpty(text("NO_MARKS"));
        sheet.rows(joined({own()["PointTags"]}), rowOf);
        sheet.button({text("GO_TO"), goTo, Action::plain});
    };
    openBox({.title = text("PLACES"),
        .tabs = {{.show = show, .fetch = [](Done done) { siegeLordMarkMod().getSiegeLordAllMarkData(done); }}}});
}

// The strongholds of the area in view, and how much of it is in the hands of the alliance.
void showArea(const StayPtr& stay, const Done& onMap) {
    // The area is settled when the box opens, from the centre at that moment; rows and fetch then
    // keep to the same one.
    const Value areaId = siegeLordMapMod().getCrossSiegeLordAraMapCfg(stay->centre)["AreaId"];
    const auto rowOf = [=](const Value& point) {
        const MapPoint at = MapPoint::of(point);
        // The lookup gets a copy, so the point in the listed area data can't be altered by it.
        const Value owner = siegeLordMarkMod().getCrossSiegeLordPointOwner(point.copy())["Owner"];
        return Row{.icon = Icon::picture("glyph_tent"),
            .title = crossSiegeLordMod().getBaseCampPointName(at.x, at.y).value_or(placeName(at)),
            .detail = isSameId(owner, own()["SeatId"]) ? text("IS_OURS")
                      : owner.integer() != 0           ? text("IS_ENEMY")
                                                       : text("IS_FREE"),
            .actions = {viewButton(stay, at, onMap)}};
    };
    const auto show = [=](Sheet& sheet) {
        sheet.status(text("ALLIANCE_HOLDS"), amount(event()["alliesPointStat"].size()));
        sheet.rows(siegeLordMapMod().getCrossSiegeLordAreaShowPoint(areaId).second, rowOf);
    };
    const auto fetch = [areaId](Done done) { siegeLordMarkMod().getSiegeLordAlliesPointStatData(areaId, done); };
    openBox({.title = text("AREA"), .tabs = {{.show = show, .fetch = fetch}}});
}

void showMap(Sheet& sheet, const StayPtr& stay) {
    const SiegeLordMapMod& map = siegeLordMapMod();
    const MapPoint last = SiegeLordMapMod::getCrossSiegeLordMapMaxXY();
    // Puts the centre in the middle but keeps the window on the map. With 5 columns and a last x
    // of 29, a centre of 28 would start at 26 and is held back to 25, showing 25 to 29; a centre
    // of 1 would start at -1 and is raised to 0. The outer max comes last, so a map smaller than
    // the window also starts at 0.
    const auto firstOf = [](int centre, int count, int end) {
        return std::max(0, std::min(centre - count / 2, end + 1 - count));
    };
    const MapPoint corner{firstOf(stay->centre.x, columns, last.x), firstOf(stay->centre.y, lines, last.y)};
    // Cells are numbered from 1, row by row. From a corner of (10, 20), number 7 is x = 10 + 6 % 5
    // = 11 and y = 20 + 6 / 5 = 21.
    const auto cellOf = [stay, corner](int number) {
        return tileCell(stay, {corner.x + (number - 1) % columns, corner.y + (number - 1) / columns});
    };
    const auto wayTo = [stay](const std::string& label, MapPoint at) {
        return Action{label, [=](const Done& done) { lookAt(stay, at, done); }, Action::plain};
    };
    showCountdown(sheet);
    showVitality(sheet);
    sheet.status(text("PRESTIGE"), amount(own()["Prestige"]));
    showNews(sheet);
    // A map with fewer than four lines gets fewer cells: a last y of 2 gives 3 lines, so 15 cells.
    sheet.numberedCells(columns * std::min(lines, last.y + 1), cellOf, columns);
    sheet.button(wayTo(text("MY_TEAM"), map.getSiegeLordCurPoseData()));
    sheet.button(wayTo(text("TO_CITY"), map.getSiegeLordCityPoint()));
    // Takes a plain function pointer, so a box opened this way must have the signature of
    // showPlaces and showArea. Both are refused under a lock, while moving the map is not.
    const auto boxOf = [stay](const char* label, void (*open)(const StayPtr&, const Done&)) {
        return Action{.label = text(label),
            .run = [stay, open](const Done& done) { open(stay, done); },
            .style = Action::plain,
            .refusal = actionLock()};
    };
    sheet.button(boxOf("PLACES", showPlaces));
    sheet.button(boxOf("AREA", showArea));
}
}

Tab mapTab(const StayPtr& stay) {
    const auto fetch = [stay](Done done) {
        withMap(stay, [stay, done] {
            // A centre left from earlier in this stay is kept, so coming back to the tab shows the
            // same place. Otherwise the player's present position is tried, then the city. This
            // waits for withMap because both come from the map module.
            if (!stay->centre) stay->centre = siegeLordMapMod().getSiegeLordCurPoseData();
            if (!stay->centre) stay->centre = siegeLordMapMod().getSiegeLordCityPoint();
            siegeLordTileMod().getMoveSiegeLordAreData(stay->centre, done);
        });
    };
    return {.label = text("MAP"),
        .show = [stay](Sheet& sheet) { showMap(sheet, stay); },
        .fetch = fetch,
        .locked = battleLock};
}
}
