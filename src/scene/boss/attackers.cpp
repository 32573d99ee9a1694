/*
 * Turns a list of ministers into sheet rows whose single button attacks, recovers or gives way to
 * a note. The rules and requests come from the callbacks in `Attackers`, so the same rows serve
 * different foes. A press runs `strike` or `recover`, which pass the page's `Done` on to the
 * caller's request.
 */
#include "scene/boss/attackers.h"

#include "enum/ITEMTYPE.h"
#include "enum/LEARDERBOARD_TYPE.h"
#include "scene/page/fights.h"
#include "scene/page/price.h"
#include "ui/GameUi.h"

using namespace page;

namespace {
// Whoever has none of what a recovery costs is shown where it comes from.
void recover(const Attackers& all, const Value& id, const Done& done) {
    const Value cost = all.recoveryCost;
    if (lackOf(Value::list({cost})).empty()) all.recover(id, done);
    else gameUi().createItemsLackWindow({{"ItemType", cost[1]}, {"ItemId", cost[2]}});
}

// What the blow took is seen, and whether the foe falls.
void strike(const Attackers& all, const Value& id, const Done& done) {
    // Without a `health` callback there is nothing to compare, so the attack goes out plain.
    if (!all.health) return all.attack(id, done);
    // Health is read before the request and again once it is done, and the difference is the harm.
    // From 500 to 380 shows 120; a result below zero counts as 0, so from 500 the harm is 500 and
    // the blow is fatal.
    const std::int64_t before = all.health();
    all.attack(id, done.after([=, foe = all.foe, health = all.health] {
        const std::int64_t left = std::max<std::int64_t>(0, health());
        showFight({.foe = foe, .own = Icon::minister(id), .harm = amount(before - left), .isFatal = left == 0});
    }));
}

Row attackerRow(const Attackers& all, const Value& minister) {
    const Value id = minister["Id"];
    Row row{.icon = Icon::minister(id),
        .title = ministerName(id),
        .detail = bossText("POWER", {{"{num}", amount(minister["FightPower"])}})};
    // Attacking goes before recovering: a minister who could do both is offered the attack.
    if (all.canAttack(id))
        row.actions = {{.label = bossText("ATTACK"),
            .run = [id, all](const Done& done) { strike(all, id, done); },
            .style = Action::danger,
            .refusal = all.refusal}};
    else if (all.canRecover(id))
        row.actions = {withPrice({.label = bossText("RECOVER"),
                                     .run = [id, all](const Done& done) { recover(all, id, done); },
                                     .style = Action::plain,
                                     .refusal = all.refusal},
            all.recoveryCost)};
    else row.note = bossText("EXHAUSTED");
    return row;
}
}

void showAttackers(Sheet& sheet, Attackers attackers) {
    // Taken out first, because `attackers` is moved into the row callback in the next call.
    const Value ministers = attackers.ministers;
    sheet.rows(ministers, [all = std::move(attackers)](const Value& minister) { return attackerRow(all, minister); });
}

Row foeRow(const std::string& name, const std::string& health) {
    return {.icon = Icon::foe(name), .title = name, .detail = bossText("HEALTH") + " " + health};
}

std::string pointsWord() { return filled(textsOf("LEADERBOARD")["SCORES"][LEARDERBOARD_TYPE::DRILLGROUND]); }

Value callToArms() {
    constexpr int itemId = 9;
    return Value::list({ITEMTYPE::SPECIAL_ITEM, itemId, 1});
}
