/*
 * Splits awards into items and intimacy, applies the intimacy to a consort and builds the group
 * for the upgrade box.
 */
#include "modules/games/queenJewelry/intimacy.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"

namespace jewellery {
SplitAwards splitAwards(const Value& awards, const Value& reply) {
    SplitAwards split;
    for (const Value& award : awards.items()) {
        const Value item = picked(ItemMod::getItemInfoDict(award), {"ItemType", "ItemId", "Count"});
        if (item["ItemType"] != ITEMTYPE::INTIMATE) {
            split.items.push(item);
            continue;
        }
        // A later intimacy award replaces an earlier one; they are not added up.
        split.intimacy = picked(award["Extra"], {"IntimateLv", "AddIntimate", "Intimate"});
        reply.set("IntimateLv", split.intimacy["IntimateLv"]);
    }
    return split;
}

bool applyIntimacy(const Value& intimacy, const Value& consortId) {
    if (!intimacy["IntimateLv"]) return false;
    // Read before the new intimacy is taken over. From level 3 to 4, `OldLv` is 3 and `LvUpFlag`
    // true; if the level stays 3, the flag is false.
    const Value oldLevel = haremMod().getConcubineInfo(consortId)["IntimateLv"];
    haremMod().takeIntimacy(consortId, intimacy);
    intimacy.merge({{"OldLv", oldLevel}, {"LvUpFlag", oldLevel != intimacy["IntimateLv"]}});
    return true;
}

Value breakScoreGroup(const Value& upgrade, const SplitAwards& awards) {
    return {{"itemAwardList", awards.items}, {"curScore", upgrade["UpgradeScore"]},
        {"rankRange", upgrade["RankRange"].text() + "%"}, {"tIntimate", awards.intimacy}};
}
}
