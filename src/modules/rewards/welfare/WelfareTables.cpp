/*
 * Looks up products and VIP levels in the tables that came from the server, and holds no data
 * itself. The product questions go through one list, by product id, by row id, or by product id
 * and amount where one product is sold at several prices.
 */
#include "modules/rewards/welfare/WelfareTables.h"

#include "modules/activities/common/CommonMod.h"
#include "modules/player/vip/VipMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "runtime/Switches.h"

namespace {
// Read anew on each call, so a table that is replaced takes effect at once; without a table the
// list is empty.
Value products() { return tableOr(dataMod().getTcData("TcRecharge")); }

Value productAt(const char* productId, const Value& amount) { return commonMod().getRechargeInfo(productId, amount); }
}

Value WelfareTables::getRechargeCfgList() const { return products(); }

Value WelfareTables::getRechargeOrdinaryList() const {
    constexpr int notForSale = 9999;
    const Value rows = filtered(products(), {{"ProductId", "0"}});
    rows.removeIf([](const Value& row) {
        // These two rows are listed only where the switch is on. A row marked as not for sale is
        // dropped whatever the switch says.
        const bool isNew = row["Id"] == 54 || row["Id"] == 55;
        return row["PurchaseId"].integer() == notForSale || (isNew && !switches().i18n["ADD_NEW_RECHARG"]);
    });
    sortBy(rows, [](const Value& row) { return row["Amount"].number(); });
    return rows;
}

Value WelfareTables::getMonthPlanRechargeInfo() const { return findRecord(products(), {{"ProductId", "1"}}); }
Value WelfareTables::getYearPlanRechargeInfo() const { return findRecord(products(), {{"ProductId", "2"}}); }

Value WelfareTables::getNationalFundRechargeInfo(int kind) const {
    // One row id for each fund, in the order of the kinds. The funds are told apart by row, not by
    // product id, so another fund needs its id added here.
    return findRecord(products(), {{"Id", Value::list({23, 30, 40, 109})[kind]}});
}

Value WelfareTables::getNewGrowthPlanRechargeInfo(const Value& amount) const { return productAt("8", amount); }
Value WelfareTables::getEmperorFundRechargeInfo(const Value& amount) const { return productAt("9", amount); }
Value WelfareTables::getVipPackchargeInfo(const Value& amount) const { return productAt("26", amount); }
Value WelfareTables::getGeneralFundRechargeInfo(const Value& amount) const { return productAt("27", amount); }

Value WelfareTables::getVipCfgList() const { return tableOr(dataMod().getTcData("TcVip")); }
Value WelfareTables::getVipCfg(const Value& vipLv) const { return vipMod().getVipCfg(vipLv); }

Value WelfareTables::getVipLvCfg(const Value& vipLv) const {
    // A different table from the one behind getVipCfgList, so the two rows for a level are not
    // interchangeable.
    return findRecord(dataMod().getTcData("TcVipLevel"), {{"VipLv", vipLv}});
}

int WelfareTables::returnMaxVipLv() const {
    constexpr int higherVipLevels = 6001, formerMaxLevel = 8;
    // Until the higher levels are unlocked the configured maximum is ignored. VipAwardMod caps its
    // levels with this result, so an unlock can make further awards wait.
    if (!versionUnlockMod().getVersionUnlockState(higherVipLevels)) return formerMaxLevel;
    return int(cfgManager()["envset"]["VIP_LV"].integer());
}
