/*
 * Runs the costume shop: loads a shop's goods, arranges them for display and handles purchases.
 * open asks the server unless it has a record that is still current. arrange then completes the
 * reply through a Shelf that sorts goods into ordinary and privileged ones, and nextChange works
 * out until when the result holds. Once that moment has passed, the next open loads the shop
 * again. leaveShop drops the records together with the rankings.
 */
#include "modules/family/lingSmokePavilion/CostumeShopMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/lingSmokePavilion/CostumeRankMod.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/family/lingSmokePavilion/costumes.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/StageWindow.h"
#include "runtime/Switches.h"
#include "tools/time.h"
#include "value/lists.h"

#include <utility>

namespace {
// A RefreshTime with exactly this text makes openingOf take the opening from the reply instead of
// from the environment's settings.
constexpr const char* neverRefreshed = "2000-01-01 00:00:00";

// A missing date is not ahead, and neither is the present second.
bool isAhead(const Value& date) { return date && dateToSec(date) > dataMod().getNowTime(); }

Value openingOf(const Value& reply) {
    if (reply["CostumeShop"]["RefreshTime"] == neverRefreshed) return reply["CommonEndTime"];
    const Value ofLanguage = dataMod().getEnvCfg("CostumeShopStartTimeDict")[switches().LANGUAGE];
    // The start time for the player's language comes before the general one.
    return ofLanguage ? ofLanguage : dataMod().getEnvCfg("CostumeShopStartTime");
}

// The goods as they are shown. Entries name their item as a list that begins with its type and id.
class Shelf {
public:
    Shelf() {
        // Indexed by costume id, so that add can tell at once whether a costume may be shown.
        for (Value row : lingSmokePavilionMod().getCanShowTcCostume().items()) visible.set(row["CostumeId"], row);
    }

    // Goods that belong to no costume count as the first one's.
    void add(const Value& entry, bool isPrivilege, const Value& fields) const {
        const Value unlocks = lingSmokePavilionMod().getTcItemUnlockedCostume({}, entry[2])["CostumeId"];
        // An entry whose costume is not on show is left out. Goods without a costume are tied to
        // costume 1, so they vanish too if that one is not visible.
        const Value costume = visible[unlocks ? unlocks : Value(1)];
        if (!costume) return;
        const bool isCostume = entry[1] == int(ITEMTYPE::COSTUME_ITEM);
        // The places order the joined list: privileged goods other than costumes are 1, privileged
        // costumes 2, ordinary costumes 3 and other ordinary goods 4.
        const int place = isPrivilege ? (isCostume ? 2 : 1) : (isCostume ? 3 : 4);
        const Value goods = {{"ItemType", entry[1]}, {"ItemId", entry[2]}, {"SortId", costume["SortId"].integer(1)},
            {"sortIndex", place}};
        goods.merge(fields);
        (isPrivilege ? privileges : ordinary).push(goods);
    }

