/*
 * Tests the conditions from the `envset` tables against the player's present state. stateOf
 * answers from `open` where it can, otherwise it lets isMet judge the condition and remembers a
 * success. The lists of systems build on these answers to find what opens next.
 */
#include "modules/player/unlock/UnlockMod.h"

#include "configs/CfgManager.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

namespace {
// The kinds of conditions, as the tables number them.
enum Kind {
    // The numbers follow from the order, so a kind put in between would shift those behind it away
    // from the tables.
    ministerLevel = 1,
    ministerCount,
    campaign,
    roleLevel,
    vipLevel,
    nationalPower,
    concubineTitle,
    ministerMansion,
    levelAndMinisters,
    levelMinistersAndServerDays
};

std::int64_t serverDays() {    // the first second after midnight begins a day
    // Adding a day less one second rounds up. At the opening moment the result is 0, a second
    // later 1, still 1 a full day after the opening, and 2 one second beyond that.
    return (dataMod().getNowTime() - dateToSec(dataMod().getServerOpeningDate()) + oneDay - 1) / oneDay;
}

bool hasConcubineOfTitle(std::int64_t title) {
    for (Value concubine : haremMod().getConcubineList().items())
        if (concubine["Title"].integer() >= title) return true;
    return false;
}

bool isMet(const Value& condition) {
    // A condition {4, 10} is of kind roleLevel and need(1) is 10; in {9, 20, 5} need(1) is the
    // level 20 and need(2) the 5 ministers.
    const auto need = [&](int which) { return condition[1 + which].integer(); };    // behind the kind
    const auto isLevelReached = [&] { return roleMod().getRoleInfo("RoleLv").integer() >= need(1); };
    const auto hasMinisters = [&](int which) { return ministerMod().getMinisterList().size() >= need(which); };
    switch (condition[1].integer()) {
    // Without a number the level asked for is 60.
    case ministerLevel: return ministerMod().checkMinisterReachLevel(int(condition[2].integer(60)));
    case ministerCount: return hasMinisters(1);
    case campaign: return dungeonMod().getDungeonProgress().integer() >= need(1);
    case roleLevel: return isLevelReached();
    case vipLevel: return roleMod().getVipLv() >= need(1);
    case nationalPower: return roleMod().getIndicators("Comprehensive") >= need(1);
    case concubineTitle: return hasConcubineOfTitle(need(1));
    case ministerMansion: return ministerMansionMod().ministerMansionLockFlag();
    case levelAndMinisters: return isLevelReached() && hasMinisters(2);
    case levelMinistersAndServerDays: return isLevelReached() && hasMinisters(2) && serverDays() >= need(3);
    // An unknown kind keeps its system closed.
    default: return false;
    }
}
}

UnlockMod::State UnlockMod::stateOf(const char* table, const Value& id) const {
    if (id.kind() != Value::Kind::text) return {false, {}};
    if (open[table][id]) return {true, {}};
    const Value condition = cfgManager()["envset"][table][id];
    if (!condition) return {false, {}};
    const bool isReached = isMet(condition);
    // Only success is stored; what is closed gets tested again at each call.
    if (isReached) open.make(table).set(id, true);
    const std::int64_t kind = condition[1].integer();
    // These two kinds do not tell the caller what they ask for.
    return {isReached, kind == ministerCount || kind == campaign ? Value() : condition[2]};
}

Value UnlockMod::getRoleUnlockSystem() const {
    const Value conditions = cfgManager()["envset"]["SCENE_UNLOCK_CONDITION"], scenes = Value::table();
    for (auto [id, condition] : conditions.fields())
        if (condition[1] == roleLevel) scenes.push(id.text());
    // The ids were gathered in table order, but getLockedSystem needs the lowest level first.
    sortBy(scenes, [&](const Value& id) { return conditions[id][2].integer(); });
    return scenes;
}

bool UnlockMod::isOpen(const Value& system) const {
    constexpr int scene = 1, other = 3;
    const Value name = system["LINK_KEY"], enumerations = cfgManager()["enum"];
    if (system["UNLOCK_TYPE"] == scene) return getSceneUnlockState(enumerations["SCENE"][name]).first;
    // A system of any type besides these two counts as open.
    return system["UNLOCK_TYPE"] != other || getOtherUnlockState(enumerations["OTHER"][name]).first;
}

Value UnlockMod::getLockedSystem() const {
    const Value systems = cfgManager()["enum"]["UNLOCK_SYSTEM"], byLevel = getRoleUnlockSystem();
    for (Value system : systems.items()) {
        // Systems without a role level are judged where they stand. The first one with a level
        // starts a walk through all of that sort: if one for level 20 stands before one for level
        // 10 and both are closed, the latter is returned.
        if (!containsId(byLevel, system["ID_KEY"])) {
            if (!isOpen(system)) return system["ID"];
            continue;
        }
        // Those that open with a role level are reached in the order of levels.
        for (Value scene : byLevel.items())
            for (Value next : filtered(systems, {{"ID_KEY", scene}}).items())
                if (!isOpen(next)) return next["ID"];
    }
    return {};
}

// Relies on rows that ascend by DungeonProgress. If they ask for 3, 5 and 9, a progress of 5 gives
// the second row, 6 gives false on meeting the 9, and 10 runs off the end.
Value UnlockMod::getUnLockMinister(const Value& dungeonProgress) const {
    const std::int64_t progress = dungeonProgress.integer();
    for (Value minister : dataMod().getTcData("TcMinister").items()) {
        const std::int64_t needed = minister["UnlockCond"]["DungeonProgress"].integer();
        if (needed == progress) return minister;
        if (needed > progress) return false;
    }
    return {};
}
