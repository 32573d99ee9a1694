/*
 * Keeps the state of the festival shop: the activity itself in `login`, and the lists and shared
 * stock of the role in `kept`. A sync or the login data brings the activity through
 * `setCrossFestivalShopActivity`, then `enterShopActivity` fills products, purchases and tasks,
 * which the getters read. Purchases and claimed awards patch those lists from their replies, so
 * that screens need no reload. After a change, events tell the screens to read again.
 */
#include "modules/store/shopActivity/ShopActivityMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"

using syncReply::tell;

namespace {
void tellOfTasks() { tell({"ui_update_shop_activity_btn_point", "shop_activity_active_award_red"}); }
}

// The reset has to come first, because the call after it fills the same `login`.
void ShopActivityMod::init() {
    login = {};
    setCrossFestivalShopActivity(dataMod().getRoleData("CrossFestivalShopActivity"));
}

void ShopActivityMod::setCrossFestivalShopActivity(const Value& block) {
    login.activity = tableOr(block["ActivityData"]);
    // Requests send this ID, which has a fallback where the activity has none; `eventId` reads the
    // activity itself and gives none then.
    login.activityId = firstOf({login.activity["ActivityId"], "00000000"});
    login.isAwardRed = bool(block["AwardRed"]);
    // Comes after the assignment above, because `eventId` reads `login.activity`.
    noteEvent(eventId());
}

// The very second of `EndTime` already counts as ended.
bool ShopActivityMod::ifActivityEnd() const { return dateToSec(getEndTime()) <= dataMod().getNowTime(); }

bool ShopActivityMod::getIfLastDay() const { return isToday(getEndTime()); }

void ShopActivityMod::enterShopActivity(const Value& productType, Reply done, bool noRequest) {
    if (noRequest) return done({});
    send(18401, {{"ProductType", productType}, {"ActivityId", login.activityId}}, [=, this](const Value& reply) {
        if (reply["ActivityData"]) login.activity = reply["ActivityData"];
        // The lists keep the names they have in the reply, and the getters in the header look them
        // up by these names.
        kept->lists.merge(picked(reply, {"ProductData", "RoleBuyData", "HistoryData", "TaskData", "TaskCfg"}));
        // Stock is held by product type, so opening one type leaves the counts of the others
        // alone. Unlike in `takePurchase`, a reply without counts empties those of this type.
        kept->stock.set(productType.text(), reply["SnapUpProductRemaining"]);
        tellOfTasks();
        done(reply);
    });
}

Value ShopActivityMod::getProductData(const Value& productId) const {
    return findById(getProductData(), "ProductId", productId);
}

Value ShopActivityMod::getRoleBuyData(const Value& productId) const {
    return tableOr(findById(getRoleBuyData(), "ProductId", productId));
}

// A voucher frame counts as owned once the player holds the item it is exchanged for. A costume
// counts as owned at its top level: with a top of 5, level 4 still gives false and level 5 gives
// true. Other item types give false.
bool ShopActivityMod::tellIfHas(const Value& itemType, const Value& itemId) {
    if (itemType == ITEMTYPE::VOUCHER_FRAME) {
        const Value voucher = itemMod().getItemCfg(itemType, itemId);
        return itemMod().getItemNum(voucher["ExchangeItemType"], voucher["ExchangeItemId"]) > 0;
    }
    if (itemType != ITEMTYPE::COSTUME_ITEM) return false;
    const LingSmokePavilionMod& pavilion = lingSmokePavilionMod();
    // The item may be one that unlocks a costume under another ID; if no such row is found, the
    // item's own ID is taken as the costume's.
    const Value unlocks = pavilion.getTcItemUnlockedCostume({}, itemId)["CostumeId"];
    const Value costume = pavilion.getTcCostume(unlocks ? unlocks : itemId),
                top = pavilion.getCostumeMaxData(costume["CostumeId"]);
    const Value owned = pavilion.getRoleCostumeData(int(costume["CostumeType"].integer()), costume["CostumeId"]);
    // Without a known top level the costume is treated as not owned, so it stays among the wanted
    // goods.
    return top && top.integer() <= owned["CostumeLv"].integer();
}

