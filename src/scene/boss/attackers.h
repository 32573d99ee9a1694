// The ministers before a boss or a beast: each attacks once, and again after a recovery.
#pragma once
#include "scene/page/Sheet.h"
#include "scene/page/words.h"

struct Attackers {
    Value ministers;    // {Id, FightPower}
    std::function<bool(const Value&id)> canAttack, canRecover;
    std::function<void(const Value&id, const page::Done&)> attack, recover;
    Value recoveryCost = {};
    std::string refusal = {};    // why nobody can be sent now
    page::Icon foe = {};
    std::function<std::int64_t()> health = {};    // the foe's; if given each blow is shown
};
void showAttackers(page::Sheet& sheet, Attackers attackers);
page::Row foeRow(const std::string& name, const std::string& health);

inline std::string bossText(Key key, const Value& values = {}) { return page::words("WORLD_BOSS", key, values); }
std::string pointsWord();
Value callToArms();    // the item that a recovery usually costs: {type, id, count}
