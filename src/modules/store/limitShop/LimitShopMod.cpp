/*
 * Keeps the purchase counts and the gift classes as the server sends them, and derives the rest
 * anew on each call. `getFormatClassGiftData` is the centre: it copies the classes, drops what may
 * not be shown, adds the computed fields and sorts; the red marks are built on its result. Login
 * data, sync blocks and purchase replies come in through `updateResponseData`. The times of the
 * last visits lie outside the login state, in native storage as JSON.
 */
#include "modules/store/limitShop/LimitShopMod.h"

#include "modules/activities/common/CommonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Switches.h"
#include "tools/lists.h"
#include "tools/time.h"

using namespace limitShop;

namespace {
bool isLimited(const Value& gift) { return gift["BoundTimes"].integer() != 0; }

// A gift is shown once its start has come and the player's level suffices. One without a limit
// must also have a price, so a free gift appears only if its purchases are limited.
bool isShown(const Value& gift) {
    return gift.isTable() && dateToSec(gift["StartTime"]) <= dataMod().getNowTime() &&
           gift["RoleLv"].integer() <= roleMod().getRoleInfo("RoleLv").integer() &&
           (isLimited(gift) || gift["Amount"].number() != 0);
}

// The division carries the year and the remainder wraps the month: December gives 12 / 12 = 1 year
// more and 12 % 12 + 1 = month 1, while November gives 0 and month 12.
std::int64_t startOfNextMonth(std::int64_t moment) {
    const Value date = dateRecord(moment);
    const std::int64_t month = date["month"].integer(), year = date["year"].integer() + month / 12;
    return dateToSec(std::to_string(year) + "-" + std::to_string(month % 12 + 1) + "-1 00:00:00");
}

Value lastVisits() { return Value::parse(commonMod().getNativeData("LimitEnter").text("{}")); }
}

void LimitShopMod::init() {
    login = {};
    updateResponseData(dataMod().getRoleData("BoundGift"));
}

// Each block replaces the stored one whole, and a block that is absent leaves it alone. For counts
// that cover just some gifts use `updateBoundGiftRole`, which merges.
void LimitShopMod::updateResponseData(const Value& record) {
    if (record["BoundGiftRole"]) login.counts = record["BoundGiftRole"];
    if (record["BoundGiftCfgList"]) login.classes = record["BoundGiftCfgList"];
}

void LimitShopMod::updateBoundGiftRole(const Value& counts) { mergeInto(login.counts, counts); }

Value LimitShopMod::getFormatClassGiftData() const {
    const Value classes = Value::table();
    // The copy matters: the fields merged below would otherwise be written into the stored
    // classes.
    for (const Value& kind : filtered(login.classes, {{"Status", 1}}).copy().items()) {
        const Value gifts = filter(kind["BoundGiftList"], isShown);
        if (gifts.size() == 0) continue;
        // The class starts with the last shown gift in the order received, so this must be read
        // before the sort below moves the gifts.
        kind.merge({{"BoundGiftList", gifts}, {"StartSec", dateToSec(gifts[gifts.size()]["StartTime"])}});
        // The sort reads `SellAllFlag` and `BuyLimitType`, which `format` writes, so it has to run
        // first.
        for (const Value& gift : gifts.items()) format(gift, kind["StartSec"]);
        // On sale comes before sold out, gold before money, then the cheaper, then limited before
        // unlimited; the id settles ties.
        sortBy(gifts, [](const Value& gift) {
            return std::tuple(gift["SellAllFlag"].integer(), gift["GiftType"].integer(), gift["Amount"].number(),
                gift["BuyLimitType"].integer(), gift["GiftId"].integer());
        });
        classes.push(kind);
    }
    sortBy(classes, [](const Value& kind) { return kind["BoundType"].integer(); });
    return classes;
}

void LimitShopMod::format(const Value& gift, const Value& startSec) const {
    gift.merge({{"LocalName", gift["Name"][switches().LANGUAGE]}, {"StartSec", startSec},
        {"BuyLimitType", isLimited(gift) ? LIMIT : UN_LIMIT},
        {"SellAllFlag", isLimited(gift) && getGiftRemainTime(gift) <= 0 ? soldOut : onSale},
        {"IsFreeGoldGift", isFreeLimitGoldGift(gift)}});
}

Value LimitShopMod::getPrimaryKeyByBoundType(const Value& boundType) {
    return Value::list({"DAY", "WEEK", "MONTH"})[boundType];
}

// The double remainder keeps `intoWeek` from 0 to below a week even for a moment before this
// week's start. An hour before it, -3600 becomes 601200, which leaves 3600 seconds of both the day
// and the week. Exactly at a start the whole period is left, not 0.
std::int64_t LimitShopMod::getGiftExpiredRemainTime(const Value& gift, std::optional<std::int64_t> moment) {
    constexpr std::int64_t week = 7 * oneDay;
    const std::int64_t from = moment.value_or(dataMod().getNowTime());
    const std::int64_t intoWeek = ((from - getThisWeekTime(1, "00:00:00")) % week + week) % week;
    switch (gift["BoundType"].integer()) {
    case DAY: return oneDay - intoWeek % oneDay;
    case WEEK: return week - intoWeek;
    case MONTH: return startOfNextMonth(from) - from;
    default: return 0;
    }
}

std::int64_t LimitShopMod::getGiftByStatus(const Value& boundType, const Value& giftId) const {
    return login.counts[Value::list({"DayBuyStat", "WeekBuyStat", "MonthBuyStat"})[boundType]][giftId].integer();
}

// Without a limit `BoundTimes` is 0 and the result says nothing about stock, which is why `format`
// asks `isLimited` first; otherwise such a gift would count as sold out.
std::int64_t LimitShopMod::getGiftRemainTime(const Value& gift) const {
    return gift["BoundTimes"].integer() - getGiftByStatus(gift["BoundType"], gift["GiftId"]);
}

bool LimitShopMod::isFreeLimitGoldGift(const Value& gift) {
    return gift["GiftType"] == GOLD && isLimited(gift) && gift["Amount"].number() == 0;
}

Value LimitShopMod::getBoundTapRed() const {
    const Value visits = lastVisits(), lit = Value::table();
    for (const Value& kind : getFormatClassGiftData().items()) {
        const std::int64_t period = kind["BoundType"].integer();
        const bool hasFreeGift =
            bool(findRecord(kind["BoundGiftList"], {{"IsFreeGoldGift", true}, {"SellAllFlag", onSale}}));
        // A free gift keeps its period lit despite visits, until its limit is used up. A change
        // goes dark once the recorded visit is no earlier than `ModifyTime`. Periods that are not
        // lit have no entry at all.
        if (hasFreeGift || dateToSec(kind["ModifyTime"]) > visits[period].integer()) lit.set(period, true);
    }
    return lit;
}

void LimitShopMod::setLastEnterBoundTime(const Value& boundType, std::int64_t seconds) const {
    // The stored record is read, changed in one place and written back whole, so that the visits
    // to the other periods survive.
    const Value visits = tableOr(lastVisits());
    visits.set(boundType.text(), seconds);
    commonMod().setNativeData("LimitEnter", visits.json());
}

void LimitShopMod::requestBuyGoldLimitGift(const Value& gift, Reply done) {
    send(22602, picked(gift, {"TemplateId", "IsNew", "BoundType", "GiftId"}), [=, this](const Value& reply) {
        // The new counts are in place before `done` runs, so the caller can redraw from this
        // module at once.
        updateResponseData(reply);
        roleMod().updateResource("Golds", reply["GameGold"]);
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    });
}
