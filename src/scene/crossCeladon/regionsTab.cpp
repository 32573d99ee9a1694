/*
 * Lists the regions of the map with their rulers, and lets a player see a region's past rulers or
 * rename it. The tab's fetch supplies the list of regions, while a region's history is fetched
 * only when its box is opened. A new name goes to the server, and the tab is then fetched again
 * instead of being patched in place.
 */
#include "scene/crossCeladon/regionsTab.h"

#include "modules/expeditions/crossCeladon/CeladonRegionMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/tables.h"
#include "scene/crossCeladon/look.h"
#include "scene/page/pickers.h"
#include "tools/firstOf.h"
#include "tools/time.h"

using namespace page;

namespace crossCeladon {
namespace {
std::string regionName(const Value& region) {
    const Value id = region["RegionId"];
    // The name given to the region comes first, then the one in the config table, and last a
    // numbered text: region 3 with neither is shown as "REGION" with 3 filled in.
    return firstOf({region["RegionName"], getJiuZhouRegionMapCfg(id)["Name"]}).text(text("REGION", {{"{num}", id}}));
}

void openHistory(const Value& region) {
    const auto show = [](Sheet& sheet) {
        sheet.rows(sheet.fetched["HistoryList"], [](const Value& entry) {
            return Row{.icon = Icon::player(entry),
                .title = entry["NickName"].text(common("NAMELESS")),
                .note = dateToString2(entry["Time"])};
        });
    };
    const Value id = region["RegionId"];
    const auto fetch = [id](const Done& done) { celadonRegionMod().getHistoryJiuZhouTuZhiPort(id, done); };
    openBox({.title = regionName(region), .tabs = {{.show = show, .fetch = fetch}}});
}

void rename(const Value& region, const Done& done) {
    const auto take = [id = region["RegionId"], again = done.thenFetch()](const std::string& name) {
        // Both callbacks are the same, so the list is fetched again whichever of them the port
        // calls.
        celadonRegionMod().changeJiuZhouTuZhiNamePort(id, name, again, again);
    };
    // The present name is only the placeholder; the new one may have 12 letters at most.
    pickText({.title = text("RENAME"), .placeholder = regionName(region), .mostLetters = 12}, take);
}

Row regionRow(const Value& region) {
    const std::string ruler = region["NickName"].text();
    Row row{.icon = Icon::picture("glyph_map"),
        .title = regionName(region),
        .detail = ruler.empty() ? text("NO_RULER") : text("RULER", {{"{name}", ruler}}),
        .actions = {{text("HISTORY"), [region] { openHistory(region); }, Action::plain}}};
    // Each region has its history, but only one that the server marks with CanRename 1 has the
    // second button.
    if (region["CanRename"] == 1)
        row.actions.push_back({text("RENAME"), [region](Done done) { rename(region, done); }});
    return row;
}
}

Tab regionsTab() {
    return {.label = text("REGIONS"),
        .show = [](Sheet& sheet) { sheet.rows(sheet.fetched["RegionList"], regionRow); },
        .fetch = [](Done done) { celadonRegionMod().enterJiuZhouTuZhiPort(done); },
        .isShown = [] { return bool(crossCeladonMod().activity()["ActivityIdRegionId"]); }};
}
}
