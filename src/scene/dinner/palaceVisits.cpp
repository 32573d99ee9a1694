/*
 * Builds the button that opens a box of a banquet host's palaces, where the player may call on the
 * consort living in each. The box fetches the host's harem map first and this banquet's visits
 * second, and its rows are then drawn from what the modules hold. Each row takes its visit state
 * from the visit module, which decides whether a call is offered or refused.
 */
#include "modules/family/haremMapCache/HaremMapActionMod.h"
#include "modules/family/haremMapCache/HaremMapCacheMod.h"
#include "modules/social/dinner/DinnerMod.h"
#include "modules/social/dinner/DinnerVisitMod.h"
#include "scene/dinner/DinnerUi.h"
#include "scene/dinner/dinnerPieces.h"

#include <algorithm>

using namespace page;

namespace dinnerUi {
namespace {
using State = DinnerVisitMod::State;

// An empty palace returns early with the house glyph and no button. Over the limit the button
// stays, but carries a refusal that says why.
Row palaceRow(const Value& palace, const Value& dinnerId) {
    const Value id = palace["PalaceId"], resident = haremMapCacheMod().getPalaceConcubineId(id)["ConcubineId"];
    const State state = DinnerVisitMod::getVisitPalaceState(id);
    Row row{.icon = Icon::picture("glyph_house"),
        .title = haremMapCacheMod().getHaremBuildingCfg(id)["Name"].text(words("HAREM_MAP", "PALACE", {{"{num}", id}})),
        .detail = words("HAREM_MAP", "NOBODY"),
        .isDone = state == State::visited};
    if (state == State::empty) return row;
    row.icon = Icon::consort(resident);
    row.detail = consortName(resident);
    row.actions = {{.label = text("CALL"),
        .run = [=](Done done) { dinnerVisitMod().visitDinnerHarem(dinnerId, id, done); },
        .refusal = state == State::overLimit ? text("NO_CALLS_LEFT") : ""}};
    return row;
}

void showPalaces(Sheet& sheet, const Value& dinnerId) {
    const Value made = dinnerMod().getCurrentDinnerRoomInfo()["VisitRoleInfo"]["FreeNum"];
    // The difference is held at zero: with 3 calls allowed and 4 made it shows 0, not -1.
    if (const Value most = DinnerVisitMod::getMaxVisitNum())
        sheet.status(text("CALLS_LEFT"), amount(std::max<std::int64_t>(most.integer() - made.integer(), 0)));
    sheet.status(text("POINTS_FROM_CALLS"), amount(DinnerVisitMod::getVisitPoint()));
    sheet.rows(
        haremMapCacheMod().getPalacesList(), [dinnerId](const Value& palace) { return palaceRow(palace, dinnerId); });
}
}

Action palacesButton(const Value& banquet) {
    // The visits are asked for inside the first reply's callback, and only that second request
    // gets `done`, so the box does not count as fetched with the map alone.
    const auto fetch = [banquet](const Done& done) {
        const auto askVisits = [=](const Value&) { dinnerVisitMod().getDinnerHaremInfo(banquet["DinnerId"], done); };
        haremMapActionMod().getMyHaremData(askVisits, banquet["RoleGuid"], banquet["ServerId"]);
    };
    const auto open = [=] {
        openBox({.title = text("PALACES"),
            .tabs = {{.show = [id = banquet["DinnerId"]](Sheet& sheet) { showPalaces(sheet, id); }, .fetch = fetch}}});
    };
    return {text("PALACES"), open, Action::plain};
}
}
