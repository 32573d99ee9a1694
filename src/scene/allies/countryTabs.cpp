/*
 * Builds two of the citizens' tabs: one in which resources or an item are donated to the country,
 * and a shop in which the contribution earned is spent. A donation goes from its row past
 * obstacleTo, and for the item through a choice of number, to askAlliesBuild. Both tabs read the
 * contribution and the country's level from alliesMod, so the shop's replies have to be stored
 * there before it is drawn again.
 */
#include "modules/player/item/ItemMod.h"
#include "modules/social/allies/AlliesBuildMod.h"
#include "modules/social/allies/AlliesCampaignMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "modules/social/allies/AlliesShopMod.h"
#include "scene/allies/alliesTabs.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"

using namespace page;

namespace alliesTabs {
namespace {
AlliesBuildMod& build() { return alliesBuildMod(); }
std::int64_t contribution() { return alliesMod().getAlliesRoleData()["CountryDonate"].integer(); }

// One resource is given a day, up to a limit. The item knows none.
std::string obstacleTo(int type, const Value& cost) {
    // On a day without a donation the type itself stands in, so it can't clash with itself. Once
    // one resource has been given, the others are refused. Having given the item rules out no
    // resource, and the item is refused only when there is too little of it.
    const int today = build().getRoleBuildData().type.value_or(type);
    if (type != AlliesBuildMod::item && today != AlliesBuildMod::item && today != type) return text("ONE_RESOURCE");
    if (type != AlliesBuildMod::item && build().getRoleTodayBuildLimit()) return text("BUILT_ENOUGH");
    return build().checkBuildItemEnough(type).isEnough ? "" : common("LACK", {{"{name}", itemName(cost)}});
}

// Of the item as many can be given at once as the player likes.
void donate(int type, const Value& cost, const Done& done) {
    const auto give = [=](std::int64_t times) { build().askAlliesBuild(type, false, times, done); };
    // At least 1, so that a cost of zero can't break the division below. With 60 held and a price
    // of 20, up to 3 donations can be chosen, and choosing 2 shows 40 of the item.
    const std::int64_t price = std::max<std::int64_t>(cost[3].integer(), 1);
    if (type != AlliesBuildMod::item) return give(1);
    const auto given = [price, name = Counted(itemName(cost))](std::int64_t times) { return name(times * price); };
    pickCount({.counted = given,
                  .icon = Icon::item(cost[1], cost[2]),
                  .most = itemMod().getItemNum(cost[1], cost[2]) / price},
        give);
}

Row buildRow(int type) {
    const Value cost = build().getBuildCost(type);
    const AlliesBuildMod::Gain gain = build().getRoleBuildGetInfo(type);
    // In the neutral country a donation brings no experience, so 0 is shown whatever the gain
    // says.
    const Value experience = alliesMod().isInNeutralCountry() ? 0 : gain.experience;
    return {.icon = Icon::item(cost[1], cost[2]),
        .title = itemName(cost),
        .detail = text("BUILD_GAINS", {{"{exp}", amount(experience)}, {"{num}", amount(gain.donation)}}),
        .actions = {{.label = text("DONATE"),
            .run = [=](const Done& done) { donate(type, cost, done); },
            .refusal = obstacleTo(type, cost),
            .question = build().checkBuildItemEnough(type).isHeavy ? text("ASK_HEAVY") : "",
            .cost = cost}}};
}

void showBuilding(Sheet& sheet) {
    const Value country = alliesMod().getAlliesCountryData();
    sheet.status(text("CONTRIBUTION"), amount(contribution()));
    // Without a limit there is nothing to measure the day's donations against, and the line is
    // left out.
    if (const Value most = build().getAuthCfg()["NormalBuildLimit"])
        sheet.status(text("BUILT_TODAY"), amount(build().getRoleBuildData().count) + "/" + amount(most));
    sheet.row({.icon = Icon::picture("glyph_alliance"),
        .title = alliesCampaignMod().getMyCountryName(),
        .progress = {country["CountryExp"].integer(), build().getAuthUpLevelExp()},
        .detail = alliesMod().getAlliesInnerMsg(),
        .note = common("LEVEL", {{"{num}", amount(country["CountryLv"])}})});
    // Counts through the enumerators, so soldiers and item must stay the two ends of an unbroken
    // range. A type without a cost gets no row.
    for (int type = AlliesBuildMod::soldiers; type <= AlliesBuildMod::item; type++)
        if (build().getBuildCost(type)) sheet.row(buildRow(type));
}

Goods goodsOf(const Value& row) {
    // Goods above the country's level stay in the list and name the level they need. At level 3,
    // goods of level 3 can be bought and those of level 4 are locked.
    const bool isReached = row["AlliesLv"].integer() <= alliesMod().getAlliesCountryData()["CountryLv"].integer();
    return {.awards = row["ItemList"],
        .price = row["Cost"],
        .locked = isReached ? "" : text("NEEDS_LEVEL", {{"{num}", row["AlliesLv"]}})};
}

// Takes the reply both to a purchase and to the shop's fetch. Without it contribution() would go
// on showing what the player held before.
void takeRole(const Value& role) { alliesMod().updateAlliesRoleData(role); }

void showGoods(Sheet& sheet) {
    const auto buy = [](const Value& row, std::int64_t count, const Done& done) {
        alliesShopMod().alliesExchangeItemInShop(row, count, done.after(takeRole));
    };
    showShop(sheet, {.rows = alliesShopMod().getShopShowItemFirAlliesLv(),
                        .goodsOf = goodsOf,
                        .buy = buy,
                        .currency = text("CONTRIBUTION"),
                        .held = contribution()});
}
}

Tab building() {
    return {text("BUILD"), showBuilding, [](Done done) { build().askAlliesBuildSceneData(done); },
        [] { return alliesMod().getAlliesAutoChooseFlag("allies_build_red"); }};
}

Tab shop() {
    return {
        common("SHOP"), showGoods, [](const Done& done) { alliesShopMod().getAlliesShopData(done.after(takeRole)); }};
}
}
