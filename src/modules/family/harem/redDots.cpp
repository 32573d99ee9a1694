/*
 * Defines when the harem's red dots light up. The table at the end ties each dot's name to a test,
 * and RedDots receives it when this file's statics are initialised. Tests for a single consort or
 * palace come with a function that lists the ids to try. Most of the logic lies in the modules
 * asked here, so the tests mainly combine their answers. Those that return an optional give no
 * value where the reply or the place says nothing about the player's own harem.
 */
#include "modules/player/redDot/RedDots.h"
#include "enum/SCENE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremFight/HaremFightMod.h"
#include "modules/family/haremMapCache/HaremMapCacheMod.h"
#include "modules/player/unlock/UnlockMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"

namespace {
bool isOpen() { return unlockMod().getSceneUnlockState(SCENE::HAREM).first; }

Value concubines() {
    Value ids = Value::table();
    for (Value concubine : haremMod().getConcubineList().items()) ids.push(concubine["CfgId"]);
    return ids;
}

template <class Test> bool hasConcubine(Test passes) {
    for (Value id : concubines().items())
        if (passes(id)) return true;
    return false;
}

bool hasCostume(const Value& concubineId) { return haremMod().getRedStatus(concubineId); }
bool hasFightAward(const Value& concubineId) { return haremFightMod().getAwardRedStatus(concubineId); }

bool canFavour() { return haremMod().checkCanRandomFavor() || hasConcubine(hasCostume); }
bool canFight() { return haremFightMod().getAllConcubineRedStatus() || hasConcubine(hasFightAward); }

// The first argument is ignored: the answer comes from the harem module's current records.
bool canGrow(const Value&, const Value& concubineId) { return haremMod().canGrow(concubineId); }

bool canGrowOrDress(const Value&, const Value& concubineId) {
    return haremMod().canGrow(concubineId) || hasCostume(concubineId);
}

bool canRise() {
    // Enough title experience is not sufficient while the title scene is still locked.
    return unlockMod().getSceneUnlockState(SCENE::CONCUBINE_TITLE).first && haremMod().getCanUpgradeTitleFlag();
}

// Who visits another player's harem hears of the maids and palaces there; the own dots stay as they are.
std::optional<bool> canChooseMaid(const Value& reply) {
    // PalaceRole is preferred when a reply carries both records.
    const Value court = reply["PalaceRole"] ? reply["PalaceRole"] : reply["HaremRole"], last = court["LastDraftTime"];
    if (!court || haremMapCacheMod().checkIsVisitor()) return {};
    // Without an earlier draft the time passed counts as 0. With a wait of 3600 seconds, a draft
    // 4000 seconds ago and one left, the dot lights up.
    const std::int64_t passed = last ? dataMod().getNowTime() - dateToSec(last) : 0;
    return passed >= dataMod().getEnvCfg("PalaceRefreshDraftTime").integer() && court["DraftLeft"].integer() > 0;
}

std::optional<bool> isPalaceEmpty(const Value&, const Value& palaceId) {
    constexpr int finished = 2;
    if (haremMapCacheMod().checkIsVisitor()) return {};
    const Value palace = haremMapCacheMod().getHaremBuildingInfo(palaceId);
    // The dot marks a finished palace in which no consort lives.
    return palace["PalaceState"] == finished && palace["ConcubineId"] == 0;
}

Value palaces() { return Value::list({1, 2, 3, 4, 5, 6, 7, 8}); }

const RedDots dots{
    {"harem", {.unlockCheckFunc = isOpen}},
    {"harem_random_favor", {.listener = canFavour}},
    {"harem_upgrade_skill", {.actionListener = canGrow, .getIndexRange = concubines}},
    {"harem_title_upgrade", {.actionListener = canRise}},
    {"choose_maid", {.actionListener = canChooseMaid}},
    {"harem_can_enter", {.actionListener = isPalaceEmpty, .getIndexRange = palaces}},
    {"harem_upgrade_skill_and_costume", {.actionListener = canGrowOrDress, .getIndexRange = concubines}},
    {"harem_fight_red", {.listener = canFight}},
};
}
