/*
 * Answers questions about the boss from the table kept->boss: who may attack, who may recover and
 * how strong a minister is. The requests fill that table; setBossData and changeDispatchState
 * change it only where there is something to change. Apart from it, login and the public id and
 * listener hold what the screen sets, and init empties those.
 */
#include "modules/court/boss/BossMod.h"
#include "tools/random.h"

namespace {
// Positions within one entry of MinisterList, which is a list and not a record with names.
enum Candidate { ministerId = 1, fightPower = 2 };
}

void BossMod::init() {
    login = {};
    id = {};
    listener = {};
}

// Ignored while no boss is kept, so a late reply cannot create a partial one.
void BossMod::setBossData(Key field, const Value& value) {
    if (kept->boss) kept->boss.set(field, value);
}

// A stored false also comes back as an empty Value.
Value BossMod::getBossData(Key field) const {
    const Value value = kept->boss[field];
    return value ? value : Value();
}

// Takes entries in the order getRandomNum gives their positions and stops adding at four; a
// shorter list yields no more than it has.
Value BossMod::getPlayerName(const Value& list) {
    constexpr int most = 4;
    const Value drawn = Value::table();
    for (int position : getRandomNum(list.size()))
        if (drawn.size() < most) drawn.push(list[position]);
    return drawn;
}

// An AttackMinister of 0 or less, or none, means no choice; takeAttack sets 0 after the chosen one
// has fought.
Value BossMod::getDispatchMinister() const {
    const Value chosen = kept->boss["AttackMinister"];
    return chosen.integer() > 0 ? chosen : autoDspatchMinister();
}

Value BossMod::autoDspatchMinister() const {
    for (Value candidate : kept->boss["MinisterList"].items())
        if (canDispatch(candidate[ministerId])) return candidate[ministerId];
    return {};
}

bool BossMod::canDispatch(const Value& ministerId) const {
    return !containsId(kept->boss["AttackedMinister"], ministerId);
}

// The minister must have attacked and have a count of at most 1: a count of 1 allows a recovery, 2
// does not. Counts are keyed by the id's text.
bool BossMod::canRecover(const Value& ministerId) const {
    const Value attacks = kept->boss["MinisterAttackTime"][ministerId.text()];
    return !canDispatch(ministerId) && attacks && attacks.integer() <= 1;
}

bool BossMod::haveCanRecoverMinister() const {
    for (Value candidate : kept->boss["MinisterList"].items())
        if (canRecover(candidate[ministerId])) return true;
    return false;
}

Value BossMod::getFightPower(const Value& minister) const {
    for (Value candidate : kept->boss["MinisterList"].items())
        if (isSameId(candidate[ministerId], minister)) return candidate[fightPower];
    return {};
}

void BossMod::changeDispatchState() {
    const Value attacked = kept->boss["AttackedMinister"];
    if (id && attacked) attacked.push(id);
}

bool BossMod::ifCanStart() const { return login.canStart && (getDispatchMinister() || haveCanRecoverMinister()); }
