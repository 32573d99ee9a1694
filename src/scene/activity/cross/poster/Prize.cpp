/*
 * Works out which minister or consort an activity's winner receives: a fixed minister for two
 * types, the first recruiting item of the award list for a third, and an empty prize with mode
 * noItem for the rest.
 */
#include "scene/activity/cross/poster/Prize.h"

#include "enum/ITEMTYPE.h"
#include "modules/activities/crossRank/crossRankTypes.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
// Only the consort lookup decides here; recruitedBy() looks up the minister for an award that has
// already been chosen.
bool recruits(const Value& award) { return bool(haremMod().getConcubineIdWithRecruitItem(award[2])); }

Prize recruitedBy(const Value& award, Prize::Mode mode) {
    return {.ministerId = ministerCfgMod().getEmperorMinisterIdWithRecruitItem(award[2]),
        .consortId = haremMod().getConcubineIdWithRecruitItem(award[2]),
        .mode = mode,
        .itemType = award[1],
        .itemId = award[2]};
}

Prize firstRecruit(const Value& awards) {
    // List order decides. A special item that recruits nobody is passed over, and a package counts
    // through its first recruiting option, whose own item then goes into the prize instead of the
    // package's.
    for (const Value& award : awards.items()) {
        if (award[1] == ITEMTYPE::SPECIAL_ITEM && recruits(award)) return recruitedBy(award, Prize::direct);
        if (award[1] != ITEMTYPE::CHOOSE_PACKAGE) continue;
        for (const Value& option : itemMod().getItemChoosePackage(award[2])["OptionsList"].items())
            if (recruits(option)) return recruitedBy(option, Prize::package);
    }
    return {};
}
}

Prize prizeOf(const Value& activity) {
    switch (activity["ActivityType"].integer()) {
    case crossRankType::fruit: return {.ministerId = 47};
    case crossRankType::intimacy: return {.ministerId = 48};
    case crossRankType::wuxing: return firstRecruit(activity["AwardList"][1]);
    default: return {};
    }
}
