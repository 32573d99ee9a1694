/*
 * Holds the event's settings and the gift list, and derives from them the opening hours, the state
 * of each stage, the fill of the bar and the red dot. Entering fills the list; later purchases and
 * claims merge new fields into the same gift records. The red dot is a stored value, so a change
 * to counts or claims has to be followed by setGroupShopBtnRed, and only then by the event that
 * makes the tab redraw it.
 */
#include "modules/store/groupShopPack/GroupPurchaseMod.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"
#include "modules/store/recharge/CashMod.h"
#include "modules/timed/StageWindow.h"
#include "modules/timed/joinLimit.h"
#include "tools/time.h"

#include <algorithm>

namespace {
void tellTab() {
    eventManager().dispatchEvent(
        "update_group_shop_left_tab_red", GroupShopPackMod::keyOf(GroupShopPackMod::Tab::groupPurchase));
}

void trackEntry() { adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["ENTER_GROUP_SHOP_PACKAGE"]); }
}

void GroupPurchaseMod::init() {
    // The update below merges into the old settings, so without this reset, fields of an earlier
    // login would survive.
    login = {};
    updateGroupShopActivityCfg(dataMod().getRoleData("CrossGroupPurchaseActivity"));
}

void GroupPurchaseMod::forgetEvent() {
    login = {};
    kept.clear();
}

void GroupPurchaseMod::updateGroupShopActivityCfg(const Value& block) {
    // Stands before the merge because forgetEvent empties the settings; in the reverse order a
    // forgetting would take the new block with it.
    noteEvent(block["ActivityId"]);
    // Merging lets a partial block update some fields and keep the others.
    if (block.size() > 0) return login.activity.merge(block);
    login.activity = Value::table();
    kept.clear();    // a dot of what is over could not be put out any more
}

Value GroupPurchaseMod::getGroupThemeId() const {
    const Value paths = cfgManager()["groupShopEnvset"]["GRUOP_IMG_PATH"],
                own = paths[login.activity["ActivityType"].integer()];
    // An activity type without pictures of its own falls back to the first entry.
    return own ? own : paths[0];
}

Value GroupPurchaseMod::getCashGroupRechargeInfo(const Value& amount) const {
    return cashMod().getRowOrAllRows(amount, productKind);
}

// Together with getGroupShopIsEnd this makes three phases. With EndTime at 1000 and AwardEndTime
// at 2000, second 1000 still sells, 1500 has ended but can be entered for awards, and 2000 is
// closed.
bool GroupPurchaseMod::getGroupActivityIsEntry() const {
    return dataMod().getNowTime() < dateToSec(login.activity["AwardEndTime"]);
}

bool GroupPurchaseMod::getGroupShopIsEnd() const {
    return dataMod().getNowTime() > dateToSec(login.activity["EndTime"]);
}

// Two windows must both hold: the dates of the event and the opening hours laid on the current
// day. If either hour is missing, it counts as closed.
bool GroupPurchaseMod::isOpenUntil(const char* end) const {
    const Value hours = login.activity["OpenTime"];
    const std::int64_t now = dataMod().getNowTime();
    return isNowBetween(login.activity["StartTime"], login.activity[end]) && hours[1] && hours[2] &&
           isNowBetween(secToDate(now, hours[1]), secToDate(now, hours[2]));
}

bool GroupPurchaseMod::getGroupShopIsOpen() const { return isOpenUntil("AwardEndTime"); }

bool GroupPurchaseMod::getGroupShopIsOpen2() const {
    constexpr int activityType = 2017;
    return isOpenUntil("EndTime") && roleMod().getRoleInfo("RoleLv").integer() >= joinLimit(activityType, {7, 0}).level;
}

void GroupPurchaseMod::handleGiftInfoList(const Value& giftInfoDict) {
    login.gifts = Value::table();
    for (const auto& [id, entry] : giftInfoDict.fields()) {
        if (entry.size() == 0) continue;
        const auto left = getLeft(entry);
        // RemainTime is a snapshot for sorting. Later purchases do not renew it, so ask getLeft
        // for the present number.
        entry.merge({{"GiftId", id.integer()}, {"RemainTime", left ? *left : Value()}});
        login.gifts.push(entry);
    }
}