void ShopActivityMod::sortItemGroup(const Value& wrapped) const {
    enum Group { wanted, owned, soldOut };
    // The keys are compared from left to right, and false sorts before true. Within a group,
    // shared-stock products come first, then discounted ones, then the dearer ones, and `OrderId`
    // settles ties.
    sortBy(wrapped, [this](const Value& entry) {
        const Value product = entry["itemData"];
        const bool isSnapUp = product["IsSnapUp"] == 1;
        // An empty stock alone is not enough: while a refill is still to come, the product keeps
        // its place.
        const bool isGone = isSnapUp && getSnapUpProductRemaining(product["ProductType"], product["ProductId"]) <= 0 &&
                            !getNextRefreshTime(product["RefreshTime"]);
        Group group = tellIfHas(product["ItemType"], product["ItemId"]) ? owned : wanted;
        // Overrides `owned`, so a used-up limit, such as 3 bought of 3, moves even an owned
        // product to the end.
        if (isGone || product["BuyLimit"].integer() <= product["BuyTimes"].integer()) group = soldOut;
        return std::tuple(group, !isSnapUp, product["Discount"].number(1) >= 1, -product["Price"][2].number(),
            product["OrderId"].integer());
    });
}

// On success `done` gets the reply after the kept data is updated. On a refusal `done` does not
// run: the player sees the `Info` text, and `refreshed` runs if the stock had changed.
void ShopActivityMod::buyItem(const Purchase& purchase, Reply done, Callback<> refreshed) {
    constexpr int stockIsEmpty = 1;
    const auto answered = [=, this](const Value& reply) {
        if (reply["Stat"] == 0) {
            takePurchase(purchase.productType, reply);
            return done(reply);
        }
        if (reply["Refresh"] == stockIsEmpty) {
            // The reply already says that nothing is left, so the count is set to 0 here without
            // another request.
            setSnapUpProductRemaining(purchase.productType, purchase.productId, 0);
            refreshed();
        } else if (reply["Refresh"]) {
            // Any other stock change has unknown counts, so the product type is loaded again and
            // `refreshed` waits for that.
            enterShopActivity(purchase.productType, [=](const Value&) { refreshed(); });
        }
        toast(reply["Info"].text());
    };
    // `answered` reads `Stat` itself, since a refusal has to correct the stock as well.
    netProtocol().action(18402,
        {{"BuyTimes", purchase.buyTimes}, {"Count", purchase.count}, {"ProductId", purchase.productId},
            {"ActivityId", login.activityId}},
        life.whileAlive(answersOfSameEvent(*this, answered, {})));
}

void ShopActivityMod::takePurchase(const Value& productType, const Value& reply) {
    if (const Value record = reply["RoleBuyData"]) {
        const Value records = kept->lists.make("RoleBuyData");
        // Positions count from 1. A record found for this product and type is replaced; otherwise
        // the new one is appended.
        const int at = positionOf(records, {{"ProductId", record["ProductId"]}, {"ProductType", productType}});
        at > 0 ? records.set(at, record) : records.push(record);
    }
    if (const Value notice = reply["HistoryData"]; notice.isTable()) {
        // The notice is completed with the player's own name before it is shown.
        notice.set("BuyerNickName", roleMod().getNickName());
        tell({"shop_activity_add_notice"}, notice);
    }
    if (const Value stock = reply["SnapUpProductRemaining"]) kept->stock.set(productType.text(), stock);
    if (const Value award = reply["Award"]; award.isTable()) itemMod().receive(Value::list({award}));
    itemMod().takeLeft(reply["RemainItem"]);
    // Told last, when record, stock and items are all up to date for whoever reads them on this
    // event.
    tell({"update_shop_activity_item_num"});
}

void ShopActivityMod::getNoticeData(Reply done) {
    send(18404, {{"ActivityId", login.activityId}}, [=](const Value& reply) {
        if (reply["HistoryData"]) tell({"shop_activity_show_notice"}, reply["HistoryData"]);
        done(reply);
    });
}

// The stock of a type is a list of small tables keyed by product ID, such as {101: 5}, so they are
// searched in turn. A product without a count gives 0 and so looks sold out.
std::int64_t ShopActivityMod::getSnapUpProductRemaining(const Value& productType, const Value& productId) const {
    for (const Value& counts : kept->stock[productType.text()].items())
        if (const Value count = counts[productId]) return count.integer();
    return 0;
}

