/*
 * Sorts the gift packs of the server's block into three lists by the type of their activity, and
 * answers from them what runs, what is left to buy, what is new and which skins can be had. The
 * lists live inside the stored block, next to the player's purchase records, so a new block
 * replaces them all together. A purchase changes only the records; what is left is worked out from
 * these when asked. Reading through getCashGiftData also puts the stored lists in order, in place.
 */
#include "modules/store/cashGiftShop/CashGiftShopMod.h"

#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/session/archive/LocalMarks.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/store/cashGiftShop/skinPreview.h"
#include "modules/store/recharge/CashMod.h"
#include "modules/timed/StageWindow.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
LocalMarks newMarks(const Value& activityId) { return {"myIconRed", activityId}; }

// Marks a gift as new only if this device holds no mark for it. A mark that noteSeen has set to
// false still counts as present, so the next sync does not make the gift new again.
void noteNew(const Value& gift) {
    const LocalMarks marks = newMarks(gift["ActivityId"]);
    if (marks.get(gift["NameId"].text()).isNone()) marks.set(gift["NameId"].text());
}

// Gifts and purchase records carry the same pair of ids, so one search serves both lists. Both ids
// have to match.
Value withIds(const Value& list, const Value& ids) {
    return findRecord(list, {{"ActivityId", ids["ActivityId"]}, {"CashGiftId", ids["CashGiftId"]}});
}

bool isAnyRunning(const Value& gifts) { return filter(gifts, CashGiftShopMod::isRunning).size() > 0; }

bool hasHubTabs() { return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::SHOP::CASH_GIFT_NEW_UI); }
}

void CashGiftShopMod::init() {
    // Replaces the whole login state, the block included, so it has to come before
    // setCashGiftData.
    login = {.names = tableOr(dataMod().getTcData("TcGiftBag"))};
    setCashGiftData(dataMod().getRoleData("CashGiftActivity"));
}

void CashGiftShopMod::setCashGiftData(const Value& block) {
    login.block = tableOr(block);
    const Value gifts = block["CashGiftActivityRecordData"], discounts = Value::table();
    // Without records the three lists are not made here. Readers have to cope with that, as
    // getCashGiftData(name) does by giving an empty table.
    if (!gifts) return;
    // The lists are merged into the block that login.block was just set to, which is why
    // ordinaryGifts and exclusiveGifts can be pushed to below.
    block.merge({{"CashGiftData", Value::table()}, {"DiscountsGiftDataList", discounts},
        {"ExclusiveGiftDataList", Value::table()}});
    for (const Value& gift : gifts.items()) {
        // The type comes from the activity's configuration, not from the gift. A gift whose
        // activity is not configured joins none of the lists.
        const Value type = findRecord(getCashGiftCfg(), {{"ActivityId", gift["ActivityId"]}})["ActivityType"];
        if (!type) continue;
        gift.set("ActivityType", type);
        if (type == ordinary) ordinaryGifts().push(gift);
        if (type == discount) discounts.make(gift["BookmarkId"].integer()).push(gift);
        if (type == exclusive) {
            noteNew(gift);
            exclusiveGifts().push(gift);
        }
    }
}

// A known gift has its counts raised in place, and a count that its record lacks is not created. A
// first purchase gets a record that starts both counts at 1. The event goes out last, so that
// listeners find the new counts.
void CashGiftShopMod::setCashGiftRoleData(const Value& purchase) {
    if (const Value record = recordOf(purchase)) {
        for (const char* count : {"DailyPurchaseTimes", "PurchaseTimes"})
            if (record[count]) record.add(count, 1);
    } else {
        login.block.make("CashGiftRoleData")
            .push({{"ActivityId", purchase["ActivityId"]}, {"CashGiftId", purchase["CashGiftId"]},
                {"DailyPurchaseTimes", 1}, {"PurchaseTimes", 1}});
    }
    eventManager().dispatchEvent("update_cash_gift_Limit");
}

Value CashGiftShopMod::recordOf(const Value& gift) const { return withIds(login.block["CashGiftRoleData"], gift); }

// With IsDailyCeiling at 1 the daily count is taken, otherwise the total. Without a record the
// answer is 0.
std::int64_t CashGiftShopMod::boughtOf(const Value& gift) const {
    return recordOf(gift)[gift["IsDailyCeiling"] == 1 ? "DailyPurchaseTimes" : "PurchaseTimes"].integer();
}

