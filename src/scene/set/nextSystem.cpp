/*
 * Adds one row that names the next system still locked and says what opens it. The system's id
 * leads to a record whose link key serves twice: for the display name in the table here, and for
 * the id that the lock's wording needs.
 */
#include "scene/set/nextSystem.h"

#include "configs/CfgManager.h"
#include "modules/player/unlock/UnlockMod.h"
#include "scene/set/texts.h"
#include "value/lists.h"

#include <algorithm>

namespace {
struct Name {
    std::string_view system;    // its `LINK_KEY`
    const char *table, *key;
};
// A system must be entered here to be announced; for one that isn't, no row is shown.
constexpr Name names[] = {{"DRILLGROUND", "ENTRANCES", "DRILL_GROUND"}, {"HAREM", "ENTRANCES", "HAREM"},
    {"TRAVEL", "TRAVEL", "TITLE"}, {"ALLIANCE", "ENTRANCES", "ALLIANCE"},
    {"PRINCE_MANSION", "SETTINGS", "CROWN_PRINCE"}, {"CONCUBINE_TITLE", "SETTINGS", "CONSORT_TITLES"},
    {"GARDEN", "GARDEN", "TITLE"}, {"LING_SMOKE_PAVILLION", "ENTRANCES", "PAVILION"},
    {"EXAM", "SETTINGS", "EXAMINATION"}, {"FRIENDLY_COUNTRY", "FRIENDLY_COUNTRY", "FRIENDS"},
    {"MINISTER_REHEARSE", "MINISTER_REHEARSE", "TITLE"}, {"LOVE", "LOVE", "TITLE"}};
}

void settings::showNextSystem(page::Sheet& sheet) {
    constexpr int aScene = 1;
    const Value enumerations = cfgManager()["enum"];
    const Value next = findRecord(enumerations["UNLOCK_SYSTEM"], {{"ID", unlockMod().getLockedSystem()}});
    const auto name = std::ranges::find(names, next["LINK_KEY"].text(), &Name::system);
    // Also ends the case in which no record was found, as its key matches no name.
    if (name == std::end(names)) return;
    const bool isScene = next["UNLOCK_TYPE"] == aScene;
    // The unlock type decides where the key is looked up, among scenes or the others, and the
    // lock's wording below must follow the same choice.
    const std::string id = enumerations[isScene ? "SCENE" : "OTHER"][next["LINK_KEY"]].text();
    sheet.row({.icon = page::Icon::picture("lock"),
        .title = text("OPENS_NEXT", {{"{name}", page::words(name->table, name->key)}}),
        .detail = isScene ? page::sceneLock(id.c_str()) : page::otherLock(id.c_str())});
}
