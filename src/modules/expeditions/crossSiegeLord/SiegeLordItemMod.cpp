/*
 * Answers what the player holds of the event's items and how much they would do for a minister.
 * Counts come from the item module through held(), while an item's kind and strength come from its
 * table row. The warehouse tabs build on both, and their red dots are kept in role()["wareRed"].
 * Nothing here spends an item.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordItemMod.h"

#include "enum/ITEMTYPE.h"
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMinisterMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>
#include <cmath>

using namespace siegeLord;
using namespace SIEGE_LORD::SIEGE_LORD_ITEM;

namespace {
bool isHeld(const Value& item) { return item["Count"].integer() > 0; }

// In the longer type the product is exact, so a share just below a half is not rounded up.
double wholePercent(double share) { return double(std::nearbyint(static_cast<long double>(share) * 100)); }
}

Value SiegeLordItemMod::held() const {
    return itemMod().getCrossItemActivityWithType(itemsId(), ITEMTYPE::SIEGE_LORD_ITEM);
}
std::int64_t SiegeLordItemMod::countOf(const Value& itemId) const {
    return findById(held(), "ItemId", itemId)["Count"].integer();
}

std::int64_t SiegeLordItemMod::getCrossSiegeLordVitItemNum(const Value& addType) const {
    const Value kind = addType ? addType : VIT_ITEM;
    const Value items = filter(held(), [&](const Value& item) { return itemRow(item["ItemId"])["AddType"] == kind; });
    // Lists count from 1, so this is the last item of the kind; the counts of several are not
    // added up.
    return items[items.size()]["Count"].integer();
}

Value SiegeLordItemMod::getCrossSiegeLordLimitItem() const {
    const Value items = filter(held(), isHeld);
    sortBy(items, [](const Value& item) { return item["ItemId"].integer(); });
    return items;
}

bool SiegeLordItemMod::getCrossSiegeLordShowLimitTimeItemFlag() const {
    // Coins alone are enough, without an item. `itemLeftFlag` turns the answer off whatever is
    // left.
    return (role()["Coin"].integer() > 0 || getCrossSiegeLordLeftLimitTimeItemFlag()) && !role()["itemLeftFlag"] &&
           isToday(activity()["EndTime"]) &&
           crossSiegeLordMod().getCrossSiegeLordStage().stage == SIEGE_LORD::SIEGE_LORD_STATUS::DAILY_BATTLE;
}

Value SiegeLordItemMod::getItemTypeList(int tab, const char* field) {
    const Value listed = Value::table();
    for (const Value& row : filtered(getCrossTcSiegeLordCfg("TcCrossSiegelordItem"), {{"DisplayType", tab}}).items())
        listed.push(field ? row[field] : row);
    return listed;
}

Value SiegeLordItemMod::getItemTypeTbList(int tab) const {
    const Value ids = getItemTypeList(tab, "ItemId"), items = Value::table();
    // Tabs other than the first start from what is held, so an item with none left does not appear
    // in them.
    if (tab != 1)
        return filter(getCrossSiegeLordLimitItem(), [&](const Value& item) { return containsId(ids, item["ItemId"]); });
    for (const Value& id : ids.items())
        items.push({{"ItemType", ITEMTYPE::SIEGE_LORD_ITEM}, {"ItemId", id}, {"Count", countOf(id)}});
    // Held items come first, then by id: ids 3, 5 and 7 with counts 0, 2 and 1 end up as 5, 7, 3.
    // setWareHouseTabRed relies on this order.
    sortBy(items, [](const Value& item) { return std::pair(!isHeld(item), item["ItemId"].integer()); });
    return items;
}

bool SiegeLordItemMod::setWareHouseTabRed(int tab, std::optional<bool> status) {
    const Value items = getItemTypeTbList(tab);
    // The first item is enough to look at, since held ones lead in each tab. An empty tab writes
    // nothing unless a status is given, so its old dot stays.
    if (status || items.size() > 0) role().make("wareRed").set(tab, status.value_or(isHeld(items[1])));
    return getWareHouseTabRed(tab);
}

bool SiegeLordItemMod::getWareHouseRed() const {
    for (int tab = 1; tab <= tabCount; tab++)
        if (getWareHouseTabRed(tab)) return true;
    return false;
}

std::int64_t SiegeLordItemMod::getMinisterUseMax(
    const Value& ministerId, const Value& itemType, const Value& itemId) const {
    const Value minister = siegeLordMinisterMod().getCrossSiegeLordMinisterData(ministerId), item = itemRow(itemId);
    const double most = minister["MaxHP"].number(), lost = most - minister["HP"].number();
    const double wait = double(revivalOf(minister) - dataMod().getNowTime());
    const Value kind = item["AddType"];
    // How many items would still do some good, as a fraction. With 400 of 1000 health and an
    // AddValue of 250 it is 600 / 250 = 2.4, so 3 items. AddPercent is a share of 1: 0.25 gives
    // 0.6 / 0.25, again 2.4. Other kinds give 0.
    const double useful = kind == HP             ? quotient(lost, item["AddValue"].number())
                          : kind == PERCENT_HP   ? quotient(quotient(lost, most), item["AddPercent"].number())
                          : kind == REFRESH_TIME ? quotient(wait, item["AddValue"].number())
                                                 : 0;
    const std::int64_t stock =
        itemMod().getCrossItemActivityNum({{"ActivityId", itemsId()}, {"ItemType", itemType}, {"ItemId", itemId}});
    // The lower bound matters once the revival time has passed, as the wait is then negative.
    return std::max<std::int64_t>(0, std::min(roundedUp(useful), stock));
}

std::optional<double> SiegeLordItemMod::getRecoverMinisterHp(
    const Value& ministerId, const Value& item, std::int64_t count) const {
    const Value minister = siegeLordMinisterMod().getCrossSiegeLordMinisterData(ministerId),
                row = itemRow(item["ItemId"]);
    if (!minister) return std::nullopt;
    const double most = minister["MaxHP"].number(), value = double(count) * row["AddValue"].number();
    // Caps what is shown at what the minister lacks. At 400 of 1000 health 60 percent are missing:
    // two items of 250 show 50, three show 60 and not 75.
    const double missing = 100 - wholePercent(quotient(minister["HP"].number(), most));
    switch (row["AddType"].integer()) {
    case HP: return std::min(missing, wholePercent(quotient(value, most)));
    case PERCENT_HP: return std::min(missing, wholePercent(double(count) * row["AddPercent"].number()));
    // Here the result is seconds, not percent: a wait of 700 with two items of 300 leaves 100, and
    // it does not go below 0.
    case REFRESH_TIME: return std::max(0.0, double(revivalOf(minister) - roundedUp(value) - dataMod().getNowTime()));
    default: return std::nullopt;
    }
}

bool SiegeLordItemMod::getSpecialItemAttckMinister(const Value& ministerId, const Value& item) const {
    const Value kind = itemRow(item["ItemId"])["AddType"];
    // These three kinds need a minister for whom getSiegeLordMinisterIsAtcFlag is true; for the
    // other kinds he is not asked about.
    return (kind != SLAY_ENEMY && kind != REDUCE__INJURY && kind != MULTI_ATK) ||
           siegeLordMinisterMod().getSiegeLordMinisterIsAtcFlag(ministerId);
}