// A Ceiling of 0 or less means no limit and gives none, which callers must not mistake for 0 left.
// With a Ceiling of 5 and 2 bought, 3 are left.
std::optional<std::int64_t> CashGiftShopMod::getLeft(const Value& gift) const {
    if (gift["Ceiling"].integer() <= 0) return std::nullopt;
    return gift["Ceiling"].integer() - boughtOf(gift);
}

void CashGiftShopMod::sortGifts(const Value& gifts) const {
    if (!gifts.isTable()) return;
    // RemainTime is written only for limited gifts that have a purchase record; the others keep
    // the field as it was.
    for (const Value& gift : gifts.items())
        if (const auto left = getLeft(gift); left && recordOf(gift)) gift.set("RemainTime", *left);
    // False sorts before true, so sold out gifts go last, and value_or(1) counts gifts without a
    // limit as available. Gifts at 6, 1 and 30, of which the one at 1 is sold out, come out as 6,
    // 30, 1. Equal amounts fall back on the id.
    sortBy(gifts, [this](const Value& gift) {
        return std::tuple(getLeft(gift).value_or(1) <= 0, gift["Amount"].number(), gift["CashGiftId"].integer());
    });
}

// Sorting again on every read is needed because a purchase changes the records but does not move
// the gift in its list.
Value CashGiftShopMod::getCashGiftData() const {
    getSortingCashGiftDataList();
    sortExclusiveGiftDataList();
    return login.block;
}

Value CashGiftShopMod::getCashGiftData(Key name) const {
    const Value field = getCashGiftData()[name];
    return field ? field : Value::table();
}

Value CashGiftShopMod::getCashGiftType(const Value& bookmarkId) const {
    return findRecord(dataMod().getTcData("TcCashGiftType"), {{"BookmarkId", bookmarkId}});
}

Value CashGiftShopMod::getThemeId() const {
    // Lists count from 1, so this is the first activity's row.
    const Value theme = getCashGiftCfg()[1]["ThemeId"];
    return theme ? theme : Value(false);
}

std::pair<Value, Value> CashGiftShopMod::getActivityDailyTime() const {
    const Value first = login.block["CashGiftActivityRecordData"][1];
    return {first["StartTime"], first["EndTime"]};
}

Value CashGiftShopMod::getCashGiftRechargeInfo(const Value& amount) const {
    return cashMod().getRowOrAllRows(amount, productKind);
}

Value CashGiftShopMod::getGift(const Value& ids) const {
    return withIds(login.block["CashGiftActivityRecordData"], ids);
}

std::string CashGiftShopMod::getName(const Value& gift) const {
    return findRecord(login.names, {{"Id", gift["NameId"]}})["Name"].text();
}

bool CashGiftShopMod::isRunning(const Value& gift) {
    return isNowBetween(gift["StartTime"], gift["EndTime"], Edges::opening);
}

bool CashGiftShopMod::getCashGiftShopData() const { return hasHubTabs() && isAnyRunning(ordinaryGifts()); }

bool CashGiftShopMod::getCashGiftShopIsExist(const Value& bookmarkId) const {
    return hasHubTabs() && getCashGiftTabShopData(bookmarkId);
}

bool CashGiftShopMod::getCashGiftTabShopData(const Value& bookmarkId) const {
    return isAnyRunning(filtered(ordinaryGifts(), {{"BookmarkId", bookmarkId}}));
}

// Unlike getCashGiftShopIsExist, this does not ask whether the hub's tabs are switched on.
bool CashGiftShopMod::awardHasShopActivityIcon() const {
    constexpr int festivalShop = 20;
    return getCashGiftTabShopData(festivalShop);
}

bool CashGiftShopMod::getCashGiftShopIsEnd(const Value& cashGiftId) const {
    const Value gifts = filtered(getCashGiftData("CashGiftData"), {{"CashGiftId", cashGiftId}});
    // An unknown id gives false, so it does not count as ended. Among several gifts with the id,
    // the last one in the sorted list decides.
    return gifts.size() > 0 && dateToSec(gifts[gifts.size()]["EndTime"]) < dataMod().getNowTime();
}

