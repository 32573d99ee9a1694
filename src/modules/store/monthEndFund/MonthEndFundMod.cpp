/*
 * Holds the month-end funds in tables keyed by activity id: the activities, the player's records
 * and the sub-funds. Sync, payments and the replies to requests merge their fields in through the
 * update methods, and the getters read from there. Login data fills just the activities; the reply
 * to `enterMonthEndFundDialog` brings the sub-funds, and until some are stored there is neither a
 * recommendation nor a list of product ids.
 */
#include "modules/store/monthEndFund/MonthEndFundMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/recharge/CashMod.h"
#include "modules/store/recharge/RechargeMod.h"
#include "tools/todayTick.h"
#include "value/lists.h"

namespace {
// `getMonthEndFundRedPoint` checks this mark and `enterMonthEndFundDialog` sets it, so both must
// build it here with the same key.
TodayTick visit(const Value& activityId) { return {"monthEndFundActivity", activityId, "showRed", true}; }
}

void MonthEndFundMod::init() {
    // The reset cannot be left to the sync below, which ignores an empty list and would keep the
    // funds of the previous login.
    login = {};
    syncMonthEndFundActivityData(dataMod().getRoleData("MonthEndFundActivity"));
}

// With A and B stored and B and C in the list, A goes, C is taken as it is, and B keeps its old
// record with the new fields laid over it. In that way fields set here, such as `RoleEndTime`,
// outlast a sync that does not send them.
void MonthEndFundMod::syncMonthEndFundActivityData(const Value& list) {
    if (list.size() == 0) return;
    const Value before = std::exchange(login.activities, Value::table());
    for (const Value& activity : list.items()) {
        if (!activity["ActivityId"]) continue;
        if (activity["ThemeId"] == 0) activity.set("ThemeId", 1);
        login.activities.set(activity["ActivityId"], activity);
    }
    for (const auto& [id, activity] : login.activities.fields())
        if (const Value known = before[id]) {
            known.merge(activity);
            login.activities.set(id, known);
        }
}

Value MonthEndFundMod::getMonthEndFundActivityData() const { return joined({login.activities}); }

void MonthEndFundMod::updateMonthEndFundActivityData(const Value& activityId, const Value& fields) {
    if (activityId) login.activities.make(activityId).merge(tableOr(fields));
}

void MonthEndFundMod::updateRoleMonthEndFundData(const Value& activityId, const Value& fields) {
    if (!activityId) return;
    login.records.make(activityId).merge(tableOr(fields));
    // The player's end time goes under a name of its own, beside the activity's `EndTime`. An
    // activity that is not stored yet is not made for it.
    if (const Value activity = login.activities[activityId]; activity && fields["EndTime"])
        activity.set("RoleEndTime", fields["EndTime"]);
}

void MonthEndFundMod::updateSubMonthEndFundActivityList(const Value& activityId, const Value& byPosition) {
    if (!activityId) return;
    const Value funds = login.subFunds.make(activityId);
    funds.merge(tableOr(byPosition));
    // Sorting renumbers the list, so positions, such as the one in `Recommended`, count by price
    // and not in the order received.
    sortBy(funds, [](const Value& fund) { return fund["Amount"].number(); });
}

Value MonthEndFundMod::getBuySubMonthEndFundActivityData(const Value& activityId, const Value& fundId) const {
    return findRecord(login.subFunds[activityId], {{"FundId", fundId}});
}

std::optional<MonthEndFundMod::Recommended> MonthEndFundMod::getRecommendFundData(const Value& activityId) const {
    const Value funds = login.subFunds[activityId], id = login.records[activityId]["RecommendFundId"];
    // With no id, or an id of 0, the cheapest sub-fund at position 1 is recommended. The check
    // below covers a list that has not arrived.
    const int position = id && id != 0 ? positionOf(funds, {{"FundId", id}}) : 1;
    if (!funds[position]) return std::nullopt;
    return Recommended{position, funds[position]};
}

Value MonthEndFundMod::getRechargeInfo(const Value& amount) const {
    return cashMod().getCashGiftRechargeInfo(amount, productKind);
}

// With fewer than two sub-funds the list is empty. Those whose amount has no recharge entry are
// passed over, so it can also be shorter than the list of sub-funds.
Value MonthEndFundMod::getAllRechargePayStr(const Value& activityId) const {
    const Value funds = login.subFunds[activityId], ids = Value::table();
    if (funds.size() < 2) return ids;
    for (const Value& fund : funds.items())
        if (getRechargeInfo(fund["Amount"]))
            ids.push(Product{productKind, fund["Amount"], {fund["ActivityId"], fund["FundId"]}}.id());
    return ids;
}

bool MonthEndFundMod::getMonthEndFundRedPoint(const Value& activityId) const {
    const Value activity = login.activities[activityId];
    if (!activity) return false;
    // Buying changes the source of the dot. Until `IsPurchase` is set, a `RedDot` stored by
    // `updateMonthEndFundRedPoint` has no effect.
    return activity["IsPurchase"] ? bool(activity["RedDot"]) : checkLocalCfgData(visit(activityId));
}

void MonthEndFundMod::updateMonthEndFundRedPoint(const Value& activityId, bool isRed) {
    if (const Value activity = login.activities[activityId]) activity.set("RedDot", isRed);
}

void MonthEndFundMod::enterMonthEndFundDialog(const Value& activityId, Reply done) {
    send(21901, {{"ActivityId", activityId}}, [=, this](const Value& reply) {
        // The activity goes before the player's record, because `updateRoleMonthEndFundData`
        // copies the end time only into an activity that exists.
        if (const Value activity = reply["MonthEndFundActivityData"])
            updateMonthEndFundActivityData(activityId, activity);
        if (const Value record = reply["RoleMonthEndFundData"]) updateRoleMonthEndFundData(activityId, record);
        if (const Value funds = reply["SubMonthEndFundActivityList"]) {
            // The update merges by position: if four were stored and three came, the fourth would
            // stay.
            login.subFunds.set(activityId, {});    // nobody may pay for one that is gone
            updateSubMonthEndFundActivityList(activityId, funds);
        }
        // The visit is marked when the reply comes, not when the request goes out, and before
        // `done`, which may ask for the dot.
        setLocalCfgData(visit(activityId));
        done(reply);
    });
}

void MonthEndFundMod::takeMonthEndFundDailyAward(const Value& activityId, int index, Reply done) {
    send(21902, {{"ActivityId", activityId}, {"Index", index}}, [=, this](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        // Just the claim status is merged, which keeps the award list out of the player's record.
        updateRoleMonthEndFundData(activityId, picked(reply, {"AwardStatus"}));
        done(reply);
    });
}
