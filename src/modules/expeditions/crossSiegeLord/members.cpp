/*
 * Reads ministers, moments and item lists out of the positional lists that make up a team, going
 * through the slots by number where it matters which one a minister holds.
 */
#include "modules/expeditions/crossSiegeLord/members.h"

#include "tools/lists.h"
#include "tools/time.h"

namespace siegeLord {
Value memberOf(const Value& team, const Value& ministerId) {
    return findById(team["Ministers"], member::id, ministerId);
}

std::int64_t textOrSeconds(const Value& text, const Value& seconds) {
    return text.text().empty() ? seconds.integer() : dateToSec(text);
}

std::int64_t revivalOf(const Value& ministerRecord) {
    return textOrSeconds(ministerRecord["RefreshTimeStr"], ministerRecord["RefreshTime"]);
}

Value getMinisterListType(const Value& lineUp) {
    const Value members = Value::table();
    for (int slot = 1; slot <= teamSize; slot++)
        if (const Value one = lineUp[slot]; one.isTable()) {
            // Free slots are skipped, so a member's place in the result no longer tells its slot:
            // with slots 1 and 3 taken, the second member ends with 3.
            one.push(slot);
            members.push(one);
        }
    return members;
}

int getHurtMinisterNum(const Value& lineUp) { return filter(lineUp, isDown).size(); }

Value getMinisterItemUse(const Value& lineUp) {
    const Value slots = Value::table();
    // Free slots stay in, so here the position in the result is the slot number.
    for (int slot = 1; slot <= teamSize; slot++) slots.push(tableOr(lineUp[slot]));
    return slots;
}

Value getReturnItemList(const Value& lineUp) {
    const Value lists = Value::table();
    for (const Value& one : lineUp.items())
        if (one[member::item].size() > 0) lists.push(one[member::item]);
    return lists;
}
}