// A daily limit is measured against today's purchases, a total limit against all of them:
// LimitTimes 5 with TodayBuyCount 2 leaves 3. No limit, or another limit type, gives no value,
// which is not the same as 0 for sold out.
std::optional<std::int64_t> GroupPurchaseMod::getLeft(const Value& gift) {
    constexpr int daily = 0, inAll = 1;
    const Value type = gift["LimitType"];
    if (!gift["LimitTimes"] || (type != daily && type != inAll)) return std::nullopt;
    return gift["LimitTimes"].integer() - gift[type == daily ? "TodayBuyCount" : "BuyCount"].integer();
}

// An id that is not in the list also gets the whole list, so callers have to tell the two results
// apart.
Value GroupPurchaseMod::getGiftInfoList(const Value& giftId) const {
    if (const Value found = gift(giftId)) return found;
    getSortingGiftInfoList();
    return login.gifts;
}

void GroupPurchaseMod::getSortingGiftInfoList() const {
    sortBy(login.gifts, [](const Value& gift) {
        // False sorts before true, so sold-out gifts go last; a gift without a limit has no
        // RemainTime and reads as 1, hence as available. The gift id settles ties.
        return std::tuple(gift["RemainTime"].integer(1) <= 0, gift["GiftType"].integer(), gift["Price"].number(),
            gift["GiftId"].integer());
    });
}

std::optional<int> GroupPurchaseMod::getGiftPositionId(const Value& giftId) const {
    const int position = positionOf(login.gifts, {{"GiftId", giftId}});
    return position ? std::optional(position) : std::nullopt;
}

void GroupPurchaseMod::updateRoleGiftInfo(const Value& giftId, const Value& fields) {
    for (const Value& gift : filtered(login.gifts, {{"GiftId", giftId}}).items()) gift.merge(tableOr(fields));
}

void GroupPurchaseMod::updateTaskRoleGiftInfo(const Value& fieldsByGift) {
    for (const auto& [id, fields] : fieldsByGift.fields()) updateRoleGiftInfo(id.integer(), fields);
}

void GroupPurchaseMod::takeCounts(const Value& giftId, const Value& purchase) {
    // Only the counts are taken over, so that other fields of a purchase reply do not end up in
    // the gift.
    updateRoleGiftInfo(giftId, picked(purchase, {"Count", "BuyCount", "TodayBuyCount"}));
    // The player's own purchase can make stages claimable that others had already filled.
    if (purchase["BuyCount"]) setGroupShopBtnRed();
}

Value GroupPurchaseMod::getGiftCumulateCfg(const Value& giftId, const Value& key, Stages otherwise) const {
    const Value list = Value::table();
    for (const auto& [ownKey, row] : gift(giftId)["GiftCumulateCfgDict"].fields()) {
        if (isSameId(ownKey, key)) return row;
        list.push(otherwise == Stages::rows ? row : Value(ownKey.integer()));
    }
    // The stages come from a dictionary, and the callers depend on ascending order: rows go by the
    // count they need, keys by their own value.
    sortBy(list, [&](const Value& entry) { return (otherwise == Stages::rows ? entry[1] : entry).number(); });
    return list;
}

// Example: stages need 10, 50 and 100, the count is 60 and ProcessList holds 1. The result is
// claimed, claimable, ahead. Whether the player has bought the gift is not looked at here;
// getProcessRed does that.
std::vector<GroupPurchaseMod::Status> GroupPurchaseMod::setGiftProgressStatus(const Value& giftId) const {
    const Value own = gift(giftId);
    std::vector<Status> statuses;
    for (const Value& row : getGiftCumulateCfg(giftId, {}, Stages::rows).items()) {
        // The number of statuses so far plus one is the place of this row, counted from 1.
        const bool isClaimed = containsId(own["ProcessList"], statuses.size() + 1);
        statuses.push_back(row[1].number() > own["Count"].number() ? Status::ahead
                           : isClaimed                             ? Status::claimed
                                                                   : Status::claimable);
    }
    return statuses;
}

