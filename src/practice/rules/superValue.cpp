// The super-value purchase: each day on which enough gold is bought unlocks a reward, and all of them the final one.
#include "practice/PracticeRule.h"
#include "practice/Till.h"

namespace {
enum Status { ahead, claimable, claimed };

Value recordOf(const Court& court) { return court.account()["SuperWelfareRecord"]; }
Value offer(const Court& court) { return court.written(19201)["SuperWelfareActivity"]; }

// The reply already tells of the purchase, so its Amount is what this sale adds to today's total.
const PracticeSale gold("0", [](Court& court, const std::vector<Value>&, const Value& reply) {
    const Value record = recordOf(court), rewards = record["CumulateAwardStatus"],
                needed = offer(court)["CumulateAmount"];
    if (!rewards) return;    // for a beginner it has not begun
    // CurrentDayIdx counts from 0 and the table of days from 1. The total before this sale must be
    // read ahead of the add.
    const Value today = record["CurrentDayIdx"].integer() + 1, before = record.make("Recharge")[today];
    const bool isUnlocked = record["Recharge"].add(today, reply["Amount"]).number() >= needed.number();
    // Only the sale that crosses the line unlocks. With 100 needed, sales of 40, 70 and 50 give
    // totals of 40, 110 and 160, and the second alone counts.
    if (isUnlocked && before.number() < needed.number() && record["HasUnlockDays"].integer() < rewards.length()) {
        // The number of unlocked days is the key, so rewards open in order even if days between
        // were missed.
        rewards.set(record.add("HasUnlockDays", 1), claimable);
        if (record["HasUnlockDays"] == rewards.length()) record.set("UltimateAwardStatus", claimable);
    }
    reply.set("SuperWelfareRecord", record.copy());
});

const PracticeRule claim(19202, [](Court& court, const Value& fields) -> Value {
    constexpr int daily = 1, ofDays = 2;
    const Value type = fields["AwardType"], record = recordOf(court), id = fields["AwardId"];
    const auto pay = [&](const Value& states, Key name, const Value& awards) -> Value {
        if (states[name] != claimable) return Court::refusal("There is nothing to claim.");
        states.set(name, claimed);
        // Copied after the state is set, and before the awards go in, so that they stay out of the
        // stored record.
        const Value reply = record.copy();
        reply.set("AwardList", court.give(awards));
        return reply;
    };
    if (type == daily) return pay(record, "DailyAwardStatus", offer(court)["DailyAwardList"]);
    if (type == ofDays) return pay(record["CumulateAwardStatus"], id, offer(court)["CumulateAwardList"][id]);
    return pay(record, "UltimateAwardStatus", offer(court)["UltimateAwardList"]);
});
}
