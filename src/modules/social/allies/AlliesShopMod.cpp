/*
 * Fetches the shop's rows, buys from them and picks the row to show for each of the goods at the
 * country's present level. The rows stay until a reply brings a new list or `clean` drops them,
 * which also happens when the allies' data are fetched anew.
 */
#include "modules/social/allies/AlliesShopMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/social/allies/AlliesMod.h"

#include <map>

namespace {
using RowsByLevel = std::map<std::int64_t, Value>;

// Goods are shown one level before they are first sold, and through a gap of one level between their rows.
Value shownRow(const RowsByLevel& rows, std::int64_t level) {
    // `rows` must not be empty. With rows for levels 3, 4 and 6, level 2 shows row 3, level 5
    // shows row 4, and levels 1 and 7 show nothing.
    if (rows.contains(level)) return rows.at(level);
    const std::int64_t lowest = rows.begin()->first, highest = rows.rbegin()->first;
    if (level + 1 == lowest) return rows.at(lowest);
    return level < highest && rows.contains(level - 1) ? rows.at(level - 1) : Value();
}
}

void AlliesShopMod::getAlliesShopData(Reply done) {
    ask(18750, {}, [=, this](const Value& reply) {
        if (const Value sent = reply["AlliesShopCfgList"]) rows = sent;
        done(reply["AlliesRoleDict"]);
    });
}

void AlliesShopMod::alliesExchangeItemInShop(const Value& row, std::int64_t count, Reply done) {
    const Value fields = {{"ItemList", row["ItemList"].json()}, {"ShopId", row["ShopId"]}, {"Count", count}};
    ask(18751, fields, [=](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        done(reply["AlliesRoleDict"]);
    });
}

Value AlliesShopMod::getShopShowItemFirAlliesLv() const {
    if (rows.size() == 0) return {};
    std::map<std::int64_t, RowsByLevel> goods;
    // If two rows share the goods and the level, `emplace` keeps the first.
    for (const Value& row : rows.items()) goods[row["ShopId"].integer()].emplace(row["AlliesLv"].integer(), row);
    const Value shown = Value::table();
    for (const auto& [shopId, byLevel] : goods)
        if (const Value row = shownRow(byLevel, alliesMod().getAlliesCountryData()["CountryLv"].integer()))
            shown.push(row);
    return shown;
}
