/*
 * Puts score and coupons behind a list of awards, and tells from the buffs used up by an affair
 * which gain was doubled.
 */
#include "modules/expeditions/crossMonopoly/gains.h"

#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "modules/timed/shownAwards.h"
#include "value/lists.h"

using namespace CROSS_MONOPOLY_ACTIVITY;

namespace crossMonopoly {
Value getExtraAwardList(const Value& awards, const Value& score, const Value& coupons) {
    if (!awards) return {};
    return joined({awards,
        withGains({{NUM_TYPE_ITEM::SCORE, score}, {NUM_TYPE_ITEM::EXCHANGE_COUPON, coupons}}, Value::table())});
}

Value getPersonBuffType(const Value& buffId) {
    if (isSameId(buffId, BUFF_TYPE::ITEM)) return "Item";
    return isSameId(buffId, BUFF_TYPE::SCORE) ? "Score" : Value();
}

// Looking up a slot also creates its record in `BuffStat` if it is missing.
Value getRoleBuffType(const Value& slot) { return crossMonopolyMod().role().make("BuffStat").make(slot.text()); }

Value checkUseBuffType(const Value& usedBuffs, const Value& cellType) {
    constexpr int personalSlot = 1;
    const Value buffId = usedBuffs[personalSlot];
    if (!buffId) return {};
    // Noted before the cell is checked, so a buff whose `AffairClass` doesn't hold this cell is
    // still remembered, though the result is none. Without a buff in slot 1 the note stays as it
    // was.
    crossMonopolyMod().local().set("updateBuff", buffId);
    return containsId(getTcCrossMonopolyPersonalBuff(buffId)["AffairClass"], cellType) ? getPersonBuffType(buffId)
                                                                                       : Value();
}
}