// The reference points to one shared vector that the next call overwrites, for whichever gift;
// copy it to keep it.
const std::vector<GroupPurchaseMod::Status>& GroupPurchaseMod::getGiftProgressStatus(const Value& giftId) {
    return login.statuses = setGiftProgressStatus(giftId);
}

// Looks two places on, so that the outermost stage is not returned. With four keys, forward from
// the second gives the third, but forward from the third gives nothing, and so does back from the
// second.
Value GroupPurchaseMod::getProgressIndexId(const Value& giftId, const Value& key, Direction direction) const {
    const Value keys = getGiftCumulateCfg(giftId);
    const int step = direction == Direction::back ? -1 : 1;
    for (int at = 1; at <= keys.size(); at++)
        if (isSameId(keys[at], key) && keys[at + 2 * step]) return keys[at + step];
    return {};
}

double GroupPurchaseMod::getGiftProcessValue(const Value& giftId, double count) const {
    const Value rows = getGiftCumulateCfg(giftId, {}, Stages::rows);
    if (rows.size() == 0 || count < 0) return 0;
    const int reached = lastReached(rows, 1, count);
    // Past the last stage there is no next row to measure against.
    if (reached == rows.size()) return 1;
    const double from = rows[reached][1].number(), to = rows[reached + 1][1].number();
    // With stages at 10, 50 and 100 and a count of 60, two are reached and a fifth of the third is
    // done: (2 + 10/50) / 3, about 0.73.
    return (reached + (count - from) / (to - from)) / rows.size();
}

// Uses setGiftProgressStatus, which leaves the stored statuses alone. Fetching the list does sort
// it, however, so working out the dot can move gifts.
bool GroupPurchaseMod::getProcessRed() const {
    for (const Value& gift : getGiftInfoList().items())
        if (isRoleBuyGift(gift["GiftId"]) &&
            std::ranges::count(setGiftProgressStatus(gift["GiftId"]), Status::claimable))
            return true;
    return false;
}

void GroupPurchaseMod::enterGroupShopPack(Reply done) {
    const auto entered = [=, this](const Value& reply) {
        trackEntry();
        if (reply["GiftInfoDict"]) handleGiftInfoList(reply["GiftInfoDict"]);
        // False is a real answer here, so the test is for a missing field, which leaves the flag
        // unchanged.
        if (!reply["DailyAwardFlag"].isNone()) setDailyAwardFlag(bool(reply["DailyAwardFlag"]));
        done(reply);
    };
    send(20101, {}, entered, [](const Value& reply) {
        if (reply) trackEntry();
    });
}

void GroupPurchaseMod::getGiftProcessAward(const Value& giftId, int index, Reply done) {
    send(20102, {{"GiftId", giftId}, {"Index", index}}, [=, this](const Value& reply) {
        // Must precede the red dot's update, or the stage just claimed would still count as
        // claimable and keep the dot lit.
        updateRoleGiftInfo(giftId, picked(reply, {"ProcessList"}));
        itemMod().saveAwardList(reply["AwardList"]);
        setGroupShopBtnRed();
        tellTab();
        done(reply);
    });
}

void GroupPurchaseMod::getGiftDailyAward(Reply done) {
    send(20103, {}, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        // Cleared before the dot is worked out again, since the flag alone would light it.
        setDailyAwardFlag(false);
        setGroupShopBtnRed();
        tellTab();
        done(reply);
    });
}

void GroupPurchaseMod::useGoldGetGift(const Value& giftId, Reply done) {
    send(20104, {{"GiftId", giftId}}, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        // Also renews the red dot when the reply has a BuyCount, so tellTab has to come later.
        takeCounts(giftId, reply);
        roleMod().updateResource("Golds", reply["GameGold"]);
        tellTab();
        done(reply);
    });
}
