// Gifts for money, whose purchases are counted.
#include "practice/Till.h"
#include "value/lists.h"

namespace {
using Ids = std::vector<Value>;

// The sale goes through only with exactly two ids, the activity and the gift, and only for a gift
// that the activity has. Both checks come before anything is counted, so otherwise the reply and
// the counters stay as they were.
const PracticeSale cashGift("4", [](Court& court, const Ids& ids, const Value& reply) {
    if (ids.size() != 2) return;
    const Value block = court.block("CashGiftActivity"), activity = ids[0], id = ids[1];
    const Value gift = findRecord(block["CashGiftActivityRecordData"], {{"ActivityId", activity}, {"CashGiftId", id}});
    if (!gift) return;
    Value record = findRecord(block["CashGiftRoleData"], {{"ActivityId", activity}, {"CashGiftId", id}});
    // The first purchase finds no record yet, so one is made with just the two ids, and the loop
    // below adds the counters to it.
    if (!record) block.make("CashGiftRoleData").push(record = picked(gift, {"ActivityId", "CashGiftId"}));
    for (const char* count : {"DailyPurchaseTimes", "PurchaseTimes"}) record.add(count, 1);
    const Value type = findRecord(block["CashGiftActivityData"], {{"ActivityId", activity}})["ActivityType"];
    reply.merge({{"AwardList", gift["AwardList"]},
        {"CashGiftActivityRecord", {{"ActivityId", activity}, {"CashGiftId", id}, {"ActivityType", type}}}});
});

const PracticeSale offer("24", [](Court& court, const Ids& ids, const Value& reply) {
    if (ids.size() != 1) return;
    const Value block = court.block("PushGift"), record = findRecord(block["PushRoleList"], {{"GiftId", ids[0]}});
    if (!record) return;
    record.add("BuyCount", 1);
    reply.merge({{"AwardList", findRecord(block["PushGiftCfgList"], {{"GiftId", ids[0]}})["AwardList"]},
        {"PushGiftRole", record}});
});

const PracticeSale boundGift("36", [](Court& court, const Ids& ids, const Value& reply) {
    if (ids.size() != 2) return;
    const Value block = court.block("BoundGift"), period = ids[0], id = ids[1];
    // Gift ids are looked up within one period only: the first search picks the list of the
    // period, the second the gift in it.
    const Value gift =
        findRecord(findRecord(block["BoundGiftCfgList"], {{"BoundType", period}})["BoundGiftList"], {{"GiftId", id}});
    if (!gift) return;
    // The period is a place in this list, counted from 1, so period 2 raises WeekBuyStat of the
    // gift.
    block.make("BoundGiftRole").make(Value::list({"DayBuyStat", "WeekBuyStat", "MonthBuyStat"})[period]).add(id, 1);
    reply.merge({{"AwardList", gift["AwardList"]}, {"BoundGiftRole", block["BoundGiftRole"]}});
});

const PracticeSale groupGift("16", [](Court& court, const Ids& ids, const Value& reply) {
    // A wrong number of ids becomes an empty gift here, so one check below covers both cases. Only
    // the second id takes part in the search.
    const Value gift = ids.size() == 2 ? court.block("GroupPurchase")["GiftInfoDict"][ids[1]] : Value();
    if (!gift) return;
    const Value purchase = {{"GiftId", ids[1].text()}, {"RedDot", true}};
    // The gift keeps the totals and the reply repeats them: a BuyCount of 2 becomes 3 in both.
    for (const char* count : {"Count", "BuyCount", "TodayBuyCount"}) purchase.set(count, gift.add(count, 1));
    reply.merge({{"AwardList", gift["AwardList"]}, {"GroupPurchasePayFeedBack", purchase}});
});
}
