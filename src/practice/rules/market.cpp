// The market, and the shops that count purchases for money.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/day.h"
#include "practice/fixedReply.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value cardOf(const Court& court, const Value& id) {
    return findById(court.block("FestivalCashActivity")["ActivityList"], "ActivityId", id);
}

// All goods of the market stand in its table. What belongs to a VIP level has a limit for each.
const PracticeRule buyGoods(13403, [](Court& court, const Value& fields) -> Value {
    const Value goods = findRecord(court.tables()["TcShop"], {{"Id", fields["ShopId"]}}),
                all = court.block("Market")["Bought"], known = findRecord(all, {{"ShopId", goods["Id"]}}),
                byVip = goods["VipLimitNum"], limit = byVip ? byVip[court.block("TbRole")["VipLv"]] : goods["MaxNum"];
    const std::int64_t count = fields["Count"].within(0, 9999), total = known["BuyNum"].integer() + count;
    if (count == 0 || total > limit.integer()) return Court::refusal("The market does not sell so many.");
    const auto gold = court.take(ITEMTYPE::GAME_GOLD, 0, goods["Price"].integer() * count);
    if (!gold) return Court::refusal("You don't have enough Gold.");
    putRecord(all, "ShopId", {{"ShopId", goods["Id"]}, {"BuyNum", total}});
    const Value bought = Value::list({Value::list({goods["ItemType"], goods["ItemId"], count})});
    return {{"Award", court.give(bought)}, {"BuyNum", total}, {"GameGold", *gold}};
});

// The fair gives a single award where fixed replies have lists.
const PracticeRule buyAtFair(18402, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 18402, fields);
    reply.set("Award", reply["Award"][1]);
    return reply;
});

bool hasEnded(const Value& topUp) { return dateToSec(topUp["EndTime"]) <= Court::now(); }

// The client offers the top-up rewards for as long as it is told of them. What was reached can still be claimed.
const PracticeHourglass endTopUp([](const Court& court) {
    const Value account = court.account(), topUp = account["TopUp"];
    if (!topUp || !hasEnded(topUp) || containsId(topUp["AchieveState"], 1)) return;
    for (const char* block : {"TopUp", "ShowWelfare"}) account.remove(block);
});

const PracticeSale gold("0", [](Court& court, const std::vector<Value>&, const Value& reply) {
    const Value topUp = court.account()["TopUp"];
    if (!topUp || hasEnded(topUp)) return;    // for a beginner it has not begun
    constexpr int takeStates = 6;             // place in a block without names
    const std::int64_t total = topUp.add("Recharge", reply["Amount"]).integer();
    for (const auto& [index, step] : topUp["ConfigData"].fields())
        if (topUp["AchieveState"][index] == 0 && total >= step[1].integer()) topUp["AchieveState"].set(index, 1);
    court.block("ShowWelfare").set(takeStates, topUp["AchieveState"].copy());
});

const PracticeSale milestone("7", [](Court& court, const std::vector<Value>& ids, const Value&) {
    tableOr(findById(court.block("CashTimeLimitGift")["RoleRecordList"], "CashTimeLimitId", ids[0])).add("BuyCount", 1);
});

const PracticeSale card("19", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    const Value purchase{{"ActivityId", ids[0]}, {"BuyTime", secToDate(Court::now())}, {"GiftStat", Value::table()}};
    cardOf(court, ids[0]).set("FestivalCashRoleRecord", purchase);
    reply.set("FestivalCashRoleRecord", purchase.copy());
});

const PracticeRule claimDay(20110, [](Court& court, const Value& fields) -> Value {
    const Value bought = cardOf(court, fields["ActivityId"]), day = fields["DayNum"];
    const Value purchase = bought["FestivalCashRoleRecord"], claimed = purchase["GiftStat"];
    const bool hasCome = claimed && day.integer() <= getPassDayIndex(purchase["BuyTime"]);
    if (!hasCome || containsId(claimed, day)) return Court::refusal("The card pays nothing for that day.");
    claimed.push(day);
    return {{"GiftStat", claimed}, {"AwardList", court.give(bought["GiftAwardList"][day])}};
});
}
