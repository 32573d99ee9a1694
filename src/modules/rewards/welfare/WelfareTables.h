// What the welfare hub sells, and what the VIP levels give. A look-up without a match gives none.
#pragma once
#include "value/value.h"

class WelfareTables {
public:
    // Rows of TcRecharge
    Value getRechargeCfgList() const;
    Value getRechargeOrdinaryList() const;    // gold, the cheapest first
    Value getMonthPlanRechargeInfo() const;
    Value getYearPlanRechargeInfo() const;
    Value getNationalFundRechargeInfo(int kind) const;
    Value getNewGrowthPlanRechargeInfo(const Value& amount) const;
    Value getEmperorFundRechargeInfo(const Value& amount) const;
    Value getVipPackchargeInfo(const Value& amount) const;
    Value getGeneralFundRechargeInfo(const Value& amount) const;

    Value getVipCfgList() const;
    Value getVipCfg(const Value& vipLv) const;
    Value getVipLvCfg(const Value& vipLv) const;    // of TcVipLevel
    int returnMaxVipLv() const;
};
