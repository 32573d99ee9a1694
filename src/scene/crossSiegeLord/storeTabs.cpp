// The warehouse and the two shops.
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordItemMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMinisterMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordShopMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "scene/crossSiegeLord/conquestTabs.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "tools/column.h"
#include "tools/lists.h"
#include "tools/roundedUp.h"

using namespace page;
using namespace SIEGE_LORD::SIEGE_LORD_ITEM;

namespace conquestPage {
namespace {
// These kinds act on a minister's health or on the time he stays down. They are the ones whose
// effect can be told beforehand by effectOn.
bool isRemedy(const Value& kind) { return kind == HP || kind == PERCENT_HP || kind == REFRESH_TIME; }

Value allMinisters() { return column(siegeLordMinisterMod().getSiegeLordMinisters(), "MinisterId"); }

// Whether the item would do this minister some good.
bool isOfUse(const Value& item, const Value& ministerId) {
    const Value kind = siegeLord::itemRow(item["ItemId"])["AddType"];
    // For an item that is no remedy, the item module alone decides whether it suits the minister.
    if (!isRemedy(kind)) return siegeLordItemMod().getSpecialItemAttckMinister(ministerId, item);
    const bool isDown = siegeLordMinisterMod().getCrossSiegeLordMinisterData(ministerId)["HP"].number() == 0;
    // The comparison pairs the states: a minister who is down takes only REFRESH_TIME, and one who
    // stands takes only the two health kinds. With 0 HP and a HP item it reads true == false, so
    // the item is refused. Even a fitting item needs room for at least one use.
    return isDown == (kind == REFRESH_TIME) &&
           siegeLordItemMod().getMinisterUseMax(ministerId, item["ItemType"], item["ItemId"]) > 0;
}

bool isOfUseToAny(const Value& item) {
    return filter(allMinisters(), [item](const Value& id) { return isOfUse(item, id); }).size() > 0;
}

// What so many restore: health, or the time for which he is still down.
std::string effectOn(const Value& ministerId, const Value& item, std::int64_t count) {
    // No result means that there is nothing to tell, which differs from a result of 0: for
    // REFRESH_TIME, 0 says that he stands again.
    const auto restored = siegeLordItemMod().getRecoverMinisterHp(ministerId, item, count);
    if (!restored) return "";
    if (siegeLord::itemRow(item["ItemId"])["AddType"] != REFRESH_TIME)
        return text("RESTORES", {{"{num}", roundedUp(*restored)}});
    return *restored > 0 ? text("DOWN_FOR", {{"{time}", timeSpan(roundedUp(*restored))}}) : text("STANDS_AGAIN");
}

// Asks in up to two steps, first for the minister and then for the count. Only useWarehouseItem
// gets done, so a player who backs out of either step sends nothing and leaves done uncalled.
void useOnMinister(const Value& item, const Done& done) {
    const auto effectOfOne = [item](const Value& id) { return effectOn(id, item, 1); };
    const bool heals = isRemedy(siegeLord::itemRow(item["ItemId"])["AddType"]);
    Picking picking{.among = allMinisters(), .isOffered = [item](const Value& id) { return isOfUse(item, id); }};
    // Other items restore nothing, so their candidates are listed without a note.
    if (heals) picking.noteOf = effectOfOne;
    pickMinister(std::move(picking), [item, heals, done](const Value& id) {
        const auto use = [=](std::int64_t count) {
            // The team is looked up when the item is used and not when the picker opens, as it
            // belongs to the minister who was chosen.
            const Value teamId = siegeLordMinisterMod().getSiegeLordMinisterInfo(id).second;
            siegeLordItemMod().useWarehouseItem({.itemType = item["ItemType"],
                                                    .itemId = item["ItemId"],
                                                    .itemNum = count,
                                                    .teamId = teamId,
                                                    .ministerId = id},
                done);
        };
        // The limit holds for this minister and this item, so it can only be known after he is
        // picked.
        const std::int64_t most = siegeLordItemMod().getMinisterUseMax(id, item["ItemType"], item["ItemId"]);
        const auto lineOf = [=](std::int64_t count) {
            // The line is rebuilt for each count: the item's name with the amount, and for a
            // remedy also what that many would do for him.
            const std::string line = itemName(item) + ": " + amount(count);
            return heals ? line + " · " + effectOn(id, item, count) : line;
        };
        // With a limit of 5 the player chooses a number. With 1 there is nothing to choose, and
        // one item is used at once.
        if (most > 1) pickCount({lineOf, Icon::item(item), most}, use);
        else use(1);
    });
}

// Acts on the attack team as it is when the row is built: its id is captured here, and without a
// team the refusal keeps the action from running. One item is used at a time, and no minister is
// named. Only an item that dissolves the team asks for consent first.
Action useOnTeam(const Value& item, bool dissolves) {
    const Value team = siegeLordTeamMod().getSiegeLordAtkTeamsData();
    const auto use = [item, teamId = team["TeamId"]](Done done) {
        siegeLordItemMod().useWarehouseItem({item["ItemType"], item["ItemId"], 1, teamId}, done);
    };
    return {.label = text("USE"),
        .run = use,
        .refusal = team ? "" : text("NO_ATTACK_TEAM"),
        .question = dissolves ? text("DISSOLVE_ASK") : ""};
}

// The kind of the item decides who it is used on: the vitality counter, the attack team or one
// minister. An item of a kind not named here is still listed, but has no button.
Row itemRow(const Value& item) {
    const Value row = siegeLord::itemRow(item["ItemId"]), kind = row["AddType"];
    Row shown{.icon = Icon::item(item), .title = itemName(item), .detail = row["EffectDesc"].text()};
    if (kind == VIT_ITEM) shown.actions = {{text("USE"), useVitalityItems}};
    else if (kind == ATTACK_ITEM || kind == DISSOLVE_ITEM) shown.actions = {useOnTeam(item, kind == DISSOLVE_ITEM)};
    else if (isRemedy(kind) || kind == SLAY_ENEMY || kind == REDUCE__INJURY || kind == MULTI_ATK)
        shown.actions = {{.label = text("USE"),
            .run = [item](const Done& done) { useOnMinister(item, done); },
            .refusal = isOfUseToAny(item) ? "" : text("NOBODY_NEEDS")}};
    return shown;
}

void showWarehouse(Sheet& sheet) {
    showVitality(sheet);
    sheet.whenEmpty(text("NO_ITEMS"));
    sheet.rows(siegeLordItemMod().getCrossSiegeLordLimitItem(), itemRow);
}

// Without a price a row would be offered as free.
Value priced(const Value& rows) {
    return filter(rows, [](const Value& row) { return bool(row["CostNum"]); });
}

Goods siegeGoods(const Value& row) {
    using Bought = SiegeLordShopMod::Bought;
    // Gold has a price form of its own. A price that is not in gold is a plain number, which
    // showShop counts in the coins it is given as currency.
    const bool isForGold = row["BuyType"] == SiegeLordShopMod::paidInGold;
    Goods goods{.awards = row["AwardList"], .price = isForGold ? goldPrice(row["CostNum"]) : row["CostNum"]};
    // Without a positive limit, left stays unset. LimitType 1 counts what was bought today, other
    // types count all that was bought. With a limit of 5 and 3 bought, 2 are left; with 6 bought
    // the result is 0 and not -1.
    if (const std::int64_t limit = row["BuyLimit"].integer(); limit > 0)
        goods.left = std::max<std::int64_t>(
            0, limit - siegeLordShopMod().getSiegeShopBuyStat(SiegeLordShopMod::Shelf::goods, row["ShopId"],
                           row["LimitType"] == 1 ? Bought::today : Bought::inAll));
    return goods;
}

void showSiegeShop(Sheet& sheet) {
    const auto buy = [](const Value& row, std::int64_t count, const Done& done) {
        siegeLordShopMod().changeItemShop(row, count, done);
    };
    // The coins passed as held must be of the same currency as the prices in siegeGoods, or the
    // shop would offer what cannot be paid.
    showShop(sheet, {.rows = priced(siegeLordShopMod().getSiegeShopCfg()["ShopList"]),
                        .goodsOf = siegeGoods,
                        .buy = buy,
                        .currency = text("COINS"),
                        .held = own()["Coin"].integer()});
    showPacks(sheet);
}

// Here the shop module works out the remaining count itself, and the player's PersonScore goes
// along because these goods can depend on it.
Goods exchangeGoods(const Value& row) {
    return goodsForScore(
        row, siegeLordShopMod().getCrossSiegeLordShopItemLeftLimitCount(row["ShopId"]), own()["PersonScore"]);
}

void showExchange(Sheet& sheet) {
    // The rows come in groups, while showShop takes one list, so they are flattened before those
    // without a price are dropped.
    showShop(sheet, {.rows = priced(flattened(siegeLordShopMod().getSortCrossSiegeLordShopCfg())),
                        .goodsOf = exchangeGoods,
                        .buy = [](const Value& row, std::int64_t count,
                                   Done done) { siegeLordShopMod().buyShopItem(row["ShopId"], count, done); },
                        .currency = text("COUPONS"),
                        .held = own()["CommonCoin"].integer()});
}
}

// The number of potions held is the upper bound of the choice, and the chosen count goes on with
// done unchanged.
void useVitalityItems(const Done& done) {
    pickCount({text("POTIONS"), Icon::picture("mark_potion"), siegeLordItemMod().getCrossSiegeLordVitItemNum(),
                  text("RESTORE_VITALITY")},
        [done](std::int64_t count) { siegeLordItemMod().getUseItemRecoverVit(count, done); });
}

Tab warehouseTab() {
    const auto seen = [](const Value&) {
        // All tabs of the module are shown here as one list, so seeing it clears the dot of each.
        // This waits for the reply of the fetch.
        for (int tab = 1; tab <= SiegeLordItemMod::tabCount; tab++) siegeLordItemMod().setWareHouseTabRed(tab, false);
    };
    // Teams are fetched although items are shown, because the buttons depend on the ministers and
    // on the attack team.
    return {.label = text("WAREHOUSE"),
        .show = showWarehouse,
        .fetch = [seen](const Done& done) { siegeLordTeamMod().getSiegeLordAllTeamData(done.after(seen)); },
        .hasDot = [] { return isRed("WareHouse"); },
        .locked = actionLock};
}

Tab shopTab() {
    // The packs below the goods belong to this tab too, so a new gift lights its dot just as
    // plenty of coins does.
    return {.label = common("SHOP"),
        .show = showSiegeShop,
        .fetch = [](Done done) { siegeLordShopMod().enterShopScene(done); },
        .hasDot = [] { return crossSiegeLordMod().getPlentyCoinRed() || hasNewGift(); },
        .locked = actionLock};
}

Action exchangeButton() {
    // This shop is loaded by enterShop and the one for coins by enterShopScene; the two requests
    // are not interchangeable.
    return boxButton(
        text("EXCHANGE"), {.show = showExchange, .fetch = [](Done done) { siegeLordShopMod().enterShop(done); }});
}
}