    const Value ordinary = Value::table(), privileges = Value::table();

private:
    const Value visible = Value::table();
};

void sortGoods(const Value& goods) {
    // Place comes first and SortId decides within it, so a good at place 1 with SortId 50 stands
    // before one at place 2 with SortId 3.
    sortBy(goods, [](const Value& one) { return std::pair(one["sortIndex"].integer(), one["SortId"].integer()); });
}

void addListed(const Shelf& shelf, const Value& entries) {
    // Listed entries hold type, id, limit and number bought, in this order.
    for (Value entry : entries.items()) shelf.add(entry, false, {{"BuyCountLimit", entry[3]}, {"BuyCount", entry[4]}});
}

void addPool(const Shelf& shelf, const Value& pool, const Value& entries) {
    for (Value entry : pool.items()) {
        // The pool decides which goods there are, and the server's list only adds what was bought.
        // Goods that the server does not list count as bought 0 times; if it lists them without a
        // number, the pool's fourth entry is used.
        Value bought = 0;
        for (Value known : entries.items())
            if (known[1] == entry[1] && known[2] == entry[2]) bought = known[4] ? known[4] : entry[4];
        shelf.add(entry, false, {{"BuyCountLimit", entry[3]}, {"BuyCount", bought}});
    }
}

void addPrivileges(const Shelf& shelf, const Value& entries, const Value& offers) {
    for (Value entry : entries.items())
        for (Value offer : offers.items()) {
            const Value item = offer["CostumeItem"];
            if (item[1] != entry[1] || item[2] != entry[2]) continue;
            // Privileged entries carry the number bought in third place, where ordinary ones have
            // their limit.
            if (isOnSale(offer)) shelf.add(entry, true, {{"BuyCount", entry[3]}, {"PrivilegeData", offer}});
            // It leaves the loop even if that offer is not on sale, so a later offer for the same
            // item is not tried.
            break;    // only the first offer of an item counts
        }
}

// Completes the server's record with the goods as they are shown. Without a pool the goods are those that it lists.
void arrange(const Value& reply, const Value& pool) {
    const Value shop = reply["CostumeShop"], opening = openingOf(reply);
    if (isAhead(opening))
        return reply.merge({{"CommonEndTime", opening}, {"costumeListData", Value::table()}, {"isNotOpen", true},
            {"haveOrdinary", true}});
    // From here on CommonEndTime means the next refresh if one is ahead. This must come before the
    // check below and before nextChange, since both read it.
    if (isAhead(shop["RefreshTime"])) reply.set("CommonEndTime", shop["RefreshTime"]);

    const Shelf shelf;
    // An empty pool is still a pool and yields no ordinary goods. Without a pool, the server's
    // goods are shown as long as CommonEndTime is ahead.
    if (pool ? pool.size() > 0 : isAhead(reply["CommonEndTime"])) {
        reply.set("haveOrdinary", true);
        if (pool) addPool(shelf, pool, shop["CostumeList"]);
        else addListed(shelf, shop["CostumeList"]);
    }
    addPrivileges(shelf, shop["SpecialCostumeList"], reply["InSalePrivilege"]);

    // Joined before sorting, so each of the lists is put in order on its own.
    const Value all = joined({shelf.privileges, shelf.ordinary});
    for (const Value& goods : {all, shelf.ordinary, shelf.privileges}) sortGoods(goods);
    reply.set("costumeListData", all);
    if (pool) reply.merge({{"ordinaryCostumeListData", shelf.ordinary}, {"specialCostumeListData", shelf.privileges}});
}

// When new ordinary goods come, or an offer begins or ends. None if nothing is ahead.
Value nextChange(const Value& reply) {
    Value next;
    const auto consider = [&](const Value& moment) {
        // Keeps the earliest moment still to come. If it is 100 now, with a refresh at 300 and an
        // offer from 50 to 200, the result is 200.
        if (isAhead(moment) && (!next || dateToSec(moment) < dateToSec(next))) next = moment;
    };
    consider(reply["CommonEndTime"]);
    for (const Value& offer : reply["InSalePrivilege"].items())
        for (const char* moment : {"StartTime", "EndTime"}) consider(offer[moment]);
    return next;
}
}

void CostumeShopMod::open(int shopKind, bool fromPool, const Reply& done) {
    const Value known = login.shops[shopKind], renewal = login.renewals[shopKind];
    // A shop without a renewal time stays valid until the records are dropped. Otherwise it is
    // reused only while that time is ahead.
    if (known && (!renewal || isAhead(renewal))) return done(known);
    send(17201, {{"CostumeType", shopKind}}, [=, this](const Value& reply) {
        // The label is added once and not again for the next shop, until leaveShop clears it with
        // the rest.
        if (!login.news) login.news = pushMod().addPushLabel("COSTUME_SHOP");
        lingSmokePavilionMod().noteShopOpened();
        // Arranging comes before storing and before nextChange, which needs the CommonEndTime that
        // arrange may have replaced.
        arrange(reply, fromPool ? getCostumeShopCfg(shopKind) : Value());
        login.shops.set(shopKind, reply);
        login.renewals.set(shopKind, nextChange(reply));
        done(reply);
    });
}

int CostumeShopMod::countDueRenewals() const {
    int due = 0;
    // A moment that is no longer ahead marks a shop that open would load anew.
    for (const Value& moment : login.renewals.items()) due += !isAhead(moment);
    return due;
}

void CostumeShopMod::leaveShop() {
    login = {};
    costumeRankMod().forget();
}

