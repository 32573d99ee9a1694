/*
 * Holds the block of festival cards and derives from it which tabs are open, which days can be
 * claimed and where a red dot belongs. Purchases and claims are written into the cards themselves,
 * and the time rules are worked out from the card and the present time at each call. Only
 * `ShowIcon` and `isRed` are stored results, so after a change to the cards `getActivityList` and
 * `getSummaryRed` have to run again.
 */
#include "modules/store/weeklyCard/WeeklyCardMod.h"

#include "configs/CfgManager.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/StageWindow.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "tools/todayTick.h"

#include <algorithm>

namespace {
int daysOf(const Value& card) { return card["GiftAwardList"].length(); }

// The midnight at which so many of its days have passed.
std::int64_t afterDays(const Value& card, int days) {
    // The purchase is cut back to its midnight, so the day of purchase counts in full. Bought on
    // the 10th at 15:00, 0 days give the 10th at 00:00 and 7 days give the 17th at 00:00.
    const std::int64_t bought = dateToSec(card["FestivalCashRoleRecord"]["BuyTime"]);
    return dateToSec(secToDate(bought, "00:00:00")) + days * oneDay;
}

bool isPaying(const Value& card) {
    // The purchase is tested first because a card that was not bought has no `BuyTime` to reckon
    // from.
    return WeeklyCardMod::isBought(card) && dataMod().getNowTime() <= afterDays(card, daysOf(card));
}

std::string nameOf(const Value& card) {
    const Value themes = cfgManager().contents("WEEKLY_CARD")["THEME_TXT"];
    // A theme without a row of its own takes the name of row 0.
    return firstOf({themes[card["ThemeId"].integer()], themes[0]})["NAME"].text();
}

TodayTick visitOf(const Value& card) {
    // The activity's id is part of the key, so a visit to one card's tab leaves the dots of the
    // others alone.
    return {"mainUiPopups", "weeklyCardTab", "todayShowFlag" + card["ActivityId"].text(), true};
}
}

void WeeklyCardMod::init() {
    login = {};
    updateActivityCfg(dataMod().getRoleData("FestivalCashActivity"));
    // The icon counts as visible until `getActivityList` works out whether any tab is open.
    login.block.set("ShowIcon", true);
}

Value WeeklyCardMod::getActivityCfg() {
    // Called only for its effect on `ShowIcon`; the tabs themselves are not needed here.
    getActivityList();
    return login.block;
}

void WeeklyCardMod::updateActivityCfg(const Value& block) { login.block = tableOr(block); }

// Only these two fields are merged, so the rest of the block, such as `ShowIcon`, outlasts a sync.
void WeeklyCardMod::updateSpecCfg(const Value& block) { login.block.merge(picked(block, {"ShowRed", "ActivityList"})); }

void WeeklyCardMod::updateRechargeCfg(const Value& purchase) {
    // The record replaces the card's former one and makes `isBought` true; a purchase that matches
    // no card changes nothing.
    for (const Value& card : cards().items())
        if (isSameId(card["ActivityId"], purchase["ActivityId"])) card.set("FestivalCashRoleRecord", purchase);
}

Value WeeklyCardMod::getWeeklyCardInfo(const Value& activityId) const {
    return findById(cards(), "ActivityId", activityId);
}

std::vector<WeeklyCardMod::Tab> WeeklyCardMod::getActivityList() {
    std::vector<Tab> tabs;
    for (const Value& card : cards().items())
        if (judgeActivityOpen(card).isOpen) tabs.push_back({tabKeyOf(card), nameOf(card), card});
    login.block.set("ShowIcon", !tabs.empty());
    return tabs;
}

WeeklyCardMod::Tab WeeklyCardMod::getOffer() {
    // Goes through the open tabs, so asking for the offer renews `ShowIcon` as well.
    for (const Tab& tab : getActivityList())
        if (!isBought(tab.card)) return tab;
    return {};
}

WeeklyCardMod::Opening WeeklyCardMod::judgeActivityOpen(const Value& card) {
    // A card that still pays stays open even after its sale has ended. Bought on the 10th with 7
    // days, it pays until the 16th at 23:59:59, one second before the midnight that `afterDays`
    // gives.
    if (isPaying(card)) return {true, afterDays(card, daysOf(card)) - 1};
    return {isNowBetween(card["StartTime"], card["EndTime"]), 0};
}

