#include "scene/boss/attackers.h"

#include "enum/ITEMTYPE.h"
#include "scene/page/price.h"

using namespace page;

namespace {
Row attackerRow(const Attackers& all, const Value& minister) {
    const Value id = minister["Id"];
    Row row{.icon = Icon::minister(id),
        .title = ministerName(id),
        .detail = bossText("POWER", {{"{num}", amount(minister["FightPower"])}})};
    if (all.canAttack(id))
        row.actions = {{.label = bossText("ATTACK"),
            .run = [id, attack = all.attack](const Done& done) { attack(id, done); },
            .style = Action::danger,
            .refusal = all.refusal}};
    else if (all.canRecover(id))
        row.actions = {priced({.label = bossText("RECOVER"),
                                  .run = [id, recover = all.recover](const Done& done) { recover(id, done); },
                                  .style = Action::plain,
                                  .refusal = all.refusal},
            Value::list({all.recoveryCost}))};
    else row.note = bossText("EXHAUSTED");
    return row;
}
}

void showAttackers(Sheet& sheet, Attackers attackers) {
    const Value ministers = attackers.ministers;
    sheet.rows(ministers, [all = std::move(attackers)](const Value& minister) { return attackerRow(all, minister); });
}

Value callToArms() {
    constexpr int itemId = 9;
    return Value::list({ITEMTYPE::SPECIAL_ITEM, itemId, 1});
}
