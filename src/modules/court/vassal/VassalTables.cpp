/*
 * Marks each vassal state as open or locked by comparing the campaign progress with the row's
 * `Progress`, then sorts the rows in place. The toast takes its chapter from the environment
 * settings instead.
 */
#include "modules/court/vassal/VassalTables.h"

#include "configs/CfgManager.h"
#include "modules/Module.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "tools/lists.h"
#include "tools/text.h"

Value VassalTables::getSortVassal() const {
    const Value rows = getVassalStateCfgList(), locked = cfgManager().contents("VASSAL")["VASSAL_LOCK"];
    const std::int64_t progress = dungeonMod().getCurDungeonProgress().integer();
    for (Value row : rows.items()) {
        const Value needed = row["Progress"];
        const bool isOpen = progress >= needed.integer();
        row.set("unlock", isOpen ? 1 : 0);
        if (isOpen) continue;
        const std::int64_t chapter = dungeonMod().getSceneNameAndLevelId(needed).sceneNumber;
        row.set("unlockCondition", extraStringGsub(locked, {{"{num}", chapter}}));
    }
    // The key negates `unlock`, so open state 5 with (-1, 5) comes before locked state 2 with (0,
    // 2); equal ones go by `Id`.
    if (rows) sortBy(rows, [](const Value& row) { return std::pair(-row["unlock"].integer(), row["Id"].integer()); });
    return rows;
}

void VassalTables::showUnlockTip() const {
    const Value chapter = cfgManager()["envset"]["EMPEROR_ROAD_UNLOCK_CONDITION"][1];
    Module::toast("DUNGEON", "CHAPTER_UNLOCK", {{"{N}", chapter}});
}
