// The monthly pass, which runs in cycles. Its highest buy level brings a privilege in other features, and buying a level
// again brings an award each time.
#pragma once
#include "modules/store/monthlyPass/WeeklyTaskPass.h"

class MonthlyPassMod : public WeeklyTaskPass {
public:
    MonthlyPassMod();

    Value getRepeatRoleData() const { return own.purchases; }    // {BuyData, RepeatData}, by cycle
    void updateRepeatRoleData(const Value& record, bool reset = false);
    Value getLvAwardData() const { return own.awards; }
    void updateLvAwardData(const Value& record, bool reset = false);
    Value getLevelRows() const override;

    enum class RepeatAward { claimed, claimable, none };
    RepeatAward judgeRepeatAward(int buyLv) const;
    void getRepeatBuyAward(int buyLv, std::int64_t repeatLv, Reply done);

    bool getLockPrivilege() const;    // it is owned
    // It rests in the last hour of the rank activity that it would help to win.
    enum class Contest { none, ofMinisters, ofConsorts };
    enum class Privilege { usable, expired, resting };
    Privilege getPrivilegeExpired(Contest contest = Contest::none) const;
    bool isPrivileged(Contest contest) const { return getPrivilegeExpired(contest) == Privilege::usable; }

    bool getRedPointStatus(std::string_view kind) const override;    // "LV_REWARD", "TASK", "REPURCHASE"
    void setMainViewBtnRed() override;

private:
    void init() override;
    void forgetEvent() override;
    void takeOwnBlocks(const Value& record) override;
    std::int64_t cycle() const { return getActivityData()["ActivityNo"].integer(1); }
    Value boughtLevels() const override { return own.purchases["BuyData"][cycle()]; }
    Value awardRows() const override { return own.awards; }
    Value taskRows() const override;

    struct Login {
        Value purchases = Value::table(), awards = Value::table();
    };
    Login own;
    const bool dropsTasksAtTop;
};

inline MonthlyPassMod& monthlyPassMod() { return module<MonthlyPassMod>(); }
