// The event in which players bring new or returning ones into the game with an invitation code.
#pragma once
#include "modules/timed/EventModule.h"

class RecruitFriendMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }

    void updataRecruitFriendActivity(const Value& block);
    Value getRecruitFriendActivity() const { return login.activity; }
    Value getRecruitFriendActivityId() const { return eventId(); }
    bool getRecruitFriendIsAwardTime() const;    // `AwardTime` has come, or there is none
    bool getRecruitFriendAwardFlag() const;      // the same of `EndTime`
    static Value getPlayerRegressLimitParam();
    static Value getRecruitFriendRoleLv();

    // {RecruitInvitedCfg, RecruitTaskCfgs, RoleRecruitFriendRecord, RecruitTaskStat, IsRecruitFriend}
    Value getRecruitFriendData() const { return login.store; }
    void updateData(const Value& reply);

    // The present step of a kind of task: a copy of its row with `status` and `completeNum`; none without rows.
    enum Status { ahead, claimable, done };
    Value getRecruitFriendTaskCfg(const Value& taskType) const;

    void enterRecruitFriend(Callback<> entered);
    void getRecruitFriendAward(const Value& taskType, const Value& taskId, Callback<> claimed);
    void recruitFriendFillInInviteCode(const Value& code, Callback<Value> taken);    // its awards are to be shown

private:
    struct Login {
        Value activity = Value::table(), store = Value::table();
    };

    void init() override;
    void forgetEvent() override { login = {}; }

    Login login;
};

inline RecruitFriendMod& recruitFriendMod() { return module<RecruitFriendMod>(); }
