/*
 * Builds the row for a recipe: the item, each needed thing as owned over required, and the button
 * that makes it. When canMake() says no, the button stays but carries a refusal. Making asks for a
 * number only if more than one is possible.
 */
#include "scene/bag/recipe.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/ItemUseMod.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"

#include <algorithm>

using namespace page;

namespace {
// How often it can be made of what is there. A character comes once.
std::int64_t mostOf(const Value& recipe) {
    std::int64_t most = 99;
    for (const Value& need : recipe["NeedList"].items()) {
        if (need[1] == ITEMTYPE::CHARACTER_DEBRIS) most = std::min<std::int64_t>(most, 1);
        // The scarcest thing decides: 50 owned at 20 apiece allow 2. A need of zero is skipped,
        // since it would divide by zero.
        if (need[3].integer() > 0) most = std::min(most, itemMod().getItemNum(need[1], need[2]) / need[3].integer());
    }
    return most;
}

void make(const Value& recipe, const Done& done) {
    const std::int64_t most = mostOf(recipe);
    // At 0 or 1 there is no number to choose, so the picker is left out.
    if (most <= 1) return itemUseMod().composeItem(recipe, done);
    pickCount({itemName(recipe), Icon::item(recipe["ItemType"], recipe["ItemId"]), most},
        [=](std::int64_t times) { itemUseMod().composeItem(recipe, done, int(times)); });
}
}

bool canMake(const Value& recipe) { return itemMod().ifCanCompose(recipe, false); }

Row recipeRow(const Value& recipe) {
    const auto needed = [](const Value& need) {
        return itemName(need) + " " + amount(itemMod().getItemNum(need[1], need[2])) + "/" + amount(need[3]);
    };
    return {.icon = Icon::item(recipe["ItemType"], recipe["ItemId"]),
        .title = itemName(recipe),
        .detail = listed(recipe["NeedList"], needed),
        .actions = {{.label = words("BAG", "MAKE"),
            .run = [recipe](const Done& done) { make(recipe, done); },
            .refusal = canMake(recipe) ? "" : words("BAG", "LACK")}}};
}
