// Purchases of the welfare hub that build on what was bought before.
#include "practice/Till.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

namespace {
void extendCard(Court& court, const char* expiry, int days, const Value& reply) {
    constexpr std::int64_t day = 86400;
    const Value welfare = court.block("TbRoleWelfare");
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
    if (ids.empty()) return;
    const Value record = court.block("VipPackRecord"), level = ids.front();
    record.make("BuyVipDict").add(level.text(), 1);
    reply.merge({{"RoleRecord", record},
        {"AwardList", findRecord(court.tables()["TcVipLimitGiftCfg"], {{"VipLv", level}})["AwardList"]}});
});
}
