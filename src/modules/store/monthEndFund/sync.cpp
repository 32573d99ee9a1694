/*
 * Stores the fund activities before the event that has their buttons updated and sorted.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/monthEndFund/MonthEndFundMod.h"

namespace {
const SyncBlock monthEndFunds(syncReply::entrances, 360, "MonthEndFundActivity", [](const Value& funds, const Value&) {
    monthEndFundMod().syncMonthEndFundActivityData(funds);
    syncReply::tell({"update_and_sort_month_end_fund_btn"});
});
}