Value CostumeShopMod::getCostumeShopCfg(int shopKind) const {
    const Value rows = filtered(dataMod().getTcData("TcCostumePool"), {{"AppId", roleMod().getAppidRetailId().appId}});
    const auto pools = [&](int type) { return filtered(rows, {{"PoolType", type}}); };
    // Lists count from 1, so the entry at the list's size is the last one. Ministers take the
    // first row of their pool type instead, and consorts join the last rows of types 2 and 3.
    const auto last = [](const Value& some) { return tableOr(some[some.size()]["CostumeList"]); };
    if (shopKind == ministers) return tableOr(pools(1)[1]["CostumeList"]);
    return shopKind == consorts ? joined({last(pools(2)), last(pools(3))}) : Value::table();
}

Value CostumeShopMod::getCostumeShopIdList(int shopKind) const {
    Value ids = Value::table();
    // Type and id are joined into one key: type 7 with id 1201 becomes 7_1201.
    for (Value entry : getCostumeShopCfg(shopKind).items()) ids.push(entry[1].text() + "_" + entry[2].text());
    return ids;
}

int CostumeShopMod::getGoodsIndex(const Value& goodsList, const Value& goods) {
    int position = 0;
    for (Value one : goodsList.items()) {
        ++position;
        const Value a = one["PrivilegeData"], b = goods["PrivilegeData"];
        // The same item can stand in the list both as a privilege and as an ordinary good, so type
        // and id alone don't settle it. Both must have a privilege or both lack one, and the
        // PrivilegeId must agree.
        if (one["ItemType"] == goods["ItemType"] && one["ItemId"] == goods["ItemId"] && bool(a) == bool(b) &&
            a["PrivilegeId"] == b["PrivilegeId"])
            return position;
    }
    // Goods that are not found give the first position, so the result does not tell whether there
    // was a match.
    return 1;
}

bool CostumeShopMod::isOfUse(const Value& itemType, const Value& itemId) {
    const LingSmokePavilionMod& pavilion = lingSmokePavilionMod();
    const Value id = pavilion.getTcItemUnlockedCostume({}, itemId)["CostumeId"], top = pavilion.getCostumeMaxData(id);
    // Items other than costumes, and costumes without a known top level, count as useful without
    // further checks.
    if (itemType != ITEMTYPE::COSTUME_ITEM || !top) return true;
    const int type = pavilion.getTcCostume(id)["CostumeType"].within(ofMinister, ofMan);
    const std::int64_t level = pavilion.getRoleCostumeData(type, id)["CostumeLv"].integer();
    // At the top level another copy can raise nothing.
    if (level >= top.integer()) return false;
    std::int64_t needed = 0;
    for (const Value& step : filtered(dataMod().getTcData("TcCostumeLv"), {{"CostumeId", id}}).items()) {
        const Value cost = step["Consume"];
        if (step["CostumeLv"].integer() <= level) continue;
        if (cost[1] != itemType || !isSameId(cost[2], itemId)) return true;    // it is raised by something else
        // Adds up the cost of the levels still to come. At level 1, with 20 for level 2 and 30 for
        // level 3, 50 are needed: a player holding 49 still has use for the item, one holding 50
        // has not.
        needed += cost[3].integer();
    }
    return itemMod().getItemNum(itemType, itemId) < needed;
}

void CostumeShopMod::getCostumeUnlockedItem(
    int costumeType, const Value& itemType, const Value& itemId, const Value& isPrivilege, Reply done) {
    // The shop knows one kind for consorts, so a man's costume is bought under the same kind as a
    // woman's.
    const int shopKind = costumeType == ofMan ? int(consorts) : costumeType;
    const auto bought = [=](const Value& reply) {
        itemMod().takeLeft(reply["RemainItem"]);
        const Value awards = reply["AwardList"];
        // The awards can be a single item, either with named fields or as a plain list that begins
        // with a value. Such an item is wrapped, so that receive gets a list of items in both
        // cases.
        const bool isOne = awards["ItemType"] || (awards[1] && !awards[1].isTable());
        itemMod().receive(isOne ? Value::list({awards}) : awards);
        eventManager().dispatchEvent("update_icon_num");
        done(reply);
    };
    send(17202, {{"CostumeType", shopKind}, {"ItemType", itemType}, {"ItemId", itemId}, {"IsPrivilege", isPrivilege}},
        bought);
}
