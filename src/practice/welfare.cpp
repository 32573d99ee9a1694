// Purchases of the welfare hub that build on what was bought before, and the power fund, which begins anew after its last step.
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

namespace {
void extendCard(Court& court, const char* expiry, int days, const Value& reply) {
    constexpr std::int64_t day = 86400;
    const Value welfare = court.block("TbRoleWelfare");
    // A running card is prolonged from its own end, a lapsed one from yesterday, so that today is
    // its first day. A new card of 30 days bought on 1 June starts from 31 May and ends on 30 June
    // at 23:59:59; one that runs until 10 June would end on 10 July.
    const std::int64_t lastDay = std::max(dateToSec(welfare[expiry]), Court::now() - day);
    welfare.set(expiry, secToDate(lastDay + days * day, "23:59:59"));
    reply.set(expiry, welfare[expiry]);
}

const PracticeSale monthCard("1", [](Court& court, const std::vector<Value>&, const Value& reply) {
    extendCard(court, "MonthPlanExpireTime", 30, reply);
});

const PracticeSale yearCard("2", [](Court& court, const std::vector<Value>&, const Value& reply) {
    extendCard(court, "YearPlanExpireTime", 365, reply);
});

const PracticeSale vipPack("26", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    // The first id is the VIP level, which is the key both of the count in "BuyVipDict" and of the
    // award row. Without it there is nothing to record.
    if (ids.empty()) return;
    const Value record = court.block("VipPackRecord"), level = ids.front();
    record.make("BuyVipDict").add(level.text(), 1);
    reply.merge({{"RoleRecord", record},
        {"AwardList", findRecord(court.tables()["TcVipLimitGiftCfg"], {{"VipLv", level}})["AwardList"]}});
});

// The power fund

enum FundStep { ahead, claimable, claimed };
constexpr int bought = 2;

// Its steps are reached by the national power.
Value fundStatus(const Court& court) {
    const Value fund = court.block("FundData"), status = fund["FundStatus"];
    const std::int64_t power = court.block("TbIndicators")["Comprehensive"].integer();
    // Only a step that is still ahead moves, so a claimed one is not opened again, and a claimable
    // one stays so if the power falls. With a power of 5200, a step with an Indicator of 5000
    // becomes claimable. Step 1 does not depend on power and is left as it is.
    for (const auto& [step, row] : fund["TbFundData"]["PowerFundCfg"].fields())
        if (status["AchieveStatus"][step] == ahead && step != 1 && power >= row["Indicator"].integer())
            status["AchieveStatus"].set(step, claimable);
    return status;
}

const PracticeRule openFund(17601, [](Court& court, const Value&) -> Value {
    return {{"FundStatus", fundStatus(court)}};
});

const PracticeRule claimFundStep(17602, [](Court& court, const Value& fields) -> Value {
    // The status is refreshed first, so a step reached since the fund was last opened can be
    // claimed at once.
    const Value status = fundStatus(court), steps = status["AchieveStatus"], step = fields["Index"];
    if (status["HasPurchase"] != bought || steps[step] != claimable)
        return Court::refusal("There is nothing to claim.");
    steps.set(step, claimed);
    // Nothing but claimed steps may be left: states of 2, 2 and 1 leave one over, and the fund
    // goes on. After the last claim, "FundResetData" is what lets beginFundAnew() pass.
    const bool isLast = filter(steps, [](const Value& one) { return one != claimed; }).size() == 0;
    if (isLast) court.account().set("FundResetData", {{"CanReset", 1}, {"FinishAllFund", 1}});
    const Value row = court.block("FundData")["TbFundData"]["PowerFundCfg"][step];
    return {{"AchieveStatus", steps}, {"AwardList", court.give(row["AwardList"])}};
});

const PracticeRule beginFundAnew(17603, [](Court& court, const Value&) -> Value {
    if (!court.account()["FundResetData"]["CanReset"]) return Court::refusal("Your fund still has rewards for you.");
    // The permission is used up here, so a second request is refused until the steps have been
    // claimed again.
    court.account().remove("FundResetData");
    const Value status = court.block("FundData")["FundStatus"];
    // HasPurchase goes back to 0, so no step can be claimed until it is `bought` again. The call
    // of fundStatus() below then opens the steps that the present power already reaches.
    status.merge({{"HasPurchase", 0}, {"AchieveStatus", Value::list({ahead, ahead, ahead})}});
    return {{"RoleFundData", {{"1", fundStatus(court)["AchieveStatus"]}}}};
});
}
