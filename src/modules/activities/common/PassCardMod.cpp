/*
 * Tells from the lock state and the number of claims whether a pass card still has an award
 * waiting.
 */
#include "modules/activities/common/PassCardMod.h"

bool PassCardMod::checkPassCardRedStatus(const Value& passCard, const Value& passRows, PassUnlocks unlocks) const {
    if (!passCard) return false;
    const Value lock = passCard["SpecialAwardLock"];
    const std::int64_t level = passCard["ActiveLevel"].integer();
    const int free = passCard["ActiveFreeAwardStat"].size(), special = passCard["ActiveSpecialAwardStat"].size();
    // Claims are counted, not matched by level: level 5 with 4 free ones taken leaves one.
    if (lock == 0) return level > free;
    if (lock == unlocks.everyRow) return special < passRows.size();
    if (lock == unlocks.upToLevel) return level > special || level > free;
    return true;
}
