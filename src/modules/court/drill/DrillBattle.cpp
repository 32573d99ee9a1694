/*
 * Interprets the battle record, whose fighters and buffs are lists read by position. A negative id
 * marks an NPC among the enemies and an avatar as the attacker, and getBattleRecordInfo turns both
 * into ids that the configuration knows. The choice of the weakest enemy builds on those
 * translated ids, while the test for an avatar needs the raw record.
 */
#include "modules/court/drill/DrillBattle.h"

#include "enum/SPEC_MINISTER_ID.h"
#include "modules/ministers/minister/MinisterCfgMod.h"

#include <tuple>

namespace {
enum Fighter { id = 1, level = 2, rank = 3, strengthenLv = 9, costumes = 12 };
enum Buff { isBought = 1, type = 2 };

constexpr int firstNpc = 100;    // NPC 3 has the minister id 103

// The costume is the first key of the fighter's costumes; without any, the configuration is asked
// with an empty costume id.
Value cfgOf(const Value& fighter) {
    Value costumeId;
    for (auto [key, costume] : fighter[costumes].fields()) {
        costumeId = key;
        break;
    }
    return ministerCfgMod().getMinisterCfg(fighter[id], costumeId);
}

// The prince's rank follows from his level once he reaches 100, one more for every 50 levels: 100
// to 149 give 1, 150 gives 2, 250 gives 4. Below 100 he uses the rank field like anyone else.
std::int64_t rankOf(const Value& fighter) {
    const std::int64_t reached = fighter[level].integer();
    if (fighter[id] == SPEC_MINISTER_ID::PRINCE && reached >= 100) return (reached - 100) / 50 + 1;
    return fighter[rank].integer();
}

// Tuples compare from left to right: rank decides first, rarity only between equal ranks, and
// strengthenLv last.
auto strengthOf(const Value& fighter) {
    return std::tuple(rankOf(fighter), cfgOf(fighter)["Rarity"].integer(1), fighter[strengthenLv].integer());
}
}

void DrillBattle::setBattleRecordValue(Key field, const Value& value) {
    if (battle->record) battle->record.set(field, value);
}

Value DrillBattle::getBattleRecordInfo(std::string_view field) const {
    const Value value = battle->record[field];
    if (field == "DefSelectMinisterList") {
        // Rewrites the ids in the record itself: -3 becomes 103. A second call finds 103, which is
        // not negative, and changes nothing.
        for (Value enemy : value.items())
            if (const std::int64_t npc = -enemy[id].integer(); npc > 0) enemy.set(id, firstNpc + npc);
    } else if (field == "AtkMinister" && value[id].integer() < 0) {
        // Works on a copy, so that -12 is answered as 12 while the record keeps the sign that
        // checkDrillMinisterAvatar reads.
        const Value minister = value.copy();
        minister.set(id, -value[id].integer());
        return minister;
    }
    return value;
}

Value DrillBattle::getAttackerId() const { return getBattleRecordInfo("AtkMinister")[id]; }

std::string DrillBattle::getAttackerName() const { return cfgOf(getBattleRecordInfo("AtkMinister"))["Name"].text(); }

bool DrillBattle::checkDrillMinisterAvatar() const { return battle->record["AtkMinister"][id].integer() < 0; }

// Positions start at 1. Of equally weak enemies the first wins, and an empty list also gives 1.
int DrillBattle::getAutoSelectIndex() const {
    const Value enemies = getBattleRecordInfo("DefSelectMinisterList");
    int weakest = 1;
    for (int position = 2; position <= enemies.size(); ++position)
        if (strengthOf(enemies[position]) < strengthOf(enemies[weakest])) weakest = position;
    return weakest;
}

int DrillBattle::checkBuyFightBuff() const { return positionOf(battle->record["AtkSelectBuff"], {{isBought, 1}}); }

// Marks the offer within the record, where checkBuyFightBuff then finds it; a position without an
// offer marks nothing.
Value DrillBattle::markBuffBought(const Value& position) {
    const Value offer = battle->record["AtkSelectBuff"][position];
    if (offer) offer.set(isBought, 1);
    return offer[type];
}
