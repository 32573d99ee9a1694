// The gift packs of each VIP level, sold up to a limit, with a free pack and a daily award beside them.
#pragma once
#include "engine/display/geometry.h"
#include "modules/Module.h"

class VipPackMod : public Module {
public:
    void getVipLimitGiftData(Reply done);
    void takeGiftData(const Value& giftData);
    Value getGiftData() const { return login.giftData; }    // none until the hub was entered
    void setRoleRecord(const Value& record);
    Value getRoleRecord() const { return login.roleRecord; }

    Value getTcVipLimitGiftCfg() const;
    Value getVipLimitGiftCfgByLv(const Value& vipLv) const;    // an empty record for none
    std::int64_t getVipLimitNum(const Value& vipLv) const;     // packs left
    std::int64_t getVipPackTab() const;                        // the tab of level 0 is 1

    Value getFreeVipState() const;
    void setFreeVipState(const Value& state) { login.roleRecord.set("IsGetWelfare", state); }
    void getFreeVipPack(const Value& vipLv, Reply done);
    void getDailyAward(Point button, Reply done);

    bool getLimitPurchseRed() const { return login.isRed; }
    void setLimitPurchseRed(const Value& flag) { login.isRed = flag.integer() != 0; }

private:
    struct Login {
        Value giftData, roleRecord = Value::table();
        bool isRed = false;
    };

    void init() override;

    Login login;
};

inline VipPackMod& vipPackMod() { return module<VipPackMod>(); }
