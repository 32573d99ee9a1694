/*
 * Searches awards for an item that recruits a star minister, a star consort or a dragon emperor.
 * Packs are opened first, then each award is passed to one of two tests, which turn a material
 * into its whole item and ask the minister, consort or dragon emperor module whom it recruits. The
 * list functions differ only in the test they hand over and in whether they keep the first hit or
 * all. For a ranking the same search runs over its award lists, tier by tier.
 */
#include "modules/activities/activity/awardHeads.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/unpacked.h"
#include "value/lists.h"

namespace {
using Head = std::optional<AwardHead>;
constexpr int dragonEmperor = 3;    // the type of a minister

// The item that recruits: a material counts as what it is composed into. None for all other awards.
Value recruitItemOf(const Value& award, int wholeType, int materialType) {
    if (award["ItemType"] == materialType) return itemMod().getQualityItem(materialType, award["ItemId"]);
    return award["ItemType"] == wholeType ? award : Value();
}

Head starOf(const Value& award) {
    const Value item = recruitItemOf(award, ITEMTYPE::SPECIAL_ITEM, ITEMTYPE::MATERIAL_ITEM);
    if (!item) return {};
    // The first list of this setting names the star ministers, the second the star consorts. A
    // character outside them gives no head, even if the item recruits one.
    const Value type = item["ItemType"], id = item["ItemId"], stars = cfgManager()["envset"]["STAR_MINISTER_ACTIVITY"];
    if (const Value minister = ministerCfgMod().getMinisterIdWithRecruitItem(type, id); containsId(stars[1], minister))
        return AwardHead{.id = minister, .itemId = id, .isMinister = true};
    if (const Value consort = haremMod().getConcubineIdWithRecruitByItem(type, id); containsId(stars[2], consort))
        return AwardHead{.id = consort, .itemId = id};
    return {};
}

Head dragonOf(const Value& award) {
    const Value item = recruitItemOf(award, ITEMTYPE::DRAGON_EMPEROR, ITEMTYPE::DRAGON_EMPEROR_MATERIAL);
    if (!item) return {};
    const Value minister = dragonEmperorMod().getMinisterIdWithItem(item["ItemType"], item["ItemId"]);
    if (!minister || ministerCfgMod().getMinisterType(minister) != dragonEmperor) return {};
    // The item id is that of the award itself, so a material keeps its own id here, whereas a
    // star's head carries the id of the composed item.
    return AwardHead{.id = minister, .itemId = award["ItemId"], .isDragon = true};
}

std::vector<AwardHead> headsIn(const Value& awards, Head (*headOf)(const Value& award)) {
    const Value contents = unpacked(awards,
        {ITEMTYPE::CHOOSE_PACKAGE, ITEMTYPE::M_CHOOSE_N_COLLECTION_BOX, ITEMTYPE::RANDOM_OR_ALL_COLLECTION_BOX});
    std::vector<AwardHead> heads;
    for (Value award : contents.items())
        if (const Head head = headOf(award)) heads.push_back(*head);
    return heads;
}

Head first(const std::vector<AwardHead>& heads) { return heads.empty() ? Head() : heads.front(); }

// The order of the sources outweighs the tier: a head in tier 3 of the personal AwardList is taken
// before one in tier 1 of the alliance's. Within a source the lowest tier wins.
std::optional<RankingHead> bestHead(const Value& personal, const Value& alliance, Head (*search)(const Value& awards)) {
    struct Source {
        bool isOfAlliance;
        const char* awards;
    };
    static constexpr Source preferred[] = {{false, "AwardList"}, {false, "ExtraAwardList"}, {true, "AwardList"},
        {true, "AlliancePAwardList"}, {true, "ExtraAwardList"}};
    for (const auto& [isOfAlliance, awards] : preferred) {
        const Value& ranking = isOfAlliance ? alliance : personal;
        // Tiers count from 1, and the rows of Range say how many there are, not the length of the
        // award list.
        for (int tier = 1; tier <= ranking["Range"].size(); ++tier)
            if (const Head head = search(ranking[awards][tier])) return RankingHead{*head, tier, isOfAlliance};
    }
    return {};
}
}

Head getStarMinisterIdList(const Value& awards) { return first(headsIn(awards, starOf)); }

Head getDragonMinisterIdList(const Value& awards) { return first(dragonEmperorsIn(awards)); }

std::vector<AwardHead> dragonEmperorsIn(const Value& awards) { return headsIn(awards, dragonOf); }

std::optional<RankingHead> headOfRanking(const Value& personal, const Value& alliance) {
    // A dragon emperor anywhere in the ranking goes before all stars, even one in the first tier
    // of the first source.
    if (auto dragon = bestHead(personal, alliance, getDragonMinisterIdList)) return dragon;
    return bestHead(personal, alliance, getStarMinisterIdList);
}
