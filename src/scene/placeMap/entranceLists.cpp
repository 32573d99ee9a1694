/*
 * Shows entrances in two forms: a page of rows for those of the world map, registered under its
 * scene name, and a box of numbered cells for whichever entrances a caller hands over. Both leave
 * out entrances that are not there at the moment of drawing, and both take name, lock and dot from
 * the entrance itself.
 */
#include "scene/placeMap/entranceLists.h"

#include "scene/SceneMusic.h"
#include "scene/page/Page.h"
#include "scene/placeMap/Entrance.h"

using namespace page;

namespace {
void showWorld(Sheet& sheet) {
    for (const Entrance& entrance : allEntrances())
        if (entrance.way == Entrance::world && entrance.isThere())
            sheet.row({.icon = Icon::picture(entrance.glyph),
                .title = entrance.name(),
                .detail = entrance.lock(),
                .actions = {{.label = common("ENTER"),
                    .run = [&entrance] { entrance.enter(); },
                    .refusal = entrance.lock(),
                    .hasDot = entrance.hasNews()}}});
}

const PageName worldName(worldMapScene, [] { return Page{words("ENTRANCES", "WORLD"), {{.show = showWorld}}}; });
const SceneMusic worldMusic(worldMapScene, 3);
}

void showEntranceList(const char* title, std::vector<const Entrance*> entrances) {
    // The cells need the handle before the box exists, so it is shared with them empty and filled
    // by the last line, once open has returned.
    const auto list = std::make_shared<Handle>();
    const auto cellOf = [list](const Entrance& entrance) -> Cell {
        const auto enter = [list, &entrance] {
            list->close();    // what opens may lie below boxes
            entrance.enter();
        };
        return {.icon = Icon::picture(entrance.glyph),
            .label = entrance.name(),
            .tap = enter,
            .refusal = entrance.lock(),
            .hasDot = entrance.hasNews()};
    };
    const auto show = [entrances = std::move(entrances), cellOf](Sheet& sheet) {
        // Filters a copy, so that an entrance missing now can still appear when the box is drawn
        // again.
        std::vector<const Entrance*> there = entrances;
        std::erase_if(there, [](const Entrance* entrance) { return !entrance->isThere(); });
        // Numbers start at 1: cell 1 is there[0].
        sheet.numberedCells(int(there.size()), [there, cellOf](int number) { return cellOf(*there[number - 1]); });
    };
    *list = open({words("ENTRANCES", title), {{.show = show}}});
}