bool WeeklyCardMod::isBought(const Value& card) {
    // Either mark is enough: `updateRechargeCfg` writes only the record and leaves `IsBuy` as it
    // was.
    return card["IsBuy"].integer() != 0 || card["FestivalCashRoleRecord"].size() > 0;
}

bool WeeklyCardMod::isClaimed(const Value& card, int day) {
    return containsId(card["FestivalCashRoleRecord"]["GiftStat"], day);
}

bool WeeklyCardMod::canClaim(const Value& card, int day) {
    // Day 1 opens at the midnight before the purchase, thus at once; day 3 of a card bought on the
    // 10th opens after midnight of the 12th. Missed days can still be claimed while the card pays.
    return isPaying(card) && afterDays(card, day - 1) < dataMod().getNowTime() && !isClaimed(card, day);
}

void WeeklyCardMod::getDayAward(const Value& card, int day, Reply done) {
    send(20110, {{"ActivityId", card["ActivityId"]}, {"DayNum", day}}, [=, this](const Value& reply) {
        // A sync may have replaced the cards while the request was under way, so both the caller's
        // card and the module's present one are marked. The latter may be gone, hence the test for
        // a table.
        for (const Value& one : {card, getWeeklyCardInfo(card["ActivityId"])})
            if (one.isTable() && reply["GiftStat"])
                one.make("FestivalCashRoleRecord").set("GiftStat", reply["GiftStat"]);
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    });
}

bool WeeklyCardMod::jugdeActivityRed(const Value& card) {
    for (int day = 1; day <= daysOf(card); day++)
        if (canClaim(card, day)) return true;
    // Reached only if no day can be claimed; for a card that was bought this is false, too.
    return jugdeDayLoginRed(card);
}

bool WeeklyCardMod::jugdeDayLoginRed(const Value& card) {
    return !isBought(card) && isNowBetween(card["StartTime"], card["EndTime"], Edges::opening) &&
           checkLocalCfgData(visitOf(card));
}

void WeeklyCardMod::setDayLoginRed(const Value& card) {
    // The visit is noted only if today's is still missing, but the tab is told in either case.
    if (checkLocalCfgData(visitOf(card))) setLocalCfgData(visitOf(card));
    eventManager().dispatchEvent("update_group_shop_left_tab_red", tabKeyOf(card));
}

bool WeeklyCardMod::getAllDayLoginRed() const { return filter(cards(), jugdeDayLoginRed).size() > 0; }

std::vector<WeeklyCardMod::RedTest> WeeklyCardMod::getActivityRedList() const {
    std::vector<RedTest> tests;
    for (const Value& card : cards().items())    // every sync brings the cards anew
        tests.push_back({tabKeyOf(card),
            [id = card["ActivityId"]] { return jugdeActivityRed(weeklyCardMod().getWeeklyCardInfo(id)); }});
    return tests;
}

bool WeeklyCardMod::getSummaryRed(bool fromServer) {
    // With `fromServer` the server's flag or an unvisited card decides; otherwise the dot is
    // worked out from the cards, claims included. `getWeeklyCardRed` repeats this result until the
    // next call.
    isRed = fromServer ? login.block["ShowRed"] || getAllDayLoginRed() : filter(cards(), jugdeActivityRed).size() > 0;
    return isRed;
}

bool WeeklyCardMod::getPosterShowFlag() const { return login.mayShowPoster && !guideMod().isRunning(); }

std::string WeeklyCardMod::getAssetsPath(const Value& card, const std::string& file) {
    return "assets/unpack/weekly_card/theme_" + std::to_string(card["ThemeId"].integer()) + "/" + file;
}

Value WeeklyCardMod::getActivityReplaceTxt(const std::string& tabKey) const {
    for (const Value& card : cards().items())
        if (tabKeyOf(card) == tabKey)
            return {{"name", Value::list({nameOf(card)})}, {"time", Value::list({daysOf(card)})}};
    return {};
}

Value WeeklyCardMod::getWeeklyCardRechargeInfo(const Value& amount) {
    return commonMod().getRechargeInfo(productKind, amount);
}