std::set<std::int64_t> CashGiftShopMod::getCashGiftTabTable() const {
    std::set<std::int64_t> bookmarks;
    for (const Value& gift : ordinaryGifts().items())
        if (gift["BookmarkId"]) bookmarks.insert(gift["BookmarkId"].integer());
    return bookmarks;
}

// The set is ordered, so this is the lowest bookmark: of 20, 3 and 7 it is 3. The answer is none
// when no gift has a bookmark.
Value CashGiftShopMod::getCashGiftDefaultTab() const {
    const auto bookmarks = getCashGiftTabTable();
    return bookmarks.empty() ? Value() : *bookmarks.begin();
}

Value CashGiftShopMod::getCashGiftTabData(const Value& bookmarkId) const {
    return filtered(getCashGiftData("CashGiftData"), {{"BookmarkId", bookmarkId}});
}

bool CashGiftShopMod::getExclusiveGiftData() const { return isAnyRunning(exclusiveGifts()); }

// Compares the times as text, which matches their order in time only for a fixed-width form that
// begins with the year. Both are none without exclusive gifts.
std::pair<Value, Value> CashGiftShopMod::getExclusiveActivityTime() const {
    Value start, end;
    for (const Value& gift : exclusiveGifts().items()) {
        if (!start || gift["StartTime"].text() < start.text()) start = gift["StartTime"];
        if (!end || gift["EndTime"].text() > end.text()) end = gift["EndTime"];
    }
    return {start, end};
}

bool CashGiftShopMod::getIconRedStatus() const {
    for (const Value& gift : exclusiveGifts().items())
        if (getIconRedStatus(gift["ActivityId"], gift["NameId"])) return true;
    return false;
}

bool CashGiftShopMod::getIconRedStatus(const Value& activityId, const Value& nameId) const {
    return bool(newMarks(activityId).get(nameId.text()));
}

void CashGiftShopMod::noteSeen(const Value& gift) const {
    newMarks(gift["ActivityId"]).set(gift["NameId"].text(), false);
}

CashGiftShopMod::Window CashGiftShopMod::getCashPurchasedMinTime() const {
    const std::int64_t now = dataMod().getNowTime();
    // Beginning with the present moment keeps out gifts that have not started, and leaves the text
    // empty if no gift qualifies.
    Window window{now, now, ""};
    for (const Value& gift : ordinaryGifts().items()) {
        const std::int64_t start = dateToSec(gift["StartTime"]), end = dateToSec(gift["EndTime"]);
        // Keeps the earliest start and, among equal starts, the latest end. With now at 100, gifts
        // of 40 to 200, 30 to 150 and 30 to 180 each take over the window in turn, while one of
        // 120 to 300 is passed over.
        if (start > window.start || (start == window.start && end <= window.end)) continue;
        const auto day = [&](const char* edge) { return dateToString2(gift[edge], DateForm::dayAndMonth); };
        window = {start, end, day("StartTime") + "-" + day("EndTime")};
    }
    return window;
}

bool CashGiftShopMod::checkCashPurchased(const Value& gift, int itemType) const {
    const Window window = getCashPurchasedMinTime();
    // Both edges have to match to the second; a gift that merely overlaps the window is left out.
    if (dateToSec(gift["StartTime"]) != window.start || dateToSec(gift["EndTime"]) != window.end) return false;
    const Value record = recordOf(gift);
    // The total count is used here whatever the gift's limit says, so a single purchase rules
    // clothes out.
    if (itemType == ITEMTYPE::CLOTHES) return record["PurchaseTimes"].integer() == 0;    // nobody needs them twice
    return !record || gift["Ceiling"].integer() > boughtOf(gift);
}

std::pair<Value, std::string> CashGiftShopMod::getCashSkinData(int itemType) const {
    const Value awards = Value::table();
    for (const Value& gift : getCashGiftData("CashGiftData").items())
        if (checkCashPurchased(gift, itemType)) awards.push(tableOr(gift["AwardList"]));
    return {skinPreview::skinsIn(flattened(awards), itemType, "ImgId"), getCashPurchasedMinTime().text};
}

// Takes the awards of the whole exclusive list; neither running times nor earlier purchases are
// tested here.
Value CashGiftShopMod::getExclusiveSkinData() const {
    const Value awards = Value::table();
    for (const Value& gift : exclusiveGifts().items()) awards.push(tableOr(gift["AwardList"]));
    return skinPreview::exclusiveCostumesIn(flattened(awards));
}
