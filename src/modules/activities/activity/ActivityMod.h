// The ranked and the time-limited activities of the player's own server, as its last replies told them.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"

#include <utility>

// The `AchieveStatus` of a ranking, or of one step of a time-limited activity
namespace achieveStatus {
enum : int { notReached, claimable, claimed };
}

class ActivityMod : public Module {
public:
    // The records are the lists' own: what is written into them every reader sees.
    Value getRankActivityList() const { return kept->ranked; }
    Value getTimeLimitActivityList() const { return kept->timeLimited; }
    std::pair<Value, int> getActivityInfo(const Value& activityId) const;    // the record and its ACTIVITY_CLASS
    Value getRankActivityInfoWithId(const Value& activityId) const;
    Value getTimeActivityInfoWithId(const Value& activityId) const;
    Value getRankActivityInfoWithType(const Value& activityType) const;
    Value getRankData(const Value& activityType) const { return getRankActivityInfoWithType(activityType); }

    // Configuration
    Value getActivityTypeCfg(const Value& activityClass, const Value& activityType) const;
    Value getActivityActivityClass(const Value& activityType) const;
    Value getTcActivityLimitCfg(const Value& activityType) const;    // an empty record where there is no row
    bool getOpenAnniversaryStatus() const;
    bool getOpenChristmasStatus() const;

    bool checkActivityCanGetAward(const Value& activityId) const;
    bool getTimeLimitCanGetAward(const Value& activityId) const;
    bool getAllTimeLimitCanGetAward() const;
    bool checkActivityIsOpen(const Value& activityOrId) const;    // a time-limited one; its last second counts
    bool ifUniversalTodayNotEnd() const;

    // Changes. Those of an unknown activity, and those without a value, change nothing.
    void takeList(const Value& reply);
    void clean();
    void setActivityAchieveStatus(const Value& activityId, const Value& status);
    void updateActivityAchieveStatus(const Value& changes);    // a list of {ActivityId, AchieveStatus, Score}
    void updateActivityRank(const Value& activityId, const Value& rank);
    void updateTimeLimitData(const Value& activityId, Key field, const Value& value);
    void updateRankBtnStatus();

    // Requests. `done` runs only when the server agreed, and gets its reply; that of a detail gets the new record.
    void askActivityData(Reply done);
    void askEmperorListData(Reply done);
    void renewRankList();    // the same where no player asks: he is told of no refusal
    void getActivityDetail(const Value& activityId, int activityClass, Reply done, Reply failed = {});
    void getActivityRank(const Value& activityId, Reply done, bool keepRank = false);
    void getRankActivityAward(const Value& activityId, Reply done);
    void getTimeLimitActivityAward(const Value& activityId, int step, Reply done);
    void getAllTimeLimitAward(const Value& activityId, Reply done);
    void activityEndUseItemBox(const Value& reply);    // when it says that the activity is over

    // Whether a campaign fight is sent for the first time (1) or again (2). No login clears it.
    void setAutoFightCheckFlag(const Value& flag) { autoFight = flag; }
    Value getAutoFightCheckFlag() const { return autoFight; }

private:
    void askList(int activityClass, Reply done);

    struct Kept {
        Value ranked = Value::table(), timeLimited = Value::table();
    };
    KeptForRole<Kept> kept;
    Value autoFight;
};

inline ActivityMod& activityMod() { return module<ActivityMod>(); }