// Overwrites the count where the product has one; otherwise it appends a table of its own, such as
// {101: 0}.
void ShopActivityMod::setSnapUpProductRemaining(const Value& productType, const Value& productId, const Value& count) {
    const Value stock = kept->stock.make(productType.text());
    for (const Value& counts : stock.items())
        if (counts[productId]) return counts.set(productId, count);
    stock.push({{productId.text(), count}});
}

Value ShopActivityMod::getNextRefreshTime(const Value& refreshTimes) const {
    const std::int64_t now = dataMod().getNowTime();
    // A negative difference means that the time is still ahead today. The first such time is
    // returned, so the list must be in ascending order.
    for (const Value& time : refreshTimes.items())
        if (calDataSomeTime(time) < 0) return secToDate(now, time);
    // With today's refills over, the first one of tomorrow is next: for 10:00 and 20:00, at 21:00
    // this gives tomorrow 10:00. On the last day there is none.
    return refreshTimes[1] && !getIfLastDay() ? Value(secToDate(now + oneDay, refreshTimes[1])) : Value();
}

bool ShopActivityMod::ifShowUpdateNotice(const Value& products) const {
    constexpr int lead = 90;    // seconds
    // The difference is negative before the refill, so it is negated: 60 seconds ahead gives 60,
    // which is within the lead, while 120 is not.
    for (const Value& product : products.items())
        if (const Value next = getNextRefreshTime(product["RefreshTime"]); next && -calDataSomeTime(next) <= lead)
            return true;
    return false;
}

Value ShopActivityMod::sortTaskCfgByTaskType() const {
    const Value byType = Value::table();
    for (const Value& row : getTaskCfg().items()) byType.make(row["TaskType"].text()).push(row);
    return byType;
}

Value ShopActivityMod::getSortTask() const {
    const Value rows = joined({getTaskCfg()});
    for (const Value& row : rows.items()) classifyTask(row);
    // `ahead` is mapped to 0 to come first, whatever its value in the enum.
    sortBy(rows, [](const Value& row) { return row["status"] == StepState::ahead ? 0 : row["status"].integer(); });
    return rows;
}

// For a row that needs 5, progress 4 is `ahead`; at 5 it is `claimable`, or `done` once
// `AwardStatus` lists its `TaskId`.
StepState ShopActivityMod::classifyTask(const Value& row) const {
    const Value own = findById(getTaskData(), "TaskType", row["TaskType"]);
    StepState state = StepState::ahead;
    if (own && own["ProgressValue"].number() >= row["ProgressValue"].number())
        state = containsId(own["AwardStatus"], row["TaskId"]) ? StepState::done : StepState::claimable;
    if (row.isTable()) row.set("status", state);
    return state;
}

std::int64_t ShopActivityMod::getSelfProgressValue(const Value& taskType) const {
    return findById(getTaskData(), "TaskType", taskType)["ProgressValue"].integer();
}

Value ShopActivityMod::getTcCrossFestivalShopTask(const Value& taskType, const Value& taskId) {
    return configRow("TcCrossFestivalShopTask", {{"TaskType", taskType}, {"TaskId", taskId}});
}

void ShopActivityMod::getActiveAward(const Value& taskId, const Value& taskType, Reply done) {
    const auto claimed = [=, this](const Value& reply) {
        // The fresh record replaces the old one before `ifHasCanGet` below, which would otherwise
        // still find the claimed task claimable.
        for (const auto& [at, own] : getTaskData().fields())
            if (reply["TaskData"] && isSameId(own["TaskType"], taskType)) getTaskData().set(at, reply["TaskData"]);
        itemMod().receive(reply["Award"]);
        // Cleared before the events go out, because `ifShowRedPoint` also looks at this flag.
        if (!ifHasCanGet()) updateAwardRed(false);
        tellOfTasks();
        tell({"update_shop_activity_item_num"});
        done(reply);
    };
    send(18403, {{"TaskId", taskId}, {"TaskType", taskType}, {"ActivityId", login.activityId}}, claimed);
}

// Stops at the first claimable row, so the rows after it keep the `status` they had.
bool ShopActivityMod::ifHasCanGet() const {
    for (const Value& row : getTaskCfg().items())
        if (classifyTask(row) == StepState::claimable) return true;
    return false;
}
